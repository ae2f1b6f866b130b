#pragma once

#include <set>
#include <tuple>

#include "host/annotation/hatch/boundary_search.h"

namespace Quor::AnnotUI {

// From lengths in a view to those that the user enters and reads: a member view has the units of the part.
double AskScaleToSheet(Tag view);

// Markers at both ends of an opening.
void MarkOpening(Tag view, const Math::Point3& first, const Math::Point3& second);

// Measures the openings of a region's loops. Where a stray curve lies in an opening, the gaps are those beside it.
class GapSearch {
public:
    struct Limits {
        double lower, upper;  // Gaps lie strictly between them
        double surroundings;  // How far from an opening a stray curve is looked for
    };

    GapSearch(Tag view, const Limits& limits);

    // In the order of the loops, each once.
    std::vector<GapInfo> ComputeLoopGaps(const HatchImprint& imprint) &&;

private:
    std::vector<Tag> SelectCurvesNearGap(const GapInfo& gap) const;

    // From each projected curve to its own; none when one can't be projected.
    std::optional<std::map<Tag, Tag>> ProjectCurvesOnViewPlane(const std::vector<Tag>& curves) const;

    void FindGapsBetweenPointsAndCurves(const GapInfo& gap, const std::vector<Tag>& nearCurves);

    // For developers who compare: from the ends of a gap to the nearest ends of the curves in it.
    void FindGapsOldAlgorithm(const GapInfo& gap, const std::vector<Tag>& nearCurves);

    void AddGapIfNew(const GapInfo& gap);

    const Tag m_view;
    const Limits m_limits;
    SEL_filter_s m_curveKinds;
    std::vector<GapInfo> m_gaps;
    std::set<std::tuple<Tag, Tag, double>> m_known;  // The lower curve, the higher one, and the size
};

}
