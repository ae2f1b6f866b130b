#include "host/annotation/leader/leader_builder.h"

#include "host/object_model/schema.h"

namespace Quor::Annot {

OM_SCHEMA(LeaderBuilder, OM::ModelClass);
OM_SCHEMA(LeaderData, OM::ModelClass);

LeaderBuilder::LeaderBuilder() { m_Leaders = OM::NewObject<OBJECT_LIST>(); }

LeaderData::LeaderData()
{
    m_Leader = OM::NewObject<SELECT_OBJECT>();
    m_Jogs = OM::NewObject<SELECT_OBJECT_LIST>();
}

}
