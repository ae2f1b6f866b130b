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
#include "host/pmi/design_in_context.h"
#include "host/system/settings.h"
#include "tests/support/dimensions.h"
#include "tests/text/note_user.h"

namespace Quor::AnnotUI {

namespace {

using Annot::AppendedText;
using Annot::BaseDimension;

constexpr const char* editor = "Quor::AnnotUI::UICompAppendedTextEditor";
constexpr const char* textBlock = "m_textWithEditControls/m_textblock";
constexpr const char* place = "m_textLocation";
const std::string inBlock = std::string(textBlock) + '/';

class AppendedTexts : public testing::Test {
protected:
    struct User : Tests::NoteUser {
        explicit User(OM::MethodicObject* object = nullptr, BaseDimension* dimension = nullptr)
            : NoteUser(editor, textBlock, object, dimension)
        {}

        // In place of the text that is shown.
        void Write(const char* text)
        {
            Start("|");
            Type(text);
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
    user.Pick("m_dimensions", first->GetTag());
    user.Pick("m_dimensions", second->GetTag());
    user.Choose(place, AppendedText::after);
    user.Write("TYP");
    user.Choose(place, AppendedText::below);
    user.Write("2X");
    for (const BaseDimension* dimension : { first, second })
        EXPECT_EQ(Read(dimension), "//TYP//2X");
    user.Choose(place, AppendedText::after);
    EXPECT_EQ(user.Read(), "TYP|");

    user.Write("<");
    EXPECT_EQ(Read(first), "//TYP//2X");
    EXPECT_FALSE(user.AskDialog()->okay());
    user.Choose(place, AppendedText::above);
    EXPECT_TRUE(user.AskDialog()->okay());
    user.Write("REF");
    user.Press("m_clearAppendedText");
    for (const BaseDimension* dimension : { first, second })
        EXPECT_EQ(Read(dimension), "////");
}

TEST_F(AppendedTexts, NeverTakeAnIllegalText)
{
    const BaseDimension* dimension = MakeDimension({ "R" });
    User user;
    user.Pick("m_dimensions", dimension->GetTag());
    user.Enter(inBlock + "m_text", "<");
    user.Choose(place, AppendedText::after);
    user.Write("TYP");
    EXPECT_EQ(Read(dimension), "/R/TYP//");
    user.Choose(place, AppendedText::before);
    EXPECT_EQ(user.Read(), "R|");

    user.Write("<");
    user.Press("m_clearAppendedText");
    EXPECT_EQ(Read(dimension), "////");
}

TEST_F(AppendedTexts, KeepTheSizeOfTheirSymbols)
{
    BaseDimension* dimension = MakeDimension({ "<%WELD>" });
    dimension->SetAppendedText(
        { .texts = dimension->GetAppendedText().texts, .symbolScale = 2, .symbolAspectRatio = 1.5 });
    User user(nullptr, dimension);
    user.Type(" TYP");
    user.Focus(&user.Control(place));
    user.Okay();
    EXPECT_EQ(Read(dimension), "/<%WELD> TYP///");
    EXPECT_EQ(dimension->GetAppendedText().symbolScale, 2);
    EXPECT_EQ(dimension->GetAppendedText().symbolAspectRatio, 1.5);
}

TEST_F(AppendedTexts, KeepASizeThatWasGivenInLengths)
{
    BaseDimension* dimension = MakeDimension({ "<%WELD>" });
    dimension->SetAppendedText({ dimension->GetAppendedText().texts, 1, 1, 12, 24 });
    User user(nullptr, dimension);
    user.Type("X");
    const std::size_t entries = JAM::GetJournal().size();
    user.Okay();
    EXPECT_EQ(dimension->GetAppendedText().symbolLength, 12);
    EXPECT_EQ(dimension->GetAppendedText().symbolHeight, 24);
    EXPECT_TRUE(
        std::ranges::count(std::span(JAM::GetJournal()).subspan(entries), "SetBefore", &JAM::JournalEntry::operation));
}

TEST_F(AppendedTexts, ThatTheUserWroteOutliveTheSelection)
{
    const BaseDimension *first = MakeDimension(), *second = MakeDimension({ "R" }), *third = MakeDimension({ "M" });
    User user;
    user.Pick("m_dimensions", first->GetTag());
    user.Write("2X");
    user.Deselect("m_dimensions", first->GetTag());
    user.Pick("m_dimensions", second->GetTag());
    EXPECT_EQ(Read(second), "/2X///");

    user.Press("m_clearAppendedText");
    user.Pick("m_dimensions", third->GetTag());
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
            user.Pick("m_dimensions", dimension->GetTag());
        user.Choose(inBlock + "m_category", UICompTextWithSymbols::categoryCustomSymbol);
        EXPECT_TRUE(user.Control<ToolingUI::ReuseBrowseViewDialog>(inBlock + "m_reuseLibraryBrowser")
                        .user_select("/symbols/valve.prt", ""));
        user.PressInPalette("m_insertCustomSymbol");
        user.Deselect("m_dimensions", first->GetTag());
        user.Okay();
    }
    EXPECT_EQ(countSymbols(), 3u);
    {
        User user(nullptr, second);
        user.Press("m_clearAppendedText");
        user.Okay();
    }
    UPDATE_log_entity_to_delete(first->GetTag());
    UPDATE_do_update_no_message();
    EXPECT_EQ(countSymbols(), 1u);
    EXPECT_TRUE(TAG_ask_pointer_of_tag(third->GetAppendedText().texts[0].symbols.at(0).instance));
}

TEST_F(AppendedTexts, AreSlantedAlsoWhereTheSiteNamesNoAngle)
{
    System::Settings::Set(System::SettingKind::CustomerDefault, "Drafting_AEitalic", 0.0);
    EXPECT_EQ(User().Block().GetSlantAngle(), 20.0);
}

TEST_F(AppendedTexts, AreKeptByApplyAndGivenBackByCancel)
{
    const BaseDimension* dimension = MakeDimension({ "R" }, { "TYP" });
    {
        User user;
        user.Pick("m_dimensions", dimension->GetTag());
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
        user.Pick("m_dimensions", dimension->GetTag());
        user.Write("S");
        user.Okay();
    }
    EXPECT_EQ(Read(dimension), "/S/TYP//");
}

TEST_F(AppendedTexts, OfAWronglyPickedDimensionDontMoveToTheNext)
{
    const BaseDimension* wrong = MakeDimension({ "R" }, { "TYP" });
    const BaseDimension* right = MakeDimension({}, { "REF" });
    User user;
    user.Pick("m_dimensions", wrong->GetTag());
    user.Deselect("m_dimensions", wrong->GetTag());
    user.Pick("m_dimensions", right->GetTag());
    EXPECT_EQ(Read(wrong), "/R/TYP//");
    EXPECT_EQ(Read(right), "//REF//");
}

TEST_F(AppendedTexts, AreInheritedFromAnotherDimension)
{
    const BaseDimension* source = MakeDimension({ "R<Y@Valve>" }, { "TYP" });
    const BaseDimension* dimension = MakeDimension({}, { "REF" });
    User user;
    user.Pick("m_dimensions", dimension->GetTag());
    user.Pick("m_inherit", source->GetTag());
    EXPECT_EQ(Read(dimension), "/R/TYP//");
    EXPECT_TRUE(user.Control<UICOMP_selection>("m_inherit").ask_picks().empty());
}

TEST_F(AppendedTexts, AreInheritedFromADimensionOfAComponent)
{
    const BaseDimension* source = MakeDimension({}, { "TYP" });
    const Tag component = Headless::AddComponent(Headless::CreatePart("frame"), part);
    const BaseDimension* dimension = MakeDimension();
    User user;
    user.Pick("m_dimensions", dimension->GetTag());
    user.Pick("m_inherit", OCC_ask_occ_of_proto_in_part_occ(source->GetTag(), component));
    EXPECT_EQ(Read(dimension), "//TYP//");
}

TEST_F(AppendedTexts, OfAComponentAreWrittenOnlyWhileTheUserWorksOnIt)
{
    const BaseDimension* dimension = MakeDimension();
    const Tag frame = Headless::CreatePart("frame"), component = Headless::AddComponent(frame, part);
    const Tag shown = OCC_ask_occ_of_proto_in_part_occ(dimension->GetTag(), component);
    PART_set_displayed_part(frame);
    User user;
    EXPECT_FALSE(user.Pick("m_dimensions", shown));
    user.Cancel();

    CONTEXT_set_work_occ(component);
    PMI::IPMIDesignInContextManager::SetDesignInContext(true);
    User inContext;
    inContext.Pick("m_dimensions", shown);
    inContext.Write("2X");
    EXPECT_EQ(Read(dimension), "/2X///");
}

TEST_F(AppendedTexts, OfOneDimensionAreEditedForItsDialog)
{
    BaseDimension* dimension = MakeDimension({ "R" });
    auto* texts = OM::NewObject<Annot::AppendedTextBuilder>();
    texts->SetDimension(dimension);
    {
        User user(texts);
        EXPECT_FALSE(user.IsShown("m_dimensions"));
        EXPECT_EQ(user.Read(), "R|");
        user.Write("S");
        user.Focus(&user.Control(place));
        user.Okay();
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
        EXPECT_EQ(user.Control<UICOMP_selection>("m_dimensions").flatten(), std::vector { dimension->GetTag() });
        EXPECT_FALSE(Annot::CustomSymbolUtil::GetAllowInsertCustomSymbolInTextEditor());
        EXPECT_FALSE(user.Pick("m_inherit", dimension->GetTag()));
        user.Cancel();
    }
    EXPECT_TRUE(Annot::CustomSymbolUtil::GetAllowInsertCustomSymbolInTextEditor());
}

}

}
