#include "flat/UICOMP_PMI_selection.h"

#include "host/pmi/editing_services.h"

namespace Quor {

void UICOMP_PMI_selection::init(OM::MethodicObject* object)
{
    Base::init(object);
    UI_PMI_push_context_selection_scope();
}

void UICOMP_PMI_selection::cascade_destroy()
{
    UI_PMI_pop_context_selection_scope();
    Base::cascade_destroy();
}

}
