#pragma once

#include "host/part/spatial_index.h"

// The spatial index of an assembly's components. Each stands there with a box somewhat larger than what its part holds,
// which keeps up with that part.

namespace Quor::Headless {

// Where a component stands in the index. It goes there when this is written, so that undo brings it back, and leaves
// when the component dies.
class ComponentPlace {
public:
    ComponentPlace() = default;

    // The place of this component, outside the index at first.
    static ComponentPlace Of(Tag component);

    static ComponentPlace InIndex();

    // A copy is a value without a place.
    ComponentPlace(const ComponentPlace& other) : m_isInIndex(other.m_isInIndex) {}
    ComponentPlace(ComponentPlace&& other) noexcept;
    ComponentPlace& operator=(const ComponentPlace& other);
    ~ComponentPlace() { Leave(); }

private:
    void Leave();

    Tag m_component = NULL_TAG, m_part = NULL_TAG;
    bool m_isInIndex = false;
};

// The components that show a part, wherever they stand; the oldest first.
std::vector<Tag> FindUsesOf(Tag part);

// After a change of what a part holds: its components keep up when it has outgrown its box or fills little of it.
void FitComponentsOf(Tag part);

// Visits the components, at every depth, that aren't hidden and may show something in the window, each with the window
// as it lies in its part. The cost doesn't depend on the components that lie elsewhere.
using ComponentVisitor = std::function<void(Tag component, const ViewWindow& inside)>;
void VisitComponents(Tag assembly, const ViewWindow& window, const ComponentVisitor& visitor);

// Generously around all that the components show; empty without any.
BOX3_box FindRoomOfComponents(Tag assembly);

}
