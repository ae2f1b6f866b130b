/*
 * Carries the hatch dialogs from the making of their tree to the commit, with the differences
 * between them supplied by GetFlavour, UpdateLook and BeforeCommit. While the dialog is open,
 * update sorts the changes: those of boundary, margin value or margin mode renew the handles and
 * return early, the others mark the builder as changed. on_apply stores the margins, hands the
 * found text to the builder and then commits. The boundary's list of found text is read by both of
 * the first two steps, so it is freed only after them.
 */
#include "annotation/hatch/AnnotUI_HatchDialog.h"

#include "host/annotation/core/annotation_services.h"
#include "host/dialog/command.h"
#include "host/dialog/framework.h"
#include "host/dialog/preview_block.h"
#include "host/display/view_dependency.h"
#include "host/drawing/broken_views.h"
#include "host/interfaces/hatches_and_sheets.h"
#include "host/interfaces/session.h"
#include "host/pmi/editing_services.h"

namespace Quor::AnnotUI {

// Life

void HatchDialog::CreateTree()
{
    // The kind is set on the builder and the tree is made from it, so it has to exist by now.
    if (!GetHatchBuilder())
        ERROR_raise(0, "Hatch Builder is NULL");
    Journalled<JA::HatchBuilder>().SetHatchKind(GetHatchBuilder(), GetFlavour().kind);
    create_tree(GetHatchBuilder(), GetEditedHatch() != NULL_TAG);
    ask_ui_options()->Set(UIFW_options::hatchUpdatesView, true);
    // Only an edited hatch can be followed by the editing of another annotation; the flavour
    // decides which ones qualify.
    if (GetEditedHatch()) {
        SEL::FilterList kinds;
        PMIUI::GetEditEditFilter(kinds);
        ask_ui_options()->SetEditObjectList(
            { kinds, &PMIUI::LaunchEditAnnotationCommand, GetFlavour().mayBeEditedNext });
    }
    // The handles made by this class are all given this one box, so it is created before any of
    // them.
    CreateGwifDlg(ANN_GBL_AskXhatchMargin(), {});
}

void HatchDialog::ConfigureLayout()
{
    set_title(GetFlavour().title);
    m_boundaryGroup->set_title("Boundary");
    m_boundaryGroup->set_members({ m_boundary });
    ConfigureExclusion();
    m_settingsGroup->set_title("Settings");
    m_settingsGroup->set_members({ m_hatchFillSettings });
    m_settingsGroup->set_group_expanded_state(false);

    UIFW_preview_block& previewBlock = *ask_preview_block();
    previewBlock.set_visibility(true);
    previewBlock.set_group_expanded_state(false);
    previewBlock.SetShowResultAllowed(false);
    previewBlock.SetDynamicPreviewAllowed(true);
    ShowStoredMargins();
}

void HatchDialog::ConfigureExclusion()
{
    m_annotationGroup->set_title("Annotation to Exclude");
    m_annotationGroup->set_members(
        { m_automaticallyExcludeText, m_annotationToExclude, m_individualMargin, m_marginValue });
    m_annotationGroup->set_group_expanded_state(false);

    UICOMP_selection& selection = *m_annotationToExclude.Get();
    SEL_enable_filter_triples(selection.ask_filter(), Annot::HatchUtils::GetIslandKinds(), true);
    selection.set_scope(SEL_scope_drafting);
    selection.set_snap_mask(SnapToAnyGeometry);
    selection.set_many(true);
    selection.SetStepStatus(UIFW_STEP_optional);
    selection.set_icon("dimension");
    selection.set_label_string("Select Annotation");
    selection.set_cue("Select annotation to exclude");
    selection.SetTooltipText("Annotation to Exclude");

    constexpr const char* individually = "Allows the margin around excluded annotation to be set individually.";
    m_automaticallyExcludeText->set_title("Automatically Exclude Annotation");
    m_automaticallyExcludeText->set_state_tooltips(GetFlavour().exclusionTooltip, GetFlavour().exclusionTooltip);
    m_individualMargin->set_title("Set Margin Individually");
    m_individualMargin->set_state_tooltips(individually, individually);
    m_marginValue->set_title("Margin Value");
    m_marginValue->SetTooltipText("Percentage of text height used for margin around excluded annotation.");
}

void HatchDialog::set_data_from_customer_default(PART_units units)
{
    m_boundary->set_data_from_customer_default(units);
    m_annotationToExclude->set_toggle_mask(SnapToUsualPoints);
}

// An edited hatch has its own margins, whatever the dialog remembers.
void HatchDialog::dialog_post_constructor(DLG_cb_data_s* data)
{
    UICompHatch::dialog_post_constructor(data);
    if (GetEditedHatch())
        ShowStoredMargins();
    // Visibility and handles are derived from the toggles and the margin value, so both calls wait
    // until these are final.
    ConfigureAnnotationBlock();
    InitializeGwifMap();
}

// Undo brings back neither handles nor the box.
void HatchDialog::on_undo() { InitializeGwifMap(); }

// Reactions

void HatchDialog::filter(UIFW_git_client* client, Tag object, bool* accept)
{
    using Drawing::BrokenView::AskMaster;
    // Each test can only narrow the choice: what was refused on entry stays refused. While
    // annotation is selected, CanBeExcluded decides. Otherwise the view under the cursor must have
    // the same master as that of the boundary, which admits the parts of one broken view; before
    // the boundary has a view, this test is skipped.
    if (m_annotationToExclude.Get() == UIFW_ask_uifw()->FindInFocus(this)) {
        *accept = *accept && CanBeExcluded(object);
    } else if (const KZUI_selection_s* selection = SEL_ask_selection_of_cursor_window();
               selection && selection->view && m_boundary->GetView()) {
        *accept = *accept && AskMaster(selection->view) == AskMaster(m_boundary->GetView());
    }
    UICompHatch::filter(client, object, accept);
}

// Annotation belongs to the hatch if it is in the view of the boundary or directly on the sheet.
// As long as there is no such view, all but change symbols are admitted.
bool HatchDialog::CanBeExcluded(Tag object) const
{
    if (Annot::Utils::IsChangeSymbol(object))
        return false;
    const Tag view = ES_VDG_ask_first_view(object);
    return !m_boundary->GetView() || view == m_boundary->GetView() || VIEW_ask_type(view) == VIEW_sheet;
}

void HatchDialog::focus_notify(OM::Object* object, bool gained)
{
    if (gained)
        ConfigureAnnotationBlock();
    UICompHatch::focus_notify(object, gained);
}

OM::UpdateResult HatchDialog::update()
{
    if (m_boundary->HasChanged())
        m_annotationToExclude->refresh_dialog();  // Text goes with its region
    if (m_boundary->HasChanged() || m_marginValue->HasChanged()) {
        RefreshMargins();
        return OM::UpdateResult::tellOwner;
    }
    // Switching the mode stores no margin here: individual handles read theirs from the builder,
    // and common ones get the value of the field.
    if (m_individualMargin->HasChanged()) {
        ConfigureAnnotationBlock();
        InitializeGwifMap();
        return OM::UpdateResult::tellOwner;
    }
    GetHatchBuilder()->SetChanged(true);
    if (m_annotationToExclude->HasChanged()) {
        // Handles come first, because with individual margins StoreMarginPercent reads the value
        // of each annotation from its handle.
        AddGwif();
        StoreMarginPercent(false);
    } else if (m_automaticallyExcludeText->HasChanged()) {
        // The text has to be recorded before the refresh, since GetExcludedAnnotations takes it
        // from the boundary as soon as the toggle is on.
        if (m_automaticallyExcludeText->ask_value())
            m_boundary->RecordTextInside();
        RefreshMargins();
    } else {
        UpdateLook();
    }
    return OM::UpdateResult::tellOwner;
}

void HatchDialog::preview()
{
    // The boundary's handle is moved before the base previews; the margin handles are made anew
    // afterwards.
    m_boundary->UpdateHandleLocation(m_boundary->GetView());
    UICompHatch::preview();
    InitializeGwifMap();
}

// End

int HatchDialog::on_apply()
{
    // The calls made while the dialog was in use passed false, so the margins are journalled here.
    // If one is refused, nothing below runs: no text is added and nothing is committed.
    if (!StoreMarginPercent(true))
        return Annot::marginNotStored;
    Annot::HatchBuilder& builder = *GetHatchBuilder();
    // Automatically found text is known only to the boundary until now; the builder needs it in
    // its own list for the commit.
    if (const std::vector<Tag> found = m_boundary->GetAnnotationTags();
        builder.GetAutomaticallyExcludeText() && !found.empty())
        Journalled<JA::SelectObjectList>().AddObjects(builder.GetAnnotationToExclude(), found);
    m_boundary->JournalCurveDirectionMaps();
    m_boundary->FreeAnnotationTags();
    BeforeCommit();
    DSS_TEMP_erase_temp_display(NULL_TAG);
    return UICompHatch::on_apply();
}

int HatchDialog::on_okay()
{
    // on_apply has no such step of its own, so the imprint curves are deleted here, ahead of the
    // base's part.
    ann_drf_XhatchDeleteImprintCurves();
    return UICompHatch::on_okay();
}

// Frees the same list and display as on_apply, but stores no margins and adds no text to the
// builder.
KZUI_CB_RESPONSE HatchDialog::on_cancel(bool flag)
{
    m_boundary->FreeAnnotationTags();
    DSS_TEMP_erase_temp_display(NULL_TAG);
    return UICompHatch::on_cancel(flag);
}

}
