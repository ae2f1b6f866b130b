#pragma once

#include <vector>

#include "annotation/foreshortening/AnnotUI_ForeshorteningSymbolPathHandleManager.h"
#include "annotation/foreshortening/AnnotUI_UICompForeshorteningSymbolHandle.h"
#include "host/dialog/component.h"

namespace Quor::AnnotUI {

class UICompStyle;

// Lets the user add, drag and remove the break symbols on the lines of an annotation. It shows no controls: the user
// works with a handle on each symbol and with the context menu of the lines.
class UICompForeshorteningSymbol : public UICOMP {
    OM_CLASS(UICompForeshorteningSymbol, UICOMP)
public:
    // The preview or edited annotation, none before there is one.
    ANNOT_annotation* GetAnnotation() const;

    // Makes the handles anew, after the annotation or its lines changed.
    void CreateHandles();

    // Handles are not made while they are hidden.
    void SetHandleVisibility(bool visible);

    // The same, for the style block to call when its on-screen controls come and go. False without a block.
    static bool HandleVisibilityChangeFn(UICompStyle*, bool) { return false; }

    std::vector<UICompForeshorteningSymbolHandle*> GetHandles() const { return m_handleComps.GetRange(); }

    // From the path handle manager.
    void AddHandle(UICompForeshorteningSymbolHandle* handle) { m_handleComps.Append(handle); }

    // Position among the handles, -1 for a handle of something else.
    int IsSymbolHandle(Tag handle) const;

    void init(OM::MethodicObject* builder) override;
    OM::UpdateResult update() override;
    bool can_focus() override { return false; }
    const char* AskBlockName() override { return "AnnotationForeshorteningSymbol"; }

private:
    Annot::ForeshorteningSymbolBuilder* GetBuilder() const;

    // The symbols follow their handles. Whether one is still being dragged.
    bool ProcessSymbolDrag();

    void AddSymbol(const Math::Point3& point);
    void RemoveSymbols(const std::vector<Annot::ForeshorteningSymbol*>& symbols);
    void ShowChange();

    void DeleteHandles();

    OM_CHILDREN(UICompForeshorteningSymbolHandle, m_handleComps);
    OM_CHILD(ForeshorteningSymbolPathHandleManager, m_handleDataManager);
    OM_MEMBER(bool, m_inRubberBand) = false;         // A symbol is being dragged: its handles stay
    OM_MEMBER(bool, m_lockHandlesCreation) = false;  // The handles are hidden
};

}
