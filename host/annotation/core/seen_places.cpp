#include "host/annotation/core/seen_places.h"

#include "host/annotation/core/annotation_object.h"
#include "host/annotation/core/plane_builder.h"
#include "host/display/view_dependency.h"
#include "host/display/views.h"
#include "host/drawing/drawing_maps.h"

namespace Quor::Annot {

using namespace Math;

Point3 ToView(Tag view, Tag ownView, const Point3& place)
{
    return MAP_between_views(ownView, view, ToAssembly()(place));
}

Point3 FromView(Tag view, Tag ownView, const Point3& seen)
{
    return ToWorkPart()(MAP_between_views(view, ownView, seen));
}

Point3 ToWorkView(const ANNOT_annotation& annotation, const Point3& place)
{
    return ToView(DSS_VIEW_ask_work_view(), ES_VDG_ask_first_view(annotation.GetTag()), place);
}

Vector3 ToWorkView(const ANNOT_annotation& annotation, const Vector3& vector)
{
    return ToWorkView(annotation, annotation.GetOrigin() + vector) - ToWorkView(annotation, annotation.GetOrigin());
}

Point3 FromWorkView(const ANNOT_annotation& annotation, const Point3& seen)
{
    return FromView(DSS_VIEW_ask_work_view(), ES_VDG_ask_first_view(annotation.GetTag()), seen);
}

Matrix3 AxesInWorkView(const ANNOT_annotation& annotation)
{
    const Matrix3 own = annotation.GetOrientation();
    const Vector3 x = Unit(ToWorkView(annotation, Row(own, 0))), y = Unit(ToWorkView(annotation, Row(own, 1)));
    return FromRows(x, y, Cross(x, y));
}

}
