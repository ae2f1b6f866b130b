#pragma once

#include "pmi/attribute/PMIUI_UICompPmiAttribute.h"

namespace Quor::PMIUI {

// The dialog "Process Specification": how a body is treated. The identifier brings the nomenclature.
class UICompProcessSpecification : public UICompPmiAttribute {
    OM_CLASS(UICompProcessSpecification, UICompPmiAttribute)
public:
    void GetSupportedFilter(SEL::FilterList& filters) override { filters.AddFilter("Orvo_FE_FACET_SOLID_BODY"); }

protected:
    std::optional<Kind> GetKind() const override;
    std::vector<Field> GetFields() const override;

private:
    OM_CHILD(UICOMP_string, m_title);
    OM_CHILD(UICOMP_string, m_identifier);
    OM_CHILD(UICOMP_string, m_revision);
    OM_CHILD(UICOMP_multiline_string, m_nomenclature);
    OM_CHILD(UICOMP_multiline_string, m_openField);
};

using UICompProcessSpecificationFactory = AttributeDialogFactory<UICompProcessSpecification>;

}
