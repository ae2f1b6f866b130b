#pragma once

#include "host/annotation/text/note_builder.h"

namespace Quor::Annot {

constexpr int datumLetterIsEmpty = Error::Code<1820000, "No letter is given.">;

// A datum feature symbol, on a drawing or as PMI: the letters of a datum in a box.
class DraftDatum : public GdtSymbol {
    OM_CLASS(DraftDatum, GdtSymbol)
public:
    UString GetDatumLabel() const { return GetTexts().at(0).at(0); }

    PMI_type_t GetPmiType() const override { return PMI_TYPE_datum_feature_symbol; }

protected:
    void ShowLabel(const UString& label);
};

class DatumFeatureSymbolBuilder : public GlueBuilder {
    OM_CLASS(DatumFeatureSymbolBuilder, GlueBuilder)
public:
    VALUE(UString, Letter);

    // Raises datumLetterIsEmpty; illegalText only for a drawing, since the dialog of PMI warns of a wrong letter and
    // leaves it to the user.
    void validate() override;

    // Takes over the letter and the settings of a datum feature symbol.
    void Inherit(Tag symbol);

protected:
    AnnotationKind AskKind(const GlueBuilderData& data) const override;
    std::vector<TEXT_lines_s> AskTexts() const override { return { TEXT_lines_s { GetLetter() } }; }
    Math::Point2 AskSize() const override;
};

}
