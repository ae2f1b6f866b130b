#include "host/interfaces/features.h"

namespace Quor::JA {

namespace {

const JAM::InterfaceRegistrant<FeatureCollection> s_collection;
const JAM::InterfaceRegistrant<FeatureBuilder> s_feature;
const JAM::InterfaceRegistrant<MasterCutBuilder> s_masterCut;
const JAM::InterfaceRegistrant<ExtrudeBuilder> s_extrude;
const JAM::InterfaceRegistrant<Limits> s_limits;
const JAM::InterfaceRegistrant<Extend> s_extend;

const JAM::CreatorRegistrant s_creator(
    FeatureCollection::interfaceName, "CreateMasterCutBuilder", &MASTER_CUT_BUILDER::Create);

}

int FeatureBuilder::CommitFeature(JAX_BASE_BUILDER* builder, Tag* feature) const
{
    *feature = NULL_TAG;
    const auto commit = [=] { return builder->Commit(); };
    const int code = CallForCode(__func__, commit, builder);
    if (code == 0)
        *feature = OM_ask_object_tag(builder->AskObject());
    return code;
}

}
