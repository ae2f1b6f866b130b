// Wherever a user looks at the model, a dimension shows its true value, and he can read it.

#include "host/automation/description.h"
#include "host/math/displacement.h"
#include "host/part/model_update.h"
#include "host/part/occurrences.h"
#include "host/part/part_context.h"
#include "host/pmi/design_in_context.h"
#include "tests/dimension/dimension_test.h"

namespace Quor::Tests {

namespace {

using namespace Annot;
using Math::Point3;
using Math::Vector3;

enum Piece { base, side, chamfer, right, rising, bore, skin, hole, corner };

struct Kind {
    const char* dialog;
    std::vector<Click> clicks;
    std::vector<const char*> texts;  // Of what it makes
    int method = MethodInferred;
};

constexpr const char *first = firstObject, *second = secondObject;

const Kind kinds[] {
    { "Linear", { { first, base, { 30, 0, 0 } } }, { "60" } },
    { "Linear", { { first, base, { 30, 0, 0 } }, { second, hole, { 40, 60, 0 }, true } }, { "60" } },
    { "Linear", { { first, bore, { 200, 0, 30 }, true }, { second, hole, { 40, 60, 0 }, true } }, { "170.88" } },
    { "Linear", { { first, rising, { 100, 0, 20 } } }, { "50" }, MethodParallel },
    { "Angular", { { first, base, { 50, 0, 0 } }, { second, side, { 0, 30, 0 } } }, { "90<$s>" } },
    { "Radial", { { first, bore, { 220, 0, 30 } } }, { "<O>40" } },
    { "CurveLength", { { first, bore, { 220, 0, 30 } } }, { "125.664" } },
    { "Chamfer", { { first, chamfer, { 62.5, 2.5, 0 } } }, { "5 X 45<$s>" } },
    { "Thickness", { { first, bore, { 220, 0, 30 } }, { second, skin, { 226, 0, 30 } } }, { "6" } },
    { "Ordinate", { { "m_ordinateOrigin", corner, { 10, 20, 0 } }, { "m_secondAssociativities", hole, { 40, 60, 0 } } },
        { "0", "40" } },
};

struct Look {
    const char* name;
    Vector3 from;
    bool isTurnedComponent = false;
};

class FromEveryView : public DimensionTest, public ::testing::WithParamInterface<Look> {
protected:
    FromEveryView()
    {
        using namespace Headless;
        constexpr double turn = 2 * std::numbers::pi;
        const Tag owner = GetParam().isTurnedComponent ? CreatePart("bracket") : part;
        geometry = { CreateLine({}, { 60, 0, 0 }, owner), CreateLine({}, { 0, 40, 0 }, owner),
            CreateLine({ 60, 0, 0 }, { 65, 5, 0 }, owner), CreateLine({ 65, 5, 0 }, { 65, 40, 0 }, owner),
            CreateLine({ 85, 0, 0 }, { 115, 0, 40 }, owner), CreateArc({ 200, 0, 30 }, 20, 0, turn, {}, owner),
            CreateArc({ 200, 0, 30 }, 26, 0, turn, {}, owner), CreateArc({ 40, 60, 0 }, 4, 0, turn, {}, owner),
            CreatePoint({ 10, 20, 0 }, owner) };
        if (GetParam().isTurnedComponent) {
            PART_set_displayed_part(part);
            component = AddComponent(part, owner, { { 0, 0, 1, 50, 1, 0, 0, 80, 0, 1, 0, -20, 0, 0, 0, 1 } });
            CONTEXT_set_work_occ(component);
            PMI::IPMIDesignInContextManager::SetDesignInContext(true);
        }
    }

    Tag LookFrom(const Vector3& from)
    {
        const Tag view = Headless::CreateView("Look", Math::UprightOrientation(from), part);
        UI_VIEW_change_to_work_view(view);
        return view;
    }

    Point3 InModel(const Point3& point) const { return Transform(OCC_ask_transform_of_occ(component), point); }

    static std::string DialogOf(const Kind& kind) { return std::string("PMIUI::UIComp") + kind.dialog + "Dimension"; }

    std::vector<ANNOT_annotation*> Make(const Kind& kind)
    {
        Open(DialogOf(kind));
        if (kind.method)
            user.Choose(measurementMethod, kind.method);
        for (const Click& click : kind.clicks) {
            const Tag own = geometry[click.piece];
            const Tag shown = component ? OCC_ask_occ_of_proto_in_part_occ(own, component) : own;
            user.Pick(click.selection, { .object = shown, .point = InModel(click.point) },
                click.snaps ? KZUI_snap_pick : KZUI_pick);
        }
        user.Pick(location, { .point = InModel({ 70, 50, 0 }) });
        user.Cancel();
        EXPECT_EQ(TakeMessages(), Texts());
        return Headless::AskAnnotations();
    }

    // Neither mirrored nor upside down for somebody who doesn't see it edge-on.
    void ExpectReadable(const ANNOT_annotation& annotation, Tag view) const
    {
        const Math::Matrix3 axes = Math::Displacement(OCC_ask_transform_of_occ(component))(annotation.GetOrientation());
        const Math::Matrix3 seen = OM::TagToTypedPointer<VIEW_base>(view)->matrix;
        const double facing = Dot(Row(axes, 2), Row(seen, 2));
        EXPECT_GE(facing, -1e-9);
        if (facing > 1e-9)
            EXPECT_GE(Dot(Row(axes, 0), Row(seen, 0)) + Dot(Row(axes, 1), Row(seen, 1)), -1e-9);
    }

    std::array<Tag, corner + 1> geometry {};
    Tag component = NULL_TAG;
};

TEST_P(FromEveryView, ShowsItsTrueValueAndStaysAsItIsInOthers)
{
    for (int row = 0; const Kind& kind : kinds) {
        SCOPED_TRACE(STR_format("%s, row %d", kind.dialog, row++));
        const Tag view = LookFrom(GetParam().from);
        const std::vector<ANNOT_annotation*> made = Make(kind);
        ASSERT_EQ(TextsInPart(), Texts(kind.texts.begin(), kind.texts.end()));

        for (ANNOT_annotation* annotation : made) {
            ExpectReadable(*annotation, view);
            if (ClassTypeUtils::GetClassType(annotation->GetTag()) == ordinateOriginClass)
                continue;
            const std::string before = Headless::Description::Of(*annotation);
            for (const Vector3& other :
                { Vector3 { 0, 0, 1 }, { 0, 0, -1 }, { 0, -1, 0 }, { 1, 0, 0 }, { 1, 2, -3 } }) {
                LookFrom(other);
                Open(DialogOf(kind), annotation);
                user.Okay();
                EXPECT_EQ(Headless::Description::Of(*annotation), before) << other.x << other.y << other.z;
            }
        }
        for (const ANNOT_annotation* annotation : Headless::AskAnnotations())
            UPDATE_delete_objects_immediately({ annotation->GetTag() });
    }
}

INSTANTIATE_TEST_SUITE_P(, FromEveryView,
    ::testing::Values(Look { "above", { 0, 0, 1 } }, Look { "below", { 0, 0, -1 } }, Look { "aslant", { 1, -1, 1 } },
        Look { "aslantFromBehind", { -1, 2, 1 } }, Look { "aslantFromBelow", { 1, -2, -3 } },
        Look { "aComponent", { 1, 0, 0 }, true }, Look { "aComponentAslant", { 1, -2, 3 }, true }),
    [](const auto& info) { return info.param.name; });

}

}
