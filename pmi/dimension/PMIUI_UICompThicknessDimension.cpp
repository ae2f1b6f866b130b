#include "pmi/dimension/PMIUI_UICompThicknessDimension.h"

#include "host/system/localisation.h"

namespace Quor::PMIUI {

using System::L10N::Localize;

void UICompThicknessDimension::init(OM::MethodicObject* dimension)
{
    Base::init(dimension);
    CreateBuilderAndTree(&JA::DimensionCollection::CreatePmiThicknessDimensionBuilder, dimension);
}

void UICompThicknessDimension::set_default_configuration()
{
    constexpr const char* source = "PMIUI_UICompThicknessDimension";
    Base::set_default_configuration();
    ConfigureForPmi(Localize(source, "PMIThicknessDimensionDialogTitle", "Thickness Dimension",
                        "MENU -> PMI -> Thickness Dimension"),
        Localize(source, "PMIThicknessDimensionSettingsTitle", "Thickness Dimension Settings",
            "PMI:Thickness->MB3->Settings"),
        m_associatedObjectsGroup);
    AttachBelow(m_settingsGroup, m_associatedObjectsGroup);
}

}
