#pragma once

#include <optional>
#include <vector>

#include "host/automation/picks.h"
#include "host/object_model/objects.h"

namespace Quor {
class ANNOT_annotation;
}

namespace Quor::Annot {

// A straight line on which a text stands, in the annotation's space. It keeps its direction and its reach wherever the
// text goes; the piece towards a text outside of it doesn't count.
struct LineOfText {
    Math::Point3 start, end;
    Math::Point3 place;  // Where the text stands by itself
};

// Mixed into annotations that measure what they stand beside.
class IStandsBesideReferences {
public:
    virtual ~IStandsBesideReferences() = default;

    // None while it has no such line.
    virtual std::optional<LineOfText> GetLineOfText() const = 0;

    // Each with the view in which it lies.
    virtual std::vector<SELECT_OBJECT_pick_s> GetReferences() const = 0;
};

// Lines around the model as the annotation's view shows it, along the view's axes. On a sheet, around the views into
// which the annotation points, and around what is drawn there when it points to that; around all when it points
// nowhere.
struct Margins {
    // None without a view or a model. For an annotation that places itself they leave room for its text. On a sheet
    // they then lie on the paper, and beside the drawn figure or the view to which it points; none when that has no
    // room.
    static std::optional<Margins> Find(Tag annotation, bool placesItself = false);

    // On the annotation's plane, which the view may show at a slant.
    Math::Point3 FindNearest(const ANNOT_annotation& annotation, const Math::Point3& from) const;

    Math::Matrix3 axes;
    double left, right, bottom, top;
};

// Places at the margins, where annotations go by themselves.
class VirtualMargin {
public:
    // The nearest free one in the annotation's space, on a sheet one where the text stays on the paper; false without
    // margins. A line with a text goes to the margins beside it.
    static bool GetNearestVMLocation(Tag annotation, Math::Point3* location);

    // To which margin it was dragged. 1: a vertical one, where it keeps its second coordinate; 2: a horizontal one,
    // where it keeps the first; 0 without margins.
    static int DetermineAnnotationOrientation(Tag annotation, const Math::Point3& location);
};

}
