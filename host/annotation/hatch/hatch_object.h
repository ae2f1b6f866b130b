#pragma once

#include <map>
#include <memory>
#include <set>

#include "host/annotation/core/annotation_object.h"
#include "host/annotation/hatch/fill_settings.h"
#include "host/geometry/curve_sections.h"
#include "host/selection/type_filters.h"

namespace Quor {

constexpr int RM_crosshatch = 5;  // Subtype of RM_annotation, beside those of the fills

// For each curve, the ways in which a boundary runs on it. In ascending order, each once.
struct CurveDirection {
    enum Way { along, against };

    Tag curve;
    int way;

    auto operator<=>(const CurveDirection&) const = default;
};
using CurveDirectionMap = std::vector<CurveDirection>;

// One boundary set of a hatch.
struct HatchBoundary {
    struct Piece {
        Headless::Shape shape;
        Tag curve;  // From which it came
    };

    struct Loop {
        std::vector<Piece> pieces;
        double area;  // Negative for an island
    };

    std::vector<Loop> loops;  // Each outer one before its islands
    double tolerance = 0;
    bool isPointInRegion = false;
    CurveDirectionMap directions {};

    // Of its closed loops.
    static HatchBoundary Of(const SC_section& section);

    SC_section* MakeSection(Tag part) const;
};

// A crosshatch or area fill; its subtype says which.
class ANN_HATCH : public ANNOT_annotation {
    OM_CLASS(ANN_HATCH, ANNOT_annotation)
public:
    static ANN_HATCH* Create(Tag part);

    const std::vector<HatchBoundary>& GetBoundaries() const { return *m_boundaries.Get(); }
    void SetBoundaries(std::vector<HatchBoundary> boundaries, Tag view);

    // Within its loops, margins not counted.
    double GetArea() const;

    // Its text islands, with their margins in percent. They lapse with their annotations.
    using Islands = std::vector<std::pair<Tag, double>>;
    Islands GetIslands() const;
    void SetIslands(Islands islands) { m_islands = std::move(islands); }

    // An island has lapsed since it was last committed.
    bool IsChangePending() const { return GetIslands().size() != m_islands->size(); }

    // False for one that a section view has made.
    bool HasOwnBoundary() const { return !section; }

    OM::Field<ANN_hatch_fill_preferences_s> look { this };

    // How its boundaries were asked for.
    struct Options {
        int selectionType = 0;
        double distanceTolerance = 0;
        bool ignoresInnerBoundaries = false;
        bool excludesText = false;

        auto GetJournalParts() const
        {
            return std::tuple(selectionType, distanceTolerance, ignoresInnerBoundaries, excludesText);
        }
    };
    OM::Field<Options> options { this };

    // Of the geometry with which it was made.
    OM::Field<int> version { this };

    // Of one that a section view has made: the section, and what was cut.
    OM::TagField section { this };
    OM::TagField component { this };

private:
    using Boundaries = std::shared_ptr<const std::vector<HatchBoundary>>;

    OM::Field<Boundaries> m_boundaries { this, std::make_shared<std::vector<HatchBoundary>>() };
    OM::Field<Islands> m_islands { this };
};

// The default preferences for anything that is no hatch.
ANN_hatch_fill_preferences_s ANN_ask_object_hatch_fill_preferences(Tag hatch);

// The fill becomes a solid or a patterned one, as the material says. The angle is in radians.
void ANN_FILL_set_parameters(Tag fill, int material, double distance, double angle);

// Origin of an annotation along its own axes.
Math::Point3 ANN_ask_origin(Tag annotation);

// While it lives, geometry is computed as it was in that version.
class KernelithVersionController {
public:
    static constexpr int currentVersion = 1;

    explicit KernelithVersionController(int version);
    KernelithVersionController(const KernelithVersionController&) = delete;
    ~KernelithVersionController();

    static int AskVersion();

private:
    int m_former;
};

}

namespace Quor::Annot::HatchUtils {

bool IsHatch(Tag object);

// A section view has made it.
bool IsAutomaticallyGeneratedCrosshatch(Tag object);

Tag GetHatchView(Tag hatch);

// The current one for 0.
int GetOrvoVersionForKernelithVersionController(Tag hatch);

// A curve or edge with a length, or a face.
bool CanBound(Tag object);

// The annotations that can be text islands.
const std::vector<SEL_filter_triple_s>& GetIslandKinds();

}
