/*
 * Builds, shows and removes the drag handles of foreshortening symbols, and tells which symbol or
 * line a given handle belongs to. Handles are thrown away and made anew rather than adjusted, so
 * pointers and indexes to them last only until the next rebuild. On dimensions they are hung on
 * the style block's hotspots and shown with these; on leaders they follow the focus of the current
 * leader row. The flags for rubber banding and locking hold back creation, so they must be cleared
 * before a rebuild can have an effect.
 */
#include <algorithm>

#include "annotation/core/AnnotUI_UICompGlue.h"
#include "annotation/foreshortening/AnnotUI_UICompForeshorteningSymbol.h"
#include "annotation/leader/AnnotUI_UICompLeader.h"
#include "host/annotation/core/annotation_object.h"
#include "host/annotation/dimension/dimension_types.h"
#include "host/blocks/style/style_block.h"
#include "host/dialog/framework.h"
#include "host/dialog/scene_dialog.h"

// Which drag handles there are, and when they are shown.

namespace Quor::AnnotUI {

namespace {

using Annot::SymbolLine;
using UI::FW::Hotspot;

// Most dimensions number their extension lines as the style block numbers its hotspots.
int ExtensionLineOfSide(const ANNOT_annotation& dimension, int side)
{
    int type = 0, subtype = 0;
    RM_ask_entity_type_and_subtype(dimension.GetTag(), type, subtype);
    switch (subtype) {
    case Annot::perpendicularSubtype: return side == 1 ? 2 : 1;
    case Annot::horizontalOrdinateSubtype:
    case Annot::verticalOrdinateSubtype: return 2;
    default: return side;
    }
}

}

void UICompForeshorteningSymbol::CreateHandles()
{
    const UICOMP* dialog = UIFW_ask_uifw()->AskCurrentDialog();
    // Another command's dialog may be the current one, and then this block leaves the handles as
    // they are. This test comes before the deletion, so a locked or rubber-banding block keeps
    // what it has.
    if (m_inRubberBand || m_lockHandlesCreation || !dialog || dialog->ask_command() != ask_command())
        return;
    // Old handles go even if the checks below find nothing to build, so none outlives its
    // annotation or the last symbol.
    DeleteHandles();
    const ANNOT_annotation* annotation = GetAnnotation();
    if (!annotation || GetBuilder()->GetSymbols()->GetCount() == 0 || annotation->IsRetained())
        return;
    if (RM_ask_entity_type(annotation->GetTag()) == RM_dimension)
        CreateHandlesForDimension();
    else
        CreateHandlesForLeaders();
}

void UICompForeshorteningSymbol::CreateHandlesForDimension()
{
    // The handles must exist first, since attaching goes through the list of them.
    CreateHandlesOnLines();
    AttachHandleToHotspot();
}

void UICompForeshorteningSymbol::CreateHandlesForLeaders()
{
    UICompLeaderData* row = GetLeaderData();
    // The old handles are already deleted here, so during a drag of the leader's own handle there
    // are none.
    if (row && row->IsDraggingHandle())
        return;
    CreateHandlesOnLines();
    // The focus callback won't come again for a row that already has the focus, so its new handles
    // are shown here.
    if (row && UIFW_ask_uifw()->FindInFocus(row))
        SetHandleVisibilityProtected(true);
}

void UICompForeshorteningSymbol::CreateHandlesOnLines()
{
    const ANNOT_annotation& annotation = *GetAnnotation();
    // A line without symbols is skipped before a path is made for it.
    for (const SymbolLine& line : annotation.GetSymbolLines())
        if (const auto symbols = GetBuilder()->GetSymbolsOn(line); !symbols.empty())
            m_handleDataManager->CreateHandles(*this, symbols, Annot::CreatePath(annotation, line), line.arrowPoints);
}

// An undo brings back the places of deleted handles, empty, and other blocks hear of it first.
std::vector<UICompForeshorteningSymbolHandle*> UICompForeshorteningSymbol::GetHandles() const
{
    std::vector<UICompForeshorteningSymbolHandle*> handles = m_handleComps.GetRange();
    std::erase(handles, nullptr);
    return handles;
}

void UICompForeshorteningSymbol::DeleteHandles()
{
    if (m_handleComps.IsEmpty())
        return;
    // Must come before the list is emptied, or the hotspots would go on naming handles that the
    // block has dropped.
    RemoveHandleFromHotspot();
    m_handleComps.SetCount(0);
    m_handleDataManager->DeleteRecords();
}

// Symbols have come and gone, and handles don't come back.
void UICompForeshorteningSymbol::on_undo()
{
    DeleteHandles();
    // CreateHandles does nothing while this is set.
    m_inRubberBand = false;
    CreateHandles();
}

void UICompForeshorteningSymbol::SetHandleVisibility(bool visible)
{
    // In a rubber band the handles stay, though the lock below is still set.
    if (!visible && !m_inRubberBand)
        DeleteHandles();
    // Set before the call below, which returns at once when hiding and rebuilds when showing.
    m_lockHandlesCreation = !visible;
    CreateHandles();
}

// Tells the caller whether a block was found to pass the change to, not whether handles are
// visible now.
bool UICompForeshorteningSymbol::HandleVisibilityChangeFn(UICompStyle* style, bool visible)
{
    auto* block = UICompGlue::FindComponent<UICompForeshorteningSymbol>(style->ask_parent());
    if (block)
        block->SetHandleVisibility(visible);
    return block;
}

// On leaders

UICompLeaderData* UICompForeshorteningSymbol::GetLeaderData() const
{
    const auto* leaders = UICompGlue::FindComponent<UICompLeader>(ask_parent());
    return leaders ? leaders->GetCurrentUICompLeaderData() : nullptr;
}

UICompLeaderData* UICompForeshorteningSymbol::GetLeaderData(int& index) const
{
    UICompLeaderData* row = GetLeaderData();
    // The leader list's index less one: its 1 becomes 0 here. Without a current row the result is
    // -1, so callers can test for 0 or more.
    index = row ? UICompGlue::FindComponent<UICompLeader>(ask_parent())->GetLeaderIndexForInstance(row) - 1 : -1;
    return row;
}

void UICompForeshorteningSymbol::LeaderFocusChangeCallback(UICompLeaderData* row, int, bool gained)
{
    UICompForeshorteningSymbol* block = nullptr;
    // The row knows nothing of the block, so the search is repeated at each owner, from the
    // nearest upwards, until one leads to it.
    for (const UICOMP* owner = row->ask_parent(); owner && !block; owner = owner->ask_parent())
        block = UICompGlue::FindComponent<UICompForeshorteningSymbol>(owner);
    if (!block)
        return;
    // The annotation may have followed the cursor since the handles were made.
    if (gained)
        block->CreateHandles();
    // Runs after the rebuild, so that it reaches the new handles and not those just deleted.
    block->ShowHandlesOfLeader(row, gained);
}

void UICompForeshorteningSymbol::ShowHandlesOfLeader(const UICompLeaderData* row, bool visible)
{
    if (!row || m_handleComps.IsEmpty())
        return;
    // Handles are matched by the leader's id and not by the row's position in the list.
    const HandledLine leader { SymbolLine::Leader, row->GetLeaderDefinition().id };
    for (UICompForeshorteningSymbolHandle* handle : GetHandles())
        if (leader.Carries(handle->GetSymbol()))
            handle->set_handle_visibility(false, visible);
}

// On dimensions

std::vector<UICompForeshorteningSymbol::LineHotspot> UICompForeshorteningSymbol::FindHotspots() const
{
    const auto* style = UICompGlue::FindComponent<UICompStyle>(ask_parent());
    const ANNOT_annotation* annotation = GetAnnotation();
    if (!style || !annotation)
        return {};
    std::vector<LineHotspot> hotspots;
    for (int side : { 1, 2 }) {
        if (auto* hotspot = OM::Cast<Hotspot>(style->GetOnScreenControl(UICompStyle::ExtensionLine, side)))
            hotspots.push_back({ hotspot, { SymbolLine::ExtensionLine, ExtensionLineOfSide(*annotation, side) } });
        if (auto* hotspot = OM::Cast<Hotspot>(style->GetOnScreenControl(UICompStyle::ArrowLine, side)))
            hotspots.push_back({ hotspot, { SymbolLine::ArrowLine, side } });
    }
    return hotspots;
}

void UICompForeshorteningSymbol::AttachHandleToHotspot()
{
    for (const auto& [hotspot, line] : FindHotspots()) {
        // Starts from what is attached already, so handles of other kinds keep their place on the
        // hotspot.
        std::vector<UICOMP*> attached = hotspot->GetHandleComps();
        for (UICompForeshorteningSymbolHandle* handle : GetHandles()) {
            if (!line.Carries(handle->GetSymbol()))
                continue;
            attached.push_back(handle);
            // A hotspot that is already active shows its new handles at once.
            if (hotspot->IsHotspotActive())
                handle->set_handle_visibility(false, true);
        }
        hotspot->SetHandleComps(attached);
    }
}

void UICompForeshorteningSymbol::RemoveHandleFromHotspot()
{
    for (const auto& [hotspot, line] : FindHotspots()) {
        std::vector<UICOMP*> attached = hotspot->GetHandleComps();
        // Goes by type and not by line, so it takes off every symbol handle on the hotspot,
        // whichever line its symbol is on, and leaves the others.
        std::erase_if(attached, [](UICOMP* handle) { return OM::Cast<UICompForeshorteningSymbolHandle>(handle); });
        hotspot->SetHandleComps(attached);
    }
}

bool UICompForeshorteningSymbol::CanChangeVisibilityStatus(
    const UICompForeshorteningSymbolHandle& handle, bool visible) const
{
    // Showing is always allowed. Hiding is refused while an active arrow line hotspot carries the
    // symbol; an active extension line hotspot doesn't prevent it.
    return visible || std::ranges::none_of(FindHotspots(), [&](const LineHotspot& spot) {
        return spot.line.kind == SymbolLine::ArrowLine && spot.line.Carries(handle.GetSymbol())
            && spot.hotspot->IsHotspotActive();
    });
}

// Which handle is meant

int UICompForeshorteningSymbol::IsSymbolHandle(Tag handle) const
{
    const auto handles = GetHandles();
    const auto found = std::ranges::find_if(
        handles, [=](const auto* component) { return component->GetHandle()->ask_id() == handle; });
    // The index counts in the list from GetHandles, which leaves out empty places, so it must not
    // be used on m_handleComps.
    return found == handles.end() ? -1 : static_cast<int>(found - handles.begin());
}

bool UICompForeshorteningSymbol::IsAutomaticForeshorteningSymbolHandle(Tag handle) const
{
    const int index = IsSymbolHandle(handle);
    const Annot::ForeshorteningSymbol* symbol = index >= 0 ? GetHandles()[index]->GetSymbol() : nullptr;
    return symbol && symbol->GetAutomatic();
}

int UICompForeshorteningSymbol::IsHandleIsOnExtentionLine(Tag handle) const
{
    return FindLineOfHotspotHandle(SymbolLine::ExtensionLine, handle);
}

int UICompForeshorteningSymbol::IsHandleIsOnArrowLine(Tag handle) const
{
    return FindLineOfHotspotHandle(SymbolLine::ArrowLine, handle);
}

int UICompForeshorteningSymbol::FindLineOfHotspotHandle(SymbolLine::Kind kind, Tag handle) const
{
    // Gives the number of the annotation's line and not the hotspot's side. These can differ for
    // extension lines.
    for (const auto& [hotspot, line] : FindHotspots())
        if (line.kind == kind && hotspot->IsHotSpotHandle(handle))
            return line.number;
    return -1;
}

int UICompForeshorteningSymbol::IsLeaderJogHandle(Tag handle) const
{
    int index = -1;
    const UICompLeaderData* row = GetLeaderData(index);
    return row && row->IsJogHandle(handle) ? index : -1;
}

int UICompForeshorteningSymbol::IsLeaderTerminatorHandle(Tag handle) const
{
    int index = -1;
    const UICompLeaderData* row = GetLeaderData(index);
    return row && row->IsTerminatorHandle(handle) ? index : -1;
}

std::optional<UICompForeshorteningSymbol::HandledLine> UICompForeshorteningSymbol::FindLineOfHandle(Tag handle) const
{
    // Line numbers count from 1 and -1 means none, whereas the leader queries below count from 0.
    // Hence the two different tests.
    if (const int number = IsHandleIsOnExtentionLine(handle); number > 0)
        return HandledLine { SymbolLine::ExtensionLine, number };
    if (const int number = IsHandleIsOnArrowLine(handle); number > 0)
        return HandledLine { SymbolLine::ArrowLine, number };
    // The terminator is asked only if the handle isn't a jog. Both give the same leader, and
    // isAtBend keeps them apart for the choice of a place later.
    if (const bool isAtBend = IsLeaderJogHandle(handle) >= 0; isAtBend || IsLeaderTerminatorHandle(handle) >= 0)
        return HandledLine { SymbolLine::Leader, GetLeaderData()->GetLeaderDefinition().id, isAtBend };
    return std::nullopt;
}

}
