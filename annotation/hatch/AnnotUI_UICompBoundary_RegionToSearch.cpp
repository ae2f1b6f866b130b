/*
 * Lets the user bound a hatch search by two picked corners and shows the rectangle between them on
 * the sheet. A corner event decides which step comes next and then refreshes a callback display
 * object, whose draw and box callbacks read the two point components afresh. Until the second
 * corner is picked, cursor gestures refresh the same object, so the rectangle follows the cursor.
 * Corners are mapped to sheet coordinates before they are compared or drawn, and a search region
 * exists once both are set and lie apart.
 */
#include "annotation/hatch/AnnotUI_UICompBoundary.h"
#include "host/dialog/framework.h"
#include "host/display/callback_objects.h"
#include "host/drawing/broken_views.h"
#include "host/drawing/sheets.h"
#include "host/part/part_context.h"

namespace Quor::AnnotUI {

namespace {

// Flat on the sheet; where the cursor is while it has no point.
Math::Point3 PlaceOf(const UICOMP_point& corner)
{
    // A picked corner keeps the view of its pick. Without a pick the view comes from the current
    // selection context, so the same mapping serves a corner that still follows the cursor.
    const Tag view = corner.ask_last() ? corner.ask_last()->view : corner.ask_git()->ask_context()->view;
    const Math::Point3 place = Drawing::BrokenView::MapToSheet(view, corner.ask_point());
    return { place.x, place.y, 0 };
}

// With the lower left corner first; none for corners that coincide.
std::optional<HatchSearchRegion> OrderCornerPoints(Math::Point3 corner1, Math::Point3 corner2)
{
    // Corners no farther apart than the rounding error give an empty optional instead of a region
    // shrunk to a point.
    if (Distance(corner1, corner2) <= Math::roundingError)
        return std::nullopt;
    // Reorders both points in place: (50, 10) and (20, 40) become (20, 10) and (50, 40).
    GetLowerLeftAndUpperRightPoints(corner1, corner2, true);
    return HatchSearchRegion { corner1, corner2 };
}

bool Draw(const std::optional<HatchSearchRegion>& region)
{
    constexpr int solid = 1, width = 2;
    if (!region)
        return false;
    const auto& [low, high] = *region;
    // The first corner is repeated at the end to close the outline, so five points give four lines
    // and the loop starts at 1.
    const Math::Point3 corners[] = { low, { high.x, low.y, 0 }, high, { low.x, high.y, 0 }, low };
    DSS_ATTR_set_line_style(solid, width);
    for (std::size_t i = 1; i < std::size(corners); i++)
        DSS_LINE_draw_line(corners[i - 1], corners[i]);
    return true;
}

}

void UICompBoundary::ConfigureRegionToSearch()
{
    constexpr int snapToBoundedGrid = 0x1000;
    m_selRegionGroup->set_title("Region to Search");
    m_selRegionGroup->set_members({ m_boundaryPoint1, m_boundaryPoint2 });
    m_selRegionGroup->set_group_expanded_state(false);
    m_boundaryPoint1->set_label_string("Specify Point 1");
    m_boundaryPoint2->set_label_string("Specify Point 2");
    for (UICOMP_point* corner : { m_boundaryPoint1.Get(), m_boundaryPoint2.Get() }) {
        corner->SetPointAndViewSetting(true);
        corner->SetStepStatus(UIFW_STEP_optional);
        corner->set_scope(SEL_scope_drafting);
        corner->SetReferencePrototype(false);
        corner->set_inferred_only_menu(true);
        corner->set_toggle_mask(corner == m_boundaryPoint1 ? SnapToCursor : 0);
        // Clears this one bit and keeps the other snap settings of the point.
        corner->set_snap_mask(corner->ask_snap_mask() & ~snapToBoundedGrid);
        GIT_set_snap_toolbar(corner->ask_git()->ask_context(), false);
        // Cursor moves over either point then reach OnGesture, which redraws the preview.
        corner->ask_git()->SetGestureObserver(this);
    }
}

// The rectangle lies on the sheet.
bool UICompBoundary::OffersRegionToSearch() const
{
    return PicksRegions() && !Drafting::ContextUtils::IsInViewExpandState(Part::Context::GetCoreRootPartTag())
        && !VIEW_is_modeling_type(DSS_VIEW_ask_work_view());
}

bool UICompBoundary::GetCornerPoints(Math::Point3& corner1, Math::Point3& corner2) const
{
    // Both corners are needed; on false the output points are left as they were.
    if (!m_boundaryPoint1->ask_point_tag() || !m_boundaryPoint2->ask_point_tag())
        return false;
    corner1 = PlaceOf(*m_boundaryPoint1.Get());
    corner2 = PlaceOf(*m_boundaryPoint2.Get());
    return true;
}

std::optional<HatchSearchRegion> UICompBoundary::GetRegionToSearch() const
{
    Math::Point3 corner1, corner2;
    return GetCornerPoints(corner1, corner2) ? OrderCornerPoints(corner1, corner2) : std::nullopt;
}

void UICompBoundary::ProcessCornerEvent(UICOMP_point& corner, UICOMP_point& other)
{
    // With one corner set, the other becomes required and takes the focus. With both set, both are
    // optional and the focus goes on to the cursor location. A corner that was just cleared leaves
    // the focus where it is.
    const bool waitsForOther = corner.ask_point_tag() && !other.ask_point_tag();
    other.SetStepStatus(waitsForOther ? UIFW_STEP_required : UIFW_STEP_optional);
    corner.SetStepStatus(UIFW_STEP_optional);
    if (corner.ask_point_tag()) {
        corner.set_handle_visibility(true, true);
        UIFW_ask_uifw()->SetFocus(waitsForOther ? static_cast<UICOMP*>(&other) : m_cursorLocation);
    }
    UpdateDisplayObject();
}

void UICompBoundary::ClearCorners()
{
    for (UICOMP_point* corner : { m_boundaryPoint1.Get(), m_boundaryPoint2.Get() }) {
        corner->set_handle_visibility(true, false);
        corner->set_point_tag(NULL_TAG);
        corner->SetStepStatus(UIFW_STEP_optional);
    }
    DestroyDisplayObject();
}

// Its rectangle on the screen

void UICompBoundary::OnGesture(UIFW_git*, UIFW_git_client*, KZUI_SELECTION_GESTURE gesture)
{
    constexpr int cursorLeft = 29;
    if (gesture == KZUI_cursor_moved || gesture == KZUI_preselect || gesture == cursorLeft)
        DISP_OBJ_update_object_geometry({ m_boundaryPreview });
}

void UICompBoundary::UpdateDisplayObject()
{
    // With neither corner set there is nothing to show. With one set the object stays, since the
    // other may still follow the cursor.
    if (!m_boundaryPoint1->ask_point_tag() && !m_boundaryPoint2->ask_point_tag())
        return DestroyDisplayObject();
    const auto askBox = [this] {
        Math::GrowingBox box;
        box.Add(PlaceOf(*m_boundaryPoint1.Get()));
        box.Add(PlaceOf(*m_boundaryPoint2.Get()));
        return box.Get();
    };
    // Created once and then only refreshed. Its callbacks capture this component, so they see the
    // corners as they are at each redraw.
    if (!m_boundaryPreview)
        m_boundaryPreview = DISP_OBJ_callback_object::Create(
            DWG_ask_own_view(Drafting::ContextUtils::GetActiveDrawingQuiet()), [this] { return DrawDisplayObject(); },
            askBox);
    DISP_OBJ_update_object_geometry({ m_boundaryPreview });
}

void UICompBoundary::DestroyDisplayObject() { OM_delete_object(TAG_ask_pointer_of_tag(m_boundaryPreview)); }

bool UICompBoundary::DrawDisplayObject()
{
    const UICOMP_point &first = *m_boundaryPoint1.Get(), &second = *m_boundaryPoint2.Get();
    // The second corner counts as present when it is picked, or when it has the focus and the
    // cursor is in a view. The first must be picked, so no rectangle follows the cursor while that
    // one is being placed.
    const bool hasSecond = second.ask_point_tag() || (second.ask_focus() && second.ask_git()->ask_context()->view);
    return first.ask_point_tag() && hasSecond && Draw(OrderCornerPoints(PlaceOf(first), PlaceOf(second)));
}

// Draws the finished region, so unlike DrawDisplayObject it needs both corners picked.
bool UICompBoundary::DrawDisplayRectangle() { return Draw(GetRegionToSearch()); }

}
