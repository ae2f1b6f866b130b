#include "host/annotation/core/plane_builder.h"

#include "host/annotation/core/annotation_object.h"
#include "host/annotation/core/annotation_preferences.h"
#include "host/display/views.h"
#include "host/object_model/schema.h"

namespace Quor::Annot {

OM_SCHEMA(PlaneBuilder, OM::ModelClass);

namespace {

struct PlaneType {
    int type;
    PlaneBuilder::Method method;
};
constexpr PlaneType s_types[] {
    { 1, PlaneBuilder::planeXY },
    { 2, PlaneBuilder::modelView },
    { 3, PlaneBuilder::planeXZ },
    { 4, PlaneBuilder::planeYZ },
};
constexpr int s_userDefinedType = 1000;

// None for a user-defined plane.
Tag FindPlane(Tag part, int method)
{
    AnnotationRoot* root = GetRoot(part);
    if (!root)
        return NULL_TAG;
    constexpr Math::Vector3 x { 1, 0, 0 }, y { 0, 1, 0 }, z { 0, 0, 1 };
    switch (method) {
    case PlaneBuilder::planeXY: return root->GetPlane({}, Math::FromRows(x, y, z));
    case PlaneBuilder::planeXZ: return root->GetPlane({}, Math::FromRows(x, z, -y));
    case PlaneBuilder::planeYZ: return root->GetPlane({}, Math::FromRows(y, z, x));
    case PlaneBuilder::modelView: {
        const auto* view = OM::TagToTypedPointer<VIEW_base>(DSS_VIEW_ask_work_view());
        return view ? root->GetPlane(view->origin, view->matrix) : NULL_TAG;
    }
    default: return NULL_TAG;
    }
}

}

void PlaneBuilder::SetMethodType(int methodType)
{
    if (methodType == m_methodType)
        return;
    m_methodType = methodType;
    m_plane = NULL_TAG;
}

Tag PlaneBuilder::GetCsysTag() const
{
    const Tag plane = m_methodType == userDefined ? NULL_TAG : m_plane;
    return plane ? plane : GetCsysTagGivenMethod(m_methodType);
}

Tag PlaneBuilder::GetCsysTagGivenMethod(int methodType) const
{
    return methodType == userDefined ? m_UserDefinedPlane.Get() : FindPlane(ask_owning_part(), methodType);
}

void PlaneBuilder::SetPlaneTagAndMethodFromAnnotation(const ANNOT_annotation* annotation)
{
    SetMethodType(annotation->GetData().planeMethod);
    SetCsysTag(annotation->GetPlane());
    if (m_methodType == userDefined)
        SetUserDefinedPlane(annotation->GetPlane());
}

void PlanePreviewUtils::GetPossiblePlanes(
    ANNOT_annotation* annotation, std::vector<std::pair<Tag, int>>& planes, int currentPlaneType)
{
    const auto add = [&](Tag plane, int type) {
        if (plane && annotation->AcceptsPlane(plane))
            planes.push_back({ plane, type });
    };
    for (const PlaneType& candidate : s_types)
        add(FindPlane(annotation->GetOwningPart(), candidate.method), candidate.type);
    if (currentPlaneType == s_userDefinedType)
        add(annotation->GetPlane(), s_userDefinedType);
}

}
