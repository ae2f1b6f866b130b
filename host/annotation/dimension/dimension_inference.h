#pragma once

#include <vector>

#include "host/annotation/core/associativity_record.h"
#include "host/annotation/dimension/dimension_types.h"

namespace Quor::Annot {

struct Measurand;

// A move of the cursor while a dimension is placed.
struct UpdateOriginData {
    std::vector<ClassType> classTypes;
    Math::Point3 cursor;  // In the annotation's space
};

// For a radius or a diameter a bolt circle means its circle, and for an angle the line at the hole that is nearest to
// the pick. Where both are candidates, it means its circle while it is alone, and then what was picked.
Measurand AsMeant(Measurand measurand, const std::vector<ClassType>& classTypes);

// Finds out what two references measure. A class among the candidates stands for its variants too. The matrix is that
// of the annotation plane; without one, any plane of the plane list will do.
class InferredDimensionService {
public:
    static bool InferDimensionClassFromAssociativities(const ANNOT_associativity_s& first,
        const ANNOT_associativity_s& second, const std::vector<ClassType>& classTypes, DimensionKind kind,
        const Math::Matrix3* matrix, ClassType& classType);

    // Completes the references of an object that gives a dimension alone: a line becomes its two ends, that by which it
    // was picked first, a cylinder its two sides, and a chamfer gets its neighbour. Takes that back when another
    // reference joins it. True when a record has changed.
    static bool InferAssociativitiesFromSelections(ANNOT_associativity_s& first, ANNOT_associativity_s& second,
        const std::vector<ClassType>& classTypes, DimensionKind kind, const Math::Matrix3* validation,
        const Math::Matrix3& matrix);

    // The whole line for one of the ends to which it was completed.
    static ANNOT_associativity_s AskPickedLine(ANNOT_associativity_s end);

    // Whether the references give a dimension of one of the classes; one alone, whether it begins one.
    static bool FilterCandidateForInferred(const ANNOT_associativity_s& first, const ANNOT_associativity_s& second,
        const std::vector<ClassType>& classTypes, DimensionKind kind, const Math::Matrix3* matrix);

    // The same for one of the first two references of a builder.
    static bool MayPick(const Measurand& measurand, int index, const std::vector<ClassType>& classTypes,
        DimensionKind kind, const Math::Matrix3* matrix);

    // True when the cursor asks for another class, into which the preview can be converted with the references that it
    // has. The vectors of an angle turn towards the cursor by themselves.
    static bool UpdateDimensionFromOrigin(Tag preview, const UpdateOriginData& data, ClassType& newClass);
};

class InferredDimensionPolicy {
public:
    enum Classification { other = 0, point = 1, line = 2, circular = 3, plane = 4 };

    // By its object, whatever point of it was picked.
    static Classification ClassifyAssociativity(const ANNOT_associativity_s& associativity);
};

class DimensionServiceUtils {
public:
    // Moves the pick on a circle or cylinder to the side from which a cylinder dimension at the cursor measures.
    static void ModifyFirstPick(
        ANNOT_associativity_s& associativity, const Math::Point3& cursor, const Math::Matrix3& matrix);
};

// A candidate for reference n, from 1, of a class.
struct DimAssociativityValidationData {
    ClassType classType;
    DimensionKind context;
    int n;
    ANNOT_associativity_s associativity;
};

class AssociativityValidator {
public:
    static bool ValidateAssociativity(const DimAssociativityValidationData& candidate);

    // 0 when reference n of the dimension, from 1, is sound.
    static int ValidateNthAssociativity(Tag dimension, int n);
};

}

namespace Quor {

// The centre of a circle or cylinder: absolute, and as the work view shows it.
void ANN_BASE_ASSOC_compute_arc_center_for_assoc(Tag object, Tag view, Math::Point3& centre, Math::Point3& shownCentre);

// Whether a cylinder is seen from the side, so that a cylinder dimension can measure it.
bool DIM_base_validate_first_face_assoc(Tag face, Tag view, const Math::Matrix3& matrix);

// A preference: a diameter is inferred with two arrows, not with one.
bool ANNOT_infers_two_arrow_diameter();

}
