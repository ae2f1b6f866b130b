/*
 * Creates and edits frame bars for a picked view, and adds single tics to an existing bar. Define
 * gathers the current values into one definition, from which both the data and the size of the bar
 * come, so each creation or update writes all of them. The ship is read once and kept until
 * UpdateFromConceptModel, or a creation that finds the reading empty, reads it again. To pass
 * added tics on to a new bar, ClearBeforeReCreation has to run before CreateFrameBar.
 * AddTicBuilder works on the bar itself, from candidates collected when it is created.
 */
#include "host/annotation/symbol/frame_bar_builder.h"

#include "host/annotation/core/origin_builder.h"
#include "host/annotation/core/style_builder.h"
#include "host/automation/interface_registry.h"
#include "host/object_model/schema.h"
#include "host/part/model_update.h"
#include "host/part/occurrences.h"

namespace Quor::Annot {

OM_SCHEMA(BaseFrameBarBuilder, OM::ModelClass);
OM_SCHEMA(AddTicNode, OM::ModelClass);
OM_SCHEMA(AddTicBuilder, OM::ModelClass);

namespace {

constexpr const char* collection = "OrvoOpen.Annotations.FrameBarCollection";
const JAM::CreatorRegistrant s_barCreator(collection, "CreateFrameBarBuilder", &CreateBuilder<BaseFrameBarBuilder>);
const JAM::CreatorRegistrant s_ticCreator(collection, "CreateAddTicBuilder", &AddTicBuilder::Create);

// The part's own ship, or else that of the first component which shows one with its axes as they are.
ShipReading FindShip(Tag part)
{
    if (const ShipModel* ship = ShipModel::Find(part))
        return { ship->elements };
    for (const Tag component : Headless::AllComponentsOf(part)) {
        const ShipModel* ship = ShipModel::Find(OCC_ask_part_of_part_occ(component));
        const Math::Displacement toAssembly(OCC_ask_transform_of_occ(component));
        const Math::Matrix3 axes = toAssembly(Math::Matrix3());
        // An element has just one coordinate, along its axis, so a turned component can't be read:
        // its X frames would no longer lie along X. Two rows are enough, since the third of a
        // rotation follows from them.
        const auto keeps = [&](int row) {
            return Length(Row(axes, row) - Row(Math::Matrix3(), row)) <= EQ_ask_number_tolerance();
        };
        if (!ship || !keeps(0) || !keeps(1))
            continue;
        std::vector<ShipElement> elements = ship->elements;
        for (ShipElement& element : elements) {
            // The place is put into all three coordinates, and the one of the element's axis is
            // read back. A frame at x = 10 in a component moved by (5, 0, 2) gives (15, 10, 12),
            // hence 15.
            const Math::Point3 place = toAssembly(Math::Point3 { element.place, element.place, element.place });
            element.place = element.GetAxis() == shipAxisX ? place.x
                : element.GetAxis() == shipAxisY           ? place.y
                                                           : place.z;
        }
        return { elements, component };
    }
    return {};
}

}

BaseFrameBarBuilder::BaseFrameBarBuilder()
{
    m_View = OM::NewObject<SELECT_OBJECT>();
    // Starts with an empty reading instead of a null pointer, because the elements are asked for
    // without a test.
    m_ship = std::make_shared<ShipReading>();
    m_AftPerpendicular = true;
    m_ForwardPerpendicular = true;
    m_Centerline = true;
    m_Baseline = true;
}

void BaseFrameBarBuilder::ReadShip() { m_ship = std::make_shared<ShipReading>(FindShip(ask_owning_part())); }

Tag BaseFrameBarBuilder::CreateFrameBar()
{
    if (!IsComplete())
        return NULL_TAG;
    // Empty before the first reading, and also when the component of an earlier one is lost. A
    // filled reading is kept, even if the ship has changed since.
    if (m_ship.Get()->GetElements().empty())
        ReadShip();
    // A bar along the hull starts where the model's zero point falls in the view, in place of the
    // origin set so far.
    if (m_Axis == alongHull)
        m_Origin->SetOriginPoint(Define().MapToSheet(0));
    SetObject(OM::TagToTypedPointer<BaseFrameBar>(CreateObject(GetGlueBuilderData())));
    return GetFrameBar();
}

void BaseFrameBarBuilder::StartEdit() { m_ticsOfFormerBar = static_cast<BaseFrameBar*>(AskObject())->addedTics.Get(); }

void BaseFrameBarBuilder::AfterWrite(ANNOT_annotation& annotation)
{
    // CreateFrameBar sets the object only after the new bar is written, so a missing object tells
    // a creation from an edit. The exchange empties the store, so that one bar alone inherits the
    // tics.
    if (!AskObject() && !m_ticsOfFormerBar->empty())
        static_cast<BaseFrameBar&>(annotation).addedTics = std::exchange(m_ticsOfFormerBar.Edit(), {});
}

void BaseFrameBarBuilder::ClearBeforeReCreation()
{
    const auto* bar = OM::Cast<BaseFrameBar>(AskObject());
    if (!bar)
        return;
    // The tics are saved and the bar is released before the deletion, so the builder doesn't hold
    // a deleted object and the next write counts as a creation.
    m_ticsOfFormerBar = bar->addedTics.Get();
    SetObject(nullptr);
    UPDATE_delete_objects_immediately({ bar->GetTag() });
}

void BaseFrameBarBuilder::UpdateFrameBar()
{
    if (AskObject())
        EditObjectProtected(GetGlueBuilderData(), GetFrameBar());
}

void BaseFrameBarBuilder::ReverseTics()
{
    m_TicsReversed = !m_TicsReversed;
    UpdateFrameBar();
}

void BaseFrameBarBuilder::UpdateFromConceptModel()
{
    // Has to come first, since the update copies the reading into the bar's definition.
    ReadShip();
    UpdateFrameBar();
}

FrameBarDefinition BaseFrameBarBuilder::Define() const
{
    FrameBarDefinition definition;
    definition.view = m_View->GetPick().object;
    definition.axis = m_Axis;
    // Each reversal keeps its own value when the axis changes. Along the hull ReverseTics
    // therefore has no effect on the definition.
    definition.isReversed = m_Axis == alongHull ? m_HullSideReversed.Get() : m_TicsReversed.Get();
    definition.ship = m_ship;

    auto& kinds = definition.kinds;
    if (m_Axis == shipAxisX) {
        kinds[frameBarAftPerpendicular] = m_AftPerpendicular;
        kinds[frameBarForwardPerpendicular] = m_ForwardPerpendicular;
        kinds[frameBarTransverseFrames] = m_TransverseFrames;
        kinds[frameBarInterTransverseFrames] = m_InterTransverseFrames;
        kinds[frameBarInsertArea] = m_TransveralInsertArea;
        kinds[frameBarBulkheads] = m_BulkHeads;
    } else if (m_Axis == shipAxisY) {
        kinds[frameBarCenterline] = m_Centerline;
        kinds[frameBarLongitudinalYFrames] = m_LongitudinalYFrames;
    } else {
        // Height and hull share four switches but fill different slots, because Marks translates a
        // kind to its hull counterpart before it looks it up.
        const bool isHull = m_Axis == alongHull;
        kinds[isHull ? frameBarHullBaseline : frameBarBaseline] = m_Baseline;
        kinds[isHull ? frameBarHullWaterline : frameBarWaterline] = m_Waterline;
        kinds[isHull ? frameBarHullLongitudinalZFrames : frameBarLongitudinalZFrames] = m_LongitudinalZFrames;
        kinds[isHull ? frameBarHullDecks : frameBarDecks] = m_Decks;
    }
    return definition;
}

void BaseFrameBarBuilder::CompleteData(GlueBuilderData& data) const
{
    data.details = std::make_shared<FrameBarDefinition>(Define());
}

AnnotationKind BaseFrameBarBuilder::AskKind(const GlueBuilderData&) const
{
    return { BaseFrameBar::ThisClassId, RM_annotation, frameBarSubtype };
}

// From the first tic to the last, and a character across.
Math::Point2 BaseFrameBarBuilder::AskSize() const
{
    const FrameBarDefinition definition = Define();
    std::vector<double> places;
    for (const ShipElement& element : definition.ship->GetElements())
        if (definition.Marks(element))
            places.push_back(element.place);
    const double character = m_Style->GetLetteringSize();
    // The minimum and maximum below need at least one place, and the mapping needs a view. Marked
    // places that map to x = 10 and x = 50 with characters of 3 give a size of 43 by 3.
    if (places.empty() || !definition.view)
        return { character, character };
    const auto [first, last] = std::ranges::minmax(places);
    const Math::Vector3 length = definition.MapToSheet(last) - definition.MapToSheet(first);
    return { std::abs(length.x) + character, std::abs(length.y) + character };
}

int AddTicBuilder::Create(Tag part, Tag frameBar, JAX_BASE_BUILDER** builder)
{
    *builder = nullptr;
    auto* bar = OM::TagToTypedPointer<BaseFrameBar>(frameBar);
    if (!bar)
        return objectIsForeign;
    auto* created = OM::NewObject<AddTicBuilder>();
    created->SetOwningPart(part);
    created->SetObject(bar);
    // The candidates are copies and don't shrink when a tic is added, so the indices stay valid
    // for AddCandidate.
    for (const ShipElement& element : bar->AskUnmarkedElements()) {
        auto* candidate = OM::NewObject<AddTicNode>();
        candidate->element = element;
        created->m_candidates.Append(candidate);
    }
    *builder = created;
    return 0;
}

// Writes to the bar at once, without waiting for a commit. The index must be one of the
// candidates; the same one twice still shows one tic, as the bar gathers its marked elements in a
// set.
void AddTicBuilder::AddCandidate(int index)
{
    if (auto* bar = OM::Cast<BaseFrameBar>(AskObject()))
        bar->addedTics.Edit().push_back(m_candidates.GetNth(index)->element);
}

}
