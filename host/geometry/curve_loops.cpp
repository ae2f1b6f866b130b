#include "host/geometry/curve_loops.h"

#include <algorithm>
#include <numeric>
#include <optional>

#include "host/geometry/curve_evaluation.h"
#include "host/geometry/planar_regions.h"

namespace Quor {

using Math::Point3;

namespace {

// Puts curves end to end. End 2 c is the start of curve c, end 2 c + 1 its end; an entry is the end at which the chain
// enters a curve.
class Chains {
public:
    Chains(const std::vector<Tag>& curves, double tolerance)
        : m_curves(curves),
          m_tolerance(std::max(tolerance, Planar::resolution)),
          m_ends(EndsOfAll(curves)),
          m_frame(Planar::Frame::OfCurves(curves)),
          m_index(Planar::BoxIndex::Of(m_ends, [this](const Point3& point) { return BoxOf(point); })),
          m_places(curves.size(), unused)
    {}

    std::vector<SC_loop> Sort() &&
    {
        for (int curve = 0; curve < std::ssize(m_curves); curve++)
            if (m_places[curve] == unused)
                GrowFrom(curve);
        return std::move(m_loops);
    }

private:
    // In place of a curve's place in the chain.
    static constexpr int unused = -1, finished = -2;

    struct Neighbour {
        std::optional<int> end;
        double distance = HUGE_VAL;
    };

    static std::vector<Point3> EndsOfAll(const std::vector<Tag>& curves)
    {
        std::vector<Point3> ends;
        ends.reserve(2 * curves.size());
        for (const Tag curve : curves) {
            const auto [start, end] = EndsOf(Headless::ShownShapeOf(curve));
            ends.insert(ends.end(), { start, end });
        }
        return ends;
    }

    // Forwards as far as it goes, then backwards; what remains is open.
    void GrowFrom(int curve)
    {
        Append(2 * curve);
        Extend();
        Reverse();
        Extend();
        Reverse();
        if (!m_chain.empty())
            FinishFrom(0, false);
    }

    void Append(int entry)
    {
        m_places[entry / 2] = static_cast<int>(m_chain.size());
        m_chain.push_back(entry);
    }

    void Reverse()
    {
        const std::vector<int> forwards = std::exchange(m_chain, {});
        std::for_each(forwards.rbegin(), forwards.rend(), [this](int entry) { Append(entry ^ 1); });
    }

    // A chain that comes back to one of its own places closes a loop there, and goes on from that place.
    void Extend()
    {
        while (!m_chain.empty()) {
            const auto [next, own] = FindNeighbours(m_chain.back() ^ 1);
            if (own.end && (own.distance <= Planar::resolution || own.distance < next.distance))
                FinishFrom(m_places[*own.end / 2], true);
            else if (next.end)
                Append(*next.end);
            else
                return;
        }
    }

    // The nearest unused end, and the nearest place at which the chain can close.
    std::pair<Neighbour, Neighbour> FindNeighbours(int end) const
    {
        const Point3& place = m_ends[end];
        Neighbour next, own;
        m_index.Visit(BoxOf(place).Widened(m_tolerance), [&](int candidate) {
            const double distance = Distance(place, m_ends[candidate]);
            const int position = m_places[candidate / 2];
            if (distance > m_tolerance || position == finished)
                return;
            if (position == unused) {
                // Curves that are given in order keep it, also where several meet.
                const bool follows = candidate == 2 * (end / 2 + 1) && distance <= Planar::resolution;
                if (follows || distance < next.distance)
                    next = { candidate, follows ? 0 : distance };
            } else if (m_chain[position] == candidate && distance < own.distance && CanCloseAt(position, distance)) {
                own = { candidate, distance };
            }
        });
        return { next, own };
    }

    // Curves that are shorter than the tolerance close no gap by themselves.
    bool CanCloseAt(int position, double gap) const
    {
        double length = 0;
        return gap <= Planar::resolution || std::any_of(m_chain.begin() + position, m_chain.end(), [&](int entry) {
            length += Geometry::CurveWrapper(Headless::ShownShapeOf(m_curves[entry / 2])).GetLength();
            return length > 2 * m_tolerance;
        });
    }

    void FinishFrom(int position, bool isClosed)
    {
        SC_loop& loop = m_loops.emplace_back();
        loop.closed = isClosed;
        loop.start = m_ends[m_chain[position]];
        loop.end = m_ends[m_chain.back() ^ 1];
        std::for_each(m_chain.begin() + position, m_chain.end(), [&](int entry) {
            loop.curves.push_back(m_curves[entry / 2]);
            loop.reversed.push_back(entry % 2 == 1);
            m_places[entry / 2] = finished;
        });
        m_chain.resize(position);
    }

    Planar::Box BoxOf(const Point3& point) const { return { m_frame.Flatten(point), m_frame.Flatten(point) }; }

    const std::vector<Tag>& m_curves;
    const double m_tolerance;
    const std::vector<Point3> m_ends;
    const Planar::Frame m_frame;
    const Planar::BoxIndex m_index;  // Of the ends
    std::vector<int> m_places;       // Of each curve in the chain
    std::vector<int> m_chain;        // Entries
    std::vector<SC_loop> m_loops;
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
