#pragma once

#include <cstddef>
#include <memory>
#include <utility>

namespace Quor {

// Array that somebody else will free.
void* SM_alloc(std::size_t bytes);

// The same, zeroed.
void* SM_calloc(std::size_t count, std::size_t size);

// Grows or shrinks it.
void* SM_realloc(void* block, std::size_t bytes);

// Frees it; none is allowed.
void SM_free(void* block);

// Copy for labels and names that the framework takes over.
char* SM_string_copy(const char* text);

// Formatted text; the caller frees it.
[[gnu::format(printf, 1, 2)]] char* SM_sprintf(const char* format, ...);

}

namespace Quor::Memory {

struct CppMemory {
    // Memory of registration records.
    static void* allocate(std::size_t size) { return SM_alloc(size); }

    // Returns it.
    static void free(void* memory) { SM_free(memory); }
};

template <class T> using SMAlloc = std::allocator<T>;  // Allocator of the library's containers
template <class T> using SharedPtr = std::shared_ptr<T>;

// Owner of an array from SM_alloc.
template <class T> class ScopedSMArray {
public:
    explicit ScopedSMArray(T* array = nullptr) : m_array(array) {}

    ~ScopedSMArray() { SM_free(m_array); }
    ScopedSMArray(const ScopedSMArray&) = delete;
    ScopedSMArray& operator=(const ScopedSMArray&) = delete;

    T* get() const { return m_array; }

    // Frees the old array; for out-arguments.
    T** out()
    {
        SM_free(std::exchange(m_array, nullptr));
        return &m_array;
    }

    T& operator[](int index) const { return m_array[index]; }

private:
    T* m_array;
};

}
