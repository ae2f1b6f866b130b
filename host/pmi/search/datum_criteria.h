/*
 * Declares the criteria for datum feature symbols and datum targets as sets of rows. Each row is
 * given its builder and the names of its properties, and enters itself in the builder's list in
 * the order of declaration.
 */
#pragma once

#include "host/pmi/search/criteria.h"

namespace Quor::Annot {
struct DatumTargetValues;
}

namespace Quor::PMI {

// Finds datum feature symbols by their whole label.
class SearchCriteriaDatumFeatureSymbolBuilder : public SearchCriteriaBuilder {
    OM_CLASS(SearchCriteriaDatumFeatureSymbolBuilder, SearchCriteriaBuilder)
public:
    // Create compares this with the type of the criterion before it makes a builder.
    static constexpr PMI_type_t pmiType = PMI_TYPE_datum_feature_symbol;

    bool Matches(const ANNOT_annotation& annotation) const override;

private:
    LabelRow m_label { this, "ByDatumFeatureSymbolLabel", "DatumFeatureSymbolLabel" };
};

// Finds datum targets. A target has only the sizes of its type.
class SearchCriteriaDatumTargetBuilder : public SearchCriteriaBuilder {
    OM_CLASS(SearchCriteriaDatumTargetBuilder, SearchCriteriaBuilder)
public:
    static constexpr PMI_type_t pmiType = PMI_TYPE_datum_target;

    bool Matches(const ANNOT_annotation& annotation) const override;

private:
    // Needs the whole target rather than its sizes alone, because the type decides which of them
    // exist.
    bool SizesHold(const Annot::DatumTargetValues& target) const;

    LabelRow m_label { this, "ByDatumTargetLabel", "DatumTargetLabelText" };  // Without the index
    ChoiceRow m_type { this, "ByDatumTargetType", "DatumTargetType" };
    // A plain choice, as PresenceRow numbers its items the other way round, with yes as 0.
    ChoiceRow m_movable { this, "ByDatumMovable", "DatumMovable" };  // 0 no, 1 yes
    // For the size rows the names stand for the switch, the comparison and the wanted number, in
    // this order.
    NumberRow m_width { this, "ByWidth", "WidthType", "WidthValue" };
    NumberRow m_height { this, "ByHeight", "HeightType", "HeightValue" };
    NumberRow m_outerDiameter { this, "ByOuterDiameter", "OuterDiameterType", "OuterDiameterValue" };
    NumberRow m_innerDiameter { this, "ByInnerDiameter", "InnerDiameterType", "InnerDiameterValue" };
    TextRow m_text { this, "ByText", "TextType", "Text" };
};

}
