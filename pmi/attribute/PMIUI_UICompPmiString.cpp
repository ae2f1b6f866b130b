#include "pmi/attribute/PMIUI_UICompPmiString.h"

#include "host/interfaces/attributes.h"
#include "host/system/localisation.h"

namespace Quor::PMIUI {

namespace {

constexpr int longestValue = 128;

const AttributeDialogRegistrant s_registrant(kz_string_product_attribute, UICompPmiStringFactory::Create);

}

std::optional<UICompPmiAttribute::Kind> UICompPmiString::GetKind() const
{
    return Kind { StartAttributeBuilder<&JA::PmiAttributeCollection::CreateStringAttributeBuilder>, "String Note",
        System::L10N::Localize("PMIUI_UICompPmiString", "PMIStringNoteSettingsTitle", "String Note Settings",
            "PMI:Specialized->String Note->MB3->Settings") };
}

std::vector<UICompPmiAttribute::Field> UICompPmiString::GetFields() const
{
    return {
        { m_title, PMI_PMIATTR_title, "Title", Field::plain, shortTitle },
        { m_stringValue, PMI_PMIATTR_string, "Value", Field::plain, longestValue },
    };
}

}
