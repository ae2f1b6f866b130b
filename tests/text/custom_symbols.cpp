#include <gtest/gtest.h>

#include "annotation/text/AnnotUI_UICompCustomSymbolListItem.h"
#include "host/annotation/core/annotation_report.h"
#include "host/blocks/symbol/symbol_browser.h"
#include "host/dialog/context_menu.h"
#include "host/system/main_window.h"
#include "host/system/message_log.h"
#include "host/system/settings.h"
#include "tests/text/note_panel.h"

namespace Quor::AnnotUI {

namespace {

using Tests::NoteUser;
using Tests::TakeMessages;
using Tooling::LibraryMember;
using Tooling::SymbolLibrary;
using Row = UICompCustomSymbolListItem;

constexpr int top = 1, bottom = 3;

struct SymbolUser : NoteUser {
    void Pick(const char* path, const char* name = "")
    {
        Find<UICOMP_enum>("m_text/m_category")->user_choose(UICompTextWithSymbols::categoryCustomSymbol);
        Find<ToolingUI::ReuseBrowseViewDialog>("m_text/m_reuseLibraryBrowser")->user_select(path, name);
    }
    void Insert(const char* path)
    {
        Pick(path);
        Press("m_insertCustomSymbol");
    }

    UICOMP_list* List() const { return Find<UICOMP_list>("m_text/m_customSymbolList"); }
    Row* RowOf(int index) const { return static_cast<Row*>(List()->ask_comps().at(index)); }
    std::vector<TEXT_lines_s> ReadList() const
    {
        std::vector<TEXT_lines_s> texts;
        for (UICOMP* row : List()->ask_comps())
            if (row)
                texts.push_back(List()->GetItemText(row));
        return texts;
    }
    const std::vector<Annot::TextSymbol>& Symbols() const { return Block()->GetTextBuilder()->GetSymbols(); }
    void Align(Row* row, int alignment) { OM::Cast<UICOMP_enum>(row->ask_children().front())->user_choose(alignment); }
};

constexpr const char* valve = "/symbols/valve.prt";
constexpr const char* pump = "/symbols/pump.prt";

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

TEST(CustomSymbols, AnEnlargedSymbolReplacesTheSelection)
{
    SymbolUser user;
    user.Pick(pump);
    auto* scale = user.Find<UICOMP_double>("m_text/m_customSymbolScale");
    scale->user_type("2.5");
    scale->user_enter();
    user.Start("A[B]C");
    user.Press("m_insertCustomSymbol");
    EXPECT_EQ(user.Read(), "A<C2.5><Y@Pump><C>|C");
}

TEST(CustomSymbols, ADeletedRowTakesItsSymbolOutOfTheText)
{
    SymbolUser user;
    user.Start("A|");
    user.Insert(valve);
    user.Insert(pump);
    user.List()->user_select(0);
    EXPECT_TRUE(user.List()->user_delete());
    EXPECT_EQ(user.AskBuilderText(), TEXT_lines_s { "A<Y@Pump>" });
    ASSERT_EQ(user.Symbols().size(), 1u);
    EXPECT_EQ(user.Symbols().front().name, "Pump");
    EXPECT_EQ(Headless::AskAnnotations().size(), 1u);

    user.Undo();
    EXPECT_EQ(user.AskBuilderText(), TEXT_lines_s { "A<Y@Valve><Y@Pump>" });
    EXPECT_EQ(user.ReadList().size(), 2u);
    EXPECT_EQ(Headless::AskAnnotations().size(), 2u);
}

TEST(CustomSymbols, ARowGoesWithItsTokenAndComesBackWithIt)
{
    SymbolUser user;
    user.Start("A|");
    user.Insert(valve);
    user.Start("A|");
    user.Block()->UpdateCustomSymbolList();
    EXPECT_TRUE(user.ReadList().empty());
    EXPECT_EQ(user.Symbols().size(), 1u);

    user.Start("A<Y@Valve>|");
    user.Block()->UpdateCustomSymbolList();
    EXPECT_EQ(user.ReadList().size(), 1u);
}

TEST(CustomSymbols, TheAlignmentOfTheSelectedRowIsThatOfTheNextSymbol)
{
    System::Settings::Set(System::SettingKind::CustomerDefault, "Drafting_CustomSymbolAlignment", bottom);
    SymbolUser user;
    user.Start("|");
    user.Insert(valve);
    EXPECT_EQ(user.Symbols()[0].alignment, bottom);

    user.List()->user_select(0);
    user.Align(user.RowOf(0), top);
    EXPECT_EQ(user.Symbols()[0].alignment, top);
    EXPECT_EQ(user.ReadList()[0][1], "Top");
    user.Insert(pump);
    EXPECT_EQ(user.Symbols()[1].alignment, top);
    EXPECT_EQ(user.ReadList()[1][1], "Top");
}

// Labels of the menu of a row; chooses the last one.
std::vector<std::string> UseMenu(Row* row)
{
    DYN_POP_item_s first, second;
    DYN_POP_item_s* items[] = { &first, &second };
    EXPECT_LE(row->ask_num_popup_items(nullptr), 2);
    std::vector<std::string> labels;
    for (int i = 0, count = row->ask_popup_items(nullptr, items); i < count; i++)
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

TEST(CustomSymbols, WhatCannotBeInsertedLeavesTheTextAlone)
{
    SymbolLibrary::Set({ .path = "/symbols/new.prt", .name = "New", .isReadable = false });
    SymbolLibrary::Set({ .path = "/symbols/open.prt", .name = "Open", .isInEdit = true });
    SymbolLibrary::Set({ .kind = LibraryMember::folder, .path = "/symbols" });
    SymbolUser user;
    user.Start("A[B]C");
    user.Insert("/symbols/new.prt");
    user.Insert("/symbols/open.prt");
    EXPECT_EQ(TakeMessages(),
        (std::vector<UString> { "Could not open file: /symbols/new.prt\n\nPart file is from a newer version of Orvo "
                                "than this one",
            "Custom Symbols may not contain instances of themselves." }));
    EXPECT_EQ(user.Read(), "A[B]C");
    EXPECT_TRUE(Headless::AskAnnotations().empty());

    user.Pick("/symbols");
    EXPECT_FALSE(user.Find("m_text/m_insertCustomSymbol")->CanTakeInput());
}

}

}
