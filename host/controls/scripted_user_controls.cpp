/*
 * Plays the part of the user on the controls of a dialog. Each action names its step, finds the
 * control by its path and calls the control's own user method through Use, which hands the call to
 * Try for the outcome.
 */
#include <algorithm>

#include "host/controls/buttons_and_labels.h"
#include "host/controls/choice_field.h"
#include "host/controls/component_list.h"
#include "host/controls/selection.h"
#include "host/controls/text_field.h"
#include "host/controls/toggles.h"
#include "host/dialog/scripted_user.h"
#include "host/system/text.h"

namespace Quor {

// Parameters and Arguments are deduced apart, so an argument may convert on the call, as an
// iterator difference does to an entry number.
template <class T, class... Parameters, class... Arguments>
Outcome ScriptedUser::Use(
    const std::string& step, const ControlPath& path, bool (T::*act)(Parameters...), const Arguments&... arguments)
{
    T& control = Control<T>(path);
    // A barred control is still acted on; the words only go into the step's name, as in "Press OK,
    // which is hidden,". Hidden is tested first and hides that it is locked too.
    const char* bar = !control.IsActive() ? ", which is hidden," : !control.CanTakeInput() ? ", which is locked," : "";
    return Try(step + ' ' + path.names + bar, path.caller, [&] { return (control.*act)(arguments...); });
}

Outcome ScriptedUser::Press(const ControlPath& button) { return Use("Press", button, &UICOMP_button::user_press); }

Outcome ScriptedUser::Switch(const ControlPath& toggle, bool on)
{
    return Use("Switch", toggle, &UICOMP_toggle::user_switch, on);
}

Outcome ScriptedUser::Choose(const ControlPath& choice, int entry)
{
    const std::string step = STR_format("Choose %d in", entry);
    // The same path may name a text field with options or a choice; Find tells which, and what
    // isn't a text field is taken for a choice.
    if (Find<UICOMP_string>(choice.names.c_str()))
        return Use(step, choice, &UICOMP_string::user_pick_option, entry);
    return Use(step, choice, &UICOMP_enum::user_choose, entry);
}

Outcome ScriptedUser::Choose(const ControlPath& choice, const char* title)
{
    const std::string step = STR_format("Choose \"%s\" in", title);
    if (const auto* field = Find<UICOMP_string>(choice.names.c_str())) {
        // An unknown title gives the end, so with three options entry 3, one past the last, is
        // passed on.
        const auto option = std::ranges::find(field->ask_options(), title);
        return Use(step, choice, &UICOMP_string::user_pick_option, option - field->ask_options().begin());
    }
    // Stays -1 when no offer has the title. The offer's own index counts, not its position, and of
    // equal titles the last wins.
    int entry = -1;
    for (const auto& offer : Control<UICOMP_enum>(choice).ask_offers())
        if (offer.title == title)
            entry = offer.index;
    return Use(step, choice, &UICOMP_enum::user_choose, entry);
}

Outcome ScriptedUser::Enter(const ControlPath& field, const UString& text)
{
    return Use("Enter", field, &UICOMP_typed_field::user_replace, text);
}

Outcome ScriptedUser::Type(const ControlPath& field, const UString& keys)
{
    return Use("Type", field, &UICOMP_typed_field::user_type, keys);
}

Outcome ScriptedUser::Pick(const ControlPath& selection, Tag object) { return Pick(selection, { .object = object }); }

Outcome ScriptedUser::Pick(const ControlPath& selection, const SEL_selected_object_s& pick)
{
    return Pick(selection, pick, KZUI_pick);
}

Outcome ScriptedUser::Pick(
    const ControlPath& selection, const SEL_selected_object_s& pick, KZUI_SELECTION_GESTURE gesture)
{
    return Use("Pick", selection, &UICOMP_selection::user_pick, pick, gesture);
}

Outcome ScriptedUser::Deselect(const ControlPath& selection, Tag object)
{
    return Use("Deselect", selection, &UICOMP_selection::user_deselect, object);
}

Outcome ScriptedUser::Select(const ControlPath& list, int row)
{
    return Use("Select", list, &UICOMP_list::user_select, row);
}

Outcome ScriptedUser::Add(const ControlPath& list) { return Use("Add", list, &UICOMP_list::user_add); }

Outcome ScriptedUser::Delete(const ControlPath& list) { return Use("Delete", list, &UICOMP_list::user_delete); }

}
