/*
 * Defines a builder with 140 bool values and a dialog with a toggle for each, then measures
 * opening and cancelling the dialog, switching one toggle, and writing one value without any
 * dialog. Macros spell out the members, so that the builder's values, the dialog's children and
 * its schema rows come from one list of names and can't drift apart. Each benchmark first calls
 * FillPart, which resets the system and fills a new part with the wanted number of texts.
 */
#include "bench/measure.h"
#include "host/controls/toggles.h"
#include "host/dialog/scripted_user.h"
#include "host/object_model/schema.h"
#include "host/part/parts.h"
#include "host/system/reset.h"
#include "tests/support/text_annotation.h"

// What a dialog of 140 switches costs, alone and in a part with many annotations.

#define TEN(Use, name)                                                                                                 \
    Use(name##0) Use(name##1) Use(name##2) Use(name##3) Use(name##4) Use(name##5) Use(name##6) Use(name##7)            \
        Use(name##8) Use(name##9)
// Pastes two characters onto the name: the first runs through 0 to 9 and A to D, the second
// through 0 to 9. That gives 14 * 10 = 140 names, from Switch00 to SwitchD9.
#define HUNDRED_AND_FORTY(Use, name)                                                                                   \
    TEN(Use, name##0)                                                                                                  \
    TEN(Use, name##1)                                                                                                  \
    TEN(Use, name##2)                                                                                                  \
    TEN(Use, name##3)                                                                                                  \
    TEN(Use, name##4)                                                                                                  \
    TEN(Use, name##5)                                                                                                  \
    TEN(Use, name##6)                                                                                                  \
    TEN(Use, name##7)                                                                                                  \
    TEN(Use, name##8)                                                                                                  \
    TEN(Use, name##9)                                                                                                  \
    TEN(Use, name##A)                                                                                                  \
    TEN(Use, name##B)                                                                                                  \
    TEN(Use, name##C)                                                                                                  \
    TEN(Use, name##D)

// Brings its own semicolon, since the list puts nothing between the names.
#define SWITCH_VALUE(name) VALUE(bool, name);
#define SWITCH_CHILD(name) OM_CHILD(UICOMP_toggle, name);
// __COUNTER__ grows with each use, so each row gets a number of its own. The comma at the end
// separates the rows.
#define SWITCH_ROW(name) OM_ATTRIBUTE(__COUNTER__, name),

namespace Quor::Bench {

class SwitchBuilder : public JAX_BASE_BUILDER {
    OM_CLASS(SwitchBuilder, JAX_BASE_BUILDER)
public:
    HUNDRED_AND_FORTY(SWITCH_VALUE, Switch)
};

class SwitchDialog : public UICOMP {
    OM_CLASS(SwitchDialog, UICOMP)
public:
    void init(OM::MethodicObject* object) override
    {
        Base::init(object);
        auto* builder = OM::NewObject<SwitchBuilder>();
        // The builder is set before the tree is created from it.
        SetBuilder(builder);
        create_tree(builder, object);
    }

    void set_default_configuration() override
    {
        set_title("Switches");
        for (UICOMP* child : ask_children())
            child->set_title("Switch with its title");
    }

    HUNDRED_AND_FORTY(SWITCH_CHILD, m_Switch)
};

OM_SCHEMA(SwitchBuilder, OM::ModelClass);
OM_SCHEMA(SwitchDialog, OM::Component, HUNDRED_AND_FORTY(SWITCH_ROW, m_Switch));

// Must match the namespace and class above; it is a string, so the compiler won't notice a renamed
// class.
constexpr const char* dialogClass = "Quor::Bench::SwitchDialog";

void FillPart(const benchmark::State& state)
{
    System::ResetAll();
    Headless::CreatePart("bracket");
    Headless::CreateTexts(state.range(0));
}

void OpenAndCancel(benchmark::State& state)
{
    FillPart(state);
    ScriptedUser user;
    Measure(state, 10, [&](int) {
        // Opening and cancelling form one step, so each step starts without an open dialog.
        user.Open(dialogClass);
        user.Cancel();
    });
}

void SwitchAValue(benchmark::State& state)
{
    FillPart(state);
    ScriptedUser user;
    user.Open(dialogClass);
    auto* toggle = user.Find<UICOMP_toggle>("m_Switch00");
    // Even steps switch on and odd ones off, so the value changes from each step to the next.
    Measure(state, 100, [&](int step) { toggle->user_switch(step % 2 == 0); });
}

void WriteAgain(benchmark::State& state)
{
    FillPart(state);
    auto* builder = OM::NewObject<SwitchBuilder>();
    // One mark stands before all the writes, so nearly every measured write hits a value that has
    // already changed since the mark.
    OM::UndoLog::SetMark("change", UNDO_visible);
    Measure(state, 10'000, [&](int step) {
        builder->SetSwitch00(step % 2 == 0);
        benchmark::DoNotOptimize(builder);
    });
}

COMPARE(OpenAndCancel, .small = 0, .large = 100'000, .growth = 1.1, .microseconds = 132);
COMPARE(SwitchAValue, .small = 0, .large = 100'000, .growth = 1.1);
COMPARE(WriteAgain, .small = 0, .large = 100'000, .growth = 1.1);

}
