#include "pmi/attribute/PMIUI_UICompPartIdentification.h"

#include "host/dialog/named_properties.h"
#include "host/interfaces/attributes.h"
#include "host/part/part_context.h"
#include "host/part/parts.h"
#include "host/system/files.h"
#include "host/system/localisation.h"

namespace Quor::PMIUI {

namespace {

constexpr const char* sourceFile = "PMIUI_UICompPartIdentification";

UString AskFileNameOfWorkPart()
{
    constexpr int withoutExtension = 2;
    std::string directory, name;
    CFI_split_filespec(PART_ask_filename_of_part(CONTEXT_ask_work_part()), withoutExtension, directory, name);
    return name;
}

const AttributeDialogRegistrant s_registrant(kz_part_identification_attribute, UICompPartIdentificationFactory::Create);

}

void UICompPartIdentification::init(OM::MethodicObject* annotation)
{
    Base::init(annotation);
    StartAttribute(&JA::PmiAttributeCollection::CreatePartIdentificationBuilder, annotation);
    if (!annotation)
        UpdateDialogStringAttribute(m_partIdentifier, AskFileNameOfWorkPart());
}

std::vector<UICompPmiAttribute::Field> UICompPartIdentification::GetFields() const
{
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
    set_title("Part Identification");
    SetSettingsTitle(System::L10N::Localize(sourceFile, "PMIPartIdentificationSettingsTitle",
        "Part Identification Settings", "PMI:Specialized->Part Identification->MB3->Settings"));
    Base::set_default_configuration();
    AddAttributeGroupItems(ConfigureFields());
    RequireAssociatedObjects();
    m_isEnumFieldFlag = false;

    // That of another part must not replace the name of this one.
    UI::FW::SetLogicalProperty(m_partIdentifier, "RetainValue", false);
}

}
