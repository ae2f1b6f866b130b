/*
 * Lets the user choose an annotation plane by list, by principal-plane picker or by coordinate
 * system, and passes the accepted choice to the bound plane builder. A change enters through
 * update(), goes by ReactToChange to SetPlaneMethod or UpdateToUserDefinedPlane, and is checked
 * against the preview annotation before WriteToBuilder stores it. The last valid method and
 * coordinate system move on acceptance or when the builder's plane is shown, not on a refusal, so
 * that RevertPlane can return to them. User-defined planes are also kept at the PMI root of the
 * part, which later dialogs ask for "Last User Defined".
 */
#include "annotation/plane/AnnotUI_UICompPlane.h"

#include "annotation/plane/AnnotUI_UICompPMIPlane.h"
#include "annotation/plane/AnnotUI_UICompPlaneUtils.h"
#include "common/choices.h"
#include "common/layout_attachments.h"
#include "host/annotation/core/origin_builder.h"
#include "host/annotation/core/plane_builder.h"
#include "host/annotation/dimension/dimension_object.h"
#include "host/blocks/placement/principal_plane_selector.h"
#include "host/controls/buttons_and_labels.h"
#include "host/controls/choice_field.h"
#include "host/controls/direction_fields.h"
#include "host/controls/group.h"
#include "host/dialog/command.h"
#include "host/dialog/diagnostics.h"
#include "host/dialog/framework.h"
#include "host/dialog/named_properties.h"
#include "host/interfaces/origin_and_leaders.h"
#include "host/part/part_context.h"
#include "host/pmi/pmi_root.h"
#include "host/system/message_boxes.h"

namespace Quor::AnnotUI {

using namespace UICompPlaneUtils;

namespace {

// With which the user begins to define a coordinate system; the number is the host's.
constexpr int baseMethod = 1;

// By method.
constexpr Choice s_choices[] {
    { "XC-YC Plane", "plane_xcyc" },
    { "XC-ZC Plane", "plane_xczc" },
    { "YC-ZC Plane", "plane_yczc" },
    { "Model View", "model_view_based" },
    { "Last User Defined", "last_user_defined" },
    { "User Defined", "tocsysdialog" },
};

}

// Set-up

void UICompPlane::init(OM::MethodicObject* builder)
{
    Base::init(builder);
    create_tree(builder, true);
}

void UICompPlane::set_default_configuration()
{
    set_title("Plane");
    m_planeLabel->set_title("Plane");
    SetDialogLayoutAttachments(m_planeLabel, nullptr, this);

    SetChoices(*m_plane, s_choices);
    UI::FW::SetLogicalProperty(m_plane, "TitleVisibility", false);
    SetDialogLayoutAttachments(m_plane, this, nullptr, this);

    m_planora->Reset();
    m_planora->SetPlanePicking(true);

    m_userDefinedCSYS->SetBaseMethod(baseMethod);
    m_userDefinedCSYS->set_csys_tag(NULL_TAG);
    m_userDefinedCSYS->SetInterpartSelection(0);
    ManagePlaneControls();
}

void UICompPlane::set_data_from_customer_default(PART_units)
{
    // An edited annotation keeps its method, as SetPlaneMethod would write the default into its
    // builder.
    if (!IsEditing())
        SetPlaneMethod(GetDefaultPlaneMethod());
}

void UICompPlane::dialog_post_constructor(DLG_cb_data_s*)
{
    if (STYLER_in_styler()) {
        ManagePlanoraSceneControls();
        return;
    }
    if (IsEditing()) {
        ShowPlaneOfBuilder();
        return;
    }
    // Applies the method that the list shows already, since it is SetPlaneMethod that checks it
    // and writes it to the builder.
    SetPlaneMethod(GetPlaneMethod());
    if (ask_framework()->BeforeInitialTransaction(ask_command()->AskDialog()))
        ShowPlaneWarnings();
}

void UICompPlane::TakePlaneOf(const ANNOT_annotation& annotation)
{
    AskPlaneBuilder()->SetPlaneTagAndMethodFromAnnotation(&annotation);
    ShowPlaneOfBuilder();
}

void UICompPlane::ShowPlaneOfBuilder()
{
    // Sets the list directly and not by SetPlaneMethod, because the builder is the source here:
    // nothing is checked or written back. The coordinate system of an earlier choice is dropped
    // from the control and from the revert state, so a later revert can't bring it back.
    m_plane->set_value(DefaultPlaneTypeToPlaneMethod(AskPlaneBuilder()->GetMethodType()));
    m_lastValidPlaneMethod = GetPlaneMethod();
    m_userDefinedCSYS->set_csys_tag(NULL_TAG);
    m_lastValidUserDefinedPlane = NULL_TAG;
    ManageLastUserDefinedChoice();
    ManagePlaneControls();
}

void UICompPlane::ManageLastUserDefinedOnInit()
{
    // Either user-defined method becomes "Last User Defined" when a plane is known, else the
    // default: with method 5 and a remembered plane the list goes to 4. Other methods stay as they
    // are.
    if (HasUserDefinedMethod())
        SetPlaneMethod(AskLastUserDefinedPlane() ? lastUserDefined : GetDefaultPlaneMethod());
    ManageLastUserDefinedChoice();
}

bool UICompPlane::SaveChildMemory(UICOMP* child) { return child != m_userDefinedCSYS && Base::SaveChildMemory(child); }

// The annotation and its part

Annot::PlaneBuilder* UICompPlane::AskPlaneBuilder() const { return OM::Cast<Annot::PlaneBuilder>(ask_component()); }

bool UICompPlane::IsEditing() const { return AskPlaneBuilder() && AskPlaneBuilder()->IsEditing(); }

ANNOT_annotation* UICompPlane::AskAnnotation() const
{
    return OM::TagToTypedPointer<ANNOT_annotation>(m_previewObject);
}

Tag UICompPlane::AskPart() const
{
    return AskPlaneBuilder() ? AskPlaneBuilder()->ask_owning_part() : CONTEXT_ask_work_part();
}

Tag UICompPlane::AskRememberedPlane() const
{
    const PMI::Root* root = PMI::GetRootOfPart(AskPart());
    return root ? root->GetLastUserDefinedPlane() : NULL_TAG;
}

void UICompPlane::RememberUserDefinedPlane(Tag plane)
{
    if (PMI::Root* root = PMI::GetRootOfPart(AskPart()))
        root->SetLastUserDefinedPlane(plane);
    ManageLastUserDefinedChoice();
}

Tag UICompPlane::AskLastUserDefinedPlane() const
{
    const Tag own = IsEditing() ? AskPlaneBuilder()->GetUserDefinedPlane() : NULL_TAG;
    return own ? own : AskRememberedPlane();
}

bool UICompPlane::IsPlaneValid(Tag plane) const
{
    const ANNOT_annotation* annotation = AskAnnotation();
    // With no preview annotation, or no plane to test, there is nothing that could refuse, so the
    // answer is true.
    return !annotation || !plane || annotation->AcceptsPlane(plane);
}

void UICompPlane::WriteToBuilder(OrientationMethod method, Tag userDefinedPlane)
{
    Annot::PlaneBuilder* builder = AskPlaneBuilder();
    if (!builder)
        return;
    const auto& planes = Journalled<JA::PlaneBuilder>();
    planes.SetMethodType(builder, PlaneMethodToBuilderMethodType(method));
    // Without a plane the builder's user-defined one isn't overwritten, so choosing a principal
    // plane doesn't clear it here.
    if (userDefinedPlane)
        planes.SetUserDefinedPlane(builder, userDefinedPlane);
}

// Choosing a plane

UICompPlane::OrientationMethod UICompPlane::GetPlaneMethod() const
{
    return static_cast<OrientationMethod>(m_plane->ask_value());
}

bool UICompPlane::HasUserDefinedMethod() const
{
    return GetPlaneMethod() == lastUserDefined || GetPlaneMethod() == userDefined;
}

bool UICompPlane::SetPlaneMethod(OrientationMethod method)
{
    // The list and the controls change before the check, so a refused method stays visible until
    // the caller reverts. For example, with Model View (3) valid and XC-ZC (1) refused, the list
    // shows 1, m_lastValidPlaneMethod stays 3, and RevertPlane goes back to 3.
    m_plane->set_value(method);
    ManagePlaneControls();
    const bool isAccepted = method == userDefined ? UpdateToUserDefinedPlane() : TakeKnownPlane(method);
    if (isAccepted)
        m_lastValidPlaneMethod = method;
    return isAccepted;
}

// A plane that the user need not define first.
bool UICompPlane::TakeKnownPlane(OrientationMethod method)
{
    // Only "Last User Defined" brings its own plane; for the others, and when none is remembered,
    // the builder is asked for the plane of the method. Without a builder nothing is checked and
    // the method counts as accepted.
    const Tag remembered = method == lastUserDefined ? AskLastUserDefinedPlane() : NULL_TAG;
    if (const Annot::PlaneBuilder* builder = AskPlaneBuilder()) {
        const int builderMethod = PlaneMethodToBuilderMethodType(method);
        if (!IsPlaneValid(remembered ? remembered : builder->GetCsysTagGivenMethod(builderMethod)))
            return false;
    }
    WriteToBuilder(method, remembered);
    ManageLastUserDefinedChoice();
    return true;
}

void UICompPlane::SetUserDefinedPlane(Tag csys) { m_userDefinedCSYS->set_csys_tag(csys); }

bool UICompPlane::UpdateToUserDefinedPlane()
{
    const Tag csys = m_userDefinedCSYS->ask_csys_tag();
    const Tag plane = GetPlaneFromCSYS(csys);
    // The control gives no plane yet, as when "User Defined" has just been chosen. The method
    // still counts as accepted, so that the user can go on to define one, and the builder is left
    // untouched.
    if (!plane)
        return true;
    if (!TakeUserDefinedPlane(plane))
        return false;
    // Keeps the coordinate system and not the plane, because RevertPlane hands it back to the
    // control, from which the plane is derived again.
    m_lastValidUserDefinedPlane = csys;
    return true;
}

bool UICompPlane::TakeUserDefinedPlane(Tag plane)
{
    // Checked before the first change, so a refusal leaves the builder, the remembered plane and
    // the list alone.
    if (!IsPlaneValid(plane))
        return false;
    RM_set_got_dumb_state(plane, false);
    WriteToBuilder(userDefined, plane);
    RememberUserDefinedPlane(plane);
    m_plane->set_value(userDefined);
    m_lastValidPlaneMethod = userDefined;
    ManagePlaneControls();
    return true;
}

void UICompPlane::RevertPlane(bool restoreUserDefinedPlane, bool throughSetPlaneMethod)
{
    const auto* parallel = OM::TagToTypedPointer<Annot::BaseParallelDimension>(m_previewObject);
    UIFW_ask_uifw()->alert(parallel && parallel->HasDirection()
            ? "Annotation Plane definition conflicts with selected geometry or measurement direction"
            : "Annotation Plane definition conflicts with selected geometry");
    // Has to come before SetPlaneMethod: if the last valid method is "User Defined", that call
    // reads the plane from this control.
    m_userDefinedCSYS->set_csys_tag(restoreUserDefinedPlane ? m_lastValidUserDefinedPlane.Get() : NULL_TAG);
    // Going through SetPlaneMethod also writes the old method to the builder and updates the
    // controls; otherwise only the list is put back.
    if (throughSetPlaneMethod)
        SetPlaneMethod(m_lastValidPlaneMethod);
    else
        m_plane->set_value(m_lastValidPlaneMethod);
}

// What the user does

OM::UpdateResult UICompPlane::update()
{
    // A refused change is undone in both the coordinate system and the method, and m_isChosen
    // keeps its value, so a refusal never counts as a choice.
    const bool isAccepted = ReactToChange();
    if (isAccepted)
        m_isChosen = true;
    else
        RevertPlane(true, true);
    ManagePlaneControls();
    return OM::TellOwnerIf(isAccepted);
}

bool UICompPlane::ReactToChange()
{
    // One control is handled per call, the list first. A click in the picker on the plane already
    // in use is accepted without another write to the builder.
    if (m_plane->HasChanged()) {
        const bool isAccepted = SetPlaneMethod(GetPlaneMethod());
        ShowPlaneWarnings();
        return isAccepted;
    }
    if (m_planora->HasChanged()) {
        const OrientationMethod method = PlanoraPlaneToPlaneMethod(m_planora->GetPlane());
        return method == GetPlaneMethod() || SetPlaneMethod(method);
    }
    return !m_userDefinedCSYS->HasChanged() || UpdateToUserDefinedPlane();
}

void UICompPlane::ShowPlaneWarnings()
{
    constexpr int boxType = 1;
    if (m_showWarningOnDefinedPlanes && HasUserDefinedMethod())
        MT_user_controlled_message("PMI_DIM_ANNOTATION_PLANE_WARNING", boxType, "Annotation Plane",
            "Creating a dimension on a user defined annotation plane can result in a projected dimension value.");
}

// The user's own plane must not hang on the annotation that lies on it.
void UICompPlane::filter(UIFW_git_client* client, Tag object, bool* accept)
{
    if (const UIFW_git_client* csys = m_userDefinedCSYS.Get(); client == csys) {
        int type = 0, subtype = 0;
        RM_ask_entity_type_and_subtype(object, type, subtype);
        if ((type == RM_annotation && subtype == RM_csys_symbol)
            || Annot::Origin::HasCircularReference(object, m_previewObject))
            *accept = false;
    }
    Base::filter(client, object, accept);
}

// Controls

void UICompPlane::ManagePlaneControls()
{
    m_userDefinedCSYS->set_visibility(GetPlaneMethod() == userDefined);
    ManagePlanoraSceneControls();
}

// Relies on the order of OrientationMethod: the three principal planes are 0 to 2, so Model View
// (3) and both user-defined methods hide the picker.
void UICompPlane::ManagePlanoraSceneControls() { ShowPlanora(GetPlaneMethod() <= ycZcPlane); }

void UICompPlane::ShowPlanora(bool show)
{
    m_planora->set_visibility(show && IsActive());
    for (int plane = 0; plane < 3; plane++)
        m_planora->MarkPlane(plane, PlanoraPlaneToPlaneMethod(plane) == GetPlaneMethod());
}

void UICompPlane::ManageLastUserDefinedChoice()
{
    // The tag serves as a flag, so NULL_TAG disables the entry. RememberUserDefinedPlane calls
    // this after it stores a plane, to keep the entry in step.
    m_plane->set_enum_sensitivity(lastUserDefined, AskLastUserDefinedPlane());
}

void UICompPlane::AddUIComponentToSceneDialog(
    UICOMP*& last, bool isInSameRow, UICOMP_enum* heightReference, UICOMP_group* group)
{
    auto* copy = OM::Cast<UICOMP_enum>(m_plane->AskSceneCopy());
    if (!copy || !copy->ask_visibility())
        return;
    copy->set_compact_scene_presentation();
    // Makes the copy the new last control, so that the next one added attaches to its right.
    AppendToRow(*copy, last);
    UIFW_dialog_layout* layout = copy->ask_dialog_layout();
    layout->set_bottom_attachment(group);
    if (isInSameRow) {
        layout->set_top_attachment(nullptr);
        layout->SetHeightReference(heightReference);
    }
}

void UICompPlane::AppendToRow(UICOMP& copy, UICOMP*& last)
{
    copy.ask_dialog_layout()->set_left_attachment(last && last->ask_visibility() ? last : nullptr);
    last = &copy;
}

void UICompPlane::GetStyleSceneDialogComponents(
    bool isEditing, std::vector<UICOMP*>& components, std::vector<bool>& flags)
{
    // An edited annotation contributes nothing here. Both vectors grow together, as a component
    // and its flag share an index.
    if (isEditing)
        return;
    components.push_back(m_plane);
    flags.push_back(true);
}

UICompPlane* CreateAnnotationPlaneComponent(int planeKind)
{
    return planeKind == Annot::OriginBuilder::pmiPlane ? OM::NewObject<UICompPMIPlane>() : OM::NewObject<UICompPlane>();
}

}
