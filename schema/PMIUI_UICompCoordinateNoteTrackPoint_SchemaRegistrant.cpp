/*
 * Declares the coordinate note track point schema, with one attribute.
 */
#include "host/object_model/schema.h"
#include "pmi/attribute/PMIUI_UICompCoordinateNoteTrackPoint.h"

namespace Quor::PMIUI {

OM_SCHEMA(UICompCoordinateNoteTrackPoint, OM::Component,
    OM_ATTRIBUTE(0, m_trackingGeometry));

}
