/*
 * Checks how the plane block of a PMI text dialog chooses, keeps and gives up its plane. The plane
 * may come from the view, a picked coordinate system, a section or a lock. Several tests place one
 * text and open a second dialog, because the lock and the use of the section are kept beyond the
 * dialog and must reach the next annotation. Comparing plane tags and entity counts shows whether
 * a plane is shared, copied or cleaned up. The order of opening, switching and placing matters,
 * since a cancelled dialog takes its changes back.
 */
#include "annotation/origin/AnnotUI_UICompOrigin.h"
#include "annotation/plane/AnnotUI_UICompPlaneUtils.h"
#include "host/annotation/core/annotation_preferences.h"
#include "host/geometry/coordinate_systems.h"
#include "host/geometry/dynamic_section.h"
#include "host/object_model/schema.h"
#include "host/part/entity_records.h"
#include "host/part/model_update.h"
#include "host/part/occurrences.h"
#include "host/part/part_context.h"
#include "host/pmi/design_in_context.h"
#include "host/pmi/pmi_object.h"
#include "host/pmi/pmi_root.h"
#include "host/system/settings.h"
#include "tests/plane/plane_test.h"
#include "tests/support/faults.h"
#include "tests/support/menus.h"
#include "tests/support/near.h"

namespace Quor::Tests {

using Math::ExpectNear;

namespace {

// Also shows the controls of the plane beside the cursor.
class DialogWithSceneItems : public PmiTextDialog {
    OM_CLASS(DialogWithSceneItems, PmiTextDialog)
public:
    void set_default_configuration() override
    {
        Base::set_default_configuration();
        std::vector<UICOMP*> components;
        std::vector<bool> flags;
        GetOrigin()->GetPlaneComponent()->GetStyleSceneDialogComponents(false, components, flags);
        for (UICOMP* component : components)
            component->mark_scene_item();
    }
};
OM_SCHEMA(DialogWithSceneItems, OM::Component);

class PmiPlane : public PlaneTest {
protected:
    PmiPlane() : PlaneTest(OM::TypeName<DialogWithSceneItems>::value) {}

    // The cycle starts from NULL_TAG and ends when that comes back. The tests compare two counts
    // rather than expect a total, because the part already holds other entities.
    std::size_t CountEntities()
    {
        std::size_t count = 0;
        for (Tag entity = NULL_TAG; (entity = ES_cycle_entities_by_layer(part, 0, entity));)
            count++;
        return count;
    }

    // What the context menu offers for the plane.
    using Labels = std::vector<std::string>;
    Labels Menu()
    {
        Labels labels = ReadMenu(user);
        // Entries without the word Plane are dropped, so what other blocks add to the menu cannot
        // upset the exact comparisons.
        std::erase_if(labels, [](const std::string& label) { return label.find("Plane") == std::string::npos; });
        return labels;
    }

    const Math::Vector3 facing = Row(OM::TagToTypedPointer<VIEW_base>(view)->matrix, 2);
    const Tag top = Headless::CreateView("Top");
};

TEST_F(PmiPlane, LockedHoldsForAllNewAnnotations)
{
    Open();
    user.Switch(lock, true);
    EXPECT_FALSE(OwnPlane().IsActive());
    // A plane that followed the view would now turn to (0, 0, 1). The check against facing, which
    // belongs to the first view, proves that the lock holds it.
    UI_VIEW_change_to_work_view(top);
    const Tag locked = Place().GetPlane();

    Open();
    EXPECT_TRUE(IsOn(lock));
    ANNOT_annotation& next = Place();
    EXPECT_EQ(next.GetPlane(), locked);
    ExpectNear(Row(next.GetOrientation(), 2), facing);

    Open(&next);
    EXPECT_FALSE(user.IsShown(lock)) << "an annotation that exists has its own plane";
    user.Cancel();

    Open();
    user.Switch(lock, false);
    user.Cancel();
    Open();
    EXPECT_TRUE(IsOn(lock)) << "the cancel takes the change back";
    // Here a text is placed before the dialog closes, so the unlocking is kept, although Place
    // ends with a cancel too.
    user.Switch(lock, false);
    Place();

    Open();
    EXPECT_FALSE(IsOn(lock));
    // Without the lock a new text follows the work view again, which is the top view by now.
    ExpectNear(Row(Annotation().GetOrientation(), 2), { 0, 0, 1 });
}

TEST_F(PmiPlane, LocksACopyThatOutlivesTheUsersOwnPlane)
{
    for (const bool hasPreview : { false, true }) {
        SCOPED_TRACE(hasPreview);
        const Tag slope = CreateSlope();
        const Tag own = AnnotUI::UICompPlaneUtils::GetPlaneFromCSYS(slope);
        const Math::Vector3 normal = Row(OM::TagToTypedPointer<XFORM_xform>(own)->matrix, 2);
        // Open also enters a text, which gives the block an annotation to preview. The plain
        // user.Open leaves the field empty, so the lock has to work without a preview.
        if (hasPreview)
            Open();
        else
            user.Open(OM::TypeName<DialogWithSceneItems>::value);
        ASSERT_TRUE(OwnPlane().user_pick(slope));
        ASSERT_EQ(Block().GetPreviewObject() != NULL_TAG, hasPreview);
        const std::size_t before = CountEntities();
        user.Switch(lock, true);
        const Tag locked = PMI::GetRootOfPart(part)->GetAnnotationPlaneData()->GetPlaneToLock();
        EXPECT_NE(locked, own);
        EXPECT_TRUE(TAG_ask_pointer_of_tag(own));
        EXPECT_EQ(CountEntities(), before + 2) << "the copy and its coordinate system";
        // Without a preview there is no annotation to put down yet, so the text must be entered
        // before Place.
        user.Enter("m_text", "LOCKED");
        Place();

        // Both the picked system and its plane go away. The next text can lie on the locked plane
        // only if that is a copy which refers to neither of them.
        UPDATE_delete_objects_immediately({ slope, own });
        Open();
        EXPECT_EQ(Annotation().GetPlane(), locked);
        ExpectNear(Row(Annotation().GetOrientation(), 2), normal);
        // Opens the lock for good by placing a text, so that the second round starts without one.
        user.Switch(lock, false);
        Place();
    }
}

TEST_F(PmiPlane, FollowsTheSectionOfTheView)
{
    // The rows are the x axis, y axis and normal of the cut. The normal is +x, so a section at
    // (25, 0, 0) puts the text at x = 25.
    const Math::Matrix3 cut = Math::FromRows({ 0, 1, 0 }, { 0, 0, 1 }, { 1, 0, 0 });
    Open();
    EXPECT_FALSE(user.IsShown(sectionPlane));
    user.Cancel();

    Display::DynamicSection* section = Display::DynamicSection::Create(view, cut, { 25, 0, 0 });
    Open();
    user.Switch(sectionPlane, true);
    EXPECT_FALSE(user.IsShown(lock));
    const ANNOT_annotation& text = Place();
    EXPECT_EQ(text.GetOrientation(), cut);
    EXPECT_DOUBLE_EQ(text.GetOrigin().x, 25);

    // Counted before a dialog that is cancelled and one that places a text. A sum of 2 therefore
    // also proves that the cancelled one leaves nothing behind.
    const std::size_t before = CountEntities();
    Open();
    EXPECT_TRUE(IsOn(sectionPlane));
    EXPECT_EQ(Annotation().GetPlane(), text.GetPlane());
    user.Cancel();
    Open();
    Place();
    EXPECT_EQ(CountEntities(), before + 2) << "the text and its PMI share the plane of the first";

    // The section moves from x = 25 to x = 75, and the next text must lie at the new place instead
    // of on the plane kept from before.
    section->origin = Math::Point3 { 75, 0, 0 };
    Open();
    EXPECT_DOUBLE_EQ(Place().GetOrigin().x, 75);

    // The top view has no section, so the choice must not carry over to it, and the user can again
    // pick a system of their own.
    UI_VIEW_change_to_work_view(top);
    Open();
    EXPECT_FALSE(IsOn(sectionPlane));
    ASSERT_TRUE(OwnPlane().user_pick(CreateSlope()));
    ExpectNear(Row(Annotation().GetOrientation(), 0), { std::sqrt(0.5), 0, std::sqrt(0.5) });
}

TEST_F(PmiPlane, LiesWhereTheUserSeesItInAnAssembly)
{
    // The placement sends (x, y, z) to (x + 10, 200 - z, y + 30). The point (0, 0, 80) of the
    // slope is thus seen at (10, 120, 30), and the normal (-0.707, 0, 0.707) becomes (-0.707,
    // -0.707, 0).
    const Tag component = Headless::AddComponent(
        part, Headless::CreatePart("pin"), { { 1, 0, 0, 10, 0, 0, -1, 200, 0, 1, 0, 30, 0, 0, 0, 1 } });
    const Math::Displacement toAssembly(OCC_ask_transform_of_occ(component));
    const Tag system = CreateSlope(80), plane = AnnotUI::UICompPlaneUtils::GetPlaneFromCSYS(system);
    const Math::Matrix3 axes = OM::TagToTypedPointer<XFORM_xform>(plane)->matrix;
    Display::DynamicSection::Create(view, axes, { 0, 0, 80 });
    // Must come before the next slope, which is to be made in the component and not in the
    // assembly.
    CONTEXT_set_work_occ(component);
    const Tag ownSystem = CreateSlope(80);

    const struct {
        const char* name;
        bool isInContext;
        Tag picked;
        // Leads from the coordinates in which the slope was made to those of the assembly. It
        // stays the identity where the plane belongs to the assembly itself.
        Math::Displacement toSeen {};
    } rows[] {
        { "on a system of the component", false, OCC_ask_occ_of_proto_in_part_occ(ownSystem, component), toAssembly },
        { "in context, on a system of the assembly", true, system },
        { "in context, on a system of the component", true, OCC_ask_occ_of_proto_in_part_occ(ownSystem, component),
            toAssembly },
        { "in context, on the section", true, NULL_TAG },
    };
    for (const auto& [name, isInContext, picked, toSeen] : rows) {
        SCOPED_TRACE(name);
        CONTEXT_set_work_occ(isInContext ? component : NULL_TAG);
        PMI::IPMIDesignInContextManager::SetDesignInContext(isInContext);
        Open();
        if (picked) {
            ASSERT_TRUE(OwnPlane().user_pick(picked));
        } else
            user.Switch(sectionPlane, true);
        const ANNOT_annotation& text = Place();
        // In context the text is stored in the coordinates of the component and has to be mapped
        // up before it is compared. Otherwise it already has those of the assembly.
        const Math::Displacement shown = isInContext ? toAssembly : Math::Displacement();
        const Math::Vector3 normal = Row(toSeen(axes), 2);
        ExpectNear(Row(shown(text.GetOrientation()), 2), normal);
        // Only the distance from the plane is checked, measured along the normal, since the text
        // may lie anywhere within the plane.
        EXPECT_NEAR(Dot(shown(text.GetOrigin()) - toSeen(Math::Point3 { 0, 0, 80 }), normal), 0, 1e-9);
    }
}

TEST_F(PmiPlane, FollowsTheSystemOfAComponent)
{
    const Tag pin = Headless::CreatePart("pin");
    const Tag plane = Headless::CreateXform({}, { 1, 0, 0 }, { 0, 1, 0 }, pin);
    const Tag system = Headless::CreateCoordinateSystem(plane, pin);
    Open();
    ASSERT_TRUE(OwnPlane().user_pick(OCC_ask_occ_of_proto_in_part_occ(system, Headless::AddComponent(part, pin))));
    const ANNOT_annotation& text = Place();
    EXPECT_DOUBLE_EQ(text.GetOrigin().z, 0);

    OM::TagToTypedPointer<XFORM_xform>(plane)->point = Math::Point3 { 0, 0, 15 };
    // The point was written straight into the transform, so the entity must be logged before the
    // update can carry the change to the text in the assembly, from z = 0 to z = 15.
    UPDATE_log_entity_to_update(plane);
    UPDATE_do_update_no_message();
    EXPECT_DOUBLE_EQ(text.GetOrigin().z, 15);
}

TEST_F(PmiPlane, StaysOnASlantedSectionInTheNextDialog)
{
    // Oblique axes bring rounding with them, unlike the whole numbers in
    // FollowsTheSectionOfTheView. The next dialog must still find the same plane, not merely a
    // similar one.
    const Math::Matrix3 cut = Math::UprightOrientation({ 0.3, -0.7, 0.2 });
    Display::DynamicSection::Create(view, cut, { 1, 2, 3 });
    Open();
    user.Switch(sectionPlane, true);
    const Tag plane = Place().GetPlane();

    Open();
    EXPECT_EQ(Annotation().GetPlane(), plane);
    ExpectNear(Row(Annotation().GetOrientation(), 2), Row(cut, 2));
}

TEST_F(PmiPlane, TakesNoSectionThatHasNoPlane)
{
    // Announced first, because the attempt to use a section without a plane raises this fault on
    // the way.
    ExpectFault("tagPlane");
    Display::DynamicSection::Create(view, {}, {})->hasPlane = false;
    Open();
    const Tag plane = Annotation().GetPlane();
    user.Switch(sectionPlane, true);
    EXPECT_FALSE(IsOn(sectionPlane));
    EXPECT_TRUE(user.IsShown(lock));
    EXPECT_EQ(Annotation().GetPlane(), plane);
    // Other messages may appear, and none at all is fine too; only one about conflicts would fail
    // the test.
    for (const UString& message : TakeMessages())
        EXPECT_EQ(message.find("conflicts", 0), UString::npos);
}

TEST_F(PmiPlane, ForgetsAPlaneThatIsUnlockedBeforeThereIsAnAnnotation)
{
    // Differs from the plane of the view, so the last check can tell that the block went back to
    // the default of the part.
    Annot::GetRoot(part)->defaultPlane = Annot::planeTypeXZ;
    user.Open(OM::TypeName<DialogWithSceneItems>::value);
    ASSERT_FALSE(Block().GetPreviewObject());
    ASSERT_TRUE(OwnPlane().user_pick(CreateSlope()));
    user.Switch(lock, true);
    // Locking a picked system records it as the last plane of the user even without an annotation.
    // Unlocking has to clear that record, or a later text could take up a plane that was given up.
    EXPECT_TRUE(PMI::GetRootOfPart(part)->GetLastUserDefinedPlane());
    user.Switch(lock, false);
    EXPECT_FALSE(PMI::GetRootOfPart(part)->GetLastUserDefinedPlane());
    EXPECT_EQ(Block().GetPlaneMethod(), UICompPlane::xcZcPlane);
}

TEST_F(PmiPlane, LeavesAPlaneThatIsNoLongerPossible)
{
    using Annot::PlaneBuilder;
    Annot::GetRoot(part)->defaultPlane = Annot::planeTypeYZ;
    Open();
    ASSERT_TRUE(Selector().UserPickPlane(xcZc));
    const struct {
        PlaneBuilder::Method refused;
        UICompPlane::OrientationMethod next;
        const char* why;
    } rows[] = {
        { PlaneBuilder::planeXZ, UICompPlane::ycZcPlane, "the default" },
        { PlaneBuilder::planeYZ, UICompPlane::xcYcPlane, "the first possible one" },
        { PlaneBuilder::modelView, UICompPlane::xcYcPlane, "still possible" },
        { PlaneBuilder::planeXY, UICompPlane::xcYcPlane, "there is no other" },
    };
    // The refusals add up from row to row. XZ goes first and leads to the default YZ; without YZ
    // the first possible plane is XY. Losing the model view changes nothing, and once XY is
    // refused too the block stays there, as nothing is left.
    for (const auto& row : rows) {
        Refuse(row.refused);
        Block().ManagePlaneMethod();
        EXPECT_EQ(Block().GetPlaneMethod(), row.next) << row.why;
    }
}

TEST_F(PmiPlane, ShowsTheSelectorWhileThePlaneIsFreeAndTheCustomerWantsIt)
{
    Open();
    EXPECT_TRUE(user.IsShown(selector));
    user.Switch(lock, true);
    EXPECT_FALSE(user.IsShown(selector));

    System::Settings::Set(System::SettingKind::CustomerDefault, "PMI_ShowPlanora", false);
    Open();
    EXPECT_FALSE(user.IsShown(selector));
}

TEST_F(PmiPlane, UnlocksAgainWhenTheAnnotationRefuses)
{
    Open();
    const Tag plane = Annotation().GetPlane();
    // An inherited PMI object makes the annotation refuse a new plane, so the lock fails after it
    // has been asked for.
    PMI::PmiObject::Find(Annotation().GetTag())->inherited = true;
    const std::size_t before = CountEntities();
    user.Switch(lock, true);
    EXPECT_EQ(TakeMessages().size(), 1u);
    EXPECT_FALSE(IsOn(lock));
    EXPECT_FALSE(IsOn("m_origin/m_plane/m_lockPlaneButton"));
    EXPECT_EQ(Annotation().GetPlane(), plane);
    // The copy made for the lock must be gone again, together with its coordinate system, so the
    // count is the same as before.
    EXPECT_EQ(CountEntities(), before);
    EXPECT_FALSE(PMI::GetRootOfPart(part)->GetAnnotationPlaneData()->IsPlaneLocked());
}

TEST_F(PmiPlane, IsLockedFromEverywhere)
{
    Open();
    EXPECT_EQ(Menu(), (Labels { "Lock Plane", "Alternate Plane" }));
    ChooseFromMenu(user, "Lock Plane");
    EXPECT_TRUE(IsOn(lock));
    EXPECT_EQ(Menu(), Labels { "Unlock Plane" });
    const Tag locked = Annotation().GetPlane();
    // While the plane is locked, the key for the alternate plane must do nothing.
    user.PressKey("A", alt);
    EXPECT_EQ(Annotation().GetPlane(), locked);

    user.PressKey("L", alt);
    EXPECT_FALSE(IsOn(lock));

    UICOMP* last = nullptr;
    // The call hands back through its first argument the control it laid out last. While unlocked
    // that is the alternate plane control, and the lock button is found as its left neighbour.
    Block().AddUIComponentToSceneDialog(last, true, nullptr, nullptr);
    EXPECT_EQ(last, user.Control(alternate).AskSceneCopy());
    auto* button = OM::Cast<UICOMP_toggle>(last->ask_dialog_layout()->AskAttachment(UIFW_dialog_layout::left));
    ASSERT_NE(button, nullptr);
    EXPECT_STREQ(button->ask_title(), "Unlocked Plane (Alt+L)");
    ASSERT_TRUE(button->user_switch(true));
    EXPECT_TRUE(IsOn(lock));
    // The assignment yields the variable itself, so it is reset and passed by reference in one
    // step. Now that the plane is locked, the button comes last and no alternate control follows
    // it.
    Block().AddUIComponentToSceneDialog(last = nullptr, true, nullptr, nullptr);
    EXPECT_EQ(last, button);
    EXPECT_STREQ(button->ask_title(), "Locked Plane (Alt+L)");
}

TEST_F(PmiPlane, TakesNoLockWhereNoneIsShown)
{
    Open();
    ANNOT_annotation& text = Place();
    Open(&text);
    // The toggle is hidden for an annotation that exists, and the key must not get round that.
    user.PressKey("L", alt);
    EXPECT_FALSE(IsOn(lock));
}

TEST_F(PmiPlane, WarnsOfTheReasonThatCountsMost)
{
    Open();
    Block().SetShowWarningOnDefinedPlanes(true);
    ASSERT_TRUE(OwnPlane().user_pick(CreateSlope()));
    user.Switch(lock, true);
    // One message for each step. After the lock the plane is still one the user defined, yet only
    // the warning about the lock is given, as it outranks the other.
    EXPECT_EQ(TakeMessages(),
        (std::vector<UString> { "Creating a dimension on a user defined annotation plane can result in a projected "
                                "dimension value.",
            "Creating a dimension on a locked plane can result in a projected dimension value." }));
}

}

}
