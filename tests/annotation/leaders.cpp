#include <gtest/gtest.h>

#include "host/annotation/core/annotation_object.h"
#include "host/annotation/leader/leader_builder.h"
#include "host/annotation/leader/leader_geometry.h"
#include "host/drawing/sheets.h"
#include "host/geometry/shapes.h"
#include "host/part/model_update.h"
#include "host/part/parts.h"
#include "tests/support/near.h"
#include "tests/support/text_annotation.h"

namespace Quor::Annot {

using Math::ExpectNear;
using Math::Point3;

namespace {

// A text with its box from (100, 50) to (117.5, 46.5), and an edge to its left.
class Leaders : public ::testing::Test {
protected:
    void SetUp() override
    {
        Headless::CreatePart("bracket");
        edge = Headless::CreateLine({ 0, 0, 0 }, { 50, 0, 0 });
        text = Place({});
    }

    ANNOT_annotation* Place(Tag view)
    {
        ANNOT_annotation* placed = Headless::CreateText("BURRS");
        GlueBuilderData data = placed->GetData();
        data.origin = { 100, 50, 0 };
        data.anchor = 0;
        data.view = view;
        placed->SetData(data);
        return placed;
    }

    LeaderDefinition LeaderTo(const Point3& point, ANN_GBL_leader_orientation_t side = leaderInferred)
    {
        LeaderDefinition leader;
        leader.SetTerminatorObject(edge);
        leader.SetTerminatorPoint(point);
        leader.SetStubSide(side);
        leader.SetStubSize(5);
        return leader;
    }

    void Attach(ANNOT_annotation* annotation, const LeaderDefinition& leader)
    {
        GlueBuilderData data = annotation->GetData();
        data.leaders.GetLeaderList() = { leader };
        annotation->SetData(data);
    }

    Tag edge;
    ANNOT_annotation* text;
};

TEST_F(Leaders, JoinTheTextWhereTheirSideAndAttachmentSay)
{
    struct {
        Point3 end;
        ANN_GBL_leader_orientation_t side;
        Leader::LEADER_vertical_attachment_t attachment;
        Point3 annotationEnd, freeEnd;
    } const cases[] = {
        { { 20, 0, 0 }, leaderInferred, Leader::Middle, { 100, 48.25, 0 }, { 95, 48.25, 0 } },
        { { 200, 0, 0 }, leaderInferred, Leader::Middle, { 117.5, 48.25, 0 }, { 122.5, 48.25, 0 } },
        { { 20, 0, 0 }, leaderRight, Leader::Top, { 117.5, 50, 0 }, { 122.5, 50, 0 } },
        { { 200, 0, 0 }, leaderLeft, Leader::Bottom, { 100, 46.5, 0 }, { 95, 46.5, 0 } },
    };
    for (const auto& expected : cases) {
        LeaderDefinition leader = LeaderTo(expected.end, expected.side);
        leader.verticalAttachment = expected.attachment;
        Attach(text, leader);
        Point3 annotationEnd, freeEnd;
        text->GetStubEndPoints(0, annotationEnd, freeEnd);
        ExpectNear(annotationEnd, expected.annotationEnd);
        ExpectNear(freeEnd, expected.freeEnd);
    }
}

TEST_F(Leaders, ChangeTheInferredSideWhenTheTextMoves)
{
    Attach(text, LeaderTo({ 20, 0, 0 }));
    EXPECT_EQ(text->GetLeaderDefinition(0).GetStubSide(), leaderLeft);
    text->SetOrigin({ -100, 50, 0 });
    EXPECT_EQ(text->GetLeaderDefinition(0).GetStubSide(), leaderRight);
}

TEST_F(Leaders, MakeTheirStubAsLongAsARightAngleTakes)
{
    LeaderDefinition leader = LeaderTo({ 20, 0, 0 });
    leader.stubPerpendicular = true;
    Attach(text, leader);
    EXPECT_EQ(text->GetLeaderDefinition(0).GetStubSize(), 80);
    text->SetOrigin({ 60, 50, 0 });
    EXPECT_EQ(text->GetLeaderDefinition(0).GetStubSize(), 40);
}

TEST_F(Leaders, FollowTheirCurve)
{
    Attach(text, LeaderTo({ 20, 0, 0 }));
    Headless::Move(edge, { 0, 10, 0 });
    UPDATE_do_update_no_message();
    ExpectNear(text->GetLeaderDefinition(0).GetTerminatorPoint(), { 20, 10, 0 });
}

TEST_F(Leaders, MeetTheirCurveAtARightAngleWhileLocked)
{
    LeaderDefinition leader = LeaderTo({ 20, 0, 0 });
    leader.perpendicularLock = true;
    Attach(text, leader);
    text->SetOrigin({ 40, 50, 0 });
    ExpectNear(text->GetLeaderDefinition(0).GetTerminatorPoint(), { 35, 0, 0 });
    EXPECT_TRUE(LeaderUtils::CanSetLeaderPerpendicularConstraintMask(text->GetLeaderDefinition(0)));
}

TEST_F(Leaders, RunOverTheirJogs)
{
    LeaderDefinition leader = LeaderTo({ 20, 0, 0 });
    leader.SetJogs({ { 30, 20, 0 } });
    Attach(text, leader);
    const Leader::Route route = text->GetLeaderRoute(0);
    ASSERT_EQ(route.segments.size(), 3);
    ExpectNear(route.segments[0].start, { 20, 0, 0 });
    ExpectNear(route.segments[1].start, { 30, 20, 0 });
    ExpectNear(route.segments[2].end, { 100, 48.25, 0 });
}

TEST_F(Leaders, TellKindsStubsAndExtensionLines)
{
    struct {
        ANN_LEADER_type_t type;
        double x;
        Leader::Kind kind;
        bool hasStub, hasExtensionLine;
    } const cases[] = {
        { leaderPlain, 20, Leader::plain, true, false },
        { leaderAllOver, 60, Leader::plain, true, false },
        { leaderWithoutStub, 20, Leader::plain, false, false },
        { leaderFlag, 50, Leader::extension, false, true },
        { leaderDotTerminated, 20, Leader::dotTerminatedDatum, true, false },
        { leaderDatum, 20, Leader::datumOnExtension, false, false },
        { leaderDatum, 60, Leader::datumOnExtension, false, true },
    };
    for (const auto& expected : cases) {
        LeaderDefinition leader = LeaderTo({ expected.x, 0, 0 });
        leader.SetLeaderType(expected.type);
        Attach(text, leader);
        const Leader::Route route = text->GetLeaderRoute(0);
        EXPECT_EQ(route.kind, expected.kind) << expected.type;
        EXPECT_EQ(route.hasStub, expected.hasStub) << expected.type;
        EXPECT_EQ(route.hasExtensionLine, expected.hasExtensionLine) << expected.type << " at " << expected.x;
    }
}

TEST_F(Leaders, EndOnTheSheetWhereTheViewShowsTheirObject)
{
    const Tag sheet = Drawing::AddSheet(PART_ask_part_of_object(edge), "A3", 0, 297, 420);
    const Tag view = Drawing::AddMemberView(sheet, Headless::CreateView(), 0.5, { 200, 100, 0 });
    LeaderDefinition leader = LeaderTo({ 20, 0, 0 });
    leader.SetTerminatorView(view);

    ANNOT_annotation* onSheet = Place(sheet);
    Attach(onSheet, leader);
    ExpectNear(onSheet->GetLeaderDefinition(0).GetTerminatorPointOnDrawing(), { 210, 100, 0 });
    ANNOT_annotation* inView = Place(view);
    Attach(inView, leader);
    ExpectNear(inView->GetLeaderDefinition(0).GetTerminatorPointOnDrawing(), { 20, 0, 0 });
    EXPECT_EQ(inView->GetScale(), 2) << "letters have their size on the sheet";
}

TEST_F(Leaders, HaveRowsWithNumbersOfTheirOwn)
{
    const std::pair<int, int> types[] = { { 0, 0 }, { 1, 1 }, { 11, 2 }, { 4, 3 }, { 5, 4 }, { 16, 5 }, { 17, 5 },
        { 18, 6 }, { 19, 6 }, { 20, 7 }, { 99, 0 } };
    for (const auto& [library, row] : types)
        EXPECT_EQ(LeaderData::MapToJaLeaderType(library), row);
    const std::pair<int, int> arrowheads[] = { { 1, 0 }, { 0, 3 }, { -1, 13 }, { -2, 17 }, { 19, 21 }, { 20, 0 } };
    for (const auto& [library, option] : arrowheads)
        EXPECT_EQ(LeaderData::MapToJaArrowheadType(static_cast<ANN_GBL_arrowhead_and_fill_type_t>(library)), option);
}

TEST_F(Leaders, EndOneRightAngleWithTheOther)
{
    auto* row = OM::NewObject<LeaderData>();
    row->SetPerpendicularLock(true);
    row->SetStubPerpendicular(true);
    EXPECT_FALSE(row->GetPerpendicularLock());
    row->SetPerpendicularLock(true);
    EXPECT_FALSE(row->GetStubPerpendicular());
}

}

}
