#pragma once

#include <optional>
#include <vector>

#include "annotation/foreshortening/AnnotUI_ForeshorteningSymbolPathHandleManager.h"
#include "annotation/foreshortening/AnnotUI_UICompForeshorteningSymbolHandle.h"
#include "host/dialog/component.h"

namespace Quor::JA {
struct ForeshorteningSymbolBuilder;
}

namespace Quor::UI::FW {
class Hotspot;
}

namespace Quor::AnnotUI {

class UICompLeaderData;
class UICompStyle;

// Lets the user add, drag and remove the break symbols on the lines of an annotation. It shows no controls: the user
// works with a handle on each symbol and with the context menu of the lines.
class UICompForeshorteningSymbol : public UICOMP {
    OM_CLASS(UICompForeshorteningSymbol, UICOMP)
public:
    // The preview or edited annotation, none before there is one.
    ANNOT_annotation* GetAnnotation() const;

    // Makes the handles anew, after the annotation or its lines changed.
    virtual void CreateHandles();
    void DeleteHandles();

    // Handles are not made while they are hidden.
    virtual void SetHandleVisibility(bool visible);

    // Tells the builder where the annotation shows the symbols now.
    virtual void UpdateBuilder(bool journal);

    // Around the making of another preview. The symbols are the builder's and outlast it; their handles don't.
    virtual void PreProcessRecreatePreviewObject() { DeleteHandles(); }
    virtual void PostProcessRecreatePreviewObject() { CreateHandles(); }

    // On the closest line.
    virtual void AddForeshortningSymbolAtLocation(const Math::Point3& point);

    void RemoveEmbeddedElement(const Annot::ForeshorteningSymbol* symbol)
    {
        RemoveSymbols({ OM_ask_object_tag(symbol) });
    }
    virtual void RemoveAllEmbeddedElements();

    // The same as SetHandleVisibility, for the style block to call when its on-screen controls come and go. False
    // without a block.
    static bool HandleVisibilityChangeFn(UICompStyle* style, bool visible);

    std::vector<UICompForeshorteningSymbolHandle*> GetHandles() const;

    // From the path handle manager.
    void AddHandle(UICompForeshorteningSymbolHandle* handle) { m_handleComps.Append(handle); }

    // Position among the handles, -1 for a handle of something else.
    int IsSymbolHandle(Tag handle) const;

    // The line of the dimension, 1 or 2, whose hotspot has the handle; -1 for none.
    int IsHandleIsOnExtentionLine(Tag handle) const;
    int IsHandleIsOnArrowLine(Tag handle) const;

    // The row of the leader block that the user works on, and its position from 0; none and -1 without one.
    UICompLeaderData* GetLeaderData(int& index) const;

    // The position of that row when it has the handle, else -1.
    int IsLeaderJogHandle(Tag handle) const;
    int IsLeaderTerminatorHandle(Tag handle) const;

    // A symbol on a dimension line stays visible while the user works on that line.
    bool CanChangeVisibilityStatus(const UICompForeshorteningSymbolHandle& handle, bool visible) const;

    void init(OM::MethodicObject* builder) override;
    void PostDuplicate() override { CreateHandles(); }  // Only now the style block has its hotspots
    OM::UpdateResult update() override;
    void on_undo() override;
    bool can_focus() override { return false; }
    const char* AskBlockName() override { return "AnnotationForeshorteningSymbol"; }
    int ask_num_popup_items(GIT_popup_event_s* event) override;
    int ask_popup_items(GIT_popup_event_s* event, DYN_POP_item_s** items) override;

protected:
    // A symbol on a line of a dimension shows its handle while the hotspot of that line is active.
    virtual void AttachHandleToHotspot();
    virtual void RemoveHandleFromHotspot();

    // Of the symbols on the leader that the user works on.
    virtual void SetHandleVisibilityProtected(bool visible) { ShowHandlesOfLeader(GetLeaderData(), visible); }

private:
    // What a drag handle or hotspot stands for: a leader, an extension line, or the whole dimension line.
    struct HandledLine {
        bool Covers(Annot::SymbolLine::Kind lineKind, int lineNumber) const
        {
            return kind == lineKind && (kind == Annot::SymbolLine::ArrowLine || number == lineNumber);
        }

        bool Carries(const Annot::ForeshorteningSymbol* symbol) const
        {
            return symbol && Covers(symbol->GetLineKind(), symbol->GetLineNumber());
        }

        Annot::SymbolLine::Kind kind;
        int number;
        bool isAtBend = false;  // So that a click on it says on which stretch of the line a symbol is wanted
    };

    struct LineHotspot {
        UI::FW::Hotspot* hotspot;
        HandledLine line;
    };

    Annot::ForeshorteningSymbolBuilder* GetBuilder() const;

    // The symbols follow their handles. Whether one is still being dragged.
    bool ProcessSymbolDrag();

    void CreateHandlesForDimension();
    void CreateHandlesForLeaders();
    void CreateHandlesOnLines();
    bool IsAutomaticForeshorteningSymbolHandle(Tag handle) const;
    int FindLineOfHotspotHandle(Annot::SymbolLine::Kind kind, Tag handle) const;

    // On a leader the symbols have handles while the user works on its row.
    static void LeaderFocusChangeCallback(UICompLeaderData* row, int leaderIndex, bool gained);
    void ShowHandlesOfLeader(const UICompLeaderData* row, bool visible);
    std::vector<LineHotspot> FindHotspots() const;

    UICompLeaderData* GetLeaderData() const;

    void AddSymbolOnLine(const HandledLine& line, const Math::Point3& point);
    void RemoveSymbols(const std::vector<Tag>& symbols);
    void ShowChange();

    std::vector<DYN_POP_item_s> ListMenuItems(const GIT_popup_event_s& event);
    std::vector<DYN_POP_item_s> ListItemsOfSymbol(Tag handle);
    std::vector<DYN_POP_item_s> ListItemsOfLine(const HandledLine& handled, const Math::Point3& clicked);
    std::optional<HandledLine> FindLineOfHandle(Tag handle) const;
    std::optional<Math::Point3> FindPlaceForSymbol(const HandledLine& handled, const Math::Point3& clicked) const;
    bool CanRemoveAll() const;

    OM_CHILDREN(UICompForeshorteningSymbolHandle, m_handleComps);
    OM_CHILD(ForeshorteningSymbolPathHandleManager, m_handleDataManager);
    OM_MEMBER(bool, m_inRubberBand) = false;         // A symbol is being dragged: its handles stay
    OM_MEMBER(bool, m_lockHandlesCreation) = false;  // The handles are hidden
};

}
