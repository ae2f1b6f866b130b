#pragma once

#include <optional>
#include <ranges>

#include "host/object_model/containers.h"
#include "host/system/ustring.h"

namespace Quor::Portico::MFW {

class Node;
class Tree;

// What a node shows in the graphics window.
class NodeGeometry : public OM::Object {
    OM_CLASS(NodeGeometry, OM::Object)
public:
    void InitCreate(OM::Object* object) { m_object = object; }

    // Base: while the object lives.
    virtual bool IsDisplayable() { return m_object.Get(); }

    virtual void ClearCache() { m_cache.reset(); }

    // The object as a component shows it, for 0 the object itself; 0 when it is no object of a part.
    Tag GetTerminationObjectInContext(Tag component);

protected:
    // The occurrences that were looked up, by component.
    class Cache {
    public:
        Tag FindOccurrence(Tag object, Tag component);
        std::vector<Tag> AskTags() const;
        void Clear(Tag component) { m_occurrences.erase(component); }

    private:
        std::map<Tag, Tag> m_occurrences;
    };

    std::optional<Cache> m_cache;

private:
    OM::ReferenceField<OM::Object> m_object { this };
};

// The ends of a row of siblings.
struct Siblings {
    Node *first = nullptr, *last = nullptr;
};

// An entry of a navigator. How it is shown is no part of the model, so undo leaves that alone.
class Node : public OM::Object {
    OM_CLASS(Node, OM::Object)
public:
    // Each appends the node to the children of the parent, without one to the roots. The node owns its geometry.
    void InitNewNode(Tree* tree, Node* parent, const UString& name);
    void InitNewWithAssocObjs(Tree* tree, Node* parent, const UString& name, const std::vector<Tag>& objects);
    void InitNewWithGeometry(Tree* tree, Node* parent, const UString& name, NodeGeometry* geometry);
    void InitNewWithGeometryAndAssocObjs(
        Tree* tree, Node* parent, const UString& name, NodeGeometry* geometry, const std::vector<Tag>& objects);

    // The children keep their own state.
    void Hide() { m_isHidden = true; }
    void Show() { m_isHidden = false; }
    bool IsHidden() const { return m_isHidden; }

    void Expand() { m_isExpanded = true; }
    bool IsExpanded() const { return m_isExpanded; }

    Node* GetParentNode() const { return m_parent; }
    Node* GetFirstChild() const { return m_children.first; }
    Node* GetNextSibling() const { return m_next; }

    const UString& GetName() const { return m_name; }
    const std::vector<Tag>& GetObjects() const { return m_objects; }
    NodeGeometry* GetGeometry() const { return m_geometry; }

    // Leaves the tree, with all below it.
    void cascade_destroy() override;

private:
    // What a walk through the tree reads comes first.
    bool m_isHidden = false;
    bool m_isExpanded = false;
    Node *m_next = nullptr, *m_parent = nullptr;
    Siblings m_children;
    Node* m_previous = nullptr;
    Siblings* m_row = nullptr;
    UString m_name;
    std::vector<Tag> m_objects;
    OM::OwnedField<NodeGeometry> m_geometry { this };
};

// Walks a tree, each node before its children.
class NodeIterator {
public:
    using value_type = Node*;
    using difference_type = std::ptrdiff_t;

    NodeIterator() = default;
    explicit NodeIterator(Node* node) : m_node(node) {}

    Node* operator*() const { return m_node; }
    bool operator==(const NodeIterator&) const = default;

    NodeIterator& operator++()
    {
        Node* next = m_node->GetFirstChild();
        for (; !next && m_node; m_node = m_node->GetParentNode())
            next = m_node->GetNextSibling();
        m_node = next;
        return *this;
    }
    void operator++(int) { ++*this; }

private:
    Node* m_node = nullptr;
};
using NodeList = std::ranges::subrange<NodeIterator>;

// Owns the nodes of a navigator.
class Tree {
public:
    Tree() = default;
    Tree(const Tree&) = delete;
    ~Tree() { DeleteAllNodes(); }

    // The first one; the other roots are its siblings.
    Node* GetRootNode() const { return m_roots.first; }

    NodeList GetNodeList() const { return { NodeIterator(m_roots.first), NodeIterator() }; }

    void DeleteAllNodes();

private:
    friend class Node;

    Siblings m_roots;
};

// A column of a navigator. What answers false leaves its text as it was.
class IColumn {
public:
    virtual ~IColumn() = default;

    virtual UString GetColumnTitle() = 0;
    virtual int GetDefaultWidth() const = 0;
    virtual int GetColumnType() = 0;
    virtual int GetSortType() = 0;
    virtual bool GetNodeText(const Node* node, UString& text) const = 0;
    virtual bool GetNodeBitmap(const Node* node, UString& name) const = 0;
    virtual bool GetNodeTooltip(const Node* node, UString& tooltip) const = 0;
    virtual int GetNodeEditType(const Node* node) = 0;
    virtual bool CanBeFirstColumn() { return true; }
};

struct SortOptions {
    enum Direction { ascending, descending };

    const IColumn* column;
    Direction direction;
};

struct SortOptionsFactory {
    static SortOptions ForColumn(const IColumn* column, SortOptions::Direction direction)
    {
        return { column, direction };
    }
};

// A tree and the way in which it is presented.
class Coordinator {
public:
    Tree* GetTree() { return &m_tree; }

    void ShowNodes(const OM::Set& nodes);
    void ExpandNodes(const OM::Set& nodes);

    void SelectSingleNode(const Node* node) { m_selected = OM_ask_object_tag(node); }
    Node* GetSelectedNode() const { return OM::TagToTypedPointer<Node>(m_selected); }

    // Expands its ancestors.
    void EnsureNodeVisibleInAllPresentations(const Node* node);

    const std::optional<SortOptions>& GetSortOptions() const { return m_sortOptions; }
    void SetSortOptions(const SortOptions& options) { m_sortOptions = options; }

    // Lays the rows out again.
    void RefreshPresentations();

    // What the user has seen since the last refresh, from top to bottom.
    std::vector<Node*> AskRows() const;

private:
    void AppendRows(Node* first);
    void Sort(std::vector<Node*>& siblings) const;

    Tree m_tree;
    Tag m_selected = NULL_TAG;
    std::optional<SortOptions> m_sortOptions;
    OM::Set m_rows;
};

}
