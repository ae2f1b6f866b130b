#include "host/blocks/text/text_cursor_positions.h"

#include <algorithm>

#include "host/system/ustring.h"

namespace Quor::AnnotUI {

void MultilineTextCursorUtils::ComputeLinePosAndCharPos(
    const TEXT_lines_s& lines, int position, int* line, int* character)
{
    *line = *character = 0;
    int start = 0;
    for (int i = 0; i < std::ssize(lines); i++) {
        const int length = lines[i].length();
        *line = i;
        *character = std::clamp(position - start, 0, length);
        if (position <= start + length)
            return;
        start += length + 1;
    }
}

int MultilineTextCursorUtils::ComputePosition(const TEXT_lines_s& lines, int line, int character)
{
    int position = 0;
    for (int i = 0; i < std::ssize(lines); i++) {
        const int length = lines[i].length();
        if (i == line)
            return position + std::clamp(character, 0, length);
        position += length + 1;
    }
    return std::max(position - 1, 0);
}

}
