#include "pmi/attribute/PMIUI_UICompPmiString.h"

#include "host/interfaces/attributes.h"
#include "host/system/localisation.h"

namespace Quor::PMIUI {

namespace {

constexpr const char* sourceFile = "PMIUI_UICompPmiString";

constexpr int longestValue = 128;

const AttributeDialogRegistrant s_registrant(kz_string_product_attribute, UICompPmiStringFactory::Create);

}

void UICompPmiString::init(OM::MethodicObject* annotation)
{
    Base::init(annotation);
    StartAttribute(&JA::PmiAttributeCollection::CreateStringAttributeBuilder, annotation);
}

std::vector<UICompPmiAttribute::Field> UICompPmiString::GetFields() const
{
    return {
        { m_title, PMI_PMIATTR_title, "Title", Field::plain, shortTitle },
        { m_stringValue, PMI_PMIATTR_string, "Value", Field::plain, longestValue },
    };
}

void UICompPmiString::set_default_configuration()
{
    set_title("String Note");
    SetSettingsTitle(System::L10N::Localize(sourceFile, "PMIStringNoteSettingsTitle", "String Note Settings",
        "PMI:Specialized->String Note->MB3->Settings"));
    Base::set_default_configuration();
    AddAttributeGroupItems(ConfigureFields());
}

}
