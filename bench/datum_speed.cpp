/*
 * Measures how long it takes to propose the next datum letter and to check it. The part first gets
 * as many drafting datum targets as the run asks for, then the PMI datums A to E, so the letters
 * in use are the same at both sizes.
 */
#include "bench/measure.h"
#include "host/display/views.h"
#include "host/interfaces/builder_collections.h"
#include "host/interfaces/datums.h"
#include "host/part/parts.h"
#include "host/pmi/tolerance/datum.h"
#include "host/system/reset.h"

// Proposing and checking the letter of a PMI datum doesn't depend on how many other annotations the part holds.

namespace Quor::Bench {

namespace {

// Commits one new object through whichever builder the given function makes. The builder is
// deleted and released each time, so that none pile up.
void Add(const JAM::Creator& create, Tag part, const char* property, const UString& text)
{
    JAX_BASE_BUILDER* builder = nullptr;
    create(part, NULL_TAG, &builder);
    builder->SetProperty(property, text);
    builder->Commit();
    OM_delete_object(builder);
    OM::ReleaseDestroyed();
}

void ProposeAndCheckADatumLetter(benchmark::State& state)
{
    System::ResetAll();
    const Tag part = Headless::CreatePart("part");
    Headless::CreateView();
    for (int i = 0; i < state.range(0); i++)
        Add(Unjournalled<JA::AnnotationManager>().CreateDraftingDatumTargetBuilder, part, "Label", "A");
    for (const char* letter : { "A", "B", "C", "D", "E" })
        Add(Unjournalled<JA::GdtDatumCollection>().CreatePmiDatumFeatureSymbolBuilder, part, "Letter", letter);
    Measure(state, 20,
        [](int) { benchmark::DoNotOptimize(PMI_DATUM_ask_label_table().CheckLabel(PMI_DATUM_ask_next_label())); });
}

COMPARE(ProposeAndCheckADatumLetter, .small = 0, .large = 100'000, .growth = 1.1);

}

}
