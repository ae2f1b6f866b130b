#include "flat/UICOMP_cut.h"
#include "host/display/views.h"
#include "tests/support/symbol_test.h"

namespace Quor::Tests {

namespace {

using Math::Point3;
using Texts = std::vector<UString>;

class LegacySectionViews : public SymbolTest {
protected:
    // With lines from each point to the next as the cutter.
    void Start(const std::vector<Point3>& points)
    {
        ASSERT_TRUE(Open("UICOMP_cut"));
        ASSERT_TRUE(Pick("m_targetComponents", block));
        std::vector<Tag> lines;
        for (std::size_t i = 1; i < points.size(); i++)
            lines.push_back(Headless::CreateLine(points[i - 1], points[i]));
        ASSERT_TRUE(Find<UICOMP_selection>("m_extrude/m_section").user_pick_many(lines));
    }

    std::pair<double, double> Limits() const
    {
        return { Find<UICOMP_double>("m_extrude/m_start").ask_value(),
            Find<UICOMP_double>("m_extrude/m_end").ask_value() };
    }

    const Tag block = Headless::CreateBox({ 0, 0, 0 }, { 60, 40, 30 });
    const Point3 a { 5, 5, 10 }, b { 15, 5, 10 }, c { 15, 15, 10 }, d { 5, 15, 10 };
};

TEST_F(LegacySectionViews, ReachThroughTheirTargetsAndKeepEditedLimits)
{
    Start({ a, b, c, d, a });
    EXPECT_EQ(Limits(), std::pair(-10.0, 20.0));
    Find<UICOMP_direction>("m_extrude/m_direction").user_reverse();
    EXPECT_EQ(Limits(), std::pair(-20.0, 10.0));
    Enter("m_extrude/m_end", "3");
    EXPECT_FALSE(IsShown("m_useSaveAs"));
    ASSERT_TRUE(user.Okay());
    Start({ a, b, c, a });
    ASSERT_TRUE(user.Okay());
    EXPECT_TRUE(VIEW_ask_tag_of_view_name(part, "Section 2"));

    MASTER_CUT_feature* first = OM::AskObjectsOfPart<MASTER_CUT_feature>(part).at(0);
    ASSERT_TRUE(Open("UICOMP_cut", first));
    Enter("m_extrude/m_start", "3");
    EXPECT_EQ(Limits(), std::pair(3.0, 3.0));
    EXPECT_FALSE(user.Okay());
    EXPECT_EQ(MASTER_CUT_ask_edit_frec(), first->GetTag());
    Find<UICOMP_button>("m_recalculateLimits").user_press();
    EXPECT_EQ(Limits(), std::pair(-20.0, 10.0));
    EXPECT_TRUE(user.Okay());
    EXPECT_FALSE(MASTER_CUT_ask_edit_frec());
}

TEST_F(LegacySectionViews, TellOnceOfALoopThatIsOpenOrCrossesItself)
{
    Start({ a, b, c });
    Pick("m_extrude/m_section", Headless::CreateLine(c, d));
    EXPECT_EQ(TakeMessages(), Texts { ERROR_decode(cutterIsOpen) });
    EXPECT_FALSE(Find<UICOMP>("m_materialOutsideLoop").ask_sensitivity());
    EXPECT_FALSE(user.Okay());
    user.Cancel();

    TakeMessages();
    Start({ a, c, b, d, a });
    EXPECT_EQ(TakeMessages(), Texts { ERROR_decode(cutterCrossesItself) });
}

}

}
