/*
 * Declares the block that wraps one selection control and the builder behind it. The control takes
 * picks and single insertions, and the builder answers which objects are selected. A flag records
 * whether the user made the choice, so that a dialog can stop inferring objects from elsewhere.
 */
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

    UICOMP_selection* GetSelection() const { return m_orvoobjects; }

    // The annotation of the dialog.
    void SetAnnotation(Tag annotation) { m_annotation = annotation; }

    // The user chose the objects himself: the dialog no longer infers them.
    bool IsExplicitlySelected() const { return m_explicitlySelected; }
    // Clears the flag of this block only; what update() has told the builder is left as it is.
    void ResetExplicitlySelected() { m_explicitlySelected = false; }

    std::vector<Tag> GetSelectedObjects() const;
    bool Contains(Tag object) const;
    // This and the two removals below act on the control directly, whereas SetObjects goes through
    // the journalled interface.
    void AddObject(Tag object) { m_orvoobjects->insert(object); }
    void RemoveObject(Tag object) { m_orvoobjects->remove(object); }
    void RemoveAll() { m_orvoobjects->remove_all(); }

    // Journalled; an empty list changes nothing.
    void SetObjects(const std::vector<Tag>& objects);

private:
    // Null when the block has no component of that class.
    Annot::AssociatedObjectsBuilder* GetBuilder() const;

    OM_CHILD(UICOMP_selection, m_orvoobjects);
    OM_MEMBER(bool, m_explicitlySelected) = false;
    // Both filters judge candidates against this annotation, so it has to follow the live
    // annotation of the dialog.
    OM_TAG(m_annotation);
};

}
