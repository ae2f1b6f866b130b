/*
 * Declares the schema of the hatch handle component, with four attributes numbered 0 to 3.
 */
#include "annotation/hatch/AnnotUI_UICompHatchHandle.h"
#include "host/object_model/schema.h"

namespace Quor::AnnotUI {

OM_SCHEMA(UICompHatchHandle, OM::Component,
    OM_ATTRIBUTE(0, m_marginValue),
    OM_ATTRIBUTE(1, m_gwifDlg),
    OM_ATTRIBUTE(2, m_annotationTag),
    OM_ATTRIBUTE(3, m_ignoreClickEvent));

}
