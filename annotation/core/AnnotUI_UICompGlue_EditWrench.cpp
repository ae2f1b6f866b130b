// The small dialog beside the resting cursor, and the edit-wrench mode, in which the style's on-screen controls act on
// an annotation that is still being placed.

#include <algorithm>

#include "annotation/core/AnnotUI_UICompGlue.h"
#include "annotation/foreshortening/AnnotUI_UICompForeshorteningSymbol.h"
#include "annotation/origin/AnnotUI_UICompOrigin.h"
#include "annotation/origin/AnnotUI_UICompOriginSelection.h"
#include "host/annotation/core/annotation_preferences.h"
#include "host/annotation/dimension/dimension_types.h"
#include "host/dialog/command.h"
#include "host/dialog/dialog_layout.h"
#include "host/dialog/framework.h"
#include "host/dialog/graphics_interpreter.h"
#include "host/dialog/input_box.h"
#include "host/dialog/scene_dialog.h"
#include "host/display/device_maps.h"
#include "host/selection/snapping.h"
#include "host/system/errors.h"
#include "host/system/localisation.h"

namespace Quor::AnnotUI {

namespace {

// Lets the user pause the placing of an annotation to work on its style, then resume it. A resting
// cursor arrives through StopMotionCb, which opens the small dialog and halts cursor tracking;
// OnGesture closes it again once the cursor moves far enough away. Pressing a wrench goes through
// SwitchEditModeByButtons, which sets m_editMode and then switches dialog, on-screen controls and
// placement together. m_editMode is separate from IsInEditMode(), under which most of this
// machinery stays idle. The dialog belongs to the style and may be absent, so it is looked up
// afresh for each use.
constexpr System::L10N::SourceTexts Localize { "AnnotUI_UICompGlue" };

// Pixels.
constexpr int distanceFromCursor = 32;
constexpr int shiftToTheLeft = 10;
// Must stay larger than distanceFromCursor. The dialog opens 32 pixels from the cursor, so a
// margin of 42 leaves 10 pixels of play; with less than 32, the first small movement would already
// close it.
constexpr int nearMargin = 42;
constexpr int nearMarginOnTheRight = 52;

constexpr int mainWindow = 0;
// Multiplied by the stop-motion preference, so a preference of 2 means a rest of 500 milliseconds.
constexpr int stopMotionUnit = 250;  // Milliseconds

// In device pixels, with x and y at the left and upper edge: y grows downwards, as the placing
// above the cursor by subtraction shows.
struct WindowFrame {
    int x = 0, y = 0, width = 0, height = 0;
};

// Needs a dialog whose window exists. OpenAgileSceneDialog creates it beforehand and PostDuplicate
// tests for it.
WindowFrame AskFrame(const UI::FW::SceneDialog& dialog)
{
    WindowFrame frame;
    MT_gwif_ask_geometry(dialog.AskWindow(), &frame.x, &frame.y, &frame.width, &frame.height);
    return frame;
}

// Converts x and y to the pixels in which AskFrame answers, so that the two can be compared; z
// passes through unchanged.
Math::Point3 AskCursorOnDevice(const UIFW_git& git)
{
    const Math::Point3 cursor = git.AskCursorPosition();
    Math::Point2 onDevice;
    DSS_DVC_map_device_point(mainWindow, 0, { cursor.x, cursor.y }, onDevice);
    return { onDevice.x, onDevice.y, cursor.z };
}

// The title names what the next press will do, not the present state: while the mode is on it
// offers to exit.
UString TitleOfEditWrench(bool isOn)
{
    constexpr const char* comment = "Drafting:Rapid Dimension->Scene Dialog";
    return isOn ? Localize("EditWrenchONTitle", "Exit Edit Mode (MB2)", comment)
                : Localize("EditWrenchOFFTitle", "Enter Edit Mode (MB2)", comment);
}

}

// Edit-wrench mode

void UICompGlue::SwitchEditModeByButtons()
{
    // The value goes first because SetEpicEditMode leads to SetMB2FocusOnEditWrench, which reads
    // m_editMode to decide how many wrenches get the default action.
    const auto switchMode = [this] {
        const bool on = !GetEditMode();
        SetEpicEditModeToggleValue(on);
        SetEpicEditMode(on);
    };
    if (m_epicEditModeButton->HasChanged())
        switchMode();
    if (IsEditModeToggleChanged())
        switchMode();
}

bool UICompGlue::IsEditModeToggleChanged() const
{
    return std::ranges::any_of(GetEditWrenchButtons(), &UICOMP_button::HasChanged);
}

// Null entries are dropped here, so callers can use each pointer without a test.
std::vector<UICOMP_button*> UICompGlue::GetEditWrenchButtons() const
{
    std::vector<UICOMP_button*> buttons = m_editWrenchButtons.GetRange();
    std::erase(buttons, nullptr);
    return buttons;
}

// The button in the small dialog beside the cursor, none before that has one.
UICOMP_button* UICompGlue::FindAgileEditWrench() const
{
    if (const UI::FW::SceneDialog* dialog = GetAgileSceneDialog())
        for (UICOMP_button* button : GetEditWrenchButtons())
            if (button->AskSceneDialog() == dialog)
                return button;
    return nullptr;
}

// Without a wrench in the small dialog just the flag changes, and no title is touched.
void UICompGlue::SetEpicEditModeToggleValue(bool on)
{
    m_editMode = on;
    if (UICOMP_button* button = FindAgileEditWrench())
        button->set_title(TitleOfEditWrench(on));
}

void UICompGlue::SetEpicEditModeToggleVisibility(bool visible)
{
    ERROR_check(!m_editWrenchButtons.IsEmpty(), "num > 0");
    for (UICOMP_button* button : GetEditWrenchButtons())
        if (button->ask_visibility() != visible)
            button->set_visibility(visible);
}

// While the mode is off, the wrench in the small dialog alone gets the default action and the loop
// ends there. While it is on, each wrench that sits in a scene dialog gets it.
void UICompGlue::SetMB2FocusOnEditWrench()
{
    ERROR_check(!m_editWrenchButtons.IsEmpty(), "num > 0");
    for (UICOMP_button* button : GetEditWrenchButtons()) {
        const UI::FW::SceneDialog* dialog = button->AskSceneDialog();
        if (!dialog || (!m_editMode && dialog != GetAgileSceneDialog()))
            continue;
        button->set_default_action();
        if (!m_editMode)
            return;
    }
}

// Placement is switched last because closing the dialog runs ResumePlacement, which may itself
// allow placement; SwitchPlacement then has the final word.
void UICompGlue::SetEpicEditMode(bool on)
{
    SetAgileSceneDialogVisibility(on);
    SetAllowOnScreenControls(on);
    if (!IsInEditMode())
        PrepareSceneDialogForEditMode(on);
    if (GetOrigin())
        SwitchPlacement(!on);
}

void UICompGlue::PrepareSceneDialogForEditMode(bool on)
{
    if (on) {
        m_epicEditModeButton->set_default_action();
        SetMB2FocusOnEditWrench();
    }
    // Told to the command before the dialog is looked up, so the command learns of the mode even
    // if the style offers no small dialog.
    ask_command()->SetSceneDialogShown(on);
    UI::FW::SceneDialog* dialog = GetAgileSceneDialog();
    if (!dialog)
        return;
    if (on) {
        if (UI::FW::Hotspot* hotspot = dialog->AskHotspot())
            hotspot->SetActive(true, dialog);
        UpdateOnScreenControls();
    }
    dialog->SetEditMode(on);
}

// The annotation isn't placed while its style is being edited.
void UICompGlue::SwitchPlacement(bool on)
{
    // Relies on the caller having checked that there is an origin.
    const bool commitsOnPlacement = ask_ui_options()->Is(UIFW_options::commitOnPlacement);
    UICompOriginSelection* selection = GetOrigin()->GetOriginSelection();
    if (on && commitsOnPlacement && !IsInEditMode()) {
        selection->SetAutoCommit(true);
        // The location takes input again just when the user places by hand and there is an
        // annotation to place.
        selection->set_sensitivity(!GetOrigin()->GetAutoPlacementOption() && GetPreviewObject());
    }
    // Without this, a pick made while the style is being edited could still commit the annotation.
    if (!on && m_isReallyAutoCommit) {
        selection->SetAutoCommit(false);
        selection->set_sensitivity(false);
    }
    selection->SetPlacementAllowed(on);
    const bool isUsable =
        commitsOnPlacement ? ask_framework()->LightweightSensitivity(this) : GetOrigin()->ask_sensitivity();
    if (on && isUsable)
        ask_framework()->SetFocus(selection);
}

// Does nothing unless the mode is on, so RecreatePreviewObject and on_cancel can call it without
// asking first.
void UICompGlue::ExitEditMode()
{
    if (IsInEditMode() || m_editWrenchButtons.IsEmpty() || !m_editMode)
        return;
    SetEpicEditMode(false);
    SetEpicEditModeToggleValue(false);
}

// The scene dialog

UI::FW::SceneDialog* UICompGlue::GetAgileSceneDialog() const
{
    const UICompStyle* style = GetStyle();
    return style ? style->GetSceneDialogForHotspot(UICompStyle::AgileSceneDialog, 0) : nullptr;
}

bool UICompGlue::GetAgileSceneDialogVisibility() const
{
    const UI::FW::SceneDialog* dialog = GetAgileSceneDialog();
    return dialog && dialog->GetVisibility();
}

// Gives a default point when there is no origin or its selection has no git.
Math::Point3 UICompGlue::GetAgileSceneDialogLocation() const
{
    const UICompOrigin* origin = GetOrigin();
    const UIFW_git* git = origin ? origin->GetOriginSelection()->ask_git() : nullptr;
    return git ? AskCursorOnDevice(*git) : Math::Point3 {};
}

// Above the cursor, or below it where there is too little room.
void UICompGlue::AdjustAgileSceneLocation()
{
    UI::FW::SceneDialog* dialog = GetAgileSceneDialog();
    if (!ERROR_check(dialog != nullptr, "agileSceneDialog != nullptr"))
        return;
    Math::Point3 location = GetAgileSceneDialogLocation();
    // Just the size is used from here; the old position is replaced. The window must therefore
    // exist already.
    const WindowFrame frame = AskFrame(*dialog);
    Math::Point2 corner1, corner2;
    DSS_DVC_ask_device_coordinates(mainWindow, 1, corner1, corner2);

    // With corner2.y at 0 and a dialog 100 high, 132 pixels are needed. A cursor at y = 400 puts
    // the top edge at 400 - 100 - 32 = 268; at y = 100 there is too little room, and it goes to
    // 132.
    const bool hasRoomAbove = frame.height + distanceFromCursor <= std::abs(corner2.y - location.y);
    // Centres the dialog 10 pixels left of the cursor: at x = 500 a width of 200 gives a left edge
    // of 500 - 110 = 390.
    location.x -= frame.width / 2 + shiftToTheLeft;
    location.y += hasRoomAbove ? -frame.height - distanceFromCursor : distanceFromCursor;
    dialog->SetLocation(location);
}

// Showing is skipped if the dialog is already visible or not allowed. Hiding has no such shortcut,
// so placement resumes even if the dialog was closed before.
void UICompGlue::SetAgileSceneDialogVisibility(bool show)
{
    UI::FW::SceneDialog* dialog = GetAgileSceneDialog();
    if (!dialog)
        return;
    if (show && (dialog->GetVisibility() || !m_allowAgileSceneDialog))
        return;
    if (show)
        OpenAgileSceneDialog(*dialog);
    else
        ResumePlacement();
    dialog->SetActiveDialog(show);
}

void UICompGlue::OpenAgileSceneDialog(UI::FW::SceneDialog& dialog)
{
    UpdateBoundingBox();
    // The annotation would otherwise follow the cursor on its way to the dialog.
    if (UICompOrigin* origin = GetOrigin())
        origin->GetOriginSelection()->DisableCursorTracking();
    if (!dialog.AskWindow())
        dialog.CreateGwif(true);
    dialog.Open();
    AdjustAgileSceneLocation();
}

void UICompGlue::ResumePlacement()
{
    UICompOrigin* origin = GetOrigin();
    if (!origin)
        return;
    // Three outcomes: code 0 restores tracking and allows placement, the two codes below leave
    // both alone, and other codes restore tracking without allowing placement.
    const int code = PrePlacementValidation(origin->GetAutoPlacementOption()).code;
    if (code != identicalSketchDimension && code != Annot::drivingValueIsIllegal)
        origin->GetOriginSelection()->EnableCursorTracking();
    if (code == 0)
        origin->GetOriginSelection()->SetPlacementAllowed(true);
}

// Forbidding also closes an open dialog; allowing opens nothing by itself but lets the next rest
// of the cursor do so.
void UICompGlue::SetAllowAgileSceneDialog(bool allow)
{
    if (!allow)
        SetAgileSceneDialogVisibility(false);
    m_allowAgileSceneDialog = allow;
}

void UICompGlue::SetAgileSceneDialogSelection(UICOMP* selection)
{
    UIFW_git* git = selection->ask_git();
    if (!git)
        return;
    GIT_register_stop_motion_cb(git->ask_context(), StopMotionCb, stopMotionUnit * ANNOT_ask_stop_motion());
    git->SetGestureObserver(this);
}

// The callback receives just the selection, so the dialog is found through the framework; a
// current dialog of another kind is ignored.
void UICompGlue::StopMotionCb(KZUI_selection_s* selection)
{
    if (auto* dialog = OM::Cast<UICompGlue>(UIFW_ask_uifw()->AskCurrentDialog()))
        dialog->ProcessStopMotionDuringSelection(selection);
}

void UICompGlue::ProcessStopMotionDuringSelection(const KZUI_selection_s* selection)
{
    const UICompOrigin* origin = GetOrigin();
    UIFW_git* git = origin ? origin->GetOriginSelection()->ask_git() : nullptr;
    // Comparing contexts makes a rest count only in the origin's own selection, not in another
    // field of the dialog.
    if (!git || git->ask_context() != selection || IsInEditMode() || m_editWrenchButtons.IsEmpty() || m_editMode)
        return;
    SetAgileSceneDialogVisibility(true);
    // The request may have been refused, for instance by m_allowAgileSceneDialog, so the result is
    // read back. Past this point the style exists, since the dialog came from it.
    if (!GetAgileSceneDialogVisibility())
        return;
    m_epicEditModeButton->set_default_action();
    SetMB2FocusOnEditWrench();
    ask_command()->SetSceneDialogShown(true);
    GetStyle()->NotifySceneDialog(true);
}

void UICompGlue::OnGesture(UIFW_git* git, UIFW_git_client* client, KZUI_SELECTION_GESTURE)
{
    const UICompOrigin* origin = GetOrigin();
    const UI::FW::SceneDialog* dialog = GetAgileSceneDialog();
    if (!origin || client != origin->GetOriginSelection() || !dialog || m_editMode)
        return;
    // An inactive dialog means placement goes on, so tracking is kept alive. An active one stays
    // open while the cursor is within its margins.
    if (!dialog->IsActive())
        origin->GetOriginSelection()->EnableCursorTracking();
    else if (!IsCursorNearSceneDialog(*git))
        HideAgileSceneDialog();
}

// A dialog at (390, 268) of 200 by 100 pixels keeps x from 348 to 642 and y from 226 to 410, which
// includes the cursor at (500, 400) that opened it.
bool UICompGlue::IsCursorNearSceneDialog(const UIFW_git& git) const
{
    const Math::Point3 cursor = AskCursorOnDevice(git);
    const WindowFrame frame = AskFrame(*GetAgileSceneDialog());
    return frame.x - nearMargin <= cursor.x && cursor.x <= frame.x + frame.width + nearMarginOnTheRight
        && frame.y - nearMargin <= cursor.y && cursor.y <= frame.y + frame.height + nearMargin;
}

void UICompGlue::HideAgileSceneDialog()
{
    SetAgileSceneDialogVisibility(false);
    ask_command()->SetSceneDialogShown(false);
    ask_framework()->RefreshCommand(ask_command());
    if (UICompStyle* style = GetStyle())
        style->NotifySceneDialog(false);
}

void UICompGlue::focus_notify(OM::Object* object, bool gained)
{
    const UICompOrigin* origin = GetOrigin();
    // In edit-wrench mode the focus leaves the location on purpose, as the controls are in use, so
    // the dialog stays.
    if (!IsInEditMode() && origin && object == origin->GetOriginSelection() && !gained && !m_editMode)
        HideAgileSceneDialog();
    Base::focus_notify(object, gained);
}

void UICompGlue::PostDuplicate()
{
    const UI::FW::SceneDialog* dialog = GetAgileSceneDialog();
    // The window test must precede the adjustment, which reads the window's geometry.
    if (!IsInEditMode() && dialog && dialog->AskWindow() && dialog->AskOwner() && dialog->AskOwner()->ask_visibility())
        AdjustAgileSceneLocation();
}

// On-screen controls of the style

void UICompGlue::GetStyleSceneDialogComponents(
    UICompStyle::OnScreenControlType type, int, std::vector<UICOMP*>& components, std::vector<bool>& flags)
{
    // Components and flags are parallel lists: each push to one needs a push to the other.
    const UICompStyle* style = GetStyle();
    if (type != UICompStyle::AgileSceneDialog || !style)
        return;
    components.push_back(style->GetTrailingField());
    flags.push_back(true);
    if (IsInEditMode())
        return;
    // The search finds a wrench only once the dialog contains it, so the first filling has to fall
    // back on the dialog's own button.
    UICOMP_button* button = FindAgileEditWrench();
    if (!button)
        button = GetEditWrenchButton();
    components.push_back(button);
    flags.push_back(false);
    // The wrench ends the row and the trailing field is attached to its left.
    button->ask_dialog_layout()->set_right_attachment(nullptr);
    style->GetTrailingField()->ask_dialog_layout()->set_right_attachment(button);
}

void UICompGlue::RefreshStyleSceneDialogComponents(UICompStyle::OnScreenControlType type, int index)
{
    if (!GetStyle())
        return;
    std::vector<UICOMP*> components;
    std::vector<bool> flags;
    GetStyleSceneDialogComponents(type, index, components, flags);
    // Other control types leave the list empty, and the style's components for them stay as they
    // are.
    if (!components.empty())
        GetStyle()->SetSceneDialogComponents(this, type, index, components, flags);
}

void UICompGlue::UpdateOnScreenControls()
{
    if (UICompStyle* style = GetStyle())
        style->RefreshOnScreenControls(0);
}

void UICompGlue::SetAllowOnScreenControls(bool allow)
{
    if (UICompStyle* style = GetStyle())
        style->SetAllowOnScreenControls(allow);
    if (UICompForeshorteningSymbol* foreshortening = GetForeshorteningSymbol())
        foreshortening->SetHandleVisibility(allow);
}

}
