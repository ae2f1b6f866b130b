#pragma once

#include "host/object_model/objects.h"
#include "host/selection/selection_records.h"

namespace Quor {
struct GIT_presel_csr_hint_t;
struct RUBBERBAND_rubberband_data_s;
class UICOMP_selection;
}

namespace Quor::AnnotUI {

// Lets the user move existing annotations by dragging them while one of the dialog's selections has the focus. The
// dialog mixes it in, keeps the rubberband, and hands its filters, gestures and updates on.
class IMoveOriginOverlay : public OM::IBaseOMInterface {
public:
    // The selection over which annotations are dragged, none without one.
    virtual UICOMP_selection* GetMoveOriginSelectionContext() const = 0;

    // What EnablePressDrag returned, none while press-drag is off.
    virtual RUBBERBAND_rubberband_data_s* GetMoveOriginRubberbandContext() const = 0;

    // Keeps the moved annotation where it is.
    virtual void DoMoveOriginApply() = 0;

    // Whether drawing views can be picked meanwhile.
    virtual bool GetViewSelectionStatusInTypeFilter() const { return true; }

protected:
    // A new rubberband, to which the dialog keeps a reference; none without a selection.
    RUBBERBAND_rubberband_data_s* EnablePressDrag();

    // Sets the present one up again.
    void ReEnablePressDrag() const;

    void DisablePressDrag();

    // Parts of the dialog's filter, drag_filter, gesture and update.
    bool DragObjectFilter(Tag object) const;
    bool DragObjectDragFilter(
        SEL_selected_object_s* selected, KZUI_selection_s* selection, GIT_presel_csr_hint_t* hint) const;
    void DragObjectGesture(Tag object, KZUI_SELECTION_GESTURE gesture);
    void HandleUpdate();

private:
    virtual void NullMoveOriginRubberbandContext() = 0;
};

}
