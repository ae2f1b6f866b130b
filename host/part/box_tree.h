#pragma once

#include <array>
#include <functional>
#include <optional>
#include <vector>

#include "host/math/boxes_and_planes.h"
#include "host/object_model/object_tags.h"
#include "host/part/view_window.h"

namespace Quor::Headless {

// Around both.
BOX3_box Union(const BOX3_box& a, const BOX3_box& b);

// Sum of the sides; also tells flat boxes apart.
double Size(const BOX3_box& box);

// Binary tree of boxes. Leaves keep their number; a branch whose halves differ too much is built anew, which keeps
// every path short at a small cost for each change. The newest leaves wait outside the tree: a preview, or what is
// being dragged, is gone again before it has to be sorted in.
class BoxTree {
public:
    // Answers the number of the leaf.
    int Insert(const BOX3_box& box, Tag entity, bool isShape = true);
    void Remove(int leaf);

    // Visits what meets the window, the nearest to the point first, until the visitor answers false.
    void Visit(const ViewWindow& window, const Math::Point3& nearest, const std::function<bool(Tag)>& visitor);

    // All that meets the window, in no particular order.
    std::vector<Tag> FindAll(const ViewWindow& window);

    // Around all; empty without any.
    BOX3_box GetBox() const;

    // Around the accepted shapes; only those on the outside are asked.
    BOX3_box FindBounds(const std::function<bool(Tag)>& accepts) const;

private:
    struct Node {
        BOX3_box box;
        int parent = -1;
        std::array<int, 2> children { -1, -1 };
        int leaves = 1;
        int shapes = 0;  // Leaves that are no annotations
        Tag entity = NULL_TAG;
        BOX3_box boxOfShapes {};  // Of a branch that has some

        bool IsLeaf() const { return children[0] < 0; }
        const BOX3_box& GetBoxOfShapes() const { return IsLeaf() ? box : boxOfShapes; }
    };

    // The branches that meet a window.
    struct Surroundings {
        ViewWindow window;
        std::vector<int> branches;
    };

    // Where every search begins.
    std::vector<int> GetTops() const;

    // The cursor moves in small steps, so that most searches need not begin at the root.
    const std::vector<int>& FindSurroundings(const ViewWindow& window);

    // Level by level, until the branches are many or end.
    std::vector<int> FindBranches(const ViewWindow& window) const;

    // The accepted shape that reaches farthest to a side of the box, -1 without any.
    int FindOutermost(int side, const std::function<bool(Tag)>& accepts) const;

    int NewNode(const Node& node);
    void SortIn(int leaf);

    // The leaf beside which a box makes its surroundings grow least.
    int FindSibling(const BOX3_box& box) const;

    int Join(int first, int second);
    void Measure(Node& branch);
    void Replace(int parent, int former, int node);

    // Measures a changed branch and all above it, and balances the largest one that needs it.
    void Refresh(int branch);
    bool IsBalanced(const Node& branch) const;
    void Rebuild(int branch);
    void TakeApart(int node, std::vector<int>& leaves);

    // Halves the leaves across their longest side.
    int Build(int* first, int* last);

    std::vector<Node> m_nodes;
    std::vector<int> m_free;
    int m_root = -1;
    std::vector<int> m_waiting;  // The oldest first
    std::optional<Surroundings> m_surroundings;
};

}
