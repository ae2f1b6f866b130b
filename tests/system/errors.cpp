/*
 * Checks how errors are raised, converted and recorded. The conversion tests run a step through
 * Caught, which turns whatever is thrown into Error::Severe, so that code, text and places can be
 * compared. The others raise an exception again, count the reports of failed checks and look up
 * texts by code.
 */
#include "host/system/errors.h"

#include <functional>
#include <gtest/gtest.h>
#include <stdexcept>

#include "tests/support/faults.h"

namespace Quor {

namespace {

Error::Severe Caught(const std::function<void()>& step)
{
    try {
        step();
    } catch (...) {
        return Error::Severe::Convert();
    }
    // Stands outside the try block, so a step that raises nothing fails its test instead of being
    // converted itself.
    throw std::logic_error("nothing was raised");
}

}

TEST(Errors, ConvertedHostErrorKeepsCodeTextAndPlaces)
{
    // The raising statement has to stay directly below this one.
    constexpr int line = __LINE__ + 1;
    const Error::Severe error = Caught([] { ERROR_raise(1820049, "Lost edge 7"); });

    EXPECT_EQ(error.askCode(), 1820049);
    EXPECT_STREQ(error.what(), "Lost edge 7");
    ASSERT_EQ(error.GetLocations().size(), 2u);
    EXPECT_EQ(error.GetLocations()[0].sourceFile, "errors");
    EXPECT_EQ(error.GetLocations()[0].line, line);
    // The second place is in Caught, which has to stay above this test.
    EXPECT_LT(error.GetLocations()[1].line, line);
}

TEST(Errors, ConvertedForeignErrorGetsCodeOne)
{
    const Error::Severe error = Caught([] { throw std::runtime_error("disk full"); });
    EXPECT_EQ(error.askCode(), 1);
    EXPECT_STREQ(error.what(), "disk full");

    // An int carries no text, but it still gets the common code.
    EXPECT_EQ(Caught([] { throw 5; }).askCode(), 1);
}

TEST(Errors, RaisedAgainStaysWhatItIs)
{
    const Error::IndexOutOfRange error(7, 0, 3);
    const Error::Exception& caught = error;
    try {
        caught.Rethrow();
    } catch (const Error::IndexOutOfRange& again) {
        EXPECT_EQ(again.askCode(), 580101);
        EXPECT_EQ(again.index, 7);
        EXPECT_EQ(again.count, 3);
    }
}

TEST(Errors, FailedChecksAreRecordedUnlessSilenced)
{
    Tests::ExpectFault("object != NULL_TAG");
    EXPECT_TRUE(ERROR_check(true, "view != NULL_TAG"));
    EXPECT_FALSE(ERROR_check(false, "object != NULL_TAG"));
    // At level 0 a failed check still returns false but leaves no report.
    ERROR_set_checking_level(0);
    EXPECT_FALSE(ERROR_check(false, "filter != NULL"));

    ASSERT_EQ(ERROR_ask_reports().size(), 1u);
    EXPECT_EQ(ERROR_ask_reports()[0].text, "object != NULL_TAG");
    EXPECT_EQ(ERROR_ask_reports()[0].sourceFile, "errors");
}

TEST(Errors, CatalogueDecodesCodes)
{
    EXPECT_STREQ(ERROR_decode(1175246), "Custom Symbols may not contain instances of themselves.");
    EXPECT_STREQ(ERROR_decode(1175903), "An All Over leader needs a stub.");

    const char* unknown = ERROR_decode(99);
    // A second unknown code must not overwrite the text that the first pointer refers to.
    ERROR_decode(98);
    EXPECT_STREQ(unknown, "Error 99");
}

}
