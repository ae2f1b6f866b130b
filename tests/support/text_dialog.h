#pragma once

#include "annotation/core/AnnotUI_UICompGlue.h"

namespace Quor {
class UICOMP_multiline_string;
}

namespace Quor::Tests {

// Writes a text and places it: the smallest annotation dialog.
class TextDialog : public AnnotUI::UICompGlue {
    OM_CLASS(TextDialog, AnnotUI::UICompGlue)
public:
    void init(OM::MethodicObject* object) override;
    void set_default_configuration() override;

private:
    OM_CHILD(UICOMP_multiline_string, m_text);
    OM_CHILD(AnnotUI::UICompOrigin, m_origin);
    OM_CHILD(AnnotUI::UICompLeader, m_leader);
    OM_CHILD(AnnotUI::UICompStyle, m_style);
};

constexpr const char* textDialog = "Quor::Tests::TextDialog";

}
