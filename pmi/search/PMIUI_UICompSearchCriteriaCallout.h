/*
 * Declares the part of a dimension's page that holds the callout rows. It derives from UICOMP and
 * not from the detail page, so it has no step status or widths of its own and is given its builder
 * through init. The private AskTables links the children below into rows, and both the layout and
 * the control of the toggles are drawn from it.
 */
#pragma once

#include "pmi/search/criteria_tables.h"

namespace Quor::PMIUI {

// The rows of a dimension criterion that ask for the callout of a hole.
class UICompSearchCriteriaCallout : public UICOMP {
    OM_CLASS(UICompSearchCriteriaCallout, UICOMP)
public:
    void init(OM::MethodicObject* builder) override;
    void set_default_configuration() override;
    // Customer defaults change nothing in these rows, and no work is left for the time after the
    // dialog is built.
    void set_data_from_customer_default(PART_units) override {}
    void dialog_post_constructor(DLG_cb_data_s*) override {}
    // No change is dealt with here; the answer passes it to the owner.
    OM::UpdateResult update() override { return OM::UpdateResult::tellOwner; }

private:
    // Built anew on each call from the child pointers, so the children must be set by then.
    std::vector<CriteriaTable> AskTables() const;
    void ManageSensitivityOfCalloutComponents();

    // This pair stands outside the tables, as its entry in AskTables names none.
    OM_CHILD(UICOMP_toggle, m_byCalloutType);
    OM_CHILD(UICOMP_enum, m_calloutType);
    OM_CHILD(UI::Comp::TableLayout, m_calloutTable1);
    OM_CHILD(UICOMP_toggle, m_byDiameter);
    OM_CHILD(UICOMP_enum, m_diameterType);
    OM_CHILD(UICOMP_double, m_diameterValue);
    OM_CHILD(UICOMP_toggle, m_byDepth);
    OM_CHILD(UICOMP_enum, m_depthType);
    OM_CHILD(UICOMP_double, m_depthValue);
    OM_CHILD(UICOMP_toggle, m_byPitch);
    OM_CHILD(UICOMP_enum, m_pitchType);
    OM_CHILD(UICOMP_double, m_pitchValue);
    OM_CHILD(UICOMP_toggle, m_byAngle);
    OM_CHILD(UICOMP_enum, m_angleType);
    OM_CHILD(UICOMP_double, m_angleValue);
    OM_CHILD(UICOMP_toggle, m_byCounterboreDiameter);
    OM_CHILD(UICOMP_enum, m_counterboreDiameterType);
    OM_CHILD(UICOMP_double, m_counterboreDiameterValue);
    OM_CHILD(UICOMP_toggle, m_byCounterboreDepth);
    OM_CHILD(UICOMP_enum, m_counterboreDepthType);
    OM_CHILD(UICOMP_double, m_counterboreDepthValue);
    OM_CHILD(UICOMP_toggle, m_byCountersinkDiameter);
    OM_CHILD(UICOMP_enum, m_countersinkDiameterType);
    OM_CHILD(UICOMP_double, m_countersinkDiameterValue);
    OM_CHILD(UICOMP_toggle, m_byCountersinkAngle);
    OM_CHILD(UICOMP_enum, m_countersinkAngleType);
    OM_CHILD(UICOMP_double, m_countersinkAngleValue);
    OM_CHILD(UICOMP_toggle, m_byTaperAngle);
    OM_CHILD(UICOMP_enum, m_taperAngleType);
    OM_CHILD(UICOMP_double, m_taperAngleValue);
    OM_CHILD(UICOMP_toggle, m_byThreadDepth);
    OM_CHILD(UICOMP_enum, m_threadDepthType);
    OM_CHILD(UICOMP_double, m_threadDepthValue);
    // The two rows that end in a text have a table of their own; those in the table above end in a
    // number.
    OM_CHILD(UI::Comp::TableLayout, m_calloutTextTable);
    OM_CHILD(UICOMP_toggle, m_byScrewSize);
    OM_CHILD(UICOMP_enum, m_screwSizeTextType);
    OM_CHILD(UICOMP_string, m_screwSizeText);
    OM_CHILD(UICOMP_toggle, m_byThreadSize);
    OM_CHILD(UICOMP_enum, m_threadSizeTextType);
    OM_CHILD(UICOMP_string, m_threadSizeText);
};

}
