/*
 * Checks what the temporary display holds as objects are updated, hidden or deleted and as views
 * are erased. Frame is an object that draws itself when its geometry is updated, and the tests
 * compare the display log with what it drew. The last test measures the same outline's box and its
 * distance from a cursor.
 */
#include "host/display/temporary_display.h"

#include "host/display/device_maps.h"
#include "host/display/views.h"
#include "host/object_model/schema.h"
#include "host/part/parts.h"

namespace Quor {

namespace {

class Frame : public OM::SubObject, public DISP_OBJ_drawable {
    OM_CLASS(Frame, OM::SubObject)
public:
    bool Draw(Tag) override
    {
        // False reports that nothing was drawn, and the update then leaves no earlier drawing
        // behind.
        if (!visible)
            return false;
        DSS_ATTR_set_line_style(6, 1);
        DSS_PRIM_draw_rectangular_plane(line.points, 95);
        return true;
    }

    // The first corner is repeated to close the outline, hence five points for a rectangle.
    DISP_OBJ_polyline_s line { { { 0, 0, 0 }, { 10, 0, 0 }, { 10, 5, 0 }, { 0, 5, 0 }, { 0, 0, 0 } } };
    bool visible = true;
};

OM_SCHEMA(Frame, OM::Component);

class TemporaryDisplay : public ::testing::Test {
protected:
    // Members are initialised in the order of declaration, and sequence needs view.
    const Tag part = Headless::CreatePart("bracket");
    const Tag view = Headless::CreateView();
    const int sequence = DSS_VIEW_ask_vseq_of_tag(view);
    Frame* frame = OM::NewObject<Frame>();
};

TEST_F(TemporaryDisplay, ShowsWhatAnObjectDrewLast)
{
    DISP_OBJ_update_object_geometry({ frame->GetTag() });
    // A second update replaces the first drawing, so the log still has one entry.
    DISP_OBJ_update_object_geometry({ frame->GetTag() });
    ASSERT_EQ(Headless::DisplayLog::All().size(), 1u);
    const Headless::Drawn drawn = Headless::DisplayLog::All().front();
    EXPECT_EQ(drawn.owner, frame->GetTag());
    EXPECT_EQ(drawn.viewSequence, sequence);
    EXPECT_EQ(drawn.lineFont, 6);
    EXPECT_EQ(drawn.translucency, 95);
    EXPECT_EQ(drawn.points.size(), 5u);

    frame->visible = false;
    DISP_OBJ_update_object_geometry({ frame->GetTag() });
    EXPECT_TRUE(Headless::DisplayLog::All().empty());
}

TEST_F(TemporaryDisplay, GoesWithItsObject)
{
    DISP_OBJ_update_object_geometry({ frame->GetTag() });
    OM_delete_object(frame);
    EXPECT_TRUE(Headless::DisplayLog::All().empty());
}

TEST_F(TemporaryDisplay, KeepsMarkersUntilTheirViewIsErased)
{
    const Tag other = Headless::CreateView("Other");
    DSS_TEMP_display_markers(sequence, 0, 3, { { 1, 2, 3 } }, 82);
    DSS_TEMP_display_markers(DSS_VIEW_ask_vseq_of_tag(other), 0, 3, { { 4, 5, 6 } }, 94);
    DISP_OBJ_update_object_geometry({ frame->GetTag() });

    DSS_TEMP_erase_temp_display(view);
    ASSERT_EQ(Headless::DisplayLog::Markers().size(), 1u);
    EXPECT_EQ(Headless::DisplayLog::Markers().front().marker, 94);
    // A null tag erases the markers of the remaining view too, but the frame's drawing belongs to
    // its object and stays.
    DSS_TEMP_erase_temp_display(NULL_TAG);
    EXPECT_TRUE(Headless::DisplayLog::Markers().empty());
    EXPECT_EQ(Headless::DisplayLog::All().size(), 1u);
}

TEST_F(TemporaryDisplay, MeasuresLines)
{
    BOX3_box box;
    ASSERT_TRUE(DISP_OBJ_ask_bounding_box_for_polyline(frame->line, box));
    EXPECT_EQ(box, (BOX3_box { 0, 10, 0, 5, 0, 0 }));
    EXPECT_FALSE(DISP_OBJ_ask_bounding_box_for_polyline({}, box));

    struct {
        Math::Point3 cursor;
        double distanceSquared;
    } const cases[] {
        { { 4, -6, 50 }, 36 },   // Beside a side, however deep
        { { 26, 22, 0 }, 180 },  // Off a corner
        { { 6, 4, 0 }, 16 },     // Inside
    };
    // At zoom 2 the 10 by 5 outline covers 20 by 10 in the cursor's units. From (26, 22) the
    // nearest corner is (20, 10), and 6 * 6 + 12 * 12 = 180.
    OM::TagToTypedPointer<VIEW_base>(view)->zoom = 2.0;
    for (const auto& [cursor, expected] : cases) {
        double distanceSquared;
        ASSERT_TRUE(DISP_OBJ_ask_distance_squared_for_polyline(frame->line, sequence, cursor, distanceSquared));
        EXPECT_DOUBLE_EQ(distanceSquared, expected) << cursor.x;
    }
}

}

}
