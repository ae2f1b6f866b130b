#include "host/geometry/curve_loops.h"

#include <algorithm>
#include <numeric>
#include <optional>

#include "host/geometry/curve_evaluation.h"
#include "host/geometry/planar_regions.h"

namespace Quor {

using Math::Point3;

namespace {

// Puts curves end to end. End 2 c is the start of curve c, end 2 c + 1 its end.
class Chains {
public:
    Chains(const std::vector<Tag>& curves, double tolerance)
        : m_curves(curves), m_tolerance(std::max(tolerance, Planar::resolution)), m_isUsed(curves.size())
    {
        m_ends.reserve(2 * curves.size());
        for (const Tag curve : curves) {
            const auto [start, end] = EndsOf(Headless::ShownShapeOf(curve));
            m_ends.insert(m_ends.end(), { start, end });
        }
    }

    std::vector<SC_loop> Sort()
    {
        std::vector<SC_loop> loops;
        for (int curve = 0; curve < std::ssize(m_curves); curve++)
            if (!m_isUsed[curve])
                loops.push_back(GrowFrom(curve));
        return loops;
    }

private:
    // Forwards as far as it goes; an open loop then backwards.
    SC_loop GrowFrom(int curve)
    {
        std::vector<int> entries { 2 * curve };
        m_isUsed[curve] = true;
        SC_loop loop;
        loop.closed = Extend(entries);
        if (!loop.closed) {
            Reverse(entries);
            loop.closed = Extend(entries);
            Reverse(entries);
        }
        for (const int entry : entries) {
            loop.curves.push_back(m_curves[entry / 2]);
            loop.reversed.push_back(entry % 2 == 1);
        }
        loop.start = m_ends[entries.front()];
        loop.end = m_ends[entries.back() ^ 1];
        return loop;
    }

    static void Reverse(std::vector<int>& entries)
    {
        std::ranges::reverse(entries);
        for (int& entry : entries)
            entry ^= 1;
    }

    // Answers whether the chain has closed.
    bool Extend(std::vector<int>& entries)
    {
        while (true) {
            const Point3& end = m_ends[entries.back() ^ 1];
            const double toStart = Distance(end, m_ends[entries.front()]);
            if (toStart <= Planar::resolution)
                return true;
            const bool canClose = toStart <= m_tolerance && HasLeftStart(entries);
            const std::optional<int> next = FindNext(entries.back(), canClose ? toStart : m_tolerance);
            if (!next)
                return canClose;
            m_isUsed[*next / 2] = true;
            entries.push_back(*next);
        }
    }

    // Curves that are shorter than the tolerance make no loop by themselves.
    bool HasLeftStart(const std::vector<int>& entries) const
    {
        double length = 0;
        return std::ranges::any_of(entries, [&](int entry) {
            length += Geometry::CurveWrapper(Headless::ShownShapeOf(m_curves[entry / 2])).GetLength();
            return length > 2 * m_tolerance;
        });
    }

    // Curves that are given in order keep it, also where several meet.
    std::optional<int> FindNext(int entry, double reach)
    {
        const Point3& end = m_ends[entry ^ 1];
        const int following = 2 * (entry / 2 + 1);
        if (following < std::ssize(m_ends) && !m_isUsed[following / 2]
            && Distance(end, m_ends[following]) <= Planar::resolution)
            return following;

        if (!m_index) {
            m_frame = Planar::Frame::OfCurves(m_curves);
            m_index = Planar::BoxIndex::Of(m_ends, [this](const Point3& point) { return BoxOf(point); });
        }
        std::optional<int> nearest;
        m_index->Visit(BoxOf(end).Widened(reach), [&](int candidate) {
            if (const double distance = Distance(end, m_ends[candidate]);
                !m_isUsed[candidate / 2] && distance <= reach) {
                nearest = candidate;
                reach = distance;
            }
        });
        return nearest;
    }

    Planar::Box BoxOf(const Point3& point) const { return { m_frame.Flatten(point), m_frame.Flatten(point) }; }

    const std::vector<Tag>& m_curves;
    const double m_tolerance;
    std::vector<Point3> m_ends;
    std::vector<bool> m_isUsed;
    Planar::Frame m_frame;
    std::optional<Planar::BoxIndex> m_index;  // Of the ends, made when the order doesn't help
};

// A closed loop in the plane.
struct FlatLoop {
    explicit FlatLoop(std::vector<Planar::Stroke> outlineStrokes) : strokes(std::move(outlineStrokes))
    {
        for (const Planar::Stroke& stroke : strokes)
            box = box.With(stroke.GetBox());
    }

    // Loops may touch, but hardly at such an odd place.
    bool Encloses(const FlatLoop& other)
    {
        constexpr double oddPlace = 0.377;
        if (other.strokes.empty() || !box.Widened(Planar::resolution).Holds(other.box))
            return false;
        if (!outline)
            outline.emplace(strokes);
        const Planar::Stroke& stroke = other.strokes.front();
        return outline->Encloses(stroke.At(std::lerp(stroke.from, stroke.to, oddPlace)));
    }

    std::vector<Planar::Stroke> strokes;
    Planar::Box box;
    std::optional<Planar::Outline> outline;
};

// For each loop, those around it.
std::vector<std::vector<int>> FindSurroundings(const std::vector<SC_loop>& loops)
{
    std::vector<Tag> curves;
    for (const SC_loop& loop : loops)
        curves.insert(curves.end(), loop.curves.begin(), loop.curves.end());
    const Planar::Frame frame = Planar::Frame::OfCurves(curves);
    std::vector<FlatLoop> flat;
    flat.reserve(loops.size());
    for (const SC_loop& loop : loops)
        flat.emplace_back(Planar::FlattenLoop(loop, frame));

    std::vector<std::vector<int>> around(loops.size());
    Planar::BoxIndex::Of(flat, &FlatLoop::box).VisitPairs([&](int a, int b) {
        if (flat[a].Encloses(flat[b]))
            around[b].push_back(a);
        else if (flat[b].Encloses(flat[a]))
            around[a].push_back(b);
    });
    return around;
}

}

std::vector<Planar::Stroke> Planar::FlattenLoop(const SC_loop& loop, const Frame& frame)
{
    std::vector<Stroke> strokes = frame.Flatten(loop.curves);
    Point former = frame.Flatten(loop.end);
    for (std::size_t i = 0; i < loop.curves.size(); i++) {
        auto [start, end] = EndsOf(Headless::ShownShapeOf(loop.curves[i]));
        if (loop.reversed[i])
            std::swap(start, end);
        if (Distance(former, frame.Flatten(start)) > resolution)
            strokes.push_back(Stroke::Between(former, frame.Flatten(start)));
        former = frame.Flatten(end);
    }
    return strokes;
}

std::vector<SC_loop> SC_sort_wireframes(const std::vector<Tag>& curves, double tolerance)
{
    return Chains(curves, tolerance).Sort();
}

std::vector<SC_region> SC_sort__classify_loops(std::vector<SC_loop> loops)
{
    std::erase_if(loops, [](const SC_loop& loop) { return !loop.closed; });
    const std::vector<std::vector<int>> around = FindSurroundings(loops);
    const auto depthOf = [&](int loop) { return around[loop].size(); };

    std::vector<SC_region> regions;
    std::vector<int> regionOf(loops.size(), -1);
    for (int loop = 0; loop < std::ssize(loops); loop++)
        if (depthOf(loop) % 2 == 0) {
            regionOf[loop] = static_cast<int>(regions.size());
            regions.push_back({ std::move(loops[loop]), {} });
        }
    for (int loop = 0; loop < std::ssize(loops); loop++) {
        if (depthOf(loop) % 2 == 0)
            continue;
        // Only loops that cross can lie in an island without being a region.
        if (const int region = regionOf[std::ranges::max(around[loop], {}, depthOf)]; region >= 0)
            regions[region].enclosed.push_back(std::move(loops[loop]));
    }
    return regions;
}

double SC_ask_loop_area(const SC_loop& loop)
{
    const Planar::Frame frame = Planar::Frame::OfCurves(loop.curves);
    double area = 0;
    Planar::Point former = frame.Flatten(loop.end);
    for (std::size_t i = 0; i < loop.curves.size(); i++) {
        const Headless::Shape shape = Headless::ShownShapeOf(loop.curves[i]);
        auto [start, end] = EndsOf(shape);
        if (loop.reversed[i])
            std::swap(start, end);
        area += Cross(former, frame.Flatten(start)) / 2;
        former = frame.Flatten(end);

        // Round strokes run counter-clockwise, whichever way their curve does.
        const bool isMirrored =
            shape.kind == Headless::ShapeKind::Ellipse && Math::Dot(Row(shape.matrix, 2), Row(frame.axes, 2)) < 0;
        for (const Planar::Stroke& stroke : frame.Flatten(std::vector { loop.curves[i] }))
            area += (isMirrored == loop.reversed[i] ? 1 : -1) * stroke.GetSweptArea();
    }
    return std::abs(area);
}

bool SC_do_curves_cross(const std::vector<Tag>& curves, double tolerance)
{
    return Planar::AnyCross(Planar::Frame::OfCurves(curves).Flatten(curves), tolerance);
}

}
