#include "host/object_model/component_library.h"

#include <dlfcn.h>

#include "host/system/errors.h"
#include "host/system/reset.h"
#include "host/system/scoped_value.h"
#include "host/system/text.h"

namespace Quor {

// What the library that is being loaded does wrong; none while there is no such library.
static std::string* s_refusals = nullptr;

void OM::RefuseRegistration(const std::string& reason)
{
    if (!s_refusals)
        ERROR_raise(Error::internal, reason);
    *s_refusals += '\n' + reason;
}

}

namespace Quor::Headless {

std::filesystem::path AskFolderOfHost()
{
    static const std::filesystem::path folder = [] {
        Dl_info host {};
        dladdr(reinterpret_cast<const void*>(&AskFolderOfHost), &host);
        return std::filesystem::absolute(host.dli_fname).parent_path();
    }();
    return folder;
}

// Asked while the host is loaded: its path may be relative, which holds until the process changes its folder.
static const std::filesystem::path s_folderOfHost = AskFolderOfHost();

// Siblings that are loaded later share its inline variables, such as the places of members.
ComponentLibrary::ComponentLibrary(const std::string& fileName)
{
    std::string refusals;
    const ScopedValue loading(s_refusals, &refusals);
    m_library = dlopen((AskFolderOfHost() / fileName).c_str(), RTLD_NOW | RTLD_GLOBAL);
    if (!m_library)
        ERROR_raise(Error::internal, STR_format("The component library could not be loaded: %s", dlerror()));
    if (refusals.empty())
        return;
    dlclose(m_library);
    ERROR_raise(Error::internal, fileName + " is refused:" + refusals);
}

ComponentLibrary::~ComponentLibrary()
{
    System::ResetAll();
    dlclose(m_library);
}

}
