#pragma once

#include <set>
#include <tuple>
#include <vector>

#include "host/automation/picks.h"

namespace Quor {

class ANNOT_annotation;

// How an origin is tied, as "OriginToolType" numbers it.
enum ANN_ORIGIN_type_t {
    originDragged = 0,
    originRelativeToGeometry = 1,
    originRelativeToView = 2,
    originHorizontal = 3,
    originVertical = 4,
    originAlignedWithArrows = 5,
    originAtPoint = 6,
    originOffsetCharacter = 7,
    originOnMargin = 12,
};

}

namespace Quor::Annot {

class PlaneBuilder;

// What holds an origin in its place.
class OriginDefinition {
public:
    bool operator==(const OriginDefinition&) const = default;
    auto GetJournalParts() const { return std::tuple(type, relativePoint, associatedObject, view, offset); }

    ANN_ORIGIN_type_t type = originDragged;

    // Types 0 and 1 let a replaced one be deleted.
    Tag relativePoint = NULL_TAG;

    Tag associatedObject = NULL_TAG;
    Tag view = NULL_TAG;
    Math::Point3 offset {};
};

// Builder of the origin block.
class OriginBuilder : public JAX_BASE_BUILDER {
    OM_CLASS(OriginBuilder, JAX_BASE_BUILDER)
public:
    PART(SELECT_OBJECT, Origin);  // A point without object and view
    PART(PlaneBuilder, Plane);
    VALUE(int, Anchor);  // 0 top left to 8 bottom right, row by row
    VALUE(Tag, AnnotationView);
    VALUE(OriginDefinition, Definition);
    VALUE(bool, RelativeToGeometry);
    VALUE(bool, InferredFromLeader);

    OriginBuilder();

    // The point of Origin.
    Math::Point3 GetOriginPoint() const { return m_Origin->GetPick().point; }
    void SetOriginPoint(const Math::Point3& point) { m_Origin->SetValue(NULL_TAG, NULL_TAG, point); }

    // 7 chooses the PMI plane block.
    int GetPlaneKind() const;

    bool IsEditing() const { return AskObject() != nullptr; }

    // Annotations of drawings choose their view.
    bool HasAnnotationView() const;
    std::vector<Tag> GetModifiableViewsList() const;
};

// Questions about the origin of an annotation.
class Origin {
public:
    static void JournalRemoveAssociativeOrigin(Tag annotation);

    // The origin itself is the lost part.
    static bool IsRetainedFromOrigin(Tag annotation);

    static bool IsOriginInferredFromLeader(ANNOT_annotation* annotation);

    // Whether the annotation would depend on itself; option is always 0.
    static bool HasCircularReference(Tag candidate, Tag annotation, std::set<Tag>& visited, int option);
};

}

namespace Quor {

// 2 offers "Lock to View"; 3, 4, 7, 12 are dropped on a view change.
int ANN_ORIGIN_ask_associative_origin_type(Tag annotation);

// Moves it there and, when associative, keeps it there; raises an origin code for a dead point or a point on the
// annotation itself.
void ANN_ORIGIN_associate_to_point(Tag annotation, Tag point, Tag view, bool associative);

// These codes are 1825000 to 1825099.
bool ANN_ORIGIN_is_ann_origin_error_code(int code);

// True when something changed.
bool ANN_update_matrix_and_origin_based_on_annot_plane(Tag annotation);

}
