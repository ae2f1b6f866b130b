#pragma once

#include <span>

#include "host/object_model/object_tags.h"

// A loop over thousands of objects spends most of its time waiting for them, unless it asks for the next ones early.

namespace Quor::OM {

constexpr std::size_t fetchedAhead = 8;

inline void Fetch(const void* memory, std::size_t size)
{
    constexpr std::size_t cacheLine = 64;
    for (std::size_t offset = 0; offset < size + cacheLine; offset += cacheLine)
        __builtin_prefetch(reinterpret_cast<const void*>(reinterpret_cast<std::uintptr_t>(memory) + offset));
}

template <class Visitor> void ForEachFetchingAhead(std::span<const Tag> objects, const Visitor& visit)
{
    constexpr std::size_t mostRead = 256;  // Bytes at the start of an object
    for (std::size_t next = 0; next < objects.size(); next++) {
        if (next + fetchedAhead < objects.size())
            Fetch(TAG_ask_pointer_of_tag(objects[next + fetchedAhead]), mostRead);
        visit(objects[next]);
    }
}

}
