/*
 * Fills a candidate's row with its name and an empty check box, and copies each click on the box
 * into the candidate's isSelected, where the choice can be read without the tree.
 */
#include "annotation/frame_bar/AnnotUI_AddTicTreeNode.h"

namespace Quor::AnnotUI {

void AddTicTreeNode::OnInsertIntoTree(TL_tree_list* list, TL_item_t item)
{
    list->SetItemText(item, 0, m_addTicNode->element->name);
    list->SetItemState(item, TL_unchecked);
}

void AddTicTreeNode::OnStateChange(TL_tree_list* list, TL_item_t item, int formerState)
{
    // Each state other than checked turns into checked.
    const bool isSelected = formerState != TL_checked;
    list->SetItemState(item, isSelected ? TL_checked : TL_unchecked);
    m_addTicNode->isSelected = isSelected;
}

AddTicTreeNode* AddTicTreeNodeFactory::Create(Annot::AddTicNode* candidate)
{
    auto* node = OM::NewObject<AddTicTreeNode>();
    node->InitCreate(candidate);
    return node;
}

}
