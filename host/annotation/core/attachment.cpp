#include "host/annotation/core/attachment.h"

#include "host/annotation/core/annotation_object.h"
#include "host/annotation/core/associativity.h"
#include "host/display/view_dependency.h"
#include "host/display/views.h"
#include "host/drawing/drawing_maps.h"
#include "host/geometry/curve_evaluation.h"
#include "host/geometry/face_evaluation.h"
#include "host/geometry/shapes.h"
#include "host/part/occurrences.h"

namespace Quor::Annot {

using namespace Math;

namespace {

Point3 FindPlaceOn(Tag object, double u, double v)
{
    if (const auto* view = OM::TagToTypedPointer<VIEW_base>(object))
        return view->placeOnSheet;
    const Headless::Shape& shape = Headless::ShapeOf(object);
    if (Headless::IsFace(shape))
        return PointOnFace(shape, { u, v });
    if (const EVC_evaluator_s curve = EVC_initialize(object); curve.curve)
        return Geometry::CurveWrapper(curve).GetPoint(std::lerp(curve.t0, curve.t1, u));
    const auto* entity = OM::TagToTypedPointer<RM_displayable_entity>(object);
    return entity ? BOX3_centre(entity->extent->GetBox()) : Math::Point3 {};
}

}

Attachment::Attachment(Tag object, const Point3& touched) : m_object(object), m_touched(touched)
{
    const Tag original = OCC_ask_original_of_occ(object);
    const Point3 onOriginal = OCC_map_to_prototype(object, touched);
    const Headless::Shape& shape = Headless::ShapeOf(original);
    if (Headless::IsFace(shape)) {
        const Headless::FaceParameters place = ClosestOnFace(shape, onOriginal);
        m_u = place.u;
        m_v = place.v;
    } else if (const EVC_evaluator_s curve = EVC_initialize(original); EVC_project_point(curve, onOriginal, m_u)) {
        m_u = EVC_normalize_parameter(curve, m_u);
    }
    m_place = FindPlace();
}

Attachment::Attachment(const SELECT_OBJECT_pick_s& endOfLeader) : Attachment(endOfLeader.object, endOfLeader.point)
{
    const auto* annotation = OM::TagToTypedPointer<ANNOT_annotation>(OCC_ask_original_of_occ(m_object));
    if (!annotation)
        return;
    const Tag view = endOfLeader.view, ownView = ES_VDG_ask_first_view(annotation->GetTag());
    const Point3 seen = view ? MAP_between_views(view, ownView, m_touched) : m_touched;
    const Vector3 fromCorner =
        annotation->GetOrientation() * (OCC_map_to_prototype(m_object, seen) - annotation->GetBoxCorner());
    const auto partOf = [&](double length, double distance) {
        return length > 0 ? std::clamp(distance / (length * annotation->GetScale()), 0.0, 1.0) : 0;
    };
    m_isAtText = true;
    m_u = partOf(annotation->GetBoxWidth(), fromCorner.x);
    m_v = partOf(annotation->GetBoxHeight(), -fromCorner.y);
    m_place = FindPlace();
}

bool Attachment::IsLost() const { return m_object && AssociativityUtils::GetAssociativityStatus(m_object, 0) != 0; }

Vector3 Attachment::TakeMotion()
{
    if (!OCC_ask_original_of_occ(GetObject()))
        return {};
    const Point3 former = std::exchange(m_place, FindPlace());
    return m_place - former;
}

Point3 Attachment::FindPlace() const
{
    const Tag original = OCC_ask_original_of_occ(m_object);
    const auto* annotation = OM::TagToTypedPointer<ANNOT_annotation>(original);
    const Point3 place = annotation ? FindPlaceOnSheet(*annotation) : FindPlaceOn(original, m_u, m_v);
    return OCC_is_occurrence(m_object) ? Transform(OCC_ask_transform_of_occ(m_object), place) : place;
}

// An annotation may change its view.
Point3 Attachment::FindPlaceOnSheet(const ANNOT_annotation& annotation) const
{
    Point3 place = annotation.GetOrigin();
    if (m_isAtText) {
        place = annotation.GetBoxCorner();
        ANNOT_translate_point(place, m_u * annotation.GetBoxWidth(), -m_v * annotation.GetBoxHeight(), 0,
            annotation.GetOrientation(), annotation.GetScale());
    }
    return MAP_model_point_to_drawing_view(ES_VDG_ask_first_view(annotation.GetTag()), place);
}

}
