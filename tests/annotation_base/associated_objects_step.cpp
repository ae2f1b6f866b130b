/*
 * Checks the step that selects the associated objects of a PMI inside two host dialogs: one gets
 * it from the factory and sets it between two other selections, the other has it as an ordinary
 * child and applies it itself. Start() fills the data object, opens the host and keeps a pointer
 * to the step, so it has to run before a test uses step. The tests then look at the objects in the
 * step, at where the focus goes and at what reaches the PMI. The last case needs no dialog and
 * calls the focus functions with null.
 */
#include "annotation/associated_objects/UICOMP_PMI_assoc_objects.h"
#include "annotation/associated_objects/component_focus.h"
#include "host/dialog/framework.h"
#include "host/object_model/schema.h"
#include "host/part/occurrences.h"
#include "host/pmi/editing_services.h"
#include "host/pmi/pmi_object.h"
#include "host/pmi/stacks.h"
#include "host/system/errors.h"
#include "tests/annotation_base/dialog_test.h"

namespace Quor::Tests {

namespace {

// Launches the step, with another selection behind it.
class StepDialog : public UICOMP {
    OM_CLASS(StepDialog, UICOMP)
public:
    void init(OM::MethodicObject* data) override
    {
        Base::init(data);
        create_tree(nullptr, false);
    }

    UICOMP* create_child_component(const OM::AttributeId& key) override
    {
        // Only the step comes from the factory, which gets the data object that the dialog was
        // opened with. The two selections are made by the base class.
        return key == m_stepAttId
            ? UICOMP_PMI_assoc_objectsFactory::Create(OM::Cast<UI_PMIAO_data>(ask_component()), false)
            : Base::create_child_component(key);
    }

    OM_CHILD(UICOMP_selection, m_before);
    OM_CHILD(UICOMP_PMI_assoc_objects, m_step);
    OM_CHILD(UICOMP_selection, m_after);
};
OM_SCHEMA(StepDialog, OM::Component, OM_ATTRIBUTE(0, m_before), OM_ATTRIBUTE(1, m_step), OM_ATTRIBUTE(2, m_after));

// Has the step as a child of its own.
class ReferencesDialog : public UICOMP {
    OM_CLASS(ReferencesDialog, UICOMP)
public:
    void init(OM::MethodicObject* data) override
    {
        Base::init(data);
        create_tree(nullptr, false);
        // This step does not come from the factory, so it gets its data here, once create_tree has
        // been called for the children.
        m_step->SetTypesObjectData(OM::Cast<UI_PMIAO_data>(data));
    }

    // Forwards the apply to the step; this is how its picks reach the PMI when the user confirms
    // the dialog.
    int on_apply() override { return m_step->on_apply(); }

    OM_CHILD(UICOMP_PMI_assoc_objects, m_step);
};
OM_SCHEMA(ReferencesDialog, OM::Component, OM_ATTRIBUTE(0, m_step));

class AssociatedObjectsStep : public AnnotationDialog {
protected:
    // Opens a host dialog for the PMI. The data is complete before the dialog opens because the
    // dialog hands it on to the step in its init. An empty list of kinds sets no filter of the
    // test's own.
    template <class Class> void Start(const ANNOT_annotation* pmi, const std::vector<SEL_filter_triple_s>& kinds = {})
    {
        auto* data = OM::NewObject<UI_PMIAO_data>();
        data->SetAnnotation(pmi->GetTag(), kinds);
        step = Open<Class>(data).m_step;
    }

    UICOMP_PMI_assoc_objects* step = nullptr;
};

TEST_F(AssociatedObjectsStep, GoesBackToWhereItWasEntered)
{
    Start<StepDialog>(CreatePmi({ faces[2] }));
    // The focus marks the point of entry to which reset() returns. Both later picks are dropped,
    // faces[2] from the PMI stays, and the focus moves on to the selection after the step.
    user.Focus(step);
    user.Pick("m_step", faces[0]);
    user.Pick("m_step", faces[1]);
    EXPECT_EQ(step->ask_associated_objects().objects, (std::vector<Tag> { faces[2], faces[0], faces[1] }));
    step->reset();
    EXPECT_EQ(step->flatten(), std::vector { faces[2] });
    EXPECT_EQ(UIFW_ask_uifw()->FindInFocus(nullptr), &user.Control("m_after"));
}

TEST_F(AssociatedObjectsStep, HandsTheFocusOnWhenItIsSwitchedOff)
{
    Start<StepDialog>(CreatePmi({}));
    user.Focus(step);
    const char* toggle = "m_step/m_associatedObjectsEnabled";
    EXPECT_TRUE(user.Control<UICOMP_toggle>(toggle).ask_value());
    // Switching the step off while it has the focus passes the focus to the next selection;
    // switching it on again brings the focus back.
    user.Switch(toggle, false);
    EXPECT_EQ(UIFW_ask_uifw()->FindInFocus(nullptr), &user.Control("m_after"));
    user.Switch(toggle, true);
    EXPECT_EQ(UIFW_ask_uifw()->FindInFocus(nullptr), step);
}

TEST_F(AssociatedObjectsStep, IsReachedByItsKeyAndLeavesNoScopeBehind)
{
    Start<StepDialog>(CreatePmi({}));
    user.PressKey("o", 0);
    EXPECT_EQ(UIFW_ask_uifw()->FindInFocus(nullptr), step);
    // One scope is open while the dialog is, and the cancel must close it again.
    EXPECT_EQ(Headless::AskContextSelectionScopes(), 1);
    user.Cancel();
    EXPECT_EQ(Headless::AskContextSelectionScopes(), 0);
}

TEST_F(AssociatedObjectsStep, HasNothingToResetBeforeItWasEntered)
{
    Start<StepDialog>(CreatePmi({ faces[0] }));
    // Without an entry there is no state to return to, so reset() reports false and leaves the
    // objects alone.
    EXPECT_FALSE(step->reset());
    EXPECT_EQ(step->flatten(), std::vector { faces[0] });
}

TEST_F(AssociatedObjectsStep, HandsItsPicksToThePmiWhenItsDialogApplies)
{
    ANNOT_annotation* pmi = CreatePmi({ faces[0] });
    Start<ReferencesDialog>(pmi);
    // As a child of its own the step shows no toggle, and reset() does nothing even after a pick.
    // The picks reach the PMI only when the dialog is confirmed.
    EXPECT_FALSE(user.Control("m_step/m_associatedObjectsEnabled").ask_visibility());
    user.Pick("m_step", faces[1]);
    EXPECT_FALSE(step->reset());
    user.Okay();
    EXPECT_EQ(ObjectsOf(*pmi), (std::vector { faces[0], faces[1] }));

    user.Open(pmiTextDialog, pmi);
    EXPECT_EQ(Objects().flatten(), (std::vector { faces[0], faces[1] }));
}

TEST_F(AssociatedObjectsStep, LeavesOutWhatAComponentHides)
{
    const Tag bolt = Headless::CreatePart("bolt"), line = Headless::CreateLine({}, { 10, 0, 0 }, bolt);
    const Tag hidden = OCC_ask_occ_of_proto_in_part_occ(line, Headless::AddComponent(part, bolt));
    // Hides the occurrence in the assembly, not the line in its own part, and does so before the
    // step reads the PMI. The faces on either side of it keep their order.
    OM::TagToTypedPointer<RM_entity>(hidden)->hidden = true;
    Start<StepDialog>(CreatePmi({ faces[1], hidden, faces[0] }));
    EXPECT_EQ(step->flatten(), (std::vector { faces[1], faces[0] }));
}

TEST_F(AssociatedObjectsStep, TakesTheKindsThatItsDataName)
{
    const Tag point = Headless::CreatePoint({});
    // The filter names points only, so of the two objects offered the face is left out.
    Start<ReferencesDialog>(CreatePmi({}), { { RM_point, -1, 0 } });
    step->user_pick_many({ faces[0], point });
    EXPECT_EQ(step->flatten(), std::vector { point });
}

TEST_F(AssociatedObjectsStep, KeepsToTheStackOfItsOwnPmi)
{
    const ANNOT_annotation* upper = CreatePmi({});
    PMI::PmiStackManager::Stack(upper->GetTag(), CreatePmi({ faces[0] })->GetTag());
    Start<StepDialog>(upper);

    // Makes a second step for a PMI outside the stack. The first step must still judge by its own
    // PMI: faces[0] belongs to the stack and is taken, faces[1] is not.
    auto* otherData = OM::NewObject<UI_PMIAO_data>();
    otherData->SetAnnotation(CreatePmi({})->GetTag());
    UICOMP_PMI_assoc_objectsFactory::Create(otherData, true);
    step->user_pick_many({ faces[0], faces[1] });
    EXPECT_EQ(step->flatten(), std::vector { faces[0] });
}

TEST(ComponentFocus, CanNotGoToNoComponent)
{
    // The try block is the body of the loop, so an exception from one operation does not keep the
    // next from being tested. ADD_FAILURE is reached only if an operation returns without
    // throwing.
    for (const auto operation : { FocusComponent, FocusNextComponent, RefreshNextComponentItems })
        try {
            operation(nullptr);
            ADD_FAILURE();
        } catch (const Error::Exception& error) {
            EXPECT_EQ(error.askCode(), 3720003);
        }
}

}

}
