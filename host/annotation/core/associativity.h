#pragma once

#include <optional>
#include <vector>

#include "host/annotation/leader/leader_definition.h"

namespace Quor::Annot {

struct GlueBuilderData;

// What annotations hang on, and what stays when they no longer do.
class AssociativityUtils {
public:
    // Annotations whose origin, leaders or associated objects hang on the object.
    static void GetAnnotationsToObject(Tag object, std::vector<Tag>& annotations);

    // 0 sound; 1 the object is dead, or has lost what it was made from.
    static int GetAssociativityStatus(Tag object, int option);

    // A bare point that stands for a screen position.
    static bool InferScreenPositionAssociativity(Tag object);

    // Whether a leader of this kind can end on the object.
    static bool CanEndLeader(Tag object, ANN_LEADER_type_t leaderType);

    // For an annotation that no longer hangs on what has lent its text this angle, though the user hasn't moved it:
    // what it shows becomes its own angle.
    static void KeepAngle(ANNOT_annotation& annotation, const std::optional<double>& lent);
    static void KeepAngle(GlueBuilderData& data, const std::optional<double>& lent);

    // Whether the object can hold an origin in its place.
    static bool CanHoldOrigin(Tag object);

    // The member view whose geometry an annotation is attached to; and the one in which alone a curve is shown.
    static bool IsAnnotationAssocToMemberView(Tag object, Tag& view);
    static bool IsDraftObjectAssocToMemberView(Tag object, Tag& view);

    // A direction object, picked in a view, as it lies in the annotation's plane; false when it has no length there.
    static bool ValidateDirection(Tag annotation, Tag direction, Tag view, Math::Vector3& seen);

    // For the vector of a dimension's reference n, from 1: 0, or the code that says why it is none in that view.
    static int ValidateDirectionToView(Tag dimension, int n, Tag direction);
};

}
