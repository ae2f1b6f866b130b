#include "annotation/text/AnnotUI_UICompTextWithSymbols.h"

namespace Quor::AnnotUI {

void UICompTextWithSymbols::set_default_configuration()
{
    m_algorithmVersion = 19150;
    if (m_text)
        m_text->SetKeystrokeObserver(m_keystrokeObserver);
}

OM::UpdateResult UICompTextWithSymbols::update() { return OM::UpdateResult(1); }

void UICompTextWithSymbols::ApplyDisablingLogic(bool) {}
void UICompTextWithSymbols::SetCategoryVisibility(bool visible) { m_category->set_visibility(visible); }
void UICompTextWithSymbols::SetSymbolGroupVisibility(bool visible) { m_symbolsGroup->set_visibility(visible); }
void UICompTextWithSymbols::HideDraftingAndGDTSymbols() {}
void UICompTextWithSymbols::SetComponentVisibilityForTDP(bool) {}

}
