#include "pmi/dimension/PMIUI_UICompCurveLengthDimension.h"

#include "host/system/localisation.h"

namespace Quor::PMIUI {

namespace {

constexpr System::L10N::SourceTexts Localize { "PMIUI_UICompCurveLengthDimension" };

}

void UICompCurveLengthDimension::init(OM::MethodicObject* dimension)
{
    Base::init(dimension);
    CreateBuilderAndTree(&JA::DimensionCollection::CreatePmiArcLengthDimensionBuilder, dimension);
}

void UICompCurveLengthDimension::set_default_configuration()
{
    Base::set_default_configuration();
    ConfigureForPmi(
        Localize("PMIArcLengthDimensionDialogTitle", "Arc Length Dimension", "MENU -> PMI -> Arc Length Dimension"),
        Localize("PMIArcLengthDimensionSettingsTitle", "Arc Length Dimension Settings", "PMI:ArcLength->MB3->Settings"),
        m_associatedObjectsGroup);
    AttachBelow(m_settingsGroup, m_associatedObjectsGroup);
}

}
