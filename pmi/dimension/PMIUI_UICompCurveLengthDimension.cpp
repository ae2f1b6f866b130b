#include "pmi/dimension/PMIUI_UICompCurveLengthDimension.h"

#include "host/system/localisation.h"

namespace Quor::PMIUI {

using System::L10N::Localize;

void UICompCurveLengthDimension::init(OM::MethodicObject* dimension)
{
    Base::init(dimension);
    CreateBuilderAndTree(&JA::DimensionCollection::CreatePmiArcLengthDimensionBuilder, dimension);
}

void UICompCurveLengthDimension::set_default_configuration()
{
    constexpr const char* source = "PMIUI_UICompCurveLengthDimension";
    Base::set_default_configuration();
    ConfigureForPmi(Localize(source, "PMIArcLengthDimensionDialogTitle", "Arc Length Dimension",
                        "MENU -> PMI -> Arc Length Dimension"),
        Localize(source, "PMIArcLengthDimensionSettingsTitle", "Arc Length Dimension Settings",
            "PMI:ArcLength->MB3->Settings"),
        m_associatedObjectsGroup);
    AttachBelow(m_settingsGroup, m_associatedObjectsGroup);
}

}
