/*
 * Keeps margins in coordinates relative to axes that are found anew at each question. A margin
 * stores its place, its references as last seen, and the tag of its origin; FindAxes turns the
 * references into a point and a direction, and GetData lays the place out along them. Changes of
 * place go through SetPlace, which logs the margin for the next model update. The functions at the
 * end take tags and carry places between the plane of the origin and the annotation's space.
 */
#include "host/annotation/dimension/ordinate_margins.h"

#include "host/automation/description.h"
#include "host/display/view_dependency.h"
#include "host/display/views.h"
#include "host/drawing/sheet_units.h"
#include "host/object_model/object_life.h"
#include "host/object_model/schema.h"
#include "host/part/followers.h"
#include "host/part/model_update.h"

namespace Quor::Annot {

using namespace Math;

OM_SCHEMA(OrdinateMargin, OM::ModelClass);

namespace {

const Headless::Describer<OrdinateMargin> s_describer([](const OrdinateMargin& margin, Headless::Description& text) {
    const MarginDefinition definition = margin.GetDefinition();
    text.Add("inferred", margin.IsInferred());
    text.Add("along the baseline", definition.place.x);
    text.Add("across the baseline", definition.place.y);
    for (const ANNOT_associativity_s& reference : definition.references)
        text.Add("reference", reference);
});

// A new sheet scale reaches the margins by way of their origin: the part's margins are searched
// for those whose origin depends on the sheet.
const Drawing::SheetScaler s_scaler([](const Drawing::DrawingSheet& sheet, const Displacement& scaling) {
    for (OrdinateMargin* margin : OM::AskObjectsOfPart<OrdinateMargin>(sheet.GetOwningPart()))
        if (ES_VDG_is_dependent_in_view(OM_ask_object_tag(margin->GetOrdinateOrigin()), sheet.GetTag()))
            margin->Scale(scaling);
});

}

OrdinateMargin* OrdinateMargin::Create(
    OrdinateOriginDimension& origin, bool isHorizontal, const MarginDefinition& definition, bool isInferred)
{
    // The limit counts defined margins and is tested before the object is made, so a refusal
    // leaves nothing behind. Inferred ones don't count.
    if (!isInferred && std::ssize(origin.GetMargins(false)) >= mostDefinedMargins)
        ERROR_raise(tooManyMargins);
    auto* margin = OM::NewObject<OrdinateMargin>();
    margin->SetOwningPart(origin.GetOwningPart());
    margin->SetEntityType(RM_ordinate_margin, isHorizontal ? horizontalOrdinateSubtype : verticalOrdinateSubtype);
    // The origin must be set before Redefine, which sees the references in the frame of that
    // origin.
    margin->m_origin = origin.GetTag();
    margin->m_isInferred = isInferred;
    margin->Follow(origin);
    margin->Redefine(definition);
    return margin;
}

OrdinateOriginDimension* OrdinateMargin::GetOrdinateOrigin() const
{
    return OM::TagToTypedPointer<OrdinateOriginDimension>(m_origin);
}

MarginDefinition OrdinateMargin::GetDefinition() const
{
    MarginDefinition definition { m_place };
    // References are stored without gaps, so a definition that had just its second one set comes
    // back with it as the first.
    std::ranges::transform(m_references.Get(), definition.references.begin(), &SeenReference::GetRecord);
    return definition;
}

void OrdinateMargin::Redefine(const MarginDefinition& definition)
{
    std::vector<SeenReference> references;
    for (const ANNOT_associativity_s& record : definition.references) {
        // A record that the margin has already keeps its last seen figure. Made anew, a reference
        // to a deleted object would have nothing to be seen from.
        const auto known = std::ranges::find(m_references.Get(), record, &SeenReference::GetRecord);
        if (record.IsSet())
            references.push_back(known == m_references->end() ? SeenReference(record) : *known);
    }
    for (const SeenReference& reference : references)
        reference.AddFollower(*this);
    m_references = references;
    Recompute();
    SetPlace(definition.place);
}

void OrdinateMargin::Scale(const Displacement& scaling)
{
    // References and place are scaled together, or the margin would shift against what it is laid
    // out from.
    for (SeenReference& reference : m_references.Edit())
        reference = reference.Scaled(scaling);
    SetPlace({ m_place->x * scaling.GetScale(), m_place->y * scaling.GetScale() });
}

void OrdinateMargin::Recompute()
{
    for (std::size_t i = 0; i < m_references->size(); i++)
        m_references.Edit()[i] = m_references->at(i).SeenAgain(GetOrdinateOrigin()->GetFrame());
}

// The references are seen again, as an update may come to the dimensions before their margin. A direction gives the
// axis to which it is nearer, so that every extension line meets the margin, and runs like the baseline.
OrdinateMargin::Axes OrdinateMargin::FindAxes() const
{
    const OrdinateOriginDimension& origin = *GetOrdinateOrigin();
    const Vector3& baseline = origin.GetBaseline();
    if (m_references->empty())
        return { origin.GetFigure().place, baseline, false };

    const Figure first = m_references->front().SeenAgain(origin.GetFrame()).GetFigure();
    Vector3 direction;
    // Two points that coincide give no direction, so the baseline stands in.
    if (m_references->size() > 1)
        direction = UnitOr(m_references->back().SeenAgain(origin.GetFrame()).GetFigure().place - first.place, baseline);
    else if (first.IsStraight())
        direction = first.GetDirection();
    else
        return { first.place, baseline, false };
    // With the baseline at (1, 0), a direction of (0.6, 0.8) is nearer to the axis across it. It
    // then becomes that axis, and x is (0.8, -0.6).
    const bool isAlongBaseline = std::abs(Dot(direction, baseline)) >= std::abs(Turn(direction, baseline));
    const Vector3 x = isAlongBaseline ? direction : -Left(direction);
    // The x axis is turned to run with the baseline, so the order in which the points were picked
    // doesn't change the sign of the offsets.
    return { first.place, Dot(x, baseline) < 0 ? -x : x, true };
}

MarginData OrdinateMargin::GetData() const
{
    const Axes axes = FindAxes();
    const Point3 location = axes.point + axes.x * m_place->x + Left(axes.x) * m_place->y;
    // With the axes of an unturned baseline, place (20, 35) gives a horizontal margin the offset
    // 35 and a vertical one the offset 20. The other number says where along the line its location
    // is.
    return IsHorizontalOrdinate(GetTag()) ? MarginData { location, axes.x, m_place->y }
                                          : MarginData { location, Left(axes.x), m_place->x };
}

void OrdinateMargin::SetPlace(const Point2& place)
{
    m_place = place;
    UPDATE_log_entity_to_update(GetTag());
}

void OrdinateMargin::MoveTo(const Point3& place)
{
    // The reverse of GetData: the distances from the axes' point are measured back along both
    // axes, so that the location comes out at the given place.
    const Axes axes = FindAxes();
    SetPlace({ Dot(place - axes.point, axes.x), Dot(place - axes.point, Left(axes.x)) });
}

Point2 OrdinateMargin::FindPlaceAt(double offset) const
{
    // Replaces the coordinate that counts as the offset and keeps the position along the line.
    return IsHorizontalOrdinate(GetTag()) ? Point2 { m_place->x, offset } : Point2 { offset, m_place->y };
}

OrdinateMargin* OrdinateMargin::CreateOffsetMargin(double offset) const
{
    return CreateLike(*GetOrdinateOrigin(), FindPlaceAt(offset), false);
}

// It shares the references as they were last seen, also those whose objects are gone.
OrdinateMargin* OrdinateMargin::CreateLike(OrdinateOriginDimension& origin, const Point2& place, bool isInferred) const
{
    OrdinateMargin* margin = Create(origin, IsHorizontalOrdinate(GetTag()), {}, isInferred);
    // Put in place before Redefine, which looks there for known records and so keeps their last
    // seen figures.
    margin->m_references = m_references.Get();
    margin->Redefine({ place, GetDefinition().references });
    return margin;
}

// The dimension's own margin tag decides, not the fact that it follows. An object that isn't an
// ordinate dimension has none and doesn't match.
bool OrdinateMargin::Carries(Tag object) const { return DIM_ORD_ask_margin(object) == GetTag(); }

std::vector<Tag> OrdinateMargin::GetDimensions() const
{
    return FindFollowers<OrdinateDimension>(
        *this, [this](const auto& dimension) { return Carries(dimension.GetTag()); });
}

bool OrdinateMargin::CarriesOtherThan(Tag dimension) const
{
    return std::ranges::any_of(GetFollowers(), [&](Tag other) { return other != dimension && Carries(other); });
}

}

namespace Quor {

using namespace Annot;

static const OrdinateMargin* FindMargin(Tag margin) { return OM::TagToTypedPointer<OrdinateMargin>(margin); }

Tag ORD_MARGIN_create_inferred_margin(Tag origin, int subtype, const Math::Point3& place)
{
    auto* owner = OM::TagToTypedPointer<OrdinateOriginDimension>(origin);
    if (!owner)
        return NULL_TAG;
    // The displacement is taken off first, then the orientation turns the rest into the plane. The
    // margin gets no references, so its place is counted from the origin and its baseline.
    const Math::Point2 ordinates =
        owner->ToOrdinates(ToPoint(owner->GetOrientation() * (place - owner->GetDisplacement()(Math::Point3()))));
    return OrdinateMargin::Create(*owner, subtype == horizontalOrdinateSubtype, { ordinates }, true)->GetTag();
}

MarginData ORD_MARGIN_ask_margin_data(Tag margin)
{
    return FindMargin(margin) ? FindMargin(margin)->GetData() : MarginData {};
}

double ORD_MARGIN_ask_offset_distance(Tag margin) { return ORD_MARGIN_ask_margin_data(margin).offset; }
bool ORD_MARGIN_is_inferred_margin(Tag margin) { return FindMargin(margin) && FindMargin(margin)->IsInferred(); }

bool ORD_MARGIN_is_perp_to_baseline_margin(Tag margin)
{
    return FindMargin(margin) && !IsHorizontalOrdinate(margin) && FindMargin(margin)->TurnsWithBaseline();
}

ANNOT_associativity_s ORD_MARGIN_ask_associativity(Tag margin, int n)
{
    // For a margin, n must be 1 or 2; the checked access throws for others.
    return FindMargin(margin) ? FindMargin(margin)->GetDefinition().references.at(n - 1) : ANNOT_associativity_s();
}

Tag ORD_MARGIN_ask_assoc_view(Tag margin)
{
    if (!FindMargin(margin))
        return NULL_TAG;
    const OrdinateOriginDimension& origin = *FindMargin(margin)->GetOrdinateOrigin();
    if (!origin.IsMadeForPmi())
        return origin.GetFrame().view;
    // A reference that names no view, or a margin without references, falls back on the view of
    // the origin's own reference.
    const Tag own = ORD_MARGIN_ask_associativity(margin, 1).view;
    return own ? own : origin.GetAssociativity(1).view;
}

std::pair<Math::Point3, Math::Vector3> ORD_MARGIN_ask_geometry(Tag margin)
{
    if (!FindMargin(margin))
        return {};
    const OrdinateOriginDimension& origin = *FindMargin(margin)->GetOrdinateOrigin();
    const MarginData data = FindMargin(margin)->GetData();
    return { origin.FromPlane(data.location), origin.FromPlane(data.direction) };
}

bool ORD_MARGIN_is_margin_dir_reversed_relative_to_view(const Math::Vector3& direction, Tag view)
{
    Math::Matrix3 axes;
    VIEW_ask_matrix(view, axes);
    const Math::Vector3 seen = axes * direction;
    // The larger component in the view decides, and x on a tie: (-0.9, 0.2) and (0.2, -0.9) are
    // both reversed. The tolerance keeps a direction seen end-on from counting as reversed by
    // rounding.
    return (std::abs(seen.x) >= std::abs(seen.y) ? seen.x : seen.y) < -EQ_ask_number_tolerance();
}

}
