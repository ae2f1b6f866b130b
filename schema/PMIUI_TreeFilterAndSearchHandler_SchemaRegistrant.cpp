/*
 * Registers the tree filter and search handler, and defines interface methods that raise an
 * abstract-method error unless overridden.
 */
#include "host/object_model/schema.h"
#include "pmi/navigator/PMIUI_AbstractMethod.h"
#include "pmi/navigator/PMIUI_TreeFilterAndSearchHandler.h"

namespace Quor::PMIUI {

OM_SCHEMA(TreeFilterAndSearchHandler, OM::ModelClass,
    OM_ATTRIBUTE(0, m_filterableTree),
    OM_ATTRIBUTE(1, m_filterSearchInitData),
    OM_ATTRIBUTE(2, m_foundInSearch),
    OM_ATTRIBUTE(3, m_viewActionToColumnViewFilterMapMap),
    OM_ATTRIBUTE(4, m_currentViewAction),
    OM_ATTRIBUTE(5, m_highlightAllFoundInSearch));

// The interface methods pass GetBaseOMObject() as the object to report, where MBDGadget passes
// this.
Portico::MFW::Coordinator* IFilterableTree::GetCoordinator() const
{
    RaiseAbstractMethod("IFilterableTree::GetCoordinator", GetBaseOMObject());
}

DLG_cb_data_s* IFilterableTree::GetMTDialogData()
{
    RaiseAbstractMethod("IFilterableTree::GetMTDialogData", GetBaseOMObject());
}

// The action parameter is unnamed because this body does not use it.
void IFilterableNode::ProcessSearchDropHighlight(DropHighlightAction)
{
    RaiseAbstractMethod("IFilterableNode::ProcessSearchDropHighlight", GetBaseOMObject());
}

}
