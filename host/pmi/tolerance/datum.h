#pragma once

#include <set>

#include "host/annotation/tolerance/datum_feature_builder.h"
#include "host/pmi/tolerance/advisor.h"

namespace Quor::PMI {

constexpr int datumLetterIsTooShort = Error::Code<1820001, "The letter sequence is too short.">;
constexpr int datumLetterIsTooLong = Error::Code<1820002, "The letter sequence is too long.">;
constexpr int datumLetterIsUsed = Error::Code<1820003, "The letter is used already.">;
constexpr int datumLetterIsInvalid = Error::Code<1820004, "The letter sequence has a character that is not allowed.">;

// The rules of DatumLabelTable, for all that is lettered.
int CheckLetters(const UString& label, const std::set<UString>& used);
UString AskNextLetters(const std::set<UString>& used);

// A datum feature symbol as PMI.
class Datum : public Annot::DraftDatum {
    OM_CLASS(Datum, Annot::DraftDatum)
public:
    // An empty one is not taken.
    void SetLabel(const UString& label);

    // A copy uses its label too.
    void TakeContentOf(const ANNOT_annotation& source) override;

    // Takes the next free label when another datum of its part has this one.
    void MakeLabelUnique();
};

// Knows the PMI datums of a part, and so their labels.
class DatumLabelTable : public OM::TaggedObject {
    OM_CLASS(DatumLabelTable, OM::TaggedObject)
public:
    void Add(const Datum& datum);

    // 0, or the code of what is wrong with the label for a datum, which may be a new one. A label has one or two
    // capitals other than I, O and Q; blanks alone are too short.
    int CheckLabel(const UString& label, Tag datum = NULL_TAG) const;

    // The first free one of A, B, ..., Z, AA, AB, ...; A again when all are used.
    UString AskNextLabel() const;

private:
    std::set<UString> AskUsedLabels(Tag without) const;

    OM::Field<std::vector<Tag>> m_datums { this };  // Their instances; some may have died
};

class PmiDatumFeatureSymbolBuilder : public Annot::DatumFeatureSymbolBuilder {
    OM_CLASS(PmiDatumFeatureSymbolBuilder, Annot::DatumFeatureSymbolBuilder)
public:
    // What its dialog is doing, for the libraries of a CAD host: nobody asks here.
    OM::Field<bool> isInReset { this };
    OM::Field<bool> isCancelled { this };

    Advisor::ValidationPart advisor;

protected:
    Annot::AnnotationKind AskKind(const Annot::GlueBuilderData& data) const override;
    void StartEdit() override;
    void AddToPmi(ANNOT_annotation& annotation) override;
};

}

namespace Quor {

// Both of the work part.
const PMI::DatumLabelTable& PMI_DATUM_ask_label_table();
UString PMI_DATUM_ask_next_label();

}
