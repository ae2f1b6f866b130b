/*
 * Checks which bodies a SectionVolume cuts and how long the curves are that it leaves on them. The
 * fixture makes one part with four simple bodies, a table runs volumes against them with lengths
 * from elementary geometry, and a second test asks about a body through its occurrence in an
 * assembly. Cuts and FindCurves are checked side by side, because a body can be cut without having
 * a curve on its surface.
 */
#include <gtest/gtest.h>

#include "host/geometry/curve_evaluation.h"
#include "host/geometry/dynamic_section.h"
#include "host/part/occurrences.h"
#include "host/part/parts.h"

namespace Quor::Tests {

namespace {

using Display::SectionVolume;
using namespace Headless;
using std::numbers::pi, std::numbers::sqrt2;

class BodySections : public ::testing::Test {
protected:
    // The plane holds the points whose dot product with the normal equals product. Both are
    // divided by the length of the normal, so { 1, 1, 0 } with 10 still means x + y = 10, at the
    // distance 7.07 from the origin.
    static SectionVolume Plane(const Math::Vector3& normal, double product)
    {
        return SectionVolume::Behind({ normal * (1 / Length(normal)), product / Length(normal) });
    }

    // Members are initialised in the order of their declaration, so the part has to stay ahead of
    // the bodies that belong in it.
    const Tag part = CreatePart("bodies");
    const Tag cube = CreateBox({ 0, 0, 0 }, { 10, 10, 10 });
    const Tag shaft = CreateCylinder({ 0, 0, 0 }, { 0, 0, 40 }, 10);
    const Tag ball = CreateSphere({ 0, 0, 0 }, 5);
    const Tag ring = CreateTorus({ 0, 0, 0 }, { 0, 0, 1 }, 20, 5);
};

TEST_F(BodySections, FollowTheShapeOfTheBody)
{
    // Curves count where the volume meets the surface of the body: the box at the cube's corner
    // leaves 5 + 5 on each of three faces, 30 in all, and a box wholly inside leaves 0 though it
    // cuts. The shaft along x + y = 14 is 9.9 from the axis, which gives two lines of 40 and two
    // chords of 2 * sqrt2.
    const struct {
        const char* what;
        Tag body;
        SectionVolume volume;
        bool isCut;
        double lengthOfCurves;
    } cases[] {
        { "cube, level", cube, Plane({ 0, 0, 1 }, 4), true, 40 },
        { "cube, through two edges", cube, Plane({ 1, 1, 0 }, 10), true, 20 + 20 * sqrt2 },
        { "cube, touched", cube, Plane({ 0, 0, 1 }, 10), false, 0 },
        { "cube, two planes", cube, SectionVolume::Between({ { 0, 0, 1 }, 12 }, 5), true, 40 },
        { "cube, corner in a box", cube, SectionVolume::Inside({ 5, 20, 5, 20, 5, 20 }), true, 30 },
        { "cube, box inside it", cube, SectionVolume::Inside({ 2, 4, 2, 4, 2, 4 }), true, 0 },
        { "shaft, level", shaft, Plane({ 0, 0, 1 }, 4), true, 20 * pi },
        { "shaft, along", shaft, Plane({ 1, 1, 0 }, 14), true, 80 + 4 * sqrt2 },
        { "shaft, beside", shaft, Plane({ 1, 1, 0 }, 16), false, 0 },
        { "shaft, slanting through its foot", shaft, Plane({ 1, 0, 1 }, 0), true, 20 + 38.2 },
        { "shaft, box beside", shaft, SectionVolume::Inside({ 8, 20, 8, 20, 5, 20 }), false, 0 },
        { "ball", ball, Plane({ 0, 1, 0 }, 3), true, 8 * pi },
        { "ring, level", ring, Plane({ 0, 0, 1 }, 3), true, 80 * pi },
        { "ring, through its axis", ring, Plane({ 1, 0, 0 }, 0), true, 20 * pi },
        { "ring, box in its hole", ring, SectionVolume::Inside({ -8, 8, -8, 8, -2, 2 }), false, 0 },
    };
    for (const auto& [what, body, volume, isCut, lengthOfCurves] : cases) {
        double length = 0;
        for (const Shape& curve : volume.FindCurves(body))
            length += Geometry::CurveWrapper(curve).GetLength();
        EXPECT_EQ(volume.Cuts(body), isCut) << what;
        // The tolerance has to cover the rounded 38.2, half the circumference of an ellipse with
        // the half axes 10 and 10 * sqrt2.
        EXPECT_NEAR(length, lengthOfCurves, 0.05) << what;
    }
}

TEST_F(BodySections, LieWhereTheComponentShowsTheBody)
{
    // The component raises the ball by 100, to heights from 95 to 105. The plane at 3 would cut
    // the prototype, so it tells whether the placement is applied.
    const Tag component = AddComponent(CreatePart("assembly"), part, { { 1, 0, 0, 0, 0, 1, 0, 0, 0, 0, 1, 100 } });
    const Tag shown = OCC_ask_occ_of_proto_in_part_occ(ball, component);
    EXPECT_FALSE(Plane({ 0, 0, 1 }, 3).Cuts(shown));
    EXPECT_TRUE(Plane({ 0, 0, 1 }, 103).Cuts(shown));
}

}

}
