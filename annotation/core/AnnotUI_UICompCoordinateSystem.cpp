/*
 * Builds the tree of the block right after the base initialization and adds no defaults.
 */
#include "annotation/core/AnnotUI_UICompCoordinateSystem.h"

namespace Quor::AnnotUI {

void UICompCoordinateSystem::init(OM::MethodicObject* builder)
{
    Base::init(builder);
    create_tree(builder, true);
}

void UICompCoordinateSystem::set_default_configuration() { Base::set_default_configuration(); }

}
