#include "host/annotation/core/virtual_margins.h"

#include <algorithm>
#include <array>
#include <numbers>
#include <optional>

#include "host/annotation/core/annotation_object.h"
#include "host/annotation/core/plane_builder.h"
#include "host/display/view_bounds.h"
#include "host/display/view_dependency.h"
#include "host/display/views.h"
#include "host/drawing/broken_views.h"
#include "host/drawing/drawing_maps.h"
#include "host/drawing/drawn_figures.h"
#include "host/drawing/sheets.h"
#include "host/part/spatial_index.h"

namespace Quor::Annot {

using namespace Math;

namespace {

// The work view stands for that of an annotation without one.
const VIEW_base* FindView(Tag annotation)
{
    const Tag own = ES_VDG_ask_first_view(annotation);
    return OM::TagToTypedPointer<VIEW_base>(own ? own : DSS_VIEW_ask_work_view());
}

// What an annotation points at, each in its view of the sheet; what is drawn there, in the sheet itself.
std::vector<SELECT_OBJECT_pick_s> FindTargets(const ANNOT_annotation& annotation, Tag sheet)
{
    std::vector<SELECT_OBJECT_pick_s> targets;
    if (const auto* measuring = dynamic_cast<const IStandsBesideReferences*>(&annotation))
        targets = measuring->GetReferences();
    for (int i = 0; i < annotation.GetNumLeaders(); i++)
        targets.push_back(annotation.GetLeaderDefinition(i).GetTerminator());
    for (SELECT_OBJECT_pick_s& target : targets)
        target.view = VIEW_is_drafting_member(target.view) ? Drawing::BrokenView::AskMaster(target.view) : sheet;
    return targets;
}

constexpr BOX3_box endless { -HUGE_VAL, HUGE_VAL, -HUGE_VAL, HUGE_VAL };

// At least so far from the model, but at most half the way to the edges of the paper. Where there is no way, the margin
// is out of reach.
Margins Surround(const BOX3_box& model, const Matrix3& axes, const BOX3_box& paper = endless, const Point2& least = {})
{
    constexpr double outside = 0.15;
    const auto standOff = [](double distance, double way) {
        return way > roundingError ? std::min(distance, way / 2) : HUGE_VAL;
    };
    const double x = std::max(outside * (model[1] - model[0]), least.x);
    const double y = std::max(outside * (model[3] - model[2]), least.y);
    return { axes, model[0] - standOff(x, model[0] - paper[0]), model[1] + standOff(x, paper[1] - model[1]),
        model[2] - standOff(y, model[2] - paper[2]), model[3] + standOff(y, paper[3] - model[3]) };
}

// Of the box around all that a part shows; none of an empty part.
std::vector<Point3> FindCorners(Tag part)
{
    BOX3_box bounds;
    DSS_FIT_ask_fast_fit_model_bounds({ part }, 0, 1, bounds);
    std::vector<Point3> corners(BOX3_is_empty(bounds) ? 0 : 8);
    for (int i = 0; i < std::ssize(corners); i++)
        BOX3_get_corner_pt3(bounds, i, corners[i]);
    return corners;
}

BOX3_box FindModel(const VIEW_base& view, const Matrix3& axes)
{
    const Displacement toWorkPart = ToWorkPart();
    GrowingBox model;
    for (const Point3& corner : FindCorners(view.GetOwningPart()))
        model.Add(ToPoint(axes * ToVector(toWorkPart(corner))));
    return model.Get();
}

// Far enough from a line for the text to stand beside it.
Point2 FindRoomBesideLine(const ANNOT_annotation& annotation)
{
    constexpr double letters = 1.6;
    const double gap = letters * annotation.GetCharacterSize(), scale = annotation.GetScale();
    return { scale * (annotation.GetBoxWidth() / 2 + gap), scale * (annotation.GetBoxHeight() / 2 + gap) };
}

BOX3_box FindViews(const Drawing::DrawingSheet& sheet, const std::vector<SELECT_OBJECT_pick_s>& targets)
{
    const std::vector<Point3> corners = FindCorners(sheet.GetOwningPart());
    GrowingBox views;
    for (const VIEW_base* member : OM::AskObjectsOfPart<VIEW_base>(sheet.GetOwningPart())) {
        const Tag view = Drawing::BrokenView::AskMaster(member->GetTag());
        if (member->sheet == sheet.GetTag()
            && (targets.empty() || std::ranges::count(targets, view, &SELECT_OBJECT_pick_s::view) > 0))
            for (const Point3& corner : corners)
                views.Add(MAP_model_point_to_drawing_view(member->GetTag(), corner));
    }
    return views.Get();
}

// None when all sides reach to the edges of the paper.
std::optional<Margins> FindOnSheet(
    const ANNOT_annotation& annotation, const Drawing::DrawingSheet& sheet, bool placesItself)
{
    const std::vector<SELECT_OBJECT_pick_s> targets = FindTargets(annotation, sheet.GetTag());
    std::vector<Tag> drawn;
    for (const SELECT_OBJECT_pick_s& target : targets)
        if (target.view == sheet.GetTag())
            drawn.push_back(target.object);
    GrowingBox around;
    around.Add(FindViews(sheet, targets));
    if (placesItself && !drawn.empty())
        around.Add(Drawing::FindFigure(sheet, drawn));
    else if (targets.empty() || !drawn.empty())
        around.Add(Drawing::FindAllDrawn(sheet));
    if (BOX3_is_empty(around.Get()))
        return std::nullopt;
    if (!placesItself)
        return Surround(around.Get(), sheet.matrix);
    const Margins margins = Surround(around.Get(), sheet.matrix, { 0, sheet.length, 0, sheet.height },
        drawn.empty() ? Point2() : FindRoomBesideLine(annotation));
    const double nearest = std::min({ -margins.left, margins.right, -margins.bottom, margins.top });
    return std::isfinite(nearest) ? std::optional(margins) : std::nullopt;
}

// Along the axes of the margins, as all directions here.
struct PlaceAtMargin {
    Vector3 place, outwards;
    bool isInLine = false;  // With the line on which the text stands
};

// The nearest first; those in line with the line are the last.
std::array<PlaceAtMargin, 4> FindPlaces(const Margins& margins, const Vector3& from, const Vector3& line)
{
    const auto& [axes, left, right, bottom, top] = margins;
    const double x = std::clamp(from.x, left, right), y = std::clamp(from.y, bottom, top);
    std::array<PlaceAtMargin, 4> places { { { { left, y, from.z }, { -1, 0, 0 } },
        { { right, y, from.z }, { 1, 0, 0 } }, { { x, bottom, from.z }, { 0, -1, 0 } },
        { { x, top, from.z }, { 0, 1, 0 } } } };
    for (PlaceAtMargin& place : places)
        place.isInLine = std::abs(Dot(place.outwards, line)) > Length(line) * std::numbers::sqrt2 / 2;
    std::ranges::stable_sort(
        places, {}, [&](const PlaceAtMargin& place) { return std::pair(place.isInLine, Length(place.place - from)); });
    return places;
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

// Whether the text has room there on its sheet; always in the model.
bool IsOnPaper(const ANNOT_annotation& annotation, const Point3& place)
{
    const auto* sheet = OM::Cast<Drawing::DrawingSheet>(FindView(annotation.GetTag()));
    const double width = annotation.GetScale() * annotation.GetBoxWidth() / 2;
    const double height = annotation.GetScale() * annotation.GetBoxHeight() / 2;
    return !sheet
        || (place.x >= width && place.x <= sheet->length - width && place.y >= height
            && place.y <= sheet->height - height);
}

// What an annotation covers with its text and its line, x along the margin and y outwards.
BOX3_box FindRoom(const ANNOT_annotation& annotation, const Matrix3& atMargin)
{
    GrowingBox room;
    const Vector3 middle = atMargin * ToVector(annotation.GetOrigin());
    const Matrix3 axes = annotation.GetOrientation();
    const Vector3 right = atMargin * Row(axes, 0) * (annotation.GetScale() * annotation.GetBoxWidth() / 2);
    const Vector3 up = atMargin * Row(axes, 1) * (annotation.GetScale() * annotation.GetBoxHeight() / 2);
    for (const Vector3& corner : { right + up, right - up, up - right, -right - up })
        room.Add(ToPoint(middle + corner));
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
    const double height = own[3] - own[2], gap = annotation.GetScale() * annotation.GetBoxHeight() / 2;
    const double first = own[2] + Dot(start.place - axes * ToVector(annotation.GetOrigin()), outwards);
    double low = first;
    for (double reach = 10 * height;; reach *= 2) {
        const double end = low + reach;
        for (const auto& [from, to] : FindTaken(annotation, { atMargin, { own[0], low }, { own[1], end } }))
            if (from < low + height && to > low)
                low = to + gap;
        if (low + height <= end)
            return low - first;
    }
}

}

std::optional<Margins> Margins::Find(Tag tag, bool placesItself)
{
    const auto* annotation = OM::TagToTypedPointer<ANNOT_annotation>(tag);
    const VIEW_base* view = FindView(tag);
    if (!annotation || !view)
        return std::nullopt;
    if (const auto* sheet = OM::Cast<Drawing::DrawingSheet>(view))
        return FindOnSheet(*annotation, *sheet, placesItself);
    const Matrix3 axes = ToWorkPart()(view->matrix);
    const BOX3_box model = FindModel(*view, axes);
    return BOX3_is_empty(model) ? std::nullopt : std::optional(Surround(model, axes));
}

Point3 Margins::FindNearest(const ANNOT_annotation& annotation, const Point3& from) const
{
    return PutOnPlane(annotation, axes, FindPlaces(*this, axes * ToVector(from), {}).front().place);
}

bool VirtualMargin::GetNearestVMLocation(Tag tag, Point3* location)
{
    const std::optional<Margins> margins = Margins::Find(tag, true);
    if (!margins)
        return false;
    const auto& annotation = *OM::TagToTypedPointer<ANNOT_annotation>(tag);
    const Matrix3& axes = margins->axes;
    const auto line = AskLine(annotation);
    const Vector3 from = axes * ToVector(annotation.GetOrigin());
    std::optional<Point3> found;
    for (const PlaceAtMargin& start :
        FindPlaces(*margins, from, line ? axes * (line->second - line->first) : Vector3())) {
        if (!std::isfinite(Length(start.place)))
            continue;
        if (start.isInLine && found)
            break;  // Rather off the paper than on the measured line
        const double way = FindWayToFreePlace(annotation, axes, start);
        const Point3 place = PutOnPlane(annotation, axes, start.place + start.outwards * way);
        const bool fits = IsOnPaper(annotation, place);
        if (fits || !found)
            found = place;
        if (fits)
            break;
    }
    *location = *found;
    return true;
}

int VirtualMargin::DetermineAnnotationOrientation(Tag annotation, const Point3& location)
{
    const std::optional<Margins> margins = Margins::Find(annotation, true);
    if (!margins)
        return 0;
    const Vector3 place = margins->axes * ToVector(location);
    const double fromVertical = std::min(std::abs(place.x - margins->left), std::abs(place.x - margins->right));
    const double fromHorizontal = std::min(std::abs(place.y - margins->bottom), std::abs(place.y - margins->top));
    return fromVertical <= fromHorizontal ? 1 : 2;
}

}
