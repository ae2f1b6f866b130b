#include "pmi/attribute/PMIUI_UICompSpecificNote.h"

#include "host/interfaces/attributes.h"
#include "host/system/localisation.h"

namespace Quor::PMIUI {

namespace {

constexpr const char* sourceFile = "PMIUI_UICompSpecificNote";

const AttributeDialogRegistrant s_registrant(kz_specific_note_attribute, UICompSpecificNoteFactory::Create);

}

void UICompSpecificNote::init(OM::MethodicObject* annotation)
{
    Base::init(annotation);
    StartAttribute(&JA::PmiAttributeCollection::CreateSpecificNoteBuilder, annotation);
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

void UICompSpecificNote::set_default_configuration()
{
    set_title("Specific Note");
    SetSettingsTitle(System::L10N::Localize(sourceFile, "PMISpecificNoteSettingsTitle", "Specific Note Settings",
        "PMI:Specialized->Specific Note->MB3->Settings"));
    Base::set_default_configuration();
    AddAttributeGroupItems(ConfigureFields());
    RequireAssociatedObjects();
}

void UICompSpecificNote::GetSupportedFilter(SEL::FilterList& filters)
{
    filters.AddFilter("Orvo_FE_FACET_FACE");
    filters.AddFilter("Orvo_FE_FACET_EDGE");
}

}
