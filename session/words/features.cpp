// What dimensions measure beside plain geometry, and the sketches that they drive.

#include "host/geometry/features.h"

#include "host/annotation/dimension/sketches.h"
#include "host/geometry/target_areas.h"
#include "session/vocabulary.h"

namespace Quor::Session {

namespace {

// Defines the words that make holes, ring-shaped target areas and sketches. Each is a static
// ObjectWord whose lambda reads its arguments from the Line from left to right, creates the object
// through Headless and returns its Tag. TakeForm reads the optional shape of a hole in the middle
// of s_hole's arguments, so whatever it leaves unread is taken there as the thread.
Headless::HoleForm TakeForm(Line& line)
{
    // The options are tried once each, in this order. After "taper 5 counterbore 10 3" the word
    // counterbore is still unread, and s_hole would take it as the name of a thread.
    Headless::HoleForm form;
    if (line.TakeIf("counterbore")) {
        form.counterboreDiameter = line.TakeLength("the diameter of the counterbore");
        form.counterboreDepth = line.TakeLength("its depth");
    }
    if (line.TakeIf("countersink")) {
        form.countersinkDiameter = line.TakeLength("the diameter of the countersink");
        form.countersinkAngle = line.TakeLength("its angle");
    }
    if (line.TakeIf("taper"))
        form.taperAngle = line.TakeLength("the angle of the taper");
    if (line.TakeIf("screw"))
        form.screwSize = line.TakeWord("the size of a screw");
    return form;
}

const ObjectWord s_hole({ "hole",
                            "NAME X Y Z  DX DY DZ  DIAMETER [counterbore DIAMETER DEPTH] [countersink DIAMETER ANGLE] "
                            "[taper ANGLE] [screw SIZE] [THREAD DEPTH [PITCH ANGLE]]",
                            "makes a hole from its mouth and the way to its bottom" },
    [](Player&, Line& line) {
        const Math::Point3 mouth = line.TakePoint("a mouth");
        const Math::Vector3 depth = line.TakeDirection("the way to the bottom");
        const double diameter = line.TakeLength("a diameter");
        Headless::HoleForm form = TakeForm(line);
        // A word that is left after the form names the thread, and then its depth is required.
        // Without one the hole gets "" and 0.
        const std::string thread = line.HasMore() ? line.TakeWord("a thread") : "";
        const double threadDepth = thread.empty() ? 0 : line.TakeLength("the depth of the thread");
        // Pitch and angle come as a pair: a pitch alone makes the next read ask for the angle.
        if (line.HasMore()) {
            form.threadPitch = line.TakeLength("the pitch of the thread");
            form.threadAngle = line.TakeLength("its angle");
        }
        // CreateHole has no parameter for the form, so the form is stored in the feature once its
        // tag exists.
        const Tag hole = Headless::CreateHole(mouth, depth, diameter, thread, threadDepth);
        OM::TagToTypedPointer<Headless::HoleFeature>(hole)->form = form;
        return hole;
    });

const ObjectWord s_ring({ "ring", "NAME X Y Z  OUTER INNER", "makes an annular target area from its centre and radii" },
    [](Player&, Line& line) {
        const Math::Point3 centre = line.TakePoint("a centre");
        // The outer radius is read in a statement of its own, which keeps it ahead of the inner
        // one.
        const Tag outer = Headless::CreateArc(centre, line.TakeLength("an outer radius"));
        return Headless::CreateTargetArea({ outer, Headless::CreateArc(centre, line.TakeLength("an inner radius")) });
    });

const ObjectWord s_sketch(
    { "sketch", "NAME", "makes a sketch and works in it" }, [](Player&, Line&) { return Headless::CreateSketch(); });

}

}
