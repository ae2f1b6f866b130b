// The handles with which the user scales and turns an instance that he edits.

#include "annotation/custom_symbol/AnnotUI_UICompBaseCustomSymbol.h"
#include "host/annotation/core/annotation_preferences.h"
#include "host/annotation/core/seen_places.h"
#include "host/annotation/core/visual_effect.h"
#include "host/dialog/framework.h"
#include "host/display/view_dependency.h"
#include "host/display/views.h"
#include "host/geometry/coordinate_systems.h"
#include "host/pmi/design_in_context.h"

namespace Quor::AnnotUI {

using namespace Math;

namespace {

using Box = std::pair<Point2, Point2>;  // Coordinates in the plane of a matrix

// Rows 0 and 1 of the matrix are the axes of the plane. The result has no share along the normal,
// so it lies in the parallel plane through the model's zero point.
Point3 PlaneToModel(const Matrix3& plane, const Point2& point)
{
    return ToPoint(Row(plane, 0) * point.x + Row(plane, 1) * point.y);
}

// Undoes PlaneToModel, but drops the distance along the normal: a point 3 along row 0, 4 along row
// 1 and 7 along the normal becomes (3, 4).
Point2 ModelToPlane(const Matrix3& plane, const Point3& point)
{
    return { Dot(ToVector(point), Row(plane, 0)), Dot(ToVector(point), Row(plane, 1)) };
}

// A box counts as empty only when all four coordinates have exactly this magnitude, so it has to
// be tested before a transformation alters them. A box of zero size passes here;
// ComputeHandlesData stops it by its diagonal.
bool IsEmpty(const Box& box)
{
    constexpr double nowhere = 1e10;
    return std::ranges::all_of(std::array { box.first.x, box.first.y, box.second.x, box.second.y },
        [](double coordinate) { return std::abs(coordinate) == nowhere; });
}

// Callers take a null result to mean that the symbol has no visual effect in the work view.
std::shared_ptr<const Annot::IRender> GetSymbolRender(Tag symbol)
{
    const Tag workView = DSS_VIEW_ask_work_view();
    ERROR_check(workView != NULL_TAG, "workView != NULL_TAG");
    // Stays NULL_TAG unless the part is designed in the context of an assembly.
    Tag inAssembly = NULL_TAG;
    if (PMI::IPMIDesignInContextManager::IsDesignInContext())
        PMI::IPMIDesignInContextManager::MapObjectToAssembly(symbol, inAssembly);
    return Annot::IRenderAPI::GetGenericRender(workView, inAssembly, symbol);
}

// The plane changes with the box; where the effect fails, the box stays.
void ProjectBoxThroughVisualEffect(const Annot::IRender& render, Matrix3& plane, Box& box)
{
    constexpr const char* failure = "Never condition true: %s";
    // The corners leave the plane by its old axes and come back by the new ones. Changing the
    // plane before this line would place them wrongly.
    std::vector<Point3> corners { PlaneToModel(plane, box.first), PlaneToModel(plane, box.second) };
    if (!render.ApplyVisualEffect(corners))
        ERROR_assertion_failed(STR_format(failure, "!renderObj->ApplyVisualEffect(pointsAbs)"));
    else if (!render.ApplyVisualEffect(plane))
        ERROR_assertion_failed(STR_format(failure, "!renderObj->ApplyVisualEffect(orientation)"));
    else
        box = { ModelToPlane(plane, corners[0]), ModelToPlane(plane, corners[1]) };
}

}

// The instance as the work view shows it, also in the assembly around the work part.
struct UICompBaseCustomSymbol::HandlesData {
    Point3 origin;
    Matrix3 plane;
    // Measured along the rows of plane, so the two must change together.
    Box box {};
    Vector3 xAxis {}, yAxis {};

    // A box of 30 by 40 gives 50. It serves as radius of the angular handle and as divisor for the
    // scale factor.
    double GetDiagonal() const { return std::hypot(box.first.x - box.second.x, box.first.y - box.second.y); }
    Vector3 GetNormal() const { return Cross(xAxis, yAxis); }

    // Of corners that are equally far it is the one along the axes, also when rounding makes another one farther.
    Vector3 GetDirectionToFarthestCorner() const
    {
        const Point2 from = ModelToPlane(plane, origin);
        // With the box from 0 to 10 and the origin at 2, 2 lies before and 8 behind, which gives
        // 1; an origin at 9 gives -1. At 5 both sides are equal and the tolerance keeps the answer
        // at 1, so the handle doesn't flip.
        const auto side = [](double before, double behind) {
            return before <= behind + EQ_ask_length_tolerance() ? 1 : -1;
        };
        return xAxis * side(from.x - box.first.x, box.second.x - from.x)
            + yAxis * side(from.y - box.first.y, box.second.y - from.y);
    }
};

// Gives nothing without a symbol, with an empty box or with a diagonal near zero; the callers then
// leave their handles as they are. The builder must exist, as it isn't tested here.
std::optional<UICompBaseCustomSymbol::HandlesData> UICompBaseCustomSymbol::ComputeHandlesData()
{
    const Annot::BaseUserSymbol* symbol = GetSymbolBuilder()->GetSymbol();
    if (!symbol)
        return std::nullopt;
    const Matrix3 plane = symbol->GetOrientation();
    const Box box = symbol->AskBox(plane);
    if (IsEmpty(box))
        return std::nullopt;
    HandlesData data { Annot::ToWorkView(*symbol, symbol->GetOrigin()), Annot::AxesInWorkView(*symbol) };
    // Takes a corner from the symbol's own plane to the model, on to the work view, and into the
    // coordinates of data.plane, which must therefore be set already.
    const auto show = [&](const Point2& corner) {
        return ModelToPlane(data.plane, Annot::ToWorkView(*symbol, PlaneToModel(plane, corner)));
    };
    data.xAxis = Row(data.plane, 0);
    data.yAxis = Row(data.plane, 1);
    data.box = { show(box.first), show(box.second) };

    const auto render = GetSymbolRender(symbol->GetTag());
    if (render) {
        render->ApplyVisualEffect(data.origin);
        render->ApplyVisualEffect(data.xAxis);
        render->ApplyVisualEffect(data.yAxis);
        ProjectBoxThroughVisualEffect(*render, data.plane, data.box);
    }
    // Tested after the visual effect, because that can change the size. Callers may divide by the
    // diagonal without a test of their own.
    if (data.GetDiagonal() < Math::roundingError)
        return std::nullopt;
    return data;
}

bool UICompBaseCustomSymbol::SymbolHasRender() const
{
    const Tag symbol = GetSymbolBuilder() ? GetSymbolBuilder()->GetSymbolTag() : NULL_TAG;
    return symbol && GetSymbolRender(symbol);
}

void UICompBaseCustomSymbol::CreateAngularHandle()
{
    if (const std::optional<HandlesData> data = m_origin->okay() ? ComputeHandlesData() : std::nullopt)
        m_angle->CreateHandle(data->GetDiagonal(), data->origin, data->GetNormal(), data->xAxis);
}

void UICompBaseCustomSymbol::CreateScalingHandle()
{
    if (const std::optional<HandlesData> data = ComputeHandlesData()) {
        m_scale->CreateHandle(data->origin, data->GetDirectionToFarthestCorner());
        // Scale per unit of length: a scale of 2 on a diagonal of 50 gives 0.04, and 0.04 times 50
        // gives 2 again.
        m_scale->SetScaleFactor(m_scale->ask_value() / data->GetDiagonal());
    }
}

// The first case that fits wins, so a changed origin goes before a changed scale. The caller must
// read hadRender before the style takes effect; only a render that has appeared or gone makes the
// style matter here.
void UICompBaseCustomSymbol::FollowWithHandles(bool hadRender)
{
    if (m_origin->HasChanged() && m_origin->GetUpdateReason() == UICompOrigin::ANNOTATION_VIEW_CHANGED) {
        CreateAngularHandle();
        CreateScalingHandle();
    } else if (m_origin->HasChanged()) {
        UpdateHandles();
    } else if (m_scale->HasChanged()) {
        UpdateLengthOfAngularHandle();
    } else if (m_style->HasChanged() && SymbolHasRender() != hadRender) {
        UpdateAngularHandleDisplay();
        UpdateScalingHandleDisplay();
    }
}

// Moves the handles only; their directions, the radius and the scale factor stay.
void UICompBaseCustomSymbol::UpdateHandles()
{
    if (const std::optional<HandlesData> data = ComputeHandlesData()) {
        m_angle->SetHandleCenter(data->origin);
        m_scale->SetHandleLocation(data->origin);
    }
}

// The scale factor can stay while the box grows with the scale: 2 over 50 and 4 over 100 are both
// 0.04.
void UICompBaseCustomSymbol::UpdateLengthOfAngularHandle()
{
    if (const std::optional<HandlesData> data = ComputeHandlesData())
        m_angle->SetHandleRadius(data->GetDiagonal());
}

bool UICompBaseCustomSymbol::UpdateAngularHandleDisplay()
{
    const std::optional<HandlesData> data = ComputeHandlesData();
    if (!data)
        return false;
    m_angle->SetHandleRadius(data->GetDiagonal());
    m_angle->SetHandleCenter(data->origin);
    m_angle->SetHandleAxis(data->GetNormal());
    m_angle->SetHandleZeroDirection(data->xAxis);
    return true;
}

bool UICompBaseCustomSymbol::UpdateScalingHandleDisplay()
{
    const std::optional<HandlesData> data = ComputeHandlesData();
    if (!data)
        return false;
    m_scale->SetHandleLocation(data->origin);
    m_scale->SetHandleDirection(data->GetDirectionToFarthestCorner());
    m_scale->SetScaleFactor(m_scale->ask_value() / data->GetDiagonal());
    return true;
}

bool UICompBaseCustomSymbol::ViewTransformationCb(void* dialog)
{
    // The class has two bases, so the pointer handed over as void* must have been one to
    // UICompBaseCustomSymbol, not to IValidator.
    auto* symbolDialog = static_cast<UICompBaseCustomSymbol*>(dialog);
    // Also keeps ComputeHandlesData from running without a builder.
    if (!symbolDialog->SymbolHasRender())
        return false;
    const bool hasAngleMoved = symbolDialog->UpdateAngularHandleDisplay();
    // The call stands to the left of the operator so that it runs in any case. The other way
    // round, a moved angular handle would leave the scaling handle behind.
    return symbolDialog->UpdateScalingHandleDisplay() || hasAngleMoved;
}

}
