#pragma once

#include <cmath>
#include <numbers>

// Geometry counts angles in radians, users and styles in degrees.

namespace Quor::Math {

constexpr double halfTurn = std::numbers::pi, fullTurn = 2 * halfTurn, quarterTurn = halfTurn / 2;

constexpr double ToRadians(double degrees) { return degrees * halfTurn / 180; }

// Without the last digits, so that the user's 30 degrees come back as 30.
inline double ToDegrees(double radians)
{
    constexpr double digits = 1e12;
    return std::round(radians * 180 / halfTurn * digits) / digits;
}

}
