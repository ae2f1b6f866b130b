#include "tests/note/note_test.h"

#include "host/annotation/core/annotation_report.h"
#include "host/blocks/symbol/symbol_browser.h"
#include "host/controls/selection.h"
#include "host/display/views.h"
#include "host/geometry/shapes.h"
#include "host/part/parts.h"

namespace Quor::Tests {

NoteTest::NoteTest() : part(Headless::CreatePart("bracket")), edge(Headless::CreateLine({ 0, 0, 0 }, { 100, 0, 0 }))
{
    Headless::CreateView();
}

UICOMP_multiline_string& NoteTest::Field() const
{
    return *user.Find<UICOMP_multiline_string>("m_text/m_textblock/m_text");
}

void NoteTest::Type(const char* text)
{
    Field().SetSelection(0, TEXT_join_lines(Field().GetUncommittedValue()).length());
    ASSERT_TRUE(Field().user_type(text));
    ASSERT_TRUE(Field().user_enter());
}

void NoteTest::InsertValve()
{
    ASSERT_TRUE(user.Find<UICOMP_enum>("m_text/m_textblock/m_category")
                    ->user_choose(AnnotUI::UICompTextWithSymbols::categoryCustomSymbol));
    ASSERT_TRUE(user.Find<ToolingUI::ReuseBrowseViewDialog>("m_text/m_textblock/m_reuseLibraryBrowser")
                    ->user_select("/symbols/valve.prt", ""));
    ASSERT_TRUE(user.Find<UICOMP_button>("m_text/m_textblock/m_insertCustomSymbol")->user_press());
}

bool NoteTest::PickLeaderEnd(Tag object, int row)
{
    const std::string path = "m_leader/m_leaders/m_rows[" + std::to_string(row) + "]/m_leader";
    return user.Find<UICOMP_selection>(path.c_str())->user_pick({ .object = object, .point = { 50, 0, 0 } });
}

bool NoteTest::Place(const Math::Point3& point)
{
    return user.Find<UICOMP_selection>("m_origin/m_origin")->user_pick({ .point = point });
}

const ANNOT_annotation* NoteTest::Annotation() const
{
    const auto* dialog = static_cast<AnnotUI::UICompGlue*>(user.AskDialog());
    return OM::TagToTypedPointer<ANNOT_annotation>(dialog->GetAnnotationObject());
}

ANNOT_annotation* NoteTest::Finish(const Math::Point3& point)
{
    EXPECT_TRUE(Place(point));
    user.Cancel();
    const std::vector<ANNOT_annotation*> annotations = Headless::AskAnnotations();
    EXPECT_FALSE(annotations.empty());
    return annotations.empty() ? nullptr : annotations.back();
}

}
