/*
 * Words the hints that follow a refusal, by asking the open dialog and trying things out in it.
 * Missing steps and wanted objects are found by looking only. The search for a key plays real
 * lines and undoes them, and the search for editors replaces the open dialog, so a caller must not
 * count on that dialog afterwards.
 */
#include "session/advice.h"

#include "host/controls/choice_field.h"
#include "host/controls/selection.h"
#include "host/controls/toggles.h"
#include "host/dialog/component_tree.h"
#include "host/geometry/curve_evaluation.h"
#include "host/object_model/undo_log.h"
#include "session/dialogs.h"
#include "session/player.h"
#include "session/vocabulary.h"

namespace Quor::Session {

namespace {

// Starts with a colon, so that it can follow a place or a verb directly; a null or empty cue gives
// nothing.
std::string DescribeCue(UICOMP& control)
{
    const char* cue = control.ask_cue();
    return cue && *cue ? std::string(": ") + cue : std::string();
}

// What else a choice or toggle can be set to, as lines of a session.
void AddSettings(const UICOMP& control, std::vector<std::string>& lines)
{
    const std::string start = "set " + AskPlace(control) + ' ';
    if (const auto* toggle = OM::Cast<UICOMP_toggle>(&control))
        lines.push_back(start + (toggle->ask_value() ? "off" : "on"));
    // The entry that is set now is left out. One without a title goes by its number counted from
    // 1, so index 2 becomes "entry 3".
    if (const auto* choice = OM::Cast<UICOMP_enum>(&control))
        for (const auto& [index, title] : choice->ask_offers())
            if (index != choice->ask_value())
                lines.push_back(start + (title.empty() ? "entry " + std::to_string(index + 1) : title));
}

// A curve that the selection takes only by a point of it.
std::string DescribeSnap(const UICOMP_selection& selection, const Names& names)
{
    // Passes over objects that are no curves, and those that the selection takes whole, which
    // DescribeWanted lists itself. The first curve that fits is example enough.
    for (const auto& [object, name] : names.AskByObject()) {
        const EVC_evaluator_s curve = EVC_initialize(object);
        if (!curve.curve || !selection.ask_git()->PickMany({ object }).empty())
            continue;
        // The point at the upper parameter t1 is what the word "end" in the suggested line stands
        // for.
        const Math::Point3 end = Geometry::CurveWrapper(curve).GetPoint(curve.t1);
        if (selection.ask_git()->Pick({ .object = object, .point = end }, KZUI_snap_pick))
            return "\nIt takes points, such as\n    snap " + AskPlace(selection) + ' ' + name + " end";
    }
    return {};
}

// In the user's undo list, which an apply makes longer.
std::ptrdiff_t CountSteps()
{
    return std::ranges::count(OM::UndoLog::GetMarks(), UNDO_visible, &OM::UndoMark::visibility);
}

}

std::string DescribeMissingSteps(UICOMP& dialog, const char* heading)
{
    std::string missing;
    for (UICOMP* step : AskMissingSteps(dialog))
        missing += "\n    " + AskPlace(*step) + DescribeCue(*step);
    // Without a missing step the heading is dropped too.
    return missing.empty() ? missing : heading + missing;
}

std::string DescribeWanted(UICOMP& control, const Names& names)
{
    const std::string cue = DescribeCue(control);
    std::string text = cue.empty() ? cue : "\nIt asks" + cue;
    if (const auto* selection = OM::Cast<UICOMP_selection>(&control)) {
        // Five examples at most; once they are found, the count is tested first and the selection
        // isn't asked again.
        constexpr int most = 5;
        int count = 0;
        for (const auto& [object, name] : names.AskByObject())
            if (count < most && !selection->ask_git()->PickMany({ object }).empty())
                text += (count++ == 0 ? "\nIt takes\n    " : "\n    ") + name;
        text += DescribeSnap(*selection, names);
    }
    return text;
}

std::string DescribeKey(const std::string& barredControl, Player& player)
{
    // Collected in full before the first is played, since playing a line can change the tree and
    // the values that are read here.
    std::vector<std::string> settings;
    for (const UICOMP* component : AskTree(player.GetDialog()))
        if (component->CanTakeInput())
            AddSettings(*component, settings);
    const std::ptrdiff_t steps = CountSteps();
    for (const std::string& setting : settings) {
        Line line(setting);
        try {
            player.Play(line);
        } catch (const Refusal&) {
            continue;
        }
        // Looked up afresh after each line, since the setting may have changed the dialog; a
        // control that isn't found counts as still barred.
        const UICOMP* control = FindPlace(player.GetDialog(), barredControl);
        // A setting that also changes the number of visible undo steps does more than unlock, so
        // it isn't offered.
        const bool unlocksIt = control && control->CanTakeInput() && CountSteps() == steps;
        // Taken back even when the setting fits: the user is told of it and decides, and the next
        // try starts from the same state.
        player.GetUser().Undo();
        if (unlocksIt)
            return "\nThis unlocks it\n    " + setting;
    }
    return {};
}

std::string DescribeEditors(Tag object, ScriptedUser& user)
{
    std::string text;
    for (const std::string& dialog : FindEditors(object, user))
        text += "\n    " + dialog;
    return text.empty() ? text : "\nThese do" + text;
}

}
