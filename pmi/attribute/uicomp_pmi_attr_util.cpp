/*
 * Turns the owner mask of an attribute into selection filters; a tag that yields no SMSP_ATT fails
 * the check and gives an empty list.
 */
#include "pmi/attribute/uicomp_pmi_attr_util.h"

#include "host/pmi/attribute/attribute.h"
#include "host/system/errors.h"

namespace Quor {

std::vector<SEL_filter_triple_s> uicomp_pmi_attr_ask_owner_filter(Tag attribute)
{
    const auto* asked = OM::TagToTypedPointer<SMSP_ATT>(attribute);
    if (!ERROR_check(asked != nullptr, "attribute is an SMSP_ATT"))
        return {};
    return SMSP_ATT_ask_owner_kinds(asked->AskAllowedOwnerMask());
}

}
