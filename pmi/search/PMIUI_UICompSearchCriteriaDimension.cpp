/*
 * Edits a search criterion for dimensions: characteristics, hole callout, tolerance and appended
 * text. The rows come from AskTables and the common layout from the base page, after which the
 * Configure methods refine single fields. Later changes reach update, which checks the deviation
 * and the grade against the work part's standard of fits and adapts the measurement type to the
 * dimension type. Filling the two fit lists reads the builder, so StartPage must have set it
 * before set_default_configuration runs.
 */
#include "pmi/search/PMIUI_UICompSearchCriteriaDimension.h"

#include <algorithm>

#include "common/choices.h"
#include "host/annotation/dimension/dimension_types.h"
#include "host/annotation/tolerance/limits_and_fits.h"
#include "host/dialog/dialog_states.h"
#include "host/dialog/named_properties.h"
#include "host/part/part_context.h"

namespace Quor::PMIUI {

using namespace UI::FW;

namespace {

// Used both by the row in AskTables and by the effect in init, so that the two mean the same
// state.
constexpr int dimensionTypeOff = 500;

constexpr Choice diameterSymbols[] {
    { "Diameter", "phi" },
    { "DIA", "blank" },
    { "Spherical Diameter", "phi_s" },
    { "User Defined", "blank" },
};

// Asked afresh on each call, so the lists follow the work part and its standard as they are at
// that moment.
LIM_FITS_standard_t AskFitStandard()
{
    return LIM_FITS_map_global_standard_to_fit_standard(
        Annot::GetRoot(CONTEXT_ask_work_part())->fitStandard, ANN_GBL_ask_dual_linear_units());
}

}

void UICompSearchCriteriaDimension::init(OM::MethodicObject* criterion)
{
    Base::init(criterion);
    StartPage(criterion, &JA::SearchModelViewCollection::CreateDimensionCriteriaBuilder,
        "Create search_criteria_dimension Feature Builder Failed");
    // The measurement type has no toggle of its own, so it is hidden through the state of the
    // dimension type's row.
    ask_dialog_states()->AttachEffects({ { m_measurementType, dimensionTypeOff, UIFW_state_effect_s::hides } });
}

const PMI::SearchCriteriaDimensionBuilder& UICompSearchCriteriaDimension::GetCriteriaBuilder() const
{
    // The cast is unchecked. It holds because init starts this page with
    // CreateDimensionCriteriaBuilder.
    return static_cast<const PMI::SearchCriteriaDimensionBuilder&>(*ask_builder());
}

void UICompSearchCriteriaDimension::set_default_configuration()
{
    LayOutPage("Dimension Details", "Specify dimension search criteria", { .numberTitle = " " });
    ConfigureCharacteristics();
    LayOutGroup(m_calloutGroup, "Callout", { m_callout });
    ConfigureTolerance();
    ConfigureAppendedTexts();
}

void UICompSearchCriteriaDimension::ConfigureCharacteristics()
{
    LayOutGroup(m_characteristicsGroup, "Characteristics",
        { m_characteristicsTable1, m_characteristicsTable2, m_measurementType });
    // OfferMeasurementTypes compares the value of this choice with the builder's linear and
    // angular, so a change in the order of the titles has to keep in step with that enumeration.
    m_dimensionType->set_titles({ "Linear", "##20Angular", "Diameter", "Radial", "Chamfer", "Thickness", "Arc Length",
        "Chain", "##03Ordinate", "Baseline" });
    m_dimensionType->ask_dialog_layout()->set_top_attachment(nullptr);
    m_radialSymbol->set_titles({ "R", "RAD", "SR", "CR", "User Defined" });
    SetChoices(*m_diameterSymbol, diameterSymbols);
    for (UICOMP* field :
        std::initializer_list<UICOMP*> { m_dimensionType, m_radialSymbol, m_diameterSymbol, m_dimensionValue })
        field->ask_dialog_layout()->set_right_attachment(nullptr);
    // This field is in no table of AskTables, so it gets its title here.
    SetStringProperty(m_measurementType, "Title", "Measurement Type");
    m_measurementType->set_titles({ "All", "Directed", "Feature of Size" });
}

void UICompSearchCriteriaDimension::ConfigureTolerance()
{
    LayOutGroup(m_toleranceGroup, "Tolerance", { m_toleranceTable, m_toleranceTable2, m_toleranceTable3 });
    SetChoices(*m_toleranceType, AskDimensionToleranceTypes());
    SetLogicalProperty(m_toleranceType, "IconsOnly", true);
    m_toleranceType->ask_dialog_layout()->set_right_attachment(nullptr);
    // Both are text fields with a list, not choices with fixed titles, since what they offer
    // depends on the standard of fits.
    m_deviation->set_presentation_style(UICOMP_string::withDropDownList);
    m_grade->set_presentation_style(UICOMP_string::withDropDownList);
    UpdateDeviation();
    UpdateGrade();
}

void UICompSearchCriteriaDimension::ConfigureAppendedTexts()
{
    LayOutGroup(m_textGroup, "Appended Text", { m_textTable });
    // Three quarters of the page's text width, in whole characters: 30 gives 90 / 4 = 22. A width
    // of 0 stays 0, which is automatic.
    for (UICOMP_string* text :
        std::initializer_list<UICOMP_string*> { m_beforeText, m_afterText, m_aboveText, m_belowText })
        text->set_width(3 * GetTextWidth() / 4);
    SetIntProperty(m_beforeText, "MaxTextLength", 0);
    m_afterText->set_presentation_style(UICOMP_string::plain);
    SetLogicalProperty(m_afterText, "ReadOnlyString", false);
}

std::vector<CriteriaTable> UICompSearchCriteriaDimension::AskTables() const
{
    // Deviation and grade have 522 and 524 though they stand before the appended texts, which
    // begin at 514. The callout's rows take up the numbers from 526, so a new row here can't
    // simply continue from 524.
    return {
        { m_characteristicsTable1, 2,
            {
                { { dimensionTypeOff, "byDimensionType" }, "Dimension Type", m_byDimensionType, m_dimensionType },
                { { 502, "byRadialSymbol" }, "Radial Symbol", m_byRadialSymbol, m_radialSymbol },
                { { 504, "byDiametralSymbol" }, "Diameter Symbol", m_byDiameterSymbol, m_diameterSymbol },
            } },
        { m_characteristicsTable2, 3,
            { { { 506, "byDimensionValue" }, "Dimension Value", m_byDimensionValue, m_dimensionValueType, nullptr,
                m_dimensionValue } } },
        { m_toleranceTable, 2,
            { { { 508, "byToleranceType" }, "Tolerance Type", m_byToleranceType, m_toleranceType } } },
        { m_toleranceTable2, 3,
            {
                { { 510, "byUpperTolerance" }, "Upper Tolerance", m_byUpperTolerance, m_upperToleranceType, nullptr,
                    m_upperToleranceValue },
                { { 512, "byLowerTolerance" }, "Lower Tolerance", m_byLowerTolerance, m_lowerToleranceType, nullptr,
                    m_lowerToleranceValue },
            } },
        { m_toleranceTable3, 2,
            {
                { { 522, "byDeviatiom" }, "Deviation", m_byDeviation, nullptr, m_deviation },
                { { 524, "byGrade" }, "Grade", m_byGrade, nullptr, m_grade },
            } },
        { m_textTable, 3,
            {
                { { 514, "byBeforeText" }, "##13Before", m_byBeforeText, m_beforeTextType, m_beforeText },
                { { 516, "byAfterText" }, "##13After", m_byAfterText, m_afterTextType, m_afterText },
                { { 518, "byAboveText" }, "Above", m_byAboveText, m_aboveTextType, m_aboveText },
                { { 520, "byBelowText" }, "Below", m_byBelowText, m_belowTextType, m_belowText },
            } },
    };
}

OM::UpdateResult UICompSearchCriteriaDimension::update()
{
    ReplaceUnknownFit();
    // Only a new dimension type can alter which measurement types fit, so other changes skip this.
    if (m_dimensionType->HasChanged())
        OfferMeasurementTypes();
    return OM::UpdateResult::tellOwner;
}

void UICompSearchCriteriaDimension::OfferMeasurementTypes()
{
    const bool isAngular = m_dimensionType->ask_value() == PMI::SearchCriteriaDimensionBuilder::angular;
    m_measurementType->set_visibility(ShouldShowMeasurementType());
    m_measurementType->set_enum_visibility(Annot::featureOfSize, !isAngular);
    // The item just hidden must not remain the value: going from Linear with Feature of Size to
    // Angular falls back to the general measurement.
    if (isAngular && m_measurementType->ask_value() == Annot::featureOfSize)
        m_measurementType->set_value(Annot::generalMeasurement);
}

bool UICompSearchCriteriaDimension::ShouldShowMeasurementType() const
{
    // Linear and angular dimensions have a measurement type to choose; for the others, such as
    // Chamfer, the field is hidden.
    const int type = m_dimensionType->ask_value();
    return type == PMI::SearchCriteriaDimensionBuilder::linear || type == PMI::SearchCriteriaDimensionBuilder::angular;
}

// Limits and fits

void UICompSearchCriteriaDimension::ReplaceUnknownFit()
{
    // The Get methods append, so the list starts empty, and just one branch fills it. A text found
    // in the list is left as the user entered it.
    std::vector<UString> offered;
    if (m_deviation->HasChanged()) {
        GetDeviationStrings(offered);
        if (!IsValidDeviation(m_deviation->ask_value(), offered))
            UpdateDeviation();
    } else if (m_grade->HasChanged()) {
        GetGradeStrings(offered);
        if (!IsValidGrade(m_grade->ask_value(), offered))
            UpdateGrade();
    }
}

void UICompSearchCriteriaDimension::UpdateDeviation()
{
    std::vector<UString> letters;
    GetDeviationStrings(letters);
    // The builder's deviation serves as the default; UpdateDialogEnumAttribute turns to it only if
    // the field's current place lies outside the new letters.
    UpdateDialogEnumAttribute(m_deviation, letters, GetOrignalIndex(GetCriteriaBuilder().GetDeviation(), letters));
}

void UICompSearchCriteriaDimension::UpdateGrade()
{
    std::vector<UString> grades;
    GetGradeStrings(grades);
    UpdateDialogEnumAttribute(m_grade, grades, GetOrignalIndex(GetCriteriaBuilder().GetGrade(), grades));
}

int UICompSearchCriteriaDimension::GetDeviationStrings(std::vector<UString>& letters) const
{
    std::ranges::move(LIM_FITS_ask_all_letters(AskFitStandard()), std::back_inserter(letters));
    return 0;
}

int UICompSearchCriteriaDimension::GetGradeStrings(std::vector<UString>& grades) const
{
    std::ranges::move(LIM_FITS_ask_all_grades(AskFitStandard()), std::back_inserter(grades));
    return 0;
}

int UICompSearchCriteriaDimension::GetOrignalIndex(const UString& text, const std::vector<UString>& texts) const
{
    // For A, B, C the text B gives 2. An unknown text is found at the end, and min(4, 3) gives 3.
    // An empty list gives 0, which does no harm in UpdateDialogEnumAttribute, as that returns
    // before using it.
    return static_cast<int>(std::min(std::ranges::find(texts, text) - texts.begin() + 1, std::ssize(texts)));
}

bool UICompSearchCriteriaDimension::IsValidDeviation(const UString& text, const std::vector<UString>& letters) const
{
    // With an empty list no text is valid; the update that follows then leaves the field as it is.
    return std::ranges::find(letters, text) != letters.end();
}

}
