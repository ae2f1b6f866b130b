/*
 * Fits the common attribute dialog to part identification and proposes an identifier for a new
 * note, taken from the file name of the work part. The base class starts the builder and creates
 * the controls in its init, so the proposal can be entered only after that. The fields go into the
 * attribute group in the order of GetFields, since the default of the base is kept.
 */
#include "pmi/attribute/PMIUI_UICompPartIdentification.h"

#include "host/interfaces/attributes.h"
#include "host/part/part_context.h"
#include "host/part/parts.h"
#include "host/system/files.h"
#include "host/system/localisation.h"

namespace Quor::PMIUI {

namespace {

UString AskFileNameOfWorkPart()
{
    constexpr int withoutExtension = 2;
    std::string directory, name;
    // The split hands back both halves, but only the name serves as the identifier.
    CFI_split_filespec(PART_ask_filename_of_part(CONTEXT_ask_work_part()), withoutExtension, directory, name);
    return name;
}

const AttributeDialogRegistrant s_registrant(kz_part_identification_attribute, UICompPartIdentificationFactory::Create);

}

std::optional<UICompPmiAttribute::Kind> UICompPartIdentification::GetKind() const
{
    return Kind { StartAttributeBuilder<&JA::PmiAttributeCollection::CreatePartIdentificationBuilder>,
        "Part Identification",
        System::L10N::Localize("PMIUI_UICompPartIdentification", "PMIPartIdentificationSettingsTitle",
            "Part Identification Settings", "PMI:Specialized->Part Identification->MB3->Settings"),
        Kind::needsObjects };
}

void UICompPartIdentification::init(OM::MethodicObject* annotation)
{
    Base::init(annotation);
    // Without an annotation the note is new. An existing one keeps the identifier it was given,
    // even if the work part has another name.
    if (!annotation)
        UpdateDialogStringAttribute(m_partIdentifier, AskFileNameOfWorkPart());
}

std::vector<UICompPmiAttribute::Field> UICompPartIdentification::GetFields() const
{
    // The nomenclature is a label with no attribute field behind it, so the base does not ask for
    // a builder property for it.
    return {
        { m_title, PMI_PMIATTR_title, "Title", Field::plain, shortTitle },
        { m_partIdentifier, PMI_PMIATTR_part_identifier, "Part Identifier" },
        { m_revision, PMI_PMIATTR_part_revision, "Revision" },
        { m_nomenclature, PMI_PMIATTR_none, "Nomenclature" },
        { m_itemName, PMI_PMIATTR_item_name, "Item Name", Field::leadingList },
        { m_itemNameModifier, PMI_PMIATTR_item_name_modifier, "Item Name Modifier", Field::leadingList },
        { m_descriptiveModifier, PMI_PMIATTR_descriptive_modifier, "Descriptive Modifier", Field::leadingList },
    };
}

void UICompPartIdentification::set_default_configuration()
{
    Base::set_default_configuration();
    m_partIdentifier->SetReadWrite(false);  // That of the last part is not this one's
}

}
