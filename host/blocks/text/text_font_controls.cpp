#include "host/blocks/text/text_font_controls.h"

#include "host/dialog/event_pass.h"
#include "host/object_model/schema.h"

namespace Quor::AnnotUI {

bool UICompShortcutSymbolPalette::UserPickSymbol(const Symbol& symbol)
{
    return PerformAction([&] {
        if (!CanTakeInput())
            return false;
        m_symbol = symbol;
        changed(this, UIFW_EVENT_changed);
        return true;
    });
}

bool UICompShortcutSymbolPalette::UserOpenMoreSymbols()
{
    return PerformAction([this] {
        if (!CanTakeInput())
            return false;
        m_moreSymbols = OM::NewObject<UICOMP_group>();
        return true;
    });
}

OM_SCHEMA(UICompShortcutSymbolPalette, OM::Component, OM_ATTRIBUTE(0, m_symbol), OM_ATTRIBUTE(1, m_displayFont),
    OM_ATTRIBUTE(2, m_moreSymbols));

}

namespace Quor::UI::Comp {

OM_SCHEMA(TextFontPicker, OM::Component, OM_ATTRIBUTE(0, m_font), OM_ATTRIBUTE(1, m_listType));

}
