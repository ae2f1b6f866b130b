/*
 * Describes the component UICompAddTic to the object model, with two attributes.
 */
#include "annotation/frame_bar/AnnotUI_UICompAddTic.h"
#include "host/object_model/schema.h"

namespace Quor::AnnotUI {

OM_SCHEMA(UICompAddTic, OM::Component,
    OM_ATTRIBUTE(0, m_addTic),
    OM_ATTRIBUTE(1, m_treeNodes));

}
