#pragma once

#include <gtest/gtest.h>
#include <set>
#include <string>

#include "host/math/points_and_matrices.h"
#include "session/player.h"
#include "session/recipes.h"
#include "tests/every_dialog/random_user.h"

namespace Quor::Session {

void PrintTo(const Recipe& recipe, std::ostream* stream);

}

namespace Quor::Tests {

// Of the test of a recipe: "PMIUI_UICompPmiNote_pmi_note_4"
std::string NameOf(const ::testing::TestParamInfo<Session::Recipe>& test);

// One visit to the dialog of a recipe, in a new session that has played the recipe's scene. When the test has failed at
// its end, or crashes, it prints what was done, as a session.
class Trial {
public:
    explicit Trial(const Session::Recipe& recipe);
    ~Trial();

    // Fails the test at a line that is refused, and answers false.
    bool Play(const Session::Recipe::Lines& lines);

    // Goes on when one is refused, and answers those.
    std::set<std::string> PlayWhatIsTaken(const Session::Recipe::Lines& lines);

    // Plays the lines that a function gives.
    void Play(const Session::Player::Source& source);

    // Plays each action of the user, takes it back and plays it again, until the dialog has closed.
    void PlayWithUndo(const Session::Recipe::Lines& lines);

    // One line that may be refused. When it gives the dialog a fresh tree, its undo brings the former one back as it
    // was.
    void PlayAndUndo(const std::string& line);

    // The same, for a line that may do nothing: whether there was something to take back, and the dialog is still
    // there.
    bool TakesBack(const std::string& line);

    // The lines, then some actions of a random user, in sub-dialogs too, until the dialog has applied or closed.
    void PlayAndStray(const Session::Recipe::Lines& lines, unsigned int seed);

    // A user who knows the objects that there are now.
    RandomUser Invite(unsigned int seed) { return { *m_player, seed }; }

    // The tree that the last line "open" has made still stands: nothing was applied since.
    bool IsUnapplied() const;

    bool IsInSubDialog() const;

    // The current dialog changes an existing object.
    bool IsEditing() const;

    // What the parts hold now is what the expectations below compare with.
    void Remember();
    const std::string& GetRemembered() const { return m_parts; }

    // What the user sees of the current dialog.
    std::string Show();

    UICOMP& GetDialog() const { return m_player->GetDialog(); }
    void CloseDialogs();

    void ExpectCancelLeavesNothing();
    void ExpectUndoLeavesNothing();

private:
    using Place = Session::Recipe::Lines::const_iterator;

    // One line, with those that work in a sub-dialog which it opens; answers the next one.
    Place PlayAction(Place line, Place end);

    std::optional<Session::Player> m_player;
    std::string m_parts;
    int m_mark = 0;
    Tag m_dialog = NULL_TAG;
    bool m_isOpening = false;
};

// Where somebody works in a part: the lines that lead there.
struct Place {
    Session::Recipe::Lines lines;
    Math::Matrix4 map {};        // From the part to what the user sees
    const char* component = "";  // Which shows the part there
};

// A line of a recipe as the user of another place says it.
std::string At(const Place& place, const std::string& line);

// A description, and that of the parts, but for the tags of objects, which are others when a step is repeated.
std::string WithoutTags(const std::string& description);
std::string DescribeWithoutTags();

// What the user sees of the annotations, in no order.
std::multiset<std::string> SeeAnnotations();
std::string DescribeAnnotations();

// Fails the test with the first lines in which two descriptions of parts or dialogs differ.
void ExpectSame(const std::string& actual, const std::string& expected, const char* promise);

}
