/*
 * Converts between a marked string and plain text with a start and an end, both counted in
 * characters.
 */
#include "tests/text/marked_text.h"

namespace Quor::Tests {

MarkedText::MarkedText(const UString& marked)
{
    std::u32string characters = marked.characters();
    start = static_cast<int>(std::min(characters.find_first_of(U"[|"), characters.size()));
    const bool isSelection = marked.find("[", 0) != UString::npos;
    // Erased before the end is sought, so "A[BC]D" gives 1 and 3. Without a mark the cursor stands
    // at the end.
    characters.erase(start, 1);
    end = isSelection ? static_cast<int>(characters.find(U']')) : start;
    if (isSelection)
        characters.erase(end, 1);
    text = UString(characters);
}

std::string MarkedText::Write() const
{
    std::u32string characters = text.characters();
    if (start == end)
        return UString(characters.insert(start, 1, U'|')).utf8_str();
    // Goes in first, as the opening bracket would shift end.
    characters.insert(end, 1, U']');
    return UString(characters.insert(start, 1, U'[')).utf8_str();
}

}
