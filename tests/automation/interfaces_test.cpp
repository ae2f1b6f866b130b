#include <gtest/gtest.h>

#include "host/geometry/shapes.h"
#include "host/interfaces/points_and_sections.h"
#include "host/interfaces/session.h"
#include "host/system/settings.h"

namespace Quor {

namespace {

TEST(SessionInterface, GoesBackToNamedMarks)
{
    auto& session = Journalled<JA::Session>();
    auto* pick = OM::NewObject<SELECT_OBJECT>();
    const int mark = session.SetUndoMark(UNDO_visible, "Pick");
    Journalled<JA::SelectObject>().SetValue(pick, NULL_TAG, NULL_TAG, { 1, 2, 3 });
    session.SetUndoMarkName(mark, "Edit Object Origin");
    session.SetUndoMarkName(-1, "nothing");
    EXPECT_EQ(OM::UndoLog::FindMark(mark)->name, "Edit Object Origin");

    session.UndoToMark(mark);
    EXPECT_EQ(pick->GetPick(), SELECT_OBJECT_pick_s());
}

TEST(SelectInterface, ShowsThePartsOfAPickInTheJournal)
{
    const Tag line = Headless::CreateLine({ 0, 0, 0 }, { 10, 0, 0 });
    auto* pick = OM::NewObject<SELECT_OBJECT>();
    Journalled<JA::SelectObject>().SetPick(pick, { .object = line, .point = { 5, 0, 0 } });
    EXPECT_EQ(JAM::GetJournal().back().arguments.back(),
        "(0, " + JAM::Describe(line) + ", none, (5, 0, 0), none, none, (0, 0, 0))");
}

TEST(OptionsInterface, ReadsCustomerDefaults)
{
    auto& options = Journalled<JA::OptionsManager>();
    EXPECT_EQ(options.GetIntegerValue("Drafting_textAboveLeader"), 0);
    System::Settings::Set(System::SettingKind::CustomerDefault, "Drafting_textAboveLeader", 3);
    EXPECT_EQ(options.GetIntegerValue("Drafting_textAboveLeader"), 3);
}

TEST(PointInterfaces, MakeAndMovePoints)
{
    auto& points = Journalled<JA::PointCollection>();
    const Tag line = Headless::CreateLine({ 0, 0, 0 }, { 10, 0, 0 });
    const Tag scalar = Journalled<JA::ScalarCollection>().CreateScalar(NULL_TAG, 0.25, 1);
    const Tag quarter = points.CreatePointOnCurve(NULL_TAG, line, scalar, 1);
    EXPECT_EQ(Headless::ShapeOf(quarter).centre, (Math::Point3 { 2.5, 0, 0 }));
    EXPECT_EQ(TAG_ask_pointer_of_tag(scalar), nullptr) << "the point has its number";
    EXPECT_EQ(points.CreateArcCenterPoint(NULL_TAG, line, 1), NULL_TAG);

    const Tag point = points.CreatePoint(NULL_TAG, { 1, 1, 1 }, 1);
    Journalled<JA::Point>().SetCoordinates(point, { 4, 5, 6 });
    EXPECT_EQ(Headless::ShapeOf(point).centre, (Math::Point3 { 4, 5, 6 }));
}

TEST(PointInterfaces, MakeCoordinateSystemsOnlyOnAnXform)
{
    auto& systems = Journalled<JA::CoordinateSystemCollection>();
    const Tag xform =
        Journalled<JA::XformCollection>().CreateXform(NULL_TAG, { 1, 2, 3 }, { 1, 0, 0 }, { 0, 1, 0 }, 1, 1.0);
    Tag system = NULL_TAG;
    EXPECT_EQ(systems.CreateCoordinateSystem(NULL_TAG, xform, 1, &system), 0);
    EXPECT_NE(system, NULL_TAG);
    EXPECT_NE(systems.CreateCoordinateSystem(NULL_TAG, NULL_TAG, 1, &system), 0);
    EXPECT_EQ(system, NULL_TAG);
}

}

}
