#pragma once

#include "host/controls/selection.h"

namespace Quor {

// A selection of older PMI dialogs. While it exists, picks come from the PMI context.
class UICOMP_PMI_selection : public UICOMP_selection {
    OM_CLASS(UICOMP_PMI_selection, UICOMP_selection)
public:
    void init(OM::MethodicObject* object) override;
    void cascade_destroy() override;

    UIFW_STEP_t step_status(UICOMP*) override { return UIFW_STEP_optional; }
    bool okay() override { return true; }

private:
    OM_MEMBER(void*, client_data) = nullptr;
};

}
