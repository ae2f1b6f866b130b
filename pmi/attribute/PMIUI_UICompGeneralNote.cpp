/*
 * Supplies the general note dialog with its builder, titles and fields, and registers it for its
 * attribute type; the base class does the rest.
 */
#include "pmi/attribute/PMIUI_UICompGeneralNote.h"

#include "host/interfaces/attributes.h"
#include "host/system/localisation.h"

namespace Quor::PMIUI {

namespace {

const AttributeDialogRegistrant s_registrant(kz_general_note_attribute, UICompGeneralNoteFactory::Create);

}

std::optional<UICompPmiAttribute::Kind> UICompGeneralNote::GetKind() const
{
    return Kind { StartAttributeBuilder<&JA::PmiAttributeCollection::CreateGeneralNoteBuilder>, "General Note",
        System::L10N::Localize("PMIUI_UICompGeneralNote", "PMIGeneralNoteSettingsTitle", "General Note Settings",
            "PMI:Specialized->General Note->MB3->Settings") };
}

std::vector<UICompPmiAttribute::Field> UICompGeneralNote::GetFields() const
{
    // Each entry pairs a control with its attribute type and title. Category and identifier are
    // marked as leading lists, and only the title is given a length limit.
    return {
        { m_title, PMI_PMIATTR_title, "Title", Field::plain, longTitle },
        { m_category, PMI_PMIATTR_category, "Category", Field::leadingList },
        { m_identifier, PMI_PMIATTR_identifier, "Identifier", Field::leadingList },
        { m_revision, PMI_PMIATTR_revision, "Revision" },
        { m_text, PMI_PMIATTR_text, "Text" },
    };
}

}
