/*
 * Drives the dialogs of a linear and an ordinate dimension as a user would, and checks where
 * foreshortening symbols may stand, when their handles show and what the journal and undo keep of
 * them. The fixture measures 300 between two points, commits the dimension and opens its dialog
 * with an arrow line's hotspot active. The tests then add symbols through the builder or the menu,
 * drag their handles and read the places back from the builder. Dialog, block and builder are
 * asked for anew at each step, because several tests close the dialog and open it again.
 */
#include "annotation/core/AnnotUI_UICompGlue.h"
#include "annotation/foreshortening/AnnotUI_UICompForeshorteningSymbol.h"
#include "host/annotation/core/origin_builder.h"
#include "host/automation/journal.h"
#include "host/drawing/sheets.h"
#include "host/part/model_update.h"
#include "host/part/part_context.h"
#include "tests/support/annotation_test.h"
#include "tests/support/dimensions.h"
#include "tests/support/menus.h"
#include "tests/support/near.h"

namespace Quor::Tests {

using namespace AnnotUI;

namespace {

constexpr const char* linearDialog = "Quor::AnnotUI::UICompLinearDimension";
constexpr const char *add = "Add Foreshortening Symbol", *removeAll = "Remove All Foreshortening Symbols";

// A dimension line from (0, 50) to (300, 50), with break symbols 5 wide and arrows of 3.5.
class ForeshorteningSymbols : public ::testing::Test {
protected:
    void SetUp() override
    {
        UI_VIEW_change_to_work_view(sheet);
        Measure(NULL_TAG);
    }

    // The same view goes to the origin and to both points, so that the dimension measures in the
    // view where it stands. An open dialog has to be closed before, since this ends by opening
    // one.
    void Measure(Tag view)
    {
        Annot::DimensionGlueBuilder* builder =
            Headless::OpenDimension(&JA::DimensionCollection::CreateLinearDimensionBuilder);
        builder->GetOrigin()->SetAnnotationView(view);
        width = Headless::CommitDimension(
            builder, { { .object = left, .view = view }, { .object = right, .view = view } }, { 150, 50, 0 });
        Open();
    }

    void Open()
    {
        user.Open(linearDialog, width);
        // The handles of symbols show only while a hotspot of their line is active, so the tests
        // of the dimension line start with one switched on.
        HotspotOf(UICompStyle::ArrowLine, 1).SetActive(true, nullptr);
    }

    UICompGlue& Dialog() const { return *static_cast<UICompGlue*>(user.AskDialog()); }
    UICompForeshorteningSymbol& Block() const { return *Dialog().GetForeshorteningSymbol(); }

    UI::FW::Hotspot& HotspotOf(UICompStyle::OnScreenControlType type, int side) const
    {
        return *static_cast<UI::FW::Hotspot*>(Dialog().GetStyle()->GetOnScreenControl(type, side));
    }

    // The handle by which the user works on a line.
    Tag LineHandle(UICompStyle::OnScreenControlType type, int side)
    {
        UI::FW::Hotspot& hotspot = HotspotOf(type, side);
        // An active hotspot isn't clicked again, as || stops at the first operand that is true. A
        // click that fails is reported, but the test goes on with the handle.
        EXPECT_TRUE(hotspot.IsHotspotActive() || user.Click(hotspot.AskHandle()));
        return hotspot.AskHandle()->ask_id();
    }

    using Labels = std::vector<std::string>;

    // With the sheet under the cursor, so that only the handle gives items.
    Labels OpenMenu(Tag handle) { return ReadMenu(user, { .object = sheet, .handle = handle }); }

    void Choose(Tag handle, const char* label) { ChooseFromMenu(user, label, { .handle = handle, .view = sheet }); }

    Annot::ForeshorteningSymbolBuilder& Symbols() const
    {
        // The cast is unchecked, so the open dialog must be one whose builder makes an annotation.
        return *static_cast<Annot::GlueBuilder*>(Dialog().ask_builder())->GetForeshorteningSymbol();
    }

    UIFW_handle& Handle(int symbol) const { return *Block().GetHandles().at(symbol)->GetHandle(); }

    // The symbols go straight to the builder, past the menu, so the annotation has to be updated
    // and the handles created before one can be dragged. With all symbols on one line, the index
    // in the list is also the one that Handle and Drag take.
    void AddSymbolsAt(const std::vector<double>& places)
    {
        for (double x : places)
            Symbols().AddSymbol({ x, 50, 0 });
        Dialog().UpdateAnnotation();
        Block().CreateHandles();
    }

    Outcome Drag(
        int symbol, double x, MouseButton after = buttonReleased, Error::Place caller = Error::Place::current())
    {
        // The cursor is at y 51, one off the line at 50, so it's not the cursor that keeps a
        // symbol on its line. With buttonHeld the drag stays open and the next call continues it.
        return user.Drag(&Handle(symbol), { x, 51, 0 }, after, caller);
    }

    // Where the symbols stand on the dimension line.
    std::vector<double> Places() const
    {
        std::vector<double> places;
        // The dimension line is the last of the symbol lines. Its symbols come in the order in
        // which they were added, not by place, and are rounded to hundredths so that the tests can
        // compare them exactly.
        for (const auto& placed : Symbols().GetSymbolsOn(width->GetSymbolLines().back()))
            places.push_back(std::round(placed.location.x * 100) / 100);
        return places;
    }

    // Members are initialised in the order of their declaration: the sheet needs the part, and all
    // of them must exist before SetUp measures between the points.
    const Tag part = Headless::CreatePart("bracket");
    const Tag sheet = Drawing::AddSheet(part, "A3", PART_millimetres, 297, 420);
    const Tag left = Headless::CreatePoint({}), right = Headless::CreatePoint({ 300, 0, 0 });
    ANNOT_annotation* width;
    ScriptedUser user;
};

}

// Symbols keep 6.75 between their centres: the width of 5 and a gap of 1.75. From an end they keep
// 7.75: the arrow of 3.5, the same gap and half a width, 2.5. So the drag to 198 stops at 200 -
// 6.75 = 193.25 and the one to 350 at 300 - 7.75 = 292.25.
TEST_F(ForeshorteningSymbols, KeepOffTheirNeighboursAndTheEndsOfTheirLine)
{
    AddSymbolsAt({ 50, 250, 200 });
    // Each row starts from the places that the row before it left. In the last one 250 itself
    // would be free, but the symbol comes from 7.75 and doesn't jump over its neighbour at 220, so
    // it stops at 213.25.
    const struct {
        int symbol;
        double x;
        std::vector<double> places;
    } drags[] = {
        { 0, 198, { 193.25, 250, 200 } },
        { 0, -50, { 7.75, 250, 200 } },
        { 1, 350, { 7.75, 292.25, 200 } },
        { 2, 220, { 7.75, 292.25, 220 } },
        { 0, 250, { 213.25, 292.25, 220 } },
    };
    for (const auto& drag : drags) {
        Drag(drag.symbol, drag.x);
        EXPECT_EQ(Places(), drag.places);
    }
}

TEST_F(ForeshorteningSymbols, ThatAreTooCloseOnlyMoveApart)
{
    AddSymbolsAt({ 200, 203 });
    // At 3 apart the two are already closer than the 6.75 they should keep. A drag towards the
    // other one or past it changes nothing, while 180 leads away and is accepted.
    Drag(0, 240);
    Drag(1, 160);
    EXPECT_EQ(Places(), (std::vector<double> { 200, 203 }));
    Drag(0, 180);
    EXPECT_EQ(Places(), (std::vector<double> { 180, 203 }));
}

TEST_F(ForeshorteningSymbols, FollowTheDragAndStayWhereTheyWereDropped)
{
    AddSymbolsAt({ 200 });
    const std::size_t entries = JAM::GetJournal().size();
    const auto* handle = Block().GetHandles().at(0);
    // While the button is held the symbol moves at once, but its handle must remain the same
    // object and the journal must not grow. Only the release adds an entry, one for the whole
    // drag.
    for (double x : { 210, 220, 230 }) {
        Drag(0, x, buttonHeld);
        EXPECT_EQ(Places(), std::vector<double> { x });
        EXPECT_EQ(Block().GetHandles().at(0), handle);
    }
    EXPECT_EQ(JAM::GetJournal().size(), entries);
    Drag(0, 240);
    ASSERT_EQ(JAM::GetJournal().size(), entries + 1);
    EXPECT_EQ(JAM::GetJournal().back().operation, "SetSymbolLocation");

    user.Okay();
    // Nothing calls CreateHandles after this, so the dialog itself must make handles for the
    // symbols that the dimension already has.
    Open();
    EXPECT_EQ(Places(), std::vector<double> { 240 });
    EXPECT_TRUE(Drag(0, 250)) << "its handle is there from the start";
}

TEST_F(ForeshorteningSymbols, AtOnePlaceComeApart)
{
    AddSymbolsAt(std::vector<double>(20, 200));
    // At equal places the index decides who is on which side: the first can leave to the left and
    // the last to the right, but symbol 10 is held by 9 and 11.
    Drag(0, 180);
    Drag(19, 220);
    EXPECT_FALSE(Drag(10, 210));
    EXPECT_EQ(Places().front(), 180);
    EXPECT_EQ(Places().back(), 220);
}

TEST_F(ForeshorteningSymbols, EndTheirDragAlsoWhereTheyMayNotGo)
{
    AddSymbolsAt({ 2, 9 });
    const std::size_t entries = JAM::GetJournal().size();
    // The arrow asks for at least 7.75 and the neighbour for at most 9 - 6.75 = 2.25, so no place
    // satisfies both. The refused release must still end the drag, with one entry and the symbol
    // at 2.1, the last place it was given.
    Drag(0, 2.1, buttonHeld);
    EXPECT_FALSE(Drag(0, 6)) << "between the arrow and its neighbour there is no room";
    EXPECT_EQ(Places(), (std::vector<double> { 2.1, 9 }));
    EXPECT_EQ(JAM::GetJournal().size(), entries + 1);
    // The block still makes handles after the refused drag, and creating them again doesn't double
    // the two that exist.
    AddSymbolsAt({ 100 });
    EXPECT_EQ(Block().GetHandles().size(), 3u);
}

TEST_F(ForeshorteningSymbols, HaveNoHandleOnALineWithoutLength)
{
    AddSymbolsAt({ 200 });
    user.Okay();
    // This takes the right point from (300, 0) to (0, 20), straight above the left one, so that no
    // horizontal distance remains to be measured.
    Headless::Move(right, { -300, 20, 0 });
    UPDATE_do_update_no_message();
    user.Open(linearDialog, width);
    EXPECT_TRUE(Block().GetHandles().empty());
}

TEST_F(ForeshorteningSymbols, KeepTheirSizeInAScaledView)
{
    user.Cancel();
    Measure(Drawing::AddMemberView(sheet, Headless::CreateView(), 0.5, { 100, 100, 0 }));
    Choose(LineHandle(UICompStyle::ArrowLine, 1), add);
    Drag(0, 400);
    // Symbols and arrows keep their size on paper. At half scale the margin of 7.75 therefore
    // takes 15.5 in the view, and the drag to 400 ends at 284.5.
    EXPECT_EQ(Places(), std::vector<double> { 300 - 2 * 7.75 });
}

TEST_F(ForeshorteningSymbols, AreMadeOnTheExtensionLineWithWhoseHotspotTheyShow)
{
    for (const int side : { 1, 2 }) {
        Open();
        const Tag line = LineHandle(UICompStyle::ExtensionLine, side);
        Choose(line, add);
        // Side 1 is the line at x 0 and side 2 the one at x 300. The new symbol stands halfway
        // between the point at y 0 and the dimension line at y 50.
        Math::ExpectNear(Handle(0).ask_origin(), { 300.0 * (side - 1), 25, 0 });
        EXPECT_TRUE(Handle(0).ask_visibility());
        HotspotOf(UICompStyle::ExtensionLine, side).SetActive(false, nullptr);
        EXPECT_FALSE(Handle(0).ask_visibility());
    }
}

TEST_F(ForeshorteningSymbols, SitOnTheOnlyExtensionLineOfAnOrdinate)
{
    constexpr const char* dialog = "Quor::AnnotUI::UICompOrdinateDimension";
    user.Open(dialog);
    user.Pick("m_ordinateOrigin", left);
    user.Switch("m_baseline/m_activatePerpendicular", true);
    user.Pick("m_secondAssociativities", right);
    ANNOT_annotation* ordinate = Dialog().GetAnnotation();
    user.Pick(location, { .point = { 300, 90, 0 } });

    user.Open(dialog, ordinate);
    Choose(LineHandle(UICompStyle::ExtensionLine, 1), add);
    // The cursor is 10 beside the line at x 300. Only its height counts, so the symbol ends at
    // (300, 60) and must still be there after reopening.
    user.Drag(&Handle(0), { 310, 60, 0 });
    user.Okay();
    user.Open(dialog, ordinate);
    Math::ExpectNear(Handle(0).ask_origin(), { 300, 60, 0 });
}

TEST_F(ForeshorteningSymbols, AreAddedAndRemovedFromTheMenuOfTheirLine)
{
    const auto extension = [this] { return LineHandle(UICompStyle::ExtensionLine, 1); };
    const auto arrow = [this] { return LineHandle(UICompStyle::ArrowLine, 2); };
    // Both lines are asked each time, because the symbols on one also decide what the other
    // offers.
    const auto expectMenus = [&](const Labels& labels) {
        EXPECT_EQ(OpenMenu(extension()), labels);
        EXPECT_EQ(OpenMenu(arrow()), labels);
    };

    expectMenus({ add });
    Choose(arrow(), add);
    expectMenus({ add });
    Choose(extension(), add);
    expectMenus({ add, removeAll });

    const std::size_t entries = JAM::GetJournal().size();
    // Handles follow the order of the lines, extension line before dimension line. Handle 1 is
    // therefore the symbol that was added first, and its removal leaves Places empty.
    Choose(Handle(1).ask_id(), "Remove");
    EXPECT_EQ(JAM::GetJournal().size(), entries + 1);
    EXPECT_EQ(Places(), std::vector<double> {});
    EXPECT_EQ(Block().GetHandles().size(), 1u);
    // The symbol that is left stands on the extension line, so choosing this on the arrow line
    // must clear the whole dimension.
    Choose(arrow(), removeAll);
    EXPECT_EQ(Block().GetHandles().size(), 0u);
}

TEST_F(ForeshorteningSymbols, GoToTheFreePartsOfTheirLine)
{
    // The places mirror each other about the text at 150: 74.125 and 225.875 add up to 300, and
    // both are rounded up in Places.
    Choose(LineHandle(UICompStyle::ArrowLine, 1), add);
    Choose(LineHandle(UICompStyle::ArrowLine, 1), add);
    EXPECT_EQ(Places(), (std::vector<double> { 74.13, 225.88 })) << "before and behind the text";
}

TEST_F(ForeshorteningSymbols, ComeBackWithTheirHandleWhenTheirRemovalIsUndone)
{
    AddSymbolsAt({ 200, 250 });
    Choose(Block().GetHandles().at(0)->GetHandle()->ask_id(), "Remove");
    EXPECT_EQ(Places(), std::vector<double> { 250 });
    // The symbol must return as the first of the two, not behind the other, and its new handle
    // must move it.
    user.Undo();
    EXPECT_EQ(Places(), (std::vector<double> { 200, 250 }));
    Drag(0, 220);
    EXPECT_EQ(Places(), (std::vector<double> { 220, 250 }));
}

TEST_F(ForeshorteningSymbols, OfTheStyleCannotBeRemoved)
{
    AddSymbolsAt({ 200 });
    auto* handle = Block().GetHandles().at(0);
    const Tag id = handle->GetHandle()->ask_id();
    EXPECT_EQ(OpenMenu(id), Labels { "Remove" });
    handle->GetSymbol()->SetAutomatic(true);
    EXPECT_EQ(OpenMenu(id), Labels {});
}

TEST_F(ForeshorteningSymbols, AreShownWhileTheUserWorksOnTheirLine)
{
    AddSymbolsAt({ 200 });
    const auto isShown = [this] { return Block().GetHandles().at(0)->GetHandle()->ask_visibility(); };
    // The second hotspot is activated before the first is released, so that the line is in use
    // throughout. The handle may hide only when neither side is active.
    HotspotOf(UICompStyle::ArrowLine, 2).SetActive(true, nullptr);
    HotspotOf(UICompStyle::ArrowLine, 1).SetActive(false, nullptr);
    EXPECT_TRUE(isShown());
    HotspotOf(UICompStyle::ArrowLine, 2).SetActive(false, nullptr);
    EXPECT_FALSE(isShown());
}

TEST_F(ForeshorteningSymbols, HaveNoHandlesWhileOnScreenControlsAreOff)
{
    AddSymbolsAt({ 200 });
    Dialog().GetStyle()->SetAllowOnScreenControls(false);
    Dialog().UpdateAnnotation();
    EXPECT_EQ(Block().GetHandles().size(), 0u);
    // Switching the controls on must bring the handle back without a further UpdateAnnotation.
    Dialog().GetStyle()->SetAllowOnScreenControls(true);
    EXPECT_EQ(Block().GetHandles().size(), 1u);
}

TEST_F(ForeshorteningSymbols, LeaveNoCurvesOfTheirHandlesBehind)
{
    const auto count = [] {
        int entities = 0;
        for (Tag entity = 0; (entity = ES_cycle_entities_by_layer(CONTEXT_ask_work_part(), 0, entity));)
            entities++;
        return entities;
    };
    // Counted with the dialog open but no symbols yet. Adding, dragging, removing and undoing all
    // touch the handles, and after Okay the number must be the same again.
    const int before = count();
    AddSymbolsAt({ 50, 200 });
    Drag(0, 100);
    EXPECT_GT(count(), before);
    Choose(Handle(0).ask_id(), "Remove");
    user.Undo();
    user.Okay();
    EXPECT_EQ(count(), before);
}

}
