#pragma once

#include <array>
#include <vector>

#include "annotation/associated_objects/AnnotUI_UICompAssociatedObjects.h"

namespace Quor::AnnotUI {

// The objects of a directed PMI dimension, in two sets.
class UICompAssociatedObjectsSets : public UICOMP {
    OM_CLASS(UICompAssociatedObjectsSets, UICOMP)
public:
    void init(OM::MethodicObject* builder) override;
    void set_default_configuration() override;
    const char* AskBlockName() override { return "AssociatedObjectsSets"; }

    OM::UpdateResult update() override;
    int ask_num_popup_items(GIT_popup_event_s*) override { return 2; }
    int ask_popup_items(GIT_popup_event_s* event, DYN_POP_item_s** items) override;

    // The user chose objects of a set himself. The blocks of the sets remember it, too, and say it again at the next
    // update.
    bool HasExplicitlySelected() const { return m_explicitlySelected; }
    void ResetExplicitlySelected() { m_explicitlySelected = false; }

    UICompAssociatedObjects* GetObjectsSet1() const { return m_objectsSet1; }
    UICompAssociatedObjects* GetObjectsSet2() const { return m_objectsSet2; }

    // An empty list leaves its set as it is.
    virtual void SetObjectsSet1(const std::vector<Tag>& objects) { m_objectsSet1->SetObjects(objects); }
    virtual void SetObjectsSet2(const std::vector<Tag>& objects) { m_objectsSet2->SetObjects(objects); }

    using Sets = std::array<std::vector<Tag>, 2>;
    virtual Sets GetAssociatedObjectsSets() const;
    virtual void SetAssociatedObjectsSets(const Sets& sets);

    // Of both sets, the first one's first.
    virtual std::vector<Tag> GetSelectedObjects() const;
    virtual void RemoveAll();

private:
    std::array<UICompAssociatedObjects*, 2> GetBlocks() const { return { m_objectsSet1, m_objectsSet2 }; }

    OM_CHILD(UICompAssociatedObjects, m_objectsSet1);
    OM_CHILD(UICompAssociatedObjects, m_objectsSet2);
    OM_MEMBER(bool, m_explicitlySelected) = false;
};

}
