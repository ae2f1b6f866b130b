#include <gtest/gtest.h>

#include "host/system/numbers.h"
#include "host/system/text.h"
#include "host/system/ustring.h"

namespace Quor {

TEST(UString, CountsCharactersNotBytes)
{
    const UString text = "Ø12 ±0.1 Ø8";
    EXPECT_EQ(text.length(), 11);
    EXPECT_EQ(UString("\xF0\x80\x80\x80").characters(), U"\uFFFD") << "too long a form of the end of a text";
    EXPECT_EQ(text.characters(), U"Ø12 ±0.1 Ø8");
    EXPECT_EQ(UString(text.characters()), text);

    EXPECT_EQ(text.find("Ø", 0), 0u);
    EXPECT_EQ(text.find("Ø", 1), 9u);
    EXPECT_EQ(text.find("Ø", 10), UString::npos);
    EXPECT_EQ(text.find("8", 99), UString::npos);
}

TEST(UString, BrokenBytesReadAsOneCharacterEach)
{
    EXPECT_EQ(UString("a\xC3").characters(), U"a\xFFFD");
    EXPECT_EQ(UString("\xE2\x82z\xFF").characters(), U"\xFFFD\xFFFDz\xFFFD");
}

TEST(UString, ComparesWithoutRegardToCase)
{
    EXPECT_TRUE(UString("Größe ÄÖ").equal_i("GRÖßE äö"));
    EXPECT_FALSE(UString("Linear").equal_i("Linea"));

    const UString::CollatingComparator before;
    EXPECT_TRUE(before("apple", "Banana"));
    EXPECT_FALSE(before("Banana", "apple"));
    EXPECT_TRUE(before("Apple", "apple"));
    EXPECT_FALSE(before("apple", "apple"));
}

TEST(UString, FormatFillsPlaceholders)
{
    const struct {
        const char* format;
        UStringFormatter arguments;
        const char* expected;
    } cases[] = {
        { "%s: %U", UStringFormatter().Add("Name").Add("Ø5"), "Name: Ø5" },
        { "%d of %.2f, 100%%", UStringFormatter().Add(3).Add(2.5), "3 of 2.50, 100%" },
        { "View %c%c", UStringFormatter().Add('A').Add(0xC4), "View AÄ" },
        { "%d, %s, %f", UStringFormatter().Add("text").Add(2.5).Add(7), "text, 2.5, 7" },  // As a translation may
        { "%s and %s", UStringFormatter().Add("one"), "one and %s" },
        { "100%", UStringFormatter().Add("one"), "100%" },
    };
    for (const auto& row : cases)
        EXPECT_EQ(UString::format(row.format, row.arguments), row.expected);
}

TEST(Texts, WildcardsMatchNames)
{
    const struct {
        const char* pattern;
        const char* name;
        bool matches;
    } cases[] = {
        { "*", "", true },
        { "*", "Steel.1", true },
        { "St@@l", "Stahl", true },
        { "St@l", "Stahl", false },
        { "@", "Ä", true },
        { "*ab*abc", "xabyabcabc", true },
        { "*.txt", "a.txt.bak", false },
        { "Steel", "steel", false },
        { "", "x", false },
    };
    for (const auto& row : cases)
        EXPECT_EQ(STR_compare_wildcard('@', '*', '.', row.pattern, row.name), row.matches) << row.pattern;
}

TEST(Texts, CutNeverSplitsACharacter)
{
    EXPECT_EQ(STR_copy_nchars("aÖÖ", 4, 10), "aÖ");
    EXPECT_EQ(STR_copy_nchars("aÖÖ", 5, 2), "aÖ");
    EXPECT_EQ(STR_copy_nchars("aÖÖ", 5, 3), "aÖÖ");
    EXPECT_TRUE(STR_exceeds_limits("aÖÖ", 4, 10));
    EXPECT_TRUE(STR_exceeds_limits("aÖÖ", 5, 2));
    EXPECT_FALSE(STR_exceeds_limits("aÖÖ", 5, 3));
}

TEST(Texts, ShowNumbersAsPeopleWriteThem)
{
    const std::pair<double, const char*> numbers[] { { 9.860761315262648e-32, "0" }, { 431.79999999999995, "431.8" },
        { 0.1 + 0.2, "0.3" }, { -19.999999999999964, "-20" }, { 1234567.8901234, "1234567.8901234" },
        { 0.0004, "0.0004" }, { 1e-7, "0.0000001" }, { 1e300, "1e+300" } };
    for (const auto& [number, text] : numbers)
        EXPECT_EQ(STR_write_number(number), text);
}

TEST(Texts, RoundHalvesAwayFromZeroWhateverACalculationHasLeftOfThem)
{
    const struct {
        double number;
        int decimals;
        const char* text;
    } cases[] {
        { 3.0625, 3, "3.063" },
        { 3.062499999999999, 3, "3.063" },
        { 36.5, 0, "37" },
        { -0.0005, 3, "-0.001" },
        { -0.0004, 3, "0" },
        { 3.0624, 3, "3.062" },
    };
    for (const auto& row : cases)
        EXPECT_EQ(STR_write_number(row.number, row.decimals), row.text);
    EXPECT_EQ(STR_write_decimals(2.675, 2), "2.68");
    EXPECT_EQ(STR_write_decimals(-0.004, 2), "0.00");
}

TEST(Texts, NoTextCountsAsEmpty)
{
    TEXT_s* text = TEXT_format_string("%s %d", "Zone", 4);
    EXPECT_EQ(TEXT_compare(text, "Zone 4"), 0);
    EXPECT_NE(TEXT_compare(text, static_cast<TEXT_s*>(nullptr)), 0);
    EXPECT_EQ(TEXT_compare(nullptr, ""), 0);
    EXPECT_EQ(TEXT_to_locale(nullptr), "");
    TEXT_free(text);
    TEXT_free(nullptr);
}

}
