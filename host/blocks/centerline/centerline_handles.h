#pragma once

#include "host/annotation/centerline/centerline_geometry.h"
#include "host/dialog/component.h"
#include "host/dialog/handles.h"

namespace Quor::AnnotUI {

// Marks one defining object of a centerline. A click makes it the current one of its dialog.
class AssociativityHandle : public UICOMP {
    OM_CLASS(AssociativityHandle, UICOMP)
public:
    AssociativityHandle() { m_dragHandle = UIFW_point_handleFactory::Create({}); }

    void Show(const ANN_ASSOC_object_s& record);

    // Its object no longer exists.
    bool IsRetained() const { return m_isRetained; }

    // Its id identifies the handle when the focus moves.
    UIFW_handle* GetDragHandle() const { return m_dragHandle; }

    // The active one stands out on the screen.
    void Activate(bool on) { m_isActivated = on; }
    bool IsActivated() const { return m_isActivated; }

    void focus(bool gained) override { Activate(gained); }
    bool can_focus() override { return false; }
    void OnMouseActivate() override { ask_parent()->focus_notify(this, true); }

private:
    OM_CHILD(UIFW_handle, m_dragHandle);
    OM_MEMBER(bool, m_isRetained) = false;
    OM_MEMBER(bool, m_isActivated) = false;
};

// The end of a line of a centerline; its observer hears how far beyond the object the user drags it.
class ExtensionHandle : public UIFW_handle {
    OM_CLASS(ExtensionHandle, UIFW_handle)
public:
    // The object ends at the start.
    void Place(const Math::Point3& start, const Math::Vector3& direction, double extension);

    void evaluate() override {}
    Math::Point3 AskPlaceOf(double extension) const override { return m_start + m_direction * extension; }

protected:
    std::vector<double> ToNumbers(const Math::Point3& place) const override;
    void TakeNumbers(const std::vector<double>&) override {}

private:
    OM_MEMBER(Math::Point3, m_start) = Math::Point3 {};
    OM_MEMBER(Math::Vector3, m_direction) = Math::Vector3 { 1, 0, 0 };
};

}
