/*
 * Offers the methods by which a dimension can measure, and beside them the direction of a
 * point-to-point dimension and the toggle for a secondary depth callout. Sets of methods travel as
 * bit masks in which the bit number is the method's position in the list. One mask, kept by the
 * builder, decides which methods are listed, another which are grey. Each change of the method or
 * the direction toggle leads through update to a fresh decision on whether the vector shows.
 */
#include "host/blocks/dimension/dimension_measurement_block.h"

#include <bit>

#include "host/annotation/dimension/dimension_builder.h"
#include "host/dialog/framework.h"
#include "host/geometry/features.h"
#include "host/object_model/schema.h"
#include "host/part/occurrences.h"
#include "host/pmi/design_in_context.h"

namespace Quor::AnnotUI {

OM_SCHEMA(UICompDimensionMeasurement, OM::Component, OM_ATTRIBUTE(0, m_method), OM_ATTRIBUTE(1, m_specifyDirection),
    OM_ATTRIBUTE(2, m_direction), OM_ATTRIBUTE(3, m_secondaryCallout));

int AskMethodsOfSet(int setMethod)
{
    // A baseline set allows what a chain does and perpendicular too; any other value, such as no
    // set, allows every method.
    constexpr int ofChain = MaskOf({ MethodInferred, MethodHorizontal, MethodVertical, MethodParallel });
    switch (setMethod) {
    case Annot::chainSet: return ofChain;
    case Annot::baselineSet: return ofChain | MaskOf({ MethodPerpendicular });
    default: return allMethods;
    }
}

void UICompDimensionMeasurement::init(OM::MethodicObject* builder)
{
    Base::init(builder);
    create_tree(builder, true);
}

void UICompDimensionMeasurement::set_default_configuration()
{
    m_method->set_title("Method");
    // The order matters: a title's position is its method number, as the loops over the items
    // below take it.
    m_method->set_titles({ "Inferred", "Horizontal", "Vertical", "Point-to-Point", "Perpendicular", "Cylindrical",
        "Angular", "Radial", "Diametral", "Hole Callout" });
    m_method->mark_scene_item();
    m_specifyDirection->set_title("Specify Direction");
    m_direction->set_label_string("Specify Vector");
    m_direction->SetStepStatus(UIFW_STEP_optional);
    m_secondaryCallout->set_title("Create Secondary Depth Dimension");
    m_secondaryCallout->set_visibility(false);
}

void UICompDimensionMeasurement::set_property(const Property::Value* value)
{
    // The property takes the same way as a direct call, so the list and the present choice follow
    // at once.
    if (value->IsNamed("AvailableMethods"))
        SetAvailableMethodsMask(value->GetInteger());
    else
        Base::set_property(value);
}

void UICompDimensionMeasurement::CommandPostConstructor()
{
    // The mask is the builder's own, so it isn't written again, but the list is rebuilt from it
    // and a remembered method outside it is replaced. The vector comes second because its
    // visibility depends on the method that results.
    SetAvailableMethodsMask(GetAvailableMethodsMask());
    UpdatePointToPointVectorVisibility();
}

OM::UpdateResult UICompDimensionMeasurement::update()
{
    // The view in which the vector was given is stored along with it.
    if (m_direction->HasChanged())
        GetBuilder()->SetDirectionView(m_direction->ask_git()->ask_context()->view);
    UpdatePointToPointVectorVisibility();
    return OM::UpdateResult::tellOwner;
}

void UICompDimensionMeasurement::SetAvailableMethodsMask(int mask)
{
    if (mask != GetAvailableMethodsMask())
        GetBuilder()->SetAvailableMethods(mask);
    for (int method = 0; method < m_method->ask_num_items(); method++)
        m_method->set_enum_visibility(method, mask & MaskOf({ method }));
    // The lowest set bit is the first method left: for mask 12 (binary 1100) and method 0, method
    // 2 is taken. An empty mask keeps the present method, since countr_zero of 0 would give the
    // width of the type, a number past the list.
    if (mask && !(mask & MaskOf({ GetMethod() })))
        m_method->set_value(std::countr_zero(static_cast<unsigned>(mask)));
}

void UICompDimensionMeasurement::SetSensitivityMethodsMask(int mask)
{
    // The present method stays chosen even when it turns grey here.
    for (int method = 0; method < m_method->ask_num_items(); method++)
        m_method->set_enum_sensitivity(method, mask & MaskOf({ method }));
}

// Direction

const Annot::DimensionGlueBuilder* UICompDimensionMeasurement::GetDimensionBuilder() const
{
    return OM::Cast<const Annot::DimensionGlueBuilder>(Annot::GlueBuilder::FindAbove(*GetBuilder()));
}

bool UICompDimensionMeasurement::IsDirectionApplicable() const
{
    // A method chosen by the user decides alone. For the inferred one the class of the dimension
    // built so far does, and without a builder or a dimension the answer is false.
    if (GetMethod() != MethodInferred)
        return GetMethod() == MethodParallel;
    const Annot::DimensionGlueBuilder* builder = GetDimensionBuilder();
    return builder && builder->GetDimension() && builder->GetDimension()->GetClassType() == Annot::parallelClass;
}

void UICompDimensionMeasurement::UpdatePointToPointVectorVisibility()
{
    m_specifyDirection->set_visibility(IsDirectionApplicable());
    // Needs the toggle as well. The toggle keeps its value while hidden, so the vector returns
    // with it when the method allows a direction again.
    m_direction->set_visibility(IsDirectionApplicable() && m_specifyDirection->ask_value());
}

void UICompDimensionMeasurement::ResetMeasurementVector()
{
    // Vector and view go together, so that no view is left over from a dropped direction.
    m_direction->clear();
    GetBuilder()->SetDirectionView(NULL_TAG);
}

// Callouts

void UICompDimensionMeasurement::SetPartOccurrence(Tag object, UICOMP_selection* reference)
{
    GetBuilder()->SetPartOccurrence(GetPartOccurrenceFromSelection(object, reference));
}

Tag UICompDimensionMeasurement::GetPartOccurrenceFromSelection(Tag object, const UICOMP_selection* reference)
{
    const std::optional<SEL_selected_object_s> pick = reference->ask_last();
    if (!object || !pick || PMI::IPMIDesignInContextManager::IsDesignInContext())
        return NULL_TAG;
    // The last pick itself knows through which component it was made; for another object its
    // parent occurrence is asked instead.
    return pick->object == object ? SEL_ask_selected_part_occ(&*pick) : OCC_ask_parent_part_occ(object);
}

void UICompDimensionMeasurement::UpdateSecondaryCalloutToggle(bool isAllowed)
{
    m_secondaryCallout->set_visibility(isAllowed);
    m_secondaryCallout->set_sensitivity(isAllowed);
    // Set only when it is on, so a toggle that is already off isn't written again.
    if (!isAllowed && m_secondaryCallout->ask_value())
        m_secondaryCallout->set_value(false);
}

void UICompDimensionMeasurement::DisableSecondaryCalloutToggle()
{
    UpdateSecondaryCalloutToggle(false);
    // The call before has hidden the toggle along with greying it, so it must be shown again after
    // that.
    m_secondaryCallout->set_visibility(true);
}

void UICompDimensionMeasurement::ProcessSecondaryCalloutAlert(int holeError, int threadError)
{
    const Annot::DimensionGlueBuilder* builder = GetDimensionBuilder();
    const auto* hole = builder ? Headless::FindHole(builder->GetAssociativity(0).assoc_object_1) : nullptr;
    // A hole without a thread has no thread depth to miss. This must come before the test below:
    // with errors 0 and 1 for such a hole, both are then 0 and no alert appears.
    if (hole && hole->GetThread().empty())
        threadError = 0;
    if (!m_secondaryCallout->ask_value() || (!holeError && !threadError))
        return;
    // A lone error names its own depth, two errors name both.
    const char* depths = !threadError ? "hole depth" : !holeError ? "thread depth" : "hole depth and the thread depth";
    UIFW_ask_uifw()->alert(STR_format("No secondary dimension can be created for the %s in this plane.", depths));
}

}
