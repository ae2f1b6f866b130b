#pragma once

#include "host/math/points_and_matrices.h"
#include "host/object_model/objects.h"

namespace Quor::Headless {
struct Shape;
}

namespace Quor {

// A curve with its range of parameters. The parameter grows as the length does, only on true ellipses as the angle.
struct EVC_evaluator_s {
    Tag curve = NULL_TAG;
    double t0 = 0, t1 = 1;
};

// Curve 0 in the answer when the object is no curve.
EVC_evaluator_s EVC_initialize(Tag curve);

// Closest point in space; false when the object is no curve.
bool EVC_project_point(const EVC_evaluator_s& curve, const Math::Point3& point, double& parameter);

// The parameter as a fraction, 0 at the start and 1 at the end.
double EVC_normalize_parameter(const EVC_evaluator_s& curve, double parameter);

}

namespace Quor::Geometry {

// A curve or shape to evaluate, for as long as it lives and keeps its shape. An object that is no curve is a point
// without length.
class CurveWrapper {
public:
    explicit CurveWrapper(const EVC_evaluator_s& curve);
    explicit CurveWrapper(const Headless::Shape& shape);

    // 0 for a curve without extent.
    double GetLength() const;

    // Parameter of the closest point, in space or as seen along the z direction of a view.
    double FindClosest(const Math::Point3& point, const Math::Matrix3* view = nullptr) const;

    Math::Point3 GetPoint(double parameter) const;

    // A fraction is 0 at the start and 1 at the end.
    double ToParameter(double fraction) const;
    double ToFraction(double parameter) const;

    // Towards the end of the curve, one long; none on a curve without length.
    Math::Vector3 GetTangent(double parameter) const;

    // The place where both curves meet, the one to which the search comes from the given point.
    bool FindIntersection(const CurveWrapper& other, const Math::Point3& near, Math::Point3& intersection) const;

private:
    // Change of place with the parameter.
    Math::Vector3 GetDerivative(double parameter) const;

    const Headless::Shape& m_shape;
    double m_t0, m_t1;
};

}
