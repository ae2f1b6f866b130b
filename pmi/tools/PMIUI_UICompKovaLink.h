#pragma once

#include "host/blocks/list/part_selection_block.h"
#include "host/controls/choice_field.h"
#include "host/controls/group.h"
#include "host/part/part_context.h"
#include "host/pmi/tools/part_link.h"

namespace Quor::PMIUI {

// The dialog "KOVA PMI Linker": links PMI of one part of an assembly into another one. While the user picks them, the
// source is the part that he works in.
class UICompKovaLink : public UICOMP {
    OM_CLASS(UICompKovaLink, UICOMP)
public:
    void init(OM::MethodicObject* object) override;
    void set_default_configuration() override;
    void dialog_post_constructor(DLG_cb_data_s* data) override;
    void filter(UIFW_git_client* client, Tag object, bool* accept) override;
    OM::UpdateResult update() override;
    int on_apply() override;
    KZUI_CB_RESPONSE on_cancel(bool flag) override;
    void set_in_use(bool inUse) override;

    // A part or a component; 0 for none.
    virtual Tag GetTargetPart() const { return m_targetPart->GetPart(); }
    virtual Tag GetSourcePart() const { return m_sourcePart->GetPart(); }

    // PMI and views can be chosen once both parts are.
    virtual void SetSensitivities();

    // Goes to the first of the source's views with PMI to link; false without one.
    virtual bool PopulateModelViewPulldown();

    virtual void SaveWorkContext() { m_rootPartContext = CONTEXT_ask_user_root_part_context(); }
    virtual void RestoreWorkContext();

    // Tells the user why not.
    virtual bool ValidatePartSelection(Tag source, Tag target);

    // The views with PMI to link; answers their number.
    virtual int GetViews(Tag part, std::vector<Tag>& views, std::vector<UString>& names);

    virtual int GetGeometryTypeToKOVALink() const;

private:
    PMI::KovaLinkBuilder* GetLinkBuilder() const { return OM::Cast<PMI::KovaLinkBuilder>(ask_builder()); }

    void ConfigureParts();
    void ConfigurePmi();
    void TakeTarget();
    void TakeSource();
    void ClearSource();
    void GoToSource();
    void ShowSource(Tag source);
    void ChangeToView(Tag view);

    OM_CHILD(UICOMP_group, m_targetPartGroup);
    OM_CHILD(PorticoUI::SelectPart, m_targetPart);
    OM_CHILD(UICOMP_group, m_sourcePartGroup);
    OM_CHILD(PorticoUI::SelectPart, m_sourcePart);
    OM_CHILD(UICOMP_group, m_selectedPMIGroup);
    OM_CHILD(UICOMP_selection, m_selectedPMI);
    OM_CHILD(UICOMP_enum, m_sourceViewList);
    OM_CHILD(UICOMP_group, m_settingsGroup);
    OM_CHILD(UICOMP_enum, m_geometryTypeToKOVALink);
    OM_MEMBER(Part::Context::RootPartContext, m_rootPartContext);

    OM::Field<std::vector<Tag>> m_offeredViews { this };  // In the order of their list
};

}
