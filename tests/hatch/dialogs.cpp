/*
 * Plays a user in the hatch and area fill dialogs: which notes become islands, with what margins,
 * and how an angle spreads over the hatches of a section view. The tests draw, open a dialog,
 * click in regions and compare what the finished hatch holds. Several open the same hatch again,
 * because an edit starts from the islands and margins stored in it. The margin also carries over
 * from one dialog to the next.
 */
#include "host/annotation/hatch/section_hatches.h"
#include "host/display/highlighting.h"
#include "host/drawing/sheets.h"
#include "host/part/model_update.h"
#include "host/pmi/editing_services.h"
#include "tests/hatch/hatch_test.h"

namespace Quor::Tests {

namespace {

using namespace Headless;
using Islands = ANN_HATCH::Islands;
using TextIslands = HatchTest;

constexpr int marginItem = AnnotUI::UICompHatchHandle::marginItem;

TEST_F(TextIslands, AreTheNotesInsideTheLoops)
{
    DrawPlate();
    // The right region has the circle around (70, 30) as a hole, so inHole counts once holes are
    // ignored. The note at (44, 30) is in the circle around (40, 30), which lies across the side
    // of the region and bounds it either way.
    const Tag inside = WriteNote({ 90, 50, 0 }), inHole = WriteNote({ 70, 30, 0 });
    WriteNote({ 44, 30, 0 });  // In the region's box only
    Open();
    Click(90, 10);
    // Entered once; the two hatches below get their 40 from what the dialog remembers.
    user.EnterInBox(Dialog().GetGwifDlg(), marginItem, 40);
    EXPECT_EQ(Finish().GetIslands(), (Islands { { inside, 40 } }));

    Open();
    user.Switch("m_boundary/m_ignoreHolesIslands", true);
    Click(90, 10);
    EXPECT_EQ(Finish().GetIslands(), (Islands { { inside, 40 }, { inHole, 40 } }));

    Open();
    user.Switch("m_automaticallyExcludeText", false);
    Click(90, 10);
    user.Pick("m_annotationToExclude", inHole);
    EXPECT_EQ(Finish().GetIslands(), (Islands { { inHole, 40 } }));
}

TEST_F(TextIslands, GoWithTheirBoundary)
{
    DrawPlate();
    WriteNote({ 20, 50, 0 });
    const Tag kept = WriteNote({ 90, 50, 0 });
    // The left note has to leave with its region both right after the click and when the
    // boundaries are read back from a finished hatch.
    for (const bool isInEdit : { false, true }) {
        Open();
        Click(10, 10);
        Click(90, 10);
        if (isInEdit)
            Open(&Finish());
        EXPECT_EQ(Dialog().GetFocusHandleLength(), 2);
        user.Select(boundaries, 0);
        user.Delete(boundaries);
        EXPECT_EQ(Dialog().GetFocusHandleLength(), 1);
        EXPECT_EQ(Finish().GetIslands(), (Islands { { kept, ANN_GBL_AskXhatchMargin() } }));
    }
}

TEST_F(TextIslands, PickedByHandOutsideTheRegionsStay)
{
    DrawPlate();
    const Tag beside = WriteNote({ 150, 50, 0 }), inside = WriteNote({ 20, 50, 0 });
    Open();
    // Off for the pick by hand, then on again so that the clicks look for notes. No click can find
    // the note at x = 150, as it is in no region.
    user.Switch("m_automaticallyExcludeText", false);
    user.Pick("m_annotationToExclude", beside);
    user.Switch("m_automaticallyExcludeText", true);
    Click(90, 10);
    Click(10, 10);
    ANN_HATCH& hatch = Finish();
    const Islands both { { beside, ANN_GBL_AskXhatchMargin() }, { inside, ANN_GBL_AskXhatchMargin() } };
    EXPECT_EQ(hatch.GetIslands(), both);

    Open(&hatch);
    // Neither a new tolerance nor a further region without notes may drop an island that the hatch
    // has.
    user.Enter("m_boundary/m_distanceTolerance", "0.3");
    Click(70, 30);
    Finish();
    EXPECT_EQ(hatch.GetIslands(), both);

    Open(&hatch);
    // Set 1 is the left region, which was clicked second.
    user.Select(boundaries, 1);
    user.Delete(boundaries);
    Finish();
    EXPECT_EQ(hatch.GetIslands(), (Islands { both.front() }));
}

TEST_F(TextIslands, AreLookedForInAHatchWhenTheUserAsksForThem)
{
    DrawPlate();
    const Tag note = WriteNote({ 20, 50, 0 });
    Open();
    user.Switch("m_automaticallyExcludeText", false);
    Click(10, 10);
    ANN_HATCH& hatch = Finish();
    EXPECT_TRUE(hatch.GetIslands().empty());

    Open(&hatch);
    // Switching the option on starts the search without a new click, and switching it off takes
    // the found note away again.
    for (const bool isOn : { true, false, true }) {
        user.Switch("m_automaticallyExcludeText", isOn);
        EXPECT_EQ(Dialog().GetFocusHandleLength(), isOn);
    }
    Finish();
    EXPECT_EQ(hatch.GetIslands(), (Islands { { note, ANN_GBL_AskXhatchMargin() } }));
}

TEST_F(TextIslands, AtOnePlaceKeepTheirOwnMargins)
{
    DrawPlate();
    // At the same place the notes can be told apart only by their handles, which follow the order
    // of the islands.
    const Tag first = WriteNote({ 20, 50, 0 }), second = WriteNote({ 20, 50, 0 });
    // The handle has to be clicked first, since with individual margins the box belongs to one
    // island.
    const auto enter = [&](int handle, double margin) {
        user.Click(Dialog().GetFocusHandle(handle));
        user.EnterInBox(Dialog().GetGwifDlg(), marginItem, margin);
    };
    Open();
    Click(10, 10);
    EXPECT_TRUE(Dialog().GetGwifDlg()->ask_visibility());
    user.Switch("m_individualMargin", true);
    EXPECT_FALSE(Dialog().GetGwifDlg()->ask_visibility() || user.IsShown("m_marginValue"));
    enter(0, 20);
    enter(1, 50);
    // Beyond the limit, so the box falls back to the default margin while the island keeps its 50.
    enter(1, 100.001);
    EXPECT_EQ(Dialog().GetGwifDlg()->ask_item(marginItem).value, ANN_GBL_AskXhatchMargin());
    EXPECT_NE(TakeMessage().find("less than or equal to 100.", 0), UString::npos);
    ANN_HATCH& hatch = Finish();
    EXPECT_EQ(hatch.GetIslands(), (Islands { { first, 20 }, { second, 50 } }));

    // The edit of another hatch makes the dialog remember a common margin.
    Open();
    user.Switch("m_individualMargin", false);
    Click(70, 30);
    Open(&Finish());
    user.Enter("m_marginValue", "30");
    Finish();
    // The hatch brings its own margins, so the common 30 of the edit before must not show up here.
    Open(&hatch);
    EXPECT_EQ(Dialog().GetFocusHandle(1)->ask_description(), "Margin 50.000000");
    // This leaves the islands that came with the hatch, unlike those a search found in the same
    // session, so the second keeps its margin.
    user.Switch("m_automaticallyExcludeText", false);
    user.Deselect("m_annotationToExclude", first);
    user.Okay();
    EXPECT_EQ(hatch.GetIslands(), (Islands { { second, 50 } }));
}

TEST_F(TextIslands, KeepTheCommonMarginOfTheBoxWhenTheyGetTheirOwn)
{
    DrawPlate();
    const Tag note = WriteNote({ 20, 50, 0 });
    Open();
    Click(10, 10);
    user.EnterInBox(Dialog().GetGwifDlg(), marginItem, 40);
    EXPECT_EQ(Dialog().GetFocusHandle(0)->ask_description(), "Margin 40.000000");
    // Individual margins start from the common 40, not from the default.
    user.Switch("m_individualMargin", true);
    EXPECT_EQ(Finish().GetIslands(), (Islands { { note, 40 } }));
}

TEST_F(TextIslands, ArePickedAndMarkedWithoutAPreviewToo)
{
    DrawPlate();
    const Tag first = WriteNote({ 20, 50, 0 }), second = WriteNote({ 10, 50, 0 });
    Open();
    Click(10, 10);
    user.Switch("m_automaticallyExcludeText", false);
    user.SetPreview(false);
    // An arc is no annotation, so the pick is refused.
    EXPECT_FALSE(user.Pick("m_annotationToExclude", CreateArc({}, 5)));
    user.Pick("m_annotationToExclude", first);
    user.Pick("m_annotationToExclude", second);
    EXPECT_EQ(Dialog().GetFocusHandleLength(), 2);
    const UIFW_gwif_dialog& box = *Dialog().GetGwifDlg();
    EXPECT_EQ(box.ask_subject(), first);
    user.Deselect("m_annotationToExclude", first);
    // The box goes over to the note that remains and disappears with the last one.
    EXPECT_EQ(box.ask_subject(), second);
    user.Deselect("m_annotationToExclude", second);
    EXPECT_FALSE(box.ask_visibility());
}

TEST_F(TextIslands, AMarginOutOfRangeHoldsTheApplyBack)
{
    DrawPlate();
    const Tag note = WriteNote({ 20, 50, 0 });
    Open();
    Click(10, 10);
    user.Enter("m_marginValue", "-0.001");
    EXPECT_FALSE(user.Apply());
    EXPECT_NE(TakeMessage().find("greater than or equal to 0.", 0), UString::npos);

    // The dialog goes on after the refusal, and the upper limit itself is allowed.
    user.Enter("m_marginValue", "100");
    EXPECT_EQ(Finish().GetIslands(), (Islands { { note, 100 } }));
}

TEST_F(HatchTest, ABoundaryWhoseViewIsDeletedHasToBeSelectedAnew)
{
    DrawPlate();
    const Tag member = Drawing::AddMemberView(sheet, CreateView(), 1, { 200, 0, 0 });
    Open();
    Click(70, 30, member);
    UPDATE_delete_objects_immediately({ member });
    // Both states are tried while the view is gone, as the search for notes has to cope with that
    // too.
    for (const bool isOn : { false, true })
        user.Switch("m_automaticallyExcludeText", isOn);
    EXPECT_FALSE(user.Okay());
    // Taking the message forgets it, so the same text after the next click is a new refusal.
    EXPECT_EQ(TakeMessage(), ERROR_decode(Annot::boundaryViewIsGone));
    Click(10, 10);
    EXPECT_EQ(TakeMessage(), ERROR_decode(Annot::boundaryViewIsGone));
    // The boundary and the row for a new one, so the click added nothing. The boundary holds the
    // dialog to its deleted view until it is removed.
    EXPECT_EQ(SetNames().size(), 2u) << "one view at a time";

    user.Select(boundaries, 0);
    user.Delete(boundaries);
    Click(10, 10);
    EXPECT_EQ(Annot::HatchUtils::GetHatchView(Finish().GetTag()), sheet);
}

TEST_F(HatchTest, ASolidKindConvertsAnEditedFillUntilItIsCancelled)
{
    DrawPlate();
    Open<AnnotUI::UICompAreafill>();
    Click(10, 10);
    ANN_HATCH& fill = Finish();
    EXPECT_EQ(fill.GetEntitySubtype(), RM_area_fill);

    Open<AnnotUI::UICompAreafill>(&fill);
    user.Choose("m_hatchFillSettings/m_fillKind", Annot::HatchFillSettingsBuilder::solidFill);
    // The edited object changes its subtype at once, before OK, so Cancel has to turn it back.
    EXPECT_EQ(fill.GetEntitySubtype(), RM_solid_fill);
    user.Cancel();
    EXPECT_EQ(fill.GetEntitySubtype(), RM_area_fill);
}

// Two cut faces of one component and one of another, in a view with assembly crosshatching.
class SectionHatch : public HatchTest {
protected:
    // The view exists before this body runs, as it is initialized where it is declared. The first
    // two hatches share the shaft; their circles stand 30 apart with radius 10 and don't touch.
    SectionHatch()
    {
        VIEW_set_clocking(view, true);
        VIEW_set_restrict_crosshatch_angle(view, true);
        const Tag section = Drawing::AddSection(view), shaft = CreateBox({}, { 1, 1, 1 }),
                  hub = CreateBox({}, { 1, 1, 1 });
        for (const Tag cut : { shaft, shaft, hub })
            hatches.push_back(
                Drawing::AddSectionHatch(section, cut, { CreateArc({ 30.0 * hatches.size(), 0, 0 }, 10) }));
        Open(TagToHatch(hatches[0]));
    }

    static ANN_HATCH* TagToHatch(Tag hatch) { return OM::TagToTypedPointer<ANN_HATCH>(hatch); }
    static auto Count(MessageKind kind)
    {
        return std::ranges::count(MessageLog::Get().AskShown(), kind, &ShownMessage::kind);
    }

    const Tag view = Drawing::AddMemberView(sheet, CreateView(), 1, {});
    std::vector<Tag> hatches;
};

TEST_F(SectionHatch, AnAngleAsksOnceAndGoesToAllOfTheComponent)
{
    EXPECT_FALSE(Boundary().IsActive());
    user.Switch("m_hatchFillSettings/m_applyToAll", true);
    EXPECT_TRUE(IsHighlighted(hatches[1]));
    EXPECT_FALSE(IsHighlighted(hatches[2]));

    // The answer has to be in the queue before the steps that raise the question. With OK the view
    // gives up assembly crosshatching and keeps its restriction.
    MessageLog::Get().Queue(UIFW_RESULT_okay);
    user.Enter("m_hatchFillSettings/m_angle", "30");
    user.Okay();
    EXPECT_EQ(Count(MessageKind::question), 1);
    EXPECT_FALSE(VIEW_ask_clocking(view));
    EXPECT_TRUE(VIEW_ask_restrict_crosshatch_angle(view));
    EXPECT_EQ(TagToHatch(hatches[1])->look->angle, 30);
    EXPECT_EQ(TagToHatch(hatches[2])->look->angle, 45);
    EXPECT_TRUE(std::ranges::none_of(hatches, &IsHighlighted));
}

TEST_F(SectionHatch, GoesOverToAnotherOneByADoubleClickUnlessABreakoutMadeIt)
{
    user.DoubleClick(hatches[1]);
    EXPECT_EQ(TakeAnnotationToEdit(), hatches[1]);
    OM::TagToTypedPointer<VIEW_base>(view)->type = VIEW_breakout;
    EXPECT_FALSE(user.DoubleClick(hatches[1]));
}

TEST_F(SectionHatch, AKeptOptionLosesItsRestrictionUnlessTheAngleIsADiagonal)
{
    // 135 is a diagonal and fits the restriction, 30 doesn't. No answer is queued here, so the
    // option stays on and the restriction goes instead, with one alert.
    user.Enter("m_hatchFillSettings/m_angle", "135");
    EXPECT_TRUE(VIEW_ask_restrict_crosshatch_angle(view));
    user.Enter("m_hatchFillSettings/m_angle", "30");
    EXPECT_TRUE(VIEW_ask_clocking(view));
    EXPECT_FALSE(VIEW_ask_restrict_crosshatch_angle(view));
    EXPECT_EQ(Count(MessageKind::alert), 1);
}

}

}
