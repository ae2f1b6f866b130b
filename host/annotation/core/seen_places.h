#pragma once

#include "host/object_model/objects.h"

namespace Quor {
class ANNOT_annotation;
}

namespace Quor::Math {
struct Matrix3;
struct Point3;
struct Vector3;
}

// The user sees and touches an annotation in a view: on the sheet also one that lies in a view of that sheet, and in
// the assembly one that belongs to a component. Its places are kept in the annotation's own view and part.

namespace Quor::Annot {

Math::Point3 ToView(Tag view, Tag ownView, const Math::Point3& place);
Math::Point3 FromView(Tag view, Tag ownView, const Math::Point3& seen);

// In the work view, where handles stand and are dragged. A vector gets the length in which it is seen.
Math::Point3 ToWorkView(const ANNOT_annotation& annotation, const Math::Point3& place);
Math::Vector3 ToWorkView(const ANNOT_annotation& annotation, const Math::Vector3& vector);
Math::Point3 FromWorkView(const ANNOT_annotation& annotation, const Math::Point3& seen);

// How its axes are seen there.
Math::Matrix3 AxesInWorkView(const ANNOT_annotation& annotation);

}
