#include "host/annotation/core/virtual_margins.h"

#include <algorithm>
#include <numbers>
#include <optional>
#include <set>

#include "host/annotation/core/annotation_object.h"
#include "host/annotation/core/plane_builder.h"
#include "host/display/view_bounds.h"
#include "host/display/view_dependency.h"
#include "host/display/views.h"
#include "host/drawing/broken_views.h"
#include "host/drawing/drawing_maps.h"
#include "host/drawing/sheets.h"
#include "host/part/spatial_index.h"

namespace Quor::Annot {

using namespace Math;

namespace {

// The views of a sheet into which an annotation points; the sheet itself stands for what is drawn there.
std::set<Tag> FindViewsPointedInto(const ANNOT_annotation& annotation, Tag sheet)
{
    std::vector<Tag> views;
    if (const auto* measuring = dynamic_cast<const IStandsBesideReferences*>(&annotation))
        views = measuring->GetViewsOfReferences();
    for (int i = 0; i < annotation.GetNumLeaders(); i++)
        views.push_back(annotation.GetLeaderDefinition(i).GetTerminatorView());
    std::set<Tag> onSheet;
    for (const Tag view : views)
        onSheet.insert(VIEW_is_drafting_member(view) ? Drawing::BrokenView::AskMaster(view) : sheet);
    return onSheet;
}

Margins Surround(const BOX3_box& model, const Matrix3& axes)
{
    constexpr double outside = 0.15;
    const double x = outside * (model[1] - model[0]), y = outside * (model[3] - model[2]);
    return { axes, model[0] - x, model[1] + x, model[2] - y, model[3] + y };
}

// What is drawn on a sheet; nothing when a border fills that, so that no side has a margin on it.
BOX3_box FindDrawn(const Drawing::DrawingSheet& sheet)
{
    const Tag tag = sheet.GetTag();
    const BOX3_box drawn =
        Headless::FindBounds(tag, [=](Tag entity) { return DSS_IIF_is_displayed_in_a_view(entity, tag); });
    const Margins margins = Surround(drawn, {});
    const bool isFilled =
        margins.left < 0 && margins.right > sheet.length && margins.bottom < 0 && margins.top > sheet.height;
    return isFilled ? GrowingBox().Get() : drawn;
}

// What the annotation stands beside, along the axes of the margins.
GrowingBox FindModel(const ANNOT_annotation& annotation, const VIEW_base& view, const Matrix3& axes)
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
    const Tag sheet = view.GetTag();
    const std::set<Tag> pointedInto = FindViewsPointedInto(annotation, sheet);
    const auto isMeant = [&](Tag shown) { return pointedInto.empty() || pointedInto.contains(shown); };
    for (const VIEW_base* member : OM::AskObjectsOfPart<VIEW_base>(view.GetOwningPart()))
        if (member->sheet == sheet && isMeant(Drawing::BrokenView::AskMaster(member->GetTag())))
            add([&](const Point3& point) { return MAP_model_point_to_drawing_view(member->GetTag(), point); });
    if (const auto* drawing = OM::TagToTypedPointer<Drawing::DrawingSheet>(sheet); drawing && isMeant(sheet))
        model.Add(FindDrawn(*drawing));
    return model;
}

// Along the axes of the margins, as all directions here.
struct PlaceAtMargin {
    Vector3 place, outwards;
};

PlaceAtMargin FindNearestPlace(const Margins& margins, const Vector3& from, const Vector3& line)
{
    const auto& [axes, left, right, bottom, top] = margins;
    const double x = std::clamp(from.x, left, right), y = std::clamp(from.y, bottom, top);
    const PlaceAtMargin places[] { { { left, y, from.z }, { -1, 0, 0 } }, { { right, y, from.z }, { 1, 0, 0 } },
        { { x, bottom, from.z }, { 0, -1, 0 } }, { { x, top, from.z }, { 0, 1, 0 } } };
    return *std::ranges::min_element(places, {}, [&](const PlaceAtMargin& candidate) {
        const bool isInLine = std::abs(Dot(candidate.outwards, line)) > Length(line) * std::numbers::sqrt2 / 2;
        return std::pair(isInLine, Length(candidate.place - from));
    });
}

// In the annotation's space: where the view shows its plane at a place.
Point3 PutOnPlane(const ANNOT_annotation& annotation, const Matrix3& axes, const Vector3& place)
{
    const Point3 seen = ToPoint(Transposed(axes) * place);
    Point3 onPlane;
    const bool meets =
        h635(seen, Row(axes, 2), annotation.GetOrigin(), Row(annotation.GetOrientation(), 2), onPlane) == 2;
    return meets ? onPlane : seen;
}

std::optional<std::pair<Point3, Point3>> AskLine(const ANNOT_annotation& annotation)
{
    const auto* measuring = dynamic_cast<const IStandsBesideReferences*>(&annotation);
    return measuring ? measuring->GetLineOfText() : std::nullopt;
}

// What an annotation covers with its text and its line, x along the margin and y outwards.
BOX3_box FindRoom(const ANNOT_annotation& annotation, const Matrix3& atMargin)
{
    GrowingBox room;
    const Vector3 middle = atMargin * ToVector(annotation.GetOrigin());
    const Vector3 size { annotation.GetBoxWidth(), annotation.GetBoxHeight(), 0 };
    const Vector3 half = size * (annotation.GetScale() / 2);
    room.Add(ToPoint(middle + half));
    room.Add(ToPoint(middle - half));
    if (const auto line = AskLine(annotation)) {
        room.Add(ToPoint(atMargin * ToVector(line->first)));
        room.Add(ToPoint(atMargin * ToVector(line->second)));
    }
    return room.Get();
}

// From where to where the others of its view stand outwards, the nearest first.
std::vector<std::pair<double, double>> FindTaken(const ANNOT_annotation& annotation, const Headless::ViewWindow& window)
{
    const Tag view = ES_VDG_ask_first_view(annotation.GetTag());
    std::vector<std::pair<double, double>> taken;
    Headless::VisitAllEntities(view ? view : annotation.GetOwningPart(), window, [&](Tag entity) {
        const auto* other = OM::TagToTypedPointer<ANNOT_annotation>(entity);
        if (!other || other == &annotation || other->GetBoxWidth() == 0 || ES_VDG_ask_first_view(entity) != view)
            return;
        const BOX3_box room = FindRoom(*other, window.view);
        if (room[0] < window.high.x && room[1] > window.low.x)
            taken.emplace_back(room[2], room[3]);
    });
    std::ranges::sort(taken);
    return taken;
}

// How far the annotation goes on from there until it covers no other one. It looks farther only when all is taken.
double FindWayToFreePlace(const ANNOT_annotation& annotation, const Matrix3& axes, const PlaceAtMargin& start)
{
    const Matrix3 toModel = Transposed(axes);
    const Vector3& outwards = start.outwards;
    const Matrix3 atMargin =
        FromRows(toModel * Vector3 { outwards.y, -outwards.x, 0 }, toModel * outwards, Row(axes, 2));
    const BOX3_box own = FindRoom(annotation, atMargin);
    const double height = own[3] - own[2];
    const double first = own[2] + Dot(start.place - axes * ToVector(annotation.GetOrigin()), outwards);
    double low = first;
    for (double reach = 10 * height;; reach *= 2) {
        const double end = low + reach;
        for (const auto& [from, to] : FindTaken(annotation, { atMargin, { own[0], low }, { own[1], end } }))
            if (from < low + height && to > low)
                low = to + height / 2;
        if (low + height <= end)
            return low - first;
    }
}

}

std::optional<Margins> Margins::Find(Tag tag)
{
    const auto* annotation = OM::TagToTypedPointer<ANNOT_annotation>(tag);
    const Tag own = ES_VDG_ask_first_view(tag);
    const auto* view = OM::TagToTypedPointer<VIEW_base>(own ? own : DSS_VIEW_ask_work_view());
    if (!annotation || !view)
        return std::nullopt;
    const Matrix3 axes = view->type == VIEW_sheet ? view->matrix.Get() : ToWorkPart()(view->matrix);
    const BOX3_box model = FindModel(*annotation, *view, axes).Get();
    if (BOX3_is_empty(model))
        return std::nullopt;
    return Surround(model, axes);
}

Point3 Margins::FindNearest(const ANNOT_annotation& annotation, const Point3& from) const
{
    return PutOnPlane(annotation, axes, FindNearestPlace(*this, axes * ToVector(from), {}).place);
}

bool VirtualMargin::GetNearestVMLocation(Tag tag, Point3* location)
{
    const std::optional<Margins> margins = Margins::Find(tag);
    if (!margins)
        return false;
    const auto& annotation = *OM::TagToTypedPointer<ANNOT_annotation>(tag);
    const Matrix3& axes = margins->axes;
    const auto line = AskLine(annotation);
    const PlaceAtMargin nearest = FindNearestPlace(
        *margins, axes * ToVector(annotation.GetOrigin()), line ? axes * (line->second - line->first) : Vector3());
    const double way = FindWayToFreePlace(annotation, axes, nearest);
    *location = PutOnPlane(annotation, axes, nearest.place + nearest.outwards * way);
    return true;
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
