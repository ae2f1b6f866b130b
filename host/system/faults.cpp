#include "host/system/faults.h"

#include "host/system/errors.h"
#include "host/system/message_log.h"
#include "host/system/text.h"

namespace Quor::Headless {

namespace {

constexpr int wrongIndex = 580101;

}

std::vector<std::string> AskFaults()
{
    std::vector<std::string> faults;
    for (const Error::Report& report : ERROR_ask_reports())
        faults.push_back(
            STR_format("failed check in %s, line %d: %s", report.sourceFile.c_str(), report.line, report.text.c_str()));
    for (const ShownMessage& message : MessageLog::Get().AskShown()) {
        const std::string text = message.text.utf8_str();
        if (message.code == Error::internal || message.code == wrongIndex)
            faults.push_back("internal error: " + text);
        else if (message.kind == MessageKind::note && text.find(" has no property ") != text.npos)
            faults.push_back(text);
    }
    return faults;
}

Trial::Trial() : m_messages(MessageLog::Get().AskShown().size()), m_reports(ERROR_ask_reports().size()) {}

void Trial::Forget() const
{
    MessageLog::Get().Shorten(m_messages);
    ERROR_shorten_reports(m_reports);
}

}
