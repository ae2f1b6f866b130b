#pragma once

#include "host/dialog/component.h"
#include "host/math/points_and_matrices.h"

namespace Quor {
class UIFW_gwif_dialog;
}

namespace Quor::UI::FW {

class Hotspot;

// A small dialog beside the cursor or a hotspot, with copies of controls.
class SceneDialog : public UIFW_base {
    OM_CLASS(SceneDialog, UIFW_base)
public:
    // The controls that it shows; each of them answers it as its scene dialog.
    void SetMembers(const std::vector<UICOMP*>& members);

    // Makes the window.
    void CreateGwif(bool flag);

    // None before that.
    UIFW_gwif_dialog* AskWindow() const;

    // Opens the window.
    void Open();

    // Stored only.
    void SetEditMode(bool on);

    void SetLocation(const Math::Point3& location);

    // Shows it as the active on-screen dialog, or closes it.
    void SetActiveDialog(bool active);

    bool GetVisibility() const;
    bool IsActive() const;

    // Component it belongs to.
    UICOMP* AskOwner() const;

    // None without one.
    Hotspot* AskHotspot() const;
};

// A spot on the preview at which an on-screen dialog opens.
class Hotspot : public UICOMP {
    OM_CLASS(Hotspot, UICOMP)
public:
    void SetActive(bool active, SceneDialog* dialog);
    bool IsHotspotActive() const;

    // Handle components shown with it.
    std::vector<UICOMP*> GetHandleComps() const;
    void SetHandleComps(const std::vector<UICOMP*>& components);

    // Whether a picked handle is one of its own.
    bool IsHotSpotHandle(Tag handle) const;
};

struct HotspotFactory {
    static Hotspot* Create(
        const UString& title, SceneDialog* dialog, const std::vector<UICOMP*>& handles, const Math::Point3& location);
};

}
