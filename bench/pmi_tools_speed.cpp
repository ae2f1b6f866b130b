#include "bench/measure.h"
#include "host/annotation/core/associated_objects_builder.h"
#include "host/controls/selection.h"
#include "host/controls/toggles.h"
#include "host/dialog/scripted_user.h"
#include "host/display/views.h"
#include "host/geometry/shapes.h"
#include "host/part/part_context.h"
#include "host/part/parts.h"
#include "host/system/reset.h"
#include "tests/support/text_annotation.h"

// The tools for PMI take time in proportion to the PMI that they look at.

namespace Quor::Bench {

namespace {

// In a new part with a body, to a face of which every hundredth belongs.
std::vector<Tag> CreateNotes(const benchmark::State& state, Tag& body)
{
    System::ResetAll();
    const Tag part = Headless::CreatePart("part");
    Headless::CreateView();
    body = Headless::CreateBox({}, { 10, 10, 10 });
    std::vector<Tag> notes;
    for (int i = 0; i < state.range(0); i++) {
        JAX_BASE_BUILDER* made = nullptr;
        Annot::CreateBuilder<Annot::TextBuilder, true>(part, NULL_TAG, &made);
        auto* builder = static_cast<Annot::TextBuilder*>(made);
        builder->SetText({ "NOTE" });
        if (i % 100 == 0)
            builder->GetAssociatedObjects()->GetOrvoobjects()->SetObjects({ Headless::FacesOf(body).front() });
        builder->Commit();
        notes.push_back(builder->AskObject()->GetTag());
        OM_delete_object(builder);
        OM::ReleaseDestroyed();
    }
    return notes;
}

void SuppressAllPmi(benchmark::State& state)
{
    Tag body = NULL_TAG;
    const std::vector<Tag> notes = CreateNotes(state, body);
    ScriptedUser user;
    Measure(state, 1, [&](int) {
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
    Measure(state, 1, [&](int) {
        user.Open("Quor::PMIUI::QueryPmi");
        user.Find<UICOMP_selection>("m_geometry")->user_pick({ .object = body });
        user.Find<UICOMP_toggle>("m_areReferencingMemberObjectsIncluded")->user_switch(true);
        if (!user.Okay())
            state.SkipWithError("Nothing was searched");
    });
}

COMPARE(SuppressAllPmi, .small = 1'000, .large = 10'000, .growth = 12, .batches = 10);
COMPARE(FindPmiOfABody, .small = 10'000, .large = 100'000, .growth = 12, .batches = 10);

}

}
