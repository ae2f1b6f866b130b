/*
 * Binds the blocks for targets, cutter and settings to one builder and keeps the memory that
 * decides when limits may be computed anew. The dialog framework enters through the overrides;
 * update passes each change on to the process steps and the private helpers, which read and write
 * the builder through GetBuilder and GetCutter. Both of these need init to have run.
 */
#pragma once

#include "host/blocks/section/extrude_block.h"
#include "host/blocks/style/font_and_color_fields.h"
#include "host/controls/buttons_and_labels.h"
#include "host/controls/group.h"
#include "host/controls/text_field.h"
#include "host/controls/toggles.h"
#include "host/pmi/section/master_cut.h"

namespace Quor {

// The dialog "Section View (Legacy)": a feature that cuts bodies and components in a view by an extruded loop.
class UICOMP_cut : public UICOMP_feature {
    OM_CLASS(UICOMP_cut, UICOMP_feature)
public:
    void init(OM::MethodicObject* feature) override;
    const char* ask_property_name_by_attribute(const OM::AttributeId& key) override;
    void set_default_configuration() override;
    void dialog_post_constructor(DLG_cb_data_s* data) override;
    UICOMP* ask_default_focus() override;
    const char* ask_help_context() override { return "PMI_3d_section_view"; }
    const char* ask_icon() override { return "breakout_section_lc"; }
    const char* ask_undo_name() override;

    void filter(UIFW_git_client* client, Tag object, bool* accept) override;
    void focus_notify(OM::Object* object, bool gained) override;
    OM::UpdateResult update() override;
    // The three process steps are called by update in this order, before it redraws the arrow and
    // the preview. An override has to keep the m_last fields up to date, as the other steps
    // compare with them.
    virtual void process_extrude_update();
    virtual void process_reset_limits();
    virtual void process_settings_update();

    void preview() override;
    void preview_body(Tag body) override;
    void delete_preview() override { m_extrude->delete_preview(); }

    int on_apply() override;
    KZUI_CB_RESPONSE on_cancel(bool flag) override;
    void reactivate() override;
    void set_in_use(bool inUse) override;

private:
    // Casts without a check and dereferences, so a builder must have been set.
    MASTER_CUT_BUILDER& GetBuilder() const { return static_cast<MASTER_CUT_BUILDER&>(*ask_builder()); }
    EXTRUDE_BUILDER& GetCutter() const { return *m_extrude->ask_extrude_builder(); }
    // Checks the section afresh on each call; zero means that it has no fault.
    bool IsCutterValid() const { return GetBuilder().CheckSection() == 0; }

    void ConfigureTargets();
    void ConfigureCutter();
    void ConfigureSettings();
    void StartCutter();
    void StartViewName();

    bool IsUsableTarget(Tag object) const;
    void TakeSectionDefaults();
    void ReportSectionError(int code);
    void FollowTargets();
    void RecomputeLimits();
    LIMITS_BUILDER::Values FindLimits() const;
    void ShowLimits(const LIMITS_BUILDER::Values& limits);
    void ShowMaterialSide();
    void SetSettingsSensitivity();

    OM_CHILD(UICOMP_selection, m_targetComponents);
    OM_CHILD(UICOMP_group, m_cutterGroup);
    OM_CHILD(UICOMP_extrude1, m_extrude);
    // Shows the side of the material. Its value is never read back: a change only turns the
    // builder's KeepsOutside over.
    OM_CHILD(UICOMP_direction, m_materialOutsideLoop);
    OM_CHILD(UICOMP_button, m_recalculateLimits);
    OM_CHILD(UICOMP_group, m_settings);
    OM_CHILD(UICOMP_group, m_colorGroup);
    OM_CHILD(UICOMP_toggle, use_cut_color);
    OM_CHILD(UI::Comp::ColorPicker, m_cutColor);
    OM_CHILD(UICOMP_group, m_hatchGroup);
    OM_CHILD(UICOMP_toggle, m_useCutHatch);
    OM_CHILD(UICOMP_double, m_hatchDistance);
    OM_CHILD(UICOMP_double, m_hatchAngle);
    OM_CHILD(UICOMP_group, m_nameGroup);
    OM_CHILD(UICOMP_toggle, m_useSaveAs);
    OM_CHILD(UICOMP_string, m_saveAsName);

    // The cutter for which the limits were last worked out, with these, and the last fault of its section.
    OM::Field<std::vector<Tag>> m_lastSection { this };
    OM::Field<Math::Vector3> m_lastDirection { this };
    // As long as the cutter's limits equal these within the length tolerance, they count as
    // computed and may follow the targets.
    OM::Field<LIMITS_BUILDER::Values> m_lastLimits { this };
    // Keeps a fault that lasts over several updates from opening its message box each time.
    OM::Field<int> m_lastError { this };

    bool m_isSelectingTargets = false;  // Goes with the focus, which undo leaves where it is
};

}
