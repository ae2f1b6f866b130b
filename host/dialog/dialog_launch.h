#pragma once

#include <functional>

namespace Quor::OM {
class MethodicObject;
}

namespace Quor {

struct DLG_cb_data_s;
class JAX_BASE_BUILDER;

// Runs the class modally on the object; answers a UIFW_RESULT_t. The next queued function plays the user; without one
// the dialog is cancelled, and cancel undoes what it wrote.
int UIFW_create_command(const char* className, OM::MethodicObject* object = nullptr, void* initializationData = nullptr,
    JAX_BASE_BUILDER* parentBuilder = nullptr);

// Whether the last dialog that the step launches is cancelled and leaves nothing.
bool EndsInCancelledDialog(const std::function<void()>& step);

// The same as one step of undo, also when no dialog launches it.
int UIFW_edit_with_undo_command(const char* className, OM::MethodicObject* object, void* initializationData = nullptr);

// Runs the call with the dialog as the current one; it has finished when this returns.
void MT_activate_dialog(DLG_cb_data_s* dialog, const std::function<void()>& call);

// Ends a dialog from inside, once the running action is over. It keeps what it wrote, and its launcher gets the result.
void mtEndEventLoop(DLG_cb_data_s* dialog, int result);

}
