#pragma once

#include "pmi/attribute/PMIUI_UICompPmiAttribute.h"

namespace Quor::PMIUI {

// The dialog "Number Note": a title and a real number.
class UICompPmiNumber : public UICompPmiAttribute {
    OM_CLASS(UICompPmiNumber, UICompPmiAttribute)
protected:
    std::optional<Kind> GetKind() const override;
    std::vector<Field> GetFields() const override;

private:
    OM_CHILD(UICOMP_string, m_title);
    OM_CHILD(UICOMP_double, m_numberValue);
};

using UICompPmiNumberFactory = AttributeDialogFactory<UICompPmiNumber>;

}
