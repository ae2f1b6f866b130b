/*
 * Tests what a placement click does to an annotation dialog: whether it applies, how often, and
 * what it leaves behind. Small dialogs derived from the shared ones change one reaction each, such
 * as switching off the automatic apply or recreating the preview at each update. The tests type a
 * text, place the annotation, and then compare the open dialog with the one they started with,
 * since an apply replaces it. The annotations left after a cancel show what was really committed.
 */
#include "annotation/associated_objects/AnnotUI_UICompAssociatedObjects.h"
#include "host/dialog/named_properties.h"
#include "host/display/highlighting.h"
#include "host/interfaces/session.h"
#include "host/object_model/schema.h"
#include "host/system/failing_calls.h"
#include "tests/annotation_base/dialog_test.h"

namespace Quor::Tests {

namespace {

// Leaves it to the user to apply, and hears of the placement again while it still runs.
class PatientDialog : public TextDialog {
    OM_CLASS(PatientDialog, TextDialog)
public:
    void init(OM::MethodicObject* object) override
    {
        Base::init(object);
        // Without this flag the placement itself would apply the dialog, and the test would find
        // another one open.
        SetPerformApplyFlag(false);
    }

    int placements = 0;

protected:
    void CascadeProcessFinalOriginPlacement() override
    {
        Base::CascadeProcessFinalOriginPlacement();
        // Counted before the update below, which comes while the placement is still running. If
        // that update started a second placement, the count would reach 2 instead of 1.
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
        // The step has to be required for an Apply without a picked object to be refused.
        UI::FW::SetEnumProperty(GetAssociatedObjects(), "StepStatus", UIFW_STEP_required);
    }
};
OM_SCHEMA(DescribingDialog, OM::Component);

TEST_F(AnnotationDialog, LeavesTheApplyToTheUserWhereAnObjectHadToBePicked)
{
    const UICOMP* dialog = user.Open(OM::TypeName<DescribingDialog>::value);
    user.Enter("m_text", "FLAT");
    EXPECT_FALSE(user.Apply()) << "without an object";
    user.Pick(associatedObjects, faces[0]);
    Place({ 40, 30, 0 });
    // The same dialog is still open, so the placement has moved the preview but left the apply to
    // the user.
    EXPECT_EQ(user.AskDialog(), dialog) << "applied by the placement";
    const Tag annotation = Dialog().GetAnnotationObject();
    EXPECT_TRUE(Headless::IsHighlighted(annotation));
    user.Apply();
    EXPECT_FALSE(Headless::IsHighlighted(annotation));
    EXPECT_EQ(Headless::AskAnnotations().at(0)->GetOrigin(), (Math::Point3 { 40, 30, 0 }));
}

TEST_F(AnnotationDialog, OneClickMakesOneAttemptToApply)
{
    const UICOMP* dialog = &Open<OneClickDialog>();
    user.Enter("m_text", "FLAT");
    // Only one commit is made to fail. A second attempt at the same click would succeed and
    // replace the dialog, which the comparison below would notice.
    Headless::FailNextCall(JA::Builder::interfaceName, "Commit", Error::Code<9900003, "The part is locked.">);
    Place({ 40, 30, 0 });
    ASSERT_EQ(user.AskDialog(), dialog) << "the failed commit was tried again";

    // The drag begins on the annotation itself, and just its end at 60, 50 places and applies. The
    // origin checked at the end is therefore that point and not the 40, 30 of the failed click.
    user.Pick(location, { .object = Dialog().GetAnnotationObject(), .point = { 40, 30, 0 } }, KZUI_drag_start);
    ASSERT_EQ(user.AskDialog(), dialog) << "the start of a drag places nothing";
    user.Pick(location, { .point = { 60, 50, 0 } }, KZUI_drag_end);
    user.Cancel();
    ASSERT_EQ(Headless::AskAnnotations().size(), 1u);
    EXPECT_EQ(Headless::AskAnnotations()[0]->GetOrigin(), (Math::Point3 { 60, 50, 0 }));
}

TEST_F(AnnotationDialog, DoesNotOpenOnThePreviewOfTheOpenOne)
{
    Open<TextDialog>();
    user.Enter("m_text", "FLAT");
    EXPECT_FALSE(user.Open(OM::TypeName<TextDialog>::value, Headless::AskAnnotations().at(0)));
}

TEST_F(AnnotationDialog, IsPlacedOnlyWhileItsInputIsValid)
{
    // Code 1720012 shows a message only if the dialog asks for one, while 1720137 stays silent
    // even then. In all three rows the placement is refused.
    const struct {
        int code;
        bool asksForMessage, showsMessage;
    } rows[] = { { 1720012, true, true }, { 1720012, false, false }, { 1720137, true, false } };
    for (const auto& row : rows) {
        ANNOT_annotation* annotation = Headless::CreateText("FLAT", { 10, 10, 0 });
        ValidatingDialog& dialog = Open<ValidatingDialog>(annotation);
        user.Focus(&user.Control("m_text"));
        // The log keeps the messages of earlier rows, so only growth from this count says
        // something about the current one.
        const std::size_t messages = MessageLog::Get().AskShown().size();
        dialog.code = row.code;
        dialog.showsError = row.asksForMessage;
        user.Enter("m_text", "FLAT?");
        EXPECT_EQ(MessageLog::Get().AskShown().size() > messages, row.showsMessage) << row.code;
        Place({ 40, 30, 0 });
        EXPECT_EQ(annotation->GetOrigin(), (Math::Point3 { 10, 10, 0 }));

        // The same dialog must recover: once the code is 0 and the text has changed again, the
        // same click moves the annotation from 10, 10 to 40, 30.
        dialog.code = 0;
        user.Enter("m_text", "FLAT");
        Place({ 40, 30, 0 });
        EXPECT_EQ(annotation->GetOrigin(), (Math::Point3 { 40, 30, 0 }));
        user.Cancel();
    }
}

TEST_F(AnnotationDialog, HighlightsAMovedAnnotationUntilItCloses)
{
    ANNOT_annotation* annotation = Headless::CreateText("FLAT", { 10, 10, 0 });
    user.Open(textDialog, annotation);
    Place({ 40, 30, 0 });
    EXPECT_TRUE(Headless::IsHighlighted(annotation->GetTag()));
    user.Okay();
    EXPECT_FALSE(Headless::IsHighlighted(annotation->GetTag()));
}

// Counts its applies, and makes its preview anew after each change.
class RestlessDialog : public OneClickDialog {
    OM_CLASS(RestlessDialog, OneClickDialog)
public:
    OM::UpdateResult update() override
    {
        const OM::UpdateResult result = Base::update();
        RecreatePreviewObject();
        // Any update that still reaches this dialog after its apply would delete the annotation
        // just made, so the test fails if the dialog goes on reacting after the click.
        if (*applies > 0)
            DeleteAnnotationObject();
        return result;
    }

    int on_apply() override
    {
        ++*applies;
        return Base::on_apply();
    }

    // Shared, so that the test can still read the count after the dialog has closed.
    std::shared_ptr<int> applies = std::make_shared<int>();
};
OM_SCHEMA(RestlessDialog, OM::Component);

TEST_F(AnnotationDialog, AppliesOnceAtAClickAndLeavesTheResultAlone)
{
    const std::shared_ptr<int> applies = Open<RestlessDialog>().applies;
    user.Enter("m_text", "FLAT");
    const Tag first = Dialog().GetAnnotationObject();
    user.Enter("m_text", "ROUND");
    const Tag second = Dialog().GetAnnotationObject();
    // Each change of the text makes a new preview object, so the tag differs; the one that is
    // current at the click has to become the result.
    EXPECT_NE(second, first);
    EXPECT_EQ(Dialog().GetPreviewObject(), second);

    Place({ 40, 30, 0 });
    user.Cancel();
    EXPECT_EQ(*applies, 1);
    ASSERT_EQ(Headless::AskAnnotations().size(), 1u);
    EXPECT_EQ(Headless::AskAnnotations()[0]->GetTag(), second);
}

TEST_F(AnnotationDialog, CanLeaveTheApplyToTheUser)
{
    const UICOMP* dialog = user.Open(OM::TypeName<PatientDialog>::value);
    user.Enter("m_text", "FLAT");
    Place({ 40, 30, 0 });
    ASSERT_EQ(user.AskDialog(), dialog);
    EXPECT_EQ(static_cast<const PatientDialog*>(dialog)->placements, 1);
    user.Cancel();
    EXPECT_TRUE(Headless::AskAnnotations().empty());
}

}

}
