#pragma once

#include <functional>
#include <vector>

#include "host/math/boxes_and_planes.h"
#include "host/object_model/objects.h"
#include "host/part/view_window.h"

namespace Quor::Headless {

class BoxTree;

// Box around an entity in absolute coordinates. It stands in the spatial index of the entity's part, or of the views in
// which alone the entity is shown; writing it moves it there, so that undo does too.
class Extent {
public:
    Extent() = default;
    explicit Extent(const BOX3_box& box) : m_box(box) {}

    // The extent of this entity, empty at first.
    static Extent Of(Tag entity);

    // A copy is a value without a place in the index.
    Extent(const Extent& other) : m_box(other.m_box) {}
    Extent(Extent&& other) noexcept;
    Extent& operator=(const Extent& other);
    ~Extent() { LeaveIndex(); }

    const BOX3_box& GetBox() const { return m_box; }
    bool IsEmpty() const { return m_box[0] > m_box[1]; }

private:
    struct Place {
        BoxTree* tree;
        int leaf;
    };

    // The trees in which the extent belongs.
    template <class Visitor> void VisitTrees(const Visitor& visitor) const;

    bool StandsInItsPlaces() const;
    void LeaveIndex();

    BOX3_box m_box { 1, -1, 1, -1, 1, -1 };
    Tag m_entity = NULL_TAG;
    std::vector<Place> m_places;
};

// Visits the entities of a part (or those that depend on a view) whose extent meets the window, those nearest to the
// point first, until the visitor answers false. The cost doesn't depend on what else the part holds.
void VisitEntities(
    Tag partOrView, const ViewWindow& window, const Math::Point3& nearest, const std::function<bool(Tag)>& visitor);

// All of them, in no particular order; quicker where there are many.
void VisitAllEntities(Tag partOrView, const ViewWindow& window, const std::function<void(Tag)>& visitor);

// Box around the accepted entities of a part (or those that depend on a view), annotations left out; empty without any.
// Only those on the outside are asked, so that the cost hardly depends on what the part holds.
BOX3_box FindBounds(Tag partOrView, const std::function<bool(Tag)>& accepts);

// Box around all that a part shows in every view; empty without any.
BOX3_box BoxAroundEntities(Tag part);

}
