/*
 * Moves the point behind the hot spot of a finished note. While the text is unedited it follows,
 * from (3, 4, 0) to (8, 4, 0) after one shift.
 */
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
    user.Pick("m_hotSpot", spot);
    ANNOT_annotation* note = Finish();
    shift();
    EXPECT_EQ(Shown(note).back(), UString(JAM::Describe(Math::Point3 { 8, 4, 0 })));

    Open("LocatorDesignator", note);
    user.Enter("m_hotSpotText", "CLAMP");
    user.Okay();
    // The point moves on, but the user's name for it stays.
    shift();
    EXPECT_EQ(Shown(note).back(), "CLAMP");
}

}

}
