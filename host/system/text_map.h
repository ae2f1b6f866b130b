#pragma once

#include <functional>
#include <string>
#include <string_view>
#include <unordered_map>

namespace Quor::System {

struct TextHash {
    using is_transparent = void;

    std::size_t operator()(std::string_view text) const { return std::hash<std::string_view> {}(text); }
};

// Values by name, found for any kind of text without making a string.
template <class T> using TextMap = std::unordered_map<std::string, T, TextHash, std::equal_to<>>;

// The value of that name, made when there is none.
template <class T> T& ValueAt(TextMap<T>& map, std::string_view name)
{
    const auto found = map.find(name);
    return found != map.end() ? found->second : map[std::string(name)];
}

}
