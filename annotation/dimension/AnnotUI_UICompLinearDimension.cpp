/*
 * Sets up the dialog for linear dimensions on top of the shared linear base; each of the inherited
 * steps overridden here runs the base version first and then adds its own part. Visibility of the
 * measurement direction is worked out once after construction and again after each update, because
 * the chosen method may have changed in between.
 */
#include "annotation/dimension/AnnotUI_UICompLinearDimension.h"

#include "host/blocks/dimension/dimension_measurement_block.h"
#include "host/blocks/dimension/driving_value_block.h"
#include "host/system/localisation.h"

namespace Quor::AnnotUI {

void UICompLinearDimension::init(OM::MethodicObject* dimension)
{
    Base::init(dimension);
    CreateBuilderAndTree(&JA::DimensionCollection::CreateLinearDimensionBuilder, dimension);
}

void UICompLinearDimension::set_default_configuration()
{
    Base::set_default_configuration();
    GetStyle()->SetSettingsTitle(System::L10N::Localize("AnnotUI_UICompLinearDimension", "LinearDimensionSettingsTitle",
        "Linear Dimension Settings", "Drafting:Insert->Dimension->Linear->MB3->Settings"));
    ConfigureDrivingValue(m_drivingValueGroup);
}

void UICompLinearDimension::set_data_from_customer_default(PART_units units)
{
    Base::set_data_from_customer_default(units);
    SetOriginDefaultsForDrawing();
}

void UICompLinearDimension::dialog_post_constructor(DLG_cb_data_s* data)
{
    Base::dialog_post_constructor(data);
    UpdateMeasurementVisibility();
}

OM::UpdateResult UICompLinearDimension::update()
{
    const OM::UpdateResult result = Base::update();
    UpdateMeasurementVisibility();
    return result;
}

// A driving dimension measures along no direction of its own.
void UICompLinearDimension::UpdateMeasurementVisibility()
{
    // Runs for every method and before the driving case, which then has the last word. Nothing
    // here shows the toggle or vector again, so leaving the driving method relies on this call.
    m_measurement->UpdatePointToPointVectorVisibility();
    if (m_driving->GetMethod() != Annot::DrivingValue::driving)
        return;
    m_measurement->GetDirectionToggle()->set_visibility(false);
    m_measurement->GetDirectionVector()->set_visibility(false);
}

}
