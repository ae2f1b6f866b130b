#pragma once

#include "host/navigator/gadgets.h"
#include "host/system/host_callbacks.h"

namespace Quor::PMIUI {

// A PMI navigator, whose tree is emptied when a part closes. Each supplies its dialog and its detailed view.
class MBDGadget : public UITools::Gadget {
    OM_CLASS(MBDGadget, UITools::Gadget)
public:
    void Initialize() override;
    UITools::MFW::IDisplayNodeDetails* GetDefaultDetailedView() override { return GetDetailedView(); }
    void cascade_destroy() override;

    // Both raise unless they are overridden.
    virtual UICOMP* GetGadgetDialog();
    virtual UI::Comp::DetailedViewPresentation* GetDetailedView();

    void OnClosePart(Tag part);

private:
    void ImplementInitialize();
    void implement_destroy() { m_closePartCallback.reset(); }

    CallbackRegistration m_closePartCallback;
};

}
