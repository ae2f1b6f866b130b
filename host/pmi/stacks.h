#pragma once

#include <vector>

#include "host/object_model/objects.h"

namespace Quor::PMI {

// A PMI whose origin is stacked on another PMI stands on it for as long as it stays so. Together they share associated
// objects, their angle and one leader.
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

    // For the host: puts it on top, as a placement does.
    static void Stack(Tag annotation, Tag onto);
};

}
