#include "pmi/dimension/PMIUI_UICompRapidDimension.h"

#include "host/system/localisation.h"

namespace Quor::PMIUI {

using System::L10N::Localize;

void UICompRapidDimension::init(OM::MethodicObject* dimension)
{
    ERROR_check(dimension == nullptr, "component == NULL");
    Base::init(nullptr);
    CreateBuilderAndTree(&JA::DimensionCollection::CreatePmiRapidDimensionBuilder, nullptr);
}

void UICompRapidDimension::set_default_configuration()
{
    constexpr const char* source = "PMIUI_UICompRapidDimension";
    Base::set_default_configuration();
    ConfigureForPmi(
        Localize(source, "PMIRapidDimensionDialogTitle", "Rapid Dimension", "MENU -> PMI -> Rapid Dimension"),
        Localize(source, "PMIRapidDimensionSettingsTitle", "Rapid Dimension Settings", "PMI:Rapid->MB3->Settings"),
        m_associatedObjectsGroup);
    AttachBelow(m_measurementGroup, m_associatedObjectsGroup);
}

}
