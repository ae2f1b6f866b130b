#include "host/dialog/component.h"
#include "host/dialog/component_tree.h"

namespace Quor {

namespace {

// A block works on the part of the builder that its property holds, a field on the builder itself.
OM::MethodicObject* AskBoundObject(const BuilderProperty& property)
{
    return property.IsPart() ? OM::Cast<OM::MethodicObject>(property.Get().GetObject()) : property.GetBuilder();
}

}

void UICOMP::StartOn(const BuilderProperty& property)
{
    m_property = property;
    init(AskBoundObject(property));
    ShowBoundValue();
    Configure();
}

// Without the virtual init, which a component goes through once.
void UICOMP::BindAgain(const BuilderProperty& property)
{
    m_property = property;
    UICOMP::init(AskBoundObject(property));
    if (m_hasTree) {
        ShowBoundValue();
        MakeChildren(ask_component());
    } else {
        refresh_dialog();
    }
}

void UICOMP::set_parent_builder(JAX_BASE_BUILDER* builder, const char* property)
{
    BindAgain(builder ? builder->FindProperty(property) : BuilderProperty());
}

void UICOMP::ShowBoundValue()
{
    if (m_property.Get() && !m_property->IsPart())
        show_value(m_property->Get().Named(m_property->GetName()));  // The name is for a field that can't take it
}

void UICOMP::show_bound_value(const Property::Value&) {}

void UICOMP::show_value(const Property::Value& value)
{
    show_bound_value(value);
    if (UICOMP* copy = AskSceneCopy())
        copy->show_bound_value(value);
}

void UICOMP::write_bound_value(const Property::Value& value, bool byUser)
{
    if (m_property.Get() && !Construction::HoldsBackWrites())
        m_property->Set(value, byUser);
}

void UICOMP::refresh_dialog()
{
    ShowBoundValue();
    for (UICOMP* child : ask_children())
        child->refresh_dialog();
}

void UICOMP::refresh_when_tree_stands()
{
    if (Construction* construction = Construction::Current())
        construction->FillLater(*this);
    else
        refresh_dialog();
}

}
