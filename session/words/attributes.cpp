// What the dialogs of PMI attributes work on.

#include "host/part/materials.h"
#include "host/part/part_context.h"
#include "session/vocabulary.h"

namespace Quor::Session {

namespace {

const ObjectWord s_material({ "material", "NAME CATEGORY TITLE", "gives the part a material: METAL, PLASTIC or OTHER" },
    [](Player&, Line& line) {
        const std::string category = line.TakeWord("a category");
        return Headless::CreateMaterial(CONTEXT_ask_work_part(), line.TakeRest("a title"), category);
    });

}

}
