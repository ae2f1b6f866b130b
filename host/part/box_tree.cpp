/*
 * Finds the entities whose boxes meet a rectangular window of a view, or the shape that reaches
 * farthest to a side, without testing every box. Insert puts a leaf on a short waiting list, and
 * later insertions move it into a binary tree; Remove takes it from either place. Window searches
 * start from a remembered set of branches around an earlier window, which Insert and Remove
 * discard. Nodes refer to one another by their number in one vector, and freed numbers are used
 * again, so a leaf's number is valid just until its Remove.
 */
#include "host/part/box_tree.h"

#include <algorithm>
#include <cmath>
#include <queue>
#include <utility>

namespace Quor::Headless {

namespace {

// FindBranches answers no more than mostSurroundings branches, so the room that Visit reserves
// holds all its starting points.
constexpr std::size_t mostWaiting = 4, mostSurroundings = 16;

// Low and high are measured along the axes of their own view, so windows of different views can't
// be compared and count as not inside.
bool IsInside(const ViewWindow& inner, const ViewWindow& outer)
{
    return inner.view == outer.view && inner.low.x >= outer.low.x && inner.low.y >= outer.low.y
        && inner.high.x <= outer.high.x && inner.high.y <= outer.high.y;
}

// By a multiple of its size on each side.
ViewWindow Grow(const ViewWindow& window, double factor)
{
    const double x = factor * (window.high.x - window.low.x), y = factor * (window.high.y - window.low.y);
    return { window.view, { window.low.x - x, window.low.y - y }, { window.high.x + x, window.high.y + y } };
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
        // A box that just touches the edge still meets the window.
        if (u + halfWidth < m_window.low.x || u - halfWidth > m_window.high.x || v + halfHeight < m_window.low.y
            || v - halfHeight > m_window.high.y)
            return -1;
        // 0 when the point lies within the span of the box. A box with its middle at 5 and a half
        // width of 2 spans 3 to 7: a point at 1 gives 4 - 2 = 2, a point at 4 gives 0.
        const double du = std::max(0.0, std::abs(u - m_u) - halfWidth);
        const double dv = std::max(0.0, std::abs(v - m_v) - halfHeight);
        return du * du + dv * dv;
    }

private:
    // The absolute values pick the corner that lies farthest along the direction. Direction (0.6,
    // 0.8, 0) and size (10, 5, 0) give (6 + 4) / 2 = 5.
    static double HalfExtent(const Math::Vector3& direction, const Math::Vector3& size)
    {
        return (std::abs(direction.x) * size.x + std::abs(direction.y) * size.y + std::abs(direction.z) * size.z) / 2;
    }

    // A reference: the window must outlive this object.
    const ViewWindow& m_window;
    // Declared before m_u and m_v, whose initialisers read them.
    const Math::Vector3 m_x, m_y;
    const double m_u, m_v;
};

}

BOX3_box Union(const BOX3_box& a, const BOX3_box& b)
{
    return { std::min(a[0], b[0]), std::max(a[1], b[1]), std::min(a[2], b[2]), std::max(a[3], b[3]),
        std::min(a[4], b[4]), std::max(a[5], b[5]) };
}

double Size(const BOX3_box& box) { return box[1] - box[0] + box[3] - box[2] + box[5] - box[4]; }

int BoxTree::Insert(const BOX3_box& box, Tag entity, bool isShape)
{
    // The remembered branches lack the new leaf, and a rebuild may free some of them.
    m_surroundings.reset();
    const int leaf = NewNode({ .box = box, .shapes = isShape, .entity = entity });
    if (m_waiting.size() == mostWaiting) {
        SortIn(m_waiting.front());
        m_waiting.erase(m_waiting.begin());
    }
    return m_waiting.emplace_back(leaf);
}

void BoxTree::Remove(int leaf)
{
    m_surroundings.reset();
    const int branch = m_nodes[leaf].parent;
    m_free.push_back(leaf);
    // Neither a waiting leaf nor a root that is itself a leaf has a branch above it that would
    // have to be closed up.
    if (std::erase(m_waiting, leaf) || branch < 0) {
        if (leaf == m_root)
            m_root = -1;
        if (m_root < 0 && m_waiting.empty())
            *this = {};  // Gives its room back
        return;
    }
    const auto& children = m_nodes[branch].children;
    // The comparison gives 0 or 1 and so picks the other child.
    const int sibling = children[children[0] == leaf];
    const int parent = m_nodes[branch].parent;
    // A branch needs two children, so it goes too, and the sibling moves up into its place.
    m_free.push_back(branch);
    Replace(parent, branch, sibling);
    Refresh(parent);
}

// The box of a branch surrounds those of its children, so the branch is at least as near as they
// are. When a leaf comes to the front of the queue, nothing still in it can be nearer. The visitor
// must not insert or remove here, because the queue holds node numbers.
void BoxTree::Visit(const ViewWindow& window, const Math::Point3& nearest, const std::function<bool(Tag)>& visitor)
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

std::vector<Tag> BoxTree::FindAll(const ViewWindow& window)
{
    // Just the sign of the distance is read here, so any point will do.
    const BoxInView view(window, {});
    std::vector<int> open = FindSurroundings(window);
    std::vector<Tag> entities;
    // By index, because the list grows during the walk, which would invalidate iterators.
    for (std::size_t next = 0; next < open.size(); next++) {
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

BOX3_box BoxTree::GetBox() const
{
    std::optional<BOX3_box> box;
    for (const int top : GetTops())
        box = Union(box.value_or(m_nodes[top].box), m_nodes[top].box);
    return box.value_or(Math::GrowingBox().Get());
}

BOX3_box BoxTree::FindBounds(const std::function<bool(Tag)>& accepts) const
{
    // Low above high marks the empty box. It is returned when the first side already finds no
    // accepted shape.
    BOX3_box bounds { 1, -1, 1, -1, 1, -1 };
    for (int side = 0; side < 6; side++) {
        const int outermost = FindOutermost(side, accepts);
        if (outermost < 0)
            break;
        bounds[side] = m_nodes[outermost].box[side];
    }
    return bounds;
}

std::vector<int> BoxTree::GetTops() const
{
    std::vector<int> tops = m_waiting;
    if (m_root >= 0)
        tops.push_back(m_root);
    return tops;
}

void BoxTree::SortIn(int leaf)
{
    if (m_root < 0) {
        m_root = leaf;
        return;
    }
    const int sibling = FindSibling(m_nodes[leaf].box);
    // Read before Join, which makes the new branch the parent of the sibling.
    const int parent = m_nodes[sibling].parent;
    Replace(parent, sibling, Join(sibling, leaf));
    Refresh(parent);
}

int BoxTree::FindOutermost(int side, const std::function<bool(Tag)>& accepts) const
{
    // The queue yields the greatest value first, so low sides change their sign: a low x of -5
    // counts as 5 and comes before a low x of 2, which counts as -2.
    const double outwards = side % 2 ? 1 : -1;

    // In a flat drawing all reach equally far up and down; then the smallest branch is the shortest way to a leaf.
    std::priority_queue<std::tuple<double, int, int>> candidates;
    // Passes over the children -1 of a rejected leaf, and branches that hold nothing but
    // annotations.
    const auto add = [&](int node) {
        if (node >= 0 && m_nodes[node].shapes > 0)
            candidates.push({ outwards * m_nodes[node].GetBoxOfShapes()[side], -m_nodes[node].leaves, node });
    };
    std::ranges::for_each(GetTops(), add);
    while (!candidates.empty()) {
        const int farthest = std::get<2>(candidates.top());
        candidates.pop();
        const Node& node = m_nodes[farthest];
        // A branch reaches as far as the farthest shape in it, so the first accepted leaf to come
        // up can't be surpassed by what is left.
        if (node.IsLeaf() && accepts(node.entity))
            return farthest;
        add(node.children[0]);
        add(node.children[1]);
    }
    return -1;
}

const std::vector<int>& BoxTree::FindSurroundings(const ViewWindow& window)
{
    // With 6 sizes added on each side, a window from 0 to 10 is remembered as -60 to 70. A new
    // search is due when the window leaves that range or the view turns.
    if (!m_surroundings || !IsInside(window, m_surroundings->window)) {
        constexpr double steps = 6;
        m_surroundings = { Grow(window, steps), {} };
        m_surroundings->branches = FindBranches(m_surroundings->window);
    }
    return m_surroundings->branches;
}

std::vector<int> BoxTree::FindBranches(const ViewWindow& window) const
{
    const BoxInView view(window, {});
    std::vector<int> branches, next = GetTops();
    // Each round puts the children that meet the window in place of their branch. It ends when a
    // round changes nothing, as with leaves alone, or yields too many; then the level before is
    // the answer. Leaves among the tops stay untested, since the searches test every box again.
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

// Adding to the vector may move the nodes, so no reference into m_nodes may be held across a call.
int BoxTree::NewNode(const Node& node)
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

int BoxTree::FindSibling(const BOX3_box& box) const
{
    int node = m_root;
    while (!m_nodes[node].IsLeaf()) {
        // A child that would grow from 10 to 12 is preferred to one that would grow from 3 to 9. A
        // tie goes to the first child.
        const auto growth = [&](int child) { return Size(Union(m_nodes[child].box, box)) - Size(m_nodes[child].box); };
        const auto& children = m_nodes[node].children;
        node = children[growth(children[1]) < growth(children[0])];
    }
    return node;
}

int BoxTree::Join(int first, int second)
{
    const int branch = NewNode({ .box = {}, .children = { first, second } });
    m_nodes[first].parent = m_nodes[second].parent = branch;
    Measure(m_nodes[branch]);
    return branch;
}

void BoxTree::Measure(Node& branch)
{
    const Node &first = m_nodes[branch.children[0]], &second = m_nodes[branch.children[1]];
    branch.box = Union(first.box, second.box);
    branch.leaves = first.leaves + second.leaves;
    branch.shapes = first.shapes + second.shapes;
    // The other child stands in for one without shapes, so that annotations don't widen the box.
    // If neither has any, the result means nothing, and the count of 0 keeps FindOutermost from
    // reading it.
    branch.boxOfShapes =
        Union((first.shapes ? first : second).GetBoxOfShapes(), (second.shapes ? second : first).GetBoxOfShapes());
}

void BoxTree::Replace(int parent, int former, int node)
{
    m_nodes[node].parent = parent;
    if (parent < 0) {
        m_root = node;
        return;
    }
    auto& children = m_nodes[parent].children;
    children[children[1] == former] = node;
}

void BoxTree::Refresh(int branch)
{
    // The walk goes upwards, so the last one noted is the topmost. Rebuilding it balances what
    // lies below as well, and keeps its box and counts, so the branches above stay right.
    int unbalanced = -1;
    for (; branch >= 0; branch = m_nodes[branch].parent) {
        Measure(m_nodes[branch]);
        if (!IsBalanced(m_nodes[branch]))
            unbalanced = branch;
    }
    if (unbalanced >= 0)
        Rebuild(unbalanced);
}

bool BoxTree::IsBalanced(const Node& branch) const
{
    constexpr int small = 8;
    const int larger = std::max(m_nodes[branch.children[0]].leaves, m_nodes[branch.children[1]].leaves);
    // Of 12 leaves, 9 and 3 are still balanced (36 <= 36), 10 and 2 are not (40 > 36).
    return branch.leaves <= small || 4 * larger <= 3 * branch.leaves;
}

void BoxTree::Rebuild(int branch)
{
    // Read first: TakeApart frees this branch, and Build may use its number again.
    const int parent = m_nodes[branch].parent;
    std::vector<int> leaves;
    leaves.reserve(m_nodes[branch].leaves);
    TakeApart(branch, leaves);
    Replace(parent, branch, Build(leaves.data(), leaves.data() + leaves.size()));
}

void BoxTree::TakeApart(int node, std::vector<int>& leaves)
{
    if (m_nodes[node].IsLeaf()) {
        leaves.push_back(node);
        return;
    }
    for (int child : m_nodes[node].children)
        TakeApart(child, leaves);
    // Leaves aren't freed, so their numbers stay valid. A tree of n leaves has n - 1 branches,
    // just as many as Build then needs.
    m_free.push_back(node);
}

// Needs at least one leaf.
int BoxTree::Build(int* first, int* last)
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
    // Brings the lower centres before the middle without sorting fully; 9 leaves become 4 and 5,
    // even if centres coincide. Low + high is twice the centre, which compares the same.
    std::nth_element(first, middle, last, [&](int a, int b) {
        const BOX3_box &boxA = m_nodes[a].box, &boxB = m_nodes[b].box;
        return boxA[2 * axis] + boxA[2 * axis + 1] < boxB[2 * axis] + boxB[2 * axis + 1];
    });
    const int low = Build(first, middle);
    return Join(low, Build(middle, last));
}

}
