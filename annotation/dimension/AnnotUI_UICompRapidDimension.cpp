/*
 * Sets up the rapid dimension dialog over its base and arranges its groups from top to bottom:
 * measurement, driving value, settings.
 */
#include "annotation/dimension/AnnotUI_UICompRapidDimension.h"

#include "host/blocks/dimension/dimension_measurement_block.h"
#include "host/system/localisation.h"

namespace Quor::AnnotUI {

void UICompRapidDimension::init(OM::MethodicObject* dimension)
{
    Base::init(dimension);
    CreateBuilderAndTree(&JA::DimensionCollection::CreateRapidDimensionBuilder, dimension);
}

void UICompRapidDimension::set_default_configuration()
{
    Base::set_default_configuration();
    GetStyle()->SetSettingsTitle(System::L10N::Localize("AnnotUI_UICompRapidDimension", "RapidDimensionSettingsTitle",
        "Rapid Dimension Settings", "Drafting:Insert->Dimension->Rapid->MB3->Settings"));
    ConfigureDrivingValue(m_drivingGroup);
    AttachBelow(m_drivingGroup, m_measurementGroup);
    // With the driving group hidden, the settings hang directly below the measurement. Visibility
    // is read once, so it must be settled by now; a later change doesn't move the settings group
    // here.
    AttachBelow(m_settingsGroup, m_drivingGroup->ask_visibility() ? m_drivingGroup.Get() : m_measurementGroup.Get());
    m_measurement->GetDirectionVector()->Set2DMode(true);
}

void UICompRapidDimension::set_data_from_customer_default(PART_units units)
{
    Base::set_data_from_customer_default(units);
    SetOriginDefaultsForDrawing();
}

}
