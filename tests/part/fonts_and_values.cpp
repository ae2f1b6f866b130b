/*
 * Checks small lookups that belong to a part or to the settings: fonts, expressions and customer
 * defaults. What they share is the answer for something unknown, which may be zero, an empty text,
 * an untouched value or a reported error. Fonts live in a table for each part, so the tests use
 * two parts to keep their numbers apart.
 */
#include "host/part/customer_defaults.h"
#include "host/part/expressions.h"
#include "host/part/fonts.h"
#include "host/part/parts.h"
#include "host/system/errors.h"
#include "host/system/settings.h"
#include "tests/support/faults.h"

namespace Quor {

namespace {

using System::SettingKind;
using System::Settings;

TEST(Fonts, AreNumberedByTheirPart)
{
    const Tag table = KZFONT_ask_fte_tag_of_part(Headless::CreatePart("bracket"));
    const Tag otherTable = KZFONT_ask_fte_tag_of_part(Headless::CreatePart("bolt"));
    const int drawing = KZFONT_ask_font_number(table, "Drawing");
    EXPECT_EQ(KZFONT_ask_font_type(table, KZFONT_ask_font_number(table, "Standard")), 1);
    EXPECT_EQ(KZFONT_ask_styles(table, 1), (std::vector<UString> { "Bold", "Italic", "Bold Italic" }));
    EXPECT_TRUE(KZFONT_ask_styles(table, drawing).empty());
    EXPECT_TRUE(Portico::FontList::GetStyles("Drawing").empty());

    // Zero means that the table has no such font; once added, the font is found under the number
    // that KZFONT_add_font returned.
    EXPECT_EQ(KZFONT_ask_font_number(table, "Courier"), 0);
    const int courier = KZFONT_add_font(table, "Courier", 9);
    EXPECT_EQ(KZFONT_ask_font_name(table, courier), "Courier");
    EXPECT_EQ(KZFONT_ask_font_number(table, "Courier"), courier);
    EXPECT_EQ(Portico::FontList::GetStyles("Courier").size(), 3u);
    // A number counts only in the table that gave it out. In the other part it is no font, yet
    // asking for its type still gives an answer, 10.
    EXPECT_FALSE(KZFONT_is_font(otherTable, courier));
    EXPECT_EQ(KZFONT_ask_font_type(otherTable, courier), 10);
}

TEST(Expression, IsDescribedForATooltip)
{
    EXP_expression::Create(Headless::CreatePart("bracket"), "width", 12.5);
    EXPECT_EQ(DLOG_format_exp_description_list("width"), "width = 12.5");
    EXPECT_EQ(DLOG_format_exp_description_list("height"), "");
}

TEST(CustomerDefault, LeavesThePresetValueWhenNobodySetIt)
{
    double angle = 30.0;
    // The value is passed by reference and written only if the default is set: 30 stays at first,
    // and becomes 15 after the setting is made.
    cdUIgetDefault("Drafting_textAngle", angle);
    EXPECT_EQ(angle, 30.0);
    Settings::Set(SettingKind::CustomerDefault, "Drafting_textAngle", 15.0);
    cdUIgetDefault("Drafting_textAngle", angle);
    EXPECT_EQ(angle, 15.0);

    EXPECT_EQ(PMAN_ask_string_list("Drafting_AEcharSizeMenu").size(), 5u);
}

TEST(CustomerDefault, IsReportedWhenNobodyDeclaredIt)
{
    // The fault is announced before the call that raises it.
    Tests::ExpectFault("Drafting_unknown");
    PMAN_ask_int("Drafting_unknown");
    // Must be fatal, since the next line reads the first report.
    ASSERT_EQ(ERROR_ask_reports().size(), 1u);
    EXPECT_EQ(ERROR_ask_reports()[0].text, "There is no customer default Drafting_unknown");
}

}

}
