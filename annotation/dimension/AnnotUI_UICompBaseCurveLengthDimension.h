/*
 * Declares the arc length dialog as a thin layer over DimensionDialog, with one reference
 * selection where the angular and chamfer dialogs have more. The overrides step in at set-up,
 * update and gestures, and the children are the blocks that the set-up arranges in groups.
 */
#pragma once

#include "annotation/dimension/AnnotUI_DimensionDialog.h"

namespace Quor::AnnotUI {

// The dialog "Arc Length Dimension": measures how long one curve is.
class UICompBaseCurveLengthDimension : public DimensionDialog {
    OM_CLASS(UICompBaseCurveLengthDimension, UICompDimensionGlue)
public:
    void set_default_configuration() override;
    void set_data_from_customer_default(PART_units units) override;
    void dialog_post_constructor(DLG_cb_data_s* data) override;
    OM::UpdateResult update() override;
    void OnGesture(UIFW_git* git, UIFW_git_client* client, KZUI_SELECTION_GESTURE gesture) override;

    UICompOrigin* GetOriginComponent() const { return m_origin; }
    UICOMP_selection* GetInherit() const { return m_inherit; }
    // Gives code that knows only the base dialog access to the inherit selection, which each
    // concrete dialog declares for itself.
    UICOMP_selection* GetInheritSelectionComponent() const override { return GetInherit(); }

protected:
    OM_CHILD(UICOMP_group, m_referencesGroup);
    OM_CHILD(UICOMP_selection, m_firstAssociativity);
    OM_CHILD(UICOMP_group, m_originGroup);
    OM_CHILD(UICompOrigin, m_origin);
    OM_CHILD(UICOMP_group, m_settingsGroup);
    OM_CHILD(UICompStyle, m_style);
    OM_CHILD(UICOMP_selection, m_inherit);
    OM_CHILD(UICompAppendedText, m_appendedText);
};

}
