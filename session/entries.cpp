/*
 * Lists the entries of a choice that are both visible and sensitive. Numbers stay those of the
 * whole choice: with the second of three hidden, they are 0 and 2.
 */
#include "session/entries.h"

#include "host/controls/choice_field.h"
#include "host/system/localisation.h"

namespace Quor::Session {

std::vector<Entry> AskEntries(const UICOMP_enum& choice)
{
    std::vector<Entry> entries;
    for (int i = 0; i < choice.ask_num_items(); i++)
        if (choice.ask_enum_visibility(i) && choice.ask_enum_sensitivity(i))
            entries.push_back({ i, System::L10N::WithoutPrefix(choice.ask_item_title(i)).utf8_str() });
    return entries;
}

}
