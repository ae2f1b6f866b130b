#pragma once

#include <memory>

#include "host/math/points_and_matrices.h"

namespace Quor::Headless {

struct Shape;

// A rigid motion, as from the space of a part to that of an assembly. The default one moves nothing, and costs nothing.
class Displacement {
public:
    Displacement() = default;
    explicit Displacement(const Math::Matrix4& map) : m_map(std::make_shared<const Math::Matrix4>(map)) {}

    explicit operator bool() const { return m_map != nullptr; }

    Math::Point3 operator()(const Math::Point3& point) const { return m_map ? Transform(*m_map, point) : point; }
    Math::Vector3 operator()(const Math::Vector3& vector) const;
    Math::Matrix3 operator()(const Math::Matrix3& axes) const;
    Shape operator()(Shape shape) const;

    // The way back.
    Displacement GetInverse() const;

    // This motion, and then the other one.
    Displacement Then(const Displacement& next) const;

private:
    static Displacement To(const Math::Point3& origin, const Math::Matrix3& axes);

    std::shared_ptr<const Math::Matrix4> m_map;
};

}
