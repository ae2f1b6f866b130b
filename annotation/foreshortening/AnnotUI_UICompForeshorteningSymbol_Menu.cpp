/*
 * Offers to add or remove symbols from the context menu and carries out the choice. The handle
 * under the cursor decides the list: a symbol's handle offers its own removal, a line's handle
 * offers adding and removing all. The actions run later than the list is built, so they hold tags
 * and copies. Each change goes through the journalled builder and ends in ShowChange, which
 * reports it and rebuilds the handles.
 */
#include "annotation/foreshortening/AnnotUI_UICompForeshorteningSymbol.h"
#include "common/menu_items.h"
#include "host/annotation/core/annotation_object.h"
#include "host/display/view_dependency.h"
#include "host/drawing/drawing_maps.h"
#include "host/interfaces/origin_and_leaders.h"
#include "host/system/localisation.h"

// The context menu of the lines and their symbols.

namespace Quor::AnnotUI {

namespace {

constexpr System::L10N::SourceTexts Localize { "AnnotUI_UICompForeshorteningSymbol",
    "Drafting: Annotation->settings->Line/Arrow->Foreshortening Symbol" };

}

int UICompForeshorteningSymbol::ask_num_popup_items(GIT_popup_event_s* event)
{
    // The framework asks for count and items separately and the list is built for each, so
    // building it must change nothing.
    return static_cast<int>(ListMenuItems(*event).size());
}

int UICompForeshorteningSymbol::ask_popup_items(GIT_popup_event_s* event, DYN_POP_item_s** items)
{
    return WriteMenuItems(ListMenuItems(*event), items);
}

std::vector<DYN_POP_item_s> UICompForeshorteningSymbol::ListMenuItems(const GIT_popup_event_s& event)
{
    const ANNOT_annotation* annotation = GetAnnotation();
    if (!annotation || !annotation->CanHaveForeshortening())
        return {};
    // Symbol handles come first, since they can also be attached to a line's hotspot.
    if (IsSymbolHandle(event.handle) >= 0)
        return ListItemsOfSymbol(event.handle);
    const std::optional<HandledLine> handled = FindLineOfHandle(event.handle);
    if (!handled)
        return {};
    const Tag ownView = ES_VDG_ask_first_view(annotation->GetTag());
    // The click is mapped from the view it was made in to the annotation's own view. Without a
    // view the point is taken as it is.
    return ListItemsOfLine(*handled, event.view ? MAP_between_views(event.view, ownView, event.point) : event.point);
}

std::vector<DYN_POP_item_s> UICompForeshorteningSymbol::ListItemsOfSymbol(Tag handle)
{
    const Annot::ForeshorteningSymbol* symbol = GetHandles()[IsSymbolHandle(handle)]->GetSymbol();
    // An automatic symbol gets an empty menu.
    if (!symbol || IsAutomaticForeshorteningSymbolHandle(handle))
        return {};
    // Keeps the tag and looks the symbol up only when the item is chosen.
    const auto remove = [this, tag = symbol->GetTag()] {
        RemoveEmbeddedElement(OM::TagToTypedPointer<Annot::ForeshorteningSymbol>(tag));
    };
    return { { .label = nat110("Remove"), .icon = "delete", .action = remove } };
}

std::vector<DYN_POP_item_s> UICompForeshorteningSymbol::ListItemsOfLine(
    const HandledLine& handled, const Math::Point3& clicked)
{
    std::vector<DYN_POP_item_s> items;
    // No place, no item: the action below relies on having one.
    if (const auto place = FindPlaceForSymbol(handled, clicked))
        items.push_back({ .label = Localize("Add foreshortening symbol", "Add Foreshortening Symbol").utf8_str(),
            .icon = "regular_foreshortening_symbol",
            .action = [=, this] { AddSymbolOnLine(handled, *place); } });
    // Copies line and place, as both references end with the call that builds the menu.
    if (CanRemoveAll())
        items.push_back(
            { .label = Localize("Remove All Foreshortening Symbols", "Remove All Foreshortening Symbols").utf8_str(),
                .icon = "delete",
                .action = [this] { RemoveAllEmbeddedElements(); } });
    return items;
}

// None on a line that takes no symbols.
std::optional<Math::Point3> UICompForeshorteningSymbol::FindPlaceForSymbol(
    const HandledLine& handled, const Math::Point3& clicked) const
{
    for (const Annot::SymbolLine& line : GetAnnotation()->GetSymbolLines())
        if (line.takesNewSymbols && handled.Covers(line.kind, line.number))
            return line.FindDefaultPlace(GetBuilder()->GetSymbolsOn(line), handled.isAtBend ? &clicked : nullptr);
    return std::nullopt;
}

// The only symbol of a dimension line is removed by itself.
bool UICompForeshorteningSymbol::CanRemoveAll() const
{
    const std::vector<UICompForeshorteningSymbolHandle*> handles = GetHandles();
    // No handles give false, two or more give true. Only a single one needs the look at its line.
    if (handles.size() != 1)
        return !handles.empty();
    const Annot::ForeshorteningSymbol* only = handles.front()->GetSymbol();
    return only && only->GetLineKind() != Annot::SymbolLine::ArrowLine;
}

void UICompForeshorteningSymbol::AddForeshortningSymbolAtLocation(const Math::Point3& point)
{
    Journalled<JA::ForeshorteningSymbolBuilder>().AddSymbol(GetBuilder(), point);
    ShowChange();
}

// Leaders share their stub, so there the place alone doesn't say which one is meant.
void UICompForeshorteningSymbol::AddSymbolOnLine(const HandledLine& line, const Math::Point3& point)
{
    // For other lines the point is enough to find the line again.
    if (line.kind != Annot::SymbolLine::Leader) {
        AddForeshortningSymbolAtLocation(point);
        return;
    }
    Journalled<JA::ForeshorteningSymbolBuilder>().AddSymbolOnLine(GetBuilder(), line.kind, line.number, point);
    ShowChange();
}

void UICompForeshorteningSymbol::RemoveAllEmbeddedElements()
{
    std::vector<Tag> symbols;
    // All tags are gathered before the first removal, so the loop doesn't depend on handles that
    // the removals affect.
    for (const UICompForeshorteningSymbolHandle* handle : GetHandles())
        symbols.push_back(OM_ask_object_tag(handle->GetSymbol()));
    RemoveSymbols(symbols);
}

// Some may be gone since the menu was opened.
void UICompForeshorteningSymbol::RemoveSymbols(const std::vector<Tag>& symbols)
{
    Annot::ForeshorteningSymbolBuilder* builder = GetBuilder();
    for (Tag symbol : symbols)
        if (const int index = builder->GetForeshorteningSymbolIndex(symbol))
            Journalled<JA::ForeshorteningSymbolBuilder>().RemoveSymbol(builder, index);
    ShowChange();
}

void UICompForeshorteningSymbol::ShowChange()
{
    changed(this, UIFW_EVENT_changed);
    // Rebuilt after the change was reported, and shown last, because visibility set earlier would
    // be lost with the old handles.
    CreateHandles();
    SetHandleVisibilityProtected(true);
}

}
