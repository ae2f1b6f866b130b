#pragma once

#include "host/math/points_and_matrices.h"
#include "host/object_model/objects.h"

namespace Quor {
struct RUBBERBAND_rubberband_data_s;
}

namespace Quor::AnnotUI {

// Where the user puts the origin of the annotation; nothing holds it there.
struct OriginToolAnswer {
    int toolType;
    Math::Point3 point;
};

}

namespace Quor::AnnotUI::Origin {

// The modal origin tool

// Moves the rubberband's annotation; 1 = placed, 0 = cancelled.
int LaunchFromBlock(RUBBERBAND_rubberband_data_s* data, int toolType, int* usedToolType);

// Moves an existing annotation; true = placed.
bool LaunchFromBlockForEdit(Tag annotation, int toolType, int* usedToolType);

}
