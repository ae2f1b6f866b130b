// Picking objects and places in the graphics window.

#include "host/annotation/core/annotation_object.h"
#include "host/controls/direction_fields.h"
#include "host/controls/selection.h"
#include "host/dialog/component_tree.h"
#include "host/display/view_dependency.h"
#include "host/display/views.h"
#include "host/drawing/drawing_maps.h"
#include "host/drawing/sheets.h"
#include "host/geometry/curve_evaluation.h"
#include "host/geometry/face_evaluation.h"
#include "host/geometry/shapes.h"
#include "host/geometry/smart_points.h"
#include "host/part/occurrences.h"
#include "session/advice.h"
#include "session/vocabulary.h"

namespace Quor::Session {

namespace {

// Where the view shows it.
Math::Point3 FindMiddle(Tag object, Tag view)
{
    // The object may be an occurrence in an assembly, so its original is asked for the class.
    if (OM::TagToTypedPointer<ANNOT_annotation>(OCC_ask_original_of_occ(object))) {
        const Math::Point3 middle = Headless::MiddleOf(object);
        // The middle of an annotation is a place in the view that it belongs to, and has to be
        // mapped into the view of the pick. Without an own view it is used unmapped.
        const Tag ownView = ES_VDG_ask_first_view(object);
        return ownView ? MAP_between_views(ownView, view, middle) : middle;
    }
    const Headless::Shape shape = Headless::ShownShapeOf(object);
    // A face is taken at the middle of both its parameters. Whatever isn't a face is treated as a
    // curve and taken halfway along.
    if (Headless::IsFace(shape))
        return Headless::PointOnFace(shape, { 0.5, 0.5 });
    const Geometry::CurveWrapper curve(shape);
    return curve.GetPoint(curve.ToParameter(0.5));
}

// By coordinates, or as one of the points that a user sees on the object.
Math::Point3 TakePointOf(Tag object, Line& line)
{
    if (line.HasNumber())
        return line.TakePoint("a point");
    const Headless::Shape shape = Headless::ShownShapeOf(object);
    // The order of the words matters: start, middle and end are 0, 1 and 2, and half of that is
    // the fraction along the curve, so "end" gives 2 / 2.0 = 1.
    const int halves = line.TakeChoice("a point of the object", { "start", "middle", "end", "centre" });
    // The last word is the choice just read. The centre must leave here, since its number 3 would
    // mean 1.5, beyond the end of the curve.
    if (line.GetLastWord() == "centre") {
        // Lines and others without a radius are refused, and so is a plane, even if its shape
        // carries a radius.
        Expect(shape.radius > 0 && shape.kind != Headless::ShapeKind::Plane, "an object that has a centre");
        return shape.centre;
    }
    const Geometry::CurveWrapper curve(shape);
    return curve.GetPoint(curve.ToParameter(halves / 2.0));
}

// A sheet with views doesn't show the model itself: the user sees it in these, and picks it in the first one. 0 for
// what the work view shows.
Tag FindViewOf(Tag object)
{
    const Tag workView = DSS_VIEW_ask_work_view();
    // Either the work view shows the model, or the object was drawn in the space of the sheet
    // itself.
    const bool isSeenThere = VIEW_shows_model(workView) || MAP_ask_space_of_object(object, workView) == workView;
    return isSeenThere ? NULL_TAG : DWG_ask_views_of_drawing(workView).front();
}

// A view that is named after "in" goes before one derived from the picked object. With neither,
// the result is 0.
Tag TakeView(const Player& player, Line& line, Tag picked = NULL_TAG)
{
    if (line.TakeIf("in"))
        return player.TakeObject(line, "a view");
    return picked ? FindViewOf(picked) : NULL_TAG;
}

SEL_selected_object_s TakePick(const Player& player, Line& line)
{
    SEL_selected_object_s pick;
    pick.object = player.TakeObject(line);
    // Only remembered here, since the default point depends on the view, and the view comes later
    // on the line.
    const std::optional<Math::Point3> point =
        line.HasNumber() ? std::optional(line.TakePoint("a point")) : std::nullopt;
    pick.view = TakeView(player, line, pick.object);
    // The middle is computed last, in the view of the pick. A view of 0 stands for the work view,
    // so that one is used for the mapping while the pick keeps its 0.
    pick.point = point ? *point : FindMiddle(pick.object, pick.view ? pick.view : DSS_VIEW_ask_work_view());
    return pick;
}

bool PickPlace(Player& player, UICOMP_selection& selection, Line& line)
{
    // Only point and view are filled in, as a free place has no object. The result tells whether
    // the selection took it, and s_place turns a refusal into a message.
    SEL_selected_object_s pick;
    pick.point = line.TakePoint("a point");
    pick.view = TakeView(player, line);
    return selection.user_pick(pick);
}

UICOMP_selection& FindLocation(UICOMP& dialog)
{
    // The class is looked up by its name, and the cast below relies on it being derived from
    // UICOMP_selection.
    const int locationClass = OM::AskClassId("Quor::AnnotUI::UICompOriginSelection");
    for (UICOMP* component : AskTree(dialog))
        if (component->IsOfClass(locationClass) && component->IsActive())
            return static_cast<UICOMP_selection&>(*component);
    throw Refusal("a dialog that places an annotation");
}

const ControlWord<UICOMP_selection> s_pick(
    { "pick", "SELECTION OBJECT [X Y Z] [in VIEW]", "picks an object, in its middle unless a point is given" },
    [](Player& player, UICOMP_selection& selection, Line& line) {
        return selection.user_pick(TakePick(player, line));
    });

const ControlWord<UICOMP_coord_system> s_pickAxes({ "pick", "AXES OBJECT", "picks a coordinate system" },
    [](Player& player, UICOMP_coord_system& axes, Line& line) { return axes.user_pick(player.TakeObject(line)); });

const ControlWord<UICOMP_selection> s_snap(
    { "snap", "SELECTION OBJECT centre | start | middle | end | X Y Z [in VIEW]",
        "picks a point of an object, or the one to which the cursor snaps there" },
    [](Player& player, UICOMP_selection& selection, Line& line) {
        SEL_selected_object_s pick;
        pick.object = player.TakeObject(line);
        // The point stands before "in VIEW" on the line and must be read first.
        pick.point = TakePointOf(pick.object, line);
        pick.view = TakeView(player, line, pick.object);
        // The kind of pick is what sets "snap" apart from "pick": the point counts as one to which
        // the cursor snapped.
        return selection.user_pick(pick, KZUI_snap_pick);
    });

const ControlWord<UICOMP_selection> s_click({ "click", "SELECTION X Y Z [in VIEW]", "picks a free place" }, PickPlace);

const ControlWord<UICOMP_selection> s_pickAll(
    { "pick-all", "SELECTION [in VIEW] OBJECT ...", "picks objects with a rectangle" },
    [](Player& player, UICOMP_selection& selection, Line& line) {
        // Here the view comes before the objects, because their list runs to the end of the line.
        const Tag view = TakeView(player, line);
        std::vector<Tag> objects;
        // At least one object is read, or the line is refused. The call to front below relies on
        // that.
        while (objects.empty() || line.HasMore())
            objects.push_back(player.TakeObject(line));
        // Without a named view the first object decides for all of them.
        return selection.user_pick_many(objects, view ? view : FindViewOf(objects.front()));
    });

const ControlWord<UICOMP_selection> s_deselect({ "deselect", "SELECTION OBJECT", "takes a pick back" },
    [](Player& player, UICOMP_selection& selection, Line& line) {
        return selection.user_deselect(player.TakeObject(line));
    });

const Word s_place(Word::dialog,
    { "place", "X Y Z [in VIEW]", "puts the annotation there, which applies most dialogs" },
    [](Player& player, Line& line) {
        // The tag is kept and not a pointer, since placing may apply and close the dialog.
        const Tag dialog = player.GetDialog().GetTag();
        Expect(PickPlace(player, FindLocation(player.GetDialog()), line), "a place that the dialog takes");
        // Asked again after the pick. If no dialog is open, or another one, the place has applied
        // the first and nothing is left to do.
        UICOMP* unapplied = player.GetUser().AskDialog();
        if (!unapplied || unapplied->GetTag() != dialog)
            return;
        // The dialog is still open. If it isn't okay, the refusal lists the steps that are
        // missing; otherwise the user is told that applying is up to them.
        if (!unapplied->okay())
            throw Refusal("something to place: first give the annotation its text, or the objects that it needs"
                + DescribeMissingSteps(*unapplied));
        player.Print("The annotation is placed, but not applied: apply or okay does that.");
    });

}

}
