/*
 * Declares the schema of the text component with its editing controls, covering clipboard actions,
 * font and style choices, and text import and export.
 */
#include "annotation/text/AnnotUI_UICompTextWithEditControls.h"
#include "host/object_model/schema.h"

namespace Quor::AnnotUI {

// The 31 indices run from 0 to 30 in list order. Superscript is 18 and subscript 20, because the
// shortcut palette takes 19 between them. Bold and italic also have separate flag attributes at 29
// and 30.
OM_SCHEMA(UICompTextWithEditControls, OM::Component,
    OM_ATTRIBUTE(0, m_slantAngleValue),
    OM_ATTRIBUTE(1, m_textGroup),
    OM_ATTRIBUTE(2, m_editText),
    OM_ATTRIBUTE(3, m_clear),
    OM_ATTRIBUTE(4, m_cut),
    OM_ATTRIBUTE(5, m_paste),
    OM_ATTRIBUTE(6, m_copy),
    OM_ATTRIBUTE(7, m_deleteTextAttribute),
    OM_ATTRIBUTE(8, m_selectNextSymbol),
    OM_ATTRIBUTE(9, m_formattingGroup),
    OM_ATTRIBUTE(10, m_fontGroup),
    OM_ATTRIBUTE(11, m_font),
    OM_ATTRIBUTE(12, m_scaleFactor),
    OM_ATTRIBUTE(13, m_boldItalicGroup),
    OM_ATTRIBUTE(14, m_bold),
    OM_ATTRIBUTE(15, m_italic),
    OM_ATTRIBUTE(16, m_underline),
    OM_ATTRIBUTE(17, m_overline),
    OM_ATTRIBUTE(18, m_superscript),
    OM_ATTRIBUTE(19, m_shortcutPalette),
    OM_ATTRIBUTE(20, m_subscript),
    OM_ATTRIBUTE(21, m_textblock),
    OM_ATTRIBUTE(22, m_importExport),
    OM_ATTRIBUTE(23, m_insertTextFromFile),
    OM_ATTRIBUTE(24, m_saveAs),
    OM_ATTRIBUTE(25, m_settingsGroup),
    OM_ATTRIBUTE(26, m_boldThicknessValue),
    OM_ATTRIBUTE(27, m_textFontIndex),
    OM_ATTRIBUTE(28, m_isInEditMode),
    OM_ATTRIBUTE(29, m_textBoldFlag),
    OM_ATTRIBUTE(30, m_textItalicFlag));

}
