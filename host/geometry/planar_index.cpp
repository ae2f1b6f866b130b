#include "host/geometry/planar_index.h"

#include <algorithm>
#include <numeric>

namespace Quor::Planar {

BoxIndex::BoxIndex(const std::vector<Box>& boxes)
{
    std::vector<Entry> entries;
    entries.reserve(boxes.size());
    for (const Box& box : boxes)
        entries.push_back({ (box.low + box.high) * 0.5, static_cast<int>(entries.size()) });
    m_nodes.reserve(2 * boxes.size());
    if (!entries.empty())
        Build(entries.data(), entries.data() + entries.size(), boxes);
}

// At the place, which takes one pass; where that would leave too few on a side, into equal halves.
BoxIndex::Entry* BoxIndex::Divide(Entry* first, Entry* end, double Point::*axis, double place)
{
    Entry* middle = first;
    for (Entry* entry = first; entry != end; entry++) {
        const bool isBefore = entry->centre.*axis < place;  // No branch: it would be guessed wrong half of the time
        std::swap(*entry, *middle);
        middle += isBefore;
    }
    constexpr int mostUneven = 16;
    if (mostUneven * std::min(middle - first, end - middle) >= end - first)
        return middle;
    middle = first + (end - first) / 2;
    std::ranges::nth_element(first, middle, end, {}, [=](const Entry& entry) { return entry.centre.*axis; });
    return middle;
}

// Divides them across the direction in which they spread most.
void BoxIndex::Build(Entry* first, Entry* end, const std::vector<Box>& boxes)
{
    if (end - first == 1) {
        m_nodes.push_back({ boxes[first->item], first->item });
        return;
    }
    Box spread;
    for (const Entry* entry = first; entry != end; entry++)
        spread = spread.With({ entry->centre, entry->centre });
    const auto axis = spread.high.x - spread.low.x >= spread.high.y - spread.low.y ? &Point::x : &Point::y;
    Entry* middle = Divide(first, end, axis, std::midpoint(spread.low.*axis, spread.high.*axis));

    Node& node = m_nodes.emplace_back();  // Stays in its place, since all were reserved
    Build(first, middle, boxes);
    Build(middle, end, boxes);
    node.box = node.GetFirst()->box.With(node.GetSecond()->box);
    node.size = 1 + node.GetFirst()->size + node.GetSecond()->size;
}

}
