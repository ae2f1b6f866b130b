#include "host/annotation/core/annotation_object.h"
#include "host/display/view_dependency.h"
#include "host/drawing/drawing_maps.h"
#include "host/drawing/sheet_units.h"

namespace Quor::Annot {

namespace {

using Math::Displacement;
using Math::Point3;

// The place of a leader's end stays in the space in which it was picked.
void ScaleLeaders(ANNOT_annotation& annotation, Tag sheet, const Displacement& scaling)
{
    const bool isOnSheet = ES_VDG_ask_first_view(annotation.GetTag()) == sheet;
    const std::vector<LeaderDefinition> leaders = annotation.GetData().leaders.GetLeaderList();
    for (int i = 0; i < std::ssize(leaders); i++) {
        LeaderDefinition leader = leaders[i];
        const Tag space = MAP_ask_space_of_object(leader.GetTerminatorObject(), leader.GetTerminatorView());
        if (space ? space == sheet : isOnSheet)
            leader.SetTerminatorPoint(scaling(leader.GetTerminatorPoint()));
        if (isOnSheet) {
            std::vector<Point3> jogs = leader.GetJogs();
            std::ranges::transform(jogs, jogs.begin(), scaling);
            leader.SetJogs(std::move(jogs));
        }
        annotation.SetLeaderDefinition(i, {});  // Its object hasn't moved, though its place has new coordinates
        annotation.SetLeaderDefinition(i, leader);
    }
}

// All have their places before any is tied to another one again. Annotations in the views can hang on the sheet, too.
const Drawing::SheetScaler s_scaler([](const Drawing::DrawingSheet& sheet, const Displacement& scaling) {
    std::vector<ANNOT_annotation*> ofDrawing;
    for (ANNOT_annotation* annotation : OM::AskObjectsOfPart<ANNOT_annotation>(sheet.GetOwningPart())) {
        if (DWG_ask_drawing_of_object(annotation->GetTag()) != sheet.GetTag())
            continue;
        ofDrawing.push_back(annotation);
        if (ES_VDG_is_dependent_in_view(annotation->GetTag(), sheet.GetTag()))
            annotation->SetOrigin(scaling(annotation->GetOrigin()));
    }
    for (ANNOT_annotation* annotation : ofDrawing) {
        annotation->SetOriginDefinition(annotation->GetOriginDefinition());
        ScaleLeaders(*annotation, sheet.GetTag(), scaling);
    }
});

}

}
