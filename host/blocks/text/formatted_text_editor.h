#pragma once

#include "host/annotation/text/text_markup.h"
#include "host/controls/multiline_text_field.h"
#include "host/dialog/observers.h"

namespace Quor::AnnotUI {

// Formatting at the cursor, or lettering of the annotation.
struct TextFormatOptions {
    UString font {};  // Empty: not reported
    int style = 0;    // 0 regular, 1 bold, 2 italic, 3 bold italic
    bool overline = false, underline = false, superscript = false, subscript = false;
    double characterSize = 0, angle = 0;  // Pixels; degrees
    int justification = 0;                // 0 to 2
    bool vertical = false;
};

// An element of the shown text that stands for a token.
struct WYSIWYGHtmlElementData {
    UString className {};              // By kind of reference, empty for anything else
    UString dataName {}, dataText {};  // Of what it refers to; the token
    int position = 0;
};

struct WYSIWYGMenuAction {
    UString label;
    std::function<void()> execute;
};

struct WYSIWYGContextMenu {
    UString title {};
    std::vector<WYSIWYGMenuAction> actions {};
    std::vector<WYSIWYGContextMenu> subMenus {};
};

struct WYSIWYGBalloonToolTip {
    UString title {}, text {}, icon {};
};

// Turns annotation text into what the formatted editor shows.
class IWYSIWYGHtmlGenerator {
public:
    virtual ~IWYSIWYGHtmlGenerator() = default;
    virtual UString GetBodyInnerHtml(const TEXT_lines_s& lines) = 0;
    virtual UString GetJsonFromApplicationText(const TEXT_lines_s& lines) = 0;
};

class IWYSIWYGContextMenuSource {
public:
    virtual ~IWYSIWYGContextMenuSource() = default;
    virtual void GetContextMenu(const WYSIWYGHtmlElementData& element, WYSIWYGContextMenu& menu) = 0;
};

class IWYSIWYGBalloonToolTipSource {
public:
    virtual ~IWYSIWYGBalloonToolTipSource() = default;
    virtual void GetTooltip(const WYSIWYGHtmlElementData& element, WYSIWYGBalloonToolTip& tooltip) = 0;
};

class IWYSIWYGAcceleratorObserver {
public:
    virtual ~IWYSIWYGAcceleratorObserver() = default;
    virtual void OnAccelerator(const UString& name, int kind) = 0;
};

// Hears how the text at the cursor is formatted.
class IWYSIWYGCursorPositionObserver {
public:
    virtual ~IWYSIWYGCursorPositionObserver() = default;
    virtual void NotifyTextFormatting(TextFormatOptions& options) = 0;
};

// A text field that shows the text as the annotation will, and keeps it in the markup: what the user types is plain
// text, and a token is one character to him.
class UICompWYSIWYGTextEditor : public UICOMP_multiline_string, private IGenericObserver {
    OM_CLASS(UICompWYSIWYGTextEditor, UICOMP_multiline_string)
public:
    UICompWYSIWYGTextEditor() { SetCursorObserver(this); }

    // Who serves the editor
    void SetHtmlGenerator(IWYSIWYGHtmlGenerator* source) { m_htmlGenerator = source; }
    void SetContextMenuSource(IWYSIWYGContextMenuSource* source) { m_menuSource = source; }
    void SetBalloonToolTipSource(IWYSIWYGBalloonToolTipSource* source) { m_tooltipSource = source; }
    void SetAcceleratorObserver(IWYSIWYGAcceleratorObserver* observer) { m_acceleratorObserver = observer; }
    void SetCursorPositionObserver(IWYSIWYGCursorPositionObserver* observer) { m_cursorPositionObserver = observer; }

    // Writes another token, as the user's entry. Nothing happens once the text has changed there.
    void ReplaceElement(const WYSIWYGHtmlElementData& element, const UString& token);

    // The lettering of the annotation, which holds where the text has no formatting of its own.
    void SetTextFormatOptions(const TextFormatOptions& options) { m_lettering = options; }

    // What the editor shows, and what the user gets at a position of the text.
    UString GetHtml() const;
    WYSIWYGContextMenu UserOpenMenu(int position) const;
    WYSIWYGBalloonToolTip UserHover(int position) const;

    bool UserPressAccelerator(const UString& name, int kind);

protected:
    bool take_input(const std::u32string& input) override;

private:
    // The cursor moved.
    void Notify() override;

    std::optional<TC_PARSE_token_s> FindToken(int position) const;
    WYSIWYGHtmlElementData FindElement(int position) const;
    TC_PARSE_token_s FindOtherEnd(const TC_PARSE_token_s& token) const;
    void SelectCharacterBefore(int position);

    OM_MEMBER(IWYSIWYGHtmlGenerator*, m_htmlGenerator) = nullptr;
    OM_MEMBER(IWYSIWYGContextMenuSource*, m_menuSource) = nullptr;
    OM_MEMBER(IWYSIWYGBalloonToolTipSource*, m_tooltipSource) = nullptr;
    OM_MEMBER(IWYSIWYGAcceleratorObserver*, m_acceleratorObserver) = nullptr;
    OM_MEMBER(IWYSIWYGCursorPositionObserver*, m_cursorPositionObserver) = nullptr;
    OM_MEMBER(TextFormatOptions, m_lettering);
};

}
