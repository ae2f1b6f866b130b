#include "pmi/attribute/PMIUI_UICompPmiInteger.h"

#include "host/interfaces/attributes.h"
#include "host/system/localisation.h"

namespace Quor::PMIUI {

namespace {

constexpr const char* sourceFile = "PMIUI_UICompPmiInteger";

const AttributeDialogRegistrant s_registrant(kz_integer_product_attribute, UICompPmiIntegerFactory::Create);

}

void UICompPmiInteger::init(OM::MethodicObject* annotation)
{
    Base::init(annotation);
    StartAttribute(&JA::PmiAttributeCollection::CreateIntegerAttributeBuilder, annotation);
}

std::vector<UICompPmiAttribute::Field> UICompPmiInteger::GetFields() const
{
    return {
        { m_title, PMI_PMIATTR_title, "Title", Field::plain, shortTitle },
        { m_integerValue, PMI_PMIATTR_integer, "##04Integer" },
    };
}

void UICompPmiInteger::set_default_configuration()
{
    set_title("Integer Note");
    SetSettingsTitle(System::L10N::Localize(sourceFile, "PMIIntegerNoteSettingsTitle", "Integer Note Settings",
        "PMI:Specialized->Integer Note->MB3->Settings"));
    Base::set_default_configuration();
    AddAttributeGroupItems(ConfigureFields());
}

}
