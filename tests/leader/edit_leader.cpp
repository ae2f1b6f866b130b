#include "annotation/leader/AnnotUI_UICompLeader.h"
#include "host/display/highlighting.h"
#include "host/system/errors.h"
#include "host/system/failing_calls.h"
#include "tests/support/annotation_test.h"
#include "tests/support/near.h"
#include "tests/support/text_annotation.h"

namespace Quor::Tests {

using Math::ExpectNear;

namespace {

constexpr const char* editLeaderDialog = "Quor::AnnotUI::UICompEditLeader";

// A table whose leader ends on an edge.
class EditLeader : public AnnotationTest {
protected:
    EditLeader()
    {
        Annot::GlueBuilderData data = table->GetData();
        Annot::LeaderDefinition& leader = data.leaders.GetLeaderList().emplace_back();
        leader.SetLeaderType(leaderAllOver);
        leader.SetStubSize(7);
        leader.SetTerminator({ .object = edge, .point = { 20, 0, 0 } });
        table->SetData(data);
    }

    Math::Point3 End() const { return table->GetLeaderDefinition(0).GetTerminatorPoint(); }

    void MoveLeader(const Math::Point3& end)
    {
        user.Pick(leaderEnd, { .object = edge, .point = end });
        ExpectNear(End(), end);
    }

    ANNOT_annotation* const table = Headless::CreateText("PARTS", { 50, 50, 0 });
};

TEST_F(EditLeader, MovesTheLeaderOfATable)
{
    user.Open(editLeaderDialog, table);
    EXPECT_TRUE(Headless::IsHighlighted(table->GetTag()));
    EXPECT_TRUE(user.Control<AnnotUI::UICompLeader>("m_leader").GetRows().front()->GetTerminatorHandle());
    MoveLeader({ 60, 0, 0 });
    user.Apply();
    EXPECT_TRUE(Headless::IsHighlighted(table->GetTag())) << "the dialog goes on";
    MoveLeader({ 80, 0, 0 });
    user.Okay();
    ASSERT_EQ(table->GetNumLeaders(), 1);
    ExpectNear(End(), { 80, 0, 0 });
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
    user.Okay();
    EXPECT_EQ(describe(), before);
}

TEST_F(EditLeader, LeavesTheTableAsItWasWhenCancelled)
{
    user.Open(editLeaderDialog, table);
    MoveLeader({ 80, 0, 0 });
    user.Cancel();
    ExpectNear(End(), { 20, 0, 0 });
    EXPECT_FALSE(Headless::IsHighlighted(table->GetTag()));
}

TEST_F(EditLeader, DoesNotOpenWithoutABuilder)
{
    Headless::FailNextCall("GlueBuilder", "Create", Annot::illegalLetter);
    user.Open(editLeaderDialog, table);
    EXPECT_EQ(LastMessage(), "Create EditLeaderBuilder failed\nNo letter is given.");
    EXPECT_FALSE(user.AskDialog());
}

}

}
