#pragma once

#include "host/annotation/dimension/ordinate_dimension_builder.h"
#include "host/controls/direction_fields.h"
#include "host/controls/toggles.h"

namespace Quor::AnnotUI {

// The directions in which ordinates are measured: its builder is an Annot::OrdinateBaselineBuilder.
class UICompOrdinateBaseline : public UICOMP {
    OM_CLASS(UICompOrdinateBaseline, UICOMP)
public:
    enum ChangeReason : std::int16_t { GeometryChanged = 0, ActivationChanged = 1, DirectionReversed = 2 };

    ChangeReason GetChangeReason() const { return m_changeReason; }

    UICOMP_toggle* GetActivateBaselineToggle() const { return m_activateBaseline; }
    UICOMP_toggle* GetActivatePerpendicularToggle() const { return m_activatePerpendicular; }
    UICOMP_vector* GetDirectionVector() const { return m_direction; }

    void SetSensitivity(bool on) { set_sensitivity(on); }
    void SetActivateBaseline(bool on) { m_activateBaseline->set_value(on); }
    void SetActivatePerpendicular(bool on) { m_activatePerpendicular->set_value(on); }

    // Only with enable can the baseline of the origin be turned or reversed.
    void InitializeForSelectedOrdinateOriginDim(
        Tag origin, bool activateBaseline, bool activatePerpendicular, bool enable);

    // Shows the positive directions of its style.
    void UpdateFromStyle(Tag origin);

    // The two arrows at the origin, with which the user reverses the directions.
    void UpdateBaselineHandleDisplay();
    void SetBaselineHandleVisible(bool visible) { m_baselineHandle->set_handle_visibility(true, visible); }
    void SetPerpendicularHandleVisible(bool visible) { m_perpendicularHandle->set_handle_visibility(true, visible); }

    // Those that the user has picked and the origin doesn't use, with the points that were made for them.
    void DeleteVectors();

    void init(OM::MethodicObject* builder) override;
    void set_default_configuration() override;
    OM::UpdateResult update() override;
    bool SaveChildMemory(UICOMP* child) override;
    int ask_num_popup_items(GIT_popup_event_s* event) override;
    int ask_popup_items(GIT_popup_event_s* event, DYN_POP_item_s** items) override;

private:
    Annot::OrdinateBaselineBuilder* GetBuilder() const;
    bool CanReverse() const { return GetBuilder()->GetOriginInUse() && m_baselineHandle->ask_sensitivity(); }

    OM_CHILD(UICOMP_vector, m_direction);
    OM_CHILD(UICOMP_toggle, m_activateBaseline);
    OM_CHILD(UICOMP_toggle, m_activatePerpendicular);
    OM_CHILD(UICOMP_direction, m_baselineHandle);
    OM_CHILD(UICOMP_direction, m_perpendicularHandle);
    OM_MEMBER(ChangeReason, m_changeReason) = GeometryChanged;
    OM_TAGS(m_vectors);
};

}
