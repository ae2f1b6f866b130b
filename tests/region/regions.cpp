#include "host/geometry/face_areas.h"
#include "host/geometry/features.h"
#include "host/part/model_update.h"
#include "host/part/occurrences.h"
#include "host/part/part_context.h"
#include "host/part/part_state.h"
#include "host/pmi/datum_target.h"
#include "host/pmi/design_in_context.h"
#include "host/pmi/pmi_object.h"
#include "host/system/failure_countdown.h"
#include "pmi/region/PMIUI_UICompRegion.h"
#include "tests/support/symbol_test.h"

namespace Quor::Tests {

namespace {

using namespace Headless;
using Math::Point3;
using enum PMI::RegionBuilder::Type;
using Texts = std::vector<UString>;

constexpr const char* dialog = "PMIUI::UICompRegion";

class Regions : public SymbolTest {
protected:
    bool PickPoint(const std::string& path, const Point3& place) const
    {
        return Pick(path.c_str(), CreatePoint(place));
    }

    // Of the block, or of another box.
    Tag FaceAt(const Point3& centre) const
    {
        for (const GeometricEntity* entity : OM::AskObjectsOfPart<GeometricEntity>(part))
            if (entity->GetShape().kind == ShapeKind::Plane && entity->GetShape().centre == centre)
                return entity->GetTag();
        throw std::runtime_error("No such face");
    }

    std::vector<PMI::Region*> All() const { return OM::AskObjectsOfPart<PMI::Region>(part); }

    // The box around the boundary of the newest region, which may be the preview.
    std::string Reach() const
    {
        Point3 low { 1e9, 1e9, 1e9 }, high { -1e9, -1e9, -1e9 };
        for (const Shape& curve : All().at(All().size() - 1)->GetOutline())
            for (const Point3& p : SampleCurve(curve)) {
                low = { std::min(low.x, p.x), std::min(low.y, p.y), std::min(low.z, p.z) };
                high = { std::max(high.x, p.x), std::max(high.y, p.y), std::max(high.z, p.z) };
            }
        const auto round = [](double value) { return std::round(value * 100) / 100 + 0.0; };
        return STR_format("%g %g %g to %g %g %g", round(low.x), round(low.y), round(low.z), round(high.x),
            round(high.y), round(high.z));
    }

    static std::string Row(int row, const char* step)
    {
        return STR_format("m_arbitraryAreaList/m_rows[%d]/%s", row, step);
    }
    UICOMP_list& List() const { return Find<UICOMP_list>("m_arbitraryAreaList"); }

    Texts AskRowNames() const
    {
        Texts names;
        for (const UICOMP* row : List().ask_comps())
            if (row)
                names.push_back(List().GetItemText(row).at(0));
        return names;
    }

    const Tag top = FaceAt({ 30, 20, 20 });
};

TEST_F(Regions, ARectangleHangsOnItsPointByItsAnchor)
{
    const Tag point = CreatePoint({ 10, 10, 0 });
    ASSERT_TRUE(Open(dialog) && Enter("m_width", "40") && Enter("m_height", "20"));
    EXPECT_FALSE(user.Okay());
    EXPECT_FALSE(Enter("m_width", "0"));
    ASSERT_TRUE(Pick("m_origin", point));
    EXPECT_EQ(Reach(), "-10 0 0 to 30 20 0");
    ASSERT_TRUE(Choose("m_anchor", 0) && user.Okay());
    ASSERT_EQ(All().size(), 1);
    EXPECT_EQ(Reach(), "10 -10 0 to 50 10 0");
    EXPECT_EQ(PMI_ask_type(All()[0]->GetTag()), PMI_TYPE_region);

    Move(point, { 0, 0, 5 });
    UPDATE_do_update_no_message();
    EXPECT_EQ(Reach(), "10 -10 5 to 50 10 5");

    UPDATE_log_entity_to_delete(point);
    UPDATE_do_update_no_message();
    EXPECT_TRUE(All()[0]->IsRetained());
    ASSERT_TRUE(Open(dialog, All()[0]));
    EXPECT_FALSE(Find<UICOMP>("m_types").CanTakeInput());
    ASSERT_TRUE(PickPoint("m_origin", {}) && user.Okay());
    EXPECT_FALSE(All().at(0)->IsRetained());
    EXPECT_EQ(Reach(), "0 -20 0 to 40 0 0");
}

TEST_F(Regions, ARingKeepsItsInnerDiameterSmaller)
{
    ASSERT_TRUE(Open(dialog) && Choose("m_types", circular) && Enter("m_outerDiameter", "4"));
    ASSERT_TRUE(Choose("m_types", annular));
    EXPECT_EQ(Find<UICOMP_value>("m_innerDiameter").ask_value(), 2);
    EXPECT_FALSE(Enter("m_outerDiameter", "2"));
    EXPECT_FALSE(Enter("m_innerDiameter", "4"));
    ASSERT_TRUE(PickPoint("m_origin", {}));
    EXPECT_EQ(All().at(0)->boundary.GetCount(), 2);
    ASSERT_TRUE(Choose("m_types", circular) && Enter("m_outerDiameter", "2"));
    EXPECT_EQ(All().at(0)->boundary.GetCount(), 1);
}

TEST_F(Regions, ThatConformLieOnTheirFacesOrAreRefused)
{
    ASSERT_TRUE(Open(dialog) && PickPoint("m_origin", { 30, 20, 50 }));
    EXPECT_FALSE(Find<UICOMP_toggle>("m_conformToSurface").user_switch(true));
    ASSERT_TRUE(Pick("m_selectFace", top) && Find<UICOMP_toggle>("m_conformToSurface").user_switch(true));
    EXPECT_EQ(Reach(), "20 15 20 to 40 25 20");

    ASSERT_TRUE(Enter("m_width", "100"));
    EXPECT_EQ(TakeMessages(), Texts { "The region cannot be updated." });
    EXPECT_FALSE(user.Okay());
    ASSERT_TRUE(Enter("m_width", "20"));
    TakeMessages();

    ASSERT_TRUE(Pick("m_selectFace", FaceAt({ 60, 20, 10 })));
    EXPECT_EQ(TakeMessages(), Texts { "The faces are not tangent continuous." });
    EXPECT_TRUE(All().empty());
    user.Undo();
    ASSERT_TRUE(user.Okay());

    // The face can carry a second one, but the first one's boundary can't.
    ASSERT_TRUE(Open(dialog));
    EXPECT_TRUE(Pick("m_selectFace", top));
    EXPECT_FALSE(Pick("m_origin", All().at(0)->boundary.GetNth(0)->GetTag()));
}

TEST_F(Regions, ABandRunsAroundOneWallBetweenTwoHeights)
{
    const auto wall = [](double z, double radius) {
        return FacesOf(CreateCylinder({ 0, 0, z }, { 0, 0, 30 }, radius)).at(0);
    };
    ASSERT_TRUE(Open(dialog) && Choose("m_types", cylindrical));
    EXPECT_FALSE(Pick("m_selectCylindricalFace", top));
    ASSERT_TRUE(Find<UICOMP_selection>("m_selectCylindricalFace").user_pick_many({ wall(0, 10), wall(0, 20) }));
    EXPECT_EQ(Find<UICOMP_selection>("m_selectCylindricalFace").flatten().size(), 1);
    EXPECT_FALSE(Pick("m_selectCylindricalFace", wall(30, 11)));
    EXPECT_TRUE(Pick("m_selectCylindricalFace", wall(30, 10)));

    ASSERT_TRUE(PickPoint("m_startPoint", { 10, 0, 5 }) && PickPoint("m_endPoint", { 0, 10, 5 }));
    EXPECT_EQ(TakeMessages(), Texts { "The start and end points coincide on the axis." });
    EXPECT_EQ(Find<UICOMP_point>("m_endPoint").ask_point_tag(), NULL_TAG);
    ASSERT_TRUE(PickPoint("m_endPoint", { 0, 10, 25 }) && user.Okay());
    EXPECT_EQ(Reach(), "-10 -10 5 to 10 10 25");
}

TEST_F(Regions, AnAreaSaysWhatIsWrongWithIt)
{
    CreateBox({ 60, 0, 0 }, { 20, 40, 20 });
    const Tag around = CreateArc({ 30, 20, 50 }, 15), ball = FacesOf(CreateSphere({ 0, 0, -50 }, 7)).at(0);
    const Tag loop = CreateArc({ 30, 20, 50 }, 5), hole = CreateHole({ 200, 0, 0 }, { 0, 0, -10 }, 5);
    OM::TagToTypedPointer<FEAT_feature>(hole)->status = FEAT_feature::failed;
    const struct {
        std::vector<Tag> faces, curves;
        std::optional<Point3> point;
        int code;
        const char* reach;
    } rows[] {
        { { top, FaceAt({ 0, 20, 10 }) }, {}, {}, 3655071, nullptr },
        { { top, FaceAt({ 70, 20, 20 }) }, {}, {}, 0, "0 0 20 to 80 40 20" },
        { FacesOf(hole), {}, {}, 3655078, nullptr },
        { {}, { edge }, {}, 3655073, nullptr },
        { {}, { loop }, {}, 0, "25 15 50 to 35 25 50" },
        { { top }, { loop }, {}, 3655075, nullptr },
        { { top }, { loop }, Point3 { 30, 20, 20 }, 0, "25 15 20 to 35 25 20" },
        { { top }, { loop }, Point3 { 5, 20, 20 }, 0, "0 0 20 to 60 40 20" },
        { { top }, { loop, around }, Point3 { 30, 20, 20 }, 0, "25 15 20 to 35 25 20" },
        { { top }, { loop, around }, Point3 { 40, 20, 20 }, 0, "15 5 20 to 45 35 20" },
        { { ball }, {}, {}, 0, "-7 -7 -50 to 7 7 -50" },
    };
    for (const auto& row : rows) {
        SCOPED_TRACE(&row - rows);
        ASSERT_TRUE(Open(dialog) && Choose("m_types", arbitrary));
        for (const Tag picked : row.faces)
            ASSERT_TRUE(Pick(Row(0, "m_selectFace").c_str(), picked));
        for (const Tag picked : row.curves)
            ASSERT_TRUE(Pick(Row(0, "m_specifyCurves").c_str(), picked));
        ASSERT_TRUE(!row.point || PickPoint(Row(0, "m_specifyPoint"), *row.point));

        int code = 0;
        EXPECT_EQ(
            Find<PMIUI::UICompArbitraryAreaSeed>("m_arbitraryAreaList/m_rows[0]").ContainsValidData(code), !row.code);
        EXPECT_EQ(code, row.code);
        EXPECT_EQ(TakeMessages(), code && code != 3655075 ? Texts { ERROR_decode(code) } : Texts());
        EXPECT_EQ(All().empty() ? "" : Reach(), row.reach ? row.reach : "");
    }

    user.Cancel();
    OM::TagToTypedPointer<FEAT_feature>(hole)->SetUserName("GDT_1");
    ASSERT_TRUE(Open(dialog));
    EXPECT_FALSE(Pick("m_selectFace", FacesOf(hole).at(0)));
}

TEST_F(Regions, TheBorderOfNeighboursLeavesOutWhatTheyShare)
{
    CreateBox({ 60, 10, 0 }, { 20, 10, 20 });
    ASSERT_TRUE(Open(dialog) && Choose("m_types", arbitrary));
    ASSERT_TRUE(Find<UICOMP_selection>(Row(0, "m_selectFace")).user_pick_many({ top, FaceAt({ 70, 15, 20 }) }));
    double length = 0;
    for (const Shape& side : All().at(0)->GetOutline())
        length += Distance(side.start, side.end);
    EXPECT_NEAR(length, 2 * (80 + 40), 1e-9);
}

TEST_F(Regions, TellOnceWhyTheyHaveNoPreview)
{
    ASSERT_TRUE(
        Open(dialog) && Pick("m_selectFace", top) && Find<UICOMP_toggle>("m_conformToSurface").user_switch(true));
    ASSERT_TRUE(PickPoint("m_origin", { 200, 0, 0 }));
    EXPECT_EQ(TakeMessages(), Texts { "Unable to create preview due to one or more invalid inputs." });
    EXPECT_FALSE(user.Okay());
    EXPECT_EQ(TakeMessages(), Texts { ERROR_decode(PMI::regionIsInvalid) });

    ASSERT_TRUE(PickPoint("m_origin", { 30, 20, 20 }));
    FailureCountdown::Start(1);
    user.SetPreview(true);
    EXPECT_EQ(TakeMessages(), Texts { "Unable to update preview due to one or more invalid inputs." });
}

TEST_F(Regions, HaveAPreviewFromTheStartOfAnEditUnlessTheyHaveLostSomething)
{
    const Tag point = CreatePoint({});
    ASSERT_TRUE(Open(dialog) && Pick("m_origin", point) && user.Okay());
    ASSERT_TRUE(Open(dialog, All().at(0)));
    EXPECT_EQ(All().size(), 2);
    user.Cancel();

    UPDATE_delete_objects_immediately({ point });
    ASSERT_TRUE(Open(dialog, All().at(0)) && PickPoint("m_origin", {}));
    user.SetPreview(true);
    EXPECT_EQ(All().size(), 1);
    ASSERT_TRUE(user.Apply());
    EXPECT_EQ(All().size(), 2);
}

// Turns x into y, and moves along x.
constexpr Math::Matrix4 turned { { 0, -1, 0, 100, 1, 0, 0, 0, 0, 0, 1, 0, 0, 0, 0, 1 } };

TEST_F(Regions, OfAnAssemblyFollowTheFacesOfItsComponentsAtEveryDepth)
{
    const Tag pin = CreatePart("pin"), group = CreatePart("group");
    const Tag body = CreateBox({}, { 10, 20, 5 }, pin), inner = AddComponent(group, pin);
    const Tag outer = AddComponent(part, group, turned);
    const auto shown = [&](Tag object) {
        return OCC_ask_occ_of_proto_in_part_occ(object, OCC_ask_occ_of_proto_in_part_occ(inner, outer));
    };
    const Tag hole = CreateHole({}, { 0, 0, 5 }, 2, {}, 0, pin);
    OM::TagToTypedPointer<FEAT_feature>(hole)->SetUserName("GDT_1");
    ASSERT_TRUE(Open(dialog));
    EXPECT_FALSE(Pick("m_selectFace", shown(FacesOf(hole).at(0))));
    SetLoadState(pin, LoadState::partial);
    EXPECT_TRUE(Pick("m_selectFace", shown(FacesOf(hole).at(0))));

    ASSERT_TRUE(Choose("m_types", arbitrary) && Pick(Row(0, "m_selectFace").c_str(), shown(FacesOf(body).at(5))));
    ASSERT_TRUE(user.Okay());
    EXPECT_EQ(Reach(), "80 0 5 to 100 10 5");
    Move(body, { 3, 0, 0 });
    UPDATE_do_update_no_message();
    EXPECT_EQ(Reach(), "80 3 5 to 100 13 5");

    UPDATE_delete_objects_immediately({ body });
    UPDATE_do_update_no_message();
    EXPECT_TRUE(All().at(0)->IsRetained());
    EXPECT_EQ(Reach(), "80 3 5 to 100 13 5");
    ASSERT_TRUE(Open(dialog, All().at(0)));
    EXPECT_EQ(Find<UICOMP_selection>(Row(0, "m_selectFace")).flatten(), std::vector<Tag> {});
    EXPECT_FALSE(user.Okay());
}

class RegionsInContext : public Regions {
protected:
    RegionsInContext()
    {
        PART_set_displayed_part(assembly);
        CreateView();
        CONTEXT_set_work_occ(component);
        PMI::IPMIDesignInContextManager::SetDesignInContext(true);
    }

    void LeaveAssembly() const
    {
        PMI::IPMIDesignInContextManager::SetDesignInContext(false);
        PART_set_displayed_part(part);
    }

    const Tag assembly = CreatePart("assembly"), component = AddComponent(assembly, part, turned);
    const Tag shownTop = OCC_ask_occ_of_proto_in_part_occ(top, component);
};

TEST_F(RegionsInContext, OnTheirOwnPartDontNeedTheAssembly)
{
    ASSERT_TRUE(Open(dialog) && Pick("m_selectFace", shownTop));
    ASSERT_TRUE(Find<UICOMP_toggle>("m_conformToSurface").user_switch(true));
    ASSERT_TRUE(Find<UICOMP_point>("m_origin").user_pick({ .point = { 80, 30, 0 } }) && user.Okay());
    EXPECT_EQ(Reach(), "20 15 20 to 40 25 20");

    ASSERT_TRUE(Open(dialog, All().at(0)));
    EXPECT_EQ(Find<UICOMP_selection>("m_selectFace").flatten(), std::vector { shownTop });
    ASSERT_TRUE(
        Find<UICOMP_point>("m_origin").user_pick({ .object = shownTop, .point = { 80, 40, 20 } }) && user.Okay());
    LeaveAssembly();
    ClosePart(assembly);
    Move(OM::TagToTypedPointer<GeometricEntity>(top)->GetBody()->GetTag(), { 1, 0, 0 });
    UPDATE_do_update_no_message();
    EXPECT_EQ(Reach(), "31 15 20 to 51 25 20");
}

TEST_F(RegionsInContext, TakeTheCurvesOfAnotherComponentIntoTheirOwnPart)
{
    const Tag pin = CreatePart("pin"), rim = CreateArc({ 80, 30, 50 }, 5, 0, 2 * std::numbers::pi, {}, pin);
    const Tag shownRim = OCC_ask_occ_of_proto_in_part_occ(rim, AddComponent(assembly, pin));
    ASSERT_TRUE(Open(dialog) && Choose("m_types", arbitrary));
    ASSERT_TRUE(Pick(Row(0, "m_selectFace").c_str(), shownTop) && Pick(Row(0, "m_specifyCurves").c_str(), shownRim));
    ASSERT_TRUE(Pick(Row(0, "m_specifyPoint").c_str(), CreatePoint({ 80, 30, 20 }, assembly)) && user.Okay());
    EXPECT_EQ(Reach(), "25 15 20 to 35 25 20");

    LeaveAssembly();
    ASSERT_TRUE(Open(dialog, All().at(0)) && user.Okay());
    Move(rim, { 0, 2, 0 });
    UPDATE_do_update_no_message();
    EXPECT_EQ(Reach(), "27 15 20 to 37 25 20");
}

TEST_F(RegionsInContext, GiveADatumTargetOfTheAssemblyTheirSizes)
{
    ASSERT_TRUE(Open(dialog) && PickPoint("m_origin", {}) && user.Okay());
    PMI::Region* region = All().at(0);
    CONTEXT_set_work_occ(NULL_TAG);
    ASSERT_TRUE(Open("PMIUI::UICompPmiDatumTarget") && Choose("m_types", Annot::targetCircular));
    ASSERT_TRUE(Pick("m_regionSelection", OCC_ask_occ_of_proto_in_part_occ(region->GetTag(), component)));
    const ANNOT_annotation* target = Place();
    user.Cancel();
    EXPECT_EQ(target->GetTexts().at(0), (Texts { "20 X 10", "A1" }));

    CONTEXT_set_work_occ(component);
    ASSERT_TRUE(Open(dialog, region) && Enter("m_width", "50") && user.Okay());
    EXPECT_EQ(target->GetTexts().at(0), (Texts { "50 X 10", "A1" }));
}

TEST_F(RegionsInContext, AreMadeForADatumTargetOfTheirOwnPart)
{
    ASSERT_TRUE(Open("PMIUI::UICompPmiDatumTarget") && Choose("m_types", Annot::targetCircular));
    MessageLog::Get().Queue([&](ScriptedUser&) {
        EXPECT_TRUE(Enter("m_outerDiameter", "14") && PickPoint("m_origin", {}) && user.Okay());
    });
    ASSERT_TRUE(Find<UICOMP_selection>("m_regionSelection").ask_button()->user_press());
    const Tag region = All().at(0)->GetTag();
    ASSERT_TRUE(
        Find<UICOMP_selection>("m_regionSelection").user_deselect(OCC_ask_occ_of_proto_in_part_occ(region, component)));
    ASSERT_TRUE(Pick("m_regionSelection", OCC_ask_occ_of_proto_in_part_occ(region, component)));
    const auto* target = OM::Cast<PMI::Target>(Place());
    user.Cancel();
    EXPECT_EQ(target->GetRegion(), region);

    UPDATE_delete_objects_immediately({ region });
    UPDATE_do_update_no_message();
    EXPECT_EQ(target->GetTexts().at(0), (Texts { "<O>14", "A1" })) << "it keeps the sizes of a region that is gone";
}

TEST_F(Regions, AreasAreNumberedWithoutGapsAndShownAgain)
{
    const auto addArea = [&](int row) {
        return Pick(Row(row, "m_specifyCurves").c_str(), CreateArc({ 20.0 * row, 0, 0 }, 5)) && List().user_add();
    };
    ASSERT_TRUE(Open(dialog) && Choose("m_types", arbitrary));
    EXPECT_FALSE(List().user_add());
    ASSERT_TRUE(addArea(0) && addArea(1) && addArea(2));
    EXPECT_FALSE(List().user_delete());
    ASSERT_TRUE(List().user_select(1) && List().user_delete());
    EXPECT_EQ(AskRowNames(), (Texts { "Set1", "Set2", "##65New" }));
    ASSERT_TRUE(Pick(Row(2, "m_selectFace").c_str(), top));
    EXPECT_EQ(AskRowNames(), (Texts { "Set1", "Set2", "Set3" }));
    ASSERT_TRUE(List().user_add() && user.Okay());

    ASSERT_TRUE(Open(dialog, All().at(0)));
    EXPECT_EQ(AskRowNames(), (Texts { "Set1", "Set2", "Set3", "##65New" }));
    EXPECT_EQ(Find<UICOMP_selection>(Row(2, "m_selectFace")).flatten(), std::vector { top });
}

TEST_F(Regions, GiveADatumTargetItsTypeAndSizes)
{
    constexpr const char* targetDialog = "PMIUI::UICompPmiDatumTarget";
    const auto pressTool = [&] { return Find<UICOMP_selection>("m_regionSelection").ask_button()->user_press(); };
    const auto isShapeFree = [&] {
        return Find<UICOMP>("m_types").CanTakeInput() || Find<UICOMP>("m_width").CanTakeInput();
    };
    ASSERT_TRUE(Open(targetDialog));
    EXPECT_FALSE(IsShown("m_regionSelection"));
    ASSERT_TRUE(Choose("m_types", Annot::targetRectangular) && Enter("m_width", "40") && pressTool());
    EXPECT_TRUE(OM::AskObjectsOfPart<PMI::TargetRegionData>(part).empty());
    EXPECT_TRUE(isShapeFree());

    MessageLog::Get().Queue([&](ScriptedUser&) {
        EXPECT_EQ(Find<UICOMP_value>("m_width").ask_value(), 40);
        EXPECT_FALSE(Find<UICOMP>("m_types").CanTakeInput());
        EXPECT_TRUE(Enter("m_height", "20") && PickPoint("m_origin", {}) && user.Okay());
    });
    ASSERT_TRUE(pressTool());
    EXPECT_EQ(Find<UICOMP_value>("m_height").ask_value(), 20);
    EXPECT_FALSE(isShapeFree());
    ANNOT_annotation* target = Place();
    EXPECT_EQ(target->GetTexts().at(0), (Texts { "40 X 20", "A1" }));

    // The next one picks it, and the first follows its change.
    PMI::Region* region = All().at(0);
    ASSERT_TRUE(Choose("m_types", Annot::targetCircular) && Pick("m_regionSelection", region->GetTag()));
    EXPECT_EQ(Find<UICOMP_enum>("m_types").ask_value(), Annot::targetRectangular);
    ASSERT_TRUE(Open(dialog, region) && Enter("m_width", "50") && user.Okay());
    EXPECT_EQ(target->GetTexts().at(0), (Texts { "50 X 20", "A1" }));

    ASSERT_TRUE(Open(targetDialog, target));
    EXPECT_FALSE(isShapeFree());
    ASSERT_TRUE(Find<UICOMP_selection>("m_regionSelection").user_deselect(region->GetTag()));
    ASSERT_TRUE(Enter("m_height", "5") && user.Okay());
    EXPECT_EQ(target->GetTexts().at(0), (Texts { "50 X 5", "A1" }));

    PMI::PmiObject::Find(target->GetTag())->inherited = true;
    ASSERT_TRUE(Open(targetDialog, target));
    EXPECT_FALSE(IsShown("m_regionSelection"));
}

}

}
