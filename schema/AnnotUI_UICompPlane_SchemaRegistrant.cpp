/*
 * Declares the schema of the plane component, which records the last valid plane method and
 * user-defined plane beside the current plane.
 */
#include "annotation/plane/AnnotUI_UICompPlane.h"
#include "host/object_model/schema.h"

namespace Quor::AnnotUI {

OM_SCHEMA(UICompPlane, OM::Component,
    OM_ATTRIBUTE(0, m_planeLabel),
    OM_ATTRIBUTE(1, m_plane),
    OM_ATTRIBUTE(2, m_planora),
    OM_ATTRIBUTE(3, m_userDefinedCSYS),
    OM_ATTRIBUTE(4, m_previewObject),
    OM_ATTRIBUTE(5, m_lastValidPlaneMethod),
    OM_ATTRIBUTE(6, m_lastValidUserDefinedPlane),
    OM_ATTRIBUTE(7, m_showWarningOnDefinedPlanes));

}
