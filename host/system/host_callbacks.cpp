#include "host/system/host_callbacks.h"

#include <algorithm>
#include <cstdint>
#include <map>

#include "host/system/reset.h"

namespace Quor {

namespace {

struct Callback {
    int reason;
    std::function<void(void*)> function;
};

using Callbacks = std::map<std::uintptr_t, Callback>;  // By handle, and so in order of registration

Callbacks& TheCallbacks()
{
    static auto& callbacks =
        *new System::SessionState<Callbacks>;  // Never destroyed: a registration may end at any time
    return *callbacks;
}

std::uintptr_t lastHandle = 0;  // No handle is used twice, not even after a reset

}

void* CALLBACK_add_function(int reason, HostCallback function, void* clientData)
{
    return CALLBACK_add_function(reason, [=](void* callData) { function(clientData, callData); });
}

void* CALLBACK_add_function(int reason, std::function<void(void*)> function)
{
    TheCallbacks().emplace(++lastHandle, Callback { reason, std::move(function) });
    return reinterpret_cast<void*>(lastHandle);
}

void CALLBACK_remove_function(void* handle) { TheCallbacks().erase(reinterpret_cast<std::uintptr_t>(handle)); }

void CALLBACK_fire(int reason, void* callData)
{
    Callbacks& callbacks = TheCallbacks();
    const std::uintptr_t last = lastHandle;
    for (auto next = callbacks.begin(); next != callbacks.end() && next->first <= last;) {
        const auto [handle, callback] = *next;  // A copy, since the callback may end its own registration
        if (callback.reason == reason)
            callback.function(callData);
        next = callbacks.upper_bound(handle);
    }
}

int CALLBACK_new_reason()
{
    static int last = 0;
    return ++last;
}

int KZ_REASON_ask_reason_number(int which)
{
    static const int viewExpanded = CALLBACK_new_reason();
    return which == 0 ? viewExpanded : 0;
}

const int PART_start_close_part_reason = CALLBACK_new_reason();

}
