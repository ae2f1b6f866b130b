#pragma once

#include <cstddef>
#include <memory>
#include <vector>

// The objects of one class lie side by side, so that a walk over many of them finds the next one already fetched.

namespace Quor::OM {

// Memory for objects of one size.
class Pool {
public:
    void* Take(std::size_t size);

    // A large pool gives up its blocks with its last object.
    void Return(void* memory);

private:
    void AddBlock();

    std::size_t m_size = 0, m_taken = 0;
    std::vector<std::unique_ptr<std::byte[]>> m_blocks;
    std::vector<void*> m_free;
};

void* TakeObjectMemory(int classId, std::size_t size);
void ReturnObjectMemory(int classId, void* memory);

}
