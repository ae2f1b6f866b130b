// Points, curves and bodies of the work part.

#include "host/display/view_dependency.h"
#include "host/display/views.h"
#include "host/geometry/coordinate_systems.h"
#include "host/geometry/shapes.h"
#include "host/math/angles.h"
#include "session/vocabulary.h"

namespace Quor::Session {

namespace {

// Defines the words that make points, curves, datum planes, coordinate systems and bodies. Each
// lambda reads its arguments from left to right and hands them to a Headless function that returns
// the Tag. Points and curves pass through Draw on their way out, which ties them to the work view
// if that is a sheet; the other objects are returned as they are. Angles are typed in degrees and
// turned into radians by TakeAngle.
double TakeAngle(Line& line, const char* expected) { return Math::ToRadians(line.TakeNumber(expected)); }

// What is drawn on a sheet belongs to it.
Tag Draw(Tag curve)
{
    // In a work view that is no sheet the curve stays independent and belongs to the model.
    if (const Tag view = DSS_VIEW_ask_work_view(); VIEW_ask_type(view) == VIEW_sheet)
        ES_VDG_make_dependent_in_view(curve, view);
    return curve;
}

const ObjectWord s_point({ "point", "NAME X Y Z", "makes a point" },
    [](Player&, Line& line) { return Draw(Headless::CreatePoint(line.TakePoint("a place"))); });

const ObjectWord s_line({ "line", "NAME X Y Z  X Y Z", "makes a line" }, [](Player&, Line& line) {
    // C++ doesn't fix the order in which arguments of a call are evaluated. Two reads in one call
    // could swap the start and the end, so the first gets its own statement.
    const Math::Point3 start = line.TakePoint("a start point");
    return Draw(Headless::CreateLine(start, line.TakePoint("an end point")));
});

const ObjectWord s_circle(
    { "circle", "NAME X Y Z  RADIUS", "makes a circle around a centre" }, [](Player&, Line& line) {
        const Math::Point3 centre = line.TakePoint("a centre");
        return Draw(Headless::CreateArc(centre, line.TakeLength("a radius")));
    });

const ObjectWord s_arc(
    { "arc", "NAME X Y Z  RADIUS FROM TO", "makes an arc between two angles, in degrees" }, [](Player&, Line& line) {
        const Math::Point3 centre = line.TakePoint("a centre");
        const double radius = line.TakeLength("a radius");
        const double from = TakeAngle(line, "a start angle");
        const double to = TakeAngle(line, "an end angle");
        // Equal angles are refused too. An arc across zero needs an end above 360: 350 to 370
        // passes, 350 to 10 doesn't.
        Expect(to > from, "an end angle above the start angle");
        return Draw(Headless::CreateArc(centre, radius, from, to));
    });

const ObjectWord s_spline(
    { "spline", "NAME X Y Z  X Y Z ...", "makes a spline through points" }, [](Player&, Line& line) {
        std::vector<Math::Point3> points;
        // The first two points are asked for even when the line has ended, so a lone point is
        // refused and not passed on. After them the points go on to the end of the line.
        while (points.size() < 2 || line.HasMore())
            points.push_back(line.TakePoint("a point"));
        return Draw(Headless::CreateSpline(points));
    });

const ObjectWord s_box(
    { "box", "NAME X Y Z  DX DY DZ", "makes a body with 6 faces and 12 edges" }, [](Player&, Line& line) {
        const Math::Point3 corner = line.TakePoint("a corner");
        // Braces evaluate their elements from left to right, so length, width and height are read
        // in the order typed. Plain call arguments wouldn't promise that.
        return Headless::CreateBox(
            corner, { line.TakeLength("a length"), line.TakeLength("a width"), line.TakeLength("a height") });
    });

const ObjectWord s_cylinder({ "cylinder", "NAME X Y Z  DX DY DZ  RADIUS", "makes a round body from its foot and axis" },
    [](Player&, Line& line) {
        const Math::Point3 foot = line.TakePoint("a foot");
        // Read before the call for the same reason: the radius comes last on the line.
        const Math::Vector3 axis = line.TakeDirection("an axis");
        return Headless::CreateCylinder(foot, axis, line.TakeLength("a radius"));
    });

const ObjectWord s_plane(
    { "plane", "NAME X Y Z  DX DY DZ", "makes a datum plane from a point and its normal" }, [](Player&, Line& line) {
        const Math::Point3 centre = line.TakePoint("a point");
        return Headless::CreateDatumPlane(centre, line.TakeDirection("a normal"));
    });

const ObjectWord s_axes({ "axes", "NAME X Y Z  DX DY DZ  DX DY DZ", "makes a coordinate system from its x and y axis" },
    [](Player&, Line& line) {
        const Math::Point3 origin = line.TakePoint("an origin");
        const Math::Vector3 x = line.TakeDirection("an x axis");
        // The tag is null when the axes span no plane, for example 1 0 0 and 2 0 0. That is
        // checked before a coordinate system is built on it.
        const Tag xform = Headless::CreateXform(origin, x, line.TakeDirection("a y axis"));
        Expect(xform, "two axes that span a plane");
        return Headless::CreateCoordinateSystem(xform);
    });

}

}
