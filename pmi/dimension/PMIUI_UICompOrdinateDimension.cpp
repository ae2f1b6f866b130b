#include "pmi/dimension/PMIUI_UICompOrdinateDimension.h"

#include "host/controls/type_chooser.h"
#include "host/pmi/pmi_object.h"
#include "host/system/localisation.h"

namespace Quor::PMIUI {

namespace {

constexpr System::L10N::SourceTexts Localize { "PMIUI_UICompOrdinateDimension" };

}

void UICompOrdinateDimension::init(OM::MethodicObject* dimension)
{
    constexpr const char* comment = "PMIUI:UICompOrdinateDimension";
    Base::init(dimension);
    CreateOrdinateBuilderAndTree(&JA::DimensionCollection::CreatePmiOrdinateDimensionBuilder, dimension);
    ask_types_block()->set_titles({ Localize("UICompOrdinateDimensiontype0", "Single Dimension", comment),
        Localize("UICompOrdinateDimensiontype1", "Multiple Dimension", comment) });
}

void UICompOrdinateDimension::set_default_configuration()
{
    Base::set_default_configuration();
    ConfigureForPmi(
        Localize("PMIOrdinateDimensionDialogTitle", "Ordinate Dimension", "MENU -> PMI -> Ordinate Dimension"),
        Localize("PMIOrdinateDimensionSettingsTitle", "Ordinate Dimension Settings", "PMI:Ordinate->MB3->Settings"),
        m_associatedObjectsGroup);
}

void UICompOrdinateDimension::GetAssociatedObjectsToSet(std::vector<Tag>& objects)
{
    PMI_associated_objects_s ofOrigin;
    if (GetOriginInUse())
        PMI_ask_associated_objects(GetOriginInUse(), ofOrigin);
    objects.insert(objects.end(), ofOrigin.objects.begin(), ofOrigin.objects.end());
    Base::GetAssociatedObjectsToSet(objects);
}

}
