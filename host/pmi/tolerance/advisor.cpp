/*
 * Keeps the validation rules of the session and runs them over one annotation at a time.
 * AddAdvisorRule appends to the shared list; Validate asks the rules in that order and turns each
 * non-empty answer into one failure with the rule's severity. The failures stay in the validation
 * part until its next run.
 */
#include "host/pmi/tolerance/advisor.h"

#include "host/system/reset.h"
#include "host/system/settings.h"

namespace Quor::PMI::Advisor {

using System::SettingKind;

namespace {

const System::SettingDefault s_defaults[] {
    { SettingKind::Preference, "IsValidationEnabled", false },
    { SettingKind::Preference, "IsValidationEnforced", false },
};

struct Rule {
    Severity severity;
    std::function<std::vector<UString>(Tag)> check;
};

System::SessionState<std::vector<Rule>> s_rules;

class Failure : public IValidationFailureData {
public:
    Failure(Severity severity, std::vector<UString> messages) : m_severity(severity), m_messages(std::move(messages)) {}

    Severity GetSeverity() const override { return m_severity; }
    std::vector<UString> GetMessages() const override { return m_messages; }

private:
    Severity m_severity;
    std::vector<UString> m_messages;
};

}

void ValidationPart::Validate(Tag annotation)
{
    // Comes before the early return, so that annotation 0 or a disabled validation also leaves no
    // failures of an earlier run.
    m_failures.clear();
    if (!annotation || !ValidationUtils::IsValidationEnabled())
        return;
    for (const Rule& rule : *s_rules)
        if (std::vector<UString> messages = rule.check(annotation); !messages.empty())
            m_failures.push_back(std::make_shared<Failure>(rule.severity, std::move(messages)));
}

// The function's own name is the name of the setting, so it has to match the entry in s_defaults.
bool ValidationUtils::IsValidationEnabled() { return System::Settings::GetLogical(SettingKind::Preference, __func__); }
bool ValidationUtils::IsValidationEnforced() { return System::Settings::GetLogical(SettingKind::Preference, __func__); }

}

namespace Quor::Headless {

void AddAdvisorRule(PMI::Advisor::Severity severity, std::function<std::vector<UString>(Tag)> check)
{
    PMI::Advisor::s_rules->push_back({ severity, std::move(check) });
}

}
