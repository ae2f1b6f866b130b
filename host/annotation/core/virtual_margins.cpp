#include "host/annotation/core/virtual_margins.h"

#include <algorithm>
#include <initializer_list>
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

// Far enough from a line for the text to stand beside it. Texts of usual size stand equally far, so that a row is
// straight.
Point2 FindRoomBesideLine(const ANNOT_annotation& annotation)
{
    constexpr double usualWidth = 7, usualHeight = 3, gap = 0.6;  // In letters
    const double letter = annotation.GetCharacterSize(), scale = annotation.GetScale();
    return { scale * (std::max(annotation.GetBoxWidth(), usualWidth * letter) / 2 + gap * letter),
        scale * (std::max(annotation.GetBoxHeight(), usualHeight * letter) / 2 + gap * letter) };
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
    const Margins margins =
        Surround(around.Get(), sheet.matrix, { 0, sheet.length, 0, sheet.height }, FindRoomBesideLine(annotation));
    const double nearest = std::min({ -margins.left, margins.right, -margins.bottom, margins.top });
    return std::isfinite(nearest) ? std::optional(margins) : std::nullopt;
}

// Along the axes of the margins, as all directions here.
struct PlaceAtMargin {
    Vector3 place, outwards;
};

// How far it is to the first margin on the way in that direction.
double FindWay(const Margins& margins, const Vector3& from, const Vector3& direction)
{
    const auto reach = [](double step, double toLow, double toHigh) {
        return std::abs(step) > roundingError ? (step < 0 ? toLow : toHigh) / step : HUGE_VAL;
    };
    return std::min(reach(direction.x, margins.left - from.x, margins.right - from.x),
        reach(direction.y, margins.bottom - from.y, margins.top - from.y));
}

// In these directions and back, the nearest first. What lies outside starts at the margin beside it.
std::vector<PlaceAtMargin> FindPlaces(const Margins& margins, const Vector3& from,
    std::initializer_list<Vector3> directions = { { 1, 0, 0 }, { 0, 1, 0 } })
{
    const auto& [axes, left, right, bottom, top] = margins;
    const Vector3 start { std::clamp(from.x, left, right), std::clamp(from.y, bottom, top), from.z };
    std::vector<PlaceAtMargin> places;
    for (const Vector3& direction : directions)
        for (const Vector3& outwards : { -direction, direction })
            if (const double way = FindWay(margins, start, outwards); std::isfinite(way))
                places.push_back({ start + outwards * way, outwards });
    std::ranges::stable_sort(places, {}, [&](const PlaceAtMargin& place) {
        return std::round(Length(place.place - start) / roundingError);  // So that rounding doesn't choose the side
    });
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

std::optional<LineOfText> AskLine(const ANNOT_annotation& annotation)
{
    const auto* measuring = dynamic_cast<const IStandsBesideReferences*>(&annotation);
    return measuring ? measuring->GetLineOfText() : std::nullopt;
}

// From where the text goes to the margins.
Point3 FindStart(const ANNOT_annotation& annotation)
{
    const std::optional<LineOfText> line = AskLine(annotation);
    return line ? line->place : annotation.GetOrigin();
}

// A text on a line goes aside, as the view shows that, and along the line only where there is no other way.
std::vector<PlaceAtMargin> FindPlaces(const ANNOT_annotation& annotation, const Margins& margins)
{
    const Vector3 from = margins.axes * ToVector(FindStart(annotation));
    const std::optional<LineOfText> line = AskLine(annotation);
    if (!line)
        return FindPlaces(margins, from);
    // To the right, or else upwards, whichever way the line was drawn.
    const auto see = [&](const Vector3& direction) {
        const auto [x, y, z] = margins.axes * direction;
        const bool isForwards = std::abs(x) > roundingError ? x > 0 : y > 0;
        return Unit(isForwards ? Vector3 { x, y, 0 } : Vector3 { -x, -y, 0 });
    };
    const Vector3 along = line->end - line->start;
    const std::vector<PlaceAtMargin> aside =
        FindPlaces(margins, from, { see(Cross(Row(annotation.GetOrientation(), 2), along)) });
    return aside.empty() ? FindPlaces(margins, from, { see(along) }) : aside;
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

// What an annotation covers with its text at that place and its line, x along the margin and y outwards.
BOX3_box FindRoom(const ANNOT_annotation& annotation, const Point3& origin, const Matrix3& atMargin)
{
    GrowingBox room;
    const Vector3 middle = atMargin * ToVector(origin);
    const Matrix3 axes = annotation.GetOrientation();
    const Vector3 right = atMargin * Row(axes, 0) * (annotation.GetScale() * annotation.GetBoxWidth() / 2);
    const Vector3 up = atMargin * Row(axes, 1) * (annotation.GetScale() * annotation.GetBoxHeight() / 2);
    for (const Vector3& corner : { right + up, right - up, up - right, -right - up })
        room.Add(ToPoint(middle + corner));
    if (const std::optional<LineOfText> line = AskLine(annotation)) {
        room.Add(ToPoint(atMargin * ToVector(line->start)));
        room.Add(ToPoint(atMargin * ToVector(line->end)));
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
        const BOX3_box room = FindRoom(*other, other->GetOrigin(), window.view);
        if (room[0] < window.high.x - roundingError && room[1] > window.low.x + roundingError)
            taken.emplace_back(room[2], room[3]);
    });
    std::ranges::sort(taken);
    return taken;
}

// The first place on the way outwards where the annotation covers no other one. It looks far only when all is taken.
Point3 FindFreePlace(const ANNOT_annotation& annotation, const Matrix3& axes, const PlaceAtMargin& start)
{
    const Vector3& outwards = start.outwards;
    const Matrix3 toModel = Transposed(axes);
    const Matrix3 atMargin =
        FromRows(toModel * Vector3 { outwards.y, -outwards.x, 0 }, toModel * outwards, Row(axes, 2));
    const Point3 origin = FindStart(annotation);
    const BOX3_box own = FindRoom(annotation, origin, atMargin);
    const Vector3 step = atMargin * (toModel * start.place - ToVector(origin));
    const double height = own[3] - own[2], gap = annotation.GetScale() * annotation.GetBoxHeight() / 2;
    const double first = own[2] + step.y;
    double low = first;
    for (double reach = 10 * height;; reach *= 2) {
        const double end = low + reach;
        for (const auto& [from, to] :
            FindTaken(annotation, { atMargin, { own[0] + step.x, low }, { own[1] + step.x, end } }))
            if (from < low + height && to > low)
                low = to + gap;
        if (low + height <= end)
            return PutOnPlane(annotation, axes, start.place + outwards * (low - first));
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
    if (BOX3_is_empty(model))
        return std::nullopt;
    return Surround(model, axes, endless, placesItself ? FindRoomBesideLine(*annotation) : Point2());
}

Point3 Margins::FindNearest(const ANNOT_annotation& annotation, const Point3& from) const
{
    return PutOnPlane(annotation, axes, FindPlaces(*this, axes * ToVector(from)).front().place);
}

bool VirtualMargin::GetNearestVMLocation(Tag tag, Point3* location)
{
    const std::optional<Margins> margins = Margins::Find(tag, true);
    if (!margins)
        return false;
    const auto& annotation = *OM::TagToTypedPointer<ANNOT_annotation>(tag);
    std::optional<Point3> found;
    for (const PlaceAtMargin& start : FindPlaces(annotation, *margins)) {
        const Point3 place = FindFreePlace(annotation, margins->axes, start);
        const bool fits = IsOnPaper(annotation, place);
        if (fits || !found)
            found = place;
        if (fits)
            break;
    }
    if (found)
        *location = *found;
    return found.has_value();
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
