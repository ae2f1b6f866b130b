/*
 * Pairs a builder with a panel of controls that edit it. A child such as m_size goes with the
 * property Size, so that a value entered in the panel ends up in the builder, where tests read it
 * through AskBuilder. The events and the two refusals are public members, for the tests to read
 * and set.
 */
#pragma once

#include "host/automation/picks.h"
#include "host/controls/buttons_and_labels.h"
#include "host/controls/choice_field.h"
#include "host/controls/direction_fields.h"
#include "host/controls/group.h"
#include "host/controls/multiline_text_field.h"
#include "host/controls/number_fields.h"
#include "host/controls/selection.h"
#include "host/controls/text_field.h"
#include "host/controls/toggles.h"

// A dialog with one control of each kind, bound to a builder.
namespace Quor::Tests {

class PanelBuilder : public JAX_BASE_BUILDER {
    OM_CLASS(PanelBuilder, JAX_BASE_BUILDER)
public:
    VALUE(bool, Flag);
    VALUE(int, Choice);
    VALUE(UString, Text);
    VALUE(TEXT_lines_s, Lines);
    VALUE(int, Count);
    VALUE(double, Size);
    VALUE(Tag, Csys);
    PART(SELECT_OBJECT, Target);
    PART(SELECT_OBJECT_LIST, Targets);

    PanelBuilder();
    // Makes nothing and returns 0; the tests look at the properties instead.
    int Commit() override { return 0; }
};

class ControlPanel : public UICOMP {
    OM_CLASS(ControlPanel, UICOMP)
public:
    void init(OM::MethodicObject* object) override;
    void set_default_configuration() override;
    OM::UpdateResult update() override;
    void filter(UIFW_git_client* client, Tag object, bool* accept) override;
    bool value_changed(UIFW_observer* observer, double* values, int count, UIFW_EVENT_t event) override;

    PanelBuilder* AskBuilder() const { return OM::Cast<PanelBuilder>(ask_builder()); }

    OM_CHILD(UICOMP_group, m_group);
    OM_CHILD(UICOMP_toggle, m_flag);
    OM_CHILD(UICOMP_enum, m_choice);
    OM_CHILD(UICOMP_string, m_text);
    OM_CHILD(UICOMP_multiline_string, m_lines);
    OM_CHILD(UICOMP_integer, m_count);
    OM_CHILD(UICOMP_double, m_size);
    OM_CHILD(UICOMP_selection, m_target);
    OM_CHILD(UICOMP_selection, m_targets);
    OM_CHILD(UICOMP_coord_system, m_csys);
    OM_CHILD(UICOMP_button, m_button);

    std::vector<std::string> m_events;  // Children that had an event, one entry for each update
    // With NULL_TAG the filter turns down no existing object.
    Tag m_refusedObject = NULL_TAG;
    // value_changed returns false for exactly this number, so a new panel already turns down -1.
    double m_refusedNumber = -1;
};

}
