/*
 * Gives the PMI tool tests a common fixture that makes, rewrites and pastes notes through their
 * dialogs, with helpers to read the results.
 */
#pragma once

#include "host/part/model_update.h"
#include "host/part/part_context.h"
#include "host/pmi/pmi_object.h"
#include "tests/support/annotation_test.h"

namespace Quor::Tests {

constexpr const char* noteDialog = "Quor::PMIUI::UICompPmiNote";

// A user who makes notes on the block with their dialog.
class ToolTest : public AnnotationTest {
protected:
    // The end of its leader is associated only when it is given as such.
    Tag Note(const char* text, Tag associated = NULL_TAG, Tag pointedAt = NULL_TAG)
    {
        user.Open(noteDialog);
        user.Enter(noteText, text);
        if (pointedAt)
            user.Pick(leaderEnd, pointedAt);
        if (associated)
            user.Pick(associatedObjects, associated);
        // Picking the end of the leader also puts that object among the associated ones, so it is
        // taken out again after both picks.
        if (pointedAt)
            user.Deselect(associatedObjects, pointedAt);
        // Notes are placed 100 apart, the first at (200, 60, 0) and the second at (300, 60, 0).
        // Tests rely on these places.
        return Finish({ 200.0 + 100 * notes++, 60, 0 })->GetTag();
    }

    void Rewrite(Tag note, const char* text)
    {
        user.Open(noteDialog, &Annotation(note));
        user.Enter(noteText, text);
        user.Okay();
    }

    enum PasteOption { asObject, asInstance };
    Outcome Paste(PasteOption option)
    {
        user.Open("Quor::PMIUI::UICompPasteSpecial");
        user.Choose("m_pasteOptions", option);
        // A refused paste returns false and leaves the dialog open.
        return user.Okay();
    }

    static ANNOT_annotation& Annotation(Tag tag) { return *OM::TagToTypedPointer<ANNOT_annotation>(tag); }
    static std::string TextOf(Tag note) { return Annotation(note).GetTexts().at(0).at(0).utf8_str(); }
    std::vector<Tag> Picked(const char* path) const { return user.Control<UICOMP_selection>(path).flatten(); }

    const std::vector<Tag> faces = Headless::FacesOf(body);
    int notes = 0;
};

}
