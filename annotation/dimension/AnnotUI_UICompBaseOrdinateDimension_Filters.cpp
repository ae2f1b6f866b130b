// What the user may pick in the ordinate dialog, and what the dialog shows of its picks.

#include "annotation/dimension/AnnotUI_ReferenceKinds.h"
#include "annotation/dimension/AnnotUI_UICompBaseOrdinateDimension.h"
#include "host/annotation/core/spline_arcs.h"
#include "host/annotation/dimension/reference_queries.h"
#include "host/drawing/drawing_maps.h"
#include "host/drawing/sheets.h"
#include "host/drawing/view_curves.h"
#include "host/geometry/seen_arcs.h"

namespace Quor::AnnotUI {

using namespace Drawing::DraftingCurveUtilities;

namespace {

constexpr int unmeasuredType = 149;
constexpr int splinesCountAsArcs = 0;  // A value of the preference for projected arcs

// While this is true, splines are judged by whether they are elliptical, whatever the view;
// otherwise by whether they make a valid arc in the given view.
bool TakesOnlyEllipses() { return Annot::GlobalPreference::GetAllowProjectedToSplarc() != splinesCountAsArcs; }

// Arcs and elliptical conics pass by type alone, and solids by a circular or elliptical curve.
// Splines and the remaining solids depend on the preference, and a circular polyline passes under
// either setting.
bool IsArcLike(Tag object, Tag view)
{
    const int type = RM_ask_entity_type(object);
    if (type == RM_arc || (type == RM_conic && RM_ask_entity_subtype(object) == RM_ellipse))
        return true;
    if (type != RM_spline && type != RM_solid)
        return false;
    if (type == RM_solid && (PX_curve_ask_type(object) == PX_circle || PX_curve_ask_type(object) == PX_ellipse))
        return true;
    return (TakesOnlyEllipses() ? CONSTRAINT_is_elliptical(object) : ANN_SPLARC_is_object_a_valid_arc(object, view))
        || IsCircularPolylineVDCurve(object);
}

}

void UICompBaseOrdinateDimension::filter(UIFW_git_client* client, Tag object, bool* accept)
{
    // The null test must come first, so that the type is not asked of a null tag. From here on the
    // answer can only go from accepted to refused, and the base filter is called even after a
    // refusal.
    if (!ERROR_check(object != NULL_TAG, "object != NULL_TAG") || RM_ask_entity_type(object) == unmeasuredType)
        *accept = false;
    if (*accept && client == m_autoAssociativities && MakesMany()) {
        // The arc filter applies to rectangle selection only. An object picked singly may have a
        // diameter outside the filter, but it must still be a valid measurement for the builder.
        KZUI_selection_s* context = m_autoAssociativities->ask_git()->ask_context();
        *accept = (SEL_ask_gesture(context) != SEL_rectangle || PassesArcFilter(object, context->view))
            && GetOrdinateBuilder()->IsMeasurementValid(DescribeOrdinateCandidate(*m_autoAssociativities, object));
    }
    Base::filter(client, object, accept);
}

// What has no diameter in the view isn't asked for one.
bool UICompBaseOrdinateDimension::PassesArcFilter(Tag object, Tag view) const
{
    if (SelectArcCentersOnly() && !IsArcLike(object, view))
        return false;
    const ANN_SPLARC_curve_type_t curveType = ANN_SPLARC_ask_curve_type(object);
    if (curveType == ANN_SPLARC_no_arc)
        return true;
    // The two settings treat a doubtful curve in opposite ways. Where only ellipses count, one
    // that is not elliptical is refused; otherwise one that is no valid arc in this view passes
    // without a diameter test.
    if (curveType == ANN_SPLARC_possible_arc && TakesOnlyEllipses() && !CONSTRAINT_is_elliptical(object))
        return false;
    if (curveType == ANN_SPLARC_possible_arc && !TakesOnlyEllipses() && !ANN_SPLARC_is_object_a_valid_arc(object, view))
        return true;

    Math::Point3 centre;
    double radius = 0;
    CONSTRAINT_calc_proj_arc_center_radius(object, ANN_ask_arc_projection_matrix(view), centre, radius);
    // The limits are compared in units of the part, so the projected size is divided by the
    // factor: a radius of 5 with a factor of 2 gives a diameter of 10 / 2 = 5.
    const double onSheet = DWG_ask_part_to_drawing_factor(MAP_ask_space_of_object(object, view));
    return PassesDiameterFilter(2 * radius / onSheet,
        IsLightweightDraftingVDCurve(object) ? GetLightweightConcentricCircleTolerance() : EQ_ask_length_tolerance());
}

bool UICompBaseOrdinateDimension::PassesDiameterFilter(double diameter, double tolerance) const
{
    using Filter = UICompOrdinateArcFilter;
    double lower = GetInBetweenLower(), upper = GetInBetweenUpper();
    // The user may enter the bounds in either order. With 20 and 10 and a tolerance of 0.01, 19.99
    // > 10, so they are swapped.
    if (lower - tolerance > upper)
        std::swap(lower, upper);
    switch (GetDiameterFilter()) {
    case Filter::lessThan: return diameter < GetLessThan() - tolerance;
    case Filter::greaterThan: return diameter > GetGreaterThan() + tolerance;
    // The tolerance narrows this range and widens the one outside it. With bounds 10 and 20 and a
    // tolerance of 0.01, a diameter of 10.005 is not in between but outside.
    case Filter::inBetween: return lower + tolerance < diameter && diameter < upper - tolerance;
    case Filter::outside: return diameter < lower + tolerance || diameter > upper - tolerance;
    case Filter::equalTo: return std::abs(diameter - GetEqualTo()) <= tolerance;
    case Filter::notEqualTo: return std::abs(diameter - GetEqualTo()) > tolerance;
    default: return true;
    }
}

// After the origin has gone to another view of the drawing.
void UICompBaseOrdinateDimension::DropPicksOfOtherViews()
{
    const Annot::BaseOrdinateDimensionBuilder* builder = GetOrdinateBuilder();
    // Views are not compared here; the builder judges the measured object against the origin it
    // has now, so the origin must have been changed before this call. An unset associativity
    // leaves the picks alone.
    if (const Associativity measured = builder->GetAssociativity(0);
        measured.IsSet() && !builder->IsMeasurementValid(measured))
        m_secondAssociativities->remove_all();
}

void UICompBaseOrdinateDimension::snap_filter(UIFW_git_client* client, Tag object, bool* accept)
{
    KZUI_selection_s* context = m_autoAssociativities->ask_git()->ask_context();
    // Only single picks for many dimensions are tested, at the point of the current candidate.
    if (client == m_autoAssociativities && MakesMany() && SEL_ask_gesture(context) != SEL_rectangle
        && Annot::GlobalPreference::GetAllowProjectedToSplarc() == ReferenceKinds::splineArcsRefused
        && Annot::DimensionService::IsObjectAnAnnotationAssociatedToSplarc(object, context->candidate.point))
        *accept = false;
    Base::snap_filter(client, object, accept);
}

// Markers and alerts

void UICompBaseOrdinateDimension::GetDimAssociativityForSelection(
    const UICOMP_selection& selection, Associativity& record) const
{
    const bool isOrigin = &selection == m_ordinateOrigin;
    // Without a preview only the origin has a dimension to ask. For the other selection the record
    // stays as the caller passed it.
    if (!GetPreviewObject()) {
        if (isOrigin)
            DIM_ask_nth_terminator_assoc(m_ordinateOrigin->GetCurrentOrdinateOriginDimension(), 1, &record);
    } else if (ERROR_check(isOrigin || &selection == m_secondAssociativities,
                   "Unable to find dimension associativity for the input selection !")) {
        // Terminator 1 of an ordinate dimension is at the origin, terminator 2 at the measured
        // object.
        DIM_ask_nth_terminator_assoc(GetPreviewObject(), isOrigin ? 1 : 2, &record);
    }
}

bool UICompBaseOrdinateDimension::UseDimAssociativityForOOFHandle(const UICOMP_selection& selection) const
{
    const Annot::OrdinateOriginDimension* origin = GetOrdinateBuilder()->GetBaseline()->GetOriginInUse();
    // When editing, an origin that is missing or retained has no associativity to place the handle
    // by, so the base class is not asked.
    const bool isOriginLost = IsInEditMode() && &selection == m_ordinateOrigin && (!origin || origin->IsRetained());
    return !isOriginLost && Base::UseDimAssociativityForOOFHandle(selection);
}

void UICompBaseOrdinateDimension::ShowAssociativityAlert(bool flag) const
{
    const Annot::BaseOrdinateDimensionBuilder* builder = GetOrdinateBuilder();
    const Annot::OrdinateOriginDimension* origin = builder->GetBaseline()->GetOriginInUse();
    if (!origin)
        return;
    std::vector records { origin->GetAssociativity(1) };
    // The origin's record always comes first. After it come those of all created dimensions, or
    // the single measured object if one is set.
    if (MakesMany()) {
        for (const Tag created : builder->GetCreatedDimensions())
            records.push_back(OM::TagToTypedPointer<Annot::OrdinateDimension>(created)->GetAssociativity(1));
    } else if (const Associativity measured = builder->GetAssociativity(0); measured.IsSet()) {
        records.push_back(measured);
    }
    ShowMultipleAssociativityAlert(records, flag);
}

}
