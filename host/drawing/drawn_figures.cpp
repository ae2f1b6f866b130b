#include "host/drawing/drawn_figures.h"

#include <algorithm>

#include "host/display/view_bounds.h"
#include "host/display/view_dependency.h"
#include "host/drawing/sheets.h"
#include "host/geometry/planar_curves.h"
#include "host/part/spatial_index.h"

namespace Quor::Drawing {

using namespace Planar;
using Math::GrowingBox;

namespace {

// As a border does, and no figure that leaves room for its dimensions.
bool FillsSheet(const Box& drawn, const DrawingSheet& sheet)
{
    constexpr double most = 0.85;
    return drawn.high.x - drawn.low.x > most * sheet.length && drawn.high.y - drawn.low.y > most * sheet.height;
}

// What is drawn on a sheet, in groups of strokes that hang together: they pass through the same small fields of the
// paper.
class Groups {
public:
    explicit Groups(const DrawingSheet& sheet);

    const std::vector<Stroke>& GetStrokes() const { return m_strokes; }

    // Around the group of a stroke.
    const Box& GetBoxAround(int stroke) { return m_boxes[FindGroup(stroke)]; }

    // Of each group, and some that are empty.
    const std::vector<Box>& GetBoxes() const { return m_boxes; }

private:
    void Draw(int stroke);
    void Fill(int column, int row, int stroke);
    int FindGroup(int stroke);

    static constexpr int none = -1;

    double m_fieldSize;
    int m_columns, m_rows;
    std::vector<int> m_fields;  // In each the first stroke that passes through it
    std::vector<Stroke> m_strokes;
    std::vector<int> m_joined;  // From each stroke towards the one that stands for its group
    std::vector<Box> m_boxes;
};

Groups::Groups(const DrawingSheet& sheet)
{
    constexpr int fieldsOfLongerSide = 500;
    m_fieldSize = std::max(sheet.length, sheet.height) / fieldsOfLongerSide;
    m_columns = static_cast<int>(sheet.length / m_fieldSize) + 1;
    m_rows = static_cast<int>(sheet.height / m_fieldSize) + 1;
    m_fields.assign(static_cast<std::size_t>(m_columns) * m_rows, none);

    const Box paper { {}, { sheet.length, sheet.height } };
    const Tag tag = sheet.GetTag();
    Headless::VisitAllEntities(tag, { {}, {}, { sheet.length, sheet.height } }, [&](Tag entity) {
        if (DSS_IIF_is_displayed_in_a_view(entity, tag))
            Frame().Flatten(Headless::ShapeOf(entity), entity, m_strokes);
    });
    std::erase_if(m_strokes, [&](Stroke& stroke) { return !Clip(stroke, paper); });
    for (int stroke = 0; stroke < std::ssize(m_strokes); stroke++) {
        m_joined.push_back(stroke);
        Draw(stroke);
    }
    m_boxes.resize(m_strokes.size());
    for (int stroke = 0; stroke < std::ssize(m_strokes); stroke++) {
        Box& box = m_boxes[FindGroup(stroke)];
        box = box.With(m_strokes[stroke].GetBox());
    }
}

// Each place fills the four fields around it, so that two places less than a field apart have one in common.
void Groups::Draw(int index)
{
    const Stroke& stroke = m_strokes[index];
    const Point size = stroke.end - stroke.start;
    const int steps = static_cast<int>((std::abs(size.x) + std::abs(size.y)) / m_fieldSize) + 1;
    for (int step = 0; step <= steps; step++) {
        const Point place = stroke.At(stroke.from + (stroke.to - stroke.from) * step / steps) * (1 / m_fieldSize);
        const int column = static_cast<int>(std::floor(place.x - 0.5));
        const int row = static_cast<int>(std::floor(place.y - 0.5));
        Fill(column, row, index);
        Fill(column + 1, row, index);
        Fill(column, row + 1, index);
        Fill(column + 1, row + 1, index);
    }
}

void Groups::Fill(int column, int row, int stroke)
{
    if (column < 0 || column >= m_columns || row < 0 || row >= m_rows)
        return;
    int& first = m_fields[static_cast<std::size_t>(row) * m_columns + column];
    if (first == none)
        first = stroke;
    else if (first != stroke)
        m_joined[FindGroup(stroke)] = FindGroup(first);
}

int Groups::FindGroup(int stroke)
{
    while (m_joined[stroke] != stroke)
        stroke = m_joined[stroke] = m_joined[m_joined[stroke]];
    return stroke;
}

}

BOX3_box FindFigure(const DrawingSheet& sheet, const std::vector<Tag>& objects)
{
    Groups groups(sheet);
    Box own, together;
    for (const Tag object : objects) {
        BOX3_box bounds;
        DSS_FIT_ask_fast_fit_model_bounds({ object }, 0, 1, bounds);
        if (BOX3_is_empty(bounds))
            continue;
        // Without views, a sheet shows the model itself, which has the units of the part.
        const double scale = ES_VDG_ask_first_view(object) ? 1 : DWG_ask_part_to_drawing_factor(sheet.GetTag());
        const Box box = Frame().Flatten(bounds);
        own = own.With({ box.low * scale, box.high * scale });
    }
    for (int stroke = 0; stroke < std::ssize(groups.GetStrokes()); stroke++)
        if (std::ranges::count(objects, groups.GetStrokes()[stroke].curve))
            together = together.With(groups.GetBoxAround(stroke));
    together = together.With(own);
    const Box inner = FillsSheet(together, sheet) ? own : together;
    Box figure = inner;
    for (const Box& around : groups.GetBoxes())
        if (around.Holds(inner) && !FillsSheet(around, sheet))
            figure = figure.With(around);
    return { figure.low.x, figure.high.x, figure.low.y, figure.high.y, 0, 0 };
}

BOX3_box FindAllDrawn(const DrawingSheet& sheet)
{
    constexpr double outside = 0.15;
    const Tag tag = sheet.GetTag();
    const BOX3_box drawn =
        Headless::FindBounds(tag, [=](Tag entity) { return DSS_IIF_is_displayed_in_a_view(entity, tag); });
    const double x = outside * (drawn[1] - drawn[0]), y = outside * (drawn[3] - drawn[2]);
    const bool isFilled = drawn[0] < x && drawn[1] + x > sheet.length && drawn[2] < y && drawn[3] + y > sheet.height;
    return isFilled ? GrowingBox().Get() : drawn;
}

}
