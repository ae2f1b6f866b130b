#include "host/selection/cursor.h"

#include <algorithm>
#include <cmath>
#include <numbers>
#include <optional>
#include <tuple>

#include "host/display/device_maps.h"
#include "host/display/views.h"
#include "host/geometry/curve_evaluation.h"
#include "host/geometry/face_evaluation.h"
#include "host/geometry/outline.h"
#include "host/geometry/smart_points.h"
#include "host/math/displacement.h"
#include "host/part/component_index.h"
#include "host/part/occurrences.h"
#include "host/part/parts.h"
#include "host/selection/snapping.h"

namespace Quor::Headless {

using namespace Math;
using Geometry::CurveWrapper;

namespace {

// How near the cursor must come to an object, in device units.
constexpr double reachOnScreen = 5;

// The line of sight through the cursor.
class Sight {
public:
    explicit Sight(const KZUI_selection_s& selection)
        : m_view(selection.view),
          m_viewSequence(selection.viewSequence),
          m_place(ToModel(selection.cursor)),
          m_reach(Distance(ToModel(selection.cursor + Vector3 { reachOnScreen, 0, 0 }), m_place))
    {
        VIEW_ask_matrix(m_view, m_matrix);
    }

    // The same line in the part that a component shows.
    Sight Inside(Tag component) const
    {
        const Displacement inward = Displacement(OCC_ask_transform_of_occ(component)).GetInverse();
        Sight inside = *this;
        inside.m_componentPart = OCC_ask_part_of_part_occ(component);
        inside.m_place = inward(m_place);
        inside.m_matrix = inward(m_matrix);
        inside.m_scale = inward.GetScale();
        return inside;
    }

    const Matrix3& GetMatrix() const { return m_matrix; }
    const Point3& GetPlace() const { return m_place; }
    Vector3 GetDirection() const { return Row(m_matrix, 2); }

    // Lengths are those of the view, whatever units the component has

    double GetReach() const { return m_reach; }

    double DistanceTo(const Point3& point) const
    {
        const Vector3 seen = m_matrix * (point - m_place);
        return std::hypot(seen.x, seen.y) / m_scale;
    }

    // Smaller for what lies nearer to the viewer.
    double DepthOf(const Point3& point) const { return Dot(m_place - point, GetDirection()) / m_scale; }

    // Those that may show something within reach.
    std::vector<Tag> FindComponents() const
    {
        std::vector<Tag> found;
        if (!VIEW_shows_model(m_view))
            return found;
        VisitComponents(PART_ask_part_of_object(m_view), WindowAround(m_matrix, m_place, m_reach),
            [&](Tag component, const ViewWindow&) { found.push_back(component); });
        return found;
    }

    // What is shown within reach.
    std::vector<Tag> FindEntities() const
    {
        std::vector<Tag> found;
        const ViewWindow window = WindowAround(m_matrix, m_place, m_reach * m_scale);
        if (m_componentPart) {
            VisitEntities(m_componentPart, window, m_place, [&](Tag entity) {
                if (!RM_is_hidden(entity))
                    found.push_back(entity);
                return true;
            });
            return found;
        }
        for (Tag space : { PART_ask_part_of_object(m_view), m_view })
            VisitEntities(space, window, m_place, [&](Tag entity) {
                if (DSS_IIF_is_displayed_in_a_view(entity, m_view))
                    found.push_back(entity);
                return true;
            });
        return found;
    }

private:
    Point3 ToModel(const Point3& device) const
    {
        return MAP_view_to_abs(m_viewSequence, MAP_vdc_to_view(m_viewSequence, device));
    }

    Tag m_view;
    int m_viewSequence;
    Point3 m_place;
    double m_reach;
    double m_scale = 1;  // From the view to the component
    Matrix3 m_matrix;
    Tag m_componentPart = NULL_TAG;
};

// A point to which the cursor may snap; a lower rank goes first.
struct SnapCandidate {
    enum Rank { ExactPoint, LateKnot, OnCurve, OnFace } rank;
    double distance;
    INFER_PT_snap_type_t type;
    Point3 place;
    Tag first, second = NULL_TAG;
    FaceParameters onFace {};

    bool operator<(const SnapCandidate& other) const
    {
        return std::tie(rank, distance) < std::tie(other.rank, other.distance);
    }
};

// Collects the snap points of the kinds that are switched on.
class SnapSearch {
public:
    SnapSearch(const Sight& sight, int kinds, bool takesKnotsLast)
        : m_sight(sight),
          m_kinds(kinds & SnapToControlPoint ? kinds | SnapToPoint | SnapToEnd | SnapToMiddle : kinds),
          m_knotRank(takesKnotsLast ? SnapCandidate::LateKnot : SnapCandidate::ExactPoint)
    {}

    void Add(Tag object)
    {
        const Shape& shape = ShapeOf(object);
        if (shape.kind == ShapeKind::Point)
            AddPoint(SnapToPoint, INFER_PT_existing_point, object, shape.centre);
        else if (const EVC_evaluator_s range = EVC_initialize(object); range.curve)
            AddCurve(shape, range);
        else if (m_kinds & SnapToFace)
            AddFace(shape, object);
    }

    std::vector<SnapCandidate> TakeNearestFirst()
    {
        if (m_kinds & SnapToIntersection)
            AddIntersections();
        std::stable_sort(m_candidates.begin(), m_candidates.end());
        return std::move(m_candidates);
    }

private:
    struct TouchedCurve {
        EVC_evaluator_s range;
        Point3 place;
    };

    void AddPoint(int kind, INFER_PT_snap_type_t type, Tag object, const Point3& place)
    {
        const double distance = m_sight.DistanceTo(place);
        if (m_kinds & kind && distance <= m_sight.GetReach())
            m_candidates.push_back({ SnapCandidate::ExactPoint, distance, type, place, object });
    }

    void AddCurve(const Shape& shape, const EVC_evaluator_s& range)
    {
        const CurveWrapper curve(range);
        const Point3 place = curve.GetPoint(curve.FindClosest(m_sight.GetPlace(), &m_sight.GetMatrix()));
        const double distance = m_sight.DistanceTo(place);
        const bool touched = distance <= m_sight.GetReach();
        if (shape.kind == ShapeKind::Ellipse)
            AddCentre(shape, range.curve, touched ? distance : HUGE_VAL);
        if (!touched)
            return;

        m_touched.push_back({ range, place });
        if (m_kinds & SnapToCurve)
            m_candidates.push_back({ SnapCandidate::OnCurve, distance, INFER_PT_on_curve, place, range.curve });
        if (shape.kind == ShapeKind::Ellipse)
            AddQuadrants(curve, range);
        if (shape.kind == ShapeKind::Ellipse && m_kinds & SnapToTangent)
            m_candidates.push_back({ SnapCandidate::OnCurve, distance, INFER_PT_tangent, place, range.curve });
        if (m_kinds & SnapToControlPoint)
            AddKnots(shape, range.curve);
        if (curve.GetPoint(range.t0) == curve.GetPoint(range.t1))
            return;
        AddPoint(SnapToEnd, INFER_PT_start, range.curve, curve.GetPoint(range.t0));
        AddPoint(SnapToEnd, INFER_PT_end, range.curve, curve.GetPoint(range.t1));
        AddPoint(SnapToMiddle, INFER_PT_middle, range.curve, curve.GetPoint((range.t0 + range.t1) / 2));
    }

    // An arc that the cursor touches offers its centre, however far that is.
    void AddCentre(const Shape& arc, Tag object, double distanceToArc)
    {
        const double distance = std::min(distanceToArc, m_sight.DistanceTo(arc.centre));
        if (m_kinds & SnapToCentre && distance <= m_sight.GetReach())
            m_candidates.push_back({ SnapCandidate::ExactPoint, distance, INFER_PT_centre, arc.centre, object });
    }

    // The first and the last one are its ends.
    void AddKnots(const Shape& spline, Tag object)
    {
        for (std::size_t i = 1; i + 1 < spline.points.size(); i++)
            if (const double distance = m_sight.DistanceTo(spline.points[i]); distance <= m_sight.GetReach())
                m_candidates.push_back({ m_knotRank, distance, INFER_PT_on_curve, spline.points[i], object });
    }

    void AddQuadrants(const CurveWrapper& arc, const EVC_evaluator_s& range)
    {
        constexpr double quarter = std::numbers::pi / 2;
        for (double angle = quarter * std::ceil(range.t0 / quarter); angle <= range.t1; angle += quarter)
            AddPoint(SnapToQuadrant, INFER_PT_quadrant, range.curve, arc.GetPoint(angle));
    }

    void AddFace(const Shape& face, Tag object)
    {
        const auto pierced = PierceFace(face, m_sight.GetPlace(), m_sight.GetDirection());
        if (!pierced)
            return;
        const Point3 place = PointOnFace(face, *pierced);
        m_candidates.push_back(
            { SnapCandidate::OnFace, m_sight.DepthOf(place), INFER_PT_on_face, place, object, NULL_TAG, *pierced });
    }

    void AddIntersections()
    {
        for (auto first = m_touched.begin(); first != m_touched.end(); first++)
            for (auto second = std::next(first); second != m_touched.end(); second++)
                AddIntersection(*first, *second);
    }

    void AddIntersection(const TouchedCurve& first, const TouchedCurve& second)
    {
        Point3 place;
        if (!CurveWrapper(first.range).FindIntersection(CurveWrapper(second.range), first.place, place))
            return;
        if (const double distance = m_sight.DistanceTo(place); distance <= m_sight.GetReach())
            m_candidates.push_back({ SnapCandidate::ExactPoint, distance, INFER_PT_intersection, place,
                first.range.curve, second.range.curve });
    }

    const Sight& m_sight;
    const int m_kinds;
    const SnapCandidate::Rank m_knotRank;
    std::vector<TouchedCurve> m_touched;
    std::vector<SnapCandidate> m_candidates;
};

INFER_PT_object_s Describe(Tag object)
{
    INFER_PT_object_s described { object };
    int subtype;
    RM_ask_entity_type_and_subtype(object, described.type, subtype);
    return described;
}

INFER_PT_data_s SnapAt(const SnapCandidate& candidate, const KZUI_selection_s& selection)
{
    return { candidate.type, Describe(candidate.first), Describe(candidate.second), selection.view,
        MAP_abs_to_vdc(selection.viewSequence, candidate.place), candidate.place, candidate.onFace.u,
        candidate.onFace.v };
}

bool MaySnapTo(KZUI_selection_s& selection, Tag object)
{
    return Accepts(&selection.snapFilter, object, &selection)
        && (!selection.acceptsSnapObject || selection.acceptsSnapObject(object));
}

int AskSnapKinds(const KZUI_selection_s& selection)
{
    constexpr int typesOnCurves = 1 << INFER_PT_on_curve | 1 << INFER_PT_on_sketch_curve;
    const bool addsCurves = selection.snapMask && selection.addedSnapTypes & typesOnCurves;
    return (selection.snapMask | (addsCurves ? SnapToCurve : 0)) & GIT_ask_snap_toggles_mask(&selection);
}

std::vector<SnapCandidate> FindCandidates(const Sight& sight, int kinds, bool takesKnotsLast)
{
    SnapSearch search(sight, kinds, takesKnotsLast);
    for (Tag object : sight.FindEntities())
        search.Add(object);
    return search.TakeNearestFirst();
}

// With their objects and places as the assembly shows them.
void AddCandidatesOfComponents(
    const KZUI_selection_s& selection, const Sight& sight, int kinds, std::vector<SnapCandidate>& candidates)
{
    for (const Tag component : sight.FindComponents())
        for (SnapCandidate candidate : FindCandidates(sight.Inside(component), kinds, selection.snapsToKnotsLast)) {
            candidate.place = Transform(OCC_ask_transform_of_occ(component), candidate.place);
            candidate.first = OCC_ask_occ_of_proto_in_part_occ(candidate.first, component);
            candidate.second = OCC_ask_occ_of_proto_in_part_occ(candidate.second, component);
            candidates.push_back(candidate);
        }
    std::stable_sort(candidates.begin(), candidates.end());
}

// The filters find each candidate as the snap of the selection.
std::shared_ptr<INFER_PT_data_s> FindSnap(KZUI_selection_s& selection, Tag meant)
{
    const int kinds = AskSnapKinds(selection);
    if (!kinds)
        return nullptr;
    const Sight sight(selection);
    std::vector<SnapCandidate> candidates = FindCandidates(sight, kinds, selection.snapsToKnotsLast);
    if (selection.snapsInComponents)
        AddCandidatesOfComponents(selection, sight, kinds, candidates);
    if (meant)
        std::ranges::stable_partition(candidates,
            [=](const SnapCandidate& candidate) { return candidate.first == meant || candidate.second == meant; });
    for (const SnapCandidate& candidate : candidates) {
        selection.snap = std::make_shared<INFER_PT_data_s>(SnapAt(candidate, selection));
        if (!MaySnapTo(selection, candidate.first) || (candidate.second && !MaySnapTo(selection, candidate.second)))
            continue;
        if (!selection.acceptsSnap || selection.acceptsSnap(&selection, selection.snap.get()))
            return selection.snap;
    }
    return nullptr;
}

// How well the cursor meets an object; none when it misses it.
using Hit = std::optional<std::pair<int, double>>;
enum HitRank : int { HitPoint, HitCurve, HitFace, HitBody };

Hit Meet(Tag object, const Sight& sight);

// A body is met where its first face is.
Hit MeetBody(Tag body, const Sight& sight)
{
    Hit nearest;
    for (Tag face : FacesOf(body))
        if (const Hit hit = Meet(face, sight); hit && (!nearest || hit->second < nearest->second))
            nearest = { HitBody, hit->second };
    return nearest;
}

Hit Meet(const Shape& shape, const Sight& sight)
{
    const auto within = [&](int rank, const Point3& place) {
        const double distance = sight.DistanceTo(place);
        return distance <= sight.GetReach() ? Hit({ rank, distance }) : std::nullopt;
    };
    switch (shape.kind) {
    case ShapeKind::Point: return within(HitPoint, shape.centre);
    case ShapeKind::Line:
    case ShapeKind::Ellipse:
    case ShapeKind::Polyline: {
        const CurveWrapper curve(shape);
        return within(HitCurve, curve.GetPoint(curve.FindClosest(sight.GetPlace(), &sight.GetMatrix())));
    }
    case ShapeKind::Plane:
    case ShapeKind::Disc:
    case ShapeKind::Cylinder:
    case ShapeKind::Sphere:
    case ShapeKind::Torus:
        if (const auto pierced = PierceFace(shape, sight.GetPlace(), sight.GetDirection()))
            return { { HitFace, sight.DepthOf(PointOnFace(shape, *pierced)) } };
        return std::nullopt;
    case ShapeKind::None: break;
    }
    return std::nullopt;
}

// Its text counts like one of its lines.
Hit MeetOutline(const IOutlined& annotation, const Sight& sight)
{
    Hit nearest;
    for (const Shape& part : annotation.GetOutline())
        if (const Hit hit = Meet(part, sight))
            nearest = std::min(nearest.value_or(std::pair(HitCurve, HUGE_VAL)),
                IsFace(part) ? std::pair<int, double>(HitCurve, 0) : *hit);
    return nearest;
}

Hit Meet(Tag object, const Sight& sight)
{
    if (const auto* outlined = dynamic_cast<const IOutlined*>(TAG_ask_pointer_of_tag(object)))
        return MeetOutline(*outlined, sight);
    if (const Shape& shape = ShapeOf(object); shape.kind != ShapeKind::None)
        return Meet(shape, sight);

    // Other annotations fill their box.
    return FacesOf(object).empty() ? Hit({ HitCurve, 0 }) : MeetBody(object, sight);
}

}

void MoveCursor(KZUI_selection_s& selection, const Point3& device, Tag view, Tag meant)
{
    SetSelectionOfCursorWindow(selection);
    selection.cursor = device;
    selection.view = view;
    selection.viewSequence = DSS_VIEW_ask_vseq_of_tag(view);
    selection.snap = FindSnap(selection, meant);
}

Point3 FindPlaceOn(Tag object)
{
    if (const EVC_evaluator_s range = EVC_initialize(object); range.curve)
        return CurveWrapper(range).GetPoint((range.t0 + range.t1) / 2);
    return MiddleOf(object);
}

Tag FindObjectUnderCursor(KZUI_selection_s& selection)
{
    Tag nearest = NULL_TAG;
    Hit best;
    const auto search = [&](const Sight& sight, Tag component) {
        for (const Tag object : sight.FindEntities()) {
            const Hit hit = object == selection.carried ? std::nullopt : Meet(object, sight);
            if (!hit || (best && *best <= *hit))
                continue;
            const Tag shown = component ? OCC_ask_occ_of_proto_in_part_occ(object, component) : object;
            if (Accepts(&selection.filter, shown, &selection)) {
                nearest = shown;
                best = hit;
            }
        }
    };

    const Sight sight(selection);
    search(sight, NULL_TAG);
    if (selection.snapsInComponents)
        for (const Tag component : sight.FindComponents())
            search(sight.Inside(component), component);
    return nearest;
}

}
