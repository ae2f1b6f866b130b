#include "host/part/fonts.h"

#include <algorithm>
#include <array>

#include "host/object_model/schema.h"
#include "host/part/part_context.h"
#include "host/part/parts.h"

namespace Quor {

namespace {

enum FontType { DrawingFont = 0, StandardFont = 1, NoFont = 10 };

// Titles of the styles; their numbers start with 1.
constexpr std::array s_styles { "Bold", "Italic", "Bold Italic" };

// Only the strokes of a drawing font have none; other fonts can be bold and italic unless they say otherwise.
std::vector<int> AskUsualStyles(int fontType)
{
    return fontType == DrawingFont ? std::vector<int>() : std::vector { 1, 2, 3 };
}

struct Font {
    UString name;
    int type = DrawingFont;
    std::vector<int> styles = AskUsualStyles(type);
};

// The fonts of a part by number, which starts with 1.
class FontTable : public OM::TaggedObject {
    OM_CLASS(FontTable, OM::TaggedObject)
public:
    OM::Field<std::vector<Font>> fonts { this,
        { { "Standard", StandardFont }, { "Arial Sans", StandardFont }, { "Drawing", DrawingFont } } };
};

OM_SCHEMA(FontTable, OM::ModelClass);

const Font* FindFont(Tag table, int number)
{
    const auto* asked = OM::TagToTypedPointer<FontTable>(table);
    const bool used = asked && number > 0 && number <= static_cast<int>(asked->fonts->size());
    return used ? &asked->fonts.Get()[number - 1] : nullptr;
}

}

Tag KZFONT_ask_fte_tag_of_part(Tag part) { return OM_ask_object_tag(OM::AskRootOfPart<FontTable>(part)); }

bool KZFONT_is_font(Tag table, int number) { return FindFont(table, number) != nullptr; }

int KZFONT_ask_font_number(Tag table, const UString& name)
{
    const auto* asked = OM::TagToTypedPointer<FontTable>(table);
    if (!asked)
        return 0;
    const auto font = std::ranges::find(asked->fonts.Get(), name, &Font::name);
    return font == asked->fonts->end() ? 0 : static_cast<int>(font - asked->fonts->begin()) + 1;
}

UString KZFONT_ask_font_name(Tag table, int number)
{
    const Font* font = FindFont(table, number);
    return font ? font->name : UString();
}

int KZFONT_ask_font_type(Tag table, int number)
{
    const Font* font = FindFont(table, number);
    return font ? font->type : NoFont;
}

int KZFONT_add_font(Tag table, const UString& name, int type)
{
    auto* asked = OM::TagToTypedPointer<FontTable>(table);
    if (!asked)
        return 0;
    asked->fonts.Edit().push_back({ name, type });
    return static_cast<int>(asked->fonts->size());
}

std::vector<UString> KZFONT_ask_styles(Tag table, int number)
{
    std::vector<UString> titles;
    if (const Font* font = FindFont(table, number))
        for (const int style : font->styles)
            titles.emplace_back(s_styles[style - 1]);
    return titles;
}

}

namespace Quor::Portico::FontList {

std::vector<int> GetStyles(const UString& fontName)
{
    const Tag table = KZFONT_ask_fte_tag_of_part(CONTEXT_ask_work_part());
    const Font* font = FindFont(table, KZFONT_ask_font_number(table, fontName));
    return font ? font->styles : std::vector<int>();
}

}

namespace Quor::Headless {

int AddStandardFont(Tag part, const UString& name, const std::vector<int>& styles)
{
    auto* table = OM::TagToTypedPointer<FontTable>(KZFONT_ask_fte_tag_of_part(part));
    table->fonts.Edit().push_back({ name, StandardFont, styles });
    return static_cast<int>(table->fonts->size());
}

}
