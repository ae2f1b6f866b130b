// The concept model of a ship, which frame bars mark.

#include "host/annotation/symbol/frame_bar_object.h"
#include "host/part/part_context.h"
#include "session/vocabulary.h"

namespace Quor::Session {

namespace {

// Adds one element to the ship model of the work part, from a name, a kind and a place that are
// read in this order.
const Word s_shipElement(Word::scene,
    { "ship-element", "NAME KIND PLACE", "adds a frame, a deck or the like to the ship, at a place of its axis" },
    [](Player&, Line& line) {
        const std::string name = line.TakeWord("a name");
        // The position in this list is cast to the enum, so the words must follow its order:
        // "deck" gives 7.
        const int kind = line.TakeChoice("a kind",
            { "aft", "forward", "centerline", "baseline", "waterline", "insert-area", "bulkhead", "deck", "frame",
                "inter-frame", "y-frame", "z-frame" });
        Annot::ShipModel::AddElement(CONTEXT_ask_work_part(),
            { name, static_cast<JA_ANNOT_frame_bar_elements>(kind), line.TakeNumber("a place") });
    });

}

}
