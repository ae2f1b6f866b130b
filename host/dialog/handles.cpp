#include "host/dialog/handles.h"

#include "host/object_model/schema.h"

namespace Quor {

void UIFW_handle::evaluate() {}
int UIFW_handle::gesture(UIFW_git*, KZUI_SELECTION_GESTURE) { return 0; }
void UIFW_handle::filter(UIFW_git_client*, Tag, bool*) {}
void UIFW_handle::drag_filter(SEL_selected_object_s*, KZUI_selection_s*, GIT_presel_csr_hint_t*, bool*) {}
bool UIFW_handle::DrawHandle(void*, void*) { return false; }
bool UIFW_handle::GetBoundingBox(void*, BOX3_box&) { return false; }
bool UIFW_handle::GetSelectionDistanceSquared(const Math::Point3&, void*, double*) { return false; }

OM_SCHEMA(UIFW_handle, OM::Component);
OM_SCHEMA(UIFW_point_handle, OM::Component);
OM_SCHEMA(UIFW_linear_handle, OM::Component);
OM_SCHEMA(UIFW_on_path_handle, OM::Component);
OM_SCHEMA(COMP_path_evaluator, OM::ModelClass);

}
