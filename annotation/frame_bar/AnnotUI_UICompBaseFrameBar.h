#pragma once

#include "annotation/origin/AnnotUI_UICompOrigin.h"
#include "host/annotation/symbol/frame_bar_builder.h"
#include "host/blocks/style/style_block.h"
#include "host/controls/choice_field.h"
#include "host/controls/group.h"
#include "host/controls/selection.h"
#include "host/controls/toggles.h"

namespace Quor::AnnotUI {

// All that the dialog "Frame Bar" does. From the moment that a view is picked the bar stands on the drawing, and is the
// preview that the origin block places.
class UICompBaseFrameBar : public UICOMP {
    OM_CLASS(UICompBaseFrameBar, UICOMP)
public:
    void init(OM::MethodicObject* frameBar) override;
    void set_default_configuration() override;
    void dialog_post_constructor(DLG_cb_data_s* data) override;
    OM::UpdateResult update() override;
    int on_apply() override;
    KZUI_CB_RESPONSE on_cancel(bool flag) override;
    void set_in_use(bool inUse) override;

    void filter(UIFW_git_client* client, Tag object, bool* accept) override;
    int ask_num_popup_items(GIT_popup_event_s* event) override;
    int ask_popup_items(GIT_popup_event_s* event, DYN_POP_item_s** items) override;
    int ask_num_static_gwif_items() override { return 0; }

    // Shows the toggles and buttons of the chosen axis.
    virtual void ConfigureDialog();

    // Offers the axes that lie in the view of the bar.
    virtual void InitDialogFromView();

    // The picked view gets a bar in place of the former one.
    virtual void ProcessViewChange();

    virtual void InitDialogFromFrameBar(const Annot::BaseFrameBar* frameBar);
    virtual void ToggleOnComponent(JA_ANNOT_frame_bar_elements element);

    UICompStyle* GetStyle() const { return m_style; }
    UICompOrigin* GetOriginComponent() const { return m_origin; }
    bool IsInEditMode() const { return m_inEditMode; }
    void SetInEditMode(bool isEditing) { m_inEditMode = isEditing; }
    bool IsFrameBarCreated() const { return m_frameBarCreated; }
    void SetFrameBarCreated(bool isCreated) { m_frameBarCreated = isCreated; }
    bool GetExpandDisabled() const { return m_expandDisabled; }

private:
    struct ElementToggle {
        UICOMP_toggle* toggle;
        const char* title;
        Annot::FrameBarAxis axis;
        std::vector<JA_ANNOT_frame_bar_elements> elements;
    };
    std::vector<ElementToggle> AskElementToggles() const;

    // None in a dialog without a builder.
    Annot::BaseFrameBarBuilder* GetBarBuilder() const { return OM::Cast<Annot::BaseFrameBarBuilder>(ask_builder()); }
    const Annot::BaseFrameBar* GetFrameBar() const;

    void ConfigureButtons();
    bool HasMenu() const { return m_frameBarCreated || m_inEditMode; }
    std::vector<DYN_POP_item_s> ListMenuItems(GIT_popup_event_s* event);

    void ReactToButton();
    void AddTics();
    void UpdateFromView();
    void UpdateFromAxis();
    void UpdateFrameBar();

    // The bar's life
    void ShowAsPreview(Tag frameBar);
    void MakeFrameBar();
    void RecreateFrameBar();
    void DeleteFrameBar();

    OM_CHILD(UICOMP_group, m_viewGroup);
    OM_CHILD(UICOMP_selection, m_view);
    OM_CHILD(UICOMP_group, m_locationGroup);
    OM_CHILD(UICompOrigin, m_origin);
    OM_CHILD(UICOMP_group, m_conceptModelGroup);
    OM_CHILD(UICOMP_button, m_updateFromConceptModel);
    OM_CHILD(UICOMP_group, m_shipAxisElementsGroup);
    OM_CHILD(UICOMP_enum, m_axis);
    OM_CHILD(UICOMP_toggle, m_aftPerpendicular);
    OM_CHILD(UICOMP_toggle, m_forwardPerpendicular);
    OM_CHILD(UICOMP_toggle, m_transverseFrames);
    OM_CHILD(UICOMP_toggle, m_interTransverseFrames);
    OM_CHILD(UICOMP_toggle, m_transveralInsertArea);
    OM_CHILD(UICOMP_toggle, m_bulkHeads);
    OM_CHILD(UICOMP_toggle, m_centerline);
    OM_CHILD(UICOMP_toggle, m_longitudinalYFrames);
    OM_CHILD(UICOMP_toggle, m_baseline);
    OM_CHILD(UICOMP_toggle, m_waterline);
    OM_CHILD(UICOMP_toggle, m_longitudinalZFrames);
    OM_CHILD(UICOMP_toggle, m_decks);
    OM_CHILD(UICOMP_group, m_settingsGroup);
    OM_CHILD(UICOMP_button, m_reverseTics);
    OM_CHILD(UICOMP_button, m_reverseAlongHullSide);
    OM_CHILD(UICOMP_button, m_addTic);
    OM_CHILD(UICompStyle, m_style);
    OM_MEMBER(bool, m_inEditMode) = false;
    OM_MEMBER(bool, m_frameBarCreated) = false;
    OM_MEMBER(bool, m_expandDisabled) = false;  // By this dialog, which allows it again
};

}
