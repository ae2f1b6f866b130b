/*
 * Turns strokes into a planar graph. Split cuts them where they meet, merges cuts that lie close
 * together into vertices and makes edges of the pieces between; it returns the near misses, from
 * which ChooseBridges picks the gaps to close. With bridges added, everything is split again from
 * scratch. Doubled edges go next and the fans are sorted last, because CollectFans leaves them in
 * no angular order. Fans refer to edges by index, so a change of m_edges calls for fresh fans.
 */
#include "host/geometry/planar_graph.h"

#include <algorithm>
#include <map>
#include <numeric>
#include <queue>
#include <set>
#include <unordered_map>

#include "host/geometry/planar_index.h"

namespace Quor::Planar {

namespace {

// Encounters that are found one by one may each be off by the resolution.
constexpr double sameVertex = 4 * resolution;

// The places at which strokes are split, and which of them are one vertex.
class Cuts {
public:
    struct Cut {
        int stroke;
        double parameter;
        Point place;
    };

    int Add(int stroke, double parameter, Point place)
    {
        m_cuts.push_back({ stroke, parameter, place });
        return m_leaders.emplace_back(static_cast<int>(m_leaders.size()));
    }

    const Cut& operator[](int cut) const { return m_cuts[cut]; }
    int GetCount() const { return static_cast<int>(m_cuts.size()); }

    void Join(int a, int b) { m_leaders[FindLeader(a)] = FindLeader(b); }

    // Halves the path on its way up, so it writes even when it only looks up.
    int FindLeader(int cut)
    {
        while (m_leaders[cut] != cut)
            cut = m_leaders[cut] = m_leaders[m_leaders[cut]];
        return cut;
    }

    // Stroke by stroke, and along each.
    std::vector<int> InOrder(std::size_t strokes) const
    {
        std::vector<int> ends(strokes + 1), order(m_cuts.size());
        for (const Cut& cut : m_cuts)
            ends[cut.stroke + 1]++;
        // Now ends[s] is where stroke s begins; filling moves it to where s ends. With 3 and 2
        // cuts it goes from { 0, 3, 5 } to { 3, 5, 5 }, so stroke 1 is sorted from ends[0] to
        // ends[1].
        std::partial_sum(ends.begin(), ends.end(), ends.begin());
        for (int cut = 0; cut < GetCount(); cut++)
            order[ends[m_cuts[cut].stroke]++] = cut;
        for (std::size_t i = 0; i < strokes; i++)
            std::sort(order.begin() + (i ? ends[i - 1] : 0), order.begin() + ends[i],
                [this](int a, int b) { return m_cuts[a].parameter < m_cuts[b].parameter; });
        return order;
    }

private:
    std::vector<Cut> m_cuts;
    std::vector<int> m_leaders;
};

}

Graph::Graph(std::vector<Stroke> strokes, double tolerance) : m_strokes(std::move(strokes))
{
    std::vector<NearMiss> misses = Split(tolerance);
    if (const std::vector<Stroke> bridges = ChooseBridges(std::move(misses), tolerance); !bridges.empty()) {
        // A bridge may cross other strokes in its turn.
        m_strokes.insert(m_strokes.end(), bridges.begin(), bridges.end());
        // Rebuilds vertices and edges from all strokes. The near misses are dropped here, so
        // bridges aren't bridged in turn.
        Split(0);
    }
    DropDoubledEdges();
    SortFans();
}

// The piece of the stroke that the edge covers. Its ends are set to the vertices, so that edges at
// one vertex share exactly the same place.
Stroke Graph::GetStroke(int edge) const
{
    const Edge& asked = m_edges[edge];
    Stroke stroke = m_strokes[asked.stroke];
    stroke.from = asked.from;
    stroke.to = asked.to;
    stroke.start = m_vertices[asked.start];
    stroke.end = m_vertices[asked.end];
    return stroke;
}

std::vector<Graph::NearMiss> Graph::Split(double tolerance)
{
    Cuts cuts;
    for (int i = 0; const Stroke& stroke : m_strokes) {
        cuts.Add(i, stroke.from, stroke.start);
        cuts.Add(i++, stroke.to, stroke.end);
    }
    const auto cutAt = [&](int index, double t) {
        const Stroke& stroke = m_strokes[index];
        // The loop above numbered the ends of stroke i as 2 i and 2 i + 1, such as 6 and 7 for
        // stroke 3. A meeting right at an end reuses that cut.
        return t == stroke.from ? 2 * index : t == stroke.to ? 2 * index + 1 : cuts.Add(index, t, stroke.At(t));
    };

    std::vector<NearMiss> misses;
    std::vector<Encounter> encounters;
    // Half the tolerance on either side makes the boxes of two strokes meet when their gap is
    // within the tolerance.
    const auto reach = [=](const Stroke& stroke) { return stroke.GetBox().Widened(tolerance / 2 + resolution); };
    BoxIndex::Of(m_strokes, reach).VisitPairs([&](int first, int second) {
        encounters.clear();
        FindEncounters(m_strokes[first], m_strokes[second], tolerance, encounters);
        for (const Encounter& encounter : encounters) {
            const int a = cutAt(first, encounter.first), b = cutAt(second, encounter.second);
            if (encounter.distance <= sameVertex)
                cuts.Join(a, b);
            else
                misses.push_back({ a, b, encounter.distance });
        }
    });

    const std::vector<int> order = cuts.InOrder(m_strokes.size());
    const auto visitNeighbours = [&](const auto& visit) {
        for (std::size_t i = 1; i < order.size(); i++)
            if (cuts[order[i - 1]].stroke == cuts[order[i]].stroke)
                visit(order[i - 1], order[i]);
    };
    // Cuts close together on one stroke become one vertex too, which leaves no tiny edge between
    // them.
    visitNeighbours([&](int a, int b) {
        if (Distance(cuts[a].place, cuts[b].place) <= sameVertex)
            cuts.Join(a, b);
    });

    m_vertices.clear();
    std::vector<int> vertices(cuts.GetCount(), -1);
    // Numbers a vertex when it is first asked for and puts it where that cut lies. Joins must be
    // complete by now, since a later one would change leaders.
    const auto vertexOf = [&](int cut) {
        int& vertex = vertices[cuts.FindLeader(cut)];
        if (vertex < 0) {
            vertex = static_cast<int>(m_vertices.size());
            m_vertices.push_back(cuts[cut].place);
        }
        return vertex;
    };
    m_edges.clear();
    visitNeighbours([&](int a, int b) {
        if (const int start = vertexOf(a), end = vertexOf(b); start != end)
            m_edges.push_back({ cuts[a].stroke, cuts[a].parameter, cuts[b].parameter, start, end });
    });
    // Until here they held cut numbers. Each stroke has at least two cuts, so the loop above has
    // already numbered their vertices.
    for (NearMiss& miss : misses)
        miss = { vertexOf(miss.first), vertexOf(miss.second), miss.distance };
    CollectFans();
    return misses;
}

// The shortest first. Places that hang together close by need none: the end of an overshoot, the neighbours of a gap.
std::vector<Stroke> Graph::ChooseBridges(std::vector<NearMiss> misses, double tolerance) const
{
    std::unordered_multimap<int, int> bridged;
    // Follows the shortest way first, along edges and the bridges chosen so far, up to twice the
    // tolerance. With a tolerance of 0.1, places joined by edges of 0.05 and 0.12 hang together,
    // as 0.17 is within 0.2. Edges count by the straight distance between their ends.
    const auto hangTogether = [&](int from, int to) {
        using Way = std::pair<double, int>;
        std::priority_queue<Way, std::vector<Way>, std::greater<>> ways;
        std::set<int> reached;
        for (ways.push({ 0, from }); !ways.empty() && !reached.contains(to);) {
            const Way way = ways.top();
            ways.pop();
            if (!reached.insert(way.second).second)
                continue;
            const auto goOn = [&](int next) {
                const double length = way.first + Distance(m_vertices[way.second], m_vertices[next]);
                if (length <= 2 * tolerance)
                    ways.push({ length, next });
            };
            for (const int half : GetFan(way.second))
                goOn(GetEnd(half));
            for (auto [bridge, end] = bridged.equal_range(way.second); bridge != end; ++bridge)
                goOn(bridge->second);
        }
        return reached.contains(to);
    };

    std::vector<Stroke> bridges;
    std::ranges::stable_sort(misses, {}, &NearMiss::distance);
    for (const NearMiss& miss : misses) {
        if (hangTogether(miss.first, miss.second))
            continue;
        bridged.insert({ { miss.first, miss.second }, { miss.second, miss.first } });
        bridges.push_back(Stroke::Between(m_vertices[miss.first], m_vertices[miss.second]));
    }
    return bridges;
}

// Of edges that take the same way between two vertices, that of the first stroke stays.
void Graph::DropDoubledEdges()
{
    // Their ends are the same vertices already, so one more place, the middle, is compared.
    const auto isSameWay = [this](int edge, int other) {
        const Stroke stroke = GetStroke(edge), twin = GetStroke(other);
        const Point middle = stroke.At(std::midpoint(stroke.from, stroke.to));
        return Distance(middle, twin.At(twin.FindClosest(middle))) <= sameVertex;
    };
    std::vector<Edge> single;
    single.reserve(m_edges.size());
    for (int edge = 0; edge < std::ssize(m_edges); edge++) {
        const auto doubles = [&](int half) {
            // Only an earlier edge counts, so one of the two stays. The fan holds both directions:
            // if edge 5 runs from vertex 2 to 3 and edge 7 back, edge 7 finds half 11 in the fan
            // of 3.
            return half / 2 < edge && GetEnd(half) == m_edges[edge].end && isSameWay(edge, half / 2);
        };
        if (std::ranges::none_of(GetFan(m_edges[edge].start), doubles))
            single.push_back(m_edges[edge]);
    }
    if (single.size() == m_edges.size())
        return;
    m_edges = std::move(single);
    CollectFans();
}

void Graph::CollectFans()
{
    const int halves = 2 * static_cast<int>(m_edges.size());
    m_fanStarts.assign(m_vertices.size() + 1, 0);
    for (int half = 0; half < halves; half++)
        m_fanStarts[GetStart(half)]++;
    // The sums are where each fan ends; filling from the back moves them to where it starts. Fans
    // of 1, 2 and 1 halves give { 1, 3, 4, 4 }, then { 0, 1, 3, 4 }.
    std::partial_sum(m_fanStarts.begin(), m_fanStarts.end(), m_fanStarts.begin());
    m_fans.resize(halves);
    for (int half = 0; half < halves; half++)
        m_fans[--m_fanStarts[GetStart(half)]] = half;
}

// By where they are a short way from the vertex, which tells apart also those that start in the same direction.
void Graph::SortFans()
{
    constexpr double shortWay = 1e-3;  // Of the shortest edge
    std::vector<std::pair<double, int>> angles;
    for (int vertex = 0; vertex < std::ssize(m_vertices); vertex++) {
        const std::span<const int> fan = GetFan(vertex);
        // Two halves are in counter-clockwise order either way.
        if (fan.size() <= 2)
            continue;
        double way = HUGE_VAL;
        for (const int half : fan)
            way = std::min(way, shortWay * Distance(m_vertices[vertex], m_vertices[GetEnd(half)]));
        angles.clear();
        for (const int half : fan) {
            const Stroke stroke = GetStroke(half / 2);
            // An odd half leaves from the far end of its edge, so it steps back in the parameter
            // and its derivative is turned round. Dividing by the derivative's length turns the
            // way into a parameter step.
            const double sense = half % 2 ? -1 : 1, t = half % 2 ? stroke.to : stroke.from;
            const Point direction = stroke.Derivative(t + sense * way / Length(stroke.Derivative(t))) * sense;
            angles.emplace_back(std::atan2(direction.y, direction.x), half);
        }
        std::ranges::sort(angles);
        std::ranges::transform(angles, m_fans.begin() + m_fanStarts[vertex], &std::pair<double, int>::second);
    }
}

}
