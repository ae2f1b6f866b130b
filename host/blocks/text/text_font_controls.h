#pragma once

#include "host/controls/entry_field.h"
#include "host/controls/group.h"

namespace Quor::AnnotUI {

// Symbols that one press inserts into the text.
class UICompShortcutSymbolPalette : public UICOMP {
    OM_CLASS(UICompShortcutSymbolPalette, UICOMP)
public:
    // A character with its font face, or the identifier of a bitmap.
    struct Symbol {
        UString character {}, fontFace {}, bitmap {};
    };

    // The one that was pressed last.
    const Symbol& GetChosenSymbol() const { return m_symbol; }

    UString GetDisplayFont() const { return m_displayFont; }
    void SetDisplayFont(const UString& font) { m_displayFont = font; }

    // What the dialog with more symbols shows, none while it is closed.
    UICOMP* GetMoreSymbols() const { return m_moreSymbols; }
    void CloseMoreSymbolsDialog() { m_moreSymbols = nullptr; }

    bool UserPickSymbol(const Symbol& symbol);
    bool UserOpenMoreSymbols();

private:
    OM_MEMBER(Symbol, m_symbol);
    OM_MEMBER(UString, m_displayFont);
    OM_CHILD(UICOMP_group, m_moreSymbols);
};

}

namespace Quor::UI::Comp {

// Choice of a font, by name.
class TextFontPicker : public UICOMP_widget {
    OM_CLASS(TextFontPicker, UICOMP_widget)
public:
    const UString& GetFont() const { return m_font; }
    void SetFont(const UString& font) { SetByCode(font); }

    // Which fonts are listed: 0 those of drawings, 1 standard fonts, 2 both.
    int GetFontListType() const { return m_listType; }
    void SetFontListType(int type) { m_listType = type; }

    // What only a screen would show.
    void SetLabelVisibility(bool /*font*/, bool /*style*/, bool /*styleChooser*/) {}
    void SetUpdateAlways(bool) {}

    bool UserPickFont(const UString& font) { return TakeEntry(font); }

protected:
    Property::Value ask_bound_value() const override { return GetFont(); }
    void show_bound_value(const Property::Value& value) override { m_font = value.GetString(); }

private:
    OM_MEMBER(UString, m_font);
    OM_MEMBER(int, m_listType) = 2;
};

}
