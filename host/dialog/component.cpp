#include "host/dialog/component.h"

#include "host/object_model/schema.h"

namespace Quor {

void UICOMP::SetInitializationData(void*) {}
void UICOMP::init(OM::MethodicObject*) {}
void UICOMP::post_init() {}
UICOMP* UICOMP::create_child_component(const OM::AttributeId&) { return nullptr; }
void UICOMP::set_default_configuration() {}
void UICOMP::set_data_from_customer_default(PART_units) {}
void UICOMP::dialog_post_constructor(DLG_cb_data_s*) {}
void UICOMP::PostDuplicate() {}
void UICOMP::on_undo() {}
void UICOMP::refresh_dialog() {}
const char* UICOMP::ask_property_name_by_attribute(const OM::AttributeId& key) { return key.GetName() + 2; }
const char* UICOMP::AskBlockName() { return nullptr; }
UIFW_git* UICOMP::ask_git() const { return nullptr; }
const char* UICOMP::ask_title() { return ""; }
const char* UICOMP::ask_cue() { return ""; }
const char* UICOMP::ask_icon() { return ""; }
const char* UICOMP::ask_label_string() { return ""; }
void UICOMP::set_scope(int) {}
void UICOMP::set_handle_visibility(bool, bool) {}
void UICOMP::OnMouseActivate() {}
void UICOMP::preview() {}
void UICOMP::delete_preview() {}
UIFW_STEP_t UICOMP::step_status(UICOMP*) { return UIFW_STEP_optional; }
bool UICOMP::okay() { return true; }
int UICOMP::on_apply() { return 0; }
int UICOMP::on_okay() { return on_apply(); }
KZUI_CB_RESPONSE UICOMP::on_cancel(bool) { return KZUI_CB_done; }
bool UICOMP::reset() { return true; }
void UICOMP::focus(bool) {}
void UICOMP::focus_notify(OM::Object*, bool) {}
void UICOMP::keyboard_focus_notify(OM::Object*, bool) {}
bool UICOMP::can_focus() { return true; }
bool UICOMP::can_keyboard_focus() { return false; }
void UICOMP::ask_accelerator(int*, char***, int**) {}
void UICOMP::on_accelerator(const char*, int) {}
int UICOMP::ask_num_popup_items(GIT_popup_event_s*) { return 0; }
int UICOMP::ask_popup_items(GIT_popup_event_s*, DYN_POP_item_s**) { return 0; }
void UICOMP::ask_properties(Property::List*) {}
void UICOMP::set_property(const Property::Value*) {}
const char* UICOMP::ask_memory_token() { return OM_ask_class_name(GetClassId()); }
bool UICOMP::SaveChildMemory(UICOMP*) { return true; }
int UICOMP::ask_num_dialog_items() { return 0; }
void UICOMP::ask_dialog_items(MT_item_s*) {}
int UICOMP::ask_num_static_gwif_items() { return 0; }
void UICOMP::ask_static_gwif_items(MT_item_s*) {}
int UICOMP::ask_num_steps_items() { return 0; }
void UICOMP::ask_steps_items(MT_item_s*) {}
void UICOMP::show_bound_value(const Property::Value&) {}

OM_SCHEMA(UICOMP, OM::AbstractComponent);

}
