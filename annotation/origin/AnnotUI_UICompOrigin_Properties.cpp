/*
 * Offers the settings of the origin block as named properties, for reading and writing by name.
 * One table ties each name to a reader, a writer and, for masks and choices, the list of named
 * values. Listing takes the base properties first and then the table, while setting tries the
 * table first and leaves unknown names to the base.
 */
#include "annotation/origin/AnnotUI_UICompOrigin.h"
#include "common/block_properties.h"
#include "host/blocks/placement/helplines.h"

namespace Quor::AnnotUI {

using Property::Value;

using Named = BlockProperty<UICompOrigin>;

namespace {

Property::Items ListHelplines()
{
    // The two vectors run in parallel: names[i] belongs to bits[i].
    std::vector<UString> names;
    std::vector<int> bits;
    DraftingUI::Helpline::GetPropertyMaskInfo(names, bits);
    Property::Items items;
    for (std::size_t i = 0; i < names.size(); i++)
        items.emplace_back(names[i], bits[i]);
    return items;
}

Property::Items ListAnchors()
{
    // Each anchor has a bit of its own, so a mask can allow several: top left and bottom right
    // together give 2 + 512 = 514.
    return { { "TopLeft", 2 }, { "TopCenter", 4 }, { "TopRight", 8 }, { "MidLeft", 16 }, { "MidCenter", 32 },
        { "MidRight", 64 }, { "BottomLeft", 128 }, { "BottomCenter", 256 }, { "BottomRight", 512 } };
}

Property::Items ListAlignmentTypes()
{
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

// Values are written through the setters and not straight into the fields, so that the controls
// follow. AutoPlacement reads the option in effect and not the bare toggle: in edit mode it gives
// false even if true was written. Writing it has no effect until CanDoAutoPlacement is true,
// because its setter ignores the value before that.
const Named UICompOrigin::s_properties[] = {
    { "HasAnchor", Property::TakenOver, Named::Read<&UICompOrigin::m_hasAnchor>,
        Named::Write<&UICompOrigin::SetHasAnchor> },
    { "CanSpecifyOrientation", Property::TakenOver, Named::Read<&UICompOrigin::m_hasOrientation>,
        Named::Write<&UICompOrigin::SetHasOrientation> },
    { "CanDoAutoPlacement", Property::Remembered, Named::Read<&UICompOrigin::m_hasAutoPlacement>,
        Named::Write<&UICompOrigin::SetHasAutoPlacement> },
    { "AutoPlacement", Property::Remembered,
        [](const UICompOrigin& block) { return Value(block.GetAutoPlacementOption()); },
        Named::Write<&UICompOrigin::SetAutoPlacementOption> },
    { "VisibleHelplines", Property::TakenOver, Named::ReadMask<&UICompOrigin::m_visibleHelplineMask>,
        Named::Write<&UICompOrigin::SetVisibleHelplineMask>, ListHelplines },
    { "EnabledHelplines", Property::Remembered, Named::ReadMask<&UICompOrigin::m_enabledHelplineMask>,
        Named::Write<&UICompOrigin::SetEnabledHelplineMask>, ListHelplines },
    { "AutoAlignmentDefault", Property::Remembered, Named::Read<&UICompOrigin::m_defaultAlignmentType>,
        Named::Write<&UICompOrigin::SetDefaultAlignmentType>, ListAlignmentTypes },
    { "OriginToolType", Property::TakenOver, Named::Read<&UICompOrigin::m_lastUsedOriginType>,
        Named::Write<&UICompOrigin::SetLastUsedOriginType>, ListOriginTools },
    { "EnabledAnchorTypes", Property::TakenOver, Named::ReadMask<&UICompOrigin::m_enabledAnchorTypesMask>,
        Named::Write<&UICompOrigin::SetEnabledAnchorTypeMask>, ListAnchors },
    { "AnnotationViewSensitivity", Property::TakenOver, Named::Read<&UICompOrigin::m_annotationViewSensitivity>,
        Named::Write<&UICompOrigin::SetAnnotationViewSensitivity> },
};

void UICompOrigin::ask_properties(Property::List* list)
{
    Base::ask_properties(list);
    ListProperties(s_properties, *this, list);
}

void UICompOrigin::set_property(const Value* value)
{
    // A name in the table hides a base property of the same name.
    if (!SetProperty(s_properties, *this, *value))
        Base::set_property(value);
}

}
