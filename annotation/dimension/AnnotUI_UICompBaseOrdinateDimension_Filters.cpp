// What the user may pick in the ordinate dialog, and what the dialog shows of its picks.

#include "annotation/dimension/AnnotUI_ReferenceKinds.h"
#include "annotation/dimension/AnnotUI_UICompBaseOrdinateDimension.h"
#include "host/annotation/core/associativity.h"
#include "host/annotation/dimension/reference_queries.h"
#include "host/part/occurrences.h"
#include "host/pmi/design_in_context.h"

namespace Quor::AnnotUI {

namespace {

constexpr int unmeasuredType = 149;
constexpr int splinesCountAsArcs = 0;  // A value of the preference for projected arcs

int AskType(Tag object)
{
    int type = 0, subtype = 0;
    RM_ask_entity_type_and_subtype(object, type, subtype);
    return type;
}

// Of a curve that the view shows as an arc.
std::optional<double> FindSeenDiameter(Tag object, Tag view)
{
    const Annot::Figure figure = Annot::See({ .assoc_object_1 = object, .view = view }, Annot::FrameOfView(view));
    return figure.kind == Annot::Figure::circle ? std::optional(2 * figure.radius / figure.scale) : std::nullopt;
}

}

void UICompBaseOrdinateDimension::filter(UIFW_git_client* client, Tag object, bool* accept)
{
    if (!ERROR_check(object != NULL_TAG, "object != NULL_TAG") || AskType(object) == unmeasuredType)
        *accept = false;
    if (*accept && client == m_autoAssociativities && MakesMany()) {
        KZUI_selection_s* context = m_autoAssociativities->ask_git()->ask_context();
        *accept =
            SEL_ask_gesture(context) == SEL_rectangle ? PassesArcFilter(object, context->view) : CanBeMeasured(object);
    }
    Base::filter(client, object, accept);
}

bool UICompBaseOrdinateDimension::PassesArcFilter(Tag object, Tag view) const
{
    const Headless::Shape shape = Annot::FindMeasuredShape(object, {});
    const bool takesOnlyEllipses = Annot::GlobalPreference::GetAllowProjectedToSplarc() != splinesCountAsArcs;
    if (shape.kind == Headless::ShapeKind::Polyline && takesOnlyEllipses)
        return false;
    if (shape.kind == Headless::ShapeKind::Ellipse && (takesOnlyEllipses || shape.radius == shape.secondRadius))
        return PassesDiameterFilter(2 * std::max(shape.radius, shape.secondRadius));
    if (const std::optional<double> diameter = FindSeenDiameter(object, view))
        return PassesDiameterFilter(*diameter);
    return shape.kind == Headless::ShapeKind::Ellipse || !SelectArcCentersOnly();
}

bool UICompBaseOrdinateDimension::PassesDiameterFilter(double diameter) const
{
    using Filter = UICompOrdinateArcFilter;
    const double tolerance = EQ_ask_length_tolerance();
    double lower = GetInBetweenLower(), upper = GetInBetweenUpper();
    if (lower - tolerance > upper)
        std::swap(lower, upper);
    switch (GetDiameterFilter()) {
    case Filter::lessThan: return diameter < GetLessThan() - tolerance;
    case Filter::greaterThan: return diameter > GetGreaterThan() + tolerance;
    case Filter::inBetween: return lower + tolerance < diameter && diameter < upper - tolerance;
    case Filter::outside: return diameter < lower + tolerance || diameter > upper - tolerance;
    case Filter::equalTo: return std::abs(diameter - GetEqualTo()) <= tolerance;
    case Filter::notEqualTo: return std::abs(diameter - GetEqualTo()) > tolerance;
    default: return true;
    }
}

bool UICompBaseOrdinateDimension::CanBeMeasured(Tag object) const
{
    const SEL_selected_object_s* pick = SEL_ask_filter_sel_obj(m_autoAssociativities->ask_git()->ask_context());
    Associativity candidate {
        .view = pick->view, .partOccurrence = OCC_ask_parent_part_occ(object), .point = pick->point
    };
    PMI::IPMIDesignInContextManager::MapObjectToWorkPart(object, candidate.assoc_object_1);
    return candidate.assoc_object_1 && GetOrdinateBuilder()->IsMeasurementValid(candidate);
}

void UICompBaseOrdinateDimension::snap_filter(UIFW_git_client* client, Tag object, bool* accept)
{
    KZUI_selection_s* context = m_autoAssociativities->ask_git()->ask_context();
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
    if (!GetPreviewObject()) {
        if (isOrigin)
            DIM_ask_nth_terminator_assoc(m_ordinateOrigin->GetCurrentOrdinateOriginDimension(), 1, &record);
    } else if (ERROR_check(isOrigin || &selection == m_secondAssociativities,
                   "Unable to find dimension associativity for the input selection !")) {
        DIM_ask_nth_terminator_assoc(GetPreviewObject(), isOrigin ? 1 : 2, &record);
    }
}

bool UICompBaseOrdinateDimension::UseDimAssociativityForOOFHandle(const UICOMP_selection& selection) const
{
    const Annot::OrdinateOriginDimension* origin = GetOrdinateBuilder()->GetBaseline()->GetOriginInUse();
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
    if (MakesMany()) {
        for (const Tag created : builder->GetCreatedDimensions())
            records.push_back(OM::TagToTypedPointer<Annot::OrdinateDimension>(created)->GetAssociativity(1));
    } else if (const Associativity measured = builder->GetAssociativity(0); measured.IsSet()) {
        records.push_back(measured);
    }
    ShowMultipleAssociativityAlert(records, flag);
}

}
