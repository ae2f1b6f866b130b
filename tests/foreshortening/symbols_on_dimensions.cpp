#include <gtest/gtest.h>
#include <numbers>

#include "host/annotation/core/annotation_object.h"
#include "host/automation/journal.h"
#include "host/dialog/context_menu.h"
#include "host/dialog/scripted_user.h"
#include "host/drawing/sheets.h"
#include "host/part/part_context.h"
#include "host/part/parts.h"
#include "tests/foreshortening/label_dialog.h"
#include "tests/support/near.h"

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

    Annot::ForeshorteningSymbolBuilder& Symbols() const
    {
        return *static_cast<Annot::TextBuilder*>(Dialog().ask_builder())->GetForeshorteningSymbol();
    }

    UIFW_handle& Handle(int symbol) const
    {
        return *Dialog().m_foreshorteningSymbol->GetHandles().at(symbol)->GetHandle();
    }

    void AddSymbolsAt(const std::vector<double>& places)
    {
        for (double x : places)
            Symbols().AddSymbol({ x, 50, 0 });
        Dialog().UpdateAnnotation();
        Dialog().m_foreshorteningSymbol->CreateHandles();
    }

    bool Drag(int symbol, double x, bool end = true) { return user.Drag(&Handle(symbol), { x, 51, 0 }, end); }

    // Where the symbols stand on the dimension line.
    std::vector<double> Places() const
    {
        std::vector<double> places;
        for (const auto& placed : Symbols().GetSymbolsOn(width->GetSymbolLines().back()))
            places.push_back(std::round(placed.location.x * 100) / 100);
        return places;
    }

    Tag sheet;
    Width* width;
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
    EXPECT_TRUE(Drag(0, 250)) << "its handle is there from the start";
}

TEST_F(ForeshorteningSymbols, AtOnePlaceComeApart)
{
    AddSymbolsAt(std::vector<double>(20, 200));
    EXPECT_TRUE(Drag(0, 180));
    EXPECT_TRUE(Drag(19, 220));
    EXPECT_FALSE(Drag(10, 210));
    EXPECT_EQ(Places().front(), 180);
    EXPECT_EQ(Places().back(), 220);
}

TEST_F(ForeshorteningSymbols, EndTheirDragAlsoWhereTheyMayNotGo)
{
    width->lines.back().arrowPoints = { { 0, 50, 0 }, { 300, 50, 0 } };
    AddSymbolsAt({ 200 });
    const std::size_t entries = JAM::GetJournal().size();
    EXPECT_TRUE(Drag(0, 210, false));
    EXPECT_FALSE(Drag(0, 220));
    EXPECT_EQ(Places(), std::vector<double> { 210 });
    EXPECT_EQ(JAM::GetJournal().size(), entries + 1);
    AddSymbolsAt({ 100 });
    EXPECT_EQ(Dialog().m_foreshorteningSymbol->GetHandles().size(), 2u);
}

TEST_F(ForeshorteningSymbols, GoAlongAnArc)
{
    constexpr double radius = 100, start = 1.5 * std::numbers::pi;
    width->lines = { { Annot::SymbolLine::ArrowLine, 1,
        { .kind = Headless::ShapeKind::Ellipse,
            .radius = radius,
            .secondRadius = radius,
            .startAngle = start,
            .endAngle = start + std::numbers::pi } } };
    AddSymbolsAt({ 50 });
    EXPECT_TRUE(user.Drag(&Handle(0), { -10, -200, 0 }));
    const double angle = start + 7.75 / radius;
    Math::ExpectNear(Symbols().GetSymbolsOn(width->lines[0]).at(0).location,
        { radius * std::cos(angle), radius * std::sin(angle), 0 });
}

TEST_F(ForeshorteningSymbols, HaveNoHandleOnALineWithoutLength)
{
    AddSymbolsAt({ 200 });
    width->lines.back().course = Line({ 0, 50, 0 }, { 0, 50, 0 });
    AddSymbolsAt({});
    EXPECT_TRUE(Dialog().m_foreshorteningSymbol->GetHandles().empty());
}

TEST_F(ForeshorteningSymbols, InAScaledViewGoWhereTheUserClickedAndKeepTheirSize)
{
    user.Cancel();
    width = CreateWidth(Drawing::AddMemberView(sheet, Headless::CreateView(), 0.5, { 100, 100, 0 }));
    Open();
    const auto items =
        user.OpenMenu({ .handle = AddLineHandle(UICompStyle::ArrowLine, 1), .point = { 200, 125, 0 }, .view = sheet });
    ASSERT_TRUE(user.RunMenuItem(items.back()));
    EXPECT_EQ(Places(), std::vector<double> { 200 });
    EXPECT_TRUE(Drag(0, 400));
    EXPECT_EQ(Places(), std::vector<double> { 300 - 2 * 7.75 });
}

TEST_F(ForeshorteningSymbols, AreMadeOnTheExtensionLineWithWhoseHotspotTheyShow)
{
    const struct {
        int subtype, side, line;
    } rows[] = { { 1, 1, 1 }, { 1, 2, 2 }, { 5, 1, 2 }, { 5, 2, 1 }, { 13, 1, 2 }, { 14, 1, 2 }, { 14, 2, 2 } };
    for (const auto& [subtype, side, line] : rows) {
        SCOPED_TRACE(::testing::Message() << "subtype " << subtype << ", side " << side);
        user.Cancel();
        width = CreateWidth(sheet, subtype);
        width->lines[1] = { Annot::SymbolLine::ExtensionLine, 2, Line({ 300, 0, 0 }, { 300, 50, 0 }) };
        Open();
        Choose(AddLineHandle(UICompStyle::ExtensionLine, side), "Add Foreshortening Symbol", { 150, 20, 0 });
        EXPECT_EQ(Symbols().GetSymbolsOn(width->lines[line - 1]).size(), 1u);
        EXPECT_FALSE(Handle(0).ask_visibility());
        HotspotOf(UICompStyle::ExtensionLine, side).SetActive(true, nullptr);
        EXPECT_TRUE(Handle(0).ask_visibility());
    }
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
        int entities = 0;
        for (Tag entity = 0; (entity = ES_cycle_entities_by_layer(CONTEXT_ask_work_part(), 0, entity));)
            entities++;
        return entities;
    };
    const int before = count();
    AddSymbolsAt({ 50, 200 });
    EXPECT_TRUE(Drag(0, 100));
    EXPECT_GT(count(), before);
    Choose(Handle(0).ask_id(), "Remove");
    user.Undo();
    EXPECT_TRUE(user.Okay());
    EXPECT_EQ(count(), before);
}

}
