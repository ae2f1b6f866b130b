#pragma once

#include "annotation/core/AnnotUI_UICompGlue.h"

namespace Quor {
class UICOMP_multiline_string;
}

namespace Quor::Annot {
class TextBuilder;
}

namespace Quor::Tests {

// Writes a text and places it: the smallest annotation dialog.
class TextDialog : public AnnotUI::UICompGlue {
    OM_CLASS(TextDialog, AnnotUI::UICompGlue)
public:
    void init(OM::MethodicObject* object) override;
    void set_default_configuration() override;
    using UICompGlue::RecreatePreviewObject;

protected:
    // For a new text, or for one that is edited.
    virtual Annot::TextBuilder* MakeBuilder(Tag edited);

private:
    OM_CHILD(UICOMP_multiline_string, m_text);
    OM_CHILD(AnnotUI::UICompOrigin, m_origin);
    OM_CHILD(AnnotUI::UICompLeader, m_leader);
    OM_CHILD(AnnotUI::UICompStyle, m_style);
};

// The same for a text of the 3D model, which lies on a plane and describes objects.
class PmiTextDialog : public TextDialog {
    OM_CLASS(PmiTextDialog, TextDialog)
protected:
    Annot::TextBuilder* MakeBuilder(Tag edited) override;

private:
    OM_CHILD(AnnotUI::UICompAssociatedObjects, m_associatedObjects);
};

constexpr const char* textDialog = "Quor::Tests::TextDialog";

}
