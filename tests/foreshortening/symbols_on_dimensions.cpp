#include <gtest/gtest.h>

#include "host/annotation/core/annotation_object.h"
#include "host/automation/journal.h"
#include "host/dialog/context_menu.h"
#include "host/dialog/scripted_user.h"
#include "host/drawing/sheets.h"
#include "host/part/model_update.h"
#include "host/part/part_context.h"
#include "host/part/parts.h"
#include "tests/foreshortening/label_dialog.h"

namespace Quor::AnnotUI {

namespace {

// A dimension line from 0 to 300 with its text from 140 to 160, break symbols 5 wide and arrows of 3.5.
class ForeshorteningSymbols : public ::testing::Test {
protected:
    void SetUp() override
    {
        Headless::CreatePart("bracket");
        sheet = Drawing::AddSheet(CONTEXT_ask_work_part(), "A3", PART_millimetres, 297, 420);
        width = CreateWidth(sheet);
        Open();
    }

    void Open()
    {
        user.Open("Quor::AnnotUI::LabelDialog", width);
        HotspotOf(UICompStyle::ArrowLine, 1).SetActive(true, nullptr);
    }

    LabelDialog& Dialog() const { return *static_cast<LabelDialog*>(user.AskDialog()); }

    UI::FW::Hotspot& HotspotOf(UICompStyle::OnScreenControlType type, int side) const
    {
        return *static_cast<UI::FW::Hotspot*>(Dialog().GetStyle()->GetOnScreenControl(type, side));
    }

    // The handle by which the user works on a line.
    Tag AddLineHandle(UICompStyle::OnScreenControlType type, int side)
    {
        auto* line = OM::NewObject<LineHandle>();
        line->m_handle = UIFW_point_handleFactory::Create({});
        HotspotOf(type, side).SetHandleComps({ line });
        return line->m_handle->ask_id();
    }

    using Labels = std::vector<std::string>;

    // With the sheet under the cursor, so that only the handle gives items.
    Labels OpenMenu(Tag handle)
    {
        Labels labels;
        for (const DYN_POP_item_s* item : user.OpenMenu({ .object = sheet, .handle = handle }))
            labels.push_back(item->label);
        return labels;
    }

    void Choose(Tag handle, const std::string& label, const Math::Point3& point = {})
    {
        const auto items = user.OpenMenu({ .handle = handle, .point = point });
        const auto chosen = std::ranges::find(items, label, &DYN_POP_item_s::label);
        ASSERT_NE(chosen, items.end()) << label;
        EXPECT_TRUE(user.RunMenuItem(*chosen));
    }

    void AddSymbolsAt(const std::vector<double>& places)
    {
        for (double x : places)
            static_cast<Annot::TextBuilder*>(Dialog().ask_builder())
                ->GetForeshorteningSymbol()
                ->AddSymbol({ x, 50, 0 });
        Dialog().UpdateAnnotation();
        Dialog().m_foreshorteningSymbol->CreateHandles();
    }

    bool Drag(int symbol, double x, bool end = true)
    {
        return user.Drag(Dialog().m_foreshorteningSymbol->GetHandles().at(symbol)->GetHandle(), { x, 51, 0 }, end);
    }

    // Where the symbols stand on the dimension line.
    std::vector<double> Places() const
    {
        std::vector<double> places;
        for (const auto& placed : static_cast<Annot::TextBuilder*>(Dialog().ask_builder())
                                      ->GetForeshorteningSymbol()
                                      ->GetSymbolsOn(width->GetSymbolLines().back()))
            places.push_back(std::round(placed.location.x * 100) / 100);
        return places;
    }

    Tag sheet;
    ANNOT_annotation* width;
    ScriptedUser user;
};

}

TEST_F(ForeshorteningSymbols, KeepOffTheirNeighboursTheTextAndTheEndsOfTheirLine)
{
    AddSymbolsAt({ 50, 250, 200 });
    const struct {
        int symbol;
        double x;
        std::vector<double> places;
    } drags[] = {
        { 0, 198, { 193.25, 250, 200 } },
        { 0, -50, { 7.75, 250, 200 } },
        { 0, 145, { 135.75, 250, 200 } },
        { 0, 155, { 164.25, 250, 200 } },
        { 1, 350, { 164.25, 292.25, 200 } },
        { 2, 220, { 164.25, 292.25, 220 } },
        { 0, 250, { 213.25, 292.25, 220 } },
    };
    for (const auto& drag : drags) {
        EXPECT_TRUE(Drag(drag.symbol, drag.x));
        EXPECT_EQ(Places(), drag.places);
    }
}

TEST_F(ForeshorteningSymbols, ThatAreTooCloseOnlyMoveApart)
{
    AddSymbolsAt({ 200, 203 });
    EXPECT_TRUE(Drag(0, 240));
    EXPECT_TRUE(Drag(1, 160));
    EXPECT_EQ(Places(), (std::vector<double> { 200, 203 }));
    EXPECT_TRUE(Drag(0, 180));
    EXPECT_EQ(Places(), (std::vector<double> { 180, 203 }));
}

TEST_F(ForeshorteningSymbols, FollowTheDragAndStayWhereTheyWereDropped)
{
    AddSymbolsAt({ 200 });
    const std::size_t entries = JAM::GetJournal().size();
    const auto* handle = Dialog().m_foreshorteningSymbol->GetHandles().at(0);
    for (double x : { 210, 220, 230 }) {
        EXPECT_TRUE(Drag(0, x, false));
        EXPECT_EQ(Places(), std::vector<double> { x });
        EXPECT_EQ(Dialog().m_foreshorteningSymbol->GetHandles().at(0), handle);
    }
    EXPECT_EQ(JAM::GetJournal().size(), entries);
    EXPECT_TRUE(Drag(0, 240));
    ASSERT_EQ(JAM::GetJournal().size(), entries + 1);
    EXPECT_EQ(JAM::GetJournal().back().operation, "SetSymbolLocation");

    EXPECT_TRUE(user.Okay());
    Open();
    EXPECT_EQ(Places(), std::vector<double> { 240 });
    EXPECT_EQ(Dialog().m_foreshorteningSymbol->GetHandles().size(), 1u);
}

TEST_F(ForeshorteningSymbols, AreAddedAndRemovedFromTheMenuOfTheirLine)
{
    const Tag extension = AddLineHandle(UICompStyle::ExtensionLine, 1),
              arrow = AddLineHandle(UICompStyle::ArrowLine, 2);
    const Tag withoutSymbols = AddLineHandle(UICompStyle::ExtensionLine, 2);
    const std::string add = "Add Foreshortening Symbol", removeAll = "Remove All Foreshortening Symbols";
    const auto expectMenus = [&](const Labels& onExtension, const Labels& onOther) {
        EXPECT_EQ(OpenMenu(extension), onExtension);
        EXPECT_EQ(OpenMenu(arrow), onExtension);
        EXPECT_EQ(OpenMenu(withoutSymbols), onOther);
    };

    expectMenus({ add }, {});
    Choose(arrow, add, { 200, 60, 0 });
    EXPECT_EQ(Places(), std::vector<double> { 200 });
    expectMenus({ add }, {});
    Choose(extension, add, { 3, 20, 0 });
    expectMenus({ add, removeAll }, { removeAll });

    const std::size_t entries = JAM::GetJournal().size();
    Choose(Dialog().m_foreshorteningSymbol->GetHandles().back()->GetHandle()->ask_id(), "Remove");
    EXPECT_EQ(JAM::GetJournal().size(), entries + 1);
    EXPECT_EQ(Places(), std::vector<double> {});
    EXPECT_EQ(Dialog().m_foreshorteningSymbol->GetHandles().size(), 1u);
    Choose(withoutSymbols, removeAll);
    EXPECT_EQ(Dialog().m_foreshorteningSymbol->GetHandles().size(), 0u);
}

TEST_F(ForeshorteningSymbols, ComeBackWithTheirHandleWhenTheirRemovalIsUndone)
{
    AddSymbolsAt({ 200, 250 });
    Choose(Dialog().m_foreshorteningSymbol->GetHandles().at(0)->GetHandle()->ask_id(), "Remove");
    EXPECT_EQ(Places(), std::vector<double> { 250 });
    user.Undo();
    EXPECT_EQ(Places(), (std::vector<double> { 200, 250 }));
    EXPECT_TRUE(Drag(0, 220));
    EXPECT_EQ(Places(), (std::vector<double> { 220, 250 }));
}

TEST_F(ForeshorteningSymbols, OfTheStyleCannotBeRemoved)
{
    AddSymbolsAt({ 200 });
    auto* handle = Dialog().m_foreshorteningSymbol->GetHandles().at(0);
    const Tag id = handle->GetHandle()->ask_id();
    EXPECT_EQ(OpenMenu(id), Labels { "Remove" });
    handle->GetSymbol()->SetAutomatic(true);
    EXPECT_EQ(OpenMenu(id), Labels {});
}

TEST_F(ForeshorteningSymbols, AreShownWhileTheUserWorksOnTheirLine)
{
    AddSymbolsAt({ 200 });
    const auto isShown = [this] {
        return Dialog().m_foreshorteningSymbol->GetHandles().at(0)->GetHandle()->ask_visibility();
    };
    HotspotOf(UICompStyle::ArrowLine, 2).SetActive(true, nullptr);
    HotspotOf(UICompStyle::ArrowLine, 1).SetActive(false, nullptr);
    EXPECT_TRUE(isShown());
    HotspotOf(UICompStyle::ArrowLine, 2).SetActive(false, nullptr);
    EXPECT_FALSE(isShown());
}

TEST_F(ForeshorteningSymbols, HaveNoHandlesWhileOnScreenControlsAreOff)
{
    AddSymbolsAt({ 200 });
    Dialog().GetStyle()->SetHandleVisibilityChangeFn(&UICompForeshorteningSymbol::HandleVisibilityChangeFn);
    Dialog().GetStyle()->SetAllowOnScreenControls(false);
    Dialog().UpdateAnnotation();
    EXPECT_EQ(Dialog().m_foreshorteningSymbol->GetHandles().size(), 0u);
    Dialog().GetStyle()->SetAllowOnScreenControls(true);
    EXPECT_EQ(Dialog().m_foreshorteningSymbol->GetHandles().size(), 1u);
}

TEST_F(ForeshorteningSymbols, LeaveNoCurvesOfTheirHandlesBehind)
{
    const auto count = [] {
        UPDATE_do_update_no_message();
        int entities = 0;
        for (Tag entity = 0; (entity = ES_cycle_entities_by_layer(CONTEXT_ask_work_part(), 0, entity));)
            entities++;
        return entities;
    };
    const int before = count();
    AddSymbolsAt({ 50, 200 });
    EXPECT_TRUE(Drag(0, 100));
    EXPECT_GT(count(), before);
    EXPECT_TRUE(user.Okay());
    EXPECT_EQ(count(), before);
}

}
