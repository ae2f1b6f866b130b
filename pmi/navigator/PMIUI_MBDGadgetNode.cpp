#include "pmi/navigator/PMIUI_MBDGadgetNode.h"

namespace Quor::PMIUI {

void MBDGadgetNode::SetGadget(MBDGadget* gadget)
{
    if (gadget && gadget != m_gadget)
        m_gadget = gadget;
}

MBDGadgetNode* MBDGadgetNodeFactory::NewNode(Tree* tree, Node* parent, const UString& name)
{
    auto* node = OM::NewObject<MBDGadgetNode>();
    node->InitNewNode(tree, parent, name);
    return node;
}

MBDGadgetNode* MBDGadgetNodeFactory::NewWithAssocObjs(
    Tree* tree, Node* parent, const UString& name, const std::vector<Tag>& objects)
{
    auto* node = OM::NewObject<MBDGadgetNode>();
    node->InitNewWithAssocObjs(tree, parent, name, objects);
    return node;
}

MBDGadgetNode* MBDGadgetNodeFactory::NewWithGeometry(Tree* tree, Node* parent, const UString& name, Geometry* geometry)
{
    auto* node = OM::NewObject<MBDGadgetNode>();
    node->InitNewWithGeometry(tree, parent, name, geometry);
    return node;
}

MBDGadgetNode* MBDGadgetNodeFactory::NewWithGeometryAndAssocObjs(
    Tree* tree, Node* parent, const UString& name, Geometry* geometry, const std::vector<Tag>& objects)
{
    auto* node = OM::NewObject<MBDGadgetNode>();
    node->InitNewWithGeometryAndAssocObjs(tree, parent, name, geometry, objects);
    return node;
}

}
