/*
 * Declares a dialog that takes its course from the common attribute dialog and adds its own
 * fields, a proposed identifier set in init and a narrower choice of objects.
 */
#pragma once

#include "pmi/attribute/PMIUI_UICompPmiAttribute.h"

namespace Quor::PMIUI {

// The dialog "Part Identification": which part a body is, by identifier, revision and item name.
class UICompPartIdentification : public UICompPmiAttribute {
    OM_CLASS(UICompPartIdentification, UICompPmiAttribute)
public:
    void init(OM::MethodicObject* annotation) override;
    void set_default_configuration() override;
    // Replaces the filters of the base instead of adding to them, so faces and edges are not
    // offered.
    void GetSupportedFilter(SEL::FilterList& filters) override { filters.AddFilter("Orvo_FE_FACET_SOLID_BODY"); }

protected:
    std::optional<Kind> GetKind() const override;
    std::vector<Field> GetFields() const override;

private:
    OM_CHILD(UICOMP_string, m_title);
    OM_CHILD(UICOMP_string, m_partIdentifier);
    OM_CHILD(UICOMP_string, m_revision);
    OM_CHILD(UICOMP_label, m_nomenclature);
    OM_CHILD(UICOMP_string, m_itemName);
    OM_CHILD(UICOMP_string, m_itemNameModifier);
    OM_CHILD(UICOMP_string, m_descriptiveModifier);
};

using UICompPartIdentificationFactory = AttributeDialogFactory<UICompPartIdentification>;

}
