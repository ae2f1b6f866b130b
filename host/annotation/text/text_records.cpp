/*
 * Maps a place in an annotation to one of its text records by line height, and keeps one
 * highlighted record per session, which each new highlight replaces.
 */
#include "host/annotation/text/text_records.h"

#include "host/annotation/core/annotation_object.h"
#include "host/system/reset.h"

namespace Quor {

namespace {

System::SessionState<TextRecord> s_highlighted;

}

int ANN_TEXT_find_nearest_text_to_edit(const ANNOT_annotation& annotation, const Math::Point3& place)
{
    const std::vector<TEXT_lines_s> records = annotation.GetTexts();
    std::size_t lines = 0;
    for (const TEXT_lines_s& record : records)
        lines += record.size();

    const Math::Vector3 up = Row(annotation.GetOrientation(), 1);
    const double height = annotation.GetBoxHeight() * annotation.GetScale();
    // Counts lines down from the box corner, taking all lines as equally high. With records of 2
    // and 3 lines, 2.4 passes the first, leaves 0.4 and yields record 2. A place above the box
    // yields the first record, one below it the last.
    double line = Dot(annotation.GetBoxCorner() - place, up) / height * static_cast<double>(lines);
    int nearest = 1;
    while (nearest < std::ssize(records) && line >= static_cast<double>(records[nearest - 1].size()))
        line -= static_cast<double>(records[nearest++ - 1].size());
    return nearest;
}

void ANN_TEXT_highlight_text_for_edit(const TextRecord& record) { *s_highlighted = record; }

TextRecord Headless::AskHighlightedRecord() { return *s_highlighted; }

}
