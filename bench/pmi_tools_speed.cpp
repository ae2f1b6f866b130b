/*
 * Times searching, highlighting, suppressing and querying PMI through their dialogs. The notes are
 * created first, either in one part or spread over the parts of an assembly, and aren't counted.
 * Each benchmark also checks that its action had an effect, and gives up with an error if it
 * hadn't, so a tool that does nothing can't pass as a fast one.
 */
#include <numeric>

#include "bench/measure.h"
#include "host/annotation/core/associated_objects_builder.h"
#include "host/controls/selection.h"
#include "host/controls/toggles.h"
#include "host/dialog/scripted_user.h"
#include "host/display/views.h"
#include "host/geometry/shapes.h"
#include "host/part/occurrences.h"
#include "host/part/part_context.h"
#include "host/part/parts.h"
#include "host/system/message_log.h"
#include "host/system/reset.h"
#include "pmi/search/PMIUI_UICompSearchModelView.h"
#include "tests/support/text_annotation.h"

// The tools for PMI take time in proportion to the PMI that they look at.

namespace Quor::Bench {

namespace {

// In a new part with a body, to a face of which every hundredth belongs.
std::vector<Tag> CreatePartWithNotes(std::int64_t count, Tag& body)
{
    const Tag part = Headless::CreatePart("part");
    PART_set_displayed_part(part);
    Headless::CreateView();
    // Hands the body back to the caller, who can pick it or ask for its part.
    body = Headless::CreateBox({}, { 10, 10, 10 });
    std::vector<Tag> notes;
    for (int i = 0; i < count; i++) {
        JAX_BASE_BUILDER* made = nullptr;
        Annot::CreateBuilder<Annot::TextBuilder, true>(part, NULL_TAG, &made);
        auto* builder = static_cast<Annot::TextBuilder*>(made);
        builder->SetText({ "NOTE" });
        // Of 1,000 notes 10 belong to the face, those with the numbers 0, 100 and so on to 900. A
        // part of 20 notes has one.
        if (i % 100 == 0)
            builder->GetAssociatedObjects()->GetOrvoobjects()->SetObjects({ Headless::FacesOf(body).front() });
        builder->Commit();
        // The tag is taken after the commit and before the builder is deleted, as the object is
        // asked of the builder.
        notes.push_back(builder->AskObject()->GetTag());
        OM_delete_object(builder);
        OM::ReleaseDestroyed();
    }
    return notes;
}

std::vector<Tag> CreateNotes(const benchmark::State& state, Tag& body)
{
    System::ResetAll();
    return CreatePartWithNotes(state.range(0), body);
}

// Ten times the PMI are ten times the parts, each of which it shows twice.
void CreateAssemblyWithNotes(const benchmark::State& state)
{
    constexpr int notesOfAPart = 20;
    System::ResetAll();
    const Tag assembly = Headless::CreatePart("assembly");
    Headless::CreateView();
    Tag body = NULL_TAG;
    // 1,000 notes make 50 parts and, with two components for each, 100 components.
    for (int notes = 0; notes < state.range(0); notes += notesOfAPart) {
        CreatePartWithNotes(notesOfAPart, body);
        // The part isn't returned by CreatePartWithNotes, so it is found through its body.
        Headless::AddComponent(assembly, PART_ask_part_of_object(body));
        Headless::AddComponent(assembly, PART_ask_part_of_object(body));
    }
    // CreatePartWithNotes displays each part that it makes, so the assembly has to be displayed
    // again at the end.
    PART_set_displayed_part(assembly);
}

void OpenSearchForAllNotes(ScriptedUser& user)
{
    user.Open("Quor::PMIUI::UICompSearchModelView");
    user.Find<UICOMP_enum>("m_searchScope")->user_choose(PMI::SearchPmiBuilder::workPartAndComponents);
    user.Find<UICOMP_enum>("m_pmiType")->user_choose(PMI_TYPE_note);
    // Queued before the button is pressed, so that the answers are ready when the page with the
    // criteria comes up.
    MessageLog::Get().Queue([](ScriptedUser& onPage) {
        onPage.Find<UICOMP_toggle>("m_byText")->user_switch(true);
        onPage.Find<UICOMP_string>("m_text")->user_type("NOTE");
        onPage.Okay();
    });
    user.Find<UICOMP_button>("m_searchCriteriaDetailButton")->user_press();
}

void ExecuteASearch(benchmark::State& state)
{
    Tag body = NULL_TAG;
    CreateNotes(state, body);
    ScriptedUser user;
    OpenSearchForAllNotes(user);
    Measure(state, 1, [&](int) { user.Find<UICOMP_button>("m_executeSearch")->user_press(); });
    // Checked after the timing, so the count doesn't add to the cost of the search. An error set
    // here still marks the whole run as failed.
    if (user.Find<UICOMP_list_box>("m_matchingPMI")->ask_num_items() != state.range(0))
        state.SkipWithError("Not all notes were found");
}

void HighlightAllMatchesInAnAssembly(benchmark::State& state)
{
    CreateAssemblyWithNotes(state);
    ScriptedUser user;
    OpenSearchForAllNotes(user);
    // One search fills the list before the timing; the steps only select in it.
    user.Find<UICOMP_button>("m_executeSearch")->user_press();
    std::vector<int> rows(state.range(0));
    // The rows run from 0 to the size less one, and each step selects them all in one call.
    std::iota(rows.begin(), rows.end(), 0);
    Measure(state, 1, [&](int) { user.Find<UICOMP_list_box>("m_matchingPMI")->user_select(rows); });
    if (OM::Cast<PMIUI::UICompSearchModelView>(user.AskDialog())->GetHighLightPmiListLength() != state.range(0))
        state.SkipWithError("Not all notes were highlighted");
}

void SuppressAllPmi(benchmark::State& state)
{
    Tag body = NULL_TAG;
    const std::vector<Tag> notes = CreateNotes(state, body);
    ScriptedUser user;
    Measure(state, 1, [&](int) {
        // Opening the dialog is part of the step, so its cost is counted along with the pick and
        // the commit.
        user.Open("Quor::PMIUI::UICompSuppressPMI");
        user.Find<UICOMP_selection>("m_selectPMIObjects")->user_pick_many(notes);
        if (!user.Okay())
            state.SkipWithError("Nothing was suppressed");
    });
}

void FindPmiOfABody(benchmark::State& state)
{
    Tag body = NULL_TAG;
    CreateNotes(state, body);
    ScriptedUser user;
    // The step covers the whole query, from opening the dialog to Okay. Of 10,000 notes, 100
    // belong to a face of the picked body.
    Measure(state, 1, [&](int) {
        user.Open("Quor::PMIUI::QueryPmi");
        user.Find<UICOMP_selection>("m_geometry")->user_pick({ .object = body });
        user.Find<UICOMP_toggle>("m_areReferencingMemberObjectsIncluded")->user_switch(true);
        if (!user.Okay())
            state.SkipWithError("Nothing was searched");
    });
}

// Ten times the notes may take 12 times as long, which leaves a fifth above strict proportion.
COMPARE(ExecuteASearch, .small = 1'000, .large = 10'000, .growth = 12, .batches = 60);
COMPARE(HighlightAllMatchesInAnAssembly, .small = 1'000, .large = 10'000, .growth = 12, .batches = 60);
COMPARE(SuppressAllPmi, .small = 1'000, .large = 10'000, .growth = 12, .batches = 60);
COMPARE(FindPmiOfABody, .small = 10'000, .large = 100'000, .growth = 12, .batches = 60);

}

}
