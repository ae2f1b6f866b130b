/*
 * Declares the page for feature control frame criteria, whose controls fall into three groups:
 * characteristics, tolerance modifiers and datum reference. Most criteria are a toggle, which says
 * whether the criterion counts, beside a menu and sometimes a text or number to compare with. The
 * pairing of these controls isn't visible from the fields; it is made in AskTables, so a new
 * control has to be added there as well.
 */
#pragma once

#include "pmi/search/PMIUI_UICompSearchCriteriaDetail.h"

namespace Quor::PMIUI {

// The page of a criterion for feature control frames.
class UICompSearchCriteriaFeatureControlFrame : public UICompSearchCriteriaDetail {
    OM_CLASS(UICompSearchCriteriaFeatureControlFrame, UICompSearchCriteriaDetail)
public:
    void init(OM::MethodicObject* criterion) override;
    void set_default_configuration() override;
    void dialog_post_constructor(DLG_cb_data_s* data) override;
    OM::UpdateResult update() override;

private:
    // Gives the rows in tables, with the indicator rows as the fourth table of the
    // characteristics.
    std::vector<CriteriaTable> AskTables() const override;

    // The row for any indicator, then one for each kind.
    std::vector<CriteriaRow> AskIndicatorRows() const;

    // The three methods that follow are called once each from set_default_configuration, after the
    // page has been laid out, and each one begins by laying out its own group.
    void ConfigureCharacteristics();
    void ConfigureModifiers();
    void ConfigureDatumReference();
    // Safe to repeat, and called both after construction and at each update.
    void ConfigureIndicatorVisibility();

    OM_CHILD(UICOMP_group, m_characteristicsGroup);
    // Has no toggle: it decides whether the indicator rows are shown at all.
    OM_CHILD(UICOMP_enum, m_frameStyleType);
    OM_CHILD(UI::Comp::TableLayout, m_characteristicsTable1);
    OM_CHILD(UICOMP_toggle, m_byCharacteristic);
    OM_CHILD(UICOMP_enum, m_characteristicType);
    OM_CHILD(UI::Comp::TableLayout, m_characteristicsTable2);
    OM_CHILD(UICOMP_toggle, m_byTolerance);
    OM_CHILD(UICOMP_enum, m_toleranceTextType);
    OM_CHILD(UICOMP_string, m_toleranceText);
    OM_CHILD(UI::Comp::TableLayout, m_characteristicsTable3);
    OM_CHILD(UICOMP_toggle, m_byToleranceMCM);
    OM_CHILD(UICOMP_enum, m_toleranceMCMType);
    OM_CHILD(UICOMP_toggle, m_byZoneShape);
    OM_CHILD(UICOMP_enum, m_zoneShapeType);
    OM_CHILD(UI::Comp::TableLayout, m_characteristicsTable4);
    // Stands for indicators of any kind. Ticked with the menu at "No", it clears and disables the
    // four kinds below.
    OM_CHILD(UICOMP_toggle, m_byIndicator);
    OM_CHILD(UICOMP_enum, m_indicatorType);
    OM_CHILD(UICOMP_toggle, m_byIntersectionPlane);
    OM_CHILD(UICOMP_enum, m_intersectionPlaneType);
    OM_CHILD(UICOMP_toggle, m_byOrientationPlane);
    OM_CHILD(UICOMP_enum, m_orientationPlaneType);
    OM_CHILD(UICOMP_toggle, m_byCollectionPlane);
    OM_CHILD(UICOMP_enum, m_collectionPlaneType);
    OM_CHILD(UICOMP_toggle, m_byDirectionFeature);
    OM_CHILD(UICOMP_enum, m_directionFeatureType);

    OM_CHILD(UICOMP_group, m_toleranceModifierGroup);
    OM_CHILD(UI::Comp::TableLayout, m_toleranceModifiersTable1);
    OM_CHILD(UICOMP_toggle, m_byStatistical);
    OM_CHILD(UICOMP_enum, m_statisticalType);
    OM_CHILD(UICOMP_toggle, m_byTangentPlane);
    OM_CHILD(UICOMP_enum, m_tangentPlaneType);
    OM_CHILD(UICOMP_toggle, m_byFreeState);
    OM_CHILD(UICOMP_enum, m_freeStateType);
    OM_CHILD(UI::Comp::TableLayout, m_toleranceModifiersTable2);
    OM_CHILD(UICOMP_toggle, m_byCircleU);
    OM_CHILD(UICOMP_enum, m_circleUType);
    // The value has a toggle of its own, so it can be searched for apart from the presence of the
    // modifier; the same holds for the projected value.
    OM_CHILD(UICOMP_toggle, m_byCircleUValue);
    OM_CHILD(UICOMP_enum, m_circleUValueType);
    OM_CHILD(UICOMP_double, m_circleUValue);
    OM_CHILD(UICOMP_toggle, m_byProjected);
    OM_CHILD(UICOMP_enum, m_projectedType);
    OM_CHILD(UICOMP_toggle, m_byProjectedValue);
    OM_CHILD(UICOMP_enum, m_projectedValueType);
    OM_CHILD(UICOMP_double, m_projectedValue);
    OM_CHILD(UI::Comp::TableLayout, m_toleranceModifiersTable3);
    OM_CHILD(UICOMP_toggle, m_byMaximum);
    OM_CHILD(UICOMP_enum, m_maximumTextType);
    OM_CHILD(UICOMP_string, m_maximumText);

    OM_CHILD(UICOMP_group, m_datumReferenceGroup);
    OM_CHILD(UI::Comp::TableLayout, m_datumReferencesTable);
    OM_CHILD(UICOMP_toggle, m_datumToggle);
    // Follows its toggle directly, without a menu for the way of matching.
    OM_CHILD(UICOMP_string, m_datumText);
    OM_CHILD(UICOMP_toggle, m_datumMCMToggle);
    OM_CHILD(UICOMP_enum, m_datumMCMType);
    OM_CHILD(UI::Comp::TableLayout, m_extendedTextTable);
    OM_CHILD(UICOMP_toggle, m_datumExtendedTextToggle);
    OM_CHILD(UICOMP_enum, m_datumExtendedTextType);
    OM_CHILD(UICOMP_string, m_datumExtendedText);
};

}
