#pragma once

#include <cstddef>
#include <cstdint>
#include <string>
#include <typeinfo>
#include <vector>

#include "host/object_model/objects.h"

namespace Quor::OM {

struct MemberType;

// Key of one managed member, a static named like the member with the suffix AttId. Filled by the registration of its
// class, compared by identity.
class AttributeId {
public:
    constexpr AttributeId() = default;
    AttributeId(const AttributeId&) = delete;
    AttributeId& operator=(const AttributeId&) = delete;

    // "m_annotationObject"; empty before registration.
    const char* GetName() const { return m_name; }

    std::uint32_t GetOffset() const { return m_offset; }
    const MemberType& GetType() const { return *m_type; }

    // Class of the objects that the member holds; 0 while it is unknown, and for plain values.
    int AskTargetClass() const;

    void Fill(const char* name, std::uint32_t offset, const MemberType& type, const char* const* targetClassName);

    friend bool operator==(const AttributeId& a, const AttributeId& b) { return &a == &b; }

private:
    const char* m_name = "";
    const MemberType* m_type = nullptr;
    const char* const* m_targetClassName = nullptr;
    std::uint32_t m_offset = 0;
    mutable int m_targetClassId = 0;
};

}

namespace Quor {

// One managed member: a row of the attribute table of its class. The layout is fixed, fifteen words of 8 bytes.
struct ClassAttributeStruct {
    int* classId = nullptr;
    OM::AttributeId* attributeId = nullptr;
    const char* memberName = nullptr;
    const void* word3 = nullptr;
    const void* defaultValue = nullptr;            // Null: the member's initialiser in the class gives it
    const char* const* targetClassName = nullptr;  // One-element list, for object-valued members
    const void* words6to8[3] = {};
    std::uint32_t word9[2] = { 0, 0xFFFFFFFF };
    std::uint32_t word10 = 0xFFFFFFFF;
    std::uint32_t localId = 0;  // 0x80000000 plus the number
    std::uint32_t word11 = 0;
    std::uint32_t offset = 0;
    std::uint64_t kind = 0;                           // AttributeKind
    const std::uint64_t* nonUndoableBlock = nullptr;  // Null for undoable members
    std::uint16_t valueType = 0;                      // AttributeType
    std::uint16_t elementCount = 0;                   // 3 point, 6 box, 0xFFFF variable
    std::uint32_t typeFlags = 0;                      // 0x10000 object-valued
};
static_assert(sizeof(ClassAttributeStruct) == 120);

}

namespace Quor::OM {

// How a member is stored.
enum AttributeKind : std::uint64_t {
    PlainValue = 0x1,
    PlainArray = 0x201,
    OwnedChild = 0x10001,
    OwnedArray = 0x10201,
    ModelObjectTag = 0x404001,
    ModelObjectTags = 0x404201,
    Text = 0x10000201,
};

// Type of a member's value.
enum AttributeType : std::uint16_t {
    BoolType = 0,
    ShortType = 2,
    IntType = 3,
    ObjectType = 4,
    DoubleType = 6,
    TagType = 9,
    OpaqueType = 0xE,
    TextType = 0x10,
};

enum ClassFlags : unsigned int {
    AnyClass = 0x1000,
    SubObjectClass = 0x200,
    AbstractClass = 0x1,
    DialogClass = 0x80000000,  // No part of the stored flags

    Component = AnyClass | SubObjectClass,
    AbstractComponent = Component | AbstractClass,
    Dialog = Component | DialogClass,  // A user starts it as a command; each class says so for itself
    ModelClass = AnyClass,
    AbstractModelClass = AnyClass | AbstractClass,
};

using CreateCallback = Object* (*)(void* memory, int arg, void* data);

// Registration record of a class. Parents are joined by name when first needed, so records may come in any order.
class ClassRegistrant {
public:
    // Makes the class known under its name and aliases and fills the class-id variable with a number above 0.
    ClassRegistrant(const char* className, int aliasCount, const char* const* aliases, int* classIdVariable,
        unsigned int classWord, unsigned int flags, const void* customProperties, int attributeCount,
        const ClassAttributeStruct* attributes, const char* parentName, const char* schemaName, int schemaAliasCount,
        const char* const* schemaAliases, int zero1, CreateCallback create, std::size_t (*instanceSize)(),
        const void* allocate, int zero2);
    ClassRegistrant(const ClassRegistrant&) = delete;
    ClassRegistrant& operator=(const ClassRegistrant&) = delete;

    // Withdraws the class.
    ~ClassRegistrant();

    const char* GetClassName() const { return m_className; }
    const char* GetParentName() const { return m_parentName; }
    unsigned int GetClassWord() const { return m_classWord; }
    unsigned int GetFlags() const { return m_flags & ~DialogClass; }
    bool IsAbstract() const { return m_flags & AbstractClass; }
    bool IsDialog() const { return m_flags & DialogClass; }

    // The class's own members, in table order.
    const ClassAttributeStruct* begin() const { return m_attributes; }
    const ClassAttributeStruct* end() const { return m_attributes + m_attributeCount; }

private:
    friend class ClassRegistry;

    const char* m_className;
    const char* m_parentName;
    std::vector<const char*> m_aliases;
    int* m_classIdVariable;
    int m_id = 0;
    unsigned int m_classWord;
    unsigned int m_flags;
    int m_attributeCount;
    const ClassAttributeStruct* m_attributes;
    CreateCallback m_create;
    std::size_t (*m_instanceSize)();
};

// True for the class itself and every class below it.
bool IsSubClass(int classId, int baseClassId);

// Class id of a name or alias; 0 when unknown. Behind every launch by class name.
int AskClassId(const char* className);

// None for an unknown class.
const ClassRegistrant* AskClass(int classId);

// Every known class, oldest registration first.
std::vector<int> AskClasses();

// Attribute entries of the class and all classes above it, topmost class first, each in table order: the order in which
// a dialog makes its children.
const std::vector<const ClassAttributeStruct*>& AskAttributes(int classId);

class ObjectFactory {
public:
    // None for an abstract or unknown class. Child components are made later, by create_tree. Callers pass
    // (id, 1, nullptr).
    static Object* CreateObject(int classId, int memoryType, void* data);
};

[[noreturn]] void ThrowClassWithoutSchema(const std::type_info& type);

// Raises for a class without OM_SCHEMA.
template <class T> int AskRegisteredClass()
{
    if (!T::ThisClassId)
        ThrowClassWithoutSchema(typeid(T));
    return T::ThisClassId;
}

// Makes an object of class T.
template <class T> T* NewObject()
{
    return static_cast<T*>(ObjectFactory::CreateObject(AskRegisteredClass<T>(), 1, nullptr));
}

// The object as a T when it is one, else none: the checked downcast.
template <class T> T* Cast(Object* object)
{
    return object && object->IsOfClass(T::ThisClassId) ? static_cast<T*>(object) : nullptr;
}

template <class T> const T* Cast(const Object* object)
{
    return object && object->IsOfClass(T::ThisClassId) ? static_cast<const T*>(object) : nullptr;
}

}

namespace Quor {

// Registered full name of a class; empty for an unknown one.
const char* OM_ask_class_name(int classId);

}
