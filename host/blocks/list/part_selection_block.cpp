/*
 * Restricts a selection step to parts and part occurrences.
 */
#include "host/blocks/list/part_selection_block.h"

#include "host/object_model/schema.h"
#include "host/part/occurrences.h"
#include "host/part/parts.h"

namespace Quor::PorticoUI {

OM_SCHEMA(SelectPart, OM::Component);

void SelectPart::set_default_configuration()
{
    set_label_string("Select Part");
    set_scope(SEL_scope_drafting);
    SetStepStatus(UIFW_STEP_required);
}

void SelectPart::filter(UIFW_git_client* client, Tag object, bool* accept)
{
    // This test can refuse an object but never accept one, and the base filter still runs
    // afterwards.
    if (!OCC_is_part_occurrence(object) && !OM::TagToTypedPointer<PART_part>(object))
        *accept = false;
    Base::filter(client, object, accept);
}

}
