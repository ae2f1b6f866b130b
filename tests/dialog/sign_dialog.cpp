#include "tests/dialog/sign_dialog.h"

#include "host/dialog/dialog_memory.h"
#include "host/dialog/event_pass.h"
#include "host/object_model/schema.h"
#include "host/system/reset.h"

namespace Quor::Tests {

namespace {

const System::ResetHook s_reset([] { g_script = {}; });

void Call(const std::function<void(UICOMP&)>& reaction, UICOMP& component)
{
    if (reaction)
        reaction(component);
}

}

Script g_script;

std::vector<Sign*> AllSigns()
{
    std::vector<Sign*> signs;
    for (Tag tag = 1; tag < OM::g_tags.count; tag++)
        if (auto* sign = OM::TagToTypedPointer<Sign>(tag))
            signs.push_back(sign);
    return signs;
}

Sign* MakeSign(const char* text, const char* colour)
{
    auto* sign = OM::NewObject<Sign>();
    sign->text = text;
    sign->colour = colour;
    return sign;
}

std::vector<std::string> Texts()
{
    std::vector<std::string> texts;
    for (const Sign* sign : AllSigns())
        texts.push_back(sign->text->utf8_str());
    return texts;
}

void SignBuilder::Load(Sign* sign)
{
    SetObject(sign);
    if (!sign)
        return;
    SetText(sign->text);
    GetFrame()->SetColour(sign->colour);
}

int SignBuilder::Commit()
{
    auto* sign = static_cast<Sign*>(AskObject());
    if (!sign)
        sign = OM::NewObject<Sign>();
    sign->text = GetText();
    sign->colour = GetFrame()->GetColour();
    SetObject(sign);
    return 0;
}

void Entry::set_value(const UString& value)
{
    m_value = value;
    write_bound_value(value, false);
}

bool Entry::user_enter(const UString& value)
{
    return PerformAction([&] {
        if (!CanTakeInput())
            return false;
        m_value = value;
        write_bound_value(value, true);
        changed(this, UIFW_EVENT_changed);
        return true;
    });
}

void Entry::ask_properties(Property::List* list) { list->Set("Value", m_value.Get(), Property::Remembered); }

void Entry::set_property(const Property::Value* value)
{
    if (value->IsNamed("Value"))
        set_value(value->GetString());
    else
        Base::set_property(value);
}

void FrameBlock::init(OM::MethodicObject* object)
{
    Base::init(object);
    g_script.calls.push_back("init frame");
    create_tree(object, true);
}

void FrameBlock::dialog_post_constructor(DLG_cb_data_s*) { g_script.calls.push_back("join frame"); }

OM::UpdateResult FrameBlock::update()
{
    g_script.calls.push_back("update frame");
    return OM::TellOwnerIf(g_script.updateAnswer);
}

void FrameBlock::on_accelerator(const char* name, int) { g_script.calls.push_back(std::string("key ") + name); }

void FrameBlock::OnDialogTransferPre(UIFW_dialog_store& store) { store.Put(*this, m_applies + 1); }

void FrameBlock::OnDialogTransferPost(UIFW_dialog_store& store) { m_applies = std::any_cast<int>(store.Take(*this)); }

void SignDialog::init(OM::MethodicObject* object)
{
    Base::init(object);
    g_script.calls.push_back("init dialog");
    auto* builder = OM::NewObject<SignBuilder>();
    builder->Load(OM::Cast<Sign>(object));
    SetBuilder(builder);
    create_tree(builder, object != nullptr);
    Call(g_script.onInit, *this);
}

void SignDialog::set_default_configuration()
{
    g_script.calls.push_back("configure dialog");
    set_title("Sign");
    m_text->SetStepStatus(UIFW_STEP_required);
}

void SignDialog::set_data_from_customer_default(PART_units units)
{
    g_script.calls.push_back("customer defaults");
    Base::set_data_from_customer_default(units);
    m_frame->m_colour->set_value("red");
}

void SignDialog::dialog_post_constructor(DLG_cb_data_s*) { g_script.calls.push_back("join dialog"); }

void SignDialog::cascade_destroy()
{
    g_script.calls.push_back(m_text && ask_builder() ? "destroy dialog" : "destroy remains");
    Call(g_script.onDestroy, *this);
    Base::cascade_destroy();
}

OM::UpdateResult SignDialog::update()
{
    g_script.calls.push_back("update dialog");
    Call(g_script.onUpdate, *this);
    return OM::UpdateResult::tellOwner;
}

UIFW_STEP_t SignDialog::step_status(UICOMP* child)
{
    return child == g_script.missingStep ? UIFW_STEP_required : Base::step_status(child);
}

void SignDialog::focus_notify(OM::Object* object, bool gained)
{
    g_script.calls.push_back(std::string(object == m_text ? "text" : "colour") + (gained ? " gained" : " lost"));
}

int SignDialog::on_apply()
{
    Call(g_script.onApply, *this);
    return g_script.applyAnswer != 0 ? g_script.applyAnswer : Base::on_apply();
}

KZUI_CB_RESPONSE SignDialog::on_cancel(bool flag)
{
    Call(g_script.onCancel, *this);
    return Base::on_cancel(flag);
}

OM_SCHEMA(Sign, OM::ModelClass);
OM_SCHEMA(FrameBuilder, OM::ModelClass);
OM_SCHEMA(SignBuilder, OM::ModelClass);
OM_SCHEMA(Entry, OM::Component, OM_ATTRIBUTE(0, m_value));
OM_SCHEMA(FrameBlock, OM::Component, OM_ATTRIBUTE(0, m_colour));
OM_SCHEMA(SignDialog, OM::Dialog, OM_ATTRIBUTE(0, m_frame), OM_ATTRIBUTE(1, m_text));

}
