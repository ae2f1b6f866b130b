/*
 * Declares the PMI form of the custom symbol dialog, which overrides the start, configuration and
 * update of the shared one and adds a group for associated objects.
 */
#pragma once

#include "annotation/associated_objects/AnnotUI_UICompAssociatedObjects.h"
#include "annotation/custom_symbol/AnnotUI_UICompBaseCustomSymbol.h"

namespace Quor::PMIUI {

// The dialog "Custom Symbol" of PMI, whose symbol is associated with objects of the model.
class UICompCustomSymbol : public AnnotUI::UICompBaseCustomSymbol {
    OM_CLASS(UICompCustomSymbol, AnnotUI::UICompBaseCustomSymbol)
public:
    void init(OM::MethodicObject* object) override;
    void set_default_configuration() override;
    OM::UpdateResult update() override;
    // Derived from the same list that ask_dialog_items() writes, because the count and the written
    // items must agree.
    int ask_num_dialog_items() override { return static_cast<int>(ListBlocks().size()); }
    void ask_dialog_items(MT_item_s* items) override;

protected:
    void CascadeUpdateFromOrigin() override;

private:
    std::vector<UICOMP*> ListBlocks() const;

    OM_CHILD(UICOMP_group, m_associatedObjectsGroup);
    OM_CHILD(AnnotUI::UICompAssociatedObjects, m_associatedObjects);
};

}
