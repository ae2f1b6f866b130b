#include <gtest/gtest.h>

#include "annotation/leader/AnnotUI_UICompLeader.h"
#include "annotation/leader/AnnotUI_UICompLeaderSelection.h"
#include "host/annotation/core/annotation_object.h"
#include "host/annotation/leader/leader_builder.h"
#include "host/controls/choice_field.h"
#include "host/controls/multiline_text_field.h"
#include "host/controls/number_fields.h"
#include "host/dialog/named_properties.h"
#include "host/dialog/scripted_user.h"
#include "host/display/views.h"
#include "host/geometry/shapes.h"
#include "host/part/parts.h"
#include "host/system/localisation.h"
#include "tests/support/text_dialog.h"

namespace Quor::AnnotUI {

using namespace UI::FW;
using Row = UICompLeaderData;

namespace {

// A text that the user is about to place, between two edges.
class Leaders : public ::testing::Test {
protected:
    void SetUp() override
    {
        Headless::CreatePart("bracket");
        Headless::CreateView();
        left = Headless::CreateLine({ 0, 0, 0 }, { 0, 100, 0 });
        right = Headless::CreateLine({ 200, 0, 0 }, { 200, 100, 0 });
        user.Open(Tests::textDialog);
        auto* text = user.Find<UICOMP_multiline_string>("m_text");
        text->user_type("BURRS");
        text->user_enter();
    }

    UICompLeader& Block() const { return *user.Find<UICompLeader>("m_leader"); }
    Row* Current() const { return Block().GetCurrentUICompLeaderData(); }

    bool PickEnd(Tag object, const Math::Point3& point)
    {
        return Current()->GetLeaderSelection()->user_pick({ .object = object, .point = point });
    }

    // "1 Plain 0", one a row.
    std::vector<std::string> List() const
    {
        std::vector<std::string> list;
        for (UICompLeaderData* row : Block().GetRows()) {
            std::string line;
            for (const UString& text : Block().GetLeaders()->GetItemText(row))
                line += (line.empty() ? "" : " ") + std::string(System::L10N::WithoutPrefix(text).utf8_str());
            list.push_back(line);
        }
        return list;
    }

    using Lines = std::vector<std::string>;

    ScriptedUser user;
    Tag left, right;
};

TEST_F(Leaders, AreAddedOneAfterTheOther)
{
    EXPECT_EQ(List(), Lines { "New Plain 0" });
    ASSERT_TRUE(PickEnd(left, { 0, 50, 0 }));
    EXPECT_EQ(List(), (Lines { "1 Plain 0", "New Plain 0" }));
    EXPECT_EQ(Block().GetPreviewAnnotation()->GetNumLeaders(), 1);
}

}

}
