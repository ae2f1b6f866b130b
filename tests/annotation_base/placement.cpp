#include "annotation/core/AnnotUI_UICompAssociatedObjects.h"
#include "host/dialog/named_properties.h"
#include "host/dialog/scene_dialog.h"
#include "host/geometry/shapes.h"
#include "host/object_model/schema.h"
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

// Leaves it to the user to apply, and hears of the placement again while it still runs.
class PatientDialog : public TextDialog {
    OM_CLASS(PatientDialog, TextDialog)
public:
    void init(OM::MethodicObject* object) override
    {
        Base::init(object);
        SetPerformApplyFlag(false);
    }

    int placements = 0;

protected:
    void CascadeProcessFinalOriginPlacement() override
    {
        Base::CascadeProcessFinalOriginPlacement();
        placements++;
        CascadeUpdateFromOrigin();
    }
};
OM_SCHEMA(PatientDialog, OM::Component);

// Asks for an associated object.
class DescribingDialog : public PmiTextDialog {
    OM_CLASS(DescribingDialog, PmiTextDialog)
public:
    void set_default_configuration() override
    {
        Base::set_default_configuration();
        UI::FW::SetEnumProperty(GetAssociatedObjects(), "StepStatus", UIFW_STEP_required);
    }
};
OM_SCHEMA(DescribingDialog, OM::Component);

TEST_F(AnnotationDialog, LeavesTheApplyToTheUserWhereAnObjectHadToBePicked)
{
    const Tag face = Headless::FacesOf(Headless::CreateBox({ 0, 0, 0 }, { 30, 30, 30 })).front();
    const UICOMP* dialog = user.Open("Quor::Tests::{anonymous}::DescribingDialog");
    Type("FLAT");
    EXPECT_FALSE(user.Apply()) << "without an object";
    ASSERT_TRUE(user.Find<UICOMP_selection>("m_associatedObjects/m_orvoobjects")->user_pick({ .object = face }));
    Place({ 40, 30, 0 });
    EXPECT_EQ(user.AskDialog(), dialog) << "applied by the placement";
    EXPECT_TRUE(user.Apply());
    EXPECT_EQ(Headless::AskAnnotations().at(0)->GetOrigin(), (Math::Point3 { 40, 30, 0 }));
}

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
    ASSERT_EQ(user.AskDialog(), dialog);
    EXPECT_EQ(static_cast<const PatientDialog*>(dialog)->placements, 1);
    user.Cancel();
    EXPECT_TRUE(Headless::AskAnnotations().empty());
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
