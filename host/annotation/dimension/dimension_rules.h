#pragma once

#include <span>

#include "host/annotation/dimension/plane_readings.h"

// The one table that says what can be measured. Filters, inference, validity and conversion all ask it, so that what a
// filter lets through can be made.

namespace Quor::Annot {

struct Rule {
    // Which candidates for a reference have to give a dimension together with the other one.
    enum Pairing { both, secondOnly, neither };

    ClassType classType;
    const char* name;
    DimensionSubtype subtype;
    const int& classId;
    JA_DIMENSION_MEASUREMENT_BUILDER_MeasurementMethod method;  // Inferred for a class that has none
    ClassType head;                                             // Of which it is a variant, or itself
    bool (*begins)(const Figure& first);
    std::optional<Layout> (*layOut)(const Subject& subject, const Placement& placement);
    // How true the layout in a plane with these axes is.
    Reading (*read)(const Subject& subject, const Layout& layout, const Math::Matrix3& axes);
    Pairing pairing = both;
};

std::span<const Rule> GetRules();

// None for the classes that measure nothing themselves: ordinate origins and sets.
const Rule* FindRule(ClassType classType);

bool CanMeasure(ClassType classType, const Subject& subject);

// In the plane with these axes, in which the subject is seen.
Reading Read(ClassType classType, const Subject& subject, const Math::Matrix3& axes);

bool IsLinear(ClassType classType);
bool IsAngle(ClassType classType);

// Both are distances, angles, or one size.
bool AreOneKind(ClassType a, ClassType b);

// Itself, or a variant of the same class.
bool IsAmong(ClassType classType, std::span<const ClassType> candidates);

// The class that suits the subject best; inferredClass for none. The cursor, in the plane, decides between directions
// and between the sides of an angle.
ClassType InferClass(
    const Subject& subject, std::span<const ClassType> candidates, const Math::Point3* cursor = nullptr);

// Whether reference 0 or 1 of the subject may be picked for one of the classes.
bool MayPick(const Subject& subject, int index, std::span<const ClassType> candidates);

}
