/*
 * Keeps a tree of component boxes for each assembly, and for each shown part its uses and the room
 * they take. Writing a ComponentPlace enters a component under its part and puts its box in the
 * assembly's tree. A part that outgrows its room, or fills too little of it, gets a new one; its
 * uses are then placed again, which may in turn change the rooms of the assemblies above.
 * VisitComponents goes the other way, down from an assembly, and carries the window into each
 * part.
 */
#include "host/part/component_index.h"

#include <algorithm>
#include <map>
#include <unordered_map>
#include <utility>

#include "host/part/box_tree.h"
#include "host/part/occurrences.h"
#include "host/system/reset.h"

namespace Quor::Headless {

namespace {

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

// Goes around the eight mapped corners, so the box of a turned component is larger than needed: a
// square of side 1 turned by 45 degrees gets about 1.41.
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

// By assembly.
System::SessionState<std::unordered_map<Tag, BoxTree>> s_componentTrees;

// A part that components show. They stand in their assemblies' trees with its room: a box with some play around what it
// holds, so that most changes of the part don't concern them.
struct ShownPart {
    struct Use {
        Tag assembly;
        // From the part into the assembly.
        Math::Matrix4 map;
        // Below 0 while it isn't in the tree, as when the part holds nothing yet.
        int leaf = -1;
    };

    std::map<Tag, Use> uses;  // By component
    BOX3_box room = Math::GrowingBox().Get();
};

// By part. An entry goes with its last use.
System::SessionState<std::unordered_map<Tag, ShownPart>> s_shownParts;

void TakeFromTree(ShownPart::Use& use)
{
    // Resetting the number makes a second call harmless; the tree may give it to another leaf.
    if (use.leaf >= 0)
        (*s_componentTrees)[use.assembly].Remove(std::exchange(use.leaf, -1));
}

void PutInTree(Tag component, ShownPart::Use& use, const BOX3_box& room)
{
    TakeFromTree(use);
    use.leaf = (*s_componentTrees)[use.assembly].Insert(BoxAround(room, use.map), component);
    // The assembly may itself be shown by components. The climb ends at a part that isn't shown or
    // whose room still fits, so assemblies must not contain themselves.
    FitComponentsOf(use.assembly);
}

// Maps the view's origin and axes into the part, then measures the corners along the new axes.
// Subtracting the origin leaves pure directions, and Unit takes out any scale. If the mapping
// takes 10 off x and the view looks along z, a window from 0 to 5 becomes -10 to -5.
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
    // The tree answers in no particular order.
    std::ranges::sort(components);
    return components;
}

}

void FitComponentsOf(Tag part)
{
    const auto found = s_shownParts->find(part);
    if (found == s_shownParts->end())
        return;
    const BOX3_box held = Union(BoxAroundEntities(part), FindRoomOfComponents(part));
    auto& [uses, room] = found->second;
    // A part that holds nothing keeps its former room. Otherwise the room stays while it surrounds
    // what is held and its sides sum to at most twice as much. With play, held sides of 10 in sum
    // get a room of 12.5, which lasts until they shrink below 6.25.
    if (BOX3_is_empty(held) || (Union(room, held) == room && Size(room) <= 2 * Size(held)))
        return;
    constexpr double play = 0.125;
    room = Grow(held, play);
    for (auto& [component, use] : uses)
        PutInTree(component, use, room);
}

ComponentPlace ComponentPlace::Of(Tag component)
{
    ComponentPlace place;
    place.m_component = component;
    return place;
}

ComponentPlace ComponentPlace::InIndex()
{
    ComponentPlace place;
    place.m_isInIndex = true;
    return place;
}

// The place passes to the new object, so that the destructor of the old one takes nothing out. The
// index knows components by tag and needs no change.
ComponentPlace::ComponentPlace(ComponentPlace&& other) noexcept
    : m_component(std::exchange(other.m_component, NULL_TAG)),
      m_part(std::exchange(other.m_part, NULL_TAG)),
      m_isInIndex(other.m_isInIndex)
{}

// Takes over just the wish to be in the index; the component stays this object's own. Writing it
// again also refreshes part, assembly and transform.
ComponentPlace& ComponentPlace::operator=(const ComponentPlace& other)
{
    // Must come first: the entry written below starts without a leaf number, and the old leaf
    // would stay in the tree.
    Leave();
    m_isInIndex = other.m_isInIndex;
    if (!m_isInIndex || !m_component)
        return *this;
    m_part = OCC_ask_part_of_part_occ(m_component);
    const Tag assembly = OM::TagToTypedPointer<RM_entity>(m_component)->GetOwningPart();
    auto& [uses, room] = (*s_shownParts)[m_part];
    ShownPart::Use& use =
        uses.insert_or_assign(m_component, ShownPart::Use { assembly, OCC_ask_transform_of_occ(m_component) })
            .first->second;
    // Without a room yet, the part is measured and all its uses are placed. If it holds nothing,
    // the use waits without a leaf for a later FitComponentsOf.
    if (BOX3_is_empty(room))
        FitComponentsOf(m_part);
    else
        PutInTree(m_component, use, room);
    return *this;
}

void ComponentPlace::Leave()
{
    if (!m_part)
        return;
    const auto shown = s_shownParts->find(std::exchange(m_part, NULL_TAG));
    if (shown == s_shownParts->end())
        return;
    auto& uses = shown->second.uses;
    if (const auto use = uses.find(m_component); use != uses.end()) {
        TakeFromTree(use->second);
        uses.erase(use);
    }
    if (uses.empty())
        s_shownParts->erase(shown);
}

std::vector<Tag> FindUsesOf(Tag part)
{
    std::vector<Tag> components;
    if (const auto shown = s_shownParts->find(part); shown != s_shownParts->end())
        for (const auto& use : shown->second.uses)
            components.push_back(use.first);
    return components;
}

void VisitComponents(Tag assembly, const ViewWindow& window, const ComponentVisitor& visitor)
{
    for (const Tag component : FindOwnComponents(assembly, window)) {
        const ViewWindow inside = WindowInside(component, window);
        visitor(component, inside);
        // Inner tags belong to the component's part, so each level translates them into its own
        // occurrences on the way out: a component three levels down is translated twice. It may be
        // hidden here though its prototype isn't, hence the second test.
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
