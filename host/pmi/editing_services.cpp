/*
 * Serves the dialogs that edit PMI: filters for what can be edited, checks of display style and
 * custom symbols, and the data of the associated-objects step. Requests that another party must
 * act on are held in session state: a wish to edit is recorded here and fetched once by
 * TakeAnnotationToEdit, and selection scopes are counted. Associated objects are read straight
 * from the PMI record but written through a builder.
 */
#include "host/pmi/editing_services.h"

#include "host/annotation/core/associated_objects_builder.h"
#include "host/annotation/core/glue_builder.h"
#include "host/annotation/core/style_builder.h"
#include "host/annotation/symbol/custom_symbol_object.h"
#include "host/automation/description.h"
#include "host/display/highlighting.h"
#include "host/display/view_dependency.h"
#include "host/display/views.h"
#include "host/object_model/schema.h"
#include "host/pmi/pmi_object.h"
#include "host/pmi/tools/suppression.h"
#include "host/system/errors.h"
#include "host/system/reset.h"

namespace Quor::PMIUI {

namespace {

// Holds one wish; a later one replaces an earlier one that wasn't fetched.
System::SessionState<Tag> s_annotationToEdit;

}

void GetEditEditFilter(SEL::FilterList& filter) { filter.AddFilter("Orvo_FE_ANNOTATION_ALL"); }

bool EditEditFilterCB(KZUI_selection_s*, Tag object)
{
    // The cast comes first and gives null for a tag that is no live annotation, so suppression is
    // asked just for real ones. The selection is unused, which lets SelFilterFn pass null.
    return OM::TagToTypedPointer<ANNOT_annotation>(object) && !PMI::SuppressPmiUtils::IsPmiSuppressed(object);
}

int SelFilterFn(Tag object) { return EditEditFilterCB(nullptr, object); }

void LaunchEditAnnotationCommand(Tag annotation) { *s_annotationToEdit = annotation; }

}

namespace Quor::PMIUI::VisualEffect {

void CheckForInvalidLockPanZoom(Annot::DisplayStyleBuilder* displayStyle, Tag annotation)
{
    const Tag view = ES_VDG_ask_first_view(annotation);
    // An annotation without a view keeps its lock, as does one in a modeling view.
    if (displayStyle && displayStyle->GetLockPanZoom() && view && !VIEW_is_modeling_type(view))
        displayStyle->SetLockPanZoom(false);
}

std::vector<Tag> AskInvalidCustomSymbols(const std::vector<Tag>& symbols)
{
    std::vector<Tag> invalid;
    // Tags of other objects are passed over, so they never show up as invalid.
    for (const Tag tag : symbols)
        if (const auto* symbol = OM::TagToTypedPointer<Annot::BaseUserSymbol>(tag);
            symbol && !symbol->IsMasterReadable())
            invalid.push_back(tag);
    return invalid;
}

void CheckForCorrectedInvalidCustomSymbols(const std::vector<Tag>& symbols)
{
    // Asked one by one, so that a symbol which is still unreadable doesn't keep the others from
    // being redrawn.
    for (const Tag symbol : symbols)
        if (AskInvalidCustomSymbols({ symbol }).empty())
            DSS_REGEN_regen_object(symbol);
}

}

namespace Quor {

OM_SCHEMA(UI_PMIAO_data, OM::ModelClass);
OM_SCHEMA(Pmi::TextEditorData, OM::ModelClass);

static const Headless::Describer<Pmi::TextEditorData> s_describer(
    [](const Pmi::TextEditorData& data, Headless::Description& text) {
        text.Show("text", data.contents->strings);
        text.Add("font", data.contents->font);
        text.Add("bold", data.contents->isBold);
        text.Add("italic", data.contents->isItalic);
    });

namespace {

System::SessionState<int> s_contextScopes;

}

// A counter rather than a flag: after two pushes and one pop a scope is still open.
void UI_PMI_push_context_selection_scope() { ++*s_contextScopes; }

void UI_PMI_pop_context_selection_scope() { --*s_contextScopes; }

std::vector<Tag> UI_PMIAO_data::GetAssociatedObjects() const
{
    PMI_associated_objects_s record;
    PMI_ask_associated_objects(m_annotation, record);
    return record.objects;
}

// Through a builder, so that the next dialog of the PMI shows them, and as the user's own choice.
void UI_PMIAO_data::SetAssociatedObjects(const std::vector<Tag>& objects)
{
    const auto* annotation = OM::TagToTypedPointer<ANNOT_annotation>(m_annotation);
    // Annotations that weren't made for PMI are left alone without an error.
    if (!annotation || !annotation->IsMadeForPmi())
        return;
    JAX_BASE_BUILDER* builder = nullptr;
    int code = Annot::CreateBuilder<Annot::GlueBuilder, true>(annotation->GetOwningPart(), m_annotation, &builder);
    if (code == 0) {
        Annot::AssociatedObjectsBuilder* list = static_cast<Annot::GlueBuilder*>(builder)->GetAssociatedObjects();
        list->GetOrvoobjects()->SetObjects(objects);
        // Marks the list as chosen by the user; it has to be set before Commit to be part of what
        // is stored.
        list->SetExplicitlySelected(true);
        code = builder->Commit();
        // Deleted after a failed commit too, and ahead of the raise below, which leaves the
        // method. If creation failed, there is no builder to delete.
        OM_delete_object(builder);
    }
    if (code != 0)
        ERROR_raise(code, "The associated objects were not changed");
}

void UI_PMIAO_data::SetAnnotation(Tag annotation, std::vector<SEL_filter_triple_s> filterTriples)
{
    m_annotation = annotation;
    m_filterTriples = std::move(filterTriples);
}

}

namespace Quor::Headless {

int AskContextSelectionScopes() { return *s_contextScopes; }

// Reading clears the wish, so a second call answers 0 and the dialog isn't opened twice.
Tag TakeAnnotationToEdit() { return std::exchange(*PMIUI::s_annotationToEdit, NULL_TAG); }

}
