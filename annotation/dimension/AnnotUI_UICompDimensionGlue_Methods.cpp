// The measurement method: which ones the user may choose, and what becomes of the references when he does.

#include "annotation/dimension/AnnotUI_UICompDimensionGlue.h"
#include "annotation/origin/AnnotUI_UICompOrigin.h"
#include "host/annotation/dimension/dimension_sets.h"
#include "host/annotation/dimension/hole_callouts.h"
#include "host/annotation/dimension/reference_queries.h"
#include "host/blocks/dimension/dimension_measurement_block.h"
#include "host/blocks/dimension/driving_value_block.h"
#include "host/dialog/framework.h"
#include "host/system/localisation.h"

namespace Quor::AnnotUI {

using Annot::ClassTypeConversion;
using Annot::ClassTypeUtils;

namespace {

constexpr const char* refusedByDriving = "The measurement method is incompatible with the driving value method.";
constexpr const char* resetByDriving = "The measurement method is incompatible with the driving value method.  One or "
                                       "more of the selected references have been reset.";
constexpr const char* invalidForMethod =
    "One or more of the selected references were invalid for the specified measurement method and have been reset.";
constexpr const char* notFromCallout =
    "Selected references cannot be converted from a hole callout and have been reset.";
constexpr const char* notToCallout = "Selected references cannot be converted to a hole callout and have been reset.";

// This is a function, not a constant like the texts above, because the localised text has to be
// looked up when it is needed.
UString NothingInferred()
{
    return System::L10N::Localize("AnnotUI_UICompDimensionGlue", "ResetOnInferred",
        "Selected references do not generate an inferred dimension and have been reset.",
        "Drafting: Measurement Type to Inferred");
}

}

// References that don't go with the new method are given up, and the user is told why.
void UICompDimensionGlue::ReevaluateUIConfiguration()
{
    // While a dimension is being edited, its references are left alone here. The driving value is
    // only attached to the preview again, and only if it accepts the new method.
    if (IsInEditMode()) {
        UICompDrivingValue* drivingValue = GetDrivingValue();
        if (drivingValue && drivingValue->AcceptsMethod(GetMeasurementMethod()))
            drivingValue->SetAnnotation(GetPreviewObject());
        return;
    }
    ERROR_check(GetNumAssociativities() > 0, "numAssociativities > 0");

    // A new dimension of the model lies where it would if the method had been chosen before the references. The preview
    // of the former method may not fit there.
    const Annot::DimensionGlueBuilder* builder = GetDimensionBuilder();
    // The plane is looked at before any conflict is sought, since RenewPreview replaces the
    // preview that FindConflictWithPreview goes by. FindsPlaneItself also vouches for the origin
    // and its plane block, which the next lines use unchecked.
    if (GetPreviewObject() && builder->HasAnnotationPlane() && !GoesOnFromMember() && FindsPlaneItself()) {
        // The former plane has to be read before it is forgotten, or there would be nothing to
        // compare with. FindOtherPlane serves only as a yes or no here; RenewPreview sets the
        // plane method itself, through ChooseValidPlane.
        const Tag former = GetOrigin()->GetAnnotationPlane();
        ForgetPlaneOfFormerView();
        if (FindOtherPlane(builder->GetGlueBuilderDataNoStyle()) || GetOrigin()->GetAnnotationPlane() != former)
            RenewPreview();
    }

    // Noted now because the preview may be deleted below, and the callout settings in the dialog
    // must be refreshed only if it was a callout.
    const bool wasCallout = Annot::CalloutUtils::IsCallout(GetPreviewObject());
    const UString conflict = GetPreviewObject() ? FindConflictWithPreview() : FindConflictWithoutPreview();
    // An empty text is the sign that the references go with the method; any other text leads to
    // the reset below and is shown to the user.
    if (conflict.empty())
        return;
    // The references must be empty before RenewPreview, which would otherwise build a new preview
    // from the very picks that are being given up. The second one is also made sensitive again, so
    // that it can be picked anew.
    GetNthAssociativity(0)->remove_all();
    if (UICOMP_selection* second = GetNthAssociativity(1)) {
        second->set_sensitivity(true);
        second->remove_all();
    }
    ExitEditMode();
    RenewPreview();
    if (wasCallout)
        UpdateSceneDialogFromHoleCalloutSettings(false);
    ask_framework()->alert(conflict);
    FocusOnReference(0);
}

// Before there is a preview, the driving value is asked first and the references second. A driving
// value that refuses the method is set back to inferred at once, so this query also changes the
// dialog. Its text depends on the picks: with none it only tells of the refusal, with one or two
// it also tells of the reset.
UString UICompDimensionGlue::FindConflictWithoutPreview()
{
    const int method = GetMeasurementMethod();
    const bool hasPicks = AskPickedAssociativity(0).IsSet() || AskPickedAssociativity(1).IsSet();
    if (UICompDrivingValue* drivingValue = GetDrivingValue(); drivingValue && !drivingValue->AcceptsMethod(method)) {
        drivingValue->GetMethodChoice()->set_value(Annot::DrivingValue::inferred);
        return hasPicks ? resetByDriving : refusedByDriving;
    }
    // Any pick at all rules out a callout, so one valid line and MethodCallout give
    // invalidForMethod without a look at the line. MethodInferred never fails here. For other
    // methods, one invalid reference is enough.
    const bool isInvalid = hasPicks && method != MethodInferred
        && (method == MethodCallout || IsReferenceInvalid(0) || IsReferenceInvalid(1));
    return isInvalid ? invalidForMethod : "";
}

// A callout and any other dimension can't be turned into each other, so both directions end in a
// conflict before anything else is asked. A preview that stays a callout has none. MethodInferred
// needs a class that fits the picks, and other methods need a conversion of the preview.
UString UICompDimensionGlue::FindConflictWithPreview()
{
    const int method = GetMeasurementMethod();
    if (Annot::CalloutUtils::IsCallout(GetPreviewObject()))
        return method == MethodCallout ? "" : notFromCallout;
    if (method == MethodCallout)
        return notToCallout;
    if (method != MethodInferred)
        return FindConflictOfConversion();
    // InferClass hands back inferredClass when the inference has settled on no class, so that
    // value means failure here and not a result.
    const Annot::ClassType inferred = AskInference().InferClass(AskPickedAssociativity(0), AskPickedAssociativity(1));
    return inferred == Annot::inferredClass ? NothingInferred() : UString();
}

// The checks go from the cheapest answer to the most particular: a preview that already has the
// wanted class passes without question, then the driving value may refuse, then the conversion,
// and last the references themselves.
UString UICompDimensionGlue::FindConflictOfConversion()
{
    const Annot::DimensionGlueBuilder* builder = GetDimensionBuilder();
    const Tag preview = GetPreviewObject();
    const Annot::ClassType wanted = builder->GetClassType(builder->GetGlueBuilderDataNoStyle());
    if (wanted == ClassTypeUtils::GetClassType(preview))
        return {};
    if (GetDrivingValue() && !GetDrivingValue()->AcceptsMethod(GetMeasurementMethod()))
        return refusedByDriving;
    // References are checked one by one only where their object belongs to a PSM body. For others,
    // CanConvertDimensionType alone decides.
    const auto isInvalidFacet = [this](int n) {
        return Annot::PSMUtility::IsObjectAssociatedToPSMBody(AskPickedAssociativity(n).assoc_object_1)
            && IsReferenceInvalid(n);
    };
    const bool isInvalid =
        !ClassTypeConversion::CanConvertDimensionType(preview, wanted) || isInvalidFacet(0) || isInvalidFacet(1);
    return isInvalid ? invalidForMethod : "";
}

// A reference that isn't set is never invalid, so a dimension with only its first pick is not
// refused for lack of the second. The class is the one the builder gives now, with the new method,
// and not that of the preview.
bool UICompDimensionGlue::IsReferenceInvalid(int n) const
{
    const Annot::DimensionGlueBuilder* builder = GetDimensionBuilder();
    const Annot::DimensionGlueBuilderData data = builder->GetGlueBuilderDataNoStyle();
    const Associativity record = data.GetNthAssociativity(n);
    return record.IsSet()
        && !builder->IsAssociativityValidForType(
            data, n, record, builder->GetClassType(data), NeedValidateWithoutMatrix());
}

// The associativities of a dimension that is about to get another class.
std::optional<std::array<ANNOT_associativity_s, 2>> UICompDimensionGlue::CheckAssociativityAfterClassConversion() const
{
    // The pair is a snapshot for RewriteConvertedReferences, so it has to be taken before the
    // conversion. No value means that no conversion is due: there is no dimension, it has the
    // wanted class already, or it can't get it.
    const Annot::BaseDimension* dimension = GetDimension();
    if (!dimension)
        return std::nullopt;
    const Annot::DimensionGlueBuilder* builder = GetDimensionBuilder();
    const Annot::ClassType wanted = builder->GetClassType(builder->GetGlueBuilderDataNoStyle());
    if (wanted == dimension->GetClassType()
        || !ClassTypeConversion::CanConvertDimensionType(dimension->GetTag(), wanted))
        return std::nullopt;
    return { { dimension->GetAssociativity(1), dimension->GetAssociativity(2) } };
}

// The new class may hold the same objects at other points.
void UICompDimensionGlue::RewriteConvertedReferences(const std::array<Associativity, 2>& before)
{
    const Annot::BaseDimension* dimension = GetDimension();
    if (!dimension)
        return;
    Records moved;
    // A reference is written back only if both its objects are the same and its point or line type
    // has changed. If a circle was held by assocObject and is now held by assocTangent, the new
    // record goes to the builder; with another circle, or the same types, it is left out. The
    // dimension counts its associativities from 1, the records from 0.
    for (int n = 0; n < std::ssize(before); n++) {
        const Associativity now = dimension->GetAssociativity(n + 1);
        if (now.assoc_object_1 == before[n].assoc_object_1 && now.assoc_object_2 == before[n].assoc_object_2
            && (now.pointType != before[n].pointType || now.lineType != before[n].lineType))
            moved[n] = now;
    }
    if (!moved.empty())
        RewriteAssociativitiesToBuilderQuiet(moved);
}

void UICompDimensionGlue::UpdateMeasurementSensitivities()
{
    UICompDimensionMeasurement* measurement = GetDimensionMeasurement();
    if (!measurement)
        return;
    if (!IsInEditMode()) {
        // For a new dimension the set method alone decides, and the preview has no say, because it
        // can still be built anew.
        measurement->SetSensitivityMethodsMask(AskMethodsOfSet(GetDimensionSetMethod()));
        return;
    }
    const Tag preview = GetPreviewObject();
    // All methods start as sensitive and are struck out one by one. Without a preview the loop
    // doesn't run, so all of them stay.
    int sensitive = allMethods;
    // The loop counts through the method values, so it reaches just those from MethodHorizontal to
    // MethodCallout. A method outside that range, or one that isn't available, keeps its bit.
    for (int method = MethodHorizontal; preview && method <= MethodCallout; method++) {
        if (!(measurement->GetAvailableMethodsMask() & MaskOf({ method })))
            continue;
        const Annot::ClassType wanted = GetDimensionBuilder()->GetMeasurement()->GetClassTypeOfMethod(method);
        if (wanted != ClassTypeUtils::GetClassType(preview)
            && !ClassTypeConversion::CanConvertDimensionType(preview, wanted))
            sensitive &= ~MaskOf({ method });
    }
    measurement->SetSensitivityMethodsMask(sensitive);
}

// Neither a callout nor a member of a set drives anything.
void UICompDimensionGlue::UpdateDrivingValueVisibility()
{
    SetParentGroupVisibility(
        GetDrivingValue(), GetMeasurementMethod() != MethodCallout && GetDimensionSetMethod() == Annot::noSet);
}

}
