/*
 * Declares the schema of the AnnotUI feature control frame, registered under OM::Component.
 */
#include "annotation/leader/AnnotUI_UICompLeader.h"
#include "annotation/origin/AnnotUI_UICompOrigin.h"
#include "annotation/tolerance/AnnotUI_UICompFeatureControlFrame.h"
#include "host/object_model/schema.h"

namespace Quor::AnnotUI {

// The PMIUI namespace has a class of the same name under OM::Dialog, with its own separate indices
// starting at 0.
OM_SCHEMA(UICompFeatureControlFrame, OM::Component,
    OM_ATTRIBUTE(0, m_originGroup),
    OM_ATTRIBUTE(1, m_origin),
    OM_ATTRIBUTE(2, m_leaderGroup),
    OM_ATTRIBUTE(3, m_leader),
    OM_ATTRIBUTE(4, m_featureControlFrameGroup),
    OM_ATTRIBUTE(5, m_characteristic),
    OM_ATTRIBUTE(6, m_frameStyle),
    OM_ATTRIBUTE(7, m_featureControlFrameDataList),
    OM_ATTRIBUTE(8, m_textGroup),
    OM_ATTRIBUTE(9, m_text),
    OM_ATTRIBUTE(10, m_inheritGroup),
    OM_ATTRIBUTE(11, m_inherit),
    OM_ATTRIBUTE(12, m_styleGroup),
    OM_ATTRIBUTE(13, m_style));

}
