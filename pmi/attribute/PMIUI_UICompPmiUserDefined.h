#pragma once

#include "pmi/attribute/PMIUI_UICompPmiAttribute.h"

namespace Quor::PMIUI {

// The dialog of a user-defined note: a title and the typed values of a customer's attribute class.
class UICompPmiUserDefined : public UICompPmiAttribute {
    OM_CLASS(UICompPmiUserDefined, UICompPmiAttribute)
public:
    void GetSupportedFilter(SEL::FilterList& filters) override { filters.AddFilter("Orvo_FE_FACET_FACE"); }

protected:
    std::optional<Kind> GetKind() const override;
    std::vector<Field> GetFields() const override;

private:
    OM_CHILD(UICOMP_string, m_title);
};

using UICompPmiUserDefinedFactory = AttributeDialogFactory<UICompPmiUserDefined>;

}
