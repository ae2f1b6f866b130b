#pragma once

#include <bitset>
#include <set>
#include <span>

#include "host/annotation/core/annotation_object.h"

namespace Quor {

// The kinds of ship elements that a frame bar marks; from 12 on they lie along the hull.
enum JA_ANNOT_frame_bar_elements : int {
    frameBarAftPerpendicular,
    frameBarForwardPerpendicular,
    frameBarCenterline,
    frameBarBaseline,
    frameBarWaterline,
    frameBarInsertArea,
    frameBarBulkheads,
    frameBarDecks,
    frameBarTransverseFrames,
    frameBarInterTransverseFrames,
    frameBarLongitudinalYFrames,
    frameBarLongitudinalZFrames,
    frameBarHullBaseline,
    frameBarHullWaterline,
    frameBarHullDecks,
    frameBarHullLongitudinalZFrames,
    frameBarElementCount,
};

}

namespace Quor::Annot {

// Of RM_annotation.
constexpr int frameBarSubtype = 43;

enum FrameBarAxis : int { shipAxisX, shipAxisY, shipAxisZ, alongHull };

// An element of the ship's concept model. Its kind is none of those along the hull, and says on which axis it lies.
struct ShipElement {
    UString name;
    JA_ANNOT_frame_bar_elements kind;
    double place;

    FrameBarAxis GetAxis() const;
    auto GetJournalParts() const { return std::tuple(name, static_cast<int>(kind), place); }
};

// The concept model of a part.
class ShipModel : public OM::TaggedObject {
    OM_CLASS(ShipModel, OM::TaggedObject)
public:
    OM::Field<std::vector<ShipElement>> elements { this };

    // None in a part without a ship.
    static ShipModel* Find(Tag part);

    static void AddElement(Tag part, const ShipElement& element);
};

// The elements of a ship, as they were when they were last read.
struct ShipReading {
    std::vector<ShipElement> elements;
    Tag component = NULL_TAG;  // That shows the ship, unless it is the part's own

    // None once the component is gone.
    std::span<const ShipElement> GetElements() const;

    // The element of an earlier reading, which may have moved since: the nearest of its kind and name. None without
    // one.
    const ShipElement* Find(const ShipElement& former) const;
};

// What a frame bar is made from.
struct FrameBarDefinition : AnnotationDetails {
    Tag view = NULL_TAG;
    int axis = shipAxisX;
    std::bitset<frameBarElementCount> kinds;
    bool isReversed = false;
    std::shared_ptr<const ShipReading> ship;

    bool LiesOnAxis(const ShipElement& element) const;
    bool Marks(const ShipElement& element) const;

    // Where the view shows a place of the axis on the sheet.
    Math::Point3 MapToSheet(double place) const;

    void VisitObjects(const std::function<void(Tag)>& visit) const override;
};

// A bar of tics along an axis of a ship's view on a drawing.
class BaseFrameBar : public ANNOT_annotation {
    OM_CLASS(BaseFrameBar, ANNOT_annotation)
public:
    struct Tic {
        UString name;
        Math::Point3 foot;  // On the bar, which runs through the origin
        Math::Vector3 direction;

        auto GetJournalParts() const { return std::tuple(name, foot, direction); }
    };

    // Single elements that it marks beside those of its kinds.
    OM::Field<std::vector<ShipElement>> addedTics { this };

    Tag GetView() const { return GetDefinition().view; }
    int GetAxis() const { return GetDefinition().axis; }
    bool HasElement(JA_ANNOT_frame_bar_elements element) const { return GetDefinition().kinds[element]; }

    // None once its view is gone.
    std::vector<Tic> GetTics() const;

    bool HasLostAttachment() const override { return HasLostView() || Base::HasLostAttachment(); }

    // Those on its axis that have no tic.
    std::vector<ShipElement> AskUnmarkedElements() const;

private:
    const FrameBarDefinition& GetDefinition() const { return static_cast<const FrameBarDefinition&>(*GetDetails()); }
    bool HasLostView() const { return !TAG_ask_pointer_of_tag(GetView()); }
    std::set<const ShipElement*> FindMarkedElements() const;
};

struct FrameBarUtils {
    // By the direction against which a view looks.
    enum ViewType : int { oblique, top, bottom, bow, stern, port, starboard };

    static ViewType FindViewType(Tag view);

    // A member view of a drawing that looks along an axis.
    static bool IsValidViewForFrameBarCreation(Tag view);
};

}
