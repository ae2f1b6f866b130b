// A dimension lies where its user looks. Along an axis of the part he reads it as on a drawing; from anywhere else, it
// shows its true value.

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
    const char* textFromAbove = nullptr;  // Another one for who looks along an axis
};

constexpr const char *first = firstObject, *second = secondObject;

const Kind kinds[] {
    { "Linear", { { first, base, { 30, 0, 0 } } }, { "60" } },
    { "Linear", { { first, base, { 30, 0, 0 } }, { second, hole, { 40, 60, 0 }, true } }, { "60" } },
    { "Linear", { { first, bore, { 200, 0, 30 }, true }, { second, hole, { 40, 60, 0 }, true } }, { "170.88" } },
    { "Linear", { { first, rising, { 100, 0, 20 } } }, { "50" }, MethodParallel, "30" },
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
        const bool isSeenAlongAxis = Length(GetParam().from) == 1;
        const Texts expected = isSeenAlongAxis && kind.textFromAbove ? Texts { kind.textFromAbove }
                                                                     : Texts(kind.texts.begin(), kind.texts.end());
        ASSERT_EQ(TextsInPart(), expected);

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

// An edge, a corner, or the centre of a hole from above; a hole with an end, by its face.
struct Measured {
    Point3 start;
    std::optional<Point3> end {};
    bool isHole = false;
};

constexpr Vector3 above { 0, 0, 1 }, front { 0, -1, 0 }, aslant { 1, -1, 1 }, low { 3, -5, 2 }, ontoSlope { -3, 0, 4 };

class InOneView : public DimensionTest {
protected:
    void LookFrom(const Vector3& from)
    {
        UI_VIEW_change_to_work_view(Headless::CreateView("Look", Math::UprightOrientation(from), part));
    }

    // An edge at a fraction of its length.
    void Pick(const char* selection, const Measured& measured, double fraction = 0.5)
    {
        const auto& [start, end, isHole] = measured;
        if (end && isHole) {
            user.Pick(selection, Headless::FacesOf(Headless::CreateCylinder(start, *end - start, 3))[0]);
            return;
        }
        if (end) {
            const Tag edge = Headless::CreateLine(start, *end);
            user.Pick(selection, { .object = edge, .point = start + (*end - start) * fraction });
            return;
        }
        if (isHole)
            Headless::CreateArc(start, 3);
        else
            Headless::CreatePoint(start);
        user.Pick(selection, { .point = start }, KZUI_snap_pick);
    }

    double FaceUser() const
    {
        Math::Matrix3 view;
        VIEW_ask_matrix(DSS_VIEW_ask_work_view(), view);
        return Dot(Row(Live()->GetOrientation(), 2), Row(view, 2));
    }

    static constexpr const char *linear = "PMIUI::UICompLinearDimension", *rapid = "PMIUI::UICompRapidDimension";
};

TEST_F(InOneView, ReadsWhatTheUserSeesOrTheTrueValue)
{
    const struct {
        Vector3 look;
        Measured from;
        std::optional<Measured> to;
        const char* text;
        int method = MethodInferred;
    } rows[] {
        { above, { { 0, 0, 20 } }, Measured { { 90, 0, 8 } }, "90" },
        { above, { {}, Point3 { 30, 0, 40 } }, {}, "30" },
        { above, { {}, Point3 { 30, 0, 40 } }, {}, "30", MethodParallel },
        { above, { {}, Point3 { 60, 0, 20 } }, Measured { { 0, 70, 10 } }, "70" },
        { above, { {}, Point3 { 0, 0, 40 } }, {}, "40" },
        { front, { { 20, 20, 40 }, {}, true }, Measured { { 100, 60, 40 }, {}, true }, "80" },
        { aslant, { {}, Point3 { 60, 0, 20 } }, Measured { { 0, 70, 10 } }, "70" },
        { aslant, { {}, Point3 { 60, 0, 0 } }, {}, "60" },
        { aslant, { {}, Point3 { 30, 0, 40 } }, {}, "50" },
        { aslant, { { 100, 0, 40 }, Point3 { 90, 0, 50 } }, {}, "10", MethodHorizontal },
        { aslant, { { 100, 0, 40 }, Point3 { 90, 0, 50 } }, {}, "10", MethodVertical },
        { aslant, { { 0, 0, 20 }, Point3 { 10, 17.3205, 20 } },
            Measured { { 43.30127, -25, 0 }, Point3 { 53.30127, -7.6795, 0 } }, "50" },
        { aslant, { { 0, 10, 20 }, Point3 { 10, 0, 20 } }, Measured { { 60, 50, 0 } }, "70.711" },
        { aslant, { {}, Point3 { 60, 0, 0 } }, Measured { { 0, 40, 0 }, Point3 { 60, 40, 10 } }, "40" },
        { low, { {}, Point3 { 60, 0, 0 } }, Measured { { 20, 10, 40 }, {}, true }, "10" },
        { low, { { 20, 20, 20 }, {}, true }, Measured { { 75, 20, 8 }, {}, true }, "55" },
        { ontoSlope, { {}, Point3 { 40, 0, 30 } }, {}, "50" },
        { ontoSlope, { {}, Point3 { 0, 60, 0 } }, {}, "60" },
    };
    for (int number = 0; const auto& row : rows) {
        SCOPED_TRACE(STR_format("row %d", number++));
        LookFrom(row.look);
        Open(linear);
        if (row.method)
            user.Choose(measurementMethod, row.method);
        Pick(first, row.from);
        if (row.to)
            Pick(second, *row.to);
        EXPECT_EQ(LiveText(), row.text);
        EXPECT_EQ(TakeMessages(), Texts());
        user.Cancel();
    }
}

// Of any two objects, whichever is picked first.
TEST_F(InOneView, MeansFromAslantWhatItMeansFromAbove)
{
    const Measured foot { {}, Point3 { 60, 0, 0 } }, bore { {}, Point3 { 0, 0, 30 }, true },
        otherBore { { 30, 40, 0 }, Point3 { 30, 40, 30 }, true }, shaft { {}, Point3 { 100, 0, 0 }, true };
    const struct {
        Vector3 look;
        Measured one, other;
        const char* text;
    } rows[] {
        { low, bore, otherBore, "50" },
        { { 3, -5, 1 }, bore, otherBore, "40" },
        { low, { { 0, 0, 30 } }, otherBore, "50" },
        { low, foot, { { 20, 15, 0 }, Point3 { 20, 15, 30 }, true }, "15" },
        { low, foot, { { 20, -30, 10 }, Point3 { 20, 30, 10 }, true }, "10" },
        { low, shaft, { { 20, 40, -10 }, Point3 { 20, 40, 30 }, true }, "40" },
        { low, shaft, { { 20, 25, 40 }, {}, true }, "25" },
        { low, shaft, { { 20, 30, 40 } }, "50" },
        { low, foot, { { 50, 0, 8 }, Point3 { 60, 10, 8 } }, "135<$s>" },
        { aslant, { { 60, 0, 20 }, Point3 { 60, 40, 20 } }, { {}, Point3 { 0, 0, 20 } }, "60" },
        { aslant, { { 60, 0, 20 }, Point3 { 60, 40, 20 } }, { {}, Point3 { 0, 1e-3, 20 } }, "60" },
        { aslant, shaft, { { 30, 0, -10 }, Point3 { 30, 0, 10 }, true }, "30" },
        { aslant, foot, { { 0, 40, 0 }, Point3 { 60, 40, 10 } }, "9.462<$s>" },
    };
    for (int number = 0; const auto& [look, one, other, text] : rows) {
        SCOPED_TRACE(STR_format("row %d", number++));
        LookFrom(look);
        for (const auto& [from, to] : { std::pair(one, other), std::pair(other, one) }) {
            Open(rapid);
            Pick(first, from);
            Pick(second, to);
            EXPECT_EQ(LiveText(), text);
            EXPECT_EQ(TakeMessages(), Texts());
            user.Cancel();
        }
    }
}

TEST_F(InOneView, IsTheAngleThatTheUserSeesWhereverHeClicks)
{
    LookFrom(front);
    for (const double onFoot : { 0.1, 0.5, 0.9 })
        for (const double onCorner : { 0.1, 0.5, 0.9 }) {
            Open(rapid);
            Pick(first, { {}, Point3 { 60, 0, 0 } }, onFoot);
            Pick(second, { {}, Point3 { 5, 5, 30 } }, onCorner);
            EXPECT_EQ(LiveText(), "80.538<$s>");
            user.Cancel();
        }
}

TEST_F(InOneView, GoesWithTheCursorToAnotherView)
{
    const Tag other = Headless::CreateView("Front", Math::UprightOrientation(front), part);
    LookFrom(aslant);
    Open(linear);
    Pick(first, { {}, Point3 { 60, 0, 0 } });
    user.MoveCursor({ 30, -10, 0 });
    EXPECT_EQ(Row(Live()->GetOrientation(), 2), above);
    const ANNOT_annotation* dimension = Live();
    user.Pick(location, { .view = other, .point = { 30, 0, 20 } });
    EXPECT_EQ(Row(dimension->GetOrientation(), 2), front);
    user.Cancel();
}

// From above, the last place lies behind the first.
TEST_F(InOneView, HasOnePlaneForASet)
{
    const std::array places { Point3 { 0, 0, 20 }, Point3 { 50, 0, 0 }, Point3 { 120, 0, 30 }, Point3 { 0, 0, 45 } };
    for (const Point3& place : places)
        Headless::CreatePoint(place);
    const std::pair<bool, Texts> sets[] { { false, { "50", "120" } }, { true, { "53.852", "120.416" } } };
    for (const auto& [alternates, texts] : sets) {
        LookFrom(above);
        Open(linear);
        user.Choose("m_dimensionSet/m_method", baselineSet);
        user.Pick(first, { .point = places[0] }, KZUI_snap_pick);
        user.Pick(second, { .point = places[1] }, KZUI_snap_pick);
        if (alternates)
            user.Press("m_origin/m_plane/m_alternatePlane");
        user.Pick(location, { .point = { 25, 10, 10 } });
        LookFrom(aslant);
        if (!alternates)
            EXPECT_FALSE(user.Pick(second, { .point = places[3] }, KZUI_snap_pick));
        user.Pick(second, { .point = places[2] }, KZUI_snap_pick);
        user.Cancel();
        EXPECT_EQ(TextsInPart(), texts);
        for (const ANNOT_annotation* annotation : Headless::AskAnnotations())
            UPDATE_delete_objects_immediately({ annotation->GetTag() });
    }
}

TEST_F(InOneView, StandsUprightInAPlaneThatIsSeenEdgeOn)
{
    LookFrom(-front);
    Open("PMIUI::UICompRadialDimension");
    user.Pick(first, Headless::CreateArc({ 20, 20, 20 }, 5));
    EXPECT_EQ(Finish({ 40, 30, 20 })->GetOrientation(), Math::Matrix3());
}

// Places at different depths, seen along each axis from both sides.
TEST_F(InOneView, ReadsAsOnADrawingAlongEachAxis)
{
    const Measured places[] { { { 0, 0, 20 } }, { { 90, 0, 8 } }, { { 60, 45, 0 } }, { { 20, 20, 20 }, {}, true },
        { { 75, 30, 8 }, {}, true } };
    for (const Vector3& look : { above, front, Vector3 { 1, 0, 0 }, -above, -front, Vector3 { -1, 0, 0 } }) {
        LookFrom(look);
        for (const Measured& from : places)
            for (const Measured& to : places) {
                const Vector3 way = to.start - from.start, seen = way - look * Dot(way, look);
                if (&from >= &to || Length(seen) == 0)
                    continue;
                SCOPED_TRACE(STR_format("(%g, %g, %g) from (%g, %g, %g)", way.x, way.y, way.z, look.x, look.y, look.z));
                Open(linear);
                Pick(first, from);
                Pick(second, to);
                EXPECT_NEAR(Live()->GetValue(), Length(seen), 1e-9);
                user.MoveCursor(from.start + way * 0.5 + Vector3 { 200, 300, 400 });
                EXPECT_NEAR(FaceUser(), 1, 1e-9);
                user.Cancel();
            }
    }
}

}

}
