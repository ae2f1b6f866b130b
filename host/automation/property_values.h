#pragma once

#include <any>
#include <concepts>
#include <type_traits>
#include <utility>
#include <variant>
#include <vector>

#include "host/object_model/class_registry.h"
#include "host/object_model/managed_members.h"
#include "host/system/text.h"
#include "host/system/ustring.h"

namespace Quor::Property {

// What becomes of a property: last argument of the list's setters.
enum Mask {
    TakenOver = 2,   // Kept when the dialog's tree is replaced after an apply
    Remembered = 4,  // Also kept for the next dialog
    DesignerOnly = 16,
};

// Value of an enumeration, and of a set of named bits.
struct EnumItem {
    int number;

    bool operator==(const EnumItem&) const = default;
};
struct BitMask {
    int bits;

    bool operator==(const BitMask&) const = default;
};

// One value, with a name unless it goes straight into a builder property. Its kind follows from the type that it is
// made from.
class Value {
    using Content =
        std::variant<bool, int, double, UString, TEXT_lines_s, EnumItem, BitMask, Tag, OM::ReferenceTag, std::any>;

public:
    // In the order of Content.
    enum Kind {
        Logical,
        Integer,
        Real,
        String,
        Strings,
        Enumeration,
        Bits,
        TagValue,
        ObjectPointer,
        Other,
    };

    template <class T>
    requires(!std::same_as<T, Value>) Value(const T& value) : m_content(ToContent(value)) {}
    template <class T> Value(const char* privateName, const T& value) : Value(Value(value).Named(privateName)) {}

    // The same value under a name.
    Value Named(const char* privateName) const;

    // Name under which it was stored, empty without one; blocks compare it exactly.
    const char* GetPrivateName() const { return m_name; }

    // The same name without regard to letter case.
    bool IsNamed(const char* name) const;

    // Values of kind Other never count as equal. Names don't matter.
    bool operator==(const Value& other) const;

    Kind GetKind() const { return static_cast<Kind>(m_content.index()); }

    // Each getter converts from another kind when nothing is lost, else it raises.
    bool GetLogical() const;
    int GetInteger() const;
    double GetReal() const;
    UString GetString() const;
    TEXT_lines_s GetStrings() const;
    Tag GetTag() const;

    // None for an object that died.
    OM::Object* GetObject() const;

    // As a member of that type takes it.
    template <class T> T Get() const
    {
        if constexpr (std::same_as<T, bool>)
            return GetLogical();
        else if constexpr (std::same_as<T, Tag>)
            return GetTag();
        else if constexpr (std::is_enum_v<T> || std::integral<T>)
            return static_cast<T>(GetInteger());
        else if constexpr (std::floating_point<T>)
            return static_cast<T>(GetReal());
        else if constexpr (std::same_as<T, UString>)
            return GetString();
        else if constexpr (std::same_as<T, TEXT_lines_s>)
            return GetStrings();
        else if constexpr (std::convertible_to<T, const OM::Object*>)
            return OM::Cast<std::remove_pointer_t<T>>(GetObject());
        else if (const T* value = GetOther<T>())
            return *value;
        else
            RaiseWrongKind();
    }

private:
    template <class T> static Content ToContent(const T& value)
    {
        if constexpr (
            std::same_as<T,
                bool> || std::same_as<T, Tag> || std::same_as<T, TEXT_lines_s> || std::same_as<T, EnumItem> || std::same_as<T, BitMask>)
            return value;
        else if constexpr (std::is_enum_v<T>)
            return EnumItem { static_cast<int>(value) };
        else if constexpr (std::integral<T>)
            return static_cast<int>(value);
        else if constexpr (std::floating_point<T>)
            return static_cast<double>(value);
        else if constexpr (std::convertible_to<const T&, UString>)
            return static_cast<UString>(value);
        else if constexpr (std::convertible_to<const T&, const OM::Object*>)
            return OM::ReferenceTag { OM_ask_object_tag(value) };
        else
            return std::any(value);
    }

    template <class T> const T* GetOther() const
    {
        const std::any* other = std::get_if<std::any>(&m_content);
        return other ? std::any_cast<T>(other) : nullptr;
    }

    [[noreturn]] void RaiseWrongKind() const;

    Content m_content;
    const char* m_name = "";
};

// Names of an enumeration's or mask's values: "Required" 0, "Optional" 1.
using Items = std::vector<std::pair<UString, int>>;

// Ordered properties of a component or builder; behind dialog memory, dialog designer and tests.
class List {
public:
    struct Entry {
        Value value;
        int mask;
        Items items;
        UString shownName;  // "Many" is shown as "SelectMode"
    };

    // Setting a name again replaces it. Items go with an EnumItem or a BitMask.
    void Set(const char* name, const Value& value, int mask = 0, Items items = {}, const UString& shownName = {});

    // None for an unknown name.
    const Value* Find(const char* name) const;

    auto begin() const { return m_entries.begin(); }
    auto end() const { return m_entries.end(); }

private:
    std::vector<Entry> m_entries;
};

}
