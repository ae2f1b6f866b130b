#pragma once

#include <vector>

#include "host/math/points_and_matrices.h"
#include "host/object_model/objects.h"

namespace Quor {

// Whether the object is an occurrence of an entity or of a part.
bool OCC_is_occurrence(Tag object);

bool OCC_is_entity_occurrence(Tag object);

// A component.
bool OCC_is_part_occurrence(Tag object);

// The object shown; the object itself when it is no occurrence, 0 when the prototype is gone.
Tag OCC_ask_prototype_of_occ(Tag occurrence);

// The same through components at every depth.
Tag OCC_ask_original_of_occ(Tag occurrence);

// From the prototype's part to the root part; identity when there is none.
Math::Matrix4 OCC_ask_transform_of_occ(Tag occurrence);

// The way back: a place in the root part, for the prototype's part.
Math::Point3 OCC_map_to_prototype(Tag occurrence, const Math::Point3& place);

// Part that a component shows.
Tag OCC_ask_part_of_part_occ(Tag component);

// The component that shows an occurrence, 0 for a topmost component.
Tag OCC_ask_parent_part_occ(Tag occurrence);

// An object of a part as each component of an assembly shows it, at every depth.
std::vector<Tag> OCC_ask_occs_of_entity_in_part(Tag object, Tag assembly);

// The same in the displayed part.
std::vector<Tag> OCC_ask_occurrences_of_entity(Tag object);

// The prototype as the component shows it, 0 when it does not.
Tag OCC_ask_occ_of_proto_in_part_occ(Tag prototype, Tag component);

// It has no components.
bool ASSY_is_piece_part(Tag part);

}

namespace Quor::Headless {

// Shows a part, with everything that it holds, inside another one. None when it would come to contain itself.
Tag AddComponent(Tag parentPart, Tag part, const Math::Matrix4& map = {});

// The parts that a part shows inside itself.
std::vector<Tag> ComponentsOf(Tag part);

// With those that they show in turn, at every depth.
std::vector<Tag> AllComponentsOf(Tag part);

}
