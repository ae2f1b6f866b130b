/*
 * Tests filtering and finding in a navigator tree through the dialog that a user would see. A
 * column's action opens the dialog, a condition and a value are applied, and the engine then
 * either hides rows or collects the nodes it has found, which the tests read back as names.
 * Filters stay with their column and outlast the dialog, while the dialog itself is shared between
 * navigators. The last tests turn to the closing of parts, to suppressed PMI and to what a
 * navigator doesn't supply.
 */
#include <gtest/gtest.h>

#include "host/dialog/command.h"
#include "host/dialog/framework.h"
#include "host/display/views.h"
#include "host/part/parts.h"
#include "host/pmi/pmi_object.h"
#include "host/system/errors.h"
#include "host/system/localisation.h"
#include "pmi/navigator/PMIUI_NodeGeometry.h"
#include "tests/navigator/navigator.h"
#include "tests/support/text_annotation.h"

namespace Quor::Tests {

namespace {

using enum UI::Comp::FilterCondition;
using Portico::MFW::Node;
using Names = std::vector<UString>;

Names NamesOf(const auto& nodes)
{
    Names names;
    for (const OM::Object* node : nodes)
        names.push_back(OM::Cast<Node>(node)->GetName());
    return names;
}

// The fixture is itself the navigator. As a base it is complete before the nodes below are added
// to its tree.
class PmiNavigator : public testing::Test, protected Navigator {
protected:
    Names Rows() { return NamesOf(GetCoordinator()->AskRows()); }
    Names Found() { return NamesOf(engine->GetAllFoundFilterableItems(true)); }
    // Asks only whether there is something to clear; nothing is cleared.
    bool CanClear(PmiColumn* column) { return PMIUI::ColumnClearFiltersAction(engine, column).CanExecute(); }

    // Stepping through the finds selects a node, so the selection tells where the step has led.
    Node* Step(const char* button)
    {
        user.Press(button);
        return GetCoordinator()->GetSelectedNode();
    }

    const Tag part = Headless::CreatePart("part");
    const Tag view = Headless::CreateView();
    // Two branches: Top with Holes and its two children, and Length beside it. Parents must be
    // added before their children.
    PmiNode* top = Add(nullptr, "Top", "View");
    PmiNode* holes = Add(top, "Holes", "Group");
    PmiNode* bore = Add(holes, "Bore 8", "Dimension");
    PmiNode* deburr = Add(holes, "Deburr Bore", "Note");
    PmiNode* length = Add(nullptr, "Length", "Dimension");
};

TEST_F(PmiNavigator, EachConditionComparesTheValueWithItsCase)
{
    // Case counts: "bore" finds nothing although "Bore 8" is there. Length is the one name without
    // a small "o".
    const struct {
        UI::Comp::FilterCondition condition;
        const char* value;
        Names found;
    } cases[] { { contains, "Bore", { "Bore 8", "Deburr Bore" } }, { contains, "bore", {} },
        { equals, "Top", { "Top" } }, { equals, "Bore", {} }, { doesNotContain, "o", { "Length" } },
        { doesNotEqual, "Top", { "Holes", "Bore 8", "Deburr Bore", "Length" } }, { beginsWith, "Bore", { "Bore 8" } },
        { endsWith, "Bore", { "Deburr Bore" } } };
    // Set before the dialog opens, for the labels tried further down.
    System::L10N::SetTranslation("FilterSearch", "FILTER_EQUALS_STRING", "Gleich");
    ASSERT_TRUE(OpenFind(names));
    EXPECT_STREQ(user.AskDialog()->ask_title(), "Find");
    for (const auto& one : cases) {
        user.Press("m_filterSearch/m_clear");
        Apply(one.condition, one.value);
        EXPECT_EQ(Found(), one.found) << one.value;
    }
    // A filter may name its condition by the translated label, and there case doesn't count. An
    // unknown label finds nothing.
    for (const auto& [label, found] : { std::pair { "gLEICH", Names { "Top" } }, { "Resembles", {} } }) {
        auto* filter =
            UI::Comp::ViewFilterFactory::Create("", { .basePropertyValue = "Top", .filterCondition = label });
        engine->OnAddFiltersToViewAction({ filter }, UI::Comp::IFilterableView::Search);
        // Deleted before the search is applied, so the engine can't go on relying on the caller's
        // filter.
        OM_delete_object(filter);
        engine->OnApplyFilterViewActions();
        EXPECT_EQ(Found(), found) << label;
    }
}

TEST_F(PmiNavigator, OnlyWhatMeetsTheFiltersOfAllColumnsStaysBelowItsExpandedAncestors)
{
    OpenFilter(names);
    Apply(doesNotEqual, "nothing");
    EXPECT_FALSE(CanClear(names)) << "it hides nothing";
    // Top and Holes don't contain the text themselves; they stay because a match lies below them.
    Apply(contains, "Bore");
    EXPECT_EQ(Rows(), (Names { "Top", "Holes", "Bore 8", "Deburr Bore" }));

    OpenFilter(kinds);
    // Sorted and without repeats, although two nodes are of the kind Dimension.
    EXPECT_EQ(Value().ask_options(), (Names { "Dimension", "Group", "Note", "View" }));
    Apply(doesNotEqual, "nothing");
    EXPECT_FALSE(CanClear(kinds)) << "only the other column hides something";
    Apply(equals, "Dimension");
    EXPECT_EQ(Rows(), (Names { "Top", "Holes", "Bore 8" }));

    // Siblings are sorted, not the whole list: Length comes before Top, while Holes and Bore 8
    // stay below theirs.
    GetCoordinator()->SetSortOptions({ names, Portico::MFW::SortOptions::ascending });
    ASSERT_TRUE(PMIUI::ColumnClearFiltersAction(engine, names).Execute());
    EXPECT_EQ(Rows(), (Names { "Length", "Top", "Holes", "Bore 8" }));
    EXPECT_FALSE(CanClear(names));
    EXPECT_TRUE(CanClear(kinds));

    OpenFind(names);
    // Pressed in the find dialog, it also takes away the filters of the columns.
    user.Press("m_filterSearch/m_clearAll");
    EXPECT_EQ(Rows().size(), 5u);
    EXPECT_FALSE(CanClear(kinds));

    names->canFilter = false;
    EXPECT_FALSE(OpenFilter(names));
}

TEST_F(PmiNavigator, EachColumnShowsItsOwnFilterWhichAnUntouchedOkLeavesAlone)
{
    OpenFilter(names);
    Apply(beginsWith, "Bore");
    OpenFilter(kinds);
    // The filter on the names must not show up in the dialog of the other column.
    EXPECT_EQ(Value().ask_value(), "");
    Apply(equals, "Dimension");
    const Names rows = Rows();

    OpenFilter(names);
    EXPECT_EQ(Value().ask_value(), "Bore");
    EXPECT_EQ(user.Control<UICOMP_enum>("m_filterSearch/m_condition").ask_value(), static_cast<int>(beginsWith));
    // Nothing was edited, so this must neither drop the filter nor disturb that of the other
    // column.
    user.Okay();
    EXPECT_EQ(Rows(), rows);
}

TEST_F(PmiNavigator, FindSkipsHiddenNodesKeepsItsOrderAndStepsRound)
{
    holes->Hide();
    OpenFind(names);
    Apply(equals, "Length");
    // Found, but not highlighted as long as the switch for that is off.
    EXPECT_EQ(length->lastAction, PMIUI::DropHighlightAction::unhighlight);
    user.Switch("m_filterSearch/m_highlightAll", true);
    Apply(contains, "e");
    // Length was found before and keeps its place ahead of the new finds. Holes has an "e" too but
    // is hidden, which doesn't keep its children from being found.
    EXPECT_EQ(Found(), (Names { "Length", "Bore 8", "Deburr Bore" }));

    unsigned int mask = 0, state = 1 | 16;
    ASSERT_TRUE(PMIUI::TreeListCustomizer().GetCustomItemState(bore, mask, state));
    // Both 8 and 16 are now governed by the node: bore is highlighted, which sets 8, and has no
    // children, which clears 16. The 1 isn't in the mask and stays.
    EXPECT_EQ(std::pair(mask, state), std::pair(24u, 1u | 8u));

    EXPECT_EQ(Step("m_filterSearch/m_next"), length);
    // Going back from the first find leads round to the last, and the ancestors of that node are
    // expanded to show it.
    EXPECT_EQ(Step("m_filterSearch/m_previous"), deburr);
    EXPECT_TRUE(holes->IsExpanded() && top->IsExpanded());
    // A node that was found and then deleted has to be skipped when stepping.
    OM_delete_object(bore);
    EXPECT_EQ(Step("m_filterSearch/m_previous"), length);
    // Hidden after it was found; the new search must not carry it over.
    deburr->Hide();
    Apply(equals, "Length");
    EXPECT_EQ(Found(), Names { "Length" }) << "nothing is left of the earlier search";

    user.Press("m_filterSearch/m_clear");
    EXPECT_EQ(Found(), Names {});
    EXPECT_EQ(length->lastAction, PMIUI::DropHighlightAction::reset);
}

TEST_F(PmiNavigator, AFilterOutlastsItsDialogAndTheCancelOfAnother)
{
    // Opened first, so that cancelling it later ends a dialog that has nothing to do with the
    // filter.
    user.Open("Quor::PMIUI::UICompSuppressPMI");
    UICOMP* passing = user.AskDialog();
    OpenFilter(names);
    Apply(equals, "Length");
    user.SwitchTo(passing);
    user.Cancel();
    EXPECT_TRUE(CanClear(names));
    // The filter dialog has survived the cancel and still works.
    Apply(equals, "Top");
    {
        // There is one find dialog for all navigators, so opening it here takes it from the first.
        Navigator second;
        second.OpenFind(second.names);
        EXPECT_EQ(UI::Comp::FilterSearchPersistentCommandManager::GetInstance()->GetPersistentCommand(),
            user.AskDialog()->ask_command());
    }
    EXPECT_EQ(user.AskDialog(), nullptr) << "the second ended the first, and went with its engine";
    // Losing the dialog doesn't cost the first navigator its filter.
    EXPECT_EQ(Rows(), Names { "Top" });
}

TEST_F(PmiNavigator, TheDialogBelongsToTheNavigatorsWindowAndBlocksNothing)
{
    ASSERT_TRUE(OpenFind(names));
    const MT_attributes_s& attributes = UIFW_ask_uifw()->AskCurrentCommand()->AskAttributes();
    EXPECT_EQ(attributes.parent, &window);
    EXPECT_FALSE(attributes.blocksOthers);
}

TEST_F(PmiNavigator, ClosingAPartEmptiesTheTreeOfEveryLivingGadget)
{
    {
        Navigator second;
        second.Add(nullptr, "Front", "View");
        // The closed part is not the one the trees were built for, yet both are emptied.
        Headless::ClosePart(Headless::CreatePart("other"));
        EXPECT_EQ(second.GetCoordinator()->GetTree()->GetRootNode(), nullptr);
        EXPECT_EQ(GetCoordinator()->GetTree()->GetRootNode(), nullptr);
    }
    // An emptied tree can be filled again, and is emptied again by the next close.
    Add(nullptr, "Top", "View");
    Headless::ClosePart(part);
    EXPECT_EQ(GetCoordinator()->GetTree()->GetRootNode(), nullptr);
}

TEST_F(PmiNavigator, ASuppressedPmiIsNotDisplayable)
{
    JAX_BASE_BUILDER* builder = nullptr;
    Annot::CreateBuilder<Annot::TextBuilder, true>(part, NULL_TAG, &builder);
    static_cast<Annot::TextBuilder*>(builder)->SetText({ "NOTE" });
    builder->Commit();
    // The same node is asked before and after the suppression, so its geometry has to look up the
    // state at each call instead of keeping it.
    const Node* node = PMIUI::MBDGadgetNodeFactory::NewWithGeometry(
        GetCoordinator()->GetTree(), top, "Note", PMIUI::NodeGeometryFactory::Create(builder->AskObject()));
    EXPECT_TRUE(node->GetGeometry()->IsDisplayable());
    PMI::PmiObject::Find(builder->AskObject()->GetTag())->suppressed = true;
    EXPECT_FALSE(node->GetGeometry()->IsDisplayable());
}

TEST_F(PmiNavigator, WhatANavigatorDoesNotSupplyRaises)
{
    // Caught by hand because both the code and the end of the message are checked; without an
    // exception FAIL() reports it.
    try {
        gadget->GetDefaultDetailedView();
        FAIL();
    } catch (const Error::Severe& error) {
        EXPECT_EQ(error.askCode(), 580203);
        EXPECT_TRUE(std::string_view(error.what()).ends_with("of class Quor::PMIUI::MBDGadget"));
    }
}

}

}
