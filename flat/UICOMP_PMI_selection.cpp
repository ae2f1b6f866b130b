/*
 * Pushes the PMI selection scope when the control starts and pops it when the control is
 * destroyed, with a flag keeping the two in balance.
 */
#include "flat/UICOMP_PMI_selection.h"

#include "host/pmi/editing_services.h"
#include "host/system/errors.h"

namespace Quor {

void UICOMP_PMI_selection::init(OM::MethodicObject* object)
{
    Base::init(object);
    if (!std::exchange(m_hasPushedScope, true))
        UI_PMI_push_context_selection_scope();
    SEL_set_application_option(ask_selection_context(), 0, true);
}

void UICOMP_PMI_selection::cascade_destroy()
{
    // Pops only a scope that was pushed, and just once, before the base class goes.
    if (std::exchange(m_hasPushedScope, false))
        UI_PMI_pop_context_selection_scope();
    Base::cascade_destroy();
}

Tag UICOMP_PMI_selection::add_leader_to_object(const Annot::LeaderDefinition&, Tag)
{
    ERROR_raise(0, "An attempt was made to add a leader to an object where no support has been provided!");
}

}
