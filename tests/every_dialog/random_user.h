#pragma once

#include <functional>
#include <optional>
#include <random>
#include <string>
#include <vector>

#include "session/player.h"

namespace Quor::Tests {

// What a user changes in a dialog, and the line that changes it back.
struct Change {
    std::string there, back;
};

// A line that acts on a control, but for the control's path.
struct Action {
    const char* word;
    std::vector<std::string> arguments {};

    // Likewise, with the word first: brings back what was. Empty when no line does.
    std::vector<std::string> back {};
};

// Thinks of things to do with the current dialog and the objects that the parts hold when he comes. He says them as
// lines of a session, so that whatever he finds can be played again.
class RandomUser {
public:
    RandomUser(Session::Player& player, unsigned int seed);

    // One action, which the dialog may refuse.
    std::string ChooseAction();

    // None when he thinks of something that can't be changed back, unless by an undo.
    std::optional<Change> ChooseChange(bool byUndo = false);

    int Number(std::size_t count) { return count ? static_cast<int>(m_random() % count) : 0; }
    template <class Range> auto OneOf(const Range& range) { return range[Number(std::size(range))]; }

    // As words of a line
    std::string Position(std::size_t count) { return std::to_string(Number(count) + 1); }
    std::string Point();
    std::string Object() { return NameOf(OneOf(m_objects)); }

    // The label of an item; he looks into the menu first. The number of one that isn't there when it is empty.
    std::string ItemOf(UICOMP& row) { return ItemOf(m_player.GetUser().OpenRowMenu(row)); }
    std::string NameOf(Tag object) const { return m_player.GetNames().AskName(object); }

private:
    UICOMP& ChooseControl();
    Action ChooseUse(UICOMP& control);
    std::string Use(UICOMP& control);
    std::string ChooseFromMenu();
    std::string ItemOf(const std::vector<DYN_POP_item_s*>& menu);
    std::string UseHandle();
    std::string UseInputBox();
    std::string PressAKey();

    Session::Player& m_player;
    std::mt19937 m_random;
    std::vector<Tag> m_objects;
};

// What the random user does to a class of controls: a static in any file of this folder. Of those that fit a control,
// he takes one.
class MoveBase {
public:
    static const std::vector<const MoveBase*>& AskAll() { return All(); }

    bool Fits(const UICOMP& control) const { return control.IsOfClass(m_classId); }
    Action Choose(RandomUser& user, UICOMP& control) const { return m_choose(user, control); }

protected:
    MoveBase(const int& classId, std::function<Action(RandomUser&, UICOMP&)> choose)
        : m_classId(classId), m_choose(std::move(choose))
    {
        All().push_back(this);
    }

private:
    static std::vector<const MoveBase*>& All();

    const int& m_classId;
    std::function<Action(RandomUser&, UICOMP&)> m_choose;
};

template <class Control> class Move : MoveBase {
public:
    explicit Move(Action (*choose)(RandomUser& user, Control& control))
        : MoveBase(Control::ThisClassId,
            [=](RandomUser& user, UICOMP& control) { return choose(user, static_cast<Control&>(control)); })
    {}
};

}
