#pragma once

#include "pmi/attribute/PMIUI_UICompPmiAttribute.h"

namespace Quor::PMIUI {

// The dialog "URL Note": a title and a web address.
class UICompPmiUrlNote : public UICompPmiAttribute {
    OM_CLASS(UICompPmiUrlNote, UICompPmiAttribute)
protected:
    std::optional<Kind> GetKind() const override;
    std::vector<Field> GetFields() const override;

private:
    OM_CHILD(UICOMP_string, m_title);
    OM_CHILD(UICOMP_string, m_urlValue);
};

using UICompPmiUrlNoteFactory = AttributeDialogFactory<UICompPmiUrlNote>;

}
