#include "host/annotation/dimension/dimension_figures.h"

#include "host/annotation/centerline/centerline_object.h"
#include "host/annotation/dimension/ordinates.h"
#include "host/display/view_dependency.h"
#include "host/display/views.h"
#include "host/drawing/broken_views.h"
#include "host/drawing/drawing_maps.h"
#include "host/drawing/member_views.h"
#include "host/drawing/sheets.h"
#include "host/geometry/curve_evaluation.h"
#include "host/geometry/directions.h"
#include "host/geometry/features.h"
#include "host/math/angles.h"
#include "host/part/occurrences.h"

namespace Quor::Annot {

using namespace Math;
using Geometry::CurveWrapper;
using Headless::Shape;
using Headless::ShapeKind;

namespace {

constexpr double angleTolerance = 1e-6;

// With the height above the plane as z.
bool IsFlat(const Vector3& course) { return std::abs(course.z) <= angleTolerance; }

// From the space of one view into the plane of a frame.
class Projection {
public:
    Projection(Tag view, const Frame& frame) : m_isOfMemberView(VIEW_is_drafting_member(view)), m_showing { frame.axes }
    {
        if (!view || !frame.view || view == frame.view)
            return;
        const auto map = [&](const Point3& point) {
            return frame.axes * ToVector(MAP_between_views(view, frame.view, point));
        };
        const Vector3 zero = map({});
        const Matrix3 scaled =
            Transposed(FromRows(map({ 1, 0, 0 }) - zero, map({ 0, 1, 0 }) - zero, map({ 0, 0, 1 }) - zero));
        const Vector3 x = UnitOr(Row(scaled, 0)), y = UnitOr(Row(scaled, 1));
        m_showing = { FromRows(x, y, Cross(x, y)), Length(Row(scaled, 0)), { zero.x, zero.y, 0 } };
    }

    double GetScale() const { return m_showing.scale; }
    std::optional<Showing> GetShowing() const { return m_isOfMemberView ? std::optional(m_showing) : std::nullopt; }

    // With the height above the plane.
    Vector3 Turn(const Vector3& v) const { return m_showing.axes * v; }

    // Without the scale.
    Vector3 Flatten(const Vector3& v) const
    {
        return { Dot(Row(m_showing.axes, 0), v), Dot(Row(m_showing.axes, 1), v), 0 };
    }

    Point3 operator()(const Point3& point) const
    {
        return Point3 {} + m_showing.shift + Flatten(ToVector(point)) * m_showing.scale;
    }

    // Of unit vectors
    bool IsAlongView(const Vector3& v) const { return Length(Flatten(v)) <= angleTolerance; }
    bool IsInPlane(const Vector3& v) const { return IsFlat(Turn(v)); }

private:
    bool m_isOfMemberView;
    Showing m_showing;
};

void MakePoint(Figure& figure, const Point3& place)
{
    figure.kind = Figure::point;
    figure.place = place;
}

void MakeLine(Figure& figure, const Point3& start, const Point3& end)
{
    if (Distance(start, end) <= figure.shortestOnSheet)
        return MakePoint(figure, start);
    figure.kind = Figure::line;
    figure.shape = { .kind = ShapeKind::Line, .start = start, .end = end };
    figure.place = NearerOf(start, end, figure.picked);
}

void MakeCircle(Figure& figure, const Point3& centre, double radius)
{
    figure.kind = Figure::circle;
    figure.shape = Headless::MakeCircle(centre, {}, radius);
    figure.place = centre;
    figure.radius = radius;
}

// Between the outermost of points that lie in one line.
void MakeLineThrough(Figure& figure, const std::vector<Point3>& points, const Vector3& along)
{
    const auto [start, end] = std::ranges::minmax(points, {}, [&](const Point3& p) { return Dot(ToVector(p), along); });
    MakeLine(figure, start, end);
}

void SeePolyline(Figure& figure, const Shape& polyline, const Projection& project)
{
    std::vector<Point3> points;
    figure.isFlat = true;
    for (const Point3& point : polyline.points) {
        points.push_back(project(point));
        figure.isFlat &= project.IsInPlane(UnitOr(point - polyline.points.front(), {}));
    }
    if (points.size() < 2)
        return;
    const Vector3 chord = UnitOr(points.back() - points.front());
    const auto isOnChord = [&](const Point3& p) {
        return std::abs(Turn(chord, p - points.front())) <= EQ_ask_length_tolerance();
    };
    if (std::ranges::all_of(points, isOnChord))
        return MakeLineThrough(figure, points, chord);
    figure.kind = Figure::curve;
    figure.place = NearerOf(points.front(), points.back(), figure.picked);
    figure.shape = { .kind = ShapeKind::Polyline, .points = std::move(points) };
}

// One that shows its longer axis at this angle in its true length.
void SeeAsEllipse(Figure& figure, const Shape& arc, double angle, const Projection& project)
{
    const auto radiusAt = [&](double at) {
        return project.Flatten(Row(arc.matrix, 0) * std::cos(at) + Row(arc.matrix, 1) * std::sin(at));
    };
    const Vector3 x = radiusAt(angle), y = radiusAt(angle + halfTurn / 2), ySeen = UnitOr(y);
    figure.place = project(arc.centre);
    figure.radius = arc.radius * project.GetScale();
    figure.shape = { .kind = ShapeKind::Ellipse,
        .centre = figure.place,
        .matrix = FromRows(x, ySeen, Cross(x, ySeen)),
        .radius = figure.radius,
        .secondRadius = arc.secondRadius * Length(y) * project.GetScale(),
        .startAngle = arc.startAngle - angle,
        .endAngle = arc.endAngle - angle };
}

// A drawing shows an arc that stands edge-on as a line; in the model it stays an arc that wants another plane.
void SeeEllipse(Figure& figure, const Shape& arc, const Projection& project, bool isOnDrawing)
{
    const Vector3 normal = Row(arc.matrix, 2);
    const bool isCircle = arc.radius == arc.secondRadius;
    if (project.IsAlongView(normal)) {
        figure.kind = isCircle ? Figure::circle : Figure::curve;
        figure.isFlat = true;
        return SeeAsEllipse(figure, arc, 0, project);
    }

    const Vector3 along = Left(project.Flatten(normal));
    const double widest = std::atan2(arc.secondRadius * Dot(project.Flatten(Row(arc.matrix, 1)), along),
        arc.radius * Dot(project.Flatten(Row(arc.matrix, 0)), along));
    const bool isEdgeOn = project.IsInPlane(normal);
    if (isOnDrawing && isCircle && !isEdgeOn) {
        figure.kind = Figure::slantedCircle;
        return SeeAsEllipse(figure, arc, widest, project);
    }

    const CurveWrapper curve(arc);
    std::vector<Point3> points;
    constexpr int steps = 64;
    for (int i = 0; i <= steps; i++)
        points.push_back(project(curve.GetPoint(curve.ToParameter(static_cast<double>(i) / steps))));
    if (isOnDrawing && isEdgeOn) {
        for (double angle = widest + halfTurn * std::ceil((arc.startAngle - widest) / halfTurn); angle < arc.endAngle;
             angle += halfTurn)
            points.push_back(project(curve.GetPoint(angle)));
        return MakeLineThrough(figure, points, along);
    }
    figure.kind = Figure::curve;
    figure.place = project(arc.centre);
    figure.shape = { .kind = ShapeKind::Polyline, .points = std::move(points) };
}

void SeePlane(Figure& figure, const Shape& plane, const Projection& project)
{
    if (!project.IsInPlane(Row(plane.matrix, 2)))
        return;
    figure.isFlat = true;
    const Vector3 along = Left(project.Flatten(Row(plane.matrix, 2)));
    const auto reach = [&](int row, double half) {
        return std::abs(Dot(project.Flatten(Row(plane.matrix, row)), along)) * half;
    };
    const double half =
        plane.kind == ShapeKind::Disc ? plane.radius : reach(0, plane.radius) + reach(1, plane.secondRadius);
    const Point3 centre = project(plane.centre);
    const Vector3 toEnd = along * (half * project.GetScale());
    MakeLine(figure, centre - toEnd, centre + toEnd);
    figure.hasNoEnds = true;
}

void SeeCylinder(Figure& figure, const Shape& cylinder, const Projection& project)
{
    const Vector3 axis = Row(cylinder.matrix, 2);
    if (project.IsAlongView(axis))
        return MakeCircle(figure, project(cylinder.start), cylinder.radius * project.GetScale());
    if (!project.IsInPlane(axis))
        return;
    figure.isFlat = true;
    MakeLine(figure, project(cylinder.start), project(cylinder.end));
    if (figure.kind == Figure::line)
        figure.kind = Figure::cylinder;
    figure.radius = cylinder.radius * project.GetScale();
}

// From above it is its ring, from the side the section of its tube that is nearer to the pick.
void SeeTorus(Figure& figure, const Shape& torus, const Projection& project)
{
    const Vector3 axis = Row(torus.matrix, 2);
    const Point3 centre = project(torus.centre);
    if (project.IsAlongView(axis))
        return MakeCircle(figure, centre, torus.radius * project.GetScale());
    const Vector3 outwards = Left(project.Flatten(axis)) * (torus.radius * project.GetScale());
    if (project.IsInPlane(axis))
        MakeCircle(figure, NearerOf(centre + outwards, centre - outwards, figure.picked),
            torus.secondRadius * project.GetScale());
}

// The place in space of what has been seen, and how it goes on there.
void Locate(Figure& figure, const Shape& shape, const Projection& project)
{
    Point3 place = shape.centre;
    const auto takeEnd = [&](const Point3& start, const Point3& end) {
        place = Coincide(project(end), figure.place) ? end : start;
    };
    switch (shape.kind) {
    case ShapeKind::Line:
    case ShapeKind::Cylinder:
        takeEnd(shape.start, shape.end);
        figure.course = project.Turn(UnitOr(shape.end - shape.start, {}));
        break;
    case ShapeKind::Polyline: takeEnd(shape.points.front(), shape.points.back()); break;
    case ShapeKind::Ellipse:
    case ShapeKind::Torus: figure.course = project.Turn(Row(shape.matrix, 2)); break;
    default: break;
    }
    figure.spot = project.Turn(ToVector(place));
}

void SeeShape(Figure& figure, const Shape& shape, const Projection& project, bool isOnDrawing)
{
    switch (shape.kind) {
    case ShapeKind::None: break;
    case ShapeKind::Point:
        MakePoint(figure, project(shape.centre));
        figure.isFlat = true;
        break;
    case ShapeKind::Line:
        MakeLine(figure, project(shape.start), project(shape.end));
        figure.isFlat = project.IsInPlane(UnitOr(shape.end - shape.start));
        break;
    case ShapeKind::Ellipse: SeeEllipse(figure, shape, project, isOnDrawing); break;
    case ShapeKind::Polyline: SeePolyline(figure, shape, project); break;
    case ShapeKind::Plane:
    case ShapeKind::Disc: SeePlane(figure, shape, project); break;
    case ShapeKind::Cylinder: SeeCylinder(figure, shape, project); break;
    case ShapeKind::Sphere: MakeCircle(figure, project(shape.centre), shape.radius * project.GetScale()); break;
    case ShapeKind::Torus: SeeTorus(figure, shape, project); break;
    }
}

// An annotation that only one view shows has its shape there, wherever it was picked.
Tag FindViewOfShape(const ANNOT_associativity_s& reference)
{
    const auto* annotation = OM::TagToTypedPointer<ANNOT_annotation>(reference.assoc_object_1);
    return annotation && annotation->IsViewDependent()
        ? ES_VDG_ask_first_view(reference.assoc_object_1)
        : MAP_ask_space_of_object(
            reference.assoc_object_1, Drawing::BrokenView::FindViewShowing(reference.view, reference.point));
}

// A point with a vector is a line from there.
void AddVector(Figure& figure, const Vector3& vector, const Vector3& course, bool isFlipped)
{
    if (figure.kind != Figure::point)
        return;
    figure.course = course;
    figure.isFlat = IsFlat(course);
    const Point3 start = figure.place;
    MakeLine(figure, start, start + (isFlipped ? -vector : vector));
    figure.place = start;
    figure.isVector = true;
}

// A depth runs down the side of the hole from its mouth.
void SeeDepth(Subject& subject, double depth)
{
    const Figure hole = subject.First();
    subject.figures = { Figure { .shortest = hole.shortest } };
    subject.hasSecond = true;
    if (hole.kind != Figure::cylinder)
        return;
    const Point3 mouth = hole.shape.start + Left(hole.GetDirection()) * hole.radius;
    MakePoint(subject.figures[0], mouth);
    MakePoint(subject.figures[1], mouth + hole.GetDirection() * (depth * subject.scale));
}

// In the units of the assembly that shows it.
HoleSizes AskSizes(const Headless::HoleFeature& hole, Tag shown)
{
    const double scale = Math::Displacement(OCC_ask_transform_of_occ(shown)).GetScale();
    HoleSizes sizes { hole.GetDepth() * scale, hole.GetThread(), hole.GetThreadDepth() * scale, hole.form };
    Headless::HoleForm& form = sizes.form;
    for (std::optional<double>* length :
        { &form.counterboreDiameter, &form.counterboreDepth, &form.countersinkDiameter, &form.threadPitch })
        if (*length)
            **length *= scale;
    return sizes;
}

void SeeHole(Subject& subject, const HoleSizes& hole, Callout callout)
{
    subject.hole = hole;
    subject.hasSecond = false;
    if (callout == Callout::holeDepth || callout == Callout::threadDepth)
        SeeDepth(subject, callout == Callout::holeDepth ? hole.depth : hole.threadDepth);
}

}

Vector3 UnitOr(Vector3 vector, const Vector3& other)
{
    return VEC3_unitize(vector) > EQ_ask_number_tolerance() ? vector : other;
}

// Rounding doesn't decide between two that are as near, such as the ends of a line that was picked in its middle.
Point3 NearerOf(const Point3& a, const Point3& b, const Point3& to)
{
    return Distance(a, to) <= Distance(b, to) + roundingError ? a : b;
}

bool AreParallel(const Vector3& a, const Vector3& b) { return std::abs(Turn(a, b)) <= angleTolerance; }

bool AreAlike(const Matrix3& a, const Matrix3& b)
{
    const auto agree = [&](int row) { return Length(Row(a, row) - Row(b, row)) <= angleTolerance; };
    return agree(0) && agree(1);
}

Vector3 Figure::GetDirection() const { return UnitOr(shape.end - shape.start); }

bool Showing::IsLike(const Showing& other) const
{
    return std::abs(scale - other.scale) <= EQ_ask_number_tolerance() * scale && AreAlike(axes, other.axes);
}

const Figure* Subject::FindLine() const
{
    const auto rank = [](const Figure& figure) { return std::pair(figure.IsStraight(), !figure.isMark); };
    const Figure& likeliest = rank(First()) >= rank(Second()) ? First() : Second();
    return likeliest.IsStraight() ? &likeliest : nullptr;
}

bool Subject::IsSeenAlike() const
{
    const Figure* former = nullptr;
    for (const Figure& figure : figures) {
        if (!figure.showing)
            continue;
        if (former && !figure.showing->IsLike(*former->showing))
            return false;
        former = &figure;
    }
    return true;
}

bool Subject::IsBroken() const
{
    return First().showing && Second().showing && First().showing->shift != Second().showing->shift;
}

Subject Subject::Unbroken() const
{
    Subject whole = *this;
    for (Figure& figure : whole.figures) {
        if (!figure.showing)
            continue;
        const Vector3 back = First().showing->shift - figure.showing->shift;
        figure.showing = First().showing;
        for (Point3* place :
            { &figure.picked, &figure.place, &figure.shape.start, &figure.shape.end, &figure.shape.centre })
            *place = *place + back;
        for (Point3& point : figure.shape.points)
            point = point + back;
    }
    return whole;
}

Figure See(const ANNOT_associativity_s& reference, const Frame& frame)
{
    if (!reference.IsSet())
        return {};
    const Projection project(FindViewOfShape(reference), frame);
    const double shortest = AskShortestLength(reference);
    Figure figure { .picked = project(reference.point),
        .object = reference.assoc_object_1,
        .shortest = shortest,
        .shortestOnSheet = shortest * DWG_ask_part_to_drawing_factor(frame.view),
        .showing = project.GetShowing() };
    const Shape shape = FindMeasuredShape(reference);
    SeeShape(figure, shape, project, frame.isOnDrawing);
    Locate(figure, shape, project);

    if (const auto* dimension = OM::TagToTypedPointer<MeasurementDimension>(figure.object);
        dimension && figure.kind != Figure::none) {
        if (!figure.showing)
            figure.showing =
                dimension->GetSubject()->figures[dimension->FindClosestTerminator(reference.point) - 1].showing;
        figure.hasNoEnds = true;
        figure.place = project(shape.start);
    } else if (reference.pointType == assocTangent) {
        figure.isTangent = true;
        if (!figure.IsRound())
            figure.kind = Figure::none;
    } else if (reference.pointType == assocScreenPoint
        || (reference.pointType != assocObject && shape.kind != ShapeKind::None)) {
        MakePoint(figure, figure.picked);
        if (reference.pointType != assocCentre) {
            figure.spot = project.Turn(ToVector(reference.point));
            figure.course = {};
        }
    } else if (const auto* centerline = OM::TagToTypedPointer<CenterlineObject>(figure.object);
               centerline && centerline->MarksCentres() && shape.kind == ShapeKind::Line) {
        const Point3 centre = Middle(shape.start, shape.end);
        figure.place = project(centre);
        figure.spot = project.Turn(ToVector(centre));
        figure.isMark = figure.IsStraight();
    }
    return figure;
}

Figure Scaled(Figure figure, const Displacement& scaling)
{
    figure.shape = Moved(figure.shape, scaling);
    figure.picked = scaling(figure.picked);
    figure.place = scaling(figure.place);
    figure.radius *= scaling.GetScale();
    figure.shortestOnSheet *= scaling.GetScale();
    if (figure.showing) {
        figure.showing->scale *= scaling.GetScale();
        figure.showing->shift = scaling(figure.showing->shift);
    }
    return figure;
}

ANNOT_associativity_s Scaled(ANNOT_associativity_s reference, const Displacement& scaling)
{
    const Tag space = MAP_ask_space_of_object(reference.assoc_object_1, reference.view);
    if (space == reference.view && !VIEW_is_drafting_member(space))
        reference.point = scaling(reference.point);
    return reference;
}

Figure Shifted(Figure figure, const Vector3& way)
{
    const Vector3 inPlane { way.x, way.y, 0 };
    figure.shape = Moved(figure.shape, inPlane);
    figure.picked = figure.picked + inPlane;
    figure.place = figure.place + inPlane;
    figure.spot = figure.spot + way;
    return figure;
}

Vector3 SeeDirection(Tag direction, Tag view, const Frame& frame)
{
    const Projection project(view, frame);
    const Vector3 vector = DIRR_ask_vector(direction);
    return project.IsAlongView(vector) ? Vector3() : UnitOr(project.Flatten(vector));
}

Subject See(const Measurand& measurand, const Frame& frame, const Subject* former)
{
    const auto& references = measurand.references;
    if (former && former->hole && IsLost(references[0]))
        return *former;

    const auto courseOf = [&](Tag direction, std::size_t i) {
        return Projection(references[i].view, frame).Turn(DIRR_ask_vector(direction));
    };
    Subject subject { .hasSecond = references[1].IsSet(),
        .isFromBaseline = measurand.isFromBaseline,
        .chamferOrientation = measurand.chamferOrientation,
        .scale = DWG_ask_part_to_drawing_factor(frame.view) };
    for (std::size_t i = 0; i < references.size(); i++)
        subject.figures[i] = former && IsLost(references[i]) ? former->figures[i] : See(references[i], frame);
    const auto hasLostView = [&](std::size_t i) {
        return former && Drawing::ViewMember::IsDeleted(references[i].view);
    };
    for (std::size_t i = 0; i < measurand.vectors.size(); i++)
        if (measurand.vectors[i] && !hasLostView(i))
            AddVector(subject.figures[i], SeeDirection(measurand.vectors[i], references[i].view, frame),
                courseOf(measurand.vectors[i], i), measurand.isVectorFlipped[i]);
    if (measurand.direction) {
        subject.direction =
            hasLostView(0) ? former->direction : SeeDirection(measurand.direction, references[0].view, frame);
        subject.isDirectionFlat = IsFlat(courseOf(measurand.direction, 0));
    }
    if (const auto* origin = OM::TagToTypedPointer<OrdinateOriginDimension>(measurand.ordinateOrigin)) {
        const bool isInItsPlane = AreAlike(origin->GetFrame().axes, frame.axes);
        subject.figures[1] = isInItsPlane ? origin->GetFigure() : See(origin->GetAssociativity(1), frame);
        subject.baseline = origin->GetBaseline();
    }
    const auto isShown = [](const Figure& figure) { return figure.showing.has_value(); };
    if (const auto showing = std::ranges::find_if(subject.figures, isShown); showing != subject.figures.end())
        subject.scale = showing->showing->scale;
    const Tag measured = references[0].assoc_object_1;
    if (const Headless::HoleFeature* hole = Headless::FindHole(measured))
        SeeHole(subject, AskSizes(*hole, measured), measurand.callout);
    return subject;
}

Frame FrameOfView(Tag view)
{
    const auto* showing = OM::TagToTypedPointer<VIEW_base>(view);
    if (!showing)
        return { .isOnDrawing = true };
    if (showing->sheet)
        return { .view = showing->sheet, .isOnDrawing = true };
    return { view, showing->matrix, true };
}

std::optional<Point3> FindCrossing(Tag first, Tag second, Tag view, const Point3& near)
{
    const Shape one = FindMeasuredShape(first, near), other = FindMeasuredShape(second, near);
    Point3 crossing;
    const CurveWrapper curve(one);
    if (curve.FindIntersection(CurveWrapper(other), near, crossing))
        return crossing;

    Matrix3 axes;
    VIEW_ask_matrix(view, axes);
    const Frame frame { .axes = axes, .isOnDrawing = true };
    const Figure seen = See({ .assoc_object_1 = first, .point = near }, frame);
    const Figure otherSeen = See({ .assoc_object_1 = second, .point = near }, frame);
    if (!CurveWrapper(seen.shape).FindIntersection(CurveWrapper(otherSeen.shape), seen.picked, crossing))
        return std::nullopt;
    return curve.GetPoint(curve.FindClosest(ToPoint(Transposed(axes) * ToVector(crossing)), &axes));
}

}
