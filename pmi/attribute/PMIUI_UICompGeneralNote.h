#pragma once

#include "pmi/attribute/PMIUI_UICompPmiAttribute.h"

namespace Quor::PMIUI {

// The dialog "General Note": a text for the whole part, typed or brought by its category and identifier.
class UICompGeneralNote : public UICompPmiAttribute {
    OM_CLASS(UICompGeneralNote, UICompPmiAttribute)
public:
    void GetSupportedFilter(SEL::FilterList& filters) override { filters.AddFilter("Orvo_FE_FACET_SOLID_BODY"); }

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

using UICompGeneralNoteFactory = AttributeDialogFactory<UICompGeneralNote>;

}
