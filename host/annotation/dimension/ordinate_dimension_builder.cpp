/*
 * Makes and edits ordinate dimensions, which give distances from a shared origin in one direction,
 * horizontal or vertical. PlaceOrigin finds, makes or moves the origin; once it is in use, it
 * supplies the frame, view and plane of its dimensions. Picks become references, are checked
 * against that origin, and are written as a preview pair by AfterWrite or as a whole series by
 * CommitMany. In between, m_making decides which direction the builder's data describe. The static
 * editors of the origin only change stored data and log the object, so a model update has to
 * follow them.
 */
#include "host/annotation/dimension/ordinate_dimension_builder.h"

#include <set>

#include "host/annotation/core/associativity.h"
#include "host/annotation/core/origin_builder.h"
#include "host/annotation/core/spline_arcs.h"
#include "host/annotation/core/style_builder.h"
#include "host/annotation/dimension/dimension_text.h"
#include "host/annotation/leader/leader_builder.h"
#include "host/automation/builder_copy.h"
#include "host/display/view_dependency.h"
#include "host/display/views.h"
#include "host/drawing/broken_views.h"
#include "host/geometry/seen_arcs.h"
#include "host/object_model/schema.h"
#include "host/part/lengths.h"
#include "host/part/model_update.h"
#include "host/pmi/design_in_context.h"
#include "host/selection/snapping.h"

namespace Quor::Annot {

using namespace Math;

OM_SCHEMA(OrdinateStyleBuilder, OM::ModelClass);
OM_SCHEMA(OrdinateOriginBuilder, OM::ModelClass);
OM_SCHEMA(OrdinateBaselineBuilder, OM::ModelClass);
OM_SCHEMA(BaseOrdinateDimensionBuilder, OM::ModelClass);
OM_SCHEMA(OrdinateDimensionBuilder, OM::ModelClass);

namespace {

const DimensionCreators<OrdinateDimensionBuilder, BaseOrdinateDimensionBuilder> s_creators("OrdinateDimensionBuilder");

// Works on a copy of the dimension's data and hands it back whole, so the change takes effect only
// through SetData. The object is then logged, but the update itself is left to the caller, which
// lets several changes share one. A tag that is no dimension is passed over.
template <class Change> void ChangeData(Tag dimension, Change change)
{
    auto* changed = OM::TagToTypedPointer<BaseDimension>(dimension);
    if (!changed)
        return;
    GlueBuilderData data = changed->GetData();
    change(data);
    changed->SetData(data);
    UPDATE_log_entity_to_update(dimension);
}

void ChangeSetting(Tag dimension, const char* name, int value)
{
    const auto* changed = OM::TagToTypedPointer<BaseDimension>(dimension);
    // An equal value ends here, so a dimension that already has the setting is neither rewritten
    // nor logged.
    if (!changed || AskSetting<int>(*changed, name) == value)
        return;
    ChangeData(dimension, [=](GlueBuilderData& own) {
        // The style is held by a shared pointer, and CreateOrigin and EditStyle hand the same one
        // on to other objects. Setting the value in place would change those too, so the dimension
        // gets a copy of its own.
        auto style = std::make_shared<ANN_GBL_all_annotation_prefs_t>(*own.style);
        style->values.Set(name, value);
        own.style = std::move(style);
    });
}

// Distances from an origin in one direction, each once.
class Ordinates {
public:
    // Starts with the ordinates of this direction that the origin already has, so that a new
    // series does not repeat them. The origin is kept by reference and must outlive this object.
    Ordinates(const OrdinateOriginDimension& origin, bool horizontal) : m_origin(origin), m_horizontal(horizontal)
    {
        for (const Tag tag : origin.GetDimensions())
            if (IsHorizontalOrdinate(tag) == horizontal)
                Add(OM::TagToTypedPointer<OrdinateDimension>(tag)->GetOrdinate());
    }

    // False when it is there already.
    bool Add(const Point3& place)
    {
        const Point2 ordinates = m_origin.ToOrdinates(place);
        // A horizontal dimension measures along x and a vertical one along y, so two points above
        // each other are one and the same horizontal ordinate.
        return Add(m_horizontal ? ordinates.x : ordinates.y);
    }

private:
    bool Add(double value)
    {
        // The search starts at the lowest value that would still count as equal, so one look at
        // the next entry is enough. With a tolerance of 0.01 and 10 in the set, 10.005 looks from
        // 9.995, finds 10, which is not above 10.015, and is refused; 10.02 looks from 10.01,
        // finds nothing near and goes in.
        const double tolerance = m_origin.GetFigure().shortestOnSheet;
        const auto next = m_values.lower_bound(value - tolerance);
        return (next == m_values.end() || *next > value + tolerance) && m_values.insert(value).second;
    }

    const OrdinateOriginDimension& m_origin;
    const bool m_horizontal;
    std::set<double> m_values;
};

// None for what lies on the sheet or in the model. The stretches of a broken view count as one view.
Tag FindMemberView(const ANNOT_associativity_s& reference)
{
    // The view that the object is attached to comes first, and the view of the reference serves
    // only when there is none. Taking the master lets a dimension lead from one stretch of a
    // broken view to another, which CanAttach would otherwise refuse as two views.
    Tag view = NULL_TAG;
    if (!AssociativityUtils::IsAnnotationAssocToMemberView(reference.assoc_object_1, view))
        view = reference.view;
    return VIEW_is_drafting_member(view) ? Drawing::BrokenView::AskMaster(view) : NULL_TAG;
}

// Of a whole spline that the view shows as an arc, the centre is meant, as it is of any arc.
SELECT_OBJECT_pick_s FindMeasured(const SELECT_OBJECT_pick_s& picked)
{
    // The pick is mapped to the work part first, since the tests below look at its object and
    // view. Only a pick of the whole object is turned into a centre; one that already means an end
    // or another point keeps its meaning. The radius is needed just for the call.
    SELECT_OBJECT_pick_s pick = PMI::IPMIDesignInContextManager::MapPickToWorkPart(picked);
    if (pick.snapType == JA_snap_object && ANN_SPLARC_ask_curve_type(pick.object) == ANN_SPLARC_possible_arc
        && ANN_SPLARC_is_object_a_valid_arc(pick.object, pick.view)) {
        double radius = 0;
        CONSTRAINT_calc_proj_arc_center_radius(
            pick.object, ANN_ask_arc_projection_matrix(pick.view), pick.point, radius);
        pick.snapType = JA_snap_centre;
    }
    return pick;
}

// The list must not be empty, since the minimum of an empty range is undefined; CreateMany raises
// an error before it gets that far. Of margins equally near, the first in the list wins.
Tag FindNearestMargin(const std::vector<Tag>& margins, const Point3& place)
{
    return std::ranges::min(margins, {}, [&](Tag margin) {
        const MarginData line = ORD_MARGIN_ask_margin_data(margin);
        return std::abs(Turn(line.direction, place - line.location));
    });
}

// These are the two settings that the constructor below fills by the work units. The angle and the
// counts are no lengths and stay out.
const Headless::LengthProperties s_lengths(&OrdinateStyleBuilder::ThisClassId, { "DoglegOffset", "MarginSpacing" });

}

OrdinateStyleBuilder::OrdinateStyleBuilder()
{
    m_DoglegAngle = 60;
    m_DoglegOffset = Headless::ByWorkUnits(5, 0.2);
    m_ArrowDisplay = 1;
    m_MarginSpacing = Headless::ByWorkUnits(10, 0.4);
    m_MarginCount = 1;
}

void OrdinateOriginBuilder::EditSymbol(Tag origin, int symbol) { ChangeSetting(origin, "OriginSymbol", symbol); }

void OrdinateOriginBuilder::EditPositiveDirection(Tag origin, int direction)
{
    ChangeSetting(origin, "PositiveDirection", direction);
    // The dimensions are visited even when the origin has the direction already, so one that
    // differs is brought into line. Those that agree are left untouched by ChangeSetting.
    if (const auto* changed = OM::TagToTypedPointer<OrdinateOriginDimension>(origin))
        for (const Tag dimension : changed->GetDimensions())
            ChangeSetting(dimension, "PositiveDirection", direction);
}

void OrdinateOriginBuilder::EditStyle(Tag origin, const GlueBuilderData& data)
{
    ChangeData(origin, [&](GlueBuilderData& own) { own.style = data.style; });
}

void OrdinateOriginBuilder::ApplyAnnotationPlaneToOrdinateOrigin(Tag origin, Tag plane, int planeMethod)
{
    // One change serves the origin and its dimensions, because CompleteData takes the plane of a
    // dimension from its origin and the two must not drift apart.
    const auto lieInPlane = [=](GlueBuilderData& own) {
        own.plane = plane;
        own.planeMethod = planeMethod;
    };
    ChangeData(origin, lieInPlane);
    if (const auto* changed = OM::TagToTypedPointer<OrdinateOriginDimension>(origin))
        for (const Tag dimension : changed->GetDimensions())
            ChangeData(dimension, lieInPlane);
}

void OrdinateBaselineBuilder::ApplyDirection()
{
    if (OrdinateOriginDimension* origin = GetOriginInUse())
        origin->SetBaselineDirection(m_Direction);
    UPDATE_do_update_no_message();
}

// As long as this lives, the builder's data is that of its dimension of one direction.
class BaseOrdinateDimensionBuilder::MakingOf {
public:
    MakingOf(BaseOrdinateDimensionBuilder& builder, bool horizontal) : m_builder(builder)
    {
        // From here ChooseVariant answers with this direction, whatever the baseline has active.
        builder.m_making = horizontal ? horizontalOrdinateClass : verticalOrdinateClass;
    }
    // Goes back to the inferred class, not to the value before. Two of these must therefore not be
    // nested, nor one be used while an existing dimension is edited, whose class ReadDefinition
    // keeps in the same field.
    ~MakingOf() { m_builder.m_making = inferredClass; }

private:
    BaseOrdinateDimensionBuilder& m_builder;
};

BaseOrdinateDimensionBuilder::BaseOrdinateDimensionBuilder()
{
    m_OrdinateOrigin = OM::NewObject<OrdinateOriginBuilder>();
    m_Baseline = OM::NewObject<OrdinateBaselineBuilder>();
    m_SecondAssociativities = OM::NewObject<SELECT_OBJECT>();
    m_AutoAssociativities = OM::NewObject<SELECT_OBJECT_LIST>();
    // GetOrdinateStyle looks this family up, so it has to be added before anything asks for the
    // ordinate settings.
    m_Style->AddFamily<OrdinateStyleBuilder>();
}

OrdinateStyleBuilder* BaseOrdinateDimensionBuilder::GetOrdinateStyle() const
{
    return m_Style->GetFamily<OrdinateStyleBuilder>();
}

SELECT_OBJECT* BaseOrdinateDimensionBuilder::GetNthAssociativityObject(int n) const
{
    // Only the measured point has a selection of this kind. The origin comes in through m_Baseline
    // and CompleteMeasurand, so every other index gives null.
    return n == 0 ? GetSecondAssociativities() : nullptr;
}

void BaseOrdinateDimensionBuilder::ReconfigureManagedAssociativitiesFromType()
{
    // Goes by the type as it is now, so the new type must be set before this is called.
    if (m_Type == multipleDimensions)
        m_SecondAssociativities->SetPickedObject(NULL_TAG);
    else
        m_AutoAssociativities->Clear();
}

void BaseOrdinateDimensionBuilder::ReadDefinition(const DimensionDefinition& definition)
{
    m_Type = singleDimension;
    // An edited dimension keeps its direction: with this set, ChooseVariant ignores which
    // directions are active, and AfterWrite makes no secondary one.
    m_making = GetDimension()->GetClassType();
    m_secondary = NULL_TAG;
    m_Baseline->SetOriginInUse(definition.measurand.ordinateOrigin);
    const OrdinateOriginDimension* origin = m_Baseline->GetOriginInUse();
    // An origin in another part, as a linked copy has, is not taken as the dimension's own.
    // PlaceOrigin then does not move it, but joins or makes one in this part.
    const bool isOwn = origin && origin->GetOwningPart() == GetDimension()->GetOwningPart();
    m_ownOrigin = isOwn ? origin->GetTag() : NULL_TAG;
    m_Baseline->SetDirection(origin ? origin->GetBaselineDirection() : NULL_TAG);
    m_OrdinateOrigin->SetPick(origin ? MapAssociativityToPick(origin->GetAssociativity(1)) : SELECT_OBJECT_pick_s());
    if (origin)
        GetOrdinateStyle()->SetOriginSymbol(AskSetting<int>(*origin, "OriginSymbol"));
}

// What it measures

// Dimensions lie where their origin lies.
Frame BaseOrdinateDimensionBuilder::AskFrame() const
{
    if (const OrdinateOriginDimension* origin = m_Baseline->GetOriginInUse())
        return origin->GetFrame();
    const DimensionGlueBuilderData data = GetGlueBuilderDataNoStyle();
    return { data.view, data.planeMatrix, !IsPmi() };
}

bool BaseOrdinateDimensionBuilder::CanAttach(
    const ANNOT_associativity_s& candidate, const ANNOT_associativity_s& other) const
{
    // Views are compared only when both references have one, so something on the sheet or in the
    // model goes with any view. Two different member views are refused, as is a dimension as the
    // object, and whatever has no figure in the frame.
    const Tag view = FindMemberView(candidate), otherView = FindMemberView(other);
    return (!view || !otherView || view == otherView) && !DIM_is_dimension(candidate.assoc_object_1)
        && See(candidate, AskFrame()).kind != Figure::none;
}

bool BaseOrdinateDimensionBuilder::IsMeasurementValid(const ANNOT_associativity_s& associativity) const
{
    const OrdinateOriginDimension* origin = m_Baseline->GetOriginInUse();
    if (origin && origin->GetOwningPart() != GetPartOfAnnotation())
        return false;  // A copy from there needs an origin here first
    return CanAttach(associativity, origin ? origin->GetAssociativity(1) : ANNOT_associativity_s());
}

// The origin of a dimension that exists stays with it.
bool BaseOrdinateDimensionBuilder::IsPlaceForOrigin(const ANNOT_associativity_s& associativity) const
{
    // This is the check of IsMeasurementValid from the other end: the place is held against what
    // the edited dimension measures, so its origin can't go to another member view. A new
    // dimension puts no such limit on the place.
    return CanAttach(associativity, AskObject() ? GetDimension()->GetAssociativity(1) : ANNOT_associativity_s());
}

std::optional<bool> BaseOrdinateDimensionBuilder::JudgeCandidate(const DimensionGlueBuilderData& data, int index) const
{
    return IsMeasurementValid(data.GetNthAssociativity(index));
}

// Many lie in one plane.
Reading BaseOrdinateDimensionBuilder::ReadIn(const DimensionGlueBuilderData& data) const
{
    if (m_Type == singleDimension)
        return Base::ReadIn(data);
    // Begins with the best reading and lets each pick only make it worse, which relies on a poorer
    // fit having the lower value. Fit and error are taken separately, so they may come from
    // different picks: errors of 0.1 and 0.3 give 0.3, whichever pick has the lower fit.
    Reading worst { PlaneFit::trueSize };
    DimensionGlueBuilderData one = data;
    for (const SELECT_OBJECT_pick_s& pick : m_AutoAssociativities->GetPicks()) {
        one.measurand.references[0] = MapPickToAssociativity(FindMeasured(pick));
        const Reading reading = Base::ReadIn(one);
        worst = { std::min(worst.fit, reading.fit), std::max(worst.error, reading.error) };
    }
    return worst;
}

ClassType BaseOrdinateDimensionBuilder::ChooseVariant(ClassType) const
{
    // A set class wins. Otherwise horizontal goes first, so with both directions active the
    // preview object is the horizontal one and the vertical is left to WriteSecondary.
    if (m_making)
        return m_making;
    return m_Baseline->IsActive(true) ? horizontalOrdinateClass : verticalOrdinateClass;
}

void BaseOrdinateDimensionBuilder::CompleteMeasurand(Measurand& measurand) const
{
    measurand.ordinateOrigin = OM_ask_object_tag(m_Baseline->GetOriginInUse());
}

void BaseOrdinateDimensionBuilder::CompleteData(GlueBuilderData& data) const
{
    Base::CompleteData(data);
    // How the user came to the dimension is no part of it.
    data.values = std::make_shared<BuilderCopy>(*this,
        std::initializer_list<const OM::Object*> { m_Origin, m_Leader, m_Style, m_OrdinateOrigin, m_Baseline,
            m_SecondAssociativities, m_AutoAssociativities });
    const OrdinateOriginDimension* origin = m_Baseline->GetOriginInUse();
    if (origin && origin->GetOwningPart() == GetPartOfAnnotation()) {  // That of a linked copy lies elsewhere
        data.view = ES_VDG_ask_first_view(origin->GetTag());
        data.plane = origin->GetPlane();
    }
    // In a series the measured object joins the associated objects by itself, unless the user has
    // chosen those explicitly. The count keeps it from being listed twice.
    const Tag measured = m_SecondAssociativities->GetPick().object;
    if (m_Type == multipleDimensions && measured && m_AssociatedObjects && !m_AssociatedObjects->GetExplicitlySelected()
        && !std::ranges::count(data.associatedObjects, measured))
        data.associatedObjects.push_back(measured);
}

// Origin

void BaseOrdinateDimensionBuilder::PlaceOrigin()
{
    m_OrdinateOrigin->SetPick(PMI::IPMIDesignInContextManager::MapPickToWorkPart(m_OrdinateOrigin->GetPick()));
    ANNOT_associativity_s reference;
    InitAssociativityFromBuilder(m_OrdinateOrigin, reference);
    auto* origin = OM::TagToTypedPointer<OrdinateOriginDimension>(m_ownOrigin);
    // Only an edited dimension without an origin of its own in this part looks for one to join. It
    // returns before anything is moved, since other dimensions may measure from the origin it
    // joins.
    if (OrdinateOriginDimension* joined = AskObject() && !origin ? FindOriginAt(reference) : nullptr)
        return m_Baseline->SetOriginInUse(joined->GetTag());
    // The origin made earlier with this builder is used again, so placing it repeatedly moves one
    // origin and does not leave a new one behind each time.
    if (!origin)
        origin = OM::TagToTypedPointer<OrdinateOriginDimension>(m_OrdinateOrigin->GetNewOrdinateOriginDimension());
    if (!origin) {
        origin = CreateOrigin();
        m_OrdinateOrigin->SetNewOrdinateOriginDimension(origin->GetTag());
        // An edited dimension takes the new origin at once. For a new dimension it is only
        // remembered in the origin builder, and putting it in use is up to the caller.
        if (AskObject())
            m_Baseline->SetOriginInUse(origin->GetTag());
    }
    if (GetDisplacement())
        GoOverToOwnPart();
    origin->SetAssociativity(reference);
    if (IsPmi())
        ChangeData(origin->GetTag(), [&](GlueBuilderData& data) {
            // The list is replaced, not extended, so that objects of the former place don't stay
            // associated. A reference may have just one object, hence the removal of null tags.
            data.associatedObjects = { reference.assoc_object_1, reference.assoc_object_2 };
            std::erase(data.associatedObjects, NULL_TAG);
        });
    UPDATE_do_update_no_message();
}

// Another one than the new one, in the same plane.
OrdinateOriginDimension* BaseOrdinateDimensionBuilder::FindOriginAt(const ANNOT_associativity_s& reference) const
{
    const Frame frame = AskFrame();
    // The same object is not enough for a match, as one object can offer several points, such as
    // both ends of a line. The places are therefore compared as seen in the frame, along with view
    // and axes.
    const Figure figure = See(reference, frame);
    for (OrdinateOriginDimension* origin : OM::AskObjectsOfPart<OrdinateOriginDimension>(GetPartOfAnnotation()))
        if (origin->GetTag() != m_OrdinateOrigin->GetNewOrdinateOriginDimension() && !origin->IsRetained()
            && origin->GetAssociativity(1).assoc_object_1 == reference.assoc_object_1
            && origin->GetFrame().view == frame.view && AreAlike(origin->GetFrame().axes, frame.axes)
            && Coincide(origin->GetFigure().place, figure.place))
            return origin;
    return nullptr;
}

// It has the style and the plane of its dimensions, but no builder of its own.
OrdinateOriginDimension* BaseOrdinateDimensionBuilder::CreateOrigin()
{
    GlueBuilderData data { .kind = { OrdinateOriginDimension::ThisClassId, RM_dimension, ordinateOriginSubtype },
        .isPmi = IsPmi() };
    m_Origin->WriteTo(data);
    // Has to follow WriteTo, so that no definition written there for the dimension's own position
    // stays with the origin.
    data.originDefinition = {};
    data.keepsAssociatedObjects = IsPmi();
    // The style is shared with the builder's data, not copied; ChangeSetting makes the copy when
    // one of them changes. The origin has no reference yet, which PlaceOrigin gives it next.
    data.style = GetGlueBuilderData().style;
    data.texts = std::make_shared<std::vector<TEXT_lines_s>>();

    auto* origin = OM::NewObject<OrdinateOriginDimension>();
    origin->SetOwningPart(GetPartOfAnnotation());
    origin->SetData(data);
    if (IsPmi())
        AddToPmi(*origin);
    return origin;
}

// One point

Tag BaseOrdinateDimensionBuilder::GetDimensionOfDirection(bool horizontal) const
{
    // The preview or edited dimension is asked before the secondary one. While a single horizontal
    // dimension is edited, asking for the vertical gives none.
    for (const Tag dimension : { OM_ask_object_tag(GetDimension()), m_secondary.Get() })
        if (dimension && IsHorizontalOrdinate(dimension) == horizontal)
            return dimension;
    return NULL_TAG;
}

void BaseOrdinateDimensionBuilder::SetInferredMarginLocation(bool horizontal, const Point3& place)
{
    auto* dimension = OM::TagToTypedPointer<OrdinateDimension>(GetDimensionOfDirection(horizontal));
    OrdinateMargin* margin = dimension ? dimension->GetMargin() : nullptr;
    // Only an inferred margin follows the place; one that was set up on its own stays. For a new
    // dimension it also stays when others stand on it, as they would move along with the preview.
    if (margin && margin->IsInferred() && (AskObject() || !margin->CarriesOtherThan(dimension->GetTag())))
        margin->MoveTo(dimension->ToPlane(place));
}

void BaseOrdinateDimensionBuilder::AfterWrite(ANNOT_annotation& annotation)
{
    Base::AfterWrite(annotation);
    // A copy that was linked from another part leaves the origin there as it is.
    if (const Tag origin = OM_ask_object_tag(m_Baseline->GetOriginInUse());
        AskObject() && PART_ask_part_of_object(origin) == GetPartOfAnnotation()) {
        OrdinateOriginBuilder::EditSymbol(origin, GetOrdinateStyle()->GetOriginSymbol());
        OrdinateOriginBuilder::EditPositiveDirection(origin, GetOrdinateStyle()->GetPositiveDirection());
    }
    // An existing dimension keeps its margin, and those of a series get theirs in CreateMany, so
    // the rest concerns only the previews of one point.
    if (AskObject() || m_Type == multipleDimensions)
        return;
    auto& dimension = static_cast<OrdinateDimension&>(annotation);
    if (!dimension.GetMargin())
        DIM_ORD_set_margin(dimension.GetTag(), GetActiveMargin(IsHorizontalOrdinate(dimension.GetTag())));
    // Reached without a margin when none is active for this direction; the dimension then gets one
    // through its own origin point.
    if (!dimension.GetMargin())
        dimension.InferMargin(dimension.GetOrigin());
    if (!m_making && m_Baseline->IsActive(true) && m_Baseline->IsActive(false))
        WriteSecondary();
}

void BaseOrdinateDimensionBuilder::WriteSecondary()
{
    // Must come before the data are collected, as they would otherwise describe the horizontal
    // dimension again. Should AfterWrite run for the secondary as well, the class set here keeps
    // it from starting yet another.
    const MakingOf vertical(*this, false);
    GlueBuilderData data = GetGlueBuilderData();
    if (const auto* secondary = OM::TagToTypedPointer<OrdinateDimension>(m_secondary)) {
        data.origin = secondary->GetOrigin();  // The builder's is that of the preview object, on its margin
        EditObjectProtected(data, m_secondary);
    } else {
        m_secondary = CreateObject(data);
    }
    UPDATE_log_entity_to_update(m_secondary);
}

int BaseOrdinateDimensionBuilder::Commit()
{
    try {
        return m_Type == singleDimension ? CommitOne() : CommitMany();
    } catch (const Error::Exception& error) {
        // Errors raised on the way, such as missing margins in CreateMany, become a return code
        // here, so callers of Commit have to check that.
        return error.askCode();
    }
}

int BaseOrdinateDimensionBuilder::CommitOne()
{
    // Asked before the commit, because afterwards there is an object in either case.
    const bool isNew = !AskObject();
    if (const int code = Base::Commit())
        return code;
    std::vector committed { AskObject()->GetTag() };
    if (auto* secondary = OM::TagToTypedPointer<OrdinateDimension>(m_secondary)) {
        secondary->SetNoJournal(false);
        committed.push_back(m_secondary);
        // The secondary preview is now a dimension in its own right. Were the tag kept, the next
        // preview would edit it instead of making a new one.
        m_secondary = NULL_TAG;
    }
    if (isNew)
        m_created = committed;
    SettleJogs(committed);
    return 0;
}

void BaseOrdinateDimensionBuilder::SettleJogs(const std::vector<Tag>& dimensions) const
{
    if (GetOrdinateStyle()->GetDoglegCreation() == withoutJog || !m_Baseline->GetOriginInUse())
        return;
    // Crowding is determined once for all dimensions of the origin, before any jog changes the
    // picture. A dimension missing from the map gets side 0 from the lookup, and one whose jog is
    // settled is left as it is.
    std::map<Tag, int> sides = m_Baseline->GetOriginInUse()->FindCrowdedDimensions();
    for (const Tag tag : dimensions)
        if (auto* dimension = OM::TagToTypedPointer<OrdinateDimension>(tag); !dimension->IsJogSettled())
            dimension->SettleJog(sides[tag]);
    UPDATE_do_update_no_message();
}

// Many points

int BaseOrdinateDimensionBuilder::CommitMany()
{
    const std::vector<SELECT_OBJECT_pick_s> picks = m_AutoAssociativities->GetPicks();
    if (picks.empty() || !m_Baseline->GetOriginInUse())
        return inputIsMissing;
    m_AutoAssociativities->Clear();  // The values of the builder are copied for each dimension
    for (const bool horizontal : { true, false })
        if (m_Baseline->IsActive(horizontal))
            CreateMany(horizontal, picks);
    m_SecondAssociativities->SetPickedObject(NULL_TAG);
    // The update comes before the jogs, so that crowding is judged with the new dimensions in
    // place.
    UPDATE_do_update_no_message();
    SettleJogs(m_created);
    if (!m_created->empty())
        SetObject(OM::TagToTypedPointer<OrdinateDimension>(m_created->back()));
    return 0;
}

void BaseOrdinateDimensionBuilder::CreateMany(bool horizontal, const std::vector<SELECT_OBJECT_pick_s>& picks)
{
    const OrdinateOriginDimension& origin = *m_Baseline->GetOriginInUse();
    std::vector<Tag> margins = origin.GetMargins(false);
    std::erase_if(margins, [=](Tag margin) { return IsHorizontalOrdinate(margin) != horizontal; });
    // FindNearestMargin needs at least one margin to choose from. A series does not fall back on
    // inferred margins as a single dimension does.
    if (margins.empty())
        ERROR_raise(inputIsMissing);

    const MakingOf direction(*this, horizontal);
    const Frame frame = AskFrame();
    Ordinates known(origin, horizontal);
    for (const SELECT_OBJECT_pick_s& pick : picks) {
        m_SecondAssociativities->SetPick(FindMeasured(pick));
        const ANNOT_associativity_s measured = GetAssociativity(0);
        const Figure figure = See(measured, frame);
        // A pick that can't be measured is skipped without ending the series, and its ordinate is
        // not recorded. If the origin has horizontal ordinates 0 and 25 and the picks lie at 25,
        // 40 and 40, one dimension is made, at 40; with duplicates allowed there are three.
        if (!IsMeasurementValid(measured) || (!known.Add(figure.place) && !m_AllowDuplicates))
            continue;
        const Tag dimension = CreateObject(GetGlueBuilderData());
        if (!dimension)
            ERROR_raise(inputIsMissing);
        DIM_ORD_set_margin(dimension, FindNearestMargin(margins, figure.place));
        m_created.Edit().push_back(dimension);
    }
}

}

namespace Quor {

int JAX_DIMENSION_map_to_JA_ordinate_positive_direction(int direction, int axisFlip)
{
    // All positive survives only without a flip; everything else is counted on from upperRight. A
    // flip of 3, both axes reversed, gives upperRight + 3, and all positive with a flip of 2 gives
    // upperRight + 2. The directions after upperRight must therefore stay consecutive and in the
    // order of the flips.
    return direction == Annot::allPositive && axisFlip == 0 ? direction : Annot::upperRight + axisFlip;
}

}
