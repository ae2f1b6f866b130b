/*
 * Checks the handles that scale and turn a custom symbol while it is edited. A tag of known size
 * is placed with its anchor on a fixed origin, the dialog is opened on it, and the handles are
 * compared with the symbol's diagonal. Drags must change the curves and move the handles too, and
 * the handles must stay with the symbol under an assembly's transform or a visual effect.
 */
#include "host/annotation/core/visual_effect.h"
#include "host/controls/dimension_fields.h"
#include "host/display/highlighting.h"
#include "host/part/occurrences.h"
#include "host/part/part_context.h"
#include "host/pmi/design_in_context.h"
#include "tests/custom_symbol/custom_symbol_test.h"

namespace Quor::Tests {

using namespace Math;

namespace {

class CustomSymbolHandles : public CustomSymbolTest {
protected:
    // Of a symbol of 8 by 6, whose diagonal is 10.
    BaseUserSymbol* Edit(int anchor)
    {
        SymbolLibrary::Set(
            { .path = "/tag.prt", .name = "Tag", .curves = Tooling::DrawRectangle(8, 6), .anchor = anchor });
        BaseUserSymbol* symbol = Make("/tag.prt", origin);
        user.Open(drafting, symbol);
        return symbol;
    }

    UIFW_handle* Handle(const char* field) const { return user.Control<UICOMP_dragged_value>(field).ask_handle(); }

    const Point3 origin { 200, 300, 0 };
};

// Moves points by 50 along x and leaves vectors and matrices alone, so a handle that follows the
// effect is off by exactly that much.
struct Shift : Annot::IRender {
    bool ApplyVisualEffect(Point3& point) const override
    {
        point.x += 50;
        return true;
    }
    bool ApplyVisualEffect(Vector3&) const override { return true; }
    bool ApplyVisualEffect(Matrix3&) const override { return true; }
    bool ApplyVisualEffect(std::vector<Point3>& points) const override
    {
        return std::ranges::all_of(points, [this](Point3& point) { return ApplyVisualEffect(point); });
    }
};

TEST_F(CustomSymbolHandles, ReachAsFarAsTheDiagonalTowardsTheFarthestCorner)
{
    // From the anchor into the rectangle, right and down from the top left for example. Both
    // components become 10 / sqrt(2), about 7.07, so the scale handle is 10 away at 45 degrees and
    // not on the corner itself, at (8, -6).
    const std::pair<int, Vector3> directions[] { { Annot::anchorTopLeft, { 1, -1, 0 } },
        { Annot::anchorMiddleCenter, { 1, 1, 0 } }, { Annot::anchorBottomRight, { -1, 1, 0 } } };
    for (const auto& [anchor, direction] : directions) {
        Edit(anchor);
        ExpectNear(Handle("m_scale")->ask_origin(), origin + direction * (10 / std::sqrt(2.0)));
        ExpectNear(Handle("m_angle")->ask_origin(), origin + Vector3 { 10, 0, 0 });
        user.Cancel();
    }
}

// Whichever way rounding goes, when all corners are equally far.
TEST_F(CustomSymbolHandles, StandAtTheSameCornerOfATurnedSymbol)
{
    const BaseUserSymbol* symbol = Edit(Annot::anchorMiddleCenter);
    for (const double angle : { 10, 33, 47, 71, 120, 200, 305 }) {
        user.Enter("m_angle", std::to_string(angle));
        user.Okay();
        user.Open(drafting, OM::TagToTypedPointer<OM::MethodicObject>(symbol->GetTag()));
        // Equal, positive components mean up and to the right at 45 degrees, whatever the angle.
        const Vector3 way = Handle("m_scale")->ask_origin() - origin;
        EXPECT_NEAR(way.x, way.y, 1e-9) << angle;
        EXPECT_GT(way.x, 0) << angle;
    }
}

TEST_F(CustomSymbolHandles, ChangeTheSymbolAndFollowIt)
{
    const BaseUserSymbol* symbol = Edit(Annot::anchorBottomLeft);
    user.DragTo(Handle("m_scale"), 2);
    // At scale 2 the lower edge of 8 becomes 16 and the diagonal 20, where the angle handle then
    // stands.
    ExpectNear(FirstCurve(*symbol).end, origin + Vector3 { 16, 0, 0 });
    ExpectNear(Handle("m_angle")->ask_origin(), origin + Vector3 { 20, 0, 0 });

    user.DragTo(Handle("m_angle"), 90);
    Place({ 400, 100, 0 });
    // Turned by 90 degrees, the lower edge runs up from the new place and ends at 100 + 16 = 116,
    // with the handle at 100 + 20 = 120.
    ExpectNear(FirstCurve(*symbol).end, { 400, 116, 0 });
    ExpectNear(Handle("m_angle")->ask_origin(), { 400, 120, 0 });
}

TEST_F(CustomSymbolHandles, StandAtTheSymbolThatTheAssemblyAroundItsPartShows)
{
    SymbolLibrary::Set({ .path = "/tag.prt",
        .name = "Tag",
        .curves = Tooling::DrawRectangle(8, 6),
        .anchor = Annot::anchorBottomLeft });
    BaseUserSymbol* symbol = Make("/tag.prt", origin, pmi);
    const Tag assembly = Headless::CreatePart("assembly", PART_inches);
    // Turns the part by 90 degrees and shifts it by 40 and 20, so a handle left in the part's own
    // coordinates would stand elsewhere.
    const Tag component =
        Headless::AddComponent(assembly, part, { { 0, -1, 0, 40, 1, 0, 0, 20, 0, 0, 1, 0, 0, 0, 0, 1 } });
    PART_set_displayed_part(assembly);
    Headless::CreateView();
    CONTEXT_set_work_occ(component);
    PMI::IPMIDesignInContextManager::SetDesignInContext(true);

    user.Open(pmi, symbol);
    ExpectNear(
        Handle("m_angle")->ask_origin(), Transform(OCC_ask_transform_of_occ(component), origin + Vector3 { 10, 0, 0 }));
    user.DragTo(Handle("m_scale"), 2);
    // Curves stay in the coordinates of the part, so no transform applies here.
    ExpectNear(FirstCurve(*symbol).end, origin + Vector3 { 16, 0, 0 });
}

TEST_F(CustomSymbolHandles, FollowAViewChangeUnderAVisualEffect)
{
    const BaseUserSymbol* symbol = Edit(Annot::anchorBottomLeft);
    Headless::ChangeView(DSS_VIEW_ask_work_view(), {}, 2);
    ExpectNear(Handle("m_angle")->ask_origin(), origin + Vector3 { 10, 0, 0 });
    Annot::IRenderAPI::SetRender(DSS_VIEW_ask_work_view(), symbol->GetTag(), std::make_shared<Shift>());
    Headless::ChangeView(DSS_VIEW_ask_work_view(), {}, 3);
    // The 10 of the diagonal and the 50 of the effect.
    ExpectNear(Handle("m_angle")->ask_origin(), origin + Vector3 { 60, 0, 0 });
}

}

}
