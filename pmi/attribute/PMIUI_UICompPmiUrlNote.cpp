#include "pmi/attribute/PMIUI_UICompPmiUrlNote.h"

#include "host/interfaces/attributes.h"
#include "host/system/localisation.h"

namespace Quor::PMIUI {

namespace {

const AttributeDialogRegistrant s_registrant(kz_url_product_attribute, UICompPmiUrlNoteFactory::Create);

}

std::optional<UICompPmiAttribute::Kind> UICompPmiUrlNote::GetKind() const
{
    return Kind { StartAttributeBuilder<&JA::PmiAttributeCollection::CreateUrlAttributeBuilder>, "URL Note",
        System::L10N::Localize("PMIUI_UICompPmiUrlNote", "PMIURLNoteSettingsTitle", "URL Note Settings",
            "PMI:Specialized->URL Note->MB3->Settings") };
}

std::vector<UICompPmiAttribute::Field> UICompPmiUrlNote::GetFields() const
{
    return {
        { m_title, PMI_PMIATTR_title, "Title", Field::plain, shortTitle },
        { m_urlValue, PMI_PMIATTR_url, "URL" },
    };
}

}
