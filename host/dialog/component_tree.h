#pragma once

#include "host/dialog/component.h"

namespace Quor {

// Stands while components are made and configured: a whole dialog as it opens, or a row that joins it later.
class Construction {
public:
    explicit Construction(bool isEditing) : m_isEditing(isEditing) { s_current = this; }
    Construction(const Construction&) = delete;
    ~Construction() { s_current = m_outer; }

    // None while no tree grows.
    static Construction* Current() { return s_current; }

    // While an edited object is shown, what configuration and customer defaults write does not reach its builder.
    static bool HoldsBackWrites() { return s_current && s_current->m_isEditing; }

    bool IsEditing() const { return m_isEditing; }
    void SetEditing(bool isEditing) { m_isEditing = isEditing; }

    // Lists show their rows once the tree is configured.
    void FillLater(const UICOMP& list) { m_lists.push_back(list.GetTag()); }
    void FillLists();

private:
    static Construction* s_current;

    Construction* m_outer = s_current;
    bool m_isEditing;
    std::vector<Tag> m_lists;
};

// Whether the component edits an existing object. One without an owner belongs to the tree that grows, or to the
// current dialog.
bool IsEditing(const UICOMP& component);

// Whether the class says in its schema that it is a dialog, with OM::Dialog.
bool IsDialogClass(int classId);

// The component and all below it, children before their owners.
std::vector<UICOMP*> AskTree(UICOMP& root);

// The lowest components that hold the owner back from its okay.
std::vector<UICOMP*> AskMissingSteps(UICOMP& owner);

// A child with the member that holds it.
struct NamedChild {
    const char* member;
    UICOMP* component;
    int row;  // In an owned list, else -1
};
std::vector<NamedChild> AskNamedChildren(const UICOMP& owner);

// "m_leaders[2]/m_stubSize", the same in every tree of a dialog.
std::string AskPlace(const UICOMP& component);

// None for an unknown place.
UICOMP* FindPlace(UICOMP& root, const std::string& place);

}
