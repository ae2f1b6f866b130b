/*
 * Declares the leader selection schema, whose single attribute concerns handle dragging.
 */
#include "annotation/leader/AnnotUI_UICompLeaderSelection.h"
#include "host/object_model/schema.h"

namespace Quor::AnnotUI {

OM_SCHEMA(UICompLeaderSelection, OM::Component, OM_ATTRIBUTE(0, m_draggingNonLeaderHandle));

}
