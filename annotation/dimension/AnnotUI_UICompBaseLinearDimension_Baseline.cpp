// Cylinders that are measured from their axis: that line, the baseline, stays from one dimension to the next.

#include <optional>

#include "annotation/dimension/AnnotUI_UICompBaseLinearDimension.h"
#include "host/annotation/centerline/centerline_object.h"
#include "host/annotation/core/associativity.h"
#include "host/annotation/dimension/linear_dimension_builder.h"
#include "host/blocks/dimension/dimension_measurement_block.h"
#include "host/display/view_dependency.h"
#include "host/display/views.h"
#include "host/drawing/sheets.h"
#include "host/interfaces/session.h"
#include "host/part/layers.h"
#include "host/part/part_context.h"

namespace Quor::AnnotUI {

namespace {

// No view at all doesn't count as a sheet, which is why the caller tests for the view separately.
bool IsSheet(Tag view) { return view && VIEW_ask_type(view) == VIEW_sheet; }

// The view in which the baseline is seen together with what is measured; none when it has that one already.
std::optional<Tag> FindViewOfBaseline(const ANNOT_associativity_s& baseline, const ANNOT_associativity_s& measured)
{
    // Two kinds of "none" are kept apart here: nullopt leaves the baseline as it is, whereas
    // NULL_TAG is an answer that takes its view away. A view that isn't a sheet is already right.
    if (baseline.view && !IsSheet(baseline.view))
        return std::nullopt;
    if (ANN_CLINE_is_centerline(measured.assoc_object_1)) {
        // A centreline belongs to a view through what it is attached to. If that gives no member
        // view, the baseline stays unchanged.
        Tag view = NULL_TAG;
        const bool hasView = Annot::AssociativityUtils::IsAnnotationAssocToMemberView(measured.assoc_object_1, view);
        return hasView ? std::optional(view) : std::nullopt;
    }
    // Otherwise the baseline's own view decides. Without one it borrows the view of the measured
    // object, a modelling view yields NULL_TAG, and a view it already has calls for no change.
    const Tag own = ES_VDG_ask_first_view(baseline.assoc_object_1);
    if (!own)
        return measured.view;
    if (VIEW_is_modeling_type(own))
        return NULL_TAG;
    return own == baseline.view ? std::nullopt : std::optional(own);
}

}

void UICompBaseLinearDimension::StartFromLastBaseline()
{
    if (IsInEditMode() || !m_useBaseline->ask_value())
        return;
    if (const auto* last = OM::TagToTypedPointer<Annot::BaseDimension>(GetLastCreatedDimension())) {
        // Dimensions count their references from 1, so this is the first one, which goes into pick
        // 0 here.
        const Associativity baseline = last->GetAssociativity(1);
        Journalled<JA::SelectObject>().SetValue(GetPick(0), baseline.assoc_object_1, baseline.view, baseline.point);
        m_firstAssociativity->refresh_dialog();
    }
    // Inference is switched off even if there is no last dimension to start from, since the toggle
    // is on either way.
    SetInferAssociativities(false);
}

void UICompBaseLinearDimension::UpdateFromUseBaseline()
{
    // The toggle is out of sight while editing, so a change of it there would be an error in the
    // program.
    ERROR_check(!IsInEditMode(), "!this->IsInEditMode()");
    // The selection option has to match the toggle before the preview is renewed.
    UpdateBaselineOptionOfSelection();
    RenewPreview();
    m_firstAssociativity->allow_point_snaping(!m_useBaseline->ask_value());
}

void UICompBaseLinearDimension::UpdateBaselineOptionOfSelection()
{
    KZUI_selection_s* context = m_firstAssociativity->ask_git()->ask_context();
    if (m_useBaseline->ask_value())
        SEL_add_to_options_mask(context, SEL_picks_baseline);
    else
        SEL_remove_from_options_mask(context, SEL_picks_baseline);
}

bool UICompBaseLinearDimension::IsPickingBaseline(const UIFW_git_client* client) const
{
    return client == m_firstAssociativity && m_useBaseline->ask_visibility() && GetLinearBuilder()->GetUseBaseline();
}

void UICompBaseLinearDimension::filter(UIFW_git_client* client, Tag object, bool* accept)
{
    // The candidate hasn't been picked yet, so it is wrapped in an associativity that holds
    // nothing but the object.
    if (IsPickingBaseline(client) && !GetLinearBuilder()->IsValidForBaseline({ .assoc_object_1 = object }))
        *accept = false;
    Base::filter(client, object, accept);
}

// A direction isn't taken from the points of annotations.
void UICompBaseLinearDimension::snap_filter(UIFW_git_client* client, Tag object, bool* accept)
{
    // While a baseline is being picked, points are turned down altogether, because the line is
    // wanted and not a place on it.
    if (IsPickingBaseline(client) || (m_measurement->ask_focus() && OM::TagToTypedPointer<ANNOT_annotation>(object)))
        *accept = false;
    Base::snap_filter(client, object, accept);
}

void UICompBaseLinearDimension::UpdateBaselineSensitivity()
{
    if (!m_useBaseline->ask_visibility())
        return;
    const Annot::BaseLinearDimensionBuilder* builder = GetLinearBuilder();
    Associativity baseline = builder->GetAssociativity(0);
    // A reference that isn't set counts as valid; otherwise the toggle would be greyed out before
    // the first pick.
    const bool isValid = !baseline.IsSet() || builder->IsValidForBaseline(baseline);

    // A baseline on another layer serves all views.
    const std::optional<SEL_selected_object_s> pick = m_firstAssociativity->ask_last();
    if (pick && pick->gesture == SEL_baseline && ES_ask_entity_layer(pick->object) != LAYER_ask_global_work()) {
        baseline.view = NULL_TAG;
        RewriteAssociativitiesToBuilderQuiet({ { 0, baseline } });
    }
    m_useBaseline->set_sensitivity(isValid);
    // With an unfit baseline the inference stays as it was, and only the toggle is blocked.
    if (isValid)
        SetInferAssociativities(!builder->GetUseBaseline());
}

void UICompBaseLinearDimension::UpdateBaselineAssociativityFromSelection()
{
    const Annot::BaseLinearDimensionBuilder* builder = GetLinearBuilder();
    Associativity baseline = builder->GetAssociativity(0);
    const Associativity measured = builder->GetAssociativity(1);
    // A view has to be found only on an active drawing, and only once both references are there,
    // as either may decide it.
    if (IsInEditMode() || !builder->GetUseBaseline() || !baseline.assoc_object_1 || !measured.assoc_object_1
        || !Drafting::ContextUtils::GetActiveDrawing(Part::Context::GetCoreRootPartTag()))
        return;
    if (const std::optional<Tag> view = FindViewOfBaseline(baseline, measured)) {
        baseline.view = *view;
        // Written quietly, since this runs in the middle of the reaction to a changed reference.
        // Both are passed, though only the baseline's view is new.
        RewriteAssociativitiesToBuilderQuiet({ { 0, baseline }, { 1, measured } });
    }
}

}
