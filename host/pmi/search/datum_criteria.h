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
    static constexpr PMI_type_t pmiType = PMI_TYPE_datum_feature_symbol;

    VALUE(bool, ByDatumFeatureSymbolLabel);
    VALUE(UString, DatumFeatureSymbolLabel);

    bool HasRowSwitchedOn() const override { return m_ByDatumFeatureSymbolLabel; }
    bool Matches(const ANNOT_annotation& annotation) const override;
};

// Finds datum targets. A target has only the sizes of its type.
class SearchCriteriaDatumTargetBuilder : public SearchCriteriaBuilder {
    OM_CLASS(SearchCriteriaDatumTargetBuilder, SearchCriteriaBuilder)
public:
    static constexpr PMI_type_t pmiType = PMI_TYPE_datum_target;

    VALUE(bool, ByDatumTargetLabel);
    VALUE(UString, DatumTargetLabelText);  // Without the index
    VALUE(bool, ByDatumTargetType);
    VALUE(int, DatumTargetType);
    VALUE(bool, ByDatumMovable);
    VALUE(int, DatumMovable);  // 0 no, 1 yes
    VALUE(bool, ByWidth);
    VALUE(int, WidthType);
    VALUE(double, WidthValue);
    VALUE(bool, ByHeight);
    VALUE(int, HeightType);
    VALUE(double, HeightValue);
    VALUE(bool, ByOuterDiameter);
    VALUE(int, OuterDiameterType);
    VALUE(double, OuterDiameterValue);
    VALUE(bool, ByInnerDiameter);
    VALUE(int, InnerDiameterType);
    VALUE(double, InnerDiameterValue);
    VALUE(bool, ByText);
    VALUE(int, TextType);
    VALUE(UString, Text);

    bool HasRowSwitchedOn() const override;
    bool Matches(const ANNOT_annotation& annotation) const override;

private:
    bool SizesHold(const Annot::DatumTargetValues& target) const;
};

}
