#pragma once

#include "host/annotation/hatch/fill_settings.h"
#include "host/controls/choice_field.h"
#include "host/controls/number_fields.h"
#include "host/controls/toggles.h"

namespace Quor::AnnotUI {

// The pattern of a crosshatch, or the kind of an area fill; bound to an Annot::HatchFillSettingsBuilder.
class UICompHatchFillSettings : public UICOMP {
    OM_CLASS(UICompHatchFillSettings, UICOMP)
public:
    void init(OM::MethodicObject* settings) override;
    void set_default_configuration() override;

    UICOMP_enum* GetPatternField() const { return m_pattern; }
    UICOMP_double* GetDistanceField() const { return m_distance; }
    UICOMP_double* GetAngleField() const { return m_angle; }
    UICOMP* GetColorField() const { return m_color; }

    // Its group is open: the fields read the builder again.
    void OnGroupExpanded() { refresh_dialog(); }

    // Reads the names of the patterns again; the chosen one stays while it is among them.
    void ProcessCrosshatchDefinitionFile();

    // False: a crosshatch, whatever the builder is for.
    void SetAllowFillKinds(bool allow);

    // Where something else decides them, such as the material.
    void SetPatternVisibility(bool visible);
    void SetLineStyleVisibility(bool visible) { m_color->set_visibility(visible); }

    // While assembly crosshatching is on, the angle is that of the first component only.
    void SetAssemblyCrosshatchingOff(bool off) { keep_property("AssemblyCrosshatching", !off); }

    // The option to change all hatches of the same component in a section.
    void ConfigureApplyToAllFromSameComp(bool offer) { m_applyToAll->set_visibility(offer); }
    bool HasEventOnApplyToAllFromSameComp() const { return m_applyToAll->HasChanged(); }

private:
    OM_CHILD(UICOMP_enum, m_fillKind);
    OM_CHILD(UICOMP_enum, m_pattern);
    OM_CHILD(UICOMP_double, m_distance);
    OM_CHILD(UICOMP_double, m_angle);
    OM_CHILD(UICOMP_integer, m_color);
    OM_CHILD(UICOMP_toggle, m_applyToAll);
};

}
