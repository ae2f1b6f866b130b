/*
 * Tests the list from which the user chooses the plane of an annotation, along with the on-screen
 * selector and the coordinate system control that belong to it. A choice passes from the block to
 * the builder and on to the annotation, which may refuse it; then the parts must agree again on
 * the plane accepted before. Other tests follow a plane across dialogs, as the user's last plane
 * or as that of an edited annotation. Messages are collected in a log that is emptied between
 * steps.
 */
#include "annotation/plane/AnnotUI_UICompPlanePreviewUtils.h"
#include "annotation/plane/AnnotUI_UICompPlaneUtils.h"
#include "host/annotation/core/annotation_preferences.h"
#include "host/annotation/core/test_controls.h"
#include "host/annotation/dimension/dimension_object.h"
#include "host/geometry/coordinate_systems.h"
#include "host/geometry/directions.h"
#include "host/system/message_log.h"
#include "tests/plane/plane_test.h"
#include "tests/support/dimensions.h"
#include "tests/support/near.h"

namespace Quor::Tests {

using Annot::PlaneBuilder;
using Math::ExpectNear;

namespace {

// The first part of the message; for a dimension with a measurement direction a suffix is added to
// it.
constexpr const char* conflict = "Annotation Plane definition conflicts with selected geometry";

class PlaneList : public PlaneTest {
protected:
    PlaneList() : PlaneTest("Quor::Tests::PlaneTextDialog") {}

    // Gives the text a plane of the user's.
    void ChooseOwnPlane(Tag csys)
    {
        // The entry has to be chosen before the pick. A failed ASSERT leaves only this helper, so
        // the calling test would go on.
        user.Choose(planeList, UICompPlane::userDefined);
        ASSERT_TRUE(OwnPlane().user_pick(csys));
    }
};

TEST_F(PlaneList, PutsTheAnnotationOnTheChosenPlane)
{
    const struct {
        UICompPlane::OrientationMethod method;
        Math::Vector3 normal;
    } rows[] = {
        { UICompPlane::xcYcPlane, { 0, 0, 1 } },
        { UICompPlane::xcZcPlane, { 0, -1, 0 } },
        { UICompPlane::ycZcPlane, { 1, 0, 0 } },
        { UICompPlane::modelView, Row(OM::TagToTypedPointer<VIEW_base>(view)->matrix, 2) },
    };
    for (const auto& row : rows) {
        SCOPED_TRACE(row.method);
        Open();
        user.Choose(planeList, row.method);
        ANNOT_annotation& text = Place();
        ExpectNear(Row(text.GetOrientation(), 2), row.normal);

        // The edit happens under another work view. An annotation on the model view plane must
        // keep the normal it was placed with and not turn to the new view.
        UI_VIEW_change_to_work_view(Headless::CreateView("Top"));
        Open(&text);
        EXPECT_EQ(Block().GetPlaneMethod(), row.method);
        user.Okay();
        ExpectNear(Row(text.GetOrientation(), 2), row.normal);
        // The next row needs the first view again, since its normal is the one expected for the
        // model view.
        UI_VIEW_change_to_work_view(view);
    }
}

TEST_F(PlaneList, StartsWithThePlaneOfThePart)
{
    const struct {
        int defaultPlane;
        UICompPlane::OrientationMethod method;
    } rows[] = { { Annot::planeTypeXY, UICompPlane::xcYcPlane }, { Annot::planeTypeModelView, UICompPlane::modelView },
        { Annot::planeTypeXZ, UICompPlane::xcZcPlane }, { Annot::planeTypeYZ, UICompPlane::ycZcPlane },
        { Annot::planeTypeUserDefined, UICompPlane::xcYcPlane } };
    for (const auto& row : rows) {
        Annot::GetRoot(part)->defaultPlane = row.defaultPlane;
        Open();
        EXPECT_EQ(Block().GetPlaneMethod(), row.method);
        // The annotation has a plane as soon as the dialog opens, before anything is chosen.
        EXPECT_TRUE(Annotation().GetPlane());
        user.Cancel();
    }
}

TEST_F(PlaneList, KnowsItsPlanesByTheNumbersOfBuilderAndPart)
{
    using namespace AnnotUI::UICompPlaneUtils;
    using namespace AnnotUI::UICompPlanePreviewUtils;
    // The list, the builder and the part number the planes separately. The rows tie the three
    // together, and the loop checks the conversions between them, including the way back from the
    // part's number.
    const struct {
        UICompPlane::OrientationMethod method;
        int builderType, previewType;
    } rows[] = { { UICompPlane::xcYcPlane, PlaneBuilder::planeXY, Annot::planeTypeXY },
        { UICompPlane::xcZcPlane, PlaneBuilder::planeXZ, Annot::planeTypeXZ },
        { UICompPlane::ycZcPlane, PlaneBuilder::planeYZ, Annot::planeTypeYZ },
        { UICompPlane::modelView, PlaneBuilder::modelView, Annot::planeTypeModelView },
        { UICompPlane::userDefined, PlaneBuilder::userDefined, Annot::planeTypeUserDefined } };
    for (const auto& [method, builderType, previewType] : rows) {
        EXPECT_EQ(PlaneMethodToBuilderMethodType(method), builderType);
        EXPECT_EQ(PlaneMethodToPreviewPlaneType(method), previewType);
        EXPECT_EQ(PreviewPlaneTypeToPlaneMethod(previewType), method);
        Annot::GetRoot(part)->defaultPlane = previewType;
        EXPECT_EQ(GetDefaultPlaneTypeFromAnnotationRoot(), builderType);
    }
    // The user's last plane has no number of its own on the other side: the builder sees it as
    // user-defined and the preview as the model view, so it can't be recovered from those.
    EXPECT_EQ(PlaneMethodToBuilderMethodType(UICompPlane::lastUserDefined), PlaneBuilder::userDefined);
    EXPECT_EQ(PlaneMethodToPreviewPlaneType(UICompPlane::lastUserDefined), Annot::planeTypeModelView);
    EXPECT_EQ(DefaultPlaneTypeToPlaneMethod(4), UICompPlane::lastUserDefined);
    // 4 is the last number that is known here; 5 falls back to XC-YC.
    EXPECT_EQ(DefaultPlaneTypeToPlaneMethod(5), UICompPlane::xcYcPlane);
}

TEST_F(PlaneList, GoesBackWhenTheAnnotationRefusesThePlane)
{
    Open();
    user.Choose(planeList, UICompPlane::ycZcPlane);
    const Tag accepted = Annotation().GetPlane();
    // Set only after a first plane was accepted, so that there is something to go back to.
    Refuse(PlaneBuilder::planeXZ);

    for (const bool isOnScreen : { false, true }) {
        // Empties the log, so that the check below sees the message of this attempt alone.
        TakeMessages();
        if (isOnScreen) {
            ASSERT_TRUE(Selector().UserPickPlane(xcZc));
        } else
            user.Choose(planeList, UICompPlane::xcZcPlane);
        EXPECT_EQ(TakeMessages(), std::vector<UString> { conflict });
        // The list, the builder, the selector's mark and the annotation itself are checked one by
        // one, because a refusal has to undo the change in all four.
        EXPECT_EQ(Block().GetPlaneMethod(), UICompPlane::ycZcPlane);
        EXPECT_EQ(Builder().GetMethodType(), PlaneBuilder::planeYZ);
        EXPECT_TRUE(Selector().IsMarked(ycZc));
        EXPECT_EQ(Annotation().GetPlane(), accepted);
    }
}

TEST_F(PlaneList, GoesBackToTheUsersLastPlane)
{
    const Tag good = CreateSlope(), bad = CreateSlope(10);
    Open();
    // Refusal is bound to this annotation and this plane, so it can be set only once the dialog
    // has made the annotation.
    Annot::TestControls::RefusePlane(Annotation().GetTag(), AnnotUI::UICompPlaneUtils::GetPlaneFromCSYS(bad));
    user.Choose(planeList, UICompPlane::userDefined);
    EXPECT_TRUE(Annotation().GetPlane()) << "without a coordinate system nothing changes";
    ASSERT_TRUE(OwnPlane().user_pick(bad));
    EXPECT_EQ(TakeMessages(), std::vector<UString> { conflict });
    // After a refusal without an earlier plane of the user's, the control stays open to a further
    // pick.
    ASSERT_TRUE(OwnPlane().user_pick(good)) << "the user may try another one";
    const Tag plane = Annotation().GetPlane();
    EXPECT_EQ(plane, AnnotUI::UICompPlaneUtils::GetPlaneFromCSYS(good));

    // Now there is a good system to return to: the control shows it again, the method stays
    // user-defined and the placed annotation keeps its plane.
    ASSERT_TRUE(OwnPlane().user_pick(bad));
    EXPECT_EQ(TakeMessages(), std::vector<UString> { conflict });
    EXPECT_EQ(OwnPlane().ask_csys_tag(), good);
    EXPECT_EQ(Block().GetPlaneMethod(), UICompPlane::userDefined);
    EXPECT_EQ(Place().GetPlane(), plane);
}

TEST_F(PlaneList, OffersTheLastUserDefinedPlaneInTheNextDialog)
{
    Open();
    // The entry can't be chosen until a user-defined plane has been placed.
    EXPECT_FALSE(user.Choose(planeList, UICompPlane::lastUserDefined));
    const Tag slope = CreateSlope();
    ChooseOwnPlane(slope);
    const Tag plane = Place().GetPlane();

    Open();
    EXPECT_EQ(Block().GetPlaneMethod(), UICompPlane::lastUserDefined);
    // The remembered plane is used as it is, so the control for picking a coordinate system stays
    // inactive.
    EXPECT_FALSE(OwnPlane().IsActive());
    EXPECT_EQ(Annotation().GetPlane(), plane);
    // Leaving the entry and returning to it must lead to the same plane object, not to a new one.
    user.Choose(planeList, UICompPlane::xcYcPlane);
    user.Choose(planeList, UICompPlane::lastUserDefined);
    ANNOT_annotation& text = Place();
    EXPECT_EQ(text.GetPlane(), plane);

    // Once the remembered plane is deleted, the next dialog starts with the model view and no
    // longer offers the entry.
    OM_delete_object(TAG_ask_pointer_of_tag(plane));
    Open();
    EXPECT_EQ(Block().GetPlaneMethod(), UICompPlane::modelView);
    EXPECT_FALSE(user.Choose(planeList, UICompPlane::lastUserDefined));
}

TEST_F(PlaneList, KeepsThePlaneOfAnEditedAnnotation)
{
    Open();
    ChooseOwnPlane(CreateSlope());
    ANNOT_annotation& text = Place();
    const Tag plane = text.GetPlane();
    Open();
    // Makes another plane the last one used, so that the edit below can tell it from the
    // annotation's own.
    ChooseOwnPlane(CreateSlope(50));
    Place();

    Open(&text);
    Refuse(PlaneBuilder::planeXZ);
    user.Choose(planeList, UICompPlane::xcZcPlane);
    // In an edit this entry stands for the plane the annotation came with, and the refused choice
    // returns to it.
    EXPECT_EQ(Block().GetPlaneMethod(), UICompPlane::lastUserDefined);
    user.Okay();
    EXPECT_EQ(text.GetPlane(), plane) << "not the plane of the last dialog";
}

TEST_F(PlaneList, ShowsTheSelectorForPrincipalPlanesOnly)
{
    Open();
    user.Choose(planeList, UICompPlane::modelView);
    // On the model view plane the selector takes no picks.
    EXPECT_FALSE(Selector().UserPickPlane(ycZc));
    user.Choose(planeList, UICompPlane::xcYcPlane);
    EXPECT_TRUE(Selector().IsMarked(xcYc));

    // A pick in the selector changes the list as well, and the mark moves from the old plane to
    // the new.
    ASSERT_TRUE(Selector().UserPickPlane(ycZc));
    EXPECT_EQ(Block().GetPlaneMethod(), UICompPlane::ycZcPlane);
    EXPECT_TRUE(Selector().IsMarked(ycZc));
    EXPECT_FALSE(Selector().IsMarked(xcYc));

    // An index beyond the principal planes is answered with a message, and the choice remains.
    Selector().UserPickPlane(3);
    EXPECT_EQ(MessageLog::Get().AskShown().back().code, 3655004);
    EXPECT_EQ(Block().GetPlaneMethod(), UICompPlane::ycZcPlane);
}

TEST_F(PlaneList, TakesNoCoordinateSystemThatHangsOnTheAnnotation)
{
    Open();
    user.Choose(planeList, UICompPlane::userDefined);
    const Tag dependent = CreateSlope();
    auto* xform = OM::TagToTypedPointer<XFORM_xform>(AnnotUI::UICompPlaneUtils::GetPlaneFromCSYS(dependent));
    // Makes the plane of this system depend on the annotation. Picking it would close a circle,
    // with the annotation lying on a plane that is computed from it.
    xform->dependence.Set({ &Annotation() }, [] {});
    const Tag symbol = Headless::CreatePoint({});
    // Turns the point into an annotation by type alone, to show that the filter looks at the
    // entity type.
    OM::TagToTypedPointer<RM_entity>(symbol)->SetEntityType(RM_annotation, 45);

    for (const Tag refused : { dependent, Annotation().GetTag(), symbol })
        EXPECT_FALSE(OwnPlane().user_pick(refused));
    EXPECT_TRUE(OwnPlane().user_pick(CreateSlope()));
}

TEST_F(PlaneList, WarnsOfProjectedDimensions)
{
    Open();
    user.Choose(planeList, UICompPlane::userDefined);
    EXPECT_TRUE(TakeMessages().empty());
    // The warning needs both this switch and the user-defined entry: the same choice was silent
    // before, and XC-YC stays silent now.
    Block().SetShowWarningOnDefinedPlanes(true);
    user.Choose(planeList, UICompPlane::xcYcPlane);
    EXPECT_TRUE(TakeMessages().empty());
    user.Choose(planeList, UICompPlane::userDefined);
    ASSERT_EQ(MessageLog::Get().AskShown().size(), 1u);
    EXPECT_EQ(MessageLog::Get().AskShown()[0].key, "PMI_DIM_ANNOTATION_PLANE_WARNING");

    auto* builder = Headless::OpenDimension(&JA::DimensionCollection::CreateLinearDimensionBuilder);
    builder->GetMeasurement()->SetMethod(MethodParallel);
    // A direction of its own makes the dimension one that a plane can conflict with in a second
    // way, which the longer message mentions.
    builder->GetMeasurement()->SetSpecifyDirection(true);
    builder->GetMeasurement()->SetDirection(Headless::CreateDirection({}, { 1, 0, 0 }));
    const auto* dimension =
        Headless::CommitDimension(builder, { { .object = Headless::CreateLine({}, { 30, 40, 0 }) } }, {});
    Block().SetPreviewObject(dimension->GetTag());
    // Discards what the preparation left behind, so that only the message of the call below
    // counts.
    TakeMessages();
    Block().RevertPlane(false, false);
    EXPECT_EQ(TakeMessages(), std::vector<UString> { std::string(conflict) + " or measurement direction" });
}

}

}
