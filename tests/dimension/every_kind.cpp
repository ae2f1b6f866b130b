// What holds for each kind of dimension, wherever its geometry is seen.

#include "annotation/foreshortening/AnnotUI_UICompForeshorteningSymbol.h"
#include "host/drawing/drawing_maps.h"
#include "host/drawing/sheets.h"
#include "host/geometry/curve_evaluation.h"
#include "host/geometry/features.h"
#include "host/geometry/target_areas.h"
#include "host/part/lengths.h"
#include "host/part/model_update.h"
#include "host/part/occurrences.h"
#include "host/part/part_context.h"
#include "host/pmi/design_in_context.h"
#include "host/system/failing_calls.h"
#include "tests/dimension/dimension_test.h"
#include "tests/support/near.h"

namespace Quor::Tests {

namespace {

using namespace Annot;
using Math::Point3;

enum Piece { base, slant, upper, inner, outer, shaft, hole, ring, nothing };

struct Kind {
    const char* dialog;
    int method;
    std::vector<Click> clicks;
    Point3 cursor;
    ClassType classType;
    const char *text, *textAtTwiceTheSize;
};

constexpr const char *first = firstObject, *second = secondObject;
const Click onBase { first, base, { 30, 0, 0 } }, onInner { first, inner, { 220, 0, 0 } };

// clang-format off
const Kind kinds[] {
    { "Linear",    MethodInferred,      { { first, slant, { 115, 20, 0 } } },                                    { 115, 200, 0 }, horizontalClass,    "30",          "60" },
    { "Linear",    MethodParallel,      { { first, base, {}, true }, { second, upper, { 0, 70, 0 }, true } },    { -40, 20, 0 },  parallelClass,      "70",          "140" },
    { "Linear",    MethodPerpendicular, { onBase, { second, upper, { 0, 70, 0 }, true } },                            { -40, 35, 0 },  perpendicularClass, "70",          "140" },
    { "Linear",    MethodCylinder,      { { first, shaft, { 30, -75, 0 } } },                                    { -40, -90, 0 }, cylinderClass,      "<O>30",       "<O>60" },
    { "Linear",    MethodCallout,       { { first, hole, { 315, -10, 0 } } },                                    { 300, 40, 0 },  cylinderClass,      "<O>30 <#D>20", "<O>60 <#D>40" },
    { "Radial",    MethodRadius,        { onInner },                                                             { 260, 80, 0 },  radiusClass,        "R20",         "R40" },
    { "Radial",    MethodDiameter,      { onInner },                                                             { 260, 80, 0 },  holeClass,          "<O>40",       "<O>80" },
    { "Angular",   MethodInferred,      { onBase, { second, slant, { 115, 20, 0 } } },                           { 40, 110, 0 },  minorAngleClass,    "126.87<$s>",  "126.87<$s>" },
    { "Rapid",     MethodInferred,      { { first, slant, { 115, 20, 0 } } },                                    { 75, 50, 0 },   parallelClass,      "50",          "100" },
    { "Rapid",     MethodInferred,      { onBase, { second, slant, { 115, 20, 0 } } },                           { 150, -30, 0 }, majorAngleClass,    "233.13<$s>",  "233.13<$s>" },
    { "Rapid",     MethodInferred,      { { first, shaft, { 30, -75, 0 } } },                                    { -40, -90, 0 }, cylinderClass,      "<O>30",       "<O>60" },
    { "Chamfer",   MethodInferred,      { { first, slant, { 115, 20, 0 } } },                                    { 115, 120, 0 }, chamferClass,       "30 X 53.13<$s>", "60 X 53.13<$s>" },
    { "Thickness", MethodInferred,      { { first, ring, { 230, 0, 0 } } },                                      { 233, 60, 0 },  thicknessClass,     "26",          "52" },
};
// clang-format on

enum class Scene { scaledView, viewOfAssembly, assembly, assemblyOfInches, partInAssembly };

class EveryKind : public DimensionTest, public ::testing::WithParamInterface<Scene> {
protected:
    void SetUp() override
    {
        constexpr Math::Matrix4 halfTurn { { -1, 0, 0, 500, 0, -1, 0, 300, 0, 0, 1, 0, 0, 0, 0, 1 } };
        constexpr Math::Matrix4 quarterTurn { { 0, -1, 0, 500, 1, 0, 0, 300, 0, 0, 1, 0, 0, 0, 0, 1 } };
        const Scene scene = GetParam();
        const bool isComponent = scene != Scene::scaledView;
        const PART_units units = scene == Scene::assemblyOfInches ? PART_inches : PART_millimetres;
        const Tag owner = isComponent ? Headless::CreatePart("bracket", units) : part;
        toOwner = Headless::UnitFactor(PART_millimetres, units);
        CreateGeometry(owner);
        ScaleGeometry(toOwner);
        PART_set_displayed_part(part);
        if (isComponent)
            component = Headless::AddComponent(part, owner, scene == Scene::partInAssembly ? quarterTurn : halfTurn);
        if (!IsPmi())
            view = Drawing::AddMemberView(sheet, top, 2, { 100, 100, 0 });
        if (scene == Scene::partInAssembly) {
            CONTEXT_set_work_occ(component);
            PMI::IPMIDesignInContextManager::SetDesignInContext(true);
        }
        UI_VIEW_change_to_work_view(IsPmi() ? top : sheet);
    }

    void CreateGeometry(Tag owner)
    {
        using namespace Headless;
        constexpr double turn = 2 * std::numbers::pi;
        geometry = { CreateLine({}, { 100, 0, 0 }, owner), CreateLine({ 100, 0, 0 }, { 130, 40, 0 }, owner),
            CreateLine({ 0, 70, 0 }, { 60, 70, 0 }, owner), CreateArc({ 200, 0, 0 }, 20, 0, turn, {}, owner),
            CreateArc({ 200, 0, 0 }, 46, 0, turn, {}, owner),
            FacesOf(CreateCylinder({ 0, -90, 0 }, { 60, 0, 0 }, 15, owner)).at(0),
            CreateHole({ 300, 0, 0 }, { 0, -20, 0 }, 30, {}, 0, owner) };
        geometry[ring] = CreateTargetArea({ geometry[inner], geometry[outer] });
    }

    static void Scale(Tag object, double factor)
    {
        Reshape(object, [=](Headless::Shape& shape) {
            for (Point3* point : { &shape.start, &shape.end, &shape.centre })
                *point = Math::ToPoint(Math::ToVector(*point) * factor);
            shape.radius *= factor;
            shape.secondRadius *= factor;
        });
    }

    void ScaleGeometry(double factor) const
    {
        for (const Tag object : geometry)
            Scale(object, factor);
    }

    static bool IsPmi() { return GetParam() >= Scene::assembly; }
    static std::string NameOf(const std::string& kind, bool isPmi = IsPmi())
    {
        return (isPmi ? "PMIUI::UIComp" : "AnnotUI::UIComp") + kind + "Dimension";
    }

    // A rapid dimension is edited in the dialog of its kind.
    static std::string EditorOf(const Kind& kind, bool isPmi = IsPmi())
    {
        const bool isAngle = kind.classType == majorAngleClass;
        return NameOf(kind.dialog != std::string("Rapid") ? kind.dialog : isAngle ? "Angular" : "Linear", isPmi);
    }

    Point3 InModel(const Point3& point) const
    {
        return Transform(OCC_ask_transform_of_occ(component), point * toOwner);
    }
    Point3 OnScreen(const Point3& point) const
    {
        return view ? MAP_model_point_to_drawing_view(view, InModel(point)) : InModel(point);
    }

    Outcome Do(const Click& click)
    {
        const Tag own = click.piece == nothing || click.snaps ? NULL_TAG : geometry[click.piece];
        const Tag shown = component ? OCC_ask_occ_of_proto_in_part_occ(own, component) : own;
        return user.Pick(click.selection, { .object = shown, .view = view, .point = InModel(click.point) },
            click.snaps ? KZUI_snap_pick : KZUI_pick);
    }

    // Up to the placement.
    void Start(const Kind& kind)
    {
        Open(NameOf(kind.dialog));
        if (user.Find("m_measurement"))
            user.Choose(measurementMethod, kind.method);
        for (const Click& click : kind.clicks)
            Do(click);
        user.MoveCursor(OnScreen(kind.cursor));
        ASSERT_EQ(LiveText(), kind.text);
    }

    void ForEachKind(const std::function<void(const Kind&)>& check)
    {
        for (int row = 0; const Kind& kind : kinds) {
            SCOPED_TRACE(STR_format("%s, row %d", kind.dialog, row++));
            check(kind);
            user.Cancel();
            EXPECT_EQ(TakeMessages(), Texts());
        }
    }

    std::array<Tag, nothing> geometry {};
    double toOwner = 1;  // From the lengths in these tests to those of its part
    Tag component = NULL_TAG, view = NULL_TAG;
};

TEST_P(EveryKind, MeasuresInModelUnitsAndFollowsItsGeometry)
{
    ForEachKind([&](const Kind& kind) {
        ASSERT_NO_FATAL_FAILURE(Start(kind));
        Headless::FailNextCall("GlueBuilder", "EditObjectProtected", inputIsMissing);
        user.Pick(location, { .point = OnScreen(kind.cursor) });
        EXPECT_EQ(TakeMessages().size(), 1u);
        ASSERT_EQ(LiveText(), kind.text) << "after a placement that has failed";

        MeasurementDimension* dimension = Finish(OnScreen(kind.cursor));
        ASSERT_TRUE(dimension);
        const bool isTurnedUp = kind.classType == horizontalClass && GetParam() == Scene::partInAssembly;
        EXPECT_EQ(dimension->GetClassType(), isTurnedUp ? verticalClass : kind.classType);
        ScaleGeometry(2);
        EXPECT_FALSE(user.Open(("Quor::" + EditorOf(kind, !IsPmi())).c_str(), dimension));
        TakeMessages();
        Open(EditorOf(kind), dimension);
        user.Okay();
        EXPECT_EQ(dimension->GetValueText().utf8_str(), std::string(kind.textAtTwiceTheSize));
        ScaleGeometry(0.5);
        EXPECT_FALSE(dimension->IsRetained());
        UPDATE_delete_objects_immediately({ dimension->GetTag() });
    });
}

TEST_P(EveryKind, TakesDirectionsFromItsGeometry)
{
    Open(NameOf("Linear"));
    user.Choose(measurementMethod, MethodParallel);
    Do(onBase);
    user.Switch("m_measurement/m_specifyDirection", true);
    Do({ "m_measurement/m_direction", slant, { 115, 20, 0 } });
    Finish(OnScreen({ 0, 80, 0 }));

    Open(NameOf("Angular"));
    user.Choose("m_specifyVectors", "Vectors and Objects");
    for (const Click& click : { onBase, { second, base, {}, true }, { "m_secondVector", base, { 100, 0, 0 }, true },
             { "m_secondVector", slant, { 130, 40, 0 }, true } })
        Do(click);
    Finish(OnScreen({ 80, 20, 0 }));
    EXPECT_EQ(TextsInPart(), (Texts { "60", "53.13<$s>" }));

    Reshape(geometry[slant], [=, this](Headless::Shape& line) { line.end = Point3 { 140, 30, 0 } * toOwner; });
    EXPECT_EQ(TextsInPart(), (Texts { "80", "36.87<$s>" }));
}

TEST_P(EveryKind, FoldsARadiusWhereTheUserHasClicked)
{
    Open(NameOf("Radial"));
    user.Choose(measurementMethod, MethodRadius);
    user.Switch("m_isFoldedRadius", true);
    for (const Click& click : { onInner, { "m_offsetCenterPoint", slant, { 130, 40, 0 }, true },
             { "m_foldLocation", nothing, { 160, 90, 0 } } })
        Do(click);
    const MeasurementDimension* radius = Finish(OnScreen({ 150, 0, 0 }));
    const auto inPlane = [&](const Point3& point) {
        return GetParam() == Scene::partInAssembly ? point : OnScreen(point);
    };
    const std::vector<ComponentData::Line> lines = ComponentData::GetLineComponents(radius->GetTag());
    ASSERT_EQ(lines.size(), 3u);
    ExpectNear(lines[0].start, inPlane({ 130, 40, 0 }));
    ExpectNear(lines[2].start, inPlane({ 160, 0, 0 }));
    ExpectNear(radius->GetSymbolLines().at(0).FindDefaultPlace(), inPlane({ 170, 0, 0 }), 2);
}

TEST_P(EveryKind, GoesOnAsASetThatFollowsItsGeometry)
{
    Open(NameOf("Linear"));
    user.Choose("m_dimensionSet/m_method", baselineSet);
    Do({ first, base, {}, true });
    Do({ second, base, { 100, 0, 0 }, true });
    user.Pick(location, { .point = OnScreen({ 50, -30, 0 }) });
    Do({ second, slant, { 130, 40, 0 }, true });
    Do({ second, inner, { 200, 0, 0 }, true });
    user.Cancel();
    ScaleGeometry(2);
    EXPECT_EQ(TextsInPart(), (Texts { "200", "260", "400" }));
    EXPECT_EQ(TakeMessages(), Texts());
}

INSTANTIATE_TEST_SUITE_P(, EveryKind,
    ::testing::Values(
        Scene::scaledView, Scene::viewOfAssembly, Scene::assembly, Scene::assemblyOfInches, Scene::partInAssembly));

class EveryKindOnDrawings : public EveryKind {};

TEST_P(EveryKindOnDrawings, TakesABreakSymbolOnEachOfItsLines)
{
    using AnnotUI::UICompStyle;
    ForEachKind([&](const Kind& kind) {
        ASSERT_NO_FATAL_FAILURE(Start(kind));
        MeasurementDimension* dimension = Finish(OnScreen(kind.cursor));
        const std::vector<SymbolLine> lines = dimension->GetSymbolLines();
        Open(NameOf(kind.dialog), dimension);
        for (const SymbolLine& line : lines) {
            const bool isExtension = line.kind == SymbolLine::ExtensionLine;
            const int side = isExtension && kind.classType == perpendicularClass ? 3 - line.number : line.number;
            ChooseFromMenu(user, "Add Foreshortening Symbol",
                OnLine(isExtension ? UICompStyle::ExtensionLine : UICompStyle::ArrowLine, side));
        }
        user.Okay();

        Open(EditorOf(kind), dimension);
        const auto handles = Dialog().GetForeshorteningSymbol()->GetHandles();
        ASSERT_EQ(handles.size(), lines.size());
        for (std::size_t i = 0; i < lines.size(); i++)
            ExpectNear(handles[i]->GetLocation(), lines[i].FindDefaultPlace(), 1e-6);
        user.Cancel();
        UPDATE_delete_objects_immediately({ dimension->GetTag() });
    });
}

TEST_P(EveryKindOnDrawings, KeepsItsValueWithoutItsGeometryUntilTheUserPicksOther)
{
    ForEachKind([&](const Kind& kind) {
        ASSERT_NO_FATAL_FAILURE(Start(kind));
        MeasurementDimension* dimension = Finish(OnScreen(kind.cursor));
        const Tag owner = PART_ask_part_of_object(geometry[base]);
        const Tag body = OM::TagToTypedPointer<Headless::GeometricEntity>(geometry[shaft])->GetBody()->GetTag();
        UPDATE_delete_objects_immediately(
            { geometry[base], geometry[slant], geometry[upper], body, geometry[hole], geometry[ring] });
        EXPECT_TRUE(dimension->IsRetained());
        EXPECT_EQ(TextsInPart(), Texts { kind.text });

        CreateGeometry(owner);
        Open(EditorOf(kind), dimension);
        for (const Click& click : kind.clicks)
            Do(click);
        user.Okay();
        ScaleGeometry(2);
        EXPECT_EQ(TextsInPart(), Texts { kind.textAtTwiceTheSize });
        ScaleGeometry(0.5);
        TakeMessages();
        UPDATE_delete_objects_immediately({ Headless::AskAnnotations().at(0)->GetTag() });
    });
}

INSTANTIATE_TEST_SUITE_P(, EveryKindOnDrawings, ::testing::Values(Scene::viewOfAssembly));

}

}
