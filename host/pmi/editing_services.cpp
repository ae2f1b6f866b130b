#include "host/pmi/editing_services.h"

#include "host/annotation/core/style_builder.h"
#include "host/annotation/symbol/custom_symbol_object.h"
#include "host/display/highlighting.h"
#include "host/display/view_dependency.h"
#include "host/display/views.h"
#include "host/object_model/schema.h"
#include "host/pmi/pmi_object.h"
#include "host/pmi/suppression.h"
#include "host/system/reset.h"

namespace Quor::PMIUI {

namespace {

System::SessionState<Tag> s_annotationToEdit;

}

void GetEditEditFilter(SEL::FilterList& filter) { filter.AddFilter("Orvo_FE_ANNOTATION_ALL"); }

bool EditEditFilterCB(KZUI_selection_s*, Tag object)
{
    return OM::TagToTypedPointer<ANNOT_annotation>(object) && !PMI::SuppressPmiUtils::IsPmiSuppressed(object);
}

int SelFilterFn(Tag object) { return EditEditFilterCB(nullptr, object); }

void LaunchEditAnnotationCommand(Tag annotation) { *s_annotationToEdit = annotation; }

}

namespace Quor::PMIUI::VisualEffect {

void CheckForInvalidLockPanZoom(Annot::DisplayStyleBuilder* displayStyle, Tag annotation)
{
    const Tag view = ES_VDG_ask_first_view(annotation);
    if (displayStyle && displayStyle->GetLockPanZoom() && view && !VIEW_is_modeling_type(view))
        displayStyle->SetLockPanZoom(false);
}

std::vector<Tag> AskInvalidCustomSymbols(const std::vector<Tag>& symbols)
{
    std::vector<Tag> invalid;
    for (const Tag tag : symbols)
        if (const auto* symbol = OM::TagToTypedPointer<Annot::BaseUserSymbol>(tag);
            symbol && !symbol->IsMasterReadable())
            invalid.push_back(tag);
    return invalid;
}

void CheckForCorrectedInvalidCustomSymbols(const std::vector<Tag>& symbols)
{
    for (const Tag symbol : symbols)
        if (AskInvalidCustomSymbols({ symbol }).empty())
            DSS_REGEN_regen_object(symbol);
}

}

namespace Quor {

OM_SCHEMA(UI_PMIAO_data, OM::ModelClass);
OM_SCHEMA(Pmi::TextEditorData, OM::ModelClass);

namespace {

System::SessionState<int> s_contextScopes;

}

void UI_PMI_push_context_selection_scope() { ++*s_contextScopes; }

void UI_PMI_pop_context_selection_scope() { --*s_contextScopes; }

std::vector<Tag> UI_PMIAO_data::GetAssociatedObjects() const
{
    PMI_associated_objects_s record;
    PMI_ask_associated_objects(m_annotation, record);
    return record.objects;
}

void UI_PMIAO_data::SetAssociatedObjects(const std::vector<Tag>& objects)
{
    auto* annotation = OM::TagToTypedPointer<ANNOT_annotation>(m_annotation);
    if (!annotation)
        return;
    Annot::GlueBuilderData data = annotation->GetData();
    data.associatedObjects = objects;
    annotation->SetData(data);
}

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
