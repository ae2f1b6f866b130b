#pragma once

#include "host/object_model/objects.h"

namespace Quor {
struct SELECT_OBJECT_pick_s;
}

namespace Quor::Math {
struct Point3;
struct Vector3;
}

namespace Quor::PMI {

// While it is on, the work part is a component worked on inside its assembly; the maps go through the work occurrence.
class IPMIDesignInContextManager {
public:
    // While it is on, selections take objects of the assembly too.
    static bool IsDesignInContext();

    // Host side.
    static void SetDesignInContext(bool on);

    // The work part as the assembly shows it, 0 while it is off.
    static Tag AskShownWorkPart();

    enum MapStatus { usable = 0, unusable = 2 };

    // What the user picks in the assembly as the work part has it; 0 for an object of another component.
    static int MapObjectToWorkPart(Tag object, Tag& inWorkPart);

    // The same, but an object of another component stays as it is.
    static Tag AsWorkPartHasIt(Tag object);

    // With its places; empty for a pick on another component.
    static SELECT_OBJECT_pick_s MapPickToWorkPart(SELECT_OBJECT_pick_s pick);

    // The way back.
    static int MapObjectToAssembly(Tag object, Tag& inAssembly);

    // Mapped may be the same point.
    static void TransformPointToWorkPart(const Math::Point3& point, Math::Point3& mapped);
    static void TransformPointToAssembly(const Math::Point3& point, Math::Point3& mapped);

    // A direction, which keeps its length.
    static void TransformVectorToAssembly(const Math::Vector3& vector, Math::Vector3& mapped);

    // View for points made in this mode: the work view, unless another one was set; 0 takes that back.
    static void SetTargetView(Tag view);
    static Tag GetTargetView();
};

}
