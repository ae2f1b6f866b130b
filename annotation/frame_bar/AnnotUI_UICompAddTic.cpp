/*
 * Runs the sub-dialog that adds tics to a frame bar. It starts a builder for the launching
 * builder's bar, lists that builder's candidates as rows with check boxes, and on apply adds those
 * that were checked. The rows write the choice into the candidates, so applying reads these and
 * never the tree.
 */
#include "annotation/frame_bar/AnnotUI_UICompAddTic.h"

#include "common/builder_start.h"
#include "host/interfaces/welds_and_frame_bars.h"

namespace Quor::AnnotUI {

void UICompAddTic::init(OM::MethodicObject* frameBarBuilder)
{
    Base::init(frameBarBuilder);
    auto* launcher = OM::Cast<Annot::BaseFrameBarBuilder>(frameBarBuilder);
    // An object of another type gives a null tag, which StartBuilder then receives as the bar.
    const Tag frameBar = launcher ? Journalled<JA::BaseFrameBarBuilder>().GetFrameBar(launcher) : NULL_TAG;
    SetBuilder(StartBuilder(&JA::FrameBarCollection::CreateAddTicBuilder, frameBar, "Create AddTicBuilder failed"));
    create_tree(ask_builder(), false);
}

void UICompAddTic::set_default_configuration()
{
    set_title("Add Tics");
    m_addTic->set_title("");
}

Annot::AddTicBuilder* UICompAddTic::GetTicBuilder() const
{
    auto* builder = OM::Cast<Annot::AddTicBuilder>(ask_builder());
    ERROR_check(builder != nullptr, "builder != NULL");
    return builder;
}

void UICompAddTic::dialog_post_constructor(DLG_cb_data_s*)
{
    constexpr int columnWidth = 220, columnFormat = 48, listOptions = 303;
    TL_tree_list& list = *m_addTic->ask_tree_list();
    list.AddColumn("Ship Elements", columnWidth);
    list.SetOptions(listOptions);
    list.SetColumnFormat(0, columnFormat);
    if (const Annot::AddTicBuilder* builder = GetTicBuilder())
        for (Annot::AddTicNode* candidate : builder->GetCandidates())
            m_treeNodes.Append(CreateAddTicTreeNode(list, candidate));
}

AddTicTreeNode* UICompAddTic::CreateAddTicTreeNode(TL_tree_list& list, Annot::AddTicNode* candidate)
{
    AddTicTreeNode* node = AddTicTreeNodeFactory::Create(candidate);
    list.InsertNode(node);
    return node;
}

int UICompAddTic::on_apply()
{
    if (Annot::AddTicBuilder* builder = GetTicBuilder()) {
        const std::vector<Annot::AddTicNode*> candidates = builder->GetCandidates();
        // AddCandidate takes the position in the full list, so skipped candidates count too: if
        // the first and third are checked, 0 and 2 are passed.
        for (int i = 0; i < std::ssize(candidates); i++)
            if (candidates[i] && candidates[i]->isSelected)
                Journalled<JA::AddTicBuilder>().AddCandidate(builder, i);
    }
    // The base class applies last, when the builder has all its candidates.
    return Base::on_apply();
}

void UICompAddTic::cascade_destroy()
{
    for (AddTicTreeNode* node : m_treeNodes.GetRange())
        OM_delete_object(node);
    // Emptied at once, so that the base class finds no pointers to deleted rows.
    m_treeNodes.SetCount(0);
    Base::cascade_destroy();
}

}
