#include "host/geometry/planar_regions.h"

#include <algorithm>
#include <numeric>

#include "host/geometry/planar_graph.h"

namespace Quor::Planar {

namespace {

constexpr int none = -1;

// A level ray to the right. It passes just above its point, and so clear of the vertices that drawings have there.
Box RayFrom(Point point)
{
    constexpr double clearance = 7.3 * resolution;
    return { { point.x, point.y + clearance }, { HUGE_VAL, point.y + clearance } };
}

bool Spans(const Stroke& stroke, double y) { return (stroke.start.y <= y) != (stroke.end.y <= y); }

// Of two strokes that meet at a height, whether the first one goes on to the left of the other.
bool GoesOnFurtherLeft(const Stroke& first, const Stroke& second, double y)
{
    const double above = std::midpoint(y, std::min(first.GetBox().high.y, second.GetBox().high.y));
    return first.XAt(above) < second.XAt(above);
}

// The regions into which a graph divides the plane. A walk that always keeps to the left goes once around a region,
// counter-clockwise, or around the outside of edges that hang together.
class Regions {
public:
    explicit Regions(const Graph& graph);

    // The walk around the region of a point; none outside of all.
    int FindAround(Point point) { return FindOwner(FindWalkFacing(point)); }

    std::vector<Loop> GetLoops(int region);

private:
    struct Walk {
        int firstHalf;
        double area = 0;
        Point rightmost { -HUGE_VAL, 0 };
        std::optional<int> owner {};  // The walk around the region that this one bounds
    };

    void FollowWalk(int firstHalf);
    int FindWalkFacing(Point point) const;
    int FindOwner(int walk);
    void AddLoops(const Walk& walk, std::vector<Loop>& loops);

    // An edge with the same region on both sides is a loose end, or leads to an island.
    bool Separates(int half) const { return m_walkOf[half] != m_walkOf[Graph::Opposite(half)]; }

    const Graph& m_graph;
    BoxIndex m_index;
    std::vector<int> m_next, m_walkOf;  // By half
    std::vector<int> m_stepFrom;        // By vertex, while loops are collected
    std::vector<Walk> m_walks;
};

Regions::Regions(const Graph& graph)
    : m_graph(graph),
      m_index(BoxIndex::Of(graph.GetEdges(),
          [&](const Graph::Edge& edge) {
              return Box::Around(graph.GetVertices()[edge.start], graph.GetVertices()[edge.end]);
          })),
      m_next(2 * graph.GetEdges().size()),
      m_walkOf(m_next.size(), none),
      m_stepFrom(graph.GetVertices().size(), none)
{
    for (int vertex = 0; vertex < std::ssize(graph.GetVertices()); vertex++) {
        const std::span<const int> fan = graph.GetFan(vertex);
        for (std::size_t i = 0; i < fan.size(); i++)
            m_next[Graph::Opposite(fan[i])] = i ? fan[i - 1] : fan.back();
    }
    for (int half = 0; half < std::ssize(m_next); half++)
        if (m_walkOf[half] == none)
            FollowWalk(half);
    for (int edge = 0; edge < std::ssize(graph.GetEdges()); edge++)
        if (Separates(2 * edge)) {
            const double area = graph.GetStroke(edge).GetSweptArea();
            m_walks[m_walkOf[2 * edge]].area += area;
            m_walks[m_walkOf[2 * edge + 1]].area -= area;
        }
}

void Regions::FollowWalk(int firstHalf)
{
    Walk walk { firstHalf };
    for (int half = firstHalf; m_walkOf[half] == none; half = m_next[half]) {
        m_walkOf[half] = static_cast<int>(m_walks.size());
        if (const Point vertex = m_graph.GetVertices()[m_graph.GetStart(half)]; vertex.x > walk.rightmost.x)
            walk.rightmost = vertex;
    }
    m_walks.push_back(walk);
}

// The one that the point sees when it looks to the right.
int Regions::FindWalkFacing(Point point) const
{
    Box ray = RayFrom(point);
    const double y = ray.low.y;
    int nearest = none;
    double nearestX = HUGE_VAL;
    m_index.Visit(ray, [&](int edge) {
        const Stroke stroke = m_graph.GetStroke(edge);
        if (!Spans(stroke, y))
            return;
        const double x = stroke.XAt(y);
        if (x <= point.x || x > nearestX + resolution)
            return;
        if (x < nearestX - resolution || GoesOnFurtherLeft(stroke, m_graph.GetStroke(nearest), y)) {
            nearest = edge;
            nearestX = x;
            ray.high.x = x + resolution;
        }
    });
    if (nearest == none)
        return none;
    const Stroke stroke = m_graph.GetStroke(nearest);
    return m_walkOf[stroke.start.y < stroke.end.y ? 2 * nearest : 2 * nearest + 1];
}

// What lies to the right of an island lies in the same region.
int Regions::FindOwner(int walk)
{
    std::vector<int> islands;
    while (walk != none && m_walks[walk].area <= 0 && !m_walks[walk].owner) {
        islands.push_back(walk);
        walk = FindWalkFacing(m_walks[walk].rightmost + Point { resolution, 0 });
    }
    const int owner = walk == none ? none : m_walks[walk].owner.value_or(walk);
    for (const int island : islands)
        m_walks[island].owner = owner;
    return owner;
}

// Where a walk comes to a vertex again, it has gone around a loop.
void Regions::AddLoops(const Walk& walk, std::vector<Loop>& loops)
{
    std::vector<int> halves;
    int half = walk.firstHalf;
    do {
        m_stepFrom[m_graph.GetStart(half)] = static_cast<int>(halves.size());
        halves.push_back(half);
        if (const int first = m_stepFrom[m_graph.GetEnd(half)]; first != none) {
            Loop loop;
            loop.reserve(halves.size() - first);
            for (const int step : std::span(halves).subspan(first)) {
                m_stepFrom[m_graph.GetStart(step)] = none;
                loop.push_back({ m_graph.GetStroke(step / 2), step % 2 == 1 });
            }
            halves.resize(first);
            if (Separates(half))
                loops.push_back(std::move(loop));
        }
        half = m_next[half];
    } while (half != walk.firstHalf);
}

std::vector<Loop> Regions::GetLoops(int region)
{
    const auto areaOf = [](const Loop& loop) {
        return std::accumulate(loop.begin(), loop.end(), 0.0, [](double area, const Step& step) {
            return area + (step.isReversed ? -1 : 1) * step.stroke.GetSweptArea();
        });
    };
    std::vector<Loop> loops;
    AddLoops(m_walks[region], loops);
    std::iter_swap(loops.begin(), std::ranges::max_element(loops, {}, areaOf));
    for (int walk = 0; walk < std::ssize(m_walks); walk++)
        if (m_walks[walk].area < 0 && FindOwner(walk) == region)
            AddLoops(m_walks[walk], loops);
    return loops;
}

}

std::vector<Loop> FindRegion(std::vector<Stroke> strokes, Point point, double tolerance)
{
    const Graph graph(std::move(strokes), tolerance);
    Regions regions(graph);
    const int region = regions.FindAround(point);
    return region == none ? std::vector<Loop>() : regions.GetLoops(region);
}

Outline::Outline(std::vector<Stroke> strokes)
    : m_strokes(std::move(strokes)), m_index(BoxIndex::Of(m_strokes, &Stroke::GetBox))
{}

bool Outline::Encloses(Point point) const
{
    const Box ray = RayFrom(point);
    bool isInside = false;
    m_index.Visit(ray, [&](int index) {
        if (const Stroke& stroke = m_strokes[index]; Spans(stroke, ray.low.y) && stroke.XAt(ray.low.y) > point.x)
            isInside = !isInside;
    });
    return isInside;
}

bool AnyCross(const std::vector<Stroke>& strokes, double tolerance)
{
    constexpr double parallel = 1e-6;  // Sine of the angle at which curves only touch
    const auto isInMiddle = [=](const Stroke& stroke, double t) {
        const Point place = stroke.At(t);
        return Distance(place, stroke.start) > (stroke.startsCurve ? tolerance : -1)
            && Distance(place, stroke.end) > (stroke.endsCurve ? tolerance : -1);
    };
    bool crosses = false;
    std::vector<Encounter> encounters;
    BoxIndex::Of(strokes, &Stroke::GetBox).VisitPairs([&](int a, int b) {
        const Stroke &first = strokes[a], &second = strokes[b];
        const auto isCorner = [](const Stroke& stroke, double t) {
            return !stroke.isRound && (t == stroke.from || t == stroke.to);
        };
        encounters.clear();
        FindEncounters(first, second, 0, encounters);
        for (const auto& [onFirst, onSecond, distance] : encounters) {
            if (isCorner(first, onFirst) || isCorner(second, onSecond))
                continue;
            const Point u = first.Derivative(onFirst), v = second.Derivative(onSecond);
            crosses |= isInMiddle(first, onFirst) && isInMiddle(second, onSecond)
                && std::abs(Cross(u, v)) > parallel * Length(u) * Length(v);
        }
    });
    return crosses;
}

}
