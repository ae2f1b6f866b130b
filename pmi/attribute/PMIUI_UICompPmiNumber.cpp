#include "pmi/attribute/PMIUI_UICompPmiNumber.h"

#include "host/interfaces/attributes.h"
#include "host/system/localisation.h"

namespace Quor::PMIUI {

namespace {

const AttributeDialogRegistrant s_registrant(kz_number_product_attribute, UICompPmiNumberFactory::Create);

}

std::optional<UICompPmiAttribute::Kind> UICompPmiNumber::GetKind() const
{
    return Kind { StartAttributeBuilder<&JA::PmiAttributeCollection::CreateNumberAttributeBuilder>, "Number Note",
        System::L10N::Localize("PMIUI_UICompPmiNumber", "PMINumberNoteSettingsTitle", "Number Note Settings",
            "PMI:Specialized->Number Note->MB3->Settings") };
}

std::vector<UICompPmiAttribute::Field> UICompPmiNumber::GetFields() const
{
    return {
        { m_title, PMI_PMIATTR_title, "Title", Field::plain, shortTitle },
        { m_numberValue, PMI_PMIATTR_number, "##24Number" },
    };
}

}
