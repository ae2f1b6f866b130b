/*
 * Adds to the general datum target dialog a step for a region, whose pick is turned into a type
 * and into locked or free controls, and a step for associated objects.
 */
#pragma once

#include "annotation/tolerance/AnnotUI_UICompDatumTarget.h"

namespace Quor::PMIUI {

class UICompSelectRegion;

// The dialog "Datum Target" of PMI, in which a region can give the target its type and sizes.
class UICompPmiDatumTarget : public AnnotUI::UICompDatumTarget {
    OM_CLASS(UICompPmiDatumTarget, AnnotUI::UICompDatumTarget)
public:
    void init(OM::MethodicObject* annotation) override;
    void set_default_configuration() override;
    void set_data_from_customer_default(PART_units units) override;
    int ask_num_dialog_items() override;
    void ask_dialog_items(MT_item_s* items) override;

    void UpdateUIBasedOnType(int type) override;
    OM::UpdateResult update() override;
    int on_apply() override;

private:
    std::vector<UICOMP*> GetSteps() const;

    void FollowRegion();
    // False locks the type chooser and the four size fields together, true frees them.
    void LetUserChooseShape(bool may);

    OM_CHILD(UICOMP_group, m_regionGroup);
    OM_CHILD(UICompSelectRegion, m_regionSelection);
    OM_CHILD(UICOMP_group, m_associatedObjectsGroup);
    OM_CHILD(AnnotUI::UICompAssociatedObjects, m_associatedObjects);
};

}
