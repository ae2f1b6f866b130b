#include <algorithm>

#include "annotation/foreshortening/AnnotUI_UICompForeshorteningSymbol.h"
#include "common/menu_items.h"
#include "host/annotation/core/annotation_object.h"
#include "host/interfaces/origin_and_leaders.h"
#include "host/system/localisation.h"

// The context menu of the lines and their symbols.

namespace Quor::AnnotUI {

namespace {

std::string Localize(const char* text, const char* key)
{
    return System::L10N::Localize("AnnotUI_UICompForeshorteningSymbol", key, text,
        "Drafting: Annotation->settings->Line/Arrow->Foreshortening Symbol")
        .to_locale();
}

}

int UICompForeshorteningSymbol::ask_num_popup_items(GIT_popup_event_s* event)
{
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
    if (const int index = IsSymbolHandle(event.handle); index >= 0) {
        const Annot::ForeshorteningSymbol* symbol = m_handleComps.GetNth(index)->GetSymbol();
        if (symbol->GetAutomatic())
            return {};
        return { { .label = nat110("Remove"), .icon = "delete", .action = [this, tag = symbol->GetTag()] {
                      RemoveSymbols({ tag });
                  } } };
    }
    const std::optional<HandledLine> handled = FindLineOfHandle(event.handle);
    if (!handled)
        return {};

    std::vector<DYN_POP_item_s> items;
    if (const auto place = FindPlaceForSymbol(*annotation, *handled, event.point))
        items.push_back({ .label = Localize("Add Foreshortening Symbol", "Add foreshortening symbol"),
            .icon = "regular_foreshortening_symbol",
            .action = [=, this] { AddSymbol(*place); } });
    if (CanRemoveAll())
        items.push_back({ .label = Localize("Remove All Foreshortening Symbols", "Remove All Foreshortening Symbols"),
            .icon = "delete",
            .action = [this] {
                std::vector<Tag> symbols;
                for (const UICompForeshorteningSymbolHandle* handle : GetHandles())
                    symbols.push_back(OM_ask_object_tag(handle->GetSymbol()));
                RemoveSymbols(symbols);
            } });
    return items;
}

// None on a line that takes no symbols.
std::optional<Math::Point3> UICompForeshorteningSymbol::FindPlaceForSymbol(
    const ANNOT_annotation& annotation, const HandledLine& handled, const Math::Point3& clicked)
{
    std::optional<Math::Point3> closest;
    for (const Annot::SymbolLine& line : annotation.GetSymbolLines()) {
        if (!handled.Covers(line.kind, line.number))
            continue;
        const Math::Point3 place = handled.isAtEnd ? line.FindMiddleOfLongestSegment() : line.FindClosest(clicked);
        if (!closest || Distance(place, clicked) < Distance(*closest, clicked))
            closest = place;
    }
    return closest;
}

// The only symbol of a dimension line is removed by itself.
bool UICompForeshorteningSymbol::CanRemoveAll() const
{
    const auto handles = GetHandles();
    return !handles.empty()
        && (handles.size() > 1 || handles.front()->GetSymbol()->GetLineKind() != Annot::SymbolLine::ArrowLine);
}

void UICompForeshorteningSymbol::AddSymbol(const Math::Point3& point)
{
    Journalled().AddSymbol(GetBuilder(), point);
    ShowChange();
}

// Some may be gone since the menu was opened.
void UICompForeshorteningSymbol::RemoveSymbols(const std::vector<Tag>& symbols)
{
    Annot::ForeshorteningSymbolBuilder* builder = GetBuilder();
    for (Tag symbol : symbols)
        if (const int index = builder->GetSymbols()->Find(OM::TagToTypedPointer<OM::TaggedObject>(symbol)) + 1)
            Journalled().RemoveSymbol(builder, index);
    ShowChange();
}

void UICompForeshorteningSymbol::ShowChange()
{
    changed(this, UIFW_EVENT_changed);
    CreateHandles();
}

}
