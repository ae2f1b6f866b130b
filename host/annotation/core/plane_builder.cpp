#include "host/annotation/core/plane_builder.h"

#include <algorithm>

#include "host/annotation/core/annotation_object.h"
#include "host/annotation/core/annotation_preferences.h"
#include "host/annotation/core/annotation_services.h"
#include "host/display/views.h"
#include "host/object_model/schema.h"
#include "host/part/occurrences.h"

namespace Quor::Annot {

OM_SCHEMA(PlaneBuilder, OM::ModelClass);

namespace {

constexpr Math::Vector3 x { 1, 0, 0 }, y { 0, 1, 0 }, z { 0, 0, 1 };
constexpr Math::Matrix3 axesXY = FromRows(x, y, z), axesXZ = FromRows(x, z, -y), axesYZ = FromRows(y, z, x);

// None for a user-defined plane.
Tag FindPlane(Tag part, int method)
{
    AnnotationRoot* root = GetRoot(part);
    if (!root)
        return NULL_TAG;
    switch (method) {
    case PlaneBuilder::planeXY: return root->GetPlane({}, axesXY);
    case PlaneBuilder::planeXZ: return root->GetPlane({}, axesXZ);
    case PlaneBuilder::planeYZ: return root->GetPlane({}, axesYZ);
    case PlaneBuilder::modelView: return GetViewPlane(part, DSS_VIEW_ask_work_view());
    default: return NULL_TAG;
    }
}

}

PlaneBuilder::Method MethodOfPlaneType(int planeType)
{
    switch (planeType) {
    case planeTypeModelView: return PlaneBuilder::modelView;
    case planeTypeXZ: return PlaneBuilder::planeXZ;
    case planeTypeYZ: return PlaneBuilder::planeYZ;
    case planeTypeUserDefined: return PlaneBuilder::userDefined;
    default: return PlaneBuilder::planeXY;
    }
}

Math::Displacement ToWorkPart()
{
    const PMIServices* services = PMIServices::AskPMIServices();
    const Tag shown = services ? services->AskShownWorkPart() : NULL_TAG;
    return shown ? Math::Displacement(OCC_ask_transform_of_occ(shown)).GetInverse() : Math::Displacement();
}

Tag GetViewPlane(Tag part, Tag view)
{
    AnnotationRoot* root = GetRoot(part);
    const auto* showing = OM::TagToTypedPointer<VIEW_base>(view);
    return root && showing ? root->GetPlane(ToWorkPart()(showing->origin), ToWorkPart()(showing->matrix)) : NULL_TAG;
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

std::vector<std::pair<Tag, int>> PlanePreviewUtils::ListPlanes(Tag part, int currentPlaneType, Tag ownPlane)
{
    std::vector<std::pair<Tag, int>> planes;
    for (const PlaneType type : { planeTypeXY, planeTypeModelView, planeTypeXZ, planeTypeYZ })
        if (const Tag plane = FindPlane(part, MethodOfPlaneType(type)))
            planes.emplace_back(plane, type);
    if (currentPlaneType == planeTypeUserDefined && ownPlane)
        planes.emplace_back(ownPlane, planeTypeUserDefined);
    return planes;
}

std::vector<Math::Matrix3> PlanePreviewUtils::GetAxesOfPlaneList()
{
    Math::Matrix3 view;
    VIEW_ask_matrix(DSS_VIEW_ask_work_view(), view);
    return { axesXY, ToWorkPart()(view), axesXZ, axesYZ };
}

void PlanePreviewUtils::GetPossiblePlanes(
    ANNOT_annotation* annotation, std::vector<std::pair<Tag, int>>& planes, int currentPlaneType)
{
    std::ranges::copy_if(ListPlanes(annotation->GetOwningPart(), currentPlaneType, annotation->GetPlane()),
        std::back_inserter(planes),
        [=](const std::pair<Tag, int>& plane) { return annotation->AcceptsPlane(plane.first); });
}

}
