/*
 * Sets up the thickness dimension dialog over its base: it creates the builder, sets the title of
 * the settings and applies the origin defaults for drawings. Unlike the linear, radial and rapid
 * dialogs, it configures no driving value here.
 */
#include "annotation/dimension/AnnotUI_UICompThicknessDimension.h"

#include "host/system/localisation.h"

namespace Quor::AnnotUI {

void UICompThicknessDimension::init(OM::MethodicObject* dimension)
{
    Base::init(dimension);
    CreateBuilderAndTree(&JA::DimensionCollection::CreateThicknessDimensionBuilder, dimension);
}

void UICompThicknessDimension::set_default_configuration()
{
    Base::set_default_configuration();
    GetStyle()->SetSettingsTitle(
        System::L10N::Localize("AnnotUI_UICompThicknessDimension", "ThicknessDimensionSettingsTitle",
            "Thickness Dimension Settings", "Drafting:Insert->Dimension->Thickness->MB3->Settings"));
}

void UICompThicknessDimension::set_data_from_customer_default(PART_units units)
{
    Base::set_data_from_customer_default(units);
    SetOriginDefaultsForDrawing();
}

}
