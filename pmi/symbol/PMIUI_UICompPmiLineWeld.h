#pragma once

#include "annotation/associated_objects/AnnotUI_UICompAssociatedObjects.h"
#include "annotation/weld/AnnotUI_UICompLineWeld.h"

namespace Quor::PMIUI {

// The weld symbol as PMI: it has associated objects instead of seams, and inherits from weld features too.
class UICompPmiLineWeld : public AnnotUI::UICompLineWeld {
    OM_CLASS(UICompPmiLineWeld, AnnotUI::UICompLineWeld)
public:
    void set_default_configuration() override;
    void set_data_from_customer_default(PART_units units) override;

protected:
    JAX_BASE_BUILDER* CreateBuilderForUI(Tag weld) override;
    bool OffersSeams() const override { return false; }

private:
    OM_CHILD(UICOMP_group, m_associatedObjectsGroup);
    OM_CHILD(AnnotUI::UICompAssociatedObjects, m_associatedObjects);
};

}
