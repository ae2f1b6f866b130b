#pragma once

#include <vector>

#include "host/object_model/managed_members.h"
#include "host/selection/type_filters.h"
#include "host/system/text.h"
#include "host/system/ustring.h"

namespace Quor::Annot {
class DisplayStyleBuilder;
}

namespace Quor::PMIUI {

// What a double-click may edit while another dialog is open.
void GetEditEditFilter(SEL::FilterList& filter);

// A live annotation that is not suppressed.
bool EditEditFilterCB(KZUI_selection_s* selection, Tag object);

// The same test, non-zero accepts.
int SelFilterFn(Tag object);

// Records the wish to edit another annotation; whoever drives the session opens its dialog.
void LaunchEditAnnotationCommand(Tag annotation);

}

namespace Quor::PMIUI::VisualEffect {

// After an origin change: a style locked against pan and zoom is switched off when the annotation lies in a drawing
// view.
void CheckForInvalidLockPanZoom(Annot::DisplayStyleBuilder* displayStyle, Tag annotation);

// Custom symbols that can't be drawn, with their background, because their master can't be read.
std::vector<Tag> AskInvalidCustomSymbols(const std::vector<Tag>& symbols);

// Draws those that a change has corrected.
void CheckForCorrectedInvalidCustomSymbols(const std::vector<Tag>& symbols);

}

namespace Quor {

// PMI context selection scope: pushes nest and must balance.
void UI_PMI_push_context_selection_scope();
void UI_PMI_pop_context_selection_scope();

// Data of the associated-objects step.
class UI_PMIAO_data : public OM::MethodicObject {
    OM_CLASS(UI_PMIAO_data, OM::MethodicObject)
public:
    // None for the defaults of the step.
    const std::vector<SEL_filter_triple_s>& GetFilterTriples() const { return m_filterTriples; }

    std::vector<Tag> GetAssociatedObjects() const;

    // Called on apply.
    void SetAssociatedObjects(const std::vector<Tag>& objects);

    Tag GetAnnotation() const { return m_annotation; }

    // Host side: what the step edits.
    void SetAnnotation(Tag annotation, std::vector<SEL_filter_triple_s> filterTriples = {});

private:
    OM::Field<std::vector<SEL_filter_triple_s>> m_filterTriples { this };
    OM::TagField m_annotation { this };
};

}

namespace Quor::Pmi {

// A text that somebody hands to the text editor and takes back from it.
class TextEditorData : public OM::MethodicObject {
    OM_CLASS(TextEditorData, OM::MethodicObject)
public:
    struct Contents {
        TEXT_lines_s strings {};
        UString cue {};
        Tag annotation = NULL_TAG;  // That shows the text

        // How the text is written where it doesn't say so itself.
        int font = 1;
        bool isBold = false, isItalic = false;

        bool showsSymbolCategory = true;
    };
    OM::Field<Contents> contents { this };
};

}

namespace Quor::Headless {

// How many context selection scopes are open.
int AskContextSelectionScopes();

// The annotation whose dialog the user wants next, once; 0 none.
Tag TakeAnnotationToEdit();

}
