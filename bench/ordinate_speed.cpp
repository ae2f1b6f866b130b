/*
 * Times two uses of the ordinate dimension dialog on a plate with a row of holes: moving the
 * cursor while a pair is placed, and dimensioning all holes with one pick. Holes resets the system
 * when it is made and again when it goes, and its Open picks the origin and adds the margin. One
 * benchmark keeps a single plate, the other needs a new one for each batch.
 */
#include "bench/measure.h"
#include "host/annotation/dimension/ordinate_margins.h"
#include "host/blocks/dimension/ordinate_origin_block.h"
#include "host/controls/toggles.h"
#include "host/controls/type_chooser.h"
#include "host/dialog/scripted_user.h"
#include "host/display/views.h"
#include "host/drawing/sheets.h"
#include "host/part/parts.h"
#include "host/system/reset.h"

// What ordinate dimensions cost, by the number of those on their origin.

namespace Quor::Bench {

namespace {

// A plate with a row of holes, and the dialog on an origin with a vertical margin.
class Holes {
public:
    explicit Holes(std::int64_t count)
    {
        System::ResetAll();
        const Tag part = Headless::CreatePart("plate");
        Headless::CreateView();
        UI_VIEW_change_to_work_view(Drawing::AddSheet(part, "A3", PART_millimetres, 297, 420));
        // Arcs of radius 4 at a distance of 10 leave 2 between neighbours, so they don't touch.
        for (int i = 1; i <= count; i++)
            holes.push_back(Headless::CreateArc({ 30, 10.0 * i, 0 }, 4));
        m_corner = Headless::CreatePoint({});
    }
    ~Holes() { System::ResetAll(); }

    void Open()
    {
        user.Open("Quor::AnnotUI::UICompOrdinateDimension");
        auto* block = user.Find<AnnotUI::UICompOrdinateOrigin>("m_ordinateOrigin");
        // The pick has to come first: the margin below is created on the origin dimension that the
        // block holds after it.
        block->user_pick({ .object = m_corner });
        Annot::OrdinateMargin::Create(
            *OM::TagToTypedPointer<Annot::OrdinateOriginDimension>(block->GetCurrentOrdinateOriginDimension()), false,
            { { -20, 0 } }, false);
        // DimensionAll is called under type 1; PlaceOrdinatePair goes over to type 0 before it
        // picks a single hole.
        ChooseType(1);
    }

    void ChooseType(int type) { user.AskDialog()->ask_types_block()->user_choose(type); }
    bool DimensionAll() { return user.Find<UICOMP_selection>("m_autoAssociativities")->user_pick_many(holes); }

    ScriptedUser user;
    std::vector<Tag> holes;

private:
    Tag m_corner = NULL_TAG;
};

void PlaceOrdinatePair(benchmark::State& state)
{
    Holes plate(state.range());
    plate.Open();
    plate.DimensionAll();
    plate.ChooseType(0);
    plate.user.Find<UICOMP_toggle>("m_baseline/m_activatePerpendicular")->user_switch(true);
    if (!plate.user.Find<UICOMP_selection>("m_secondAssociativities")->user_pick({ .object = plate.holes.front() }))
        state.SkipWithError("the hole was refused");
    // The place changes with each step, between x = -110 and x = -100, so no move repeats the one
    // before.
    Measure(state, 100, [&](int step) { plate.user.MoveCursor({ step % 2 ? -100.0 : -110.0, -100, 0 }); });
    plate.user.Cancel();
}

// From the pick to the commit, on a fresh plate each time.
void DimensionHolesInRectangle(benchmark::State& state)
{
    std::optional<Holes> plate;
    // emplace destroys the former plate, which resets the system, before it builds the next.
    const auto startAnew = [&] { plate.emplace(state.range()).Open(); };
    const auto dimensionAll = [&](int) {
        if (!plate->DimensionAll())
            state.SkipWithError("the rectangle was refused");
    };
    // The first batch needs a plate too. Later ones are made after each batch, outside the timing,
    // so 5 batches make 6 plates.
    startAnew();
    Measure(state, 1, dimensionAll, startAnew);
}

}

COMPARE(PlaceOrdinatePair, .small = 10, .large = 10'000, .growth = 1.1, .microseconds = 20);
COMPARE(DimensionHolesInRectangle, .small = 1'000, .large = 10'000, .growth = 15, .batches = 5);

}
