#include "host/pmi/search/criteria.h"

#include <algorithm>
#include <cmath>

#include "host/annotation/text/text_markup.h"
#include "host/object_model/schema.h"
#include "host/system/errors.h"

namespace Quor::PMI {

OM_SCHEMA(SearchCriteria, OM::ModelClass);
OM_SCHEMA(SearchCriteriaBuilder, OM::AbstractModelClass);

SearchCriteria* SearchCriteria::Create(Tag part, PMI_type_t type)
{
    auto* criterion = OM::NewObject<SearchCriteria>();
    criterion->SetOwningPart(part);
    criterion->m_type = type;
    return criterion;
}

bool SearchCriteria::Matches(const ANNOT_annotation& annotation) const { return m_rows && m_rows->Matches(annotation); }

int SearchCriteriaBuilder::Create(int classId, PMI_type_t type, Tag part, Tag criterion, JAX_BASE_BUILDER** builder)
{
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
    auto* builder = static_cast<SearchCriteriaBuilder*>(OM::ObjectFactory::CreateObject(classId, 1, nullptr));
    if (values)
        for (const BuilderProperty& property : values->GetProperties())
            property.Of(*builder).Set(property.Get());
    return builder;
}

int SearchCriteriaBuilder::Commit()
{
    auto* criterion = OM::Cast<SearchCriteria>(AskObject());
    if (!criterion)
        return Error::internal;
    criterion->m_rows = NewBuilder(GetClassId(), this);
    return 0;
}

bool SearchCriteriaBuilder::TextHolds(const UString& text, int match, const UString& wanted)
{
    return match == contains ? text.find(wanted, 0) != UString::npos : text == wanted;
}

bool SearchCriteriaBuilder::NumberHolds(std::optional<double> number, int comparison, double wanted)
{
    constexpr double roundingError = 1e-9;
    if (!number)
        return false;
    if (std::abs(*number - wanted) <= roundingError)
        return comparison == atMost || comparison == equal || comparison == atLeast;
    return *number < wanted ? comparison < equal : comparison > equal;
}

UString SearchCriteriaBuilder::AskPlainText(const ANNOT_annotation& annotation)
{
    TEXT_lines_s lines;
    for (const TEXT_lines_s& record : annotation.GetTexts())
        lines.insert(lines.end(), record.begin(), record.end());
    const UString markup = TEXT_join_lines(lines);

    std::string text;
    TC_PARSE_search search(markup, true);
    while (const TC_PARSE_token_s* token = search.Next()) {
        if (token->type == TC_PARSE_plain_text)
            text += TC_PARSE_unescape(token->text.utf8_str()).utf8_str();
        else if (token->type == TC_PARSE_fraction)
            text += TC_PARSE_unescape((token->name + "/" + token->value).utf8_str()).utf8_str();
    }
    std::ranges::replace(text, '\n', ' ');
    return text;
}

}
