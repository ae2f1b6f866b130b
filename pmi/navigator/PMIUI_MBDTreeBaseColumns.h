#pragma once

#include "host/navigator/node_tree.h"

namespace Quor::PMIUI {

// A column of a PMI navigator that can be filtered and searched. Each gives its title and the text of a node.
class MBDTreeBaseColumns : public OM::Object, public Portico::MFW::IColumn {
    OM_CLASS(MBDTreeBaseColumns, OM::Object)
public:
    virtual bool CanFilterSearch() const { return true; }

    UString GetColumnTitle() override;
    int GetDefaultWidth() const override { return defaultWidth; }
    int GetColumnType() override { return columnType; }
    int GetSortType() override { return sortType; }
    bool GetNodeText(const Portico::MFW::Node*, UString&) const override { return false; }
    bool GetNodeBitmap(const Portico::MFW::Node*, UString&) const override { return false; }
    bool GetNodeTooltip(const Portico::MFW::Node*, UString&) const override { return false; }
    int GetNodeEditType(const Portico::MFW::Node*) override { return notEditable; }

    // While a filter of this column hides nodes.
    bool IsFiltered() const { return m_isFiltered; }
    void SetIsFiltered(bool isFiltered) { m_isFiltered = isFiltered; }

protected:
    MBDTreeBaseColumns() = default;

private:
    static constexpr int defaultWidth = 150, columnType = 0, sortType = 3, notEditable = 0;

    OM_MEMBER(bool, m_isFiltered) = false;
};

}
