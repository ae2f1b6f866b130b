#pragma once

#include <vector>

#include "host/object_model/objects.h"

namespace Quor::PMI {

// Annotations stacked on each other share associated objects and one leader.
class PmiStackManager {
public:
    static bool IsPartOfAStack(Tag annotation);

    // One member of its stack has a leader.
    static bool IsStackWithLeader(Tag annotation);

    static bool IsPmiSymbolTopOfStack(Tag annotation);

    // Objects of the whole stack, in order; a stacked annotation may be associated with these only. Answers their
    // count.
    static int GetStackAssociatedObjects(Tag annotation, std::vector<Tag>& objects, int option = 0);

    // Host side: takes the angle of the lower one, as a placement does.
    static void Stack(Tag annotation, Tag onto);
};

}
