/*
 * Answers the base dialog's questions about builder, title, fields and selectable objects, and
 * adds UICompSpecificNoteFactory::Create to the attribute dialog registry while static objects are
 * initialised, so that a lookup by kz_specific_note_attribute can find it.
 */
#include "pmi/attribute/PMIUI_UICompSpecificNote.h"

#include "host/interfaces/attributes.h"
#include "host/system/localisation.h"

namespace Quor::PMIUI {

namespace {

const AttributeDialogRegistrant s_registrant(kz_specific_note_attribute, UICompSpecificNoteFactory::Create);

}

std::optional<UICompPmiAttribute::Kind> UICompSpecificNote::GetKind() const
{
    return Kind { StartAttributeBuilder<&JA::PmiAttributeCollection::CreateSpecificNoteBuilder>, "Specific Note",
        System::L10N::Localize("PMIUI_UICompSpecificNote", "PMISpecificNoteSettingsTitle", "Specific Note Settings",
            "PMI:Specialized->Specific Note->MB3->Settings"),
        Kind::needsObjects };
}

std::vector<UICompPmiAttribute::Field> UICompSpecificNote::GetFields() const
{
    return {
        { m_title, PMI_PMIATTR_title, "Title", Field::plain, shortTitle },
        { m_category, PMI_PMIATTR_category, "Category", Field::leadingList },
        { m_identifier, PMI_PMIATTR_identifier, "Identifier", Field::leadingList },
        { m_revision, PMI_PMIATTR_revision, "Revision" },
        { m_text, PMI_PMIATTR_text, "Text" },
    };
}

void UICompSpecificNote::GetSupportedFilter(SEL::FilterList& filters)
{
    // Both filters are appended to the caller's list. The base class's method is not called, so
    // entries that it may add are not brought in here.
    filters.AddFilter("Orvo_FE_FACET_FACE");
    filters.AddFilter("Orvo_FE_FACET_EDGE");
}

}
