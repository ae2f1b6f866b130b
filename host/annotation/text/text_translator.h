#pragma once

namespace Quor::Annot {

// Fonts that a text may use.
struct Font {
    enum Type { drawingFonts, standardFonts, allFonts };

    // As the site allows them.
    static int GetFontTypeAllowed();

    // Whether the work part's font of this number has styles of its own.
    static bool IsStandardFont(int font);
};

}
