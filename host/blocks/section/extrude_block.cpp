#include "host/blocks/section/extrude_block.h"

#include "host/object_model/schema.h"

namespace Quor {

OM_SCHEMA(UICOMP_feature, OM::Component);
OM_SCHEMA(UICOMP_extrude1, OM::Component, OM_ATTRIBUTE(0, m_section), OM_ATTRIBUTE(1, m_direction),
    OM_ATTRIBUTE(2, m_start), OM_ATTRIBUTE(3, m_end), OM_ATTRIBUTE(4, m_showsBody));

void UICOMP_extrude1::init(OM::MethodicObject* builder)
{
    Base::init(builder);
    create_tree(builder, true);
}

void UICOMP_extrude1::set_default_configuration()
{
    m_section->set_label_string("Select Curve");
    m_section->set_many(true);
    m_section->SetStepStatus(UIFW_STEP_required);
    SEL_enable_all_wires_and_edges(m_section->ask_filter(), false);
    m_direction->set_label_string("Direction");
    m_start->set_title("Start");
    m_start->SetReadWrite(false);
    m_end->set_title("End");
    m_end->SetReadWrite(false);
}

OM::UpdateResult UICOMP_extrude1::update()
{
    if (m_direction->ask_event() != UIFW_EVENT_none)
        GetBuilder().sweep = m_direction->ask_direction();
    return OM::UpdateResult::tellOwner;
}

void UICOMP_extrude1::ShowSweep()
{
    m_direction->set_direction(GetBuilder().sweep);
    m_start->refresh_dialog();
    m_end->refresh_dialog();
}

void UICOMP_extrude1::SetEnabled(bool enabled)
{
    for (UICOMP* field : std::initializer_list<UICOMP*> { m_direction, m_start, m_end })
        field->set_sensitivity(enabled);
}

}
