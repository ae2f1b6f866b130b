#pragma once

#include "host/annotation/core/annotation_object.h"
#include "host/automation/builder_base.h"
#include "host/pmi/search/criteria_rows.h"

namespace Quor::PMI {

// One criterion of a search: a PMI of its type matches when all rows that are switched on hold.
class SearchCriteria : public OM::TaggedObject {
    OM_CLASS(SearchCriteria, OM::TaggedObject)
public:
    static SearchCriteria* Create(Tag part, PMI_type_t type);

    SearchCriteria* Copy() const;

    // Of a criterion for frames: one that also asks for this datum.
    SearchCriteria* CopyForDatum(const UString& letter) const;

    PMI_type_t GetPmiType() const { return m_type; }

    // By what the annotation says now. Nothing matches before the criterion's page was confirmed.
    bool Matches(const ANNOT_annotation& annotation) const;

    // It has been confirmed before, so that its page opens with its values.
    OM::Field<bool> isEdited { this };

    // Older releases stored several datum letters with one criterion for frames. A search splits it when it opens.
    OM::Field<std::vector<UString>> legacyDatums { this };

    // None before its page was confirmed.
    const SearchCriteriaBuilder* GetRows() const { return m_rows; }

private:
    friend class SearchCriteriaBuilder;

    OM::Field<PMI_type_t> m_type { this };
    OM::OwnedField<SearchCriteriaBuilder> m_rows { this };
};

// The rows of a criterion of one type.
class SearchCriteriaBuilder : public JAX_BASE_BUILDER {
    OM_CLASS(SearchCriteriaBuilder, JAX_BASE_BUILDER)
public:
    // For a criterion of the builder's type.
    template <class Builder> static int Create(Tag part, Tag criterion, JAX_BASE_BUILDER** builder)
    {
        return Create(Builder::ThisClassId, Builder::pmiType, part, criterion, builder);
    }

    virtual bool HasRowSwitchedOn() const;

    // Whether the row that this property switches on counts only together with the one above it.
    bool NeedsRowAbove(std::string_view flag) const;

    virtual bool Matches(const ANNOT_annotation& annotation) const = 0;

    int Commit() override;

protected:
    // Whether the row holds for all that the annotation says.
    static bool WholeTextHolds(const TextRow& row, const ANNOT_annotation& annotation);

private:
    friend class SearchCriteria;
    friend class SearchRow;

    static int Create(int classId, PMI_type_t type, Tag part, Tag criterion, JAX_BASE_BUILDER** builder);
    static SearchCriteriaBuilder* NewBuilder(int classId, const SearchCriteriaBuilder* values);

    std::vector<const SearchRow*> m_rows;  // Members of this builder
};

}
