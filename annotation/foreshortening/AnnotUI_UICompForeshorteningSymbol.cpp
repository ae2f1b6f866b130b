#include "annotation/foreshortening/AnnotUI_UICompForeshorteningSymbol.h"

#include <algorithm>

#include "host/annotation/core/annotation_object.h"
#include "host/dialog/framework.h"
#include "host/interfaces/origin_and_leaders.h"

namespace Quor::AnnotUI {

namespace {

JA::ForeshorteningSymbolBuilder& Journalled()
{
    return *JAM::ClassInitializer::GetJournalledInterface<JA::ForeshorteningSymbolBuilder>(
        "OrvoOpen.Annotations.ForeshorteningSymbolBuilder");
}

}

void UICompForeshorteningSymbol::init(OM::MethodicObject* builder)
{
    UICOMP::init(builder);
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
    return OM::UpdateResult(1);
}

// While the user drags, the model follows without journal; the last place stands there once.
bool UICompForeshorteningSymbol::ProcessSymbolDrag()
{
    Annot::ForeshorteningSymbolBuilder* builder = GetBuilder();
    for (const UICompForeshorteningSymbolHandle* handle : GetHandles()) {
        const int symbol = builder ? builder->GetSymbols()->Find(handle->GetSymbol()) + 1 : 0;
        if (symbol == 0 || handle->ask_event() == UIFW_EVENT_none)
            continue;
        if (handle->ask_event() == UIFW_EVENT_dragging) {
            builder->SetSymbolLocation(symbol, handle->GetLocation());
            return true;
        }
        m_handleDataManager->UpdateHandleRanges(*this, *handle);
        Journalled().SetSymbolLocation(builder, symbol, handle->GetLocation());
    }
    return false;
}

void UICompForeshorteningSymbol::AddSymbol(const Math::Point3& point)
{
    Journalled().AddSymbol(GetBuilder(), point);
    ShowChange();
}

void UICompForeshorteningSymbol::RemoveSymbols(const std::vector<Annot::ForeshorteningSymbol*>& symbols)
{
    Annot::ForeshorteningSymbolBuilder* builder = GetBuilder();
    for (const Annot::ForeshorteningSymbol* symbol : symbols)
        Journalled().RemoveSymbol(builder, builder->GetSymbols()->Find(symbol) + 1);
    ShowChange();
}

void UICompForeshorteningSymbol::ShowChange()
{
    changed(this, UIFW_EVENT_changed);
    CreateHandles();
}

void UICompForeshorteningSymbol::CreateHandles()
{
    if (m_inRubberBand || m_lockHandlesCreation || ask_command() != UIFW_ask_uifw()->AskCurrentCommand())
        return;
    DeleteHandles();
    const ANNOT_annotation* annotation = GetAnnotation();
    if (!annotation || annotation->IsRetained())
        return;
    for (const Annot::SymbolLine& line : annotation->GetSymbolLines())
        if (const auto symbols = GetBuilder()->GetSymbolsOn(line); !symbols.empty())
            m_handleDataManager->CreateHandles(*this, symbols, Annot::CreatePath(line), line.arrowPoints);
    for (UICompForeshorteningSymbolHandle* handle : GetHandles())
        handle->set_handle_visibility(false, true);
}

void UICompForeshorteningSymbol::DeleteHandles()
{
    m_handleComps.SetCount(0);
    m_handleDataManager = OM::NewObject<ForeshorteningSymbolPathHandleManager>();
}

void UICompForeshorteningSymbol::SetHandleVisibility(bool visible)
{
    if (!visible && !m_inRubberBand)
        DeleteHandles();
    m_lockHandlesCreation = !visible;
    CreateHandles();
}

int UICompForeshorteningSymbol::IsSymbolHandle(Tag handle) const
{
    const auto handles = GetHandles();
    const auto found = std::ranges::find_if(
        handles, [=](const auto* component) { return component->GetHandle()->ask_id() == handle; });
    return found == handles.end() ? -1 : static_cast<int>(found - handles.begin());
}

}
