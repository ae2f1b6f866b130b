#pragma once

#include "host/annotation/tolerance/frame_data.h"
#include "host/automation/builder_base.h"

namespace Quor::Annot {

// One datum of a compartment, of a compound or of an indicator.
class DatumReferenceBuilder : public JAX_BASE_BUILDER {
    OM_CLASS(DatumReferenceBuilder, JAX_BASE_BUILDER)
public:
    VALUE(UString, Letter);
    VALUE(int, MaterialCondition);
    VALUE(bool, FreeState);
    VALUE(bool, Projected);

    // It has a letter; whether that is a legal text is for the text check to say.
    bool IsValid() const { return !GetLetter().empty(); }

    FcfDatum GetDatum() const;
    void SetDatum(const FcfDatum& datum);
};

// Several datums in one compartment.
class CompoundDatumReferenceBuilder : public JAX_BASE_BUILDER {
    OM_CLASS(CompoundDatumReferenceBuilder, JAX_BASE_BUILDER)
public:
    PART(OBJECT_LIST, CompoundDatumReferenceSetList);  // Of DatumReferenceBuilder

    CompoundDatumReferenceBuilder();

    int GetNumDatumReferences() const { return m_CompoundDatumReferenceSetList->GetCount(); }

    // None outside.
    DatumReferenceBuilder* GetDatumReference(int index) const;
    std::vector<FcfDatum> GetDatums() const;

    // From two datums on it takes the place of the compartment's plain datum.
    bool IsCompound() const { return GetNumDatumReferences() > 1; }

    // One line: the compartment's extended text on its way through the compound's dialog.
    const UString& GetExtendedText() const { return m_extendedText; }
    void SetExtendedText(const UString& text) { m_extendedText = text; }

private:
    OM::Field<UString> m_extendedText { this };
};

// An indicator beside a single frame.
class FcfIndicatorBuilder : public JAX_BASE_BUILDER {
    OM_CLASS(FcfIndicatorBuilder, JAX_BASE_BUILDER)
public:
    VALUE(int, IndicatorType);
    VALUE(int, Symbol);
    PART(DatumReferenceBuilder, Label);
    VALUE(int, Direction);  // Of a direction feature: 0 after the frame, 1 before it

    FcfIndicatorBuilder();

    FcfIndicator GetIndicator() const;
};

// One row of a feature control frame.
class FeatureControlFrameDataBuilder : public JAX_BASE_BUILDER {
    OM_CLASS(FeatureControlFrameDataBuilder, JAX_BASE_BUILDER)
public:
    // What a text that stands for a number holds at first.
    static constexpr const char* zero = "0.0";

    VALUE(int, ZoneShape);
    VALUE(UString, ToleranceValue);
    VALUE(int, MaterialModifier);

    VALUE(bool, UnitBasis);
    VALUE(int, AreaSymbol);
    VALUE(UString, UnitBasisValue1);
    VALUE(UString, UnitBasisValue2);

    VALUE(bool, ReciprocityRequirement);
    VALUE(bool, MinimaxFeature);
    VALUE(bool, LeastSquaresFeature);
    VALUE(bool, MinCircumscribedFeature);
    VALUE(bool, MaxInscribedFeature);
    VALUE(bool, FreeState);
    VALUE(bool, TangentPlane);
    VALUE(bool, Projected);
    VALUE(UString, ProjectedValue);
    VALUE(bool, CircleU);
    VALUE(bool, Uz);
    VALUE(UString, CircleUValue);  // Of both
    VALUE(bool, StatisticalTolerance);
    VALUE(bool, CommonZone);
    VALUE(bool, DerivedFeature);
    VALUE(bool, DynamicProfile);
    VALUE(bool, MaximumTolerance);
    VALUE(UString, MaximumToleranceValue);

    PART(DatumReferenceBuilder, PrimaryDatumReference);
    PART(DatumReferenceBuilder, SecondaryDatumReference);
    PART(DatumReferenceBuilder, TertiaryDatumReference);
    PART(CompoundDatumReferenceBuilder, PrimaryCompoundDatumReference);
    PART(CompoundDatumReferenceBuilder, SecondaryCompoundDatumReference);
    PART(CompoundDatumReferenceBuilder, TertiaryCompoundDatumReference);
    VALUE(UString, PrimaryDatumExtendedText);
    VALUE(UString, SecondaryDatumExtendedText);
    VALUE(UString, TertiaryDatumExtendedText);

    PART(OBJECT_LIST, Indicators);  // Of FcfIndicatorBuilder

    // Holds values that no remembered ones may replace.
    OM::Field<bool> isFilled { this };

    FeatureControlFrameDataBuilder();

    // It belongs to a frame that exists already.
    bool IsEdited() const;

    // What it shows in such a frame.
    FcfRow GetRow(int characteristic, int frameStyle) const;

private:
    std::map<FcfModifier, UString> GetModifiers() const;
};

}
