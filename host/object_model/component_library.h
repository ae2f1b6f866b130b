#pragma once

#include <filesystem>
#include <string>

namespace Quor::OM {

// For registrations, which are statics: while a ComponentLibrary loads them, they can't raise. It then raises for them.
void RefuseRegistration(const std::string& reason);

}

namespace Quor::Headless {

// Where the host's own library stands.
std::filesystem::path AskFolderOfHost();

// A library of component classes, loaded as a host loads it: while this lives, its classes are registered.
class ComponentLibrary {
public:
    // The file stands beside the host's own library. Raises Error::Severe when it can't be loaded.
    explicit ComponentLibrary(const std::string& fileName);
    ComponentLibrary(const ComponentLibrary&) = delete;
    ComponentLibrary& operator=(const ComponentLibrary&) = delete;

    // Closes all dialogs and parts first.
    ~ComponentLibrary();

private:
    void* m_library;
};

}
