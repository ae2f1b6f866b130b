#pragma once

#include <string>

#include "host/automation/journal.h"
#include "host/automation/property_values.h"
#include "host/object_model/managed_members.h"

// The data of a builder or annotation, in any class of the object model. Each declaration makes the managed member
// m_Name for the class and those below it, and what callers see; in a builder it is also the property to which a
// dialog's member of that name is bound. What follows a declaration is public.
//
//     class NoteBuilder : public JAX_BASE_BUILDER {
//         OM_CLASS(NoteBuilder, JAX_BASE_BUILDER)
//     public:
//         VALUE(double, SlantAngle);
//         PART(SELECT_OBJECT, Origin);
//
//         NoteBuilder() { m_Origin = OM::NewObject<SELECT_OBJECT>(); }
//     };

namespace Quor::Property {

// How a property is read and written at its place in the builder.
struct Accessor {
    Value (*read)(const void* place);
    void (*write)(void* place, const Value& value);  // Null for parts
    std::string (*describe)(const void* place);      // For the journal
};

// A tag reads as none after its object died.
template <class T> using ValueField = std::conditional_t<std::is_same_v<T, Tag>, OM::TagField, OM::Field<T>>;

template <class T>
constexpr Accessor valueAccessor {
    [](const void* place) { return Value(static_cast<const ValueField<T>*>(place)->Get()); },
    [](void* place, const Value& value) { *static_cast<ValueField<T>*>(place) = value.Get<T>(); },
    [](const void* place) { return JAM::Describe<T>(static_cast<const ValueField<T>*>(place)->Get()); },
};

template <class T>
constexpr Accessor partAccessor {
    [](const void* place) { return Value(static_cast<const OM::OwnedField<T>*>(place)->GetChild()); },
    nullptr,
    nullptr,
};

template <class Getter> struct GetterOf;
template <class Type, class Object> struct GetterOf<Type (Object::*)() const> {
    using Class = Object;
    using Result = std::decay_t<Type>;
};

// For a value that the class works out, or whose change has further effects.
template <auto getter, auto setter, class Getter = GetterOf<decltype(getter)>, class Class = typename Getter::Class>
constexpr Accessor functionAccessor {
    [](const void* place) { return Value((static_cast<const Class*>(place)->*getter)()); },
    [](void* place, const Value& value) {
        (static_cast<Class*>(place)->*setter)(value.Get<typename Getter::Result>());
    },
    [](const void* place) { return JAM::Describe((static_cast<const Class*>(place)->*getter)()); },
};

}

#define VALUE(Type, Name)                                                                                              \
protected:                                                                                                             \
    ::Quor::Property::ValueField<Type> m_##Name { this, {}, #Name, &::Quor::Property::valueAccessor<Type> };           \
                                                                                                                       \
public:                                                                                                                \
    decltype(m_##Name.Get()) Get##Name() const { return m_##Name.Get(); }                                              \
    void Set##Name(const Type& value) { m_##Name = value; }                                                            \
    static_assert(true)

// A double that may come from an expression, with the expression's tag.
#define EXPRESSION(Name)                                                                                               \
    VALUE(double, Name);                                                                                               \
                                                                                                                       \
protected:                                                                                                             \
    ::Quor::OM::TagField m_##Name##Expression { this };                                                                \
                                                                                                                       \
public:                                                                                                                \
    Tag Get##Name##Expression() const { return m_##Name##Expression; }                                                 \
    void Set##Name##Expression(Tag expression) { m_##Name##Expression = expression; }                                  \
    static_assert(true)

// A sub-builder or list that lives and dies with its owner. The constructor makes those that the class has.
#define PART(Type, Name)                                                                                               \
protected:                                                                                                             \
    ::Quor::OM::OwnedField<Type> m_##Name { this, #Name, &::Quor::Property::partAccessor<Type> };                      \
                                                                                                                       \
public:                                                                                                                \
    Type* Get##Name() const { return m_##Name; }                                                                       \
    static_assert(true)
