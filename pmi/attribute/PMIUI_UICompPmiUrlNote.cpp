#include "pmi/attribute/PMIUI_UICompPmiUrlNote.h"

#include "host/interfaces/attributes.h"
#include "host/system/localisation.h"

namespace Quor::PMIUI {

namespace {

constexpr const char* sourceFile = "PMIUI_UICompPmiUrlNote";

const AttributeDialogRegistrant s_registrant(kz_url_product_attribute, UICompPmiUrlNoteFactory::Create);

}

void UICompPmiUrlNote::init(OM::MethodicObject* annotation)
{
    Base::init(annotation);
    StartAttribute(&JA::PmiAttributeCollection::CreateUrlAttributeBuilder, annotation);
}

std::vector<UICompPmiAttribute::Field> UICompPmiUrlNote::GetFields() const
{
    return {
        { m_title, PMI_PMIATTR_title, "Title", Field::plain, shortTitle },
        { m_urlValue, PMI_PMIATTR_url, "URL" },
    };
}

void UICompPmiUrlNote::set_default_configuration()
{
    set_title("URL Note");
    SetSettingsTitle(System::L10N::Localize(
        sourceFile, "PMIURLNoteSettingsTitle", "URL Note Settings", "PMI:Specialized->URL Note->MB3->Settings"));
    Base::set_default_configuration();
    AddAttributeGroupItems(ConfigureFields());
}

}
