/*
 * Translates a node's wish for highlighting or bold type into item state bits, for nodes that
 * implement ICustomizableNode.
 */
#include "pmi/navigator/PMIUI_TreeListCustomizer.h"

namespace Quor::PMIUI {

bool TreeListCustomizer::GetCustomItemState(Portico::MFW::Node* node, unsigned int& mask, unsigned int& state)
{
    auto* customizable = dynamic_cast<ICustomizableNode*>(node);
    NodeDisplayState look;
    if (!customizable || !customizable->GetNodeDisplayState(look))
        return false;
    mask = dropHighlighted | bold;
    // Both bits are cleared first, so a look without them removes an earlier highlight or bold.
    state &= ~mask;
    if (look.IsDropHighlighted())
        state |= dropHighlighted;
    if (look.IsBold())
        state |= bold;
    return true;
}

}
