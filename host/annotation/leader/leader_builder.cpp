/*
 * Converts leaders between the rows that a builder holds and the LeaderDefinition values that
 * annotations use. Reading a LeaderBuilder turns its LeaderData rows into definitions and drops
 * those without an end; writing discards the old rows and makes new ones. A row keeps its kind and
 * arrowhead as option numbers, which are also positions in leaderKinds and s_arrowheads, while a
 * definition keeps the annotation's own types. The stub side that passes between them is the
 * chosen one, so an inferred side stays inferred until the geometry settles it.
 */
#include "host/annotation/leader/leader_builder.h"

#include <algorithm>

#include "host/annotation/core/annotation_object.h"
#include "host/annotation/core/annotation_preferences.h"
#include "host/annotation/core/glue_builder.h"
#include "host/annotation/core/origin_builder.h"
#include "host/annotation/leader/leader_geometry.h"
#include "host/annotation/leader/leader_kinds.h"
#include "host/automation/interface_registry.h"
#include "host/geometry/shapes.h"
#include "host/object_model/schema.h"

namespace Quor::Annot {

OM_SCHEMA(LeaderBuilder, OM::ModelClass);
OM_SCHEMA(LeaderData, OM::ModelClass);

namespace {

struct Arrowhead {
    ArrowheadOption option;
    ANN_GBL_arrowhead_and_fill_type_t type;
};
// The position in this table is the option's number, because GetLeaderDefinition indexes it with
// m_Arrowhead. The two numberings differ: filledArrow is option 3, and row 3 gives
// filledArrowHead, which is 0.
constexpr Arrowhead s_arrowheads[] {
    { ArrowheadOption::closedArrow, closedArrowHead },
    { ArrowheadOption::closedSolidArrow, closedSolidArrowHead },
    { ArrowheadOption::openArrow, openArrowHead },
    { ArrowheadOption::filledArrow, filledArrowHead },
    { ArrowheadOption::closedDoubleArrow, closedDoubleArrowHead },
    { ArrowheadOption::closedDoubleSolidArrow, closedDoubleSolidArrowHead },
    { ArrowheadOption::openDoubleArrow, openDoubleArrowHead },
    { ArrowheadOption::filledDoubleArrow, filledDoubleArrowHead },
    { ArrowheadOption::none, noHead },
    { ArrowheadOption::origin, originHead },
    { ArrowheadOption::cross, crossHead },
    { ArrowheadOption::integral, integralHead },
    { ArrowheadOption::dot, dotHead },
    { ArrowheadOption::filledDot, filledDotHead },
    { ArrowheadOption::square, squareHead },
    { ArrowheadOption::filledSquare, filledSquareHead },
    { ArrowheadOption::datum, datumHead },
    { ArrowheadOption::filledDatum, filledDatumHead },
    { ArrowheadOption::topOpenArrow, topOpenArrowHead },
    { ArrowheadOption::bottomOpenArrow, bottomOpenArrowHead },
    { ArrowheadOption::topFilledArrow, topFilledArrowHead },
    { ArrowheadOption::bottomFilledArrow, bottomFilledArrowHead },
};
static_assert(HasRowForEach(s_arrowheads));

constexpr const char* annotationManager = "OrvoOpen.Annotations.AnnotationManager";
const JAM::CreatorRegistrant s_createLeader(annotationManager, "CreateLeaderData", &CreateInPart<LeaderData>);

// The leaders of an annotation are edited with its own builder.
const JAM::CreatorRegistrant s_editLeaders(annotationManager, "CreateEditLeaderBuilder", &CreateBuilder<GlueBuilder>);

}

LeaderBuilder::LeaderBuilder()
{
    m_Leaders = OM::NewObject<OBJECT_LIST>();
    m_Applicable = true;
    m_Visible = true;
    // This is the annotation's own arrowhead type, unlike the Arrowhead of a row, which is an
    // option number. Going from one to the other takes MapToJaArrowheadType.
    m_ArrowheadType = ANN_GBL_map_arrow_type_to_ann(ANN_GBL_ask_arrowhead1_type(), ANN_GBL_ask_filled_arrowhead());
}

void LeaderBuilder::GetLeaderDefinitions(LeaderList& leaders) const
{
    // The result replaces what the caller's list held.
    leaders.GetLeaderList().clear();
    for (int i = 0; i < m_Leaders->GetCount(); i++) {
        const auto* row = OM::Cast<LeaderData>(m_Leaders->GetNth(i));
        LeaderDefinition definition;
        row->GetLeaderDefinition(definition);
        // Positions in the result can differ from row numbers: with an undefined second row, the
        // third row's leader comes out at index 1. The id still tells which row it came from.
        if (IsLeaderDefined(definition))
            leaders.GetLeaderList().push_back(std::move(definition));
    }
}

void LeaderBuilder::SetLeaderDefinitions(const LeaderList& leaders)
{
    while (m_Leaders->GetCount())
        m_Leaders->Remove(0, true);
    for (const LeaderDefinition& definition : leaders.GetLeaderList()) {
        auto* row = OM::NewObject<LeaderData>();
        row->SetOwningPart(ask_owning_part());
        row->SetLeaderDefinition(definition);
        m_Leaders->Append(row);
    }
}

bool LeaderBuilder::IsLeaderDefined(const LeaderDefinition& definition)
{
    // The whole pick is compared with a default one, not just its object, since a leader may end
    // at a free place.
    return definition.GetTerminator() != SELECT_OBJECT_pick_s {};
}

LeaderData::LeaderData()
{
    m_Leader = OM::NewObject<SELECT_OBJECT>();
    m_Jogs = OM::NewObject<SELECT_OBJECT_LIST>();
    m_StubSize = ANN_GBL_ask_stub_size();
    m_VerticalAttachment = Leader::Middle;
    // Bound to the private pair, so that a write through the property also updates
    // m_isSideInferred, which the public SetStubSide leaves alone.
    DeclareProperty<&LeaderData::GetChosenSide, &LeaderData::SetChosenSide>("StubSide");
    DeclareProperty<&LeaderData::GetStubPerpendicular, &LeaderData::SetStubPerpendicular>("StubPerpendicular");
    DeclareProperty<&LeaderData::GetPerpendicularLock, &LeaderData::SetPerpendicularLock>("PerpendicularLock");
}

void LeaderData::SetChosenSide(ANN_GBL_leader_orientation_t side)
{
    m_stubSide = side;
    // While this is true, GetChosenSide answers leaderInferred whatever side is shown. After
    // SetChosenSide(leaderInferred) and SetStubSide(leaderLeft), the row shows left but its
    // definition still says inferred.
    m_isSideInferred = side == leaderInferred;
}

void LeaderData::SetStubPerpendicular(bool on)
{
    m_stubPerpendicular = on;
    // Only switching on touches the other constraint. Switching off leaves it alone, so both can
    // be off.
    if (on)
        m_perpendicularLock = false;
}

void LeaderData::SetPerpendicularLock(bool on)
{
    m_perpendicularLock = on;
    if (on)
        m_stubPerpendicular = false;
}

bool LeaderData::GetCentersAnchor() const
{
    LeaderDefinition definition;
    GetLeaderDefinition(definition);
    // The type is tested first, so the curve is evaluated for datum leaders only. A datum that
    // sits right on its curve gives false.
    return definition.GetLeaderType() == leaderDatum && Leader::EndsBesideObject(definition);
}

void LeaderData::GetLeaderDefinition(LeaderDefinition& definition) const
{
    // The type and arrowhead numbers are used as table positions, so they must lie in 0 to 7 and 0
    // to 21.
    definition.SetLeaderType(MapToAnnLeaderType(m_TerminatorType));
    definition.SetArrowheadType(s_arrowheads[m_Arrowhead].type);
    definition.SetTerminator(m_Leader->GetLastPick());
    definition.SetStubSide(GetChosenSide());
    definition.SetStubSize(m_StubSize);
    definition.verticalAttachment = m_VerticalAttachment;
    definition.stubPerpendicular = m_stubPerpendicular;
    definition.perpendicularLock = m_perpendicularLock;
    definition.stubLock = m_StubLock;
    definition.id = m_id;

    // The order of the picks is kept, as it becomes the order of the bends from terminator to
    // stub.
    std::vector<Math::Point3> jogs;
    for (const SELECT_OBJECT_pick_s& jog : m_Jogs->GetPicks())
        jogs.push_back(jog.point);
    definition.SetJogs(std::move(jogs));

    const GlueBuilder* builder = GlueBuilder::FindAbove(*this);
    // A row that stands under no GlueBuilder has no view to report. Settle later fills in the view
    // from the annotation itself.
    definition.annotationView = builder ? builder->GetOrigin()->AskView() : NULL_TAG;
}

void LeaderData::SetLeaderDefinition(const LeaderDefinition& definition)
{
    // The older kinds do not survive a round trip: leaderDotOnExtension (17) becomes the option
    // dotTerminated (5), which reads back as leaderDotTerminated (16).
    m_TerminatorType = MapToJaLeaderType(definition.GetLeaderType());
    m_Arrowhead = MapToJaArrowheadType(definition.GetArrowheadType());
    m_Leader->SetPick(definition.GetTerminator());
    SetChosenSide(definition.GetStubSide());
    m_StubSize = definition.GetStubSize();
    m_VerticalAttachment = definition.verticalAttachment;
    // Both flags are copied as they are, past the setters in which one switches off the other.
    m_stubPerpendicular = definition.stubPerpendicular;
    m_perpendicularLock = definition.perpendicularLock;
    m_StubLock = definition.stubLock;
    // An id of 0 means that the definition has none yet. The row then keeps the number it took
    // from its own tag, and hands it out at the next GetLeaderDefinition.
    if (definition.id)
        m_id = definition.id;
    m_Jogs->Clear();
    for (const Math::Point3& jog : definition.GetJogs())
        m_Jogs->AddPoint(jog);
}

int LeaderData::MapToJaLeaderType(int annLeaderType)
{
    return static_cast<int>(KindOf(static_cast<ANN_LEADER_type_t>(annLeaderType)).option);
}

ANN_LEADER_type_t LeaderData::MapToAnnLeaderType(int rowType) { return leaderKinds[rowType].type; }

int LeaderData::MapToJaArrowheadType(ANN_GBL_arrowhead_and_fill_type_t arrowhead)
{
    const auto* found = std::ranges::find(s_arrowheads, arrowhead, &Arrowhead::type);
    // The option found equals the row's position, so this undoes the lookup in
    // GetLeaderDefinition: filledDatumHead (-2) gives 17.
    return found == std::end(s_arrowheads) ? 0 : static_cast<int>(found->option);
}

int LeaderUtils::GetIndexOfLeaderType(Tag annotation, ANN_LEADER_type_t type)
{
    const LeaderList leaders(OM::TagToTypedPointer<ANNOT_annotation>(annotation));
    const auto found = std::ranges::find(leaders.GetLeaderList(), type, &LeaderDefinition::GetLeaderType);
    // The list is filled in the annotation's order, so the result also serves as an index for its
    // GetLeaderDefinition. An empty list gives -1.
    return found == leaders.GetLeaderList().end() ? -1 : static_cast<int>(found - leaders.GetLeaderList().begin());
}

bool LeaderUtils::CanSetLeaderPerpendicularConstraintMask(const LeaderDefinition& definition)
{
    // Only the kind of shape counts here; the leader's type and the picked point play no part.
    const Headless::ShapeKind kind = Headless::ShownShapeOf(definition.GetTerminatorObject()).kind;
    return kind == Headless::ShapeKind::Line || kind == Headless::ShapeKind::Plane || kind == Headless::ShapeKind::Disc;
}

}
