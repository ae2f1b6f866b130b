/*
 * Checks what a dialog shows in the graphics window: handles that are dragged, boxes with fields
 * and buttons, popup menus, on-screen copies of controls, and hotspots with their scene dialog.
 * WindowDialog is the owner: it holds the parts a test gives it and records what reaches it, an
 * event for an update and a count for clicks. The tests act through the ScriptedUser and then
 * compare the controls, the observers and those records.
 */
#include <gtest/gtest.h>

#include "host/controls/buttons_and_labels.h"
#include "host/controls/toggles.h"
#include "host/dialog/command.h"
#include "host/dialog/context_menu.h"
#include "host/dialog/dialog_states.h"
#include "host/dialog/handles.h"
#include "host/dialog/scene_dialog.h"
#include "host/dialog/scripted_user.h"
#include "host/display/views.h"
#include "host/geometry/shapes.h"
#include "host/object_model/schema.h"
#include "host/part/parts.h"
#include "host/selection/selection_records.h"
#include "host/system/errors.h"
#include "tests/support/near.h"

namespace Quor::Tests {

namespace {

using Math::ExpectNear;

// Keeps percentages above 20.
class Limit : public UIFW_double_observer {
    OM_CLASS(Limit, UIFW_double_observer)
public:
    int set_value(double* values, int count, UIFW_EVENT_t event) override
    {
        // The raised number is written back to the caller's array. Above 90 the answer is 0, which
        // refuses the step before the base can store anything: 10 becomes 20, while 95 leaves the
        // old value.
        values[0] = std::max(values[0], 20.0);
        return values[0] > 90 ? 0 : Base::set_value(values, count, event);
    }
};

constexpr int outOfReach = 9900002;

// What a dialog has in the graphics window.
class WindowDialog : public UICOMP {
    OM_CLASS(WindowDialog, UICOMP)
public:
    void init(OM::MethodicObject* object) override
    {
        Base::init(object);
        create_tree(object, false);
    }

    void set_default_configuration() override { m_toggle->mark_scene_item(); }

    OM::UpdateResult update() override
    {
        // Throws before an event is recorded, so a failed update leaves m_events as it was.
        if (m_fails)
            throw Error::Severe(outOfReach, "out of reach");
        // Without an added handle there is no observer, and the update is recorded as
        // UIFW_EVENT_none.
        m_events.push_back(m_observer ? m_observer->ask_event() : UIFW_EVENT_none);
        return OM::UpdateResult::tellOwner;
    }

    void OnMouseActivate() override { m_clicks++; }
    void gesture(Tag object, KZUI_SELECTION_GESTURE kind) override
    {
        // Another kind of gesture clears the tag, so m_clicked tells of the last gesture only.
        m_clicked = kind == KZUI_handle_click ? object : NULL_TAG;
    }

    int ask_num_popup_items(GIT_popup_event_s* event) override
    {
        return m_button->ask_num_popup_items(event) + m_toggle->ask_num_popup_items(event);
    }

    int ask_popup_items(GIT_popup_event_s* event, DYN_POP_item_s** items) override
    {
        // The button's items fill the front of the array and the toggle's follow at items + count.
        // The array has to hold as many as ask_num_popup_items reports, which asks the same two
        // controls.
        const int count = m_button->ask_popup_items(event, items);
        return count + m_toggle->ask_popup_items(event, items + count);
    }

    template <class Handle> Handle* Add(Handle* handle, UIFW_observer* observer)
    {
        // update reads its event from the observer kept here, so one that is only attached to the
        // handle would not be seen. A second call replaces both members.
        m_handle = handle;
        m_observer = observer;
        handle->attach_observer(observer);
        return handle;
    }

    OM_CHILD(UICOMP_button, m_button);
    OM_CHILD(UICOMP_toggle, m_toggle);
    OM_CHILD(UIFW_handle, m_handle);
    OM_CHILD(UIFW_observer, m_observer);
    OM_CHILD(UIFW_gwif_dialog, m_box);
    OM_CHILD(UI::FW::SceneDialog, m_scene);
    std::vector<int> m_events;
    bool m_fails = false;
    int m_clicks = 0;
    Tag m_clicked = NULL_TAG;
};

OM_SCHEMA(Limit, OM::Component);
OM_SCHEMA(WindowDialog, OM::Component, OM_ATTRIBUTE(0, m_button), OM_ATTRIBUTE(1, m_toggle), OM_ATTRIBUTE(2, m_handle),
    OM_ATTRIBUTE(3, m_observer), OM_ATTRIBUTE(4, m_box), OM_ATTRIBUTE(5, m_scene));

class WindowControls : public ::testing::Test {
protected:
    WindowControls() { user.Open(OM_ask_class_name(WindowDialog::ThisClassId)); }

    WindowDialog& Dialog() { return *static_cast<WindowDialog*>(user.AskDialog()); }

    UIFW_n_values_observer* Observe(const char* name, const Math::Vector3& start)
    {
        // Three single observers under one name, one for a coordinate, act as one observer of x, y
        // and z.
        return UIFW_n_values_observerFactory::Create({ UIFW_double_observerFactory::Create(name, start.x),
            UIFW_double_observerFactory::Create(name, start.y), UIFW_double_observerFactory::Create(name, start.z) });
    }

    // Part and view are declared before user: members are built in this order, so both exist when
    // the constructor body opens the dialog, and user is destroyed first.
    const Tag m_part = Headless::CreatePart("part");
    const Tag m_view = Headless::CreateView();
    ScriptedUser user;
};

TEST_F(WindowControls, PointHandlesAreDraggedInTheirPlane)
{
    auto* observer = Observe("Point", { 1, 2, 3 });
    auto* handle = Dialog().Add(UIFW_point_handleFactory::Create({ 1, 2, 3 }), observer);
    handle->set_interpreter(UIFW_free_interpreterFactory::Create(nullptr, observer, { 1, 2, 3 }));
    // Holds the handle in the plane z = 7, whatever z the drag gives: (30, 20, 0) ends at (30, 20,
    // 7).
    handle->set_projection(2, { 0, 0, 7 }, {});

    // buttonHeld leaves the drag open, so the interaction stays active and the event is dragging;
    // the next drag lets go and ends with changed.
    user.Drag(handle, { 10, 20, 0 }, buttonHeld);
    EXPECT_TRUE(Dialog().ask_command()->IsInteractionActive());
    user.Drag(handle, { 30, 20, 0 });
    EXPECT_FALSE(Dialog().ask_command()->IsInteractionActive());
    EXPECT_EQ(Dialog().m_events, (std::vector<int> { UIFW_EVENT_dragging, UIFW_EVENT_changed }));
    EXPECT_EQ(observer->ask_values(), (std::vector<double> { 30, 20, 7 }));
    ExpectNear(handle->ask_origin(), { 30, 20, 7 });

    // One undo takes back both drags, as they belong to one interaction.
    user.Undo();
    ExpectNear(handle->ask_origin(), { 1, 2, 3 });

    handle->set_visibility(false);
    EXPECT_FALSE(user.Drag(handle, {}));
    EXPECT_FALSE(user.Click(handle));
    handle->set_visibility(true);
    user.Click(handle);
    EXPECT_EQ(Dialog().m_clicks, 1);
    EXPECT_EQ(Dialog().m_clicked, handle->ask_id());
    handle->set_sensitivity(false);
    EXPECT_FALSE(user.Click(handle));
}

TEST_F(WindowControls, LinearHandlesMeasureTheirWay)
{
    auto* observer = Observe("Vector", { 1, 0, 0 });
    auto* handle = OM::NewObject<UIFW_linear_handle>();
    handle->InitCreate(nullptr, nullptr, 0, { 5, 0, 0 }, { 0, 1, 0 });
    Dialog().Add(handle, observer);
    handle->ask_interpreter()->set_step(0.5);

    // Only the way along the handle's direction counts: 99 in x is ignored, and 3.3 in y goes to
    // the nearest step of 0.5, which is 3.5. The origin stays while the location moves.
    user.Drag(handle, { 99, 3.3, 0 });
    EXPECT_EQ(handle->ask_interpreter()->ask_value(), 3.5);
    ExpectNear(handle->ask_interpreter()->ask_location(), { 5, 3.5, 0 });
    ExpectNear(static_cast<UIFW_handle*>(handle)->ask_location(), { 5, 3.5, 0 });
    ExpectNear(handle->ask_origin(), { 5, 0, 0 });
    user.DragTo(handle, 8);
    // The observer gets the direction times the distance: (0, 1, 0) times 8.
    EXPECT_EQ(observer->ask_values(), (std::vector<double> { 0, 8, 0 }));
}

TEST_F(WindowControls, PathHandlesStayWhereTheirObserverLetsThem)
{
    const Tag curve = Headless::CreateLine({ 0, 0, 0 }, { 200, 0, 0 });
    auto* observer = OM::NewObject<Limit>();
    auto* handle = Dialog().Add(
        UIFW_on_path_handleFactory::Create(nullptr, observer, { 100, 0, 0 }, COMP_path_evaluatorFactory::Create(curve)),
        observer);
    EXPECT_EQ(handle->ask_interpreter()->ask_value(), 50);

    // On the path from 0 to 200, x = 10 is 5 percent. Limit raises that to 20 percent, so the
    // handle goes to x = 40.
    user.Drag(handle, { 10, 5, 0 });
    EXPECT_EQ(observer->ask_value(), 20);
    ExpectNear(handle->ask_origin(), { 40, 0, 0 });
    // Limit answers 0 for 95, so the handle stays at 40 and no second event arrives.
    EXPECT_FALSE(user.DragTo(handle, 95));
    ExpectNear(handle->ask_interpreter()->ask_location(), { 40, 0, 0 });
    EXPECT_EQ(Dialog().m_events.size(), 1u);
}

TEST_F(WindowControls, BoxesTakeNumbersChoicesAndPresses)
{
    double entered = 0;
    int chosen = -1, presses = 0;
    Dialog().m_box = UIFW_gwif_dialogFactory::Create({
        { .type = MT_item_s::realField,
            .action =
                [&](double& value) {
                    // The action gets the value by reference, so what it writes is what the box
                    // keeps: -2.5 becomes 2.5.
                    value = std::abs(value);
                    entered = value;
                } },
        { .type = MT_item_s::optionMenu,
            .options = { "a", "b", "c" },
            .action = [&](double& value) { chosen = static_cast<int>(value); } },
        { .type = MT_item_s::button, .action = [&](double&) { presses++; } },
    });
    UIFW_gwif_dialog* box = Dialog().m_box;

    user.EnterInBox(box, 0, -2.5);
    EXPECT_EQ(entered, 2.5);
    EXPECT_EQ(box->ask_item(0).value, 2.5);

    box->set_option_visibility(1, 1, false);
    // Option 1 is hidden, and 3 lies past the last index 2.
    EXPECT_FALSE(user.EnterInBox(box, 1, 1));
    EXPECT_FALSE(user.EnterInBox(box, 1, 3));
    user.EnterInBox(box, 1, 2);
    EXPECT_EQ(chosen, 2);

    EXPECT_FALSE(user.PressInBox(box, 0));
    user.PressInBox(box, 2);
    box->set_item_visibility(2, false);
    EXPECT_FALSE(user.PressInBox(box, 2));
    box->set_sensitivity(false);
    EXPECT_FALSE(user.EnterInBox(box, 0, 1));
    EXPECT_EQ(presses, 1);
}

TEST_F(WindowControls, MenusOfferTheButtonsThatAreShown)
{
    Dialog().m_button->set_title("Run");
    Dialog().m_toggle->set_title("Lock");
    // The dialog lists the button before the toggle, so items[0] runs the one and items[1]
    // switches the other.
    std::vector<DYN_POP_item_s*> items = user.OpenMenu({});
    ASSERT_EQ(items.size(), 2u);
    EXPECT_EQ(items[1]->label, "Lock");
    EXPECT_EQ(items[1]->state, DYN_POP_item_s::off);
    user.RunMenuItem(items[0]);
    user.RunMenuItem(items[1]);
    EXPECT_EQ(Dialog().m_events.size(), 2u);
    EXPECT_TRUE(Dialog().m_toggle->ask_value());

    Dialog().m_button->set_visibility(false);
    // Asked for anew, because the hidden button drops out and the toggle moves to index 0, now
    // with the state on.
    items = user.OpenMenu({});
    ASSERT_EQ(items.size(), 1u);
    EXPECT_EQ(items[0]->state, DYN_POP_item_s::on);
}

TEST_F(WindowControls, OnScreenCopiesStandForTheirControl)
{
    UICOMP_toggle* toggle = Dialog().m_toggle;
    auto* copy = OM::Cast<UICOMP_toggle>(toggle->AskSceneCopy());
    ASSERT_NE(copy, nullptr);
    EXPECT_EQ(Dialog().m_button->AskSceneCopy(), nullptr);

    toggle->set_title("Lock");
    // Hides the toggle in the dialog only: the user can't switch it there, yet its copy still
    // works and passes the switch on. set_visibility below blocks the copy too.
    toggle->set_dialog_visibility(false);
    EXPECT_FALSE(toggle->user_switch(true));
    ASSERT_TRUE(copy->user_switch(true));
    EXPECT_TRUE(toggle->ask_value());
    EXPECT_EQ(Dialog().m_events.size(), 1u);
    toggle->set_value(false);
    EXPECT_FALSE(copy->ask_value());
    EXPECT_STREQ(copy->ask_title(), "");

    toggle->set_visibility(false);
    EXPECT_FALSE(copy->user_switch(true));
}

TEST_F(WindowControls, HotspotsOpenTheirDialog)
{
    Dialog().m_scene = OM::NewObject<UI::FW::SceneDialog>();
    UI::FW::SceneDialog* scene = Dialog().m_scene;
    scene->SetMembers({ Dialog().m_button });
    EXPECT_EQ(Dialog().m_button->AskSceneDialog(), scene);
    EXPECT_EQ(Dialog().m_toggle->AskSceneDialog(), nullptr);

    auto* hotspot = UI::FW::HotspotFactory::Create("Line", scene, { &Dialog() }, {});
    // Added after the hotspot was made, and still found as a handle of the dialog given to it; the
    // hotspot's own tag doesn't count as one.
    auto* handle = Dialog().Add(UIFW_point_handleFactory::Create({}), Observe("Point", {}));
    EXPECT_EQ(scene->AskHotspot(), hotspot);
    EXPECT_TRUE(hotspot->IsHotSpotHandle(handle->ask_id()));
    EXPECT_FALSE(hotspot->IsHotSpotHandle(hotspot->GetTag()));

    scene->CreateGwif();
    EXPECT_FALSE(scene->GetVisibility());
    hotspot->SetLocation({ 5, 6, 0 });
    user.Click(hotspot->AskHandle());
    ExpectNear(scene->AskWindow()->ask_location(), { 5, 6, 0 });
    // The middle click is taken only while the scene dialog is active, so the one after
    // SetActive(false) is refused although the default button is still set.
    scene->SetDefaultActionComp(Dialog().m_button);
    user.MiddleClick();
    EXPECT_TRUE(scene->GetVisibility());
    EXPECT_TRUE(scene->IsActive());
    hotspot->SetActive(false, scene);
    EXPECT_FALSE(scene->GetVisibility());
    EXPECT_FALSE(user.MiddleClick());
    // WindowDialog has no member for the hotspot, so the test deletes it itself.
    OM_delete_object(hotspot);
}

TEST_F(WindowControls, AStateFollowsItsToggleAndStandsBesideTheSensitivity)
{
    constexpr int switchedOff = 500;
    UIFW_dialog_states* states = Dialog().ask_dialog_states();
    // The state holds while the toggle is false, and its effect then makes the button insensitive.
    // The button's own sensitivity is a second condition: either one is enough to refuse the
    // press.
    states->DefineState(switchedOff, "byToggle", Dialog().m_toggle, false);
    states->AttachEffects({ { Dialog().m_button, switchedOff, UIFW_state_effect_s::makesInsensitive } });
    EXPECT_FALSE(Dialog().m_button->user_press());
    Dialog().m_toggle->set_value(true);
    EXPECT_TRUE(Dialog().m_button->user_press());
    Dialog().m_button->set_sensitivity(false);
    EXPECT_FALSE(Dialog().m_button->user_press());
}

TEST_F(WindowControls, ADragThatFailsIsTakenBackFromItsStart)
{
    auto* observer = Observe("Point", { 1, 2, 3 });
    auto* handle = Dialog().Add(UIFW_point_handleFactory::Create({ 1, 2, 3 }), observer);
    user.Drag(handle, { 10, 20, 0 }, buttonHeld);
    Dialog().m_fails = true;
    // The update throws here, and the whole drag is taken back to (1, 2, 3), not just to the point
    // that the first part reached. The interaction ends although the button is still held.
    EXPECT_FALSE(user.Drag(handle, { 30, 20, 0 }, buttonHeld));
    EXPECT_EQ(observer->ask_values(), (std::vector<double> { 1, 2, 3 }));
    EXPECT_FALSE(Dialog().ask_command()->IsInteractionActive());
}

}

}
