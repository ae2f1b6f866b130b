/*
 * Builds the block's tree after the base initialisation and keeps the preview annotation's tag.
 */
#include "annotation/core/AnnotUI_UICompOrigin.h"

namespace Quor::AnnotUI {

void UICompOrigin::init(OM::MethodicObject* builder)
{
    Base::init(builder);
    create_tree(builder, true);
}

void UICompOrigin::SetPreviewObject(Tag annotation) { m_previewObject = annotation; }

}
