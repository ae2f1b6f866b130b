#pragma once

namespace Quor::OM {
class MethodicObject;
}

namespace Quor {

// Runs the class modally on the object; answers a UIFW_RESULT_t. The next queued function plays the user; without one
// the dialog is cancelled, and cancel undoes what it wrote.
int UIFW_create_command(
    const char* className, OM::MethodicObject* object = nullptr, void* initializationData = nullptr);

}
