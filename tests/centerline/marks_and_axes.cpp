/*
 * Tests center marks and 3D centerlines, and with them the rules that hold for more than one kind
 * of centerline. The tests act through the open dialog and compare the lines of the centerline,
 * its associated objects and the messages shown. Most expected numbers follow from one sum: a line
 * reaches the radius of 3 and the extension of 3 beyond the center of a hole, or just the
 * extension beyond a crossing or the end of a cylinder.
 */
#include "host/annotation/centerline/region_queries.h"
#include "host/display/temporary_display.h"
#include "host/pmi/pmi_object.h"
#include "host/system/settings.h"
#include "tests/centerline/centerline_test.h"

namespace Quor::Tests {

namespace {

using CenterMark = CenterlineTest;
using Centerline3d = CenterlineTest;
using Centerlines = CenterlineTest;

void ExpectLine(const Annot::CenterlineObject::Line& line, const Math::Point3& start, const Math::Point3& end)
{
    // Start and end are not interchangeable: a line with the right ends in the wrong order fails.
    EXPECT_NEAR(Distance(line.start, start) + Distance(line.end, end), 0, 1e-9);
}

TEST_F(CenterMark, IsOneForAllOrOneForEach)
{
    // Each hole has two lines, one across and one up, so three holes in one mark give six.
    EXPECT_EQ(Make(centerMark, holes)->GetLines().size(), 6u);
    ExpectLine(All()[0]->GetLines()[0], { 29, 20, 0 }, { 41, 20, 0 });
    Delete(All()[0]->GetTag());

    user.Open(centerMark);
    Pick({ holes[0] });
    user.Switch("m_multipleCenterMarks", true);
    // The toggle is switched on after the first pick, which must still become a mark of its own
    // beside the two picked together.
    ASSERT_TRUE(Dialog().GetObjectSelection()->user_pick_many({ holes[1], holes[2] }));
    user.Okay();
    ASSERT_EQ(All().size(), 3u);
    EXPECT_EQ(All()[2]->GetNumAssociatedObjects(), 0);
    ExpectLine(All()[2]->GetLines()[1], { -5, -6, 0 }, { -5, 6, 0 });

    // The toggle is remembered.
    Make(centerMark, { Hole(90, 0) });
    EXPECT_EQ(All().size(), 4u);
}

TEST_F(Centerlines, HaveAnExtensionHandleAtEachEndOfALine)
{
    // Seen from above, the offset from the center is (15, 20), so it lies on the circle of 25, but
    // 8 above the other holes. Handles placed in the plane of the others would miss the line ends.
    const Tag slanting = Headless::CreateArc({ 25, 40, 8 }, 3);
    const struct {
        const char* dialog;
        std::vector<Tag> objects;
        int ends;
    } rows[] { { boltCircle, { holes[0], holes[1], holes[2], slanting }, 2 }, { centerMark, { slanting }, 4 } };
    for (const auto& [dialog, objects, ends] : rows) {
        user.Open(dialog);
        Pick(objects);
        // Comparing pointers is enough, as the row holds this very constant. The angle turns the
        // mark, and its four handles have to turn with the lines.
        if (dialog == centerMark)
            user.Enter("m_settings/m_angle", "30");
        const std::vector<Annot::CenterlineObject::Line>& lines = All().back()->GetLines();
        EXPECT_EQ(ends, std::ranges::count_if(Dialog().GetExtensionHandles(), [&](const UIFW_handle* handle) {
            // Handles that are hidden or stand elsewhere do not count, so the number falls short
            // if one is misplaced.
            return handle->ask_visibility() && std::ranges::any_of(lines, [&](const auto& line) {
                return std::min(Distance(handle->ask_origin(), line.start), Distance(handle->ask_origin(), line.end))
                    < 1e-9;
            });
        })) << dialog;
        user.Cancel();
    }
}

TEST_F(Centerlines, HaveTheirHandlesFromTheStartOfAnEdit)
{
    for (const auto& [dialog, objects] : AskKinds()) {
        Annot::CenterlineObject* centerline = Make(dialog, objects);
        user.Open(dialog, centerline);
        const std::size_t planes = Headless::DisplayLog::All().size();
        UIFW_handle* extension = Dialog().GetExtensionHandles()[0];
        ASSERT_TRUE(extension->ask_visibility()) << dialog;
        // A copy, so that the drag cannot change what it is compared with.
        const auto before = centerline->GetLines();
        user.DragTo(extension, 20);
        EXPECT_NE(centerline->GetLines(), before) << dialog;
        // Dragging must not add to the temporary display: the count from the opening of the edit
        // still holds.
        EXPECT_EQ(Headless::DisplayLog::All().size(), planes) << dialog;
        user.Cancel();
    }
}

TEST_F(CenterMark, GivesUpTheHandleOfACircleThatOthersHaveDeleted)
{
    const Tag circle = Hole(70, 0);
    user.Open(centerMark);
    Pick({ circle });
    Delete(circle);
    // The circle is gone while the dialog is open. Removing it, and choosing Remove once more,
    // must both pass without a message.
    for (int i = 0; i < 2; i++)
        ChooseAt(0, "Remove");
    EXPECT_TRUE(TakeMessages().empty());
}

TEST_F(CenterMark, DropsAConcentricCircle)
{
    user.Open(centerMark);
    // Both circles are centered on (35, 20). The second pick is accepted at first and then taken
    // out again with the message, so Pick itself reports no failure.
    Pick({ holes[0], Headless::CreateArc({ 35, 20, 0 }, 9) });
    EXPECT_EQ(LastMessage(), ERROR_decode(Annot::objectsCoincide));
    EXPECT_EQ(Dialog().GetObjectSelection()->flatten(), std::vector { holes[0] });
    EXPECT_EQ(Associated().flatten(), std::vector { holes[0] });
}

TEST_F(CenterMark, StandsOnAnIntersectionAndIsAssociatedWithBothCurves)
{
    const Tag across = Headless::CreateLine({ 0, 70, 0 }, { 100, 70, 0 }),
              up = Headless::CreateLine({ 60, 0, 0 }, { 60, 100, 0 });
    user.Open(centerMark);
    ASSERT_TRUE(Dialog().GetObjectSelection()->user_pick_intersection({ .object = across }, { .object = up }));
    // The curves cross at (60, 70). A crossing has no radius, so the line reaches just 3 to either
    // side.
    ExpectLine(All().at(0)->GetLines()[0], { 57, 70, 0 }, { 63, 70, 0 });
    EXPECT_EQ(Associated().flatten(), (std::vector { across, up }));

    // One handle stands for the whole crossing, and both curves leave with it.
    ChooseAt(0, "Remove");
    EXPECT_TRUE(All().empty() && Associated().ask_picks().empty());
}

TEST_F(CenterMark, StandsOnTwoIntersectionsOfOneCurve)
{
    const Tag across = Headless::CreateLine({ 0, 70, 0 }, { 100, 70, 0 });
    user.Open(centerMark);
    for (const double x : { 20, 60 })
        Dialog().GetObjectSelection()->user_pick_intersection(
            { .object = across }, { .object = Headless::CreateLine({ x, 0, 0 }, { x, 100, 0 }) });
    ASSERT_EQ(All().at(0)->GetLines().size(), 4u);
    ExpectLine(All()[0]->GetLines()[2], { 57, 70, 0 }, { 63, 70, 0 });
}

TEST_F(CenterMark, KeepsTheAssociatedObjectsThatItStillNeeds)
{
    const auto line = [](const Math::Point3& start, const Math::Point3& end) {
        return Headless::CreateLine(start, end);
    };
    const Tag across = line({ 0, 70, 0 }, { 100, 70, 0 });
    const Tag left = line({ 20, 0, 0 }, { 20, 100, 0 }), right = line({ 60, 0, 0 }, { 60, 100, 0 });
    user.Open(centerMark);
    UICOMP_selection& objects = *Dialog().GetObjectSelection();
    ASSERT_TRUE(objects.user_pick_intersection({ .object = across }, { .object = left }));
    ASSERT_TRUE(objects.user_pick_intersection({ .object = across }, { .object = right }));
    ChooseAt(0, "Remove");
    // The first crossing is gone, but the second still needs the curve across, so only the left
    // one is dropped.
    EXPECT_EQ(Associated().flatten(), (std::vector { across, right }));
    Pick({ holes[0] });
    ASSERT_TRUE(objects.user_deselect(right));
    // Deselecting one curve of a crossing removes the crossing, and now nothing needs the curve
    // across any more.
    EXPECT_EQ(Associated().flatten(), std::vector { holes[0] });

    auto* region = OM::NewObject<Annot::BaseRegion>();
    const Tag rim = Hole(60, 0), otherRim = Hole(90, 0);
    for (const Tag curve : { rim, otherRim })
        region->boundary.Append(OM::TagToTypedPointer<Headless::GeometricEntity>(curve));
    Pick({ rim, otherRim });
    ASSERT_TRUE(objects.user_deselect(rim));
    // Curves that bound a region are represented by the region, once for both. It stays after the
    // first rim goes because the other rim still needs it.
    EXPECT_EQ(Associated().flatten(), (std::vector { holes[0], region->GetTag() }));
}

TEST_F(CenterMark, HearsNothingOfLostHolesThatTheUserRemovesTogether)
{
    const std::vector<Tag> lost { Hole(60, 0), Hole(80, 0), Hole(100, 0) };
    Annot::CenterlineObject* mark = Make(centerMark, { lost[0], holes[0], lost[1], lost[2] });
    for (const Tag hole : lost)
        Delete(hole);
    user.Open(centerMark, mark);
    // Clears what opening a retained mark may have reported, so that the next count covers the
    // removal alone.
    TakeMessages();
    ChooseAt(0, "Remove All Retained");
    EXPECT_EQ(TakeMessages().size(), 0u);
    EXPECT_EQ(Associated().flatten(), std::vector { holes[0] });
    user.Okay();
    EXPECT_FALSE(mark->IsRetained());
    // One hole is left of four, with its two lines.
    EXPECT_EQ(mark->GetLines().size(), 2u);
}

TEST_F(CenterMark, TakesTheAngleOfALineWhileItHasOneObject)
{
    const Tag line = Headless::CreateLine({}, { 30, 40, 0 });
    user.Open(centerMark);
    Pick({ holes[0] });
    user.Switch("m_settings/m_associativeAngle/m_associative", true);
    ASSERT_TRUE(Dialog().GetSettings()->GetAngleLine()->user_pick({ .object = line }));
    user.Okay();
    // The line's direction is (0.6, 0.8), so six units from (35, 20) change x by 3.6 and y by 4.8
    // to either side.
    ExpectLine(All()[0]->GetLines()[0], { 31.4, 15.2, 0 }, { 38.6, 24.8, 0 });

    Delete(line);
    EXPECT_TRUE(All()[0]->IsRetained());
    user.Open(centerMark, All()[0]);
    // An angle line serves a mark with one object. The second hole puts the angle field out of
    // use, so the lost line no longer keeps the mark retained and its lines lie level again.
    Pick({ holes[1] });
    EXPECT_FALSE(Dialog().GetSettings()->GetAngleField()->IsActive());
    user.Okay();
    EXPECT_FALSE(All()[0]->IsRetained());
    ExpectLine(All()[0]->GetLines()[0], { 29, 20, 0 }, { 41, 20, 0 });
}

TEST_F(Centerline3d, RunsBeyondBothEndsOfItsCylinder)
{
    // The default differs from the 5 entered first, so the 7 seen after -1 must come from the
    // default and not from the last good value.
    System::Settings::Set(System::SettingKind::CustomerDefault, "Drafting_centerlineExtension_MU", 7.0);
    user.Open(axis);
    EXPECT_FALSE(Dialog().GetObjectSelection()->user_pick({ .object = holes[0] }));
    Pick({ Shaft(0) });
    for (const auto& [entered, extension] : { std::pair { 5.0, 5.0 }, { -1.0, 7.0 } }) {
        ASSERT_TRUE(Dialog().GetSettings()->GetExtensionField()->user_replace(STR_format("%g", entered)));
        ExpectLine(All().at(0)->GetLines().at(0), { 0, 0, -extension }, { 0, 0, 40 + extension });
    }
    user.Drag(Dialog().GetExtensionHandles()[1], { 0, 0, 52 });
    // The drag sets one extension for both ends: 52 is 12 beyond the end at 40, so the other end
    // moves to -12.
    ExpectLine(All().at(0)->GetLines().at(0), { 0, 0, -12 }, { 0, 0, 52 });
}

TEST_F(Centerline3d, IsMadeForEachCylinderUnlessTheUserHasAssociatedObjects)
{
    const Tag first = Shaft(0), second = Shaft(20);
    user.Open(axis);
    Pick({ first, second });
    EXPECT_FALSE(Dialog().GetAssociativityHandle(0)->IsActivated());
    EXPECT_TRUE(Dialog().GetAssociativityHandle(1)->IsActivated());
    EXPECT_EQ(std::ranges::count(JAM::GetJournal(), "SetIndex", &JAM::JournalEntry::operation), 2);
    // With several centerlines in the making the list stays empty, though each finished one is
    // associated with its own cylinder.
    EXPECT_TRUE(Associated().ask_picks().empty());
    user.Okay();
    ASSERT_EQ(All().size(), 2u);
    EXPECT_EQ(All()[1]->GetNthAssociatedObject(1), second);

    user.Open(axis);
    Pick({ first });
    // An object chosen by the user cannot be shared out among several centerlines, so from here on
    // a second cylinder is refused.
    user.Pick(associatedObjects, holes[0]);
    EXPECT_FALSE(Dialog().GetObjectSelection()->user_pick({ .object = second }));
    // The space at the end belongs to the message and to the comparison.
    EXPECT_EQ(LastMessage(), "Remove all Associated Objects to create multiple 3D centerlines ");
}

TEST_F(Centerline3d, IsRepairedByANewPick)
{
    const Tag body = Headless::CreateCylinder({}, { 0, 0, 40 }, 5), other = Shaft(20);
    Annot::CenterlineObject* centerline = Make(axis, { Headless::FacesOf(body).front() });
    Delete(body);
    user.Open(axis, centerline);
    EXPECT_TRUE(LastMessage().starts_with("Remove retained associativity handles"));
    // The new cylinder takes the place of the lost one, so there is one line afterwards and not
    // two.
    Pick({ other });
    user.Okay();
    EXPECT_FALSE(centerline->IsRetained());
    ASSERT_EQ(centerline->GetLines().size(), 1u);
    ExpectLine(centerline->GetLines()[0], { 20, 0, -3 }, { 20, 0, 43 });
}

TEST_F(Centerlines, AreNotAssociatedWithWhatDependsOnThem)
{
    const auto associate = [&](Annot::CenterlineObject* centerline, Annot::CenterlineObject* with) {
        user.Open(centerMark, centerline);
        // A refused pick skips Okay and leaves the dialog open, which is why a Cancel follows the
        // loop.
        return user.Pick(associatedObjects, with->GetTag()) && user.Okay();
    };
    auto *a = Make(centerMark, { holes[0] }), *b = Make(centerMark, { holes[1] }), *c = Make(centerMark, { holes[2] });
    ASSERT_TRUE(associate(b, a));
    ASSERT_TRUE(associate(c, b));
    // The mark a is refused as itself, b because it depends on a, and c because it does so through
    // b.
    for (Annot::CenterlineObject* dependent : { a, b, c })
        EXPECT_FALSE(associate(a, dependent));
    user.Cancel();

    // A stored ring that the edited centerline is no part of.
    Annot::GlueBuilderData data = a->GetData();
    // Now a depends on c, c on b and b on a. A search that starts at a comes round to a again
    // without meeting the new mark, so it has to end there and accept.
    data.associatedObjects = { c->GetTag() };
    a->SetData(data);
    EXPECT_TRUE(associate(Make(centerMark, { Hole(90, 0) }), a));
}

TEST_F(Centerlines, HaveTheHandleOfAnObjectAgainWhenItsRemovalIsUndone)
{
    const Tag shaft = Shaft(0);
    user.Open(axis);
    Pick({ shaft });
    ASSERT_TRUE(Dialog().GetObjectSelection()->user_deselect(shaft));
    user.Undo();

    ASSERT_NE(Dialog().GetAssociativityHandle(0), nullptr);
    // These steps have no expectation of their own; they take the restored handle through
    // individual extensions and Okay.
    user.Switch("m_settings/m_individualDistance", true);
    user.Okay();
}

TEST_F(Centerlines, KeepWhatTheyInheritFromAnotherPart)
{
    for (const auto& [dialog, objects] : AskKinds()) {
        Annot::CenterlineObject* centerline = Make(dialog, objects);
        PMI::PmiObject::Find(centerline->GetTag())->inherited = true;
        for (const bool isBidirectional : { false, true }) {
            SCOPED_TRACE(dialog);
            System::Settings::Set(System::SettingKind::Preference, "PMI_AllowBidirectionalEdit", isBidirectional);
            user.Open(dialog, centerline);
            // The geometry stays locked whatever the preference says, while the sizes and the
            // extension handle open up when editing in both directions is allowed.
            EXPECT_FALSE(Dialog().GetObjectSelection()->IsActive() || Associated().IsActive());
            for (const char* field : { "m_settings/m_gap", "m_settings/m_size", "m_settings/m_extension" })
                EXPECT_EQ(user.Control(field).CanTakeInput(), isBidirectional);
            EXPECT_EQ(Dialog().GetExtensionHandles()[0]->ask_sensitivity(), isBidirectional);
            user.Cancel();
        }
    }
}

}

}
