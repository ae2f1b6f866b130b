#pragma once

#include <optional>
#include <tuple>
#include <vector>

#include "host/math/displacement.h"
#include "host/object_model/objects.h"
#include "host/system/errors.h"

namespace Quor {

// A defining object of a centerline, and where it was last seen.
struct ANN_ASSOC_object_s {
    enum Type { shape = 0, intersection = 7 };

    Tag object = NULL_TAG;
    int snapType = 0;  // Tells two picks of one object apart
    Type type = shape;
    Tag object2 = NULL_TAG;  // The other curve of an intersection

    Math::Point3 point {};  // A center, or the start of an axis
    Math::Point3 axisEnd {};
    double radius = 0;

    // The object, and the second one of an intersection.
    std::vector<Tag> GetObjects() const;

    // One of them has died.
    bool IsLost() const;

    // Takes the place that the objects have now. What is lost stays where it was.
    void Locate();

    bool operator==(const ANN_ASSOC_object_s&) const = default;
    auto GetJournalParts() const { return std::tuple(object, object2, point, axisEnd, radius); }
};

}

namespace Quor::Annot {

using AssociationRecords = std::vector<ANN_ASSOC_object_s>;

constexpr int objectsGiveNoCenterline = Error::Code<1175311, "The selected objects do not define a centerline.">;
constexpr int objectIsOffCenterline = Error::Code<1175315, "The centerline does not fit the selected objects.">;

AssociationRecords WithoutLost(AssociationRecords records);
AssociationRecords Displaced(AssociationRecords records, const Math::Displacement& displacement);

// Of the plane in which the first object lies that is left; none for an axis.
std::optional<Math::Vector3> FindNormal(const AssociationRecords& records);
bool LiesFlat(const AssociationRecords& records, const Math::Matrix3& planeAxes);

// A circle parallel to a plane, as high above it as its first object.
struct BoltCircle {
    Math::Point3 center {};
    double radius = 0;

    // Through the first three objects that live, or around the first one and through the second. None when they give no
    // circle.
    static std::optional<BoltCircle> Fit(
        const AssociationRecords& records, bool hasCenter, const Math::Vector3& normal);

    // A place as seen along the normal, in the plane of the circle.
    Math::Point3 Project(const Math::Point3& place, const Math::Vector3& normal) const;
    bool GoesThrough(const Math::Point3& place, const Math::Vector3& normal) const;

    bool operator==(const BoltCircle&) const = default;
};

// The positions of the records whose center is that of an earlier one.
std::vector<std::size_t> FindCoincident(const AssociationRecords& records);

}
