#include <gtest/gtest.h>

#include "host/system/reset.h"
#include "tests/support/faults.h"

namespace {

// Every test starts in a host without parts, dialogs, messages and settings of the one before.
class FreshHost : public ::testing::EmptyTestEventListener {
    void OnTestStart(const ::testing::TestInfo&) override { Quor::System::ResetAll(); }
    void OnTestEnd(const ::testing::TestInfo&) override { Quor::Tests::SettleFaults(); }
};

}

int main(int argc, char** argv)
{
    ::testing::InitGoogleTest(&argc, argv);
    ::testing::UnitTest::GetInstance()->listeners().Append(new FreshHost);
    Quor::Tests::WatchFaults();
    return RUN_ALL_TESTS();
}
