/*
 * Lists the nine attributes of the dialog UICompCrosshatch for the object model: three groups with
 * their fields, then m_gwifDlg and m_warningMessageShown, which follow the settings.
 */
#include "annotation/hatch/AnnotUI_UICompCrosshatch.h"
#include "host/object_model/schema.h"

namespace Quor::AnnotUI {

OM_SCHEMA(UICompCrosshatch, OM::Dialog,
    OM_ATTRIBUTE(0, m_boundaryGroup),
    OM_ATTRIBUTE(1, m_boundary),
    OM_ATTRIBUTE(2, m_annotationGroup),
    OM_ATTRIBUTE(3, m_annotationToExclude),
    OM_ATTRIBUTE(4, m_automaticallyExcludeText),
    OM_ATTRIBUTE(5, m_settingsGroup),
    OM_ATTRIBUTE(6, m_hatchFillSettings),
    OM_ATTRIBUTE(7, m_gwifDlg),
    OM_ATTRIBUTE(8, m_warningMessageShown));

}
