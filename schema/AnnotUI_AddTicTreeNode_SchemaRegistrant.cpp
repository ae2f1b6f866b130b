/*
 * Describes AddTicTreeNode to the object model as a model class with one attribute.
 */
#include "annotation/frame_bar/AnnotUI_AddTicTreeNode.h"
#include "host/object_model/schema.h"

namespace Quor::AnnotUI {

OM_SCHEMA(AddTicTreeNode, OM::ModelClass,
    OM_ATTRIBUTE(0, m_addTicNode));

}
