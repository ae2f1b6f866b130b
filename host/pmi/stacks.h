#pragma once

#include <vector>

#include "host/object_model/objects.h"

namespace Quor::PMI {

// Annotations stacked on each other share associated objects and one leader.
class PmiStackManager {
public:
    // The annotations of the stack, the lowest first; empty for an annotation that stands alone.
    static std::vector<Tag> GetStack(Tag annotation);

    static bool IsPartOfAStack(Tag annotation) { return !GetStack(annotation).empty(); }

    // One member of its stack has a leader.
    static bool IsStackWithLeader(Tag annotation);

    static bool IsPmiSymbolTopOfStack(Tag annotation);

    // Objects of the whole stack, in order; a stacked annotation may be associated with these only. Answers their
    // count.
    static int GetStackAssociatedObjects(Tag annotation, std::vector<Tag>& objects, int option = 0);

    // Host side: puts it on top, at the angle of the others.
    static void Stack(Tag annotation, Tag onto);
};

}
