/*
 * Runs the dialog for an angle between two references, each an object or, in the second selection
 * mode, also a point with a vector. An update settles the selection mode, the references and
 * vectors and the alternate angle before the base class does its part; a rejected vector ends it
 * early. Cursor moves may change the kind of angle or flip a vector, and the builder is then told
 * what the dimension has become, unless the angle is locked. While in use, the dialog also listens
 * for its dimension being replaced.
 */
#include "annotation/dimension/AnnotUI_UICompBaseAngularDimension.h"

#include "annotation/dimension/AnnotUI_ReferenceKinds.h"
#include "annotation/origin/AnnotUI_UICompOrigin.h"
#include "host/annotation/core/associativity.h"
#include "host/annotation/core/class_conversion.h"
#include "host/annotation/dimension/angular_dimension_builder.h"
#include "host/annotation/dimension/sketches.h"
#include "host/blocks/dimension/driving_value_block.h"
#include "host/controls/direction_fields.h"
#include "host/dialog/framework.h"
#include "host/dialog/named_properties.h"
#include "host/interfaces/dimensions.h"
#include "host/object_model/undo_log.h"
#include "host/system/host_callbacks.h"
#include "host/system/localisation.h"
#include "host/system/reset.h"

namespace Quor::AnnotUI {

using namespace UI::FW;
using Builder = Annot::BaseAngularDimensionBuilder;

namespace {

// The two-curves snap is masked out of the reference points and the other bits stay.
constexpr int offeredSnaps = SnapToReferencePoints & ~SnapToTwoCurves;

constexpr int lockAngleItem = 100002;

// Only the dialog that has opened last hears of replaced objects.
struct Listener {
    Tag dialog = NULL_TAG;
    CallbackRegistration registration {};
};
// Shared by the session, so a dialog that comes into use replaces the registration of the one
// before.
System::SessionState<Listener> s_listener;

void StopListening(Tag dialog)
{
    // A dialog that has lost its place as listener must not remove the registration of the later
    // one.
    if (s_listener->dialog == dialog)
        *s_listener = {};
}

bool CanUseAlternateAngle(const ANNOT_annotation* angle)
{
    // Null gives false, so there is no alternate angle before a dimension exists.
    return angle && !angle->IsRetained() && !ModlFeature::IsActiveFeatureDimension(angle->GetTag());
}

constexpr System::L10N::SourceTexts Localize { "AnnotUI_UICompBaseAngularDimension" };

// Used under two pairs of message keys: at set-up, and whenever the labels of an undirected angle
// are set again.
constexpr const char* firstCue = "Select first object for angular dimension or double-click to edit driving value";
constexpr const char* firstCueComment = "Angular dimension first selection cue";

void Label(UICOMP* reference, const UString& label, const UString& cue)
{
    reference->set_label_string(label);
    reference->set_cue(cue);
}

}

void UICompBaseAngularDimension::CreateAngularBuilderAndTree(
    Creator forMinorAngle, Creator forOthers, OM::MethodicObject* edited)
{
    // Nothing edited or an edited major angle leads to forOthers; only an edited angle that isn't
    // a major one leads to forMinorAngle.
    const bool isMinor = edited && !OM::Cast<Annot::BaseMajorAngleDimension>(edited);
    CreateBuilderAndTree(isMinor ? forMinorAngle : forOthers, edited);
}

Builder* UICompBaseAngularDimension::GetAngularBuilder() const { return OM::Cast<Builder>(ask_builder()); }

UICOMP_vector* UICompBaseAngularDimension::GetVector(int index) const
{
    return index == 0 ? m_firstVector.Get() : m_secondVector.Get();
}

bool UICompBaseAngularDimension::UsesVectors() const
{
    return m_specifyVectors->ask_value() == Builder::vectorsAndObjects;
}

// The edited angle gets new data whenever it changes between minor and major

void UICompBaseAngularDimension::init(OM::MethodicObject* dimension)
{
    Base::init(dimension);
    // An undo of the opening leaves no dialog that could hear.
    OM::UndoLog::AddHandler([dialog = GetTag()] { StopListening(dialog); });
}

void UICompBaseAngularDimension::set_in_use(bool inUse)
{
    Base::set_in_use(inUse);
    // The dialog is handed over as the client pointer, so the registration must end before the
    // dialog does.
    if (inUse)
        *s_listener = { GetTag(), CallbackRegistration(RM_add_replace_data_cb(OnDataReplaced, this)) };
    else
        StopListening(GetTag());
}

// A locked angle that somebody else has converted becomes the user's again.
void UICompBaseAngularDimension::OnDataReplaced(Tag oldObject, Tag newObject, void* client)
{
    auto* dialog = static_cast<UICompBaseAngularDimension*>(client);
    if (OM_ask_object_tag(dialog->ask_component()) != oldObject)
        return;
    dialog->SetComponent(OM::TagToTypedPointer<OM::MethodicObject>(newObject));
    // The call isn't journalled, unlike the one in update() that follows the user's button.
    if (Builder* builder = dialog->GetAngularBuilder();
        builder && builder->GetSettingsChanged() && dialog->IsAngleLocked())
        Unjournalled<JA::BaseAngularDimensionBuilder>().AlternateAngle(builder);
}

// Set-up

void UICompBaseAngularDimension::set_default_configuration()
{
    Base::set_default_configuration();
    set_title("Angular Dimension");
    ConfigureReferences();
    ConfigureVectors();
    ConfigureGroup(m_originGroup, "##11Origin", { m_origin });
    ConfigureGroup(m_measurementGroup, "Measurement", { m_alternateAngle });
    m_alternateAngle->set_title("Alternate Angle");
    m_alternateAngle->set_icon("dim_angle_major");
    SetLogicalProperty(m_alternateAngle, "BitmapOnly", false);
    ConfigureSettings(m_settingsGroup);
    // Hidden here for all angular dialogs; a leaf class that needs one sets it up afterwards, as
    // UICompAngularDimension does with the driving value.
    HideGroupsOfLeaves(m_associatedObjectsGroup, m_associatedObjectsSetsGroup, m_drivingValueGroup);
}

void UICompBaseAngularDimension::ConfigureReferences()
{
    ConfigureGroup(m_referencesGroup, "References",
        { m_measurementType, m_specifyVectors, m_firstAssociativity, m_firstVector, m_secondAssociativity,
            m_secondVector });
    m_measurementType->set_title(Localize("MeasurmentType", "Measurement Type", "PMI Angular Dialog"));
    m_measurementType->set_titles({ "General", "Directed" });
    m_measurementType->set_bitmaps({ "dim_general", "dim_directed" });

    ConfigureReference(m_firstAssociativity,
        { AskFirstCue(
              Localize, { "AngularSelectFirstCueEdit", "AngularSelectFirstCueCreate", firstCue, firstCueComment }),
            "reference_angular_dim_first", "Select First Object", offeredSnaps });
    ConfigureReference(m_secondAssociativity,
        { "Select Second Object", "reference_angular_dim_second", "Select Second Object", offeredSnaps });
}

void UICompBaseAngularDimension::ConfigureVectors()
{
    m_specifyVectors->set_title("Selection Mode");
    m_specifyVectors->set_titles({ "Objects",
        Localize(
            "AngularDimensionOption", "Vectors and Objects", "Menu->PMI->Dimension->Angular...->Selection Mode") });
    m_specifyVectors->set_bitmaps({ "selection_cursor", "vector" });
    SetLogicalProperty(m_specifyVectors, "BitmapOnly", false);

    m_firstVector->set_label_string("Specify First Vector");
    m_secondVector->set_label_string("Specify Second Vector");
    for (const int index : { 0, 1 }) {
        // Only a start value: UpdateVectorFromAssociativity makes a vector required when its
        // reference is a point.
        GetVector(index)->SetStepStatus(UIFW_STEP_optional);
        GetVector(index)->set_scope(SEL_scope_drafting);
        GetVector(index)->SetAutomaticProgression(true);
        GetVector(index)->AddInferPointOptions(INFER_PT_for_vector);
    }
}

void UICompBaseAngularDimension::set_data_from_customer_default(PART_units units)
{
    Base::set_data_from_customer_default(units);
    for (const int index : { 0, 1 }) {
        SetBitsProperty(GetNthAssociativity(index), "ToolbarToggleMask", SnapToUsualPoints);
        SetBitsProperty(GetVector(index), "ToolbarToggleMask", SnapToUsualPoints);
    }
    SetOriginDefaults(false);
}

void UICompBaseAngularDimension::dialog_post_constructor(DLG_cb_data_s* data)
{
    // The cast gives null also for a builder of another type, and the steps below use the builder
    // without a check, so the opening ends here.
    if (!GetAngularBuilder())
        ERROR_raise(Annot::inputIsMissing, "An angular dimension is made on a drawing or as PMI");
    Base::dialog_post_constructor(data);
    // An edited angle starts locked, so moving it doesn't change its kind or flip its vectors
    // until the user unlocks it; a new one starts free.
    m_isAngleLocked = IsInEditMode();
    OfferSelectionMode();
    UpdateFromSelectionMode();
    UpdateAlternateAngle();
    UpdateDirectedDimensionDependentUI();
    StartOutOfFocusHandle(m_firstAssociativity,
        Localize("AngularFirstObjectOutOfFocusGwifLabel", "First Object",
            "Angular dimension first selection out of focus gwif label"));
    StartOutOfFocusHandle(m_secondAssociativity,
        Localize("AngularSecondObjectOutOfFocusGwifLabel", "Second Object",
            "Angular dimension second selection out of focus gwif label"));
}

// Reactions

OM::UpdateResult UICompBaseAngularDimension::update()
{
    // Comes before everything that asks UsesVectors, as a sketch forces the mode back to objects.
    OfferSelectionMode();
    if (m_specifyVectors->HasChanged())
        UpdateFromSelectionMode();
    for (const int index : { 0, 1 }) {
        // The reference comes before its vector, since it decides whether the vector is needed at
        // all.
        if (GetNthAssociativity(index)->HasChanged())
            UpdateVectorFromAssociativity(index);
        // A vector that was refused or isn't complete ends the update here, before the base class
        // does its part.
        if (GetVector(index)->HasChanged() && !UpdateFromVector(index))
            return OM::UpdateResult::handled;
    }
    if (m_alternateAngle->HasChanged())
        Journalled<JA::BaseAngularDimensionBuilder>().AlternateAngle(GetAngularBuilder());
    if (m_inherit->HasChanged())
        UpdateFromInherit(m_inherit);

    const OM::UpdateResult result = Base::update();
    if (IsApplied())
        return result;
    UpdateAlternateAngle();
    UpdateDirectedDimensionDependentUI();
    ApplyEdits();
    return result;
}

// A sketch has no vectors.
void UICompBaseAngularDimension::OfferSelectionMode()
{
    const bool isOnSketch = GetDrivingValue() && GetDrivingValue()->IsSketch();
    m_specifyVectors->set_visibility(!isOnSketch);
    // Hiding the control isn't enough: UsesVectors reads its value and would stay true on a
    // sketch.
    if (isOnSketch && UsesVectors())
        m_specifyVectors->set_value(Builder::objects);
}

void UICompBaseAngularDimension::UpdateFromSelectionMode()
{
    UpdateReferencesFromVectorMode();
    UpdateFromFirstAssociativity();
    UpdateFromSecondAssociativity();
    // The driving value has the opposite sense: the objects mode passes true, vectors and objects
    // passes false.
    if (GetDrivingValue() && (Sketch::IsCurrentSolverInUse() || SKET_ask_active_sketch()))
        GetDrivingValue()->SetAngularSelectionMode(!UsesVectors());
}

void UICompBaseAngularDimension::UpdateReferencesFromVectorMode()
{
    for (const int index : { 0, 1 }) {
        UICOMP_selection* reference = GetNthAssociativity(index);
        GetVector(index)->set_visibility(UsesVectors());
        SetLogicalProperty(reference, "SnapPointOverlay", UsesVectors());
        if (!UsesVectors())
            DropPointReference(index);
    }
    ConfigureFilters();
    ReEnablePressDrag();
}

void UICompBaseAngularDimension::ConfigureFilters()
{
    // Everything is disabled first, so kinds of the former mode can't remain pickable when the new
    // ones are enabled.
    for (UICOMP_selection* reference : GetReferences())
        ReferenceKinds::DisableAll(*reference);
    ConfigureAngularSelections(m_firstAssociativity, m_secondAssociativity, UsesVectors(), GetDrivingValue());
}

void UICompBaseAngularDimension::DropPointReference(int index)
{
    UICOMP_selection* reference = GetNthAssociativity(index);
    // Without its vector a point gives no direction, so it can't stay in the objects mode. A
    // reference that the user can't change is left as it is.
    if (reference->ask_sensitivity() && GetAngularBuilder()->GetReferenceType(index) == Builder::pointOnGeometry)
        reference->remove_all();
}

void UICompBaseAngularDimension::UpdateVectorFromAssociativity(int index) const
{
    UICOMP_vector* vector = GetVector(index);
    const bool isPoint = GetAngularBuilder()->GetReferenceType(index) == Builder::pointOnGeometry;
    // A point needs its vector, which becomes sensitive and required. For another type of
    // reference, or one that can't be changed, the vector is optional, insensitive and emptied.
    const bool isNeeded = isPoint && GetNthAssociativity(index)->ask_sensitivity();
    vector->set_sensitivity(isNeeded);
    vector->SetStepStatus(isNeeded ? UIFW_STEP_required : UIFW_STEP_optional);
    if (!isNeeded && vector->ask_vector())
        vector->clear();
}

bool UICompBaseAngularDimension::UpdateFromVector(int index)
{
    // Checked before the builder hears of the vector: a bad direction is cleared and warned about,
    // and false stops update().
    if (const int code = CheckVectorDirection(index)) {
        GetVector(index)->clear();
        ask_framework()->warning(ERROR_decode(code));
        return false;
    }
    // The controls count from 0 and the builder's vectors from 1, so index 1 resets the view of
    // vector 2.
    UpdateForVectorView(index + 1);
    if (!GetVector(index)->okay()) {
        HandleUpdate();
        return false;
    }
    Builder::ProcessVectorChanged(GetAngularBuilder(), index);
    return true;
}

// Any other number counts as the second vector.
void UICompBaseAngularDimension::UpdateForVectorView(int vector)
{
    ERROR_check(vector == 1 || vector == 2, "vector == 1 || vector == 2");
    Journalled<JA::BaseAngularDimensionBuilder>().ResetVectorView(GetAngularBuilder(), vector == 1 ? 1 : 2);
}

// 0 for a vector that has a length in the view of the dimension.
int UICompBaseAngularDimension::CheckVectorDirection(int index) const
{
    // With no vector or no preview there is nothing to compare, and 0 lets the vector pass.
    const Tag vector = GetVector(index)->ask_vector();
    return vector && GetPreviewObject()
        ? Annot::AssociativityUtils::ValidateDirectionToView(GetPreviewObject(), index + 1, vector)
        : 0;
}

void UICompBaseAngularDimension::snap_filter(UIFW_git_client* client, Tag object, bool* accept)
{
    // Annotations are refused while a vector field has the focus. The base class is called all the
    // same and gets accept as false.
    if ((m_firstVector->ask_focus() || m_secondVector->ask_focus()) && OM::TagToTypedPointer<ANNOT_annotation>(object))
        *accept = false;
    Base::snap_filter(client, object, accept);
}

// The dimension

bool UICompBaseAngularDimension::CanUpdateAnnotation()
{
    // Neither vector may be incomplete; the base class is asked only when both are fine.
    return m_firstVector->okay() && m_secondVector->okay() && Base::CanUpdateAnnotation();
}

UICompGlue::PreviewFailure UICompBaseAngularDimension::OnCreatePreviewObjectFailed(int code)
{
    // Both vectors go, as the test doesn't tell which one is at fault.
    if (IsErrorOfDirection(code)) {
        m_firstVector->clear();
        m_secondVector->clear();
    }
    const PreviewFailure failure = Base::OnCreatePreviewObjectFailed(code);
    // Clearing the vectors or the work of the base class may have changed things, so the need for
    // each vector is worked out again.
    for (const int index : { 0, 1 })
        UpdateVectorFromAssociativity(index);
    return failure;
}

void UICompBaseAngularDimension::OriginChanged(const Math::Point3& cursor)
{
    // Returns before the base class too, so with the lock on, the cursor has no say in the kind of
    // angle or its direction.
    if (m_isAngleLocked)
        return;
    Base::OriginChanged(cursor);
    // The base class goes first, as this line and the next read the dimension that the cursor has
    // shaped.
    UpdateMajorAngle();
    SetVectorFlipStatus(GetDimension());
}

// The journal pauses while the cursor moves, so it learns here what the cursor has decided.
void UICompBaseAngularDimension::CascadeUpdateFromOrigin()
{
    if (m_origin->GetUpdateReason() == UICompOrigin::OBJECT_PLACED)
        SetVectorFlipStatus(GetDimension());
    Base::CascadeUpdateFromOrigin();
}

void UICompBaseAngularDimension::SetVectorFlipStatus(const Annot::BaseDimension* dimension)
{
    // Legs count from 1. One that gives no answer keeps its flip state in the builder.
    for (const int leg : { 1, 2 })
        if (const std::optional<bool> isFlipped = AskVectorFlipped(dimension, leg))
            Journalled<JA::BaseAngularDimensionBuilder>().SetVectorFlipped(GetAngularBuilder(), leg, *isFlipped);
}

void UICompBaseAngularDimension::UpdateAlternateAngle()
{
    m_alternateAngle->set_sensitivity(CanUseAlternateAngle(GetAnnotation()) && !IsNonWorkViewDimension());
    UpdateMajorAngle();
}

void UICompBaseAngularDimension::UpdateMajorAngle()
{
    // Without an angle dimension the builder keeps what it had.
    if (const auto* angle = GetDimension<Annot::AngleDimension>())
        GetAngularBuilder()->SetMajorAngle(angle->GetClassType() == Annot::majorAngleClass);
}

void UICompBaseAngularDimension::UpdateDirectedDimensionDependentUI()
{
    if (GetAnnotation() && GetAnnotation()->IsInheritedPMI())
        return;
    const bool offersTypes = AllowsDirectedDimension() && !KeepsReferenceScope();
    m_measurementType->set_visibility(offersTypes);
    // A type that the user can no longer see must not stay in force, so it goes back to general.
    if (!offersTypes && m_measurementType->ask_value() != Annot::generalMeasurement)
        m_measurementType->set_value(Annot::generalMeasurement);
    if (KeepsReferenceScope())
        return;

    // Also needed when the user returns from the directed type, or the labels for origin and
    // measured object would remain.
    if (m_measurementType->ask_value() != Annot::directedMeasurement) {
        Label(m_firstAssociativity, "Select First Object",
            AskFirstCue(
                Localize, { "AngularSelectFirstCueEdit1", "AngularSelectFirstCueCreate1", firstCue, firstCueComment }));
        Label(m_secondAssociativity, "Select Second Object", "Select second object for angular dimension");
        return;
    }
    constexpr const char* comment = "Angular Dimension Dialog";
    Label(m_firstAssociativity, Localize("AngularDimDialogOriginObjectLabel", "Select Origin Object", comment),
        Localize("AngularDimDialogOriginObjectCue",
            "Select origin object for angular dimension or double-click to edit driving value; use press-drag to "
            "reposition annotation",
            comment));
    Label(m_secondAssociativity, Localize("AngularDimDialogMeasuredObjectLabel", "Select Measured Object", comment),
        Localize("AngularDimDialogMeasuredObjectCue", "Select measured object for angular dimension", comment));
}

// Angles that aren't the user's to change

void UICompBaseAngularDimension::CascadeConfigureBasedOnContext(Annot::Context::Type type)
{
    Base::CascadeConfigureBasedOnContext(type);
    if (IsGovernedByContext(type))
        m_measurementGroup->set_visibility(false);
    if (type == Annot::Context::featurePmi)
        m_associatedObjectsGroup->set_sensitivity(false);
}

void UICompBaseAngularDimension::CascadeConfigureForInheritedPMI()
{
    Base::CascadeConfigureForInheritedPMI();
    m_measurementGroup->set_visibility(false);
}

void UICompBaseAngularDimension::CascadeForceAssociativitiesInsensitive()
{
    // The list type is spelled out because the controls don't share one class, and braces alone
    // couldn't deduce their common base.
    for (UICOMP* control :
        std::initializer_list<UICOMP*> { m_firstVector, m_secondVector, m_specifyVectors, m_alternateAngle })
        control->set_sensitivity(false);
    Base::CascadeForceAssociativitiesInsensitive();
}

// Context menu

UICompDimensionGlue::MenuItems UICompBaseAngularDimension::ListMenuItems(GIT_popup_event_s& event)
{
    MenuItems items = Base::ListMenuItems(event);
    if (!IsOwnMenu(event))
        return items;
    // Collected apart, so that the separator comes only when something follows it.
    MenuItems own;
    AppendMenuItems(own, m_specifyVectors, event);
    AppendMenuItems(own, m_alternateAngle->CanTakeInput() ? m_alternateAngle.Get() : nullptr, event);
    // Needs a preview, and isn't offered while an angle of a sketch is edited. The action asks for
    // the lock when it runs, so it reverses the state of that moment and not the one the menu was
    // built with.
    if (GetPreviewObject() && !(IsInEditMode() && GetDrivingValue() && GetDrivingValue()->IsSketch()))
        own.push_back({ .type = DYN_POP_item_s::toggle,
            .state = m_isAngleLocked ? DYN_POP_item_s::on : DYN_POP_item_s::off,
            .label = "Lock Angle",
            .icon = "lock",
            .index = lockAngleItem,
            .action = [this] { SetLockAngle(!IsAngleLocked()); } });
    if (!own.empty())
        items.push_back({ .type = DYN_POP_item_s::separator });
    items.insert(items.end(), own.begin(), own.end());
    return items;
}

}
