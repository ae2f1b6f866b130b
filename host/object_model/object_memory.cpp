#include "host/object_model/object_memory.h"

#include <algorithm>
#include <utility>

// The sanitizer must see each object come and go. Its header is there only where tests are built.
#ifdef SANITIZE
#include <sanitizer/asan_interface.h>
#else
#define ASAN_POISON_MEMORY_REGION(address, size) ((void)0)
#define ASAN_UNPOISON_MEMORY_REGION(address, size) ((void)0)
#endif

namespace Quor::OM {

namespace {

// The pools outlive every object, also those that static data holds.
Pool& AskPool(int classId)
{
    static auto& pools = *new std::vector<Pool>;
    if (classId >= std::ssize(pools))
        pools.resize(classId + 1);
    return pools[classId];
}

}

void* Pool::Take(std::size_t size)
{
    // A library that is loaded again may bring another build of the class.
    if (size != std::exchange(m_size, size))
        m_free.clear();
    if (m_free.empty())
        AddBlock();
    void* memory = m_free.back();
    m_free.pop_back();
    ASAN_UNPOISON_MEMORY_REGION(memory, size);
    m_taken++;
    return memory;
}

void Pool::Return(void* memory)
{
    constexpr std::size_t fewBlocks = 8;
    m_free.push_back(memory);
    ASAN_POISON_MEMORY_REGION(memory, m_size);
    if (--m_taken == 0 && m_blocks.size() > fewBlocks)
        *this = {};
}

// Most classes never have more than a few objects, so the blocks begin small.
void Pool::AddBlock()
{
    constexpr std::size_t mostDoublings = 10;
    const std::size_t count = std::size_t { 1 } << std::min(m_blocks.size(), mostDoublings);
    std::byte* block = m_blocks.emplace_back(std::make_unique_for_overwrite<std::byte[]>(count * m_size)).get();
    ASAN_POISON_MEMORY_REGION(block, count * m_size);
    for (std::size_t i = count; i-- > 0;)
        m_free.push_back(block + i * m_size);
}

void* TakeObjectMemory(int classId, std::size_t size) { return AskPool(classId).Take(size); }
void ReturnObjectMemory(int classId, void* memory) { AskPool(classId).Return(memory); }

}
