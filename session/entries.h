#pragma once

#include <string>
#include <vector>

namespace Quor {
class UICOMP_enum;
}

namespace Quor::Session {

struct Entry {
    int number;
    std::string title;
};

// What a user can choose now.
std::vector<Entry> AskEntries(const UICOMP_enum& choice);

}
