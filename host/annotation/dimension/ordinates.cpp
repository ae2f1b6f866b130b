/*
 * Keeps ordinate dimensions in step with their origin and margin. An origin sees its reference and
 * baseline again whenever it is laid out, and its coordinates serve margins and dimensions alike.
 * A dimension follows its own references, then takes its stand on the margin, and after that has
 * its lines laid out; this order matters, as each step uses the result of the one before.
 * References keep what was last seen, so a deleted object leaves the geometry where it was. The
 * functions at the end offer the same by tag.
 */
#include "host/annotation/dimension/ordinates.h"

#include "host/annotation/dimension/dimension_layout.h"
#include "host/annotation/dimension/dimension_text.h"
#include "host/annotation/dimension/ordinate_dimension_builder.h"
#include "host/annotation/dimension/ordinate_margins.h"
#include "host/annotation/text/text_size.h"
#include "host/automation/description.h"
#include "host/display/view_dependency.h"
#include "host/geometry/directions.h"
#include "host/object_model/object_life.h"
#include "host/object_model/schema.h"
#include "host/part/followers.h"
#include "host/part/model_update.h"

namespace Quor::Annot {

using namespace Math;

OM_SCHEMA(OrdinateOriginDimension, OM::ModelClass);
OM_SCHEMA(OrdinateDimension, OM::ModelClass);

namespace {

// Without the work of an update when it is there already.
void MoveTo(ANNOT_annotation& annotation, const Point3& place)
{
    if (Distance(annotation.GetOrigin(), place) > EQ_ask_number_tolerance())
        annotation.SetOrigin(place);
}

// Nobody sees which way a line was drawn: it runs like the former baseline, and up when it stands across that.
Vector3 Orient(const Vector3& seen, const Vector3& former)
{
    // With the former baseline at (1, 0), a line seen as (-0.9, 0.4) is turned to (0.9, -0.4). One
    // seen as (0, -1) has no part along it, so its own y decides and it becomes (0, 1).
    const double along = Dot(seen, former);
    return (std::abs(along) > EQ_ask_number_tolerance() ? along : seen.y) < 0 ? -seen : seen;
}

// Not a way from one point to another, which the user chose.
bool IsOfOneObject(const DIRR_direction& direction) { return direction.dependence.GetParents().size() == 1; }

const Headless::Describer<OrdinateOriginDimension> s_originDescriber(
    [](const OrdinateOriginDimension& origin, Headless::Description& text) {
        text.Show("measures", ClassTypeUtils::GetClassTypeName(ordinateOriginClass));
        text.Add("reference", origin.GetAssociativity(1));
        text.Add("baseline", origin.GetBaseline());
        for (const Tag margin : origin.GetMargins(false))
            text.Show(IsHorizontalOrdinate(margin) ? "horizontal margin" : "vertical margin",
                ORD_MARGIN_ask_offset_distance(margin));
    });

}

SeenReference SeenReference::SeenAgain(const Frame& frame) const
{
    SeenReference seen = *this;
    // Once an object is lost, the record and figure stay as they were last seen, and what is laid
    // out from them keeps its place.
    if (IsLost(m_record))
        return seen;
    // The point on the object is found again before the figure is seen, as the object may have
    // changed shape since.
    if (m_record.assoc_object_1)
        seen.m_record.point = m_anchor.FindPoint(m_record);
    // When nothing can be seen in this frame the former figure is kept, so there is still a place
    // to measure from.
    if (const Figure figure = See(seen.m_record, frame); figure.kind != Figure::none)
        seen.m_figure = figure;
    return seen;
}

SeenReference SeenReference::Scaled(const Displacement& scaling) const
{
    SeenReference scaled = *this;
    scaled.m_record = Annot::Scaled(m_record, scaling);
    scaled.m_figure = Annot::Scaled(m_figure, scaling);
    return scaled;
}

void SeenReference::AddFollower(RM_entity& follower) const
{
    // A measurand of this one record serves to reach the objects it names. The follower is
    // changed, not the reference.
    Measurand { .references = { m_record } }.VisitObjects([&](Tag object) {
        if (auto* entity = OM::TagToTypedPointer<RM_entity>(object))
            follower.Follow(*entity);
    });
}

// Origin

ANNOT_associativity_s OrdinateOriginDimension::GetAssociativity(int n) const
{
    // An origin has a single reference; other numbers give an unset one.
    return n == 1 ? m_reference->GetRecord() : ANNOT_associativity_s();
}

std::vector<BaseDimension::RetainedItem> OrdinateOriginDimension::GetRetainedItems() const
{
    // A lost reference is reported alone, in place of what the base class would list.
    return IsLost(GetAssociativity(1)) ? std::vector { retainedFirstReference } : Base::GetRetainedItems();
}

bool OrdinateOriginDimension::HasLostAttachment() const
{
    return Base::HasLostAttachment() || IsLost(GetAssociativity(1));
}

std::vector<Headless::Shape> OrdinateOriginDimension::GetOutline() const
{
    return { { .kind = Headless::ShapeKind::Point, .centre = GetOrigin() } };
}

void OrdinateOriginDimension::TakeContentOf(const ANNOT_annotation& source)
{
    const auto& origin = static_cast<const OrdinateOriginDimension&>(source);
    // Content that is alike is not taken over, which spares the following and the logged update
    // below. The direction's tag is compared separately, since MeasuresLike looks at the baseline
    // that came of it.
    if (MeasuresLike(origin) && m_direction == origin.m_direction.Get())
        return;
    m_reference = origin.m_reference.Get();
    m_reference->AddFollower(*this);
    m_baseline = origin.GetBaseline();
    SetBaselineDirection(origin.m_direction);
}

void OrdinateOriginDimension::ScaleReferences(const Displacement& scaling)
{
    m_reference = m_reference->Scaled(scaling);
}

bool OrdinateOriginDimension::MeasuresLike(const OrdinateOriginDimension& other) const
{
    // Baselines may differ by rounding, and the axes count too, because the same reference seen in
    // another plane measures differently.
    return GetAssociativity(1) == other.GetAssociativity(1)
        && Length(GetBaseline() - other.GetBaseline()) <= EQ_ask_number_tolerance()
        && AreAlike(GetFrame().axes, other.GetFrame().axes);
}

void OrdinateOriginDimension::SetAssociativity(const ANNOT_associativity_s& reference)
{
    m_reference = SeenReference(reference);
    m_reference->AddFollower(*this);
    UpdateExtent();
    UPDATE_log_entity_to_update(GetTag());
}

void OrdinateOriginDimension::SetBaselineDirection(Tag direction)
{
    m_direction = direction;
    m_baseline = Vector3 { 1, 0, 0 };
    // The origin follows the direction object, so that a change there brings it to LayOut again.
    // With no direction the baseline stays the x axis of the plane.
    if (auto* entity = OM::TagToTypedPointer<RM_entity>(direction))
        Follow(*entity);
    UpdateExtent();
    UPDATE_log_entity_to_update(GetTag());
}

void OrdinateOriginDimension::LayOut(GrowingBox&)
{
    // An origin that has no reference yet has no place to go to and shows nothing.
    if (!GetAssociativity(1).IsSet())
        return;
    // Seen before the rest, since the place of the symbol below comes from this figure.
    m_reference = m_reference->SeenAgain(GetFrame());
    if (const auto* direction = OM::TagToTypedPointer<DIRR_direction>(m_direction)) {
        // A direction that has no length in this plane, such as one seen end-on, leaves the former
        // baseline in force.
        const Vector3 seen = UnitOr(SeeDirection(m_direction, GetAssociativity(1).view, GetFrame()), m_baseline);
        // A way between two points keeps its sense even when it turns against the former baseline.
        // The direction of one object has no sense of its own and is oriented.
        m_baseline = IsOfOneObject(*direction) ? Orient(seen, m_baseline) : seen;
    }
    MoveTo(*this, FromPlane(GetFigure().place));

    const bool showsZero = AskSetting<int>(*this, "OriginSymbol") == zeroAtOrigin;
    const TEXT_lines_s text = SurroundValue(showsZero ? "0" : "", GetAppendedText());
    SetShownText(text, MeasureText(text, GetLettering(), GetOwningPart()));
}

Point2 OrdinateOriginDimension::ToOrdinates(const Point3& inPlane) const
{
    const Vector3 way = inPlane - GetFigure().place;
    // The first number runs along the baseline, the second to its left. With the baseline at (0,
    // 1), a point that lies (3, 4) from the origin has the ordinates (4, -3).
    return { Dot(way, m_baseline.Get()), Dot(way, Left(m_baseline)) };
}

Vector3 OrdinateOriginDimension::FromPlane(const Vector3& direction) const
{
    // The orientation turns space into the plane; for a rotation the transpose is the inverse, so
    // this leads back.
    return Transposed(GetOrientation()) * direction;
}

std::vector<Tag> OrdinateOriginDimension::GetMargins(bool inferred) const
{
    return FindFollowers<OrdinateMargin>(*this, [=](const auto& margin) { return margin.IsInferred() == inferred; });
}

std::vector<Tag> OrdinateOriginDimension::GetDimensions() const
{
    return FindFollowers<OrdinateDimension>(*this,
        [this](const auto& dimension) { return dimension.GetOrdinateOrigin() == this && dimension.GetSubject(); });
}

// Finds texts that overlap a neighbour of the same direction and gives the side to which one of
// the two should give way: 1 towards higher ordinates, -1 towards lower ones.
std::map<Tag, int> OrdinateOriginDimension::FindCrowdedDimensions() const
{
    struct Text {
        bool isHorizontal;
        double ordinate, level, size;
        Tag dimension;
    };
    std::vector<Text> texts;
    for (const Tag tag : GetDimensions()) {
        const auto& dimension = *OM::TagToTypedPointer<OrdinateDimension>(tag);
        // The extent that counts is the one along the measuring direction: the width for
        // horizontal ordinates, the height for vertical ones.
        const double size = IsHorizontalOrdinate(tag) ? dimension.GetBoxWidth() : dimension.GetBoxHeight();
        texts.push_back({ IsHorizontalOrdinate(tag), dimension.GetOrdinate(), dimension.GetLevel(),
            size * dimension.GetScale(), tag });
    }
    // Sorting by direction and then by ordinate puts possible neighbours side by side, and lets
    // the search below stop at the first text that is out of reach.
    std::ranges::stable_sort(texts, {}, [](const Text& text) { return std::pair(text.isHorizontal, text.ordinate); });

    std::map<Tag, int> sides;
    for (auto low = texts.begin(); low != texts.end(); ++low) {
        const auto isBeyond = [&](const Text& high) {
            return high.isHorizontal != low->isHorizontal || high.ordinate - low->ordinate >= low->size;
        };
        // Texts within reach but at another level are passed over. The search ends at the first
        // that clashes or at the first beyond, and the test after it tells which it was.
        const auto high = std::find_if(low + 1, texts.end(),
            [&](const Text& next) { return isBeyond(next) || std::abs(next.level - low->level) < low->size; });
        // Of two texts the one with the greater tag gives way. With sizes of 5 at ordinates 10 and
        // 12, that is the one at 12 with side 1, or the one at 10 with side -1. Inserting doesn't
        // replace, so a text that clashes twice keeps the side found first.
        if (high != texts.end() && !isBeyond(*high))
            sides.insert(
                high->dimension > low->dimension ? std::pair(high->dimension, 1) : std::pair(low->dimension, -1));
    }
    return sides;
}

void OrdinateOriginDimension::cascade_destroy()
{
    // The list is copied because deleting margins may change it during the walk. The dimensions
    // that follow the origin are not deleted here.
    for (const Tag follower : std::vector(GetFollowers()))
        OM_delete_object(OM::TagToTypedPointer<OrdinateMargin>(follower));
    Base::cascade_destroy();
}

// Dimension

OrdinateOriginDimension* OrdinateDimension::GetOrdinateOrigin() const
{
    return OM::TagToTypedPointer<OrdinateOriginDimension>(GetDefinition().measurand.ordinateOrigin);
}

OrdinateMargin* OrdinateDimension::GetMargin() const { return OM::TagToTypedPointer<OrdinateMargin>(m_margin); }

void OrdinateDimension::SetMargin(OrdinateMargin& margin)
{
    // Not just a shortcut: leaving an inferred margin on which this dimension stands alone would
    // delete the very margin that is to be set.
    if (&margin == GetMargin())
        return;
    // Must come before the new tag is stored, as it finds the former margin through the old one.
    LeaveMargin();
    m_margin = margin.GetTag();
    // The present position counts as settled. Otherwise StandOnMargin could take an earlier move
    // for a new one and pull the new margin, if inferred, to the text.
    m_settledOrigin = GetOrigin();
    Follow(margin);
    UpdateExtent();
}

void OrdinateDimension::InferMargin(const Point3& place)
{
    const OrdinateOriginDimension* origin = GetOrdinateOrigin();
    if (origin && origin->GetOwningPart() != GetOwningPart())
        return;  // That of a linked copy has margins for the dimensions of its own part
    // Without an origin no margin is created, and the null tag then leaves the present margin as
    // it is.
    DIM_ORD_set_margin(
        GetTag(), ORD_MARGIN_create_inferred_margin(OM_ask_object_tag(origin), GetEntitySubtype(), place));
}

void OrdinateDimension::LeaveMargin()
{
    // The dimension still carries the margin at this point, so it is left out when asking whether
    // others do.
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
    // Number 1 is left to the base class, the origin takes number 2, and the margin has a number
    // of its own.
    switch (n) {
    case 2: return { .assoc_object_1 = GetDefinition().measurand.ordinateOrigin };
    case marginAssociativity: return { .assoc_object_1 = OM_ask_object_tag(GetMargin()) };
    default: return Base::GetAssociativity(n);
    }
}

ANNOT_associativity_s OrdinateDimension::GetTerminator(int n) const
{
    // The terminators run from the origin's point to the dimension's own, so the dimension's first
    // reference is the second terminator here.
    if (n == 1 && GetOrdinateOrigin())
        return GetOrdinateOrigin()->GetAssociativity(1);
    return n == 2 ? GetAssociativity(1) : ANNOT_associativity_s();
}

void OrdinateDimension::ScaleReferences(const Displacement& scaling)
{
    Base::ScaleReferences(scaling);
    // Scaled along with the references, or the stored position would be in the old units and
    // StandOnMargin would see a move that nobody made.
    m_settledOrigin = scaling(m_settledOrigin);
}

void OrdinateDimension::LayOut(GrowingBox& lines)
{
    FollowReferences();
    StandOnMargin();
    Base::LayOut(lines);
}

// A preview doesn't take a margin away from the dimensions that stand on it already. Without a margin the dimension
// keeps its level, and still follows its point.
void OrdinateDimension::StandOnMargin()
{
    OrdinateMargin* margin = GetMargin();
    const OrdinateOriginDimension* origin = GetOrdinateOrigin();
    if (!origin || !GetSubject())
        return;
    // The text has been moved if it is no longer where the last layout settled it. Both places are
    // compared in the plane, so a difference in depth doesn't count.
    const bool wasMoved = Distance(ToPlane(GetOrigin()), ToPlane(m_settledOrigin)) > EQ_ask_number_tolerance();
    // An inferred margin goes along with a moved text, and with it the other dimensions it
    // carries. A defined margin stays, and the text is brought back onto it below.
    if (wasMoved && margin && margin->IsInferred() && (IsJournalled() || !margin->CarriesOtherThan(GetTag())))
        margin->MoveTo(ToPlane(GetOrigin()));

    const Vector3 measuring = IsHorizontalOrdinate(GetTag()) ? origin->GetBaseline() : Left(origin->GetBaseline());
    // Without a margin, a line through the text along the measuring direction takes its place,
    // which is how the level is kept.
    const MarginData line = margin ? margin->GetData() : MarginData { ToPlane(GetOrigin()), measuring, 0 };
    // How far the text must lie from the line's location, counted in the measuring direction, to
    // face its point, with the jog added.
    const double way = Dot(GetSubject()->First().place - line.location, measuring) + GetJogWidth();
    // The line may slant, so the way is stretched: 40 to go at a slope of 0.8 means 50 along the
    // line. A line across the measuring direction would never get there, and the text stays.
    if (const double slope = Dot(line.direction, measuring); std::abs(slope) > EQ_ask_number_tolerance())
        MoveTo(*this, FromPlane(line.location + line.direction * (way / slope)));
    m_settledOrigin = GetOrigin();
}

double OrdinateDimension::GetOrdinate() const
{
    // Needs both an origin and a subject. The result is a signed distance in the plane, not
    // divided by the scale of the subject.
    const Point2 ordinates = GetOrdinateOrigin()->ToOrdinates(GetSubject()->First().place);
    return IsHorizontalOrdinate(GetTag()) ? ordinates.x : ordinates.y;
}

double OrdinateDimension::GetLevel() const
{
    // The other coordinate than that of GetOrdinate, taken from the text instead of the point.
    const Point2 ordinates = GetOrdinateOrigin()->ToOrdinates(ToPlane(GetOrigin()));
    return IsHorizontalOrdinate(GetTag()) ? ordinates.y : ordinates.x;
}

// An aligned text runs along the extension line, to be read from below or from the chosen side.
double OrdinateDimension::GetAngle() const
{
    using Style = OrdinateStyleBuilder;
    if (!GetSubject() || !GetSubject()->baseline
        || AskSetting<int>(*this, "OrdinateTextOrientation") != Style::alignedText)
        return Base::GetAngle();
    // The extension line stands across the measuring direction, so a horizontal ordinate takes the
    // direction left of the baseline.
    Vector3 along = IsHorizontalOrdinate(GetTag()) ? Left(*GetSubject()->baseline) : *GetSubject()->baseline;
    const int side = AskSetting<int>(*this, "OrdinateTextSide");
    const bool isUpright = std::abs(along.x) <= EQ_ask_number_tolerance();
    const bool isSteep = std::abs(along.y) > std::abs(along.x);
    // An upright line has no left or right to go by, so its rise decides. A steep one goes by its
    // rise only when a side has been chosen.
    const bool goesByRise = isUpright || (isSteep && side != Style::inferredSide);
    // An upright text read from the left runs down, at -90 degrees, and otherwise up, at 90. In
    // the other cases the text is turned so that it doesn't run to the left: (-0.6, 0.8) becomes
    // (0.6, -0.8).
    if (goesByRise ? (along.y < 0) != (side == Style::readFromLeft) : along.x < 0)
        along = -along;
    return std::atan2(along.y, along.x);
}

// Jogs

DoglegCreation OrdinateDimension::InferDoglegCreation() const
{
    const auto ofStyle = AskSetting<DoglegCreation>(*this, "DoglegCreation");
    if (ofStyle != inferredJog || !GetOrdinateOrigin())
        return ofStyle;
    // An inferred jog depends on the neighbours, so the answer can change when another dimension
    // of the same origin is added or moved.
    return GetOrdinateOrigin()->FindCrowdedDimensions().contains(GetTag()) ? withJog : withoutJog;
}

void OrdinateDimension::SettleJog(int side)
{
    m_jogSide = side;
    UPDATE_log_entity_to_update(GetTag());
}

void OrdinateDimension::TakeContentOf(const ANNOT_annotation& source)
{
    // A source whose side isn't settled leaves this one's side alone, and an equal side causes no
    // update.
    if (const std::optional<int>& side = static_cast<const OrdinateDimension&>(source).m_jogSide.Get();
        side && side != m_jogSide.Get())
        SettleJog(*side);
}

// From its point to its text, along the direction in which it measures.
double OrdinateDimension::GetJogWidth() const
{
    const auto creation = AskSetting<DoglegCreation>(*this, "DoglegCreation");
    if (creation == withoutJog)
        return 0;
    const int side = m_jogSide->value_or(0);
    // With an offset of 8 and a scale of 2, a settled side of -1 gives -16. While no side is
    // settled, a style that demands a jog gives 16 and an inferred one 0.
    return AskSetting<double>(*this, "DoglegOffset") * GetScale() * (side == 0 && creation == withJog ? 1 : side);
}

}

namespace Quor {

using namespace Annot;

bool DIM_ORD_is_ordinate_dim(Tag object) { return OM::TagToTypedPointer<OrdinateDimension>(object); }

OrdinatePreferences ANN_ask_object_ordinate_preferences(Tag annotation)
{
    const auto* styled = OM::TagToTypedPointer<ANNOT_annotation>(annotation);
    if (!styled)
        return {};
    // The values go in by position, so their order must match the fields of the structure.
    return { AskSetting<OrdinateDirection>(*styled, "PositiveDirection"), AskSetting<double>(*styled, "DoglegAngle"),
        AskSetting<int>(*styled, "ArrowDisplay") != 0, AskSetting<bool>(*styled, "ClipDimensionLine") };
}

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
    // Does nothing unless both tags lead to the right kind of object; InferMargin relies on this
    // when no margin could be made.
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
    // Inferred margins are left out here and have their own question below.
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

}
