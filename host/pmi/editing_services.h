#pragma once

#include <vector>

#include "host/object_model/managed_members.h"
#include "host/system/ustring.h"

namespace Quor {
struct KZUI_selection_s;
struct SEL_filter_triple_s;
}

namespace Quor::AnnRender {
struct CustomSymbolValidationData;
}

namespace Quor::Annot {
class DisplayStyleBuilder;
}

namespace Quor::SEL {
class FilterList;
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

// Recorded.
void CheckForCorrectedInvalidCustomSymbol(const AnnRender::CustomSymbolValidationData& data);

}

namespace Quor::PMI::BackgroundFillUtil {

AnnRender::CustomSymbolValidationData GetCustomSymbolValidationData(const std::vector<Tag>& instances);

// Called after the change, with the data from before.
void CheckForCorrectedInvalidCustomSymbol(const AnnRender::CustomSymbolValidationData& data, int option);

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
    std::vector<SEL_filter_triple_s> GetFilterTriples() const;

    std::vector<Tag> GetAssociatedObjects() const;

    // Called on apply.
    void SetAssociatedObjects(const std::vector<Tag>& objects);

    Tag GetAnnotation() const;
};

}

namespace Quor::Pmi {

// Texts that the text editor dialog edits, and what its settings start with.
class TextEditorData : public OM::MethodicObject {
    OM_CLASS(TextEditorData, OM::MethodicObject)
public:
    int GetNumStrings() const { return static_cast<int>(m_strings->size()); }

    // Grows with empty lines.
    void SetNumStrings(int count) { m_strings.Edit().resize(count); }

    // Both raise for an index at or past the count.
    const UString& GetNthString(int index) const;
    void SetNthString(int index, const UString& text);

    const UString& GetCue() const { return m_cue; }
    Tag GetAnnotation() const { return m_annotation; }
    int GetFontNumber() const { return m_fontNumber; }
    bool IsBold() const { return m_bold; }
    bool IsItalic() const { return m_italic; }
    bool IsSymbolCategoryVisible() const { return m_symbolCategoryVisible; }

private:
    OM::Field<std::vector<UString>> m_strings { this };
    OM::Field<UString> m_cue { this };
    OM::TagField m_annotation { this };
    OM::Field<int> m_fontNumber { this };
    OM::Field<bool> m_bold { this };
    OM::Field<bool> m_italic { this };
    OM::Field<bool> m_symbolCategoryVisible { this };
};

}
