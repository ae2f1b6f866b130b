#pragma once

#include <optional>

#include "host/annotation/core/annotation_object.h"
#include "host/automation/builder_base.h"

namespace Quor::PMI {

class SearchCriteriaBuilder;

// One criterion of a search: a PMI of its type matches when all rows that are switched on hold.
class SearchCriteria : public OM::TaggedObject {
    OM_CLASS(SearchCriteria, OM::TaggedObject)
public:
    static SearchCriteria* Create(Tag part, PMI_type_t type);

    PMI_type_t GetPmiType() const { return m_type; }

    // By what the annotation says now. Nothing matches before the criterion's page was confirmed.
    bool Matches(const ANNOT_annotation& annotation) const;

    // It has been confirmed before, so that its page opens with its values.
    OM::Field<bool> isEdited { this };

private:
    friend class SearchCriteriaBuilder;

    OM::Field<PMI_type_t> m_type { this };
    OM::OwnedField<SearchCriteriaBuilder> m_rows { this };
};

// The rows of a criterion of one type. Each has a flag "By…" that switches it on.
class SearchCriteriaBuilder : public JAX_BASE_BUILDER {
    OM_CLASS(SearchCriteriaBuilder, JAX_BASE_BUILDER)
public:
    enum TextMatch { equals, contains };
    enum Comparison { less, atMost, equal, atLeast, greater };

    // For a criterion of the builder's type.
    template <class Builder> static int Create(Tag part, Tag criterion, JAX_BASE_BUILDER** builder)
    {
        return Create(Builder::ThisClassId, Builder::pmiType, part, criterion, builder);
    }

    virtual bool HasRowSwitchedOn() const = 0;
    virtual bool Matches(const ANNOT_annotation& annotation) const = 0;

    int Commit() override;

protected:
    static bool TextHolds(const UString& text, int match, const UString& wanted);

    // False for a PMI that lacks the number.
    static bool NumberHolds(std::optional<double> number, int comparison, double wanted);

    // Without formatting and symbols; a blank stands between its lines.
    static UString AskPlainText(const ANNOT_annotation& annotation);

private:
    static int Create(int classId, PMI_type_t type, Tag part, Tag criterion, JAX_BASE_BUILDER** builder);
    static SearchCriteriaBuilder* NewBuilder(int classId, const SearchCriteriaBuilder* values);
};

}
