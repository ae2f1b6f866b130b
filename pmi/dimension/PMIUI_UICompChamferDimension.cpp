#include "pmi/dimension/PMIUI_UICompChamferDimension.h"

#include "host/system/localisation.h"

namespace Quor::PMIUI {

using System::L10N::Localize;

void UICompChamferDimension::init(OM::MethodicObject* dimension)
{
    Base::init(dimension);
    CreateBuilderAndTree(&JA::DimensionCollection::CreatePmiChamferDimensionBuilder, dimension);
}

void UICompChamferDimension::set_default_configuration()
{
    constexpr const char* source = "PMIUI_UICompChamferDimension";
    Base::set_default_configuration();
    ConfigureForPmi(
        Localize(source, "PMIChamferDimensionDialogTitle", "Chamfer Dimension", "MENU -> PMI -> Chamfer Dimension"),
        Localize(
            source, "PMIChamferDimensionSettingsTitle", "Chamfer Dimension Settings", "PMI:Chamfer->MB3->Settings"),
        m_associatedObjectsGroup);
    AttachBelow(m_settingsGroup, m_associatedObjectsGroup);
}

}
