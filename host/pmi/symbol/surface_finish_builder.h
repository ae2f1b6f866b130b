#pragma once

#include "host/annotation/text/text_check.h"
#include "host/pmi/attribute/attribute_builder.h"
#include "host/pmi/symbol/surface_finish.h"

namespace Quor::Annot {

// The machining tolerance in the style of a surface finish.
class MachiningToleranceSettings : public JAX_BASE_BUILDER {
    OM_CLASS(MachiningToleranceSettings, JAX_BASE_BUILDER)
public:
    VALUE(int, MachiningToleranceType);  // An ANN_GBL_tolerance_type_t
    VALUE(double, UpperToleranceInch);
    VALUE(double, LowerToleranceInch);
    VALUE(double, UpperToleranceMetric);
    VALUE(double, LowerToleranceMetric);

    MachiningToleranceSettings();
};

// The standard in the style of a drawing's surface finish.
class SurfaceFinishStandardSettings : public JAX_BASE_BUILDER {
    OM_CLASS(SurfaceFinishStandardSettings, JAX_BASE_BUILDER)
public:
    VALUE(int, SurfaceFinishStandard);

    SurfaceFinishStandardSettings() { m_SurfaceFinishStandard = ANN_GBL_ask_drafting_surface_finish_standard(); }
};

}

namespace Quor::PMI {

// Base of the builders of surface finish symbols. Angle and machining tolerance are settings of the style, which its
// properties "Angle", "ToleranceType", "Tolerance" and "LowerTolerance" stand for.
class BaseSurfaceFinishBuilder : public PmiAttributeBuilder {
    OM_CLASS(BaseSurfaceFinishBuilder, PmiAttributeBuilder)
public:
    VALUE(int, Finish);  // The option of the dialog, not the symbol type
    VALUE(bool, SingleRoughnessValue);
    VALUE(UString, A1);
    VALUE(UString, A2);
    VALUE(UString, B);
    VALUE(UString, C);
    VALUE(UString, D);
    VALUE(UString, E);
    VALUE(UString, F1);
    VALUE(UString, F2);
    VALUE(bool, InvertText);
    VALUE(bool, InvertSymbol);
    VALUE(int, Parentheses);

    BaseSurfaceFinishBuilder();

    // Between tolerance types and the options of the dialog; anything unknown is no tolerance.
    static ANN_GBL_tolerance_type_t MapToleranceTypeFromDialog(int option);
    static int MapToleranceTypeToDialog(ANN_GBL_tolerance_type_t type);

    virtual SurfaceFinish::Standard GetStandard() const = 0;
    virtual void SetStandard(SurfaceFinish::Standard standard) = 0;

    // Degrees. The symbol is inverted where it would stand on its head.
    double GetAngle() const;
    void SetAngle(double angle);

    // A text of blanks is none.
    Annot::SurfaceFinishData AskSymbolValues() const;

    // Takes over the values and settings of a symbol.
    void Inherit(Tag symbol);

    void validate() override { Annot::CheckTexts(AskTexts()); }

protected:
    const char* AskSystemClass() const override { return kz_surface_finish_attribute; }
    std::vector<TEXT_lines_s> AskTexts() const override { return { AskSymbolValues().AskLines() }; }
    Math::Point2 AskSize() const override;
    void StartEdit() override;
    void AfterWrite(ANNOT_annotation& annotation) override;

private:
    void TakeValues(const Annot::SurfaceFinishData& values);

    Annot::MachiningToleranceSettings& GetToleranceSettings() const;
    bool IsInInches() const;
    int GetToleranceOption() const;
    void SetToleranceOption(int option);
    double GetUpperTolerance() const;
    void SetUpperTolerance(double value);
    double GetLowerTolerance() const;
    void SetLowerTolerance(double value);

    OM::Field<bool> m_isLegacy { this };
};

// Makes and edits a surface finish as PMI, with a title and a standard of its own.
class SurfaceFinishBuilder : public BaseSurfaceFinishBuilder {
    OM_CLASS(SurfaceFinishBuilder, BaseSurfaceFinishBuilder)
public:
    SurfaceFinishBuilder();

    SurfaceFinish::Standard GetStandard() const override { return m_standard; }
    void SetStandard(SurfaceFinish::Standard standard) override { m_standard = standard; }

    void WriteValueType(PMI_PMIATTR__value_type_t type, Tag annotation) const override;

protected:
    Annot::AnnotationKind AskKind(const Annot::GlueBuilderData& data) const override;

private:
    OM::Field<SurfaceFinish::Standard> m_standard { this, PMI_ask_surface_finish_standard() };
};

}

namespace Quor::Annot {

// Makes and edits a surface finish on a drawing, whose standard is a setting of its style.
class DraftingSurfaceFinishBuilder : public PMI::BaseSurfaceFinishBuilder {
    OM_CLASS(DraftingSurfaceFinishBuilder, PMI::BaseSurfaceFinishBuilder)
public:
    DraftingSurfaceFinishBuilder();

    SurfaceFinish::Standard GetStandard() const override;
    void SetStandard(SurfaceFinish::Standard standard) override;

protected:
    AnnotationKind AskKind(const GlueBuilderData& data) const override;
};

}
