#pragma once

#include "annotation/frame_bar/AnnotUI_AddTicTreeNode.h"
#include "host/controls/tree_control.h"

namespace Quor::AnnotUI {

// The sub-dialog "Add Tics": the user checks single ship elements that the frame bar doesn't mark yet. Its object is
// the builder of that bar.
class UICompAddTic : public UICOMP {
    OM_CLASS(UICompAddTic, UICOMP)
public:
    void init(OM::MethodicObject* frameBarBuilder) override;
    void set_default_configuration() override;
    void dialog_post_constructor(DLG_cb_data_s* data) override;
    int on_apply() override;
    void cascade_destroy() override;

private:
    Annot::AddTicBuilder* GetTicBuilder() const;
    static AddTicTreeNode* CreateAddTicTreeNode(TL_tree_list& list, Annot::AddTicNode* candidate);

    OM_CHILD(UICOMP_tree_control, m_addTic);
    OM_REFERENCES(AddTicTreeNode, m_treeNodes);  // One for each candidate
};

}
