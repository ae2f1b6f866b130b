#pragma once

#include <functional>
#include <memory>

namespace Quor {

using HostCallback = void (*)(void* clientData, void* callData);

// Handle for the removal.
void* CALLBACK_add_function(int reason, HostCallback function, void* clientData);

// The same for registrations of other libraries (class conversion, replaced data), whose callbacks have their own form.
void* CALLBACK_add_function(int reason, std::function<void(void* callData)> function);

// Ends a registration; an ended one is ignored.
void CALLBACK_remove_function(void* handle);

struct CallbackEnd {
    void operator()(void* handle) const { CALLBACK_remove_function(handle); }
};

// Registration that ends with its owner, such as a static of a library that may be unloaded.
using CallbackRegistration = std::unique_ptr<void, CallbackEnd>;

// For host code. A callback may end any registration, its own too.
void CALLBACK_fire(int reason, void* callData);

// A reason that nobody else uses, for the host file that fires it.
int CALLBACK_new_reason();

// Reason number of an event: 0 is a view that was expanded or restored, without call data.
int KZ_REASON_ask_reason_number(int which);

extern const int PART_start_close_part_reason;  // Before a part closes; call data is its Tag*

}
