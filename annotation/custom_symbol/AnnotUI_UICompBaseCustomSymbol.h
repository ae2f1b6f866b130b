#pragma once

#include <optional>

#include "annotation/core/AnnotUI_UICompGlue.h"
#include "annotation/custom_symbol/AnnotUI_CustomSymbolNotes.h"
#include "annotation/leader/AnnotUI_UICompLeader.h"
#include "annotation/origin/AnnotUI_UICompOrigin.h"
#include "host/automation/interface_registry.h"
#include "host/blocks/symbol/custom_symbol_command.h"
#include "host/blocks/symbol/symbol_browser.h"
#include "host/controls/dimension_fields.h"
#include "host/controls/toggles.h"

namespace Quor::JA {
struct CustomSymbolCollection;
}

namespace Quor::AnnotUI {

// What the dialogs "Custom Symbol" of drawings and of PMI share: the user picks a symbol in the library, scales, turns
// and flips its instance, fills in its notes and places it.
class UICompBaseCustomSymbol : public UICompGlue, public UI::FW::IValidator {
    OM_CLASS(UICompBaseCustomSymbol, UICompGlue)
public:
    // A SymbolDialogData.
    void SetInitializationData(void* data) override;
    UICOMP* create_child_component(const OM::AttributeId& key) override;
    void set_default_configuration() override;
    void set_data_from_customer_default(PART_units units) override;
    void dialog_post_constructor(DLG_cb_data_s* data) override;
    OM::UpdateResult update() override;
    bool value_changed(UIFW_observer* observer, double* values, int count, UIFW_EVENT_t event) override;
    void OnKeystroke(UICOMP* component) override;
    bool Validate(UICOMP* component) override;
    int ask_num_popup_items(GIT_popup_event_s* event) override;
    int ask_popup_items(GIT_popup_event_s* event, DYN_POP_item_s** items) override;
    int on_apply() override;
    KZUI_CB_RESPONSE on_cancel(bool flag) override;
    void OnDialogTransferPre(UIFW_dialog_store& store) override;
    bool reset() override;
    void set_in_use(bool inUse) override;

    // A dialog that was started on an item of the library creates.
    bool IsInEditMode() const override;

    UICompOrigin* GetOriginComponent() const { return m_origin; }
    UICompLeader* GetLeaderComponent() const { return m_leader; }
    ToolingUI::MemberViewItem* GetMemberViewItem() const { return m_selNode; }
    void SetMemberViewItem(ToolingUI::MemberViewItem* item) { m_selNode = item; }
    DraftingAddOn::SymbolDialogData* GetDialogData() const { return m_dialogData; }

    // Whether a master is set and its instance shown.
    bool GetSymbolDisplay() const { return m_isSymbolDisplay; }
    void SetSymbolDisplay(bool isShown) { m_isSymbolDisplay = isShown; }

    // Lets the handles follow an instance that has a visual effect; answers whether one has moved.
    static bool ViewTransformationCb(void* dialog);

protected:
    // For init: starts on a symbol, on an item of the library, or on nothing.
    void StartWith(JAM::Creator JA::CustomSymbolCollection::*createBuilder, OM::MethodicObject* object);

    virtual void UpdateTextEditorEventForArbitrary();
    virtual void ShowOutOfDateWarning();
    virtual void ControlLockUpdateToggleVisibility();
    virtual void UpdateTextEditorEventForPartiallyControlled();
    virtual void ReuseBrowserUpdate();
    virtual bool ShowLeaderBlock();
    virtual void EditSymbolDisplay();

    // The preview is the instance that the builder has made.
    bool CanCreatePreviewObject() override;
    Tag CreatePreviewObject(const Annot::GlueBuilderData& data) override;

    UICOMP_widget* GetAngleField() const override { return m_angle; }

    // Whether the library still has the symbol that was picked last.
    static bool HasValidLastSelectedItem();
    void SetLeaderBlockConfiguration();
    Annot::BaseCustomSymbolBuilder* GetSymbolBuilder() const;

    OM_CHILD(ToolingUI::ReuseBrowseViewDialog, m_reuseLibraryBrowser);
    OM_CHILD(UICOMP_group, m_originGroup);
    OM_CHILD(UICompOrigin, m_origin);
    OM_CHILD(UICOMP_group, m_leaderGroup);
    OM_CHILD(UICompLeader, m_leader);
    OM_CHILD(UICOMP_group, m_attributesGroup);
    OM_CHILD(UICOMP_group, m_settingsGroup);
    OM_CHILD(UICompStyle, m_style);
    OM_CHILD(UICOMP_toggle, m_smashSymbol);

private:
    void ConfigurePlacement();
    void ConfigureAttributes();
    void ConfigureSettings();
    void ConfigureForEditing();
    void SetSymbolGroupsSensitivity(bool isSensitive);

    // The pick in the library
    virtual void InitFromInputData();
    void ReadStartingSymbol();
    void SetReuseBrowserConfiguration();
    void SetMasterSymbol(const ToolingUI::MemberViewItem& item);
    void ShowInstance(Tag instance);

    // Notes
    CustomSymbolNotes GetNotes();
    void SetTreeListConfiguration();
    void PopulateTreeList();
    void NoteChanged(EASYTL_notification_e notification);
    void ShutDownTreeList();

    // Handles
    struct HandlesData;
    std::optional<HandlesData> ComputeHandlesData();
    bool SymbolHasRender() const;
    void CreateAngularHandle();
    void CreateScalingHandle();
    bool UpdateAngularHandleDisplay();
    bool UpdateScalingHandleDisplay();
    void UpdateHandles();
    void UpdateLengthOfAngularHandle();
    void FollowWithHandles(bool hadRender);

    OM_CHILD(UICOMP_linear_dim, m_scale);
    OM_CHILD(UICOMP_angular_dim, m_angle);
    OM_CHILD(UICOMP_label, m_labelFlip);
    OM_CHILD(UICOMP_button, m_horizontalFlip);
    OM_CHILD(UICOMP_button, m_verticalFlip);
    OM_CHILD(UICOMP_group, m_textAttributesGroup);
    OM_CHILD(UICOMP_tree_control, m_noteList);
    OM_CHILD(UICOMP_multiline_string, m_arbitraryNoteTitle);
    OM_CHILD(UICOMP_button, m_arbitraryNoteEditor);
    OM_CHILD(UICOMP_enum, m_controlledNoteTitle);
    OM_CHILD(UICOMP_string, m_partiallyControlledNoteTitle);
    OM_CHILD(UICOMP_button, m_partiallyControlledNoteEditor);
    OM_CHILD(UICOMP_integer, m_integer);
    OM_CHILD(UICOMP_double, m_real);
    OM_CHILD(UICOMP_toggle, m_lockStatus);
    OM_CHILD(UICOMP_button, m_editSymbolPiecesDisplay);
    OM_CHILD(UICOMP_enum, m_annotationPreference);
    OM_CHILD(UICOMP_enum, m_geometryPreference);
    OM_CHILD(EASYTL_app, m_treeListApp);
    OM_REFERENCE(ToolingUI::MemberViewItem, m_selNode);
    OM_MEMBER(DraftingAddOn::SymbolDialogData*, m_dialogData) = nullptr;  // The caller's, during the opening
    OM_MEMBER(bool, m_isSymbolDisplay) = false;
};

}
