#include "pmi/attribute/PMIUI_UICompPmiNumber.h"

#include "host/interfaces/attributes.h"
#include "host/system/localisation.h"

namespace Quor::PMIUI {

namespace {

constexpr const char* sourceFile = "PMIUI_UICompPmiNumber";

const AttributeDialogRegistrant s_registrant(kz_number_product_attribute, UICompPmiNumberFactory::Create);

}

void UICompPmiNumber::init(OM::MethodicObject* annotation)
{
    Base::init(annotation);
    StartAttribute(&JA::PmiAttributeCollection::CreateNumberAttributeBuilder, annotation);
}

std::vector<UICompPmiAttribute::Field> UICompPmiNumber::GetFields() const
{
    return {
        { m_title, PMI_PMIATTR_title, "Title", Field::plain, shortTitle },
        { m_numberValue, PMI_PMIATTR_number, "##24Number" },
    };
}

void UICompPmiNumber::set_default_configuration()
{
    set_title("Number Note");
    SetSettingsTitle(System::L10N::Localize(sourceFile, "PMINumberNoteSettingsTitle", "Number Note Settings",
        "PMI:Specialized->Number Note->MB3->Settings"));
    Base::set_default_configuration();
    AddAttributeGroupItems(ConfigureFields());
}

}
