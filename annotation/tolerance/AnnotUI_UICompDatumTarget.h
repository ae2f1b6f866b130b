/*
 * Keeps the blocks of a datum target and the reactions to them in one base class, while a derived
 * class supplies the builder in its init and creates the block tree from it. The public overrides
 * are entered by the dialog framework: first for configuration and remembered values, then for
 * each event while the user works. The private methods are the steps of these entry points. The
 * blocks are protected so that a derived dialog can give them starting values.
 */
#pragma once

#include "annotation/core/AnnotUI_UICompGlue.h"
#include "host/annotation/tolerance/datum_target_builder.h"
#include "host/controls/choice_field.h"
#include "host/controls/dimension_fields.h"
#include "host/controls/direction_fields.h"
#include "host/controls/group.h"
#include "host/controls/text_field.h"
#include "host/controls/toggles.h"

namespace Quor::AnnotUI {

// What the dialogs "Datum Target" of drawings and of PMI share: the types with their sizes, label and index, and the
// movable modifier. It makes no builder.
class UICompDatumTarget : public UICompGlue {
    OM_CLASS(UICompDatumTarget, UICompGlue)
public:
    void set_default_configuration() override;
    void dialog_post_constructor(DLG_cb_data_s* data) override;
    // The two transfers work as a pair: the first puts the next free index into the store, the
    // second takes it out and shows it.
    void OnDialogTransferPre(UIFW_dialog_store& store) override;
    void OnDialogTransferPost(UIFW_dialog_store& store) override;
    // Switches a default shared by all leaders, so each call with true needs a later one with
    // false.
    void set_in_use(bool inUse) override;

    int ask_num_types() override;
    int ask_types(
        int start, std::vector<UICOMP*>& components, std::vector<UString>& names, std::vector<UString>& icons) override;
    void type_changed(int type) override;

    // Shows the sizes that an Annot::DatumTargetType has.
    virtual void UpdateUIBasedOnType(int type);

    void filter(UIFW_git_client* client, Tag object, bool* accept) override;
    // Returns false to refuse a value, after showing the reason.
    bool value_changed(UIFW_observer* observer, double* values, int count, UIFW_EVENT_t event) override;
    OM::UpdateResult update() override;

    UICompOrigin* GetOriginComponent() const;

protected:
    // Also replaces a refused label when there is no target yet to take the old one from.
    static constexpr const char* defaultLabel = "A";

    // Repairs an illegal index, an illegal label or diameters in the wrong order.
    PreviewFailure OnCreatePreviewObjectFailed(int code) override;

    // Of every leader.
    void ShowHideStubSide(bool hide);

    // None when this class was opened by its own name, and then it has no blocks either.
    Annot::DatumTargetBuilder* GetTargetBuilder() const { return OM::Cast<Annot::DatumTargetBuilder>(ask_builder()); }

    OM_CHILD(UICOMP_group, m_originGroup);
    OM_CHILD(UICompOrigin, m_origin);
    OM_CHILD(UICOMP_group, m_leaderGroup);
    OM_CHILD(UICompLeader, m_leader);
    OM_CHILD(UICOMP_group, m_propertiesGroup);
    OM_CHILD(UICOMP_string, m_label);
    OM_CHILD(UICOMP_integer, m_index);
    OM_CHILD(UICOMP_linear_dim, m_width);
    OM_CHILD(UICOMP_linear_dim, m_height);
    OM_CHILD(UICOMP_linear_dim, m_outerDiameter);
    OM_CHILD(UICOMP_linear_dim, m_innerDiameter);
    // Free text, shown for arbitrary targets and for those without a shape.
    OM_CHILD(UICOMP_string, m_areaSize);
    OM_CHILD(UICOMP_group, m_inheritGroup);
    OM_CHILD(UICOMP_selection, m_inherit);
    OM_CHILD(UICOMP_group, m_styleGroup);
    OM_CHILD(UICompStyle, m_style);
    OM_CHILD(UICOMP_enum, m_terminatorType);
    OM_CHILD(UICOMP_toggle, m_movable);
    OM_CHILD(UICOMP_angular_dim, m_movableModifierAngle);
    OM_CHILD(UICOMP_direction, m_reverseMovableModifier);

private:
    // None as long as there is no annotation of this kind, so callers have to test the result.
    Annot::DraftDatumTarget* GetTarget() const { return OM::Cast<Annot::DraftDatumTarget>(GetAnnotation()); }

    void ConfigureOriginAndLeader();
    void ConfigureTarget();
    void ConfigureSettings();
    void PassStandardToBuilder();

    void ReactToChange();
    void RefuseIllegalLabel();
    void InheritFrom(Tag target);
    void ShowMovableModifier();
    void PlaceModifierHandle();
    void ReverseMovableModifier();
};

}
