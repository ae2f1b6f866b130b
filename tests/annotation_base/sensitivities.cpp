/*
 * Tests which blocks an annotation dialog locks while its annotation has lost the object it was
 * attached to, or shares a leader in a stack. The tests attach an annotation to a point or line,
 * delete that object, and compare the locked blocks before and after the attachment is mended,
 * undone or cancelled. LockedBlocks puts the state into one string, so that a single comparison
 * covers all five blocks. Locks that were there before the loss must survive the mending.
 */
#include "host/annotation/core/origin_builder.h"
#include "host/part/model_update.h"
#include "host/pmi/stacks.h"
#include "tests/annotation_base/dialog_test.h"

namespace Quor::Tests {

namespace {

class Sensitivities : public AnnotationDialog {
protected:
    // Names the locked blocks in the fixed order of the list, with one space between them: "text
    // style" if those two are locked, and an empty string if none is.
    std::string LockedBlocks()
    {
        std::string locked;
        for (const char* block : { "text", "origin", "leader", "style", "associatedObjects" })
            if (!user.Control(std::string("m_") + block).ask_sensitivity())
                locked += (locked.empty() ? "" : " ") + std::string(block);
        return locked;
    }

    static ANNOT_annotation* CreatePmiThatLostItsPoint()
    {
        const Tag point = Headless::CreatePoint({ 20, 20, 0 });
        ANNOT_annotation* annotation = CreatePmi({});
        // The association must be made before the point is deleted, since only an existing one can
        // be lost.
        ANN_ORIGIN_associate_to_point(annotation->GetTag(), point, NULL_TAG, true);
        UPDATE_delete_objects_immediately({ point });
        return annotation;
    }

    // A change that mends nothing.
    void Update() { Dialog().changed(&user.Control("m_text"), UIFW_EVENT_changed); }
};

TEST_F(Sensitivities, LeaveOnlyWhatCanBeMendedWhileAnAttachmentIsLost)
{
    user.Open(pmiTextDialog, CreatePmiThatLostItsPoint());
    EXPECT_EQ(LastMessage(),
        "Disassociated leader or origin data must be corrected before full modifications are permitted.");
    // Origin and leader stay open, because they are the means by which the user can mend the loss.
    EXPECT_EQ(LockedBlocks(), "text style associatedObjects");

    // Unlocking a block from outside does not last: the next change that mends nothing locks it
    // again and gives the other message.
    user.Control("m_style").set_sensitivity(true);
    Update();
    EXPECT_EQ(LastMessage(), "Disassociated leader or origin data must be corrected before other changes can be made.");
    EXPECT_EQ(LockedBlocks(), "text style associatedObjects");

    Place({ 40, 30, 0 });
    EXPECT_EQ(LockedBlocks(), "") << "the origin is mended";
    // Undoing the placement brings back the lost attachment, and the locks with it.
    user.Undo();
    EXPECT_EQ(LockedBlocks(), "text style associatedObjects");
}

TEST_F(Sensitivities, LeaveLockedWhatTheDialogHadLockedItself)
{
    const Tag point = Headless::CreatePoint({ 20, 20, 0 });
    ANNOT_annotation* annotation = CreatePmi({});
    ANN_ORIGIN_associate_to_point(annotation->GetTag(), point, NULL_TAG, true);
    user.Open(pmiTextDialog, annotation);
    // The style is locked before the loss. The dialog has to remember this, because after the
    // mending every other block opens again and this one must not.
    user.Control("m_style").set_sensitivity(false);
    UPDATE_delete_objects_immediately({ point });
    // The point was deleted while the dialog was open, so a change is sent to make it look at the
    // attachment again.
    Update();
    EXPECT_EQ(LockedBlocks(), "text style associatedObjects");
    Place({ 40, 30, 0 });
    EXPECT_EQ(LockedBlocks(), "style");
}

TEST_F(Sensitivities, LockTheOriginTooUntilALostLeaderEndsSomewhereAgain)
{
    const Tag line = Headless::CreateLine({ 0, 10, 0 }, { 20, 10, 0 });
    ANNOT_annotation* annotation = CreatePmi({}, { 60, 60, 0 });
    user.Open(pmiTextDialog, annotation);
    user.Pick(leaderEnd, line);
    user.Okay();
    UPDATE_delete_objects_immediately({ line });

    user.Open(pmiTextDialog, annotation);
    // Unlike a lost origin, a lost leader locks the origin as well, which leaves the leader as the
    // only block to work with.
    EXPECT_EQ(LockedBlocks(), "text origin style associatedObjects");
    user.Pick(leaderEnd, faces[0]);
    EXPECT_EQ(LockedBlocks(), "");
    user.Okay();
    EXPECT_FALSE(annotation->IsRetained());
}

TEST_F(Sensitivities, LetTheUserMendANoteAndChangeHisMind)
{
    for (const char* dialog : { "Quor::AnnotUI::UICompDraftingNote", "Quor::PMIUI::UICompPmiNote" }) {
        SCOPED_TRACE(dialog);
        const Tag line = Headless::CreateLine({ 0, 10, 0 }, { 20, 10, 0 });
        user.Open(dialog);
        user.Enter(noteText, "BURRS");
        user.Pick(leaderEnd, line);
        Place({ 60, 60, 0 });
        user.Cancel();
        UPDATE_delete_objects_immediately({ line });
        // The note of the first round is still in the part during the second, so the latest one is
        // taken from the end.
        ANNOT_annotation* note = Headless::AskAnnotations().back();
        // Describes the note in its broken state, for comparison after the cancel.
        const std::string retained = Headless::DescribeAnnotation(*note);

        user.Open(dialog, note);
        EXPECT_FALSE(user.Control(noteText).CanTakeInput());
        user.Pick(leaderEnd, faces[0]);
        EXPECT_TRUE(user.Control(noteText).CanTakeInput() && user.Control(location).CanTakeInput());
        user.Undo();
        EXPECT_FALSE(user.Control(noteText).CanTakeInput());
        // Mended again on another face, the note also takes a new place and a new text.
        user.Pick(leaderEnd, faces[1]);
        Place({ 70, 60, 0 });
        user.Enter(noteText, "NO BURRS");
        EXPECT_FALSE(note->IsRetained());
        user.Cancel();
        // Cancel takes back the mending together with the edits, so the note is retained once more
        // and its description is unchanged.
        EXPECT_TRUE(note->IsRetained());
        EXPECT_EQ(Headless::DescribeAnnotation(*note), retained);
    }
}

TEST_F(Sensitivities, LeaveTheLeaderOfAStackToTheAnnotationThatHasIt)
{
    ANNOT_annotation *lower = CreatePmi({}, { 60, 60, 0 }), *upper = CreatePmi({}, { 60, 70, 0 });
    PMI::PmiStackManager::Stack(upper->GetTag(), lower->GetTag());
    user.Open(pmiTextDialog, lower);
    user.Pick(leaderEnd, faces[0]);
    EXPECT_EQ(LockedBlocks(), "");
    user.Okay();

    user.Open(pmiTextDialog, upper);
    // The lower annotation holds the leader of the stack, so the upper one may not get its own
    // while it belongs to it.
    EXPECT_EQ(LockedBlocks(), "leader");
    Place({ 140, 130, 0 });
    EXPECT_EQ(LockedBlocks(), "") << "it has left the stack";
}

}

}
