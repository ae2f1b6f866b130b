/*
 * Picks the lines that a text of a custom symbol shows, by its kind.
 */
#include "host/annotation/symbol/symbol_note.h"

#include "host/system/numbers.h"

namespace Quor {

TEXT_lines_s ANN_SYMBOL_option_text_s::GetShownText() const
{
    switch (kind) {
    case partiallyControlled: return { ownText };
    case controlled:
        // A choice outside the list gives one empty line.
        return { currentChoice >= 0 && currentChoice < std::ssize(texts) ? texts[currentChoice] : UString() };
    case integer: return { UString(STR_format("%d", integerNumber.value)) };
    case real: return { STR_write_number(realNumber.value) };
    default: return texts;
    }
}

}
