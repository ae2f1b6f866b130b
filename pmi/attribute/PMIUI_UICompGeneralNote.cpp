#include "pmi/attribute/PMIUI_UICompGeneralNote.h"

#include "host/interfaces/attributes.h"
#include "host/system/localisation.h"

namespace Quor::PMIUI {

namespace {

constexpr const char* sourceFile = "PMIUI_UICompGeneralNote";

const AttributeDialogRegistrant s_registrant(kz_general_note_attribute, UICompGeneralNoteFactory::Create);

}

void UICompGeneralNote::init(OM::MethodicObject* annotation)
{
    Base::init(annotation);
    StartAttribute(&JA::PmiAttributeCollection::CreateGeneralNoteBuilder, annotation);
}

std::vector<UICompPmiAttribute::Field> UICompGeneralNote::GetFields() const
{
    return {
        { m_title, PMI_PMIATTR_title, "Title", Field::plain, longTitle },
        { m_category, PMI_PMIATTR_category, "Category", Field::leadingList },
        { m_identifier, PMI_PMIATTR_identifier, "Identifier", Field::leadingList },
        { m_revision, PMI_PMIATTR_revision, "Revision" },
        { m_text, PMI_PMIATTR_text, "Text" },
    };
}

void UICompGeneralNote::set_default_configuration()
{
    set_title("General Note");
    SetSettingsTitle(System::L10N::Localize(sourceFile, "PMIGeneralNoteSettingsTitle", "General Note Settings",
        "PMI:Specialized->General Note->MB3->Settings"));
    Base::set_default_configuration();
    AddAttributeGroupItems(ConfigureFields());
}

}
