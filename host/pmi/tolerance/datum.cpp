/*
 * Labels the datums of a part and keeps their labels distinct. The table of a part holds only the
 * tags of its datums and reads the labels from them at each question, so a changed label needs no
 * update there. Datums enter it when their builder adds them to PMI or when they take over the
 * content of another. The rules for letters work on a plain set of used labels, which the table
 * supplies.
 */
#include "host/pmi/tolerance/datum.h"

#include <algorithm>

#include "host/interfaces/datums.h"
#include "host/object_model/schema.h"
#include "host/part/model_update.h"
#include "host/part/part_context.h"
#include "host/part/parts.h"
#include "host/pmi/pmi_object.h"

namespace Quor::PMI {

OM_SCHEMA(Datum, OM::ModelClass);
OM_SCHEMA(DatumLabelTable, OM::ModelClass);
OM_SCHEMA(PmiDatumFeatureSymbolBuilder, OM::ModelClass);

namespace {

const JAM::CreatorRegistrant s_creator(JA::GdtDatumCollection::interfaceName, "CreatePmiDatumFeatureSymbolBuilder",
    &Annot::CreateBuilder<PmiDatumFeatureSymbolBuilder, true>);

// Without those that look like digits.
constexpr std::string_view letters = "ABCDEFGHJKLMNPRSTUVWXYZ";
constexpr int longestLabel = 2;

// Counts from 0 over 23 letters: 22 gives Z, 23 gives AA (23 / 23 - 1 = 0, remainder 0), 46 gives
// BA and 551 gives ZZ.
UString AskNthLabel(std::size_t n)
{
    const std::string last(1, letters[n % letters.size()]);
    return n < letters.size() ? last : letters[n / letters.size() - 1] + last;
}

}

void Datum::SetLabel(const UString& label)
{
    if (label.empty())
        return;
    ShowLabel(label);
    UPDATE_log_entity_to_update(GetTag());
}

void Datum::TakeContentOf(const ANNOT_annotation&) { OM::AskRootOfPart<DatumLabelTable>(GetOwningPart())->Add(*this); }

void Datum::MakeLabelUnique()
{
    const DatumLabelTable* table = OM::AskRootOfPart<DatumLabelTable>(GetOwningPart());
    // Only a label that is in use gets replaced; one that breaks another rule gives another code
    // and stays.
    if (table->CheckLabel(GetDatumLabel(), GetTag()) == datumLetterIsUsed)
        SetLabel(table->AskNextLabel());
}

void DatumLabelTable::Add(const Datum& datum)
{
    // Drops the datum's own entry before it is appended, so that adding it twice leaves one entry,
    // and clears dead tags on the way.
    std::erase_if(
        m_datums.Edit(), [&](Tag known) { return known == datum.GetTag() || !TAG_ask_pointer_of_tag(known); });
    m_datums.Edit().push_back(datum.GetTag());
}

std::set<UString> DatumLabelTable::AskUsedLabels(Tag without) const
{
    std::set<UString> labels;
    // Compares owners, not tags: the instances of one PMI share its label and must not count as
    // rivals of each other.
    for (const Tag known : m_datums.Get())
        if (const auto* datum = OM::TagToTypedPointer<Datum>(known);
            datum && PMI_ask_owner(known) != PMI_ask_owner(without))
            labels.insert(datum->GetDatumLabel());
    return labels;
}

int CheckLetters(const UString& label, const std::set<UString>& used)
{
    const std::string_view text = label.utf8_str();
    if (text.empty())
        return Annot::datumLetterIsEmpty;
    if (text.find_first_not_of(' ') == text.npos)
        return datumLetterIsTooShort;
    if (label.length() > longestLabel)
        return datumLetterIsTooLong;
    if (text.find_first_not_of(letters) != text.npos)
        return datumLetterIsInvalid;
    return used.contains(label) ? datumLetterIsUsed : 0;
}

UString AskNextLetters(const std::set<UString>& used)
{
    // 23 * 24 = 552 labels, which are the 23 single letters and the 529 pairs.
    for (std::size_t n = 0; n < letters.size() * (letters.size() + 1); n++)
        if (!used.contains(AskNthLabel(n)))
            return AskNthLabel(n);
    return AskNthLabel(0);
}

int DatumLabelTable::CheckLabel(const UString& label, Tag datum) const
{
    return CheckLetters(label, AskUsedLabels(datum));
}

UString DatumLabelTable::AskNextLabel() const { return AskNextLetters(AskUsedLabels(NULL_TAG)); }

Annot::AnnotationKind PmiDatumFeatureSymbolBuilder::AskKind(const Annot::GlueBuilderData&) const
{
    return { Datum::ThisClassId, RM_annotation, RM_gdt_symbol };
}

void PmiDatumFeatureSymbolBuilder::StartEdit()
{
    m_Letter = static_cast<const Datum*>(AskObject())->GetDatumLabel();
    isInReset = false;
    isCancelled = false;
}

void PmiDatumFeatureSymbolBuilder::AddToPmi(ANNOT_annotation& annotation)
{
    Base::AddToPmi(annotation);
    OM::AskRootOfPart<DatumLabelTable>(annotation.GetOwningPart())->Add(static_cast<const Datum&>(annotation));
}

}

namespace Quor {

const PMI::DatumLabelTable& PMI_DATUM_ask_label_table()
{
    const auto* table = OM::AskRootOfPart<PMI::DatumLabelTable>(CONTEXT_ask_work_part());
    if (!table)
        ERROR_raise(Error::internal, "There is no work part");
    return *table;
}

UString PMI_DATUM_ask_next_label() { return PMI_DATUM_ask_label_table().AskNextLabel(); }

}
