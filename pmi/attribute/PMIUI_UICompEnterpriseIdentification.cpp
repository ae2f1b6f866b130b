#include "pmi/attribute/PMIUI_UICompEnterpriseIdentification.h"

#include "host/interfaces/attributes.h"
#include "host/system/localisation.h"

namespace Quor::PMIUI {

namespace {

constexpr const char* sourceFile = "PMIUI_UICompEnterpriseIdentification";

constexpr int longestCageCode = 10;

const AttributeDialogRegistrant s_registrant(
    kz_enterprise_identification_attribute, UICompEnterpriseIdentificationFactory::Create);

}

void UICompEnterpriseIdentification::init(OM::MethodicObject* annotation)
{
    Base::init(annotation);
    StartAttribute(&JA::PmiAttributeCollection::CreateEnterpriseIdentificationBuilder, annotation);
}

std::vector<UICompPmiAttribute::Field> UICompEnterpriseIdentification::GetFields() const
{
    return {
        { m_title, PMI_PMIATTR_title, "Title", Field::plain, longTitle },
        { m_companyName, PMI_PMIATTR_company_name, "Company Name" },
        { m_division, PMI_PMIATTR_division, "Division / Site" },
        { m_companyAddress, PMI_PMIATTR_company_address, "Company Address" },
        { m_cageCode, PMI_PMIATTR_cage_code, "CAGE Code", Field::plain, longestCageCode },
    };
}

void UICompEnterpriseIdentification::set_default_configuration()
{
    set_title(System::L10N::Localize(sourceFile, "EnterpriseIdentificationTitle", "Enterprise Identification",
        "PMI:Specialized->Enterprise Identification"));
    SetSettingsTitle(System::L10N::Localize(sourceFile, "PMIEnterpriseIdentificationSettingsTitle",
        "Enterprise Identification Settings", "PMI:Specialized->Enterprise Identification->MB3->Settings"));
    Base::set_default_configuration();
    AddAttributeGroupItems(ConfigureFields());
    RequireAssociatedObjects();
}

}
