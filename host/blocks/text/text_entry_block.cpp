#include "host/blocks/text/text_entry_block.h"

#include "host/object_model/schema.h"

namespace Quor::AnnotUI {

void UICompTextEntry::init(OM::MethodicObject* object)
{
    Base::init(object);
    create_tree(nullptr, false);
}

OM::UpdateResult UICompTextEntry::update()
{
    write_bound_value(GetText(), true);
    return OM::UpdateResult::tellOwner;
}

void UICompTextEntry::set_property(const Property::Value* value)
{
    if (value->IsNamed("PresentationStyle"))
        m_text->set_property(value);
    else
        Base::set_property(value);
}

void UICompTextEntry::SetText(const UString& text)
{
    m_text->set_value(text);
    write_bound_value(text, false);
}

void UICompTextEntry::SetClientSpecificKeyStrokeObserver(UIFWHelper::IKeystrokeObserver* observer)
{
    m_text->SetKeystrokeObserver(observer);
}

OM_SCHEMA(UICompTextEntry, OM::Component, OM_ATTRIBUTE(0, m_text));

}
