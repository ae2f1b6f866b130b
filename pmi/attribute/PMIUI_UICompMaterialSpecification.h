#pragma once

#include "host/controls/text_list_box.h"
#include "pmi/attribute/PMIUI_UICompPmiAttribute.h"

namespace Quor {
class SMSP_ATT_material_spec;
}

namespace Quor::PMIUI {

// The dialog "Material Specification": the user narrows the materials of the part by name, category and type, and
// picks one for a body.
class UICompMaterialSpecification : public UICompPmiAttribute {
    OM_CLASS(UICompMaterialSpecification, UICompPmiAttribute)
public:
    void set_default_configuration() override;
    void GetSupportedFilter(SEL::FilterList& filters) override { filters.AddFilter("Orvo_FE_FACET_SOLID_BODY"); }
    OM::UpdateResult update() override;
    void OnKeystroke(UICOMP* item) override;
    UIFW_STEP_t step_status(UICOMP* child) override;

    // Whether the next listing that finds no material warns of it.
    bool GetAskWarningBox() const { return m_askWarningBox; }
    void SetAskWarningBox(bool on) { m_askWarningBox = on; }

protected:
    // The user has just picked in the list, which therefore stays.
    bool GetSelectMaterialFlag() const { return m_selectMaterialFlag; }
    void SetSelectMaterialFlag(bool on) { m_selectMaterialFlag = on; }

    std::optional<Kind> GetKind() const override;
    std::vector<Field> GetFields() const override;
    std::vector<UICOMP*> GetAttributeGroupItems() const override;
    void UpdateDialogAttributeOfType(Tag annotation, SMSP_ATT_data_s* record, PMI_PMIATTR__value_type_t type) override;

private:
    void ConfigureFilters();
    void ShowMaterials(Tag annotation, const SMSP_ATT_material_spec& attribute);
    void ListMaterials(Tag annotation, const SMSP_ATT_material_spec& attribute);
    void WarnOfEmptyList();

    OM_CHILD(UICOMP_group, m_materialTypeFilter);
    OM_CHILD(UICOMP_string, m_title);  // The filter of names
    OM_CHILD(UICOMP_string, m_category);
    OM_CHILD(UICOMP_string, m_materialType);
    OM_CHILD(UICOMP_label, m_availableMaterialLabel);
    OM_CHILD(UICOMP_list_box, m_availableMaterial);
    OM_CHILD(UICOMP_multiline_string, m_materialProperties);
    OM_CHILD(UICOMP_string, m_revision);
    OM_CHILD(UICOMP_multiline_string, m_nomenclature);
    OM_CHILD(UICOMP_multiline_string, m_openField);
    OM_MEMBER(bool, m_selectMaterialFlag) = false;
    OM_MEMBER(bool, m_askWarningBox) = false;
};

using UICompMaterialSpecificationFactory = AttributeDialogFactory<UICompMaterialSpecification>;

}
