#pragma once

#include "pmi/attribute/PMIUI_UICompPmiAttribute.h"

namespace Quor::PMIUI {

// The dialog "Specific Note": a text for faces or edges, typed or brought by its category and identifier.
class UICompSpecificNote : public UICompPmiAttribute {
    OM_CLASS(UICompSpecificNote, UICompPmiAttribute)
public:
    void GetSupportedFilter(SEL::FilterList& filters) override;

protected:
    std::optional<Kind> GetKind() const override;
    std::vector<Field> GetFields() const override;

private:
    OM_CHILD(UICOMP_string, m_title);
    OM_CHILD(UICOMP_string, m_category);
    OM_CHILD(UICOMP_string, m_identifier);
    OM_CHILD(UICOMP_string, m_revision);
    OM_CHILD(UICOMP_multiline_string, m_text);
};

using UICompSpecificNoteFactory = AttributeDialogFactory<UICompSpecificNote>;

}
