#include "annotation/text/AnnotUI_UICompTextWithSymbols.h"

#include "host/dialog/command.h"
#include "host/interfaces/annotation_text.h"
#include "host/object_model/schema.h"
#include "host/part/part_context.h"
#include "host/system/localisation.h"

namespace Quor::AnnotUI {

namespace {

// The interface of an object that stands under its qualified name, none for another name.
template <class... Interfaces, class Object> void* FindInterface(Object* object, const char* name)
{
    void* found = nullptr;
    ((STR_compare_i(OM::TypeName<Interfaces>::value, name) == 0 && (found = static_cast<Interfaces*>(object))) || ...);
    return found;
}

template <class... Interfaces, class Object> void* FindInterface(Object* object, const std::type_info& type)
{
    void* found = nullptr;
    ((type == typeid(Interfaces) && (found = static_cast<Interfaces*>(object))) || ...);
    return found;
}

}

void* UICompTextWithSymbols::GetInterfaceByName(const char* interfaceName)
{
    void* found = FindInterface<IWYSIWYGHtmlGenerator, IWYSIWYGContextMenuSource, IWYSIWYGBalloonToolTipSource,
        IWYSIWYGAcceleratorObserver>(this, interfaceName);
    return found ? found : Base::GetInterfaceByName(interfaceName);
}

void* UICompTextWithSymbols::GetInterfaceByTypeInfo(const std::type_info& type)
{
    void* found = FindInterface<IWYSIWYGHtmlGenerator, IWYSIWYGContextMenuSource, IWYSIWYGBalloonToolTipSource,
        IWYSIWYGAcceleratorObserver>(this, type);
    return found ? found : Base::GetInterfaceByTypeInfo(type);
}

void UICompTextWithSymbols::init(OM::MethodicObject* object)
{
    Base::init(object);
    m_keystrokeObserver = OM::NewObject<KeystrokeObserver>();
    MakeLibraryBrowser();
    if (!OM::Cast<Annot::TextWithSymbolsBuilder>(object)) {
        auto* builder = OM::NewObject<Annot::TextWithSymbolsBuilder>();
        builder->SetOwningPart(CONTEXT_ask_work_part());
        builder->SetText({ nat110("Enter Text") });
        m_textWithSymbolsBuilder = builder;
    }
    create_tree(GetTextBuilder(), true);
}

UICOMP* UICompTextWithSymbols::create_child_component(const OM::AttributeId& key)
{
    if (key == (IsValidForWYSIWYG() ? m_textAttId : m_wysiwygTextAttId))
        return nullptr;
    return Base::create_child_component(key);
}

const char* UICompTextWithSymbols::ask_property_name_by_attribute(const OM::AttributeId& key)
{
    return key == m_wysiwygTextAttId ? "Text" : Base::ask_property_name_by_attribute(key);
}

void UICompTextWithSymbols::set_data_from_customer_default(PART_units units)
{
    Base::set_data_from_customer_default(units);
}

void UICompTextWithSymbols::dialog_post_constructor(DLG_cb_data_s*) {}

void UICompTextWithSymbols::cascade_destroy()
{
    OM_delete_object(m_textWithSymbolsBuilder);
    Base::cascade_destroy();
}

void UICompTextWithSymbols::ask_properties(Property::List* list) { Base::ask_properties(list); }
void UICompTextWithSymbols::set_property(const Property::Value* value) { Base::set_property(value); }
void UICompTextWithSymbols::focus_notify(OM::Object*, bool) {}

Annot::TextWithSymbolsBuilder* UICompTextWithSymbols::GetTextBuilder() const
{
    auto* bound = OM::Cast<Annot::TextWithSymbolsBuilder>(ask_component());
    return bound ? bound : m_textWithSymbolsBuilder;
}

void UICompTextWithSymbols::SetTextWithSymbolsBuilder(Annot::TextWithSymbolsBuilder* builder)
{
    m_textWithSymbolsBuilder = builder;
    create_tree(GetTextBuilder(), true);
}

JA::TextWithSymbolsBuilder* UICompTextWithSymbols::GetTextInterface() const
{
    const bool isBound = GetTextBuilder() != m_textWithSymbolsBuilder;
    return JAM::ClassInitializer::GetInterface<JA::TextWithSymbolsBuilder>(
        "OrvoOpen.Annotations.TextWithSymbolsBuilder", isBound);
}

}
