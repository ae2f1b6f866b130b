#include "host/part/spatial_index.h"

#include <algorithm>
#include <cmath>
#include <optional>
#include <queue>
#include <unordered_map>
#include <utility>
#include <vector>

#include "host/object_model/fetching.h"
#include "host/part/component_index.h"
#include "host/part/entity_records.h"
#include "host/part/occurrences.h"
#include "host/system/reset.h"

namespace Quor::Headless {

namespace {

BOX3_box Union(const BOX3_box& a, const BOX3_box& b)
{
    return { std::min(a[0], b[0]), std::max(a[1], b[1]), std::min(a[2], b[2]), std::max(a[3], b[3]),
        std::min(a[4], b[4]), std::max(a[5], b[5]) };
}

// Sum of the sides; also tells flat boxes apart.
double Size(const BOX3_box& box) { return box[1] - box[0] + box[3] - box[2] + box[5] - box[4]; }

bool IsInside(const ViewWindow& inner, const ViewWindow& outer)
{
    return inner.view == outer.view && inner.low.x >= outer.low.x && inner.low.y >= outer.low.y
        && inner.high.x <= outer.high.x && inner.high.y <= outer.high.y;
}

// By a multiple of its size on each side.
BOX3_box Grow(BOX3_box box, double factor)
{
    for (int low : { 0, 2, 4 }) {
        const double margin = factor * (box[low + 1] - box[low]);
        box[low] -= margin;
        box[low + 1] += margin;
    }
    return box;
}

BOX3_box BoxAround(const BOX3_box& box, const Math::Matrix4& map)
{
    Math::GrowingBox around;
    for (int i = 0; i < 8; i++) {
        Math::Point3 corner;
        BOX3_get_corner_pt3(box, i, corner);
        around.Add(Transform(map, corner));
    }
    return around.Get();
}

// By a multiple of its size on each side.
ViewWindow Grow(const ViewWindow& window, double factor)
{
    const double x = factor * (window.high.x - window.low.x), y = factor * (window.high.y - window.low.y);
    return { window.view, { window.low.x - x, window.low.y - y }, { window.high.x + x, window.high.y + y } };
}

bool IsAnnotation(Tag entity)
{
    const int type = RM_ask_entity_type(entity);
    return type == RM_annotation || type == RM_dimension;
}

// A box as a view sees it.
class BoxInView {
public:
    BoxInView(const ViewWindow& window, const Math::Point3& nearest)
        : m_window(window),
          m_x(Row(window.view, 0)),
          m_y(Row(window.view, 1)),
          m_u(Dot(m_x, ToVector(nearest))),
          m_v(Dot(m_y, ToVector(nearest)))
    {}

    // Square of the distance from the point; below 0 outside the window.
    double Distance(const BOX3_box& box) const
    {
        const Math::Vector3 twiceCentre { box[0] + box[1], box[2] + box[3], box[4] + box[5] };
        const Math::Vector3 size { box[1] - box[0], box[3] - box[2], box[5] - box[4] };
        const double u = Dot(m_x, twiceCentre) / 2, halfWidth = HalfExtent(m_x, size);
        const double v = Dot(m_y, twiceCentre) / 2, halfHeight = HalfExtent(m_y, size);
        if (u + halfWidth < m_window.low.x || u - halfWidth > m_window.high.x || v + halfHeight < m_window.low.y
            || v - halfHeight > m_window.high.y)
            return -1;
        const double du = std::max(0.0, std::abs(u - m_u) - halfWidth);
        const double dv = std::max(0.0, std::abs(v - m_v) - halfHeight);
        return du * du + dv * dv;
    }

private:
    static double HalfExtent(const Math::Vector3& direction, const Math::Vector3& size)
    {
        return (std::abs(direction.x) * size.x + std::abs(direction.y) * size.y + std::abs(direction.z) * size.z) / 2;
    }

    const ViewWindow& m_window;
    const Math::Vector3 m_x, m_y;
    const double m_u, m_v;
};

}

// Binary tree of boxes. Leaves keep their number; a branch whose halves differ too much is built anew, which keeps
// every path short at a small cost for each change. The newest leaves wait outside the tree: a preview, or what is
// being dragged, is gone again before it has to be sorted in.
class BoxTree {
public:
    int Insert(const BOX3_box& box, Tag entity, bool isShape = true)
    {
        m_surroundings.reset();
        const int leaf = NewNode({ .box = box, .shapes = isShape, .entity = entity });
        if (m_waiting.size() == mostWaiting) {
            SortIn(m_waiting.front());
            m_waiting.erase(m_waiting.begin());
        }
        return m_waiting.emplace_back(leaf);
    }

    void Remove(int leaf)
    {
        m_surroundings.reset();
        const int branch = m_nodes[leaf].parent;
        m_free.push_back(leaf);
        if (std::erase(m_waiting, leaf))
            return;
        if (branch < 0) {
            m_root = -1;
            return;
        }
        const auto& children = m_nodes[branch].children;
        const int sibling = children[children[0] == leaf];
        const int parent = m_nodes[branch].parent;
        m_free.push_back(branch);
        Replace(parent, branch, sibling);
        Refresh(parent);
    }

    void Visit(const ViewWindow& window, const Math::Point3& nearest, const std::function<bool(Tag)>& visitor)
    {
        using Candidate = std::pair<double, int>;
        std::vector<Candidate> storage;
        storage.reserve(mostSurroundings);
        std::priority_queue candidates(std::greater<Candidate>(), std::move(storage));
        const BoxInView view(window, nearest);
        const auto add = [&](int node) {
            if (const double distance = view.Distance(m_nodes[node].box); distance >= 0)
                candidates.push({ distance, node });
        };
        for (int branch : FindSurroundings(window))
            add(branch);
        while (!candidates.empty()) {
            const Node& node = m_nodes[candidates.top().second];
            candidates.pop();
            if (node.IsLeaf()) {
                if (!visitor(node.entity))
                    return;
            } else {
                add(node.children[0]);
                add(node.children[1]);
            }
        }
    }

    // Level by level: so it is known early which nodes come next, and the memory can fetch them meanwhile.
    std::vector<Tag> FindAll(const ViewWindow& window)
    {
        const BoxInView view(window, {});
        std::vector<int> open = FindSurroundings(window);
        std::vector<Tag> entities;
        for (std::size_t next = 0; next < open.size(); next++) {
            if (next + OM::fetchedAhead < open.size())
                OM::Fetch(&m_nodes[open[next + OM::fetchedAhead]], sizeof(Node));
            const Node& node = m_nodes[open[next]];
            if (view.Distance(node.box) < 0)
                continue;
            if (node.IsLeaf())
                entities.push_back(node.entity);
            else
                open.insert(open.end(), node.children.begin(), node.children.end());
        }
        return entities;
    }

    BOX3_box GetBox() const
    {
        std::optional<BOX3_box> box;
        for (const int top : GetTops())
            box = Union(box.value_or(m_nodes[top].box), m_nodes[top].box);
        return box.value_or(Math::GrowingBox().Get());
    }

    BOX3_box FindBounds(const std::function<bool(Tag)>& accepts) const
    {
        BOX3_box bounds { 1, -1, 1, -1, 1, -1 };
        for (int side = 0; side < 6; side++) {
            const int outermost = FindOutermost(side, accepts);
            if (outermost < 0)
                break;
            bounds[side] = m_nodes[outermost].box[side];
        }
        return bounds;
    }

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

    static constexpr std::size_t mostWaiting = 4;

    // Where every search begins.
    std::vector<int> GetTops() const
    {
        std::vector<int> tops = m_waiting;
        if (m_root >= 0)
            tops.push_back(m_root);
        return tops;
    }

    void SortIn(int leaf)
    {
        if (m_root < 0) {
            m_root = leaf;
            return;
        }
        const int sibling = FindSibling(m_nodes[leaf].box);
        const int parent = m_nodes[sibling].parent;
        Replace(parent, sibling, Join(sibling, leaf));
        Refresh(parent);
    }

    // The accepted shape that reaches farthest to a side of the box, -1 without any.
    int FindOutermost(int side, const std::function<bool(Tag)>& accepts) const
    {
        const double outwards = side % 2 ? 1 : -1;

        // In a flat drawing all reach equally far up and down; then the smallest branch is the shortest way to a leaf.
        std::priority_queue<std::tuple<double, int, int>> candidates;
        const auto add = [&](int node) {
            if (node >= 0 && m_nodes[node].shapes > 0)
                candidates.push({ outwards * m_nodes[node].GetBoxOfShapes()[side], -m_nodes[node].leaves, node });
        };
        std::ranges::for_each(GetTops(), add);
        while (!candidates.empty()) {
            const int farthest = std::get<2>(candidates.top());
            candidates.pop();
            const Node& node = m_nodes[farthest];
            if (node.IsLeaf() && accepts(node.entity))
                return farthest;
            add(node.children[0]);
            add(node.children[1]);
        }
        return -1;
    }

    // The branches that meet a window.
    struct Surroundings {
        ViewWindow window;
        std::vector<int> branches;
    };
    static constexpr std::size_t mostSurroundings = 16;

    // The cursor moves in small steps, so that most searches need not begin at the root.
    const std::vector<int>& FindSurroundings(const ViewWindow& window)
    {
        if (!m_surroundings || !IsInside(window, m_surroundings->window)) {
            constexpr double steps = 6;
            m_surroundings = { Grow(window, steps), {} };
            m_surroundings->branches = FindBranches(m_surroundings->window);
        }
        return m_surroundings->branches;
    }

    // Level by level, until the branches are many or end.
    std::vector<int> FindBranches(const ViewWindow& window) const
    {
        const BoxInView view(window, {});
        std::vector<int> branches, next = GetTops();
        while (next != branches && next.size() <= mostSurroundings) {
            branches = std::exchange(next, {});
            for (int branch : branches) {
                const Node& node = m_nodes[branch];
                if (node.IsLeaf())
                    next.push_back(branch);
                else
                    std::ranges::copy_if(node.children, std::back_inserter(next),
                        [&](int child) { return view.Distance(m_nodes[child].box) >= 0; });
            }
        }
        return branches;
    }

    int NewNode(const Node& node)
    {
        if (m_free.empty()) {
            m_nodes.push_back(node);
            return static_cast<int>(m_nodes.size()) - 1;
        }
        const int place = m_free.back();
        m_free.pop_back();
        m_nodes[place] = node;
        return place;
    }

    // The leaf beside which a box makes its surroundings grow least.
    int FindSibling(const BOX3_box& box) const
    {
        int node = m_root;
        while (!m_nodes[node].IsLeaf()) {
            const auto growth = [&](int child) {
                return Size(Union(m_nodes[child].box, box)) - Size(m_nodes[child].box);
            };
            const auto& children = m_nodes[node].children;
            node = children[growth(children[1]) < growth(children[0])];
        }
        return node;
    }

    int Join(int first, int second)
    {
        const int branch = NewNode({ .box = {}, .children = { first, second } });
        m_nodes[first].parent = m_nodes[second].parent = branch;
        Measure(m_nodes[branch]);
        return branch;
    }

    void Measure(Node& branch)
    {
        const Node &first = m_nodes[branch.children[0]], &second = m_nodes[branch.children[1]];
        branch.box = Union(first.box, second.box);
        branch.leaves = first.leaves + second.leaves;
        branch.shapes = first.shapes + second.shapes;
        branch.boxOfShapes =
            Union((first.shapes ? first : second).GetBoxOfShapes(), (second.shapes ? second : first).GetBoxOfShapes());
    }

    void Replace(int parent, int former, int node)
    {
        m_nodes[node].parent = parent;
        if (parent < 0) {
            m_root = node;
            return;
        }
        auto& children = m_nodes[parent].children;
        children[children[1] == former] = node;
    }

    // Measures a changed branch and all above it, and balances the largest one that needs it.
    void Refresh(int branch)
    {
        int unbalanced = -1;
        for (; branch >= 0; branch = m_nodes[branch].parent) {
            Measure(m_nodes[branch]);
            if (!IsBalanced(m_nodes[branch]))
                unbalanced = branch;
        }
        if (unbalanced >= 0)
            Rebuild(unbalanced);
    }

    bool IsBalanced(const Node& branch) const
    {
        constexpr int small = 8;
        const int larger = std::max(m_nodes[branch.children[0]].leaves, m_nodes[branch.children[1]].leaves);
        return branch.leaves <= small || 4 * larger <= 3 * branch.leaves;
    }

    void Rebuild(int branch)
    {
        const int parent = m_nodes[branch].parent;
        std::vector<int> leaves;
        leaves.reserve(m_nodes[branch].leaves);
        TakeApart(branch, leaves);
        Replace(parent, branch, Build(leaves.data(), leaves.data() + leaves.size()));
    }

    void TakeApart(int node, std::vector<int>& leaves)
    {
        if (m_nodes[node].IsLeaf()) {
            leaves.push_back(node);
            return;
        }
        for (int child : m_nodes[node].children)
            TakeApart(child, leaves);
        m_free.push_back(node);
    }

    // Halves the leaves across their longest side.
    int Build(int* first, int* last)
    {
        if (last - first == 1)
            return *first;
        BOX3_box all = m_nodes[*first].box;
        for (const int* leaf = first + 1; leaf != last; leaf++)
            all = Union(all, m_nodes[*leaf].box);
        int axis = 0;
        for (int other : { 1, 2 })
            if (all[2 * other + 1] - all[2 * other] > all[2 * axis + 1] - all[2 * axis])
                axis = other;
        int* middle = first + (last - first) / 2;
        std::nth_element(first, middle, last, [&](int a, int b) {
            const BOX3_box &boxA = m_nodes[a].box, &boxB = m_nodes[b].box;
            return boxA[2 * axis] + boxA[2 * axis + 1] < boxB[2 * axis] + boxB[2 * axis + 1];
        });
        const int low = Build(first, middle);
        return Join(low, Build(middle, last));
    }

    std::vector<Node> m_nodes;
    std::vector<int> m_free;
    int m_root = -1;
    std::vector<int> m_waiting;  // The oldest first
    std::optional<Surroundings> m_surroundings;
};

namespace {

// By part or view.
System::SessionState<std::unordered_map<Tag, BoxTree>> s_trees;

// By assembly. A component that dies keeps its leaf, as undo may bring it back.
System::SessionState<std::unordered_map<Tag, BoxTree>> s_componentTrees;

// A part that components show. They stand in their assemblies' trees with its room: a box with some play around what it
// holds, so that most changes of the part don't concern them.
struct ShownPart {
    struct Use {
        Tag component, assembly;
        Math::Matrix4 map;
        int leaf = -1;
    };

    std::vector<Use> uses;
    BOX3_box room = Math::GrowingBox().Get();
};

System::SessionState<std::unordered_map<Tag, ShownPart>> s_shownParts;

void FitRoom(Tag part);

void PutInTree(ShownPart::Use& use, const BOX3_box& room)
{
    BoxTree& tree = (*s_componentTrees)[use.assembly];
    if (use.leaf >= 0)
        tree.Remove(use.leaf);
    use.leaf = tree.Insert(BoxAround(room, use.map), use.component);
    FitRoom(use.assembly);
}

// When the part has outgrown its room or fills little of it.
void FitRoom(Tag part)
{
    const auto found = s_shownParts->find(part);
    if (found == s_shownParts->end())
        return;
    const BOX3_box held = Union((*s_trees)[part].GetBox(), FindRoomOfComponents(part));
    auto& [uses, room] = found->second;
    if (BOX3_is_empty(held) || (Union(room, held) == room && Size(room) <= 2 * Size(held)))
        return;
    constexpr double play = 0.125;
    room = Grow(held, play);
    for (ShownPart::Use& use : uses)
        PutInTree(use, room);
}

ViewWindow WindowInside(Tag component, const ViewWindow& window)
{
    const auto enter = [&](const Math::Vector3& seen) {
        return ToVector(OCC_map_to_prototype(component, ToPoint(Transposed(window.view) * seen)));
    };
    const Math::Vector3 origin = enter({});
    const auto axis = [&](const Math::Vector3& seen) { return Unit(enter(seen) - origin); };
    const Math::Matrix3 view = Math::FromRows(axis({ 1, 0, 0 }), axis({ 0, 1, 0 }), axis({ 0, 0, 1 }));
    const auto corner = [&](const Math::Point2& seen) {
        const Math::Vector3 place = view * enter({ seen.x, seen.y, 0 });
        return Math::Point2 { place.x, place.y };
    };
    return { view, corner(window.low), corner(window.high) };
}

// Those that the assembly holds itself, the oldest first.
std::vector<Tag> FindOwnComponents(Tag assembly, const ViewWindow& window)
{
    std::vector<Tag> components;
    if (const auto tree = s_componentTrees->find(assembly); tree != s_componentTrees->end())
        components = tree->second.FindAll(window);
    std::erase_if(
        components, [](Tag component) { return !OCC_is_part_occurrence(component) || RM_is_hidden(component); });
    std::ranges::sort(components);
    return components;
}

}

Extent Extent::Of(Tag entity)
{
    Extent extent;
    extent.m_entity = entity;
    return extent;
}

Extent::Extent(Extent&& other) noexcept
    : m_box(other.m_box), m_entity(std::exchange(other.m_entity, NULL_TAG)), m_places(std::move(other.m_places))
{}

Extent& Extent::operator=(const Extent& other)
{
    if (m_box == other.m_box && StandsInItsPlaces())
        return *this;
    LeaveIndex();
    m_box = other.m_box;
    VisitTrees([this](BoxTree& tree) {
        m_places.push_back({ &tree, tree.Insert(m_box, m_entity, !IsAnnotation(m_entity)) });
    });
    if (!m_places.empty())
        FitRoom(OM::TagToTypedPointer<RM_entity>(m_entity)->GetOwningPart());
    return *this;
}

template <class Visitor> void Extent::VisitTrees(const Visitor& visitor) const
{
    const auto* entity = OM::TagToTypedPointer<RM_displayable_entity>(m_entity);
    if (!entity || IsEmpty())
        return;
    bool hasView = false;
    for (int i = 0; i < entity->views.GetCount(); i++)
        if (const OM::TaggedObject* view = entity->views.GetNth(i)) {
            visitor((*s_trees)[view->GetTag()]);
            hasView = true;
        }
    if (!hasView)
        visitor((*s_trees)[entity->GetOwningPart()]);
}

bool Extent::StandsInItsPlaces() const
{
    std::size_t count = 0;
    bool stands = true;
    VisitTrees([&](const BoxTree& tree) {
        stands = stands && count < m_places.size() && m_places[count].tree == &tree;
        count++;
    });
    return stands && count == m_places.size();
}

void Extent::LeaveIndex()
{
    for (const Place& place : m_places)
        place.tree->Remove(place.leaf);
    m_places.clear();
}

ViewWindow WindowAround(const Math::Matrix3& view, const Math::Point3& point, double halfWidth)
{
    const Math::Vector3 seen = view * ToVector(point);
    return { view, { seen.x - halfWidth, seen.y - halfWidth }, { seen.x + halfWidth, seen.y + halfWidth } };
}

void VisitEntities(
    Tag partOrView, const ViewWindow& window, const Math::Point3& nearest, const std::function<bool(Tag)>& visitor)
{
    if (const auto tree = s_trees->find(partOrView); tree != s_trees->end())
        tree->second.Visit(window, nearest, visitor);
}

void VisitAllEntities(Tag partOrView, const ViewWindow& window, const std::function<void(Tag)>& visitor)
{
    if (const auto tree = s_trees->find(partOrView); tree != s_trees->end())
        OM::ForEachFetchingAhead(tree->second.FindAll(window), visitor);
}

BOX3_box FindBounds(Tag partOrView, const std::function<bool(Tag)>& accepts)
{
    const auto tree = s_trees->find(partOrView);
    return tree == s_trees->end() ? Extent().GetBox() : tree->second.FindBounds(accepts);
}

void AddToComponentIndex(Tag component)
{
    const Tag part = OCC_ask_part_of_part_occ(component);
    const Tag assembly = OM::TagToTypedPointer<RM_entity>(component)->GetOwningPart();
    auto& [uses, room] = (*s_shownParts)[part];
    uses.push_back({ component, assembly, OCC_ask_transform_of_occ(component) });
    if (BOX3_is_empty(room))
        FitRoom(part);
    else
        PutInTree(uses.back(), room);
}

void VisitComponents(Tag assembly, const ViewWindow& window, const ComponentVisitor& visitor)
{
    for (const Tag component : FindOwnComponents(assembly, window)) {
        const ViewWindow inside = WindowInside(component, window);
        visitor(component, inside);
        VisitComponents(OCC_ask_part_of_part_occ(component), inside, [&](Tag inner, const ViewWindow& insideInner) {
            if (const Tag shown = OCC_ask_occ_of_proto_in_part_occ(inner, component); !RM_is_hidden(shown))
                visitor(shown, insideInner);
        });
    }
}

BOX3_box FindRoomOfComponents(Tag assembly)
{
    const auto tree = s_componentTrees->find(assembly);
    return tree == s_componentTrees->end() ? Math::GrowingBox().Get() : tree->second.GetBox();
}

}
