#include "host/drawing/drawing_maps.h"

#include "host/display/view_dependency.h"
#include "host/drawing/broken_views.h"
#include "host/drawing/member_views.h"
#include "host/drawing/sheets.h"
#include "host/part/entity_records.h"
#include "host/part/parts.h"

namespace Quor {

using namespace Math;

namespace {

// None for a view that stands on no sheet.
const VIEW_base* FindMemberView(Tag view)
{
    const auto* asked = OM::TagToTypedPointer<VIEW_base>(view);
    return asked && asked->sheet ? asked : nullptr;
}

Point3 Scaled(const Point3& point, double factor) { return ToPoint(ToVector(point) * factor); }

// From part units in the view to drawing units on the sheet.
double ScaleOnSheet(const VIEW_base& memberView)
{
    return memberView.scale * DWG_ask_part_to_drawing_factor(memberView.sheet);
}

}

Point3 MAP_view_to_drawing(Tag view, const Point3& point)
{
    const VIEW_base* member = FindMemberView(view);
    if (!member)
        return point;
    const double scale = ScaleOnSheet(*member);
    const Point3 shown = point + Drawing::BrokenView::AskShift(*member);
    return { shown.x * scale + member->placeOnSheet->x, shown.y * scale + member->placeOnSheet->y, point.z };
}

Point3 MAP_drawing_to_view(Tag view, const Point3& point)
{
    const VIEW_base* member = FindMemberView(view);
    if (!member)
        return point;
    const double scale = ScaleOnSheet(*member);
    const Point3 shown { (point.x - member->placeOnSheet->x) / scale, (point.y - member->placeOnSheet->y) / scale,
        point.z };
    return shown - Drawing::BrokenView::AskShift(*member);
}

Point3 MAP_model_point_to_drawing_view(Tag view, const Point3& point)
{
    if (const VIEW_base* member = FindMemberView(view))
        return MAP_view_to_drawing(view, ToPoint(member->matrix * ToVector(point)));
    const Matrix4* last = Drawing::ViewMember::FindMapOfDeletedView(view);
    return last ? Transform(*last, point) : point;
}

Point3 MAP_drawing_to_model(Tag view, const Point3& point)
{
    const VIEW_base* member = FindMemberView(view);
    return member ? ToPoint(Transposed(member->matrix) * ToVector(MAP_drawing_to_view(view, point))) : point;
}

Tag MAP_ask_space_of_object(Tag object, Tag pickedIn)
{
    const bool isOfModel = OM::TagToTypedPointer<RM_displayable_entity>(object) && !ES_VDG_ask_first_view(object);
    return isOfModel && VIEW_ask_type(pickedIn) == VIEW_sheet ? PART_ask_part_of_object(pickedIn) : pickedIn;
}

Point3 MAP_between_views(Tag from, Tag to, const Point3& point)
{
    if (OM::TagToTypedPointer<PART_part>(from))
        return Scaled(point, DWG_ask_part_to_drawing_factor(to));
    if (OM::TagToTypedPointer<PART_part>(to))
        return Scaled(point, 1 / DWG_ask_part_to_drawing_factor(from));
    return !to || from == to ? point : MAP_drawing_to_model(to, MAP_model_point_to_drawing_view(from, point));
}

Point3 MAP_onto_sheet(Tag view, const Point3& point)
{
    if (!view || VIEW_is_modeling_type(view))
        return point;
    Matrix3 axes;
    VIEW_ask_matrix(view, axes);
    const Vector3 normal = Row(axes, 2);
    return point - normal * Dot(ToVector(point), normal);
}

Point3 MAP_drawing_part_units_point_to_view(Tag drawing, Tag view, const Point3& point)
{
    const double factor = DWG_ask_part_to_drawing_factor(drawing);
    return MAP_drawing_to_view(view, { point.x * factor, point.y * factor, point.z });
}

Point3 MAP_model_to_displayed_view(const Point3& point)
{
    const auto* view = OM::TagToTypedPointer<VIEW_base>(DSS_VIEW_ask_work_view());
    return view ? MAP_project_along_view(view->GetTag(), point, view->matrix, view->origin) : point;
}

Point3 MAP_project_along_view(Tag view, const Point3& point, const Matrix3& planeAxes, const Point3& planeOrigin)
{
    Matrix3 axes;
    VIEW_ask_matrix(view, axes);
    constexpr int onePoint = 2;
    Point3 projected;
    return h635(point, Row(axes, 2), planeOrigin, Row(planeAxes, 2), projected) == onePoint ? projected : point;
}

}
