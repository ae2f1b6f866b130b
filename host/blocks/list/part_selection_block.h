#pragma once

#include "host/controls/selection.h"

namespace Quor::PorticoUI {

// The choice of a part, or of a component that shows one.
class SelectPart : public UICOMP_selection {
    OM_CLASS(SelectPart, UICOMP_selection)
public:
    void set_default_configuration() override;
    void filter(UIFW_git_client* client, Tag object, bool* accept) override;

    // 0 for none.
    Tag GetPart() const { return AskOnly(); }
};

}
