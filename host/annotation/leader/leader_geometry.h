#pragma once

#include <vector>

#include "host/annotation/leader/leader_definition.h"

namespace Quor::Leader {

// The geometry of one leader, computed from its definition.
class Geometry : public OM::SubObject {
    OM_CLASS(Geometry, OM::SubObject)
public:
    const Annot::LeaderDefinition& GetDefinition() const { return m_definition; }

private:
    Annot::LeaderDefinition m_definition;
};

}
