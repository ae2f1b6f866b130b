#pragma once

#include <string>
#include <vector>

namespace Quor::System {

// The candidates that are written most like the word, the best first.
std::vector<std::string> FindNearest(const std::string& word, std::vector<std::string> candidates);

}
