#include "host/annotation/dimension/ordinates.h"

#include <unordered_set>

#include "host/annotation/dimension/dimension_text.h"
#include "host/annotation/text/text_size.h"
#include "host/automation/description.h"
#include "host/display/view_dependency.h"
#include "host/object_model/object_life.h"
#include "host/object_model/schema.h"
#include "host/part/model_update.h"

namespace Quor::Annot {

using namespace Math;

OM_SCHEMA(OrdinateOriginDimension, OM::ModelClass);
OM_SCHEMA(OrdinateMargin, OM::ModelClass);
OM_SCHEMA(OrdinateDimension, OM::ModelClass);

namespace {

// An entity may follow another one more than once.
template <class Kind, class Test> std::vector<Tag> FindFollowers(const RM_entity& entity, Test belongs)
{
    std::vector<Tag> found;
    std::unordered_set<Tag> known;
    for (const Tag tag : entity.GetFollowers())
        if (const auto* follower = OM::TagToTypedPointer<Kind>(tag);
            follower && !RM_ask_condemned_state(tag) && belongs(*follower) && known.insert(tag).second)
            found.push_back(tag);
    return found;
}

// Without the work of an update when it is there already.
void MoveTo(ANNOT_annotation& annotation, const Point3& place)
{
    if (Distance(annotation.GetOrigin(), place) > EQ_ask_number_tolerance())
        annotation.SetOrigin(place);
}

const Headless::Describer<OrdinateOriginDimension> s_originDescriber(
    [](const OrdinateOriginDimension& origin, Headless::Description& text) {
        text.Show("measures", ClassTypeUtils::GetClassTypeName(ordinateOriginClass));
        text.Add("reference", origin.GetAssociativity(1));
        text.Add("baseline", origin.GetBaseline());
        for (const Tag margin : origin.GetMargins(false))
            text.Show(IsHorizontalOrdinate(margin) ? "horizontal margin" : "vertical margin",
                ORD_MARGIN_ask_offset_distance(margin));
    });

const Headless::Describer<OrdinateMargin> s_marginDescriber(
    [](const OrdinateMargin& margin, Headless::Description& text) {
        text.Add("inferred", margin.IsInferred());
        text.Add("along the baseline", margin.GetPlace().x);
        text.Add("across the baseline", margin.GetPlace().y);
    });

}

bool IsHorizontalOrdinate(Tag object)
{
    int type = 0, subtype = 0;
    RM_ask_entity_type_and_subtype(object, type, subtype);
    return subtype == horizontalOrdinateSubtype;
}

// Origin

ANNOT_associativity_s OrdinateOriginDimension::GetAssociativity(int n) const
{
    return n == 1 ? m_reference.Get() : ANNOT_associativity_s();
}

std::vector<BaseDimension::RetainedItem> OrdinateOriginDimension::GetRetainedItems() const
{
    return IsLost(m_reference) ? std::vector { retainedFirstReference } : Base::GetRetainedItems();
}

bool OrdinateOriginDimension::HasLostAttachment() const { return Base::HasLostAttachment() || IsLost(m_reference); }

std::vector<Headless::Shape> OrdinateOriginDimension::GetOutline() const
{
    return { { .kind = Headless::ShapeKind::Point, .centre = GetOrigin() } };
}

void OrdinateOriginDimension::SetAssociativity(const ANNOT_associativity_s& reference)
{
    m_reference = reference;
    m_anchor = Anchor(reference);
    Measurand { .references = { reference } }.VisitObjects([this](Tag object) {
        if (auto* entity = OM::TagToTypedPointer<RM_entity>(object))
            Follow(*entity);
    });
    UpdateExtent();
    UPDATE_log_entity_to_update(GetTag());
}

void OrdinateOriginDimension::SetBaselineDirection(Tag direction)
{
    m_direction = direction;
    if (auto* entity = OM::TagToTypedPointer<RM_entity>(direction))
        Follow(*entity);
    else
        m_baseline = Vector3 { 1, 0, 0 };
    UpdateExtent();
    UPDATE_log_entity_to_update(GetTag());
}

void OrdinateOriginDimension::LayOut(GrowingBox&)
{
    if (!m_reference->IsSet())
        return;
    const Frame frame { ES_VDG_ask_first_view(GetTag()), GetOrientation(), !IsMadeForPmi() };
    if (!IsLost(m_reference)) {
        if (m_reference->assoc_object_1)
            m_reference.Edit().point = m_anchor->FindPoint(m_reference);
        if (const Figure figure = See(m_reference, frame); figure.kind != Figure::none)
            m_figure = figure;
    }
    if (TAG_ask_pointer_of_tag(m_direction))
        m_baseline = UnitOr(SeeDirection(m_direction, m_reference->view, frame), m_baseline);

    Point3 place;
    Vector3 baseline;
    GetMarginGeometry({ m_figure->place, m_baseline, 0 }, place, baseline);
    MoveTo(*this, place);
    const TEXT_lines_s text = SurroundValue("0", GetAppendedText());
    SetShownText(text, MeasureText(text, GetLettering(), GetOwningPart()));
}

Point2 OrdinateOriginDimension::ToOrdinates(const Point3& inPlane) const
{
    const Vector3 way = inPlane - m_figure->place;
    return { Dot(way, m_baseline.Get()), Dot(way, Left(m_baseline)) };
}

Point3 OrdinateOriginDimension::FromOrdinates(const Point2& ordinates) const
{
    return m_figure->place + m_baseline.Get() * ordinates.x + Left(m_baseline) * ordinates.y;
}

void OrdinateOriginDimension::GetMarginGeometry(const MarginData& data, Point3& location, Vector3& direction) const
{
    const Matrix3 fromPlane = Transposed(GetOrientation());
    const double height = Dot(Row(GetOrientation(), 2), ToVector(GetOrigin()));
    location = ToPoint(fromPlane * Vector3 { data.location.x, data.location.y, height });
    direction = fromPlane * data.direction;
}

std::vector<Tag> OrdinateOriginDimension::GetMargins(bool inferred) const
{
    return FindFollowers<OrdinateMargin>(*this, [=](const auto& margin) { return margin.IsInferred() == inferred; });
}

std::vector<Tag> OrdinateOriginDimension::GetDimensions() const
{
    return FindFollowers<OrdinateDimension>(
        *this, [this](const auto& dimension) { return dimension.GetOrdinateOrigin() == this; });
}

void OrdinateOriginDimension::cascade_destroy()
{
    for (const Tag follower : std::vector(GetFollowers()))
        OM_delete_object(OM::TagToTypedPointer<OrdinateMargin>(follower));
    Base::cascade_destroy();
}

// Margin

OrdinateMargin* OrdinateMargin::Create(
    OrdinateOriginDimension& origin, bool isHorizontal, const Point2& place, bool isInferred)
{
    if (!isInferred && std::ssize(origin.GetMargins(false)) >= mostDefinedMargins)
        ERROR_raise(tooManyMargins);
    auto* margin = OM::NewObject<OrdinateMargin>();
    margin->SetOwningPart(origin.GetOwningPart());
    margin->SetEntityType(RM_ordinate_margin, isHorizontal ? horizontalOrdinateSubtype : verticalOrdinateSubtype);
    margin->m_origin = origin.GetTag();
    margin->m_place = place;
    margin->m_isInferred = isInferred;
    margin->Follow(origin);
    return margin;
}

OrdinateOriginDimension* OrdinateMargin::GetOrdinateOrigin() const
{
    return OM::TagToTypedPointer<OrdinateOriginDimension>(m_origin);
}

MarginData OrdinateMargin::GetData() const
{
    const OrdinateOriginDimension& origin = *GetOrdinateOrigin();
    if (IsHorizontalOrdinate(GetTag()))
        return { origin.FromOrdinates(m_place), origin.GetBaseline(), m_place->y };
    return { origin.FromOrdinates(m_place), Left(origin.GetBaseline()), m_place->x };
}

void OrdinateMargin::SetPlace(const Point2& place)
{
    m_place = place;
    UPDATE_log_entity_to_update(GetTag());
}

Point2 OrdinateMargin::FindPlaceAt(double offset) const
{
    return IsHorizontalOrdinate(GetTag()) ? Point2 { m_place->x, offset } : Point2 { offset, m_place->y };
}

OrdinateMargin* OrdinateMargin::CreateOffsetMargin(double offset) const
{
    return Create(*GetOrdinateOrigin(), IsHorizontalOrdinate(GetTag()), FindPlaceAt(offset), false);
}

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

// Dimension

OrdinateOriginDimension* OrdinateDimension::GetOrdinateOrigin() const
{
    return OM::TagToTypedPointer<OrdinateOriginDimension>(GetDefinition().measurand.ordinateOrigin);
}

OrdinateMargin* OrdinateDimension::GetMargin() const { return OM::TagToTypedPointer<OrdinateMargin>(m_margin); }

void OrdinateDimension::SetMargin(OrdinateMargin& margin)
{
    if (&margin == GetMargin())
        return;
    LeaveMargin();
    m_margin = margin.GetTag();
    m_settledOrigin = GetOrigin();
    Follow(margin);
    UpdateExtent();
}

void OrdinateDimension::InferMargin(const Point3& place)
{
    if (OrdinateOriginDimension* origin = GetOrdinateOrigin())
        SetMargin(*OrdinateMargin::Create(
            *origin, IsHorizontalOrdinate(GetTag()), origin->ToOrdinates(ToPlane(place)), true));
}

void OrdinateDimension::LeaveMargin()
{
    if (OrdinateMargin* margin = GetMargin(); margin && margin->IsInferred() && !margin->CarriesOtherThan(GetTag()))
        OM_delete_object(margin);
    m_margin = NULL_TAG;
}

void OrdinateDimension::cascade_destroy()
{
    LeaveMargin();
    Base::cascade_destroy();
}

ANNOT_associativity_s OrdinateDimension::GetAssociativity(int n) const
{
    switch (n) {
    case 2: return { .assoc_object_1 = GetDefinition().measurand.ordinateOrigin };
    case 3: return { .assoc_object_1 = OM_ask_object_tag(GetMargin()) };
    default: return Base::GetAssociativity(n);
    }
}

ANNOT_associativity_s OrdinateDimension::GetTerminator(int n) const
{
    if (n == 1 && GetOrdinateOrigin())
        return GetOrdinateOrigin()->GetAssociativity(1);
    return n == 2 ? GetAssociativity(1) : ANNOT_associativity_s();
}

void OrdinateDimension::LayOut(GrowingBox& lines)
{
    FollowReferences();
    StandOnMargin();
    Base::LayOut(lines);
}

// A preview doesn't take a margin away from the dimensions that stand on it already.
void OrdinateDimension::StandOnMargin()
{
    OrdinateMargin* margin = GetMargin();
    const OrdinateOriginDimension* origin = GetOrdinateOrigin();
    if (!margin || !origin || !GetSubject())
        return;
    const bool wasMoved = Distance(ToPlane(GetOrigin()), ToPlane(m_settledOrigin)) > EQ_ask_number_tolerance();
    if (wasMoved && margin->IsInferred() && (IsJournalled() || !margin->CarriesOtherThan(GetTag())))
        margin->SetPlace(origin->ToOrdinates(ToPlane(GetOrigin())));

    const MarginData line = margin->GetData();
    const double along = Dot(GetSubject()->First().place - line.location, line.direction);
    MoveTo(*this, FromPlane(line.location + line.direction * along));
    m_settledOrigin = GetOrigin();
}

}

namespace Quor {

using namespace Annot;

bool DIM_ORD_is_ordinate_dim(Tag object) { return OM::TagToTypedPointer<OrdinateDimension>(object); }

Tag DIM_ORD_ask_origin_of_ordinate(Tag dimension)
{
    const auto* ordinate = OM::TagToTypedPointer<OrdinateDimension>(dimension);
    return ordinate ? OM_ask_object_tag(ordinate->GetOrdinateOrigin()) : NULL_TAG;
}

Tag DIM_ORD_ask_margin(Tag dimension)
{
    const auto* ordinate = OM::TagToTypedPointer<OrdinateDimension>(dimension);
    return ordinate ? OM_ask_object_tag(ordinate->GetMargin()) : NULL_TAG;
}

void DIM_ORD_set_margin(Tag dimension, Tag margin)
{
    auto* ordinate = OM::TagToTypedPointer<OrdinateDimension>(dimension);
    if (auto* line = OM::TagToTypedPointer<OrdinateMargin>(margin); ordinate && line)
        ordinate->SetMargin(*line);
}

std::vector<Tag> DIM_ORD_ask_dims_on_margin(Tag margin)
{
    const auto* asked = OM::TagToTypedPointer<OrdinateMargin>(margin);
    return asked ? asked->GetDimensions() : std::vector<Tag>();
}

std::vector<Tag> DIM_OORIG_ask_defined_margins_of_origin(Tag origin)
{
    const auto* asked = OM::TagToTypedPointer<OrdinateOriginDimension>(origin);
    return asked ? asked->GetMargins(false) : std::vector<Tag>();
}

std::vector<Tag> DIM_OORIG_ask_inferred_margins(Tag origin)
{
    const auto* asked = OM::TagToTypedPointer<OrdinateOriginDimension>(origin);
    return asked ? asked->GetMargins(true) : std::vector<Tag>();
}

int DIM_OORIG_ask_number_of_defined_margins(Tag origin)
{
    return static_cast<int>(DIM_OORIG_ask_defined_margins_of_origin(origin).size());
}

MarginData ORD_MARGIN_ask_margin_data(Tag margin)
{
    const auto* asked = OM::TagToTypedPointer<OrdinateMargin>(margin);
    return asked ? asked->GetData() : MarginData {};
}

double ORD_MARGIN_ask_offset_distance(Tag margin) { return ORD_MARGIN_ask_margin_data(margin).offset; }

bool ORD_MARGIN_is_inferred_margin(Tag margin)
{
    const auto* asked = OM::TagToTypedPointer<OrdinateMargin>(margin);
    return asked && asked->IsInferred();
}

bool ORD_MARGIN_is_margin_dir_reversed_relative_to_view(Tag margin)
{
    const Math::Vector3 direction = ORD_MARGIN_ask_margin_data(margin).direction;
    return (std::abs(direction.x) >= std::abs(direction.y) ? direction.x : direction.y) < 0;
}

}
