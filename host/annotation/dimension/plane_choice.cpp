#include "host/annotation/dimension/plane_choice.h"

#include <tuple>

#include "host/annotation/core/plane_builder.h"
#include "host/annotation/dimension/dimension_rules.h"

namespace Quor::Annot {

using namespace Math;

namespace {

constexpr double tolerance = 1e-6;

// Both without differences that nobody sees.
double GetFacing(const PlaneOption& option) { return std::round(AskFacing(option.axes) / tolerance) * tolerance; }
double GetError(const PlaneOption& option) { return std::round(option.reading.error / EQ_ask_length_tolerance()); }

bool IsEdgeOn(const PlaneOption& option)
{
    constexpr double sineOf15Degrees = 0.2588;
    return GetFacing(option) < sineOf15Degrees;
}

bool IsPrincipal(const PlaneOption& option) { return IsAxis(Row(option.axes, 2)); }
bool IsVisible(const PlaneOption& option) { return IsPrincipal(option) && !IsEdgeOn(option); }

// A principal one, or that of the view when the user looks square at a sloping face.
bool IsUsual(const PlaneOption& option)
{
    const Vector3 normal = Row(option.axes, 2);
    const bool holdsAxis = std::abs(normal.x * normal.y * normal.z) <= tolerance;
    return IsPrincipal(option) || (holdsAxis && GetError(option) == 0);
}

bool IsUsualAndReal(const PlaneOption& option) { return IsUsual(option) && option.reading.fit == PlaneFit::trueSize; }

// Two edges have an angle, at whatever heights they lie, and everything else a distance. Edges that are square to each
// other can mean either.
bool IsMeant(ClassType classType, const std::vector<Vector3>& edges)
{
    constexpr double coarseRounding = 1e-4;  // Of imported geometry
    const bool areTwo = edges.size() == 2, areSquare = areTwo && std::abs(Dot(edges[0], edges[1])) <= coarseRounding;
    return areSquare || IsAngle(classType) == areTwo;
}

}

void KeepBestPlanes(std::vector<PlaneOption>& options, const std::vector<Vector3>& edges, ClassType chosen)
{
    if (options.empty())
        return;
    if (std::ranges::any_of(options, IsVisible))
        std::erase_if(options, IsEdgeOn);

    // One that is seen as a point there, so that only one of its places counts.
    const auto ignoresEdge = [&](const PlaneOption& option) { return !edges.empty() && IsLinear(option.classType); };

    // Planes that are all seen edge-on are only left for picks that lie behind each other, which can mean anything.
    const auto importance = [&](const PlaneOption& option) {
        const bool isMeant = IsEdgeOn(option) || IsMeant(option.classType, edges);
        return std::tuple(IsUsual(option), isMeant, !ignoresEdge(option), GetFacing(option));
    };
    const PlaneOption best = std::ranges::max(options, {}, importance);
    std::erase_if(options, [&](const PlaneOption& option) {
        return !AreOneKind(option.classType, best.classType) || ignoresEdge(option) != ignoresEdge(best);
    });
    if (std::ranges::any_of(options, IsUsualAndReal))
        std::erase_if(options, std::not_fn(IsUsual));

    // Where the place of the text chooses between lengths, those of the screen say nothing about the part.
    const auto isOfScreen = [=](const PlaneOption& option) {
        return chosen == inferredClass && IsLinear(option.classType) && !IsUsual(option)
            && option.reading.fit == PlaneFit::projected;
    };
    const bool isAlongPlane = IsLinear(chosen) && chosen != parallelClass;
    const auto distance = [=](const PlaneOption& option) {
        return std::tuple(isOfScreen(option), isAlongPlane ? 0 : GetError(option), -GetFacing(option));
    };
    const Vector3 normal = Row(std::ranges::min(options, {}, distance).axes, 2);
    std::erase_if(
        options, [&](const PlaneOption& option) { return Length(Cross(normal, Row(option.axes, 2))) > tolerance; });
}

}
