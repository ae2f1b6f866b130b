#pragma once

#include <optional>
#include <string>
#include <vector>

#include "host/math/points_and_matrices.h"
#include "host/object_model/objects.h"
#include "host/system/ustring.h"

// Symbols that users draw themselves. They stand in a part, or in a symbol file: "*.sbf" with one line a symbol
// (length, height and name), beside it "*.sbd" with the curves.

namespace Quor {

enum SBF_status_t {
    SBF_okay,
    SBF_unreadable,
    SBF_without_curves,  // The second file is missing
};

// Reads a symbol file, which is the current one from then on: parts load their symbols from it.
SBF_status_t SBF_open(const std::string& path);

// Names have at most 8 characters.
std::vector<UString> SBF_ask_names();
std::vector<UString> SBF_ask_names_of_part(Tag part);

// Length and height of the part's symbol, else of that in the current file.
std::optional<Math::Point2> SBF_ask_size(Tag part, const UString& name);

// Puts a symbol of the displayed part, else of the current file, into the part, which keeps one that it has already. 0
// is success.
int SBF_load(Tag part, const UString& name);

}
