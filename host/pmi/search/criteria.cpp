/*
 * Keeps the values of a criterion's page in a builder that the criterion owns, and matches
 * annotations through it. Opening the page makes a separate builder filled from the stored one;
 * Commit stores a fresh copy of the page's builder in turn. Until the first commit there is no
 * stored builder, and the criterion matches nothing.
 */
#include "host/pmi/search/criteria.h"

#include <algorithm>

#include "host/automation/builder_copy.h"
#include "host/automation/description.h"
#include "host/object_model/schema.h"
#include "host/system/errors.h"

namespace Quor::PMI {

OM_SCHEMA(SearchCriteria, OM::ModelClass);
OM_SCHEMA(SearchCriteriaBuilder, OM::AbstractModelClass);

static const Headless::Describer<SearchCriteria> s_describer(
    [](const SearchCriteria& criterion, Headless::Description& text) { text.AddPart("rows", criterion.GetRows()); });

SearchCriteria* SearchCriteria::Create(Tag part, PMI_type_t type)
{
    auto* criterion = OM::NewObject<SearchCriteria>();
    criterion->SetOwningPart(part);
    criterion->m_type = type;
    return criterion;
}

// Takes over part, type and rows. The fields isEdited and legacyDatums stay as they are in a new
// criterion.
SearchCriteria* SearchCriteria::Copy() const
{
    SearchCriteria* copy = Create(GetOwningPart(), m_type);
    if (m_rows)
        copy->m_rows = SearchCriteriaBuilder::NewBuilder(m_rows->GetClassId(), m_rows);
    return copy;
}

SearchCriteria* SearchCriteria::CopyForDatum(const UString& letter) const
{
    // The copy has rows of its own, so setting the datum there leaves this criterion as it was.
    // Without rows it is a plain copy.
    SearchCriteria* copy = Copy();
    if (copy->m_rows) {
        copy->m_rows->SetProperty("DatumToggle", true);
        copy->m_rows->SetProperty("DatumText", letter);
    }
    return copy;
}

bool SearchCriteria::Matches(const ANNOT_annotation& annotation) const { return m_rows && m_rows->Matches(annotation); }

int SearchCriteriaBuilder::Create(int classId, PMI_type_t type, Tag part, Tag criterion, JAX_BASE_BUILDER** builder)
{
    // The type must agree because the stored rows are written into a builder of the given class.
    // On an error the caller's pointer stays untouched.
    auto* edited = OM::TagToTypedPointer<SearchCriteria>(criterion);
    if (!edited || edited->GetPmiType() != type)
        return Error::internal;
    *builder = NewBuilder(classId, edited->m_rows);
    (*builder)->SetOwningPart(part);
    (*builder)->SetObject(edited);
    return 0;
}

SearchCriteriaBuilder* SearchCriteriaBuilder::NewBuilder(int classId, const SearchCriteriaBuilder* values)
{
    // The class must derive from SearchCriteriaBuilder, as the cast doesn't check it. The list of
    // rows needs no copying: the rows enter themselves when the new builder is constructed.
    auto* builder = static_cast<SearchCriteriaBuilder*>(OM::ObjectFactory::CreateObject(classId, 1, nullptr));
    if (values)
        BuilderCopy(*values).WriteTo(*builder);
    return builder;
}

int SearchCriteriaBuilder::Commit()
{
    auto* criterion = OM::Cast<SearchCriteria>(AskObject());
    if (!criterion)
        return Error::internal;
    // Stores a copy, so that further changes on the page reach the criterion only with the next
    // commit.
    criterion->m_rows = NewBuilder(GetClassId(), this);
    return 0;
}

// A row that is on below one that is off doesn't count here.
bool SearchCriteriaBuilder::HasRowSwitchedOn() const { return std::ranges::any_of(m_rows, &SearchRow::Counts); }

bool SearchCriteriaBuilder::NeedsRowAbove(std::string_view flag) const
{
    // Compares the names as text, not as pointers. An unknown name gives false.
    const auto row = std::ranges::find(m_rows, flag, &SearchRow::GetFlag);
    return row != m_rows.end() && (*row)->NeedsRowAbove();
}

bool SearchCriteriaBuilder::WholeTextHolds(const TextRow& row, const ANNOT_annotation& annotation)
{
    if (!row.Counts())
        return true;
    // Joins the lines of all records, so a row that wants equality is compared with the whole text
    // and not with one record.
    TEXT_lines_s lines;
    for (const TEXT_lines_s& record : annotation.GetTexts())
        lines.insert(lines.end(), record.begin(), record.end());
    return row.Holds(TEXT_join_lines(lines), annotation.GetOwningPart());
}

}
