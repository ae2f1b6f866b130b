/*
 * Gives the common feature control frame dialog its builder for drawings and keeps the block for
 * foreshortening.
 */
#include "annotation/tolerance/AnnotUI_UICompDraftingFeatureControlFrame.h"

#include "annotation/foreshortening/AnnotUI_UICompForeshorteningSymbol.h"
#include "common/builder_start.h"
#include "host/interfaces/builder_collections.h"

namespace Quor::AnnotUI {

void UICompDraftingFeatureControlFrame::init(OM::MethodicObject* annotation)
{
    Base::init(annotation);
    SetBuilder(StartBuilder(&JA::AnnotationManager::CreateDraftingFeatureControlFrameBuilder,
        OM_ask_object_tag(annotation), "Create DraftingFeatureControlFrameBuilder failed"));
    // Needs the builder set just before. The flag tells an existing frame from a new one.
    create_tree(ask_builder(), annotation != nullptr);
}

void UICompDraftingFeatureControlFrame::SetForeshorteningSymbol(UICompForeshorteningSymbol* block)
{
    m_foreshorteningSymbol = block;
}

}
