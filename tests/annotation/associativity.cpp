#include "host/annotation/core/associativity.h"

#include <gtest/gtest.h>

#include "host/annotation/core/annotation_object.h"
#include "host/annotation/core/annotation_preferences.h"
#include "host/annotation/core/annotation_services.h"
#include "host/annotation/core/associated_objects_builder.h"
#include "host/annotation/core/spline_arcs.h"
#include "host/display/views.h"
#include "host/geometry/smart_points.h"
#include "host/part/parts.h"
#include "tests/support/text_annotation.h"

namespace Quor::Annot {

namespace {

class Associativity : public ::testing::Test {
protected:
    Tag part = Headless::CreatePart("bracket");
    Tag body = Headless::CreateBox({ 0, 0, 0 }, { 100, 50, 20 });
    Tag edge = Headless::EdgesOf(body).front();
};

TEST_F(Associativity, FindsTheObjectBehindTheEndOfALeader)
{
    const Tag end = Headless::CreatePointOnCurve(part, edge, 0.5), text = Headless::CreateText("A")->GetTag();
    std::vector<Tag> geometry;
    Utils::ExtractGeomFromObjects(text, { end, edge, text }, geometry);
    EXPECT_EQ(geometry, std::vector { edge });

    const auto* builder = OM::NewObject<AssociatedObjectsBuilder>();
    EXPECT_TRUE(builder->CanInfer(edge));
    EXPECT_FALSE(builder->CanInfer(Headless::CreatePoint({}))) << "a screen position";
}

TEST_F(Associativity, KnowsWhereLeadersCanEnd)
{
    const Tag point = Headless::CreatePoint({}), view = Headless::CreateView();
    struct {
        Tag object;
        ANN_LEADER_type_t type;
        bool canEnd;
    } const cases[] = {
        { edge, leaderPlain, true },
        { edge, leaderExtension, true },
        { point, leaderPlain, true },
        { point, leaderFlag, false },
        { view, leaderPlain, false },
        { NULL_TAG, leaderPlain, false },
    };
    for (const auto& expected : cases)
        EXPECT_EQ(AssociativityUtils::CanEndLeader(expected.object, expected.type), expected.canEnd)
            << expected.object << " " << expected.type;
}

TEST_F(Associativity, SeesArcsOnlyFromAbove)
{
    const Tag arc = Headless::CreateArc({}, 10), top = Headless::CreateView();
    const Tag front = Headless::CreateView("Front", Math::FromRows({ 1, 0, 0 }, { 0, 0, 1 }, { 0, -1, 0 }));
    EXPECT_TRUE(ANN_SPLARC_is_object_a_valid_arc(arc, top));
    EXPECT_FALSE(ANN_SPLARC_is_object_a_valid_arc(arc, front));
    EXPECT_FALSE(ANN_SPLARC_is_object_a_valid_arc(edge, top));
}

TEST_F(Associativity, FillsTheArrowheadsThatHaveAFilledForm)
{
    const std::pair<int, int> cases[] = { { 2, 0 }, { 4, -1 }, { 7, -2 }, { 13, 14 }, { 3, 3 } };
    for (const auto& [open, filled] : cases) {
        EXPECT_EQ(ANN_GBL_map_arrow_type_to_ann(open, 1), filled);
        EXPECT_EQ(ANN_GBL_map_arrow_type_to_ann(open, 0), open);
    }
}

}

}
