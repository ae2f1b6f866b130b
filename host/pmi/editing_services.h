#pragma once

#include <vector>

#include "host/object_model/managed_members.h"
#include "host/selection/type_filters.h"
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

// Texts that the text editor dialog edits, and what its settings start with.
class TextEditorData : public OM::MethodicObject {
    OM_CLASS(TextEditorData, OM::MethodicObject)
public:
    struct Contents {
        std::vector<UString> strings;
        UString cue;
        Tag annotation = NULL_TAG;
        int fontNumber = 1;
        bool bold = false, italic = false, symbolCategoryVisible = true;
    };

    // Host side: what the dialog opens with.
    void SetContents(Contents contents) { m_contents = std::move(contents); }

    int GetNumStrings() const { return static_cast<int>(m_contents->strings.size()); }

    // Grows with empty lines.
    void SetNumStrings(int count) { m_contents.Edit().strings.resize(count); }

    const UString& GetNthString(int index) const { return m_contents->strings.at(index); }
    void SetNthString(int index, const UString& text) { m_contents.Edit().strings.at(index) = text; }
    const UString& GetCue() const { return m_contents->cue; }
    Tag GetAnnotation() const { return m_contents->annotation; }
    int GetFontNumber() const { return m_contents->fontNumber; }
    bool IsBold() const { return m_contents->bold; }
    bool IsItalic() const { return m_contents->italic; }
    bool IsSymbolCategoryVisible() const { return m_contents->symbolCategoryVisible; }

private:
    OM::Field<Contents> m_contents { this };
};

}

namespace Quor::Headless {

// How many context selection scopes are open.
int AskContextSelectionScopes();

// The annotation whose dialog the user wants next, once; 0 none.
Tag TakeAnnotationToEdit();

}
