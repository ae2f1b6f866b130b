#pragma once

#include "pmi/attribute/PMIUI_UICompPmiAttribute.h"

namespace Quor::PMIUI {

// The dialog "String Note": a title and a line of text.
class UICompPmiString : public UICompPmiAttribute {
    OM_CLASS(UICompPmiString, UICompPmiAttribute)
protected:
    std::optional<Kind> GetKind() const override;
    std::vector<Field> GetFields() const override;

private:
    OM_CHILD(UICOMP_string, m_title);
    OM_CHILD(UICOMP_string, m_stringValue);
};

using UICompPmiStringFactory = AttributeDialogFactory<UICompPmiString>;

}
