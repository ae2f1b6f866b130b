#pragma once

#include "host/annotation/core/annotation_object.h"
#include "host/annotation/core/virtual_margins.h"
#include "host/blocks/placement/helplines.h"
#include "host/blocks/placement/rubberband.h"

namespace Quor::DraftingUI::Helpline {

// What one rubberband knows about its helplines.
struct Helplines {
    bool on = false;
    int mask = 0;
    bool holdOrigins = false;  // An inferred alignment also becomes the associative origin
    bool lockedToView = false;

    std::vector<Reference> shortList;  // The objects that the cursor met last, the latest first
    bool isOverLatest = false;         // Until the next motion
    std::optional<Reference> inUse;    // What the last motion aligned to
    Tag dragReference = NULL_TAG;

    // Of the view in which the annotation moves, found again when that turns.
    Tag marginView = NULL_TAG;
    Math::Matrix3 marginAxes;
    std::optional<Annot::Margins> margins;
};

// Moves the cursor's place on the annotation's plane onto what is near it, and notes the helpline in use.
Math::Point3 Align(RUBBERBAND_rubberband_data_s& data, const ANNOT_annotation& annotation, const Math::Point3& cursor);

// What keeps the origin in its place while this helpline is in use.
Annot::OriginDefinition DefineOrigin(const std::optional<Reference>& helpline);

}

namespace Quor {

// Shared by the rubberband, its helplines and press-drag.
struct RUBBERBAND_rubberband_data_s {
    Tag component;
    KZUI_selection_s* context;  // Lives as long as the component

    // What moves

    Tag annotation = NULL_TAG;
    std::list<Tag> secondary;
    std::vector<Math::Point3> leaderEnds;

    // How it moves

    bool tracksCursor = true;
    bool followsCursorView = false;
    Tag cursorView = NULL_TAG;  // That the annotation followed last
    bool updatesPlane = false;
    bool updatesModel = true;
    bool isJournalled = false;
    bool isUndrawn = false;
    bool hadAnnotation = false;  // Before the drag that is running
    DraftingUI::Helpline::Helplines helplines;

    // Leaders

    int leaderOption = 0;
    bool makesLeaders = false;
    bool waitsForDrop = false;
    int inferMethod = 0;
    ANN_GBL_leader_orientation_t leaderSide {};

    // Who hears of it

    RUBBERBAND_user_cb moved = nullptr;
    Tag (*pressDrag)(UICOMP* selection, const Annot::LeaderDefinition& leader) = nullptr;
    void (*synchronise)(UICOMP* selection, const Math::Point3& origin) = nullptr;
    Tag leaderBlock = NULL_TAG;
    void (*inferredSide)(UICOMP* leader, ANN_GBL_leader_orientation_t side) = nullptr;
};

}
