#include "host/annotation/dimension/plane_readings.h"

#include "host/annotation/core/plane_builder.h"
#include "host/math/angles.h"

namespace Quor::Annot {

using namespace Math;

namespace {

constexpr double tolerance = 1e-6;

Vector3 Flatten(const Vector3& v) { return { v.x, v.y, 0 }; }

Reading Compare(double shown, double real, bool isUsual)
{
    const double error = std::abs(shown - real);
    return { error <= EQ_ask_length_tolerance() || isUsual ? PlaneFit::trueSize : PlaneFit::projected, error };
}

// What counts as none differs with the units of lengths, not with those of angles.
Reading CompareLengths(const Subject& subject, double shown, double real, bool isUsual)
{
    const double unit = subject.First().shortest / EQ_ask_length_tolerance();
    return Compare(shown / unit, real / unit, isUsual);
}

bool IsAlongAxis(const Layout& layout, const Matrix3& axes) { return IsAxis(Transposed(axes) * layout.along); }

// It is seen edge-on, where its distance from anything is real.
bool HasPlane(const Subject& subject) { return subject.First().hasNoEnds || subject.Second().hasNoEnds; }

// From one figure to the other, or along a line that is alone.
Vector3 FindGap(const Subject& subject)
{
    const Figure &first = subject.First(), &second = subject.Second();
    if (subject.hasSecond || subject.baseline)
        return second.spot - first.spot;
    return first.course * (Distance(first.shape.start, first.shape.end) / Length(Flatten(first.course)));
}

// The shortest way from one figure to the other in space: between places, from an edge, or between the axes for which
// centres stand.
Vector3 FindWay(const Subject& subject, const Figure* edge = nullptr)
{
    const auto courseOf = [=](const Figure& figure) {
        return figure.IsStraight() && &figure != edge ? Vector3() : figure.course;
    };
    const Vector3 gap = FindGap(subject), first = courseOf(subject.First()), second = courseOf(subject.Second());
    const Vector3 across = Cross(first, second);
    if (const double area = Dot(across, across); area > tolerance)
        return across * (Dot(gap, across) / area);
    const Vector3 way = gap - first * Dot(gap, first);
    return way - second * Dot(way, second);
}

// On the side of its pick. A face has no leg of its own: it is the shadow that the other figure throws on it.
Vector3 LegInSpace(const Figure& line, const Vector3& leg, const Vector3& other)
{
    const Vector3 normal = Left(leg);
    const Vector3 course = line.course == Vector3() ? UnitOr(other - normal * Dot(normal, other), leg) : line.course;
    return Dot(course, leg) < 0 ? -course : course;
}

}

Reading ReadSize(const Subject&, const Layout&, const Matrix3&) { return { PlaneFit::trueSize }; }

Reading ReadLength(const Subject& subject, const Layout& layout, const Matrix3& axes)
{
    if (subject.direction)
        return { subject.isDirectionFlat ? PlaneFit::trueSize : PlaneFit::projected,
            subject.isDirectionFlat ? 0. : 1. };
    if (HasPlane(subject))
        return { PlaneFit::trueSize };
    return CompareLengths(
        subject, Length(Flatten(FindGap(subject))), Length(FindWay(subject)), IsAlongAxis(layout, axes));
}

Reading ReadDistance(const Subject& subject, const Layout& layout, const Matrix3& axes)
{
    const Figure &first = subject.First(), &second = subject.Second();
    const bool isOneObject =
        !subject.hasSecond || (first.isTangent && second.isTangent && first.object == second.object);
    if (isOneObject || HasPlane(subject))
        return { PlaneFit::trueSize };
    const Figure* edge = subject.FindLine();
    if (!edge)
        return ReadLength(subject, layout, axes);
    return CompareLengths(subject, std::abs(Dot(FindGap(subject), layout.along)), Length(FindWay(subject, edge)),
        IsAlongAxis(layout, axes) || (edge->isFlat && IsAxis(Row(axes, 2))));
}

Reading ReadAngle(const Subject& subject, const Layout&, const Matrix3&)
{
    const auto angleBetween = [](const Vector3& a, const Vector3& b) { return ToDegrees(std::acos(Dot(a, b))); };
    const std::array<Vector3, 2> legs = FindCorner(subject)->legs;
    const auto inSpace = [&](int i) { return LegInSpace(subject.figures[i], legs[i], subject.figures[1 - i].course); };
    return Compare(angleBetween(legs[0], legs[1]), angleBetween(inSpace(0), inSpace(1)), false);
}

Reading ReadWall(const Subject& subject, const Layout& layout, const Matrix3& axes)
{
    const Figure &first = subject.First(), &second = subject.Second();
    if (first.IsStraight() && second.IsStraight())
        return ReadDistance(subject, layout, axes);
    const auto isSlanted = [](const Figure& figure) { return !figure.isFlat && figure.kind != Figure::circle; };
    return isSlanted(first) || isSlanted(second) ? Reading { PlaneFit::projected, 1 } : Reading { PlaneFit::trueSize };
}

Reading ReadOrdinate(const Subject& subject, const Layout&, const Matrix3& axes)
{
    const bool isLevel = std::abs(FindWay(subject).z) <= subject.First().shortest;
    return { isLevel || IsAxis(Row(axes, 2)) ? PlaneFit::trueSize : PlaneFit::projected, isLevel ? 0. : 1. };
}

}
