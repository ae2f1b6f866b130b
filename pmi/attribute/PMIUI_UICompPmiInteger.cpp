#include "pmi/attribute/PMIUI_UICompPmiInteger.h"

#include "host/interfaces/attributes.h"
#include "host/system/localisation.h"

namespace Quor::PMIUI {

namespace {

const AttributeDialogRegistrant s_registrant(kz_integer_product_attribute, UICompPmiIntegerFactory::Create);

}

std::optional<UICompPmiAttribute::Kind> UICompPmiInteger::GetKind() const
{
    return Kind { StartAttributeBuilder<&JA::PmiAttributeCollection::CreateIntegerAttributeBuilder>, "Integer Note",
        System::L10N::Localize("PMIUI_UICompPmiInteger", "PMIIntegerNoteSettingsTitle", "Integer Note Settings",
            "PMI:Specialized->Integer Note->MB3->Settings") };
}

std::vector<UICompPmiAttribute::Field> UICompPmiInteger::GetFields() const
{
    return {
        { m_title, PMI_PMIATTR_title, "Title", Field::plain, shortTitle },
        { m_integerValue, PMI_PMIATTR_integer, "##04Integer" },
    };
}

}
