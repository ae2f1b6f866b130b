#include <algorithm>

#include "annotation/core/AnnotUI_UICompGlue.h"
#include "annotation/foreshortening/AnnotUI_UICompForeshorteningSymbol.h"
#include "annotation/leader/AnnotUI_UICompLeader.h"
#include "host/annotation/core/annotation_object.h"
#include "host/blocks/style/style_block.h"
#include "host/dialog/framework.h"
#include "host/dialog/scene_dialog.h"

// Which drag handles there are, and when they are shown.

namespace Quor::AnnotUI {

namespace {

using Annot::SymbolLine;
using UI::FW::Hotspot;

constexpr int s_sides[] { 1, 2 };

Hotspot* FindHotspot(const UICOMP* dialog, SymbolLine::Kind kind, int side)
{
    const auto* style = UICompGlue::FindComponent<UICompStyle>(dialog);
    const auto type = kind == SymbolLine::ArrowLine ? UICompStyle::ArrowLine : UICompStyle::ExtensionLine;
    return style ? OM::Cast<Hotspot>(style->GetOnScreenControl(type, side)) : nullptr;
}

// The row of the leader block that the user works on.
UICompLeaderData* FindCurrentRow(const UICOMP* dialog)
{
    const auto* leaders = UICompGlue::FindComponent<UICompLeader>(dialog);
    return leaders ? leaders->GetCurrentUICompLeaderData() : nullptr;
}

}

void UICompForeshorteningSymbol::CreateHandles()
{
    if (m_inRubberBand || m_lockHandlesCreation || ask_command() != UIFW_ask_uifw()->AskCurrentCommand())
        return;
    DeleteHandles();
    const ANNOT_annotation* annotation = GetAnnotation();
    if (!annotation || annotation->IsRetained() || GetBuilder()->GetSymbols()->GetCount() == 0)
        return;
    for (const SymbolLine& line : annotation->GetSymbolLines())
        if (const auto symbols = GetBuilder()->GetSymbolsOn(line); !symbols.empty())
            m_handleDataManager->CreateHandles(*this, symbols, Annot::CreatePath(line), line.arrowPoints);

    AttachHandlesToHotspots();
    if (UICompLeaderData* row = FindCurrentRow(ask_parent()); row && UIFW_ask_uifw()->FindInFocus(row))
        ShowHandlesOfLeader(*row, true);
}

void UICompForeshorteningSymbol::DeleteHandles()
{
    if (m_handleComps.IsEmpty())
        return;
    m_handleComps.SetCount(0);
    m_handleDataManager = OM::NewObject<ForeshorteningSymbolPathHandleManager>();
}

// Symbols have come and gone, and handles don't come back.
void UICompForeshorteningSymbol::on_undo()
{
    DeleteHandles();
    m_inRubberBand = false;
    CreateHandles();
}

void UICompForeshorteningSymbol::SetHandleVisibility(bool visible)
{
    if (!visible && !m_inRubberBand)
        DeleteHandles();
    m_lockHandlesCreation = !visible;
    CreateHandles();
}

bool UICompForeshorteningSymbol::HandleVisibilityChangeFn(UICompStyle* style, bool visible)
{
    auto* block = UICompGlue::FindComponent<UICompForeshorteningSymbol>(style->ask_parent());
    if (block)
        block->SetHandleVisibility(visible);
    return block;
}

void UICompForeshorteningSymbol::LeaderFocusChangeCallback(UICompLeaderData* row, int, bool gained)
{
    for (const UICOMP* owner = row->ask_parent(); owner; owner = owner->ask_parent())
        if (auto* block = UICompGlue::FindComponent<UICompForeshorteningSymbol>(owner))
            return block->ShowHandlesOfLeader(*row, gained);
}

void UICompForeshorteningSymbol::ShowHandlesOfLeader(const UICompLeaderData& row, bool visible)
{
    for (UICompForeshorteningSymbolHandle* handle : GetHandles())
        if (const auto* symbol = handle->GetSymbol(); symbol && symbol->GetLineKind() == SymbolLine::Leader
            && symbol->GetLineNumber() == row.GetLeaderDefinition().id)
            handle->set_handle_visibility(false, visible);
}

void UICompForeshorteningSymbol::AttachHandlesToHotspots()
{
    for (SymbolLine::Kind kind : { SymbolLine::ExtensionLine, SymbolLine::ArrowLine })
        for (int side : s_sides) {
            Hotspot* hotspot = FindHotspot(ask_parent(), kind, side);
            if (!hotspot)
                continue;
            std::vector<UICOMP*> shown = hotspot->GetHandleComps();
            std::erase(shown, nullptr);
            for (UICompForeshorteningSymbolHandle* handle : GetHandles()) {
                const auto* symbol = handle->GetSymbol();
                if (!HandledLine { kind, side }.Covers(symbol->GetLineKind(), symbol->GetLineNumber()))
                    continue;
                shown.push_back(handle);
                if (hotspot->IsHotspotActive())
                    handle->set_handle_visibility(false, true);
            }
            hotspot->SetHandleComps(shown);
        }
}

bool UICompForeshorteningSymbol::CanChangeVisibilityStatus(
    const UICompForeshorteningSymbolHandle& handle, bool visible) const
{
    const auto* symbol = handle.GetSymbol();
    if (visible || !symbol || symbol->GetLineKind() != SymbolLine::ArrowLine)
        return true;
    return std::ranges::none_of(s_sides, [this](int side) {
        const Hotspot* hotspot = FindHotspot(ask_parent(), SymbolLine::ArrowLine, side);
        return hotspot && hotspot->IsHotspotActive();
    });
}

int UICompForeshorteningSymbol::IsSymbolHandle(Tag handle) const
{
    const auto handles = GetHandles();
    const auto found = std::ranges::find_if(
        handles, [=](const auto* component) { return component->GetHandle()->ask_id() == handle; });
    return found == handles.end() ? -1 : static_cast<int>(found - handles.begin());
}

std::optional<UICompForeshorteningSymbol::HandledLine> UICompForeshorteningSymbol::FindLineOfHandle(Tag handle) const
{
    for (SymbolLine::Kind kind : { SymbolLine::ExtensionLine, SymbolLine::ArrowLine })
        for (int side : s_sides)
            if (const Hotspot* hotspot = FindHotspot(ask_parent(), kind, side);
                hotspot && hotspot->IsHotSpotHandle(handle))
                return HandledLine { kind, side };
    const UICompLeaderData* row = FindCurrentRow(ask_parent());
    if (row && (row->IsTerminatorHandle(handle) || row->IsJogHandle(handle)))
        return HandledLine { SymbolLine::Leader, row->GetLeaderDefinition().id, row->IsTerminatorHandle(handle) };
    return std::nullopt;
}

}
