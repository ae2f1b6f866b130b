#pragma once

#include "host/annotation/symbol/frame_bar_builder.h"
#include "host/navigator/tree_lists.h"

namespace Quor::AnnotUI {

// The row of a ship element that can get a tic; its check box selects the element.
class AddTicTreeNode : public KZTL_node {
    OM_CLASS(AddTicTreeNode, KZTL_node)
public:
    void InitCreate(Annot::AddTicNode* candidate) { m_addTicNode = candidate; }
    Annot::AddTicNode* GetAddTicNode() const { return m_addTicNode; }

    void OnInsertIntoTree(TL_tree_list* list, TL_item_t item) override;
    void OnStateChange(TL_tree_list* list, TL_item_t item, int formerState) override;

private:
    OM_REFERENCE(Annot::AddTicNode, m_addTicNode);
};

struct AddTicTreeNodeFactory {
    static AddTicTreeNode* Create(Annot::AddTicNode* candidate);
};

}
