// What every dialog promises, whatever it makes. Each is tried from the recipes in session/examples/. With
// EVERY_DIALOG_DEPTH=N in the environment, N times as many random users come, and every call of the host fails in turn
// instead of some. EXAMPLES=FOLDER tries the dialogs of a sibling library from its own recipes. Other users and calls
// than the usual ones come with --gtest_random_seed=N.

#include <gtest/gtest.h>
#include <ranges>
#include <regex>

#include "annotation/core/AnnotUI_UICompGlue.h"
#include "host/automation/description.h"
#include "host/blocks/style/style_block.h"
#include "host/controls/buttons_and_labels.h"
#include "host/controls/entry_field.h"
#include "host/controls/group.h"
#include "host/controls/type_chooser.h"
#include "host/dialog/command.h"
#include "host/dialog/component_tree.h"
#include "host/dialog/dialog_memory.h"
#include "host/dialog/framework.h"
#include "host/part/part_context.h"
#include "host/system/failing_calls.h"
#include "host/system/message_log.h"
#include "session/dialogs.h"
#include "tests/every_dialog/trial.h"

namespace Quor::Tests {

namespace {

using Session::Recipe;

const char* const depth = std::getenv("EVERY_DIALOG_DEPTH");
const std::size_t usersOfAStep = depth ? std::max(1, std::atoi(depth)) : 1;
const std::size_t usersOfAnEdit = 3 * usersOfAStep;
constexpr int usualFailures = 5;

unsigned int SeedOf(std::size_t user) { return 1000 * GTEST_FLAG_GET(random_seed) + static_cast<unsigned int>(user); }

class EveryDialog : public ::testing::TestWithParam<Recipe> {
protected:
    const Recipe& recipe = GetParam();
    const std::string& open = recipe.steps.front();
    const std::string openForEdit = "open " + recipe.dialog + ' ' + recipe.edited;
};

TEST_P(EveryDialog, GivesAResultThatAnUntouchedOkKeepsAndUndoTakesBack)
{
    Trial trial(recipe);
    ASSERT_TRUE(trial.Play(recipe.steps));
    const std::string result = Headless::DescribeParts();
    EXPECT_EQ(result == trial.GetRemembered(), recipe.result == Recipe::nothing) << "whether the parts are as before";
    EXPECT_EQ(result.find("= ..."), result.npos) << "a value that doesn't describe itself:\n" << result;

    if (recipe.result == Recipe::editable && trial.Play({ open, "reset" })) {
        const std::string firstStart = trial.Show();
        if (trial.Play({ "cancel", openForEdit, "reset", "okay", openForEdit, "reset", "undo", "okay" }))
            ExpectSame(Headless::DescribeParts(), result, "OK without a touch changes nothing");
        if (trial.Play({ open }))
            ExpectSame(trial.Show(), firstStart, "An edit leaves nothing to a new dialog");
    }
    trial.ExpectUndoLeavesNothing();
}

// The line about a control; empty while the dialog hides it. An edit may offer other choices, and lock some.
std::string FindControl(const std::string& dialog, const std::string& control)
{
    const std::size_t start = dialog.find(' ' + control + ' ');
    const std::string line = start == dialog.npos ? "" : dialog.substr(start, dialog.find('\n', start) - start);
    static const std::regex offers("  \\((or .*|locked)\\)$");
    return std::regex_replace(std::regex_replace(line, offers, ""), offers, "");
}

TEST_P(EveryDialog, ShowsWhatWasEnteredWhenItOpensOnItsResult)
{
    // The format of the next letter, and which palette or page is open, belong to no annotation.
    static const std::regex ofDialogItself("^m_text/m_[a-zA-Z]+$|/m_textblock/m_category$|^m_pmiType$");
    if (recipe.result != Recipe::editable)
        return;
    Trial trial(recipe);
    std::set<std::string> entered;
    std::string shown;
    trial.Play([&, next = recipe.steps.begin()]() mutable -> std::optional<std::string> {
        const bool isInSubDialog = trial.IsInSubDialog();
        if (trial.IsUnapplied() && !isInSubDialog)
            shown = trial.Show();
        if (next == recipe.steps.end())
            return std::nullopt;
        if (Session::Line line(*next); !isInSubDialog && (line.TakeIf("set") || line.TakeIf("type"))) {
            const std::string control = line.TakeWord("a control");
            if (!trial.IsUnapplied())  // For the next annotation
                entered.erase(control);
            else if (!std::regex_search(control, ofDialogItself))
                entered.insert(control);
        }
        return *next++;
    });
    ASSERT_TRUE(trial.Play({ openForEdit }));
    for (const std::string& control : entered)
        if (const std::string again = FindControl(trial.Show(), control); !again.empty())
            EXPECT_EQ(again, FindControl(shown, control));
}

// The fields and buttons that stand in no group, although a screen shows them only there: those of the dialog itself,
// but for its types and the rows of its lists, and in a block or a row with groups what comes behind the last of them,
// as each new control does.
std::vector<std::string> FindControlsWithoutPlace(const UICOMP& owner)
{
    const std::vector<NamedChild> children = AskNamedChildren(owner);
    const auto lastGroup = std::ranges::find_if(children | std::views::reverse, [](const NamedChild& child) {
        return OM::Cast<UICOMP_group>(child.component);
    }).base();
    std::vector<std::string> found;
    for (auto child = children.begin(); child != children.end(); ++child) {
        UICOMP* control = child->component;
        if (!control->IsActive())
            continue;
        const bool needsGroup = !owner.ask_parent() || (lastGroup != children.begin() && child >= lastGroup);
        const bool isField = OM::Cast<UICOMP_widget>(control) || OM::Cast<UICOMP_button>(control);
        const bool isShown = child->row >= 0 || OM::Cast<UIFW_types_block>(control) || control->GetParentGroup()
            || control->AskSceneDialog() || control->AskSceneCopy();
        if (needsGroup && isField && !isShown)
            found.push_back(AskPlace(*control));
        std::ranges::move(FindControlsWithoutPlace(*control), std::back_inserter(found));
    }
    return found;
}

// A test can press a button that no screen shows.
TEST_P(EveryDialog, HasAPlaceForEachFieldAndButton)
{
    Trial trial(recipe);
    ASSERT_TRUE(trial.Play({ recipe.steps.begin(), recipe.steps.end() - 1 }));
    EXPECT_EQ(FindControlsWithoutPlace(*UIFW_ask_uifw()->AskCurrentDialog()), std::vector<std::string>());
}

TEST_P(EveryDialog, MakesAnAnnotationAgainThatOthersDeleteWhileItIsEdited)
{
    if (recipe.result != Recipe::editable)
        return;
    for (const char* place : { "", "part elsewhere inches" }) {
        Trial trial(recipe);
        ASSERT_TRUE(trial.Play(recipe.steps));
        const std::string result = DescribeAnnotations();
        const Part::Context::RootPartContext context = CONTEXT_ask_user_root_part_context();
        ASSERT_TRUE(trial.Play({ "name edited " + recipe.edited, place, "open " + recipe.dialog + " edited" }));
        const auto* dialog = OM::Cast<AnnotUI::UICompGlue>(UIFW_ask_uifw()->AskCurrentDialog());
        if (!dialog || !dialog->GetAnnotation())
            return;
        ASSERT_TRUE(trial.Play({ "delete edited", "okay" }));
        CONTEXT_restore_user_root_part_context(context);
        ExpectSame(DescribeAnnotations(), result, "An OK keeps what the dialog shows");
    }
}

TEST_P(EveryDialog, IsResetToItsFirstStart)
{
    Trial trial(recipe);
    ASSERT_TRUE(trial.Play({ recipe.steps.begin(), recipe.steps.end() - 1 }));
    ASSERT_TRUE(trial.Play({ "reset" }));
    const std::string shown = trial.Show() + DescribeWithoutTags();
    const bool edits = trial.IsEditing();
    ASSERT_TRUE(trial.Play({ "cancel" }));
    DialogMemory::ForgetAll();
    ASSERT_TRUE(trial.Play({ open }));
    if (edits == trial.IsEditing())  // Else the recipe has gone on with an edit of what it made
        ExpectSame(shown, trial.Show() + DescribeWithoutTags(), "A reset shows a first start");
}

TEST_P(EveryDialog, TakesBackOneStepAtATime) { Trial(recipe).PlayWithUndo(recipe.steps); }

TEST_P(EveryDialog, TakesBackOneStepOfAnEditAtATime)
{
    if (recipe.result != Recipe::editable)
        return;
    Trial trial(recipe);
    ASSERT_TRUE(trial.Play(recipe.steps));
    Recipe::Lines steps { openForEdit };

    // The result has what the recipe sets, until somebody changes it. Left out are a text that waits for its entry, a
    // step of its own; another type, which shows its handles in another order; and a format for the next letter.
    static const std::regex leftOut("^keys |^set m_types | m_text/m_");
    if (!trial.Play(steps))
        return;
    RandomUser user = trial.Invite(SeedOf(0));
    for (int tries = 0; tries < 20 && steps.size() <= 3; tries++)
        if (const auto change = user.ChooseChange();
            change && !std::regex_search(change->there, leftOut) && trial.PlayWhatIsTaken({ change->there }).empty())
            steps.push_back("try " + change->there);
    trial.CloseDialogs();
    trial.Remember();
    for (auto step = recipe.steps.begin() + 1; step != recipe.steps.end(); ++step)
        steps.push_back("try " + *step);
    trial.PlayWithUndo(steps);
}

// The steps of the recipe but for the last one, which applies: in the dialog that creates, or in an edit of what that
// has made.
Recipe::Lines AskStepsTo(const Recipe& recipe, const std::string& openForEdit, bool edits)
{
    if (!edits)
        return { recipe.steps.begin(), recipe.steps.end() - 1 };
    Recipe::Lines steps = recipe.steps;
    steps.push_back(openForEdit);
    for (auto step = recipe.steps.begin() + 1; step != recipe.steps.end() - 1; ++step)
        steps.push_back("try " + *step);
    return steps;
}

TEST_P(EveryDialog, GoesOnAsIfWhatIsUndoneHadNeverBeen)
{
    for (const bool edits : { false, recipe.result == Recipe::editable }) {
        std::string expected;
        for (const bool strays : { false, true }) {
            Trial trial(recipe);
            if (!trial.Play(AskStepsTo(recipe, openForEdit, edits)) || !trial.IsUnapplied())
                break;
            if (strays)
                for (const char* detour :
                    { "apply", "reset", "set m_types entry 1", "set m_types entry 2", "apply", "reset" })
                    trial.PlayAndUndo(detour);
            if (!trial.Play({ edits ? "okay" : recipe.steps.back() }))
                break;
            trial.CloseDialogs();
            if (strays)
                ExpectSame(DescribeWithoutTags(), expected, "What is undone leaves no trace");
            expected = DescribeWithoutTags();
        }
    }
}

TEST_P(EveryDialog, LeavesNothingOfAUserWhoStraysFromAnyStep)
{
    for (std::size_t user = usersOfAStep; user < usersOfAStep * recipe.steps.size() && !HasFailure(); user++) {
        Trial trial(recipe);
        trial.PlayAndStray({ recipe.steps.begin(), recipe.steps.begin() + user / usersOfAStep }, SeedOf(user));
        trial.ExpectCancelLeavesNothing();
        trial.ExpectUndoLeavesNothing();
    }
}

TEST_P(EveryDialog, GivesAnEditedObjectBack)
{
    if (recipe.result != Recipe::editable)
        return;
    Trial trial(recipe);
    ASSERT_TRUE(trial.Play(recipe.steps));
    for (std::size_t user = 0; user < usersOfAnEdit && !HasFailure(); user++) {
        trial.Remember();
        trial.PlayAndStray({ openForEdit }, SeedOf(user));
        trial.ExpectCancelLeavesNothing();
        trial.ExpectUndoLeavesNothing();
    }
}

// Plays a recipe while one call of the host fails.
class Disturbance {
public:
    enum Reaction { cancel, repeat };

    Disturbance(const Recipe& recipe, int call, Reaction reaction) : trial(recipe), m_reaction(reaction)
    {
        // Typing is not repeated by typing once more.
        for (const std::string& step : recipe.steps)
            m_steps.push_back("try " + (step.starts_with("type ") ? "set" + step.substr(4) : step));
        trial.Play(Recipe::Lines { "fail " + std::to_string(call) });
        trial.Play([this] { return Next(); });
        calls = Headless::AskNumberOfCalls();
        trial.Play(Recipe::Lines { "fail 0" });
    }

    Trial trial;
    int calls = 0;
    bool hasFailed = false, wasTold = false;

    // The call failed when the dialog had applied or was closing, so there is nothing to repeat.
    bool cameTooLate = false;

private:
    std::optional<std::string> Next()
    {
        const std::size_t messages = MessageLog::Get().AskShown().size();
        if (Headless::HasNumberedCallFailed() && !std::exchange(hasFailed, true)) {
            const bool isInSameDialog = trial.IsInSubDialog() == m_wasInSubDialog;
            wasTold = messages > (isInSameDialog ? m_messages : m_messagesAtTop);
            cameTooLate = m_topStep > 0 && !trial.IsUnapplied();
            if (cameTooLate || m_reaction == cancel)
                m_next = m_steps.size();
            else if (!trial.IsInSubDialog())
                m_next = m_topStep;
            else if (isInSameDialog)
                m_next--;
        }
        if (m_next == m_steps.size())
            return std::nullopt;

        m_messages = messages;
        m_wasInSubDialog = trial.IsInSubDialog();
        if (!m_wasInSubDialog) {
            m_topStep = m_next;
            m_messagesAtTop = messages;
        }
        return m_steps[m_next++];
    }

    Reaction m_reaction;
    Recipe::Lines m_steps;
    std::size_t m_next = 0, m_messages = 0;

    // The last step that began in the dialog itself.
    std::size_t m_topStep = 0, m_messagesAtTop = 0;
    bool m_wasInSubDialog = false;
};

TEST_P(EveryDialog, TellsOfAnyFailingCallAndLosesNothing)
{
    const int calls = Disturbance(recipe, 0, Disturbance::repeat).calls;
    const std::string undisturbed = DescribeWithoutTags();
    const int stride = depth ? 1 : calls / usualFailures + 1;

    // From the end, where the dialog commits.
    for (int call = calls - GTEST_FLAG_GET(random_seed) % stride; call > 0 && !HasFailure(); call -= stride) {
        {
            Disturbance cancelled(recipe, call, Disturbance::cancel);
            ASSERT_TRUE(cancelled.hasFailed);
            EXPECT_TRUE(cancelled.wasTold) << "the user is told";
            cancelled.trial.ExpectCancelLeavesNothing();
            cancelled.trial.ExpectUndoLeavesNothing();
            if (cancelled.cameTooLate || HasFailure())
                continue;
        }
        const Disturbance repeated(recipe, call, Disturbance::repeat);
        ExpectSame(DescribeWithoutTags(), undisturbed, "Repeating the step gives the undisturbed result");
    }
}

INSTANTIATE_TEST_SUITE_P(, EveryDialog, ::testing::ValuesIn(Session::FindRecipes()), NameOf);

// A sibling library has examples for its own dialogs only.
const std::vector<std::string> dialogsOfOthers =
    std::getenv("EXAMPLES") ? Session::AskDialogClasses() : std::vector<std::string>();

TEST(Dialogs, HaveARecipeEach)
{
    const std::vector<Recipe> recipes = Session::FindRecipes();
    for (const std::string& dialog : Session::AskDialogClasses())
        EXPECT_TRUE(dialog.starts_with("Quor::Tests::") || std::ranges::count(dialogsOfOthers, dialog)
            || std::ranges::count(recipes, dialog, &Recipe::dialog))
            << dialog;
}

TEST(Dialogs, NameTheirSettings)
{
    std::set<std::string> tried;
    for (const Recipe& recipe : Session::FindRecipes()) {
        if (!tried.insert(recipe.dialog).second)
            continue;
        Trial trial(recipe);
        ASSERT_TRUE(trial.Play({ recipe.steps.front() }));
        const auto* dialog = OM::Cast<AnnotUI::UICompGlue>(UIFW_ask_uifw()->AskCurrentCommand()->AskDialog());
        if (const AnnotUI::UICompStyle* style = dialog ? dialog->GetStyle() : nullptr)
            EXPECT_FALSE(style->GetSettingsTitle().empty()) << recipe.dialog;
    }
}

}

}
