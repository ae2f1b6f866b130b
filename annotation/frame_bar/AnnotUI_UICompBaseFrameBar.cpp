/*
 * Drives the dialog that creates or edits a frame bar, the row of tics that marks ship elements in
 * a view. The chosen view decides which axes can be picked, and the axis decides which element
 * toggles and settings are shown. The bar exists in the part while the dialog is open: choosing a
 * view makes it, further input updates it, and cancelling a creation deletes it again. Going to or
 * from the axis along the hull replaces the object, so preview and dialog must then be pointed at
 * the new one.
 */
#include "annotation/frame_bar/AnnotUI_UICompBaseFrameBar.h"

#include "annotation/origin/AnnotUI_UICompOriginSelection.h"
#include "common/menu_items.h"
#include "common/view_expansion.h"
#include "host/dialog/command.h"
#include "host/dialog/dialog_launch.h"
#include "host/dialog/framework.h"
#include "host/interfaces/welds_and_frame_bars.h"
#include "host/part/model_update.h"
#include "host/system/localisation.h"

namespace Quor::AnnotUI {

using namespace Annot;

namespace {

constexpr System::L10N::SourceTexts Localize { "AnnotUI_UICompBaseFrameBar" };

const JA::BaseFrameBarBuilder& JournalledBar() { return Journalled<JA::BaseFrameBarBuilder>(); }

// Those that lie in a view, the usual one first.
std::vector<FrameBarAxis> AskAxes(Tag view)
{
    switch (FrameBarUtils::FindViewType(view)) {
    case FrameBarUtils::top:
    case FrameBarUtils::bottom: return { shipAxisX, shipAxisY };
    case FrameBarUtils::bow:
    case FrameBarUtils::stern: return { shipAxisY, shipAxisZ, alongHull };
    case FrameBarUtils::port:
    case FrameBarUtils::starboard: return { shipAxisZ, shipAxisX, alongHull };
    // With no axes, each choice is greyed out and the axis keeps its value.
    default: return {};
    }
}

}

// Start

void UICompBaseFrameBar::init(OM::MethodicObject* frameBar)
{
    Base::init(frameBar);
    UIFW_ask_uifw()->SetMode(UIFW::annotationMode);
}

std::vector<UICompBaseFrameBar::ElementToggle> UICompBaseFrameBar::AskElementToggles() const
{
    // The one table that ties a toggle to its title, its axis and the elements it stands for.
    // Layout, visibility and the reading of an existing bar all use it, and its order is that of
    // the toggles in the dialog. Several Z toggles stand for two elements, one of them for bars
    // along the hull.
    return {
        { m_aftPerpendicular, "Aft Perpendicular", shipAxisX, { frameBarAftPerpendicular } },
        { m_forwardPerpendicular, "Forward Perpendicular", shipAxisX, { frameBarForwardPerpendicular } },
        { m_transverseFrames, "Transverse Frames", shipAxisX, { frameBarTransverseFrames } },
        { m_interTransverseFrames, "Inter Transverse Frames", shipAxisX, { frameBarInterTransverseFrames } },
        { m_transveralInsertArea, "Transveral Insert Area", shipAxisX, { frameBarInsertArea } },
        { m_bulkHeads, "Bulk Heads", shipAxisX, { frameBarBulkheads } },
        { m_centerline, "Centerline", shipAxisY, { frameBarCenterline } },
        { m_longitudinalYFrames, "Longitudinal Y Frames", shipAxisY, { frameBarLongitudinalYFrames } },
        { m_baseline, "Baseline", shipAxisZ, { frameBarBaseline, frameBarHullBaseline } },
        { m_waterline, "Waterline", shipAxisZ, { frameBarWaterline, frameBarHullWaterline } },
        { m_longitudinalZFrames, "Longitudinal Z Frames", shipAxisZ,
            { frameBarLongitudinalZFrames, frameBarHullLongitudinalZFrames } },
        { m_decks, "Decks", shipAxisZ, { frameBarDecks, frameBarHullDecks } },
    };
}

void UICompBaseFrameBar::set_default_configuration()
{
    set_title("Frame Bar");
    m_style->SetSettingsTitle(Localize(
        "FrameBarSettingsTitle", "Frame Bar Settings", "Drafting:Tools->Ship Structure->Frame Bar->MB3->Settings"));

    m_viewGroup->set_members({ m_view });
    m_viewGroup->set_title("View");
    // An existing bar keeps its view, so there is none to select when editing.
    m_viewGroup->set_visibility(!m_inEditMode);
    SEL_enable_filter_triples(m_view->ask_filter(), { { RM_view, RM_any, 0 } }, true);
    m_view->set_scope(SEL_scope_drafting);
    m_view->SetStepStatus(UIFW_STEP_required);
    m_view->SetAutomaticProgression(true);
    m_view->set_cue("Select view");
    m_view->set_icon("view_select");
    m_view->set_label_string("Select View");
    m_view->SetTooltipText("Select View");

    m_locationGroup->set_members({ m_origin });
    m_locationGroup->set_title("Location");
    m_origin->ConfigureToShowSelectionOnly(true);
    m_origin->GetOriginSelection()->set_cue("Select position for frame bar");

    std::vector<UICOMP*> axisAndElements { m_axis };
    m_axis->set_title("Axis");
    m_axis->set_with_group(false);
    // The order matters, as the control's value is compared with the FrameBarAxis values.
    m_axis->set_titles({ "X", "Y", "Z", Localize("AlongHull", "Along Hull", "FrameBar") });
    for (const ElementToggle& element : AskElementToggles()) {
        element.toggle->set_title(element.title);
        element.toggle->set_with_group(false);
        axisAndElements.push_back(element.toggle);
    }
    m_shipAxisElementsGroup->set_members(axisAndElements);
    m_shipAxisElementsGroup->set_title("Ship Axis and Elements");
    ConfigureButtons();
}

void UICompBaseFrameBar::ConfigureButtons()
{
    m_conceptModelGroup->set_members({ m_updateFromConceptModel });
    m_conceptModelGroup->set_title("Concept Model Reference");
    m_conceptModelGroup->set_group_expanded_state(false);
    m_updateFromConceptModel->set_title("Update from Concept Model");
    m_updateFromConceptModel->SetTooltipText("Update from Concept Model");

    m_settingsGroup->set_members({ m_reverseTics, m_reverseAlongHullSide, m_addTic, m_style });
    m_settingsGroup->set_title("Settings");
    m_settingsGroup->set_group_expanded_state(false);
    m_reverseTics->set_title("Reverse Tics");
    m_reverseTics->set_icon("reverse_direction");
    m_reverseAlongHullSide->set_title(Localize("ReverseAlongHullSide", "Reverse Along Hull Side", "FrameBar"));
    m_reverseAlongHullSide->set_icon("fliphorizontal");
    m_addTic->set_title("Add Tic");
    m_addTic->set_icon("add_segment");
}

void UICompBaseFrameBar::dialog_post_constructor(DLG_cb_data_s* data)
{
    Base::dialog_post_constructor(data);
    if (!GetBarBuilder())
        return;
    // Must run before ConfigureDialog, which goes by the axis that is set here.
    InitDialogFromView();
    ConfigureDialog();
    m_origin->CommandPostConstructor();
}

const BaseFrameBar* UICompBaseFrameBar::GetFrameBar() const
{
    return OM::Cast<BaseFrameBar>(GetBarBuilder()->AskObject());
}

// What view and axis offer

void UICompBaseFrameBar::ConfigureDialog()
{
    const bool isAlongHull = m_axis->ask_value() == alongHull;
    for (const ElementToggle& element : AskElementToggles())
        element.toggle->set_visibility(element.axis == (isAlongHull ? shipAxisZ : m_axis->ask_value()));
    // A bar along the hull isn't placed by the user, so location and tic direction give way to the
    // choice of side.
    m_locationGroup->set_visibility(!isAlongHull);
    m_reverseTics->set_visibility(!isAlongHull);
    m_reverseAlongHullSide->set_visibility(isAlongHull);
}

void UICompBaseFrameBar::InitDialogFromView()
{
    const std::vector<Tag> picked = m_view->flatten();
    // Only a single picked view counts; none or several are treated as no view.
    Tag view = picked.size() == 1 ? picked[0] : NULL_TAG;
    const BaseFrameBar* edited = m_inEditMode ? GetFrameBar() : nullptr;
    if (edited) {
        // When editing, the bar's own view replaces the selection, whose group is hidden.
        view = edited->GetView();
        InitDialogFromFrameBar(edited);
        ShowAsPreview(edited->GetTag());
        m_origin->GetOriginSelection()->allow_point_snaping(true);
    }
    // The tag must also lead to an object, so a view that is gone counts as none.
    const bool hasView = TAG_ask_pointer_of_tag(view);
    for (UICOMP_group* group : { m_locationGroup.Get(), m_shipAxisElementsGroup.Get(), m_settingsGroup.Get() })
        group->set_sensitivity(hasView);
    m_conceptModelGroup->set_sensitivity(hasView && m_inEditMode);
    if (!hasView)
        return;

    const std::vector<FrameBarAxis> axes = AskAxes(view);
    // Done before the value is set, so the axis chosen below is one of those enabled for the view,
    // unless an edited bar has another.
    for (const FrameBarAxis axis : { shipAxisX, shipAxisY, shipAxisZ, alongHull })
        m_axis->set_enum_sensitivity(axis, std::ranges::find(axes, axis) != axes.end());
    // An edited bar keeps its axis. A new one gets the first that suits the view, such as X in a
    // top view and Z in a port view.
    if (edited)
        m_axis->set_value(edited->GetAxis());
    else if (!axes.empty())
        m_axis->set_value(axes.front());
}

void UICompBaseFrameBar::InitDialogFromFrameBar(const BaseFrameBar* frameBar)
{
    // Relies on the element values running from 0 without gaps up to the count.
    for (int i = 0; i < frameBarElementCount; i++)
        if (const auto element = static_cast<JA_ANNOT_frame_bar_elements>(i); frameBar->HasElement(element))
            ToggleOnComponent(element);
}

void UICompBaseFrameBar::ToggleOnComponent(JA_ANNOT_frame_bar_elements element)
{
    // Either of a toggle's elements switches it on. Nothing is switched off here, and an element
    // without a toggle is passed over.
    for (const ElementToggle& shown : AskElementToggles())
        if (std::ranges::find(shown.elements, element) != shown.elements.end())
            shown.toggle->set_value(true);
}

// The bar's life

void UICompBaseFrameBar::ShowAsPreview(Tag frameBar)
{
    m_style->SetPreviewObject(frameBar);
    m_origin->SetPreviewObject(frameBar);
}

void UICompBaseFrameBar::MakeFrameBar()
{
    // Cleared first, so that it stays false if the creation fails.
    m_frameBarCreated = false;
    const Tag frameBar = JournalledBar().CreateFrameBar(GetBarBuilder());
    if (!frameBar)
        ERROR_raise(objectIsForeign, "Create FrameBar failed");
    m_frameBarCreated = true;
    ShowAsPreview(frameBar);
}

// A bar along the hull is another object than a straight one, and so is that on the other side.
void UICompBaseFrameBar::RecreateFrameBar()
{
    // The preview lets go of the old bar before the builder clears it.
    ShowAsPreview(NULL_TAG);
    JournalledBar().ClearBeforeReCreation(GetBarBuilder());
    MakeFrameBar();
    // In edit mode the dialog was started on the bar that has just been replaced. Calling the base
    // initialisation directly gives it the new one without setting the framework's mode again.
    if (m_inEditMode)
        UICOMP::init(GetBarBuilder()->AskObject());
}

void UICompBaseFrameBar::DeleteFrameBar()
{
    const Tag frameBar = GetBarBuilder()->GetFrameBar();
    m_frameBarCreated = false;
    if (!frameBar)
        return;
    // Builder and preview drop the bar before it is logged for deletion, so neither holds on to it
    // during the update that removes it.
    GetBarBuilder()->SetObject(nullptr);
    ShowAsPreview(NULL_TAG);
    UPDATE_log_entity_to_delete(frameBar);
    UPDATE_do_update_no_message();
}

void UICompBaseFrameBar::ProcessViewChange()
{
    // The bar of the former view goes in any case, so clearing the selection leaves no bar at all.
    DeleteFrameBar();
    if (m_view->flatten().size() == 1)
        MakeFrameBar();
}

// Reactions

OM::UpdateResult UICompBaseFrameBar::update()
{
    // The order of the cases matters. A view change comes first because it is what creates the
    // bar; the cases after the next test can then rely on there being one.
    if (m_view->HasChanged()) {
        UpdateFromView();
    } else if (!GetFrameBar()) {
        return OM::UpdateResult::tellOwner;
    } else if (m_origin->HasChanged()) {
        // Placing the origin completes a new bar, so a valid dialog applies itself. When editing,
        // the user applies.
        if (m_origin->GetUpdateReason() == UICompOrigin::OBJECT_PLACED && !m_inEditMode && okay())
            ask_framework()->PerformApply(this);
    } else if (m_axis->HasChanged()) {
        UpdateFromAxis();
    } else {
        // The focus is noted here and given back below, as the update may move it.
        UICOMP* focused = ask_framework()->FindInFocus(this);
        ReactToButton();
        UpdateFrameBar();
        ask_framework()->SetFocus(focused);
    }
    // Runs for each case that got past the test for a bar, so the part is up to date before the
    // owner hears of the change.
    UPDATE_do_update_no_message();
    return OM::UpdateResult::tellOwner;
}

void UICompBaseFrameBar::ReactToButton()
{
    // At most one branch runs. A changed element toggle matches none of them and is left to
    // UpdateFrameBar, which the caller runs next.
    if (m_reverseTics->HasChanged()) {
        JournalledBar().ReverseTics(GetBarBuilder());
    } else if (m_addTic->HasChanged()) {
        AddTics();
    } else if (m_updateFromConceptModel->HasChanged()) {
        JournalledBar().UpdateFromConceptModel(GetBarBuilder());
    } else if (m_style->HasChanged()) {
        JournalledBar().UpdateAfterStyleChange(GetBarBuilder());
    } else if (m_reverseAlongHullSide->HasChanged()) {
        // The side is turned in the builder first, since the new bar is made from the builder's
        // state.
        JournalledBar().ReverseAlongHullSide(GetBarBuilder());
        RecreateFrameBar();
    }
}

void UICompBaseFrameBar::AddTics()
{
    // The origin's preview rests while the sub-dialog is open and starts again after it.
    m_origin->StopPreview();
    UIFW_create_command("Quor::AnnotUI::UICompAddTic", GetBarBuilder());
    m_origin->RestartPreview();
}

void UICompBaseFrameBar::UpdateFromView()
{
    // Sets an axis that suits the new view before the bar is made in it. ConfigureDialog comes
    // last, as it shows what belongs to that axis.
    InitDialogFromView();
    ProcessViewChange();
    UpdateFrameBar();
    ConfigureDialog();
    m_origin->GetOriginSelection()->allow_point_snaping(true);
}

void UICompBaseFrameBar::UpdateFromAxis()
{
    // The bar still has the old axis and the builder the new one. Both must be read before the bar
    // is replaced, because afterwards they agree. From X to Y the bar is only updated; from X to
    // along the hull it is made anew.
    const bool wasAlongHull = GetFrameBar()->GetAxis() == alongHull,
               isAlongHull = GetBarBuilder()->GetAxis() == alongHull;
    if (wasAlongHull != isAlongHull)
        RecreateFrameBar();
    UpdateFrameBar();
    ConfigureDialog();
    if (wasAlongHull == isAlongHull)
        return;
    // Reached only when the kind of bar has changed. A straight bar needs a place, so the focus
    // goes to its selection. A bar along the hull hides that selection, so a focus left there
    // moves to the button for the side.
    ask_ui_options()->Set(UIFW_options::freeAxis, !isAlongHull);
    if (!isAlongHull)
        ask_framework()->SetFocus(m_origin->GetOriginSelection());
    else if (m_origin->ask_focus())
        ask_framework()->SetFocus(m_reverseAlongHullSide);
}

void UICompBaseFrameBar::UpdateFrameBar()
{
    GetBarBuilder()->UpdateFrameBar();
    // There may be no bar, for example after the view was deselected.
    if (GetFrameBar())
        m_origin->RedrawPreview();
}

void UICompBaseFrameBar::filter(UIFW_git_client* client, Tag object, bool* accept)
{
    *accept = *accept && FrameBarUtils::IsValidViewForFrameBarCreation(object);
    // The view test can only refuse: an object that was already turned down isn't tested and stays
    // refused, and the base class sees the result.
    Base::filter(client, object, accept);
}

// Menu

std::vector<DYN_POP_item_s> UICompBaseFrameBar::ListMenuItems(GIT_popup_event_s* event)
{
    std::vector<DYN_POP_item_s> items;
    const auto add = [&](UICOMP* control, const char* label) {
        // The control fills this one local record through the pointer. If it reports no item, the
        // entry is left out; otherwise only its label is replaced, and icon and action stay the
        // control's own.
        DYN_POP_item_s item, *record = &item;
        if (control->ask_popup_items(event, &record) == 0)
            return;
        item.label = label;
        items.push_back(std::move(item));
    };
    if (m_inEditMode)
        add(m_updateFromConceptModel, nat110("Update from Concept Model"));
    // The same choice as in the dialog: just one of the two reversals applies to a bar.
    if (m_axis->ask_value() == alongHull)
        add(m_reverseAlongHullSide, m_reverseAlongHullSide->ask_title());
    else
        add(m_reverseTics, nat110("Reverse Tics"));
    add(m_addTic, nat110("Add Tics"));
    add(m_settingsGroup, nat110("Settings"));
    return items;
}

int UICompBaseFrameBar::ask_num_popup_items(GIT_popup_event_s* event)
{
    if (!HasMenu())
        return 0;
    // Must agree with the number that ask_popup_items writes, so both use HasMenu and the same
    // list.
    return Base::ask_num_popup_items(event) + static_cast<int>(ListMenuItems(event).size());
}

int UICompBaseFrameBar::ask_popup_items(GIT_popup_event_s* event, DYN_POP_item_s** items)
{
    if (!HasMenu())
        return 0;
    const int count = Base::ask_popup_items(event, items);
    // The own items follow those of the base class: if that wrote 2, they start at index 2.
    return count + WriteMenuItems(ListMenuItems(event), items + count);
}

// End

int UICompBaseFrameBar::on_apply()
{
    const int result = Base::on_apply();
    // Only after a successful apply, and only along the hull, does the origin drop its preview; a
    // failed one leaves it for another try.
    if (result == 0 && GetBarBuilder() && GetBarBuilder()->GetAxis() == alongHull)
        m_origin->SetPreviewObject(NULL_TAG);
    return result;
}

KZUI_CB_RESPONSE UICompBaseFrameBar::on_cancel(bool flag)
{
    // A bar being created is already in the part, so cancelling has to delete it. One being edited
    // was there before and is kept.
    if (!m_inEditMode && GetBarBuilder())
        DeleteFrameBar();
    return Base::on_cancel(flag);
}

void UICompBaseFrameBar::set_in_use(bool inUse)
{
    Base::set_in_use(inUse);
    ForbidExpandingViews(inUse, m_expandDisabled);
}

}
