/*
 * Runs a dialog that builds one dimension from one or two references, whose kind follows the
 * chosen method or, under MethodInferred, the picks and the cursor. The shared state is the
 * builder's associativities 0 and 1, which can differ from the picks: one pick on a circle or
 * cylinder may stand there as two opposite sides. update() first fits the picks to a new method,
 * then runs the base update and sets the state of the second selection. The cascade hooks renew
 * the filters before the base reacts, and cursor moves arrive through OriginChanged().
 */
#include "annotation/dimension/AnnotUI_UICompBaseRapidDimension.h"

#include <cmath>

#include "annotation/dimension/AnnotUI_ReferenceKinds.h"
#include "annotation/origin/AnnotUI_UICompOrigin.h"
#include "annotation/origin/AnnotUI_UICompOriginSelection.h"
#include "host/annotation/dimension/dimension_inference.h"
#include "host/annotation/dimension/rapid_dimension_builder.h"
#include "host/blocks/dimension/dimension_measurement_block.h"
#include "host/blocks/dimension/driving_value_block.h"
#include "host/dialog/named_properties.h"
#include "host/display/views.h"
#include "host/drawing/sheets.h"
#include "host/geometry/shape_tests.h"
#include "host/interfaces/dimensions.h"
#include "host/interfaces/session.h"
#include "host/part/part_context.h"
#include "host/system/localisation.h"

namespace Quor::AnnotUI {

using namespace UI::FW;

namespace {

// Both references offer the same snaps. Whether point snapping is allowed at all is switched
// later, by method, in ReconfigureSelections().
constexpr int offeredSnaps = SnapToReferencePoints | SnapToInferredPoint;

constexpr System::L10N::SourceTexts Localize { "AnnotUI_UICompBaseRapidDimension" };

bool IsRadial(int method) { return method == MethodRadius || method == MethodDiameter; }

// The side of a circle or cylinder that lies across from a pick.
Math::Point3 FindOppositeSide(const ANNOT_associativity_s& side)
{
    Math::Point3 centre, shownCentre;
    ANN_BASE_ASSOC_compute_arc_center_for_assoc(side.assoc_object_1, side.view, centre, shownCentre);
    if (Math::Vector3 axis; CONSTRAINT_is_face_cylindrical(side.assoc_object_1))
        CONSTRAINT_ask_defining_axis(side.assoc_object_1, side.point, centre, axis);
    // Reflects the pick through the centre, which for a cylindrical face is the one taken from its
    // axis. With the centre at (10, 0, 0) and the pick at (13, 4, 0) the result is (7, -4, 0).
    return centre - (side.point - centre);
}

}

// Set-up

void UICompBaseRapidDimension::set_default_configuration()
{
    Base::set_default_configuration();
    set_title("Rapid Dimension");
    ConfigureGroup(m_referencesGroup, "References", { m_firstAssociativity, m_secondAssociativity });
    ConfigureReference(m_firstAssociativity,
        { AskFirstCue(Localize,
              { "RapidSelectFirstCueEdit", "RapidSelectFirstCueCreate",
                  "Select first object for rapid dimension or double-click to edit driving value",
                  "Rapid dimension UI selection cue" }),
            "selection_cursor", "Select First Object", offeredSnaps });
    ConfigureReference(m_secondAssociativity,
        { "Select second object for rapid dimension", "selection_cursor", "Select Second Object", offeredSnaps });
    // Only a starting value: dialog_post_constructor() replaces it with the status worked out from
    // the builder.
    m_secondAssociativity->SetStepStatus(UIFW_STEP_optional);

    ConfigureGroup(m_originGroup, "##19Origin", { m_origin });
    ConfigureGroup(m_measurementGroup, "Measurement", { m_measurement });
    // The callout is the one method taken out of the list. ReconfigureSelections() relies on this
    // and checks that the method is below MethodCallout.
    SetBitsProperty(m_measurement, "AvailableMethods", allMethods & ~MaskOf({ MethodCallout }));
    ConfigureSettings(m_settingsGroup);
}

void UICompBaseRapidDimension::set_data_from_customer_default(PART_units units)
{
    Base::set_data_from_customer_default(units);
    for (UICOMP_selection* reference : GetReferences())
        SetBitsProperty(reference, "ToolbarToggleMask", SnapToUsualReferencePoints);
    SetOriginDefaults(true);
}

void UICompBaseRapidDimension::dialog_post_constructor(DLG_cb_data_s* data)
{
    Base::dialog_post_constructor(data);
    // Has to follow the base call, since the status is read from the method and from the builder's
    // associativities.
    m_secondAssociativity->SetStepStatus(step_status(m_secondAssociativity));
    StartOutOfFocusHandle(m_firstAssociativity,
        Localize("RapidFirstObjectOutOfFocusGwifLabel", "First Object",
            "Rapid dimension first selection out of focus gwif label"));
    StartOutOfFocusHandle(m_secondAssociativity,
        Localize("RapidSecondObjectOutOfFocusGwifLabel", "Second Object",
            "Rapid dimension second selection out of focus gwif label"));
    // A sphere or torus is dimensioned by one object, so the second selection would have nothing
    // to add.
    if (IsSphereOrTorusDimension())
        m_secondAssociativity->set_sensitivity(false);
}

// Reactions

OM::UpdateResult UICompBaseRapidDimension::update()
{
    // Inherited settings are taken over before the builder is evaluated again, so that the
    // evaluation already sees them.
    if (m_inherit->HasChanged())
        UpdateFromInherit(m_inherit);
    GetDimensionBuilder()->Reevaluate();
    // The picks are fitted to the new method before the base update runs, so that it does not work
    // with references the method cannot use.
    if (m_measurement->GetMethodList()->HasChanged())
        AdaptPicksToMethod();
    const OM::UpdateResult result = Base::update();
    // Once the dialog has been applied, the selections, edits and handles are left alone.
    if (IsApplied())
        return result;
    // The measurement counts as well as the pick, because the same face can be a complete
    // reference under one method and not under another.
    if (m_firstAssociativity->HasChanged() || m_measurement->HasChanged())
        UpdateFromFirstAssociativity();
    ApplyEdits();
    UpdateOutOfFocusHandles();
    return result;
}

void UICompBaseRapidDimension::CascadeUpdateFromDimensionMeasurement()
{
    // The filters depend on the method, so they are renewed before the base class acts on the
    // change.
    ReconfigureSelections();
    Base::CascadeUpdateFromDimensionMeasurement();
}

void UICompBaseRapidDimension::CascadeUpdateFromDrivingValue()
{
    // The driving value is an argument of every filter set-up in ConfigureFilters(), so a change
    // to it calls for new filters too.
    ReconfigureSelections();
    Base::CascadeUpdateFromDrivingValue();
}

void UICompBaseRapidDimension::CascadeUpdateFromAssociativity(int index)
{
    // Under the inferred method a second reference can change the kind of dimension, so the
    // builder is evaluated again before the base class uses it. A change at index 0 goes straight
    // to the base.
    if (index > 0 && GetMeasurementMethod() == MethodInferred)
        GetDimensionBuilder()->Reevaluate();
    Base::CascadeUpdateFromAssociativity(index);
}

UICompGlue::PreviewFailure UICompBaseRapidDimension::OnCreatePreviewObjectFailed(int code)
{
    // Missing input is normal while the user is still picking, so the dialog carries on without a
    // preview. Other codes keep the base treatment.
    return code == Annot::inputIsMissing ? PreviewFailure { .carryOn = true } : Base::OnCreatePreviewObjectFailed(code);
}

// References

void UICompBaseRapidDimension::ConfigureFilters()
{
    // The methods form a bit mask, so several filter set-ups can apply at once, as when the method
    // is still to be inferred. Clearing both references first keeps kinds allowed by an earlier
    // method from lingering.
    const int methods = AskMethodsOfReferences();
    for (UICOMP_selection* reference : GetReferences())
        ReferenceKinds::DisableAll(*reference);
    if (methods & MaskOf({ MethodAngular }))
        ConfigureAngularSelections(m_firstAssociativity, m_secondAssociativity, false, GetDrivingValue());
    // Relies on the order of the method values: everything up to and including MethodCylinder gets
    // the linear filters.
    if (GetMeasurementMethod() <= MethodCylinder)
        ConfigureLinearSelectionsFromMeasurement(
            m_firstAssociativity, m_secondAssociativity, methods, GetDrivingValue());
    ConfigureRadialSelectionsFromMeasurement(m_firstAssociativity, methods, GetDrivingValue());
}

void UICompBaseRapidDimension::ReconfigureSelections()
{
    const int method = GetMeasurementMethod();
    ERROR_check(method < MethodCallout, "A rapid dimension has no callout");
    ConfigureFilters();
    // A radius or diameter has one reference, so the second selection disappears instead of merely
    // being greyed out.
    m_secondAssociativity->set_visibility(!IsRadial(method));
    for (UICOMP_selection* reference : GetReferences())
        reference->refresh_dialog();
    // The two selections differ under MethodPerpendicular: the first must be an object and takes
    // no point snaps, while the second may still snap to a point.
    m_firstAssociativity->allow_point_snaping(method <= MethodCylinder && method != MethodPerpendicular);
    if (!IsRadial(method))
        m_secondAssociativity->allow_point_snaping(method != MethodAngular);
}

// A sphere, a torus, and under its own method a cylindrical face, are all that their dimension needs.
void UICompBaseRapidDimension::UpdateFromFirstAssociativity()
{
    const int method = GetMeasurementMethod();
    const bool isOnFace = IsCylindricalFaceDimension();
    // Refines what ReconfigureSelections() set: on a cylindrical face, point snapping is switched
    // off so that the face itself is picked.
    if (method == MethodInferred || method == MethodCylinder)
        m_firstAssociativity->allow_point_snaping(!isOnFace);
    const bool isWhole = method == MethodInferred ? IsSphereOrTorusDimension() : method == MethodCylinder && isOnFace;
    // The second selection is only switched while the first is sensitive, so a dialog whose first
    // reference is locked does not have its second one released here.
    if (m_firstAssociativity->ask_sensitivity())
        m_secondAssociativity->set_sensitivity(!isWhole);
}

bool UICompBaseRapidDimension::IsSphereOrTorusDimension() const
{
    const auto* dimension = GetDimension<Annot::CircleDimension>();
    // A retained dimension does not count, and neither does one that is not a CircleDimension.
    if (!dimension || dimension->IsRetained())
        return false;
    const Tag object = dimension->GetAssociativity(1).assoc_object_1;
    return CONSTRAINT_is_face_spherical(object) || CONSTRAINT_is_face_toroidal(object);
}

UIFW_STEP_t UICompBaseRapidDimension::step_status(UICOMP* child)
{
    if (child == m_secondAssociativity)
        return AskStatusOfSecondReference();
    const UIFW_STEP_t status = Base::step_status(child);
    // A selection can count as satisfied without holding an object. The first reference needs one,
    // so that case is turned back into required; other statuses pass unchanged.
    const bool lacksObject = child == m_firstAssociativity && !GetPick(0)->GetPick().object;
    return status == UIFW_STEP_satisfied && lacksObject ? UIFW_STEP_required : status;
}

UIFW_STEP_t UICompBaseRapidDimension::AskStatusOfSecondReference() const
{
    const int method = GetMeasurementMethod();
    const Annot::DimensionGlueBuilder* builder = GetDimensionBuilder();
    // The empty second associativity asks whether the first object alone already gives a class. If
    // it does, the second stays optional even when something is picked there.
    if (IsRadial(method) || (method == MethodInferred && AskInference().InferClass(builder->GetAssociativity(0), {})))
        return UIFW_STEP_optional;
    return builder->GetAssociativity(1).assoc_object_1 ? UIFW_STEP_satisfied : UIFW_STEP_required;
}

// What a new method can use of the picks

void UICompBaseRapidDimension::AdaptPicksToMethod()
{
    // Methods not named below keep the picks as they are. Under MethodInferred the first reference
    // is processed again only if a completion was really taken back.
    const int method = GetMeasurementMethod();
    if (method == MethodCylinder)
        CompleteRoundPick();
    else if (method == MethodAngular)
        DropPointPicks();
    else if (IsRadial(method))
        KeepOneRoundPick();
    else if (method == MethodInferred && TakeBackCompletion())
        UpdateFromAssociativity(0);
}

// The first object stands alone again, as it was picked.
bool UICompBaseRapidDimension::TakeBackCompletion()
{
    const Associativity first = GetDimensionBuilder()->GetAssociativity(0), asPicked = AskFirstAsPicked();
    // Equality means the builder still holds the first object as it was picked, so nothing is
    // rewritten and the caller need not update.
    if (first == asPicked)
        return false;
    // A second reference on the same object as the first is taken as the other half of the
    // completion and emptied. One on a different object is the user's own and stays.
    const Associativity second = GetDimensionBuilder()->GetAssociativity(1);
    RewriteAssociativitiesToBuilder(
        { { 0, asPicked }, { 1, second.assoc_object_1 == first.assoc_object_1 ? Associativity() : second } });
    return true;
}

void UICompBaseRapidDimension::CompleteRoundPick()
{
    // Applies only when the second pick is empty and the first took the object itself. A pick
    // snapped to a point, such as an end point, means that point and is left alone.
    const SELECT_OBJECT_pick_s first = GetPick(0)->GetPick();
    if (!GetPick(1)->GetPick().object && first.snapType == JA_snap_object
        && (CONSTRAINT_is_face_cylindrical(first.object) || CONSTRAINT_is_circular(first.object)))
        UpdateFromAssociativity(0);
}

void UICompBaseRapidDimension::DropPointPicks()
{
    // Must come before the loop: a completed round pick stands in the builder as tangent and would
    // be removed as a point, although the user picked the whole object.
    TakeBackCompletion();
    for (const int n : { 0, 1 })
        if (GetDimensionBuilder()->GetAssociativity(n).pointType != assocObject)
            GetNthAssociativity(n)->remove_all();
    // With either object gone there is no angle to show, so the preview is renewed.
    if (!GetPick(0)->GetPick().object || !GetPick(1)->GetPick().object)
        RenewPreview();
}

// The two sides of a circle or cylinder become the object itself.
void UICompBaseRapidDimension::KeepOneRoundPick()
{
    // Both associativities are read before the second pick is cleared, because the test below
    // compares the pair as it stood under the earlier method.
    const Associativity first = GetDimensionBuilder()->GetAssociativity(0);
    Associativity second = GetDimensionBuilder()->GetAssociativity(1);
    Journalled<JA::SelectObject>().SetPickedObject(GetPick(1), NULL_TAG);
    m_secondAssociativity->refresh_dialog();
    // Only two tangent references on one object are the sides of a round object. In any other case
    // clearing the second pick is all that is needed.
    if (first.pointType != assocTangent || second.pointType != assocTangent
        || first.assoc_object_1 != second.assoc_object_1)
        return;
    second.pointType = assocObject;
    RewriteAssociativitiesToBuilder({ { 0, second } });
    UpdateFromAssociativity(0);
}

// The cursor

void UICompBaseRapidDimension::OriginChanged(const Math::Point3& cursor)
{
    if (!GetPreviewObject())
        return;
    // With one round object the cursor chooses the class of the dimension, so the base handling is
    // skipped for that move.
    if (IsOnePickOfRoundObject()) {
        ChooseCylinderOrDiameter(cursor);
        return;
    }
    Base::OriginChanged(cursor);
    // Read after the base has handled the cursor, so that the builder receives the flips belonging
    // to the new position.
    SetVectorFlipStatus(GetDimension());
}

void UICompBaseRapidDimension::SetVectorFlipStatus(const Annot::BaseDimension* dimension)
{
    auto* builder = OM::Cast<Annot::BaseRapidDimensionBuilder>(ask_builder());
    // An empty answer leaves the builder's flag untouched, which differs from storing false.
    if (const std::optional<bool> isFlipped = AskVectorFlipped(dimension, 1))
        Journalled<JA::BaseRapidDimensionBuilder>().SetFirstVectorFlipped(builder, *isFlipped);
    if (const std::optional<bool> isFlipped = AskVectorFlipped(dimension, 2))
        Journalled<JA::BaseRapidDimensionBuilder>().SetSecondVectorFlipped(builder, *isFlipped);
}

// A driving dimension stays what it is.
bool UICompBaseRapidDimension::IsOnePickOfRoundObject() const
{
    using Policy = Annot::InferredDimensionPolicy;
    const Annot::ClassType classType = Annot::ClassTypeUtils::GetClassType(GetPreviewObject());
    // These are the three classes that ChooseCylinderOrDiameter() switches between, so the test
    // still holds after a conversion and the cursor can switch back.
    const bool isDiameter =
        classType == Annot::cylinderClass || classType == Annot::diameterClass || classType == Annot::holeClass;
    if (!isDiameter || m_measurement->GetMethod() != MethodInferred || IsPreviewRetained())
        return false;
    const UICompDrivingValue* driving = GetDrivingValue();
    if (driving && (driving->KeepsReferenceScope() || driving->GetMethod() == Annot::DrivingValue::driving))
        return false;
    const Associativity first = GetDimensionBuilder()->GetAssociativity(0);
    // The second pick may name the same object, as it does once one pick has been completed to two
    // sides. A different object means that the user wants a dimension between two things.
    const Tag object = first.assoc_object_1, second = GetPick(1)->GetPick().object;
    // A curve has to be closed as well as circular, so an open arc does not qualify, whereas a
    // cylindrical face does without further tests.
    return (!second || second == object)
        && (CONSTRAINT_is_face_cylindrical(object)
            || (CONSTRAINT_is_curve_closed(object) && Policy::ClassifyAssociativity(first) == Policy::circular));
}

// The dimension is converted in place, since an edited one is the user's.
void UICompBaseRapidDimension::ChooseCylinderOrDiameter(const Math::Point3& cursor)
{
    const Annot::DimensionGlueBuilderData data = GetDimensionBuilder()->GetGlueBuilderDataNoStyle();
    Associativity first = data.GetNthAssociativity(0), second;
    // The references are read from the builder, and the second starts empty. It stays empty for a
    // diameter, which clears the far side left by an earlier cylinder dimension.
    const bool isCylinder = CanInferCylDimFromOnePick(first, data.GetAnnotationPlaneMatrix(), cursor);
    const Annot::ClassType diameter = ANNOT_infers_two_arrow_diameter() ? Annot::diameterClass : Annot::holeClass;
    const Annot::ClassType wanted = isCylinder ? Annot::cylinderClass : diameter;
    // This runs on cursor moves, so nothing is rewritten while the class already fits, nor while
    // the origin tool is in use.
    if (wanted == GetDimension()->GetClassType() || m_origin->GetOriginSelection()->IsInOriginTool())
        return;

    first.pointType = isCylinder ? assocTangent : assocObject;
    if (isCylinder) {
        first.lineType = assocNoLine;
        // The first side is settled from the cursor before it is copied, since the far side is
        // computed from its final point.
        Annot::DimensionServiceUtils::ModifyFirstPick(first, cursor, data.GetAnnotationPlaneMatrix());
        second = first;
        second.point = FindOppositeSide(first);
    }
    // Both references are written together and the annotation is updated before its class is
    // converted, so the conversion finds the references that belong to the new class.
    RewriteAssociativitiesToBuilder({ { 0, first }, { 1, second } });
    UpdateAnnotation();
    Annot::ClassTypeConversion::ConvertDimensionType(GetPreviewObject(), wanted);
    UpdateOutOfFocusHandles();
}

bool UICompBaseRapidDimension::CanInferCylDimFromOnePick(
    const ANNOT_associativity_s& first, const Math::Matrix3& plane, const Math::Point3& cursor) const
{
    const Tag object = first.assoc_object_1;
    if (CONSTRAINT_is_face(object)) {
        if (!CONSTRAINT_is_face_cylindrical(object))
            return false;
        // A cylinder not seen end-on is decided by the face check alone, and the cursor plays no
        // part. One seen end-on goes on to the distance test below.
        if (!CONSTRAINT_is_face_perpendicular_to_view(object, first.view, plane))
            return DIM_base_validate_first_face_assoc(object, first.view, plane);
    } else if (GetCachedPointType(m_secondAssociativity).value_or(first.pointType) != assocTangent) {
        return false;
    }

    Math::Point3 centre, shownCentre;
    ANN_BASE_ASSOC_compute_arc_center_for_assoc(object, first.view, centre, shownCentre);
    const Tag workView = DSS_VIEW_ask_work_view();
    const bool isOnSheet = VIEW_ask_type(workView) == VIEW_sheet;
    // On a sheet the offset is used as it is. In a model view the plane matrix turns it first, so
    // that x and y run along the axes of the annotation plane.
    const Math::Vector3 away = isOnSheet ? cursor - shownCentre : plane * (cursor - shownCentre);
    const bool isInInches =
        isOnSheet ? DWG_ask_units(workView) == PART_inches : AskCurrentPartUnits(first.view) == partInInches;
    // The same distance in both units, as 0.2 inch is 5.08 mm.
    const double reach = isInInches ? 0.2 : 5.08;
    // The smaller offset counts, so the cursor may be far out along one centre line as long as it
    // is near it. In millimetres an offset of (3, 40) gives 3 and passes, while (10, 40) gives 10
    // and fails.
    return std::min(std::abs(away.x), std::abs(away.y)) <= reach + EQ_ask_number_tolerance();
}

int UICompBaseRapidDimension::AskCurrentPartUnits(Tag object)
{
    // A null tag stands for the work part, so a reference without a view can be passed directly.
    const Tag part = object ? PART_ask_part_of_object(object) : CONTEXT_ask_work_part();
    // Anything other than inches is reported as millimetres. The result is this class's own enum,
    // not a PART_units value, so the two must not be compared.
    return PART_ask_units(part) == PART_inches ? partInInches : partInMillimetres;
}

}
