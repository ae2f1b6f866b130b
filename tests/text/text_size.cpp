/*
 * Checks the measured width and height of note texts against sizes worked out by hand. Markup must
 * count by what it displays, not by its own characters.
 */
#include "host/annotation/text/text_size.h"

#include <gtest/gtest.h>

#include "host/annotation/core/style_builder.h"
#include "host/object_model/object_tags.h"
#include "host/part/expressions.h"
#include "host/part/parts.h"
#include "host/part/user_attributes.h"

namespace Quor::Annot {

namespace {

TEST(TextSize, IsThatOfWhatTheTextShows)
{
    const Tag part = Headless::CreatePart("bracket");
    Headless::SetAttribute(part, "MATERIAL", "STEEL");
    EXP_expression::Create(part, "width", 12.5);
    auto* style = OM::NewObject<StyleBuilder>();
    style->SetOwningPart(part);
    style->SetLetteringSize(2);
    style->SetLetteringAspect(0.5);
    style->SetLetteringSpacing(1);

    struct Row {
        TEXT_lines_s lines;
        double width, height;
    };
    // With size 2 and aspect 0.5 a character is 1 wide and 2 high, and two lines have 1 between
    // them. The attribute row shows "OF STEEL", 8 characters; the expression row shows 12.50 and
    // 12.5, so 5 + 4 = 9. In the <C2.000> row BC is doubled: 1 + 4 + 1 = 6.
    const Row rows[] = {
        { {}, 0, 0 },
        { { "ABC", "ABCDE" }, 5, 5 },
        { { "<D2>AB<D> <U>C<U>" }, 4, 2 },
        { { "4x <O>5 $< 6$$" }, 10, 2 },
        { { "<R1!25>" }, 2, 2 },
        { { "OF <W$=@MATERIAL>" }, 8, 2 },
        { { "<X@width@%.2f><X@width@>" }, 9, 2 },
        { { "A<C2.000>BC<C>D" }, 6, 4 },
        { { "<&60><+><&5><+>0.1<+><&80><+>0.05<+><&90>" }, 7, 5 },
        { { "5 < 6" }, 5, 2 },
    };
    for (const auto& [lines, width, height] : rows) {
        const Math::Point2 size = MeasureText(lines, *style);
        EXPECT_DOUBLE_EQ(size.x, width) << TEXT_join_lines(lines);
        EXPECT_DOUBLE_EQ(size.y, height) << TEXT_join_lines(lines);
    }
    OM_delete_object(style);
}

}

}
