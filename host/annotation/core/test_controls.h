#pragma once

#include "host/object_model/objects.h"

namespace Quor::Annot {

// States into which a test brings an annotation, until the session is reset.
struct TestControls {
    static void RefusePlane(Tag annotation, Tag plane);
    static void Retain(Tag annotation);

    // What the annotations ask

    static bool IsPlaneRefused(Tag annotation, Tag plane);
    static bool IsRetained(Tag annotation);
};

}
