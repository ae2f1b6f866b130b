#include "host/system/optional_libraries.h"

#include "host/system/reset.h"
#include "host/system/text_map.h"

namespace Quor {

namespace {

System::TextMap<void*>& Published()
{
    static System::SessionState<System::TextMap<void*>> published;
    return *published;
}

}

void LibraryCallbackRegistry::Register(const char* libraryName, void* published)
{
    Published()[libraryName] = published;
}

void* LibraryCallbackRegistry::Find(const char* libraryName)
{
    const auto found = Published().find(libraryName);
    return found != Published().end() ? found->second : nullptr;
}

}
