/*
 * Builds the plane block's controls on init, maps the list's value to OrientationMethod by a plain
 * cast, and picks the block class for an annotation kind.
 */
#include "annotation/core/AnnotUI_UICompPlane.h"

#include "annotation/core/AnnotUI_UICompPMIPlane.h"
#include "host/controls/choice_field.h"

namespace Quor::AnnotUI {

void UICompPlane::init(OM::MethodicObject* builder)
{
    Base::init(builder);
    create_tree(builder, true);
}

UICompPlane::OrientationMethod UICompPlane::GetPlaneMethod() const
{
    return static_cast<OrientationMethod>(m_plane->ask_value());
}

// This base version takes each method without a check, hence the constant true.
bool UICompPlane::SetPlaneMethod(OrientationMethod method)
{
    m_plane->set_value(method);
    return true;
}

UICompPlane* CreateAnnotationPlaneComponent(int planeKind)
{
    constexpr int pmi = 7;
    return planeKind == pmi ? OM::NewObject<UICompPMIPlane>() : OM::NewObject<UICompPlane>();
}

}
