/*
 * Tests a note that tracks a point and shows its coordinates, the normal of the face under it and
 * some text rows. A test opens the dialog, picks what to track and reads the annotation's lines,
 * where index 0 is the title and index 1 the first included row, X unless it is switched off.
 * Further tests change the system of measurement, move or delete the tracked object after the note
 * is finished, and reach into components, where the same geometry has one place in its own part
 * and another in the assembly.
 */
#include "host/geometry/coordinate_systems.h"
#include "host/part/model_update.h"
#include "host/part/occurrences.h"
#include "host/part/part_context.h"
#include "host/pmi/design_in_context.h"
#include "host/system/message_log.h"
#include "host/system/settings.h"
#include "pmi/attribute/PMIUI_UICompCoordinateNote.h"
#include "tests/attribute/attribute_test.h"

namespace Quor::Tests {

namespace {

class CoordinateNote : public AttributeTest {
protected:
    UICOMP_point& TrackingPoint() const { return user.Control<UICOMP_point>("m_trackingPoint"); }
    void Include(const std::string& row, bool on) { user.Switch("m_toggle" + row, on); }

    void OpenAndTrack()
    {
        Open("CoordinateNote");
        user.Pick("m_trackingPoint", point);
    }

    // Three different coordinates, so that a row showing the wrong axis is noticed.
    const Tag point = Headless::CreatePoint({ 3, 4, 0 });
};

TEST_F(CoordinateNote, ShowsTheIncludedRowsEachWithItsOwnPrefixAndSuffix)
{
    OpenAndTrack();
    Include("Z", false);
    // A prefix can be entered only while its row is included. Z stays off in the finished note, so
    // the field is locked again when the note is reopened below.
    EXPECT_FALSE(user.Enter("m_stringPrefixZ", "z"));
    for (const char* row : { "J", "Label", "Level" })
        Include(row, true);
    user.Enter("m_stringSuffixX", " mm");
    user.Enter("m_stringPrefixLabel", "name ");
    user.Enter("m_stringPrefixLevel", "issue ");
    user.Enter("m_revision", "B");
    user.Enter("m_category", "Joining Point");
    user.Enter("m_decimalPlace", "1");
    ANNOT_annotation* note = Finish();
    // Only X has a suffix, and one decimal place applies to both coordinates. J has its prefix but
    // no value, because a bare point has no normal. The Level row shows the revision: "issue " and
    // "B".
    EXPECT_EQ(Shown(note), (TEXT_lines_s { "Coordinate Note", "X 3.0 mm", "Y 4.0", "J ", "name Weld", "issue B" }));

    Open("CoordinateNote", note);
    EXPECT_EQ(Read("m_stringPrefixLabel"), "name ");
    EXPECT_EQ(Read("m_decimalPlace"), "1");
    EXPECT_FALSE(user.Control("m_stringPrefixZ").CanTakeInput());
    EXPECT_EQ(TrackingPoint().ask_point_tag(), point);
}

TEST_F(CoordinateNote, IsAssociatedWithTheEdgeOfItsPoint)
{
    const std::vector<Tag> edges = Headless::EdgesOf(body);
    Open("CoordinateNote");
    for (const Tag pointed : { edges[0], edges[1] }) {
        user.Pick("m_trackingPoint", pointed);
        // The second edge replaces the first, so the number stays 1. Associated objects are
        // counted from 1, not from 0.
        ASSERT_EQ(Dialog().GetAnnotation()->GetNumAssociatedObjects(), 1);
        EXPECT_EQ(Dialog().GetAnnotation()->GetNthAssociatedObject(1), pointed);
    }
}

TEST_F(CoordinateNote, MeasuresInTheChosenSystem)
{
    const Tag turned = Headless::CreateCoordinateSystem(Headless::CreateXform({ 1, 0, 0 }, { 0, 1, 0 }, { -1, 0, 0 }));
    OpenAndTrack();
    ASSERT_TRUE(user.Control<UICOMP_coord_system>("m_trackingCsys").user_pick(turned));
    // The system has its origin at (1, 0, 0), its X axis along the part's Y and its Y axis against
    // the part's X. From that origin the point lies at (2, 4, 0), which gives X 4 and Y -2.
    const TEXT_lines_s measured { "Coordinate Note", "X 4.000", "Y -2.000", "Z 0.000" };
    EXPECT_EQ(Shown(), measured);

    Place();
    user.Pick("m_trackingPoint", point);
    EXPECT_EQ(Shown(), measured) << "also in the next note of the dialog";
    // The chosen system lasts for the notes made in one dialog. A newly opened dialog measures in
    // the part's own axes again, so X is back at 3.
    Open("CoordinateNote");
    user.Pick("m_trackingPoint", point);
    EXPECT_EQ(Shown()[1], "X 3.000");
}

TEST_F(CoordinateNote, ShowsTheNormalOfTheFaceUnderItsPoint)
{
    const Tag turned = Headless::CreateCoordinateSystem(Headless::CreateXform({ 1, 0, 0 }, { 0, 1, 0 }, { -1, 0, 0 }));
    const Tag pin = Headless::CreateCylinder({ 100, 0, 0 }, { 0, 0, 50 }, 10);
    const Tag wall = Headless::FacesOf(pin).front();
    // A normal is turned with the system but not shifted by its origin. On the cylinder around
    // (100, 0), the point (106, 8) lies 6 and 8 from the axis at a radius of 10, so the normal is
    // (0.6, 0.8, 0), and in the turned system (0.8, -0.6, 0). An edge or a point has no normal and
    // leaves the values empty.
    const struct {
        Tag object;
        Math::Point3 point;
        TEXT_lines_s direction, turnedDirection;
    } rows[] {
        { face, { 0, 10, 5 }, { "Coordinate Note", "I -1.000", "J 0.000", "K 0.000" },
            { "Coordinate Note", "I 0.000", "J 1.000", "K 0.000" } },
        { wall, { 106, 8, 20 }, { "Coordinate Note", "I 0.600", "J 0.800", "K 0.000" },
            { "Coordinate Note", "I 0.800", "J -0.600", "K 0.000" } },
        { Headless::EdgesOf(body).front(), { 10, 0, 0 }, { "Coordinate Note", "I ", "J ", "K " },
            { "Coordinate Note", "I ", "J ", "K " } },
        { point, { 3, 4, 0 }, { "Coordinate Note", "I ", "J ", "K " }, { "Coordinate Note", "I ", "J ", "K " } },
    };
    for (const auto& [object, place, direction, turnedDirection] : rows) {
        Open("CoordinateNote");
        for (const char* row : { "X", "Y", "Z" })
            Include(row, false);
        for (const char* row : { "I", "J", "K" })
            Include(row, true);
        user.Pick("m_trackingPoint", { .object = object, .point = place });
        EXPECT_EQ(Shown(), direction);
        ASSERT_TRUE(user.Control<UICOMP_coord_system>("m_trackingCsys").user_pick(turned));
        EXPECT_EQ(Shown(), turnedDirection);
    }
}

TEST_F(CoordinateNote, PointsAtWhatItTracksInAComponentAndFollowsIt)
{
    const Tag pin = Headless::CreatePart("pin");
    const Tag edge = Headless::CreateLine({ 0, 0, 0 }, { 10, 0, 0 }, pin);
    Math::Matrix4 moved;
    // Element 3 is the shift along X: the end of the edge at 10 in the pin appears at 210 in the
    // assembly.
    moved.m[3] = 200;
    const Tag shownEdge = OCC_ask_occ_of_proto_in_part_occ(edge, Headless::AddComponent(part, pin, moved));

    Open("CoordinateNote");
    user.Pick("m_trackingPoint", { .object = shownEdge, .point = { 210, 0, 0 } }, KZUI_snap_pick);
    const ANNOT_annotation* note = Finish();
    EXPECT_EQ(Shown(note)[1], "X 210.000");
    EXPECT_FALSE(note->IsAssociatedTo(edge));

    // Moves the edge in the pin's own part, not its occurrence. The note follows after the update:
    // 10 + 5 + 200 = 215, for the text as well as for the end of the leader.
    Headless::Move(edge, { 5, 0, 0 });
    UPDATE_do_update_no_message();
    EXPECT_EQ(Shown(note)[1], "X 215.000");
    ASSERT_EQ(note->GetNumLeaders(), 1);
    EXPECT_EQ(note->GetLeaderDefinition(0).GetTerminatorPoint(), (Math::Point3 { 215, 0, 0 }));

    UPDATE_log_entity_to_delete(edge);
    UPDATE_do_update_no_message();
    EXPECT_EQ(Shown(note)[1], "X 215.000") << "the point keeps its place, as all points do that lose their object";
}

TEST_F(CoordinateNote, MeasuresInTheWorkPartWhileTheUserDesignsInContext)
{
    const Tag pin = Headless::CreatePart("pin");
    const Tag edge = Headless::CreateLine({ 0, 0, 0 }, { 10, 0, 0 }, pin);
    Math::Matrix4 moved;
    moved.m[3] = 200;
    const Tag component = Headless::AddComponent(part, pin, moved);
    const Tag shownEdge = OCC_ask_occ_of_proto_in_part_occ(edge, component);
    // Makes the pin the work part while the assembly stays in view. The point picked at 210 is
    // then measured from the pin's own origin, 210 - 200 = 10.
    CONTEXT_set_work_occ(component);
    PMI::IPMIDesignInContextManager::SetDesignInContext(true);

    Open("CoordinateNote");
    user.Pick("m_trackingPoint", { .object = shownEdge, .point = { 210, 0, 0 } }, KZUI_snap_pick);
    EXPECT_EQ(Shown()[1], "X 10.000");

    // The same edge in a second component. It lies outside the component being worked in, so the
    // pick is refused.
    const Tag elsewhere = OCC_ask_occ_of_proto_in_part_occ(edge, Headless::AddComponent(part, pin));
    EXPECT_FALSE(user.Pick("m_trackingPoint", { .object = elsewhere, .point = { 5, 0, 0 } }));
}

TEST_F(CoordinateNote, MeasuresInTheSystemOfAComponent)
{
    const Tag pin = Headless::CreatePart("pin");
    const Tag system =
        Headless::CreateCoordinateSystem(Headless::CreateXform({ 1, 0, 0 }, { 0, 1, 0 }, { -1, 0, 0 }, pin), pin);
    Math::Matrix4 moved;
    moved.m[3] = 200;
    const Tag shownSystem = OCC_ask_occ_of_proto_in_part_occ(system, Headless::AddComponent(part, pin, moved));
    OpenAndTrack();
    ASSERT_TRUE(user.Control<UICOMP_coord_system>("m_trackingCsys").user_pick(shownSystem));
    // The component carries the system's origin from (1, 0, 0) to (201, 0, 0). From there the
    // point lies at (-198, 4, 0), and with Y pointing against the part's X this reads X 4 and Y
    // 198.
    EXPECT_EQ(Shown(), (TEXT_lines_s { "Coordinate Note", "X 4.000", "Y 198.000", "Z 0.000" }));
}

TEST_F(CoordinateNote, TakesAnyNumberOfDecimalPlacesButANegativeOne)
{
    System::Settings::Set(System::SettingKind::CustomerDefault, "PMI_CoordinateNoteDecimalPlaces", 2);
    OpenAndTrack();
    EXPECT_EQ(Shown()[1], "X 3.00");
    // A huge number is accepted, but the zeros shown are capped far below it.
    user.Enter("m_decimalPlace", "2000000000");
    EXPECT_EQ(Shown()[1], "X 3.000000000000000");
    // A negative number falls back to the customer default of 2 set above. Type leaves the keys
    // unconfirmed, and switching a row afterwards makes the field itself read 2 again.
    user.Type("m_decimalPlace", "-4");
    EXPECT_EQ(Shown()[1], "X 3.00");
    Include("Y", false);
    user.Type("m_decimalPlace", "-5");
    Include("Y", true);
    EXPECT_EQ(Read("m_decimalPlace"), "2");
}

TEST_F(CoordinateNote, WaitsForAPointAndForARow)
{
    Open("CoordinateNote");
    Place();
    EXPECT_FALSE(user.Okay());
    EXPECT_FALSE(user.Pick("m_trackingPoint", { .object = Headless::CreateDatumPlane({}, { 0, 0, 1 }) }));

    OpenAndTrack();
    // Has to be asked for before the rows are switched off, or the warning would not be expected.
    // It appears once.
    static_cast<PMIUI::UICompCoordinateNote&>(Dialog()).SetAskWarningBox(true);
    for (const char* row : { "X", "Y", "Z" })
        Include(row, false);
    Place();
    EXPECT_FALSE(user.Okay());
    EXPECT_EQ(std::ranges::count(MessageLog::Get().AskShown(), "PMI_NotesCoordinateNote", &ShownMessage::key), 1);
    // One row is enough, even K, which has no value for a bare point.
    Include("K", true);
    user.Okay();
}

TEST_F(CoordinateNote, NeedsANewPointWhenItsOwnIsGoneAndTakesNoneWhenInherited)
{
    OpenAndTrack();
    ANNOT_annotation* note = Finish();
    UPDATE_log_entity_to_delete(point);
    UPDATE_do_update_no_message();

    Open("CoordinateNote", note);
    // Without its point the reopened note cannot be confirmed until another one is picked.
    EXPECT_FALSE(user.Okay());
    user.Pick("m_trackingPoint", Headless::CreatePoint({ 7, 0, 0 }));
    user.Okay();
    EXPECT_EQ(Shown(note)[1], "X 7.000");

    // Set directly on the attribute, as no control is used for it here. The next dialog then locks
    // the tracking point.
    AskAttributeOf(note->GetTag())->inherited = true;
    Open("CoordinateNote", note);
    EXPECT_FALSE(TrackingPoint().CanTakeInput());
}

}

}
