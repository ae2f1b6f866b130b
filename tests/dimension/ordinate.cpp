/*
 * Plays a user who measures ordinates from an origin and lays them out on margins, in drawings, in
 * the model and in an assembly. Start picks the origin, the tests then pick what is measured, and
 * a place or a margin decides where the value stands. Margins are defined in a dialog of their
 * own, whose answers are queued before the button that opens it is pressed. Results are read as
 * sorted texts of value and position, as offsets stored with the origin, or as the margin lines on
 * display. Margin numbers are positions in the current lists and shift when one is deleted.
 */
#include "annotation/dimension/AnnotUI_UICompBaseOrdinateDimension.h"
#include "host/blocks/style/style_block.h"
#include "host/controls/type_chooser.h"
#include "host/dialog/command.h"
#include "host/dialog/dialog_memory.h"
#include "host/dialog/handles.h"
#include "host/dialog/scene_dialog.h"
#include "host/display/display_state.h"
#include "host/display/line_displays.h"
#include "host/display/view_dependency.h"
#include "host/drawing/broken_views.h"
#include "host/drawing/sheet_units.h"
#include "host/drawing/sheets.h"
#include "host/geometry/directions.h"
#include "host/part/model_update.h"
#include "host/part/occurrences.h"
#include "host/part/part_context.h"
#include "host/pmi/design_in_context.h"
#include "host/pmi/part_navigator.h"
#include "host/pmi/tools/copies.h"
#include "host/system/failing_calls.h"
#include "host/system/main_window.h"
#include "host/system/message_log.h"
#include "host/system/settings.h"
#include "tests/dimension/dimension_test.h"

namespace Quor::Tests {

namespace {

using namespace Annot;
using Filter = AnnotUI::UICompOrdinateArcFilter;

// The point at (10, 20) and the circle at (40, 60) are the default origin and target. Thus 30 is
// the distance across and 40 the distance up wherever these numbers turn up below.
class Ordinate : public DimensionTest {
protected:
    static constexpr const char* dialog = "AnnotUI::UICompOrdinateDimension";
    static constexpr const char* measured = "m_secondAssociativities";
    // With the first of them on, the circle reads 40, its distance in y; the second adds the 30 in
    // x. Start leaves the first as the dialog has it and switches the second on if both are
    // wanted.
    static constexpr const char *vertical = "m_baseline/m_activateBaseline",
                                *horizontal = "m_baseline/m_activatePerpendicular";

    // Makes a plain circle from its diameter, and hides the function of the same name in Headless,
    // which makes a hole feature.
    static Tag CreateHole(double x, double y, double diameter = 8)
    {
        return Headless::CreateArc({ x, y, 0 }, diameter / 2);
    }

    void Start(bool bothWays = true, const char* name = dialog)
    {
        Open(name);
        user.Pick("m_ordinateOrigin", { .object = corner, .point = { 10, 20, 0 } });
        if (bothWays)
            user.Switch(horizontal, true);
    }

    Outcome Place(double x, double y) { return user.Pick(location, { .point = { x, y, 0 } }); }
    Outcome Type(const ControlPath& field, double value)
    {
        // Selects the old content first, so that the typed number replaces it instead of joining
        // it.
        user.Control<UICOMP_value>(field).user_select_all();
        return user.Type(field, STR_format("%g", value));
    }
    Outcome Enter(const ControlPath& field, double value) { return user.Enter(field, STR_format("%g", value)); }
    Outcome PickIn(Tag view, const ControlPath& selection, Tag object)
    {
        return user.Pick(selection, { .object = object, .view = view });
    }
    void ChooseMany()
    {
        // A fatal assertion needs a function that returns void, and it leaves this helper, not the
        // test that called it.
        ASSERT_TRUE(Dialog().ask_types_block()->user_choose(BaseOrdinateDimensionBuilder::multipleDimensions));
    }
    bool Rectangle(const std::vector<Tag>& objects, Tag view = NULL_TAG)
    {
        return user.Control<UICOMP_selection>("m_autoAssociativities").user_pick_many(objects, view);
    }

    AnnotUI::UICompBaseOrdinateDimension& Ordinates() const
    {
        // The cast is unchecked, so this may be called only while an ordinate dialog is the open
        // one.
        return static_cast<AnnotUI::UICompBaseOrdinateDimension&>(Dialog());
    }
    Tag Origin() const { return Ordinates().GetOrdinateOriginComp()->GetCurrentOrdinateOriginDimension(); }

    // Says what the user does in the margin dialog that opens next.
    void AnswerMargins(std::optional<double> across, std::optional<double> along, std::vector<Tag> references = {})
    {
        // Runs later, when the margin dialog is open, so it copies the arguments. The first
        // reference goes to the reference field and a second one to the second point. A direction
        // without a value is switched off, and its field gets 0.
        MessageLog::Get().Queue([=, this](ScriptedUser&) {
            for (std::size_t i = 0; i < references.size(); i++)
                user.Pick(i == 0 ? "m_reference" : "m_secondPoint", references[i]);
            user.Switch("m_horizontal", across.has_value());
            user.Switch("m_vertical", along.has_value());
            Enter("m_horizontalOffset", across.value_or(0));
            Type("m_verticalOffset", along.value_or(0));
            user.Okay();
        });
    }
    void DefineMargins(std::optional<double> across, std::optional<double> along, std::vector<Tag> references = {})
    {
        // Queued before the press, because the press opens the dialog that needs the answers.
        AnswerMargins(across, along, references);
        user.Press("m_defineMargins");
    }

    std::vector<Tag> Displays() const
    {
        std::vector<Tag> displays;
        Dialog().ask_popup_cand(displays);
        // Typed access gives null for what isn't a line display, and those tags are dropped. The
        // order of the rest is what OnMargin counts by.
        std::erase_if(displays, [](Tag tag) { return !OM::TagToTypedPointer<DISP_OBJ_line_display>(tag); });
        return displays;
    }

    // Where their lines run, and what else the user sees of them.
    Texts ShownMargins() const
    {
        Texts texts;
        for (const Tag tag : Displays()) {
            const auto& margin = *OM::TagToTypedPointer<DISP_OBJ_line_display>(tag);
            const Math::Point3 place = margin.GetLine()->location;
            const bool isActive = margin.colour == DISPLAY_ask_handle_active_color();
            // A line with some x in its direction is taken for a horizontal one and named by its
            // y, others by their x. Being hidden is reported before being active.
            const std::string line =
                margin.GetLine()->direction->x ? STR_format("y = %g", place.y) : STR_format("x = %g", place.x);
            texts.push_back(line + (margin.hidden ? ", hidden" : isActive ? ", active" : ""));
        }
        return texts;
    }

    Outcome OnMargin(int n, const char* label) { return ChooseFromMenu(user, label, { .object = Displays().at(n) }); }

    std::vector<double> Offsets() const
    {
        std::vector<double> offsets;
        for (const Tag margin : DIM_OORIG_ask_defined_margins_of_origin(Origin()))
            offsets.push_back(ORD_MARGIN_ask_offset_distance(margin));
        return offsets;
    }

    template <class T> static std::vector<T*> InPart()
    {
        std::vector<T*> found;
        for (ANNOT_annotation* annotation : Headless::AskAnnotations())
            if (auto* wanted = OM::Cast<T>(annotation))
                found.push_back(wanted);
        return found;
    }

    // Each as "value (x y)", sorted.
    static Texts Dimensions()
    {
        Texts texts;
        // Adding 0.0 turns a negative zero into a plain one, which would otherwise print as "-0".
        // The sort is by text and not by number, so "12" comes before "8".
        for (const OrdinateDimension* dimension : InPart<OrdinateDimension>())
            texts.push_back(STR_format(
                "%g (%g %g)", dimension->GetValue(), dimension->GetOrigin().x + 0.0, dimension->GetOrigin().y + 0.0));
        std::ranges::sort(texts);
        return texts;
    }

    // Initialised in this order once the base class is constructed, so the part has to exist by
    // the end of the base constructor.
    const Tag corner = Headless::CreatePoint({ 10, 20, 0 }), hole = CreateHole(40, 60);
};

// The value across stands at the circle's x and the cursor's y, the other at the cursor's x and
// the circle's y. The second pair joins the two inferred margins of the first instead of adding
// its own. Moving the origin from 10 to 15 takes the vertical margin from 0 to 5 and shortens the
// values across by 5.
TEST_F(Ordinate, PairFollowsItsOriginAndTheNextOneSharesItsMargins)
{
    for (const char* name : { dialog, "PMIUI::UICompOrdinateDimension" }) {
        SCOPED_TRACE(name);
        Start(true, name);
        const Tag origin = Origin();
        EXPECT_EQ(
            user.Control<UICOMP_selection>("m_ordinateOrigin").ask_handle_location(), (Math::Point3 { 10, 20, 0 }));
        user.Pick(measured, hole);
        user.MoveCursor({ 3, 4, 0 });
        EXPECT_EQ(Dimensions(), (Texts { "30 (40 4)", "40 (3 60)" }));
        Place(0, 90);
        EXPECT_EQ(Dimensions(), (Texts { "30 (40 90)", "40 (0 60)" }));
        EXPECT_EQ(Origin(), origin);

        user.Switch("m_origin/m_autoPlacement", true);
        user.Pick(measured, CreateHole(70, 45));
        user.Switch("m_origin/m_autoPlacement", false);
        user.Cancel();
        EXPECT_EQ(DIM_OORIG_ask_inferred_margins(origin).size(), 2u);
        Reshape(corner, [](Headless::Shape& shape) { shape.centre.x = 15; });
        EXPECT_EQ(Dimensions(), (Texts { "25 (40 90)", "25 (5 45)", "40 (5 60)", "55 (70 90)" }));

        // Puts the point back and clears the part, so that the PMI round can expect the same
        // numbers.
        Reshape(corner, [](Headless::Shape& shape) { shape.centre.x = 10; });
        for (const ANNOT_annotation* annotation : Headless::AskAnnotations())
            UPDATE_log_entity_to_delete(annotation->GetTag());
        UPDATE_do_update_no_message();
        WorkInModel();
    }
}

// Switching off the last direction that is on brings the other one back, so the count doesn't drop
// to 0. In the second step the 40 goes and the 30 appears. The inferred margins come and go with
// the previews.
TEST_F(Ordinate, OneDirectionAlwaysStaysOnAndDiscardedPreviewsLeaveNothing)
{
    Start();
    user.Pick(measured, hole);
    const Tag origin = Origin();
    EXPECT_EQ(Headless::AskObjectsRefreshedInNavigator().size(), 3u);
    const std::tuple<const char*, bool, const char*, std::size_t> steps[] { { horizontal, false, "40", 1 },
        { vertical, false, "30", 1 }, { vertical, true, "30", 2 }, { vertical, false, "30", 1 } };
    for (const auto& [toggle, on, text, count] : steps) {
        user.Switch(toggle, on);
        EXPECT_EQ(LiveText(), text);
        EXPECT_EQ(Dimensions().size(), count);
        EXPECT_EQ(DIM_OORIG_ask_inferred_margins(origin).size(), count);
    }
    user.Switch(vertical, true);
    ChooseMany();
    EXPECT_EQ(Dimensions(), Texts {});
    EXPECT_TRUE(DIM_OORIG_ask_inferred_margins(origin).empty());

    // The margin line and the locked view expansion last as long as the dialog. Cancel also takes
    // the new origin away, since no dimension was committed to it.
    DefineMargins(20, 20);
    const Tag display = Displays().at(0);
    EXPECT_TRUE(smUIinState(MB_ask_main_menubar(), viewsCannotExpand));
    user.Cancel();
    EXPECT_TRUE(Headless::AskAnnotations().empty());
    EXPECT_FALSE(TAG_ask_pointer_of_tag(display));
    EXPECT_FALSE(smUIinState(MB_ask_main_menubar(), viewsCannotExpand));
}

// The place is picked while the origin is deselected. It still counts when the origin returns and
// another circle is measured: x = 5 for the one value, y = 95 for the other.
TEST_F(Ordinate, PlaceHoldsWhenThePointIsPickedAgainBeforeTheCommit)
{
    Start();
    user.Pick(measured, CreateHole(70, 45));
    user.Deselect("m_ordinateOrigin", corner);
    Place(5, 95);
    user.Pick("m_ordinateOrigin", corner);
    user.Pick(measured, hole);
    user.Okay();
    EXPECT_EQ(Dimensions(), (Texts { "30 (40 95)", "40 (5 60)" }));
}

// An origin made just for this pick goes when an existing one is picked instead, whether or not a
// preview already hangs on it. The circle reads 60 - 50 = 10 from the tried one and 40 from the
// first.
TEST_F(Ordinate, ExistingOriginReplacesTheNewOne)
{
    Start(false);
    const Tag first = Origin();
    user.Pick(measured, hole);
    Place(0, 0);
    for (const bool withPreview : { false, true }) {
        user.Pick("m_ordinateOrigin", CreateHole(0, 50));
        if (withPreview) {
            user.Pick(measured, hole);
            EXPECT_EQ(LiveText(), "10");
        }
        EXPECT_EQ(InPart<OrdinateOriginDimension>().size(), 2u);
        user.Pick("m_ordinateOrigin", first);
        EXPECT_EQ(InPart<OrdinateOriginDimension>().size(), 1u);
    }
    EXPECT_EQ(LiveText(), "40");
}

// Offsets count from the origin: 70 above y = 20 is 90, and 10 to the left of x = 10 is 0. Moving
// the first margin to 80 takes its dimension to 100.
TEST_F(Ordinate, MarginsTakeTheirDimensionsAlongAndLeaveThemWhenDeleted)
{
    Start();
    DefineMargins(70, -10);
    user.Switch("m_origin/m_autoPlacement", true);
    user.Pick(measured, hole);
    user.Cancel();
    EXPECT_EQ(Dimensions(), (Texts { "30 (40 90)", "40 (0 60)" }));

    Open(dialog, InPart<OrdinateDimension>().front());
    OnMargin(0, "Move Margin");
    EXPECT_FALSE(ReadMenu(user, { .object = Displays().at(1) }).empty())
        << "the menu of another one, which is left again";
    Enter("m_marginOffset", 80);
    EXPECT_EQ(Dimensions(), (Texts { "30 (40 100)", "40 (0 60)" }));

    // Of the four, the two horizontal ones coincide, and share their hotspot as long as one of them is left.
    DefineMargins(80, -10);
    ASSERT_EQ(Ordinates().GetDeleteMarginRange().size(), 3u);
    EXPECT_FALSE(user.AskDialog()->ask_command()->IsChanged());
    OnMargin(0, "Delete Margin");
    EXPECT_EQ(Displays().size(), 3u);
    EXPECT_TRUE(user.AskDialog()->ask_command()->IsChanged()) << "no builder knows that margin";
    // The second press on the same control succeeds because a coinciding margin is still there;
    // the third finds none. Once the last margins are gone, the offset that is entered moves
    // nothing, and the dimensions stay at their level.
    ASSERT_TRUE(Ordinates().GetDeleteMarginComp(0)->user_press());
    EXPECT_FALSE(Ordinates().GetDeleteMarginComp(0)->user_press());
    EXPECT_EQ(Displays().size(), 2u);
    ASSERT_TRUE(Ordinates().GetDeleteMarginComp(2)->user_press());
    ASSERT_TRUE(Ordinates().GetDeleteMarginComp(1)->user_press());
    Enter("m_marginOffset", 5);
    EXPECT_EQ(Dimensions(), (Texts { "30 (40 100)", "40 (0 60)" }));

    // Undoes until a margin is on display again, three times at most. The one that returns is the
    // vertical margin: its offset of -20 takes the 40 to x = -10, while the 30 stays at 100.
    for (int step = 0; step < 3 && Displays().empty(); step++)
        user.Undo();
    OnMargin(0, "Move Margin");
    Type("m_marginOffset", -20);
    const Tag line = Displays().front();
    user.Okay();
    EXPECT_FALSE(TAG_ask_pointer_of_tag(line)) << "the lines go with the dialog";
    EXPECT_EQ(Dimensions(), (Texts { "30 (40 100)", "40 (-10 60)" }));

    // The one without a margin keeps its level.
    Reshape(hole, [](Headless::Shape& shape) { shape.centre.x = 70; });
    EXPECT_EQ(Dimensions(), (Texts { "40 (-10 60)", "60 (70 100)" }));
}

// Both dimensions have to remain journalled during the edit of either, as previews are not.
TEST_F(Ordinate, EditOfOneOfAPairLeavesTheOtherAlone)
{
    Start();
    user.Pick(measured, hole);
    Place(0, 90);
    user.Cancel();
    for (OrdinateDimension* edited : InPart<OrdinateDimension>()) {
        Open(dialog, edited);
        for (const OrdinateDimension* dimension : InPart<OrdinateDimension>())
            EXPECT_TRUE(dimension->IsJournalled()) << "not taken for a preview";
        user.Cancel();
    }
}

// Offsets of -10 and -30 put the margins at x = 0 and x = -20. The activated second one takes the
// first circle; the next is placed by hand at x = 80 and gets an inferred margin, which isn't
// among the defined offsets.
TEST_F(Ordinate, ActivatedMarginTakesTheNextDimensionUnlessItIsPlacedByHand)
{
    Start(false);
    DefineMargins(std::nullopt, -10);
    DefineMargins(std::nullopt, -30);
    OnMargin(1, "Activate Margin");
    user.Pick(measured, hole);
    user.Switch("m_origin/m_autoPlacement", true);
    user.Switch("m_origin/m_autoPlacement", false);
    user.Pick(measured, CreateHole(40, 70));
    Place(80, 0);
    EXPECT_EQ(Dimensions(), (Texts { "40 (-20 60)", "50 (80 70)" }));
    EXPECT_EQ(CountJournalled("CreateInferredMargin"), 1);
    // Searches backwards from the newest entry, so a smaller number means later. An operation that
    // doesn't occur gives the length of the journal. The associativity has to be set after the
    // commit.
    const auto newest = JAM::GetJournal() | std::views::reverse;
    const auto find = [&](const char* operation) {
        return std::ranges::find(newest, operation, &JAM::JournalEntry::operation) - newest.begin();
    };
    EXPECT_LT(find("SetAssociativity"), find("Commit")) << "a script has the dimension from the commit on";
    EXPECT_EQ(Offsets(), (std::vector<double> { -10, -30 }));
}

// Margins count as active while automatic placement is on. Activating one that is active already
// turns it off, and switching a direction off hides its margin without deleting it.
TEST_F(Ordinate, MarginsShowWhereTheyStandAndWhichOnesAreInUse)
{
    Start();
    DefineMargins(70, -10);
    for (const bool placesAutomatically : { true, false, true }) {
        user.Switch("m_origin/m_autoPlacement", placesAutomatically);
        const char* state = placesAutomatically ? ", active" : "";
        EXPECT_EQ(ShownMargins(), (Texts { std::string("y = 90") + state, std::string("x = 0") + state }));
    }
    OnMargin(0, "Activate Margin");
    user.Switch(vertical, false);
    EXPECT_EQ(ShownMargins(), (Texts { "y = 90", "x = 0, hidden" }));

    OnMargin(0, "Move Margin");
    const UI::FW::SceneDialog* field = Ordinates().GetMarginOffsetComp()->AskSceneDialog();
    EXPECT_TRUE(field->IsActive());
    // Offset 50 above the origin's y = 20 gives 70, and the delete hotspot moves along. A new
    // origin at y = 25 carries the margin to 75, as the offset is what stays.
    Enter("m_marginOffset", 50);
    EXPECT_EQ(ShownMargins().front(), "y = 70");
    const auto hotspot = [this] { return Ordinates().GetDeleteMarginComp(0)->AskSceneDialog()->AskHotspot(); };
    EXPECT_EQ(hotspot()->AskHandle()->ask_origin().y, 70);
    user.Pick("m_ordinateOrigin", Headless::CreatePoint({ 10, 25, 0 }));
    EXPECT_EQ(ShownMargins().front(), "y = 75");
    ASSERT_TRUE(Ordinates().GetDeleteMarginComp(0)->user_press());
    EXPECT_FALSE(field->IsActive());
    EXPECT_EQ(ShownMargins(), Texts { "x = 0, hidden" });
}

// The units change before the dialog opens, so that it proposes the spacing of 10 mm in inches,
// about 0.394. The second round finds the 0.5 that was entered in the first.
TEST_F(Ordinate, MarginsAreAddedAsFarApartOnASheetInInches)
{
    Drawing::ChangeUnits(*OM::TagToTypedPointer<Drawing::DrawingSheet>(sheet), PART_inches);
    Start();
    DefineMargins(3, 1);
    for (const double spacing : { 10 / 25.4, 0.5 }) {
        OnMargin(0, "Add Margins");
        EXPECT_NEAR(user.Control<UICOMP_double>("m_marginSpacing").ask_value(), spacing, 1e-9);
        Enter("m_marginSpacing", 0.5);
        Enter("m_marginNumber", 1);
    }
}

// New margins go outward from the one whose menu was used: 20 gives 28, 36 and 44 with a spacing
// of 8. They are appended to the list, so the 5 keeps its position and can be redefined there.
TEST_F(Ordinate, MarginsAreAddedUpToTheLimitAndRedefined)
{
    Start();
    DefineMargins(20, 5);
    OnMargin(0, "Add Margins");
    Enter("m_marginSpacing", 8);
    Enter("m_marginNumber", 3);
    EXPECT_EQ(Offsets(), (std::vector<double> { 20, 5, 28, 36, 44 }));
    OnMargin(0, "Add Margins");
    EXPECT_EQ(Ordinates().GetMarginNumberComp()->ask_value(), 0) << "so that the same number can be entered again";
    EXPECT_EQ(user.Control<UICOMP_double>("m_marginSpacing").ask_value(), 8);

    AnswerMargins(std::nullopt, std::nullopt);
    ASSERT_TRUE(Ordinates().GetRedefineMarginComp(1)->user_press());
    AnswerMargins(std::nullopt, 7);
    ASSERT_TRUE(Ordinates().GetRedefineMarginComp(1)->user_press());
    EXPECT_EQ(Offsets(), (std::vector<double> { 20, 7, 28, 36, 44 }));
    EXPECT_EQ(Ordinates().GetRedefineMarginRange().size(), 5u);

    // There are 5 margins so far. Adding 23 makes 28, another 5 would make 33 and is refused as a
    // whole, and 4 reach 32, which is still allowed. Hence one message for three entries.
    for (const auto& [typed, count] : { std::pair(23, 28u), { 5, 28u }, { 4, 32u } }) {
        Enter("m_marginNumber", typed);
        EXPECT_EQ(Offsets().size(), count);
    }
    EXPECT_EQ(TakeMessages(), Texts { ERROR_decode(tooManyMargins) });
}

// One undo turns the 7 back into the 5. The margin defined after a redefinition is appended and
// doesn't overwrite the one that was just redefined.
TEST_F(Ordinate, OneUndoTakesBackAWholeRedefinition)
{
    Start(false);
    DefineMargins(std::nullopt, 5);
    AnswerMargins(std::nullopt, 7);
    ASSERT_TRUE(Ordinates().GetRedefineMarginComp(0)->user_press());
    user.Undo();
    DefineMargins(std::nullopt, 9);
    EXPECT_EQ(Offsets(), (std::vector<double> { 5, 9 }));

    AnswerMargins(std::nullopt, 7);
    ASSERT_TRUE(Ordinates().GetRedefineMarginComp(0)->user_press());
    DefineMargins(std::nullopt, 11);
    EXPECT_EQ(Offsets(), (std::vector<double> { 7, 9, 11 })) << "the next one is new again";
}

TEST_F(Ordinate, MarginsAreRefusedWhenOthersHaveDeletedTheirOrigin)
{
    Start();
    // Deletes the origin while the margin dialog is open. The tag is taken when the answer is
    // queued, before the dialog exists. Okay is refused, so Cancel is needed to leave it.
    MessageLog::Get().Queue([this, origin = Origin()](ScriptedUser&) {
        user.Switch("m_horizontal", true);
        UPDATE_delete_objects_immediately({ origin });
        EXPECT_FALSE(user.Okay());
        user.Cancel();
    });
    user.Press("m_defineMargins");
    EXPECT_EQ(TakeMessages(), Texts { ERROR_decode(lostAssociatedObject) });
}

// After the first deletion the remaining margin has number 0 as well, so the same call deletes
// both. With none left, automatic placement is closed. The undo brings back the one deleted last,
// at 10 - 30 = -20.
TEST_F(Ordinate, DeletedMarginLeavesTheNextDimensionToAnotherOne)
{
    Start(false);
    DefineMargins(std::nullopt, -10);
    DefineMargins(std::nullopt, -30);
    OnMargin(0, "Delete Margin");
    OnMargin(0, "Delete Margin");
    EXPECT_FALSE(user.Control("m_origin/m_autoPlacement").CanTakeInput());
    user.Undo();
    user.Switch("m_origin/m_autoPlacement", true);
    user.Pick(measured, hole);
    EXPECT_EQ(Dimensions(), Texts { "40 (-20 60)" });
}

// The absolute value accepts either sense of the direction; what counts is that the line now runs
// along y.
TEST_F(Ordinate, MarginOnALineIsShownAnewWhenTheBaselineTurnsAcrossIt)
{
    Start();
    DefineMargins(5, std::nullopt, { Headless::CreateLine({ 0, 80, 0 }, { 100, 80, 0 }) });
    user.Pick("m_baseline/m_direction", Headless::CreateLine({}, { 0, 9, 0 }));
    EXPECT_EQ(std::abs(OM::TagToTypedPointer<DISP_OBJ_line_display>(Displays().at(0))->GetLine()->direction->y), 1);
}

// The two points, from x = 9 to 0, turn the baseline to the left. The offset stored as 20 then
// shows as -20, and entering the number as it is shown leaves the stored one unchanged.
TEST_F(Ordinate, TurnedBaselineReadsOffsetsAsTheyAreSeenAndReversalGivesSigns)
{
    Start();
    DefineMargins(20, std::nullopt);
    for (const double x : { 9, 0 })
        user.Pick("m_baseline/m_direction", { .point = { x, 0, 0 } });
    OnMargin(0, "Move Margin");
    EXPECT_EQ(Ordinates().GetMarginOffsetComp()->ask_value(), -20);
    Enter("m_marginOffset", -20);
    EXPECT_EQ(Offsets(), std::vector<double> { 20 });

    user.Pick(measured, hole);
    ChooseFromMenu(user, "Reverse Baseline");
    Place(0, 90);
    EXPECT_EQ(Dimensions(), (Texts { "-40 (0 60)", "30 (40 90)" }));

    // A later command counts from that origin in the same directions.
    const Tag origin = Origin();
    // Forgetting the dialog's memory leaves the origin as the source of the directions. The new
    // circle at x = -5 is 15 to the left of it and reads -15.
    DialogMemory::ForgetAll();
    Open(dialog);
    user.Pick("m_ordinateOrigin", origin);
    user.Pick(measured, CreateHole(-5, 0));
    EXPECT_EQ(LiveText(), "-15");
}

// One edit decides for both pairs: reversing the baseline gives -30 and -60, and the style for
// positive values takes the signs away again from both. The 0 is the text of the origin.
TEST_F(Ordinate, AllOfOneOriginCountInTheSameDirections)
{
    Start();
    user.Pick(measured, hole);
    Place(0, 90);
    user.Pick(measured, CreateHole(70, 45));
    Place(0, 90);
    user.Cancel();
    Open(dialog, InPart<OrdinateDimension>().front());
    ChooseFromMenu(user, "Reverse Baseline");
    EXPECT_EQ(TextsInPart(), (Texts { "0", "-30", "40", "-60", "25" }));
    user.Choose("m_style/m_ordinateSettings/m_positiveDirection", "All");
    user.Okay();
    EXPECT_EQ(TextsInPart(), (Texts { "0", "30", "40", "60", "25" }));

    // Who makes another one there doesn't decide it for the others.
    Open(dialog);
    // The new dimension's style differs from that of the others on this origin, yet it reads a
    // positive 80 - 10 = 70.
    user.Pick("m_ordinateOrigin", InPart<OrdinateOriginDimension>().front()->GetTag());
    user.Choose("m_style/m_ordinateSettings/m_positiveDirection", "Lower Left");
    user.Pick(measured, CreateHole(80, 20));
    EXPECT_EQ(LiveText(), "70");
}

// Deleting the origin leaves three dimensions without one. The first repair makes a new origin at
// the point and the second joins it. The last one tries the same point and then goes to (10, 0),
// so it reads 30 where the point would have given 10.
TEST_F(Ordinate, RepairedDimensionsJoinOneOriginAndLeaveItWhenItWasTheWrongOne)
{
    Start(false);
    for (const double y : { 60, 45, 30 }) {
        user.Pick(measured, CreateHole(70, y));
        Place(0, y);
    }
    user.Cancel();
    UPDATE_delete_objects_immediately({ InPart<OrdinateOriginDimension>().front()->GetTag() });
    const std::vector<OrdinateDimension*> dimensions = InPart<OrdinateDimension>();
    const Tag other = Headless::CreatePoint({ 10, 0, 0 });
    for (OrdinateDimension* dimension : dimensions) {
        Open(dialog, dimension);
        user.Pick("m_ordinateOrigin", corner);
        if (dimension == dimensions.back())
            user.Pick("m_ordinateOrigin", other);
        user.Okay();
        EXPECT_FALSE(dimension->IsRetained());
    }
    EXPECT_EQ(dimensions[0]->GetOrdinateOrigin(), dimensions[1]->GetOrdinateOrigin());
    EXPECT_EQ(Dimensions(), (Texts { "25 (0 45)", "30 (0 30)", "40 (0 60)" }));
    EXPECT_EQ(InPart<OrdinateOriginDimension>().size(), 2u);
}

// Baseline and reference line are drawn once in each sense. The margin lies 7 from the left end of
// its line both times, and the reversed reading is -40 both times.
TEST_F(Ordinate, MeasuresAlikeWhicheverWayItsBaselineAndMarginsWereDrawn)
{
    for (const auto& [left, right] : { std::pair(0.0, 9.0), { 9.0, 0.0 } }) {
        SCOPED_TRACE(left);
        Start(false);
        user.Pick("m_baseline/m_direction", Headless::CreateLine({ left, 0, 0 }, { right, 0, 0 }));
        DefineMargins(std::nullopt, 7, { Headless::CreateLine({ left, 80, 0 }, { right, 80, 0 }) });
        EXPECT_EQ(ShownMargins(), Texts { "x = 7, active" });
        ChooseFromMenu(user, "Reverse Perpendicular");
        user.Pick(measured, hole);
        EXPECT_EQ(LiveText(), "-40");
        user.Cancel();
    }
}

// The circles have diameters of 8, 10 and 12, and their centres lie at y = 28, 30 and 32. The line
// goes out because centres alone are wanted, whatever the diameter filter is.
TEST_F(Ordinate, RectangleTakesWhatTheArcFilterLetsThrough)
{
    const std::vector objects { Headless::CreateLine({ 0, 70, 0 }, { 5, 70, 0 }), CreateHole(0, 28, 8),
        CreateHole(0, 30, 10), CreateHole(0, 32, 12) };
    Start(false);
    ChooseMany();
    user.Switch("m_arcFilter/m_arcCentersOnly", true);
    const std::pair<Filter::DiameterFilter, std::vector<Tag>> rows[] { { Filter::lessThan, { objects[1] } },
        { Filter::greaterThan, { objects[3] } }, { Filter::inBetween, { objects[2] } },
        { Filter::outside, { objects[1], objects[3] } }, { Filter::equalTo, { objects[2] } },
        { Filter::notEqualTo, { objects[1], objects[3] } } };
    for (const auto& [filter, taken] : rows) {
        user.Control<UICOMP_selection>("m_autoAssociativities").remove_all();
        user.Choose("m_arcFilter/m_diameterFilter", filter);
        // Just the limits that the chosen filter shows are entered. The lower one gets 12 and the
        // upper one 8, and the range between them still takes the circle of 10.
        for (const auto& [field, value] : { std::pair("m_lessThan", 10), { "m_greaterThan", 10 }, { "m_equalTo", 10 },
                 { "m_lower", 12 }, { "m_upper", 8 } })
            if (const std::string limit = std::string("m_arcFilter/") + field; user.IsShown(limit))
                Enter(limit, value);
        ASSERT_TRUE(Rectangle(objects));
        EXPECT_EQ(user.Control<UICOMP_selection>("m_autoAssociativities").flatten(), taken) << filter;
        EXPECT_EQ(TakeMessages(), Texts { "Vertical margins must be defined before dimensions can be created." });
    }
    EXPECT_FALSE(user.Apply());
    EXPECT_FALSE(user.Okay());
    EXPECT_EQ(TakeMessages().size(), 2u);
    // The last filter left the circles of 8 and 12 selected, waiting for a margin. Defining one
    // creates their dimensions without another pick. The values are 28 - 20 = 8 and 32 - 20 = 12,
    // not the diameters.
    DefineMargins(std::nullopt, -20);
    EXPECT_EQ(TakeMessages(), Texts());
    EXPECT_EQ(Dimensions(), (Texts { "12 (-10 32)", "8 (-10 28)" }));
}

// With the preference at 0 the rectangle takes the three curves whatever the limit says. At 1 the
// spline goes out and the ellipses are measured by their longer axis: 8 is below the limit of 10,
// 18 is not.
TEST_F(Ordinate, PreferenceDecidesWhetherARectangleTakesSplinesOrMeasuresEllipses)
{
    const std::vector curves { Headless::CreateSpline({ { 0, 0, 0 }, { 5, 9, 0 }, { 9, 1, 0 }, { 30, 4, 0 } }),
        Headless::CreateEllipse({ 50, 50, 0 }, 4, 2), Headless::CreateEllipse({ 70, 70, 0 }, 9, 2) };
    Start(false);
    ChooseMany();
    user.Choose("m_arcFilter/m_diameterFilter", Filter::lessThan);
    Type("m_arcFilter/m_lessThan", 10);
    for (const auto& [preference, taken] : { std::pair(0, curves), { 1, { curves[1] } } }) {
        System::Settings::Set(System::SettingKind::Preference, "GetAllowProjectedToSplarc", preference);
        user.Control<UICOMP_selection>("m_autoAssociativities").remove_all();
        ASSERT_TRUE(Rectangle(curves));
        EXPECT_EQ(user.Control<UICOMP_selection>("m_autoAssociativities").flatten(), taken);
        TakeMessages();
    }
}

// The margins lie at y = 90 and y = -20. Both circles read 30 across, so one dimension stands for
// them, in the second round too. With duplicates allowed both are added: the one at y = 60 goes to
// 90, the one at y = 0 to -20.
TEST_F(Ordinate, ManyGoToTheNearestMarginAndEqualValuesComeOnce)
{
    const std::vector holes { hole, CreateHole(40, 0) };
    Start();
    user.Switch(vertical, false);
    DefineMargins(70, std::nullopt);
    DefineMargins(-40, std::nullopt);
    EXPECT_FALSE(user.IsShown("m_allowDuplicates"));
    ChooseMany();
    for (int round = 0; round < 2; round++) {
        ASSERT_TRUE(Rectangle(holes));
        EXPECT_EQ(Dimensions(), Texts { "30 (40 90)" });
    }
    user.Switch("m_allowDuplicates", true);
    ASSERT_TRUE(Rectangle(holes));
    EXPECT_EQ(Dimensions(), (Texts { "30 (40 -20)", "30 (40 90)", "30 (40 90)" }));

    // Each of them is edited like any other.
    Open(dialog, InPart<OrdinateDimension>().front());
    EXPECT_FALSE(Dialog().ask_types_block()->IsActive());
    // The edited dimension keeps its margin at 90, although the new circle at y = 0 lies nearer to
    // the other one.
    user.Pick(measured, CreateHole(55, 0));
    ChangeSetting("OrdinateTextOrientation", int(OrdinateStyleBuilder::alignedText));
    EXPECT_EQ(Live()->GetAngle(), std::numbers::pi / 2);
    user.Okay();
    EXPECT_EQ(Dimensions(), (Texts { "30 (40 -20)", "30 (40 90)", "45 (55 90)" }));
    // The choice of many outlasts the edit of a single dimension in between.
    Open(dialog);
    EXPECT_EQ(Dialog().ask_types_block()->ask_value(), BaseOrdinateDimensionBuilder::multipleDimensions);
    EXPECT_FALSE(user.IsShown("m_originGroup")) << "many dimensions go to their margins";
}

// The view doubles lengths on the sheet, but the value is that of the model. Dragging the
// dimension changes its x alone; its height belongs to the circle.
TEST_F(Ordinate, MeasuresTheModelInAScaledViewAndCanBeDraggedLater)
{
    const Tag view = Drawing::AddMemberView(sheet, top, 2, { 100, 100, 0 });
    Open(dialog);
    user.Pick("m_ordinateOrigin", { .object = corner, .view = view });
    user.Pick("m_secondAssociativities", { .object = hole, .view = view });
    MeasurementDimension* dimension = Finish({ 0, 0, 0 });
    EXPECT_EQ(dimension->GetValue(), 40);

    const double height = dimension->GetOrigin().y;
    Open(dialog, dimension);
    Place(-30, 5);
    user.Okay();
    EXPECT_EQ(Dimensions(), Texts { STR_format("40 (-30 %g)", height) });
}

// Two references make a slanted margin, here from (0, 80) to (100, 130). It passes y = 100 at the
// circle's x = 40, and y = 90 once its end has come down to 105. Six margins are defined, but five
// hotspots are shown, as two of the margins share one.
TEST_F(Ordinate, MarginsFollowWhatTheyAreLaidOutFromAndCoincideOnlyWithTheirKind)
{
    const Tag edge = Headless::CreateLine({ 0, 80, 0 }, { 100, 80, 0 }), start = Headless::CreatePoint({ 0, 80, 0 }),
              end = Headless::CreatePoint({ 100, 130, 0 });
    Start();
    DefineMargins(0, std::nullopt, { start, end });
    DefineMargins(0, 0, { edge });
    DefineMargins(0, 0, { start });
    DefineMargins(60, std::nullopt);
    EXPECT_EQ(Ordinates().GetDeleteMarginRange().size(), 5u);
    user.Switch("m_origin/m_autoPlacement", true);
    user.Pick(measured, hole);
    user.Cancel();
    EXPECT_EQ(Dimensions(), (Texts { "30 (40 100)", "40 (0 60)" }));

    Headless::Move(edge, { -7, 0, 0 });
    Reshape(end, [](Headless::Shape& shape) { shape.centre.y = 105; });
    EXPECT_EQ(Dimensions(), (Texts { "30 (40 90)", "40 (-7 60)" }));

    // Margins keep their last line when their references are gone. The circle moves to x = 60,
    // where the slanted one passes 80 + 60 / 4 = 95, and the other stays at x = -7.
    UPDATE_delete_objects_immediately({ edge, end });
    Reshape(hole, [](Headless::Shape& shape) { shape.centre = { 60, 50, 0 }; });
    EXPECT_EQ(Dimensions(), (Texts { "30 (-7 50)", "50 (60 95)" }));

    // The margin dialog offers a margin without its line where it lies.
    Open(dialog, InPart<OrdinateDimension>().front());
    MessageLog::Get().Queue([](ScriptedUser& inMarginDialog) { EXPECT_TRUE(inMarginDialog.Okay()); });
    ASSERT_TRUE(Ordinates().GetRedefineMarginComp(2)->user_press());
    user.Okay();
    EXPECT_EQ(Dimensions(), (Texts { "30 (-7 50)", "50 (60 95)" }));
}

// Automatic placement finds no margin for the value across, so its preview stays live. Defining
// that margin at 20 + 70 = 90 places it, and Cancel has nothing left to discard.
TEST_F(Ordinate, PreviewGoesToTheMarginThatAutomaticPlacementHasWaitedFor)
{
    Start(false);
    DefineMargins(std::nullopt, -10);
    user.Switch("m_origin/m_autoPlacement", true);
    user.Switch(horizontal, true);
    user.Pick(measured, hole);
    ASSERT_TRUE(Live());
    DefineMargins(70, std::nullopt);
    user.Cancel();
    EXPECT_EQ(Dimensions(), (Texts { "30 (40 90)", "40 (0 60)" }));
}

// A target in another view than the origin is refused. Picking the origin anew in the other view
// drops the preview instead, since its target stays behind.
TEST_F(Ordinate, NoDistanceLeadsFromOneMemberViewIntoAnother)
{
    const Tag view = Drawing::AddMemberView(sheet, top, 2, { 100, 100, 0 }),
              other = Drawing::AddMemberView(sheet, top, 1, { 300, 100, 0 });
    Open(dialog);
    PickIn(other, "m_ordinateOrigin", corner);
    EXPECT_FALSE(PickIn(view, "m_secondAssociativities", hole));
    PickIn(other, "m_secondAssociativities", hole);
    PickIn(view, "m_ordinateOrigin", corner);
    EXPECT_EQ(Dimensions(), Texts {});

    DefineMargins(std::nullopt, -20);
    ChooseMany();
    EXPECT_FALSE(Rectangle({ hole }, other));
    ASSERT_TRUE(Rectangle({ hole }, view));
    // On the sheet the origin lies at x = 100 + 2 * 10 = 120 and the circle at y = 100 + 2 * 60 =
    // 220. The margin's -20 is a sheet length and isn't scaled, so it stands at 100.
    EXPECT_EQ(Dimensions(), Texts { "40 (100 220)" });

    Open(dialog, InPart<OrdinateDimension>().front());
    EXPECT_FALSE(PickIn(other, "m_ordinateOrigin", corner));
}

// The break leaves out y from 30 to 50 and 4 remain between the pieces, so the circle at 60
// appears at 30 + 4 + 10 = 44. The value remains the true 40. Without its view the dimension is
// retained and no longer follows the circle.
TEST_F(Ordinate, MeasuresAcrossTheBreakOfAView)
{
    const Tag view = Drawing::AddMemberView(sheet, top, 1, {});
    Drawing::BrokenView::Break(view, { { { 0, 0 }, { 100, 30 } }, { { 0, 50 }, { 100, 100 } } });
    const auto pickAt = [&](const ControlPath& selection, Tag object, const Math::Point3& point) {
        // Asks which piece of the broken view shows the point, as the origin and the circle lie in
        // different ones.
        return user.Pick(
            selection, { .object = object, .view = Drawing::BrokenView::FindViewShowing(view, point), .point = point });
    };
    Open(dialog);
    pickAt("m_ordinateOrigin", corner, { 10, 20, 0 });
    pickAt("m_secondAssociativities", hole, { 44, 60, 0 });
    const MeasurementDimension* dimension = Finish({});
    EXPECT_EQ(Dimensions(), Texts { "40 (0 44)" });

    UPDATE_delete_objects_immediately({ view });
    Reshape(hole, [](Headless::Shape& shape) { shape.centre.y = 70; });
    EXPECT_EQ(Dimensions(), Texts { "40 (0 44)" });
    EXPECT_TRUE(dimension->IsRetained());
}

TEST_F(Ordinate, RectangleTakesRoundPolylinesByTheirCentres)
{
    const Tag view = Drawing::AddMemberView(sheet, top, 1, {});
    OM::TagToTypedPointer<VIEW_base>(view)->isFaceted = true;
    const auto createRing = [](double y, double radius, double roughness) {
        std::vector<Math::Point3> points;
        for (int i = 0; i <= 12; i++) {
            // Points with an odd number are moved by the roughness. The thirteenth closes the ring
            // at the radius of the first.
            const double angle = i * std::numbers::pi / 6, reach = radius + i % 2 * roughness;
            points.push_back({ 50 + reach * std::cos(angle), y + reach * std::sin(angle), 0 });
        }
        return Headless::CreateSpline(points);
    };
    // The filter asks for a diameter of 8. The second ring swings between 4.01 and 3.99 and
    // averages 4, so it is taken like the exact first one. The third averages 3.99, the fourth has
    // 4.01 throughout, and the last is too rough to be round.
    const std::vector rings { createRing(30, 4, 0), createRing(40, 4.01, -0.02), createRing(50, 4, -0.02),
        createRing(60, 4.01, 0), createRing(70, 4, -1) };
    for (const Tag ofView : { rings[1], rings[4] })
        ES_VDG_make_dependent_in_view(ofView, view);

    Start(false);
    DefineMargins(std::nullopt, -10);
    ChooseMany();
    user.Switch("m_arcFilter/m_arcCentersOnly", true);
    user.Choose("m_arcFilter/m_diameterFilter", Filter::equalTo);
    Enter("m_arcFilter/m_equalTo", 8);
    ASSERT_TRUE(Rectangle(rings, view));
    EXPECT_EQ(Dimensions(), (Texts { "10 (0 30)", "20 (0 40)" }));
}

TEST_F(Ordinate, StyleShapesLinesAndOriginAndAJogComesWhereTextsWouldTouch)
{
    Start(false);
    for (const auto& [symbol, text] : { std::pair(nothingAtOrigin, ""), { zeroAtOrigin, "0" } }) {
        ChangeSetting("OriginSymbol", int(symbol));
        EXPECT_EQ(InPart<OrdinateOriginDimension>().front()->GetTexts().at(0), TEXT_lines_s { text });
    }
    DefineMargins(std::nullopt, -10);
    ChangeSetting("DoglegCreation", int(inferredJog));
    ChangeSetting("ClipDimensionLine", true);
    ChooseMany();
    ASSERT_TRUE(Rectangle({ hole, CreateHole(40, 59), CreateHole(40, 90) }));
    EXPECT_EQ(Dimensions(), (Texts { "39 (0 54)", "40 (0 60)", "70 (0 90)" }));

    // The second in order of creation is the 39. At its own height of 59 its text would touch the
    // one at 60, so a jog takes it down to 54. The circle at 90 has room and stays.
    OrdinateDimension* jogged = InPart<OrdinateDimension>().at(1);
    const std::vector<ComponentData::Line> lines = ComponentData::GetLineComponents(jogged->GetTag());
    ASSERT_EQ(lines.size(), 4u);
    // Clipping leaves just a short first piece. The line then runs at 59 up to the jog, which
    // drops 5 over a width of 5 / sqrt(3), at 60 degrees to the horizontal.
    EXPECT_LT(Distance(lines[0].start, lines[0].end), 20);
    EXPECT_EQ(lines[1].end.y, 59);
    EXPECT_NEAR(lines[2].start.x - lines[2].end.x, 5 / std::sqrt(3), 1e-9);

    Open(dialog, jogged);
    ChangeSetting("DoglegCreation", int(withoutJog));
    ChangeSetting("ArrowDisplay", 0);
    ChangeSetting("OriginSymbol", int(nothingAtOrigin));
    user.Okay();
    // Without the jog the text goes back to the height of its circle.
    EXPECT_EQ(jogged->GetOrigin().y, 59);
    EXPECT_TRUE(ComponentData::GetArrowComponents(jogged->GetTag()).empty());

    // The symbol is the origin's, whichever dimension is edited.
    Open(dialog, InPart<OrdinateDimension>().front());
    // Changes a setting that has nothing to do with the symbol, in another dimension. The origin
    // has to keep the empty text it was given through the jogged one.
    ChangeSetting("ClipDimensionLine", false);
    user.Okay();
    EXPECT_EQ(TEXT_join_lines(jogged->GetOrdinateOrigin()->GetTexts().at(0)), "");
}

// The copy stands at 54 like the one it was made from, and isn't moved further to avoid it. The
// update has to run before the copy is read.
TEST_F(Ordinate, PastedOneKeepsItsJog)
{
    WorkInModel();
    Start(false, "PMIUI::UICompOrdinateDimension");
    DefineMargins(std::nullopt, -10);
    ChangeSetting("DoglegCreation", int(inferredJog));
    ChooseMany();
    ASSERT_TRUE(Rectangle({ hole, CreateHole(40, 59) }));
    user.Cancel();
    PMI::CutCopyPaste::ProcessPasteUtil({ InPart<OrdinateDimension>().at(1)->GetTag() });
    UPDATE_do_update_no_message();
    EXPECT_EQ(Dimensions(), (Texts { "39 (0 54)", "39 (0 54)", "40 (0 60)" }));
}

TEST_F(Ordinate, PointsAndVectorsThatWereOnlyTriedGoWithTheDialog)
{
    Start(false);
    const Tag tried = Headless::CreatePoint({}), kept = Headless::CreatePoint({ 0, 50, 0 });
    for (const Tag point : { tried, kept })
        user.Control<UICOMP_selection>("m_ordinateOrigin").InsertPoint(point);
    const std::size_t points = OM::AskObjectsOfPart<Headless::GeometricEntity>(part).size();
    // Each direction comes from two picks, the first without a point and the second at (9, rise).
    // The flat one replaces the slanted one. Two picks without a point fall together and are
    // refused.
    for (const double rise : { 5, 0 }) {
        user.Pick("m_baseline/m_direction", NULL_TAG);
        user.Pick("m_baseline/m_direction", { .point = { 9, rise, 0 } });
    }
    user.Pick("m_baseline/m_direction", NULL_TAG);
    EXPECT_FALSE(user.Pick("m_baseline/m_direction", NULL_TAG));  // The same place again gives no direction
    user.Pick(measured, hole);
    // Measured from the point that was inserted last, at y = 50, the circle at 60 reads 10. The
    // point tried before it is deleted and one direction is left.
    EXPECT_EQ(Finish({})->GetValue(), 10);
    EXPECT_FALSE(TAG_ask_pointer_of_tag(tried));
    EXPECT_EQ(OM::AskObjectsOfPart<DIRR_direction>(part).size(), 1u);
    // Compared with the count taken above, one point has gone and two have come since.
    EXPECT_EQ(OM::AskObjectsOfPart<Headless::GeometricEntity>(part).size(), points - 1 + 2);
}

// One component is shifted by (100, 200), its twin is not. With the corner moved to y = 25 the
// origin lies at 225 in the assembly: 225 - 60 = 165 and 225 - 45 = 180 to the twin's circles, 245
// - 225 = 20 to the shifted one.
TEST_F(Ordinate, MeasuresComponentsOfAnAssemblyAndTheWorkPartInIt)
{
    const Tag second = CreateHole(70, 45), assembly = Headless::CreatePart("assembly");
    PART_set_displayed_part(assembly);
    Headless::CreateView();
    const Tag shown =
                  Headless::AddComponent(assembly, part, { { 1, 0, 0, 100, 0, 1, 0, 200, 0, 0, 1, 0, 0, 0, 0, 1 } }),
              twin = Headless::AddComponent(assembly, part);
    const auto in = [](Tag component, Tag object) { return OCC_ask_occ_of_proto_in_part_occ(object, component); };
    const auto measure = [&](Tag ofHole) {
        Open("PMIUI::UICompOrdinateDimension");
        // Chooses the single type explicitly, because this lambda ends with many chosen and runs
        // twice.
        ASSERT_TRUE(Dialog().ask_types_block()->user_choose(0));
        user.Pick("m_ordinateOrigin", { .object = in(shown, corner), .point = { 110, 220, 0 } });
        DefineMargins(std::nullopt, -10);
        user.Switch("m_origin/m_autoPlacement", true);
        user.Pick(measured, in(ofHole, hole));
        ChooseMany();
        // The origin is picked directly when it belongs to the assembly, and through its
        // occurrence when it was made in the component.
        user.Pick("m_ordinateOrigin", ofHole == twin ? Origin() : in(shown, Origin()));
        ASSERT_TRUE(Rectangle({ in(shown, second), in(twin, second) }));
        user.Cancel();
    };
    measure(twin);
    Reshape(corner, [](Headless::Shape& shape) { shape.centre.y = 25; });
    EXPECT_EQ(Dimensions(), (Texts { "165 (100 60)", "180 (100 45)", "20 (100 245)" }));

    // Now the dimensions belong to the component and are read in its own coordinates: 45 - 25 = 20
    // and 60 - 25 = 35. The circle of the twin gets none, although the rectangle includes it.
    CONTEXT_set_work_occ(shown);
    PMI::IPMIDesignInContextManager::SetDesignInContext(true);
    measure(shown);
    EXPECT_EQ(Dimensions(), (Texts { "20 (0 45)", "35 (0 60)" }));
}

TEST_F(Ordinate, EditMendsALostOriginAndAFailedUpdateLeavesNoLock)
{
    Start(false);
    Headless::FailNextCall("GlueBuilder", "CreateObject", inputIsMissing);
    EXPECT_FALSE(user.Pick(measured, hole));
    // Asks for the lock state by taking the lock, so it is set back to 0 right afterwards for the
    // pick that follows. That pick succeeds, as the failure was ordered for one call.
    EXPECT_EQ(UPDATE_lock(), 0);
    UPDATE_set_lock_state(0);
    EXPECT_TRUE(Display::StateApi::IsDisplayUnsuppressed());
    user.Pick(measured, hole);
    MeasurementDimension* dimension = Finish({ 0, 0, 0 });

    // The first round deletes the point under the origin, the second the origin dimension itself.
    // Both times the edit asks for an origin first, and a circle at y = 50 or 35 makes the value
    // 10 or 25.
    for (const double y : { 50, 35 }) {
        UPDATE_log_entity_to_delete(y == 50 ? corner : DIM_ORD_ask_origin_of_ordinate(dimension->GetTag()));
        UPDATE_do_update_no_message();
        Open(dialog, dimension);
        EXPECT_TRUE(IsInFocus("m_ordinateOrigin"));
        user.Pick("m_ordinateOrigin", CreateHole(10, y));
        user.Okay();
        EXPECT_EQ(dimension->GetValue(), 60 - y);
        EXPECT_FALSE(dimension->IsRetained());
    }
}

}

}
