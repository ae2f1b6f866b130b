#pragma once

#include "host/blocks/search/filter_search_block.h"
#include "pmi/navigator/PMIUI_MBDTreeBaseColumns.h"

namespace Quor::PMIUI {

// What the Filter/Find dialog is opened on: also the column from whose menu the user started it.
class FilterSearchInitData : public UI::Comp::FilterSearchInitData {
    OM_CLASS(FilterSearchInitData, UI::Comp::FilterSearchInitData)
public:
    void InitCreate(UI::Comp::FilterSearch::FilterSearchDialogMode mode, UI::Comp::IFilterableView* view,
        MBDTreeBaseColumns* column)
    {
        Base::InitCreate(mode, view, nullptr);
        SetShowAllProperties(false);
        m_activeColumn = column;
    }

    MBDTreeBaseColumns* GetActiveColumn() const { return m_activeColumn; }

private:
    OM_REFERENCE(MBDTreeBaseColumns, m_activeColumn);
};

}
