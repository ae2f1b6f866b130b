#include "host/pmi/editing_services.h"

#include "host/object_model/schema.h"
#include "host/pmi/pmi_object.h"
#include "host/system/reset.h"

namespace Quor::PMIUI {

namespace {

System::SessionState<Tag> s_annotationToEdit;

}

void GetEditEditFilter(SEL::FilterList& filter) { filter.AddFilter("Orvo_FE_ANNOTATION_ALL"); }

void LaunchEditAnnotationCommand(Tag annotation) { *s_annotationToEdit = annotation; }

}

namespace Quor {

OM_SCHEMA(UI_PMIAO_data, OM::ModelClass);
OM_SCHEMA(Pmi::TextEditorData, OM::ModelClass);

namespace {

System::SessionState<int> s_contextScopes;

}

void UI_PMI_push_context_selection_scope() { ++*s_contextScopes; }

void UI_PMI_pop_context_selection_scope() { --*s_contextScopes; }

void UI_PMIAO_data::SetAnnotation(Tag annotation, std::vector<SEL_filter_triple_s> filterTriples)
{
    m_annotation = annotation;
    m_filterTriples = std::move(filterTriples);
}

}

namespace Quor::Headless {

int AskContextSelectionScopes() { return *s_contextScopes; }

Tag TakeAnnotationToEdit() { return std::exchange(*PMIUI::s_annotationToEdit, NULL_TAG); }

}
