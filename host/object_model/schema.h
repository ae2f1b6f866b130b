/*
 * Turns the type of each listed member into one row of an attribute table and registers the class
 * with that table while the library is loaded. OM_ATTRIBUTE calls DescribeMember, which takes the
 * constant facts from DescriptionOf, fills the member's key and returns the row. OM_SCHEMA hands
 * the rows to the static SchemaOf object of the class, whose constructor points them at the class
 * id and passes table, names and factory functions to the ClassRegistrant.
 */
#pragma once

#include <array>
#include <initializer_list>
#include <string_view>
#include <vector>

#include "host/object_model/managed_members.h"

namespace Quor::Math {
// Declarations are enough here, because DescribeValue only compares these types by identity and
// needs neither their size nor their members.
struct Point3;
struct Vector3;
}

namespace Quor {
class UString;
}

// Registration of a class with the object model, in one source file a class:
//
//     OM_SCHEMA(UICompGlue, OM::AbstractComponent,
//         OM_ATTRIBUTE(5, m_epicEditModeButton),
//         OM_ATTRIBUTE(6, m_editMode));
//
// A row names the local id and the member, in storage order; all else follows from the member's type.

namespace Quor::OM {

// Qualified name of a type, under which its class is registered: "Quor::AnnotUI::UICompGlue".
template <class T> struct TypeName {
private:
    // Cuts the name out of the compiler's own text for this function. From "[with T =
    // Quor::UString; ...]" or "[T = Quor::UString]" it takes what stands between "T = " and the
    // first ';' or ']', so "Quor::UString". For void, the parent of the root class, it gives
    // "void".
    static constexpr std::string_view Find()
    {
        constexpr std::string_view signature = __PRETTY_FUNCTION__;
        constexpr std::size_t start = signature.find("T = ") + 4;
        return signature.substr(start, signature.find_first_of(";]", start) - start);
    }

    // A view into the signature has no terminating zero, so the name is copied into an array one
    // character longer, whose last element stays 0.
    static constexpr auto characters = [] {
        std::array<char, Find().size() + 1> name {};
        Find().copy(name.data(), Find().size());
        return name;
    }();

public:
    static constexpr const char* value = characters.data();
    static constexpr const char* list[] = { value };
};

// How an attribute table describes a member of a given type.
struct MemberDescription {
    // Facts known at compile time. elementCount is 0 for a single value, 3 or 6 for a fixed group
    // of doubles and 0xFFFF for text and arrays of varying length; target is set only where the
    // member leads to objects.
    std::uint64_t kind;
    AttributeType type;
    std::uint16_t elementCount = 0;
    const char* const* target = nullptr;
    bool undoable = true;
};

template <class T> constexpr MemberDescription DescribeValue()
{
    // The order of the tests matters: bool is an integral type too and would otherwise end as
    // IntType, and the two-byte test must precede the general one. A std::uint16_t gives
    // ShortType, an enum over int gives IntType, and a float falls through to OpaqueType.
    if constexpr (std::is_same_v<T, bool>)
        return { PlainValue, BoolType };
    else if constexpr ((std::is_integral_v<T> || std::is_enum_v<T>)&&sizeof(T) == 2)
        return { PlainValue, ShortType };
    else if constexpr (std::is_integral_v<T> || std::is_enum_v<T>)
        return { PlainValue, IntType };
    else if constexpr (std::is_same_v<T, double>)
        return { PlainValue, DoubleType };
    else if constexpr (std::is_same_v<T, Math::Point3> || std::is_same_v<T, Math::Vector3>)
        return { PlainValue, DoubleType, 3 };
    else if constexpr (std::is_same_v<T, std::array<double, 6>>)  // A box
        return { PlainValue, DoubleType, 6 };
    else if constexpr (std::is_same_v<T, UString> || std::is_same_v<T, std::string>)
        return { Text, TextType, 0xFFFF };
    else
        return { PlainValue, OpaqueType };
}

// Declared without a body, so that listing a member of a type without a specialization below fails
// to compile.
template <class Member> struct DescriptionOf;
template <class T, class Place> struct DescriptionOf<ValueMember<T, Place>> {
    static constexpr MemberDescription value = DescribeValue<T>();
};
template <class T, class Place> struct DescriptionOf<ValueMember<std::vector<T>, Place>> {
    static constexpr MemberDescription value { PlainArray, DescribeValue<T>().type, 0xFFFF };
};
template <class T> struct DescriptionOf<UnloggedMember<T>> {
    static constexpr MemberDescription value { PlainValue, DescribeValue<T>().type, 0, nullptr, false };
};
template <class Place> struct DescriptionOf<TagMember<Place>> {
    static constexpr MemberDescription value { ModelObjectTag, TagType };
};
template <class Place> struct DescriptionOf<TagArrayMember<Place>> {
    static constexpr MemberDescription value { ModelObjectTags, TagType, 0xFFFF };
};
template <class T, class Place> struct DescriptionOf<ReferenceMember<T, Place>> {
    static constexpr MemberDescription value { PlainValue, ObjectType, 0, TypeName<T>::list };
};
template <class T, class Place> struct DescriptionOf<ChildMember<T, Place>> {
    static constexpr MemberDescription value { OwnedChild, ObjectType, 0, TypeName<T>::list };
};
// Held alone decides about ownership: with OwnedTag the array is described as owning its objects,
// otherwise as a plain array of references.
template <class T, class Held, class Place> struct DescriptionOf<ObjectArrayMember<T, Held, Place>> {
    static constexpr MemberDescription value { std::is_same_v<Held, OwnedTag> ? OwnedArray : PlainArray, ObjectType,
        0xFFFF, TypeName<T>::list };
};

// The row keeps the address of key, not a copy, so the key must live as long as the registration.
template <class Member>
ClassAttributeStruct DescribeMember(std::uint32_t localId, const char* name, AttributeId& key, std::size_t offset)
{
    // Static, because the row of an unlogged member points to it after this function has returned.
    static constexpr std::uint64_t outsideUndo = 1;
    constexpr MemberDescription description = DescriptionOf<Member>::value;
    key.Fill(name, static_cast<std::uint32_t>(offset), TypeOf<typename Member::StoredType>(), description.target);

    ClassAttributeStruct row;
    row.attributeId = &key;
    row.memberName = name;
    row.targetClassName = description.target;
    row.localId = 0x80000000u | localId;
    row.offset = static_cast<std::uint32_t>(offset);
    row.kind = description.kind;
    row.nonUndoableBlock = description.undoable ? nullptr : &outsideUndo;
    row.valueType = description.type;
    row.elementCount = description.elementCount;
    row.typeFlags = description.type == ObjectType ? 0x10000 : 0;
    return row;
}

// Further names of the few classes that have them, and the class word where a file registers two classes.
struct ClassNames {
    std::vector<const char*> aliases = {};
    const char* schemaName = nullptr;
    std::vector<const char*> schemaAliases = {};
    int word = -1;  // The number of members when not given
};

// The registration of class T while the library is loaded.
template <class T> class SchemaOf {
    static_assert(std::is_void_v<typename T::Base> || std::is_base_of_v<typename T::Base, T>,
        "OM_CLASS names a parent that the class doesn't have");

public:
    SchemaOf(unsigned int flags, std::initializer_list<ClassAttributeStruct> rows) : SchemaOf(flags, {}, rows) {}

    // m_attributes is initialized first, since it is declared first, and m_record then takes its
    // size and address. Two rows without a given word yield 0x80000002; a given word of 7 yields
    // 0x80000007 whatever the number of rows.
    SchemaOf(unsigned int flags, const ClassNames& names, std::initializer_list<ClassAttributeStruct> rows)
        : m_attributes(OfThisClass(rows)),
          m_record(TypeName<T>::value, static_cast<int>(names.aliases.size()), names.aliases.data(), &T::ThisClassId,
              0x80000000u + (names.word < 0 ? static_cast<unsigned int>(rows.size()) : names.word), flags, nullptr,
              static_cast<int>(m_attributes.size()), m_attributes.data(), TypeName<typename T::Base>::value,
              names.schemaName ? names.schemaName : TypeName<T>::value, static_cast<int>(names.schemaAliases.size()),
              names.schemaAliases.data(), 0, &Create, flags & AbstractClass ? nullptr : &GetInstanceSize, nullptr, 0)
    {}

private:
    // Works on a copy, as the elements of an initializer_list are const. The rows get the address
    // of ThisClassId, whose value is still 0 before an id is assigned.
    static std::vector<ClassAttributeStruct> OfThisClass(std::vector<ClassAttributeStruct> rows)
    {
        for (ClassAttributeStruct& row : rows)
            row.classId = &T::ThisClassId;
        return rows;
    }

    // Constructs in memory that the caller supplies. A class that is abstract or has no accessible
    // default constructor still compiles, but its callback answers null.
    static Object* Create(void* memory, int arg, void* data)
    {
        if constexpr (std::is_default_constructible_v<T>) {
            Object::CustomConstructObjectFunction(memory, arg, data);
            return new (memory) T;
        } else {
            return nullptr;
        }
    }

    static std::size_t GetInstanceSize() { return sizeof(T); }

    // Must stay above m_record, which points into it: this order builds the table before the
    // record and destroys it after.
    std::vector<ClassAttributeStruct> m_attributes;
    ClassRegistrant m_record;
};

}

// Needs a key beside the member, named after it: m_editMode goes with m_editModeAttId.
#define OM_ATTRIBUTE(localId, member)                                                                                  \
    ::Quor::OM::DescribeMember<decltype(member)>(localId, #member, member##AttId, offsetof(ThisClass, member))

// The initializer of a static member is in the scope of its class, so the rows may name private
// members and ThisClass. Without rows the table is empty.
#define OM_SCHEMA(Class, flags, ...)                                                                                   \
    const ::Quor::OM::SchemaOf<Class> Class::s_schema                                                                  \
    {                                                                                                                  \
        flags, { __VA_ARGS__ }                                                                                         \
    }

// For a class with more than one name, see ClassNames.
#define OM_NAMED_SCHEMA(Class, flags, names, ...)                                                                      \
    const ::Quor::OM::SchemaOf<Class> Class::s_schema                                                                  \
    {                                                                                                                  \
        flags, names, { __VA_ARGS__ }                                                                                  \
    }
