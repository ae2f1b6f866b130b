#include "annotation/dimension/AnnotUI_UICompCurveLengthDimension.h"

#include "host/system/localisation.h"

namespace Quor::AnnotUI {

void UICompCurveLengthDimension::init(OM::MethodicObject* dimension)
{
    Base::init(dimension);
    CreateBuilderAndTree(&JA::DimensionCollection::CreateArcLengthDimensionBuilder, dimension);
}

void UICompCurveLengthDimension::set_default_configuration()
{
    Base::set_default_configuration();
    GetStyle()->SetSettingsTitle(
        System::L10N::Localize("AnnotUI_UICompCurveLengthDimension", "ArcLengthDimensionSettingsTitle",
            "Arc Length Dimension Settings", "Drafting:Insert->Dimension->ArcLength->MB3->Settings"));
}

void UICompCurveLengthDimension::set_data_from_customer_default(PART_units units)
{
    Base::set_data_from_customer_default(units);
    SetOriginDefaultsForDrawing();
}

}
