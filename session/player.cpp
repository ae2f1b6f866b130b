#include "session/player.h"

#include "host/dialog/command.h"
#include "host/dialog/framework.h"
#include "host/display/views.h"
#include "host/part/parts.h"
#include "host/system/message_log.h"
#include "session/vocabulary.h"

namespace Quor::Session {

namespace {

// What the dialog has told the user often says best what would do.
std::string DescribeMessagesFrom(std::size_t first)
{
    std::string text;
    const std::vector<ShownMessage>& shown = MessageLog::Get().AskShown();
    for (std::size_t i = first; i < shown.size(); i++)
        text += std::string("\nThe dialog says: ") + shown[i].text.utf8_str();
    return text;
}

// The lowest components that hold their owners back.
void AddMissingSteps(UICOMP& owner, std::string& missing)
{
    for (UICOMP* child : owner.ask_children()) {
        if (!child->IsActive() || owner.step_status(child) != UIFW_STEP_required)
            continue;
        const std::size_t length = missing.size();
        AddMissingSteps(*child, missing);
        if (missing.size() == length)
            missing += "\n    " + PathOf(*child);
    }
}

}

Player::Player(bool isQuiet) : m_isQuiet(isQuiet)
{
    m_names.Give("part", Headless::CreatePart("part"));
    m_names.Give("top", Headless::CreateView());
    AwaitSubDialog();
}

void Player::Play(Source source)
{
    m_source = std::move(source);
    while (PlayNext()) {}
}

bool Player::PlayNext()
{
    const std::optional<std::string> text = m_source();
    if (!text)
        return false;
    const std::size_t messages = MessageLog::Get().AskShown().size();
    try {
        if (Line line(*text); line.HasMore())
            Play(line);
    } catch (const Refusal& refusal) {
        if (!m_refusalInSubDialog)
            throw Refusal(refusal.what() + DescribeMessagesFrom(messages));
    }
    if (m_refusalInSubDialog)
        std::rethrow_exception(std::exchange(m_refusalInSubDialog, nullptr));
    return true;
}

void Player::Play(Line& line)
{
    const std::string action = line.TakeWord("an action");
    const Word& word = Word::Find(action);
    if (word.GetKind() == Word::report && m_isQuiet)
        return;
    Expect(word.GetKind() != Word::scene || !m_user.AskDialog(), "okay or cancel first: a dialog is open");
    word.Play(*this, line);
    line.End();
}

UICOMP& Player::GetDialog() const
{
    Expect(m_user.AskDialog(), "an open dialog");
    return *m_user.AskDialog();
}

std::string Player::DescribeMissingSteps() const
{
    std::string missing;
    AddMissingSteps(GetDialog(), missing);
    return missing.empty() ? missing : "\nThe dialog waits for" + missing;
}

void Player::RefuseAsIncomplete() const
{
    std::string missing;
    AddMissingSteps(GetDialog(), missing);
    throw Refusal(missing.empty() ? "input with which the dialog can be applied" : "input first for" + missing);
}

void Player::AwaitSubDialog()
{
    MessageLog::Get().Queue([this](ScriptedUser&) { PlaySubDialog(); });
}

// A refusal must not reach the action that has opened the sub-dialog, which would show it as its own error.
void Player::PlaySubDialog()
{
    AwaitSubDialog();
    const UIFW_command* subDialog = UIFW_ask_uifw()->AskCurrentCommand();
    try {
        while (UIFW_ask_uifw()->AskCurrentCommand() == subDialog && PlayNext()) {}
    } catch (const Refusal&) {
        m_refusalInSubDialog = std::current_exception();
    }
}

}
