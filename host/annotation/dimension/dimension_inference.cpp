#include "host/annotation/dimension/dimension_inference.h"

#include "host/annotation/core/plane_builder.h"
#include "host/annotation/dimension/curve_dimension_builders.h"
#include "host/annotation/dimension/dimension_rules.h"
#include "host/display/views.h"
#include "host/drawing/drawing_maps.h"
#include "host/geometry/curve_evaluation.h"
#include "host/geometry/features.h"
#include "host/system/settings.h"

namespace Quor::Annot {

using namespace Math;
using Headless::Shape;
using Headless::ShapeKind;

namespace {

constexpr const char* twoArrowDiameter = "ANNOT_infers_two_arrow_diameter";
const System::SettingDefault s_twoArrowDiameter(System::SettingKind::Preference, twoArrowDiameter, false);

// A drawing has one plane, whichever of its views takes the dimension.
std::vector<Frame> FindFrames(const Measurand& measurand, DimensionKind kind, const Matrix3* matrix)
{
    if (kind != pmiDimension) {
        for (const ANNOT_associativity_s& reference : measurand.references)
            if (VIEW_is_drafting_member(reference.view))
                return { FrameOfView(reference.view) };
        return { { .axes = matrix ? *matrix : Matrix3(), .isOnDrawing = true } };
    }
    if (matrix)
        return { { .axes = *matrix } };
    std::vector<Frame> frames;
    for (const Matrix3& axes : PlanePreviewUtils::GetAxesOfPlaneList())
        frames.push_back({ .axes = axes });
    return frames;
}

// The place on a circle or cylinder that lies opposite to a place on it.
Point3 FindOpposite(const Shape& round, const Point3& point)
{
    const Point3 centre = round.kind == ShapeKind::Cylinder ? h400(round.start, round.end, point) : round.centre;
    return centre - (point - centre);
}

// The axes along which a view shows its objects.
Matrix3 AxesOf(Tag view, const Matrix3& planeAxes)
{
    Matrix3 axes = planeAxes;
    if (VIEW_is_drafting_member(view))
        VIEW_ask_matrix(view, axes);
    return axes;
}

// Onto the silhouette on the side of the pick.
Point3 FindSide(const Shape& round, const Point3& picked, const Vector3& normal)
{
    const bool isCylinder = round.kind == ShapeKind::Cylinder;
    const Point3 centre = isCylinder ? h400(round.start, round.end, picked) : round.centre;
    const Vector3 fromCentre = picked - centre;
    const Vector3 inPlane = UnitOr(fromCentre - normal * Dot(fromCentre, normal), Row(round.matrix, 0));
    const Vector3 across = isCylinder ? UnitOr(Cross(Row(round.matrix, 2), normal), inPlane) : inPlane;
    return centre + across * std::copysign(round.radius, Dot(across, inPlane));
}

// Nobody sees which way a line was drawn: the end by which it was picked comes first; in its middle, the left or lower
// one.
bool ComesFirst(const Point3& end, const Point3& other, const ANNOT_associativity_s& picked, const Matrix3& axes)
{
    const double shortest = AskShortestLength(picked);
    const double difference = Distance(picked.point, end) - Distance(picked.point, other);
    if (std::abs(difference) > shortest)
        return difference < 0;
    const Vector3 seen = axes * (other - end);
    return (std::abs(seen.x) > shortest ? seen.x : seen.y) >= 0;
}

// Of a line, or of an arc that is seen edge-on.
std::pair<Point3, Point3> FindEnds(const Shape& shape, const Vector3& normal)
{
    const Geometry::CurveWrapper curve(shape);
    if (shape.kind != ShapeKind::Ellipse)
        return { curve.GetPoint(curve.ToParameter(0)), curve.GetPoint(curve.ToParameter(1)) };
    const Vector3 far = UnitOr(Cross(Row(shape.matrix, 2), normal)) * (shape.radius + shape.secondRadius);
    return { curve.GetPoint(curve.FindClosest(shape.centre - far)),
        curve.GetPoint(curve.FindClosest(shape.centre + far)) };
}

// Gives an object that has a dimension of this class by itself the second reference that the class needs.
void Complete(ANNOT_associativity_s& first, ANNOT_associativity_s& second, ClassType classType, const Frame& frame)
{
    const Shape shape = FindMeasuredShape(first.assoc_object_1, first.point);
    const Matrix3 axes = AxesOf(first.view, frame.axes);
    const Vector3 normal = Row(axes, 2);
    if (IsLinear(classType)) {
        auto [near, far] = FindEnds(shape, normal);
        if (!ComesFirst(near, far, first, axes))
            std::swap(near, far);
        first.pointType = assocEndOfPickedLine;
        second = first;
        first.point = near;
        second.point = far;
    } else if (classType == cylinderClass) {
        first.pointType = assocTangent;
        first.point = FindSide(shape, first.point, normal);
        second = first;
        second.point = FindOpposite(shape, first.point);
    }
}

struct Inference {
    ClassType classType = inferredClass;
    Frame frame {};
};

Inference Infer(const Measurand& measurand, const std::vector<ClassType>& classTypes, const std::vector<Frame>& frames)
{
    const Measurand meant = AsMeant(measurand, classTypes);
    for (const Frame& frame : frames)
        if (const ClassType classType = InferClass(See(meant, frame), classTypes))
            return { classType, frame };
    return {};
}

// What was added to an object that stood alone goes when another pick takes the place of one of the two.
void TakeBackCompletion(ANNOT_associativity_s& first, ANNOT_associativity_s& second, const auto& inferAlone)
{
    if (first.pointType == assocEndOfPickedLine) {
        if (second.pointType != assocEndOfPickedLine || second.assoc_object_1 != first.assoc_object_1)
            first = InferredDimensionService::AskPickedLine(first);
        return;
    }
    const bool isLeftOverEnd = second.pointType == assocEndOfPickedLine && inferAlone().classType != inferredClass;
    const bool isLeftOverSide =
        second.pointType == assocTangent && first.pointType == assocObject && inferAlone().classType == cylinderClass;
    if (isLeftOverEnd || isLeftOverSide)
        second = {};
}

// So that the cursor lies between the legs, as far as vectors can do that.
void TurnVectorsTowards(MeasurementDimension& dimension, const Point3& cursor)
{
    const std::optional<Corner> corner = FindCorner(*dimension.GetSubject());
    if (!corner)
        return;
    Measurand measurand = dimension.GetDefinition().measurand;
    const std::array<double, 2> alongLegs = corner->Locate(cursor);
    for (std::size_t i = 0; i < alongLegs.size(); i++)
        if (measurand.vectors[i] && alongLegs[i] < 0)
            measurand.isVectorFlipped[i] = !measurand.isVectorFlipped[i];
    if (measurand.isVectorFlipped != dimension.GetDefinition().measurand.isVectorFlipped)
        dimension.Remeasure(measurand);
}

}

Measurand AsMeant(Measurand measurand, const std::vector<ClassType>& classTypes)
{
    const bool isAlone = !measurand.references[1].IsSet();
    if (std::ranges::all_of(classTypes, IsOfCircle) || (isAlone && std::ranges::any_of(classTypes, IsOfCircle)))
        MeanLine(measurand.references[0], assocCircleLine);
    else if (std::ranges::all_of(classTypes, IsAngle))
        for (ANNOT_associativity_s& reference : measurand.references)
            MeanLine(reference, assocStraightLine);
    return measurand;
}

bool InferredDimensionService::InferDimensionClassFromAssociativities(const ANNOT_associativity_s& first,
    const ANNOT_associativity_s& second, const std::vector<ClassType>& classTypes, DimensionKind kind,
    const Matrix3* matrix, ClassType& classType)
{
    const Measurand measurand { .references = { first, second } };
    classType = Infer(measurand, classTypes, FindFrames(measurand, kind, matrix)).classType;
    return classType != inferredClass;
}

bool InferredDimensionService::InferAssociativitiesFromSelections(ANNOT_associativity_s& first,
    ANNOT_associativity_s& second, const std::vector<ClassType>& classTypes, DimensionKind kind,
    const Matrix3* validation, const Matrix3& matrix)
{
    const std::pair before(first, second);
    const auto inferAlone = [&] {
        const Measurand alone { .references = { first } };
        std::vector<Frame> frames = FindFrames(alone, kind, &matrix);
        if (!validation)
            std::ranges::copy(FindFrames(alone, kind, nullptr), std::back_inserter(frames));
        return Infer(alone, classTypes, frames);
    };
    TakeBackCompletion(first, second, inferAlone);

    const bool isAlone = first.IsSet() && !second.IsSet() && !Headless::FindHole(first.assoc_object_1);
    if (isAlone && IsAmong(chamferClass, classTypes)) {
        if (const Tag neighbour = DIM_CHAM_find_best_adjacent_edge(first.assoc_object_1, first.view))
            second = { .assoc_object_1 = neighbour, .view = first.view, .point = first.point };
    } else if (isAlone) {
        const Inference alone = inferAlone();
        Complete(first, second, alone.classType, alone.frame);
    }
    return before != std::pair(first, second);
}

// As if it had been picked on the half of that end, and not on a corner where two lines meet.
ANNOT_associativity_s InferredDimensionService::AskPickedLine(ANNOT_associativity_s end)
{
    const Shape line = FindMeasuredShape(end.assoc_object_1, end.point);
    end.pointType = assocObject;
    if (line.kind == ShapeKind::Line)
        end.point = Middle(end.point, Middle(line.start, line.end));
    return end;
}

bool InferredDimensionService::FilterCandidateForInferred(const ANNOT_associativity_s& first,
    const ANNOT_associativity_s& second, const std::vector<ClassType>& classTypes, DimensionKind kind,
    const Matrix3* matrix)
{
    return MayPick({ .references = { first, second } }, second.IsSet() ? 1 : 0, classTypes, kind, matrix);
}

bool InferredDimensionService::MayPick(const Measurand& measurand, int index, const std::vector<ClassType>& classTypes,
    DimensionKind kind, const Matrix3* matrix)
{
    const auto& [first, second, third] = measurand.references;
    if (Headless::FindHole(second.assoc_object_1) != Headless::FindHole(first.assoc_object_1) && second.IsSet())
        return false;
    const Measurand meant = AsMeant(measurand, classTypes);
    return std::ranges::any_of(FindFrames(measurand, kind, matrix),
        [&](const Frame& frame) { return Annot::MayPick(See(meant, frame), index, classTypes); });
}

bool InferredDimensionService::UpdateDimensionFromOrigin(Tag preview, const UpdateOriginData& data, ClassType& newClass)
{
    auto* dimension = OM::TagToTypedPointer<MeasurementDimension>(preview);
    const ClassType current = newClass = ClassTypeUtils::GetClassType(preview);
    if (!dimension || !(IsLinear(current) || IsAngle(current)) || dimension->GetSubject()->hole)
        return false;
    const Point3 cursor = dimension->ToPlane(data.cursor);
    if (IsAngle(current))
        TurnVectorsTowards(*dimension, cursor);

    ClassType wanted = InferClass(*dimension->GetSubject(), data.classTypes, &cursor);
    if (IsAngle(wanted) && dimension->GetDefinition().isAlternateAngle)
        wanted = wanted == minorAngleClass ? majorAngleClass : minorAngleClass;
    if (IsLinear(current) ? IsLinear(wanted) : IsAngle(wanted))
        newClass = wanted;
    return newClass != current;
}

InferredDimensionPolicy::Classification InferredDimensionPolicy::ClassifyAssociativity(
    const ANNOT_associativity_s& associativity)
{
    const Shape shape = FindMeasuredShape(associativity.assoc_object_1, associativity.point);
    switch (shape.kind) {
    case ShapeKind::Point: return point;
    case ShapeKind::Line: return line;
    case ShapeKind::Ellipse: return shape.radius == shape.secondRadius ? circular : other;
    case ShapeKind::Cylinder: return circular;
    case ShapeKind::Plane:
    case ShapeKind::Disc: return plane;
    default: return other;
    }
}

void DimensionServiceUtils::ModifyFirstPick(
    ANNOT_associativity_s& associativity, const Point3& cursor, const Matrix3& matrix)
{
    const Shape round = FindMeasuredShape(associativity.assoc_object_1, associativity.point);
    const Matrix3 axes = AxesOf(associativity.view, matrix);
    const bool isOnSheet = VIEW_ask_type(DSS_VIEW_ask_work_view()) == VIEW_sheet;
    const Vector3 seen =
        axes * ((isOnSheet ? MAP_drawing_to_model(associativity.view, cursor) : cursor) - round.centre);

    // A text above or below the circle stands between its left and its right side.
    const Vector3 across = Row(axes, std::abs(seen.y) >= std::abs(seen.x) ? 0 : 1);
    associativity.point = FindSide(round, round.centre + across, Row(axes, 2));
}

bool AssociativityValidator::ValidateAssociativity(const DimAssociativityValidationData& candidate)
{
    const Measurand alone = AsMeant({ .references = { candidate.associativity } }, { candidate.classType });
    const Rule* rule = FindRule(candidate.classType);
    return rule && std::ranges::any_of(FindFrames(alone, candidate.context, nullptr), [&](const Frame& frame) {
        const Subject subject = See(alone, frame);
        return candidate.n > 1 ? subject.First().kind != Figure::none
                               : rule->begins(subject.First()) || rule->layOut(subject, {});
    });
}

int AssociativityValidator::ValidateNthAssociativity(Tag dimension, int n)
{
    const auto* asked = OM::TagToTypedPointer<BaseDimension>(dimension);
    const auto item = n == 1 ? BaseDimension::retainedFirstReference : BaseDimension::retainedSecondReference;
    return asked && !IsLost(asked->GetAssociativity(n)) && (n > 2 || !asked->IsItemRetained(item))
        ? 0
        : lostAssociatedObject;
}

}

namespace Quor {

using namespace Annot;

void ANN_BASE_ASSOC_compute_arc_center_for_assoc(Tag object, Tag view, Point3& centre, Point3& shownCentre)
{
    centre = FindMeasuredShape(object, {}).centre;
    const bool isOnSheet = VIEW_ask_type(DSS_VIEW_ask_work_view()) == VIEW_sheet;
    shownCentre = isOnSheet ? MAP_model_point_to_drawing_view(view, centre) : centre;
}

bool DIM_base_validate_first_face_assoc(Tag face, Tag view, const Matrix3& matrix)
{
    return See({ .assoc_object_1 = face }, { .axes = AxesOf(view, matrix) }).kind == Figure::cylinder;
}

bool ANNOT_infers_two_arrow_diameter()
{
    return System::Settings::GetLogical(System::SettingKind::Preference, twoArrowDiameter);
}

}
