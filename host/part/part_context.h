#pragma once

#include <vector>

#include "host/object_model/objects.h"

namespace Quor {

class PART_part;

// The part that the user works on, 0 when none; first argument of the builder creators.
Tag CONTEXT_ask_work_part();

// Component that is the work part, 0 when the root part is.
Tag CONTEXT_ask_work_occ();

// The work part, and the assemblies in which the user works on it.
std::vector<Tag> CONTEXT_ask_parts_of_work();

// Makes a component's part the work part, 0 the root part.
void CONTEXT_set_work_occ(Tag occurrence);

// Makes it root part and work part.
void PART_set_displayed_part(Tag part);

}

namespace Quor::Part::Context {

// Where the user works, to be brought back later.
struct RootPartContext {
    Tag rootPart = NULL_TAG, workOccurrence = NULL_TAG, workView = NULL_TAG;

    bool operator==(const RootPartContext&) const = default;
};

// Part in which builders are created.
Tag GetActiveWorkPartTag();
PART_part* GetActiveWorkPart();

// Root part of the drawing workflow.
Tag GetActiveRootPartTag();

// Top of the assembly: active drawing, margin displays, work view, PMI preferences.
Tag GetCoreRootPartTag();

}

namespace Quor {

Part::Context::RootPartContext CONTEXT_ask_user_root_part_context();

// Harmless when its part has been closed.
void CONTEXT_restore_user_root_part_context(const Part::Context::RootPartContext& context);

}
