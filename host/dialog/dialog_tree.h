#pragma once

#include <string>
#include <vector>

#include "host/dialog/component.h"

namespace Quor {

// The component tree of a dialog, with all that belongs to it. An apply, a reset and another type put it aside for a
// fresh one; an undo goes on with it as it was.
class UIFW_dialog_tree : public UIFW_base {
    OM_CLASS(UIFW_dialog_tree, UIFW_base)
public:
    enum class Stage { building, joining, open };

    // Last set-up of components that have found their place in the tree.
    void Join(UICOMP& component);

    // It is put aside, or comes back. With its builders goes what they have made for it in the part, until an undo
    // revives them.
    void SetInUse(bool inUse);

    bool PressKey(const std::string& key, int kind) const;
    bool PressHotKey(int key, int modifier) const;

    Stage stage = Stage::building;
    int openingMark = 0;            // What a cancel goes back to
    std::size_t formerEntries = 0;  // Of the journal
    int formerAction = 0;           // Of the user; later ones work with this tree
    Tag placementStep = NULL_TAG;
    UI::FW::IResetter* resetter = nullptr;

    OM::OwnedField<UICOMP> dialog { this };
    OM::OwnedField<UIFW_options> options { this };
    OM::OwnedField<UIFW_dialog_states> states { this };
    OM::ReferenceField<OM::MethodicObject> openedOn { this };
    OM::ReferenceField<OM::MethodicObject> editObject { this };
    OM::ReferenceField<UICOMP> defaultAction { this };
    OM::TagField view { this };
    OM::Field<bool> isEditObjectReplaced { this };
    OM::Field<bool> isChanged { this };
    OM::Field<bool> isSceneDialogShown { this };

private:
    struct Key {
        Tag component;
        std::string key;
        int kind;
    };

    struct HotKey {
        Tag component;
        int key;
        int modifier;
    };

    void CollectKeys(UICOMP& component);

    std::vector<Key> m_keys;
    std::vector<HotKey> m_hotKeys;
};

}
