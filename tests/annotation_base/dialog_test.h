#pragma once

#include <gtest/gtest.h>

#include "host/annotation/core/annotation_object.h"
#include "host/annotation/core/annotation_report.h"
#include "host/annotation/core/test_controls.h"
#include "host/controls/multiline_text_field.h"
#include "host/controls/selection.h"
#include "host/dialog/scripted_user.h"
#include "host/display/views.h"
#include "host/part/parts.h"
#include "host/system/message_log.h"
#include "tests/support/text_annotation.h"
#include "tests/support/text_dialog.h"

namespace Quor::Tests {

// A text that one click places and applies.
class OneClickDialog : public TextDialog {
    OM_CLASS(OneClickDialog, TextDialog)
public:
    void init(OM::MethodicObject* object) override;
};

TEXT_lines_s TextOf(const ANNOT_annotation& annotation);

class AnnotationDialog : public ::testing::Test {
protected:
    // Replaces the text; false when the dialog refuses it.
    bool Type(const char* text);
    bool Place(const Math::Point3& point);
    AnnotUI::UICompGlue& Dialog() { return static_cast<AnnotUI::UICompGlue&>(*user.AskDialog()); }

    // Of the last message.
    static std::string LastMessage();

    const Tag part = Headless::CreatePart("bracket");
    const Tag view = Headless::CreateView();
    ScriptedUser user;
};

}
