#include "host/annotation/core/attachment.h"

#include "host/annotation/core/annotation_object.h"
#include "host/annotation/core/associativity.h"
#include "host/display/views.h"
#include "host/geometry/curve_evaluation.h"
#include "host/geometry/face_evaluation.h"
#include "host/geometry/shapes.h"

namespace Quor::Annot {

using namespace Math;

Attachment::Attachment(Tag object, const Point3& touched) : m_object(object), m_touched(touched)
{
    const Headless::Shape& shape = Headless::ShapeOf(object);
    if (Headless::IsFace(shape)) {
        const Headless::FaceParameters place = ClosestOnFace(shape, touched);
        m_u = place.u;
        m_v = place.v;
    } else if (const EVC_evaluator_s curve = EVC_initialize(object); EVC_project_point(curve, touched, m_u)) {
        m_u = EVC_normalize_parameter(curve, m_u);
    }
    m_place = FindPlace();
}

bool Attachment::IsLost() const { return m_object && AssociativityUtils::GetAssociativityStatus(m_object, 0) != 0; }

Vector3 Attachment::TakeMotion()
{
    if (!GetObject())
        return {};
    const Point3 former = std::exchange(m_place, FindPlace());
    return m_place - former;
}

Point3 Attachment::FindPlace() const
{
    if (const auto* annotation = OM::TagToTypedPointer<ANNOT_annotation>(m_object))
        return annotation->GetOrigin();
    if (const auto* view = OM::TagToTypedPointer<VIEW_base>(m_object))
        return view->placeOnSheet;
    const Headless::Shape& shape = Headless::ShapeOf(m_object);
    if (Headless::IsFace(shape))
        return PointOnFace(shape, { m_u, m_v });
    if (const EVC_evaluator_s curve = EVC_initialize(m_object); curve.curve)
        return Geometry::CurveWrapper(curve).GetPoint(std::lerp(curve.t0, curve.t1, m_u));
    const auto* entity = OM::TagToTypedPointer<RM_displayable_entity>(m_object);
    if (!entity || entity->extent->IsEmpty())
        return {};
    const BOX3_box& box = entity->extent->GetBox();
    return { (box[0] + box[1]) / 2, (box[2] + box[3]) / 2, (box[4] + box[5]) / 2 };
}

}
