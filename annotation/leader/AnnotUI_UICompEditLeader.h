#pragma once

#include "annotation/core/AnnotUI_UICompGlue.h"

namespace Quor {
class UICOMP_group;
}

namespace Quor::AnnotUI {

// The dialog "Edit Table Leader": changes the leaders of an annotation, and where it stands, and nothing else.
class UICompEditLeader : public UICompGlue {
    OM_CLASS(UICompEditLeader, UICompGlue)
public:
    void init(OM::MethodicObject* annotation) override;
    void set_default_configuration() override;
    void set_data_from_customer_default(PART_units units) override;
    void set_in_use(bool inUse) override;

private:
    OM_CHILD(UICOMP_group, m_originGroup);
    OM_CHILD(UICompOrigin, m_origin);
    OM_CHILD(UICOMP_group, m_leaderGroup);
    OM_CHILD(UICompLeader, m_leader);
};

}
