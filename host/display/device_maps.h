#pragma once

#include "host/math/points_and_matrices.h"
#include "host/object_model/objects.h"

// Four spaces: absolute; view, which is absolute turned by the view's matrix; device, in which the cursor moves: view
// less the zoom centre, times the zoom; window, in pixels. A view is named by its sequence, the small number under
// which it is on the screen.

namespace Quor {

// 0 for none.
int DSS_VIEW_ask_vseq_of_tag(Tag view);

Math::Point3 MAP_abs_to_vdc(int viewSequence, const Math::Point3& point);
Math::Point3 MAP_view_to_vdc(int viewSequence, const Math::Point3& point);
Math::Point3 MAP_vdc_to_view(int viewSequence, const Math::Point3& point);
Math::Point3 MAP_view_to_abs(int viewSequence, const Math::Point3& point);

// The window shows the rectangle between two device positions.
void DSS_zoom_view(int viewSequence, const Math::Point3& corner1, const Math::Point3& corner2);

// Cursor position to pixels of the only window, 0.
void DSS_DVC_map_device_point(int window, int mode, const Math::Point2& point, Math::Point2& mapped);

// Extent of the window in pixels.
void DSS_DVC_ask_device_coordinates(int window, int mode, Math::Point2& corner1, Math::Point2& corner2);

}

namespace Quor::Headless {

// Extent of the window; its first corner shows the device position (0, 0).
void SetWindow(const Math::Point2& corner1, const Math::Point2& corner2);

}
