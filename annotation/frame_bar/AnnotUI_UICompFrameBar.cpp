/*
 * Sets up the dialog for an existing frame bar or a new one: the object given to init decides the
 * mode, which the builder, the tree and the style block follow.
 */
#include "annotation/frame_bar/AnnotUI_UICompFrameBar.h"

#include "common/builder_start.h"
#include "host/dialog/command.h"
#include "host/interfaces/welds_and_frame_bars.h"

namespace Quor::AnnotUI {

void UICompFrameBar::init(OM::MethodicObject* frameBar)
{
    Base::init(frameBar);
    SetInEditMode(frameBar != nullptr);
    SetBuilder(StartBuilder(
        &JA::FrameBarCollection::CreateFrameBarBuilder, OM_ask_object_tag(frameBar), "Create FrameBarBuilder failed"));
    // ask_builder returns what SetBuilder stored, so the builder is started first.
    create_tree(ask_builder(), IsInEditMode());
    ask_ui_options()->Set(UIFW_options::commitOnPlacement, false);
    ask_ui_options()->Set(UIFW_options::annotationDialog, true);
    GetStyle()->SetComponentTypes({ std::pair<int, int>(RM_annotation, Annot::frameBarSubtype) });
    GetStyle()->SetCreateMode(!IsInEditMode());
}

}
