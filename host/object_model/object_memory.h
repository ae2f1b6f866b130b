#pragma once

#include <cstddef>

// The objects of one class lie side by side, so that a walk over many of them finds the next one already fetched.

namespace Quor::OM {

void* TakeObjectMemory(int classId, std::size_t size);
void ReturnObjectMemory(int classId, void* memory);

}
