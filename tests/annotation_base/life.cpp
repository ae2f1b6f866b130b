/*
 * Follows annotation dialogs through their life: opening, preview, placement, editing, failure and
 * cancel. Entering a text makes or changes the annotation in the part at once, so the tests read
 * the part itself while the dialog is still open. Cancel takes back what was not yet placed or
 * applied. A failure is arranged just before the entry that should meet it, and small derived
 * dialogs override a hook to steer a single decision.
 */
#include "host/annotation/core/associated_objects_builder.h"
#include "host/annotation/dimension/sketches.h"
#include "host/annotation/leader/leader_builder.h"
#include "host/dialog/command.h"
#include "host/dialog/component_tree.h"
#include "host/object_model/schema.h"
#include "host/object_model/undo_log.h"
#include "host/pmi/editing_services.h"
#include "host/system/errors.h"
#include "host/system/failing_calls.h"
#include "host/system/settings.h"
#include "tests/annotation_base/dialog_test.h"

namespace Quor::Tests {

using System::SettingKind, System::Settings;

namespace {

TEST_F(AnnotationDialog, ShowsAPreviewAndAppliesItWhenItIsPlaced)
{
    // Set before the dialog opens, so that undoing to it at the end must also remove the text that
    // was placed.
    const int before = OM::UndoLog::SetMark("before", UNDO_visible);
    user.Open(textDialog);
    EXPECT_TRUE(Headless::AskAnnotations().empty());
    user.Enter("m_text", "FLAT");
    ASSERT_EQ(Headless::AskAnnotations().size(), 1u) << "the preview";
    user.Enter("m_text", "ROUND");
    // Placing applies the text and leaves the dialog open for another one. The cancel below
    // therefore ends a dialog that has nothing of its own to show.
    Place({ 40, 30, 0 });
    EXPECT_TRUE(user.IsShown("m_origin/m_anchor")) << "as for the first text";
    user.Cancel();

    ASSERT_EQ(Headless::AskAnnotations().size(), 1u) << "the cancel ends only the next text";
    EXPECT_EQ(TextOf(*Headless::AskAnnotations()[0]), TEXT_lines_s { "ROUND" });
    EXPECT_EQ(Headless::AskAnnotations()[0]->GetOrigin(), (Math::Point3 { 40, 30, 0 }));

    ASSERT_TRUE(OM::UndoLog::UndoToMark(before));
    EXPECT_TRUE(Headless::AskAnnotations().empty());
}

// Only the dialogs that derive from it have a builder.
TEST_F(AnnotationDialog, OfASharedClassOpensEmptyByItsName)
{
    // Goes through the registered classes instead of a list, so a new shared class is covered
    // without a change here. Abstract classes are skipped, as are the dialog classes proper.
    for (const int id : OM::AskClasses())
        if (OM::IsSubClass(id, AnnotUI::UICompGlue::ThisClassId) && !OM::AskClass(id)->IsAbstract()
            && !IsDialogClass(id)) {
            SCOPED_TRACE(OM_ask_class_name(id));
            user.Open(OM_ask_class_name(id));
            user.Cancel();
            EXPECT_TRUE(Headless::AskAnnotations().empty());
        }
}

TEST_F(AnnotationDialog, TellsHowLargeItsPreviewIsOnTheScreen)
{
    user.Open(textDialog);
    user.Enter("m_text", "FLAT");
    // Measures along x between the first two corners, and asks again at each call because the box
    // changes with the preview. at() throws if there is no box.
    const auto askWidth = [this] {
        const std::vector<Math::Point3>& corners = Dialog().ask_command()->AskPreviewBBox();
        return corners.at(1).x - corners.at(0).x;
    };
    const double width = askWidth(), size = Preview()->GetCharacterSize();
    // The box is wider than the text by one character size in all.
    EXPECT_NEAR(width, size + Preview()->GetBoxWidth(), 1e-6);

    auto* context = OM::NewObject<Annot::SketchContext>();
    auto* sketch = OM::NewObject<SKET_sketch>();
    context->owner = sketch;
    Preview()->context = context;
    sketch->isTextSizeFixed = true;
    // Twice the present size, so the width must double as well.
    Settings::Set(SettingKind::Preference, "Sketch_dimensionTextHeight", 2 * size);
    // The same four letters in another order: the entry makes the dialog work out its preview
    // again, while the text itself keeps its width.
    user.Enter("m_text", "TALF");
    EXPECT_NEAR(askWidth(), 2 * width, 1e-6) << "as large as the sketch says";
    // For a drafting sketch the fixed size no longer counts, and the width returns to its first
    // value.
    sketch->isForDrafting = true;
    user.Enter("m_text", "FLAT");
    EXPECT_NEAR(askWidth(), width, 1e-6);
}

TEST_F(AnnotationDialog, TriesAgainWhenThereCouldBeNoPreview)
{
    constexpr int none = 0, error = 1820037;
    // Creation fails once without a code and once with one. Without a code the entry is still
    // accepted and there is merely no preview; with a code the entry is refused. Only one call
    // fails, so the next entry gets its preview in both rounds.
    for (int code : { none, error }) {
        user.Open(textDialog);
        Headless::FailNextCall("GlueBuilder", "CreateObject", code);
        EXPECT_EQ(user.Enter("m_text", "FLAT"), code == none);
        EXPECT_EQ(Preview(), nullptr);
        user.Enter("m_text", "ROUND");
        EXPECT_NE(Preview(), nullptr);
        user.Cancel();
    }
    EXPECT_TRUE(Headless::AskAnnotations().empty());
}

TEST_F(AnnotationDialog, TakesWhatIsStillBeingTypedWhenItIsConfirmed)
{
    ANNOT_annotation* annotation = Headless::CreateText("FLAT");
    user.Open(textDialog, annotation);
    // Selecting everything first makes the typed text replace the old one. The typing is not
    // confirmed in the field, so it is the okay that has to take it over.
    user.Control<UICOMP_multiline_string>("m_text").user_select_all();
    user.Type("m_text", "ROUND");
    user.Okay();
    EXPECT_EQ(TextOf(*annotation), TEXT_lines_s { "ROUND" });
}

TEST_F(AnnotationDialog, LeavesNothingWhenCancelled)
{
    user.Open(textDialog);
    user.Enter("m_text", "FLAT");
    user.Cancel();
    EXPECT_TRUE(Headless::AskAnnotations().empty());
}

TEST_F(AnnotationDialog, EditsAnAnnotationAndTakesTheEditBack)
{
    ANNOT_annotation* annotation = Headless::CreateText("FLAT", { 10, 10, 0 });
    user.Open(textDialog, annotation);
    EXPECT_EQ(user.Control<UICOMP_multiline_string>("m_text").GetUncommittedValue(), TEXT_lines_s { "FLAT" });
    user.Enter("m_text", "ROUND");
    // The edit is on the annotation itself before the dialog is confirmed, so the cancel has to
    // restore the old text.
    EXPECT_EQ(TextOf(*annotation), TEXT_lines_s { "ROUND" });
    user.Cancel();
    EXPECT_EQ(TextOf(*annotation), TEXT_lines_s { "FLAT" });
}

TEST_F(AnnotationDialog, GoesOnAfterALostObjectAndStopsAtOtherErrors)
{
    constexpr int lostObject = Error::Code<1820049, "The annotation has lost an associated object.">;
    constexpr int otherError = Error::Code<1820037, "The direction is not valid for the dimension in its view.">;
    ANNOT_annotation* annotation = Headless::CreateText("FLAT", { 10, 10, 0 });
    user.Open(textDialog, annotation);

    // A lost object is only reported and the entry stays. That ROUND was kept shows below, where
    // the field falls back to it and not to FLAT.
    Headless::FailNextCall("GlueBuilder", "EditObjectProtected", lostObject);
    user.Enter("m_text", "ROUND");
    EXPECT_EQ(LastMessage(), "The annotation has lost an associated object.");

    // Any other error refuses the entry: the field returns to the last accepted text, and the
    // following entry works again.
    Headless::FailNextCall("GlueBuilder", "EditObjectProtected", otherError);
    EXPECT_FALSE(user.Enter("m_text", "OVAL"));
    EXPECT_EQ(LastMessage(), "The annotation was not changed");
    EXPECT_EQ(user.Control<UICOMP_multiline_string>("m_text").GetValue(), TEXT_lines_s { "ROUND" }) << "taken back";

    EXPECT_TRUE(user.Enter("m_text", "SQUARE")) << "the dialog still works";
    EXPECT_EQ(TextOf(*annotation), TEXT_lines_s { "SQUARE" });
}

class ForgivingDialog : public TextDialog {
    OM_CLASS(ForgivingDialog, TextDialog)
public:
    bool carriesOn = false, reports = false;

protected:
    // Hands the test's two fields to the base class: whether to carry on without a preview, and
    // whether to tell the user.
    PreviewFailure OnCreatePreviewObjectFailed(int) override { return { carriesOn, reports }; }
};
OM_SCHEMA(ForgivingDialog, OM::Component);

TEST_F(AnnotationDialog, DecidesWhatAFailedPreviewMeans)
{
    for (bool reports : { false, true }) {
        ForgivingDialog& dialog = Open<ForgivingDialog>();
        dialog.carriesOn = true;
        dialog.reports = reports;
        // The text contains a letter that is refused, so there is no annotation in either round.
        // The message appears only in the round that asks for it.
        user.Enter("m_text", "FL@T");
        EXPECT_EQ(dialog.GetAnnotation(), nullptr);
        EXPECT_EQ(LastMessage(), reports ? ERROR_decode(Annot::illegalLetter) : "");
    }
}

TEST_F(AnnotationDialog, GoesOnEditingAnAnnotationThatChangedItsClass)
{
    const Tag text = Headless::CreateText("FLAT")->GetTag();
    // Framing the text replaces the object by one of another class under the same tag. The pointer
    // is therefore looked up at each use and not kept.
    const auto annotation = [=] { return OM::TagToTypedPointer<ANNOT_annotation>(text); };
    user.Open(textDialog, annotation());
    static_cast<Annot::TextBuilder*>(Dialog().ask_builder())->SetFramed(true);
    user.Enter("m_text", "ROUND");
    EXPECT_NE(annotation()->GetClassId(), ANNOT_annotation::ThisClassId);
    EXPECT_EQ(Dialog().ask_component(), annotation());

    // Apply makes ROUND the state to which a cancel returns, so only OVAL is taken back.
    user.Apply();
    EXPECT_EQ(Dialog().ask_component(), annotation());
    user.Enter("m_text", "OVAL");
    user.Cancel();
    EXPECT_EQ(TextOf(*annotation()), TEXT_lines_s { "ROUND" });
}

TEST_F(AnnotationDialog, HoldsThePmiContextWhileItIsOpen)
{
    user.Open(textDialog);
    user.Enter("m_text", "FLAT");
    Place({ 40, 30, 0 });
    // Still a single scope although the dialog has gone on to its next text after the placement.
    EXPECT_EQ(Headless::AskContextSelectionScopes(), 1);
    user.Cancel();
    EXPECT_EQ(Headless::AskContextSelectionScopes(), 0);
}

TEST_F(AnnotationDialog, GoesOverToAnotherAnnotationByADoubleClickWhileItEdits)
{
    const Tag other = CreatePmi({})->GetTag();
    user.Open(pmiTextDialog);
    // A dialog that makes a new text ignores the double click. One that edits follows it, but only
    // to another annotation and not to a face.
    EXPECT_FALSE(user.DoubleClick(other));
    user.Cancel();
    user.Open(pmiTextDialog, CreatePmi({}));
    EXPECT_FALSE(user.DoubleClick(faces[0]));
    user.DoubleClick(other);
    EXPECT_EQ(Headless::TakeAnnotationToEdit(), other);
}

class BareDialog : public PmiTextDialog {
    OM_CLASS(BareDialog, PmiTextDialog)
protected:
    Annot::TextBuilder* MakeBuilder(Tag edited) override
    {
        Annot::TextBuilder* builder = Base::MakeBuilder(edited);
        // The parts are switched off on the finished builder, before the dialog receives it and
        // decides which blocks to show.
        builder->GetLeader()->SetVisible(false);
        builder->GetAssociatedObjects()->SetInUse(false);
        return builder;
    }
};
OM_SCHEMA(BareDialog, OM::Component);

TEST_F(AnnotationDialog, HidesTheBlocksThatItsBuilderHasNoUseFor)
{
    Open<BareDialog>();
    user.Enter("m_text", "FLAT");
    EXPECT_FALSE(user.IsShown("m_leader"));
    EXPECT_FALSE(user.IsShown("m_associatedObjects"));
}

}

}
