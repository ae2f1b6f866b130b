#pragma once

#include "host/dialog/component.h"
#include "host/dialog/handles.h"
#include "host/dialog/input_box.h"

namespace Quor::UI::FW {

class Hotspot;

// A small dialog beside the cursor or a hotspot.
class SceneDialog : public UIFW_base {
    OM_CLASS(SceneDialog, UIFW_base)
public:
    // The controls that it shows; each of them answers it as its scene dialog.
    void SetMembers(const std::vector<UICOMP*>& members);

    // Makes the window, hidden; the flag has no effect.
    void CreateGwif(bool flag = true);

    // None before that.
    UIFW_gwif_dialog* AskWindow() const { return m_window; }

    // Opens the window.
    void Open();

    // Whether the window looks as it does on an annotation that is edited.
    void SetEditMode(bool on) { m_isInEditMode = on; }
    bool IsInEditMode() const { return m_isInEditMode; }

    void SetLocation(const Math::Point3& location);

    // Shows it as the active on-screen dialog, or closes it.
    void SetActiveDialog(bool active);
    bool IsActive() const { return m_isActive; }
    bool GetVisibility() const { return m_window && m_window->ask_visibility(); }

    // The button that a middle click presses while the dialog is active, or none.
    void SetDefaultActionComp(UICOMP* button) { m_defaultAction = button; }
    UICOMP* AskDefaultActionComp() const { return m_defaultAction; }

    // A screen would show its controls in one row.
    void EnableHorizontalStackLayout() {}

    // Component it belongs to.
    UICOMP* AskOwner() const { return OM::Cast<UICOMP>(GetOwner()); }

    // None without one.
    Hotspot* AskHotspot() const;

private:
    friend struct HotspotFactory;

    OM_CHILD(UIFW_gwif_dialog, m_window);
    OM_REFERENCES(UICOMP, m_members);
    OM_REFERENCE(UICOMP, m_hotspot);
    OM_MEMBER(bool, m_isActive) = false;
    OM_REFERENCE(UICOMP, m_defaultAction);
    OM::Field<bool> m_isInEditMode { this };
};

// A spot on the preview at which an on-screen dialog opens, with the handles that are shown beside it.
class Hotspot : public UICOMP {
    OM_CLASS(Hotspot, UICOMP)
public:
    // Shows its handles and the dialog, or hides them.
    void SetActive(bool active, SceneDialog* dialog);
    bool IsHotspotActive() const { return m_isActive; }

    // What the user clicks: that opens its dialog there, or closes it.
    UIFW_handle* AskHandle() const { return m_handle; }
    void OnMouseActivate() override;

    void SetVisibility(bool visible);
    void SetLocation(const Math::Point3& location);

    // Handle components shown with it.
    std::vector<UICOMP*> GetHandleComps() const { return m_handles.GetRange(); }
    void SetHandleComps(const std::vector<UICOMP*>& components);

    // Whether a picked handle is its own, or one of those shown with it.
    bool IsHotSpotHandle(Tag handle) const;

private:
    friend struct HotspotFactory;

    OM_CHILD(UIFW_handle, m_handle);
    OM_REFERENCE(SceneDialog, m_dialog);
    OM_REFERENCES(UICOMP, m_handles);
    OM_MEMBER(bool, m_isActive) = false;
};

struct HotspotFactory {
    static Hotspot* Create(
        const UString& title, SceneDialog* dialog, const std::vector<UICOMP*>& handles, const Math::Point3& location);
};

}
