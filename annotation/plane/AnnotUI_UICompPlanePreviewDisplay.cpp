/*
 * Draws one possible annotation plane as a translucent rectangle around the model and lets the
 * user pick it. Draw computes the corners from the plane's matrix and the stored box, then has the
 * display object updated; DrawHandle later paints the stored points with the part's colour and
 * font. A new box or active state therefore needs another Draw before it shows.
 */
#include "annotation/plane/AnnotUI_UICompPlanePreviewDisplay.h"

#include <algorithm>

#include "host/annotation/core/plane_builder.h"
#include "host/display/device_maps.h"
#include "host/display/views.h"
#include "host/part/part_context.h"
#include "host/pmi/pmi_root.h"

namespace Quor::AnnotUI {

namespace {

// How far a box reaches along an axis, from the origin.
std::pair<double, double> ProjectBoxOntoAxis(const BOX3_box& box, const Math::Vector3& axis, const Math::Point3& origin)
{
    // A distance along an axis has its extremes at corners of the box, so eight corners suffice.
    // The origin may lie outside: a box from x = 2 to 5 seen from 0 gives { 2, 5 }.
    std::array<double, 8> distances;
    for (int i = 0; i < 8; i++) {
        Math::Point3 corner;
        BOX3_get_corner_pt3(box, i, corner);
        distances[i] = Dot(corner - origin, axis);
    }
    const auto [low, high] = std::ranges::minmax(distances);
    return { low, high };
}

}

void UICompPlanePreviewDisplay::InitCreate(UICompPlane::OrientationMethod method, const BOX3_box& box)
{
    m_planeMethod = method;
    m_boundingBox = box;
    m_translucency = PMI::GlobalPreference::GetAnnotationPlaneTranslucency(Part::Context::GetCoreRootPartTag());
    DSS_ATTR_set_exempt_from_sectioning(ask_id(), true);
}

void UICompPlanePreviewDisplay::Draw(const std::optional<Math::Matrix4>& placement, bool isLocked, bool show)
{
    // Without a placement the old rectangle stays stored and is just hidden.
    if (placement)
        m_rectangle = { ComputeRectangle(*placement) };
    m_canAlternate = placement.has_value();
    // A locked plane gets line width 1, another one 0.
    m_lineWidth = isLocked;
    set_visibility(placement && show);
    DISP_OBJ_update_object_geometry({ ask_id() });
}

std::vector<Math::Point3> UICompPlanePreviewDisplay::ComputeRectangle(const Math::Matrix4& placement) const
{
    const auto& m = placement.m;
    const Math::Displacement toAssembly = Annot::ToAssembly();
    // Unit length is needed because the projected distances are multiplied by these axes again
    // below.
    const Math::Vector3 x = Math::Unit(toAssembly(Math::Vector3 { m[0], m[1], m[2] }));
    const Math::Vector3 y = Math::Unit(toAssembly(Math::Vector3 { m[4], m[5], m[6] }));
    const Math::Point3 origin = toAssembly(Math::Point3 { m[3], m[7], m[11] });

    const auto [left, right] = ProjectBoxOntoAxis(m_boundingBox, x, origin);
    const auto [low, high] = ProjectBoxOntoAxis(m_boundingBox, y, origin);
    // With distances 2 to 5 along x and -1 to 3 along y, the first corner is (2, -1), the width 3
    // and the height 4. The first corner is repeated at the end to close the outline.
    const Math::Point3 corner = origin + x * left + y * low;
    const Math::Vector3 width = x * (right - left), height = y * (high - low);
    return { corner, corner + width, corner + width + height, corner + height, corner };
}

bool UICompPlanePreviewDisplay::DrawHandle(Tag)
{
    constexpr int inactiveTranslucency = 95, inactiveFont = 6;
    const Tag part = Part::Context::GetCoreRootPartTag();
    DSS_ATTR_set_color(PMI::GlobalPreference::GetAnnotationPlaneColor(part));
    DSS_ATTR_set_line_style(
        m_isActivePlane ? PMI::GlobalPreference::GetAnnotationPlaneFont(part) : inactiveFont, m_lineWidth);
    DSS_PRIM_draw_rectangular_plane(m_rectangle->points, m_isActivePlane ? m_translucency.Get() : inactiveTranslucency);

    // Only the first drawing after a change shows that the plane is locked.
    m_lineWidth = 0;
    return true;
}

bool UICompPlanePreviewDisplay::GetSelectionDistanceSquared(const Math::Point3& cursor, double* distanceSquared)
{
    // For the active plane this returns false before any distance is written.
    return !m_isActivePlane
        && DISP_OBJ_ask_distance_squared_for_polyline(
            m_rectangle, DSS_VIEW_ask_vseq_of_tag(DSS_VIEW_ask_work_view()), cursor, *distanceSquared);
}

}
