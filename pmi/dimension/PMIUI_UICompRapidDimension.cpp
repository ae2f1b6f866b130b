#include "pmi/dimension/PMIUI_UICompRapidDimension.h"

#include "host/system/localisation.h"

namespace Quor::PMIUI {

namespace {

constexpr System::L10N::SourceTexts Localize { "PMIUI_UICompRapidDimension" };

}

void UICompRapidDimension::init(OM::MethodicObject* dimension)
{
    ERROR_check(dimension == nullptr, "component == NULL");
    Base::init(nullptr);
    CreateBuilderAndTree(&JA::DimensionCollection::CreatePmiRapidDimensionBuilder, nullptr);
}

void UICompRapidDimension::set_default_configuration()
{
    Base::set_default_configuration();
    ConfigureForPmi(Localize("PMIRapidDimensionDialogTitle", "Rapid Dimension", "MENU -> PMI -> Rapid Dimension"),
        Localize("PMIRapidDimensionSettingsTitle", "Rapid Dimension Settings", "PMI:Rapid->MB3->Settings"),
        m_associatedObjectsGroup);
    AttachBelow(m_measurementGroup, m_associatedObjectsGroup);
}

}
