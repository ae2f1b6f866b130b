#include <gtest/gtest.h>

#include "host/annotation/core/annotation_object.h"
#include "host/annotation/core/associativity.h"
#include "host/annotation/core/origin_builder.h"
#include "host/annotation/core/plane_builder.h"
#include "host/annotation/core/style_builder.h"
#include "host/annotation/core/test_controls.h"
#include "host/annotation/core/virtual_margins.h"
#include "host/display/views.h"
#include "host/drawing/sheets.h"
#include "host/geometry/coordinate_systems.h"
#include "host/geometry/smart_points.h"
#include "host/object_model/undo_log.h"
#include "host/part/model_update.h"
#include "host/part/occurrences.h"
#include "host/part/part_context.h"
#include "host/part/parts.h"
#include "host/system/errors.h"
#include "tests/support/near.h"
#include "tests/support/text_annotation.h"

namespace Quor::Annot {

using Math::ExpectNear;
using Math::Point3;

namespace {

class Placement : public ::testing::Test {
protected:
    void SetUp() override
    {
        part = Headless::CreatePart("bracket");
        edge = Headless::CreateLine({ 0, 0, 0 }, { 100, 0, 0 });
        text = Headless::CreateText("BURRS", { 10, 10, 0 });
    }

    Tag part, edge;
    ANNOT_annotation* text;
};

TEST_F(Placement, PutsTheTextBoxAroundTheAnchor)
{
    struct {
        AnchorPlace anchor;
        double angle;
        Point3 corner;
        double width, height;
    } const cases[] = {
        { anchorTopLeft, 0, { 10, 10, 0 }, 20, 4 },
        { anchorMiddleCenter, 0, { 0, 12, 0 }, 20, 4 },
        { anchorBottomRight, 0, { -10, 14, 0 }, 20, 4 },
        { anchorMiddleCenter, 90, { 8, 20, 0 }, 4, 20 },
        { anchorTopLeft, 90, { 10, 30, 0 }, 4, 20 },
    };
    TextBuilder* builder = Headless::OpenText(text->GetTag());
    for (const auto& expected : cases) {
        builder->GetOrigin()->SetAnchor(expected.anchor);
        builder->GetStyle()->SetLetteringSize(4);
        builder->GetStyle()->SetLetteringAngle(expected.angle);
        builder->EditObjectProtected(builder->GetGlueBuilderData(), text->GetTag());
        ExpectNear(text->GetBoxCorner(), expected.corner);
        EXPECT_NEAR(text->GetBoxWidth(), expected.width, 1e-9);
        EXPECT_NEAR(text->GetBoxHeight(), expected.height, 1e-9);
    }
}

TEST_F(Placement, HoldsAnOriginAtItsPoint)
{
    const Tag point = Headless::CreatePointOnCurve(part, edge, 1);
    ANN_ORIGIN_associate_to_point(text->GetTag(), point, NULL_TAG, true);
    ExpectNear(text->GetOrigin(), { 100, 0, 0 });
    Headless::Move(edge, { 5, 5, 0 });
    UPDATE_do_update_no_message();
    ExpectNear(text->GetOrigin(), { 105, 5, 0 });

    text->RemoveAssociativeOrigin();
    Headless::Move(edge, { 5, 5, 0 });
    UPDATE_do_update_no_message();
    ExpectNear(text->GetOrigin(), { 105, 5, 0 });
}

TEST_F(Placement, AlignsToOtherAnnotations)
{
    ANNOT_annotation *below = Headless::CreateText("A", { 50, 10, 0 }),
                     *beside = Headless::CreateText("B", { 10, 0, 0 });
    below->SetOriginDefinition({ .type = originHorizontal, .associatedObject = text->GetTag() });
    beside->SetOriginDefinition({ .type = originVertical, .associatedObject = text->GetTag() });
    text->SetOrigin({ 12, 17, 0 });
    UPDATE_log_entity_to_update(text->GetTag());
    UPDATE_do_update_no_message();
    ExpectNear(below->GetOrigin(), { 50, 17, 0 });
    ExpectNear(beside->GetOrigin(), { 12, 0, 0 });

    std::vector<Tag> dependent;
    AssociativityUtils::GetAnnotationsToObject(text->GetTag(), dependent);
    EXPECT_EQ(dependent, (std::vector { below->GetTag(), beside->GetTag() }));
    EXPECT_TRUE(Origin::HasCircularReference(below->GetTag(), text->GetTag()));
    EXPECT_FALSE(Origin::HasCircularReference(text->GetTag(), below->GetTag()));

    const Tag component = Headless::AddComponent(Headless::CreatePart("assembly"), part);
    const Tag shown = OCC_ask_occ_of_proto_in_part_occ(below->GetTag(), component);
    EXPECT_TRUE(Origin::HasCircularReference(shown, text->GetTag()));
}

TEST_F(Placement, RefusesPointsThatCannotHoldTheOrigin)
{
    const Tag onItself = Headless::CreatePointFromObject(part, text->GetTag());
    const Tag dead = Headless::CreatePoint({});
    OM_delete_object(TAG_ask_pointer_of_tag(dead));
    for (const Tag point : { onItself, dead }) {
        try {
            ANN_ORIGIN_associate_to_point(text->GetTag(), point, NULL_TAG, true);
            FAIL();
        } catch (const Error::Exception& error) {
            EXPECT_TRUE(ANN_ORIGIN_is_ann_origin_error_code(error.askCode()));
        }
    }
    ExpectNear(text->GetOrigin(), { 10, 10, 0 });
}

TEST_F(Placement, RetainsAnAnnotationThatLostItsPoint)
{
    const Tag point = Headless::CreatePointOnCurve(part, edge, 1);
    ANN_ORIGIN_associate_to_point(text->GetTag(), point, NULL_TAG, true);
    const int mark = OM::UndoLog::SetMark("delete", UNDO_visible);
    UPDATE_log_entity_to_delete(point);
    UPDATE_do_update_no_message();
    EXPECT_TRUE(text->IsRetained());
    EXPECT_TRUE(Origin::IsRetainedFromOrigin(text->GetTag()));
    ExpectNear(text->GetOrigin(), { 100, 0, 0 });

    OM::UndoLog::UndoToMark(mark);
    EXPECT_FALSE(text->IsRetained());
}

TEST_F(Placement, KeepsWhereTheAnnotationFollowedWhenItsBuilderGoesOn)
{
    TextBuilder* builder = Headless::OpenText(text->GetTag());
    text->SetOriginDefinition({ .type = originRelativeToGeometry, .associatedObject = edge });
    builder->GetOrigin()->SetDefinition(text->GetOriginDefinition());
    Headless::Move(edge, { 0, 5, 0 });
    UPDATE_do_update_no_message();
    builder->SetText({ "NO BURRS" });
    builder->EditObjectProtected(builder->GetGlueBuilderData(), text->GetTag());
    ExpectNear(text->GetOrigin(), { 10, 15, 0 });
}

TEST_F(Placement, LaysPmiIntoTheChosenPlane)
{
    TextBuilder* builder = Headless::OpenText(NULL_TAG, true);
    EXPECT_EQ(builder->GetOrigin()->GetPlaneKind(), OriginBuilder::pmiPlane);
    builder->SetText({ "A" });
    builder->GetOrigin()->SetOriginPoint({ 10, 20, 30 });
    builder->GetOrigin()->GetPlane()->SetMethodType(PlaneBuilder::planeXZ);
    ASSERT_EQ(builder->Commit(), 0);
    auto* annotation = static_cast<ANNOT_annotation*>(builder->AskObject());
    ExpectNear(annotation->GetOrigin(), { 10, 0, 30 });
    ExpectNear(Row(annotation->GetOrientation(), 1), { 0, 0, 1 });

    const Tag plane = Headless::CreateXform({ 0, 0, 5 }, { 1, 0, 0 }, { 0, 1, 0 });
    annotation->SetPlane(plane);
    ExpectNear(annotation->GetOrigin(), { 10, 0, 5 });
    EXPECT_FALSE(ANN_update_matrix_and_origin_based_on_annot_plane(annotation->GetTag()));
}

TEST_F(Placement, KeepsThePlaneOfAnEditedAnnotationWhenTheViewTurns)
{
    const Tag front = Headless::CreateView("Front", Math::FromRows({ 1, 0, 0 }, { 0, 0, 1 }, { 0, -1, 0 }));
    UI_VIEW_change_to_work_view(front);
    TextBuilder* builder = Headless::OpenText(NULL_TAG, true);
    builder->SetText({ "A" });
    builder->GetOrigin()->GetPlane()->SetMethodType(PlaneBuilder::modelView);
    builder->Commit();
    const Tag annotation = builder->AskObject()->GetTag();

    UI_VIEW_change_to_work_view(Headless::CreateView("Top"));
    TextBuilder* second = Headless::OpenText(annotation, true);
    EXPECT_EQ(second->Commit(), 0);
    const Math::Matrix3 orientation = static_cast<ANNOT_annotation*>(second->AskObject())->GetOrientation();
    ExpectNear(Row(orientation, 2), { 0, -1, 0 });
}

TEST_F(Placement, OffersEveryPlaneThatTheAnnotationAccepts)
{
    Headless::CreateView("Trimetric", Math::FromRows({ 0, 1, 0 }, { -1, 0, 0 }, { 0, 0, 1 }));
    std::vector<std::pair<Tag, int>> planes;
    PlanePreviewUtils::GetPossiblePlanes(text, planes, 1);
    ASSERT_EQ(planes.size(), 4);

    TestControls::RefusePlane(text->GetTag(), planes[2].first);
    std::vector<std::pair<Tag, int>> left;
    PlanePreviewUtils::GetPossiblePlanes(text, left, 1);
    planes.erase(planes.begin() + 2);
    EXPECT_EQ(left, planes);
}

TEST_F(Placement, ChoosesAmongTheUnlockedViewsOfTheDrawing)
{
    const Tag sheet = Drawing::AddSheet(part, "A3", 0, 297, 420), model = Headless::CreateView();
    const Tag view = Drawing::AddMemberView(sheet, model, 1, {}), locked = Drawing::AddMemberView(sheet, model, 1, {});
    OM::TagToTypedPointer<VIEW_base>(locked)->locked = true;
    const TextBuilder* builder = Headless::OpenText();
    EXPECT_EQ(builder->GetOrigin()->GetAnnotationView(), NULL_TAG);
    EXPECT_EQ(builder->GetOrigin()->AskView(), sheet);
    EXPECT_EQ(builder->GetOrigin()->GetModifiableViewsList(), (std::vector { sheet, view }));
}

TEST_F(Placement, FindsTheNearestMargin)
{
    Headless::CreateView();
    Headless::CreateLine({ 0, 0, 0 }, { 0, 60, 0 });
    struct {
        Point3 from, to;
        int orientation;
    } const cases[] = {
        { { 10, 20, 0 }, { -15, 20, 0 }, 1 },
        { { 50, 59, 0 }, { 50, 69, 0 }, 2 },
        { { 300, -100, 0 }, { 115, -9, 0 }, 1 },
    };
    for (const auto& expected : cases) {
        text->SetOrigin(expected.from);
        Point3 location;
        ASSERT_TRUE(VirtualMargin::GetNearestVMLocation(text->GetTag(), &location));
        ExpectNear(location, expected.to);
        EXPECT_EQ(VirtualMargin::DetermineAnnotationOrientation(text->GetTag(), location), expected.orientation);
    }
}

TEST_F(Placement, KnowsTheMarginOfALowModelToWhichATextWasDragged)
{
    Headless::CreateView();
    const Point3 dragged = Margins::Find(text->GetTag())->FindNearest(*text, { -10, 2, 0 });
    EXPECT_EQ(VirtualMargin::DetermineAnnotationOrientation(text->GetTag(), dragged), 2);
}

}

}
