/*
 * Completes the angular dialog for drawings and sketches: it offers the two builders for minor and
 * other angles, titles the settings and sets up the driving value. Each override lets the base
 * class work first and then adjusts the result.
 */
#include "annotation/dimension/AnnotUI_UICompAngularDimension.h"

#include "host/blocks/dimension/driving_value_block.h"
#include "host/controls/direction_fields.h"
#include "host/system/localisation.h"

namespace Quor::AnnotUI {

void UICompAngularDimension::init(OM::MethodicObject* dimension)
{
    Base::init(dimension);
    CreateAngularBuilderAndTree(&JA::DimensionCollection::CreateMinorAngularDimensionBuilder,
        &JA::DimensionCollection::CreateAngularDimensionBuilder, dimension);
}

void UICompAngularDimension::set_default_configuration()
{
    Base::set_default_configuration();
    GetStyle()->SetSettingsTitle(
        System::L10N::Localize("AnnotUI_UICompAngularDimension", "AngularDimensionSettingsTitle",
            "Angular Dimension Settings", "Drafting:Insert->Dimension->Angular->MB3->Edit->Settings"));
    ConfigureDrivingValue(m_drivingValueGroup);
    if (IsInEditMode() && m_driving->IsSketch())
        m_measurementGroup->set_visibility(false);
    m_firstVector->Set2DMode(true);
    m_secondVector->Set2DMode(true);
}

void UICompAngularDimension::set_data_from_customer_default(PART_units units)
{
    Base::set_data_from_customer_default(units);
    SetOriginDefaultsForDrawing();
}

void UICompAngularDimension::CascadeConfigureBasedOnContext(Annot::Context::Type type)
{
    Base::CascadeConfigureBasedOnContext(type);
    // Holds for each context type and, unlike the set-up above, for new angles too, so it has to
    // follow the base class.
    if (m_driving->IsSketch())
        m_measurementGroup->set_visibility(false);
}

}
