#pragma once

#include "pmi/attribute/PMIUI_UICompPmiAttribute.h"

namespace Quor::PMIUI {

// The dialog "User Defined": offers the attribute classes of the work part as its types, and holds the dialog of the
// chosen one. It only creates.
class UICompUserDefinedAttribute : public UICOMP {
    OM_CLASS(UICompUserDefinedAttribute, UICOMP)
public:
    void init(OM::MethodicObject* object) override;
    void set_default_configuration() override;
    void dialog_post_constructor(DLG_cb_data_s* data) override;

    int ask_num_types() override;
    int ask_types(
        int start, std::vector<UICOMP*>& components, std::vector<UString>& names, std::vector<UString>& icons) override;
    void type_changed(int type) override;

    // Those of the dialog that it holds.
    int ask_num_popup_items(GIT_popup_event_s* event) override;
    int ask_popup_items(GIT_popup_event_s* event, DYN_POP_item_s** items) override;
    UIFW_observer_owner* ask_default_focus() override;
    int on_apply() override;

    // None without attribute classes.
    UICompPmiAttribute* GetAttributeDialog() const { return m_attributeDialog; }
    void SetAttributeDialog(UICompPmiAttribute* dialog) { m_attributeDialog = dialog; }

    // It stands, and a change of its type is the user's.
    bool GetPostprocessFlag() const { return m_postProcessFlag; }
    void SetPostprocessFlag(bool on) { m_postProcessFlag = on; }

    // The dialog of the system class behind the name; for all others that of user-defined notes.
    virtual UICompPmiAttribute* GetAttributeDialogFromDfaFile(OM::MethodicObject* annotation, const UString& className);

    // Lists the attribute classes anew.
    virtual void AddUserDefinedTypes();

private:
    int TakeChosenType();

    OM_CHILD(UICompPmiAttribute, m_attributeDialog);
    OM_MEMBER(bool, m_postProcessFlag) = false;
};

}
