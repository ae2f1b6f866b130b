/*
 * Exposes the origin block's settings by name through one table, whose rows pair each name with a
 * lifetime, a reader, a writer and an optional list of choices. When properties are asked for, the
 * base fills the list first and each row then adds its current value. When one is set, its name
 * selects the row whose writer calls the block's setter; names without a row go to the base.
 * Writing through the setters lets them do more than store a value.
 */
#include "annotation/core/AnnotUI_UICompOrigin.h"
#include "host/blocks/placement/helplines.h"

namespace Quor::AnnotUI {

using Property::Value;

// What a dialog definition sets, and what is remembered for the next dialog.
struct UICompOrigin::NamedProperty {
    const char* name;
    Property::Mask life;
    Value (*read)(const UICompOrigin& block);
    void (*write)(UICompOrigin& block, const Value& value);
    // By default an empty list, so rows for plain values can leave it out and ask_properties can
    // call it without a null check.
    Property::Items (*listItems)() = [] { return Property::Items(); };

    template <auto member> static Value Read(const UICompOrigin& block) { return (block.*member).Get(); }
    // Wrapped as a BitMask, so that the value is passed on as a set of bits and not as a plain
    // number.
    template <auto member> static Value ReadMask(const UICompOrigin& block)
    {
        return Property::BitMask { (block.*member).Get() };
    }

    // Call deduces T from the setter's parameter, and T selects the type read from the value: a
    // setter that takes a bool gets value.Get<bool>(). Only setters with exactly one parameter
    // fit.
    template <auto setter> static void Write(UICompOrigin& block, const Value& value) { Call(block, setter, value); }
    template <class T> static void Call(UICompOrigin& block, void (UICompOrigin::*setter)(T), const Value& value)
    {
        (block.*setter)(value.Get<T>());
    }
};

namespace {

Property::Items ListHelplines()
{
    std::vector<UString> names;
    std::vector<int> bits;
    DraftingUI::Helpline::GetPropertyMaskInfo(names, bits);
    Property::Items items;
    // Both lists run in parallel: index i gives the name and the bit of the same helpline.
    for (std::size_t i = 0; i < names.size(); i++)
        items.emplace_back(names[i], bits[i]);
    return items;
}

Property::Items ListAnchors()
{
    // One bit for each anchor, from 1 << 1 to 1 << 9, so that anchors can be combined: TopLeft and
    // MidCenter together give 2 + 32 = 34.
    return { { "TopLeft", 2 }, { "TopCenter", 4 }, { "TopRight", 8 }, { "MidLeft", 16 }, { "MidCenter", 32 },
        { "MidRight", 64 }, { "BottomLeft", 128 }, { "BottomCenter", 256 }, { "BottomRight", 512 } };
}

Property::Items ListAlignmentTypes()
{
    // Alternatives, not bits to combine; the row that uses this list therefore reads with Read and
    // not ReadMask.
    return { { "Associative", UICompOrigin::Associative }, { "non Associative", UICompOrigin::nonAssociative },
        { "Off", UICompOrigin::Off } };
}

Property::Items ListOriginTools()
{
    return { { "Drag", originDragged }, { "Relative to Geometry", originRelativeToGeometry },
        { "Relative to View", originRelativeToView }, { "Horizontal Alignment", originHorizontal },
        { "Vertical Alignment", originVertical }, { "Aligned with Arrows", originAlignedWithArrows },
        { "Point Constructor", originAtPoint }, { "Offset Character", originOffsetCharacter } };
}

}

// Names must be unique, as the search stops at the first match. AutoPlacement reads through a
// lambda because its value comes from a method and not from a member.
const UICompOrigin::NamedProperty UICompOrigin::s_properties[] = {
    { "HasAnchor", Property::TakenOver, NamedProperty::Read<&UICompOrigin::m_hasAnchor>,
        NamedProperty::Write<&UICompOrigin::SetHasAnchor> },
    { "CanSpecifyOrientation", Property::TakenOver, NamedProperty::Read<&UICompOrigin::m_hasOrientation>,
        NamedProperty::Write<&UICompOrigin::SetHasOrientation> },
    { "CanDoAutoPlacement", Property::Remembered, NamedProperty::Read<&UICompOrigin::m_hasAutoPlacement>,
        NamedProperty::Write<&UICompOrigin::SetHasAutoPlacement> },
    { "AutoPlacement", Property::Remembered,
        [](const UICompOrigin& block) { return Value(block.GetAutoPlacementOption()); },
        NamedProperty::Write<&UICompOrigin::SetAutoPlacementOption> },
    { "VisibleHelplines", Property::TakenOver, NamedProperty::ReadMask<&UICompOrigin::m_visibleHelplineMask>,
        NamedProperty::Write<&UICompOrigin::SetVisibleHelplineMask>, ListHelplines },
    { "EnabledHelplines", Property::Remembered, NamedProperty::ReadMask<&UICompOrigin::m_enabledHelplineMask>,
        NamedProperty::Write<&UICompOrigin::SetEnabledHelplineMask>, ListHelplines },
    { "AutoAlignmentDefault", Property::Remembered, NamedProperty::Read<&UICompOrigin::m_defaultAlignmentType>,
        NamedProperty::Write<&UICompOrigin::SetDefaultAlignmentType>, ListAlignmentTypes },
    { "OriginToolType", Property::TakenOver, NamedProperty::Read<&UICompOrigin::m_lastUsedOriginType>,
        NamedProperty::Write<&UICompOrigin::SetLastUsedOriginType>, ListOriginTools },
    { "EnabledAnchorTypes", Property::TakenOver, NamedProperty::ReadMask<&UICompOrigin::m_enabledAnchorTypesMask>,
        NamedProperty::Write<&UICompOrigin::SetEnabledAnchorTypeMask>, ListAnchors },
    { "AnnotationViewSensitivity", Property::TakenOver, NamedProperty::Read<&UICompOrigin::m_annotationViewSensitivity>,
        NamedProperty::Write<&UICompOrigin::SetAnnotationViewSensitivity> },
};

void UICompOrigin::ask_properties(Property::List* list)
{
    Base::ask_properties(list);
    for (const NamedProperty& property : s_properties)
        list->Set(property.name, property.read(*this), property.life, property.listItems());
}

void UICompOrigin::set_property(const Value* value)
{
    const auto* property =
        std::ranges::find_if(s_properties, [=](const NamedProperty& known) { return value->IsNamed(known.name); });
    // The end of the table is no row, so this test has to come before the result is used.
    if (property == std::end(s_properties))
        Base::set_property(value);
    else
        property->write(*this, *value);
}

}
