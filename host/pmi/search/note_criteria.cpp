/*
 * Matches notes and labels alike by their whole text, and registers the function that creates such
 * a criterion.
 */
#include "host/pmi/search/note_criteria.h"

#include "host/interfaces/pmi_search.h"
#include "host/object_model/schema.h"

namespace Quor::PMI {

OM_SCHEMA(SearchCriteriaNoteBuilder, OM::ModelClass);

namespace {

const JAM::CreatorRegistrant s_creator(JA::SearchModelViewCollection::interfaceName, "CreateNoteCriteriaBuilder",
    &SearchCriteriaBuilder::Create<SearchCriteriaNoteBuilder>);

}

bool SearchCriteriaNoteBuilder::Matches(const ANNOT_annotation& annotation) const
{
    // The type is tested first, so the text of other annotations isn't compared.
    const PMI_type_t type = annotation.GetPmiType();
    return (type == PMI_TYPE_note || type == PMI_TYPE_label) && WholeTextHolds(m_text, annotation);
}

}
