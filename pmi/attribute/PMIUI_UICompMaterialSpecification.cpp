/*
 * Lets the user narrow the materials of a part and pick one, and keeps list, shown properties and
 * builder in step with that. A refresh of the material list field ends in ShowMaterials, which
 * lists the materials anew unless m_selectMaterialFlag says that the user has just picked one.
 * update sets that flag before the base reacts, and ShowMaterials clears it again. The pick then
 * goes to the builder, and its properties are shown.
 */
#include "pmi/attribute/PMIUI_UICompMaterialSpecification.h"

#include "host/interfaces/attributes.h"
#include "host/pmi/attribute/material_specification.h"
#include "host/system/localisation.h"
#include "host/system/message_boxes.h"
#include "pmi/attribute/PMIUI_UICompMaterialSpecUtils.h"

namespace Quor::PMIUI {

namespace {

// Name pattern that a new note starts with, and that takes the place of an empty one.
constexpr const char* anyName = "*";

const AttributeDialogRegistrant s_registrant(
    kz_material_specification_attribute, UICompMaterialSpecificationFactory::Create);

}

std::optional<UICompPmiAttribute::Kind> UICompMaterialSpecification::GetKind() const
{
    // With needsObjects the base makes the step of the associated objects required.
    return Kind { StartAttributeBuilder<&JA::PmiAttributeCollection::CreateMaterialSpecificationBuilder>,
        "Material Specification",
        System::L10N::Localize("PMIUI_UICompMaterialSpecification", "PMIMaterialSpecificationSettingsTitle",
            "Material Specification Settings", "PMI:Specialized->Material Specification->MB3->Settings"),
        Kind::needsObjects };
}

std::vector<UICompPmiAttribute::Field> UICompMaterialSpecification::GetFields() const
{
    return {
        { m_title, PMI_PMIATTR_material_name, "Name", Field::leading, shortTitle },
        { m_category, PMI_PMIATTR_material_category, "Category", Field::leadingList },
        { m_materialType, PMI_PMIATTR_material_type, "##325Type", Field::leadingList },
        { m_availableMaterialLabel, PMI_PMIATTR_none, "Available Materials" },
        { m_availableMaterial, PMI_PMIATTR_material_list, nullptr, Field::leading },
        { m_materialProperties, PMI_PMIATTR_none, "Material Properties" },
        { m_revision, PMI_PMIATTR_material_revision, "Revision" },
        { m_nomenclature, PMI_PMIATTR_material_nomenclature, "Nomenclature" },
        { m_openField, PMI_PMIATTR_material_open_field, "Open Field" },
    };
}

std::vector<UICOMP*> UICompMaterialSpecification::GetAttributeGroupItems() const
{
    // The filters for name, category and type are missing here because they are members of the
    // filter group, which stands first in their place.
    return { m_materialTypeFilter, m_availableMaterialLabel, m_availableMaterial, m_materialProperties, m_revision,
        m_nomenclature, m_openField };
}

void UICompMaterialSpecification::set_default_configuration()
{
    Base::set_default_configuration();
    ConfigureFilters();
    m_availableMaterialLabel->set_label_string("Available Materials");
    m_availableMaterial->set_single_select(true);
    m_availableMaterial->SetStepStatus(UIFW_STEP_required);
    m_materialProperties->SetEditable(false);
    m_materialProperties->SetReadWrite(false);  // Those of the last note are not this one's
    // A flag left set would make the next refresh skip the listing.
    m_selectMaterialFlag = false;
}

// An edited note keeps its own.
void UICompMaterialSpecification::ConfigureFilters()
{
    m_materialTypeFilter->set_title("Material Type Filter");
    m_materialTypeFilter->set_members({ m_title, m_category, m_materialType });
    // The options are needed for an edited note too, so they are set before the return below. Only
    // the starting values are for new notes.
    m_category->set_options(ListMaterialCategories());
    m_materialType->set_options(ListMaterialTypes());
    if (IsInEditMode())
        return;
    m_title->set_value(anyName);
    // Index 0 is "Any" in both lists, so a new note starts with no limit on category or type.
    UpdateDialogEnumAttribute(m_category, ListMaterialCategories(), 0);
    UpdateDialogEnumAttribute(m_materialType, ListMaterialTypes(), 0);
}

void UICompMaterialSpecification::UpdateDialogAttributeOfType(
    Tag annotation, SMSP_ATT_data_s* record, PMI_PMIATTR__value_type_t type)
{
    auto* attribute = AskAttributeOf<SMSP_ATT_material_spec>(annotation);
    if (!attribute)
        return;
    // The name field of the attribute doubles as the pattern for the listing, so an empty one is
    // replaced before it is shown or used.
    if (type == PMI_PMIATTR_material_name && attribute->GetMaterialName().empty())
        attribute->SetField(type, anyName);
    // The list has no plain value to copy into its control, so it takes its own way and the base
    // is left out.
    if (type == PMI_PMIATTR_material_list)
        ShowMaterials(annotation, *attribute);
    else
        Base::UpdateDialogAttributeOfType(annotation, record, type);
}

void UICompMaterialSpecification::ShowMaterials(Tag annotation, const SMSP_ATT_material_spec& attribute)
{
    auto* builder = OM::Cast<PMI::MaterialSpecificationBuilder>(ask_builder());
    if (!builder)
        return;
    // After a pick the items stay as they are. Listing again would replace the items the user has
    // just chosen from.
    if (!m_selectMaterialFlag)
        ListMaterials(annotation, attribute);
    // The flag covers one refresh only; the next one follows the filters again.
    m_selectMaterialFlag = false;

    const std::vector<UString> selected = m_availableMaterial->ask_selected_items();
    if (selected.empty())
        return;
    // Written only if it differs, so a mere refresh leaves the builder's material alone.
    if (builder->GetProperty("Material").GetString() != selected.front())
        builder->SetProperty("Material", selected.front(), true);
    UpdateMaterialProperties(annotation, *m_materialProperties, selected.front());
}

void UICompMaterialSpecification::ListMaterials(Tag annotation, const SMSP_ATT_material_spec& attribute)
{
    // The filters are read from the attribute and not from the controls, so an entry must have
    // reached the attribute before it can change the list.
    const std::vector<UString> names = ListFilteredMaterials(
        annotation, attribute.GetMaterialCategory(), attribute.GetMaterialType(), attribute.GetMaterialName());
    m_availableMaterial->set_items(names);
    // Emptied first, because the new list may not hold the material described so far.
    // ShowMaterials fills the block again if an item is selected.
    m_materialProperties->SetValue({});
    if (names.empty())
        WarnOfEmptyList();
    else if (const auto chosen = std::ranges::find(names, attribute.AskChosenMaterial()); chosen != names.end())
        m_availableMaterial->select(static_cast<int>(chosen - names.begin()));
}

void UICompMaterialSpecification::WarnOfEmptyList()
{
    if (!m_askWarningBox)
        return;
    // Lowered before the box opens, so one request leads to one warning at most, even if the list
    // is refreshed meanwhile.
    m_askWarningBox = false;
    constexpr int boxType = 1;
    MT_user_controlled_message("PMI_NotesMaterialSpecification", boxType, nat110("Material Specification"),
        nat110("No Material defined in the part.\n\nUse Tools->Material Properties to define a material"));
}

OM::UpdateResult UICompMaterialSpecification::update()
{
    // This comes before the base call, so that a refresh started there already finds the flag set.
    if (m_availableMaterial->HasChanged())
        m_selectMaterialFlag = true;
    return Base::update();
}

// The list follows a filter when the user has entered it, not at each key.
void UICompMaterialSpecification::OnKeystroke(UICOMP* item)
{
    if (item->GetParentGroup() != m_materialTypeFilter)
        Base::OnKeystroke(item);
}

UIFW_STEP_t UICompMaterialSpecification::step_status(UICOMP*)
{
    // The answer is the same for every child, and without a builder of this kind the step stays
    // required.
    const auto* builder = OM::Cast<PMI::MaterialSpecificationBuilder>(ask_builder());
    return builder && builder->CheckStep() ? UIFW_STEP_satisfied : UIFW_STEP_required;
}

}
