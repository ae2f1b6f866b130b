#pragma once

#include "annotation/dimension/AnnotUI_DimensionDialog.h"

namespace Quor::AnnotUI {

// The dialog "Thickness Dimension": measures from one curve to another. An annular target area gives both at once.
class UICompBaseThicknessDimension : public DimensionDialog {
    OM_CLASS(UICompBaseThicknessDimension, UICompDimensionGlue)
public:
    void set_default_configuration() override;
    void set_data_from_customer_default(PART_units units) override;
    void dialog_post_constructor(DLG_cb_data_s* data) override;
    void filter(UIFW_git_client* client, Tag object, bool* accept) override;
    OM::UpdateResult update() override;

    UICompOrigin* GetOriginComponent() const { return m_origin; }
    UICOMP_selection* GetInherit() const { return m_inherit; }
    UICOMP_selection* GetInheritSelectionComponent() const override { return GetInherit(); }

protected:
    // Curves without a thickness between them are given up.
    Tag CreatePreviewObject(const Annot::GlueBuilderData& data) override;
    void CascadeUpdateFromAssociativity(int index) override;

    OM_CHILD(UICOMP_group, m_referencesGroup);
    OM_CHILD(UICOMP_selection, m_firstAssociativity);
    OM_CHILD(UICOMP_selection, m_secondAssociativity);
    OM_CHILD(UICOMP_group, m_originGroup);
    OM_CHILD(UICompOrigin, m_origin);
    OM_CHILD(UICOMP_group, m_settingsGroup);
    OM_CHILD(UICompStyle, m_style);
    OM_CHILD(UICOMP_selection, m_inherit);
    OM_CHILD(UICompAppendedText, m_appendedText);

private:
    void SplitPickedArea();
    void GiveUpReferences();
    void WarnOfNoThickness();
};

}
