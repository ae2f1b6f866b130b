#pragma once

#include "annotation/dimension/AnnotUI_DimensionDialog.h"

namespace Quor::AnnotUI {

class UICompCommonPrefixSuffix;
class UICompDimensionChamfer;

// The dialog "Chamfer Dimension": measures a chamfer against a line beside it, which it finds itself unless the user
// picks one.
class UICompBaseChamferDimension : public DimensionDialog {
    OM_CLASS(UICompBaseChamferDimension, UICompDimensionGlue)
public:
    void set_default_configuration() override;
    void set_data_from_customer_default(PART_units units) override;
    void dialog_post_constructor(DLG_cb_data_s* data) override;
    OM::UpdateResult update() override;
    bool SaveChildMemory(UICOMP* child) override;

    UICompOrigin* GetOriginComponent() const { return m_origin; }
    UICOMP_selection* GetInherit() const { return m_inherit; }
    UICOMP_selection* GetInheritSelectionComponent() const override { return GetInherit(); }

    bool IsSecondAssociativityExplicitlySelected() const { return m_secondAssociativityExplicitlySelected; }
    void SetSecondAssociativityExplicitlySelected(bool is) { m_secondAssociativityExplicitlySelected = is; }

    // The settings on the screen show the same builder, each after a change by the other.
    void UpdateSceneDialogComponents();

protected:
    // A new dimension turns with the cursor, until the user picks its reference.
    void OriginChanged(const Math::Point3& cursor) override;
    void CascadeUpdateFromOrigin() override;
    void CascadeUpdateFromAssociativity(int index) override;

    bool UseDimAssociativityForOOFHandle(const UICOMP_selection&) const override { return false; }
    void GetTextSceneDialogCommandSpecificComponents(
        std::vector<UICOMP*>& components, std::vector<bool>& flags) const override;

    OM_CHILD(UICOMP_group, m_referencesGroup);
    OM_CHILD(UICOMP_selection, m_firstAssociativity);
    OM_CHILD(UICOMP_selection, m_secondAssociativity);
    OM_CHILD(UICOMP_selection, m_asymmetricAssociativity);
    OM_CHILD(UICOMP_group, m_originGroup);
    OM_CHILD(UICompOrigin, m_origin);
    OM_CHILD(UICOMP_group, m_settingsGroup);
    OM_CHILD(UICompStyle, m_style);
    OM_CHILD(UICOMP_selection, m_inherit);
    OM_CHILD(UICompAppendedText, m_appendedText);
    OM_CHILD(UICompDimensionChamfer, m_chamferSettings);
    OM_CHILD(UICompCommonPrefixSuffix, m_prefixSuffix);

private:
    void ConfigureAsymmetricReference();
    void ReplaceUnsuitableReference();
    void PassOrientationToBuilder(Tag chamfer);

    OM_MEMBER(bool, m_secondAssociativityExplicitlySelected) = false;
};

}
