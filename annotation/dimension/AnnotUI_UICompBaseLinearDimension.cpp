/*
 * Drives a dialog that creates and edits linear dimensions: sets up its blocks, carries the user's
 * changes into the builder and brings visibility, sensitivity and labels back in line with the
 * result. A round of update() runs ReactBeforeDimension, then the base class, then
 * ReactAfterDimension, so input for the base class belongs in the first and whatever reads the
 * resulting preview in the last. The Cascade methods answer to a change in one block. Many
 * decisions hang on the measurement method, and a new method reaches the selections through
 * ReconfigureSelections.
 */
#include "annotation/dimension/AnnotUI_UICompBaseLinearDimension.h"

#include "annotation/dimension/AnnotUI_ReferenceKinds.h"
#include "annotation/origin/AnnotUI_UICompOrigin.h"
#include "annotation/origin/AnnotUI_UICompOriginSelection.h"
#include "host/annotation/core/associativity.h"
#include "host/annotation/dimension/dimension_sets.h"
#include "host/annotation/dimension/linear_dimension_builder.h"
#include "host/annotation/dimension/reference_queries.h"
#include "host/blocks/dimension/dimension_measurement_block.h"
#include "host/blocks/dimension/dimension_set_block.h"
#include "host/blocks/style/dimension_settings_blocks.h"
#include "host/dialog/framework.h"
#include "host/dialog/named_properties.h"
#include "host/interfaces/dimensions.h"
#include "host/interfaces/session.h"
#include "host/part/model_update.h"
#include "host/part/part_context.h"
#include "host/system/localisation.h"

namespace Quor::AnnotUI {

using namespace UI::FW;

namespace {

// MethodInferred is in neither mask. ConfigureMeasurement adds it separately, and
// UpdateDirectedDimensionDependentUI relies on that when it clears the round methods and leaves
// the rest alone.
constexpr int methodsOfLengths = MaskOf({ MethodHorizontal, MethodVertical, MethodParallel, MethodPerpendicular });
constexpr int methodsOfRoundObjects = MaskOf({ MethodCylinder, MethodCallout });

constexpr const char* alternateSlotTitle = "Alternate Dimension Endpoints";
constexpr const char* alternateSlotIcon = "linear_dim_alt_endpoints";
constexpr int alternateSlotItem = 100000;

constexpr int smallIcon = 16;

constexpr const char* firstCue = "Select first object for linear dimension or double click to edit driving value";
constexpr const char* firstCueComment = "Linear dimension UI selection cue";
constexpr const char* secondCue = "Select second object for linear dimension";

constexpr System::L10N::SourceTexts Localize { "AnnotUI_UICompBaseLinearDimension" };

// The last text is also what dialog_post_constructor hands to StartOutOfFocusHandle, so a
// reference needs its labels before its handle is started.
void Label(UICOMP_selection* reference, const UString& label, const UString& cue, const UString& markerLabel)
{
    reference->set_label_string(label);
    reference->set_cue(cue);
    reference->set_inactive_label(markerLabel);
}

// While it lives, a builder that infers its method has the one that the dimension has come to.
class MethodOfDimension {
public:
    // Create this only when the builder's method is MethodInferred: the destructor doesn't
    // remember the former method, it writes MethodInferred whatever was there. The builder is held
    // by reference and has to outlive the guard.
    MethodOfDimension(Annot::DimensionMeasurementBuilder& builder, Tag dimension) : m_builder(builder)
    {
        m_builder.SetMethod(Annot::DimensionMeasurementBuilder::GetMeasurementMethodFromObject(dimension));
    }
    // A copy would put the builder back to MethodInferred when the first of the two dies, while
    // the other still counts on the concrete method.
    MethodOfDimension(const MethodOfDimension&) = delete;
    MethodOfDimension& operator=(const MethodOfDimension&) = delete;
    ~MethodOfDimension() { m_builder.SetMethod(MethodInferred); }

private:
    Annot::DimensionMeasurementBuilder& m_builder;
};

}

Annot::BaseLinearDimensionBuilder* UICompBaseLinearDimension::GetLinearBuilder() const
{
    // The cast is made anew at each call, and callers use the result without a check, so they need
    // a builder of this class to be in place.
    return OM::Cast<Annot::BaseLinearDimensionBuilder>(ask_builder());
}

// Set-up

void UICompBaseLinearDimension::set_default_configuration()
{
    // The base class goes first, so that the titles and groups set below have the last word over
    // its defaults.
    Base::set_default_configuration();
    set_title("Linear Dimension");
    ConfigureReferences();
    ConfigureGroup(m_originGroup, "##15Origin", { m_origin });
    ConfigureDimensionSet();
    ConfigureMeasurement();
    ConfigureSettings(m_settingsGroup);
    HideGroupsOfLeaves(m_associatedObjectsGroup, m_associatedObjectsSetsGroup, m_drivingValueGroup);
}

void UICompBaseLinearDimension::ConfigureReferences()
{
    ConfigureGroup(m_referencesGroup, "References", { m_measurementType, m_firstAssociativity, m_secondAssociativity });
    m_measurementType->set_title("Measurement Type");
    // Titles and bitmaps are paired by position: "Directed" is second here and "dim_directed" is
    // second below. Change the two lists together.
    m_measurementType->set_titles({ "General", "Directed", "Feature of Size" });
    m_measurementType->set_bitmaps({ "dim_general", "dim_directed", "dim_featureofsize" });

    ConfigureReference(m_firstAssociativity,
        { AskFirstCue(
              Localize, { "LinearSelectFirstCueEdit", "LinearSelectFirstCueCreate", firstCue, firstCueComment }),
            "dim_limit1", "Select First Object", SnapToReferencePoints });
    ConfigureReference(
        m_secondAssociativity, { secondCue, "dim_limit2", "Select Second Object", SnapToReferencePoints });
    for (UICOMP_selection* reference : GetReferences())
        SetEnumProperty(reference, "MaximumScope", SEL_scope_work_part_only);
}

void UICompBaseLinearDimension::ConfigureMeasurement()
{
    ConfigureGroup(m_measurementGroup, "Measurement", { m_measurement, m_alternateSlot, m_useBaseline });
    // An inferred method is offered while creating only; a dimension under edit has already come
    // to a definite one. While creating, the mask is therefore lengths, round objects and
    // inferred; while editing, the last is missing.
    SetBitsProperty(m_measurement, "AvailableMethods",
        methodsOfLengths | methodsOfRoundObjects | (IsInEditMode() ? 0 : MaskOf({ MethodInferred })));
    m_measurement->GetDirectionVector()->AddInferPointOptions(INFER_PT_for_vector);
    m_alternateSlot->set_title(alternateSlotTitle);
    m_alternateSlot->set_icon(alternateSlotIcon);
    SetLogicalProperty(m_alternateSlot, "BitmapOnly", false);
    m_useBaseline->set_title("Use Baseline");
    m_useBaseline->set_icon("baseline");
}

// The offset block is tied to the style of the glue builder here, so the builder must exist before
// the default configuration is set.
void UICompBaseLinearDimension::ConfigureDimensionSet()
{
    ConfigureGroup(m_dimensionSetGroup, "Dimension Set", { m_dimensionSet });
    m_dimensionSetGroup->set_group_expanded_state(false);
    m_reverseDimensionSetOffsetButton->set_icon("reverse_direction");
    m_reverseDimensionSetOffsetButton->set_icon_size(smallIcon, smallIcon);
    m_reverseDimensionSetOffsetButton->set_title("");
    m_reverseDimensionSetOffsetButton->SetTooltipText("Reverse Offset Direction");
    m_reverseDimensionSetOffsetButton->mark_scene_item();
    m_dimensionSetOffset->mark_scene_item();
    DraftingUI::UICompBaseBlock::HookupToBuilderAndApplyDisablingLogic(
        m_dimensionSetOffset, GetGlueBuilder()->GetStyle());
}

void UICompBaseLinearDimension::set_data_from_customer_default(PART_units units)
{
    Base::set_data_from_customer_default(units);
    for (UICOMP_selection* reference : GetReferences())
        SetBitsProperty(reference, "ToolbarToggleMask", SnapToUsualReferencePoints);
    SetOriginDefaults(true);
}

void UICompBaseLinearDimension::dialog_post_constructor(DLG_cb_data_s* data)
{
    // The order matters: the base class first, then the controls that depend on the method, then
    // the labels, and the handles that show those labels after them.
    Base::dialog_post_constructor(data);
    UpdateDimensionSetOffsetControls();
    UpdateFromFirstAssociativity();
    // The method of an existing callout isn't open to change, so both the group and the list of
    // methods go out of sight.
    if (IsInEditMode() && GetMeasurementMethod() == MethodCallout) {
        m_measurementGroup->set_visibility(false);
        m_measurement->GetMethodList()->set_visibility(false);
    }
    if (GetMeasurementMethod() == MethodCylinder)
        StartFromLastBaseline();
    // Sets the inactive labels by way of LabelReferences, so it has to come before the loop that
    // reads them for the handles.
    UpdateDirectedDimensionDependentUI();
    for (UICOMP_selection* reference : GetReferences())
        StartOutOfFocusHandle(reference, reference->ask_inactive_label());
    StartSecondaryCallouts();
    // Passes on a change of the direction that the user hasn't made, so that a dimension opened
    // with a lost direction gets the same treatment as one whose direction was just edited.
    if (HasLostDirection())
        m_measurement->changed(m_measurement->GetDirectionVector(), UIFW_EVENT_changed);
}

bool UICompBaseLinearDimension::SaveChildMemory(UICOMP* child)
{
    // Both controls act on the offset of a set, which belongs to the style of the dimension at
    // hand. Remembering them would carry one set's offset into the next use of the dialog.
    return child != m_reverseDimensionSetOffsetButton && child != m_dimensionSetOffset && Base::SaveChildMemory(child);
}

// Lost references are mended before a lost direction.
UIFW_observer_owner* UICompBaseLinearDimension::ask_default_focus()
{
    UIFW_observer_owner* focus = Base::ask_default_focus();
    // The base class chooses first. Its choice is replaced only if it is the origin selection; if
    // it names another block, such as a reference, that one keeps the focus.
    return HasLostDirection() && focus == m_origin->GetOriginSelection() ? m_measurement->GetDirectionVector() : focus;
}

// Reactions

OM::UpdateResult UICompBaseLinearDimension::update()
{
    // Must precede Base::update(), which is to work with the converted slot, inherited settings,
    // reversed offsets and baseline choice that these reactions put in place.
    ReactBeforeDimension();
    // Taken after the reactions above, since UpdateFromUseBaseline may renew the preview, and
    // before the base class, which may replace it. The comparison in ReactAfterDimension thus
    // covers just what the base class changed.
    const Annot::ClassType formerClass = Annot::ClassTypeUtils::GetClassType(GetPreviewObject());
    const OM::UpdateResult result = Base::update();
    if (!IsApplied())
        ReactAfterDimension(formerClass);
    return result;
}

void UICompBaseLinearDimension::ReactBeforeDimension()
{
    ReportLostDirection();
    if (m_alternateSlot->HasChanged())
        UpdateFromAlternateSlot();
    // Inheriting writes settings behind the back of the offset block, so that block is refreshed
    // to show the values now in force.
    if (m_inherit->HasChanged()) {
        UpdateFromInherit(m_inherit);
        m_dimensionSetOffset->refresh_dialog();
    }
    if (m_reverseDimensionSetOffsetButton->HasChanged())
        ReverseDimensionSetOffsetValues();
    if (m_useBaseline->HasChanged())
        UpdateFromUseBaseline();
}

void UICompBaseLinearDimension::ReactAfterDimension(Annot::ClassType formerClass)
{
    // UpdateFromFirstAssociativity starts with the slot sensitivity itself. The other branch does
    // that part alone, because the preview may have become a slot dimension, or ceased to be one,
    // without a change in these two blocks.
    if (m_firstAssociativity->HasChanged() || m_measurement->HasChanged())
        UpdateFromFirstAssociativity();
    else
        UpdateSlotDimensionSensitivity();
    if (m_firstAssociativity->HasChanged())  // A hole has settings of its own
        UICompStyle::HookupTextSceneStyleBuilder(m_style, nullptr);
    const Annot::ClassType newClass = Annot::ClassTypeUtils::GetClassType(GetPreviewObject());
    // Another method can turn the preview into another class of dimension. The builder's own two
    // references are then written back to it, quietly. This needs a preview both before and after,
    // as a class of zero on either side tells nothing about a change, and it is left out for a
    // retained preview.
    if (m_measurement->HasChanged() && formerClass && newClass && newClass != formerClass && !IsPreviewRetained())
        RewriteAssociativitiesToBuilderQuiet(
            { { 0, GetLinearBuilder()->GetAssociativity(0) }, { 1, GetLinearBuilder()->GetAssociativity(1) } });

    // Declared outside the condition so that the guard lives until the function returns. Inside
    // the block it would end at once, and the calls below would again meet an inferred method
    // although the dimension has just been placed.
    std::optional<MethodOfDimension> placed;
    if (m_origin->HasChanged() && m_origin->GetUpdateReason() == UICompOrigin::OBJECT_PLACED
        && GetMeasurementMethod() == MethodInferred && GetDimension())
        placed.emplace(*GetLinearBuilder()->GetMeasurement(), GetAnnotationObject());
    FollowCalloutSettings();
    UpdateAssociativityBlockSensitivity();
    ApplyEdits();
    UpdateDimensionSetOffsetControls();
    UpdateBaselineSensitivity();
    UpdateDirectedDimensionDependentUI();
    UpdateOutOfFocusHandles();
}

void UICompBaseLinearDimension::CascadeUpdateFromDimensionMeasurement()
{
    // Brings the blocks in line with a new measurement method before the base class hears of it.
    const int method = GetMeasurementMethod();
    const bool offersBaseline = method == MethodCylinder && !IsInEditMode();
    m_useBaseline->set_visibility(offersBaseline);
    // A hidden toggle that stayed on would go on adding the baseline option to the first
    // selection. Going from a cylinder with baseline to a parallel dimension therefore clears it.
    if (!IsInEditMode() && !offersBaseline && m_useBaseline->ask_value())
        m_useBaseline->set_value(false);
    // Rests on the order of the method enumerators: everything up to and including MethodParallel
    // counts as a method for slots. IsAlternateSlotAvailable makes the same comparison, so keep
    // the two alike.
    m_alternateSlot->set_visibility(method <= MethodParallel);
    ReconfigureSelections();
    CheckMeasurementDirection();
    Base::CascadeUpdateFromDimensionMeasurement();
}

void UICompBaseLinearDimension::CascadeUpdateFromDrivingValue()
{
    // What may be selected depends on the driving value too, which ConfigureFilters passes on, so
    // a new value calls for new filters.
    ReconfigureSelections();
    Base::CascadeUpdateFromDrivingValue();
}

// The set may have given the dimension another method and its offset.
void UICompBaseLinearDimension::CascadeUpdateFromDimensionSet()
{
    UpdateDimensionSetOffsetControls();
    Base::CascadeUpdateFromDimensionSet();
    // Reevaluation has to come before the selections are configured, because those read the
    // method, and the set may just have changed it.
    GetLinearBuilder()->Reevaluate();
    ReconfigureSelections();
}

void UICompBaseLinearDimension::CascadeUpdateFromAssociativity(int index)
{
    // Only the first reference can turn the dimension into a hole callout. If it does, the hole is
    // copied to the second reference before its depths are checked.
    if (index == 0 && PassPickedHoleToCalloutSettings()) {
        TakeHoleAsBothReferences();
        CheckDepthsOfPickedHole();
    }
    // Runs for either index, as the view of the baseline is worked out from both references, and
    // before the base class goes on with them.
    UpdateBaselineAssociativityFromSelection();
    Base::CascadeUpdateFromAssociativity(index);
}

void UICompBaseLinearDimension::CascadeConfigureBasedOnContext(Annot::Context::Type type)
{
    Base::CascadeConfigureBasedOnContext(type);
    if (type == Annot::Context::featurePmi)
        m_associatedObjectsGroup->set_sensitivity(false);
}

void UICompBaseLinearDimension::CascadePreProcessAutoPlacement()
{
    Base::CascadePreProcessAutoPlacement();
    FollowCalloutSettings();
}

// References

void UICompBaseLinearDimension::ConfigureFilters()
{
    // Start from nothing: the call below then enables what the present methods and driving value
    // admit. Without this, kinds allowed for the former method would stay selectable.
    for (UICOMP_selection* reference : GetReferences())
        ReferenceKinds::DisableAll(*reference);
    ConfigureLinearSelectionsFromMeasurement(
        m_firstAssociativity, m_secondAssociativity, AskMethodsOfReferences(), GetDrivingValue());
    UpdateBaselineOptionOfSelection();
}

// Call this whenever the method, the driving value or the set has changed. It rebuilds the
// filters, tells the hole settings whether this is a callout and, while creating, decides whether
// the builder may infer the references.
void UICompBaseLinearDimension::ReconfigureSelections()
{
    const int method = GetMeasurementMethod();
    ConfigureFilters();
    for (UICOMP_selection* reference : GetReferences())
        reference->refresh_dialog();
    m_firstAssociativity->allow_point_snaping(method != MethodPerpendicular);

    const Annot::BaseLinearDimensionBuilder* builder = GetLinearBuilder();
    builder->GetHoleCalloutSettings()->SetIsCallout(method == MethodCallout);
    if (IsInEditMode())
        return;
    // The toggle alone isn't enough: the first reference must also be fit to be a baseline. With
    // the toggle on and an unfit first reference, the references are inferred as usual.
    const bool hasBaseline = method == MethodCylinder && builder->GetUseBaseline()
        && builder->IsValidForBaseline(builder->GetAssociativity(0));
    // For a cylinder the call further up has just allowed snapping; a baseline takes it back,
    // since it is picked as a whole line and not by a point.
    if (hasBaseline)
        m_firstAssociativity->allow_point_snaping(false);
    SetInferAssociativities(!hasBaseline);
}

// A hole or a cylindrical face is all that its dimension needs.
void UICompBaseLinearDimension::UpdateFromFirstAssociativity()
{
    UpdateSlotDimensionSensitivity();
    const int method = GetMeasurementMethod();
    const bool isCallout = Annot::CalloutUtils::IsCallout(GetPreviewObject());
    const bool isOnFace = IsCylindricalFaceDimension();
    // For the other methods snapping stays as ReconfigureSelections left it. For these three it
    // ends with a callout, a cylindrical face or the baseline toggle.
    if (method == MethodInferred || method == MethodCylinder || method == MethodCallout)
        m_firstAssociativity->allow_point_snaping(!isCallout && !isOnFace && !m_useBaseline->ask_value());
    // A callout shuts off the second reference, and so does a cylindrical face measured by
    // MethodCylinder. The same face under MethodInferred leaves it open, because the user may
    // still pick a second object. While editing, nothing is touched unless the references may be
    // edited in this view.
    if (!IsInEditMode() || (IsEditingAssociativitiesAllowed() && !IsNonWorkViewDimension()))
        m_secondAssociativity->set_sensitivity(!isCallout && !(isOnFace && method == MethodCylinder));
}

void UICompBaseLinearDimension::UpdateFromSecondAssociativity() { UpdateSlotDimensionSensitivity(); }

void UICompBaseLinearDimension::UpdateAssociativityBlockSensitivity()
{
    // Follows UpdateFromFirstAssociativity in ReactAfterDimension, so its answer holds where both
    // set the second reference. It only switches on; if a condition fails, the sensitivity stays
    // as it was.
    if (IsInEditMode() && GetDimension<Annot::BaseParallelDimension>() && IsEditingAssociativitiesAllowed()
        && !IsNonWorkViewDimension() && !Annot::CalloutUtils::IsCallout(GetPreviewObject()))
        for (UICOMP_selection* reference : GetReferences())
            reference->set_sensitivity(true);
}

void UICompBaseLinearDimension::TakeHoleAsBothReferences()
{
    // Object, view and point are copied together, so both picks describe the same place on the
    // same hole. The block is refreshed afterwards because its value was set by code and not by a
    // pick.
    const SELECT_OBJECT_pick_s hole = GetPick(0)->GetPick();
    Journalled<JA::SelectObject>().SetValue(GetPick(1), hole.object, hole.view, hole.point);
    m_secondAssociativity->refresh_dialog();
}

// The preview, and the direction along which it measures

Tag UICompBaseLinearDimension::CreatePreviewObject(const Annot::GlueBuilderData& data)
{
    Tag preview = NULL_TAG;
    try {
        preview = Base::CreatePreviewObject(data);
    } catch (const Error::Exception& error) {
        // An unusable direction is something the user can mend in the dialog, so it ends in a
        // warning, with preview still NULL_TAG. Any other error goes on to the caller.
        if (!IsErrorOfDirection(error.askCode()))
            throw;
        RefuseDirection(error.askCode());
    }
    const auto* dimension = OM::TagToTypedPointer<Annot::BaseDimension>(preview);
    if (!dimension || !dimension->IsRetained())
        return preview;
    // Ask this before the deletion below; afterwards the pointer no longer leads to a usable
    // dimension.
    const bool hasLostOrigin = dimension->IsItemRetained(Annot::BaseDimension::retainedOrigin);
    // A new preview that is retained from the start has lost something it needs and can't be kept.
    // Logging it only marks it for deletion; the update carries the deletion out.
    UPDATE_log_entity_to_delete(preview);
    UPDATE_do_update_no_message();
    if (hasLostOrigin)
        ERROR_raise(Annot::lostAssociatedObject);
    // With the origin ruled out, the direction is held to be the cause, and the caller gets no
    // preview.
    RefuseDirection(Annot::directionIsUnusable);
    return NULL_TAG;
}

UICompGlue::PreviewFailure UICompBaseLinearDimension::OnCreatePreviewObjectFailed(int code)
{
    // Missing input is the normal state until the references have been picked, so it doesn't count
    // as a failure that stops the dialog.
    return code == Annot::inputIsMissing ? PreviewFailure { .carryOn = true } : Base::OnCreatePreviewObjectFailed(code);
}

bool UICompBaseLinearDimension::HasLostDirection() const
{
    const auto* dimension = GetDimension<Annot::BaseParallelDimension>();
    // Being retained isn't enough, as that can have other causes: the direction itself must fail
    // validation. While creating, the answer is false.
    return IsInEditMode() && dimension && dimension->IsRetained() && !dimension->ValidateDirection();
}

// Once the references are sound, and unless the user has just given another direction.
void UICompBaseLinearDimension::ReportLostDirection()
{
    if (!HasLostDirection() || !CanUpdateAnnotation())
        return;
    const Tag lost = GetDimension<Annot::BaseParallelDimension>()->GetDefinition().measurand.direction;
    // If the lost tag no longer leads to an object, the block is expected to hold NULL_TAG. An
    // untouched block then matches and the user is warned; once a new vector has been given, the
    // two differ and the warning stays away.
    if (m_measurement->GetDirectionVector()->ask_vector() == (TAG_ask_pointer_of_tag(lost) ? lost : NULL_TAG))
        RefuseDirection(Annot::directionIsUnusable);
}

void UICompBaseLinearDimension::CheckMeasurementDirection()
{
    const Tag direction = m_measurement->GetDirectionVector()->ask_vector();
    // Without an applied direction, a vector or a preview there is nothing to check, so an
    // unfinished choice brings no warning.
    if (!m_measurement->GetDirectionToggle()->ask_value() || !m_measurement->IsDirectionApplicable() || !direction
        || !GetPreviewObject())
        return;
    Math::Vector3 seen;
    // The length is looked at only after validation has succeeded and filled in the vector. A
    // result of (0, 0, 0) has length 0 and is refused, for nothing can be measured along it.
    if (!Annot::AssociativityUtils::ValidateDirection(
            GetPreviewObject(), direction, m_measurement->GetDirectionView(), seen)
        || Length(seen) <= Math::roundingError)
        RefuseDirection(Annot::directionIsUnusable);
}

// Clears the vector, moves the focus to it and warns. It doesn't throw, so callers go on after it
// and must see to their own return value.
void UICompBaseLinearDimension::RefuseDirection(int code)
{
    m_measurement->ResetMeasurementVector();
    ask_framework()->SetFocus(m_measurement->GetDirectionVector());
    ask_framework()->warning(ERROR_decode(code));
}

// A dimension that has lost its direction is mended in the measurement block.
std::vector<UICOMP*> UICompBaseLinearDimension::GetSensitiveComponentsDuringRetainedState() const
{
    // The base list is kept and extended, so the blocks that mend other losses remain usable
    // beside the measurement.
    std::vector<UICOMP*> usable = Base::GetSensitiveComponentsDuringRetainedState();
    if (HasLostDirection())
        usable.push_back(m_measurement);
    return usable;
}

// Callouts

void UICompBaseLinearDimension::DeleteAnnotationObject()
{
    Base::DeleteAnnotationObject();
    CleanupSecondaryCallouts();
}

void UICompBaseLinearDimension::PostSetAnnotationObject(Tag annotation)
{
    Base::PostSetAnnotationObject(annotation);
    JoinSecondaryCalloutsToPreview();
}

int UICompBaseLinearDimension::on_apply()
{
    // The base class's apply is handed over as a function, which leaves it to
    // ApplyWithSecondaryCallouts to run it in the midst of its own steps.
    return ApplyWithSecondaryCallouts(
        Journalled<JA::BaseLinearDimensionBuilder>(), [this] { return Base::on_apply(); });
}

// Measurement type

bool UICompBaseLinearDimension::IsDirectedDimensionAllowed() const
{
    return AllowsDirectedDimension() && !DIM_SET_is_member_of_chain_or_baseline(GetPreviewObject());
}

void UICompBaseLinearDimension::UpdateDirectedDimensionDependentUI()
{
    if (GetAnnotation() && GetAnnotation()->IsInheritedPMI())
        return;
    // The choice of type is for plain lengths outside a set: a cylinder, a callout, or a member of
    // a chain or baseline set is always general.
    const bool offersTypes = IsDirectedDimensionAllowed()
        && !(methodsOfRoundObjects & MaskOf({ GetMeasurementMethod() })) && GetDimensionSetMethod() == Annot::noSet
        && !KeepsReferenceScope();
    m_measurementType->set_visibility(offersTypes);
    // A type that can't be seen mustn't stay in force, so it falls back to general. This comes
    // before LabelReferences, which reads the value.
    if (!offersTypes && m_measurementType->ask_value() != Annot::generalMeasurement)
        m_measurementType->set_value(Annot::generalMeasurement);
    LabelReferences();
    if (KeepsReferenceScope())
        return;

    // Only the round methods are worked out anew; the other bits, MethodInferred among them, pass
    // through. While creating a general dimension both round methods come back. While editing one
    // that isn't a callout, MethodCylinder returns and MethodCallout doesn't. Directed and
    // feature-of-size dimensions get neither.
    int methods = m_measurement->GetAvailableMethodsMask() & ~methodsOfRoundObjects;
    if (m_measurementType->ask_value() != Annot::generalMeasurement)
        m_dimensionSetGroup->set_visibility(false);
    else if (IsInEditMode() && !Annot::CalloutUtils::IsCallout(GetPreviewObject()))
        methods |= MaskOf({ MethodCylinder });
    else
        methods |= methodsOfRoundObjects;
    m_measurement->SetAvailableMethodsMask(methods);
}

void UICompBaseLinearDimension::LabelReferences()
{
    // In a directed dimension the references have different roles, the origin and what is measured
    // from it, so the order of picking matters and the texts say so. General and feature of size
    // share the neutral wording.
    if (m_measurementType->ask_value() != Annot::directedMeasurement) {
        Label(m_firstAssociativity, "Select First Object",
            AskFirstCue(
                Localize, { "LinearSelectFirstCueEdit2", "LinearSelectFirstCueCreate2", firstCue, firstCueComment }),
            Localize("LinearFirstObjectOutOfFocusGwifLabel", "First Object",
                "Linear dimension first selection out of focus gwif label"));
        Label(m_secondAssociativity, "Select Second Object", secondCue,
            Localize("LinearSecondObjectOutOfFocusGwifLabel", "Second Object",
                "Linear dimension second selection out of focus gwif label"));
        return;
    }
    constexpr const char* comment = "Linear Dialog";
    Label(m_firstAssociativity, Localize("LinearDialogRefFirstObjectLabel", "Select Origin Object", comment),
        Localize("LinearDialogRefFirstObjectCue", "Select origin object for linear dimension or double-click to edit",
            comment),
        Localize("LinearFirstObjectOutOfFocusGwifLabelDirected", "Origin Object",
            "Directed Linear dimension first selection out of focus gwif label"));
    Label(m_secondAssociativity, Localize("LinearDialogRefSecondObjectLabel", "Select Measured Object", comment),
        Localize("LinearDialogRefSecondObjectCue", "Select measured object for linear dimension", comment),
        Localize("LinearSecondObjectOutOfFocusGwifLabelDirected", "Measured Object",
            "Directed Linear dimension second selection out of focus gwif label"));
}

// Slots

bool UICompBaseLinearDimension::IsAlternateSlotAvailable() const
{
    return GetMeasurementMethod() <= MethodParallel && Annot::SlotDimensionUtils::IsSlotDimension(GetPreviewObject());
}

void UICompBaseLinearDimension::UpdateSlotDimensionSensitivity()
{
    // A retained preview isn't converted, as its references may be lost.
    m_alternateSlot->set_sensitivity(IsAlternateSlotAvailable() && !IsPreviewRetained());
}

void UICompBaseLinearDimension::UpdateFromAlternateSlot()
{
    // The conversion works on the preview itself. If it reports failure, the builder is left
    // alone.
    if (!Annot::SlotDimensionUtils::ConvertSlotDimensionAssociativity(GetPreviewObject()))
        return;
    // The dimension counts its references from 1 and the builder from 0, hence 1 goes to 0 and 2
    // to 1. Without this step the builder would still hold the references from before the
    // conversion.
    RewriteAssociativitiesToBuilder(
        { { 0, GetDimension()->GetAssociativity(1) }, { 1, GetDimension()->GetAssociativity(2) } });
}

// Sets

void UICompBaseLinearDimension::UpdateDimensionSetOffsetControls()
{
    const int method = GetDimensionSetMethod();
    m_dimensionSetOffset->refresh_dialog();
    // At most one of the two offsets is shown: a chain shows its own, a baseline set the other,
    // and without a set both vanish along with the reverse button.
    m_dimensionSetOffset->GetChainOffset()->set_visibility(method == Annot::chainSet);
    m_dimensionSetOffset->GetBaselineOffset()->set_visibility(method == Annot::baselineSet);
    m_reverseDimensionSetOffsetButton->set_visibility(method != Annot::noSet);
}

void UICompBaseLinearDimension::ReverseDimensionSetOffsetValues()
{
    Annot::DimensionStyleBuilder* style = GetDimensionStyleBuilder();
    // The style is turned round for the dimension being made: an offset of 12 becomes -12, and a
    // second press brings back 12.
    if (GetDimensionSetMethod() == Annot::chainSet)
        Journalled<JA::DimensionStyleBuilder>().SetChainOffset(style, -style->GetChainOffset());
    else if (GetDimensionSetMethod() == Annot::baselineSet)
        Journalled<JA::DimensionStyleBuilder>().SetBaselineOffset(style, -style->GetBaselineOffset());

    // Between two new members there is no preview, but the set that they join.
    const Annot::DimensionSet* set = GetPreviewObject()
        ? OM::TagToTypedPointer<Annot::DimensionSet>(Annot::AskDimensionSetFromMember(GetPreviewObject()))
        : GetLinearBuilder()->GetDimensionSet()->FindSet();
    if (!set || GetDimensionSetMethod() == Annot::noSet)
        return;
    // Members already in the set carry offsets of their own, so each is negated in turn. That is
    // done without an update, and the set is logged once at the end instead of once per member.
    for (const Tag member : set->GetMembers())
        DIM_SET_set_offset_prefs_no_update(member, -DIM_SET_ask_offset_prefs(member));
    UPDATE_log_entity_to_update(set->GetTag());
}

// On the screen

void UICompBaseLinearDimension::GetTextSceneDialogCommandSpecificComponents(
    std::vector<UICOMP*>& components, std::vector<bool>& flags) const
{
    Base::GetTextSceneDialogCommandSpecificComponents(components, flags);
    components.insert(
        components.end(), { m_dimensionSetOffset->GetChainOffset(), m_dimensionSetOffset->GetBaselineOffset() });
    // The flags run parallel to the components. If the base class left three of each, the two
    // offsets make five components; the three flags keep their values and two new ones are set to
    // true.
    flags.resize(components.size(), true);
}

UICompDimensionGlue::MenuItems UICompBaseLinearDimension::ListMenuItems(GIT_popup_event_s& event)
{
    MenuItems items = Base::ListMenuItems(event);
    if (IsAlternateSlotAvailable()) {
        items.push_back({ .type = DYN_POP_item_s::separator });
        // The action presses the button itself, so the menu takes the same path as the dialog: the
        // button counts as changed and ReactBeforeDimension converts the slot.
        items.push_back({ .label = alternateSlotTitle,
            .icon = alternateSlotIcon,
            .index = alternateSlotItem,
            .action = [button = m_alternateSlot.Get()] { button->OnMouseActivate(); } });
    }
    AppendMenuItems(items, GetUsableSecondaryCalloutToggle(), event);
    return items;
}

}
