/*
 * Splits a view into rectangles that it still shows and maps points and curves across the breaks.
 * Break gives the master one slave per rectangle, with the same index in both lists, and the other
 * functions rely on that pairing. AskShift tells how far a slave moves to close the breaks, and
 * the sheet mappings pick the slave whose rectangle is closest. For curves, a BrokenCurve object
 * ties a curve to the view that breaks it, and points on hidden stretches are moved to the nearest
 * shown place.
 */
#include "host/drawing/broken_views.h"

#include <algorithm>
#include <cmath>
#include <numeric>
#include <optional>

#include "host/drawing/drawing_maps.h"
#include "host/drawing/member_views.h"
#include "host/geometry/curve_evaluation.h"
#include "host/object_model/schema.h"
#include "host/part/entity_records.h"

namespace Quor::Drawing {

using namespace Math;

namespace {

constexpr int s_steps = 256;  // On the way along a curve; a shorter stretch may be missed

// What a broken view still shows of a curve.
class BrokenCurve : public RM_displayable_entity {
    OM_CLASS(BrokenCurve, RM_displayable_entity)
public:
    static BrokenCurve* Create(RM_entity& curve, VIEW_base& view)
    {
        auto* broken = OM::NewObject<BrokenCurve>();
        broken->SetEntityType(RM_spline, 0);
        broken->SetOwningPart(view.GetOwningPart());
        broken->curve = &curve;
        broken->view = &view;
        broken->Follow(curve);
        return broken;
    }

    void Recompute() override
    {
        // Either reference can become null, and without both of them the object has no meaning.
        if (!curve || !view)
            OM_delete_object(this);
    }

    OM::ReferenceField<RM_entity> curve { this };
    OM::ReferenceField<VIEW_base> view { this };
};

OM_SCHEMA(BrokenCurve, OM::ModelClass);

// Compares in the axes of the view, so the depth of the point doesn't matter. Edges count as
// inside, and where rectangles overlap the first one is found. A hidden point gives the end of the
// list.
auto FindRectangle(const VIEW_base& view, const Point3& point)
{
    const Vector3 place = view.matrix * ToVector(point);
    return std::ranges::find_if(view.shownRectangles.Get(), [&](const ViewRectangle& rectangle) {
        return place.x >= rectangle.low.x && place.x <= rectangle.high.x && place.y >= rectangle.low.y
            && place.y <= rectangle.high.y;
    });
}

bool Shows(const VIEW_base& view, const Point3& point)
{
    return FindRectangle(view, point) != view.shownRectangles->end();
}

// Zero inside the rectangle. For x from 0 to 10 and y from 0 to 5, the place (13, 9) is 3 and 4
// outside, which gives 5.
double DistanceTo(const ViewRectangle& rectangle, const Vector3& place)
{
    return std::hypot(std::max({ rectangle.low.x - place.x, place.x - rectangle.high.x, 0.0 }),
        std::max({ rectangle.low.y - place.y, place.y - rectangle.high.y, 0.0 }));
}

// The one whose rectangle is closest to the point of the model that it is asked for; a whole view itself.
template <class PointIn> Tag FindClosestSlave(Tag view, const PointIn& pointIn)
{
    // Slaves and decorations lead to their master, so any of them may be passed in. A view that is
    // not broken has no slaves, and the loop doesn't run.
    const auto* master = OM::TagToTypedPointer<VIEW_base>(BrokenView::AskMaster(view));
    Tag closest = view;
    double least = HUGE_VAL;
    for (std::size_t i = 0; master && i < master->slaves->size(); i++) {
        const Tag slave = master->slaves->at(i);
        // The point is asked for anew with each slave, because one place on the sheet means
        // different model points in differently shifted slaves.
        const double distance = DistanceTo(master->shownRectangles->at(i), master->matrix * ToVector(pointIn(slave)));
        if (distance < least) {
            closest = slave;
            least = distance;
        }
    }
    return closest;
}

// Stands where its master does, but for the shift of a slave.
Tag AddFollower(const VIEW_base& master)
{
    auto* follower = ViewMember::NewView();
    follower->AddToPart(master.GetOwningPart(), master.GetUserName());
    follower->matrix = master.matrix;
    follower->origin = master.origin;
    follower->sheet = master.sheet;
    follower->scale = master.scale;
    follower->placeOnSheet = master.placeOnSheet;
    follower->master = master.GetTag();
    return follower->GetTag();
}

// The first place on the way from a hidden one at which the view shows the curve.
std::optional<Point3> FindShown(const Geometry::CurveWrapper& curve, const VIEW_base& view, double from, double to)
{
    // The caller must pass a hidden start. The end may lie before it, so the same code searches
    // both ways along the curve.
    double hidden = from;
    for (int step = 1; step <= s_steps; step++) {
        double shown = from + (to - from) * step / s_steps;
        if (!Shows(view, curve.GetPoint(shown))) {
            hidden = shown;
            continue;
        }
        // Between the last hidden and the first shown step, halving closes in on the edge. The
        // variable shown stays on a visible place throughout, so the result is never a hidden
        // point.
        for (int halving = 0; halving < 50; halving++) {
            const double middle = std::midpoint(hidden, shown);
            (Shows(view, curve.GetPoint(middle)) ? shown : hidden) = middle;
        }
        return curve.GetPoint(shown);
    }
    return std::nullopt;
}

}

namespace BrokenView {

bool IsBroken(Tag view)
{
    const auto* asked = OM::TagToTypedPointer<VIEW_base>(view);
    return asked && !asked->shownRectangles->empty();
}

void Break(Tag view, const std::vector<ViewRectangle>& shown)
{
    auto* broken = OM::TagToTypedPointer<VIEW_base>(view);
    if (!broken)
        return;
    broken->shownRectangles = shown;
    // The list is emptied before the slaves are deleted, so that the master doesn't hold tags of
    // deleted views. Decorations are not in the list and stay. With no rectangles the view ends up
    // whole again.
    for (const Tag slave : std::exchange(broken->slaves.Edit(), {}))
        OM_delete_object(TAG_ask_pointer_of_tag(slave));
    while (broken->slaves->size() < shown.size())
        broken->slaves.Edit().push_back(AddFollower(*broken));
}

Tag AddDecoration(Tag master)
{
    const auto* broken = OM::TagToTypedPointer<VIEW_base>(master);
    return broken ? AddFollower(*broken) : NULL_TAG;
}

Tag AskMaster(Tag view)
{
    const auto* asked = OM::TagToTypedPointer<VIEW_base>(view);
    return asked && asked->master ? asked->master.Get() : view;
}

Tag FindViewShowing(Tag view, const Point3& point)
{
    // A point that lies in a break belongs to no slave, and the view that was passed in comes
    // back.
    const Tag slave = BreakData::FindBoundaryContainingPoint(AskMaster(view), point);
    return slave ? slave : view;
}

Point3 MapToSheet(Tag view, const Point3& point)
{
    return MAP_model_point_to_drawing_view(FindClosestSlave(view, [&](Tag) { return point; }), point);
}

Point3 MapFromSheet(Tag view, const Point3& place)
{
    // Each slave reads the place with its own mapping. The one whose model point falls into its
    // own rectangle, or closest to it, gives the answer.
    const auto pointIn = [&](Tag slave) { return MAP_drawing_to_model(slave, place); };
    return pointIn(FindClosestSlave(view, pointIn));
}

Vector3 AskShift(const VIEW_base& view)
{
    const auto* master = view.master ? OM::TagToTypedPointer<VIEW_base>(view.master) : nullptr;
    if (!master)
        return {};
    const std::vector<ViewRectangle>& shown = master->shownRectangles;
    // Zero or negative: how far the second range must go back to begin a gap after the end of the
    // first. Ranges that are closer than that, or overlap, don't move.
    const auto closeUp = [](double end, double nextStart) { return std::min(0.0, end + gap - nextStart); };
    Vector3 shift {};
    for (std::size_t i = 1; i < shown.size(); i++) {
        const ViewRectangle &former = shown[i - 1], &next = shown[i];
        // The first term serves a next rectangle on the right, the second one on the left. Were
        // the gap 2, ranges 0 to 10 and 30 to 40 would give 10 + 2 - 30 = -18 and 0, and the
        // second would then start at 12. In the opposite order the shift is +18. The shifts add up
        // from rectangle to rectangle, as each follows the one before it.
        shift.x += closeUp(former.high.x, next.low.x) - closeUp(next.high.x, former.low.x);
        shift.y += closeUp(former.high.y, next.low.y) - closeUp(next.high.y, former.low.y);
        if (master->slaves->at(i) == view.GetTag())
            return shift;
    }
    // The first slave stays in place and gives the others their hold. Decorations are not among
    // the slaves and aren't shifted either.
    return {};
}

}

namespace SectionlineOnBreakViewProcessor {

bool IsSxSegmentCurveBroken(Tag object, Tag view)
{
    const EVC_evaluator_s range = EVC_initialize(object);
    if (!range.curve || !BrokenView::IsBroken(view))
        return false;
    const Geometry::CurveWrapper curve(range);
    // Both ends are tested too, and a single hidden point is enough. The check for a broken view
    // above also ensures that the tag is a view.
    for (int step = 0; step <= s_steps; step++)
        if (!Shows(*OM::TagToTypedPointer<VIEW_base>(view),
                curve.GetPoint(std::lerp(range.t0, range.t1, static_cast<double>(step) / s_steps))))
            return true;
    return false;
}

Tag GetBrokenCurveOfSxlineOrCline(Tag object, Tag view)
{
    // 0 means that no break was found in the curve.
    if (!IsSxSegmentCurveBroken(object, view))
        return NULL_TAG;
    auto* curve = OM::TagToTypedPointer<RM_entity>(object);
    auto* shownIn = OM::TagToTypedPointer<VIEW_base>(view);
    // An earlier result for the same curve and view is used again, so repeated calls don't pile up
    // objects. The search runs in the part of the view, where Create puts them.
    for (const BrokenCurve* broken : OM::AskObjectsOfPart<BrokenCurve>(shownIn->GetOwningPart()))
        if (broken->curve == curve && broken->view == shownIn)
            return broken->GetTag();
    return BrokenCurve::Create(*curve, *shownIn)->GetTag();
}

}

namespace CurveOnBreakViewUtils {

void MapOriginalCurvePointToBrokenCurvePoint(Tag original, Tag brokenCurve, Point3& point)
{
    const auto* broken = OM::TagToTypedPointer<BrokenCurve>(brokenCurve);
    const EVC_evaluator_s range = EVC_initialize(original);
    if (!broken || !broken->view || !range.curve)
        return;
    const Geometry::CurveWrapper curve(range);
    const double closest = curve.FindClosest(point);
    const Point3 onCurve = curve.GetPoint(closest);
    if (Shows(*broken->view, onCurve)) {
        point = onCurve;
        return;
    }
    // The closest place is hidden here, which FindShown requires. It looks towards both ends of
    // the curve.
    const std::optional<Point3> before = FindShown(curve, *broken->view, closest, range.t0);
    const std::optional<Point3> after = FindShown(curve, *broken->view, closest, range.t1);
    // The straight distance decides, and the earlier place wins a tie. If the view shows no part
    // of the curve, the point keeps its value.
    if (before && after)
        point = Distance(*before, onCurve) <= Distance(*after, onCurve) ? *before : *after;
    else
        point = before ? *before : after.value_or(point);
}

}

}

namespace Quor::BreakData {

Tag FindBoundaryContainingPoint(Tag view, const Math::Point3& point)
{
    const auto* broken = OM::TagToTypedPointer<VIEW_base>(view);
    // Must be checked first, as a hidden point has no index in the list. Slaves get no rectangles
    // of their own from Break, so the master has to be passed in.
    if (!broken || !Drawing::Shows(*broken, point))
        return NULL_TAG;
    return broken->slaves->at(Drawing::FindRectangle(*broken, point) - broken->shownRectangles->begin());
}

}
