#pragma once

#include "pmi/attribute/PMIUI_UICompPmiAttribute.h"

namespace Quor::PMIUI {

// The dialog "Locator Designator": where a part is held or located, with the directions of punch and pin.
class UICompLocatorDesignator : public UICompPmiAttribute {
    OM_CLASS(UICompLocatorDesignator, UICompPmiAttribute)
public:
    void set_default_configuration() override;
    void set_data_from_customer_default(PART_units units) override;

protected:
    std::optional<Kind> GetKind() const override;
    std::vector<Field> GetFields() const override;
    std::vector<UICOMP*> GetAttributeGroupItems() const override;

private:
    // With the titles of their groups.
    std::vector<std::pair<UICOMP*, const char*>> GetSelections() const;

    OM_CHILD(UICOMP_string, m_title);
    OM_CHILD(UICOMP_string, m_locatorType);
    OM_CHILD(UICOMP_string, m_locatorLetter);
    OM_CHILD(UICOMP_string, m_coordinatePlane);
    OM_CHILD(UICOMP_string, m_noteText);
    OM_CHILD(UICOMP_string, m_subscript);
    OM_CHILD(UICOMP_string, m_hotSpotText);
};

using UICompLocatorDesignatorFactory = AttributeDialogFactory<UICompLocatorDesignator>;

}
