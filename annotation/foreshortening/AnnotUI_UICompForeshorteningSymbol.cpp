/*
 * Connects the drag handles of the foreshortening symbols with the builder that holds the symbols.
 * Each update passes moved handles on to the builder and notes whether a drag is still going on.
 * In the other direction, UpdateBuilder() writes the locations found on the lines of the
 * annotation back to the builder.
 */
#include "annotation/foreshortening/AnnotUI_UICompForeshorteningSymbol.h"

#include "annotation/leader/AnnotUI_UICompLeaderData.h"
#include "host/annotation/core/annotation_object.h"
#include "host/interfaces/origin_and_leaders.h"

namespace Quor::AnnotUI {

void UICompForeshorteningSymbol::init(OM::MethodicObject* builder)
{
    Base::init(builder);
    // Set for the class and not for one row, which is why the callback is static and gets the row
    // as an argument.
    UICompLeaderData::SetFocusChangeCallback(&LeaderFocusChangeCallback);
    m_handleDataManager = OM::NewObject<ForeshorteningSymbolPathHandleManager>();
}

Annot::ForeshorteningSymbolBuilder* UICompForeshorteningSymbol::GetBuilder() const
{
    return OM::Cast<Annot::ForeshorteningSymbolBuilder>(ask_component());
}

ANNOT_annotation* UICompForeshorteningSymbol::GetAnnotation() const
{
    const Annot::ForeshorteningSymbolBuilder* builder = GetBuilder();
    return builder ? builder->GetAnnotationObject() : nullptr;
}

OM::UpdateResult UICompForeshorteningSymbol::update()
{
    m_inRubberBand = ProcessSymbolDrag();
    return OM::UpdateResult::tellOwner;
}

void UICompForeshorteningSymbol::UpdateBuilder(bool journal)
{
    const ANNOT_annotation* annotation = GetAnnotation();
    Annot::ForeshorteningSymbolBuilder* builder = GetBuilder();
    // An annotation is only found through a builder, so the builder needs no check of its own.
    if (!annotation || builder->GetSymbols()->GetCount() == 0)
        return;
    for (const Annot::SymbolLine& line : annotation->GetSymbolLines())
        for (const auto& [symbol, location] : builder->GetSymbolsOn(line))
            JournalledIf<JA::ForeshorteningSymbolBuilder>(journal).SetSymbolLocation(
                builder, builder->GetForeshorteningSymbolIndex(symbol->GetTag()), location);
}

// While the user drags, the model follows without journal; the last place stands there once.
bool UICompForeshorteningSymbol::ProcessSymbolDrag()
{
    Annot::ForeshorteningSymbolBuilder* builder = GetBuilder();
    if (!builder)
        return false;
    for (const UICompForeshorteningSymbolHandle* handle : GetHandles()) {
        // Index 0 stands for a symbol that the builder doesn't have; its handle is skipped.
        const int symbol = builder->GetForeshorteningSymbolIndex(OM_ask_object_tag(handle->GetSymbol()));
        if (symbol == 0 || !handle->HasChanged())
            continue;
        if (handle->ask_event() == UIFW_EVENT_dragging) {
            builder->SetSymbolLocation(symbol, handle->GetLocation());
            // The first handle still being dragged ends the pass, and update() keeps the answer in
            // m_inRubberBand.
            return true;
        }
        // Reached once the handle has changed without being dragged any more. Neighbour ranges
        // wait until then, since computing them replaces the record of the line.
        m_handleDataManager->UpdateHandleRanges(*this, *handle);
        Journalled<JA::ForeshorteningSymbolBuilder>().SetSymbolLocation(builder, symbol, handle->GetLocation());
    }
    return false;
}

}
