#pragma once

#include "host/blocks/list/multi_column_list.h"
#include "host/controls/buttons_and_labels.h"
#include "host/controls/group.h"
#include "host/controls/tab_control.h"
#include "host/controls/text_field.h"
#include "host/dialog/observers.h"

namespace Quor::UI::Comp {

// Base of the dialogs in which the user orders the rows of a navigator. One page has the current order, the other the
// saved ones; its builder is a Portico::IOrderStore. A derived dialog says where the orders are kept.
class BaseExplicitOrder : public UICOMP, public UIFWHelper::IKeystrokeObserver {
    OM_CLASS(BaseExplicitOrder, UICOMP)
public:
    using Names = std::vector<UString>;
    enum Page { currentOrderPage = 0, savedOrdersPage = 1 };

    void set_default_configuration() override;
    OM::UpdateResult update() override;
    int on_apply() override;

    // Saving needs a name.
    void OnKeystroke(UICOMP* field) override;

    // In the order shown.
    static Names GetListNames(const PartUI::MultiColumnList& list);
    static bool IsOrderPresentInList(const Names& names, const UString& name);

protected:
    virtual void SetGroupTitle(const UString& text) = 0;
    virtual void ClearAppliedOrder() = 0;
    virtual void UpdateCurrentOrderInRoot(const Names& names) = 0;

    // Proposes one in the name field.
    virtual void GenerateSaveName() = 0;

    virtual void UpdateSavedOrderTab() = 0;

    // False keeps the dialog open.
    virtual bool OnApply() = 0;

    virtual void ActivateOrder(const UString& name) = 0;
    virtual bool CheckIfOrderExists(const UString& name) = 0;

    // Only these saved orders are left.
    virtual void UpdateOrderManager(const Names& names) = 0;

    virtual bool RenameSavedOrder(const UString& oldName, const UString& newName) = 0;
    virtual bool UpdateOrderOfSavedOrdersInRoot(const Names& names) = 0;

    // The order shown has become, or has ceased to be, a saved one.
    virtual void SetSavedOrderStatusOnRootNode(bool saved) = 0;

    // Whether the name may be used.
    virtual bool RunDuplicationCheck(const UString& name) = 0;

    virtual void GenerateDefaultName() = 0;
    virtual bool AreEntriesEligibleForOrdering(const Names& names) = 0;
    virtual Tag GetNodeObjectTag(const UString& name) = 0;
    virtual bool SetSavedOrderAsCurrentInRoot(const UString& name) = 0;

    // The rows get the identifiers 1, 2, and so on. Names that were selected stay so.
    static void SetListItems(PartUI::MultiColumnList& list, const Names& names);

    // The list and the tools of the active page.
    void ShowPage();

    OM_CHILD(UICOMP_group, m_listGroup);
    OM_CHILD(UICOMP_tab_control, m_tabs);
    OM_CHILD(UICOMP_group, m_currentOrderBlock);  // Sensitive while its order can be applied
    OM_CHILD(PartUI::MultiColumnList, m_currentOrderList);
    OM_CHILD(PartUI::MultiColumnList, m_savedOrderList);
    OM_CHILD(UICOMP_string, m_orderName);
    OM_CHILD(UICOMP_button, m_clearOrder);

private:
    PartUI::MultiColumnList& GetShownList() const;
    UString GetSelectedSavedOrder() const;
    bool AcceptsName(const UString& name);
    void MoveSelected(int by);
    void Cut();
    void Paste();
    void Save();
    void Rename();
    void Delete();

    OM_CHILD(UICOMP_button, m_up);
    OM_CHILD(UICOMP_button, m_down);
    OM_CHILD(UICOMP_group, m_currentOrderTools);
    OM_CHILD(UICOMP_button, m_cut);
    OM_CHILD(UICOMP_button, m_paste);
    OM_CHILD(UICOMP_button, m_save);
    OM_CHILD(UICOMP_group, m_savedOrderTools);
    OM_CHILD(UICOMP_button, m_activate);
    OM_CHILD(UICOMP_button, m_rename);
    OM_CHILD(UICOMP_button, m_delete);
    OM_MEMBER(Names, m_cutNames);  // They stay in the list until they are pasted
};

}
