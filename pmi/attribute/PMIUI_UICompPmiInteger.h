#pragma once

#include "pmi/attribute/PMIUI_UICompPmiAttribute.h"

namespace Quor::PMIUI {

// The dialog "Integer Note": a title and a whole number.
class UICompPmiInteger : public UICompPmiAttribute {
    OM_CLASS(UICompPmiInteger, UICompPmiAttribute)
protected:
    std::optional<Kind> GetKind() const override;
    std::vector<Field> GetFields() const override;

private:
    OM_CHILD(UICOMP_string, m_title);
    OM_CHILD(UICOMP_integer, m_integerValue);
};

using UICompPmiIntegerFactory = AttributeDialogFactory<UICompPmiInteger>;

}
