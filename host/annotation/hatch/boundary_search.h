#pragma once

#include <optional>

#include "host/annotation/hatch/hatch_object.h"

// The search for the region around a pick. It leaves imprint curves in the part: the pieces of the view's curves that
// bound the region, flat in the view's plane.

namespace Quor {

// Two corners on the sheet.
struct HatchSearchRegion {
    Math::Point3 corner1, corner2;
};

// Imprint curves, each running along its loop.
using HatchLoop = std::vector<Tag>;

struct HatchImprint {
    std::vector<HatchLoop> loops;  // The outer one, then the islands; none without a closed boundary
    std::map<Tag, Tag> curveMap;   // From each imprint curve to the curve for which it stands

    // Loop by loop.
    std::vector<Tag> GetCurves() const { return GetCurvesFrom(0); }
    std::vector<Tag> GetIslandCurves() const { return GetCurvesFrom(1); }
    std::vector<Tag> GetCurvesFrom(std::size_t firstLoop) const;
};

// The smallest closed loop around a place that is seen in a view, with its islands. Ends within the tolerance join.
// Only what lies within the region counts, when one is given.
HatchImprint dui_Crosshatch_DetermineAutoBoundary(
    const Math::Point3& pick, Tag view, double tolerance, const std::optional<HatchSearchRegion>& region);

// Repeats the last search in a view, a failed one above all, with a tolerance that closes its gaps.
HatchImprint ReImprintForGapDetection(Tag view, double gapTolerance);

// What the last search was about.
struct HatchImprintData {
    Math::Point3 placeOnSheet;
    std::optional<HatchSearchRegion> region;
};
std::optional<HatchImprintData> dui_Crosshatch_AskCurrentImprintData();

// How the boundary of the last search runs on its curves.
const CurveDirectionMap& dui_Crosshatch_AskCurveDirectionMap();

// The annotations that can be text islands and whose middle lies inside a loop of the curves, islands not heeded.
std::vector<Tag> dui_Crosshatch_FindTextInsideRectangle(Tag view, double tolerance, const std::vector<Tag>& curves);

// Tells the annotations from which search their next boundary comes. Here they need no more than its curves.
inline void ann_drf_XhatchSetCurrentImprintData(const std::optional<HatchImprintData>&) {}

// Off only while a pick is processed.
void ann_drf_XhatchSetAutoBoundary(bool on);
bool ann_drf_XhatchAskAutoBoundary();

// Those that no section uses.
void ann_drf_XhatchDeleteImprintCurves();

// An opening between two curves.
struct GapInfo {
    Math::Point3 pointA, pointB;
    Tag curve1, curve2;
    double value;
};

}

namespace Quor::Annot::ImprintUtils {

inline bool AreLoopsSelfIntersecting(const std::vector<Tag>& curves, double tolerance)
{
    return SC_do_curves_cross(curves, tolerance);
}

// The openings of a loop that are wider than the tolerance.
std::vector<GapInfo> IsValidGap(const HatchLoop& loop, double tolerance);

}

namespace Quor::Annot::HatchGapUtils {

// From each end of a gap to the closest of the curves, which has no curve on its own side. Curves that reach an end
// within the tolerance don't narrow the gap.
std::vector<GapInfo> FindGapsBetweenInputPointsAndCurves(
    const Math::Point3& first, const Math::Point3& second, double tolerance, const std::vector<Tag>& curves);

}

namespace Quor::Annot::HatchUtils {

// The section takes imprint curves over. Answers the curves of other parts for which some of them stand.
std::vector<Tag> CreateSectionFromCurves(SC_section& section, const std::vector<Tag>& curves, double tolerance);

void RemoveInterPartCurvesFromDirnMap(const std::vector<Tag>& curves, CurveDirectionMap& directions);

// The curve or edge of the model behind a curve of a section.
Tag AskRealParentOfOutputCurve(Tag curve);

}

namespace Quor::Annot::HatchRetain {

// Whether a section holds the edges of a face.
bool IsRuleFaceEdges(const SC_section& section);

}

namespace Quor::SI {

// A flat copy in the view's plane, which the caller deletes; 0 when the view shows no curve of it.
Tag ProjectCurveOnViewPlane(Tag view, Tag curve);

}
