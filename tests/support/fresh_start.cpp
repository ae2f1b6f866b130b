#include <gtest/gtest.h>

#include "host/system/reset.h"

namespace {

// Gives every test a process as at its start.
class FreshStart : public testing::EmptyTestEventListener {
    void OnTestStart(const testing::TestInfo&) override { Quor::System::ResetAll(); }
};

const bool registered = [] {
    testing::UnitTest::GetInstance()->listeners().Append(new FreshStart);
    return true;
}();

}
