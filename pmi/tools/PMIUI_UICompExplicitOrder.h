#pragma once

#include <map>

#include "host/blocks/list/explicit_order_base.h"
#include "host/pmi/tools/model_view_order.h"

namespace Quor::PMIUI {

// The dialog in which the user orders the model views of a part, and keeps such orders under names. It opens on the
// row "Model Views" of the part navigator.
class UICompExplicitOrder : public UI::Comp::BaseExplicitOrder {
    OM_CLASS(UICompExplicitOrder, UI::Comp::BaseExplicitOrder)
public:
    void init(OM::MethodicObject* node) override;
    void dialog_post_constructor(DLG_cb_data_s* data) override;

    // The current order
    void SetGroupTitle(const UString& text) override;
    bool AreEntriesEligibleForOrdering(const Names& names) override;
    Tag GetNodeObjectTag(const UString& name) override;
    void UpdateCurrentOrderInRoot(const Names& names) override;
    void SetSavedOrderStatusOnRootNode(bool saved) override;
    void ClearAppliedOrder() override;
    bool OnApply() override;

    // The saved orders
    void UpdateSavedOrderTab() override;
    void GenerateSaveName() override;
    void GenerateDefaultName() override;
    bool CheckIfOrderExists(const UString& name) override;
    bool RunDuplicationCheck(const UString& name) override;
    bool SetSavedOrderAsCurrentInRoot(const UString& name) override;
    void ActivateOrder(const UString& name) override;
    bool RenameSavedOrder(const UString& oldName, const UString& newName) override;
    bool UpdateOrderOfSavedOrdersInRoot(const Names& names) override;
    void UpdateOrderManager(const Names& names) override;

private:
    MVNAV_root_node* GetNode() const { return OM::Cast<MVNAV_root_node>(ask_component()); }
    PMI::ModelViewOrders& GetOrders() const;

    // Whose row it is.
    Tag GetPart() const;

    void SortBy(int method);
    void ListModelViews();

    // By their names, as they were listed: a sheet may have the name of a model view.
    OM::Field<std::map<UString, Tag>> m_listedViews { this };
};

}
