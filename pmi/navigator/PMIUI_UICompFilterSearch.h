#pragma once

#include "host/blocks/search/filter_search_block.h"

namespace Quor::PMIUI {

// The dialogs "Filter" and "Find" of a navigator's column; they stay open beside others.
class UICompFilterSearch : public UICOMP {
    OM_CLASS(UICompFilterSearch, UICOMP)
public:
    void init(OM::MethodicObject* initData) override;
    void set_default_configuration() override;
    int on_apply() override;

private:
    OM_CHILD(UI::Comp::FilterSearch, m_filterSearch);
};

}
