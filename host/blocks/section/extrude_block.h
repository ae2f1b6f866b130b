#pragma once

#include "host/controls/direction_fields.h"
#include "host/controls/number_fields.h"
#include "host/pmi/master_cut.h"

namespace Quor {

// Base of the dialogs that make a feature.
class UICOMP_feature : public UICOMP {
    OM_CLASS(UICOMP_feature, UICOMP)
protected:
    bool IsEditing() const { return ask_component() != nullptr; }
};

// Curves, direction and limits of an EXTRUDE_BUILDER.
class UICOMP_extrude1 : public UICOMP {
    OM_CLASS(UICOMP_extrude1, UICOMP)
public:
    void init(OM::MethodicObject* builder) override;
    void set_default_configuration() override;
    OM::UpdateResult update() override;

    UICOMP_selection* GetInput() const { return m_section; }

    // Direction and limits read the builder again.
    void ShowSweep();

    // Off: direction and limits take no input.
    void SetEnabled(bool enabled);

    // Whether the swept body is on the screen.
    void ShowBody(bool shown) { m_showsBody = shown; }
    bool ShowsBody() const { return m_showsBody; }

private:
    EXTRUDE_BUILDER& GetBuilder() const { return static_cast<EXTRUDE_BUILDER&>(*ask_component()); }

    OM_CHILD(UICOMP_selection, m_section);
    OM_CHILD(UICOMP_direction, m_direction);
    OM_CHILD(UICOMP_double, m_start);
    OM_CHILD(UICOMP_double, m_end);
    OM_MEMBER(bool, m_showsBody) = false;
};

}
