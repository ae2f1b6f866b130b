#pragma once

#include <vector>

#include "host/display/views.h"

// A broken view leaves out a stretch of a long object, and with it the middle of section lines and centerlines. Such a
// line has a broken curve there, which consists of what is still seen of it.

namespace Quor::Drawing::BrokenView {

// It takes no annotations.
bool IsBroken(Tag view);

// A slave shows one stretch of its master, a decoration the lines along a break. Any other view is its own master.
Tag AskMaster(Tag view);

// The same answer, for comparing views.
inline Tag AskPrimaryView(Tag view) { return AskMaster(view); }

// The slave through which a broken view, or any of its slaves, shows a point of the model. The view itself when it is
// whole or leaves the point out.
Tag FindViewShowing(Tag view, const Math::Point3& point);

// Between a point of a view and its place on the sheet, through the slave that shows it or comes closest to it.
Math::Point3 MapToSheet(Tag view, const Math::Point3& point);
Math::Point3 MapFromSheet(Tag view, const Math::Point3& place);

// Each slave moves up to the one before it, as far as this, in the units of the view.
constexpr double gap = 4;

// How far, along the axes of the view; zero for what is no slave.
Math::Vector3 AskShift(const VIEW_base& view);

// Host side: from now on the view shows only what lies in these rectangles, each through a slave.
void Break(Tag view, const std::vector<ViewRectangle>& shown = { {} });

Tag AddDecoration(Tag master);

}

namespace Quor::BreakData {

// The slave that shows a point of the model, 0 none.
Tag FindBoundaryContainingPoint(Tag view, const Math::Point3& point);

}

namespace Quor::Drawing::SectionlineOnBreakViewProcessor {

// Whether a break cuts the line.
bool IsSxSegmentCurveBroken(Tag object, Tag view);

// Broken curve of a line, 0 when no break cuts it.
Tag GetBrokenCurveOfSxlineOrCline(Tag object, Tag view);

}

namespace Quor::Drawing::CurveOnBreakViewUtils {

// Nearest point of the broken curve.
void MapOriginalCurvePointToBrokenCurvePoint(Tag curve, Tag brokenCurve, Math::Point3& point);

}
