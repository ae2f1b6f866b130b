#pragma once

#include "host/system/text.h"

namespace Quor::AnnotUI {

// Positions count the characters of the lines and one for each break between them; what lies outside counts as the
// nearest end.
struct MultilineTextCursorUtils {
    static void ComputeLinePosAndCharPos(const TEXT_lines_s& lines, int position, int* line, int* character);
    static int ComputePosition(const TEXT_lines_s& lines, int line, int character);
};

}
