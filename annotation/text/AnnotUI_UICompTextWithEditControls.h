#pragma once

#include "annotation/text/AnnotUI_UICompTextWithSymbols.h"
#include "common/mixed_in_interfaces.h"
#include "host/blocks/text/text_font_controls.h"
#include "host/controls/toggles.h"

namespace Quor::AnnotUI {

class UICompTextWithEditControls;

// Tells the block of a text that the cursor of its field has moved.
class MultilineTextCursorObserver : public IGenericObserver {
public:
    explicit MultilineTextCursorObserver(const UICompTextWithEditControls& owner) : m_owner(owner) {}

    void Notify() override;

private:
    const UICompTextWithEditControls& m_owner;
};

// The text block of notes: a text with symbols, and around it the controls that edit it, format it, and read and write
// text files.
class UICompTextWithEditControls : public Mixing<UICOMP, IWYSIWYGCursorPositionObserver>, public UI::FW::IService {
    OM_CLASS(UICompTextWithEditControls, UICOMP)
public:
    void init(OM::MethodicObject* object) override;
    void set_default_configuration() override;
    void set_data_from_customer_default(PART_units units) override;
    void dialog_post_constructor(DLG_cb_data_s* data) override;
    void set_in_use(bool inUse) override;
    const char* AskBlockName() override { return "TextWithEditControls"; }

    OM::UpdateResult update() override;
    void keyboard_focus_notify(OM::Object* object, bool gained) override;
    void PreUpdate(const std::vector<OM::Object*>& changed) override;

    // The controls show how the text is formatted at the cursor: by its position, and as the formatted editor says.
    void CursorPositionChanged(int line, int character) const;
    void ShowFormattingAtCursor() const;
    void NotifyTextFormatting(TextFormatOptions& options) override;

    // How italic and bold text is written from now on; the thickness is 0 for medium and 1 for thick.
    void SetSlantAngle(double angle);
    void SetBoldThickness(int thickness);

    // How the text looks where it doesn't say so itself.
    void SetLettering(int font, bool isBold, bool isItalic);

    UICompTextWithSymbols* GetTextWithSymbolsObject() const { return m_textblock; }

    // Parts that a dialog offers

    void SetEditTextGroupVisibility(bool visible);
    void SetFormattingGroupVisibility(bool visible);
    void SetImportExportGroupVisibility(bool visible);
    void SetSymbolCategoryVisibility(bool visible);

    // Takes the frame around the whole block away, whatever the flag says.
    void SetOuterGroupVisibility(bool);

    // A group for the settings of the dialog, which places it.
    UICOMP_group* GetSettingsGroup() const { return m_settingsGroup; }

private:
    OM_CHILD(UICompTextWithSymbols, m_textblock);
    OM_CHILD(UICOMP_group, m_settingsGroup);
    OM_MEMBER(int, m_textFontIndex);
    OM_MEMBER(bool, m_textBoldFlag);
    OM_MEMBER(bool, m_textItalicFlag);
    OM_MEMBER(double, m_slantAngleValue);
    OM_CHILD(UICOMP_group, m_textGroup);
    OM_CHILD(UICOMP_group, m_editText);
    OM_CHILD(UICOMP_button, m_clear);
    OM_CHILD(UICOMP_button, m_cut);
    OM_CHILD(UICOMP_button, m_paste);
    OM_CHILD(UICOMP_button, m_copy);
    OM_CHILD(UICOMP_button, m_deleteTextAttribute);
    OM_CHILD(UICOMP_button, m_selectNextSymbol);
    OM_CHILD(UICOMP_group, m_formattingGroup);
    OM_CHILD(UICOMP_group, m_fontGroup);
    OM_CHILD(UI::Comp::TextFontPicker, m_font);
    OM_CHILD(UICOMP_enum, m_scaleFactor);
    OM_CHILD(UICOMP_group, m_boldItalicGroup);
    OM_CHILD(UICOMP_toggle, m_bold);
    OM_CHILD(UICOMP_toggle, m_italic);
    OM_CHILD(UICOMP_toggle, m_underline);
    OM_CHILD(UICOMP_toggle, m_overline);
    OM_CHILD(UICOMP_toggle, m_superscript);
    OM_CHILD(UICompShortcutSymbolPalette, m_shortcutPalette);
    OM_CHILD(UICOMP_toggle, m_subscript);
    OM_CHILD(UICOMP_group, m_importExport);
    OM_CHILD(UICOMP_button, m_insertTextFromFile);
    OM_CHILD(UICOMP_button, m_saveAs);
    OM_MEMBER(int, m_boldThicknessValue);
    OM_MEMBER(bool, m_isInEditMode);

    // Layout

    void ConfigureGroups();
    void ConfigureButtons();
    void ConfigureFont();
    void ConfigureCharacterSizes();

    // What the controls do

    void Clear();
    void DeleteTextAttribute();
    void SelectNextSymbol();

    // The selected text, which stays selected.
    void FormatBetween(const char* token, TC_PARSE_token_type_t type);  // Which also ends it
    void FormatBold();
    void FormatItalic();
    void FormatFont();
    void FormatCharacterSize();

    void InsertShortcutSymbol();
    void InsertTextFromFile();
    void InsertFileText(const UString& text);
    void SaveTextAs();

    // Whether a symbol of this font needs tokens that say so, to stand at the cursor.
    bool NeedsFontTokens(int font) const;

    // What the controls show

    // The font that a token names, else the one of the whole text.
    int ReadFont(const UString& token) const;

    // The font that the picker shows, which the part gets when it lacks it.
    int AskShownFont() const;

    void ShowFont(int font) const;
    void ShowCharacterSize(double size) const;
    void UpdateFontOnShortcutPalette() const;

    std::vector<double> m_characterSizes;  // As the menu lists them
    MultilineTextCursorObserver m_cursorObserver { *this };
};

}
