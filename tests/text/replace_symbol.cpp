/*
 * Checks the dialog that gives symbol instances another master. The tests create instances, pick
 * some through Select, choose the new master in the browser through PickMaster, and then look at
 * the master of each instance and at the messages. Locked instances, masters in edit and outdated
 * instances each have a rule of their own.
 */
#include "host/annotation/symbol/symbol_library.h"
#include "host/blocks/symbol/symbol_browser.h"
#include "host/part/part_context.h"
#include "host/system/main_window.h"
#include "tests/support/annotation_test.h"
#include "tests/support/custom_symbols.h"

namespace Quor::AnnotUI {

namespace {

using Tests::TakeMessages;

constexpr const char* valve = "/symbols/valve.prt";
constexpr const char* pump = "/symbols/pump.prt";
constexpr const char* filter = "/symbols/filter.prt";

constexpr const char* browser = "m_reuseLibraryBrowser";

class ReplaceSymbol : public Tests::AnnotationTest {
protected:
    // Filter is put in the library before each test; two tests set it again to change its state.
    ReplaceSymbol() { Tooling::SymbolLibrary::Set({ .path = filter, .name = "Filter" }); }

    void Select(std::initializer_list<const Annot::BaseUserSymbol*> symbols)
    {
        // The dialog opens with the first call, and later calls add to the selection of the same
        // dialog. An empty list therefore just opens it.
        if (!user.AskDialog())
            user.Open("Quor::AnnotUI::UICompReplaceSymbol");
        for (const Annot::BaseUserSymbol* symbol : symbols)
            user.Pick("m_symbol", symbol->GetTag());
    }

    void PickMaster(const char* path, const char* name)
    {
        EXPECT_TRUE(user.Control<ToolingUI::ReuseBrowseViewDialog>(browser).user_select(path, name));
    }
};

TEST_F(ReplaceSymbol, GivesTheSelectedInstancesThePickedMaster)
{
    const auto *first = Headless::CreateSymbol(valve), *second = Headless::CreateSymbol(valve);
    Select({ first });
    // An instance is selected but no master is picked yet, so there is nothing to apply.
    EXPECT_FALSE(user.Apply());
    PickMaster(pump, "Pump");
    user.Okay();
    EXPECT_EQ(first->master->name, "Pump");
    EXPECT_EQ(second->master->name, "Valve");
    EXPECT_EQ(TakeMessages(), std::vector<UString>());
}

TEST_F(ReplaceSymbol, LockedInstancesStayAndAreNamedInOrder)
{
    const auto *looseValve = Headless::CreateSymbol(valve), *loosePump = Headless::CreateSymbol(pump);
    auto *lockedValve = Headless::CreateSymbol(valve), *lockedPump = Headless::CreateSymbol(pump);
    lockedValve->isLocked = lockedPump->isLocked = true;
    // The locked instances are not picked; the switch for replacing all is what brings them in,
    // and with them the message.
    Select({ looseValve, loosePump });
    user.Switch("m_replaceAll", true);
    PickMaster(filter, "Filter");
    MessageLog::Get().Queue(UIFW_RESULT_okay);
    user.Okay();
    // The names are sorted: Valve was created and locked first, yet Pump comes first in the
    // message.
    EXPECT_EQ(TakeMessages().back(),
        "Locked instances of Pump, Valve will not be replaced. To replace them unlock the instances and repeat the "
        "Replace command.");
    EXPECT_EQ(looseValve->master->name, "Filter");
    EXPECT_EQ(loosePump->master->name, "Filter");
    EXPECT_EQ(lockedValve->master->name, "Valve");
    EXPECT_EQ(lockedPump->master->name, "Pump");
}

TEST_F(ReplaceSymbol, DifferentSymbolsAreReplacedOnlyAfterAYes)
{
    const auto *first = Headless::CreateSymbol(valve), *second = Headless::CreateSymbol(pump);
    Select({ first, second });
    PickMaster(filter, "Filter");
    // No yes is queued for the question, so the dialog stays open and both symbols keep their
    // masters.
    EXPECT_FALSE(user.Okay());
    EXPECT_TRUE(user.AskDialog());
    EXPECT_EQ(first->master->name, "Valve");
    EXPECT_EQ(second->master->name, "Pump");
}

TEST_F(ReplaceSymbol, LockedInstancesLeaveTheSelection)
{
    const auto* loose = Headless::CreateSymbol(valve);
    auto* locked = Headless::CreateSymbol(valve);
    locked->isLocked = true;
    // The locked instance is dropped again right after the pick, which leaves the selection empty
    // and the browser without input.
    Select({ locked });
    EXPECT_FALSE(user.Control(browser).CanTakeInput());
    Select({ loose });
    EXPECT_TRUE(user.Control(browser).CanTakeInput());
    EXPECT_EQ(user.Control<UICOMP_selection>("m_symbol").flatten(), std::vector<Tag> { loose->GetTag() });
    EXPECT_EQ(TakeMessages(),
        std::vector<UString> { "Locked symbol instances cannot be replaced. Select an unlocked instance." });

    // Taking out the last instance must switch the browser off again, just as an empty selection
    // does at the start.
    user.Deselect("m_symbol", loose->GetTag());
    EXPECT_FALSE(user.Control(browser).CanTakeInput());
}

TEST_F(ReplaceSymbol, TheSymbolThatIsBeingEditedIsNoMaster)
{
    const auto* symbol = Headless::CreateSymbol(valve);
    Tooling::SymbolLibrary::Set({ .path = filter, .name = "Filter", .isInEdit = true });
    Select({ symbol });
    PickMaster(filter, "Filter");
    EXPECT_EQ(MessageLog::Get().AskShown().back().code, 1175246);
    EXPECT_FALSE(user.Apply());
    // A refused pick does not displace the earlier one: Filter is turned down after Pump, and Okay
    // still applies Pump.
    PickMaster(pump, "Pump");
    PickMaster(filter, "Filter");
    user.Okay();
    EXPECT_EQ(symbol->master->name, "Pump");
}

TEST_F(ReplaceSymbol, AnInstanceThatLagsBehindItsMasterCannotBePicked)
{
    const auto* symbol = Headless::CreateSymbol(filter);
    // Setting the library entry anew after the instance was made leaves the instance behind its
    // master, so the pick fails.
    Tooling::SymbolLibrary::Set({ .path = filter, .name = "Filter" });
    Select({});
    EXPECT_FALSE(user.Pick("m_symbol", symbol->GetTag()));
}

TEST_F(ReplaceSymbol, TheMenuBarIsLeftAsItWas)
{
    Select({});
    EXPECT_TRUE(smUIinState(MB_ask_main_menubar(), viewsCannotExpand));
    user.Cancel();
    EXPECT_FALSE(smUIinState(MB_ask_main_menubar(), viewsCannotExpand));

    // The state is now set before the dialog opens. Cancel must restore what it found and not
    // simply clear the state, or the menu bar would lose a state that someone else had entered.
    smUIenterState(MB_ask_main_menubar(), viewsCannotExpand);
    Select({});
    user.Cancel();
    EXPECT_TRUE(smUIinState(MB_ask_main_menubar(), viewsCannotExpand));
}

}

}
