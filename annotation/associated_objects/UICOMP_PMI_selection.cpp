/*
 * Prepares a selection for PMI dialogs: init sets an option on its selection context, and
 * set_in_use pushes a context scope when use begins and pops it when use ends, so the two calls
 * must come in pairs.
 */
#include "annotation/associated_objects/UICOMP_PMI_selection.h"

#include "host/pmi/editing_services.h"
#include "host/system/errors.h"

namespace Quor {

void UICOMP_PMI_selection::init(OM::MethodicObject* object)
{
    Base::init(object);
    SEL_set_application_option(ask_selection_context(), 0, true);
}

void UICOMP_PMI_selection::set_in_use(bool inUse)
{
    Base::set_in_use(inUse);
    inUse ? UI_PMI_push_context_selection_scope() : UI_PMI_pop_context_selection_scope();
}

Tag UICOMP_PMI_selection::add_leader_to_object(const Annot::LeaderDefinition&, Tag)
{
    ERROR_raise(0, "An attempt was made to add a leader to an object where no support has been provided!");
}

}
