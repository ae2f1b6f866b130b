#include "host/annotation/core/annotation_object.h"
#include "host/blocks/placement/helplines.h"
#include "host/blocks/placement/rubberband.h"
#include "host/dialog/scripted_user.h"
#include "host/display/views.h"
#include "host/geometry/shapes.h"
#include "host/part/model_update.h"
#include "host/part/parts.h"
#include "tests/placement/placement_panel.h"
#include "tests/support/near.h"
#include "tests/support/text_annotation.h"

namespace Quor::Tests {

using Math::ExpectNear;
using Math::Point3;

namespace {

class MovingAnnotation : public ::testing::Test {
protected:
    MovingAnnotation()
    {
        user.Open("Quor::Tests::PlacementPanel");
        location = user.Find<Location>("m_location");
        rubberband = location->rubberband;
        RUBBERBAND_change_annotation(rubberband, text->GetTag());
        RUBBERBAND_start(rubberband);
    }

    void MoveCursor(const Point3& place) { location->ask_git()->MoveCursor(place, view); }

    // The cursor passes over the annotation on its way.
    void MoveOver(const ANNOT_annotation* annotation) { MoveCursor(annotation->GetOrigin()); }

    const Tag part = Headless::CreatePart("bracket");
    const Tag view = Headless::CreateView();
    ANNOT_annotation* const text = Headless::CreateText("BURRS");
    ScriptedUser user;
    Location* location;
    RUBBERBAND_rubberband_data_s* rubberband;
};

TEST_F(MovingAnnotation, FollowsTheCursorWhileItRuns)
{
    ANNOT_annotation* companion = Headless::CreateText("2x", { 10, -5, 0 });
    DraftingUI::Rubberband::SetSecondaryObjects(rubberband, { companion->GetTag() }, false);

    MoveCursor({ 30, 40, 0 });
    ExpectNear(text->GetOrigin(), { 30, 40, 0 });
    ExpectNear(companion->GetOrigin(), { 40, 35, 0 });

    RUBBERBAND_set_cursor_tracking(rubberband, false);
    MoveCursor({ 100, 100, 0 });
    ExpectNear(text->GetOrigin(), { 30, 40, 0 });

    RUBBERBAND_set_cursor_tracking(rubberband, true);
    RUBBERBAND_stop(rubberband);
    MoveCursor({ 100, 100, 0 });
    ExpectNear(text->GetOrigin(), { 30, 40, 0 });
}

}

}
