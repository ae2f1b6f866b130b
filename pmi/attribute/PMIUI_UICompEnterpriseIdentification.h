/*
 * Declares a dialog that attaches a company's name, site, address and CAGE code to solid bodies,
 * leaving all but the kind, the fields and the filter to UICompPmiAttribute.
 */
#pragma once

#include "pmi/attribute/PMIUI_UICompPmiAttribute.h"

namespace Quor::PMIUI {

// The dialog "Enterprise Identification": the company that answers for a body.
class UICompEnterpriseIdentification : public UICompPmiAttribute {
    OM_CLASS(UICompEnterpriseIdentification, UICompPmiAttribute)
public:
    void GetSupportedFilter(SEL::FilterList& filters) override { filters.AddFilter("Orvo_FE_FACET_SOLID_BODY"); }

protected:
    std::optional<Kind> GetKind() const override;
    std::vector<Field> GetFields() const override;

private:
    // A control added here also needs an entry in GetFields, which binds it to its attribute.
    OM_CHILD(UICOMP_string, m_title);
    OM_CHILD(UICOMP_string, m_companyName);
    OM_CHILD(UICOMP_string, m_division);
    OM_CHILD(UICOMP_multiline_string, m_companyAddress);
    OM_CHILD(UICOMP_string, m_cageCode);
};

using UICompEnterpriseIdentificationFactory = AttributeDialogFactory<UICompEnterpriseIdentification>;

}
