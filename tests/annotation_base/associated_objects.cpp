/*
 * Drives the dialogs' selection of associated objects through the fixture's user and compares the
 * result with the tags that the annotation holds. One case works on a linear dimension, which
 * keeps two sets of objects; the others open the PMI text dialog, pick or deselect in its block
 * and read the block through Objects() or the annotation through ObjectsOf. Geometry, contexts,
 * stacks and filters are set up before the picks that depend on them, because the same pick can be
 * taken or refused according to that state.
 */
#include "annotation/associated_objects/AnnotUI_UICompAssociatedObjectsSets.h"
#include "host/annotation/centerline/region_queries.h"
#include "host/annotation/core/annotation_preferences.h"
#include "host/annotation/core/annotation_services.h"
#include "host/annotation/core/associated_objects_builder.h"
#include "host/annotation/dimension/dimension_builder.h"
#include "host/automation/journal.h"
#include "host/dialog/context_menu.h"
#include "host/dialog/framework.h"
#include "host/dialog/named_properties.h"
#include "host/drawing/sheets.h"
#include "host/object_model/schema.h"
#include "host/part/occurrences.h"
#include "host/pmi/design_in_context.h"
#include "host/pmi/pmi_object.h"
#include "host/pmi/stacks.h"
#include "tests/annotation_base/dialog_test.h"

namespace Quor::Tests {

namespace {

TEST_F(AnnotationDialog, KeepsTwoSetsOfObjectsApart)
{
    // Set before the dialog opens, because the test then chooses the directed measurement in it.
    Annot::GetRoot(part)->allowsDirectedDimensions = true;
    const Tag edge = Headless::CreateLine({}, { 70, 0, 0 });
    user.Open("Quor::PMIUI::UICompLinearDimension");
    user.Choose("m_measurementType", Annot::directedMeasurement);
    user.Pick("m_firstAssociativity", edge);
    auto* sets = AnnotUI::UICompGlue::FindComponent<AnnotUI::UICompAssociatedObjectsSets>(user.AskDialog());
    const auto* builder = OM::Cast<Annot::AssociatedObjectsSetsBuilder>(sets->ask_component());

    // Set 1 gets one face and set 2 gets two. Objects handed over by code do not count as
    // explicitly selected; the flag turns on only with the user's pick of faces[3] below.
    sets->SetAssociatedObjectsSets({ { { faces[0] }, { faces[1], faces[2] } } });
    EXPECT_FALSE(sets->HasExplicitlySelected());
    ASSERT_TRUE(sets->GetObjectsSet2()->GetObjects()->user_pick({ .object = faces[3] }));
    EXPECT_TRUE(sets->HasExplicitlySelected() && builder->GetExplicitlySelected());
    // The selected objects are those of set 1 followed by those of set 2, with the pick at the
    // end: 0, then 1, 2 and 3.
    EXPECT_EQ(sets->GetSelectedObjects(), (std::vector<Tag> { faces[0], faces[1], faces[2], faces[3] }));
    EXPECT_EQ(builder->GetObjectsSet1()->AskObjects(), std::vector<Tag> { faces[0] });

    // The reset of the whole lasts only until the next update(), which gathers the flag from the
    // sets again.
    sets->ResetExplicitlySelected();
    EXPECT_FALSE(sets->HasExplicitlySelected());
    sets->update();
    EXPECT_TRUE(sets->HasExplicitlySelected()) << "the second set still knows";

    // Only set 1 gets a new list. Set 2 keeps faces 1, 2 and 3, hence the size of 3.
    sets->SetAssociatedObjectsSets({ { { faces[4] } } });
    EXPECT_EQ(sets->GetAssociatedObjectsSets()[0], std::vector { faces[4] });
    EXPECT_EQ(sets->GetAssociatedObjectsSets()[1].size(), 3u) << "an empty list changes nothing";

    // The caller provides the storage: items points at two local structs, so the count is asserted
    // to be 2 before they are filled.
    DYN_POP_item_s first, second, *items[] = { &first, &second };
    ASSERT_EQ(sets->ask_num_popup_items(nullptr), 2);
    ASSERT_EQ(sets->ask_popup_items(nullptr, items), 2);
    EXPECT_EQ(second.label, "Select Measured Object");
    // The first menu item moves the focus to the selection of set 1.
    user.RunMenuItem(&first);
    EXPECT_EQ(UIFW_ask_uifw()->FindInFocus(nullptr), sets->GetObjectsSet1()->GetObjects());
}

TEST_F(AnnotationDialog, IsNotAssociatedWithWhatBoundsARegion)
{
    const Tag sheet = Drawing::AddSheet(part, "A3", PART_millimetres, 297, 420);
    // Both points lie at the same place and are shown on the same sheet. They differ only in that
    // one bounds a region, so a refusal can have no other cause.
    const auto drawPoint = [=] {
        const Tag point = Headless::CreatePoint({ 50, 50, 0 });
        OM::TagToTypedPointer<RM_displayable_entity>(point)->views.Append(
            OM::TagToTypedPointer<OM::TaggedObject>(sheet));
        return point;
    };
    const Tag boundary = drawPoint(), other = drawPoint();
    OM::NewObject<Annot::BaseRegion>()->boundary.Append(OM::TagToTypedPointer<Headless::GeometricEntity>(boundary));

    user.Open(pmiTextDialog);
    EXPECT_FALSE(user.Pick(associatedObjects, boundary));
    user.Pick(associatedObjects, other);
}

TEST_F(AnnotationDialog, KeepsTheObjectsThatTheUserPicksForIt)
{
    user.Open(pmiTextDialog);
    user.Enter("m_text", "FLAT");
    user.Pick(associatedObjects, faces[0]);
    // A pick leaves two journal entries, the selection and after it the flag for explicit
    // selection, so the selection is the last but one.
    EXPECT_EQ(JAM::GetJournal().end()[-2].interfaceName, "OrvoOpen.SelectObjectList");
    EXPECT_EQ(JAM::GetJournal().back().operation, "ExplicitlySelected") << "a script infers none either";
    user.Pick(associatedObjects, faces[1]);
    // Undo takes back only the second pick, so the text is placed with faces[0] alone. The cancel
    // comes after the placement and does not remove that text.
    user.Undo();
    Place({ 40, 30, 0 });
    user.Cancel();

    ASSERT_EQ(Headless::AskAnnotations().size(), 1u);
    EXPECT_EQ(ObjectsOf(*Headless::AskAnnotations()[0]), std::vector { faces[0] });
    user.Open(pmiTextDialog, Headless::AskAnnotations()[0]);
    EXPECT_EQ(Objects().flatten(), std::vector { faces[0] });
}

TEST_F(AnnotationDialog, IsAssociatedWithGeometryButNotWithOtherTexts)
{
    const Tag text = CreatePmi({})->GetTag(), plane = Headless::CreateDatumPlane({}, { 0, 0, 1 });
    const Tag line = Headless::CreateLine({}, { 10, 0, 0 }), point = Headless::CreatePoint({});
    user.Open(pmiTextDialog);
    // All five are offered in one go. The text drops out and the other four stay in the order in
    // which they were given.
    Objects().user_pick_many({ text, plane, line, point, faces[0] });
    EXPECT_EQ(Objects().flatten(), (std::vector { plane, line, point, faces[0] }));

    // With a filter that names annotations a text can be picked after all, though not while it is
    // suppressed. The same text is tried in both states, so only the flag makes the difference.
    Dialog().GetAssociatedObjects()->SetFilterTriples({ { RM_annotation, -1, 0 } });
    PMI::PmiObject::Find(text)->suppressed = true;
    EXPECT_FALSE(user.Pick(associatedObjects, text));
    PMI::PmiObject::Find(text)->suppressed = false;
    user.Pick(associatedObjects, text);
}

TEST_F(AnnotationDialog, TakesWhatAComponentShowsButNotTheComponentInsideAnAssembly)
{
    // The line belongs to the bolt's own part. In the assembly it is picked through its occurrence
    // in the component, not by its own tag.
    const Tag bolt = Headless::CreatePart("bolt"), line = Headless::CreateLine({}, { 10, 0, 0 }, bolt);
    const Tag component = Headless::AddComponent(part, bolt);
    // Outside design in context the component itself can be picked, inside it cannot; the line
    // that it shows can be picked either way. The mode is set before each dialog opens.
    for (bool isInContext : { false, true }) {
        PMI::IPMIDesignInContextManager::SetDesignInContext(isInContext);
        user.Open(pmiTextDialog);
        EXPECT_EQ(user.Pick(associatedObjects, component), !isInContext);
        user.Pick(associatedObjects, OCC_ask_occ_of_proto_in_part_occ(line, component));
        user.Cancel();
    }
}

class NeedsItsFirstObject : public Annot::Context, public Annot::IAssociatedObjectService {
    OM_CLASS(NeedsItsFirstObject, Annot::Context)
public:
    bool CanRemove(Tag annotation, Tag object) override
    {
        // The number of an associated object counts from 1. With faces 0 and 1 on the annotation,
        // removing faces[0] gives false and is refused, while removing faces[1] gives true.
        return OM::TagToTypedPointer<ANNOT_annotation>(annotation)->GetNthAssociatedObject(1) != object;
    }
};
OM_SCHEMA(NeedsItsFirstObject, OM::ModelClass);

TEST_F(AnnotationDialog, KeepsAnObjectThatItsAnnotationNeeds)
{
    ANNOT_annotation* annotation = CreatePmi({ faces[0], faces[1] });
    // The context is what answers whether an object may go, so the annotation gets it before the
    // dialog opens.
    annotation->context = OM::NewObject<NeedsItsFirstObject>();
    user.Open(pmiTextDialog, annotation);
    EXPECT_FALSE(user.Deselect(associatedObjects, faces[0]));
    user.Deselect(associatedObjects, faces[1]);
    EXPECT_EQ(ObjectsOf(*annotation), std::vector { faces[0] });
}

TEST_F(AnnotationDialog, WaitsForARequiredObjectAndDoesNotTakeNoneForOne)
{
    user.Open(pmiTextDialog, CreatePmi({}));
    AnnotUI::UICompAssociatedObjects& block = *Dialog().GetAssociatedObjects();
    UI::FW::SetStringProperty(&block, "Cue", "Select the plated face");
    EXPECT_STREQ(Objects().ask_cue(), "Select the plated face");

    block.SetStepStatus(UIFW_STEP_required);
    // A null tag must not count as the required object: okay() still refuses after it and accepts
    // only once real faces are added.
    block.AddObject(NULL_TAG);
    EXPECT_FALSE(Dialog().okay());
    block.AddMultipleObjects({ faces[0], faces[1] });
    EXPECT_TRUE(Dialog().okay());
    EXPECT_EQ(block.GetLastSelectedObject(), faces[1]);
}

TEST_F(AnnotationDialog, InfersItsObjectsFromLeadersUntilTheUserPicksOne)
{
    ANNOT_annotation* annotation = CreatePmi({}, { 60, 60, 0 });
    user.Open(pmiTextDialog, annotation);
    // Until the user picks an associated object, the list follows the leader ends: two ends give
    // two objects, and taking one end away removes its object too.
    user.Pick(leaderEnd, faces[0]);
    user.Pick("m_leader/m_leaders/m_rows[1]/m_leader", edge);
    EXPECT_EQ(ObjectsOf(*annotation), (std::vector { faces[0], edge }));
    user.Deselect(leaderEnd, faces[0]);
    EXPECT_EQ(ObjectsOf(*annotation), std::vector { edge });

    // The explicit pick stops the inference. The edge found before stays and faces[2] joins it,
    // but the new leader end on faces[1] adds nothing.
    user.Pick(associatedObjects, faces[2]);
    user.Pick(leaderEnd, faces[1]);
    EXPECT_EQ(ObjectsOf(*annotation), (std::vector { edge, faces[2] }));
    user.Okay();

    // The annotation remembers that its objects were picked, so a new leader end in a reopened
    // dialog adds none either.
    user.Open(pmiTextDialog, annotation);
    user.Pick(leaderEnd, faces[3]);
    EXPECT_EQ(ObjectsOf(*annotation), (std::vector { edge, faces[2] })) << "also in the next dialog";
}

TEST_F(AnnotationDialog, TakesObjectsAndAngleOfTheAnnotationOnWhichItIsPlaced)
{
    // The lower text has an object and an angle of 30 degrees. The new one starts with neither, so
    // whatever it has at the end came from the placement.
    const ANNOT_annotation* lower = CreatePmi({ faces[0] }, { 100, 100, 0 }, 30);
    user.Open(pmiTextDialog);
    user.Enter("m_text", "ROUND");
    // The preview becomes the placed annotation, which is why this pointer is still used after the
    // dialog has ended.
    ANNOT_annotation* upper = Preview();
    user.Focus(&user.Control(location));
    user.MoveCursor(lower->GetOrigin());
    user.Pick(location, { .object = lower->GetTag(), .point = { 100, 101, 0 } });
    user.Cancel();

    EXPECT_EQ(PMI::PmiStackManager::GetStack(lower->GetTag()), (std::vector { lower->GetTag(), upper->GetTag() }));
    EXPECT_EQ(ObjectsOf(*upper), std::vector { faces[0] });
    EXPECT_DOUBLE_EQ(upper->GetAngle(), lower->GetAngle());
}

TEST_F(AnnotationDialog, TakesOnlyObjectsOfItsStack)
{
    ANNOT_annotation* upper = CreatePmi({});
    // The stack is made before the dialog opens. Its only object is faces[0], so that face is
    // accepted and faces[1] is refused, although a leader may still end there.
    PMI::PmiStackManager::Stack(upper->GetTag(), CreatePmi({ faces[0] })->GetTag());
    user.Open(pmiTextDialog, upper);
    EXPECT_FALSE(user.Pick(associatedObjects, faces[1]));
    user.Pick(associatedObjects, faces[0]);
    EXPECT_TRUE(user.Pick(leaderEnd, faces[1])) << "a leader may end anywhere";
}

}

}
