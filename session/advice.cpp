#include "session/advice.h"

#include <algorithm>

#include "host/controls/choice_field.h"
#include "host/controls/selection.h"
#include "host/controls/toggles.h"
#include "host/dialog/component_tree.h"
#include "host/system/message_log.h"
#include "session/entries.h"
#include "session/player.h"
#include "session/vocabulary.h"

namespace Quor::Session {

namespace {

std::string DescribeCue(UICOMP& control)
{
    const char* cue = control.ask_cue();
    return cue && *cue ? std::string(": ") + cue : std::string();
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
            missing += "\n    " + PathOf(*child) + DescribeCue(*child);
    }
}

// What else a choice or toggle can be set to, as lines of a session.
void AddSettings(const UICOMP& control, std::vector<std::string>& lines)
{
    const std::string start = "set " + PathOf(control) + ' ';
    if (const auto* toggle = OM::Cast<UICOMP_toggle>(&control))
        lines.push_back(start + (toggle->ask_value() ? "off" : "on"));
    if (const auto* choice = OM::Cast<UICOMP_enum>(&control))
        for (const Entry& entry : AskEntries(*choice))
            if (entry.number != choice->ask_value())
                lines.push_back(
                    start + (entry.title.empty() ? "entry " + std::to_string(entry.number + 1) : entry.title));
}

}

std::string DescribeMissingSteps(UICOMP& dialog, const char* heading)
{
    std::string missing;
    AddMissingSteps(dialog, missing);
    return missing.empty() ? missing : heading + missing;
}

std::string DescribeMessages(std::size_t firstOfDialog, std::size_t firstOfAction)
{
    std::string text;
    const std::vector<ShownMessage>& shown = MessageLog::Get().AskShown();
    for (std::size_t i = std::min(firstOfDialog, firstOfAction); i < shown.size(); i++) {
        const bool isComplaint = shown[i].kind == MessageKind::alert || shown[i].kind == MessageKind::error;
        const std::string line = std::string("\nThe dialog says: ") + shown[i].text.utf8_str();
        if ((i >= firstOfAction || (isComplaint && !shown[i].cleared)) && text.find(line) == text.npos)
            text += line;
    }
    return text;
}

std::string DescribeWanted(UICOMP& control, const Names& names)
{
    const std::string cue = DescribeCue(control);
    std::string text = cue.empty() ? cue : "\nIt asks" + cue;
    if (const auto* selection = OM::Cast<UICOMP_selection>(&control)) {
        constexpr int most = 5;
        int count = 0;
        for (const auto& [object, name] : names.AskByObject())
            if (count < most && !selection->ask_git()->PickMany({ object }).empty())
                text += (count++ == 0 ? "\nIt takes\n    " : "\n    ") + name;
    }
    return text;
}

std::string DescribeKey(const std::string& barredControl, Player& player)
{
    std::vector<std::string> settings;
    for (const UICOMP* component : AskTree(player.GetDialog()))
        if (component->CanTakeInput())
            AddSettings(*component, settings);
    for (const std::string& setting : settings) {
        Line line(setting);
        try {
            player.Play(line);
        } catch (const Refusal&) {
            continue;
        }
        const UICOMP* control = FindPlace(player.GetDialog(), barredControl);
        const bool takesInput = control && control->CanTakeInput();
        player.GetUser().Undo();
        if (takesInput)
            return "\nThis unlocks it\n    " + setting;
    }
    return {};
}

}
