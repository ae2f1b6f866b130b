/*
 * Puts together the dialog that the selection and typing tests work on. init creates the builder
 * before the component tree that is bound to it, and each update records in m_events which
 * children had an event. The two hooks, filter and value_changed, turn down one object and one
 * number that a test can choose.
 */
#include "tests/controls/control_panel.h"

#include "host/dialog/component_tree.h"
#include "host/object_model/schema.h"

namespace Quor::Tests {

PanelBuilder::PanelBuilder()
{
    m_Target = OM::NewObject<SELECT_OBJECT>();
    m_Targets = OM::NewObject<SELECT_OBJECT_LIST>();
}

void ControlPanel::init(OM::MethodicObject* object)
{
    Base::init(object);
    auto* builder = OM::NewObject<PanelBuilder>();
    SetBuilder(builder);
    create_tree(builder, false);
}

void ControlPanel::set_default_configuration()
{
    m_group->set_members({ m_flag, m_choice, m_text, m_lines, m_count, m_size, m_target, m_targets, m_button });
    m_choice->set_titles({ "Left", "Centre", "Right" });
    m_targets->set_many(true);
}

OM::UpdateResult ControlPanel::update()
{
    std::string changed;
    // Names are joined without a separator: events of m_flag and m_size in one update give the
    // single entry m_flagm_size.
    for (const NamedChild& child : AskNamedChildren(*this))
        if (child.component->ask_event() == UIFW_EVENT_changed)
            changed += child.member;
    m_events.push_back(changed);
    return OM::UpdateResult::tellOwner;
}

// An object that an earlier check turned down stays refused, since accept is only narrowed here.
void ControlPanel::filter(UIFW_git_client*, Tag object, bool* accept)
{
    *accept = *accept && object != m_refusedObject;
}

bool ControlPanel::value_changed(UIFW_observer*, double* values, int, UIFW_EVENT_t)
{
    return values[0] != m_refusedNumber;
}

OM_SCHEMA(PanelBuilder, OM::ModelClass);
OM_SCHEMA(ControlPanel, OM::Component, OM_ATTRIBUTE(0, m_group), OM_ATTRIBUTE(1, m_flag), OM_ATTRIBUTE(2, m_choice),
    OM_ATTRIBUTE(3, m_text), OM_ATTRIBUTE(4, m_lines), OM_ATTRIBUTE(5, m_count), OM_ATTRIBUTE(6, m_size),
    OM_ATTRIBUTE(7, m_target), OM_ATTRIBUTE(8, m_targets), OM_ATTRIBUTE(9, m_csys), OM_ATTRIBUTE(10, m_button));

}
