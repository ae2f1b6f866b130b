// Annotations on the drawing of an assembly, picked in a member view on what a component's component shows.

#include <gtest/gtest.h>

#include "host/annotation/core/annotation_object.h"
#include "host/annotation/dimension/dimension_object.h"
#include "host/annotation/symbol/frame_bar_object.h"
#include "host/display/view_dependency.h"
#include "host/geometry/shapes.h"
#include "host/object_model/undo_log.h"
#include "host/part/model_update.h"
#include "host/part/part_context.h"
#include "session/player.h"
#include "tests/support/near.h"

namespace Quor::Tests {

namespace {

using Lines = std::vector<std::string>;
using Math::Point3;

// The view shows the edge from (120, 140) to (160, 140) on the sheet.
class DrawingOfAssembly : public ::testing::Test {
protected:
    // Parts are built from the inside out, since a component names a part that already exists. The
    // offsets add up to (40, 80, 8), so the edge starts there in the assembly; at scale 0.5 about
    // (100, 100) that is (120, 140) on the sheet.
    void SetUp() override
    {
        Play({ "part plate", "line edge  0 0 0  80 0 0", "line side  80 0 0  100 30 0", "arc corner  70 70 0  10  0 90",
            "hole tapped  40 30 0  0 0 -20  8.5", "ship-element AP aft 0", "ship-element FP forward 80", "part group",
            "component inner plate  10 30 5", "part assembly", "component outer group  30 50 3", "view top  0 0 1",
            "sheet drawing  420 297", "drawing-view member drawing top 0.5  100 100 0" });
    }

    // Feeds the lines to the player one by one. The player outlives the call, so a dialog opened
    // in one call can be continued in the next.
    void Play(const Lines& lines)
    {
        auto next = lines.begin();
        try {
            player.Play([&] { return next == lines.end() ? std::nullopt : std::optional(*next++); });
        } catch (const Session::Refusal& refusal) {
            // The reader has already moved past the refused line, so that line is next[-1].
            // Rethrowing as a standard exception puts it into the test's failure message.
            throw std::runtime_error(next[-1] + ": expected " + refusal.what());
        }
    }

    Tag Find(const std::string& name) { return player.GetNames().Find(name); }

    // Takes the first object of the kind in the work part, so a test should place just one; at(0)
    // throws if placing made none.
    template <class Kind> Kind& Place()
    {
        Play({ "place 150 180 0", "cancel" });
        return *OM::AskObjectsOfPart<Kind>(CONTEXT_ask_work_part()).at(0);
    }

    // At the view's scale of 0.5 this moves the edge by (4, 2) on the sheet.
    void MoveEdge()
    {
        Headless::Move(Find("edge"), { 8, 4, 0 });
        UPDATE_do_update_no_message();
    }

    void Delete(const std::string& name)
    {
        // This merely logs the entity; the update that follows carries out the deletion and lets
        // dependent annotations react.
        UPDATE_log_entity_to_delete(Find(name));
        UPDATE_do_update_no_message();
    }

    Session::Player player { true };
};

// A dialog and the line that fills in its content, for annotations that carry a leader.
struct Symbol {
    std::string dialog, entry;
};

// GoogleTest finds this by argument-dependent lookup, so it has to stay in the namespace of
// Symbol. Without it failures would show the raw bytes of the parameter.
void PrintTo(const Symbol& symbol, std::ostream* stream) { *stream << symbol.dialog; }

const Symbol symbols[] {
    { "UICompDraftingNote", "type m_text/m_textblock/m_text DEBURR" },
    { "UICompIdSymbol", "type m_upperText 12" },
    { "UICompDraftingFeatureControlFrame", "set m_featureControlFrameDataList/m_rows[0]/m_toleranceValue 0.2" },
    { "UICompDraftingDatumFeatureSymbol", "set m_letter C" },
    { "UICompDraftingSurfaceFinish", "set m_a1 Ra 3.2" },
};

// With how the edge is taken and what is deleted.
class LeaderOnDrawingOfAssembly : public DrawingOfAssembly,
                                  public ::testing::WithParamInterface<std::tuple<Symbol, const char*, const char*>> {};

TEST_P(LeaderOnDrawingOfAssembly, FollowsItsEdgeAndStaysBehindRetained)
{
    const auto& [symbol, how, deleted] = GetParam();
    // The point (80, 80, 8) is the middle of the edge in the assembly: 40 along its 80 from x =
    // 40. On the sheet it becomes (140, 140).
    Play({ "open " + symbol.dialog, symbol.entry,
        how + std::string(" m_leader/m_leaders/m_rows[0]/m_leader outer/inner/edge 80 80 8 in member") });
    const auto& annotation = Place<ANNOT_annotation>();
    // Reads the annotation afresh on each call, so one lambda serves before and after the changes.
    const auto end = [&] { return annotation.GetLeaderDefinition(0).GetTerminatorPointOnDrawing(); };
    ExpectNear(end(), { 140, 140, 0 });

    MoveEdge();
    ExpectNear(end(), { 144, 142, 0 });
    EXPECT_FALSE(annotation.IsRetained());
    const Point3 origin = annotation.GetOrigin();

    Delete(deleted);
    EXPECT_TRUE(annotation.IsRetained());
    // With a component or the view gone the edge still exists in its part, and moving it must no
    // longer affect the annotation. A deleted edge cannot be moved. The std::string makes this
    // compare the characters and not the pointers.
    if (deleted != std::string("edge"))
        MoveEdge();
    // Opening and confirming without a change must neither mend the reference nor shift the leader
    // or the origin.
    Play({ "open " + symbol.dialog + " annotation", "okay" });
    EXPECT_TRUE(annotation.IsRetained());
    ExpectNear(end(), { 144, 142, 0 });
    ExpectNear(annotation.GetOrigin(), origin);
}

// Five symbols, two ways to take the edge and four deletions give 40 cases. The deletions cut the
// path to the edge at its end, at either component or at the view.
INSTANTIATE_TEST_SUITE_P(, LeaderOnDrawingOfAssembly,
    ::testing::Combine(::testing::ValuesIn(symbols), ::testing::Values("pick", "snap"),
        ::testing::Values("edge", "inner", "outer", "member")));

class DimensionOnDrawingOfAssembly : public DrawingOfAssembly, public ::testing::WithParamInterface<const char*> {};

TEST_P(DimensionOnDrawingOfAssembly, FollowsItsEdgeAndStaysBehindRetained)
{
    Play({ "open AnnotUI::UICompLinearDimension", "pick m_firstAssociativity outer/inner/edge in member" });
    const auto& dimension = Place<Annot::MeasurementDimension>();
    // The start of the first line stands for the dimension's place on the sheet.
    const auto start = [&] { return Annot::ComponentData::GetLineComponents(dimension.GetTag()).at(0).start; };
    const Point3 before = start();
    MoveEdge();
    const Point3 moved = start();
    // The edge moves 8 in the model, which is 4 on the sheet.
    EXPECT_NEAR(moved.x - before.x, 4, 1e-9);
    EXPECT_FALSE(dimension.IsRetained());

    Delete(GetParam());
    if (GetParam() != std::string("edge"))
        MoveEdge();
    EXPECT_TRUE(dimension.IsRetained());
    // The value is the edge's length in the model, 80, and not the 40 that it covers on the sheet.
    EXPECT_NEAR(dimension.GetValue(), 80, 1e-9);
    ExpectNear(start(), moved);
}

INSTANTIATE_TEST_SUITE_P(, DimensionOnDrawingOfAssembly, ::testing::Values("edge", "inner", "outer", "member"));

// One annotation made from start to end: the dialog, the steps that fill it and the line that
// places it. The default place suits dialogs that are put at a free point; the note instead snaps
// its origin to the edge.
struct Sitting {
    std::string dialog;
    Lines steps;
    std::string place = "place 150 180 0";
};

void PrintTo(const Sitting& sitting, std::ostream* stream) { *stream << sitting.dialog; }

const Sitting sittings[] {
    { "AnnotUI::UICompLinearDimension", { "pick m_firstAssociativity outer/inner/edge in member" } },
    { "AnnotUI::UICompRadialDimension", { "pick m_firstAssociativity outer/inner/corner in member" } },
    { "AnnotUI::UICompRadialDimension",
        { "set m_measurement/m_method \"Hole Callout\"", "pick m_firstAssociativity outer/inner/tapped in member" } },
    { "AnnotUI::UICompAngularDimension",
        { "pick m_firstAssociativity outer/inner/edge in member",
            "pick m_secondAssociativity outer/inner/side in member" } },
    { "AnnotUI::UICompChamferDimension", { "pick m_firstAssociativity outer/inner/side in member" } },
    { "AnnotUI::UICompCurveLengthDimension", { "pick m_firstAssociativity outer/inner/corner in member" } },
    { "AnnotUI::UICompOrdinateDimension",
        { "snap m_ordinateOrigin outer/inner/edge start in member",
            "snap m_secondAssociativities outer/inner/edge end in member" } },
    { "UICompDraftingNote", { "type m_text/m_textblock/m_text DEBURR" },
        "snap m_origin/m_origin outer/inner/edge end in member" },
};

class AnythingOnDrawingOfAssembly : public DrawingOfAssembly, public ::testing::WithParamInterface<Sitting> {};

// The edge lies at z = 8 in the assembly, so a height that leaked from the model would show in the
// box of an annotation. Heights are compared exactly with zero at four stages: while following the
// cursor, once placed, after the model moves and after an edit.
TEST_P(AnythingOnDrawingOfAssembly, LiesInItsSheetHoweverHighTheModelIs)
{
    const auto expectFlat = [](const char* when) {
        // Goes over the part's annotations instead of holding one, so the check also works before
        // anything has been placed.
        for (const ANNOT_annotation* annotation : OM::AskObjectsOfPart<ANNOT_annotation>(CONTEXT_ask_work_part())) {
            const BOX3_box box = annotation->extent->GetBox();
            EXPECT_EQ(std::pair(BOX3_ZMIN(&box), BOX3_ZMAX(&box)), std::pair(0.0, 0.0)) << when;
        }
    };
    const auto& [dialog, steps, place] = GetParam();
    Play({ "open " + dialog });
    Play(steps);
    expectFlat("while it follows the cursor");
    Play({ place, "cancel" });
    expectFlat("in its place");
    // Unlike MoveEdge this also lifts the edge by 3, to z = 11, so that the update is tested
    // against a change in height.
    Headless::Move(Find("edge"), { 8, 4, 3 });
    UPDATE_do_update_no_message();
    expectFlat("when the model has moved");
    Play({ "open " + dialog + " annotation", "okay" });
    expectFlat("after an edit");
}

INSTANTIATE_TEST_SUITE_P(, AnythingOnDrawingOfAssembly, ::testing::ValuesIn(sittings));

TEST_F(DrawingOfAssembly, UndoBringsBackADeletedViewWithWhatStoodInIt)
{
    Play({ "open AnnotUI::UICompLinearDimension", "pick m_firstAssociativity outer/inner/edge in member" });
    const auto& dimension = Place<Annot::MeasurementDimension>();
    // The curve depends on the member view alone and is therefore deleted with it.
    const Tag curve = Headless::CreateLine({}, { 10, 0, 0 });
    ES_VDG_make_dependent_in_view(curve, Find("member"));

    const int mark = OM::UndoLog::SetMark("Delete", 0);
    Delete("member");
    EXPECT_FALSE(TAG_ask_pointer_of_tag(curve));
    OM::UndoLog::UndoToMark(mark);
    // Undo must restore the curve under its old tag, the view under its name and the link between
    // them; the dimension gets its reference back and is no longer retained.
    EXPECT_EQ(ES_VDG_ask_first_view(curve), Find("member"));
    EXPECT_FALSE(dimension.IsRetained());
}

TEST_F(DrawingOfAssembly, FrameBarMarksTheShipOfAComponentWhileThatLives)
{
    Play({ "open UICompFrameBar", "pick m_view member", "set m_axis X" });
    const auto& bar = Place<Annot::BaseFrameBar>();
    const auto tics = bar.GetTics();
    // The ship elements at 0 and 80 belong to the plate. Through both components they lie at x =
    // 40 and 120 in the assembly, so at 120 and 160 on the sheet; the height of 180 comes from the
    // place line.
    ASSERT_EQ(tics.size(), 2u);
    ExpectNear(tics[0].foot, { 120, 180, 0 });
    ExpectNear(tics[1].foot, { 160, 180, 0 });

    const int mark = OM::UndoLog::SetMark("", UNDO_internal);
    // The tics vanish with the component that leads to the ship, without a further update, and
    // undoing the deletion brings both back.
    UPDATE_delete_objects_immediately({ Find("inner") });
    EXPECT_TRUE(bar.GetTics().empty());
    OM::UndoLog::UndoToMark(mark);
    EXPECT_EQ(bar.GetTics().size(), 2u);
}

}

}
