#pragma once

#include <memory>
#include <vector>

#include "host/math/points_and_matrices.h"
#include "host/object_model/objects.h"

namespace Quor {
struct INFER_PT_data_s;
}

namespace Quor::Annot {

// Questions about the attachments of annotations.
class AssociativityUtils {
public:
    // Annotations whose origin, leaders or associated objects hang on the object.
    static void GetAnnotationsToObject(Tag object, std::vector<Tag>& annotations);

    // 0 sound, 1 the object is dead.
    static int GetAssociativityStatus(Tag object, int option);

    // A bare point that stands for a screen position.
    static bool InferScreenPositionAssociativity(Tag object);
};

// A candidate for an attachment.
class AssociativityValidationData {
public:
    Tag object = NULL_TAG;
    int kind = 0;
    Math::Point3 snapPoint {};
    int snapType = 0;
};

class LeaderAssociativityValidationData : public AssociativityValidationData {
public:
    int leaderCode = 0;
};

class OriginValidationData : public AssociativityValidationData {};

// Decides whether an annotation may be attached to a candidate.
class AssociativityValidator {
public:
    virtual ~AssociativityValidator() = default;
    virtual bool Validate(const AssociativityValidationData& candidate) const = 0;
};

// Kind 1 dimension, 21 any other annotation. No validator means refusal.
class ValidationFactory {
public:
    // The code of a leader is its ANN_LEADER_type_t, -1 none.
    static std::unique_ptr<AssociativityValidator> CreateAssociativityValidator(
        int kind, int code = -1, const INFER_PT_data_s* snap = nullptr);

    static std::unique_ptr<AssociativityValidator> CreateOriginValidator(int kind, const INFER_PT_data_s* snap);
};

}

namespace Quor {

// 2 circle or arc.
int ANN_SPLARC_ask_curve_type(Tag object);

// Shows as an arc in the view.
bool ANN_SPLARC_is_object_a_valid_arc(Tag object, Tag view);

void ANN_SPLARC_ask_center_of_splarc(Tag object, Math::Point3& centre);

}
