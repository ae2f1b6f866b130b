#pragma once

#include <vector>

#include "annotation/associated_objects/UICOMP_PMI_selection.h"

namespace Quor {

struct PMI_associated_objects_s;
class UI_PMIAO_data;
class UICOMP_icon_toggle;

// The step in which the user picks the objects that a PMI is associated with. It is a child of a dialog, whose apply
// hands the picks to the PMI; or another component launches it through the factory, and it has a toggle and an undo
// mark of its own.
class UICOMP_PMI_assoc_objects : public UICOMP_PMI_selection {
    OM_CLASS(UICOMP_PMI_assoc_objects, UICOMP_PMI_selection)
public:
    void init(OM::MethodicObject* data) override;
    OM::UpdateResult update() override;
    void filter(UIFW_git_client* client, Tag object, bool* accept) override;
    void delete_filter(UIFW_git_client* client, Tag& object, bool& accept) override;
    void focus(bool gained) override;
    int on_apply() override;
    bool reset() override;
    UIFW_observer_owner* ask_default_focus() override { return this; }

    int ask_num_dialog_items() override;
    int ask_num_static_gwif_items() override { return 1; }
    void ask_static_gwif_items(MT_item_s* items) override;

    std::vector<Accelerator> ask_accelerators() override;
    void on_accelerator(const char* name, int kind) override;

    // Starts the step as one that a component has launched, and that the user can switch off.
    virtual void InitFromTypesObject(UI_PMIAO_data* data) { InitCreate(data, false); }

    // A step that has started becomes a launched one, with these data.
    virtual void SetTypesObject(UI_PMIAO_data* data);

    // Takes from the data what may be picked, and adds the objects that the PMI has already.
    virtual void SetTypesObjectData(UI_PMIAO_data* data);

    // The picks; the launching component fetches them here.
    virtual PMI_associated_objects_s ask_associated_objects() const;

    // Those that exist and are shown, in order.
    virtual void set_associated_objects(const PMI_associated_objects_s& record);
    virtual void set_associated_objs_from_tag(Tag pmi);

    // None when the step was not focused yet.
    virtual int ask_undo_mark_id() const { return undo_mark_id; }

private:
    friend struct UICOMP_PMI_assoc_objectsFactory;

    void InitCreate(UI_PMIAO_data* data, bool isRequired);
    void FinishLaunch();
    void InsertShown(const std::vector<Tag>& objects);
    bool CanBeSwitchedOff() const { return launched_from_component && !required_step; }

    OM_REFERENCE(UI_PMIAO_data, input_data);  // Gets the picks on apply
    OM_CHILD(UICOMP_icon_toggle, m_associatedObjectsEnabled);
    OM_MEMBER(int, undo_mark_id) = 0;
    OM_MEMBER(bool, launched_from_component) = false;
    OM_MEMBER(bool, required_step) = false;

    // Whose rules the filters follow.
    Tag m_annotation = NULL_TAG;
};

struct UICOMP_PMI_assoc_objectsFactory {
    // A step that another component launches.
    static UICOMP_PMI_assoc_objects* Create(UI_PMIAO_data* data, bool isRequired);
};

}
