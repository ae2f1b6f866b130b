#pragma once

#include <optional>
#include <vector>

#include "host/annotation/leader/leader_definition.h"

namespace Quor::Leader {

enum Kind {
    plain = 0,
    extension = 2,
    dotTerminatedDatum = 3,
    datumOnExtension = 4,
};

struct Segment {
    Math::Point3 start, end;
};

// How a leader runs from its object to its annotation, in the space in which the annotation is drawn.
struct Route {
    Kind kind = plain;

    // The last one is the stub, when it has one.
    std::vector<Segment> segments {};
    bool hasStub = false;

    // It ends beside its object, on a line that extends it.
    bool hasExtensionLine = false;
};

// The definition with all that follows from the annotation's place: the inferred side, the length of a perpendicular
// stub, the end of a leader that is locked perpendicular to its object.
Annot::LeaderDefinition Settle(const ANNOT_annotation& annotation, Annot::LeaderDefinition definition);

// A datum that was put beside its curve stands on an extension line.
bool EndsBesideObject(const Annot::LeaderDefinition& definition);

// On which side of the annotation's text the leader has its last bend, or its end when it has no bends.
bool ComesFromLeft(const ANNOT_annotation& annotation, const Annot::LeaderDefinition& definition);

// Of a settled definition

// From the annotation along a stub of length 1. Like its letters, the stub of an annotation has its size on the sheet.
Math::Vector3 FindStubUnit(const ANNOT_annotation& annotation, const Annot::LeaderDefinition& definition);

// Length with which the stub meets the rest of the leader at a right angle; negative when the leader comes from behind.
double FindPerpendicularStubSize(const ANNOT_annotation& annotation, const Annot::LeaderDefinition& definition);

Route FindRoute(const ANNOT_annotation& annotation, const Annot::LeaderDefinition& definition);

// Direction of the curve on which a flag stands, in the annotation's plane: radians, the way in which text can be read.
// None for other leaders, and for a curve that is seen from its end.
std::optional<double> FindFlagAngle(const ANNOT_annotation& annotation, const Annot::LeaderDefinition& definition);

}
