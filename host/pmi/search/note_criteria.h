/*
 * Declares the criterion for notes, which has a single row, for the text.
 */
#pragma once

#include "host/pmi/search/criteria.h"

namespace Quor::PMI {

// Finds notes, with leaders or without.
class SearchCriteriaNoteBuilder : public SearchCriteriaBuilder {
    OM_CLASS(SearchCriteriaNoteBuilder, SearchCriteriaBuilder)
public:
    // Stands for labels too, which Matches accepts as well.
    static constexpr PMI_type_t pmiType = PMI_TYPE_note;

    bool Matches(const ANNOT_annotation& annotation) const override;

private:
    TextRow m_text { this, "ByText", "TextType", "Text" };
};

}
