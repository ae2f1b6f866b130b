#pragma once

#include "pmi/attribute/PMIUI_UICompPmiAttribute.h"

namespace Quor::PMIUI {

// The dialog "Balloon": a short text in a balloon, with the note that it stands for.
class UICompBalloonNote : public UICompPmiAttribute {
    OM_CLASS(UICompBalloonNote, UICompPmiAttribute)
public:
    void set_default_configuration() override;
    void OnKeystroke(UICOMP* item) override;

protected:
    std::optional<Kind> GetKind() const override;
    std::vector<Field> GetFields() const override;
    std::vector<UICOMP*> GetAttributeGroupItems() const override;
    bool ForcesUpdates() const override { return IsInSetDataFromCustomerDefault(); }

private:
    OM_CHILD(UICOMP_string, m_title);
    OM_CHILD(UICOMP_string, m_category);
    OM_CHILD(UICOMP_string, m_identifier);
    OM_CHILD(UICOMP_string, m_revision);
    OM_CHILD(UICOMP_string, m_balloonText);
    OM_CHILD(UICOMP_multiline_string, m_text);
    OM_CHILD(UICOMP_double, m_scale);
};

using UICompBalloonNoteFactory = AttributeDialogFactory<UICompBalloonNote>;

}
