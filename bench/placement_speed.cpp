#include "bench/measure.h"
#include "host/annotation/core/annotation_object.h"
#include "host/controls/multiline_text_field.h"
#include "host/dialog/scripted_user.h"
#include "host/display/views.h"
#include "host/geometry/shapes.h"
#include "host/part/model_update.h"
#include "host/part/parts.h"
#include "host/system/reset.h"
#include "tests/support/text_annotation.h"

// What a cursor move costs while an annotation is being placed, in a part with few and with many others.

namespace Quor::Bench {

namespace {

// Notes stand in rows of ten, with a line between the rows; the first row is always the same.
void FillPart(int notes)
{
    Headless::CreatePart("bracket");
    for (int i = 0; i < notes; i++) {
        const double x = 50.0 * (i % 10), y = 100.0 * (i / 10);
        Headless::CreateText("NOTE", { x, y, 0 });
        if (i % 10 == 0)
            Headless::CreateLine({ 0, y + 10, 0 }, { 500, y + 10, 0 });
    }
}

// In one row, each lined up with the one before it; the last ten stand where the cursor runs.
void LineUpNotes(int notes)
{
    Headless::CreatePart("bracket");
    Tag former = NULL_TAG;
    for (int i = notes - 1; i >= 0; i--) {
        ANNOT_annotation* note = Headless::CreateText("NOTE", { 50.0 * i, 0, 0 });
        if (former)
            note->SetOriginDefinition({ .type = originHorizontal, .associatedObject = former });
        former = note->GetTag();
    }
}

void MoveCursorWithANote(benchmark::State& state, void (*fillPart)(int notes))
{
    System::ResetAll();
    fillPart(static_cast<int>(state.range(0)));
    UPDATE_do_update_no_message();
    const Tag view = Headless::CreateView();
    ScriptedUser user;
    user.Open("Quor::AnnotUI::UICompDraftingNote");
    auto* text = user.Find<UICOMP_multiline_string>("m_text/m_textblock/m_text");
    text->user_type("BURRS");
    text->user_enter();
    user.Focus(user.Find("m_origin/m_origin"));

    Measure(state, 200, [&](int step) { user.MoveCursor({ 2.45 * step, -5.0 + 0.125 * step, 0 }, view); });
}

void MoveCursorWhilePlacing(benchmark::State& state) { MoveCursorWithANote(state, FillPart); }
void MoveCursorOverTheEndOfARow(benchmark::State& state) { MoveCursorWithANote(state, LineUpNotes); }

COMPARE(MoveCursorWhilePlacing, .small = 10, .large = 100'000, .growth = 1.1, .microseconds = 20);
COMPARE(MoveCursorOverTheEndOfARow, .small = 10, .large = 1'000, .growth = 1.1, .microseconds = 20);

}

}
