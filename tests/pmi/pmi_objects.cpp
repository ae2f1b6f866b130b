/*
 * Checks the PMI objects that stand behind annotations: their numbering, display in views,
 * occurrences in assemblies, lifetime, associated objects and stacks. The annotations are made
 * through the same builder as in a dialog, and the lookups then lead from an annotation to its PMI
 * object and back. The fixture makes a part, a view and some geometry first, since the builder
 * works on the current work part and new PMI appears in the work view.
 */
#include "host/annotation/core/associated_objects_builder.h"
#include "host/annotation/core/style_builder.h"
#include "host/display/view_dependency.h"
#include "host/display/views.h"
#include "host/drawing/sheets.h"
#include "host/geometry/shapes.h"
#include "host/part/model_update.h"
#include "host/part/occurrences.h"
#include "host/part/part_context.h"
#include "host/part/parts.h"
#include "host/pmi/design_in_context.h"
#include "host/pmi/editing_services.h"
#include "host/pmi/pmi_object.h"
#include "host/pmi/pmi_root.h"
#include "host/pmi/pmi_views.h"
#include "host/pmi/stacks.h"
#include "tests/support/near.h"
#include "tests/support/text_annotation.h"

namespace Quor::PMI {

namespace {

class PmiObjects : public ::testing::Test {
protected:
    void SetUp() override
    {
        Headless::CreatePart("bracket");
        top = Headless::CreateView();
        edge = Headless::CreateLine({}, { 100, 0, 0 });
        face = Headless::CreateDatumPlane({}, { 0, 0, 1 });
    }

    // As a PMI dialog makes it.
    static Tag CreatePmi(const std::vector<Tag>& associatedObjects, double angle = 0)
    {
        JAX_BASE_BUILDER* made = nullptr;
        // The builder comes back through the last argument as its base class and has to be cast
        // before text, style and objects can be set. Commit creates the annotation, so its tag can
        // be asked for only afterwards.
        Annot::CreateBuilder<Annot::TextBuilder, true>(CONTEXT_ask_work_part(), NULL_TAG, &made);
        auto* builder = OM::Cast<Annot::TextBuilder>(made);
        builder->SetText({ "PLATED" });
        builder->GetStyle()->SetLetteringAngle(angle);
        builder->GetAssociatedObjects()->GetOrvoobjects()->SetObjects(associatedObjects);
        EXPECT_EQ(builder->Commit(), 0);
        return OM_ask_object_tag(builder->AskObject());
    }

    Tag top, edge, face;
};

TEST_F(PmiObjects, TakeRequirementNumbersThatCanBeGivenBack)
{
    EXPECT_EQ(PmiObject::Find(CreatePmi({}))->requirementNumber, 1);
    // This PMI takes number 2 and is deleted at once. The decrement then gives the number back, so
    // the next PMI gets 2 again.
    UPDATE_delete_objects_immediately({ CreatePmi({}) });
    SMRT_MODEL_decrement_default_requirement_number(CONTEXT_ask_work_part());
    EXPECT_EQ(PmiObject::Find(CreatePmi({}))->requirementNumber, 2);
}

TEST_F(PmiObjects, NeedNoDisplayInstance)
{
    // Made directly rather than by the builder, so there is a PMI object without any annotation.
    // The update and the queries must cope with that and report zero instances and views.
    const Tag pmi = PmiObject::Create(CONTEXT_ask_work_part(), PMI_TYPE_weld)->GetTag();
    UPDATE_log_entity_to_update(pmi);
    UPDATE_do_update_no_message();

    std::vector<Tag> found;
    EXPECT_EQ(PMI_ask_type(pmi), PMI_TYPE_weld);
    EXPECT_EQ(PMI_ask_display_instances(pmi, found), 0);
    EXPECT_EQ(PMI_ask_views_of_pmi(pmi, CONTEXT_ask_work_part(), found), 0);
}

TEST_F(PmiObjects, AreChosenForOneViewWithoutLeavingTheOthers)
{
    const Tag chosen = CreatePmi({}), other = CreatePmi({}), front = Headless::CreateView("Front");
    ShowOnlyInView(front, { PMI_ask_owner(chosen) });

    std::vector<Tag> found;
    PMI_ask_views_of_pmi(chosen, CONTEXT_ask_work_part(), found);
    // Choosing the PMI for the front view adds that view and leaves the top view in place.
    EXPECT_EQ(found, (std::vector { top, front }));
    EXPECT_FALSE(DSS_IIF_is_displayed_in_a_view(other, front));
    // Only PMI is filtered out of the view; plain geometry such as the edge stays visible.
    EXPECT_TRUE(DSS_IIF_is_displayed_in_a_view(edge, front));

    UI_VIEW_change_to_work_view(front);
    const Tag later = CreatePmi({});
    PMI_ask_pmi_in_view(front, std::bitset<PMI_TYPE_count>().set(), found);
    EXPECT_EQ(found, (std::vector { PMI_ask_owner(chosen), PMI_ask_owner(later) }));
    // The filter is a set of types. Both PMI in this view are texts, so asking for welds alone
    // finds none.
    EXPECT_EQ(PMI_ask_pmi_in_view(front, std::bitset<PMI_TYPE_count>().set(PMI_TYPE_weld), found), 0);

    // Suppressing hides the PMI from both queries: one of two is left in the view, and the PMI
    // itself is in no view at all.
    PmiObject::Find(chosen)->suppressed = true;
    EXPECT_EQ(PMI_ask_pmi_in_view(front, std::bitset<PMI_TYPE_count>().set(), found), 1);
    EXPECT_EQ(PMI_ask_views_of_pmi(chosen, CONTEXT_ask_work_part(), found), 0);
}

TEST_F(PmiObjects, OccurInEachComponentAtEveryDepth)
{
    const Tag note = CreatePmi({}), hinge = Headless::CreatePart("hinge"), door = Headless::CreatePart("door");
    Headless::AddComponent(hinge, CONTEXT_ask_work_part());
    Headless::AddComponent(door, hinge);
    Headless::AddComponent(door, hinge);

    std::vector<Tag> found;
    // The bracket is in the hinge once and the hinge in the door twice, which makes two paths with
    // two objects each.
    EXPECT_EQ(PMI_ask_occurrences(door, false, found), 4) << "the PMI and its instance, twice";
    for (const Tag occurrence : found)
        EXPECT_EQ(PMI_ask_owner(occurrence), PMI_ask_owner(note));
    // The results come path by path, the PMI before its instance, so the occurrences of the note
    // are at 1 and 3.
    EXPECT_EQ(OCC_ask_occs_of_entity_in_part(note, door), (std::vector { found[1], found[3] }));
}

TEST_F(PmiObjects, LiveAsLongAsTheirAnnotations)
{
    const Tag annotation = CreatePmi({});
    ASSERT_TRUE(PMI_is_pmi(annotation));
    EXPECT_FALSE(PMI_is_pmi(Headless::CreateText("DRAFT")->GetTag()));
    const Tag pmi = PmiObject::Find(annotation)->GetTag();
    EXPECT_TRUE(PMI_is_pmi(pmi));

    // Set before the deletion, so that undoing to it restores both objects, the PMI with its old
    // tag.
    const int mark = OM::UndoLog::SetMark("delete", UNDO_visible);
    UPDATE_log_entity_to_delete(annotation);
    UPDATE_do_update_no_message();
    EXPECT_FALSE(TAG_ask_pointer_of_tag(pmi));

    OM::UndoLog::UndoToMark(mark);
    EXPECT_EQ(OM_ask_object_tag(PmiObject::Find(annotation)), pmi);
    // The bond works the other way as well: deleting the PMI takes its annotation along.
    UPDATE_delete_objects_immediately({ pmi });
    EXPECT_FALSE(TAG_ask_pointer_of_tag(annotation));
}

TEST_F(PmiObjects, AreAssociatedAsTheStepSays)
{
    const Tag annotation = CreatePmi({ edge });
    auto* data = OM::NewObject<UI_PMIAO_data>();
    data->SetAnnotation(annotation);
    EXPECT_EQ(data->GetAssociatedObjects(), std::vector { edge });

    // Replaces the whole list instead of adding to it, and the order given is the order read back.
    data->SetAssociatedObjects({ face, edge });
    PMI_associated_objects_s record;
    PMI_ask_associated_objects(annotation, record);
    EXPECT_EQ(record.objects, (std::vector { face, edge }));
    PMI_free_associated_objects(record);
    EXPECT_TRUE(record.objects.empty());
}

TEST_F(PmiObjects, ShareTheirObjectsAndAngleInAStack)
{
    const Tag lowest = CreatePmi({ edge }, 30), middle = CreatePmi({ face, edge }), single = CreatePmi({});
    // The first argument is put on top of the second. The upper symbol takes over the angle of the
    // lower one, here 30 in place of 0.
    PmiStackManager::Stack(middle, lowest);
    EXPECT_EQ(PmiStackManager::GetStack(lowest), (std::vector { lowest, middle }));
    EXPECT_FALSE(PmiStackManager::IsPartOfAStack(single));
    EXPECT_TRUE(PmiStackManager::IsPmiSymbolTopOfStack(middle));
    EXPECT_FALSE(PmiStackManager::IsPmiSymbolTopOfStack(lowest));
    EXPECT_FALSE(PmiStackManager::IsStackWithLeader(middle));
    const auto angleOf = [](Tag text) { return OM::TagToTypedPointer<ANNOT_annotation>(text)->GetAngle(); };
    EXPECT_DOUBLE_EQ(angleOf(middle), angleOf(lowest));

    std::vector<Tag> objects;
    EXPECT_EQ(PmiStackManager::GetStackAssociatedObjects(middle, objects), 2);
    // Both members refer to the edge, but it is listed once. The objects of the lowest member come
    // first.
    EXPECT_EQ(objects, (std::vector { edge, face }));

    // A symbol is in one stack at a time, so moving it takes it off the old one. The one left
    // alone there no longer counts as a stack.
    PmiStackManager::Stack(middle, single);
    EXPECT_FALSE(PmiStackManager::IsPartOfAStack(lowest));
    EXPECT_EQ(PmiStackManager::GetStack(middle), (std::vector { single, middle }));

    UPDATE_delete_objects_immediately({ single });
    EXPECT_FALSE(PmiStackManager::IsPartOfAStack(middle));
}

TEST_F(PmiObjects, AreEditedByADoubleClickUnlessSuppressed)
{
    const Tag annotation = CreatePmi({});
    EXPECT_TRUE(PMIUI::SelFilterFn(annotation));
    EXPECT_FALSE(PMIUI::SelFilterFn(edge));
    PmiObject::Find(annotation)->suppressed = true;
    EXPECT_FALSE(PMIUI::SelFilterFn(annotation));

    PMIUI::LaunchEditAnnotationCommand(annotation);
    EXPECT_EQ(Headless::TakeAnnotationToEdit(), annotation);
    // Taking the annotation also clears it, so a second call finds nothing.
    EXPECT_EQ(Headless::TakeAnnotationToEdit(), NULL_TAG);
}

TEST_F(PmiObjects, AreNotHeldOnTheScreenInADrawingView)
{
    const Tag sheet = Drawing::AddSheet(CONTEXT_ask_work_part(), "Sheet 1", PART_millimetres, 297, 420);
    // In a model view the setting stays on; for an annotation that depends on a drawing sheet the
    // check must switch it off.
    for (const auto& [view, staysLocked] : { std::pair { top, true }, std::pair { sheet, false } }) {
        const Tag annotation = CreatePmi({});
        ES_VDG_make_dependent_in_view(annotation, view);
        auto* style = OM::NewObject<Annot::DisplayStyleBuilder>();
        style->SetParallelToScreen(true);
        style->SetLockPanZoom(true);
        PMIUI::VisualEffect::CheckForInvalidLockPanZoom(style, annotation);
        EXPECT_EQ(style->GetLockPanZoom(), staysLocked);
    }
}

TEST_F(PmiObjects, AreMappedBetweenTheWorkPartAndItsAssembly)
{
    // Moves along x, and turns x into y.
    constexpr Math::Matrix4 placement { { 0, -1, 0, 100, 1, 0, 0, 0, 0, 0, 1, 0, 0, 0, 0, 1 } };
    const Tag bolt = Headless::CreatePart("bolt");
    const Tag component = Headless::AddComponent(Part::Context::GetCoreRootPartTag(), bolt, placement);
    CONTEXT_set_work_occ(component);

    using Manager = IPMIDesignInContextManager;
    Math::Point3 point { 10, 0, 5 };
    Math::Vector3 direction { 1, 0, 0 };
    // The component is the work part already, but without design in context the point must come
    // back unchanged.
    Manager::TransformPointToAssembly(point, point);
    Math::ExpectNear(point, { 10, 0, 5 });

    Manager::SetDesignInContext(true);
    // Input and output are the same variable, so the result must not be written before the input
    // is read. The placement gives x = 100 - y and y = x, which sends (10, 0, 5) to (100, 10, 5).
    Manager::TransformPointToAssembly(point, point);
    Math::ExpectNear(point, { 100, 10, 5 });
    // A direction is turned but not moved, so the shift by 100 must not show up here.
    Manager::TransformVectorToAssembly(direction, direction);
    Math::ExpectNear(direction, { 0, 1, 0 });
    Manager::TransformPointToWorkPart(point, point);
    Math::ExpectNear(point, { 10, 0, 5 });

    const Tag head = Headless::CreatePoint({ 10, 0, 5 }, bolt);
    // The pick names the occurrence and a point in the assembly. Mapping must replace both, giving
    // the object in the bolt itself and the point in the coordinates of the bolt.
    const SELECT_OBJECT_pick_s pick { .object = OCC_ask_occ_of_proto_in_part_occ(head, component),
        .point = { 100, 10, 5 } };
    EXPECT_EQ(Manager::MapPickToWorkPart(pick), (SELECT_OBJECT_pick_s { .object = head, .point = { 10, 0, 5 } }));
}

}

}
