#pragma once

#include "host/dialog/component.h"
#include "host/system/text.h"

namespace Quor::UIFWHelper {
class IKeystrokeObserver;
}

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

// Element under mouse or cursor. Classes "Expression", "ObjectAttribute", "PartAttribute", "DratingKeyWord".
struct WYSIWYGHtmlElementData {
    UString className, dataName, dataText;
};

// Where the menu was opened.
struct WYSIWYGContextData {
    WYSIWYGHtmlElementData element;
    int line = 0, character = 0;
};

class WYSIWYGBalloonToolTip;
class WYSIWYGContextMenu;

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
    virtual void GetContextMenu(const WYSIWYGContextData& contextData, WYSIWYGContextMenu& menu) = 0;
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

// Formatted editor: keeps the text in annotation markup, a cursor and a selection. Properties "Height" (visible lines)
// and "PresentationStyle" (2), stored only.
class UICompWYSIWYGTextEditor : public UICOMP {
    OM_CLASS(UICompWYSIWYGTextEditor, UICOMP)
public:
    TEXT_lines_s GetApplicationText() const { return m_lines; }
    void SetApplicationText(const TEXT_lines_s& lines) { m_lines = lines; }

    // Replaces a selection.
    void InsertAtCursor(const TEXT_lines_s& lines);

    // Wraps the selection; a list that holds the opening token alone closes it with the token's end form.
    void InsertAroundCursor(const TEXT_lines_s& tokens);

    // Asks the generator for the HTML again.
    void RepopulateTemporaryHtml();

    // Formatting of the text typed next.
    void SetTextFormatOptions(const TextFormatOptions& options);

    // Who serves the editor; the text block installs itself as all of these.
    void SetHtmlGenerator(IWYSIWYGHtmlGenerator* source);
    void SetContextMenuSource(IWYSIWYGContextMenuSource* source);
    void SetBalloonToolTipSource(IWYSIWYGBalloonToolTipSource* source);
    void SetAcceleratorObserver(IWYSIWYGAcceleratorObserver* observer);
    void SetKeystrokeObserver(UIFWHelper::IKeystrokeObserver* observer);
    void SetCursorPositionObserver(IWYSIWYGCursorPositionObserver* observer);

private:
    OM_MEMBER(TEXT_lines_s, m_lines);
};

}
