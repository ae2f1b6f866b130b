#pragma once

#include "host/navigator/gadgets.h"

namespace Quor::PMIUI {

// How a node wants to look in the list.
class NodeDisplayState {
public:
    NodeDisplayState() = default;
    NodeDisplayState(const NodeDisplayState&) = default;
    NodeDisplayState& operator=(const NodeDisplayState&) = default;
    virtual ~NodeDisplayState() = default;

    bool IsDropHighlighted() const { return m_isDropHighlighted; }
    void SetIsDropHighlighted(bool on) { m_isDropHighlighted = on; }
    bool IsBold() const { return m_isBold; }
    void SetIsBold(bool on) { m_isBold = on; }
    std::string GetTextColor() const { return m_textColor; }
    void SetTextColor(const std::string& color) { m_textColor = color; }

private:
    bool m_isDropHighlighted = false;
    bool m_isBold = false;
    std::string m_textColor = "#000000";
};

// A node with a look of its own.
class ICustomizableNode {
public:
    virtual ~ICustomizableNode() = default;

    // False while it has none.
    virtual bool GetNodeDisplayState(NodeDisplayState& state) = 0;
};

// Turns the look of a node into the state bits of its item.
class TreeListCustomizer : public UI::Comp::MFW::ICustomizeTreeList {
public:
    bool GetCustomColumnData(Portico::MFW::IColumn*, UI::Comp::MFW::ColumnData*) override { return false; }
    bool GetCustomItemData(Portico::MFW::Node*, UI::Comp::MFW::ItemData*) override { return false; }
    bool GetCustomItemState(Portico::MFW::Node* node, unsigned int& mask, unsigned int& state) override;
    bool GetCustomTreeListData(UI::Comp::MFW::TreeListData*) override { return false; }
};

}
