#include "host/annotation/core/virtual_margins.h"

#include <algorithm>
#include <array>
#include <optional>

#include "host/annotation/core/annotation_object.h"
#include "host/annotation/core/plane_builder.h"
#include "host/display/view_dependency.h"
#include "host/display/views.h"
#include "host/drawing/drawing_maps.h"
#include "host/geometry/shapes.h"

namespace Quor::Annot {

using namespace Math;

namespace {

// The displayed model with its components, along the axes of the margins: on a sheet as all its member views show it.
GrowingBox FindModel(const VIEW_base& view, const Matrix3& axes)
{
    GrowingBox model;
    BOX3_box bounds;
    DSS_FIT_ask_fast_fit_model_bounds({ view.GetOwningPart() }, 0, 1, bounds);
    const auto add = [&](const auto& map) {
        for (int corner = 0; corner < 8 && !BOX3_is_empty(bounds); corner++) {
            Point3 point;
            BOX3_get_corner_pt3(bounds, corner, point);
            model.Add(map(point));
        }
    };
    if (view.type != VIEW_sheet) {
        const Displacement toWorkPart = ToWorkPart();
        add([&](const Point3& point) { return ToPoint(axes * ToVector(toWorkPart(point))); });
        return model;
    }
    for (const VIEW_base* member : OM::AskObjectsOfPart<VIEW_base>(view.GetOwningPart()))
        if (member->sheet == view.GetTag())
            add([&](const Point3& point) { return MAP_model_point_to_drawing_view(member->GetTag(), point); });
    return model;
}

}

std::optional<Margins> Margins::Find(Tag annotation)
{
    const Tag own = ES_VDG_ask_first_view(annotation);
    const auto* view = OM::TagToTypedPointer<VIEW_base>(own ? own : DSS_VIEW_ask_work_view());
    if (!OM::TagToTypedPointer<ANNOT_annotation>(annotation) || !view)
        return std::nullopt;
    const Matrix3 axes = view->type == VIEW_sheet ? view->matrix.Get() : ToWorkPart()(view->matrix);
    const BOX3_box model = FindModel(*view, axes).Get();
    if (BOX3_is_empty(model))
        return std::nullopt;
    constexpr double outside = 0.15;
    const double x = outside * (model[1] - model[0]), y = outside * (model[3] - model[2]);
    return Margins { axes, model[0] - x, model[1] + x, model[2] - y, model[3] + y };
}

Point3 Margins::FindNearest(const Point3& from) const
{
    const Vector3 seen = axes * ToVector(from);
    const double x = std::clamp(seen.x, left, right), y = std::clamp(seen.y, bottom, top);
    const std::array<Vector3, 4> places { { { left, y, seen.z }, { right, y, seen.z }, { x, bottom, seen.z },
        { x, top, seen.z } } };
    return ToPoint(Transposed(axes)
        * *std::ranges::min_element(places, {}, [&](const Vector3& place) { return Length(place - seen); }));
}

bool VirtualMargin::GetNearestVMLocation(Tag annotation, Point3* location)
{
    const std::optional<Margins> margins = Margins::Find(annotation);
    if (margins)
        *location = margins->FindNearest(OM::TagToTypedPointer<ANNOT_annotation>(annotation)->GetOrigin());
    return margins.has_value();
}

int VirtualMargin::DetermineAnnotationOrientation(Tag annotation, const Point3& location)
{
    const std::optional<Margins> margins = Margins::Find(annotation);
    if (!margins)
        return 0;
    const Vector3 place = margins->axes * ToVector(location);
    const double fromVertical = std::min(std::abs(place.x - margins->left), std::abs(place.x - margins->right));
    const double fromHorizontal = std::min(std::abs(place.y - margins->bottom), std::abs(place.y - margins->top));
    return fromVertical <= fromHorizontal ? 1 : 2;
}

}
