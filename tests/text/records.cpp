/*
 * Builds a note from two text records and checks that they stay apart on commit, and that a
 * position on the note leads to the record to edit.
 */
#include <gtest/gtest.h>

#include "host/annotation/text/note_builder.h"
#include "host/annotation/text/text_records.h"
#include "host/part/part_context.h"
#include "host/part/parts.h"

namespace Quor::Annot {

namespace {

TEST(TextRecords, TheOneUnderTheCursorIsEdited)
{
    Headless::CreatePart("bracket");
    JAX_BASE_BUILDER* created = nullptr;
    ASSERT_EQ(CreateBuilder<DraftingNoteBuilder>(CONTEXT_ask_work_part(), NULL_TAG, &created), 0);
    auto* builder = static_cast<DraftingNoteBuilder*>(created);
    builder->GetText()->GetTextblock()->SetText({ "FIRST", "RECORD" });
    // Records count from 1, and SetText after this call writes the second one.
    builder->EditRecord(2);
    builder->GetText()->GetTextblock()->SetText({ "SECOND" });
    ASSERT_EQ(builder->Commit(), 0);

    const auto& note = static_cast<const ANNOT_annotation&>(*builder->AskObject());
    EXPECT_EQ(note.GetTexts(), (std::vector<TEXT_lines_s> { { "FIRST", "RECORD" }, { "SECOND" } }));

    const Math::Point3 top = note.GetBoxCorner();
    const double height = note.GetBoxHeight();
    // Depths are fractions of the box height, downwards from its corner. Two of the three lines
    // belong to the first record, so the change comes at about 0.67. Places above and below the
    // box still yield the nearest record.
    const std::pair<double, int> places[] = { { -1, 1 }, { 0.1, 1 }, { 0.6, 1 }, { 0.7, 2 }, { 2, 2 } };
    for (const auto& [depth, record] : places)
        EXPECT_EQ(ANN_TEXT_find_nearest_text_to_edit(note, { top.x, top.y - depth * height, top.z }), record);
}

}

}
