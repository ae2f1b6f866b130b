/*
 * Links nodes into a tree and lays out the rows that a navigator shows of it. Siblings form a
 * doubly linked list whose ends are kept in the parent, or in the tree for roots; nodes join at
 * its end and unlink themselves when destroyed. Changes to nodes or sort options reach the rows
 * only when RefreshPresentations runs, which walks the tree again from the first root.
 */
#include "host/navigator/node_tree.h"

#include <algorithm>

#include "host/object_model/schema.h"
#include "host/object_model/tagged_object.h"
#include "host/part/occurrences.h"

namespace Quor::Portico::MFW {

OM_SCHEMA(NodeGeometry, OM::ModelClass);
OM_SCHEMA(Node, OM::ModelClass);

namespace {

// Each node leaves the row as it goes.
void DeleteAll(const Siblings& row)
{
    while (row.first)
        OM_delete_object(row.first);
}

}

Tag NodeGeometry::GetTerminationObjectInContext(Tag component)
{
    const Tag object = OM_ask_object_tag(OM::Cast<OM::TaggedObject>(m_object.Get()));
    if (!object || !component)
        return object;
    if (!m_cache)
        m_cache.emplace();
    return m_cache->FindOccurrence(object, component);
}

Tag NodeGeometry::Cache::FindOccurrence(Tag object, Tag component)
{
    Tag& occurrence = m_occurrences[component];
    // A new entry starts as 0, and a stored occurrence may have been deleted since; both are
    // looked up afresh.
    if (!TAG_ask_pointer_of_tag(occurrence))
        occurrence = OCC_ask_occ_of_proto_in_part_occ(object, component);
    return occurrence;
}

std::vector<Tag> NodeGeometry::Cache::AskTags() const
{
    std::vector<Tag> components;
    for (const auto& entry : m_occurrences)
        components.push_back(entry.first);
    return components;
}

void Node::InitNewNode(Tree* tree, Node* parent, const UString& name)
{
    m_name = name;
    m_parent = parent;
    // The tree is used only for a node without a parent. The node keeps this pointer for
    // unlinking, so the parent or tree must stay at its address.
    m_row = parent ? &parent->m_children : &tree->m_roots;
    // Takes the old last sibling as predecessor and becomes the last in one step; without a
    // predecessor the node is also the first.
    m_previous = std::exchange(m_row->last, this);
    (m_previous ? m_previous->m_next : m_row->first) = this;
}

void Node::InitNewWithAssocObjs(Tree* tree, Node* parent, const UString& name, const std::vector<Tag>& objects)
{
    InitNewWithGeometryAndAssocObjs(tree, parent, name, nullptr, objects);
}

void Node::InitNewWithGeometry(Tree* tree, Node* parent, const UString& name, NodeGeometry* geometry)
{
    InitNewWithGeometryAndAssocObjs(tree, parent, name, geometry, {});
}

void Node::InitNewWithGeometryAndAssocObjs(
    Tree* tree, Node* parent, const UString& name, NodeGeometry* geometry, const std::vector<Tag>& objects)
{
    InitNewNode(tree, parent, name);
    m_geometry = geometry;
    m_objects = objects;
}

void Node::cascade_destroy()
{
    // A node that was never put into a tree has no row to leave.
    if (m_row) {
        (m_previous ? m_previous->m_next : m_row->first) = m_next;
        (m_next ? m_next->m_previous : m_row->last) = m_previous;
    }
    // Each child unlinks itself from m_children as it is destroyed, so this has to come while that
    // field still exists.
    DeleteAll(m_children);
    Base::cascade_destroy();
}

void Tree::DeleteAllNodes() { DeleteAll(m_roots); }

void Coordinator::ShowNodes(const OM::Set& nodes) { nodes.ForEach<Node>(&Node::Show); }

void Coordinator::ExpandNodes(const OM::Set& nodes) { nodes.ForEach<Node>(&Node::Expand); }

void Coordinator::EnsureNodeVisibleInAllPresentations(const Node* node)
{
    bool hasOpened = false;
    for (Node* ancestor = node->GetParentNode(); ancestor; ancestor = ancestor->GetParentNode()) {
        // Has to be asked before Expand, after which the ancestor always counts as expanded. If
        // all were open already, the rows are not laid out again.
        hasOpened |= !ancestor->IsExpanded();
        ancestor->Expand();
    }
    if (hasOpened)
        RefreshPresentations();
}

void Coordinator::RefreshPresentations()
{
    m_rows = {};
    AppendRows(m_tree.GetRootNode());
}

std::vector<Node*> Coordinator::AskRows() const
{
    std::vector<Node*> rows;
    m_rows.ForEach<Node>([&](Node* node) { rows.push_back(node); });
    return rows;
}

void Coordinator::AppendRows(Node* first)
{
    std::vector<Node*> shown;
    // A hidden node takes everything below it out of the rows as well, since only shown nodes are
    // descended into.
    for (Node* node = first; node; node = node->GetNextSibling())
        if (!node->IsHidden())
            shown.push_back(node);
    if (m_sortOptions)
        Sort(shown);
    // Sorting has been done among siblings only, so children still follow directly after their
    // parent.
    for (const Node* node : shown) {
        m_rows.Add(node);
        if (node->IsExpanded())
            AppendRows(node->GetFirstChild());
    }
}

void Coordinator::Sort(std::vector<Node*>& siblings) const
{
    const auto textOf = [this](const Node* node) {
        UString text;
        // The options hold a bare pointer to the column, which must live as long as they are in
        // use.
        m_sortOptions->column->GetNodeText(node, text);
        return text;
    };
    std::ranges::stable_sort(siblings, UString::CollatingComparator(), textOf);
    // Reversing also turns round nodes with equal text: a1, b, a2, where both a's read the same,
    // gives a1, a2, b ascending and b, a2, a1 descending.
    if (m_sortOptions->direction == SortOptions::descending)
        std::ranges::reverse(siblings);
}

}
