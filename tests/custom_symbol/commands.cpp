/*
 * Checks the commands that work on custom symbols: smashing one into plain lines and notes, giving
 * one a leader, editing one, and handing a master symbol over for editing. The tests mostly place
 * a valve, or a station that holds one, run a dialog through user, and then look at the instances,
 * curves and annotations that are left. Tags of pieces are taken before a smash, since the symbol
 * that leads to them is gone afterwards.
 */
#include "common/view_expansion.h"
#include "host/annotation/leader/leader_geometry.h"
#include "host/annotation/symbol/custom_symbol_commands.h"
#include "host/blocks/symbol/custom_symbol_command.h"
#include "host/display/views.h"
#include "host/object_model/undo_log.h"
#include "host/part/model_update.h"
#include "host/part/occurrences.h"
#include "host/part/part_context.h"
#include "host/pmi/design_in_context.h"
#include "host/pmi/pmi_object.h"
#include "tests/custom_symbol/custom_symbol_test.h"

namespace Quor::Tests {

namespace {

constexpr const char *smash = "Quor::AnnotUI::UICompSmashCustomSymbol",
                     *leader = "Quor::AnnotUI::UICompCustomSymbolLeader";

class CustomSymbolCommands : public CustomSymbolTest {
protected:
    // Expects what a smashed valve at (90, 70) with scale 1 leaves: a visible bottom line that
    // starts 5 to the left and 2.5 below, at (85, 67.5), and its text as the only note. The tag
    // has to be taken before the smash.
    void ExpectOnlyPiecesOfAValve(Tag bottom) const
    {
        EXPECT_TRUE(Instances().empty());
        ExpectNear(Headless::ShapeOf(bottom).start, { 85, 67.5, 0 });
        EXPECT_FALSE(RM_is_hidden(bottom));
        const std::vector<ANNOT_annotation*> notes = Headless::AskAnnotations();
        ASSERT_EQ(notes.size(), 1u);
        EXPECT_EQ(notes[0]->GetTexts().at(0), TEXT_lines_s { "DN 50" });
        ExpectNear(notes[0]->GetOrigin(), { 90, 70, 0 });
    }
};

TEST_F(CustomSymbolCommands, SmashingLeavesThePiecesUntilItIsUndone)
{
    // The declarators run from left to right, so Make has finished when Instances is read.
    const Tag symbol = Make(valve)->GetTag(), bottom = Instances().at(0)->pieces.GetRange().front()->GetTag();
    const int mark = OM::UndoLog::SetMark("", UNDO_internal);
    user.Open(smash);
    user.Pick("m_symbol", symbol);
    user.Okay();
    ExpectOnlyPiecesOfAValve(bottom);

    // Undoing brings back the old tags too: the same line belongs to the same symbol again.
    OM::UndoLog::UndoToMark(mark);
    EXPECT_EQ(Annot::CustomSymbolUtil::IsMemberOfSymbol(bottom), symbol);
}

TEST_F(CustomSymbolCommands, APmiSymbolIsSmashedOnPlacement)
{
    user.Open(pmi);
    Browse(valve);
    user.Switch("m_smashSymbol", true);
    // The symbol being placed already exists with its pieces here, and its line keeps the tag when
    // the placement smashes it.
    const Tag bottom = Instances().at(0)->pieces.GetRange().front()->GetTag();
    Place();
    user.Cancel();
    ExpectOnlyPiecesOfAValve(bottom);
    user.Open("Quor::PMIUI::UICompPmiNote", Headless::AskAnnotations().at(0));
}

TEST_F(CustomSymbolCommands, ANestedSymbolGoesAndIsSmashedWithTheOneThatHoldsIt)
{
    SymbolLibrary::Set(
        { .path = "/station.prt", .name = "Station", .curves = {}, .nested = { { valve, "", { 30, 8 }, 0.5 } } });
    user.Open(drafting);
    Browse("/station.prt");
    // 2 for the station times 0.5 for the nested valve gives 1, so the pieces match those of a
    // plain valve.
    user.Enter("m_scale", "2");
    const auto* station = static_cast<BaseUserSymbol*>(Place({ 90, 70, 0 }));
    user.Cancel();
    const BaseUserSymbol* nested = station->GetNestedSymbols().at(0);
    const Tag bottom = nested->pieces.GetRange().front()->GetTag();

    user.Open(smash);
    EXPECT_FALSE(user.Pick("m_symbol", nested->GetTag()));
    user.Pick("m_symbol", station->GetTag());
    user.Okay();
    ExpectOnlyPiecesOfAValve(bottom);
}

TEST_F(CustomSymbolCommands, ThePiecesOfANestedSymbolFareAsThoseOfItsHolder)
{
    using Util = Annot::CustomSymbolUtil;
    SymbolLibrary::Set(
        { .path = "/station.prt", .name = "Station", .curves = {}, .nested = { { valve, "", { 30, 8 }, 0.5 } } });
    BaseUserSymbol* station = Make("/station.prt", { 90, 70, 0 }, pmi);
    // The nested symbol is deleted below and built anew by the update, so its line is looked up
    // afresh at each use.
    const auto bottom = [=] { return station->GetNestedSymbols().at(0)->pieces.GetNth(0)->GetTag(); };

    UPDATE_delete_objects_immediately({ station->GetNestedSymbols().at(0)->GetTag() });
    EXPECT_TRUE(Util::GetAnnotationsAssociatedToSymbolPieces(station->GetTag()).empty());
    UPDATE_do_update_no_message();
    // The nested scale of 0.5 halves the valve's offsets from (90, 70): 2.5 to the left and 1.25
    // down.
    ExpectNear(Headless::ShapeOf(bottom()).start, { 87.5, 68.75, 0 });

    // The answer is the holder, not the nested symbol. The holder's settings for leaders,
    // suppression and the view likewise decide for the nested line.
    EXPECT_EQ(Util::IsMemberOfSymbol(bottom()), station->GetTag());
    station->takesLeaders = false;
    EXPECT_FALSE(Util::IsCustomSymbolPieceAndAllowedForLeaderSelection(bottom()));
    // Ends with false, so that the station isn't still suppressed when the view's choice is
    // tested.
    for (const bool isSuppressed : { true, false }) {
        PMI::PmiObject::Find(station->GetTag())->suppressed = isSuppressed;
        EXPECT_EQ(DSS_IIF_is_displayed_in_a_view(bottom(), DSS_VIEW_ask_work_view()), !isSuppressed);
    }
    auto* view = OM::TagToTypedPointer<VIEW_base>(DSS_VIEW_ask_work_view());
    for (const std::set<Tag>& chosen : { std::set<Tag>(), { station->GetTag() } }) {
        // Once the view has a set of chosen objects, the empty set hides the line and the
        // station's tag shows it.
        view->chosenPmi.Edit() = chosen;
        EXPECT_EQ(DSS_IIF_is_displayed_in_a_view(bottom(), view->GetTag()), !chosen.empty());
    }

    user.Open(pmi);
    for (const char* path : { pump, "/station.prt", valve, "/station.prt" })
        ASSERT_TRUE(Browse(path));
    // Takes back the last of the four choices, so the valve before it is shown again.
    user.Undo();
    EXPECT_EQ(ShownMaster(), "Valve");
    user.Cancel();
    UPDATE_delete_objects_immediately({ station->GetTag() });
    EXPECT_TRUE(Instances().empty() && Headless::AskAnnotations().empty());
}

TEST_F(CustomSymbolCommands, ASymbolIsSmashedInTheWorkPartOfAnAssemblyUnlessThatIsMirrored)
{
    const Tag symbol = Make(valve, { 90, 70, 0 }, pmi)->GetTag(),
              bottom = Instances().at(0)->pieces.GetRange().front()->GetTag();
    const Tag assembly = Headless::CreatePart("assembly");
    PART_set_displayed_part(assembly);
    Headless::CreateView();
    // -1 mirrors the component in x and comes first, so the loop ends with the pick in the
    // unmirrored component accepted and its dialog still open for Okay.
    for (const double side : { -1.0, 1.0 }) {
        user.Cancel();
        const Tag component =
            Headless::AddComponent(assembly, part, { { side, 0, 0, 0, 0, 1, 0, 0, 0, 0, 1, 0, 0, 0, 0, 1 } });
        CONTEXT_set_work_occ(component);
        PMI::IPMIDesignInContextManager::SetDesignInContext(true);
        user.Open(smash);
        EXPECT_EQ(user.Pick("m_symbol", OCC_ask_occ_of_proto_in_part_occ(symbol, component)), side > 0);
    }
    user.Okay();
    ExpectOnlyPiecesOfAValve(bottom);
}

TEST_F(CustomSymbolCommands, AnInheritedSymbolIsNotSmashed)
{
    const Tag symbol = Make(valve, {}, pmi)->GetTag();
    // The flag sits on the PMI object that owns the symbol, not on the symbol.
    OM::TagToTypedPointer<PMI::PmiObject>(PMI_ask_owner(symbol))->inherited = true;
    user.Open(smash);
    EXPECT_FALSE(user.Pick("m_symbol", symbol));
}

TEST_F(CustomSymbolCommands, ALeaderStaysAsLinesWhenItsSymbolIsSmashed)
{
    user.Open(drafting);
    Browse(valve);
    user.Pick(leaderEnd, edge);
    const ANNOT_annotation* symbol = Place();
    // Read before the smash, while the symbol still exists. The valve's own curves are already
    // part of the count taken before, so the difference is just the leader's segments.
    const std::size_t segments = symbol->GetLeaderRoute(0).segments.size();
    user.Open(smash);
    const auto countCurves = [&] { return OM::AskObjectsOfPart<Headless::GeometricEntity>(part).size(); };
    const std::size_t before = countCurves();
    user.Pick("m_symbol", symbol->GetTag());
    user.Okay();
    EXPECT_GT(segments, 0u);
    EXPECT_EQ(countCurves(), before + segments);
}

TEST_F(CustomSymbolCommands, ASymbolOfALockedViewIsNotSmashed)
{
    BaseUserSymbol* symbol = Make(valve);
    auto* view = OM::TagToTypedPointer<VIEW_base>(Headless::CreateView("Front"));
    symbol->SetView(view->GetTag());
    view->locked = true;
    user.Open(smash);
    EXPECT_FALSE(user.Pick("m_symbol", symbol->GetTag()));
    view->locked = false;
    // With the lock gone this has to succeed: the result isn't read, so a refusal would throw.
    user.Pick("m_symbol", symbol->GetTag());
}

TEST_F(CustomSymbolCommands, AnEditGoesOnAfterApply)
{
    BaseUserSymbol* symbol = Make(valve);
    user.Open(drafting, symbol);
    for (const char* scale : { "2", "4" }) {
        user.Enter("m_scale", scale);
        user.Apply();
    }
    user.Enter("m_scale", "8");
    user.Cancel();
    // The last applied scale 4 gives 90 - 5 * 4 = 70 and 70 - 2.5 * 4 = 60. The cancelled 8, or 2
    // and 4 multiplied, would give (50, 50).
    ExpectNear(FirstCurve(*symbol).start, { 70, 60, 0 });
}

TEST_F(CustomSymbolCommands, TheMenuBarIsLeftAsItWasFound)
{
    // false comes first, because the test doesn't leave the state once it has entered it. A dialog
    // may take back only what it added itself, so a state set beforehand has to outlast the
    // cancel.
    for (const bool wasForbidden : { false, true })
        for (const char* dialog : { smash, drafting }) {
            if (wasForbidden)
                smUIenterState(MB_ask_main_menubar(), viewsCannotExpand);
            user.Open(dialog);
            EXPECT_TRUE(smUIinState(MB_ask_main_menubar(), viewsCannotExpand));
            user.Cancel();
            EXPECT_EQ(smUIinState(MB_ask_main_menubar(), viewsCannotExpand), wasForbidden);
        }
}

TEST_F(CustomSymbolCommands, TheLeaderDialogEndsWithThePlacementOfANewSymbol)
{
    BaseUserSymbol* symbol = Make(valve);
    AnnotUI::CustomSymbolLeader::StartCommand(symbol->GetTag());
    user.Open(leader);
    user.Cancel();
    ASSERT_EQ(Instances().size(), 1u);

    // StartCommand isn't called again, yet the leader goes to the same symbol.
    user.Open(leader);
    user.Pick(leaderEnd, edge);
    EXPECT_EQ(
        std::ranges::count(JAM::GetJournal(), "CreateCustomSymbolLeaderBuilder", &JAM::JournalEntry::operation), 1);
    // Placing also moves the symbol and ends the dialog: its first curve then starts at 200 - 5 =
    // 195 and 300 - 2.5 = 297.5.
    Place({ 200, 300, 0 });
    EXPECT_EQ(user.AskDialog(), nullptr);
    EXPECT_EQ(AnnotUI::CustomSymbolLeader::GetPreviewObject(), NULL_TAG);
    EXPECT_EQ(symbol->GetNumLeaders(), 1);
    ExpectNear(FirstCurve(*symbol).start, { 195, 297.5, 0 });

    user.Open(drafting, symbol);
    // An edit that changes nothing must keep the leader and the text.
    user.Okay();
    EXPECT_EQ(symbol->GetNumLeaders(), 1);
    EXPECT_EQ(symbol->GetTexts().at(0), TEXT_lines_s { "DN 50" });
}

TEST_F(CustomSymbolCommands, OnlyAMasterThatMayBeChangedIsHandedOverForEditing)
{
    SymbolLibrary::Set({ .path = "/standard.prt", .name = "Standard", .isReadOnly = true });
    SymbolLibrary::Set({ .kind = LibraryMember::symbolOfPart, .path = "Piping", .name = "Tee" });
    EXPECT_FALSE(user.Open("Quor::AnnotUI::UICompEditMasterSymbol"));
    auto* record = OM::NewObject<Annot::MasterSymbolItem>();
    user.Open("Quor::AnnotUI::UICompEditMasterSymbol", record);
    EXPECT_FALSE(user.Okay());
    // Drops the messages of the first refusal, so that the next comparison sees just its own.
    TakeMessages();

    Browse("/standard.prt");
    EXPECT_FALSE(user.Okay());
    EXPECT_EQ(TakeMessages(), std::vector<UString> { "The selected symbol is read only" });
    EXPECT_EQ(record->GetPathId(), "");

    Browse(valve);
    user.Apply();
    EXPECT_FALSE(record->GetIsPartSymbol());
    user.Choose(
        "m_reuseLibraryBrowser/m_browseView/m_toolbar/m_filterType", ToolingUI::UICompBrowseViewToolbar::ofParts);
    // The filter now offers symbols of parts only, so the valve can't be chosen.
    EXPECT_FALSE(Browse(valve));
    Browse("Piping", "Tee");
    user.Okay();
    EXPECT_EQ(std::tuple(record->GetPathId(), record->GetDescriptiveName(), record->GetIsPartSymbol()),
        std::tuple(UString("Piping"), UString("Tee"), true));

    user.Open("Quor::AnnotUI::UICompEditMasterSymbol", record);
    Browse("Piping", "Tee");
    // The record may go while the dialog is open; Okay is then refused. Browse comes first, so
    // that a missing choice isn't the reason.
    OM_delete_object(record);
    EXPECT_FALSE(user.Okay());
}

}

}
