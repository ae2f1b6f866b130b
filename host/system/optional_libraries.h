#pragma once

namespace Quor {

// Where an optional library publishes its interface; the text blocks look for the tabular-note library's.
class LibraryCallbackRegistry {
public:
    // None withdraws it, at unload.
    static void Register(const char* libraryName, void* published);

    // None when the library is not loaded.
    static void* Find(const char* libraryName);
};

}
