#include <gtest/gtest.h>

#include "annotation/leader/AnnotUI_UICompLeader.h"
#include "annotation/leader/AnnotUI_UICompLeaderSelection.h"
#include "host/annotation/core/annotation_object.h"
#include "host/annotation/core/test_controls.h"
#include "host/dialog/scripted_user.h"
#include "host/display/highlighting.h"
#include "host/display/views.h"
#include "host/geometry/shapes.h"
#include "host/part/parts.h"
#include "host/system/errors.h"
#include "host/system/message_log.h"
#include "tests/support/near.h"
#include "tests/support/text_annotation.h"

namespace Quor::AnnotUI {

namespace {

constexpr const char* editLeaderDialog = "Quor::AnnotUI::UICompEditLeader";

// A table whose leader ends on an edge.
class EditLeader : public ::testing::Test {
protected:
    EditLeader()
    {
        Headless::CreatePart("bracket");
        Headless::CreateView();
        edge = Headless::CreateLine({ 0, 0, 0 }, { 0, 100, 0 });
        table = Headless::CreateText("PARTS", { 50, 50, 0 });
        Annot::GlueBuilderData data = table->GetData();
        Annot::LeaderDefinition& leader = data.leaders.GetLeaderList().emplace_back();
        leader.SetLeaderType(leaderAllOver);
        leader.SetStubSize(7);
        leader.SetTerminator({ .object = edge, .point = { 0, 20, 0 } });
        table->SetData(data);
    }

    Math::Point3 End() const { return table->GetLeaderDefinition(0).GetTerminatorPoint(); }

    void MoveLeader(const Math::Point3& end)
    {
        UICompLeaderData* row = user.Find<UICompLeader>("m_leader")->GetCurrentUICompLeaderData();
        ASSERT_TRUE(row->GetLeaderSelection()->user_pick({ .object = edge, .point = end }));
        ExpectNear(End(), end);
    }

    Tag edge;
    ANNOT_annotation* table;
    ScriptedUser user;
};

TEST_F(EditLeader, MovesTheLeaderOfATable)
{
    user.Open(editLeaderDialog, table);
    EXPECT_TRUE(Headless::IsHighlighted(table->GetTag()));
    EXPECT_TRUE(user.Find<UICompLeader>("m_leader")->GetRows().front()->GetTerminatorHandle());
    MoveLeader({ 0, 60, 0 });
    ASSERT_TRUE(user.Apply());
    EXPECT_TRUE(Headless::IsHighlighted(table->GetTag())) << "the dialog goes on";
    MoveLeader({ 0, 80, 0 });
    ASSERT_TRUE(user.Okay());
    ASSERT_EQ(table->GetNumLeaders(), 1);
    ExpectNear(End(), { 0, 80, 0 });
    EXPECT_FALSE(Headless::IsHighlighted(table->GetTag()));
}

TEST_F(EditLeader, LeavesAnUntouchedTableAsItIs)
{
    const auto describe = [this] {
        const Annot::LeaderDefinition leader = table->GetLeaderDefinition(0);
        return std::tuple(table->GetOrigin(), table->GetNumLeaders(), leader.GetTerminator(), leader.GetLeaderType(),
            leader.GetArrowheadType(), leader.GetStubSide(), leader.GetStubSize(), leader.verticalAttachment);
    };
    const auto before = describe();
    user.Open(editLeaderDialog, table);
    ASSERT_TRUE(user.Okay());
    EXPECT_EQ(describe(), before);
}

TEST_F(EditLeader, LeavesTheTableAsItWasWhenCancelled)
{
    user.Open(editLeaderDialog, table);
    MoveLeader({ 0, 80, 0 });
    user.Cancel();
    ExpectNear(End(), { 0, 20, 0 });
    EXPECT_FALSE(Headless::IsHighlighted(table->GetTag()));
}

TEST_F(EditLeader, DoesNotOpenWithoutABuilder)
{
    constexpr int refused = Error::Code<1820000, "No letter is given.">;
    Annot::TestControls::FailNextBuilder(refused);
    user.Open(editLeaderDialog, table);
    EXPECT_EQ(MessageLog::Get().AskShown().back().code, refused);
    EXPECT_FALSE(user.AskDialog());
}

}

}
