/*
 * Drives the dialog for section cuts as a user would and checks the features and views that come
 * out of it. The fixture opens the dialog, picks a target and a loop of lines as the cutter, and
 * reads back the limits and the height of the previewed cutter. Most tests then press OK, reopen
 * the feature by its index in the part, and ask the view which bodies it cuts. Limits are
 * distances from the plane of the loop, so they depend on the loop's height, the direction and the
 * extent of the targets.
 */
#include "host/display/view_bounds.h"
#include "host/display/view_sets.h"
#include "host/display/views.h"
#include "host/geometry/face_areas.h"
#include "host/geometry/lightweight_bodies.h"
#include "host/interfaces/features.h"
#include "host/part/model_update.h"
#include "host/part/occurrences.h"
#include "host/part/part_state.h"
#include "host/system/failing_calls.h"
#include "pmi/section/UICOMP_cut.h"
#include "tests/support/annotation_test.h"

namespace Quor::Tests {

namespace {

using namespace Headless;
using Math::Point3;
using Math::Vector3;
using Texts = std::vector<UString>;
using Tags = std::vector<Tag>;

constexpr const char* dialog = "Quor::UICOMP_cut";

class LegacySectionViews : public AnnotationTest {
protected:
    // With lines from each point to the next as the cutter.
    void Start(const std::vector<Point3>& points, Tag target = NULL_TAG)
    {
        // Leaves the dialog open, so that a test can go on changing it before it presses OK or
        // Cancel.
        user.Open(dialog);
        user.Pick("m_targetComponents", target ? target : block);
        // The member keeps the lines of the latest cutter alone, which lets a test delete one of
        // them afterwards.
        lines.clear();
        // Each line joins a point to the one before it, so a closed loop has to repeat its first
        // point: the five points of square give four lines.
        for (std::size_t i = 1; i < points.size(); i++)
            lines.push_back(CreateLine(points[i - 1], points[i]));
        // A failed assertion here leaves Start but not the test that called it.
        ASSERT_TRUE(user.Control<UICOMP_selection>("m_extrude/m_section").user_pick_many(lines));
    }

    std::pair<double, double> Limits() const
    {
        const auto read = [&](const char* path) {
            // Rounded to six decimals so that the tests can compare limits with ==, even for a
            // value such as -50 / 3.
            return std::round(user.Control<UICOMP_double>(path).ask_value() * 1e6) / 1e6;
        };
        return { read("m_extrude/m_start"), read("m_extrude/m_end") };
    }

    // The height of the cutter on the screen, 0 without one.
    double ShownHeight() const
    {
        Tags shown;
        user.AskDialog()->ask_popup_cand(shown);
        // The cutter may still be among the candidates while it is hidden, so an empty list and a
        // hidden body both count as no cutter.
        if (shown.empty() || RM_is_hidden(shown.front()))
            return 0;
        BOX3_box box;
        DSS_FIT_ask_fast_fit_model_bounds(shown, 0, 1.0, box);
        return box[5] - box[4];
    }

    bool IsSensitive(const char* path) const { return user.Control(path).CanTakeInput(); }
    MASTER_CUT_feature* Feature(int index) const { return OM::AskObjectsOfPart<MASTER_CUT_feature>(part).at(index); }
    Tag View(const char* name) const { return VIEW_ask_tag_of_view_name(part, name); }

    const Tag block = CreateBox({ 0, 0, 0 }, { 60, 40, 30 });
    const Point3 a { 5, 5, 10 }, b { 15, 5, 10 }, c { 15, 15, 10 }, d { 5, 15, 10 };
    const std::vector<Point3> square { a, b, c, d, a };
    Tags lines;
};

TEST_F(LegacySectionViews, ReachThroughTheirTargetsAndKeepEditedLimits)
{
    // The loop lies at the height 10 and the block reaches from 0 to 30, hence the limits 0 - 10
    // and 30 - 10. Reversing the direction swaps them and changes their signs.
    Start(square);
    EXPECT_EQ(std::ranges::count(JAM::GetJournal(), "CreateDirection", &JAM::JournalEntry::operation), 1);
    EXPECT_EQ(Limits(), std::pair(-10.0, 20.0));
    user.Control<UICOMP_direction>("m_extrude/m_direction").user_reverse();
    EXPECT_EQ(Limits(), std::pair(-20.0, 10.0));
    user.Enter("m_extrude/m_end", "3");
    user.Okay();

    Start(square);
    // The direction { 0, 4, 3 } has the length 5 and climbs 0.6 per unit, so the limits grow to
    // -10 / 0.6 and 20 / 0.6.
    user.Pick("m_extrude/m_vector", CreateLine({}, { 0, 4, 3 }));
    EXPECT_EQ(Limits(), std::pair(-16.666667, 33.333333));
    user.Pick("m_extrude/m_vector", edge);
    EXPECT_FALSE(user.Okay());
    EXPECT_EQ(TakeMessages(), Texts { ERROR_decode(cutterHasNoDepth) });
    // Takes back the edge, with which the cutter had no depth, so that OK succeeds with the
    // slanting line.
    user.Undo();
    user.Okay();

    user.Open(dialog, Feature(0));
    user.Enter("m_extrude/m_start", "-7");
    // The end is still the 3 that was entered before the feature was saved. Recalculating discards
    // both entered limits but keeps the reversed direction.
    EXPECT_EQ(Limits(), std::pair(-7.0, 3.0));
    user.Press("m_recalculateLimits");
    EXPECT_EQ(Limits(), std::pair(-20.0, 10.0));
}

TEST_F(LegacySectionViews, ReachThroughTargetsThatArePickedLaterUnlessTheUserHasEnteredLimits)
{
    // With the loop at 10, the tower moves the end to 100 - 10 and the mast to 200 - 10, as long
    // as no limit has been typed.
    const Tag tower = CreateBox({ 0, 0, 0 }, { 20, 20, 100 }), mast = CreateBox({ 0, 0, 0 }, { 20, 20, 200 });
    Start(square);
    user.Pick("m_targetComponents", tower);
    EXPECT_EQ(Limits(), std::pair(-10.0, 90.0));
    user.Okay();

    user.Open(dialog, Feature(0));
    user.Pick("m_targetComponents", mast);
    EXPECT_EQ(Limits(), std::pair(-10.0, 190.0));
    user.Enter("m_extrude/m_end", "3");
    user.Deselect("m_targetComponents", mast);
    // Without the typed 3, the end would fall back to the tower's 90 when the mast is dropped.
    EXPECT_EQ(Limits(), std::pair(-10.0, 3.0));
}

TEST_F(LegacySectionViews, TellOnceOfALoopThatIsOpenOrCrossesItself)
{
    const auto expectToldOnce = [](int error, int timesOnStatusLine) {
        // The kinds are counted first because TakeMessages takes the messages away. One more
        // message than those on the status line is expected, whatever their number.
        EXPECT_EQ(std::ranges::count(MessageLog::Get().AskShown(), MessageKind::status, &ShownMessage::kind),
            timesOnStatusLine);
        EXPECT_EQ(TakeMessages(), Texts(1 + timesOnStatusLine, ERROR_decode(error)));
    };
    // Two lines and then a third leave the loop open, so the status line tells of it twice, once
    // for each change of the section. The fourth line closes it and frees the controls that need a
    // closed loop.
    Start({ a, b, c });
    user.Pick("m_extrude/m_section", CreateLine(c, d));
    expectToldOnce(cutterIsOpen, 2);
    EXPECT_FALSE(IsSensitive("m_materialOutsideLoop") || IsSensitive("m_recalculateLimits"));
    EXPECT_FALSE(user.Okay());
    user.Pick("m_extrude/m_section", CreateLine(d, a));
    EXPECT_TRUE(IsSensitive("m_materialOutsideLoop") && IsSensitive("m_recalculateLimits"));
    user.Cancel();

    TakeMessages();
    // The diagonals a-c and b-d meet at { 10, 10, 10 }: the loop is closed but crosses itself, and
    // no cutter is shown.
    Start({ a, c, b, d, a });
    expectToldOnce(cutterCrossesItself, 1);
    EXPECT_EQ(ShownHeight(), 0);
}

TEST_F(LegacySectionViews, ShowTheirCutterUnlessTargetsArePickedOrThePreviewIsOff)
{
    Start(square);
    EXPECT_EQ(ShownHeight(), 30);
    user.Focus(&user.Control("m_targetComponents"));
    // The sphere spans the heights 5 to 15, inside the block's 0 to 30, so it does not change the
    // height of the cutter.
    user.Pick("m_targetComponents", CreateSphere({ 10, 10, 10 }, 5));
    EXPECT_EQ(ShownHeight(), 0);
    Tags cutter;
    user.AskDialog()->ask_popup_cand(cutter);
    // The hidden cutter is still a candidate, yet it must not become a target of its own cut.
    EXPECT_FALSE(user.Pick("m_targetComponents", cutter.at(0)));
    user.Focus(&user.Control("m_extrude/m_section"));
    EXPECT_EQ(ShownHeight(), 30);
    user.Okay();

    user.Open(dialog, Feature(0));
    EXPECT_EQ(ShownHeight(), 30);
    user.SetPreview(false);
    user.Enter("m_extrude/m_end", "5");
    EXPECT_EQ(ShownHeight(), 0);
    user.SetPreview(true);
    // The limits are now -10 and 5, which makes 15. The change made while the preview was off has
    // to show when it returns.
    EXPECT_EQ(ShownHeight(), 15);
}

TEST_F(LegacySectionViews, CutWholeBodiesAndComponentsThatAreMoreThanAPicture)
{
    const Tag pin = CreatePart("pin"), picture = CreatePart("picture"), absent = CreatePart("absent");
    const Tag pinBody = CreateCylinder({}, { 0, 0, 50 }, 5, pin), light = CreateBox({}, { 1, 1, 1 });
    LoadOnlyPictureOf(light);
    LoadOnlyPictureOf(CreateSphere({}, 5, picture));
    CreateSphere({}, 5, absent);
    // The sphere has to be made first, while its part is still loaded.
    SetLoadState(absent, LoadState::unloaded);
    const Tag component = AddComponent(part, pin);

    Start(square, component);
    EXPECT_EQ(Limits(), std::pair(-10.0, 40.0));
    // The list is built before the first pick, so the added components are already in the part by
    // then. It holds parts of bodies, a body with only a picture, a body of another part, a body
    // inside a component, and components without a usable body.
    for (const Tag refused : { face, edge, light, pinBody, OCC_ask_occ_of_proto_in_part_occ(pinBody, component),
             AddComponent(part, picture), AddComponent(part, absent), AddComponent(part, CreatePart("empty")) })
        EXPECT_FALSE(user.Pick("m_targetComponents", refused)) << JAM::Describe(refused);
    EXPECT_FALSE(user.Pick("m_extrude/m_section", EdgesOf(light).front()));
}

TEST_F(LegacySectionViews, CutNothingOfAComponentThatHasLeftItsSubassembly)
{
    const Tag pin = CreatePart("pin"), unit = CreatePart("unit");
    CreateCylinder({}, { 0, 0, 50 }, 5, pin);
    const Tag inner = AddComponent(unit, pin);
    // The target is the pin as it appears in the part, two levels down, while the deletion below
    // removes its prototype from the subassembly.
    Start(square, OCC_ask_occ_of_proto_in_part_occ(inner, AddComponent(part, unit)));
    user.Okay();
    UPDATE_delete_objects_immediately({ inner });
    VIEW_regen_cut(View("Section 1"));
    EXPECT_EQ(VIEW_ask_cut_bodies(View("Section 1")), Tags {});
}

TEST_F(LegacySectionViews, LeaveStandardViewsAndViewSetsAsTheyAre)
{
    Start(square);
    // The switch is hidden before the first cut and again once the view is in a view set. In both
    // cases the cut goes to a view of its own.
    EXPECT_FALSE(user.IsShown("m_useSaveAs"));
    user.Enter("m_saveAsName", "Top");
    EXPECT_FALSE(user.Okay());
    user.Enter("m_saveAsName", "Pocket");
    user.Okay();
    EXPECT_EQ(VIEW_ask_cut_bodies(View("Top")), Tags {});
    EXPECT_EQ(VIEW_ask_cut_bodies(View("Pocket")), Tags { block });

    const Tag lid = CreateBox({ 0, 0, 30 }, { 60, 40, 5 });
    Start(square, lid);
    // With the switch off the cut joins the view Pocket, whose name stays visible but locked, and
    // the lid is added to the block.
    user.Switch("m_useSaveAs", false);
    EXPECT_FALSE(IsSensitive("m_saveAsName"));
    EXPECT_EQ(user.Control<UICOMP_string>("m_saveAsName").ask_value(), "Pocket");
    user.Okay();
    EXPECT_EQ(VIEW_ask_cut_bodies(View("Pocket")), (Tags { block, lid }));

    CreateViewSet({ View("Pocket") });
    Start(square);
    EXPECT_FALSE(user.IsShown("m_useSaveAs"));
    user.Okay();
    EXPECT_EQ(VIEW_ask_cut_bodies(View("Section 1")), Tags { block });
}

TEST_F(LegacySectionViews, ShowTheirSettingsAgainAndWholeBodiesWhileTheyAreEdited)
{
    Start(square);
    EXPECT_FALSE(IsSensitive("m_hatchAngle") || IsSensitive("m_cutColor"));
    user.Switch("m_useCutHatch", true);
    user.Switch("use_cut_color", true);
    EXPECT_FALSE(user.Enter("m_hatchDistance", "0"));
    user.Enter("m_hatchDistance", "7");
    user.Enter("m_cutColor", "12");
    // Kept from before the reversal, to be compared with the negated direction when the feature is
    // reopened.
    const Vector3 outward = user.Control<UICOMP_direction>("m_materialOutsideLoop").ask_direction();
    ASSERT_TRUE(user.Control<UICOMP_direction>("m_materialOutsideLoop").user_reverse());
    user.Okay();

    user.Open(dialog, Feature(0));
    EXPECT_EQ(user.Control<UICOMP_value>("m_hatchDistance").ask_value(), 7);
    EXPECT_EQ(user.Control<UICOMP_value>("m_cutColor").ask_value(), 12);
    EXPECT_EQ(user.Control<UICOMP_direction>("m_materialOutsideLoop").ask_direction(), -outward);
    EXPECT_FALSE(user.IsShown("m_useSaveAs") || IsSensitive("m_saveAsName"));
    // The view cuts nothing while its feature is edited. A failed commit must leave it so, since
    // the dialog is still open, and Cancel brings the cut back.
    EXPECT_EQ(VIEW_ask_cut_bodies(View("Section 1")), Tags {});
    Headless::FailNextCall(JA::FeatureBuilder::interfaceName, "CommitFeature", cutterIsEmpty);
    EXPECT_FALSE(user.Okay());
    EXPECT_EQ(VIEW_ask_cut_bodies(View("Section 1")), Tags {});
    user.Cancel();
    EXPECT_EQ(VIEW_ask_cut_bodies(View("Section 1")), Tags { block });

    // The feature outlives its view, and pressing OK on it makes the view again under the same
    // name.
    UPDATE_delete_objects_immediately({ View("Section 1") });
    user.Open(dialog, Feature(0));
    user.Okay();
    EXPECT_EQ(VIEW_ask_cut_bodies(View("Section 1")), Tags { block });
}

TEST_F(LegacySectionViews, TellOfCutsThatTheModelHasLeftBehindUntilTheViewIsRegenerated)
{
    const auto addCut = [&] {
        Start(square);
        // Shown once the work view can take another cut; switched off, it keeps the cuts together
        // in one view.
        if (user.IsShown("m_useSaveAs"))
            user.Switch("m_useSaveAs", false);
        user.Okay();
        return TakeMessages();
    };
    EXPECT_EQ(addCut(), Texts {});
    Move(block, { 0, 0, 1 });
    // The message concerns the first cut, made before the block moved. The second one already fits
    // the moved block.
    EXPECT_EQ(addCut(), Texts { "Cut 1 no longer fits the model." });

    // Confirming the second cut brings the whole view up to date, so the third cut brings no
    // message about the first.
    user.Open(dialog, Feature(1));
    user.SwitchTo(user.AskDialog());
    user.Okay();
    EXPECT_EQ(addCut(), Texts {});

    // lines holds the cutter of the third cut, so its loop loses a side and the feature with the
    // index 2 fails when the view is regenerated.
    UPDATE_delete_objects_immediately({ lines.back() });
    VIEW_regen_cut(View("Section 1"));
    EXPECT_EQ(Feature(2)->status, FEAT_feature::failed);
}

}

}
