#pragma once

#include <functional>
#include <gtest/gtest.h>
#include <string>
#include <vector>

#include "host/automation/builder_base.h"
#include "host/dialog/component.h"
#include "host/dialog/scripted_user.h"
#include "host/object_model/tagged_object.h"

// A small dialog with which the tests walk the whole road: it creates and edits signs.
namespace Quor::Tests {

class Sign : public OM::TaggedObject {
    OM_CLASS(Sign, OM::TaggedObject)
public:
    OM::Field<UString> text { this };
    OM::Field<UString> colour { this };
};

std::vector<Sign*> AllSigns();
Sign* MakeSign(const char* text, const char* colour);

// Of all signs.
std::vector<std::string> Texts();

class FrameBuilder : public JAX_BASE_BUILDER {
    OM_CLASS(FrameBuilder, JAX_BASE_BUILDER)
public:
    VALUE(UString, Colour);
};

class SignBuilder : public JAX_BASE_BUILDER {
    OM_CLASS(SignBuilder, JAX_BASE_BUILDER)
public:
    VALUE(UString, Text);
    PART(FrameBuilder, Frame);

    SignBuilder() { m_Frame = OM::NewObject<FrameBuilder>(); }

    // Takes the values of the sign, none when creating.
    void Load(Sign* sign);
    int Commit() override;
};

// One line of text.
class Entry : public UICOMP {
    OM_CLASS(Entry, UICOMP)
public:
    const UString& ask_value() const { return m_value; }
    void set_value(const UString& value);
    bool user_enter(const UString& value);

    bool can_keyboard_focus() override { return true; }
    void ask_properties(Property::List* list) override;
    void set_property(const Property::Value* value) override;

protected:
    void show_bound_value(const Property::Value& value) override { m_value = value.GetString(); }
    bool holds_input() override { return !m_value->empty(); }

private:
    OM_MEMBER(UString, m_value);
};

// What a test wants to know of a dialog's life, and to happen in it.
struct Script {
    std::vector<std::string> calls;
    std::function<void(UICOMP&component)> onInit, onUpdate, onApply, onCancel, onDestroy;
    int updateAnswer = 1;
    int applyAnswer = 0;
    const UICOMP* missingStep = nullptr;  // Only the dialog says so
};
extern Script g_script;

// A part of the dialog with a builder of its own.
class FrameBlock : public UICOMP {
    OM_CLASS(FrameBlock, UICOMP)
public:
    void init(OM::MethodicObject* object) override;
    void set_default_configuration() override { g_script.calls.push_back("configure frame"); }
    void dialog_post_constructor(DLG_cb_data_s* data) override;
    OM::UpdateResult update() override;
    bool can_focus() override { return false; }
    UIFW_observer_owner* ask_default_focus() override { return m_colour; }
    std::vector<Accelerator> ask_accelerators() override { return { { "&b", 0 } }; }
    void on_accelerator(const char* name, int kind) override;
    void OnDialogTransferPre(UIFW_dialog_store& store) override;
    void OnDialogTransferPost(UIFW_dialog_store& store) override;

    int m_applies = 0;  // Survives them
    OM_CHILD(Entry, m_colour);
};

class SignDialog : public UICOMP {
    OM_CLASS(SignDialog, UICOMP)
public:
    void init(OM::MethodicObject* object) override;
    void set_default_configuration() override;
    void set_data_from_customer_default(PART_units units) override;
    void dialog_post_constructor(DLG_cb_data_s* data) override;
    void cascade_destroy() override;
    OM::UpdateResult update() override;
    UIFW_STEP_t step_status(UICOMP* child) override;
    void focus_notify(OM::Object* object, bool gained) override;
    void preview() override { g_script.calls.push_back("preview"); }
    void delete_preview() override { g_script.calls.push_back("delete preview"); }
    int on_apply() override;
    KZUI_CB_RESPONSE on_cancel(bool flag) override;

    OM_CHILD(FrameBlock, m_frame);
    OM_CHILD(Entry, m_text);
};

using Calls = std::vector<std::string>;

constexpr const char* dialogClass = "Quor::Tests::SignDialog";

class SignTest : public ::testing::Test {
protected:
    Entry* Text() { return user.Find<Entry>("m_text"); }
    Entry* Colour() { return user.Find<Entry>("m_frame/m_colour"); }

    SignBuilder* Builder() { return OM::Cast<SignBuilder>(user.AskDialog()->ask_builder()); }

    ScriptedUser user;
};

}
