// What dimensions measure beside plain geometry, and the sketches that they drive.

#include "host/geometry/features.h"

#include "host/annotation/dimension/sketches.h"
#include "host/geometry/target_areas.h"
#include "session/vocabulary.h"

namespace Quor::Session {

namespace {

const ObjectWord s_hole({ "hole", "NAME X Y Z  DX DY DZ  DIAMETER [THREAD DEPTH]",
                            "makes a hole from its mouth and the way to its bottom" },
    [](Player&, Line& line) {
        const Math::Point3 mouth = line.TakePoint("a mouth");
        const Math::Vector3 depth = line.TakeDirection("the way to the bottom");
        const double diameter = line.TakeLength("a diameter");
        if (!line.HasMore())
            return Headless::CreateHole(mouth, depth, diameter);
        const std::string thread = line.TakeWord("a thread");
        return Headless::CreateHole(mouth, depth, diameter, thread, line.TakeLength("the depth of the thread"));
    });

const ObjectWord s_ring({ "ring", "NAME X Y Z  OUTER INNER", "makes an annular target area from its centre and radii" },
    [](Player&, Line& line) {
        const Math::Point3 centre = line.TakePoint("a centre");
        const Tag outer = Headless::CreateArc(centre, line.TakeLength("an outer radius"));
        return Headless::CreateTargetArea({ outer, Headless::CreateArc(centre, line.TakeLength("an inner radius")) });
    });

const ObjectWord s_sketch(
    { "sketch", "NAME", "makes a sketch and works in it" }, [](Player&, Line&) { return Headless::CreateSketch(); });

}

}
