#pragma once

#include "host/controls/direction_fields.h"
#include "host/controls/number_fields.h"
#include "host/geometry/extrusion.h"

namespace Quor {

// Base of the dialogs that make a feature. They preview by themselves, and start without the preview's controls.
class UICOMP_feature : public UICOMP {
    OM_CLASS(UICOMP_feature, UICOMP)
public:
    void init(OM::MethodicObject* feature) override;

protected:
    void set_feature_builder(JAX_BASE_BUILDER* builder) { SetBuilder(builder); }
};

// Curves, direction and limits of an EXTRUDE_BUILDER, with the body that they give as its preview.
class UICOMP_extrude1 : public UICOMP {
    OM_CLASS(UICOMP_extrude1, UICOMP)
public:
    void init(OM::MethodicObject* builder) override;
    void set_default_configuration() override;
    void refresh_dialog() override;
    OM::UpdateResult update() override;

    EXTRUDE_BUILDER* ask_extrude_builder() const { return static_cast<EXTRUDE_BUILDER*>(ask_component()); }
    UICOMP* ask_input_component() const { return m_section; }
    Math::Vector3 ask_direction() const { return ask_extrude_builder()->AskSweep(); }

    // Shown by refresh_dialog.
    void set_limits(const LIMITS_BUILDER::Values& limits) { ask_extrude_builder()->GetLimits()->SetValues(limits); }

    // Kept as properties: whether the screen proposes limits and a way to combine the body with others, offers a draft
    // angle, and leaves the frame around the block to its owner.
    void set_automatic_limits(bool on) { keep_property("AutomaticLimits", on); }
    void SetInferredBoolean(bool on) { keep_property("InferredBoolean", on); }
    void SetOffersDraft(bool on) { keep_property("OffersDraft", on); }
    void SetEmbedded(bool on) { keep_property("Embedded", on); }

    // Off: no preview.
    void set_enabled(bool on) { m_isEnabled = on; }

    // Makes the body anew, hidden, and hands it to its owner's preview_body, which decides whether it comes here to be
    // shown.
    void preview() override;
    void preview_body(Tag body) override;
    void delete_preview() override;

    // That body, while there is one.
    void ask_popup_cand(std::vector<Tag>& candidates) override;

    // Before a commit: curves that died leave the builder.
    void finish() { m_section->RemoveMissingParents(); }

    void cascade_destroy() override;

private:
    void ShowSweep();

    OM_CHILD(UICOMP_selection, m_section);
    OM_CHILD(UICOMP_vector, m_vector);
    OM_CHILD(UICOMP_direction, m_direction);
    OM_CHILD(UICOMP_double, m_start);
    OM_CHILD(UICOMP_double, m_end);
    OM_TAG(m_body);
    OM_MEMBER(bool, m_isEnabled) = true;
};

}
