#pragma once

#include "host/annotation/text/text_markup.h"
#include "host/system/text.h"

namespace Quor::Annot {

// Fonts that a text may use.
struct Font {
    enum Type { drawingFonts, standardFonts, allFonts };

    // As the site allows them.
    static int GetFontTypeAllowed();

    // Whether the work part's font of this number has styles of its own.
    static bool IsStandardFont(int font);
};

// Turns annotation text into what a browser can show.
struct TextTranslator {
    // Whether the text is legal and holds no frame.
    static bool CanTranslate(TEXT_lines_s lines);

    // A paragraph for each line, in the font of this number. Tokens stand in elements with their text; references also
    // have a class and a name.
    static UString ConvertToHtml(const TEXT_lines_s& lines, int font);

    // Class of the element for a reference; empty for other tokens.
    static const char* GetElementClass(ReferenceKind kind);

    // The lines as a list of strings.
    static UString ConvertToJson(const TEXT_lines_s& lines);
};

}
