#pragma once

#include <concepts>
#include <cstring>
#include <typeinfo>

#include "host/object_model/schema.h"

namespace Quor {

// Under which interface a mixed-in class is found: its own name, unless it says that it carries out another.
template <class Mixed> struct FoundAs {
    using Interface = Mixed;
};

template <class Mixed>
requires requires { typename Mixed::CarriedOutInterface; }
struct FoundAs<Mixed> {
    using Interface = typename Mixed::CarriedOutInterface;
};

// Interfaces mixed into a parent class: they are found on the object by name and by run-time type. What the class does
// not mix in, its parent may have.
template <class Parent, class... Mixed> class MixingByName : public Parent, public Mixed... {
public:
    void* GetInterfaceByName(const char* interfaceName) override
    {
        void* found = nullptr;
        ((std::strcmp(OM::TypeName<Interface<Mixed>>::value, interfaceName) == 0 && (found = As<Mixed>())) || ...);
        return found ? found : Parent::GetInterfaceByName(interfaceName);
    }

    void* GetInterfaceByTypeInfo(const std::type_info& type) override
    {
        void* found = nullptr;
        ((type == typeid(Interface<Mixed>) && (found = As<Mixed>())) || ...);
        return found ? found : Parent::GetInterfaceByTypeInfo(type);
    }

private:
    template <class One> using Interface = typename FoundAs<One>::Interface;
    template <class One> Interface<One>* As() { return this; }
};

// Base of a managed class that mixes interfaces into its parent class.
template <class Parent, class... Mixed> class Mixing : public MixingByName<Parent, Mixed...> {};

// Some interfaces lead back to the object that has them.
template <class Parent, class... Mixed>
requires(std::derived_from<Mixed, OM::IBaseOMInterface> || ...) class Mixing<Parent, Mixed...>
    : public MixingByName<Parent, Mixed...> {
public:
    OM::Object* GetBaseOMObject() override { return this; }
    const OM::Object* GetBaseOMObject() const override { return this; }
};

}
