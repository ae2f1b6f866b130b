/*
 * Follows custom symbols from the pick in the library to the placed object, for drafting and for
 * PMI. The tests set up masters, play the dialog and then compare curves, messages and the master
 * that the preview shows. Many of them rest on the dialog remembering its last pick: it supplies
 * the next command's first preview, so earlier picks, undo and the removal of masters decide what
 * a newly opened dialog shows.
 */
#include "host/blocks/symbol/custom_symbol_command.h"
#include "host/controls/number_fields.h"
#include "host/dialog/context_menu.h"
#include "host/part/occurrences.h"
#include "host/part/part_context.h"
#include "host/pmi/design_in_context.h"
#include "host/pmi/stacks.h"
#include "tests/custom_symbol/custom_symbol_test.h"

namespace Quor::Tests {

namespace {

class CustomSymbol : public CustomSymbolTest {
protected:
    UString OpenFolder() const
    {
        return user.Control<ToolingUI::ReuseBrowseViewDialog>("m_reuseLibraryBrowser")
            .GetFolderNavigator()
            ->GetOpenFolder();
    }
};

using Messages = std::vector<UString>;

TEST_F(CustomSymbol, IsScaledTurnedFlippedAndPlaced)
{
    for (const char* dialog : { drafting, pmi }) {
        SCOPED_TRACE(dialog);
        // Counted in each round, since the symbol of the first dialog is still in the part when
        // the second one opens.
        const std::size_t before = Instances().size();
        user.Open(dialog);
        Browse(pump);
        Browse(valve);
        user.Enter("m_scale", "2");
        user.Enter("m_angle", "90");
        user.Press("m_horizontalFlip");
        // The pieces have an empty extent as long as the symbol is a preview; placing it fills the
        // extent in.
        EXPECT_TRUE(Instances().back()->pieces.GetRange().front()->extent->IsEmpty());
        auto* symbol = OM::Cast<BaseUserSymbol>(Place({ 90, 70, 0 }));
        user.Cancel();
        EXPECT_FALSE(symbol->pieces.GetRange().front()->extent->IsEmpty());

        // Just one more: the replaced pump and the preview that followed the placement must both
        // be gone.
        ASSERT_EQ(Instances().size(), before + 1);
        EXPECT_EQ(symbol->IsMadeForPmi(), dialog == pmi);
        // The valve's lower edge runs from (-5, -2.5) to (5, -2.5) around the anchor, at scale 2
        // from (-10, -5) to (10, -5). The flip turns its start into (10, -5), and the turn by 90
        // degrees makes that (5, 10), hence (95, 80). Turning before flipping would give (-5, -10)
        // instead.
        ExpectNear(FirstCurve(*symbol).start, { 95, 80, 0 });
        ExpectNear(FirstCurve(*symbol).end, { 95, 60, 0 });
        ExpectNear(symbol->GetNotePieces().at(0)->GetOrigin(), { 90, 70, 0 });

        user.Open(dialog, symbol);
        EXPECT_EQ(user.Control<UICOMP_value>("m_scale").ask_value(), 2);
        EXPECT_EQ(user.Control<UICOMP_value>("m_angle").ask_value(), 90);
        EXPECT_FALSE(user.IsShown("m_reuseLibraryBrowser"));
        user.Press("m_horizontalFlip");
        user.Okay();
        // Flipped back, the start (-10, -5) turns into (5, -10), hence (95, 60).
        ExpectNear(FirstCurve(*symbol).start, { 95, 60, 0 });
    }
}

TEST_F(CustomSymbol, HasTheSizesOfItsMasterInAPartInInches)
{
    // Master sizes are in millimetres and the part is in inches: the width of 4 * 25.4 = 101.6 has
    // to come out as 4, and lettering and nested symbol as 1.
    constexpr double inch = 25.4;
    SymbolLibrary::Set({ .path = "/tag.prt", .name = "Tag", .curves = Tooling::DrawRectangle(inch, inch) });
    SymbolLibrary::Set({ .path = "/plate.prt",
        .name = "Plate",
        .curves = Tooling::DrawRectangle(4 * inch, 3 * inch),
        .notes = { { .title = "Size", .place = { inch, inch }, .texts = { "M8" } } },
        .nested = { { .path = "/tag.prt", .place = { inch, inch } } },
        .letteringSize = inch });
    PART_set_displayed_part(Headless::CreatePart("imperial", PART_inches));
    Headless::CreateView();

    user.Open(drafting);
    Browse("/plate.prt");
    user.Choose("m_annotationPreference", "Use Definition");
    const auto* symbol = static_cast<BaseUserSymbol*>(Place());
    EXPECT_NEAR(symbol->GetBoxWidth(), 4, 1e-9);
    EXPECT_NEAR(Length(FirstCurve(*symbol).end - FirstCurve(*symbol).start), 4, 1e-9);
    EXPECT_NEAR(symbol->GetNotePieces().at(0)->GetCharacterSize(), 1, 1e-9);
    EXPECT_NEAR(symbol->GetNestedSymbols().at(0)->GetBoxWidth(), 1, 1e-9);
}

TEST_F(CustomSymbol, WaitsForAPickAndRefusesAScaleOfZero)
{
    user.Open(drafting);
    // Without a picked master there is nothing to scale, and the context menu is empty too.
    EXPECT_FALSE(user.Enter("m_scale", "2"));
    EXPECT_TRUE(user.OpenMenu({}).empty());
    Browse(pump);
    EXPECT_FALSE(user.IsShown("m_noteList"));
    const std::vector<DYN_POP_item_s*> menu = user.OpenMenu({});
    EXPECT_EQ(menu.at(menu.size() - 2)->label, "Flip Vertically");
    EXPECT_FALSE(user.Enter("m_scale", "0"));
    EXPECT_EQ(TakeMessages(), Messages { "Symbol scale must be greater than zero." });
}

TEST_F(CustomSymbol, TheNextCommandStartsWithTheLastPickUnlessItIsGivenAnother)
{
    Make(valve);
    user.Open(drafting);
    EXPECT_EQ(ShownMaster(), "Valve");
    // The placed valve and the preview of the new command.
    EXPECT_EQ(Instances().size(), 2u);
    EXPECT_EQ(OpenFolder(), "/symbols");
    user.Cancel();

    // A member handed to the command goes before the remembered valve.
    user.Open(drafting, ToolingUI::MemberViewItem::Of(*SymbolLibrary::Find(pump, "")));
    EXPECT_EQ(ShownMaster(), "Pump");
    // A pick made in the dialog in turn replaces the member that the command was given, also for
    // the symbol after the placed one.
    Browse(valve);
    Place();
    EXPECT_EQ(ShownMaster(), "Valve");

    // Both masters share one path, so the name has to decide which is meant; a search by path
    // alone could not tell Tee from Elbow.
    SymbolLibrary::Set({ .kind = LibraryMember::symbolOfPart, .path = "Piping", .name = "Tee" });
    SymbolLibrary::Set({ .kind = LibraryMember::symbolOfPart, .path = "Piping", .name = "Elbow" });
    AnnotUI::DraftingAddOn::SymbolDialogData data {
        .pathId = "Piping", .descriptiveName = "Elbow", .isPartSymbol = true
    };
    user.Open("Quor::AnnotUI::UICompCustomSymbol", nullptr, &data);
    EXPECT_EQ(ShownMaster(), "Elbow");
    Browse("Piping", "Tee");
    EXPECT_EQ(ShownMaster(), "Tee");

    SymbolLibrary::Remove("Piping");
    user.Open(drafting);
    // The remembered Tee no longer exists. The dialog then opens without a preview and without a
    // message.
    EXPECT_EQ(ShownMaster(), "");
    EXPECT_EQ(TakeMessages(), Messages());
}

TEST_F(CustomSymbol, TheNextOneIsNoneWhosePickIsUndone)
{
    user.Open(drafting);
    Browse(valve);
    Browse(pump);
    // Takes back the pick of the pump, so the valve is placed and also comes next.
    user.Undo();
    Place();
    EXPECT_EQ(ShownMaster(), "Valve");

    user.Reset();
    user.Undo();
    Place({ 30, 70, 0 });
    EXPECT_EQ(ShownMaster(), "Valve");

    // Cancelling is no undo: the pick is remembered although no pump was placed.
    Browse(pump);
    user.Cancel();
    user.Open(drafting);
    EXPECT_EQ(ShownMaster(), "Pump");
}

TEST_F(CustomSymbol, TheLastPickComesBackWithItsFolderWhereItsLibraryCanBeReached)
{
    // The expected folder is the directory of a file's path, the path itself for a symbol of a
    // part, and folderUid for the third kind. A symbol of a part is not offered again while
    // another part is displayed.
    const struct {
        LibraryMember master;
        const char* folder;
        bool isReachedFromOtherPart;
    } rows[] {
        { { .path = "/plant/tank.prt", .name = "Tank" }, "/plant", true },
        { { .kind = LibraryMember::symbolOfPart, .path = "Piping", .name = "Tee" }, "Piping", false },
        { { .kind = LibraryMember::symbolOfArchivon, .path = "@DB/47", .name = "Fan", .uid = "u47", .folderUid = "f4" },
            "f4", true },
    };
    const Tag other = Headless::CreatePart("other");
    for (const auto& [master, folder, isReachedFromOtherPart] : rows) {
        PART_set_displayed_part(part);
        SymbolLibrary::Set(master);
        Make(master.path.utf8_str());
        user.Open(drafting);
        EXPECT_EQ(std::pair(ShownMaster(), OpenFolder()), std::pair(master.name, UString(folder)));
        user.Cancel();

        PART_set_displayed_part(other);
        Headless::CreateView();
        user.Open(drafting);
        EXPECT_EQ(ShownMaster() == master.name, isReachedFromOtherPart);
        user.Cancel();

        // Back to the first part before the master is removed, so that the missing preview is due
        // to the removal and not to the other part.
        PART_set_displayed_part(part);
        SymbolLibrary::Remove(master.path);
        user.Open(drafting);
        EXPECT_EQ(ShownMaster(), "");
        EXPECT_EQ(TakeMessages(), Messages());
        user.Cancel();
    }
}

TEST_F(CustomSymbol, TakesTheAngleOfTheStackThatItIsPlacedOn)
{
    user.Open(pmi);
    Browse(valve);
    user.Enter("m_angle", "30");
    const ANNOT_annotation* lower = Place();
    user.Enter("m_angle", "0");
    const Math::Point3 near = lower->GetOrigin();
    // Fetched before the click, because this preview becomes the upper symbol and a later call
    // would find the next one.
    auto* upper = static_cast<BaseUserSymbol*>(Preview());
    user.MoveCursor(near, DSS_VIEW_ask_work_view());
    user.Pick(location, { .object = lower->GetTag(), .point = near });
    user.Cancel();
    ASSERT_TRUE(PMI::PmiStackManager::IsPartOfAStack(upper->GetTag()));

    user.Open(pmi, upper);
    EXPECT_NEAR(user.Control<UICOMP_value>("m_angle").ask_value(), 30, 1e-9);
    user.Okay();
    const Math::Vector3 bottom = FirstCurve(*upper).end - FirstCurve(*upper).start;
    // The lower edge is 10 long and now stands at 30 degrees, so it rises by 10 * sin(30) = 5.
    EXPECT_NEAR(bottom.y, 5, 1e-9);
}

TEST_F(CustomSymbol, IsPlacedInTheWorkPartOfAnAssemblyWhereTheUserClicks)
{
    const Tag bolt = Headless::CreatePart("bolt");
    PART_set_displayed_part(part);
    // Shifts the bolt by 100 along x, so a click at 190 in the assembly is 90 in the bolt.
    const Tag component = Headless::AddComponent(part, bolt, { { 1, 0, 0, 100, 0, 1, 0, 0, 0, 0, 1, 0, 0, 0, 0, 1 } });
    CONTEXT_set_work_occ(component);
    PMI::IPMIDesignInContextManager::SetDesignInContext(true);
    user.Open(pmi);
    Browse(valve);
    EXPECT_FALSE(user.IsShown("m_smashSymbol"));
    user.Press("m_editSymbolPiecesDisplay");
    EXPECT_TRUE(
        std::string(TakeMessages().at(0).utf8_str()).starts_with("Edit Symbol Pieces Display is not supported"));
    auto* symbol = static_cast<BaseUserSymbol*>(Place({ 190, 70, 0 }));
    user.Cancel();
    EXPECT_EQ(symbol->GetOwningPart(), bolt);
    // In the bolt's coordinates: 90 - 5 = 85 and 70 - 2.5 = 67.5.
    ExpectNear(FirstCurve(*symbol).start, { 85, 67.5, 0 });

    user.Open(pmi, symbol);
    user.Enter("m_scale", "2");
    user.Okay();
    // Doubled around an unmoved origin: 90 - 10 = 80 and 70 - 5 = 65.
    ExpectNear(FirstCurve(*symbol).start, { 80, 65, 0 });

    const Math::Point3 beside { 191, 71, 0 };
    user.Open(pmi, symbol);
    user.MoveCursor(beside);
    user.Pick(location, { .point = beside });
    user.Okay();
    // An edit converts the click as well: 191 - 100 = 91.
    ExpectNear(symbol->GetOrigin(), { 91, 71, 0 });
}

TEST_F(CustomSymbol, WhatCannotBeUsedIsToldOnce)
{
    SymbolLibrary::Set({ .path = "/new.prt", .name = "New", .isReadable = false });
    SymbolLibrary::Set({ .path = "/open.prt", .name = "Open", .isInEdit = true });
    SymbolLibrary::Set({ .path = "/old.prt", .name = "Old", .nested = { { pump, "Pump" } } });
    // The pump is stored again after the master that nests it, which is what the message about an
    // outdated nested symbol rests on. Keep this order.
    SymbolLibrary::Set({ .path = pump, .name = "Pump" });
    for (const char* dialog : { drafting, pmi }) {
        user.Open(dialog);
        Browse(valve);
        Browse("/open.prt");
        EXPECT_EQ(TakeMessages(), Messages { "Custom Symbols may not contain instances of themselves." });
        // A master that is being edited is refused, yet the earlier pick stays.
        EXPECT_EQ(ShownMaster(), "Valve");

        Browse("/new.prt");
        EXPECT_EQ(TakeMessages(),
            Messages { "Could not open file: /new.prt\n\nPart file is from a newer version of Orvo than this one" });
        // Unlike the refusal above, a master that cannot be read takes the preview away, and Okay
        // has nothing to accept.
        EXPECT_TRUE(Instances().empty());
        EXPECT_FALSE(user.Okay());

        Browse("/old.prt");
        EXPECT_EQ(TakeMessages(), Messages { "The symbol containing nested custom symbol is out of date" });
        Browse(valve);
        Browse("/new.prt");
        TakeMessages();
        // A usable pick has to bring the preview back after a failed one.
        Browse(valve);
        EXPECT_EQ(ShownMaster(), "Valve");
    }
}

TEST_F(CustomSymbol, OpensOnlyOnItsOwnKindOfSymbol)
{
    EXPECT_FALSE(user.Open(drafting, OM::TagToTypedPointer<OM::MethodicObject>(edge)));
    // Make() uses the drafting dialog by default, and the PMI dialog must refuse such a symbol.
    EXPECT_FALSE(user.Open(pmi, Make(valve)));
}

TEST_F(CustomSymbol, StaysInTheViewOfAnAnnotationThatItCarries)
{
    Drawing::AddSheet(part, "sheet", PART_millimetres, 297, 420);
    // Opens the symbol for editing and tells whether its view can still be chosen.
    const auto isFree = [&](BaseUserSymbol* symbol) {
        user.Open(drafting, symbol);
        return user.Control<UICOMP_selection>("m_origin/m_annotationView").ask_sensitivity();
    };
    BaseUserSymbol* symbol = Make(valve);
    EXPECT_TRUE(isFree(symbol));
    user.Open("Quor::AnnotUI::UICompDraftingNote");
    user.Enter(noteText, "SEAT");
    // The note's leader ends on a piece of the symbol, which ties the symbol to its view.
    user.Pick(leaderEnd, symbol->pieces.GetRange().front()->GetTag());
    Place({ 20, 20, 0 });
    EXPECT_FALSE(isFree(symbol));
}

TEST_F(CustomSymbol, AMasterWithoutAttachmentsTakesNoLeader)
{
    SymbolLibrary::Set({ .path = "/stamp.prt", .name = "Stamp", .takesLeftLeader = false, .takesRightLeader = false });
    user.Open(drafting);
    Browse(valve);
    // The leader is attached while the valve is picked, so the change to the stamp has to drop an
    // existing leader and not just hide the field.
    user.Pick(leaderEnd, edge);
    EXPECT_EQ(Preview()->GetNumLeaders(), 1);
    Browse("/stamp.prt");
    EXPECT_FALSE(user.IsShown("m_leader"));
    EXPECT_EQ(Place()->GetNumLeaders(), 0);
}

TEST_F(CustomSymbol, ShowsItsPiecesWhileTheirDisplayIsEdited)
{
    user.Open(drafting);
    Browse(valve);
    const BaseUserSymbol* symbol = Instances().at(0);
    bool wasShown = false;
    // Looks at the flag from inside the nested dialog, because it is off again by the time Press
    // returns. The function type is spelled out as Queue also takes other kinds of answers.
    MessageLog::Get().Queue(std::function<void(ScriptedUser&)>([&](ScriptedUser&) { wasShown = symbol->showsPieces; }));
    user.Press("m_editSymbolPiecesDisplay");
    EXPECT_TRUE(wasShown);
    EXPECT_FALSE(symbol->showsPieces);
}

}

}
