#include <gtest/gtest.h>

#include "host/annotation/core/annotation_object.h"
#include "host/annotation/core/style_builder.h"
#include "host/annotation/text/text_records.h"
#include "host/annotation/text/text_size.h"
#include "host/object_model/schema.h"
#include "host/part/part_context.h"
#include "host/part/parts.h"
#include "tests/support/text_annotation.h"

namespace Quor::Annot {

// A note of two records.
class DoubleNoteBuilder : public TextBuilder {
    OM_CLASS(DoubleNoteBuilder, TextBuilder)
public:
    VALUE(TEXT_lines_s, SecondText);

protected:
    std::vector<TEXT_lines_s> AskTexts() const override { return { m_Text, m_SecondText }; }
    Math::Point2 AskSize() const override { return MeasureText({ "1", "2", "3" }, *m_Style); }
};
OM_SCHEMA(DoubleNoteBuilder, OM::ModelClass);

namespace {

TEST(TextRecords, TheOneUnderTheCursorIsEdited)
{
    Headless::CreatePart("bracket");
    JAX_BASE_BUILDER* created = nullptr;
    ASSERT_EQ(CreateBuilder<DoubleNoteBuilder>(CONTEXT_ask_work_part(), NULL_TAG, &created), 0);
    auto* builder = static_cast<DoubleNoteBuilder*>(created);
    builder->SetText({ "FIRST", "RECORD" });
    builder->SetSecondText({ "SECOND" });
    ASSERT_EQ(builder->Commit(), 0);

    const auto& note = static_cast<const ANNOT_annotation&>(*builder->AskObject());
    EXPECT_EQ(note.GetTexts(), (std::vector<TEXT_lines_s> { { "FIRST", "RECORD" }, { "SECOND" } }));

    const Math::Point3 top = note.GetBoxCorner();
    const double height = note.GetBoxHeight();
    const std::pair<double, int> places[] = { { -1, 1 }, { 0.1, 1 }, { 0.6, 1 }, { 0.7, 2 }, { 2, 2 } };
    for (const auto& [depth, record] : places)
        EXPECT_EQ(ANN_TEXT_find_nearest_text_to_edit(note, { top.x, top.y - depth * height, top.z }), record);
}

}

}
