// Every example plays to its end, also where it holds no recipe, and so does the session of each fault that was mended.

#include <gtest/gtest.h>

#include "host/system/reset.h"
#include "session/player.h"
#include "session/recipes.h"

namespace Quor::Tests {

namespace {

void ExpectPlayToTheirEnd(const std::map<std::string, Session::Recipe::Lines>& sessions)
{
    for (const auto& session : sessions) {
        System::ResetAll();
        const Session::Recipe::Lines& lines = session.second;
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
        EXPECT_EQ(refusal, "") << session.first << ':' << played;
    }
}

TEST(Examples, PlayToTheirEnd) { ExpectPlayToTheirEnd(Session::ReadExamples()); }

// The examples of a sibling library are tried without it.
TEST(MendedFaults, StayMended)
{
    if (!std::getenv("EXAMPLES"))
        ExpectPlayToTheirEnd(Session::ReadMendedFaults());
}

}

}
