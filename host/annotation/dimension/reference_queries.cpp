/*
 * Answers questions about what a dimension is attached to, by turning its tag into a typed object
 * or by asking for its nth attached object. Where more than a yes or no is needed, the result
 * comes back through reference parameters. The one state kept here is the intersection helper of
 * the session: its plane or annotation has to be set before an axis point is asked for, and
 * clearing it sets both tags back to null.
 */
#include "host/annotation/dimension/reference_queries.h"

#include "host/annotation/core/annotation_services.h"
#include "host/annotation/core/associativity.h"
#include "host/annotation/dimension/dimension_figures.h"
#include "host/annotation/dimension/dimension_object.h"
#include "host/annotation/dimension/radial_dimension_builder.h"
#include "host/display/views.h"
#include "host/geometry/coordinate_systems.h"
#include "host/geometry/directions.h"
#include "host/geometry/shape_tests.h"
#include "host/system/reset.h"

namespace Quor::Annot {

using namespace Math;

namespace {

System::SessionState<AssociativityIntersectionHelper> s_intersectionHelper;

}

bool AssociativityUtils::IsAnnotationAssocToMemberView(Tag object, Tag& view)
{
    const auto* annotation = OM::TagToTypedPointer<ANNOT_annotation>(object);
    if (!annotation)
        return false;
    const auto* dimension = OM::Cast<const BaseDimension>(annotation);
    // A dimension has its view in its first reference, another annotation in the definition of its
    // origin.
    const Tag attached = dimension ? dimension->GetAssociativity(1).view : annotation->GetOriginDefinition().view;
    if (!VIEW_is_drafting_member(attached))
        return IsDraftObjectAssocToMemberView(object, view);
    view = attached;
    return true;
}

bool AssociativityUtils::ValidateDirection(Tag dimension, Tag direction, Tag view, Vector3& seen)
{
    const auto* asked = OM::TagToTypedPointer<BaseDimension>(dimension);
    // Written in every case; the zero vector stands for failure, also for a tag that is no
    // dimension.
    seen = asked ? SeeDirection(direction, view, asked->GetFrame()) : Vector3();
    return seen != Vector3();
}

int AssociativityUtils::ValidateDirectionToView(Tag dimension, int n, Tag direction)
{
    const auto* asked = OM::TagToTypedPointer<BaseDimension>(dimension);
    // Two failures are told apart: a direction without a vector is unusable anywhere, while one
    // with a vector may still vanish in the view of reference n.
    if (!asked || DIRR_ask_vector(direction) == Vector3())
        return directionIsUnusable;
    Vector3 seen;
    return ValidateDirection(dimension, direction, asked->GetAssociativity(n).view, seen) ? 0 : directionAlongView;
}

bool AssociativityBuilder::IsNthAssocACylindricalFace(Tag dimension, int n)
{
    return CONSTRAINT_is_face_cylindrical(ANN_ASSOC_ask_assoc_obj(dimension, n));
}

bool PointUtils::FindIntersectionOfTwoCurves(
    const Tag curves[2], const Tag views[2], const Point3 points[2], Tag& view, Point3& point)
{
    // The search starts halfway between the picks and takes place in the first view; without a
    // crossing, view and point stay as they were.
    const std::optional<Point3> crossing = FindCrossing(curves[0], curves[1], views[0], Middle(points[0], points[1]));
    if (crossing) {
        view = views[0];
        point = *crossing;
    }
    return crossing.has_value();
}

bool PSMUtility::IsObjectAssociatedToPSMBody(Tag object)
{
    int type, subtype;
    RM_ask_entity_type_and_subtype(object, type, subtype);
    return type == RM_annotation && subtype == RM_facet;
}

bool PSMUtility::IsDimensionAssociatedToPSMBody(Tag dimension)
{
    return IsObjectAssociatedToPSMBody(ANN_ASSOC_ask_assoc_obj(dimension, 1))
        || IsObjectAssociatedToPSMBody(ANN_ASSOC_ask_assoc_obj(dimension, 2));
}

const char* ApproximateDimension::GetAlertMessages()
{
    return "The dimension is attached to facets, so that its value is approximate.";
}

bool DimensionService::IsObjectAnAnnotationAssociatedToSplarc(Tag annotation, const Point3& point)
{
    const auto* dimension = OM::TagToTypedPointer<MeasurementDimension>(annotation);
    return dimension
        && DIM_RAD_is_valid_curve_for_spline_rad_dim(
            ANN_ASSOC_ask_assoc_obj(annotation, dimension->FindClosestTerminator(point)));
}

AssociativityIntersectionHelper* AssociativityIntersectionHelper::GetIntersectionHelper()
{
    return &*s_intersectionHelper;
}

// Assigns to the object that GetIntersectionHelper hands out, so that a pointer taken earlier sees
// the null tags too.
void AssociativityIntersectionHelper::ClearHelper() { *s_intersectionHelper = {}; }

bool AssociativityIntersectionHelper::FindAxisPoint(Tag object, Point3& point) const
{
    // The point has two roles: here it helps to find the shape, and at the end it receives the
    // result.
    const Headless::Shape shape = FindMeasuredShape(object, point);
    if (shape.kind != Headless::ShapeKind::Cylinder && shape.kind != Headless::ShapeKind::Ellipse)
        return false;
    Point3 inPlane;
    Matrix3 axes;
    // A plane that is set takes precedence over the annotation.
    if (const auto* annotation = OM::TagToTypedPointer<ANNOT_annotation>(m_annotation); annotation && !m_plane) {
        inPlane = annotation->GetOrigin();
        axes = annotation->GetOrientation();
    } else if (m_plane) {
        XFORM_ask_point(m_plane, inPlane);
        XFORM_ask_xform(m_plane, axes);
    }
    constexpr int onePoint = 2;
    // Meets the line through the centre along the third row of the shape's matrix with the plane
    // whose normal is the third row of its axes; any result but one point is a failure.
    return h635(shape.centre, Row(shape.matrix, 2), inPlane, Row(axes, 2), point) == onePoint;
}

}

namespace Quor::DraftingUI {

bool IsDimensionValidForEditAssociativity(Tag dimension)
{
    const auto* asked = OM::TagToTypedPointer<Annot::BaseDimension>(dimension);
    return asked && !asked->IsInheritedPMI() && !ModlFeature::IsFeatureDimension(dimension);
}

}
