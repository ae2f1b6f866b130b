#include "host/system/near_words.h"

#include <algorithm>
#include <cctype>
#include <numeric>
#include <utility>

namespace Quor::System {

namespace {

// How many characters must be changed to make a word a piece of a text, and how many to make it the end.
using Distances = std::pair<std::size_t, std::size_t>;

bool Differ(unsigned char a, unsigned char b) { return std::tolower(a) != std::tolower(b); }

Distances FindDistances(const std::string& word, const std::string& text)
{
    std::vector<std::size_t> row(word.size() + 1);
    std::iota(row.begin(), row.end(), 0);
    std::size_t toPiece = word.size();
    for (const char character : text) {
        for (std::size_t i = 1, diagonal = 0; i <= word.size(); i++)
            diagonal = std::exchange(
                row[i], std::min({ row[i] + 1, row[i - 1] + 1, diagonal + Differ(word[i - 1], character) }));
        toPiece = std::min(toPiece, row.back());
    }
    return { toPiece, row.back() };
}

}

std::vector<std::string> FindNearest(const std::string& word, std::vector<std::string> candidates)
{
    constexpr std::size_t most = 5, longest = 200;
    const std::string start = word.substr(0, longest);
    std::vector<std::pair<Distances, std::string>> ranked;
    for (std::string& candidate : candidates)
        ranked.emplace_back(FindDistances(start, candidate), std::move(candidate));
    std::ranges::sort(ranked);
    candidates.clear();
    for (std::size_t i = 0; i < std::min(most, ranked.size()); i++)
        candidates.push_back(ranked[i].second);
    return candidates;
}

}
