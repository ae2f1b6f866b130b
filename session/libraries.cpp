/*
 * Defines the word that loads a library in a session, and holds the loaded libraries until the
 * program ends.
 */
#include "session/libraries.h"

#include <filesystem>
#include <map>

#include "host/object_model/component_library.h"
#include "session/vocabulary.h"

namespace Quor::Session {

namespace {

const Word s_library(Word::scene,
    { "library", "FILE", "loads further dialogs, from the working directory or where the system looks for libraries" },
    [](Player&, Line& line) { LoadLibrary(line.TakeRest("the file of a library")); });

}

void LoadLibrary(const std::string& file)
{
    static std::map<std::string, Headless::ComponentLibrary> libraries;
    // A file that exists goes in with its full path, another as given, for the system to search.
    // The same text again loads nothing.
    libraries.try_emplace(file, std::filesystem::exists(file) ? std::filesystem::absolute(file).string() : file);
}

}
