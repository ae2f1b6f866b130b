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

namespace {

TEXT_lines_s TextOf(const ANNOT_annotation& annotation)
{
    Annot::TextBuilder* builder = Headless::OpenText(annotation.GetTag());
    const TEXT_lines_s text = builder->GetText();
    OM_delete_object(builder);
    return text;
}

class AnnotationDialog : public ::testing::Test {
protected:
    void Type(const char* text)
    {
        auto* field = user.Find<UICOMP_multiline_string>("m_text");
        field->SetSelection(0, 1000);
        ASSERT_TRUE(field->user_type(text));
        ASSERT_TRUE(field->user_enter());
    }

    bool Place(const Math::Point3& point)
    {
        SEL_selected_object_s pick;
        pick.point = point;
        return user.Find<UICOMP_selection>("m_origin/m_origin")->user_pick(pick);
    }

    const Tag part = Headless::CreatePart("bracket");
    const Tag view = Headless::CreateView();
    ScriptedUser user;
};

TEST_F(AnnotationDialog, ShowsAPreviewAndAppliesItWhenItIsPlaced)
{
    const int before = OM::UndoLog::SetMark("before", UNDO_visible);
    user.Open(textDialog);
    EXPECT_TRUE(Headless::AskAnnotations().empty());
    Type("FLAT");
    ASSERT_EQ(Headless::AskAnnotations().size(), 1u) << "the preview";
    Type("ROUND");
    ASSERT_TRUE(Place({ 40, 30, 0 }));
    user.Cancel();

    ASSERT_EQ(Headless::AskAnnotations().size(), 1u) << "the cancel ends only the next text";
    EXPECT_EQ(TextOf(*Headless::AskAnnotations()[0]), TEXT_lines_s { "ROUND" });
    EXPECT_EQ(Headless::AskAnnotations()[0]->GetOrigin(), (Math::Point3 { 40, 30, 0 }));

    ASSERT_TRUE(OM::UndoLog::UndoToMark(before));
    EXPECT_TRUE(Headless::AskAnnotations().empty());
}

TEST_F(AnnotationDialog, LeavesNothingWhenCancelled)
{
    user.Open(textDialog);
    Type("FLAT");
    user.Cancel();
    EXPECT_TRUE(Headless::AskAnnotations().empty());
}

TEST_F(AnnotationDialog, EditsAnAnnotationAndTakesTheEditBack)
{
    ANNOT_annotation* annotation = Headless::CreateText("FLAT", { 10, 10, 0 });
    user.Open(textDialog, annotation);
    EXPECT_EQ(user.Find<UICOMP_multiline_string>("m_text")->GetUncommittedValue(), TEXT_lines_s { "FLAT" });
    Type("ROUND");
    EXPECT_EQ(TextOf(*annotation), TEXT_lines_s { "ROUND" });
    user.Cancel();
    EXPECT_EQ(TextOf(*annotation), TEXT_lines_s { "FLAT" });
}

}

}
