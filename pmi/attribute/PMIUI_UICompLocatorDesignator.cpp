/*
 * Fits the common attribute dialog to locator designators by answering the hooks of the base
 * class: which builder to start, which control stands for which field and which controls share the
 * attribute group. The registrant enters the factory under the system class of the attribute, so
 * that the dialog can be found by it. The directions and the hot spot stay outside the attribute
 * group, since each sits in a group of its own.
 */
#include "pmi/attribute/PMIUI_UICompLocatorDesignator.h"

#include "host/dialog/named_properties.h"
#include "host/interfaces/attributes.h"
#include "host/system/localisation.h"

namespace Quor::PMIUI {

namespace {

const AttributeDialogRegistrant s_registrant(kz_locator_designator_attribute, UICompLocatorDesignatorFactory::Create);

}

std::optional<UICompPmiAttribute::Kind> UICompLocatorDesignator::GetKind() const
{
    return Kind { StartAttributeBuilder<&JA::PmiAttributeCollection::CreateLocatorDesignatorBuilder>,
        "Locator Designator",
        System::L10N::Localize("PMIUI_UICompLocatorDesignator", "LocatorDesignatorSettingsTitle",
            "Locator Designator Settings", "PMI:Specialized->Locator Designator->MB3->Settings") };
}

std::vector<UICompPmiAttribute::Field> UICompLocatorDesignator::GetFields() const
{
    // A field without a title keeps the one its control has. The directions and the point are
    // named on their groups instead, by GetSelections.
    return {
        { m_title, PMI_PMIATTR_title, "Title", Field::plain, shortTitle },
        { m_locatorType, PMI_PMIATTR_locator_type, "Locator Type", Field::leadingList },
        { m_locatorLetter, PMI_PMIATTR_locator_letter, "Locator Letter", Field::leadingList },
        { m_coordinatePlane, PMI_PMIATTR_coordinate_plane, "Coordinate Plane", Field::leadingList },
        { m_noteText, PMI_PMIATTR_text, "Note Text" },
        { m_subscript, PMI_PMIATTR_subscript, "Subscript" },
        { m_hotSpotText, PMI_PMIATTR_hot_spot_text, "Hot Spot" },
        { m_punchDirection, PMI_PMIATTR_punch_direction },
        { m_pinDirection, PMI_PMIATTR_pin_direction },
        { m_normalDirection, PMI_PMIATTR_normal_direction },
        { m_hotSpot, PMI_PMIATTR_hot_spot, nullptr, Field::leading },
    };
}

std::vector<UICOMP*> UICompLocatorDesignator::GetAttributeGroupItems() const
{
    return { m_title, m_locatorType, m_locatorLetter, m_coordinatePlane, m_noteText, m_subscript, m_hotSpotText };
}

void UICompLocatorDesignator::set_default_configuration()
{
    Base::set_default_configuration();
    // This loop has to follow the base call, which puts these blocks into their groups and hides
    // them. In the other order the groups would end up hidden.
    for (const auto& [selection, title] : GetSelections()) {
        selection->SetStepStatus(UIFW_STEP_optional);
        UICOMP& group = *selection->GetParentGroup();
        group.set_title(title);
        group.set_visibility(true);
        group.set_group_expanded_state(false);
    }
    UI::FW::SetBitsProperty(m_hotSpot, "SnapMask", SnapToAnything);
    m_hotSpotText->SetReadWrite(false);  // That of the last designator is not this one's
}

std::vector<std::pair<UICOMP*, const char*>> UICompLocatorDesignator::GetSelections() const
{
    return { { m_punchDirection, "Punch Direction" }, { m_pinDirection, "Pin Direction" },
        { m_normalDirection, "Normal Direction" }, { m_hotSpot, "Hot Spot" } };
}

void UICompLocatorDesignator::set_data_from_customer_default(PART_units units)
{
    Base::set_data_from_customer_default(units);
    // The same selections get their toolbar choice here, after the base has taken over the
    // customer defaults.
    for (const auto& [selection, title] : GetSelections())
        UI::FW::SetBitsProperty(selection, "ToolbarToggleMask", SnapToUsualPoints);
}

}
