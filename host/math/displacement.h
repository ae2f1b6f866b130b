#pragma once

#include <memory>

#include "host/math/points_and_matrices.h"

namespace Quor::Math {

// Moves, turns and scales alike in all directions, as from the space of a part to that of an assembly in other units.
// The default one changes nothing, and costs nothing.
class Displacement {
public:
    Displacement() = default;
    explicit Displacement(const Matrix4& map) : m_map(std::make_shared<const Matrix4>(map)) {}

    explicit operator bool() const { return m_map != nullptr; }

    Point3 operator()(const Point3& point) const { return m_map ? Transform(*m_map, point) : point; }
    Vector3 operator()(const Vector3& vector) const;
    Matrix3 operator()(const Matrix3& axes) const;

    // How many times as long things get.
    double GetScale() const;

    // The way back.
    Displacement GetInverse() const;

    // This displacement, and then the other one.
    Displacement Then(const Displacement& next) const;

private:
    static Displacement To(const Point3& origin, const Matrix3& axes);

    std::shared_ptr<const Matrix4> m_map;
};

}
