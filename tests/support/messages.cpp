/*
 * Reads the host's log of shown messages, either taking them all or looking at the newest.
 */
#include "tests/support/messages.h"

namespace Quor::Tests {

std::vector<UString> TakeMessages()
{
    std::vector<UString> texts;
    for (const ShownMessage& message : MessageLog::Get().AskShown())
        texts.push_back(message.text);
    // The texts have been copied by now. LastMessage, by contrast, leaves the log as it was.
    MessageLog::Get().Clear();
    return texts;
}

std::string LastMessage()
{
    const std::vector<ShownMessage>& shown = MessageLog::Get().AskShown();
    return shown.empty() ? "" : shown.back().text.utf8_str();
}

}
