/*
 * Adapts the shared custom symbol dialog to drawings. It hands the base the drafting builder to
 * start with, then adds its settings title and helplines to the base's defaults. When an existing
 * symbol is edited, it locks the choice of view if other annotations hang on the symbol's pieces.
 * While the dialog is in use, views can't be expanded.
 */
#include "annotation/custom_symbol/AnnotUI_UICompCustomSymbol.h"

#include "common/view_expansion.h"
#include "host/blocks/placement/helplines.h"
#include "host/dialog/named_properties.h"
#include "host/interfaces/builder_collections.h"
#include "host/system/localisation.h"

namespace Quor::AnnotUI {

namespace {

// Notes that are members of the symbol don't count; a dimension attached to one of its lines does.
bool CarriesForeignAnnotations(Tag symbol)
{
    using Annot::CustomSymbolUtil;
    return std::ranges::any_of(CustomSymbolUtil::GetAnnotationsAssociatedToSymbolPieces(symbol),
        [=](Tag annotation) { return CustomSymbolUtil::IsMemberOfSymbol(annotation) != symbol; });
}

}

void UICompCustomSymbol::init(OM::MethodicObject* object)
{
    StartWith(&JA::CustomSymbolCollection::CreateDraftingCustomSymbolBuilder, object);
}

void UICompCustomSymbol::set_default_configuration()
{
    // The base goes first, so that the settings below have the last word.
    Base::set_default_configuration();
    m_style->SetSettingsTitle(System::L10N::Localize("AnnotUI_UICompCustomSymbol", "CustomSymbolSettingsTitle",
        "Custom Symbol Settings", "Drafting:Insert->Symbol->Custom->MB3->Settings"));
    UI::FW::SetBitsProperty(m_origin, "VisibleHelplines", DraftingUI::Helpline::usual);
    UI::FW::SetBitsProperty(m_origin, "EnabledHelplines", DraftingUI::Helpline::usual);
}

// In another view the symbol would leave behind what hangs on its pieces.
void UICompCustomSymbol::dialog_post_constructor(DLG_cb_data_s* data)
{
    if (IsInEditMode() && CarriesForeignAnnotations(GetSymbolBuilder()->GetSymbolTag()))
        UI::FW::SetLogicalProperty(m_origin, "AnnotationViewSensitivity", false);
    Base::dialog_post_constructor(data);
}

void UICompCustomSymbol::set_in_use(bool inUse)
{
    Base::set_in_use(inUse);
    ForbidExpandingViews(inUse, m_expandDisabled);
}

}
