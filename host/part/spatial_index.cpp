#include "host/part/spatial_index.h"

#include <algorithm>
#include <utility>

#include "host/part/box_tree.h"
#include "host/part/component_index.h"
#include "host/part/entity_records.h"
#include "host/system/reset.h"

namespace Quor::Headless {

namespace {

// By part or view.
System::SessionState<std::unordered_map<Tag, BoxTree>> s_trees;

bool IsAnnotation(Tag entity)
{
    const int type = RM_ask_entity_type(entity);
    return type == RM_annotation || type == RM_dimension;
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
        FitComponentsOf(OM::TagToTypedPointer<RM_entity>(m_entity)->GetOwningPart());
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

void VisitEntities(
    Tag partOrView, const ViewWindow& window, const Math::Point3& nearest, const std::function<bool(Tag)>& visitor)
{
    if (const auto tree = s_trees->find(partOrView); tree != s_trees->end())
        tree->second.Visit(window, nearest, visitor);
}

void VisitAllEntities(Tag partOrView, const ViewWindow& window, const std::function<void(Tag)>& visitor)
{
    if (const auto tree = s_trees->find(partOrView); tree != s_trees->end())
        std::ranges::for_each(tree->second.FindAll(window), visitor);
}

BOX3_box FindBounds(Tag partOrView, const std::function<bool(Tag)>& accepts)
{
    const auto tree = s_trees->find(partOrView);
    return tree == s_trees->end() ? Extent().GetBox() : tree->second.FindBounds(accepts);
}

BOX3_box BoxAroundEntities(Tag part) { return (*s_trees)[part].GetBox(); }

}
