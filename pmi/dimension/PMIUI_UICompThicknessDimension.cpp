#include "pmi/dimension/PMIUI_UICompThicknessDimension.h"

#include "host/system/localisation.h"

namespace Quor::PMIUI {

namespace {

constexpr System::L10N::SourceTexts Localize { "PMIUI_UICompThicknessDimension" };

}

void UICompThicknessDimension::init(OM::MethodicObject* dimension)
{
    Base::init(dimension);
    CreateBuilderAndTree(&JA::DimensionCollection::CreatePmiThicknessDimensionBuilder, dimension);
}

void UICompThicknessDimension::set_default_configuration()
{
    Base::set_default_configuration();
    ConfigureForPmi(
        Localize("PMIThicknessDimensionDialogTitle", "Thickness Dimension", "MENU -> PMI -> Thickness Dimension"),
        Localize("PMIThicknessDimensionSettingsTitle", "Thickness Dimension Settings", "PMI:Thickness->MB3->Settings"),
        m_associatedObjectsGroup);
    AttachBelow(m_settingsGroup, m_associatedObjectsGroup);
}

}
