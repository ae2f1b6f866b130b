/*
 * Stresses two containers of the object model: a pool that hands out raw memory by size, and a set
 * that iterates in the order of adding. The pool tests write over the blocks they take, so that
 * sanitizer poison left on a live block would stop the run.
 */
#include <cstring>
#include <gtest/gtest.h>
#include <random>

#include "host/object_model/containers.h"
#include "host/object_model/object_memory.h"
#include "host/object_model/schema.h"

namespace Quor::OM {

namespace {

TEST(Pool, GivesNoMemoryTwiceAndStartsAnewWhenItWasEmpty)
{
    Pool pool;
    // The second 24 starts from a pool to which the first round has returned its blocks.
    for (const std::size_t size : { 24, 24, 104 }) {
        std::vector<void*> taken;
        for (int i = 0; i < 3000; i++) {
            taken.push_back(std::memset(pool.Take(size), 0, size));
            // The new block is taken before the old one goes back, as arguments are evaluated
            // before the call. At i = 6, slot 3 is renewed.
            if (i % 3 == 0)
                pool.Return(std::exchange(taken[i / 2], std::memset(pool.Take(size), 0, size)));
        }
        // Once sorted, only neighbours can overlap first.
        std::ranges::sort(taken);
        const auto overlap = [=](void* first, void* second) { return static_cast<char*>(first) + size > second; };
        EXPECT_EQ(std::ranges::adjacent_find(taken, overlap), taken.end());
        for (void* memory : taken)
            pool.Return(memory);
    }
}

TEST(Pool, LetsTheSanitizerStopWhoUsesReturnedMemory)
{
    Pool pool;
    void* memory = pool.Take(24);
    pool.Return(memory);
    EXPECT_DEATH(std::memset(memory, 0, 24), "use-after-poison");
}

TEST(Set, KeepsTheOrderOfAddingWhateverTheAgeOfItsObjects)
{
    std::vector<Object*> objects(200);
    std::ranges::generate(objects, [] { return NewObject<OM_object_map>(); });
    std::ranges::shuffle(objects, std::mt19937());

    Set set;
    for (const Object* object : objects)
        EXPECT_TRUE(set.Add(object));
    for (const Object* object : objects)
        EXPECT_FALSE(set.Add(object));
    set.Remove(objects.front());
    set.Add(objects.front());
    // Removing and adding again puts the object last, so a b c is expected as b c a.
    std::ranges::rotate(objects, objects.begin() + 1);

    std::vector<Object*> held;
    set.ForEach<Object>([&](Object* object) { held.push_back(object); });
    EXPECT_EQ(held, objects);
}

}

}
