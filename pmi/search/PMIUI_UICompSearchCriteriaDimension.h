/*
 * Declares the page for dimensions, the one that also carries a callout component with rows of its
 * own. Its toggles and fields become rows through AskTables, while the public methods supply the
 * letters and grades of the fits and check a text against them. The update methods read the
 * criterion's builder, so they can be called only once init has set it.
 */
#pragma once

#include "host/pmi/search/dimension_criteria.h"
#include "pmi/search/PMIUI_UICompSearchCriteriaCallout.h"
#include "pmi/search/PMIUI_UICompSearchCriteriaDetail.h"

namespace Quor::PMIUI {

// The page of a criterion for dimensions.
class UICompSearchCriteriaDimension : public UICompSearchCriteriaDetail {
    OM_CLASS(UICompSearchCriteriaDimension, UICompSearchCriteriaDetail)
public:
    void init(OM::MethodicObject* criterion) override;
    void set_default_configuration() override;
    OM::UpdateResult update() override;

    // Append the letters and the grades of the work part's standard of fits; the answer is 0.
    int GetDeviationStrings(std::vector<UString>& letters) const;
    int GetGradeStrings(std::vector<UString>& grades) const;

    // Counted from 1; the last place for a text that isn't there.
    int GetOrignalIndex(const UString& text, const std::vector<UString>& texts) const;

    bool IsValidDeviation(const UString& text, const std::vector<UString>& letters) const;
    bool IsValidGrade(const UString& text, const std::vector<UString>& grades) const
    {
        // Both checks are a plain search of the list passed in, so it is the caller who must pass
        // grades here and not letters.
        return IsValidDeviation(text, grades);
    }

    // Offer what the standard has, and show one of it.
    void UpdateDeviation();
    void UpdateGrade();

    // The layout puts the callout held at that moment into its group, so another one has to be set
    // before set_default_configuration.
    void SetCalloutComponent(UICompSearchCriteriaCallout* callout) { m_callout = callout; }

private:
    std::vector<CriteriaTable> AskTables() const override;
    void ConfigureCharacteristics();
    void ConfigureTolerance();
    void ConfigureAppendedTexts();

    // Checks at most one field on each call: the grade is looked at if the deviation hasn't
    // changed.
    void ReplaceUnknownFit();
    void OfferMeasurementTypes();
    bool ShouldShowMeasurementType() const;
    const PMI::SearchCriteriaDimensionBuilder& GetCriteriaBuilder() const;

    OM_CHILD(UICOMP_group, m_characteristicsGroup);
    OM_CHILD(UI::Comp::TableLayout, m_characteristicsTable1);
    OM_CHILD(UICOMP_toggle, m_byDimensionType);
    OM_CHILD(UICOMP_enum, m_dimensionType);
    OM_CHILD(UICOMP_toggle, m_byRadialSymbol);
    OM_CHILD(UICOMP_enum, m_radialSymbol);
    OM_CHILD(UICOMP_toggle, m_byDiameterSymbol);
    OM_CHILD(UICOMP_enum, m_diameterSymbol);
    OM_CHILD(UI::Comp::TableLayout, m_characteristicsTable2);
    OM_CHILD(UICOMP_toggle, m_byDimensionValue);
    OM_CHILD(UICOMP_enum, m_dimensionValueType);
    OM_CHILD(UICOMP_double, m_dimensionValue);
    // It has neither a toggle nor a table; its visibility follows the dimension type and the state
    // of that row.
    OM_CHILD(UICOMP_enum, m_measurementType);

    OM_CHILD(UICOMP_group, m_calloutGroup);
    // Lays out its own rows and ties their toggles itself, so they don't appear in this page's
    // AskTables.
    OM_CHILD(UICompSearchCriteriaCallout, m_callout);

    OM_CHILD(UICOMP_group, m_toleranceGroup);
    // Three tables share the tolerance group, because rows of two fields and rows of three
    // alternate in it.
    OM_CHILD(UI::Comp::TableLayout, m_toleranceTable);
    OM_CHILD(UICOMP_toggle, m_byToleranceType);
    OM_CHILD(UICOMP_enum, m_toleranceType);
    OM_CHILD(UI::Comp::TableLayout, m_toleranceTable2);
    OM_CHILD(UICOMP_toggle, m_byUpperTolerance);
    OM_CHILD(UICOMP_enum, m_upperToleranceType);
    OM_CHILD(UICOMP_double, m_upperToleranceValue);
    OM_CHILD(UICOMP_toggle, m_byLowerTolerance);
    OM_CHILD(UICOMP_enum, m_lowerToleranceType);
    OM_CHILD(UICOMP_double, m_lowerToleranceValue);
    OM_CHILD(UI::Comp::TableLayout, m_toleranceTable3);
    OM_CHILD(UICOMP_toggle, m_byDeviation);
    OM_CHILD(UICOMP_string, m_deviation);
    OM_CHILD(UICOMP_toggle, m_byGrade);
    OM_CHILD(UICOMP_string, m_grade);

    OM_CHILD(UICOMP_group, m_textGroup);
    OM_CHILD(UI::Comp::TableLayout, m_textTable);
    OM_CHILD(UICOMP_toggle, m_byBeforeText);
    OM_CHILD(UICOMP_enum, m_beforeTextType);
    OM_CHILD(UICOMP_string, m_beforeText);
    OM_CHILD(UICOMP_toggle, m_byAfterText);
    OM_CHILD(UICOMP_enum, m_afterTextType);
    OM_CHILD(UICOMP_string, m_afterText);
    OM_CHILD(UICOMP_toggle, m_byAboveText);
    OM_CHILD(UICOMP_enum, m_aboveTextType);
    OM_CHILD(UICOMP_string, m_aboveText);
    OM_CHILD(UICOMP_toggle, m_byBelowText);
    OM_CHILD(UICOMP_enum, m_belowTextType);
    OM_CHILD(UICOMP_string, m_belowText);
};

}
