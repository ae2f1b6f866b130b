#include "host/annotation/text/text_translator.h"

#include "host/part/customer_defaults.h"
#include "host/part/fonts.h"
#include "host/part/part_context.h"
#include "host/system/settings.h"

namespace Quor::Annot {

namespace {

constexpr const char* s_allowedFonts = "Drafting_AllowedFonts";
const System::SettingDefault s_default(System::SettingKind::CustomerDefault, s_allowedFonts, Font::allFonts);

}

int Font::GetFontTypeAllowed()
{
    const int type = PMAN_ask_int(s_allowedFonts);
    return type == drawingFonts || type == standardFonts ? type : allFonts;
}

bool Font::IsStandardFont(int font)
{
    return KZFONT_ask_font_type(KZFONT_ask_fte_tag_of_part(CONTEXT_ask_work_part()), font) == 1;
}

}
