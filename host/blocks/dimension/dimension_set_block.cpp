/*
 * Lets the user put a dimension into a chain or baseline set, by picking the set or a dimension to
 * go on from. The method list comes first in the logic: it decides whether the selection shows,
 * and the filter then tests each candidate dimension against it. Both the filter and the greying
 * of methods rest on the masks of AskMethodsOfSet.
 */
#include "host/blocks/dimension/dimension_set_block.h"

#include "host/annotation/dimension/dimension_builder.h"
#include "host/annotation/dimension/dimension_sets.h"
#include "host/blocks/dimension/dimension_measurement_block.h"
#include "host/object_model/schema.h"

namespace Quor::AnnotUI {

OM_SCHEMA(UICompDimensionSet, OM::Component, OM_ATTRIBUTE(0, m_dimensionOrSet), OM_ATTRIBUTE(1, m_method));

namespace {

// Compares how the dimension itself measures with what the set allows: a perpendicular one fits a
// baseline set but not a chain.
bool CanBeMember(Tag dimension, int setMethod)
{
    return AskMethodsOfSet(setMethod)
        & MaskOf({ Annot::DimensionMeasurementBuilder::GetMeasurementMethodFromObject(dimension) });
}

}

void UICompDimensionSet::init(OM::MethodicObject* builder)
{
    Base::init(builder);
    create_tree(builder, true);
}

void UICompDimensionSet::set_default_configuration()
{
    m_method->set_title("Method");
    m_method->set_titles({ "None", "Chain", "Baseline" });
    m_dimensionOrSet->set_label_string("Select Dimension or Set");
    m_dimensionOrSet->set_cue("Select the dimension or set to continue");
    m_dimensionOrSet->SetAutomaticProgression(true);
    SEL_enable_filter_triples(m_dimensionOrSet->ask_filter(),
        { { RM_dimension, RM_any, RM_any }, { RM_dimension_set, RM_any, RM_any } }, true);
}

OM::UpdateResult UICompDimensionSet::update()
{
    if (m_method->HasChanged())
        ShowSelectionForMethod();
    return OM::UpdateResult::tellOwner;
}

void UICompDimensionSet::filter(UIFW_git_client*, Tag object, bool* accept)
{
    const auto* builder = OM::Cast<Annot::DimensionGlueBuilder>(ask_builder());
    const auto* dimension = OM::TagToTypedPointer<Annot::MeasurementDimension>(object);
    // A set keeps the verdict it came with. Other objects can only lose theirs: they must be a
    // dimension other than the one being built, not retained, free to change its set, and fit for
    // the chosen method.
    if (!DIM_SET_is_dimension_set(object))
        *accept = *accept && dimension && dimension != builder->GetDimension() && !dimension->IsRetained()
            && dimension->CanChangeSet() && CanBeMember(object, GetMethod());
}

Tag UICompDimensionSet::GetDimensionOrSet() const
{
    const std::optional<SEL_selected_object_s> pick = m_dimensionOrSet->ask_last();
    return pick ? pick->object : NULL_TAG;
}

void UICompDimensionSet::UpdateDimensionSetMethodSensitivity(Tag dimensionOrSet, int measurementMethod)
{
    // Both the new dimension's method and a picked dimension must fit; a picked set isn't tested.
    // With a perpendicular method the chain turns grey, while "None" is never touched here.
    for (const int method : { Annot::chainSet, Annot::baselineSet })
        m_method->set_enum_sensitivity(method,
            AskMethodsOfSet(method) & MaskOf({ measurementMethod })
                && (!DIM_is_dimension(dimensionOrSet) || CanBeMember(dimensionOrSet, method)));
}

}
