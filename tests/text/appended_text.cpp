#include <gtest/gtest.h>
#include <span>

#include "annotation/text/AnnotUI_UICompAppendedTextEditor.h"
#include "host/annotation/core/test_controls.h"
#include "host/annotation/symbol/custom_symbol_object.h"
#include "host/annotation/symbol/symbol_library.h"
#include "host/automation/journal.h"
#include "host/blocks/symbol/symbol_browser.h"
#include "host/part/model_update.h"
#include "host/part/occurrences.h"
#include "host/part/part_context.h"
#include "host/part/parts.h"
#include "host/system/settings.h"
#include "tests/support/dimensions.h"
#include "tests/text/note_user.h"

namespace Quor::AnnotUI {

namespace {

using Annot::AppendedText;
using Annot::BaseDimension;

constexpr const char* editor = "Quor::AnnotUI::UICompAppendedTextEditor";

class AppendedTexts : public testing::Test {
protected:
    struct User : Tests::NoteUser {
        explicit User(OM::MethodicObject* object = nullptr, BaseDimension* dimension = nullptr)
            : NoteUser(editor, "m_textWithEditControls/m_textblock", object, dimension)
        {}

        void Choose(int location) { EXPECT_TRUE(Find<UICOMP_enum>("m_textLocation")->user_choose(location)); }
        bool Pick(const char* selection, const RM_entity* object)
        {
            return Find<UICOMP_selection>(selection)->user_pick({ .object = object->GetTag() });
        }
        void Write(const char* text)
        {
            Start("|");
            Field()->user_type(text);
        }
    };

    static BaseDimension* MakeDimension(const TEXT_lines_s& before = {}, const TEXT_lines_s& after = {})
    {
        BaseDimension* dimension = Headless::CreateWidth();
        dimension->SetAppendedText({ { { { before, {} }, { after, {} } } } });
        return dimension;
    }

    // Those that there are, in the order of their places.
    static std::string Read(const BaseDimension* dimension)
    {
        std::string texts;
        for (const AppendedText::Text& text : dimension->GetAppendedText().texts)
            texts += '/' + std::string(TEXT_join_lines(text.lines).utf8_str());
        return texts;
    }

    const Tag part = Headless::CreatePart("bracket");
};

TEST_F(AppendedTexts, AppearOnAllSelectedDimensionsAtOnce)
{
    const BaseDimension* first = MakeDimension();
    const BaseDimension* second = MakeDimension();
    User user;
    EXPECT_TRUE(user.Pick("m_dimensions", first) && user.Pick("m_dimensions", second));
    user.Choose(AppendedText::after);
    user.Write("TYP");
    user.Choose(AppendedText::below);
    user.Write("2X");
    for (const BaseDimension* dimension : { first, second })
        EXPECT_EQ(Read(dimension), "//TYP//2X");
    user.Choose(AppendedText::after);
    EXPECT_EQ(user.Read(), "TYP|");

    user.Write("<");
    EXPECT_EQ(Read(first), "//TYP//2X");
    EXPECT_FALSE(user.AskDialog()->okay());
    user.Choose(AppendedText::above);
    EXPECT_TRUE(user.AskDialog()->okay());
    user.Write("REF");
    EXPECT_TRUE(user.Find<UICOMP_button>("m_clearAppendedText")->user_press());
    for (const BaseDimension* dimension : { first, second })
        EXPECT_EQ(Read(dimension), "////");
}

TEST_F(AppendedTexts, NeverTakeAnIllegalText)
{
    const BaseDimension* dimension = MakeDimension({ "R" });
    User user;
    EXPECT_TRUE(user.Pick("m_dimensions", dimension));
    user.Write("<");
    user.Field()->user_enter();
    user.Choose(AppendedText::after);
    user.Write("TYP");
    EXPECT_EQ(Read(dimension), "/R/TYP//");
    user.Choose(AppendedText::before);
    EXPECT_EQ(user.Read(), "R|");

    user.Write("<");
    EXPECT_TRUE(user.Find<UICOMP_button>("m_clearAppendedText")->user_press());
    EXPECT_EQ(Read(dimension), "////");
}

TEST_F(AppendedTexts, KeepTheSizeOfTheirSymbols)
{
    BaseDimension* dimension = MakeDimension({ "<%WELD>" });
    dimension->SetAppendedText(
        { .texts = dimension->GetAppendedText().texts, .symbolScale = 2, .symbolAspectRatio = 1.5 });
    User user(nullptr, dimension);
    user.Field()->user_type(" TYP");
    user.Focus(user.Find("m_textLocation"));
    EXPECT_TRUE(user.Okay());
    EXPECT_EQ(Read(dimension), "/<%WELD> TYP///");
    EXPECT_EQ(dimension->GetAppendedText().symbolScale, 2);
    EXPECT_EQ(dimension->GetAppendedText().symbolAspectRatio, 1.5);
}

TEST_F(AppendedTexts, KeepASizeThatWasGivenInLengths)
{
    BaseDimension* dimension = MakeDimension({ "<%WELD>" });
    dimension->SetAppendedText({ dimension->GetAppendedText().texts, 1, 1, 12, 24 });
    User user(nullptr, dimension);
    user.Field()->user_type("X");
    const std::size_t entries = JAM::GetJournal().size();
    EXPECT_TRUE(user.Okay());
    EXPECT_EQ(dimension->GetAppendedText().symbolLength, 12);
    EXPECT_EQ(dimension->GetAppendedText().symbolHeight, 24);
    EXPECT_TRUE(
        std::ranges::count(std::span(JAM::GetJournal()).subspan(entries), "SetBefore", &JAM::JournalEntry::operation));
}

TEST_F(AppendedTexts, ThatTheUserWroteOutliveTheSelection)
{
    const BaseDimension *first = MakeDimension(), *second = MakeDimension({ "R" }), *third = MakeDimension({ "M" });
    User user;
    EXPECT_TRUE(user.Pick("m_dimensions", first));
    user.Write("2X");
    EXPECT_TRUE(user.Find<UICOMP_selection>("m_dimensions")->user_deselect(first->GetTag()));
    EXPECT_TRUE(user.Pick("m_dimensions", second));
    EXPECT_EQ(Read(second), "/2X///");

    EXPECT_TRUE(user.Find<UICOMP_button>("m_clearAppendedText")->user_press());
    EXPECT_TRUE(user.Pick("m_dimensions", third));
    EXPECT_EQ(Read(second) + Read(third), "////////");
}

TEST_F(AppendedTexts, GiveEachDimensionCustomSymbolsOfItsOwn)
{
    const auto countSymbols = [&] { return OM::AskObjectsOfPart<Annot::BaseUserSymbol>(part).size(); };
    Tooling::SymbolLibrary::Set({ .path = "/symbols/valve.prt", .name = "Valve" });
    BaseDimension *first = MakeDimension(), *second = MakeDimension(), *third = MakeDimension();
    {
        User user;
        for (const BaseDimension* dimension : { first, second, third })
            EXPECT_TRUE(user.Pick("m_dimensions", dimension));
        EXPECT_TRUE(user.Child<UICOMP_enum>("m_category")->user_choose(UICompTextWithSymbols::categoryCustomSymbol));
        EXPECT_TRUE(user.Child<ToolingUI::ReuseBrowseViewDialog>("m_reuseLibraryBrowser")
                        ->user_select("/symbols/valve.prt", ""));
        user.Press("m_insertCustomSymbol");
        EXPECT_TRUE(user.Find<UICOMP_selection>("m_dimensions")->user_deselect(first->GetTag()));
        EXPECT_TRUE(user.Okay());
    }
    EXPECT_EQ(countSymbols(), 3u);
    {
        User user(nullptr, second);
        EXPECT_TRUE(user.Find<UICOMP_button>("m_clearAppendedText")->user_press());
        EXPECT_TRUE(user.Okay());
    }
    UPDATE_log_entity_to_delete(first->GetTag());
    UPDATE_do_update_no_message();
    EXPECT_EQ(countSymbols(), 1u);
    EXPECT_TRUE(TAG_ask_pointer_of_tag(third->GetAppendedText().texts[0].symbols.at(0).instance));
}

TEST_F(AppendedTexts, AreSlantedAlsoWhereTheSiteNamesNoAngle)
{
    System::Settings::Set(System::SettingKind::CustomerDefault, "Drafting_AEitalic", 0.0);
    EXPECT_EQ(User().Block()->GetSlantAngle(), 20.0);
}

TEST_F(AppendedTexts, AreKeptByApplyAndGivenBackByCancel)
{
    const BaseDimension* dimension = MakeDimension({ "R" }, { "TYP" });
    {
        User user;
        EXPECT_TRUE(user.Pick("m_dimensions", dimension));
        EXPECT_EQ(user.Read(), "R|");
        user.Write("S");
        EXPECT_EQ(Read(dimension), "/S/TYP//");
        user.Undo();
        EXPECT_EQ(Read(dimension), "/R/TYP//");
        user.Write("S");
        user.Cancel();
    }
    EXPECT_EQ(Read(dimension), "/R/TYP//");
    {
        User user;
        EXPECT_TRUE(user.Pick("m_dimensions", dimension));
        user.Write("S");
        EXPECT_TRUE(user.Okay());
    }
    EXPECT_EQ(Read(dimension), "/S/TYP//");
}

TEST_F(AppendedTexts, OfAWronglyPickedDimensionDontMoveToTheNext)
{
    const BaseDimension* wrong = MakeDimension({ "R" }, { "TYP" });
    const BaseDimension* right = MakeDimension({}, { "REF" });
    User user;
    EXPECT_TRUE(user.Pick("m_dimensions", wrong));
    EXPECT_TRUE(user.Find<UICOMP_selection>("m_dimensions")->user_deselect(wrong->GetTag()));
    EXPECT_TRUE(user.Pick("m_dimensions", right));
    EXPECT_EQ(Read(wrong), "/R/TYP//");
    EXPECT_EQ(Read(right), "//REF//");
}

TEST_F(AppendedTexts, AreInheritedFromAnotherDimension)
{
    const BaseDimension* source = MakeDimension({ "R<Y@Valve>" }, { "TYP" });
    const BaseDimension* dimension = MakeDimension({}, { "REF" });
    User user;
    EXPECT_TRUE(user.Pick("m_dimensions", dimension));
    EXPECT_TRUE(user.Pick("m_inherit", source));
    EXPECT_EQ(Read(dimension), "/R/TYP//");
    EXPECT_TRUE(user.Find<UICOMP_selection>("m_inherit")->ask_picks().empty());
}

TEST_F(AppendedTexts, AreInheritedFromADimensionOfAComponent)
{
    const BaseDimension* source = MakeDimension({}, { "TYP" });
    const Tag component = Headless::AddComponent(Headless::CreatePart("frame"), part);
    const BaseDimension* dimension = MakeDimension();
    User user;
    EXPECT_TRUE(user.Pick("m_dimensions", dimension));
    EXPECT_TRUE(user.Find<UICOMP_selection>("m_inherit")
                    ->user_pick({ .object = OCC_ask_occ_of_proto_in_part_occ(source->GetTag(), component) }));
    EXPECT_EQ(Read(dimension), "//TYP//");
}

TEST_F(AppendedTexts, OfAnotherPartAreLeftAlone)
{
    const BaseDimension* dimension = MakeDimension();
    const Tag frame = Headless::CreatePart("frame"), component = Headless::AddComponent(frame, part);
    PART_set_displayed_part(frame);
    User user;
    EXPECT_FALSE(user.Find<UICOMP_selection>("m_dimensions")
                     ->user_pick({ .object = OCC_ask_occ_of_proto_in_part_occ(dimension->GetTag(), component) }));
}

TEST_F(AppendedTexts, OfOneDimensionAreEditedForItsDialog)
{
    BaseDimension* dimension = MakeDimension({ "R" });
    auto* texts = OM::NewObject<Annot::AppendedTextBuilder>();
    texts->SetDimension(dimension);
    {
        User user(texts);
        EXPECT_FALSE(user.Find("m_dimensions")->IsActive());
        EXPECT_EQ(user.Read(), "R|");
        user.Write("S");
        user.Focus(user.Find("m_textLocation"));
        EXPECT_TRUE(user.Okay());
    }
    EXPECT_EQ(Read(dimension), "/S///");
    EXPECT_EQ(texts->GetBefore(), TEXT_lines_s { "S" });
    OM_delete_object(texts);
}

TEST_F(AppendedTexts, TakeNoCustomSymbolsOnADimensionThatLostItsObject)
{
    BaseDimension* dimension = MakeDimension();
    Annot::TestControls::Retain(dimension->GetTag());
    {
        User user(nullptr, dimension);
        EXPECT_EQ(user.Find<UICOMP_selection>("m_dimensions")->flatten(), std::vector { dimension->GetTag() });
        EXPECT_FALSE(Annot::CustomSymbolUtil::GetAllowInsertCustomSymbolInTextEditor());
        EXPECT_FALSE(user.Pick("m_inherit", dimension));
        user.Cancel();
    }
    EXPECT_TRUE(Annot::CustomSymbolUtil::GetAllowInsertCustomSymbolInTextEditor());
}

}

}
