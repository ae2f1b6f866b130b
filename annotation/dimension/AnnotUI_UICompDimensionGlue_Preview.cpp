// The live dimension: its plane, its class under the cursor, its placement, and what is left to do when it is retained.

#include <algorithm>

#include "annotation/associated_objects/AnnotUI_UICompAssociatedObjectsSets.h"
#include "annotation/dimension/AnnotUI_UICompDimensionGlue.h"
#include "annotation/origin/AnnotUI_UICompOrigin.h"
#include "annotation/origin/AnnotUI_UICompOriginSelection.h"
#include "annotation/plane/AnnotUI_UICompPlanePreviewUtils.h"
#include "annotation/plane/AnnotUI_UICompPlaneUtils.h"
#include "host/annotation/core/origin_builder.h"
#include "host/annotation/core/plane_builder.h"
#include "host/annotation/dimension/dimension_inference.h"
#include "host/annotation/dimension/dimension_sets.h"
#include "host/annotation/dimension/reference_queries.h"
#include "host/annotation/dimension/sketches.h"
#include "host/blocks/dimension/appended_text_block.h"
#include "host/blocks/dimension/dimension_measurement_block.h"
#include "host/blocks/dimension/driving_value_block.h"
#include "host/dialog/framework.h"
#include "host/interfaces/dimensions.h"
#include "host/part/model_update.h"
#include "host/system/trace.h"

namespace Quor::AnnotUI {

using Annot::BaseDimension;

namespace {

// The references don't go with each other, or with the plane.
bool IsErrorOfReferences(int code)
{
    using namespace Annot;
    // The listed codes stand alone, while the errors of geometry are a closed range with both ends
    // included. OnCreatePreviewObjectFailed tries the former plane again only for codes that pass
    // here.
    constexpr int codes[] { radialNotUpdated, directionAlongView, directionParallelToReference,
        directionPerpendicularToReference, directionIsUnusable, planeDoesNotFit, referencesAreNotInPlane,
        lostAssociatedObject, referencesCoincide, firstReferenceIsInvalid, secondReferenceIsInvalid,
        thirdReferenceIsInvalid, curvesDoNotMeet, objectIsNotMeasurable };
    return std::ranges::count(codes, code) || (firstErrorOfGeometry <= code && code <= lastErrorOfGeometry);
}

}

// The parts of the dialog that work on the dimension get it before the base class does. The
// appended text is told even when the annotation is null, but the driving value only of a real
// one, and not in edit mode, where ReevaluateUIConfiguration attaches it. The sets of associated
// objects count only while they are active.
void UICompDimensionGlue::SetAnnotationObject(Tag annotation)
{
    if (Annot::DimensionGlueBuilder* builder = GetDimensionBuilder())
        builder->GetAppendedText()->SetAnnotation(OM::TagToTypedPointer<BaseDimension>(annotation));
    if (UICompDrivingValue* drivingValue = GetDrivingValue(); drivingValue && annotation && !IsInEditMode())
        drivingValue->SetAnnotation(annotation);
    if (UICompAssociatedObjectsSets* sets = GetAssociatedObjectsSets(); sets && sets->IsActive()) {
        sets->GetObjectsSet1()->SetAnnotation(annotation);
        sets->GetObjectsSet2()->SetAnnotation(annotation);
    }
    Base::SetAnnotationObject(annotation);
}

// The order is binding: ChooseValidPlane does nothing while an annotation object exists, so the
// old one must be deleted first, and the new one must find its plane already chosen. An edited or
// applied dimension is never replaced, and without a preview there is nothing to renew. If no new
// object comes about, edit mode is left.
void UICompDimensionGlue::RenewPreview()
{
    if (IsInEditMode() || IsApplied() || !GetAnnotationObject())
        return;
    DeleteAnnotationObject();
    ChooseValidPlane();
    RecreatePreviewObject();
    if (!GetAnnotationObject())
        ExitEditMode();
}

// The plane is changed only between two previews, when the old one is gone and a new one can be
// made. A dimension that goes on from a member of a set keeps its plane.
void UICompDimensionGlue::ChooseValidPlane()
{
    const Annot::DimensionGlueBuilder* builder = GetDimensionBuilder();
    if (builder && builder->HasAnnotationPlane() && !GetAnnotationObject() && !IsInEditMode() && !GoesOnFromMember()
        && CanCreatePreviewObject())
        SetValidPlaneFromDimensionGlueData(builder->GetGlueBuilderDataNoStyle());
}

// The comparison relies on the order of the class types: ordinateOriginClass and whatever comes
// after it keep the plane they have.
void UICompDimensionGlue::SetValidPlaneFromDimensionGlueData(const Annot::DimensionGlueBuilderData& data)
{
    if (data.GetCreationClassType() < Annot::ordinateOriginClass)
        TakePossiblePlane(data);
}

void UICompDimensionGlue::TakePossiblePlane(const Annot::DimensionGlueBuilderData& data)
{
    if (!FindsPlaneItself())
        return;
    // The former plane is cleared before the possible ones are asked for. When FindOtherPlane
    // returns nothing, the method in the plane block stays, either because it fits or because
    // there is none to put in its place.
    ForgetPlaneOfFormerView();
    if (const std::optional<UICompPlane::OrientationMethod> method = FindOtherPlane(data))
        GetOrigin()->GetPlaneComponent()->SetPlaneMethod(*method);
}

// A user-defined plane is never replaced. Another plane that was chosen is kept only while the
// builder's commit status is 0; with any other status it gives way. Callers rely on a true answer
// to use the origin and its plane block without a check.
bool UICompDimensionGlue::FindsPlaneItself() const
{
    const UICompPlane* block = GetOrigin() ? GetOrigin()->GetPlaneComponent() : nullptr;
    return block && !block->IsUserDefinedSpecified()
        && !(block->IsChosen() && GetDimensionBuilder()->AskCommitStatus() == 0);
}

void UICompDimensionGlue::ForgetPlaneOfFormerView()
{
    GetDimensionBuilder()->GetOrigin()->GetPlane()->SetCsysTag(NULL_TAG);
}

// No value means that the present method should stay. Otherwise the default method is preferred if
// it is possible, and the first possible one is the fallback. With A set and B and C possible, a
// default of C gives C, but a default of D gives B. The origin must exist, which both callers have
// made sure of through FindsPlaneItself.
std::optional<UICompPlane::OrientationMethod> UICompDimensionGlue::FindOtherPlane(
    const Annot::DimensionGlueBuilderData& data) const
{
    using namespace UICompPlanePreviewUtils;
    const UICompPlane* block = GetOrigin()->GetPlaneComponent();
    std::vector<UICompPlane::OrientationMethod> possible;
    // The builder speaks of preview plane types and the dialog of orientation methods, so the
    // present method is translated on the way in and the answers on the way out.
    const int currentType = PlaneMethodToPreviewPlaneType(block->GetPlaneMethod());
    for (const auto& [plane, type] : GetDimensionBuilder()->GetPossiblePlanesGivenGlueData(data, currentType))
        possible.push_back(PreviewPlaneTypeToPlaneMethod(type));
    if (possible.empty() || std::ranges::count(possible, block->GetPlaneMethod()))
        return std::nullopt;
    const UICompPlane::OrientationMethod usual = UICompPlaneUtils::GetDefaultPlaneMethod();
    return std::ranges::count(possible, usual) ? usual : possible.front();
}

// There are three ways out. An error of the references is first put down to the plane, if the
// origin has an orientation, and the preview is tried again in the former one. Errors that have
// nothing to do with references or sketches go to the base class. For the rest, the picks are
// given up, the focus returns to the first reference and the error is reported.
UICompGlue::PreviewFailure UICompDimensionGlue::OnCreatePreviewObjectFailed(int code)
{
    const bool isOfReferences = IsErrorOfReferences(code);
    if (isOfReferences && GetOrigin() && GetOrigin()->HasOrientation())
        return { .carryOn = true, .preview = RetryPreviewInFormerPlane() };
    const bool isOfSketch = code == identicalSketchDimension || code == Annot::dimensionNotMade;
    if (!isOfReferences && !isOfSketch && code != Annot::referencesGiveNoDimension)
        return Base::OnCreatePreviewObjectFailed(code);
    // After an error of the sketch the associated objects are kept: identicalSketchDimension calls
    // ResetAssociativities(false), while referencesGiveNoDimension calls it with true.
    ResetAssociativities(!isOfSketch);
    FocusOnReference(0);
    return { .carryOn = true, .report = true };
}

// The plane is reverted before the builder is validated, so that the check and the new preview
// both go by the former plane. If either of them throws, the exception ends here: the references
// are emptied and the caller carries on with a null preview.
Tag UICompDimensionGlue::RetryPreviewInFormerPlane()
{
    GetOrigin()->GetPlaneComponent()->RevertPlane(false, true);
    try {
        GetGlueBuilder()->validate();
        return CreatePreviewObject(GetGlueBuilder()->GetGlueBuilderData());
    } catch (const Error::Exception&) {
        ResetAssociativities(true);
        FocusOnReference(0);
        return NULL_TAG;
    }
}

// The class follows the cursor

void UICompDimensionGlue::OriginChanged(const Math::Point3& cursor)
{
    // A member of a chain or baseline doesn't change its class with the cursor as long as a set
    // method is chosen. A retained preview or one without a style is left alone too.
    const Tag preview = GetPreviewObject();
    if (!ERROR_check(preview != NULL_TAG, "previewObject != NULL_TAG") || IsPreviewRetained() || !GetStyle()
        || (DIM_SET_is_member_of_chain_or_baseline(preview) && GetDimensionSetMethod() != Annot::noSet))
        return;
    const UICompOrigin* origin = GetOrigin();
    // If the style doesn't track the cursor, the dimension is judged by the last cursor position
    // during placement, and not by the one passed in.
    const bool staysBehind =
        !GetDimensionStyleBuilder()->TracksCursor() && origin->GetOriginSelection()->IsInPlacement();
    const Annot::UpdateOriginData move { GetDimensionBuilder()->GetClassTypeCandidates(),
        staysBehind ? origin->GetLastCursorPosition() : cursor };
    Annot::ClassType newClass = Annot::inferredClass;
    // When this returns false, there is no class to change to, and the preview, the driving value
    // and the handles stay as they are.
    if (!Annot::InferredDimensionService::UpdateDimensionFromOrigin(preview, move, newClass))
        return;

    // A converted preview goes on and only needs its tangent points. If the conversion fails, a
    // new one is built from the references.
    if (ConvertPreview(newClass))
        HandOverTangentPoints();
    else
        RenewPreview();
    // The preview is asked for again here, because RenewPreview may have put another object in the
    // place of the one read at the top.
    if (UICompDrivingValue* drivingValue = GetDrivingValue())
        drivingValue->SetAnnotation(GetPreviewObject());
    UpdateOutOfFocusHandles();
}

bool UICompDimensionGlue::ConvertPreview(Annot::ClassType newClass)
{
    using Annot::ClassTypeUtils;
    const Tag preview = GetPreviewObject();
    // The old class has to be read before the conversion, since the trace below names both.
    const Annot::ClassType oldClass = ClassTypeUtils::GetClassType(preview);
    const bool isConverted = Annot::ClassTypeConversion::ConvertDimensionType(preview, newClass);
    // The preview is judged after its conversion, so it is the new class that makes it linear or
    // not. For an edited or a non-linear dimension the result of the conversion is final.
    if (IsInEditMode() || !IsLinearDimension(preview))
        return isConverted;
    if (RDEBUG_ask_flag(filterTrace))
        listUIprintf("Class Type Converted: Class Converted.  Old Class: %s, New Class: %s",
            ClassTypeUtils::GetClassTypeName(oldClass), ClassTypeUtils::GetClassTypeName(newClass));
    const Annot::DimensionMeasurementBuilder* measurement = GetDimensionBuilder()->GetMeasurement();
    // For a new linear dimension the answer of the measurement builder replaces that of the
    // conversion. It thereby decides whether OriginChanged keeps the preview or builds another.
    return measurement ? measurement->ReConvertZeroSizeLinearDimensionForInferred(preview) : isConverted;
}

// Where a dimension touches a circle depends on its class.
void UICompDimensionGlue::HandOverTangentPoints()
{
    const Tag preview = GetPreviewObject();
    const Annot::DimensionGlueBuilderData data = GetDimensionBuilder()->GetGlueBuilderDataNoStyle();
    // The references are copied from the builder to the preview without a journal entry, as they
    // follow from the class and not from an action of the user. Only those held by assocTangent
    // are written; the others don't move with the class.
    const auto& dimensions = Unjournalled<JA::Dimension>();
    if (const Associativity first = data.GetNthAssociativity(0); first.pointType == assocTangent)
        dimensions.SetFirstAssociativity(preview, first);
    if (const Associativity second = data.GetNthAssociativity(1); second.pointType == assocTangent)
        dimensions.SetSecondAssociativity(preview, second);
    // The update is run only if the changes have logged the preview for one.
    if (UPDATE_is_entity_logged(preview))
        UPDATE_do_update_no_message();
}

// Placement

void UICompDimensionGlue::CascadeUpdateFromOrigin()
{
    // The references, the set and the style are brought up to date before the base class goes on
    // with the change of the origin.
    ImplementUpdateFromOrigin();
    Base::CascadeUpdateFromOrigin();
}

void UICompDimensionGlue::ImplementUpdateFromOrigin()
{
    const UICompOrigin* origin = GetOrigin();
    if (!ERROR_check(origin != nullptr, "originComponent != NULL"))
        return;
    switch (origin->GetUpdateReason()) {
    case UICompOrigin::ANNOTATION_VIEW_CHANGED: MoveReferencesToAnnotationView(); break;
    case UICompOrigin::PLANE_CHANGED:
        // A change that leaves no plane is passed over, as both the intersection helper and the
        // set need a plane to work with.
        if (const Tag plane = origin->GetAnnotationPlane()) {
            Annot::AssociativityIntersectionHelper::GetIntersectionHelper()->InitializeHelper(plane);
            UpdateDimensionSetFromAnnotationPlane(plane);
        }
        break;
    case UICompOrigin::OBJECT_PLACED:
        // An identical dimension in the sketch is refused before its placement is taken over into
        // the style. An edited one isn't stopped here, because its update reports the twin.
        if (!IsInEditMode() && PrePlacementValidation(true).code == identicalSketchDimension)
            ERROR_raise(identicalSketchDimension);
        TakeOverPlacement();
        break;
    default: break;
    }
}

// What the dimension has settled for its place becomes its style, so that the journal gives the same picture.
void UICompDimensionGlue::TakeOverPlacement()
{
    const Tag preview = GetPreviewObject();
    Annot::DimensionStyleBuilder* style = GetDimensionStyleBuilder();
    if (!preview || !ERROR_check(style != nullptr, "dimensionStyleBuilder != NULL"))
        return;
    // The narrow settings are read from the preview without a journal entry and written to the
    // style with one, so that a replay needs only the style. An edited dimension is left out.
    if (!IsInEditMode() && DIM_NARROW_is_narrow_dimension(preview)) {
        const auto& dimensions = Unjournalled<JA::Dimension>();
        const auto& styles = Journalled<JA::DimensionStyleBuilder>();
        styles.SetNarrowDisplay(style, dimensions.GetNarrowDisplay(preview));
        styles.SetNarrowOffset(style, dimensions.GetNarrowOffset(preview));
        styles.SetNarrowAngle(style, dimensions.GetNarrowAngle(preview));
        styles.SetNarrowLeader(style, dimensions.GetNarrowLeader(preview));
    }
    if (const auto* dimension = GetDimension<Annot::MeasurementDimension>()) {
        Annot::LineArrowStyleBuilder* arrows = GetGlueBuilder()->GetStyle()->GetFamily<Annot::LineArrowStyleBuilder>();
        // Any placement other than arrowsIn counts as arrows out, since the style knows only these
        // two.
        if (ERROR_check(arrows != nullptr, "lineArrowBuilder != NULL"))
            Journalled<JA::LineArrowStyleBuilder>().SetArrowsOut(
                arrows, dimension->GetArrowPlacement() != Annot::MeasurementDimension::arrowsIn);
        JournalAutomaticPlacement();
    }
}

void UICompDimensionGlue::JournalAutomaticPlacement()
{
    const auto* dimension = GetDimension<Annot::MeasurementDimension>();
    Annot::DimensionStyleBuilder* style = GetDimensionStyleBuilder();
    if (ERROR_check(dimension != nullptr, "dimensionPtr != nullptr")
        && ERROR_check(style != nullptr, "dimensionStyleBuilder != nullptr"))
        Journalled<JA::DimensionStyleBuilder>().SetAutomaticPlacement(style, dimension->GetAutomaticPlacement());
}

// The commit follows the last pick at once, so what the update would do afterwards can't wait.
void UICompDimensionGlue::CascadePreProcessAutoPlacement()
{
    Base::CascadePreProcessAutoPlacement();
    // The set gets its references first, then the associated objects are inferred, and last the
    // placement is journalled, all before the commit.
    UpdateDimensionSetAssociativities();
    InferAssociatedObjects();
    JournalAutomaticPlacement();
}

// If the user places the dimension while the cursor is still in a text field of the appended text,
// the value of that field is brought to the builder, pending input is taken and the focus given
// up. Without this, the last text might miss the commit. Nothing happens in edit mode or when no
// such field has the focus.
void UICompDimensionGlue::CascadePreProcessFinalOriginPlacement()
{
    Base::CascadePreProcessFinalOriginPlacement();
    UICompAppendedText* appended = GetAppendedText();
    auto* field = appended ? OM::Cast<UICOMP_string>(ask_framework()->FindInKeyboardFocus(appended)) : nullptr;
    if (IsInEditMode() || !field)
        return;
    appended->SetValueOnBuilder(field, true);
    ask_framework()->TakePendingInput();
    field->keyboard_focus(false);
}

// A sketch takes a second dimension of the same references only as one that doesn't drive. The update of an edited one
// tells so, and takes the change back.
UICompGlue::Validation UICompDimensionGlue::PrePlacementValidation(bool isPlacing)
{
    UICompDrivingValue* drivingValue = GetDrivingValue();
    if (!GetPreviewObject() || !drivingValue)
        return {};
    // Without a twin in the sketch, the only question left is whether the driving value itself can
    // be placed.
    if (!Sketch::FindIdenticalDimension(GetPreviewObject()))
        return { GetDimensionBuilder()->GetDriving()->PrePlacementValidation() };

    // Until it is placed, the cursor may make a width or a height of the length of a slanted line.
    if (!isPlacing && !IsInEditMode() && GetMeasurementMethod() == MethodInferred
        && Annot::ClassTypeUtils::GetClassType(GetPreviewObject()) == Annot::parallelClass)
        return {};
    // Which control tells a reference dimension depends on the solver: the toggle with the current
    // one, the method otherwise. A reference dimension gives code 0 and may stand beside its twin.
    const bool isReference = Sketch::IsCurrentSolverInUse()
        ? drivingValue->GetReferenceToggle()->ask_value()
        : drivingValue->GetMethod() == Annot::DrivingValue::reference;
    return { isReference ? 0 : identicalSketchDimension, !IsInEditMode() };
}

// The result is null both when there is no twin and when the twin is allowed, because the new
// dimension doesn't drive or may still change its class before it is placed.
Tag UICompDimensionGlue::FindForbiddenTwin()
{
    const bool isForbidden = PrePlacementValidation(false).code == identicalSketchDimension;
    return isForbidden ? Sketch::FindIdenticalDimension(GetPreviewObject()) : NULL_TAG;
}

// Only the dimension that a set is moved by aligns to something.
void UICompDimensionGlue::UpdateOriginToolAvailability()
{
    if (!GetDimensionSet() || !GetOrigin())
        return;
    // A preview that belongs to no set gives a null pointer here, so alignment is then allowed
    // only if no set method is chosen.
    const auto* set = OM::TagToTypedPointer<Annot::DimensionSet>(Annot::AskDimensionSetFromMember(GetPreviewObject()));
    GetOrigin()->SetAllowAlignment(
        GetDimensionSetMethod() == Annot::noSet || (set && set->GetDesignatedMember() == GetPreviewObject()));
}

void UICompDimensionGlue::SetEpicEditMode(bool on)
{
    // The references of an edited dimension keep their visibility; only those of a new one are
    // switched, against the value of the mode.
    if (!IsInEditMode())
        for (UICOMP_selection* reference : GetReferences())
            reference->set_inactive_visibility(!on);
    Base::SetEpicEditMode(on);
}

// A dimension that has lost a reference

UIFW_STEP_t UICompDimensionGlue::step_status(UICOMP* child)
{
    // The base class decides first. Its answer is overruled only for the reference that a retained
    // dimension has lost, which becomes a required step even if its selection isn't empty.
    const UIFW_STEP_t status = Base::step_status(child);
    const auto* dimension = GetDimension<Annot::MeasurementDimension>();
    if (!dimension || !child || !dimension->IsRetained())
        return status;
    const bool isLost =
        (child == GetNthAssociativity(0) && dimension->IsItemRetained(BaseDimension::retainedFirstReference))
        || (child == GetNthAssociativity(1) && dimension->IsItemRetained(BaseDimension::retainedSecondReference));
    return isLost ? UIFW_STEP_required : status;
}

// A reference counts as open only if the user can do something about it. One that is hidden or
// insensitive is skipped, or it would block CanUpdateAnnotation without any way to fill it.
bool UICompDimensionGlue::HasOpenReference()
{
    return std::ranges::any_of(GetReferences(), [this](UICOMP_selection* reference) {
        return reference->IsShownByOwner() && reference->ask_sensitivity()
            && step_status(reference) == UIFW_STEP_required;
    });
}

// A retained dimension isn't updated until its lost references are picked again. With two of them
// lost, the first new pick changes nothing yet.
bool UICompDimensionGlue::CanUpdateAnnotation()
{
    return !(IsPreviewRetained() && HasOpenReference()) && Base::CanUpdateAnnotation();
}

std::vector<UICOMP*> UICompDimensionGlue::GetSensitiveComponentsDuringRetainedState() const
{
    std::vector<UICOMP*> usable = Base::GetSensitiveComponentsDuringRetainedState();
    std::ranges::copy(GetReferences(), std::back_inserter(usable));
    std::ranges::copy(GetSensitiveComponentsForRetainedProductDefinition(), std::back_inserter(usable));
    return usable;
}

std::vector<UICOMP*> UICompDimensionGlue::GetSensitiveComponentsForRetainedProductDefinition() const
{
    const BaseDimension* dimension = GetDimension();
    // The list has to hold this one item and no other. If a reference is lost as well, the
    // comparison fails and the associated objects aren't offered, as the reference comes first.
    const bool lacksOnlyObjects = dimension && dimension->IsRetained()
        && dimension->GetRetainedItems() == std::vector { BaseDimension::retainedAssociatedObjects };
    return lacksOnlyObjects && GetAssociatedObjects() ? std::vector<UICOMP*> { GetAssociatedObjects() }
                                                      : std::vector<UICOMP*> {};
}

}
