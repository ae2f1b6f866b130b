#pragma once

#include "host/annotation/dimension/driving_value_builder.h"
#include "host/controls/choice_field.h"
#include "host/controls/expression_field.h"
#include "host/controls/number_fields.h"
#include "host/controls/text_field.h"
#include "host/controls/toggles.h"

namespace Quor::AnnotUI {

// Whether a dimension drives its sketch, and with which value: its builder is an Annot::DrivingValueBuilder.
class UICompDrivingValue : public UICOMP {
    OM_CLASS(UICompDrivingValue, UICOMP)
public:
    // An Annot::DrivingValue::Method. The newer solver has the toggle instead.
    int GetMethod() const { return m_method->ask_value(); }
    UICOMP_enum* GetMethodChoice() const { return m_method; }
    UICOMP_toggle* GetReferenceToggle() const { return m_reference; }

    // Name and expression of the value, or the plain number.
    UICOMP_string* GetStringField() const { return m_name; }
    UICOMP_expression* GetExpressionField() const { return m_expression; }
    UICOMP_double* GetNumberField() const { return m_number; }

    // For a value that is typed while the dimension is placed; none outside of sketches.
    UICOMP* GetEntryField() const { return m_entry; }

    // The dimension belongs to a sketch; the user works in that sketch.
    bool IsSketch() const { return GetBuilder()->GetSketch() != NULL_TAG; }
    bool KeepsReferenceScope() const;

    // The user has given a value that isn't committed yet.
    bool HasPendingEdit() const { return GetBuilder()->GetEditPending(); }
    void SetPendingEdit(bool isPending) { GetBuilder()->SetEditPending(isPending); }

    bool AcceptsMethod(int measurementMethod) const
    {
        return GetBuilder()->AcceptsMeasurementMethod(measurementMethod);
    }

    // At the start of each update of the dialog.
    void PreUpdate() { ShowFieldsForMethod(); }

    // A value given so far was meant for other references.
    void OnReferencePicked();

    // The dimension whose value is offered until the user gives one.
    void SetAnnotation(Tag dimension);

    // Another driving dimension: the number shows its value, and the next one that the user enters goes there.
    bool CanEdit(Tag dimension) const;
    void StartEditing(Tag dimension);

    // Only an angle between objects can drive.
    void SetAngularSelectionMode(bool isBetweenObjects)
    {
        m_method->set_enum_sensitivity(Annot::DrivingValue::driving, isBetweenObjects);
    }

    void init(OM::MethodicObject* builder) override;
    UICOMP* create_child_component(const OM::AttributeId& key) override;
    void set_default_configuration() override;
    void dialog_post_constructor(DLG_cb_data_s*) override { ShowFieldsForMethod(); }
    void refresh_dialog() override;
    OM::UpdateResult update() override;
    bool SaveChildMemory(UICOMP* child) override { return child == m_method || child == m_reference; }

private:
    Annot::DrivingValueBuilder* GetBuilder() const { return OM::Cast<Annot::DrivingValueBuilder>(ask_component()); }
    void ShowFieldsForMethod();
    void GiveNumberToOtherDimension();

    OM_CHILD(UICOMP_enum, m_method);
    OM_CHILD(UICOMP_toggle, m_reference);
    OM_CHILD(UICOMP_string, m_name);
    OM_CHILD(UICOMP_expression, m_expression);
    OM_CHILD(UICOMP_double, m_number);
    OM_CHILD(UICOMP_string, m_entry);
    OM_TAG(m_otherDimension);
};

}
