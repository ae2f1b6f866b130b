#include <gtest/gtest.h>

#include "annotation/origin/AnnotUI_IMoveOriginOverlay.h"
#include "host/annotation/core/annotation_object.h"
#include "host/blocks/placement/rubberband.h"
#include "host/controls/selection.h"
#include "host/controls/toggles.h"
#include "host/dialog/framework.h"
#include "host/dialog/scripted_user.h"
#include "host/display/views.h"
#include "host/geometry/shapes.h"
#include "host/object_model/schema.h"
#include "host/object_model/undo_log.h"
#include "host/part/parts.h"
#include "tests/support/near.h"
#include "tests/support/text_annotation.h"

namespace Quor::Tests {

using Math::ExpectNear;

// Measures something; meanwhile present annotations can be moved.
class MeasuringDialog : public UICOMP, public AnnotUI::IMoveOriginOverlay {
    OM_CLASS(MeasuringDialog, UICOMP)
public:
    void init(OM::MethodicObject* object) override
    {
        Base::init(object);
        create_tree(nullptr, false);
    }
    void dialog_post_constructor(DLG_cb_data_s*) override { rubberband = EnablePressDrag(); }
    OM::UpdateResult update() override
    {
        HandleUpdate();
        ReEnablePressDrag();
        return OM::UpdateResult::tellOwner;
    }
    void cascade_destroy() override
    {
        DisablePressDrag();
        Base::cascade_destroy();
    }

    void filter(UIFW_git_client*, Tag object, bool* accept) override
    {
        if (RUBBERBAND_ask_current())
            *accept = *accept && DragObjectFilter(object);
    }
    void drag_filter(SEL_selected_object_s* selected, KZUI_selection_s* selection, GIT_presel_csr_hint_t* hint,
        bool* accept) override
    {
        *accept = *accept && DragObjectDragFilter(selected, selection, hint);
    }
    void gesture(Tag object, KZUI_SELECTION_GESTURE gesture) override { DragObjectGesture(object, gesture); }

    UICOMP_selection* GetMoveOriginSelectionContext() const override { return m_measured; }
    RUBBERBAND_rubberband_data_s* GetMoveOriginRubberbandContext() const override { return rubberband; }
    void DoMoveOriginApply() override { UIFW_ask_uifw()->PerformApply(this); }
    bool GetViewSelectionStatusInTypeFilter() const override { return false; }

    RUBBERBAND_rubberband_data_s* rubberband = nullptr;

    OM_CHILD(UICOMP_selection, m_measured);
    OM_CHILD(UICOMP_toggle, m_isReference);

private:
    void NullMoveOriginRubberbandContext() override { rubberband = nullptr; }
};

OM_SCHEMA(MeasuringDialog, OM::Component, OM_ATTRIBUTE(0, m_measured), OM_ATTRIBUTE(1, m_isReference));

namespace {

class PressDrag : public ::testing::Test {
protected:
    PressDrag() { user.Open("Quor::Tests::MeasuringDialog"); }

    MeasuringDialog& Dialog() { return static_cast<MeasuringDialog&>(*user.AskDialog()); }
    UICOMP_selection& Measured() { return *Dialog().m_measured; }

    bool Press(const ANNOT_annotation* annotation)
    {
        return Measured().user_pick(
            { .object = annotation->GetTag(), .point = annotation->GetOrigin() }, KZUI_drag_start);
    }

    const Tag part = Headless::CreatePart("bracket");
    const Tag view = Headless::CreateView();
    ANNOT_annotation* text = Headless::CreateText("TEXT", { 10, 10, 0 });
    ANNOT_annotation* other = Headless::CreateText("OTHER", { 90, 90, 0 });
    const Tag line = Headless::CreateLine({ 0, 0, 0 }, { 100, 0, 0 });
    ScriptedUser user;
};

}

TEST_F(PressDrag, MovesAnAnnotationAsOneUndoStep)
{
    Measured().SetStepStatus(UIFW_STEP_required);  // Nothing is measured yet
    ASSERT_TRUE(Press(text));
    user.MoveCursor({ 30, 40, 0 }, view);
    ExpectNear(text->GetOrigin(), { 30, 40, 0 });
    EXPECT_FALSE(Press(other));
    ASSERT_TRUE(Measured().user_pick({ .object = text->GetTag(), .point = { 35, 45, 0 } }, KZUI_drag_end));
    user.MoveCursor({ 70, 70, 0 }, view);
    ExpectNear(text->GetOrigin(), { 35, 45, 0 });

    user.Cancel();
    ExpectNear(text->GetOrigin(), { 35, 45, 0 });
    const OM::UndoMark step = OM::UndoLog::GetMarks().back();
    EXPECT_EQ(step.name, "Edit Object Origin");
    OM::UndoLog::UndoToMark(step.id);
    ExpectNear(text->GetOrigin(), { 10, 10, 0 });
}

TEST_F(PressDrag, AlignsTheAnnotationAndTakesItsFollowersAlong)
{
    ANNOT_annotation* follower = Headless::CreateText("FOLLOWER", { 10, 300, 0 });
    follower->SetOriginDefinition({ .type = originVertical, .associatedObject = text->GetTag() });
    user.Focus(&Measured());
    ASSERT_TRUE(Press(text));
    user.MoveCursor(other->GetOrigin(), view);
    ASSERT_TRUE(Measured().user_pick({ .object = text->GetTag(), .point = { 200, 91, 0 } }, KZUI_drag_end));
    ExpectNear(text->GetOrigin(), { 200, 90, 0 });
    EXPECT_EQ(text->GetOriginDefinition().associatedObject, other->GetTag());
    ExpectNear(follower->GetOrigin(), { 200, 300, 0 });
}

TEST_F(PressDrag, EndsWithTheFirstChangeOfASelection)
{
    ASSERT_TRUE(Dialog().m_isReference->user_switch(true));
    EXPECT_TRUE(Press(text));
    ASSERT_TRUE(Measured().user_pick({ .object = text->GetTag(), .point = { 35, 45, 0 } }, KZUI_drag_end));

    ASSERT_TRUE(Measured().user_pick({ .object = line, .point = { 50, 0, 0 } }));
    EXPECT_FALSE(Dialog().rubberband);
    EXPECT_FALSE(Press(text));
}

TEST_F(PressDrag, LeavesViewsAlone) { EXPECT_FALSE(Measured().user_pick({ .object = view })); }

}
