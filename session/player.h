#pragma once

#include <exception>
#include <functional>
#include <map>
#include <optional>
#include <string>

#include "host/dialog/scripted_user.h"
#include "session/line.h"
#include "session/names.h"

namespace Quor::Session {

// Plays the lines of a session as a user's actions. When an action opens a sub-dialog, the lines that follow work in
// that one until it closes.
class Player {
public:
    // Answers the next line, none at the end.
    using Source = std::function<std::optional<std::string>()>;

    // Starts in a new part. A quiet player passes over the lines that print reports.
    explicit Player(bool isQuiet = false);
    Player(const Player&) = delete;

    // Ends with a Refusal at a line that can't be read or that the dialog refuses: the last one that the source gave.
    void Play(Source source);

    // For the words

    // What is left of a line, as a line of its own.
    void Play(Line& line);

    ScriptedUser& GetUser() { return m_user; }
    Names& GetNames() { return m_names; }

    // Refuses the line without an open dialog.
    UICOMP& GetDialog() const;

    // The class of the dialog that has made an annotation, or its source, and so edits it; empty when none did.
    std::string AskEditor(Tag annotation) const;

    // Names the steps for which the dialog still waits.
    [[noreturn]] void RefuseAsIncomplete() const;

    // Unless the player is quiet.
    void Print(const char* text) const;

    Tag TakeObject(Line& line, const char* expected = "an object") const
    {
        return m_names.Find(line.TakeWord(expected));
    }

private:
    bool PlayNext();
    void NoteDialog();
    void NoteMaker(Tag dialog);
    std::string Advise(const Refusal& refusal);
    void AwaitSubDialog();
    void PlaySubDialog();

    ScriptedUser m_user;
    Names m_names;
    Source m_source;
    std::exception_ptr m_refusalInSubDialog;

    // The open dialog, and how many messages there were before it.
    Tag m_dialog = NULL_TAG;
    std::size_t m_messagesBefore = 0;

    // Classes of dialogs: those that are open and those that have made annotations, by the classes of their builders,
    // and those that edit the annotations, which are noted up to a tag.
    std::map<int, int> m_openDialogs, m_makers;
    std::map<Tag, int> m_editors;
    Tag m_endOfNoted = 1;

    bool m_isQuiet;
};

}
