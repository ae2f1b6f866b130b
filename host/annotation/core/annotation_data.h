#pragma once

#include <functional>
#include <memory>
#include <tuple>
#include <vector>

#include "host/annotation/core/anchor_place.h"
#include "host/annotation/leader/leader_definition.h"
#include "host/math/displacement.h"
#include "host/system/text.h"

namespace Quor {
class BuilderCopy;
struct ANN_GBL_all_annotation_prefs_t;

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
    originAtMargin = 12,
};

}

namespace Quor::Annot {

// What holds an origin in its place. It keeps its distance from the object; the horizontal and vertical types leave it
// free in the other direction.
struct OriginDefinition {
    ANN_ORIGIN_type_t type = originDragged;
    Tag relativePoint = NULL_TAG;  // A smart one was made for the annotation
    Tag associatedObject = NULL_TAG;
    Tag view = NULL_TAG;

    Tag GetObject() const { return relativePoint ? relativePoint : associatedObject; }

    bool operator==(const OriginDefinition&) const = default;
    auto GetJournalParts() const { return std::tuple(type, relativePoint, associatedObject, view); }
};

// Which annotation a builder makes: its class, and what selection filters see.
struct AnnotationKind {
    int classId = 0, type = 0, subtype = 0;
};

// What one kind of annotation needs from its builder beyond the common record.
struct AnnotationDetails {
    virtual ~AnnotationDetails() = default;

    // Those that the annotation follows.
    virtual void VisitObjects(const std::function<void(Tag)>& visit) const = 0;
};

// What a builder holds at one moment. An annotation is made and edited from it, and gives it to the next builder.
struct GlueBuilderData {
    AnnotationKind kind {};
    bool isPmi = false;

    Math::Point3 origin {};
    OriginDefinition originDefinition {};
    int anchor = anchorTopLeft;
    bool relativeToGeometry = false;
    bool inferredFromLeader = false;

    Tag view = NULL_TAG;

    // A linked copy takes its lines from the objects of its source. This leads from their space to its own.
    Math::Displacement displacement {};

    Tag plane = NULL_TAG;
    int planeMethod = 0;

    // Else the plane only turns the annotation, which stays as high above it as it was placed.
    bool projectsOntoPlane = true;

    LeaderList leaders {};
    std::vector<Tag> associatedObjects {};
    bool keepsAssociatedObjects = false;

    // Width and height of the text box, at scale 1.
    Math::Point2 size {};

    // What it shows, one record of lines after the other; most have one at most.
    std::shared_ptr<const std::vector<TEXT_lines_s>> texts {};

    // Shared by annotations with the same style.
    std::shared_ptr<const ANN_GBL_all_annotation_prefs_t> style {};

    // None for most kinds.
    std::shared_ptr<const AnnotationDetails> details {};

    // All else that the builder holds.
    std::shared_ptr<const BuilderCopy> values {};
};

}

namespace Quor::OM {

template <> struct HeldObjects<Annot::GlueBuilderData> {
    static constexpr bool any = true;
    static void Visit(const Annot::GlueBuilderData& data, const std::function<void(Tag, bool)>& visitor);
};

}
