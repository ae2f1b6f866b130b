#pragma once

#include <initializer_list>

#include "host/annotation/dimension/dimension_measurement_builder.h"
#include "host/controls/choice_field.h"
#include "host/controls/direction_fields.h"
#include "host/controls/toggles.h"

namespace Quor::Annot {
class DimensionGlueBuilder;
}

namespace Quor::AnnotUI {

constexpr int MaskOf(std::initializer_list<int> methods)
{
    int mask = 0;
    for (const int method : methods)
        mask |= 1 << method;
    return mask;
}

constexpr int allMethods = (1 << (MethodCallout + 1)) - 1;

// The methods by which the members of a set can measure; all for no set.
int AskMethodsOfSet(int setMethod);

// The choice of what a dimension measures, and in which direction: its builder is an
// Annot::DimensionMeasurementBuilder.
class UICompDimensionMeasurement : public UICOMP {
    OM_CLASS(UICompDimensionMeasurement, UICOMP)
public:
    // Methods

    int GetMethod() const { return m_method->ask_value(); }
    UICOMP_enum* GetMethodList() const { return m_method; }

    // Also "AvailableMethods". When the present method is no longer among them, the first one is taken.
    int GetAvailableMethodsMask() const { return GetBuilder()->GetAvailableMethods(); }
    void SetAvailableMethodsMask(int mask);

    // Greys the others.
    void SetSensitivityMethodsMask(int mask);

    // Once the dialog stands and has its remembered method.
    void CommandPostConstructor();

    // Direction

    UICOMP_toggle* GetDirectionToggle() const { return m_specifyDirection; }
    UICOMP_vector* GetDirectionVector() const { return m_direction; }
    Tag GetDirectionView() const { return GetBuilder()->GetDirectionView(); }

    // The dimension measures from point to point.
    bool IsDirectionApplicable() const;
    void UpdatePointToPointVectorVisibility();
    void ResetMeasurementVector();

    // Callouts

    // The builder learns through which component a hole was picked.
    void SetPartOccurrence(Tag object, UICOMP_selection* reference);

    // None outside of components, and while the user works inside an assembly.
    static Tag GetPartOccurrenceFromSelection(Tag object, const UICOMP_selection* reference);

    UICOMP_toggle* GetSecondaryCalloutToggle() const { return m_secondaryCallout; }

    // Offers the toggle, or hides it and switches it off.
    void UpdateSecondaryCalloutToggle(bool isAllowed);

    // Shown, off and grey: no depth is shown at all.
    void DisableSecondaryCalloutToggle();

    // Tells the user which depth can't have a callout of its own; nothing for two zeros.
    void ProcessSecondaryCalloutAlert(int holeError, int threadError);

    void init(OM::MethodicObject* builder) override;
    void set_default_configuration() override;
    void set_property(const Property::Value* value) override;
    OM::UpdateResult update() override;
    bool SaveChildMemory(UICOMP* child) override { return child == m_method || child == m_secondaryCallout; }

private:
    Annot::DimensionMeasurementBuilder* GetBuilder() const
    {
        return OM::Cast<Annot::DimensionMeasurementBuilder>(ask_component());
    }
    const Annot::DimensionGlueBuilder* GetDimensionBuilder() const;

    OM_CHILD(UICOMP_enum, m_method);
    OM_CHILD(UICOMP_toggle, m_specifyDirection);
    OM_CHILD(UICOMP_vector, m_direction);
    OM_CHILD(UICOMP_toggle, m_secondaryCallout);
};

}
