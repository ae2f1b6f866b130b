#pragma once

#include "annotation/note/AnnotUI_UICompDraftingNote.h"

namespace Quor::AnnotUI {

class UICompLeaderSelection;

// The dialog of a note on a flat pattern, which has one leader at most, to the object that the note describes.
class UICompFlatPatternNote : public UICompDraftingNote {
    OM_CLASS(UICompFlatPatternNote, UICompDraftingNote)
public:
    void set_default_configuration() override;
    void dialog_post_constructor(DLG_cb_data_s* data) override;

    void filter(UIFW_git_client* client, Tag object, bool* accept) override;
    void snap_filter(UIFW_git_client* client, Tag object, bool* accept) override;

    // That of the selected row, none without one.
    UICompLeaderSelection* GetLeaderSelectionComp() const;

    bool IsEntityValidForLeaderPlacement(Tag object) const;

private:
    // Whether the object may be picked; only leaders have a rule of their own.
    bool Accepts(const UIFW_git_client* client, Tag object) const;
};

}
