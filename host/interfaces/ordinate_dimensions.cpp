/*
 * Registers the ordinate interfaces and carries out the margin operations that work on tags. Each
 * method wraps its work in an action and hands it to Call with its own name and arguments. Tags
 * are resolved inside the action, where one of the wrong type raises an error. The last function
 * makes a dimension's margin again by way of the journalled collection.
 */
#include "host/interfaces/ordinate_dimensions.h"

#include "host/part/model_update.h"

namespace Quor::JA {

namespace {

const JAM::InterfaceRegistrant<BaseOrdinateDimensionBuilder> s_builder;
const JAM::InterfaceRegistrant<OrdinateBaselineBuilder> s_baseline;
const JAM::InterfaceRegistrant<OrdinateStyleBuilder> s_style;
const JAM::InterfaceRegistrant<OrdinateDimension> s_dimension;
const JAM::InterfaceRegistrant<OrdinateMargin> s_margin;
const JAM::InterfaceRegistrant<OrdinateMarginCollection> s_margins;

// Relies on ERROR_raise not returning, since the pointer is dereferenced right after it.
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
    // Require turns away a tag that is no margin before anything is deleted.
    const auto remove = [=] { UPDATE_delete_objects_immediately({ Require(margin).GetTag() }); };
    Call(__func__, remove, margin, origin);
}

void OrdinateMargin::SetOffset(Tag margin, double offset) const
{
    const auto set = [=] { Require(margin).SetOffset(offset); };
    Call(__func__, set, margin, offset);
}

void OrdinateDimension::SetAssociativity(Tag dimension, int n, Tag object) const
{
    const auto set = [=] {
        // With another n nothing is changed, as the error comes before SetMargin.
        if (n != Annot::OrdinateDimension::marginAssociativity)
            ERROR_raise(Annot::objectIsForeign);
        Require<Annot::OrdinateDimension>(dimension).SetMargin(Require(object));
    };
    Call(__func__, set, dimension, n, object);
}

Annot::OrdinateMarginBuilder* OrdinateMarginCollection::CreateMarginBuilder(
    Annot::BaseOrdinateDimensionBuilder* parent) const
{
    const auto create = [=] { return Annot::OrdinateMarginBuilder::Create(parent); };
    return Call(__func__, create, parent);
}

Tag OrdinateMarginCollection::CreateInferredMargin(Tag origin, int subtype, const Math::Point3& place) const
{
    const auto create = [&] { return ORD_MARGIN_create_inferred_margin(origin, subtype, place); };
    return Call(__func__, create, origin, subtype, place);
}

void OrdinateMarginCollection::CreateOffsetMargin(Tag part, Tag origin, Tag margin, double offset) const
{
    // The existing margin makes the new one from the offset; part and origin go only to Call.
    const auto create = [=] { Require(margin).CreateOffsetMargin(offset); };
    Call(__func__, create, part, origin, margin, offset);
}

}

namespace Quor::Annot {

Tag JAUTL_ANN_record_inferred_margin_creation(Tag dimension)
{
    const auto* margin = OM::TagToTypedPointer<OrdinateMargin>(DIM_ORD_ask_margin(dimension));
    if (!margin || margin->CarriesOtherThan(dimension))
        return NULL_TAG;
    // Inside Annot the plain name OrdinateMargin is the model class, so the interface has to be
    // written with JA:: here.
    return Journalled<JA::OrdinateMarginCollection>().CreateInferredMargin(DIM_ORD_ask_origin_of_ordinate(dimension),
        margin->GetEntitySubtype(), ORD_MARGIN_ask_geometry(margin->GetTag()).first);
}

}
