#include "host/dialog/diagnostics.h"

#include <algorithm>

#include "host/dialog/component_tree.h"
#include "host/system/message_log.h"
#include "host/system/settings.h"

namespace Quor {

namespace {

using System::SettingKind;

constexpr const char *stylerRunning = "Styler_Running", *customerVersion = "Styler_CustomerVersion";
const System::SettingDefault s_stylerRunning(SettingKind::Preference, stylerRunning, false);
const System::SettingDefault s_customerVersion(SettingKind::Preference, customerVersion, true);

}

bool STYLER_in_styler() { return System::Settings::GetLogical(SettingKind::Preference, stylerRunning); }
bool STYLER_is_customer_version() { return System::Settings::GetLogical(SettingKind::Preference, customerVersion); }

}

namespace Quor::DiagnosticUI {

namespace {

template <class Test> void Remove(const Test& concerns)
{
    MessageLog::Get().TakeOffDisplay([&](const ShownMessage& shown) {
        return (shown.kind == MessageKind::warning || shown.kind == MessageKind::error) && concerns(shown);
    });
}

template <class Range, class Element> bool Contains(const Range& range, const Element& element)
{
    return std::find(range.begin(), range.end(), element) != range.end();
}

}

void RemoveDiagnosticsForComponent(const UICOMP* component)
{
    Remove([=](const ShownMessage& shown) { return shown.component == component; });
}

void RemoveDiagnosticsFromDisplay(const UICOMP* component, const std::vector<UString>& texts)
{
    Remove([&](const ShownMessage& shown) {
        return (!shown.component || shown.component == component) && Contains(texts, shown.text);
    });
}

void ClearDiagnosticsDisplayImmediately(UICOMP* dialog)
{
    const std::vector<UICOMP*> tree = AskTree(*dialog);
    Remove([&](const ShownMessage& shown) { return !shown.component || Contains(tree, shown.component); });
}

}
