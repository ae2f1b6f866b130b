/*
 * Declares the schema of the drawing sheet dialog, covering templates, size, scale, naming,
 * numbering and settings.
 */
#include "drawing/DrawingUI_UICompDrawingSheet.h"
#include "host/object_model/schema.h"

namespace Quor::DrawingUI {

// Template, standard size and standard scale each exist as a metric and English pair at
// neighbouring indices, such as 4 and 5 for size. Scale also has a separate numerator and
// denominator, at 10 and 11.
OM_SCHEMA(UICompDrawingSheet, OM::Dialog,
    OM_ATTRIBUTE(0, m_optionGroup),
    OM_ATTRIBUTE(1, m_option),
    OM_ATTRIBUTE(2, m_metricSheetTemplate),
    OM_ATTRIBUTE(3, m_englishSheetTemplate),
    OM_ATTRIBUTE(4, m_standardMetricSize),
    OM_ATTRIBUTE(5, m_standardEnglishSize),
    OM_ATTRIBUTE(6, m_height),
    OM_ATTRIBUTE(7, m_length),
    OM_ATTRIBUTE(8, m_standardMetricScale),
    OM_ATTRIBUTE(9, m_standardEnglishScale),
    OM_ATTRIBUTE(10, m_scaleNumerator),
    OM_ATTRIBUTE(11, m_scaleDenominator),
    OM_ATTRIBUTE(12, m_previewTemplate),
    OM_ATTRIBUTE(13, m_nameGroup),
    OM_ATTRIBUTE(14, m_sheetsInDrawing),
    OM_ATTRIBUTE(15, m_name),
    OM_ATTRIBUTE(16, m_revision),
    OM_ATTRIBUTE(17, m_sheetNumberLabel),
    OM_ATTRIBUTE(18, m_number),
    OM_ATTRIBUTE(19, m_delimiterLabel),
    OM_ATTRIBUTE(20, m_secondaryNumber),
    OM_ATTRIBUTE(21, m_settingsGroup),
    OM_ATTRIBUTE(22, m_units),
    OM_ATTRIBUTE(23, m_projectionAngle),
    OM_ATTRIBUTE(24, m_autoStartViewCreation),
    OM_ATTRIBUTE(25, m_baseOrWizard),
    OM_ATTRIBUTE(26, m_autoStartDrawingViewCreation));

}
