#pragma once

#include "host/object_model/objects.h"

namespace Quor::Math {
struct Matrix3;
struct Point3;
}

// A member view shows the view's coordinates scaled and moved on its sheet, with z kept, so that every map has an
// inverse. For another view they are the sheet's already.

namespace Quor {

Math::Point3 MAP_view_to_drawing(Tag view, const Math::Point3& point);
Math::Point3 MAP_drawing_to_view(Tag view, const Math::Point3& point);

// Where a member view shows a model point on the sheet, and back.
Math::Point3 MAP_model_point_to_drawing_view(Tag view, const Math::Point3& point);
Math::Point3 MAP_drawing_to_model(Tag view, const Math::Point3& point);

// The space in which an object lies that was picked in a view. It is that view's, unless a sheet shows the model
// itself: then it is the part's, which the maps between views know, too.
Tag MAP_ask_space_of_object(Tag object, Tag pickedIn);

// A place in the space of one view's annotations, for those of another view. It stays where it is on the sheet.
Math::Point3 MAP_between_views(Tag from, Tag to, const Math::Point3& point);

// Where a view draws a point of its annotations' space: in the plane of its sheet. A view of the model draws it where
// it is.
Math::Point3 MAP_onto_sheet(Tag view, const Math::Point3& point);

// Sheet point in part units into the view.
Math::Point3 MAP_drawing_part_units_point_to_view(Tag drawing, Tag view, const Math::Point3& point);

// Into the view plane of the work view.
Math::Point3 MAP_model_to_displayed_view(const Math::Point3& point);

// Point moved along the view direction onto a plane; unchanged when they are parallel.
Math::Point3 MAP_project_along_view(
    Tag view, const Math::Point3& point, const Math::Matrix3& planeAxes, const Math::Point3& planeOrigin);

}
