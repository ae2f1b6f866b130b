/*
 * Describes the enterprise identification dialog to its base class through two tables: the kind,
 * with its builder and titles, and the fields, which bind controls to attribute types. The
 * registrant makes the dialog available for its attribute type.
 */
#include "pmi/attribute/PMIUI_UICompEnterpriseIdentification.h"

#include "host/interfaces/attributes.h"
#include "host/system/localisation.h"

namespace Quor::PMIUI {

namespace {

constexpr System::L10N::SourceTexts Localize { "PMIUI_UICompEnterpriseIdentification" };

constexpr int longestCageCode = 10;

const AttributeDialogRegistrant s_registrant(
    kz_enterprise_identification_attribute, UICompEnterpriseIdentificationFactory::Create);

}

std::optional<UICompPmiAttribute::Kind> UICompEnterpriseIdentification::GetKind() const
{
    // Kind::needsObjects marks this as a dialog that calls for associated objects, so leaving it
    // out would change what the user must select.
    return Kind { StartAttributeBuilder<&JA::PmiAttributeCollection::CreateEnterpriseIdentificationBuilder>,
        Localize(
            "EnterpriseIdentificationTitle", "Enterprise Identification", "PMI:Specialized->Enterprise Identification"),
        Localize("PMIEnterpriseIdentificationSettingsTitle", "Enterprise Identification Settings",
            "PMI:Specialized->Enterprise Identification->MB3->Settings"),
        Kind::needsObjects };
}

std::vector<UICompPmiAttribute::Field> UICompEnterpriseIdentification::GetFields() const
{
    // Only the title and the CAGE code are given a length limit here, the latter 10.
    return {
        { m_title, PMI_PMIATTR_title, "Title", Field::plain, longTitle },
        { m_companyName, PMI_PMIATTR_company_name, "Company Name" },
        { m_division, PMI_PMIATTR_division, "Division / Site" },
        { m_companyAddress, PMI_PMIATTR_company_address, "Company Address" },
        { m_cageCode, PMI_PMIATTR_cage_code, "CAGE Code", Field::plain, longestCageCode },
    };
}

}
