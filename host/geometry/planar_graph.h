#pragma once

#include <span>
#include <vector>

#include "host/geometry/planar_curves.h"

namespace Quor::Planar {

// Strokes, split where they cross or touch, so that edges meet at their ends only. Where a curve comes within the
// tolerance of another one, a bridge without a curve joins them. What is drawn twice is there once.
class Graph {
public:
    Graph(std::vector<Stroke> strokes, double tolerance);

    struct Edge {
        int stroke;
        double from, to;
        int start, end;  // Vertices
    };

    const std::vector<Edge>& GetEdges() const { return m_edges; }
    const std::vector<Point>& GetVertices() const { return m_vertices; }
    Stroke GetStroke(int edge) const;

    // Half 2 e runs along edge e, half 2 e + 1 against it.
    static int Opposite(int half) { return half ^ 1; }
    int GetStart(int half) const { return half % 2 ? m_edges[half / 2].end : m_edges[half / 2].start; }
    int GetEnd(int half) const { return GetStart(Opposite(half)); }

    // The halves that start at a vertex, counter-clockwise.
    std::span<const int> GetFan(int vertex) const
    {
        return { m_fans.data() + m_fanStarts[vertex], m_fans.data() + m_fanStarts[vertex + 1] };
    }

private:
    // Two vertices that lie within the tolerance.
    struct NearMiss {
        int first, second;
        double distance;
    };

    std::vector<NearMiss> Split(double tolerance);
    std::vector<Stroke> ChooseBridges(std::vector<NearMiss> misses, double tolerance) const;
    void DropDoubledEdges();
    void CollectFans();
    void SortFans();

    std::vector<Stroke> m_strokes;
    std::vector<Point> m_vertices;
    std::vector<Edge> m_edges;
    std::vector<int> m_fans, m_fanStarts;
};

}
