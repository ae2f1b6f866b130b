#include "host/interfaces/ordinate_dimensions.h"

#include "host/part/model_update.h"

namespace Quor::JA {

namespace {

const JAM::InterfaceRegistrant<BaseOrdinateDimensionBuilder> s_builder;
const JAM::InterfaceRegistrant<OrdinateBaselineBuilder> s_baseline;
const JAM::InterfaceRegistrant<OrdinateStyleBuilder> s_style;
const JAM::InterfaceRegistrant<OrdinateMargin> s_margin;
const JAM::InterfaceRegistrant<OrdinateMarginCollection> s_margins;

template <class T = Annot::OrdinateMargin> T& Require(Tag object)
{
    T* found = OM::TagToTypedPointer<T>(object);
    if (!found)
        ERROR_raise(Annot::objectIsForeign);
    return *found;
}

}

void OrdinateMargin::Delete(Tag margin, Tag origin) const
{
    const auto remove = [=] { UPDATE_delete_objects_immediately({ Require(margin).GetTag() }); };
    Call(__func__, remove, margin, origin);
}

void OrdinateMargin::SetOffset(Tag margin, double offset) const
{
    const auto set = [=] { Require(margin).SetOffset(offset); };
    Call(__func__, set, margin, offset);
}

void OrdinateMargin::SetPlace(Tag margin, double along, double across) const
{
    const auto set = [=] { Require(margin).SetPlace({ along, across }); };
    Call(__func__, set, margin, along, across);
}

void OrdinateMarginCollection::CreateMargin(Tag origin, bool horizontal, double along, double across) const
{
    const auto create = [=] {
        Annot::OrdinateMargin::Create(
            Require<Annot::OrdinateOriginDimension>(origin), horizontal, { along, across }, false);
    };
    Call(__func__, create, origin, horizontal, along, across);
}

void OrdinateMarginCollection::CreateOffsetMargin(Tag part, Tag origin, Tag margin, double offset) const
{
    const auto create = [=] { Require(margin).CreateOffsetMargin(offset); };
    Call(__func__, create, part, origin, margin, offset);
}

}
