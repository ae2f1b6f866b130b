/*
 * Checks that two vectors or points coincide within a tolerance, and prints both on failure.
 */
#pragma once

#include <gtest/gtest.h>

#include "host/math/points_and_matrices.h"

namespace Quor::Math {

// The same place, but for the last digits.
inline void ExpectNear(const Vector3& a, const Vector3& b, double tolerance = 1e-9)
{
    // Measures the length of the difference, not each coordinate; a distance equal to the
    // tolerance fails.
    EXPECT_LT(Length(a - b), tolerance) << a.x << " " << a.y << " " << a.z << " instead of " << b.x << " " << b.y << " "
                                        << b.z;
}
inline void ExpectNear(const Point3& a, const Point3& b, double tolerance = 1e-9)
{
    ExpectNear(ToVector(a), ToVector(b), tolerance);
}

}
