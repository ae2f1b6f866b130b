#include "host/pmi/search/note_criteria.h"

#include "host/automation/interface_registry.h"
#include "host/object_model/schema.h"

namespace Quor::PMI {

OM_SCHEMA(SearchCriteriaNoteBuilder, OM::ModelClass);

namespace {

const JAM::CreatorRegistrant s_creator("OrvoOpen.Annotations.SearchModelViewCollection", "CreateNoteCriteriaBuilder",
    &SearchCriteriaBuilder::Create<SearchCriteriaNoteBuilder>);

}

bool SearchCriteriaNoteBuilder::Matches(const ANNOT_annotation& annotation) const
{
    const PMI_type_t type = annotation.GetPmiType();
    return (type == PMI_TYPE_note || type == PMI_TYPE_label)
        && (!m_ByText || TextHolds(AskPlainText(annotation), m_TextType, m_Text));
}

}
