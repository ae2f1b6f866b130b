#include "flat/UICOMP_PMI_assoc_objects.h"
#include "host/controls/toggles.h"
#include "host/dialog/framework.h"
#include "host/geometry/shapes.h"
#include "host/object_model/schema.h"
#include "host/pmi/editing_services.h"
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
        return key == m_stepAttId
            ? UICOMP_PMI_assoc_objectsFactory::Create(OM::Cast<UI_PMIAO_data>(ask_component()), false)
            : Base::create_child_component(key);
    }

    OM_CHILD(UICOMP_selection, m_before);
    OM_CHILD(UICOMP_PMI_assoc_objects, m_step);
    OM_CHILD(UICOMP_selection, m_after);
};
OM_SCHEMA(StepDialog, OM::Component, OM_ATTRIBUTE(0, m_before), OM_ATTRIBUTE(1, m_step), OM_ATTRIBUTE(2, m_after));

class AssociatedObjectsStep : public AnnotationDialog {
protected:
    void SetUp() override
    {
        auto* data = OM::NewObject<UI_PMIAO_data>();
        data->SetAnnotation(Headless::CreateText("FLAT")->GetTag());
        ASSERT_TRUE(user.Open("Quor::Tests::{anonymous}::StepDialog", data)) << LastMessage();
        step = user.Find<UICOMP_PMI_assoc_objects>("m_step");
        ASSERT_TRUE(step);
    }

    const std::vector<Tag> faces = Headless::FacesOf(Headless::CreateBox({ 0, 0, 0 }, { 30, 30, 30 }));
    UICOMP_PMI_assoc_objects* step = nullptr;
};

TEST_F(AssociatedObjectsStep, GoesBackToWhereItWasEntered)
{
    user.Focus(step);
    ASSERT_TRUE(step->user_pick({ .object = faces[0] }));
    ASSERT_TRUE(step->user_pick({ .object = faces[1] }));
    EXPECT_EQ(step->flatten(), (std::vector<Tag> { faces[0], faces[1] }));
    step->reset();
    EXPECT_EQ(step->flatten(), std::vector<Tag> {});
    EXPECT_EQ(UIFW_ask_uifw()->FindInFocus(nullptr), user.Find("m_after"));
}

TEST_F(AssociatedObjectsStep, HandsTheFocusOnWhenItIsSwitchedOff)
{
    user.Focus(step);
    auto* toggle = user.Find<UICOMP_toggle>("m_step/m_associatedObjectsEnabled");
    EXPECT_TRUE(toggle->ask_value());
    ASSERT_TRUE(toggle->user_switch(false));
    EXPECT_EQ(UIFW_ask_uifw()->FindInFocus(nullptr), user.Find("m_after"));
    ASSERT_TRUE(toggle->user_switch(true));
    EXPECT_EQ(UIFW_ask_uifw()->FindInFocus(nullptr), step);
}

}

}
