/*
 * Checks how views behave for the code that draws and picks in them: which one is the work view,
 * how points map to the screen and back, what a view displays and who hears of its changes. The
 * fixture makes a part with a top and a front view, and the tests change these directly or through
 * the display calls.
 */
#include "host/display/views.h"

#include "host/display/device_maps.h"
#include "host/display/highlighting.h"
#include "host/display/view_dependency.h"
#include "host/geometry/shapes.h"
#include "host/part/parts.h"
#include "tests/support/near.h"

namespace Quor {

namespace {

using namespace Math;

// Looks along y: x to the right, z up.
constexpr Matrix3 s_front { { 1, 0, 0, 0, 0, 1, 0, -1, 0 } };

VIEW_base* ViewOf(Tag view) { return OM::TagToTypedPointer<VIEW_base>(view); }

class Views : public ::testing::Test {
protected:
    const Tag part = Headless::CreatePart("bracket");
    const Tag top = Headless::CreateView("Top");
    const Tag front = Headless::CreateView("Front", s_front);
};

TEST_F(Views, LetTheUserWorkInOneOfThem)
{
    EXPECT_EQ(DSS_VIEW_ask_work_view(), top);
    UI_VIEW_change_to_work_view(front);
    EXPECT_EQ(DSS_VIEW_ask_work_view(), front);
    // Deleting the work view must hand the role to a view that still exists.
    OM_delete_object(TAG_ask_pointer_of_tag(front));
    EXPECT_EQ(DSS_VIEW_ask_work_view(), top);
}

TEST_F(Views, MapPointsToTheScreenAndBack)
{
    ViewOf(front)->zoomCentre = Point3 { 10, 20, 0 };
    ViewOf(front)->zoom = 2.0;
    const int sequence = DSS_VIEW_ask_vseq_of_tag(front);
    ASSERT_NE(sequence, DSS_VIEW_ask_vseq_of_tag(top));

    // The front view sees (15, 7, 30) as (15, 30, -7). Taking off the zoom centre and doubling
    // gives (10, 20, -14), so depth is scaled as well.
    const Point3 point { 15, 7, 30 };
    const Point3 device = MAP_abs_to_vdc(sequence, point);
    ExpectNear(device, { 10, 20, -14 });
    ExpectNear(MAP_vdc_to_view(sequence, device), { 15, 30, -7 });
    ExpectNear(MAP_view_to_abs(sequence, MAP_vdc_to_view(sequence, device)), point);
}

TEST_F(Views, MapTheCursorIntoTheWindow)
{
    Headless::SetWindow({ 200, 100 }, { 1000, 700 });
    Point2 pixel;
    // The window's corner is added to the cursor: 200 + 30 and 100 + 40, without turning y over.
    DSS_DVC_map_device_point(0, 0, { 30, 40 }, pixel);
    EXPECT_EQ(pixel.x, 230);
    EXPECT_EQ(pixel.y, 140);
}

TEST_F(Views, ShowTheirPartButWhatDependsOnOtherViews)
{
    const Tag line = Headless::CreateLine({}, { 10, 0, 0 });
    const Tag elsewhere = Headless::CreateLine({}, { 10, 0, 0 }, Headless::CreatePart("bolt"));
    EXPECT_TRUE(DSS_IIF_is_displayed_in_a_view(line, front));
    EXPECT_FALSE(DSS_IIF_is_displayed_in_a_view(elsewhere, front));

    // Before this the line shows in any view of its part; from here on it shows just in the views
    // it depends on. It outlives the top view because the front view still holds it.
    ES_VDG_make_dependent_in_view(line, top);
    ES_VDG_make_dependent_in_view(line, front);
    EXPECT_EQ(ES_VDG_ask_first_view(line), top);
    OM_delete_object(TAG_ask_pointer_of_tag(top));
    EXPECT_EQ(ES_VDG_ask_first_view(line), front);
    EXPECT_TRUE(DSS_IIF_is_displayed_in_a_view(line, front));
    EXPECT_FALSE(DSS_IIF_is_displayed_in_a_view(line, Headless::CreateView("Right")));

    OM::TagToTypedPointer<RM_entity>(line)->hidden = true;
    EXPECT_FALSE(DSS_IIF_is_displayed_in_a_view(line, front));
}

TEST_F(Views, ShowStandIns)
{
    const Tag line = Headless::CreateLine({}, { 10, 0, 0 });
    const Tag standIn = Headless::CreateLine({}, { 5, 0, 0 });
    EXPECT_FALSE(ES_SHADOW_is_shadow_for_view(front));
    ViewOf(front)->standIns.Edit()[line] = { standIn };
    EXPECT_TRUE(ES_SHADOW_is_shadow_for_view(front));
    EXPECT_EQ(ES_SHADOW_ask_displayed_entities(line, front), std::vector { standIn });
    EXPECT_EQ(ES_SHADOW_ask_displayed_entities(standIn, front), std::vector { standIn });
}

TEST_F(Views, TellWhenTheyTurn)
{
    // The callbacks capture nothing and so count in statics, which outlive a run and have to be
    // reset.
    static int s_first, s_second;
    s_first = s_second = 0;
    const DSS_XCB_callback endsTheOther = [](void* other) {
        s_first++;
        DSS_XCB_unregister_callback(*static_cast<DSS_XCB_callback*>(other), nullptr);
        return true;
    };
    // Not const, because its address is passed on as a plain void pointer.
    DSS_XCB_callback counts = [](void*) {
        s_second++;
        return false;
    };
    DSS_XCB_register_callback(counts, nullptr);
    Headless::ChangeView(top, s_front, 2.0);
    EXPECT_EQ(s_second, 1);
    EXPECT_EQ(ViewOf(top)->matrix, s_front);

    DSS_XCB_unregister_callback(counts, nullptr);
    // The first callback removes the second while both are being told of one change. The second
    // must then be skipped, so its count stays at 1; this relies on registering them in this
    // order.
    DSS_XCB_register_callback(endsTheOther, &counts);
    DSS_XCB_register_callback(counts, nullptr);
    Headless::ChangeView(top, {}, 1.0);
    EXPECT_EQ(s_first, 1);
    EXPECT_EQ(s_second, 1);
}

}

}
