#pragma once

#include "annotation/foreshortening/AnnotUI_UICompForeshorteningSymbolHandleObserver.h"
#include "host/annotation/leader/foreshortening_symbols.h"
#include "host/dialog/component.h"
#include "host/dialog/handles.h"

namespace Quor::AnnotUI {

// The drag handle of one break symbol. Its changes reach the block as its own.
class UICompForeshorteningSymbolHandle : public UICOMP {
    OM_CLASS(UICompForeshorteningSymbolHandle, UICOMP)
public:
    // Takes handle and observer over.
    void InitCreate(UIFW_on_path_handle* handle, UICompForeshorteningSymbolHandleObserver* observer,
        Annot::ForeshorteningSymbol* symbol);

    UIFW_on_path_handle* GetHandle() const { return m_handle; }
    UICompForeshorteningSymbolHandleObserver* GetObserver() const { return m_pathHandleObserver; }

    // None after it was removed.
    Annot::ForeshorteningSymbol* GetSymbol() const { return m_elements; }

    // Where the user dragged the handle.
    Math::Point3 GetLocation() const;

    bool can_focus() override { return false; }
    bool can_keyboard_focus() override { return true; }
    void set_handle_visibility(bool flag, bool show) override;

private:
    OM_CHILD(UIFW_on_path_handle, m_handle);
    OM_CHILD(UICompForeshorteningSymbolHandleObserver, m_pathHandleObserver);
    OM_REFERENCE(Annot::ForeshorteningSymbol, m_elements);
};

}
