/*
 * Shows which value a dimension takes and whether it drives, and carries what the user enters to
 * one of two places. Normally update() writes an expression or its removal to the block's own
 * builder and marks the edit as pending. After StartEditing() the next number goes to another,
 * existing dimension instead, through a temporary builder that is committed at once.
 * m_otherDimension decides between the two, and picking a reference clears it. A number of 0 in
 * the builder stands for "none given", and the measured value is displayed then.
 */
#include "host/blocks/dimension/driving_value_block.h"

#include "host/annotation/dimension/dimension_builder.h"
#include "host/annotation/dimension/sketches.h"
#include "host/interfaces/session.h"
#include "host/object_model/schema.h"
#include "host/system/errors.h"

namespace Quor::AnnotUI {

OM_SCHEMA(UICompDrivingValue, OM::Component, OM_ATTRIBUTE(0, m_method), OM_ATTRIBUTE(1, m_reference),
    OM_ATTRIBUTE(2, m_name), OM_ATTRIBUTE(3, m_expression), OM_ATTRIBUTE(4, m_number), OM_ATTRIBUTE(5, m_entry),
    OM_ATTRIBUTE(6, m_otherDimension));

void UICompDrivingValue::init(OM::MethodicObject* builder)
{
    // The base comes first, because create_tree() calls create_child_component(), which already
    // asks the builder for its sketch.
    Base::init(builder);
    create_tree(builder, true);
}

UICOMP* UICompDrivingValue::create_child_component(const OM::AttributeId& key)
{
    // The key is recognized by its address, not by its content. Outside a sketch m_entry therefore
    // stays null, which is why set_default_configuration() doesn't touch it.
    return &key == &m_entryAttId && !IsSketch() ? nullptr : Base::create_child_component(key);
}

void UICompDrivingValue::set_default_configuration()
{
    m_method->set_title("Method");
    m_method->set_titles({ "Inferred", "Driving", "Reference" });
    m_reference->set_title("Reference");
    m_name->set_title("Name");
    m_expression->set_title("Expression");
    m_number->set_title("Value");
    for (UICOMP* field : std::initializer_list<UICOMP*> { m_name, m_expression, m_number })
        field->mark_scene_item();
}

bool UICompDrivingValue::KeepsReferenceScope() const
{
    // The first test keeps NULL_TAG on both sides from counting as a match.
    return IsSketch() && GetBuilder()->GetSketch() == SKET_ask_active_sketch();
}

void UICompDrivingValue::ShowFieldsForMethod()
{
    // With the current solver the toggle replaces the method choice. A dimension that doesn't
    // drive shows none of the value fields, except the number while another dimension is being
    // edited.
    const Annot::DrivingValue value = GetBuilder()->GetDrivingValue();
    const bool hasToggle = Sketch::IsCurrentSolverInUse();
    m_method->set_visibility(!hasToggle);
    m_reference->set_visibility(hasToggle);
    m_number->set_visibility(value.drives || m_otherDimension);
    m_name->set_visibility(value.drives);
    m_expression->set_visibility(value.drives);
}

void UICompDrivingValue::refresh_dialog()
{
    Base::refresh_dialog();
    m_expression->ShowWithoutWriting(OM::TagToTypedPointer<EXP_expression>(GetBuilder()->GetNumberExpression()));
    // The builder keeps its 0, so a measured 25 on display doesn't become a given value.
    if (GetBuilder()->GetNumber() == 0)
        m_number->ShowWithoutWriting(GetBuilder()->GetMeasuredValue());
}

OM::UpdateResult UICompDrivingValue::update()
{
    // This case leaves early, so a number for the other dimension neither marks this builder as
    // pending nor drops its expression.
    if (m_number->HasChanged() && m_otherDimension) {
        GiveNumberToOtherDimension();
        return OM::UpdateResult::handled;
    }
    // The expression is tested before the number: if both have changed, the number must not remove
    // the expression that was just set.
    if (m_expression->HasChanged()) {
        const EXP_expression* expression = m_expression->ask_expression();
        GetBuilder()->SetNumberExpression(OM_ask_object_tag(expression));
        if (expression)
            m_number->set_value(expression->value);
    } else if (m_number->HasChanged()) {
        // A plain number replaces the expression, so the link to it is dropped.
        GetBuilder()->SetNumberExpression(NULL_TAG);
    }
    GetBuilder()->SetKeepsReferences(false);
    SetPendingEdit(true);
    ShowFieldsForMethod();
    return OM::UpdateResult::tellOwner;
}

void UICompDrivingValue::OnReferencePicked()
{
    // From here on a typed number belongs to this builder again.
    m_otherDimension = NULL_TAG;
    GetBuilder()->SetKeepsReferences(true);
    SetPendingEdit(false);
}

void UICompDrivingValue::SetAnnotation(Tag dimension)
{
    GetBuilder()->SetPreview(dimension);
    refresh_dialog();
}

bool UICompDrivingValue::CanEdit(Tag dimension) const
{
    const auto* other = OM::TagToTypedPointer<Annot::BaseDimension>(dimension);
    return other && other->IsDriving() && !other->IsRetained();
}

void UICompDrivingValue::StartEditing(Tag dimension)
{
    // Must be set before ShowFieldsForMethod(), which shows the number of a dimension that doesn't
    // drive only because of this tag. The focus comes last, when the field is visible.
    m_otherDimension = dimension;
    SetAnnotation(dimension);
    ShowFieldsForMethod();
    m_number->keyboard_focus(true);
}

// Through a builder of its own; the next new dimension starts without a value again.
void UICompDrivingValue::GiveNumberToOtherDimension()
{
    const auto* other = OM::TagToTypedPointer<ANNOT_annotation>(m_otherDimension);
    JAX_BASE_BUILDER* made = nullptr;
    if (const int code = Annot::GlueBuilder::Create(
            other->GetBuilderClassId(), false, other->GetOwningPart(), m_otherDimension, &made))
        ERROR_raise(code);
    static_cast<Annot::DimensionGlueBuilder*>(made)->GetDriving()->SetProperty("Number", m_number->ask_value(), true);
    const int code = Journalled<JA::Builder>().Commit(made);
    // Deleted before the code is checked, so that a failed commit doesn't leave the builder
    // behind.
    OM_delete_object(made);
    if (code)
        ERROR_raise(code);
    GetBuilder()->SetNumber(0);
}

}
