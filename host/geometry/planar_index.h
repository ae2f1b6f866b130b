#pragma once

#include <vector>

#include "host/geometry/planar_curves.h"

namespace Quor::Planar {

// Finds boxes by their place; they are known by their position in the list from which it was built.
class BoxIndex {
public:
    explicit BoxIndex(const std::vector<Box>& boxes);

    template <class Item, class ToBox> static BoxIndex Of(const std::vector<Item>& items, const ToBox& toBox)
    {
        std::vector<Box> boxes;
        boxes.reserve(items.size());
        for (const Item& item : items)
            boxes.push_back(std::invoke(toBox, item));
        return BoxIndex(boxes);
    }

    // Visits those that meet the window, roughly from left to right. The visitor may shrink the window meanwhile.
    template <class Visitor> void Visit(const Box& window, const Visitor& visit) const
    {
        for (std::size_t next = 0; next < m_nodes.size();) {
            const Node& node = m_nodes[next];
            if (!node.box.Meets(window)) {
                next += node.size;
                continue;
            }
            if (node.size == 1)
                visit(node.item);
            next++;
        }
    }

    // Visits each two that meet, once.
    template <class Visitor> void VisitPairs(const Visitor& visit) const
    {
        for (const Node& node : m_nodes)
            if (node.size > 1)
                VisitPairs(*node.GetFirst(), *node.GetSecond(), visit);
    }

private:
    // Its branches follow it.
    struct Node {
        Box box;
        int item = 0;
        int size = 1;  // With all nodes below it

        const Node* GetFirst() const { return this + 1; }
        const Node* GetSecond() const { return GetFirst() + GetFirst()->size; }
    };

    struct Entry {
        Point centre;
        int item;
    };

    static Entry* Divide(Entry* first, Entry* end, double Point::*axis, double place);
    void Build(Entry* first, Entry* end, const std::vector<Box>& boxes);

    template <class Visitor> static void VisitPairs(const Node& a, const Node& b, const Visitor& visit)
    {
        if (!a.box.Meets(b.box))
            return;
        if (a.size == 1 && b.size == 1)
            return visit(a.item, b.item);
        const Node &larger = a.size > b.size ? a : b, &smaller = a.size > b.size ? b : a;
        VisitPairs(*larger.GetFirst(), smaller, visit);
        VisitPairs(*larger.GetSecond(), smaller, visit);
    }

    std::vector<Node> m_nodes;
};

}
