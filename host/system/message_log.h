#pragma once

#include <any>
#include <concepts>
#include <deque>
#include <functional>
#include <optional>
#include <string>
#include <typeindex>
#include <unordered_map>
#include <vector>

#include "host/system/text_map.h"
#include "host/system/ustring.h"

namespace Quor {

class ScriptedUser;
class UICOMP;

// Answer of questions and modal dialogs.
enum UIFW_RESULT_t : int {
    UIFW_RESULT_okay = -2,    // OK, or the first button
    UIFW_RESULT_cancel = -3,  // Cancel, or any other button
};

enum class MessageKind {
    error,
    warning,
    alert,
    information,
    message,
    question,
    status,
    note,
};

// One message as the user would have seen it.
struct ShownMessage {
    MessageKind kind = MessageKind::message;
    int code = 0;  // 0 without one
    UString title {}, text {};
    std::string key {};  // Of a message that the user can switch off
    int boxType = 0;     // Of such a message, as given
    std::vector<UString> buttons {};
    bool flag = false;
    UICOMP* component = nullptr;  // Compare only, it may be gone
    int answer = UIFW_RESULT_okay;
    bool cleared = false;  // No longer on the display

    // Whether the user can still read it after its action. The line of status changes with each step.
    bool Stands() const { return !cleared && kind != MessageKind::status; }
};

// What the user would have seen, and what the user will answer. Nothing that shows a message or runs a modal tool ever
// waits.
class MessageLog {
public:
    static MessageLog& Get();

    // Records it and answers a question: the next queued UIFW_RESULT_t, else UIFW_RESULT_cancel. Any other message
    // keeps its answer.
    int Show(ShownMessage message);

    const std::vector<ShownMessage>& AskShown() const { return m_shown; }

    // One line for each message of an action, and for each earlier one of its dialog that still stands.
    std::string Describe(std::size_t firstOfAction, std::size_t firstOfDialog) const;

    // Marks the messages that have left the display; they stay in the log.
    void TakeOffDisplay(const std::function<bool(const ShownMessage&)>& which);

    // Messages of this key are no longer shown and answer as they did last.
    void SwitchOff(const std::string& key);

    // Forgets messages and queued answers.
    void Clear();

    // Only the first ones stay.
    void Shorten(std::size_t count) { m_shown.resize(count); }

    // Answers wait in one queue for each type; nothing queued means cancelled. The types: UIFW_RESULT_t for questions,
    // std::function<void(ScriptedUser&)> for modal dialogs, and the record with the ending Answer that is declared
    // beside each other modal tool: FileBoxAnswer, NoteEditorAnswer, and in AnnotUI OriginToolAnswer, ExpressionAnswer,
    // AttributeAnswer, SheetZoneAnswer.
    template <class T> void Queue(T answer)
    {
        if constexpr (std::invocable<T&, ScriptedUser&>)
            AnswersOf<std::function<void(ScriptedUser&)>>().emplace_back(
                std::function<void(ScriptedUser&)>(std::move(answer)));
        else
            AnswersOf<T>().emplace_back(std::move(answer));
    }

    template <class T> std::optional<T> Take()
    {
        auto& waiting = AnswersOf<T>();
        if (waiting.empty())
            return std::nullopt;
        std::optional<T> answer = std::any_cast<T>(std::move(waiting.front()));
        waiting.pop_front();
        return answer;
    }

private:
    template <class T> std::deque<std::any>& AnswersOf() { return m_answers[typeid(T)]; }

    std::vector<ShownMessage> m_shown;
    std::unordered_map<std::type_index, std::deque<std::any>> m_answers;
    System::TextMap<int> m_switchedOff;  // Last answer by key
};

}
