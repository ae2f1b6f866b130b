#include "annotation/core/AnnotUI_UICompOrigin.h"
#include "host/dialog/scene_dialog.h"
#include "host/drawing/sheets.h"
#include "host/geometry/shapes.h"
#include "host/object_model/schema.h"
#include "host/part/part_context.h"
#include "tests/annotation_base/dialog_test.h"

namespace Quor::Tests {

namespace {

// Places no question.
class StatementDialog : public TextDialog {
    OM_CLASS(StatementDialog, TextDialog)
protected:
    Validation PrePlacementValidation(bool) override
    {
        const UString text = TEXT_join_lines(static_cast<Annot::TextBuilder*>(ask_builder())->GetText());
        return { text.find("?", 0) == UString::npos ? 0 : Annot::illegalLetter, false };
    }
};
OM_SCHEMA(StatementDialog, OM::Component);

// Makes a text for the object that the user picks.
class TagBuilder : public Annot::TextBuilder {
    OM_CLASS(TagBuilder, Annot::TextBuilder)
public:
    PART(SELECT_OBJECT, Target);

    TagBuilder()
    {
        m_Target = OM::NewObject<SELECT_OBJECT>();
        SetText({ "BURRS" });
    }

protected:
    bool IsComplete() const override { return m_Target->GetPick().object != NULL_TAG; }
};
OM_SCHEMA(TagBuilder, OM::ModelClass);

class TagDialog : public AnnotUI::UICompGlue {
    OM_CLASS(TagDialog, AnnotUI::UICompGlue)
public:
    void init(OM::MethodicObject* object) override
    {
        Base::init(object);
        auto* builder = OM::NewObject<TagBuilder>();
        builder->SetOwningPart(CONTEXT_ask_work_part());
        SetBuilder(builder);
        create_tree(builder, false);
    }

private:
    OM_CHILD(UICOMP_selection, m_target);
    OM_CHILD(AnnotUI::UICompOrigin, m_origin);
};
OM_SCHEMA(TagDialog, OM::Component, OM_ATTRIBUTE(0, m_target), OM_ATTRIBUTE(1, m_origin));

// Leaves it to the user to apply.
class PatientDialog : public TextDialog {
    OM_CLASS(PatientDialog, TextDialog)
public:
    void init(OM::MethodicObject* object) override
    {
        Base::init(object);
        SetPerformApplyFlag(false);
    }
};
OM_SCHEMA(PatientDialog, OM::Component);

TEST_F(AnnotationDialog, CanBePlacedAgainOnceItsInputIsValid)
{
    ANNOT_annotation* annotation = Headless::CreateText("FLAT", { 10, 10, 0 });
    user.Open("Quor::Tests::{anonymous}::StatementDialog", annotation);
    Type("FLAT?");
    Place({ 40, 30, 0 });
    EXPECT_EQ(annotation->GetOrigin(), (Math::Point3 { 10, 10, 0 }));
    Type("FLAT");
    Place({ 40, 30, 0 });
    EXPECT_EQ(annotation->GetOrigin(), (Math::Point3 { 40, 30, 0 }));
}

TEST_F(AnnotationDialog, CanLeaveTheApplyToTheUser)
{
    const UICOMP* dialog = user.Open("Quor::Tests::{anonymous}::PatientDialog");
    Type("FLAT");
    ASSERT_TRUE(Place({ 40, 30, 0 }));
    EXPECT_EQ(user.AskDialog(), dialog);
    user.Cancel();
    EXPECT_TRUE(Headless::AskAnnotations().empty());
}

TEST_F(AnnotationDialog, AppearsWhereTheUserPicksItsObject)
{
    const Tag line = Headless::CreateLine({ 0, 0, 0 }, { 100, 0, 0 });
    const auto pickAndAskPlace = [&](Tag pickView) {
        user.Open("Quor::Tests::{anonymous}::TagDialog");
        user.Find<UICOMP_selection>("m_target")->user_pick({ .object = line, .view = pickView, .point = { 50, 0, 0 } });
        const ANNOT_annotation* annotation = Dialog().GetAnnotation();
        const Math::Point3 place = annotation ? annotation->GetOrigin() : Math::Point3 { -1, -1, -1 };
        user.Cancel();
        return place;
    };
    EXPECT_EQ(pickAndAskPlace(view), (Math::Point3 { 50, 0, 0 }));

    const Tag sheet = Drawing::AddSheet(part, "A3", PART_millimetres, 297, 420);
    const Tag memberView = Drawing::AddMemberView(sheet, view, 0.5, { 100, 80, 0 });
    EXPECT_EQ(pickAndAskPlace(memberView), (Math::Point3 { 125, 80, 0 })) << "on the sheet";
}

// In dialogs that one click applies, and in others.
class StyleInPlace : public AnnotationDialog, public ::testing::WithParamInterface<const char*> {
protected:
    void SetUp() override
    {
        dialog = user.Open(GetParam());
        Type("FLAT");
        auto* location = user.Find<UICOMP_selection>("m_origin/m_origin");
        Dialog().SetAgileSceneDialogSelection(location);
        user.Focus(location);
        user.MoveCursor({ 10, 10, 0 });
    }

    const UICOMP* dialog = nullptr;
};

TEST_P(StyleInPlace, IsEditedBeforeTheAnnotationIsPlaced)
{
    user.RestCursor();
    ASSERT_TRUE(user.MiddleClick());
    EXPECT_TRUE(Dialog().GetEditMode());
    Type("ROUND");
    Place({ 40, 30, 0 });
    ASSERT_EQ(user.AskDialog(), dialog) << "was placed";

    ASSERT_TRUE(user.MiddleClick());
    EXPECT_FALSE(Dialog().GetEditMode());
    Place({ 40, 30, 0 });
    EXPECT_NE(user.AskDialog(), dialog) << "was not placed";
    user.Cancel();
    ASSERT_EQ(Headless::AskAnnotations().size(), 1u);
    EXPECT_EQ(Headless::AskAnnotations()[0]->GetOrigin(), (Math::Point3 { 40, 30, 0 }));
}

TEST_P(StyleInPlace, CanBeSwitchedOff)
{
    Dialog().SetAllowAgileSceneDialog(false);
    user.RestCursor();
    EXPECT_FALSE(Dialog().GetAgileSceneDialog()->IsActive());
    EXPECT_FALSE(user.MiddleClick());
}

INSTANTIATE_TEST_SUITE_P(, StyleInPlace, ::testing::Values(textDialog, "Quor::Tests::OneClickDialog"));

}

}
