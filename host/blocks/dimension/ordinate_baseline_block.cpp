/*
 * Lets the user choose the baseline direction of an ordinate origin and reverse the baseline or
 * its perpendicular. The builder holds the origin in use and the two reversals; the arrows are
 * redrawn from it after each change. update() writes the user's change to the builder, records its
 * kind in m_changeReason and tells the owner, which can then ask for that reason. Picked vectors
 * are collected in m_vectors, so that DeleteVectors() can later remove those that the origin
 * doesn't use.
 */
#include "host/blocks/dimension/ordinate_baseline_block.h"

#include "host/annotation/core/seen_places.h"
#include "host/annotation/dimension/dimension_layout.h"
#include "host/dialog/context_menu.h"
#include "host/geometry/directions.h"
#include "host/interfaces/ordinate_dimensions.h"
#include "host/object_model/schema.h"
#include "host/part/model_update.h"

namespace Quor::AnnotUI {

OM_SCHEMA(UICompOrdinateBaseline, OM::Component, OM_ATTRIBUTE(0, m_direction), OM_ATTRIBUTE(1, m_activateBaseline),
    OM_ATTRIBUTE(2, m_activatePerpendicular), OM_ATTRIBUTE(3, m_baselineHandle), OM_ATTRIBUTE(4, m_perpendicularHandle),
    OM_ATTRIBUTE(5, m_changeReason), OM_ATTRIBUTE(6, m_vectors));

Annot::OrdinateBaselineBuilder* UICompOrdinateBaseline::GetBuilder() const
{
    return OM::Cast<Annot::OrdinateBaselineBuilder>(ask_component());
}

void UICompOrdinateBaseline::init(OM::MethodicObject* builder)
{
    Base::init(builder);
    create_tree(builder, true);
}

void UICompOrdinateBaseline::set_default_configuration()
{
    m_direction->set_label_string("Specify Baseline Direction");
    m_activateBaseline->set_title("Activate Baseline");
    m_activatePerpendicular->set_title("Activate Perpendicular");
    m_baselineHandle->set_title("Reverse Baseline");
    m_perpendicularHandle->set_title("Reverse Perpendicular");
}

// The direction is that of an origin.
bool UICompOrdinateBaseline::SaveChildMemory(UICOMP* child) { return OM::Cast<UICOMP_toggle>(child); }

void UICompOrdinateBaseline::InitializeForSelectedOrdinateOriginDim(
    Tag origin, bool activateBaseline, bool activatePerpendicular, bool enable)
{
    // Must come first: the lines below read the origin back from the builder, without a test for
    // null.
    Journalled<JA::OrdinateBaselineBuilder>().SetOriginInUse(GetBuilder(), origin);
    SetSensitivity(true);
    SetActivateBaseline(activateBaseline);
    SetActivatePerpendicular(activatePerpendicular);
    m_direction->set_vector(GetBuilder()->GetOriginInUse()->GetBaselineDirection());
    for (UICOMP* control : std::initializer_list<UICOMP*> { m_direction, m_baselineHandle, m_perpendicularHandle })
        control->set_sensitivity(enable);
    SetBaselineHandleVisible(enable);
    SetPerpendicularHandleVisible(enable);
    // While an object is edited, its own style gives the positive directions, not that of the
    // origin.
    UpdateFromStyle(ask_edit_object() ? OM_ask_object_tag(ask_edit_object()) : origin);
}

void UICompOrdinateBaseline::UpdateFromStyle(Tag origin)
{
    // The left quadrants reverse the baseline and the lower ones the perpendicular. So upperLeft
    // sets only the first, lowerRight only the second, lowerLeft both, and the remaining quadrant
    // neither.
    const Annot::OrdinateDirection positive = ANN_ask_object_ordinate_preferences(origin).positiveDirection;
    GetBuilder()->SetReverseBaseline(positive == Annot::upperLeft || positive == Annot::lowerLeft);
    GetBuilder()->SetReversePerpendicular(positive == Annot::lowerRight || positive == Annot::lowerLeft);
    UpdateBaselineHandleDisplay();
}

void UICompOrdinateBaseline::UpdateBaselineHandleDisplay()
{
    // Without an origin there is no place for the arrows, and they stay as they were.
    const Annot::OrdinateOriginDimension* origin = GetBuilder()->GetOriginInUse();
    if (!origin)
        return;
    // The vector is given in the plane of the origin, so it is mapped to the model and then to the
    // work view before it is normalized. A reversal only changes the sign.
    const auto show = [=](UICOMP_direction* handle, const Math::Vector3& inPlane, bool isReversed) {
        handle->set_origin(Annot::ToWorkView(*origin, origin->GetOrigin()));
        handle->set_direction(
            Math::Unit(Annot::ToWorkView(*origin, origin->FromPlane(inPlane))) * (isReversed ? -1 : 1));
    };
    show(m_baselineHandle, origin->GetBaseline(), GetBuilder()->GetReverseBaseline());
    show(m_perpendicularHandle, Annot::Left(origin->GetBaseline()), GetBuilder()->GetReversePerpendicular());
}

void UICompOrdinateBaseline::DeleteVectors()
{
    const Annot::OrdinateOriginDimension* origin = GetBuilder()->GetOriginInUse();
    std::vector<Tag> unused;
    for (const Tag tag : m_vectors.Get()) {
        const auto* vector = OM::TagToTypedPointer<DIRR_direction>(tag);
        // Skips vectors that no longer exist and the one that the origin in use still refers to.
        if (!vector || (origin && origin->GetBaselineDirection() == tag))
            continue;
        unused.push_back(tag);
        // Hidden parent points go with their vector. Visible ones are kept.
        for (const RM_entity* parent : vector->dependence.GetParents())
            if (parent && parent->hidden && parent->GetEntityType() == RM_point)
                unused.push_back(parent->GetTag());
    }
    // The list and the field let go of the vectors before these are deleted, so neither is left
    // with a tag of a deleted object.
    m_vectors = std::vector<Tag>();
    m_direction->clear();  // With the first point of a direction that wasn't finished
    UPDATE_delete_objects_immediately(unused);
}

OM::UpdateResult UICompOrdinateBaseline::update()
{
    Annot::OrdinateBaselineBuilder* builder = GetBuilder();
    // Holds for both arrows; the other two branches replace it.
    m_changeReason = DirectionReversed;
    if (m_baselineHandle->HasChanged()) {
        // The arrow only signals a click, so the new state is the opposite of the builder's: false
        // becomes true, and the next click makes it false again.
        builder->SetProperty("ReverseBaseline", !builder->GetReverseBaseline(), true);
    } else if (m_perpendicularHandle->HasChanged()) {
        builder->SetProperty("ReversePerpendicular", !builder->GetReversePerpendicular(), true);
    } else if (m_direction->HasChanged()) {
        m_changeReason = GeometryChanged;
        // Each picked vector is recorded, also when a later one replaces it; otherwise
        // DeleteVectors() couldn't find the earlier ones.
        std::vector<Tag> vectors = m_vectors.Get();
        vectors.push_back(m_direction->ask_vector());
        m_vectors = vectors;
        Journalled<JA::OrdinateBaselineBuilder>().ApplyDirection(builder);
    } else {
        m_changeReason = ActivationChanged;
    }
    UpdateBaselineHandleDisplay();
    return OM::UpdateResult::tellOwner;
}

int UICompOrdinateBaseline::ask_num_popup_items(GIT_popup_event_s*) { return CanReverse() ? 2 : 0; }

int UICompOrdinateBaseline::ask_popup_items(GIT_popup_event_s* event, DYN_POP_item_s** items)
{
    // Writes exactly as many items as ask_num_popup_items() announces, since both depend on
    // CanReverse(): two or none. The action captures the handle by value, because it runs after
    // the loop has ended.
    if (CanReverse())
        for (UICOMP_direction* handle : { m_baselineHandle.Get(), m_perpendicularHandle.Get() })
            **items++ = { .label = handle->ask_title(), .action = [handle] { handle->user_reverse(); } };
    return ask_num_popup_items(event);
}

}
