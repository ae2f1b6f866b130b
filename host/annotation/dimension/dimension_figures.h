#pragma once

#include <optional>

#include "host/annotation/dimension/dimension_definition.h"
#include "host/geometry/features.h"

// The references of a dimension as they lie in its plane. All places here are in the coordinates of that plane, with z
// at 0 and in the units of the annotation's space.

namespace Quor::Annot {

// Where a dimension lies.
struct Frame {
    Tag view = NULL_TAG;  // None in the model
    Math::Matrix3 axes {};
    bool isOnDrawing = false;
};

// How a member view shows the model in the plane of a dimension.
struct Showing {
    // From the same side and in the same size, wherever on the sheet.
    bool IsLike(const Showing& other) const;

    Math::Matrix3 axes {};
    double scale = 1;
    Math::Vector3 shift {};
};

// One reference.
struct Figure {
    enum Kind {
        none,  // Can't be measured in this plane
        point,
        line,
        circle,
        slantedCircle,  // On a drawing: an ellipse as long as the circle is wide
        cylinder,       // Seen from the side; the shape is its axis
        curve,
    };

    bool IsStraight() const { return kind == line || kind == cylinder; }
    bool IsRound() const { return kind == circle || kind == cylinder; }
    bool IsCircle() const { return kind == circle || kind == slantedCircle; }

    // Of a straight one, one long.
    Math::Vector3 GetDirection() const;

    Kind kind = none;
    Headless::Shape shape {};  // Of the object, also when a point of it was picked
    Math::Point3 picked {};
    Math::Point3 place {};  // What stands for it as a point: a centre, or the end nearer to the pick
    double radius = 0;
    Tag object = NULL_TAG;

    // Up to which lengths are none, by the units of the part that holds the object: in the model, and on the sheet.
    double shortest = EQ_ask_length_tolerance(), shortestOnSheet = shortest;

    std::optional<Showing> showing {};  // None of what lies on the sheet itself, or in the model
    bool isTangent = false;
    bool isFlat = false;     // It lies parallel to the plane, so that it shows its true length and direction
    bool hasNoEnds = false;  // A line whose length means nothing: a plane seen edge-on, an extension line
    bool isVector = false;   // A line that only points the way from its start
    bool isMark = false;     // A line that stands for the centre in its middle

    // In space, with the height above the plane as z: the place, and the way along which it goes on unchanged, which is
    // that of an edge, or the axis for which a circle and its centre stand.
    Math::Vector3 spot {}, course {};
};

// What the callout of a hole tells besides the diameter.
struct HoleSizes {
    double depth = 0;
    UString thread {};  // Empty without one
    double threadDepth = 0;
    Headless::HoleForm form {};
};

// All that a dimension measures.
struct Subject {
    const Figure& First() const { return figures[0]; }
    const Figure& Second() const { return figures[1]; }

    // Across which a distance is measured: the first line, but an edge before the line of a mark. None between places.
    const Figure* FindLine() const;

    // False when two views show its figures, but not from the same side or in the same size.
    bool IsSeenAlike() const;

    // A break lies between its figures, or the way from one view to another; and the figures as they would lie without.
    bool IsBroken() const;
    Subject Unbroken() const;

    std::array<Figure, Measurand::mostReferences> figures {};
    bool hasSecond = false;
    std::optional<Math::Vector3> direction {};  // Zero when it has no length in the plane
    bool isDirectionFlat = false;
    std::optional<Math::Vector3> baseline {};  // Of an ordinate origin, which then is the second figure
    std::optional<HoleSizes> hole {};
    bool isFromBaseline = false;
    ChamferOrientation chamferOrientation = alongReference;
    double scale = 1;  // Of its view, from model units
};

// References whose objects are gone stay as they were in the former subject.
Subject See(const Measurand& measurand, const Frame& frame, const Subject* former = nullptr);

Figure See(const ANNOT_associativity_s& reference, const Frame& frame);

// The same on a sheet whose units have changed; a reference into a member view keeps its point.
Figure Scaled(Figure figure, const Math::Displacement& scaling);
ANNOT_associativity_s Scaled(ANNOT_associativity_s reference, const Math::Displacement& scaling);

// The same from another zero; the way there has the height above the plane as z.
Figure Shifted(Figure figure, const Math::Vector3& way);

// One long, or zero for a direction along the view.
Math::Vector3 SeeDirection(Tag direction, Tag view, const Frame& frame);

// As a view shows its objects; for a member view on its sheet.
Frame FrameOfView(Tag view);

// The place on the first curve where the view shows it cross the second, nearest to a point. All absolute.
std::optional<Math::Point3> FindCrossing(Tag first, Tag second, Tag view, const Math::Point3& near);

// In the plane

constexpr Math::Vector3 Left(const Math::Vector3& v) { return { -v.y, v.x, 0 }; }
constexpr double Turn(const Math::Vector3& from, const Math::Vector3& to) { return from.x * to.y - from.y * to.x; }
constexpr Math::Point3 Middle(const Math::Point3& a, const Math::Point3& b) { return a + (b - a) * 0.5; }

// One long; the other one for a vector without length.
Math::Vector3 UnitOr(Math::Vector3 vector, const Math::Vector3& other = { 1, 0, 0 });

Math::Point3 NearerOf(const Math::Point3& a, const Math::Point3& b, const Math::Point3& to);

// Of two unit vectors.
bool AreParallel(const Math::Vector3& a, const Math::Vector3& b);

// Whether two orientations differ only by rounding, as after the way into a turned component and back.
bool AreAlike(const Math::Matrix3& a, const Math::Matrix3& b);

}
