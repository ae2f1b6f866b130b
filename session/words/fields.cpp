// Buttons, and controls that hold one value.

#include <limits>

#include "host/controls/buttons_and_labels.h"
#include "host/controls/choice_field.h"
#include "host/controls/multiline_text_field.h"
#include "host/controls/text_field.h"
#include "host/controls/toggles.h"
#include "session/vocabulary.h"

namespace Quor::Session {

namespace {

// Icons have no titles, so that the number of an entry does too.
bool Choose(Player&, UICOMP_enum& choice, Line& line)
{
    // The keyword is tried before the titles. The number also reaches an entry whose title occurs
    // twice.
    if (line.TakeIf("entry"))
        return choice.user_choose(line.TakeIndex("an entry", choice.ask_num_items()));
    // The whole rest of the line is the title, so it may contain spaces.
    const std::string wanted = line.TakeRest("the title of an entry");
    std::vector<std::string> offered;
    for (const auto& [index, title] : choice.ask_offers()) {
        // The title must match exactly, and the first match wins. The index comes with the offer
        // and isn't counted here.
        if (title == wanted)
            return choice.user_choose(index);
        offered.push_back(title);
    }
    // No return follows, so Refuse must not come back. It gets all the titles, for the message.
    Refuse("the title of an entry", wanted, offered);
}

const ControlWord<UICOMP_button> s_press({ "press", "BUTTON", "presses a button" },
    [](Player&, UICOMP_button& button, Line&) { return button.user_press(); });

const ControlWord<UICOMP_toggle> s_switch({ "set", "TOGGLE on | off", "switches a toggle" },
    [](Player&, UICOMP_toggle& toggle, Line& line) { return toggle.user_switch(line.TakeOnOrOff()); });

// Toggles, choices and typed fields share the word "set"; the type of the control tells the three
// apart.
const ControlWord<UICOMP_enum> s_choose({ "set", "CHOICE TITLE | entry NUMBER", "chooses an entry" }, Choose);

const ControlWord<UICOMP_typed_field> s_set(
    { "set", "FIELD VALUE", "enters a new text or number; \"\" empties the field" },
    [](Player&, UICOMP_typed_field& field, Line& line) { return field.user_replace(line.TakeRest("a text")); });

const ControlWord<UICOMP_string> s_option({ "choose", "FIELD TEXT", "takes one of the texts that a field offers" },
    [](Player&, UICOMP_string& field, Line& line) {
        // TakeChoice answers with a position in this list, and user_pick_option gets that
        // position. The list must therefore keep the order of ask_options.
        std::vector<std::string> offered;
        for (const UString& option : field.ask_options())
            offered.push_back(option.utf8_str());
        return field.user_pick_option(line.TakeChoice("an offered text", offered));
    });

const ControlWord<UICOMP_typed_field> s_type({ "type", "FIELD TEXT", "types at the cursor and enters the text" },
    [](Player&, UICOMP_typed_field& field, Line& line) {
        // The text is entered only if the field took the typing; otherwise the word fails without
        // entering anything.
        return field.user_type(line.TakeRest("a text")) && field.user_enter();
    });

// The text stays pending in the field, unlike with "type", which goes on to user_enter.
const ControlWord<UICOMP_typed_field> s_keys({ "keys", "FIELD TEXT", "types without entering" },
    [](Player&, UICOMP_typed_field& field, Line& line) { return field.user_type(line.TakeRest("a text")); });

const ControlWord<UICOMP> s_focus(
    { "focus", "CONTROL", "gives it the focus" }, [](Player& player, UICOMP& control, Line&) {
        // Asked before the focus moves, so that the answer tells how the control was found, even
        // if Focus changes it. The focus is given in either case.
        const bool takesInput = control.CanTakeInput();
        player.GetUser().Focus(&control);
        return takesInput;
    });

}

}
