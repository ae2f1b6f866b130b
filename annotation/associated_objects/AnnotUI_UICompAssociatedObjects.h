#pragma once

#include <vector>

#include "host/controls/selection.h"
#include "host/dialog/component.h"
#include "host/selection/type_filters.h"

namespace Quor::Annot {
class AssociatedObjectsBuilder;
}

namespace Quor::AnnotUI {

// The block with the model objects that a PMI annotation describes.
class UICompAssociatedObjects : public UICOMP {
    OM_CLASS(UICompAssociatedObjects, UICOMP)
public:
    void init(OM::MethodicObject* builder) override;
    void set_default_configuration() override;
    const char* AskBlockName() override { return "AssociatedObjects"; }

    OM::UpdateResult update() override;
    void filter(UIFW_git_client* client, Tag object, bool* accept) override;
    void delete_filter(UIFW_git_client* client, Tag& object, bool& accept) override;
    UIFW_observer_owner* ask_default_focus() override { return m_orvoobjects; }
    int ask_num_popup_items(GIT_popup_event_s*) override { return 1; }
    int ask_popup_items(GIT_popup_event_s* event, DYN_POP_item_s** items) override;
    void ask_properties(Property::List* list) override;
    void set_property(const Property::Value* value) override;

    // The block is one step with its selection.
    void SetStepStatus(UIFW_STEP_t status) override { m_orvoobjects->SetStepStatus(status); }
    UIFW_STEP_t AskStepStatus() const override { return m_orvoobjects->AskStepStatus(); }

    UICOMP_selection* GetObjects() const { return m_orvoobjects; }

    // The annotation of the dialog.
    Tag GetAnnotation() const { return m_annotation; }
    void SetAnnotation(Tag annotation) { m_annotation = annotation; }

    // The user chose the objects himself, here or in an earlier dialog: they are no longer inferred.
    bool HasExplicitlySelected() const { return m_explicitlySelected; }
    void ResetExplicitlySelected() { m_explicitlySelected = false; }

    // Further kinds of objects that may be picked.
    virtual void SetFilterTriples(const std::vector<SEL_filter_triple_s>& kinds);

    virtual std::vector<Tag> GetSelectedObjects() const;
    virtual Tag GetLastSelectedObject() const;
    virtual bool Contains(Tag object) const;

    // None changes nothing, nor does an object that is there already.
    virtual void AddObject(Tag object);
    virtual void RemoveObject(Tag object);
    virtual void RemoveAll() { m_orvoobjects->remove_all(); }

    // Journalled; an empty list changes nothing.
    virtual void AddMultipleObjects(const std::vector<Tag>& objects);
    virtual void SetObjects(const std::vector<Tag>& objects);

protected:
    bool holds_input() override { return !m_orvoobjects->ask_picks().empty(); }

private:
    Annot::AssociatedObjectsBuilder* GetBuilder() const;

    OM_CHILD(UICOMP_selection, m_orvoobjects);
    OM_MEMBER(bool, m_explicitlySelected) = false;
    OM_TAG(m_annotation);
};

}
