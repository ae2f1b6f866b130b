#include "pmi/attribute/PMIUI_UICompProcessSpecification.h"

#include "host/interfaces/attributes.h"
#include "host/system/localisation.h"

namespace Quor::PMIUI {

namespace {

const AttributeDialogRegistrant s_registrant(
    kz_process_specification_attribute, UICompProcessSpecificationFactory::Create);

}

std::optional<UICompPmiAttribute::Kind> UICompProcessSpecification::GetKind() const
{
    return Kind { StartAttributeBuilder<&JA::PmiAttributeCollection::CreateProcessSpecificationBuilder>,
        "Process Specification",
        System::L10N::Localize("PMIUI_UICompProcessSpecification", "PMIProcessSpecificationSettingsTitle",
            "Process Specification Settings", "PMI:Specialized->Process Specification->MB3->Settings"),
        Kind::needsObjects };
}

std::vector<UICompPmiAttribute::Field> UICompProcessSpecification::GetFields() const
{
    return {
        { m_title, PMI_PMIATTR_title, "Title", Field::plain, shortTitle },
        { m_identifier, PMI_PMIATTR_process_identifier, "Identifier", Field::leadingList },
        { m_revision, PMI_PMIATTR_process_revision, "Revision" },
        { m_nomenclature, PMI_PMIATTR_process_nomenclature, "Nomenclature" },
        { m_openField, PMI_PMIATTR_process_open_field, "Open Field" },
    };
}

}
