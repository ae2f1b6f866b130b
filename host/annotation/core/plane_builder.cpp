#include "host/annotation/core/plane_builder.h"

#include "host/annotation/core/annotation_object.h"
#include "host/annotation/core/annotation_preferences.h"
#include "host/annotation/core/annotation_services.h"
#include "host/display/views.h"
#include "host/object_model/schema.h"
#include "host/part/occurrences.h"

namespace Quor::Annot {

OM_SCHEMA(PlaneBuilder, OM::ModelClass);

namespace {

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

Tag GetViewPlane(Tag part, Tag view)
{
    AnnotationRoot* root = GetRoot(part);
    const auto* showing = OM::TagToTypedPointer<VIEW_base>(view);
    if (!root || !showing)
        return NULL_TAG;
    const PMIServices* services = PMIServices::AskPMIServices();
    const Tag component = services ? services->AskShownWorkPart() : NULL_TAG;
    const auto axis = [&](int row) {
        return OCC_map_to_prototype(component, ToPoint(Row(showing->matrix, row)))
            - OCC_map_to_prototype(component, {});
    };
    return root->GetPlane(OCC_map_to_prototype(component, showing->origin), Math::FromRows(axis(0), axis(1), axis(2)));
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
    for (const PlaneType type : { planeTypeXY, planeTypeModelView, planeTypeXZ, planeTypeYZ })
        add(FindPlane(annotation->GetOwningPart(), MethodOfPlaneType(type)), type);
    if (currentPlaneType == planeTypeUserDefined)
        add(annotation->GetPlane(), planeTypeUserDefined);
}

}
