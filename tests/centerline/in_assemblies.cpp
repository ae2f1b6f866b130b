// Centerlines on the geometry of a component that is turned and moved.

#include "host/part/occurrences.h"
#include "host/part/part_context.h"
#include "host/pmi/design_in_context.h"
#include "tests/centerline/centerline_test.h"
#include "tests/support/near.h"

namespace Quor::Tests {

namespace {

// The assembly shows the first hole at (480, 335).
class CenterlinesOnComponent : public CenterlineTest {
protected:
    // Runs after the members below have been set, so assembly and component exist by now.
    CenterlinesOnComponent()
    {
        PART_set_displayed_part(assembly);
        Headless::CreateView();
    }

    void WorkInContext() const
    {
        // The assembly stays displayed while the component's part becomes the work part. Users
        // then pick occurrences, but the centerlines land in the fixture's part, where All finds
        // them.
        CONTEXT_set_work_occ(component);
        PMI::IPMIDesignInContextManager::SetDesignInContext(true);
    }

    Tag Shown(Tag object) const { return OCC_ask_occ_of_proto_in_part_occ(object, component); }

    void TakeAngleOf(Tag line)
    {
        user.Switch("m_settings/m_associativeAngle/m_associative", true);
        ASSERT_TRUE(Dialog().GetSettings()->GetAngleLine()->user_pick({ .object = line }));
    }

    // Sends (x, y) to (500 - y, 300 + x). Hole (35, 20) thus appears at (480, 335).
    static constexpr Math::Matrix4 quarterTurn { { 0, -1, 0, 500, 1, 0, 0, 300, 0, 0, 1, 0, 0, 0, 0, 1 } };
    const Tag slant = Headless::CreateLine({}, { 30, 40, 0 });
    const Tag shaft = Shaft(0);
    // The assembly has to be declared before the component, whose initializer uses it.
    const Tag assembly = Headless::CreatePart("assembly");
    const Tag component = Headless::AddComponent(assembly, part, quarterTurn);
};

TEST_F(CenterlinesOnComponent, TakeTheObjectsOfTheWorkPartAndNoOthers)
{
    // The same hole in a second component of the same part. It is refused because that component
    // is not the one being worked in.
    const Tag elsewhere = OCC_ask_occ_of_proto_in_part_occ(holes[2], Headless::AddComponent(assembly, part));
    WorkInContext();
    user.Open(centerMark);
    UICOMP_selection& objects = *Dialog().GetObjectSelection();
    EXPECT_FALSE(objects.user_pick({ .object = elsewhere }));
    Pick({ Shown(holes[1]), Shown(holes[0]) });
    ASSERT_TRUE(objects.user_deselect(Shown(holes[1])));
    // Occurrences were picked, but the prototype is recorded, as the mark lives in the same part
    // as the hole.
    EXPECT_EQ(Associated().flatten(), std::vector { holes[0] });
    ExpectNear(Dialog().GetAssociativityHandle(0)->GetDragHandle()->ask_origin(), { 480, 335, 0 });
    TakeAngleOf(Shown(slant));
    user.Okay();
    // In the part's own coordinates the line runs along (0.6, 0.8). Six units from (35, 20) end at
    // (38.6, 24.8), without the turn of the component.
    ExpectNear(All().at(0)->GetLines()[0].end, { 38.6, 24.8, 0 });
}

TEST_F(CenterlinesOnComponent, AreLengthenedWhereTheyAreShown)
{
    WorkInContext();
    user.Open(axis);
    Pick({ Shown(shaft) });
    // The handle is placed in the assembly: the shaft's axis appears at (500, 300) and its end at
    // 40 is extended by 3. The stored line keeps to the part and has no such offset.
    ExpectNear(Dialog().GetExtensionHandles()[1]->ask_origin(), { 500, 300, 43 });
    user.Drag(Dialog().GetExtensionHandles()[1], { 500, 300, 52 });
    ExpectNear(All().at(0)->GetLines()[0].end, { 0, 0, 52 });
}

TEST_F(CenterlinesOnComponent, FollowHoleAndLineThroughTwoAssemblies)
{
    const Tag machine = Headless::CreatePart("machine");
    PART_set_displayed_part(machine);
    Headless::CreateView();
    const Tag inner = OCC_ask_occ_of_proto_in_part_occ(component, Headless::AddComponent(machine, assembly));
    user.Open(centerMark);
    Pick({ OCC_ask_occ_of_proto_in_part_occ(holes[0], inner) });
    TakeAngleOf(OCC_ask_occ_of_proto_in_part_occ(slant, inner));
    user.Okay();
    // All would look in the fixture's part, but this mark belongs to the machine.
    const Annot::CenterlineObject& mark = *OM::AskObjectsOfPart<Annot::CenterlineObject>(machine).at(0);
    // Here the turn does count: the direction (0.6, 0.8) becomes (-0.8, 0.6), and six units from
    // (480, 335) end at (475.2, 338.6).
    ExpectNear(mark.GetLines()[0].end, { 475.2, 338.6, 0 });

    OM::TagToTypedPointer<Headless::GeometricEntity>(slant)->SetShape(
        { .kind = Headless::ShapeKind::Line, .end = { 30, 0, 0 } });
    UPDATE_do_update_no_message();
    // The line now lies along x in its part, which the turn makes y, so the end is 335 + 6.
    ExpectNear(mark.GetLines()[0].end, { 480, 341, 0 });
    Delete(holes[0]);
    EXPECT_TRUE(mark.NeedsRepair());
}

}

}
