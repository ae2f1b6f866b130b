#pragma once

#include <functional>
#include <string>
#include <vector>

#include "session/player.h"

// The words with which the lines of a session begin. Each is a static in a file of session/words/ and makes itself
// known; it takes what it needs from its line, and raises a Refusal when it can't do its work.

namespace Quor::Session {

// As the help shows it: { "line", "NAME X Y Z  X Y Z", "makes a line" }.
struct Usage {
    const char* word;
    const char* arguments;
    const char* meaning;
};

class Word {
public:
    enum Kind { scene, change, dialog, control, report };
    using Function = std::function<void(Player& player, Line& line)>;

    Word(Kind kind, const Usage& usage, Function play);
    Word(const Word&) = delete;

    // Refuses a word that nobody knows. One that is a change, and something else too, is the change when the name of an
    // object follows: "delete" and "move".
    static const Word& Find(const std::string& word, bool isOnObject);

    // All of them, kind by kind, with a sentence for each.
    static std::string DescribeAll();

    Kind GetKind() const { return m_kind; }
    const Usage& GetUsage() const { return m_usage; }
    void Play(Player& player, Line& line) const { m_play(player, line); }

private:
    Kind m_kind;
    Usage m_usage;
    Function m_play;
};

// Makes an object while no dialog is open. The word is followed by the name that the object gets.
class ObjectWord : Word {
public:
    ObjectWord(const Usage& usage, Tag (*make)(Player& player, Line& line));
};

// Whether each name in the path of a control is that of a member of some class.
bool HasOnlyKnownMembers(const std::string& path);

// What a user does to a control; the word is followed by its path. Several classes of controls may share a word, and
// the most special one plays it.
class ControlWordBase : Word {
protected:
    using Action = std::function<bool(Player&, UICOMP&, Line&)>;
    ControlWordBase(const Usage& usage, const int& classId, Action act);

private:
    static void PlayOnControl(const std::string& word, Player& player, Line& line);
    static const ControlWordBase* FindFor(const std::string& word, const UICOMP* control);

    // What a user does to such a control, as lines of a session; nothing for a block of controls.
    static std::vector<std::string> AskActionsOn(const UICOMP& control);

    const int& m_classId;
    Action m_act;
};

// The function answers whether the dialog has taken the action.
template <class Control> class ControlWord : ControlWordBase {
public:
    ControlWord(const Usage& usage, bool (*act)(Player& player, Control& control, Line& line))
        : ControlWordBase(usage, Control::ThisClassId,
            [=](Player& player, UICOMP& acted, Line& line) { return act(player, static_cast<Control&>(acted), line); })
    {}
};

}
