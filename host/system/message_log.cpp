#include "host/system/message_log.h"

#include <algorithm>

#include "host/system/reset.h"

namespace Quor {

MessageLog& MessageLog::Get()
{
    static System::SessionState<MessageLog> log;
    return *log;
}

int MessageLog::Show(ShownMessage message)
{
    const bool question = message.kind == MessageKind::question;
    if (const auto off = m_switchedOff.find(message.key); off != m_switchedOff.end())
        return question ? off->second : message.answer;

    if (question)
        message.answer = Take<UIFW_RESULT_t>().value_or(UIFW_RESULT_cancel);
    m_shown.push_back(std::move(message));
    return m_shown.back().answer;
}

std::string MessageLog::Describe(std::size_t firstOfAction, std::size_t firstOfDialog) const
{
    std::string text;
    for (std::size_t i = std::min(firstOfDialog, firstOfAction); i < m_shown.size(); i++) {
        const std::string line = std::string("\nThe dialog says: ") + m_shown[i].text.utf8_str();
        if ((i >= firstOfAction || m_shown[i].Stands()) && text.find(line) == text.npos)
            text += line;
    }
    return text;
}

void MessageLog::TakeOffDisplay(const std::function<bool(const ShownMessage&)>& which)
{
    for (ShownMessage& message : m_shown)
        message.cleared = message.cleared || which(message);
}

void MessageLog::SwitchOff(const std::string& key)
{
    const auto last =
        std::find_if(m_shown.rbegin(), m_shown.rend(), [&](const auto& shown) { return shown.key == key; });
    m_switchedOff[key] = last != m_shown.rend() ? last->answer : UIFW_RESULT_cancel;
}

void MessageLog::Clear()
{
    m_shown.clear();
    m_answers.clear();
}

}
