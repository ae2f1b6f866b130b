#pragma once

#include <map>
#include <string>

#include "host/dialog/scripted_user.h"
#include "session/script.h"

namespace Quor::Session {

// Plays the lines of a session as a user's actions. Objects have the names that the session gives them.
class Player {
public:
    // Starts in a new part.
    Player();

    // Raises a LineError when the line can't be read, or when the dialog refuses the action.
    void Play(Line line);

    // "type CONTROL TEXT" and so on, with a sentence for each.
    static std::string DescribeActions();

private:
    friend struct Actions;

    Tag FindObject(const std::string& name) const;
    template <class Control> Control& FindControl(Line& line, const char* kind) const;

    ScriptedUser m_user;
    std::map<std::string, Tag> m_objects;
};

}
