#include "annotation/core/AnnotUI_UICompGlue.h"
#include "annotation/text/AnnotUI_UICompCustomSymbolListItem.h"
#include "host/annotation/core/annotation_report.h"
#include "host/blocks/symbol/symbol_browser.h"
#include "host/controls/tree_control.h"
#include "host/dialog/context_menu.h"
#include "host/dialog/framework.h"
#include "host/part/model_update.h"
#include "host/part/part_context.h"
#include "host/system/failing_calls.h"
#include "host/system/main_window.h"
#include "host/system/settings.h"
#include "tests/text/note_user.h"

namespace Quor::AnnotUI {

namespace {

using Tests::inBlock;
using Tests::location;
using Tests::NoteUser;
using Tests::TakeMessages;
using Tooling::LibraryMember;
using Tooling::SymbolLibrary;
using Row = UICompCustomSymbolListItem;

using enum Annot::TextSymbol::Alignment;
constexpr const char* valve = "/symbols/valve.prt";
constexpr const char* pump = "/symbols/pump.prt";

const std::string symbolList = inBlock + "m_customSymbolList";

struct SymbolUser : NoteUser {
    using NoteUser::NoteUser;

    void PickInLibrary(const char* path)
    {
        Choose(inBlock + "m_category", UICompTextWithSymbols::categoryCustomSymbol);
        EXPECT_TRUE(Control<ToolingUI::ReuseBrowseViewDialog>(inBlock + "m_reuseLibraryBrowser").user_select(path, ""));
    }
    void Insert(const char* path)
    {
        PickInLibrary(path);
        PressInPalette("m_insertCustomSymbol");
    }

    Row& RowOf(int index) const { return Control<Row>(symbolList + STR_format("/m_rows[%d]", index)); }
    std::vector<TEXT_lines_s> ReadList() const
    {
        const auto& list = Control<UICOMP_list>(symbolList);
        std::vector<TEXT_lines_s> texts;
        for (const UICOMP* row : list.ask_comps())
            if (row)
                texts.push_back(list.GetItemText(row));
        return texts;
    }
    const std::vector<Annot::TextSymbol>& Symbols() const { return Block().GetTextBuilder()->GetSymbols(); }
};

std::size_t CountInstances() { return OM::AskObjectsOfPart<Annot::BaseUserSymbol>(CONTEXT_ask_work_part()).size(); }

TEST(CustomSymbols, ASymbolOfTheLibraryStandsInTheTextAndInTheList)
{
    SymbolUser user;
    user.Start("AB\n12|");
    user.Insert(valve);
    user.Insert(valve);
    EXPECT_EQ(user.Read(), "AB\n12<Y@Valve><Y@Valve_2>|");
    EXPECT_EQ(user.AskBuilderText(), (TEXT_lines_s { "AB", "12<Y@Valve><Y@Valve_2>" }));
    EXPECT_EQ(user.ReadList(), (std::vector<TEXT_lines_s> { { "Valve", "None" }, { "Valve_2", "None" } }));
    ASSERT_EQ(user.Symbols().size(), 2u);
    EXPECT_TRUE(OM::TagToTypedPointer<Annot::BaseUserSymbol>(user.Symbols()[1].instance));
    EXPECT_EQ(TakeMessages(), std::vector<UString>());

    user.Undo();
    EXPECT_EQ(user.Read(), "AB\n12<Y@Valve>|");
    EXPECT_EQ(user.ReadList(), (std::vector<TEXT_lines_s> { { "Valve", "None" } }));
    user.Cancel();
    EXPECT_TRUE(Headless::AskAnnotations().empty());
}

TEST(CustomSymbols, TheLibraryIsOfferedWithoutAFilter)
{
    const SymbolUser user;
    const std::string members = inBlock + "m_reuseLibraryBrowser/m_browseView";
    EXPECT_STREQ(user.Control(members).ask_title(), "Symbol View");
    EXPECT_FALSE(user.Control(members + "/m_toolbar/m_filterType").ask_visibility());
}

TEST(CustomSymbols, AnEnlargedSymbolReplacesTheSelection)
{
    SymbolUser user;
    user.PickInLibrary(pump);
    user.Enter(inBlock + "m_customSymbolScale", "2.5");
    user.Start("A[B]C");
    user.PressInPalette("m_insertCustomSymbol");
    EXPECT_EQ(user.Read(), "A<C2.5><Y@Pump><C>|C");
}

TEST(CustomSymbols, ADeletedRowTakesItsSymbolOutOfTheText)
{
    SymbolUser user;
    user.Start("A|");
    user.Insert(valve);
    user.Insert(pump);
    user.Select(symbolList, 0);
    user.Delete(symbolList);
    EXPECT_EQ(user.AskBuilderText(), TEXT_lines_s { "A<Y@Pump>" });
    ASSERT_EQ(user.Symbols().size(), 1u);
    EXPECT_EQ(user.Symbols().front().name, "Pump");
    EXPECT_EQ(CountInstances(), 1u);

    user.Undo();
    EXPECT_EQ(user.AskBuilderText(), TEXT_lines_s { "A<Y@Valve><Y@Pump>" });
    EXPECT_EQ(user.ReadList().size(), 2u);
    EXPECT_EQ(CountInstances(), 2u);
    EXPECT_TRUE(user.RowOf(0).GetItemBuilder()) << "the rows are counted from 0 again";
}

TEST(CustomSymbols, ARowGoesWithItsTokenAndComesBackWithIt)
{
    SymbolUser user;
    user.Start("A|");
    user.Insert(valve);
    user.Start("A[<Y@Valve>]");
    user.Type("\b");
    EXPECT_TRUE(user.ReadList().empty());
    EXPECT_EQ(user.Symbols().size(), 1u);

    user.Type("<Y@Valve>");
    EXPECT_EQ(user.ReadList().size(), 1u);
}

TEST(CustomSymbols, TheRowsAreThoseOfTheTextThatIsShown)
{
    SymbolUser user("Quor::AnnotUI::UICompTextEditor");
    Annot::TextWithSymbolsBuilder* first = user.Block().GetTextBuilder();
    user.Insert(valve);
    user.Block().SetTextWithSymbolsBuilder(OM::NewObject<Annot::TextWithSymbolsBuilder>());
    EXPECT_TRUE(user.ReadList().empty());
    user.Insert(pump);
    user.Block().SetTextWithSymbolsBuilder(first);
    EXPECT_EQ(user.ReadList(), (std::vector<TEXT_lines_s> { { "Valve", "None" } }));
}

TEST(CustomSymbols, StayWithTheirNote)
{
    constexpr const char* dialog = "Quor::AnnotUI::UICompDraftingNote";
    System::Settings::Set(System::SettingKind::CustomerDefault, "Drafting_CustomSymbolAlignment", bottom);
    SymbolUser writer;
    writer.Start("A|");
    writer.Insert(valve);
    const Tag valveInstance = writer.Symbols().at(0).instance;
    writer.Pick(location, { .point = { 80, 40, 0 } });
    EXPECT_EQ(writer.AskBuilderText(), TEXT_lines_s { "A" });
    writer.Cancel();
    ASSERT_EQ(Headless::AskAnnotations().size(), 2u);
    const std::vector<ANNOT_annotation*> annotations = Headless::AskAnnotations();
    ANNOT_annotation* note = *std::ranges::find_if(
        annotations, [=](const ANNOT_annotation* made) { return made->GetTag() != valveInstance; });

    for (const bool isCancelled : { true, false }) {
        SymbolUser editor(dialog, Tests::textBlock, note);
        EXPECT_EQ(editor.ReadList(), (std::vector<TEXT_lines_s> { { "Valve", "Bottom" } }));
        editor.Start("A[<Y@Valve>]");
        editor.Insert(pump);
        EXPECT_EQ(editor.ReadList(), (std::vector<TEXT_lines_s> { { "Pump", "Bottom" } }));
        if (isCancelled)
            editor.Cancel();
        else
            editor.Okay();
        EXPECT_EQ(note->GetTexts().at(0), TEXT_lines_s { isCancelled ? "A<Y@Valve>" : "A<Y@Pump>" });
        EXPECT_EQ(TAG_ask_pointer_of_tag(valveInstance) != nullptr, isCancelled);
        EXPECT_EQ(Headless::AskAnnotations().size(), 2u);
    }
}

TEST(CustomSymbols, RowsOfferTheirAlignmentOnlyWhileTheDialogAllowsIt)
{
    SymbolUser user;
    user.Insert(valve);
    user.Block().SetSymbolAlignmentVisibility(false);
    user.Insert(pump);
    for (const int row : { 0, 1 })
        EXPECT_FALSE(user.Control(symbolList + STR_format("/m_rows[%d]/m_alignment", row)).ask_visibility());
}

TEST(CustomSymbols, TheAlignmentOfTheSelectedRowIsThatOfTheNextSymbol)
{
    System::Settings::Set(System::SettingKind::CustomerDefault, "Drafting_CustomSymbolAlignment", bottom);
    SymbolUser user;
    user.Start("|");
    user.Insert(valve);
    EXPECT_EQ(user.Symbols()[0].alignment, bottom);

    user.Select(symbolList, 0);
    EXPECT_EQ(UIFW_ask_uifw()->FindInFocus(nullptr), &user.Block());
    user.Choose(symbolList + "/m_rows[0]/m_alignment", top);
    EXPECT_EQ(user.Symbols()[0].alignment, top);
    EXPECT_EQ(user.ReadList()[0][1], "Top");
    user.Insert(pump);
    EXPECT_EQ(user.Symbols()[1].alignment, top);
    EXPECT_EQ(user.ReadList()[1][1], "Top");
}

// Labels of the menu of a row; chooses the last one.
std::vector<std::string> UseMenu(Row& row)
{
    DYN_POP_item_s first, second;
    DYN_POP_item_s* items[] = { &first, &second };
    EXPECT_LE(row.ask_num_popup_items(nullptr), 2);
    std::vector<std::string> labels;
    for (int i = 0, count = row.ask_popup_items(nullptr, items); i < count; i++)
        labels.push_back(items[i]->label);
    if (!labels.empty())
        items[labels.size() - 1]->action();
    return labels;
}

TEST(CustomSymbols, TheMenuOfARowLocksItsSymbol)
{
    using Labels = std::vector<std::string>;
    SymbolUser user;
    user.Start("|");
    user.Insert(valve);
    user.Insert(pump);
    auto* symbol = OM::TagToTypedPointer<Annot::BaseUserSymbol>(user.Symbols()[1].instance);
    EXPECT_EQ(UseMenu(user.RowOf(1)), Labels { "Lock Symbol" });
    EXPECT_TRUE(symbol->isLocked);
    EXPECT_EQ(UseMenu(user.RowOf(1)), Labels { "Unlock Symbol" });
    EXPECT_FALSE(symbol->isLocked);

    EXPECT_EQ(UseMenu(user.RowOf(0)), (Labels { "Edit Text", "Lock Symbol" }));
    symbol->isAssociative = false;
    EXPECT_EQ(UseMenu(user.RowOf(1)), Labels());
}

TEST(CustomSymbols, EditTextChangesTheirTextsForAsLongAsTheNoteKeepsTheChange)
{
    for (const char* dialog : { "Quor::AnnotUI::UICompDraftingNote", "Quor::PMIUI::UICompPmiNote" }) {
        SymbolUser writer(dialog);
        writer.Start("|");
        writer.Insert(valve);
        const auto& symbol = *OM::TagToTypedPointer<Annot::BaseUserSymbol>(writer.Symbols().at(0).instance);
        const Tag note = static_cast<UICompGlue*>(writer.AskDialog())->GetAnnotationObject();
        writer.Pick(location, { .point = { 80, 40, 0 } });
        writer.Cancel();

        for (const bool isKept : { false, true }) {
            SymbolUser editor(dialog, Tests::textBlock, OM::TagToTypedPointer<ANNOT_annotation>(note));
            MessageLog::Get().Queue([](ScriptedUser& inside) {
                constexpr const char* text = "m_arbitraryNoteTitle";
                auto& tree = inside.Control<UICOMP_tree_control>("m_noteList");
                tree.user_select({ tree.ask_tree_list()->AskItems().at(0) });
                EXPECT_EQ(
                    inside.Control<UICOMP_multiline_string>(text).GetUncommittedValue(), TEXT_lines_s { "DN 50" });
                inside.Enter(text, "DN 80");
                inside.Okay();
            });
            DYN_POP_item_s editText, lock;
            DYN_POP_item_s* items[] = { &editText, &lock };
            editor.RowOf(0).ask_popup_items(nullptr, items);
            editor.RunMenuItem(&editText);
            if (isKept)
                editor.Okay();
            else
                editor.Cancel();
            EXPECT_EQ(symbol.GetTexts().at(0), TEXT_lines_s { isKept ? "DN 80" : "DN 50" }) << dialog;
        }
    }
}

TEST(CustomSymbols, ComeBackWithTheNoteThatOthersDeleteWhileItIsEdited)
{
    const auto deleteObject = [](Tag object) {
        UPDATE_log_entity_to_delete(object);
        UPDATE_do_update_no_message();
    };
    const std::pair<const char*, bool> rows[] { { "Quor::AnnotUI::UICompDraftingNote", false },
        { "Quor::PMIUI::UICompPmiNote", false }, { "Quor::PMIUI::UICompPmiNote", true } };
    for (const auto& [dialog, isFromOtherPart] : rows) {
        SCOPED_TRACE(dialog);
        SymbolUser writer(dialog);
        writer.Start("|");
        writer.Insert(valve);
        const Tag note = static_cast<UICompGlue*>(writer.AskDialog())->GetAnnotationObject();
        writer.Pick(location, { .point = { 80, 40, 0 } });
        writer.Cancel();

        const Tag part = CONTEXT_ask_work_part();
        for (const bool isCancelled : { true, false }) {
            if (isFromOtherPart) {
                PART_set_displayed_part(Headless::CreatePart("other"));
                Headless::CreateView();
            }
            SymbolUser editor(dialog, Tests::textBlock, OM::TagToTypedPointer<ANNOT_annotation>(note));
            deleteObject(note);
            if (isCancelled)
                editor.Cancel();
            else
                editor.Okay();
            PART_set_displayed_part(part);
            EXPECT_EQ(CountInstances(), 1u);
        }
        deleteObject(Headless::AskAnnotations().back()->GetTag());
        EXPECT_EQ(CountInstances(), 0u) << "it belongs to the new note";
    }
}

TEST(CustomSymbols, WhatCannotBeInsertedLeavesTheTextAlone)
{
    SymbolLibrary::Set({ .path = "/symbols/new.prt", .name = "New", .isReadable = false });
    SymbolLibrary::Set({ .path = "/symbols/open.prt", .name = "Open", .isInEdit = true });
    SymbolLibrary::Set({ .path = "/symbols/nameless.prt" });
    SymbolLibrary::Set({ .kind = LibraryMember::folder, .path = "/symbols" });
    SymbolUser user;
    user.Start("A[B]C");
    user.Insert("/symbols/new.prt");
    user.Insert("/symbols/open.prt");
    user.Insert("/symbols/nameless.prt");
    EXPECT_EQ(TakeMessages(),
        (std::vector<UString> { "Could not open file: /symbols/new.prt\n\nPart file is from a newer version of Orvo "
                                "than this one",
            "Custom Symbols may not contain instances of themselves." }));
    EXPECT_EQ(user.Read(), "A[B]C");
    EXPECT_EQ(CountInstances(), 0u);

    user.PickInLibrary("/symbols");
    EXPECT_FALSE(user.Control(inBlock + "m_insertCustomSymbol").CanTakeInput());
}

TEST(CustomSymbols, AnInsertionThatFailsAnywhereLeavesNoInstance)
{
    SymbolUser user;
    user.Start("A|");
    user.PickInLibrary(valve);
    int calls = 0;
    do {
        Headless::FailCall(++calls);
        user.Press(inBlock + "m_insertCustomSymbol").Ignore();
        EXPECT_EQ(CountInstances(), user.Symbols().size()) << "call " << calls;
    } while (Headless::HasNumberedCallFailed());
    Headless::FailCall(0);
    EXPECT_GT(calls, 5);
    EXPECT_TRUE(user.Read().starts_with("A<Y@Valve>")) << user.Read();
}

}

}
