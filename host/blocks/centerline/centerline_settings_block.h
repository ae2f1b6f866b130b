/*
 * Holds the size, toggle and angle controls of a centerline, and lets a dialog show, grey or read
 * them one by one. The line that gives an associative angle and its toggle sit one level deeper,
 * in a nested block, so the calls for them pass through it. The setters here change visibility or
 * sensitivity, not values.
 */
#pragma once

#include "host/controls/group.h"
#include "host/controls/number_fields.h"
#include "host/controls/selection.h"
#include "host/controls/toggles.h"

namespace Quor::AnnotUI {

// The line whose angle a center mark takes; its builder is a Drawing::AssociativeAngleBuilder.
class UICompAssociativeAngle : public UICOMP {
    OM_CLASS(UICompAssociativeAngle, UICOMP)
public:
    void init(OM::MethodicObject* builder) override;
    void set_default_configuration() override;

    // Toggle and line are handed out so that the outer block can show and grey each of them
    // separately.
    UICOMP_toggle* GetToggle() const { return m_associative; }
    UICOMP_selection* GetLine() const { return m_line; }

private:
    OM_CHILD(UICOMP_toggle, m_associative);
    OM_CHILD(UICOMP_selection, m_line);
};

// The sizes of a centerline; its builder is an Annot::CenterlineSettingsBuilder. The controls that only center marks
// have start hidden.
class UICompCenterlineSettings : public UICOMP {
    OM_CLASS(UICompCenterlineSettings, UICOMP)
public:
    void init(OM::MethodicObject* builder) override;
    void set_default_configuration() override;

    void SetGapSensitivity(bool on) { m_gap->set_sensitivity(on); }
    void SetSizeSensitivity(bool on) { m_size->set_sensitivity(on); }
    void SetExtensionSensitivity(bool on) { m_extension->set_sensitivity(on); }
    void SetIndividualDistanceSensitivity(bool on) { m_individualDistance->set_sensitivity(on); }
    // Asks the control itself, so there is no second flag to keep in step with the setter above.
    bool GetIndividualDistanceSensitivity() const { return m_individualDistance->ask_sensitivity(); }
    UICOMP_double* GetExtensionField() const { return m_extension; }

    void SetShowCenterPointVisibility(bool on) { m_showCenterPoint->set_visibility(on); }
    void SetShowCenterPointSensitivity(bool on) { m_showCenterPoint->set_sensitivity(on); }

    // The group has the inherit toggle, the value and the associative block as members; the
    // setters below address single ones of them.
    void SetAngleGroupVisibility(bool on) { m_angleGroup->set_visibility(on); }
    void SetInheritAngleVisibility(bool on) { m_inheritAngle->set_visibility(on); }
    // Reaches just the line. To hide the whole associative pair, a caller also needs
    // SetAssociativeToggleVisibility.
    void SetAssociativeAngleVisibility(bool on) { GetAngleLine()->set_visibility(on); }
    void SetAssociativeAngleSensitivity(bool on) { GetAngleLine()->set_sensitivity(on); }
    void SetAssociativeToggleVisibility(bool on) { m_associativeAngle->GetToggle()->set_visibility(on); }
    void SetAssociativeToggleSensitivity(bool on) { m_associativeAngle->GetToggle()->set_sensitivity(on); }
    bool AskInheritAngleState() const { return m_inheritAngle->ask_value(); }
    bool GetAssociativeToggleState() const { return m_associativeAngle->GetToggle()->ask_value(); }
    UICOMP_double* GetAngleField() const { return m_angle; }
    UICOMP_selection* GetAngleLine() const { return m_associativeAngle->GetLine(); }

    // On a handle, the item of that toggle while it takes input.
    int AskNumPopupItemsForIndividualDistance(GIT_popup_event_s* event);
    // Answers 1 or 0, by the same test that decides in ask_popup_items whether the toggle adds its
    // items.
    int AskNumPopupItemsForShowCenter(GIT_popup_event_s* event);
    // Returns how many items were written, those of the individual distance first; 0 without an
    // event or a handle.
    int ask_popup_items(GIT_popup_event_s* event, DYN_POP_item_s** items) override;

private:
    // The schema in the .cpp numbers the children in this order, from 0 for the gap to 8 for the
    // associative angle.
    OM_CHILD(UICOMP_double, m_gap);
    OM_CHILD(UICOMP_double, m_size);
    OM_CHILD(UICOMP_double, m_extension);
    OM_CHILD(UICOMP_toggle, m_individualDistance);
    OM_CHILD(UICOMP_toggle, m_showCenterPoint);
    // Its members are named in set_default_configuration, yet they stay children of this block,
    // with schema entries of their own.
    OM_CHILD(UICOMP_group, m_angleGroup);
    OM_CHILD(UICOMP_toggle, m_inheritAngle);
    OM_CHILD(UICOMP_double, m_angle);
    OM_CHILD(UICompAssociativeAngle, m_associativeAngle);
};

}
