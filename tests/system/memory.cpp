#include "host/system/memory.h"

#include <gtest/gtest.h>

namespace Quor {

// What is not freed, or freed twice, fails the run.
TEST(Memory, ScopedArrayFreesWhatItHeld)
{
    Memory::ScopedSMArray<char> text(SM_string_copy("first"));
    *text.out() = SM_sprintf("%s %d", "second", 2);
    EXPECT_STREQ(text.get(), "second 2");
    EXPECT_EQ(text[7], '2');
}

TEST(Memory, ArrayGrowsWithItsContent)
{
    auto* numbers = static_cast<int*>(SM_calloc(2, sizeof(int)));
    numbers[1] = 7;
    numbers = static_cast<int*>(SM_realloc(numbers, 1000 * sizeof(int)));
    EXPECT_EQ(numbers[0], 0);
    EXPECT_EQ(numbers[1], 7);
    SM_free(numbers);
    SM_free(nullptr);
}

}
