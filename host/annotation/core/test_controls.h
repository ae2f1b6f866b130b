#pragma once

#include <vector>

#include "host/annotation/core/annotation_services.h"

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
    static void SetContext(Tag annotation, Service::ContextType contextType, OM::Object* service = nullptr);
};

}
