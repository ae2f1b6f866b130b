#pragma once

#include <vector>

#include "host/object_model/objects.h"

namespace Quor {

class UString;

// Font table of a part. Its numbers count from 1.
Tag KZFONT_ask_fte_tag_of_part(Tag part);

// The number is used.
bool KZFONT_is_font(Tag table, int number);

// 0 when the table lacks it.
int KZFONT_ask_font_number(Tag table, const UString& name);

// Empty for an unused number.
UString KZFONT_ask_font_name(Tag table, int number);

// 1 standard font, known to the screen editor by name; 10 when the number is unused, so that no answer fails.
int KZFONT_ask_font_type(Tag table, int number);

// Adds a font and gives its number.
int KZFONT_add_font(Tag table, const UString& name, int type);

// "Bold", "Italic", "Bold Italic".
std::vector<UString> KZFONT_ask_styles(Tag table, int number);

}

namespace Quor::Portico::FontList {

// 1 bold, 2 italic, 3 bold italic.
std::vector<int> GetStyles(const UString& fontName);

}

namespace Quor::Headless {

// One with only these styles; answers its number.
int AddStandardFont(Tag part, const UString& name, const std::vector<int>& styles);

}
