#include "host/geometry/shapes.h"
#include "host/part/model_update.h"
#include "tests/attribute/attribute_test.h"

namespace Quor::Tests {

namespace {

using LocatorDesignator = AttributeTest;

TEST_F(LocatorDesignator, ShowsWhereItsHotSpotHasMovedUnlessTheUserHasNamedIt)
{
    const Tag spot = Headless::CreatePoint({ 3, 4, 0 });
    const auto shift = [&] {
        Headless::Move(spot, { 5, 0, 0 });
        UPDATE_do_update_no_message();
    };
    Open("LocatorDesignator");
    ASSERT_TRUE(Find<UICOMP_point>("m_hotSpot").user_pick({ .object = spot }));
    ANNOT_annotation* note = Finish();
    shift();
    EXPECT_EQ(Shown(note).back(), UString(JAM::Describe(Math::Point3 { 8, 4, 0 })));

    Open("LocatorDesignator", note);
    ASSERT_TRUE(Enter("m_hotSpotText", "CLAMP") && user.Okay());
    shift();
    EXPECT_EQ(Shown(note).back(), "CLAMP");
}

}

}
