#pragma once

#include "host/controls/buttons_and_labels.h"

namespace Quor::PMIUI {

// A row in the list of a search's criteria. It has no fields: a criterion is edited on the page of its type.
class UICompSearchCriteriaItem : public UICOMP {
    OM_CLASS(UICompSearchCriteriaItem, UICOMP)
public:
    void init(OM::MethodicObject* object) override;
    void focus(bool gained) override;
    OM::UpdateResult update() override { return OM::UpdateResult::tellOwner; }

private:
    OM_CHILD(UICOMP_separator, m_separator);
};

struct UICompSearchCriteriaItemFactory {
    static UICompSearchCriteriaItem* Create();
};

}
