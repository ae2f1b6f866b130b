/*
 * Declares the page for datum targets, whose fields are grouped as they are shown. The base class
 * drives it through AskTables, which joins each toggle to the fields it frees; a field left out of
 * that list would get neither the common layout nor a toggle's control.
 */
#pragma once

#include "pmi/search/PMIUI_UICompSearchCriteriaDetail.h"

namespace Quor::PMIUI {

// The page of a criterion for datum targets.
class UICompSearchCriteriaDatumTarget : public UICompSearchCriteriaDetail {
    OM_CLASS(UICompSearchCriteriaDatumTarget, UICompSearchCriteriaDetail)
public:
    void init(OM::MethodicObject* criterion) override;
    void set_default_configuration() override;

private:
    std::vector<CriteriaTable> AskTables() const override;

    // Two tables share this group, one for the label and one for the choices.
    OM_CHILD(UICOMP_group, m_characteristicsGroup);
    OM_CHILD(UI::Comp::TableLayout, m_characteristicsTable1);
    OM_CHILD(UICOMP_toggle, m_byDatumTargetLabel);
    OM_CHILD(UICOMP_string, m_datumTargetLabelText);
    OM_CHILD(UI::Comp::TableLayout, m_characteristicsTable2);
    OM_CHILD(UICOMP_toggle, m_byDatumTargetType);
    OM_CHILD(UICOMP_enum, m_datumTargetType);
    OM_CHILD(UICOMP_group, m_parametersGroup);
    OM_CHILD(UI::Comp::TableLayout, m_parametersTable);
    OM_CHILD(UICOMP_toggle, m_byWidth);
    OM_CHILD(UICOMP_enum, m_widthType);
    OM_CHILD(UICOMP_double, m_widthValue);
    OM_CHILD(UICOMP_toggle, m_byHeight);
    OM_CHILD(UICOMP_enum, m_heightType);
    OM_CHILD(UICOMP_double, m_heightValue);
    OM_CHILD(UICOMP_toggle, m_byOuterDiameter);
    OM_CHILD(UICOMP_enum, m_outerDiameterType);
    OM_CHILD(UICOMP_double, m_outerDiameterValue);
    OM_CHILD(UICOMP_toggle, m_byInnerDiameter);
    OM_CHILD(UICOMP_enum, m_innerDiameterType);
    OM_CHILD(UICOMP_double, m_innerDiameterValue);
    OM_CHILD(UICOMP_group, m_textGroup);
    OM_CHILD(UI::Comp::TableLayout, m_textTable);
    OM_CHILD(UICOMP_toggle, m_byText);
    OM_CHILD(UICOMP_enum, m_textType);
    OM_CHILD(UICOMP_string, m_text);
    // Declared last, yet shown in the second characteristics table; AskTables sets the place, not
    // the order of declaration.
    OM_CHILD(UICOMP_toggle, m_byDatumMovable);
    OM_CHILD(UICOMP_enum, m_datumMovable);
};

}
