/*
 * Declares the criteria by which a PMI search picks dimensions, as two builders on one scheme:
 * each row is a member that gets its builder and the names of its settings. The dimension builder
 * holds the rows that suit dimensions at large and contains the callout builder as a part, which
 * has its own rows for holes. Both answer through Matches, and a callout row that is switched on
 * makes the dimension criterion count as having one.
 */
#pragma once

#include "host/pmi/search/criteria.h"

namespace Quor::Annot {
class BaseDimension;
class MeasurementDimension;
}

namespace Quor::PMI {

// The rows of a dimension criterion that only the callout of a hole can meet. One that shows a depth beside the first
// has nothing but that depth.
class SearchCriteriaCalloutBuilder : public SearchCriteriaBuilder {
    OM_CLASS(SearchCriteriaCalloutBuilder, SearchCriteriaBuilder)
public:
    // Counts from 0, so diameter is 1 here but 2 in the Type of SearchCriteriaDimensionBuilder;
    // the two enums can't be mixed.
    enum Type { hole, diameter, cylindrical };

    bool GetCalloutOption() const { return HasRowSwitchedOn(); }
    bool Matches(const ANNOT_annotation& annotation) const override;

private:
    // Declared without its members, which is enough for AskTold to name it as a return type; a
    // caller of AskTold needs the full definition.
    struct Told;
    static Told AskTold(const Annot::MeasurementDimension& callout);

    ChoiceRow m_type { this, "ByCalloutType", "CalloutType" };
    // After the name of its switch, a number row takes one for the type and one for the value,
    // where a choice row has just its type.
    NumberRow m_diameter { this, "ByDiameter", "DiameterType", "DiameterValue" };
    NumberRow m_depth { this, "ByDepth", "DepthType", "DepthValue" };
    NumberRow m_pitch { this, "ByPitch", "PitchType", "PitchValue" };
    NumberRow m_threadAngle { this, "ByAngle", "AngleType", "AngleValue" };
    NumberRow m_counterboreDiameter { this, "ByCounterboreDiameter", "CounterboreDiameterType",
        "CounterboreDiameterValue" };
    NumberRow m_counterboreDepth { this, "ByCounterboreDepth", "CounterboreDepthType", "CounterboreDepthValue" };
    NumberRow m_countersinkDiameter { this, "ByCountersinkDiameter", "CountersinkDiameterType",
        "CountersinkDiameterValue" };
    NumberRow m_countersinkAngle { this, "ByCountersinkAngle", "CountersinkAngleType", "CountersinkAngleValue" };
    NumberRow m_taperAngle { this, "ByTaperAngle", "TaperAngleType", "TaperAngleValue" };
    NumberRow m_threadDepth { this, "ByThreadDepth", "ThreadDepthType", "ThreadDepthValue" };
    TextRow m_screwSize { this, "ByScrewSize", "ScrewSizeTextType", "ScrewSizeText" };
    TextRow m_threadSize { this, "ByThreadSize", "ThreadSizeTextType", "ThreadSizeText" };
};

// Finds dimensions. One may be of several types: a member of a chain is linear too, a cylindrical one also a diameter.
class SearchCriteriaDimensionBuilder : public SearchCriteriaBuilder {
    OM_CLASS(SearchCriteriaDimensionBuilder, SearchCriteriaBuilder)
public:
    static constexpr PMI_type_t pmiType = PMI_TYPE_dimension;

    // The position gives the value, from linear 0 to baseline 9, so a type inserted in the middle
    // would renumber those after it.
    enum Type { linear, angular, diameter, radial, chamfer, thickness, arcLength, chain, ordinate, baseline };

    // An Annot::MeasurementType, where the general one stands for all. It counts with the types that can have it.
    VALUE(int, MeasurementType);
    PART(SearchCriteriaCalloutBuilder, Callout);

    SearchCriteriaDimensionBuilder();

    UString GetDeviation() const { return m_deviation.GetText(); }
    UString GetGrade() const { return m_grade.GetText(); }

    // The callout keeps its rows in a builder of its own, so they are asked separately. Without
    // the second half, a criterion with just a thread size switched on would pass as one that asks
    // nothing.
    bool HasRowSwitchedOn() const override { return Base::HasRowSwitchedOn() || m_Callout->GetCalloutOption(); }
    bool Matches(const ANNOT_annotation& annotation) const override;

private:
    // These checks take a BaseDimension, while Matches receives a plain annotation, so the
    // conversion has to come before them.
    bool TypeHolds(const Annot::BaseDimension& dimension) const;
    bool ValueHolds(const Annot::BaseDimension& dimension) const;
    bool SymbolsHold(const Annot::BaseDimension& dimension) const;
    bool ToleranceHolds(const Annot::BaseDimension& dimension) const;
    bool FitHolds(const Annot::BaseDimension& dimension) const;
    bool AppendedTextsHold(const Annot::BaseDimension& dimension) const;

    ChoiceRow m_type { this, "ByDimensionType", "DimensionType" };
    ChoiceRow m_radialSymbol { this, "ByRadialSymbol", "RadialSymbol" };
    ChoiceRow m_diameterSymbol { this, "ByDiameterSymbol", "DiameterSymbol" };
    NumberRow m_value { this, "ByDimensionValue", "DimensionValueType", "DimensionValue" };
    ChoiceRow m_toleranceType { this, "ByToleranceType", "ToleranceType" };
    // Upper and lower tolerance have a switch each, so one can be asked for without the other.
    NumberRow m_upperTolerance { this, "ByUpperTolerance", "UpperToleranceType", "UpperToleranceValue" };
    NumberRow m_lowerTolerance { this, "ByLowerTolerance", "LowerToleranceType", "LowerToleranceValue" };
    // Label rows have no separate type name, unlike the text rows below. GetDeviation and GetGrade
    // read their texts.
    LabelRow m_deviation { this, "ByDeviation", "Deviation" };
    LabelRow m_grade { this, "ByGrade", "Grade" };
    TextRow m_before { this, "ByBeforeText", "BeforeTextType", "BeforeText" };
    TextRow m_after { this, "ByAfterText", "AfterTextType", "AfterText" };
    TextRow m_above { this, "ByAboveText", "AboveTextType", "AboveText" };
    TextRow m_below { this, "ByBelowText", "BelowTextType", "BelowText" };
};

}
