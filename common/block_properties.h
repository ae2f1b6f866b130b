#pragma once

#include <algorithm>

#include "host/automation/property_values.h"

namespace Quor {

// A property that dialog definitions and parents set on a block by name. A block keeps its own in one table, a static
// member, so that the rows can name what is private.
template <class Block> struct BlockProperty {
    using Value = Property::Value;

    const char* name;
    int life;  // Property::Mask, or 0 when nothing keeps the value
    Value (*read)(const Block& block);
    void (*write)(Block& block, const Value& value);
    Property::Items (*listItems)() = [] { return Property::Items(); };

    // The usual ways, by managed member or setter

    template <auto member> static Value Read(const Block& block) { return (block.*member).Get(); }
    template <auto member> static Value ReadMask(const Block& block)
    {
        return Property::BitMask { (block.*member).Get() };
    }
    template <auto member> static void Store(Block& block, const Value& value)
    {
        using Type = std::decay_t<decltype((block.*member).Get())>;
        block.*member = value.Get<Type>();
    }
    template <auto setter> static void Write(Block& block, const Value& value) { Call(block, setter, value); }

private:
    template <class T> static void Call(Block& block, void (Block::*setter)(T), const Value& value)
    {
        (block.*setter)(value.Get<T>());
    }
};

template <class Block, std::size_t count>
void ListProperties(const BlockProperty<Block> (&table)[count], const Block& block, Property::List* list)
{
    for (const BlockProperty<Block>& property : table)
        list->Set(property.name, property.read(block), property.life, property.listItems());
}

// False for a name that does not stand in the table.
template <class Block, std::size_t count>
bool SetProperty(const BlockProperty<Block> (&table)[count], Block& block, const Property::Value& value)
{
    const auto* property =
        std::ranges::find_if(table, [&](const BlockProperty<Block>& known) { return value.IsNamed(known.name); });
    if (property == std::end(table))
        return false;
    property->write(block, value);
    return true;
}

}
