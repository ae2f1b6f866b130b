#pragma once

#include <numbers>

// Geometry counts angles in radians, users and styles in degrees.

namespace Quor::Math {

constexpr double halfTurn = std::numbers::pi, fullTurn = 2 * halfTurn, quarterTurn = halfTurn / 2;

constexpr double ToRadians(double degrees) { return degrees * halfTurn / 180; }
constexpr double ToDegrees(double radians) { return radians * 180 / halfTurn; }

}
