/*
 * Drives two dialogs through a ScriptedUser and measures single actions in them. One benchmark
 * fills a part with general notes and then types into the text of a new one. The other three share
 * TrackingDialog, which sets a table of properties on a fresh part, opens the dialog on it and
 * gives access to its list, find field and clear button.
 */
#include "bench/measure.h"
#include "host/blocks/list/multi_column_list.h"
#include "host/controls/buttons_and_labels.h"
#include "host/controls/multiline_text_field.h"
#include "host/controls/text_field.h"
#include "host/dialog/scripted_user.h"
#include "host/display/views.h"
#include "host/interfaces/attributes.h"
#include "host/part/model_update.h"
#include "host/part/parts.h"
#include "host/system/reset.h"

// A key in a general note doesn't depend on how much other PMI the part holds; what the tracking dialog does with all
// its rows grows with their number.

namespace Quor::Bench {

namespace {

void TypeAKeyOfAGeneralNote(benchmark::State& state)
{
    System::ResetAll();
    const Tag part = Headless::CreatePart("part");
    Headless::CreateView();
    for (int i = 0; i < state.range(0); i++) {
        JAX_BASE_BUILDER* builder = nullptr;
        Unjournalled<JA::PmiAttributeCollection>().CreateGeneralNoteBuilder(part, NULL_TAG, &builder);
        builder->Commit();
        // Spreads the notes in rows of 300: note 301 gets x = 100 * (1 + 1) = 200 and y = 50 * 1 =
        // 50.
        static_cast<ANNOT_annotation*>(builder->AskObject())->SetOrigin({ 100.0 * (i % 300 + 1), 50.0 * (i / 300), 0 });
        // Deleting, updating and releasing happen for each note, so that used builders and pending
        // updates don't pile up over 100,000 rounds and reach the measured part.
        OM_delete_object(builder);
        UPDATE_do_update_no_message();
        OM::ReleaseDestroyed();
    }
    ScriptedUser user;
    user.Open("Quor::PMIUI::UICompGeneralNote");
    auto* text = user.Find<UICOMP_multiline_string>("m_text");
    // The second step is a backspace that removes the X of the first, so the text doesn't grow
    // from one pair to the next.
    Measure(state, 2, [&](int step) { text->user_type(step == 0 ? "X" : "\b"); });
}

// The tracking dialog on a part with many properties, all of which have a "y" in their name.
class TrackingDialog {
public:
    explicit TrackingDialog(const benchmark::State& state)
    {
        System::ResetAll();
        std::vector<PMI::TrackedProperty> table;
        for (int i = 0; i < state.range(0); i++)
            table.push_back({ STR_format("Property%05d", i), false });
        // The table must be set before the dialog opens on the part.
        PMI::TrackedProperties::SetTable(Headless::CreatePart("part"), table);
        m_user.Open("Quor::PMIUI::UICompPmiTrackingProperties");
    }

    PartUI::MultiColumnList& List() const { return *m_user.Find<PartUI::MultiColumnList>("m_propertiesList"); }
    UICOMP_button& ClearButton() const { return *m_user.Find<UICOMP_button>("m_refreshButton"); }

    void Find(const char* text) const
    {
        auto* field = m_user.Find<UICOMP_string>("m_findProperty");
        field->user_type(text);
        field->user_enter();
    }

private:
    ScriptedUser m_user;
};

void FindTrackedProperties(benchmark::State& state)
{
    const TrackingDialog dialog(state);
    Measure(state, 1, [&](int) { dialog.Find("y"); });
}

void EnableAllTrackedProperties(benchmark::State& state)
{
    const TrackingDialog dialog(state);
    // Selected once, outside the measurement; each step then acts on the whole selection.
    dialog.List().user_select(dialog.List().GetRowIds());
    // The second step undoes the first, so each pair starts from the same state.
    Measure(state, 2, [&](int step) { dialog.List().user_choose_from_menu(step == 0 ? "Enable" : "Disable"); });
}

void ClearTheFindText(benchmark::State& state)
{
    const TrackingDialog dialog(state);
    Measure(state, 1, [&](int) {
        // No search has run in this dialog, so the button is made sensitive by hand before each
        // press.
        dialog.ClearButton().set_sensitivity(true);
        dialog.ClearButton().user_press();
    });
}

COMPARE(TypeAKeyOfAGeneralNote, .small = 0, .large = 100'000, .growth = 1.1);

// Few batches, since each of them leaves its rows in undo and journal.
COMPARE(FindTrackedProperties, .small = 1'000, .large = 10'000, .growth = 12, .batches = 30);
COMPARE(EnableAllTrackedProperties, .small = 1'000, .large = 10'000, .growth = 12, .batches = 30);
COMPARE(ClearTheFindText, .small = 1'000, .large = 10'000, .growth = 12, .batches = 30);

}

}
