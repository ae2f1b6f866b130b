// Every example plays to its end, also where it holds no recipe.

#include <gtest/gtest.h>

#include "host/system/reset.h"
#include "session/player.h"
#include "session/recipes.h"

namespace Quor::Tests {

namespace {

TEST(Examples, PlayToTheirEnd)
{
    for (const auto& example : Session::ReadExamples()) {
        System::ResetAll();
        const Session::Recipe::Lines& lines = example.second;
        std::size_t played = 0;
        std::string refusal;
        ::testing::internal::CaptureStdout();
        try {
            Session::Player player;
            player.Play([&] { return played < lines.size() ? std::optional(lines[played++]) : std::nullopt; });
        } catch (const Session::Refusal& raised) {
            refusal = raised.what();
        }
        ::testing::internal::GetCapturedStdout();
        EXPECT_EQ(refusal, "") << example.first << ':' << played;
    }
}

}

}
