#include "annotation/dimension/AnnotUI_UICompChamferDimension.h"

#include "host/annotation/dimension/curve_dimension_builders.h"
#include "host/system/localisation.h"

namespace Quor::AnnotUI {

void UICompChamferDimension::init(OM::MethodicObject* dimension)
{
    ERROR_check(!dimension || DIM_CHAM_is_chamfer_dimension(dimension->GetTag()),
        "DIM_CHAM_is_chamfer_dimension(dimensionPtr)");
    Base::init(dimension);
    CreateBuilderAndTree(&JA::DimensionCollection::CreateChamferDimensionBuilder, dimension);
}

void UICompChamferDimension::set_default_configuration()
{
    Base::set_default_configuration();
    GetStyle()->SetSettingsTitle(
        System::L10N::Localize("AnnotUI_UICompChamferDimension", "ChamferDimensionSettingsTitle",
            "Chamfer Dimension Settings", "Drafting:Insert->Dimension->Chamfer->MB3->Settings"));
}

void UICompChamferDimension::set_data_from_customer_default(PART_units units)
{
    Base::set_data_from_customer_default(units);
    SetOriginDefaultsForDrawing();
}

}
