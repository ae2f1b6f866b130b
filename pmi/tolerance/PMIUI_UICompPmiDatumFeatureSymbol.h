/*
 * Combines the general annotation dialog with the common datum feature blocks and the advisor. The
 * framework drives it through the overrides: init sets the builder, the configuration fills the
 * groups and proposes a letter, and keystrokes and updates carry the letter on and check it.
 * Builder, blocks and advisor are fetched when needed, so the class has no fields besides its
 * child controls.
 */
#pragma once

#include "annotation/tolerance/AnnotUI_DatumFeatureBlocks.h"
#include "host/pmi/tolerance/datum.h"

namespace Quor::PMIUI {

// A declaration is enough here, since the type is only named as a return type.
class AdvisorSteps;

// The dialog "Datum Feature Symbol" of PMI: proposes the next free letter of the part and warns of a wrong one.
class UICompPmiDatumFeatureSymbol : public AnnotUI::UICompGlue {
    OM_CLASS(UICompPmiDatumFeatureSymbol, AnnotUI::UICompGlue)
public:
    void init(OM::MethodicObject* annotation) override;
    void set_default_configuration() override;
    void set_data_from_customer_default(PART_units units) override;
    void dialog_post_constructor(DLG_cb_data_s* data) override;
    void filter(UIFW_git_client* client, Tag object, bool* accept) override;
    void OnKeystroke(UICOMP* component) override;
    OM::UpdateResult update() override;
    KZUI_CB_RESPONSE on_cancel(bool flag) override;

    AnnotUI::UICompLeader* GetLeaderComponent() const;

protected:
    void PostUpdateAnnotation() override;
    Validation PrePlacementValidation(bool isAutoPlacement) override;

private:
    // Usable only after init, which sets the builder.
    PMI::PmiDatumFeatureSymbolBuilder& GetDatumBuilder() const;
    AnnotUI::DatumFeatureBlocks GetBlocks();
    AdvisorSteps GetAdvisor();

    void ProposeLetter();
    void WarnOfWrongLetter();

    OM_CHILD(UICOMP_group, m_originGroup);
    OM_CHILD(AnnotUI::UICompOrigin, m_origin);
    OM_CHILD(UICOMP_group, m_leaderGroup);
    OM_CHILD(AnnotUI::UICompLeader, m_leader);
    // Filled by this class itself, whereas the other groups are handed to the common blocks.
    OM_CHILD(UICOMP_group, m_associatedObjectsGroup);
    OM_CHILD(AnnotUI::UICompAssociatedObjects, m_associatedObjects);
    OM_CHILD(UICOMP_group, m_letterGroup);
    OM_CHILD(UICOMP_string, m_letter);
    OM_CHILD(UICOMP_group, m_inheritGroup);
    OM_CHILD(UICOMP_selection, m_inherit);
    OM_CHILD(UICOMP_group, m_styleGroup);
    OM_CHILD(AnnotUI::UICompStyle, m_style);
};

}
