#include "host/controls/group.h"

#include "host/object_model/schema.h"

namespace Quor {

void UICOMP_group::set_members(const std::vector<UICOMP*>& members)
{
    for (UICOMP* former : ask_members())
        if (former && former->GetParentGroup() == this)
            former->SetParentGroup(nullptr);
    m_members.SetCount(0);
    for (UICOMP* member : members) {
        if (!member)
            continue;
        m_members.Append(member);
        member->SetParentGroup(this);
    }
}

void UICOMP_group::set_property(const Property::Value* value)
{
    if (!keep_if_named(*value, { "Column" }))
        Base::set_property(value);
}

OM_SCHEMA(UICOMP_group, OM::Component, OM_ATTRIBUTE(0, m_members));

}
