/*
 * Tests a dialog whose annotation has nothing to show until a model edge is picked. TagDialog
 * creates a TagBuilder in its init and builds its tree on it, with one block each for the pick,
 * the text and the origin. PickedObject opens that dialog, picks the edge and returns the preview,
 * from which the tests read the starting origin in a model view and on a sheet. They also check
 * which steps of typing reach the journal.
 */
#include "annotation/origin/AnnotUI_UICompOrigin.h"
#include "host/automation/journal.h"
#include "host/drawing/sheets.h"
#include "host/object_model/schema.h"
#include "host/part/part_context.h"
#include "host/system/failing_calls.h"
#include "tests/annotation_base/dialog_test.h"

namespace Quor::Tests {

namespace {

// A line of text for the object that the user picks.
class TagBuilder : public Annot::TextBuilder {
    OM_CLASS(TagBuilder, Annot::TextBuilder)
public:
    PART(SELECT_OBJECT, Target);
    VALUE(UString, Line);

    // The selection object has to exist from the start, because IsComplete reads through m_Target
    // before anything is picked.
    TagBuilder() { m_Target = OM::NewObject<SELECT_OBJECT>(); }

protected:
    std::vector<TEXT_lines_s> AskTexts() const override { return { { m_Line } }; }
    bool IsComplete() const override { return m_Target->GetPick().object != NULL_TAG; }
};
OM_SCHEMA(TagBuilder, OM::ModelClass);

class TagDialog : public AnnotUI::UICompGlue {
    OM_CLASS(TagDialog, AnnotUI::UICompGlue)
public:
    void init(OM::MethodicObject* object) override
    {
        Base::init(object);
        JAX_BASE_BUILDER* builder = nullptr;
        Annot::CreateBuilder<TagBuilder>(CONTEXT_ask_work_part(), NULL_TAG, &builder);
        SetBuilder(builder);
        create_tree(builder, false);
    }

private:
    OM_CHILD(UICOMP_selection, m_target);
    OM_CHILD(UICOMP_string, m_line);
    OM_CHILD(AnnotUI::UICompOrigin, m_origin);
};
OM_SCHEMA(TagDialog, OM::Component, OM_ATTRIBUTE(0, m_target), OM_ATTRIBUTE(1, m_line), OM_ATTRIBUTE(2, m_origin));

class PickedObject : public AnnotationDialog {
protected:
    // Starts a tag for an edge of the model, with a pick in the view.
    const ANNOT_annotation* PickEdge(Tag pickView)
    {
        user.Open(OM::TypeName<TagDialog>::value);
        user.Pick("m_target", { .object = edge, .view = pickView, .point = { 50, 0, 0 } });
        return Preview();
    }
};

TEST_F(PickedObject, HasItsAnnotationWhereItWasPicked)
{
    const ANNOT_annotation* annotation = PickEdge(view);
    ASSERT_TRUE(annotation);
    EXPECT_EQ(annotation->GetOrigin(), (Math::Point3 { 50, 0, 0 }));
    user.Cancel();

    const Tag sheet = Drawing::AddSheet(part, "A3", PART_millimetres, 297, 420);
    annotation = PickEdge(Drawing::AddMemberView(sheet, view, 0.5, { 100, 80, 0 }));
    ASSERT_TRUE(annotation);
    // The pick at x = 50 is scaled by the view's 0.5 and shifted to its place on the sheet: 100 +
    // 50 * 0.5 = 125, and 80 + 0 = 80.
    EXPECT_EQ(annotation->GetOrigin(), (Math::Point3 { 125, 80, 0 })) << "on the sheet";
}

TEST_F(PickedObject, ShowsEachKeyBeforeItsTextIsEntered)
{
    const ANNOT_annotation* annotation = PickEdge(view);
    const std::size_t journalled = JAM::GetJournal().size();
    user.Type("m_line", "EDGE");
    EXPECT_EQ(annotation->GetTexts(), std::vector<TEXT_lines_s> { { "EDGE" } });
    EXPECT_EQ(JAM::GetJournal().size(), journalled);

    // The failure hits just the next edit, so the key "S" is refused; user_enter must still write
    // to the journal afterwards.
    Headless::FailNextCall("GlueBuilder", "EditObjectProtected", Annot::illegalLetter);
    EXPECT_FALSE(user.Type("m_line", "S"));
    ASSERT_TRUE(user.Control<UICOMP_string>("m_line").user_enter());
    EXPECT_GT(JAM::GetJournal().size(), journalled) << "also after a key that failed";
}

}

}
