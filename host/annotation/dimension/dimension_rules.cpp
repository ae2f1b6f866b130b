#include "host/annotation/dimension/dimension_rules.h"

#include "host/annotation/centerline/centerline_object.h"
#include "host/annotation/core/plane_builder.h"
#include "host/annotation/dimension/dimension_inference.h"
#include "host/annotation/dimension/ordinates.h"

namespace Quor::Annot {

using namespace Math;

namespace {

bool IsAnything(const Figure& figure) { return figure.kind != Figure::none; }
bool IsStraight(const Figure& figure) { return figure.IsStraight(); }
bool IsLine(const Figure& figure) { return figure.kind == Figure::line; }
bool IsCircle(const Figure& figure) { return figure.IsCircle(); }

// Of the classes with one reference, which has to give the dimension by itself.
bool IsNoBeginning(const Figure&) { return false; }

bool HasCourse(const Figure& figure)
{
    return figure.shape.kind != Headless::ShapeKind::None && figure.kind != Figure::cylinder;
}

// clang-format off
const Rule s_rules[] {
    { horizontalClass,     "Horizontal",       horizontalSubtype,     BaseParallelDimension::ThisClassId,   MethodHorizontal,    horizontalClass,    IsAnything,    LayOutHorizontal, ReadLength },
    { verticalClass,       "Vertical",         verticalSubtype,       BaseParallelDimension::ThisClassId,   MethodVertical,      verticalClass,      IsAnything,    LayOutVertical, ReadLength },
    { parallelClass,       "Parallel",         parallelSubtype,       BaseParallelDimension::ThisClassId,   MethodParallel,      parallelClass,      IsAnything,    LayOutParallel, ReadLength },
    { perpendicularClass,  "Perpendicular",    perpendicularSubtype,  PerpendicularDimension::ThisClassId,  MethodPerpendicular, perpendicularClass, IsStraight,    LayOutPerpendicular, ReadDistance },
    { cylinderClass,       "Cylindrical",      cylinderSubtype,       BaseCylinderDimension::ThisClassId,   MethodCylinder,      cylinderClass,      IsAnything,    LayOutCylinder, ReadDistance },
    { minorAngleClass,     "Minor Angle",      minorAngleSubtype,     BaseMinorAngleDimension::ThisClassId, MethodAngular,       minorAngleClass,    IsStraight,    LayOutMinorAngle, ReadAngle },
    { majorAngleClass,     "Major Angle",      majorAngleSubtype,     BaseMajorAngleDimension::ThisClassId, MethodAngular,       minorAngleClass,    IsStraight,    LayOutMajorAngle, ReadAngle },
    { radiusClass,         "Radius",           radiusSubtype,         CircleDimension::ThisClassId,         MethodRadius,        radiusClass,        IsNoBeginning, LayOutRadius, ReadSize },
    { radiusToCenterClass, "Radius to Center", radiusToCenterSubtype, CircleDimension::ThisClassId,         MethodRadius,        radiusClass,        IsNoBeginning, LayOutRadiusToCenter, ReadSize },
    { foldedRadiusClass,   "Folded Radius",    foldedRadiusSubtype,   CircleDimension::ThisClassId,         MethodRadius,        radiusClass,        IsCircle,      LayOutFoldedRadius, ReadSize },
    { diameterClass,       "Diameter",         diameterSubtype,       BaseDiameterDimension::ThisClassId,   MethodDiameter,      diameterClass,      IsNoBeginning, LayOutDiameter, ReadSize },
    { holeClass,           "Hole",             holeSubtype,           BaseDiameterDimension::ThisClassId,   MethodDiameter,      diameterClass,      IsNoBeginning, LayOutHole, ReadSize },
    { chamferClass,        "Chamfer",          chamferSubtype,        BaseChamferDimension::ThisClassId,    MethodInferred,      chamferClass,       IsLine,        LayOutChamfer, ReadAngle, Rule::secondOnly },
    { arcLengthClass,      "Arc Length",       arcLengthSubtype,      CurveLengthDimension::ThisClassId,    MethodInferred,      arcLengthClass,     IsNoBeginning, LayOutArcLength, ReadSize },
    { thicknessClass,      "Thickness",        thicknessSubtype,      ThicknessDimension::ThisClassId,      MethodInferred,      thicknessClass,     HasCourse,     LayOutThickness, ReadWall, Rule::neither },
    { horizontalOrdinateClass, "Horizontal Ordinate", horizontalOrdinateSubtype, OrdinateDimension::ThisClassId, MethodInferred, horizontalOrdinateClass, IsAnything, LayOutHorizontalOrdinate, ReadOrdinate },
    { verticalOrdinateClass,   "Vertical Ordinate",   verticalOrdinateSubtype,   OrdinateDimension::ThisClassId, MethodInferred, horizontalOrdinateClass, IsAnything, LayOutVerticalOrdinate, ReadOrdinate },
};
// clang-format on

// None when the subject can't be measured so.
std::optional<Layout> LayOut(ClassType classType, const Subject& subject)
{
    const Rule* rule = FindRule(classType);
    return rule && subject.IsSeenAlike() ? rule->layOut(subject, {}) : std::nullopt;
}

// Across from the way between two places a dimension measures that way; above or below it the width, beside it the
// height.
ClassType ChooseDirection(const Layout::Segment& ends, double shortest, const Point3* cursor)
{
    const Vector3 way = ends.end - ends.start;
    if (std::abs(way.y) <= shortest)
        return horizontalClass;
    if (std::abs(way.x) <= shortest)
        return verticalClass;
    if (!cursor)
        return parallelClass;
    const Vector3 fromMiddle = *cursor - Middle(ends.start, ends.end);
    if (std::abs(Dot(fromMiddle, way)) <= Dot(way, way) / 2)
        return parallelClass;
    const double beside = std::abs(fromMiddle.x) - std::abs(way.x) / 2,
                 above = std::abs(fromMiddle.y) - std::abs(way.y) / 2;
    return above >= beside ? horizontalClass : verticalClass;
}

// A slanted line of a bolt circle: how far a place lies from it says nothing about the hole.
bool IsSpoke(const Figure& line)
{
    return line.isMark && !IsAxis(line.course) && OM::TagToTypedPointer<CircleCenterline>(line.object);
}

ClassType ChooseSide(const Corner& corner, const Point3* cursor)
{
    const bool isInside = !cursor || std::ranges::min(corner.Locate(*cursor)) >= -EQ_ask_number_tolerance();
    return isInside ? minorAngleClass : majorAngleClass;
}

// What the references most likely mean, the likeliest first.
std::array<ClassType, 2> FindFavourites(const Subject& subject, const Point3* cursor)
{
    const Figure &first = subject.First(), &second = subject.Second();
    const ClassType diameter = ANNOT_infers_two_arrow_diameter() ? diameterClass : holeClass;
    if (subject.hole && !subject.hasSecond)
        return { cylinderClass, diameter };
    if (!subject.hasSecond ? first.kind == Figure::cylinder
                           : first.isTangent && second.isTangent && first.object == second.object)
        return { cylinderClass };
    if (!subject.hasSecond && first.IsCircle()) {
        const bool isShort =
            first.shape.endAngle - first.shape.startAngle <= std::numbers::pi + EQ_ask_number_tolerance();
        return { isShort ? radiusClass : diameter, diameter };
    }
    if (const std::optional<Corner> corner = FindCorner(subject))
        return { ChooseSide(*corner, cursor), perpendicularClass };
    const std::optional<Layout::Segment> ends = FindEnds(subject);
    const ClassType direction = ends ? ChooseDirection(*ends, first.shortestOnSheet, cursor) : inferredClass;
    const bool areTwoLines = first.IsStraight() && second.IsStraight();
    const Figure* line = subject.FindLine();
    if (subject.hasSecond && line && (areTwoLines || !IsSpoke(*line)))
        return { perpendicularClass, direction };
    return { direction, parallelClass };
}

}

std::span<const Rule> GetRules() { return s_rules; }

const Rule* FindRule(ClassType classType)
{
    const Rule* rule = std::ranges::find(s_rules, classType, &Rule::classType);
    return rule == std::end(s_rules) ? nullptr : rule;
}

bool CanMeasure(ClassType classType, const Subject& subject) { return LayOut(classType, subject).has_value(); }

Reading Read(ClassType classType, const Subject& subject, const Matrix3& axes)
{
    const std::optional<Layout> layout = LayOut(classType, subject);
    return layout ? FindRule(classType)->read(subject, *layout, axes) : Reading();
}

bool IsLinear(ClassType classType) { return classType >= horizontalClass && classType <= parallelClass; }
bool IsAngle(ClassType classType) { return classType == minorAngleClass || classType == majorAngleClass; }

bool AreOneKind(ClassType a, ClassType b)
{
    const auto isDistance = [](ClassType classType) { return IsLinear(classType) || classType == perpendicularClass; };
    return a == b || (isDistance(a) && isDistance(b)) || (IsAngle(a) && IsAngle(b));
}

bool IsAmong(ClassType classType, std::span<const ClassType> candidates)
{
    const auto headOf = [](ClassType variant) { return FindRule(variant) ? FindRule(variant)->head : variant; };
    return std::ranges::find(candidates, headOf(classType), headOf) != candidates.end();
}

ClassType InferClass(const Subject& subject, std::span<const ClassType> candidates, const Point3* cursor)
{
    for (const ClassType favourite : FindFavourites(subject, cursor))
        if (IsAmong(favourite, candidates) && CanMeasure(favourite, subject))
            return favourite;

    // Any two places could be the sides of a cylinder, but only when the user says so.
    for (const Rule& rule : s_rules)
        if (IsAmong(rule.classType, candidates) && (rule.classType != cylinderClass || candidates.size() == 1)
            && CanMeasure(rule.classType, subject))
            return rule.classType;
    return inferredClass;
}

bool MayPick(const Subject& subject, int index, std::span<const ClassType> candidates)
{
    const bool hasOther = index == 0 ? subject.hasSecond : subject.First().object != NULL_TAG;
    const auto suitsAlone = [&](ClassType classType) {
        const Rule* rule = FindRule(classType);
        if (!rule || subject.hole)
            return false;
        if (!hasOther && index == 1)
            return rule->begins != IsNoBeginning && IsAnything(subject.Second());
        const bool needsPair =
            hasOther && (rule->pairing == Rule::both || (rule->pairing == Rule::secondOnly && index == 1));
        return !needsPair && rule->begins(subject.figures[index]);
    };
    return subject.IsSeenAlike()
        && (std::ranges::any_of(candidates, suitsAlone) || InferClass(subject, candidates) != inferredClass);
}

}
