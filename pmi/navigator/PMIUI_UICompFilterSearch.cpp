/*
 * Wraps the filter and search block in a dialog whose title and result display depend on the mode
 * in the init data. Pressing Apply passes through on_apply to the block, which applies the
 * filters.
 */
#include "pmi/navigator/PMIUI_UICompFilterSearch.h"

#include "host/system/localisation.h"
#include "pmi/navigator/PMIUI_FilterSearchInitData.h"

namespace Quor::PMIUI {

namespace {

constexpr System::L10N::SourceTexts Localize { "PMIUI_UICompFilterSearch", "Title for FilterSearch dialog" };

}

void UICompFilterSearch::init(OM::MethodicObject* initData)
{
    Base::init(initData);
    // Must exist before set_default_configuration runs, which reads the mode from it.
    m_filterSearch = UI::Comp::FilterSearchFactory::Create(OM::Cast<FilterSearchInitData>(initData));
    create_tree(nullptr, false);
}

void UICompFilterSearch::set_default_configuration()
{
    Base::set_default_configuration();
    if (m_filterSearch->GetMode() == UI::Comp::FilterSearch::FindMode) {
        set_title(Localize("PMIDialogSearchTitle", "Find"));
        m_filterSearch->SetShowFilterResult(false);
    } else {
        set_title(Localize("PMIDialogFilterTitle", "Filter"));
    }
    m_filterSearch->SetUseBuiltInCueLines(true);
    m_filterSearch->SetEnableRules(false);
}

int UICompFilterSearch::on_apply()
{
    Base::on_apply();
    m_filterSearch->OnApplyFilterViewActions();
    return 0;
}

}
