/*
 * Creates orientations, each a point with three axes in the rows of a matrix, and the coordinate
 * systems that stand on them, and answers questions about both by tag. An orientation tied to
 * other objects carries a function in its dependence that works out point and axes from them
 * again. A coordinate system holds the tag of its orientation in its parameters and follows it, so
 * a change passes from the source to the orientation and on to the coordinate system.
 */
#include "host/geometry/coordinate_systems.h"

#include "host/automation/description.h"
#include "host/geometry/curve_evaluation.h"
#include "host/math/displacement.h"
#include "host/object_model/schema.h"
#include "host/part/occurrences.h"
#include "host/part/part_context.h"
#include "host/part/parts.h"

namespace Quor {

using namespace Math;

namespace {

// The default matrix for a tag that is no xform, so the questions about directions below give an
// answer for such a tag too.
Matrix3 MatrixOf(Tag xform)
{
    const auto* orientation = OM::TagToTypedPointer<XFORM_xform>(xform);
    return orientation ? orientation->matrix.Get() : Matrix3();
}

// The x direction given, the z direction as near to the normal as it can be.
Matrix3 OrientationAlong(const Vector3& x, const Vector3& normal)
{
    // Needs x to be one long. For x (1, 0, 0) and normal (1, 0, 1) y becomes (0, 1, 0) and z (0,
    // 0, 1). A normal along x leaves y without a direction, so one square to x is chosen.
    Vector3 y = Cross(normal, x);
    constexpr double parallel = 1e-6;
    if (VEC3_unitize(y) < parallel)
        y = Row(UprightOrientation(x), 1);
    return FromRows(x, y, Cross(x, y));
}

}

OM_SCHEMA(XFORM_xform, OM::ModelClass);
OM_SCHEMA(CSYSTEM_xform_parms, OM::ModelClass);
OM_SCHEMA(CSYSTEM_csystem, OM::ModelClass);

static const Headless::Describer<XFORM_xform> s_describer([](const XFORM_xform& xform, Headless::Description& text) {
    text.Add("point", xform.point);
    text.Add("axes", xform.matrix);
});

// Leaves the point as it was when the tag is no xform, so callers should set it beforehand.
void XFORM_ask_point(Tag xform, Point3& point)
{
    if (const auto* orientation = OM::TagToTypedPointer<XFORM_xform>(xform))
        point = orientation->point;
}

void XFORM_ask_xform(Tag xform, Matrix3& rotation) { rotation = MatrixOf(xform); }
void XFORM_ask_x_direction(Tag xform, Vector3& direction) { direction = Row(MatrixOf(xform), 0); }
void XFORM_ask_y_direction(Tag xform, Vector3& direction) { direction = Row(MatrixOf(xform), 1); }
void XFORM_ask_z_direction(Tag xform, Vector3& direction) { direction = Row(MatrixOf(xform), 2); }

bool GetXformMatrix(Tag xform, Matrix4& matrix)
{
    const auto* orientation = OM::TagToTypedPointer<XFORM_xform>(xform);
    // The matrix is not written in this case.
    if (!orientation)
        return false;
    const auto& m = orientation->matrix->m;
    const Point3& point = orientation->point;
    matrix = { { m[0], m[1], m[2], point.x, m[3], m[4], m[5], point.y, m[6], m[7], m[8], point.z, 0, 0, 0, 1 } };
    return true;
}

void CSYSTEM_csystem::Recompute()
{
    // The box has no size, just the place of the point. The parameters must be set before the
    // first call.
    if (const auto* orientation = OM::TagToTypedPointer<XFORM_xform>(parms->xform)) {
        const Point3& at = orientation->point;
        extent = Headless::Extent({ at.x, at.x, at.y, at.y, at.z, at.z });
    }
}

OM::Object* SO_ask_parms(Tag smartObject)
{
    const auto* csys = OM::TagToTypedPointer<CSYSTEM_csystem>(smartObject);
    return csys ? csys->parms.Get() : nullptr;
}

namespace Headless {

Tag CreateXform(const Point3& point, const Vector3& x, const Vector3& y, Tag part)
{
    // The length of the cross product tells whether x and y span a plane: it is 0 when they are
    // parallel or one has no length. Checked before the object is made, so a failure leaves
    // nothing behind. From x (2, 0, 0) and y (1, 1, 0) come the axes (1, 0, 0), (0, 1, 0) and (0,
    // 0, 1).
    Vector3 along = x, normal = Cross(x, y);
    VEC3_unitize(along);
    if (VEC3_unitize(normal) <= roundingError)
        return NULL_TAG;
    auto* xform = OM::NewObject<XFORM_xform>();
    xform->SetOwningPart(part ? part : CONTEXT_ask_work_part());
    xform->point = point;
    xform->matrix = FromRows(along, Cross(normal, along), normal);
    return xform->GetTag();
}

Tag CreateXformOnCurve(Tag curve, double fraction, Tag part)
{
    // The evaluator comes without a curve for anything but lines, ellipses and polylines.
    if (!EVC_initialize(curve).curve)
        return NULL_TAG;
    auto* xform = OM::NewObject<XFORM_xform>();
    xform->SetOwningPart(part ? part : CONTEXT_ask_work_part());
    // Captures by value, as the function runs again after this call has returned. The curve is
    // evaluated anew in each run, so the place keeps its fraction when the curve changes. On an
    // arc that is a fraction of the angle, on a polyline one of the length.
    xform->dependence.Set({ OM::TagToTypedPointer<RM_entity>(curve) }, [=] {
        const Geometry::CurveWrapper evaluated(EVC_initialize(curve));
        const double parameter = evaluated.ToParameter(fraction);
        xform->point = evaluated.GetPoint(parameter);
        xform->matrix = OrientationAlong(evaluated.GetTangent(parameter), Row(ShapeOf(curve).matrix, 2));
    });
    return xform->GetTag();
}

Tag CreateCoordinateSystem(Tag xform, Tag part)
{
    auto* orientation = OM::TagToTypedPointer<XFORM_xform>(xform);
    if (!orientation)
        return NULL_TAG;
    auto* csys = OM::NewObject<CSYSTEM_csystem>();
    csys->SetEntityType(RM_csys, 0);
    csys->SetOwningPart(part ? part : CONTEXT_ask_work_part());
    // The parameters come first because Recompute reads the xform through them.
    csys->parms = OM::NewObject<CSYSTEM_xform_parms>();
    csys->parms->xform = xform;
    csys->Recompute();
    csys->Follow(*orientation);
    return csys->GetTag();
}

Tag CoordinateSystemInWorkPart(Tag shown)
{
    const Tag workOccurrence = CONTEXT_ask_work_occ();
    // An occurrence directly under the work occurrence stands for an object of the work part
    // itself, which is then the one to use.
    const Tag own =
        workOccurrence && OCC_ask_parent_part_occ(shown) == workOccurrence ? OCC_ask_prototype_of_occ(shown) : shown;
    if (!OCC_is_occurrence(own) && PART_ask_part_of_object(own) == CONTEXT_ask_work_part())
        return own;

    const auto* parms = OM::Cast<CSYSTEM_xform_parms>(SO_ask_parms(OCC_ask_original_of_occ(shown)));
    const Tag source = parms ? parms->xform : NULL_TAG;
    // Turned down before anything is created.
    if (!OM::TagToTypedPointer<XFORM_xform>(source))
        return NULL_TAG;
    auto* xform = OM::NewObject<XFORM_xform>();
    xform->SetOwningPart(CONTEXT_ask_work_part());
    // Depends on both: the occurrence may move, and the xform in the other part may change.
    xform->dependence.Set({ OM::TagToTypedPointer<RM_entity>(shown), OM::TagToTypedPointer<RM_entity>(source) }, [=] {
        // Out of the other part to where the user sees it, then back into the work part. If the
        // occurrence is shifted by 10 along x and the work part by 4, a point at 1 goes to 11 and
        // then to 7.
        const Displacement toWorkPart = Displacement(OCC_ask_transform_of_occ(shown))
                                            .Then(Displacement(OCC_ask_transform_of_occ(workOccurrence)).GetInverse());
        Point3 point;
        XFORM_ask_point(source, point);
        xform->point = toWorkPart(point);
        xform->matrix = toWorkPart(MatrixOf(source));
    });
    // Each call that gets here makes a new pair of objects.
    const Tag csys = CreateCoordinateSystem(xform->GetTag());
    OM::TagToTypedPointer<RM_entity>(csys)->hidden = true;
    return csys;
}

}

}
