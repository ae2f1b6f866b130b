#include "host/blocks/symbol/symbol_browser.h"

#include "host/dialog/event_pass.h"
#include "host/object_model/schema.h"

namespace Quor::ToolingUI {

OM_SCHEMA(ReuseBrowseViewDialog, OM::Component, OM_ATTRIBUTE(0, m_items), OM_ATTRIBUTE(1, m_selected));

void ReuseBrowseViewDialog::set_default_configuration() { set_title("Symbol View"); }

bool ReuseBrowseViewDialog::user_select(const UString& path, const UString& name)
{
    return PerformAction([&] {
        const auto member = Tooling::SymbolLibrary::Find(path, name);
        if (!member || !CanTakeInput())
            return false;
        m_selected = FindItem(*member);
        changed(this, UIFW_EVENT_changed);
        return true;
    });
}

MemberViewItem* ReuseBrowseViewDialog::FindItem(const Tooling::LibraryMember& member)
{
    for (MemberViewItem* item : m_items.GetRange())
        if (item->path.Get() == member.path && item->name.Get() == member.name)
            return item;

    MemberViewItem* item = MemberViewItemFactory::Create(member);
    m_items.Append(item);
    return item;
}

}
