/*
 * Lets a tree node carry a reference to a gadget, so that code holding the node can reach that
 * gadget. The reference is private: it is read through GetGadget, and SetGadget is virtual so that
 * a derived node can react to a new one.
 */
#pragma once

#include "pmi/navigator/PMIUI_MBDGadget.h"

namespace Quor::PMIUI {

// A node that knows its PMI navigator.
class MBDGadgetNode : public Portico::MFW::Node {
    OM_CLASS(MBDGadgetNode, Portico::MFW::Node)
public:
    MBDGadget* GetGadget() const { return m_gadget; }

    // None leaves the gadget as it is.
    virtual void SetGadget(MBDGadget* gadget);

private:
    OM_REFERENCE(MBDGadget, m_gadget);
};

struct MBDGadgetNodeFactory {
    using Node = Portico::MFW::Node;
    using Tree = Portico::MFW::Tree;
    using Geometry = Portico::MFW::NodeGeometry;

    // The parent may be any Node; it needs no gadget of its own.
    static MBDGadgetNode* NewNode(Tree* tree, Node* parent, const UString& name);
    static MBDGadgetNode* NewWithAssocObjs(
        Tree* tree, Node* parent, const UString& name, const std::vector<Tag>& objects);
    static MBDGadgetNode* NewWithGeometry(Tree* tree, Node* parent, const UString& name, Geometry* geometry);
    static MBDGadgetNode* NewWithGeometryAndAssocObjs(
        Tree* tree, Node* parent, const UString& name, Geometry* geometry, const std::vector<Tag>& objects);
};

}
