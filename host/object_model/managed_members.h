#pragma once

#include <cstddef>
#include <functional>
#include <memory>
#include <new>
#include <type_traits>
#include <utility>
#include <vector>

#include "host/object_model/class_registry.h"
#include "host/object_model/object_tags.h"
#include "host/object_model/objects.h"
#include "host/object_model/undo_log.h"

// A managed member reads like a plain value. Its first change in an undo step records the object by itself; a reference
// reads as none after its target died.
//
//     class UICompGlue : public UICOMP {
//         OM_CLASS(UICompGlue, UICOMP)
//     private:
//         OM_MEMBER(bool, m_editMode) = false;
//         OM_CHILD(UICOMP_button, m_epicEditModeButton);
//     };
//
// Components list their members in the attribute table of their schema (see schema.h), by which the framework finds
// children and bound values. Model objects and builders use the same members without a key, which announce themselves:
//
//     OM::Field<double> m_size { this };

namespace Quor::OM {

// What the undo log and the destruction of an object know about one of its members.
struct MemberType {
    std::size_t size, alignment;
    void (*copy)(void* to, const void* from);
    void (*assign)(void* to, const void* from);
    void (*release)(void* copy);

    // Tells the objects that the member holds; null for plain values.
    void (*visit)(const void* member, const std::function<void(Tag object, bool owned)>& visitor);

    // Takes a destroyed object out of an owned array and closes the gap; null for all other members.
    bool (*drop)(void* member, Tag object);
};

// Error 580101; the array is unchanged.
[[noreturn]] void ThrowIndexOutOfRange(int index, int low, int count);

// The object as a T, which may be only named here: every managed class starts with its Object.
template <class T> T* AtObject(Object* object) { return reinterpret_cast<T*>(object); }

// What the members store instead of pointers, so that nothing dangles.
struct ReferenceTag {
    Tag tag = NULL_TAG;
};
struct OwnedTag {
    Tag tag = NULL_TAG;
};

// Takes the new child over and destroys the former one.
void SetChild(Object* owner, OwnedTag& member, Object* child);

// Which objects a stored value holds.
template <class T> struct HeldObjects {
    static constexpr bool any = false;
};
template <> struct HeldObjects<ReferenceTag> {
    static constexpr bool any = true;
    static void Visit(const ReferenceTag& held, const std::function<void(Tag, bool)>& visitor)
    {
        visitor(held.tag, false);
    }
};
template <> struct HeldObjects<OwnedTag> {
    static constexpr bool any = true;
    static void Visit(const OwnedTag& held, const std::function<void(Tag, bool)>& visitor) { visitor(held.tag, true); }
};
template <class Held> struct HeldObjects<std::vector<Held>> {
    static constexpr bool any = HeldObjects<Held>::any;
    static void Visit(const std::vector<Held>& members, const std::function<void(Tag, bool)>& visitor)
    {
        for (const Held& held : members)
            HeldObjects<Held>::Visit(held, visitor);
    }
};

template <class Stored> const MemberType& TypeOf()
{
    static constexpr auto visit = []() -> decltype(MemberType::visit) {
        if constexpr (HeldObjects<Stored>::any)
            return [](const void* member, const std::function<void(Tag, bool)>& visitor) {
                HeldObjects<Stored>::Visit(*static_cast<const Stored*>(member), visitor);
            };
        else
            return nullptr;
    }();
    static constexpr auto drop = []() -> decltype(MemberType::drop) {
        if constexpr (std::is_same_v<Stored, std::vector<OwnedTag>>)
            return [](void* member, Tag object) {
                return std::erase_if(*static_cast<Stored*>(member), [=](const OwnedTag& held) {
                    return held.tag == object;
                }) > 0;
            };
        else
            return nullptr;
    }();
    static constexpr MemberType type {
        sizeof(Stored),
        alignof(Stored),
        [](void* to, const void* from) { new (to) Stored(*static_cast<const Stored*>(from)); },
        [](void* to, const void* from) { *static_cast<Stored*>(to) = *static_cast<const Stored*>(from); },
        [](void* copy) { static_cast<Stored*>(copy)->~Stored(); },
        visit,
        drop,
    };
    return type;
}

// Given the name of a function of AtKey, which names the key.
[[noreturn]] void ThrowMemberWithoutAttribute(const char* function);

// Where a member finds its object. A component's member knows by its key how far it lies behind the object's start.
template <AttributeId& Key> struct AtKey {
    AtKey()
    {
        if (!Key.GetOffset())
            ThrowMemberWithoutAttribute(__PRETTY_FUNCTION__);
    }

    Object* Owner(const void* member) const
    {
        return reinterpret_cast<Object*>(
            const_cast<std::byte*>(static_cast<const std::byte*>(member)) - Key.GetOffset());
    }
};

// A field of a model object remembers the distance itself, and tells the object's class about itself.
class AtDistance {
public:
    // The name and its accessor serve the properties of builders.
    AtDistance(Object* owner, const void* member, const MemberType& type, const char* name, const void* accessor);

    Object* Owner(const void* member) const
    {
        return reinterpret_cast<Object*>(const_cast<std::byte*>(static_cast<const std::byte*>(member)) - m_distance);
    }

private:
    std::uint32_t m_distance;
};

// Common part of all members: what is stored, and the way to the object that must be logged.
template <class Stored, class Place> class ManagedMember {
public:
    using StoredType = Stored;

    ManagedMember(const ManagedMember&) = delete;

    Object* GetObject() const { return m_place.Owner(this); }

protected:
    explicit ManagedMember(Stored start = {}) requires std::is_empty_v<Place> : m_stored(std::move(start)) {}

    ManagedMember(Object* owner, const char* name, const void* accessor, Stored start = {})
        : m_stored(std::move(start)), m_place(owner, this, TypeOf<Stored>(), name, accessor)
    {}

    Stored& Edit()
    {
        OM__log(GetObject());
        return m_stored;
    }

    Stored m_stored;
    [[no_unique_address]] Place m_place;
};

// A plain value.
template <class T, class Place> class ValueMember : public ManagedMember<T, Place> {
    using Base = ManagedMember<T, Place>;

public:
    using Base::Edit;  // For a change in place: m_rows.Edit().push_back(row)

    ValueMember() = default;
    ValueMember(T start) requires std::is_empty_v<Place> : Base(std::move(start)) {}
    explicit ValueMember(Object* owner, T start = {}, const char* name = nullptr,
        const void* accessor = nullptr) requires(!std::is_empty_v<Place>)
        : Base(owner, name, accessor, std::move(start))
    {}

    operator const T&() const { return this->m_stored; }
    const T& Get() const { return this->m_stored; }
    const T* operator->() const requires std::is_class_v<T> { return &this->m_stored; }
    T operator->() const requires std::is_pointer_v<T> { return this->m_stored; }

    // What stays the same needs no record for undo.
    ValueMember& operator=(T value)
    {
        if constexpr (std::is_scalar_v<T>)
            if (this->m_stored == value)
                return *this;
        Edit() = std::move(value);
        return *this;
    }
    ValueMember& operator=(const ValueMember& other) { return *this = other.m_stored; }
};

// A plain value that undo leaves alone.
template <class T> class UnloggedMember {
public:
    using StoredType = T;

    UnloggedMember() = default;
    UnloggedMember(T start) : m_stored(std::move(start)) {}

    operator const T&() const { return m_stored; }
    const T& Get() const { return m_stored; }

private:
    T m_stored {};
};

// A model object by its tag; reads as none after the object died.
template <class Place> class TagMember : public ManagedMember<ReferenceTag, Place> {
    using Base = ManagedMember<ReferenceTag, Place>;

public:
    TagMember() = default;
    explicit TagMember(Object* owner, Tag start = NULL_TAG, const char* name = nullptr,
        const void* accessor = nullptr) requires(!std::is_empty_v<Place>)
        : Base(owner, name, accessor, { start })
    {}

    operator Tag() const { return Get(); }
    Tag Get() const { return TAG_ask_pointer_of_tag(this->m_stored.tag) ? this->m_stored.tag : NULL_TAG; }

    TagMember& operator=(Tag tag)
    {
        this->Edit().tag = tag;
        return *this;
    }
    TagMember& operator=(const TagMember& other) { return *this = other.Get(); }
};

// Model objects by their tags; those that died are left out.
template <class Place> class TagArrayMember : public ManagedMember<std::vector<ReferenceTag>, Place> {
public:
    std::vector<Tag> Get() const
    {
        std::vector<Tag> living;
        for (const ReferenceTag& held : this->m_stored)
            if (TAG_ask_pointer_of_tag(held.tag))
                living.push_back(held.tag);
        return living;
    }

    void Append(Tag tag) { this->Edit().push_back({ tag }); }

    // By place, where a dead one reads as none.
    int GetCount() const { return static_cast<int>(this->m_stored.size()); }
    void SetCount(int count) { this->Edit().resize(count); }

    Tag GetNth(int index) const
    {
        if (index < 0 || index >= GetCount())
            ThrowIndexOutOfRange(index, 0, GetCount() - 1);
        return OM_ask_object_tag(TAG_ask_pointer_of_tag(this->m_stored[index].tag));
    }

    // An index equal to the count appends.
    void SetNth(int index, Tag tag)
    {
        if (index < 0 || index > GetCount())
            ThrowIndexOutOfRange(index, 0, GetCount());
        if (index == GetCount())
            Append(tag);
        else
            this->Edit()[index].tag = tag;
    }

    TagArrayMember& operator=(const std::vector<Tag>& tags)
    {
        this->Edit().clear();
        for (const Tag tag : tags)
            Append(tag);
        return *this;
    }
};

// An object of class T that somebody else owns; reads as none after it died.
template <class T, class Place> class ReferenceMember : public ManagedMember<ReferenceTag, Place> {
    using Base = ManagedMember<ReferenceTag, Place>;

public:
    ReferenceMember() = default;
    explicit ReferenceMember(Object* owner, const char* name = nullptr, const void* accessor = nullptr) requires(
        !std::is_empty_v<Place>)
        : Base(owner, name, accessor)
    {}

    operator T*() const { return Get(); }
    T* operator->() const { return Get(); }
    T* Get() const { return AtObject<T>(TAG_ask_pointer_of_tag(this->m_stored.tag)); }

    ReferenceMember& operator=(T* target)
    {
        this->Edit().tag = OM_ask_object_tag(target);
        return *this;
    }
    ReferenceMember& operator=(const ReferenceMember& other) { return *this = other.Get(); }
};

// An object of class T that lives and dies with its owner.
template <class T, class Place> class ChildMember : public ManagedMember<OwnedTag, Place> {
    using Base = ManagedMember<OwnedTag, Place>;

public:
    ChildMember() = default;
    explicit ChildMember(Object* owner, const char* name = nullptr, const void* accessor = nullptr) requires(
        !std::is_empty_v<Place>)
        : Base(owner, name, accessor)
    {}

    operator T*() const { return Get(); }
    T* operator->() const { return Get(); }
    T* Get() const { return AtObject<T>(GetChild()); }
    Object* GetChild() const { return TAG_ask_pointer_of_tag(this->m_stored.tag); }

    ChildMember& operator=(T* child)
    {
        SetChild(this->GetObject(), this->m_stored, child);
        return *this;
    }
};

// An array of objects of class T. Dead ones read as none until somebody takes them out.
template <class T, class Held, class Place> class ObjectArrayMember : public ManagedMember<std::vector<Held>, Place> {
    using Base = ManagedMember<std::vector<Held>, Place>;
    static constexpr bool owns = std::is_same_v<Held, OwnedTag>;

public:
    ObjectArrayMember() = default;
    explicit ObjectArrayMember(Object* owner, const char* name = nullptr, const void* accessor = nullptr) requires(
        !std::is_empty_v<Place>)
        : Base(owner, name, accessor)
    {}

    int GetCount() const { return static_cast<int>(this->m_stored.size()); }
    bool IsEmpty() const { return this->m_stored.empty(); }

    // Raises for an index at or past the count.
    T* GetNth(int index) const
    {
        CheckIndex(index, GetCount() - 1);
        return At(index);
    }

    // All elements, as they are now: the array may change while the caller walks through them.
    std::vector<T*> GetRange() const
    {
        std::vector<T*> range;
        range.reserve(this->m_stored.size());
        for (int i = 0; i < GetCount(); i++)
            range.push_back(At(i));
        return range;
    }

    // Grows with empty elements; dropped elements of an owned array are destroyed.
    void SetCount(int count)
    {
        if (count < GetCount())
            Remove(count, GetCount() - count);
        else
            this->Edit().resize(count);
    }

    // An index equal to the count appends; a larger one raises and leaves the array unchanged.
    void SetNth(int index, T* element)
    {
        CheckIndex(index, GetCount());
        T* former = index < GetCount() ? At(index) : nullptr;
        std::vector<Held>& elements = this->Edit();
        if (index == GetCount())
            elements.emplace_back();
        elements[index].tag = OM_ask_object_tag(element);
        if constexpr (owns) {
            SetOwner(element, this->GetObject());
            if (former != element)
                OM_delete_object(former);
        }
    }

    void Append(T* element) { SetNth(GetCount(), element); }

    void Insert(int index, T* element)
    {
        CheckIndex(index, GetCount());
        std::vector<Held>& elements = this->Edit();
        elements.insert(elements.begin() + index, Held { OM_ask_object_tag(element) });
        if constexpr (owns)
            SetOwner(element, this->GetObject());
    }

    // Takes elements out and closes the gap; those of an owned array are destroyed.
    void Remove(int first, int count)
    {
        CheckIndex(first, GetCount());
        CheckIndex(count, GetCount() - first);
        std::vector<Held>& elements = this->Edit();
        const std::vector<Held> removed(elements.begin() + first, elements.begin() + first + count);
        elements.erase(elements.begin() + first, elements.begin() + first + count);
        if constexpr (owns)
            for (const Held& held : removed)
                OM_delete_object(TAG_ask_pointer_of_tag(held.tag));
    }

    // Takes an element out alive: from here on it belongs to nobody.
    void Detach(int index) requires owns
    {
        CheckIndex(index, GetCount() - 1);
        SetOwner(At(index), nullptr);
        std::vector<Held>& elements = this->Edit();
        elements.erase(elements.begin() + index);
    }

    // Position of an element, -1 when absent.
    int Find(const Object* element) const
    {
        const Tag tag = OM_ask_object_tag(element);
        for (int i = 0; i < GetCount(); i++)
            if (tag && this->m_stored[i].tag == tag)
                return i;
        return -1;
    }

private:
    T* At(int index) const { return AtObject<T>(TAG_ask_pointer_of_tag(this->m_stored[index].tag)); }

    static void CheckIndex(int index, int last)
    {
        if (index < 0 || index > last)
            ThrowIndexOutOfRange(index, 0, last);
    }
};

// Members of model objects and builders, made with { this }.
template <class T> using Field = ValueMember<T, AtDistance>;
using TagField = TagMember<AtDistance>;
template <class T> using ReferenceField = ReferenceMember<T, AtDistance>;
template <class T> using OwnedField = ChildMember<T, AtDistance>;
template <class T> using ReferenceArrayField = ObjectArrayMember<T, ReferenceTag, AtDistance>;
template <class T> using OwnedArrayField = ObjectArrayMember<T, OwnedTag, AtDistance>;

}

// Members of components. Each declares its key m_nameAttId.
#define OM_KEY(name) static inline constinit ::Quor::OM::AttributeId name##AttId
#define OM_PLACE(name) ::Quor::OM::AtKey<name##AttId>

#define OM_MEMBER(Type, name)                                                                                          \
    OM_KEY(name);                                                                                                      \
    ::Quor::OM::ValueMember<Type, OM_PLACE(name)> name
#define OM_UNLOGGED_MEMBER(Type, name)                                                                                 \
    OM_KEY(name);                                                                                                      \
    ::Quor::OM::UnloggedMember<Type> name
#define OM_TAG(name)                                                                                                   \
    OM_KEY(name);                                                                                                      \
    ::Quor::OM::TagMember<OM_PLACE(name)> name
#define OM_TAGS(name)                                                                                                  \
    OM_KEY(name);                                                                                                      \
    ::Quor::OM::TagArrayMember<OM_PLACE(name)> name
#define OM_REFERENCE(Class, name)                                                                                      \
    OM_KEY(name);                                                                                                      \
    ::Quor::OM::ReferenceMember<Class, OM_PLACE(name)> name
#define OM_CHILD(Class, name)                                                                                          \
    OM_KEY(name);                                                                                                      \
    ::Quor::OM::ChildMember<Class, OM_PLACE(name)> name
#define OM_REFERENCES(Class, name)                                                                                     \
    OM_KEY(name);                                                                                                      \
    ::Quor::OM::ObjectArrayMember<Class, ::Quor::OM::ReferenceTag, OM_PLACE(name)> name
#define OM_CHILDREN(Class, name)                                                                                       \
    OM_KEY(name);                                                                                                      \
    ::Quor::OM::ObjectArrayMember<Class, ::Quor::OM::OwnedTag, OM_PLACE(name)> name
