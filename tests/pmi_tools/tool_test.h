#pragma once

#include <gtest/gtest.h>

#include "host/annotation/core/annotation_object.h"
#include "host/controls/choice_field.h"
#include "host/controls/multiline_text_field.h"
#include "host/controls/selection.h"
#include "host/controls/toggles.h"
#include "host/dialog/scripted_user.h"
#include "host/display/views.h"
#include "host/geometry/shapes.h"
#include "host/part/model_update.h"
#include "host/part/part_context.h"
#include "host/part/parts.h"
#include "host/pmi/pmi_object.h"
#include "tests/support/messages.h"

namespace Quor::Tests {

// A block, and a user who makes notes on it with their dialog.
class ToolTest : public ::testing::Test {
protected:
    Tag Note(const char* text, Tag associated = NULL_TAG, Tag leaderEnd = NULL_TAG)
    {
        user.Open("Quor::PMIUI::UICompPmiNote");
        Text().user_type(text);
        if (leaderEnd)
            Pick("m_leader/m_leaders/m_rows[0]/m_leader", leaderEnd);
        if (associated)
            Pick("m_associatedObjects/m_orvoobjects", associated);
        if (leaderEnd)
            user.Find<UICOMP_selection>("m_associatedObjects/m_orvoobjects")->user_deselect(leaderEnd);
        user.Find<UICOMP_selection>("m_origin/m_origin")->user_pick({ .point = { 200.0 + 100 * notes++, 60, 0 } });
        user.Cancel();
        return OM::AskObjectsOfPart<ANNOT_annotation>(CONTEXT_ask_work_part()).back()->GetTag();
    }

    void Rewrite(Tag note, const char* text)
    {
        user.Open("Quor::PMIUI::UICompPmiNote", &Annotation(note));
        Text().user_select_all();
        Text().user_type(text);
        EXPECT_TRUE(user.Okay());
    }

    bool Paste(bool asInstance)
    {
        user.Open("Quor::PMIUI::UICompPasteSpecial");
        Choose("m_pasteOptions", asInstance);
        return user.Okay();
    }

    static ANNOT_annotation& Annotation(Tag tag) { return *OM::TagToTypedPointer<ANNOT_annotation>(tag); }
    static std::string TextOf(Tag note) { return Annotation(note).GetTexts().at(0).at(0).utf8_str(); }

    UICOMP_multiline_string& Text() { return *user.Find<UICOMP_multiline_string>("m_text/m_textblock/m_text"); }
    bool Pick(const char* path, Tag object)
    {
        return user.Find<UICOMP_selection>(path)->user_pick({ .object = object });
    }
    std::vector<Tag> Picked(const char* path) { return user.Find<UICOMP_selection>(path)->flatten(); }
    bool Choose(const char* path, int entry) { return user.Find<UICOMP_enum>(path)->user_choose(entry); }
    bool Switch(const char* path, bool on) { return user.Find<UICOMP_toggle>(path)->user_switch(on); }

    const Tag part = Headless::CreatePart("block");
    const Tag top = Headless::CreateView();
    const Tag body = Headless::CreateBox({}, { 60, 40, 20 });
    const std::vector<Tag> faces = Headless::FacesOf(body);
    ScriptedUser user;
    int notes = 0;
};

}
