/*
 * Lets the user choose the plane of PMI annotations: by method, by a coordinate system of their
 * own, or by holding one plane with the lock or section toggle. ReactToChange leads a changed
 * toggle to UpdateHeldPlane, which holds or releases the plane, and other choices to
 * SetPlaneMethod or the base. A held plane is noted in the part's annotation plane data, from
 * which dialog_post_constructor restores it for the next new annotation. While a plane is held it
 * counts as user-defined, and the controls for other choices are hidden. Where both toggles
 * matter, the lock is looked at first.
 */
#include "annotation/plane/AnnotUI_UICompPMIPlane.h"

#include <algorithm>
#include <set>

#include "annotation/plane/AnnotUI_UICompCoordinateSystem.h"
#include "annotation/plane/AnnotUI_UICompPlanePreview.h"
#include "annotation/plane/AnnotUI_UICompPlanePreviewUtils.h"
#include "annotation/plane/AnnotUI_UICompPlaneUtils.h"
#include "common/layout_attachments.h"
#include "host/annotation/core/annotation_object.h"
#include "host/annotation/core/plane_builder.h"
#include "host/annotation/dimension/sketches.h"
#include "host/blocks/placement/principal_plane_selector.h"
#include "host/controls/buttons_and_labels.h"
#include "host/controls/choice_field.h"
#include "host/controls/group.h"
#include "host/controls/toggles.h"
#include "host/dialog/context_menu.h"
#include "host/dialog/diagnostics.h"
#include "host/dialog/framework.h"
#include "host/display/views.h"
#include "host/geometry/coordinate_systems.h"
#include "host/geometry/dynamic_section.h"
#include "host/interfaces/points_and_sections.h"
#include "host/part/model_update.h"
#include "host/pmi/pmi_root.h"
#include "host/pmi/section/section_view.h"
#include "host/system/errors.h"
#include "host/system/localisation.h"

namespace Quor::AnnotUI {

using namespace UICompPlanePreviewUtils;
using namespace UICompPlaneUtils;

namespace {

// Supplies the source and the usual context of the texts. A Text may bring its own context as a
// third member, as the label in the context menu does.
constexpr System::L10N::SourceTexts Localize { "AnnotUI_UICompPMIPlane", "PMI->Dimension->Linear" };
using Text = System::L10N::SourceTexts::Text;

// The tooltips spell out Alt+A and Alt+L, so a change of these keys has to be made in the texts
// too.
constexpr int withAlt = 2;
constexpr const char* alternateKey = "A";
constexpr const char* lockKey = "L";

constexpr Text s_lockWarning { "WarningMessageLockPlaneDefined",
    "Creating a dimension on a locked plane can result in a projected dimension value." };
constexpr Text s_sectionWarning { "WarningMessageSectionPlaneDefined",
    "Creating a dimension on a section plane can result in a projected dimension value." };
constexpr Text s_userDefinedWarning { "WarningMessagePlaneUserDefined",
    "Creating a dimension on a user defined annotation plane can result in a projected dimension value." };

// Depends on the current work view, so the answer can change while the dialog is open.
bool IsInSectionView() { return PMI::IsLightweightSectionView(DSS_VIEW_ask_work_view()); }

// Where a plane lies.
struct Placement {
    Math::Point3 origin;
    Math::Matrix3 axes;
};

// Coincident planes may still turn a text in another direction. Making a plane straightens its axes, which changes
// their last digits.
bool IsSamePlacement(const Placement& a, const Placement& b)
{
    // The third axis follows from the first two and needs no check. Two coincident planes turned
    // by 90 degrees have first rows (1,0,0) and (0,1,0), which are about 1.41 apart, so they count
    // as different.
    return Distance(a.origin, b.origin) <= Math::roundingError
        && Length(Row(a.axes, 0) - Row(b.axes, 0)) <= Math::roundingError
        && Length(Row(a.axes, 1) - Row(b.axes, 1)) <= Math::roundingError;
}

std::optional<Placement> PlacementOf(Tag plane)
{
    const auto* xform = OM::TagToTypedPointer<XFORM_xform>(plane);
    return xform ? std::optional(Placement { xform->point, xform->matrix }) : std::nullopt;
}

std::optional<Placement> PlacementOfSection()
{
    const auto* section =
        OM::TagToTypedPointer<Display::DynamicSection>(VIEW_ask_dynamic_section(DSS_VIEW_ask_work_view()));
    // A view may have a section without a plane, which gives no placement either.
    if (!section || !section->hasPlane)
        return std::nullopt;
    // Mapped to the work part, so that the result can be compared with planes stored there and
    // used to create new ones.
    const Math::Displacement toWorkPart = Annot::ToWorkPart();
    return Placement { toWorkPart(section->origin), toWorkPart(section->orientation) };
}

// A coordinate system on a plane of its own, none when it can't be made.
Tag CreateCsysInPart(const Placement& placement, Tag part)
{
    constexpr int associative = 1;
    auto& planes = Journalled<JA::XformCollection>();
    auto& systems = Journalled<JA::CoordinateSystemCollection>();
    const Tag plane =
        planes.CreateXform(part, placement.origin, Row(placement.axes, 0), Row(placement.axes, 1), associative, 1.0);
    Tag csys = NULL_TAG;
    // Zero means success.
    if (systems.CreateCoordinateSystem(part, plane, associative, &csys) == 0)
        return csys;
    // The plane is already in the part by now and would be left there without an owner.
    UPDATE_delete_objects_immediately({ plane });
    return NULL_TAG;
}

}

// Set-up

UICOMP* UICompPMIPlane::create_child_component(const OM::AttributeId& key)
{
    if (key == m_userDefinedCSYSAttId)
        return OM::NewObject<UICompCoordinateSystem>();
    if (key == m_planoraAttId)
        return UI::Comp::PlanoraFactory::CreateFixed();
    if (key == m_alternatePlaneAttId)
        return UICOMP_buttonFactory::ActionIcon("AlternatePlaneIcon", "cycle_solutions");
    return Base::create_child_component(key);
}

void UICompPMIPlane::set_default_configuration()
{
    const struct {
        UICOMP_toggle* toggle;
        Text title, tooltip;
    } toggles[] = {
        { m_sectionPlane, { "SectionPlaneTitle", "Section Plane" },
            { "SectionPlaneTooltip",
                "Inherits the section plane orientation as current annotation plane orientation." } },
        { m_lockPlane, { "LockPlaneTitle", "Lock Plane" },
            { "LockPlaneTooltip", "Locks the orientation of the current annotation plane.(Alt+L)" } },
        { m_projectOntoPlane, { "ProjectOntoPlaneTitle", "Project onto Plane" },
            { "ProjectOntoPlaneTooltip", "Projects the PMI objects onto the specified annotation plane." } },
    };
    for (const auto& [toggle, title, tooltip] : toggles) {
        toggle->set_title(Localize(title));
        // The tooltip is the same whether the toggle is on or off.
        toggle->set_state_tooltips(Localize(tooltip), Localize(tooltip));
    }

    // The dialog can be finished without a coordinate system, since a plane method is enough.
    m_userDefinedCSYS->SetStepStatus(UIFW_STEP_optional);
    m_userDefinedCSYS->SetTooltipText(
        Localize({ "SpecifyPlaneToolTip", "Specify a plane to place the annotation on." }));
    m_alternatePlane->set_title(Localize({ "AlternatePlaneTitle", "Alternate Plane" }));
    m_alternatePlane->SetTooltipText(Localize({ "AlternatePlaneTooltip", "Alternate Plane (Alt+A)" }));
    m_alternatePlane->set_sensitivity(false);

    SetDialogLayoutAttachments(m_sectionPlane, this);
    // The section toggle shows only in a section view. Elsewhere the lock toggle takes its place
    // at the top, so that no gap is left.
    SetDialogLayoutAttachments(m_lockPlane, IsInSectionView() ? m_sectionPlane : static_cast<UICOMP*>(this));
    // When editing, both toggles above are hidden, so the button attaches to the block itself. The
    // preference for projection is applied to new annotations only and doesn't override the state
    // of an edited one.
    if (IsEditing())
        SetDialogLayoutAttachments(m_alternatePlane, this, this, this);
    else
        m_projectOntoPlane->set_value(PMI::GlobalPreference::GetProjectOntoPlane(AskPart()));
    SetDialogLayoutAttachments(m_userDefinedCSYS, m_alternatePlane, this, this);
    SetDialogLayoutAttachments(m_projectOntoPlane, m_userDefinedCSYS);

    // The base runs first, so that its defaults can't show the controls hidden below. m_plane is
    // still in use while hidden: dialog_post_constructor puts the default method into it.
    Base::set_default_configuration();
    m_planeLabel->set_visibility(false);
    m_plane->set_visibility(false);
    // This button appears in the scene only; in the dialog the toggle m_lockPlane does its work.
    m_lockPlaneButton->set_dialog_visibility(false);
    for (UICOMP* button : std::initializer_list<UICOMP*> { m_lockPlaneButton, m_alternatePlane })
        button->mark_scene_item();
}

void UICompPMIPlane::set_data_from_customer_default(PART_units units)
{
    // A plane locked in the part takes precedence over the customer default.
    if (!IsLockPlaneSpecified(AskPart()))
        Base::set_data_from_customer_default(units);
}

void UICompPMIPlane::dialog_post_constructor(DLG_cb_data_s* data)
{
    if (STYLER_in_styler())
        return;
    const PMI::AnnotationPlaneData* planeData = GetAnnotationPlaneData(AskPart());
    // False without plane data, which the conditions below rely on before they use the pointer.
    // When editing, both toggles therefore start off.
    const bool isNew = planeData && !IsEditing();
    m_lockPlane->set_value(isNew && planeData->IsPlaneLocked());
    m_lockPlaneButton->set_value(m_lockPlane->ask_value());
    // A lock wins over the section plane, which is also taken up again only if the work view is
    // still a section view.
    m_sectionPlane->set_value(
        isNew && !m_lockPlane->ask_value() && planeData->IsSectionPlaneInUse() && IsInSectionView());

    m_plane->set_value(GetDefaultPlaneMethod());
    Base::dialog_post_constructor(data);
    // Comes after the default method and the base set-up, which could otherwise replace the held
    // plane.
    if (IsPlaneHeld())
        HoldPlane();
    m_planePreview->ProcessBoundingBox();
}

// What the user does

bool UICompPMIPlane::ReactToChange()
{
    // The toggle is the leading one of the pair. A click on the scene button is copied to it
    // first, and UpdateHeldPlane copies the result back to the button.
    if (m_lockPlaneButton->HasChanged())
        m_lockPlane->set_value(m_lockPlaneButton->ask_value());
    if (m_lockPlaneButton->HasChanged() || m_lockPlane->HasChanged() || m_sectionPlane->HasChanged())
        return UpdateHeldPlane();
    // The answer of SetPlaneMethod is passed on, so a refused method isn't reported as a change.
    if (m_alternatePlane->HasChanged())
        return SetPlaneMethod(m_planePreview->AlternatePossiblePlanes());
    if (m_planePreview->HasChanged())
        return SetPlaneMethod(m_planePreview->GetPlaneMethod());
    // A cleared coordinate system means going back to the default method. This counts as a change
    // whatever SetPlaneMethod answers.
    if (m_userDefinedCSYS->HasChanged() && !m_userDefinedCSYS->ask_csys_tag()) {
        SetPlaneMethod(GetDefaultPlaneMethod());
        return true;
    }
    const bool isAccepted = Base::ReactToChange();
    // No warning for a plane that was not accepted.
    if (isAccepted && m_userDefinedCSYS->HasChanged())
        ShowPlaneWarnings();
    return isAccepted;
}

std::vector<UICOMP::Accelerator> UICompPMIPlane::ask_accelerators()
{
    return { { alternateKey, withAlt }, { lockKey, withAlt } };
}

// The keys are compared without regard to case, and a control that can't take input ignores its
// key.
void UICompPMIPlane::on_accelerator(const char* name, int kind)
{
    if (kind != withAlt)
        return;
    if (STR_compare_i(name, alternateKey) == 0 && m_alternatePlane->CanTakeInput())
        m_alternatePlane->OnMouseActivate();
    if (STR_compare_i(name, lockKey) == 0 && m_lockPlane->CanTakeInput()) {
        m_lockPlane->set_value(!m_lockPlane->ask_value());
        // The value was set by the program, so the event is sent by hand to take the same path as
        // a click.
        changed(m_lockPlane, UIFW_EVENT_changed);
    }
}

// Context menu

int UICompPMIPlane::NumUIComponentAddedToMB3(GIT_popup_event_s* event)
{
    // Has to count the same two controls that AddUIComponentToMB3 adds.
    return m_lockPlane->ask_num_popup_items(event) + m_alternatePlane->ask_num_popup_items(event);
}

void UICompPMIPlane::AddUIComponentToMB3(GIT_popup_event_s* event, DYN_POP_item_s** items, int& count)
{
    if (const int ofLock = m_lockPlane->ask_popup_items(event, items + count)) {
        count += ofLock;
        // The entry names what a click will do and not the present state, so a locked plane offers
        // "Unlock Plane". It becomes a plain item for that reason, without a check mark.
        const bool isLocked = m_lockPlane->ask_value();
        const Text label { isLocked ? "UnlockPlaneLabel" : "LockPlaneLabel", isLocked ? "Unlock Plane" : "Lock Plane",
            "PMI->Annotation MB3" };
        // Count already includes the new entries: with three items before and one added it is 4,
        // and the entry of the toggle is items[3].
        DYN_POP_item_s& item = *items[count - 1];
        item.type = DYN_POP_item_s::plain;
        item.state = DYN_POP_item_s::none;
        item.label = Localize(label).utf8_str();
        item.icon = isLocked ? "unlock" : "lock";
    }
    count += m_alternatePlane->ask_popup_items(event, items + count);
}

// One plane for all new annotations

bool UICompPMIPlane::IsPlaneHeld() const { return m_lockPlane->ask_value() || m_sectionPlane->ask_value(); }

// Called with the toggles already in their new state. The button is brought in line first, and no
// warning appears when the annotation refuses the plane.
bool UICompPMIPlane::UpdateHeldPlane()
{
    m_lockPlaneButton->set_value(m_lockPlane->ask_value());
    if (!IsPlaneHeld())
        ReleasePlane();
    else if (!HoldPlane())
        return false;
    ShowPlaneWarnings();
    return true;
}

// Takes the plane for which a toggle stands. The toggle goes off again when there is none, or when the annotation
// refuses it, which alone answers false.
bool UICompPMIPlane::HoldPlane()
{
    const Tag known = FindHeldPlane();
    // Set only if a coordinate system is made here, which later tells a new plane from one that
    // was already in use.
    const Tag newCsys = known ? NULL_TAG : CreateHeldCsys();
    const Tag plane = known ? known : GetPlaneFromCSYS(newCsys);
    // With nothing to hold, the toggles go off, but the change still counts as handled.
    if (!ERROR_check(plane != NULL_TAG, "tagPlane")) {
        SwitchOffHold();
        return true;
    }
    if (!TakeUserDefinedPlane(plane)) {
        // Only objects created in this call are deleted. A known plane may be in use by other
        // annotations.
        if (newCsys)
            UPDATE_delete_objects_immediately({ newCsys, plane });
        SwitchOffHold();
        return false;
    }
    // Noted only after the annotation has accepted it, so that a refused plane isn't handed to the
    // next one.
    RememberHeldPlane(plane);
    return true;
}

void UICompPMIPlane::SwitchOffHold()
{
    // The scene button has to go off together with its toggle, or the two would show different
    // states.
    for (UICOMP_toggle* toggle : { m_lockPlane.Get(), m_lockPlaneButton.Get(), m_sectionPlane.Get() })
        toggle->set_value(false);
    ManagePlaneControls();
}

void UICompPMIPlane::ReleasePlane()
{
    // Both toggles are off by now, so this clears the locked plane and the section flag in the
    // part.
    RememberHeldPlane(NULL_TAG);
    // Without an annotation there is no present plane to match. The remembered one is forgotten,
    // and ManagePlaneMethod then sets the default method.
    if (!AskAnnotation())
        RememberUserDefinedPlane(NULL_TAG);
    else
        SetPlaneMethod(FindMethodOfPresentPlane());
    ManagePlaneMethod();
}

// The annotation stays where the held plane has put it, unless the user has a plane of their own.
UICompPlane::OrientationMethod UICompPMIPlane::FindMethodOfPresentPlane() const
{
    // The method needs an annotation, which ReleasePlane has checked before the call.
    if (m_userDefinedCSYS->ask_csys_tag())
        return userDefined;
    // Several of the offered planes can lie in the same place, so all matching methods are
    // collected. If methods 1 and 3 match, a default of 3 gives 3, while a default of 2 gives 1,
    // the lowest in the set. With no match the plane is kept as the last user-defined one.
    const std::optional<Placement> present = PlacementOf(AskPresentPlane());
    std::set<OrientationMethod> methods;
    for (const auto& [plane, type] : Annot::PlanePreviewUtils::ListPlanes(*AskAnnotation()))
        if (present && IsSamePlacement(*PlacementOf(plane), *present))
            methods.insert(PreviewPlaneTypeToPlaneMethod(type));
    if (methods.empty())
        return lastUserDefined;
    return methods.contains(GetDefaultPlaneMethod()) ? GetDefaultPlaneMethod() : *methods.begin();
}

void UICompPMIPlane::RememberHeldPlane(Tag plane)
{
    if (PMI::AnnotationPlaneData* data = GetAnnotationPlaneData(AskPart())) {
        // For a section only the flag is stored, not the plane. FindHeldPlane recognises its plane
        // by comparing positions.
        data->SetPlaneToLock(m_lockPlane->ask_value() ? plane : NULL_TAG);
        data->SetSectionPlaneInUse(m_sectionPlane->ask_value());
    }
}

// None before a plane was made for the toggle, or when the section has moved since.
Tag UICompPMIPlane::FindHeldPlane() const
{
    if (m_lockPlane->ask_value()) {
        const PMI::AnnotationPlaneData* data = GetAnnotationPlaneData(AskPart());
        return data ? data->GetPlaneToLock() : NULL_TAG;
    }
    const std::optional<Placement> last = PlacementOf(AskRememberedPlane()), section = PlacementOfSection();
    // A remembered plane is reused only while it lies exactly on the section. Otherwise the answer
    // is none, and HoldPlane makes a new one.
    return last && section && IsSamePlacement(*last, *section) ? AskRememberedPlane() : NULL_TAG;
}

Tag UICompPMIPlane::CreateHeldCsys() const
{
    // The lock freezes the plane that the annotation has at this moment; the section toggle copies
    // the plane of the section.
    const std::optional<Placement> placement =
        m_lockPlane->ask_value() ? PlacementOf(AskPresentPlane()) : PlacementOfSection();
    return placement ? CreateCsysInPart(*placement, AskPart()) : NULL_TAG;
}

// The annotation's own plane comes first, then the coordinate system of the builder. Without
// either the result is NULL_TAG, and there is nothing to lock.
Tag UICompPMIPlane::AskPresentPlane() const
{
    const ANNOT_annotation* annotation = AskAnnotation();
    const Tag own = annotation ? annotation->GetPlane() : NULL_TAG;
    return own || !AskPlaneBuilder() ? own : AskPlaneBuilder()->GetCsysTag();
}

// The method and the planes that it has to offer

bool UICompPMIPlane::UpdateToUserDefinedPlane() { return IsPlaneHeld() || Base::UpdateToUserDefinedPlane(); }

// A held plane stands in for the user-defined one, so that the base applies it by its usual path.
Tag UICompPMIPlane::AskLastUserDefinedPlane() const
{
    return IsPlaneHeld() ? FindHeldPlane() : Base::AskLastUserDefinedPlane();
}

bool UICompPMIPlane::IsUserDefinedSpecified() const { return IsPlaneHeld() || HasUserDefinedMethod(); }

// Makes sure that the current method is one the annotation can have, and changes it only if it
// isn't.
void UICompPMIPlane::ManagePlaneMethod()
{
    ANNOT_annotation* annotation = AskAnnotation();
    if (!annotation) {
        SetPlaneMethod(GetDefaultPlaneMethod());
        return;
    }
    // A plane that was held or defined by the user isn't bound to the planes on offer.
    if (IsUserDefinedSpecified())
        return;
    std::vector<std::pair<Tag, int>> planes;
    Annot::PlanePreviewUtils::GetPossiblePlanes(annotation, planes, PlaneMethodToPreviewPlaneType(GetPlaneMethod()));
    const auto isPossible = [&](OrientationMethod method) {
        return std::ranges::any_of(
            planes, [=](const auto& plane) { return PreviewPlaneTypeToPlaneMethod(plane.second) == method; });
    };
    // An empty list says nothing about the method, so it stays.
    if (planes.empty() || isPossible(GetPlaneMethod()))
        return;
    const OrientationMethod defaultMethod = GetDefaultPlaneMethod();
    // The default method is the first choice. If it isn't offered either, the first plane in the
    // list decides.
    SetPlaneMethod(isPossible(defaultMethod) ? defaultMethod : PreviewPlaneTypeToPlaneMethod(planes.front().second));
}

void UICompPMIPlane::UpdatePlanePreview(Tag annotation)
{
    auto* shown = OM::TagToTypedPointer<ANNOT_annotation>(annotation);
    // There is nothing to show for an annotation without a plane, so former previews are hidden as
    // well.
    if (shown && shown->GetPlane())
        m_planePreview->ShowPlanePreview(*shown);
    else
        m_planePreview->HideAllPlanePreview();
}

void UICompPMIPlane::ShowPlaneWarnings()
{
    if (!m_showWarningOnDefinedPlanes)
        return;
    // At most one message appears, since each would replace the one before; the lock comes first.
    if (m_lockPlane->ask_value())
        ask_framework()->message(Localize(s_lockWarning));
    else if (m_sectionPlane->ask_value())
        ask_framework()->message(Localize(s_sectionWarning));
    else if (m_userDefinedCSYS->ask_csys_tag())
        ask_framework()->message(Localize(s_userDefinedWarning));
}

// Controls

void UICompPMIPlane::ManagePlaneControls()
{
    // Each of the two toggles hides the other, so the user can't hold two planes at once. With the
    // lock on in a section view, only the lock and the projection toggle remain of the controls
    // below. When editing, neither toggle is offered.
    const bool isLocked = m_lockPlane->ask_value(), isInSection = m_sectionPlane->ask_value();
    m_lockPlane->set_visibility(!isInSection && !IsEditing());
    m_sectionPlane->set_visibility(!isLocked && !IsEditing() && IsInSectionView());
    m_userDefinedCSYS->set_visibility(!IsPlaneHeld());
    m_projectOntoPlane->set_visibility(IsPlaneHeld() || m_userDefinedCSYS->ask_csys_tag());
    m_alternatePlane->set_visibility(!IsPlaneHeld());
    ManagePlanoraSceneControls();
}

void UICompPMIPlane::ManagePlanoraSceneControls()
{
    ShowPlanora(!IsPlaneHeld() && PMI::CustomerDefault::GetShowPlanora());
}

void UICompPMIPlane::AddUIComponentToSceneDialog(
    UICOMP*& last, bool isInSameRow, UICOMP_enum* heightReference, UICOMP_group* group)
{
    // Dimensions of a sketch get neither button.
    if (DIM_is_sketch_dimension(GetPreviewObject()))
        return;
    const Text lockTitle = m_lockPlane->ask_value() ? Text { "LockedPlaneTooltip", "Locked Plane (Alt+L)" }
                                                    : Text { "UnLockedPlaneTooltip", "Unlocked Plane (Alt+L)" };
    // The scene copies take their visibility from the controls in the dialog, so
    // ManagePlaneControls has to have run before.
    const struct {
        UICOMP* copy;
        bool isShown;
        UString title;
        const char* bitmap;
    } buttons[] = {
        { m_lockPlaneButton->AskSceneCopy(), m_lockPlane->ask_visibility(), Localize(lockTitle), "lock_plane" },
        { m_alternatePlane->AskSceneCopy(), m_alternatePlane->ask_visibility(), "", "cycle_solutions_sc" },
    };
    for (const auto& [copy, isShown, title, bitmap] : buttons) {
        // A control doesn't need to have a copy in the scene.
        if (!copy)
            continue;
        copy->set_visibility(isShown);
        copy->set_title(title);
        copy->set_icon(bitmap);
        // A hidden copy still gets its title and icon, but it must not take up a place in the row.
        if (!isShown)
            continue;
        AppendToRow(*copy, last);
        UIFW_dialog_layout* layout = copy->ask_dialog_layout();
        layout->set_top_attachment(nullptr);
        // In a shared row the button takes its height from the reference; in a row of its own it
        // ends at the group.
        if (isInSameRow)
            layout->SetHeightReference(heightReference);
        else
            layout->set_bottom_attachment(group);
    }
}

void UICompPMIPlane::GetStyleSceneDialogComponents(
    bool isEditing, std::vector<UICOMP*>& components, std::vector<bool>& flags)
{
    // The two vectors run in parallel, so each component needs its flag. An edited annotation has
    // no lock to offer, in line with ManagePlaneControls.
    if (!isEditing) {
        components.push_back(m_lockPlaneButton);
        flags.push_back(true);
    }
    components.push_back(m_alternatePlane);
    flags.push_back(true);
}

}
