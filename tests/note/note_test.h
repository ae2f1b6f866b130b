#pragma once

#include <gtest/gtest.h>

#include "annotation/note/AnnotUI_UICompDraftingNote.h"
#include "host/annotation/core/annotation_object.h"
#include "host/dialog/scripted_user.h"

namespace Quor::Tests {

// A user who writes notes about the edge of a part.
class NoteTest : public ::testing::Test {
protected:
    NoteTest();

    template <class Dialog = AnnotUI::UICompDraftingNote>
    void Open(OM::MethodicObject* annotation = nullptr, SEL_selected_object_s* pick = nullptr)
    {
        ASSERT_TRUE(user.Open(OM_ask_class_name(Dialog::ThisClassId), annotation, pick));
    }

    // In place of the present text.
    void Type(const char* text);
    UICOMP_multiline_string& Field() const;

    // A custom symbol, at the cursor.
    void InsertValve();

    bool PickLeaderEnd(Tag object, int row = 0);
    bool Place(const Math::Point3& point);

    // Of the open dialog, none before there is one.
    const ANNOT_annotation* Annotation() const;

    // Places the note and closes its dialog.
    ANNOT_annotation* Finish(const Math::Point3& point = { 80, 40, 0 });

    const Tag part;
    const Tag edge;
    ScriptedUser user;
};

}
