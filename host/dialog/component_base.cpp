#include "host/dialog/component_base.h"

#include "host/object_model/schema.h"

namespace Quor {

UIFW_observer_owner::~UIFW_observer_owner() = default;
bool UIFW_observer_owner::value_changed(UIFW_observer*, double*, int, UIFW_EVENT_t) { return true; }
UIFW_observer_owner* UIFW_observer_owner::ask_default_focus() { return nullptr; }
UIFW_observer_owner* UIFW_observer_owner::ask_default_keyboard_focus() { return nullptr; }

UIFW_git_client::~UIFW_git_client() = default;
void UIFW_git_client::filter(UIFW_git_client*, Tag, bool*) {}
void UIFW_git_client::snap_filter(UIFW_git_client*, Tag, bool*) {}
void UIFW_git_client::drag_filter(SEL_selected_object_s*, KZUI_selection_s*, GIT_presel_csr_hint_t*, bool*) {}
void UIFW_git_client::delete_filter(UIFW_git_client*, Tag&, bool&) {}
void UIFW_git_client::gesture(Tag, KZUI_SELECTION_GESTURE) {}

OM_SCHEMA(UIFW_base, OM::AbstractComponent);

}
