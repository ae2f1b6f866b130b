#pragma once

#include "host/controls/choice_field.h"

namespace Quor {

// A row of the constant table that lists what a control offers.
struct Choice {
    const char *title, *bitmap;
};

// Offers the choices of a table, whose rows may be of another type that has a title and a bitmap.
template <class Table> void SetChoices(UICOMP_enum& control, const Table& table)
{
    std::vector<UString> titles, bitmaps;
    for (const auto& choice : table) {
        titles.emplace_back(choice.title);
        bitmaps.emplace_back(choice.bitmap);
    }
    control.set_titles(titles);
    control.set_bitmaps(bitmaps);
}

// The same for the types of a dialog, as ask_types lists them.
template <class Table>
void ListTypes(UICOMP& dialog, const Table& table, std::vector<UICOMP*>& components, std::vector<UString>& names,
    std::vector<UString>& icons)
{
    for (const auto& [title, bitmap] : table) {
        components.push_back(&dialog);
        names.emplace_back(title);
        icons.emplace_back(bitmap);
    }
}

}
