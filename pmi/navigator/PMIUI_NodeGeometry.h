#pragma once

#include "host/navigator/node_tree.h"

namespace Quor::PMIUI {

// What a PMI's node shows in the graphics window: nothing while the PMI is suppressed.
class NodeGeometry : public Portico::MFW::NodeGeometry {
    OM_CLASS(NodeGeometry, Portico::MFW::NodeGeometry)
public:
    bool IsDisplayable() override;
    void ClearCache() override;
};

struct NodeGeometryFactory {
    static NodeGeometry* Create(OM::Object* object);
};

}
