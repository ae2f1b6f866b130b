#pragma once

#include "host/annotation/core/annotation_object.h"
#include "host/annotation/core/virtual_margins.h"
#include "host/blocks/placement/helplines.h"
#include "host/blocks/placement/rubberband.h"

namespace Quor::DraftingUI::Helpline {

// How a dialog wants its annotation to align.
struct Settings {
    bool on = false;
    int mask = 0;
    bool holdsOrigins = false;  // An inferred alignment also becomes the associative origin
    Tag lockedView = NULL_TAG;
};

// What the cursor has come across.
struct Trail {
    std::vector<Reference> shortList;  // The objects that the cursor met last, the latest first
    bool isOverLatest = false;         // Until the next motion
    std::optional<Reference> inUse;    // What the last motion aligned to
    Tag dragReference = NULL_TAG;

    // For the annotation in the view in which it moves, found again when that turns.
    Tag marginsOf = NULL_TAG, marginView = NULL_TAG;
    Math::Matrix3 marginAxes;
    std::optional<Annot::Margins> margins;
};

// Place of the cursor on the annotation's plane, in the annotation's space.
Math::Point3 FindCursorOnPlane(const KZUI_selection_s& context, const ANNOT_annotation& annotation);

// Moves the cursor's place on the annotation's plane onto what is near it, and notes the helpline in use.
Math::Point3 Align(RUBBERBAND_rubberband_data_s& data, const ANNOT_annotation& annotation, const Math::Point3& cursor);

// What keeps the origin in its place while this helpline is in use.
Annot::OriginDefinition DefineOrigin(const std::optional<Reference>& helpline);

}

namespace Quor {

// Shared by the rubberband, its helplines and press-drag. Undo takes back what a dialog has told it; the trail of the
// cursor stays.
struct RUBBERBAND_rubberband_data_s : OM::Object {
    OM_CLASS(RUBBERBAND_rubberband_data_s, OM::Object)
public:
    void cascade_destroy() override;

    Tag component = NULL_TAG;
    KZUI_selection_s* context = nullptr;  // Lives as long as the component

    // What moves

    OM::Field<Tag> annotation { this };
    OM::Field<std::list<Tag>> secondary { this };

    // How it moves

    OM::Field<bool> isRunning { this };
    OM::Field<bool> isDragged { this };
    OM::Field<bool> tracksCursor { this, true };
    OM::Field<bool> followsCursorView { this };
    OM::Field<Tag> cursorView { this };  // That the annotation followed last
    OM::Field<bool> updatesPlane { this };
    OM::Field<bool> updatesModel { this, true };
    OM::Field<DraftingUI::Helpline::Settings> helplines { this };
    DraftingUI::Helpline::Trail trail;
    bool isJournalled = false;
    bool isUndrawn = false;
    bool hadAnnotation = false;  // Before the drag that is running

    // What only a screen shows

    OM::Field<bool> isSuppressed { this };
    OM::Field<bool> allowsUndo { this };
    OM::Field<bool> avoidsDialogs { this };
    OM::Field<bool> updatesViewBoundary { this };
    OM::Field<bool> movesEditedAnnotation { this };

    // Leaders

    OM::Field<int> leaderOption { this };
    OM::Field<bool> makesLeaders { this };
    OM::Field<bool> waitsForDrop { this };
    OM::Field<RUBBERBAND_leader_infer_method_t> inferMethod { this };
    OM::Field<std::optional<Annot::LeaderDefinition>> firstLeader { this };
    OM::Field<ANN_GBL_leader_orientation_t> leaderSide { this, leaderInferred };  // That was reported last

    // Who hears of it

    RUBBERBAND_user_cb moved = nullptr;
    Tag (*pressDrag)(UICOMP* selection, const Annot::LeaderDefinition& leader) = nullptr;
    void (*synchronise)(UICOMP* selection, const Math::Point3& origin) = nullptr;
    Tag leaderBlock = NULL_TAG;
    void (*inferredSide)(UICOMP* leader, ANN_GBL_leader_orientation_t side) = nullptr;
};

}
