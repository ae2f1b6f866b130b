#include "host/system/memory.h"

#include <algorithm>
#include <cstdarg>
#include <cstdlib>
#include <cstring>
#include <new>

#include "host/system/text.h"

namespace Quor {

namespace {

void* Checked(void* block)
{
    if (!block)
        throw std::bad_alloc();
    return block;
}

}

// An empty array is a block too, so that none always means failure.
void* SM_alloc(std::size_t bytes) { return Checked(std::malloc(std::max<std::size_t>(bytes, 1))); }

void* SM_calloc(std::size_t count, std::size_t size)
{
    return Checked(std::calloc(std::max<std::size_t>(count, 1), std::max<std::size_t>(size, 1)));
}

void* SM_realloc(void* block, std::size_t bytes)
{
    return Checked(std::realloc(block, std::max<std::size_t>(bytes, 1)));
}

void SM_free(void* block) { std::free(block); }

char* SM_string_copy(const char* text)
{
    const std::size_t bytes = std::strlen(text) + 1;
    return static_cast<char*>(std::memcpy(SM_alloc(bytes), text, bytes));
}

char* SM_sprintf(const char* format, ...)
{
    std::va_list arguments;
    va_start(arguments, format);
    const std::string text = STR_format_list(format, arguments);
    va_end(arguments);
    return SM_string_copy(text.c_str());
}

}
