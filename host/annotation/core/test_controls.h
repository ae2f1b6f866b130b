#pragma once

#include <optional>

#include "host/object_model/objects.h"

namespace Quor::Annot {

// Faults and states that a test provokes; each acts on the next call or on the given object, until the session is
// reset.
struct TestControls {
    // CreateBuilder answers the code.
    static void FailNextBuilder(int code);

    // 0: CreateObject answers 0.
    static void FailNextCreate(int code);

    static void FailNextEdit(int code);
    static void RefusePlane(Tag annotation, Tag plane);
    static void Retain(Tag annotation);

    // What the annotations and builders ask

    static std::optional<int> TakeBuilderFault();
    static std::optional<int> TakeCreateFault();
    static std::optional<int> TakeEditFault();
    static bool IsPlaneRefused(Tag annotation, Tag plane);
    static bool IsRetained(Tag annotation);
};

}
