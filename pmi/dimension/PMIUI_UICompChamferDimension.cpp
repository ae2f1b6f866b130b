#include "pmi/dimension/PMIUI_UICompChamferDimension.h"

#include "host/system/localisation.h"

namespace Quor::PMIUI {

namespace {

constexpr System::L10N::SourceTexts Localize { "PMIUI_UICompChamferDimension" };

}

void UICompChamferDimension::init(OM::MethodicObject* dimension)
{
    Base::init(dimension);
    CreateBuilderAndTree(&JA::DimensionCollection::CreatePmiChamferDimensionBuilder, dimension);
}

void UICompChamferDimension::set_default_configuration()
{
    Base::set_default_configuration();
    ConfigureForPmi(Localize("PMIChamferDimensionDialogTitle", "Chamfer Dimension", "MENU -> PMI -> Chamfer Dimension"),
        Localize("PMIChamferDimensionSettingsTitle", "Chamfer Dimension Settings", "PMI:Chamfer->MB3->Settings"),
        m_associatedObjectsGroup);
    AttachBelow(m_settingsGroup, m_associatedObjectsGroup);
}

}
