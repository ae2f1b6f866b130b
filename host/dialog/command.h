#pragma once

#include <functional>
#include <vector>

#include "host/dialog/component_base.h"

namespace Quor::Math {
struct Point3;
}

namespace Quor::SEL {
class FilterList;
}

namespace Quor {

// One open dialog.
class UIFW_command : public OM::Object {
    OM_CLASS(UIFW_command, OM::Object)
public:
    // Its top component; another one after an apply.
    UICOMP* AskDialog() const;

    // False until the opening is complete.
    bool IsSetUp() const;

    // While true a leader row cannot take the focus; false unless a handle is dragged.
    bool IsInteractionActive() const;

    // Screen box of the preview; recorded.
    void SetPreviewBBox(const Math::Point3& corner1, const Math::Point3& corner2);

    // An on-screen dialog is in use; logged for undo.
    void SetSceneDialogShown(bool shown);
};

// Options of one dialog.
class UIFW_options : public OM::Object {
    OM_CLASS(UIFW_options, OM::Object)
public:
    // All false at first; those without a comment are only stored.
    enum Flag {
        // Placing the annotation applies the dialog; what UICompGlue::CanDoAutoPlacement reads.
        commitOnPlacement,

        editMode,            // Set by the framework: the dialog edits an existing object
        keepsRowLeaderType,  // The leader block does not take the selected row's type as default
        nextStep,            // The selection goes on to the next step after a mouse activation
        annotationDialog,    // On at the start of every annotation dialog
        createsObject,       // On when creating
        keepsLayout,         // Cleared before each change of width or layout
        textEditor,
    };

    bool Is(Flag flag) const;
    void Set(Flag flag, bool on);

    // Width of the dialog in characters, 0 automatic; also the property "DialogWidth".
    int AskDialogWidth() const;
    void SetDialogWidth(int width);

    // What a double click in the open dialog may start to edit: types (may be empty), command, test.
    void SetEditObjectList(const SEL::FilterList& objects, void (*launcher)(Tag object),
        std::function<bool(KZUI_selection_s*, Tag)> accepts);
};

}
