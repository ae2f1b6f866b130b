#include "host/annotation/core/plane_builder.h"

#include <algorithm>
#include <array>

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

// Those of the work view, as the work part has them.
Math::Matrix3 AskViewAxes()
{
    Math::Matrix3 view;
    VIEW_ask_matrix(DSS_VIEW_ask_work_view(), view);
    return ToWorkPart()(view);
}

// The axes of a plane, turned so that the user can read a text in it. Seen edge-on it has its usual ones.
Math::Matrix3 TurnToUser(const Math::Matrix3& axes)
{
    const Math::Matrix3 view = AskViewAxes();
    const double facing = Dot(Row(axes, 2), Row(view, 2));
    if (std::abs(facing) <= EQ_ask_number_tolerance())
        return axes;
    const Math::Vector3 normal = facing < 0 ? -Row(axes, 2) : Row(axes, 2);
    const Math::Vector3 along = Row(axes, 0), up = Cross(normal, along);
    const double upright = Dot(along, Row(view, 0)) + Dot(up, Row(view, 1));
    return upright < -EQ_ask_number_tolerance() ? FromRows(-along, -up, normal) : FromRows(along, up, normal);
}

// None for a user-defined plane.
Tag FindPlane(Tag part, int method)
{
    AnnotationRoot* root = GetRoot(part);
    if (!root)
        return NULL_TAG;
    switch (method) {
    case PlaneBuilder::planeXY: return root->GetPlane({}, TurnToUser(axesXY));
    case PlaneBuilder::planeXZ: return root->GetPlane({}, TurnToUser(axesXZ));
    case PlaneBuilder::planeYZ: return root->GetPlane({}, TurnToUser(axesYZ));
    case PlaneBuilder::modelView: return GetViewPlane(part, DSS_VIEW_ask_work_view());
    default: return NULL_TAG;
    }
}

template <class Find> std::vector<std::pair<Tag, int>> ListPlanesBy(Find findPlane)
{
    std::vector<std::pair<Tag, int>> planes;
    for (const PlaneType type : { planeTypeXY, planeTypeModelView, planeTypeXZ, planeTypeYZ })
        planes.emplace_back(findPlane(MethodOfPlaneType(type)), type);
    return planes;
}

}

bool IsAxis(const Math::Vector3& direction)
{
    constexpr double tolerance = 1e-6;
    return std::ranges::count_if(std::array { direction.x, direction.y, direction.z }, [](double component) {
        return std::abs(component) > tolerance;
    }) == 1;
}

double AskFacing(const Math::Matrix3& axes) { return std::abs(Dot(Row(axes, 2), Row(AskViewAxes(), 2))); }

bool IsReadAsDrawing(const Math::Matrix3& axes) { return IsAxis(Row(axes, 2)) && IsAxis(Row(AskViewAxes(), 2)); }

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

Math::Displacement ToAssembly()
{
    const PMIServices* services = PMIServices::AskPMIServices();
    const Tag shown = services ? services->AskShownWorkPart() : NULL_TAG;
    return shown ? Math::Displacement(OCC_ask_transform_of_occ(shown)) : Math::Displacement();
}

Math::Displacement ToWorkPart() { return ToAssembly().GetInverse(); }

Tag GetViewPlane(Tag part, Tag view)
{
    AnnotationRoot* root = GetRoot(part);
    const auto* showing = OM::TagToTypedPointer<VIEW_base>(view);
    return root && showing ? root->GetPlane(ToWorkPart()(showing->origin), ToWorkPart()(showing->matrix)) : NULL_TAG;
}

Tag GetPlaneAcross(Tag part, const Math::Vector3& normal)
{
    return GetRoot(part)->GetPlane({}, TurnToUser(Math::UprightOrientation(normal)));
}

void PlaneBuilder::SetMethodType(int methodType)
{
    if (methodType == m_methodType)
        return;
    if (m_methodType == m_methodOfAnnotation)
        m_offersPlaneOfAnnotation = !m_offersPlaneOfAnnotation;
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
    if (methodType == userDefined)
        return m_UserDefinedPlane;
    const bool isOfAnnotation = IsEditing() && methodType == m_methodOfAnnotation && m_offersPlaneOfAnnotation;
    return isOfAnnotation ? m_planeOfAnnotation.Get() : FindPlane(ask_owning_part(), methodType);
}

void PlaneBuilder::SetPlaneTagAndMethodFromAnnotation(const ANNOT_annotation* annotation)
{
    m_methodOfAnnotation = annotation->GetPlaneMethod();
    m_planeOfAnnotation = annotation->GetPlane();
    SetMethodType(m_methodOfAnnotation);
    m_offersPlaneOfAnnotation = true;
    SetCsysTag(annotation->GetPlane());
    if (m_methodType == userDefined)
        SetUserDefinedPlane(annotation->GetPlane());
}

void PlaneBuilder::StartEdit(ANNOT_annotation& annotation)
{
    SetObject(&annotation);
    annotation.SetPlaneBuilder(*this);
    SetPlaneTagAndMethodFromAnnotation(&annotation);
}

std::vector<std::pair<Tag, int>> PlanePreviewUtils::ListPlanes(const PlaneBuilder& builder)
{
    return ListPlanesBy([&](int method) { return builder.GetCsysTagGivenMethod(method); });
}

std::vector<std::pair<Tag, int>> PlanePreviewUtils::ListPlanes(const ANNOT_annotation& annotation)
{
    return ListPlanesBy([&](int method) {
        if (method == annotation.GetPlaneMethod())
            return annotation.GetPlane();
        const PlaneBuilder* builder = annotation.GetPlaneBuilder();
        return builder ? builder->GetCsysTagGivenMethod(method) : FindPlane(annotation.GetOwningPart(), method);
    });
}

std::vector<Math::Matrix3> PlanePreviewUtils::GetAxesOfPlaneList()
{
    return { TurnToUser(axesXY), AskViewAxes(), TurnToUser(axesXZ), TurnToUser(axesYZ) };
}

void PlanePreviewUtils::GetPossiblePlanes(
    ANNOT_annotation* annotation, std::vector<std::pair<Tag, int>>& planes, int currentPlaneType)
{
    std::vector<std::pair<Tag, int>> offered = ListPlanes(*annotation);
    if (currentPlaneType == planeTypeUserDefined && annotation->GetPlane())
        offered.emplace_back(annotation->GetPlane(), planeTypeUserDefined);
    std::ranges::copy_if(offered, std::back_inserter(planes),
        [=](const std::pair<Tag, int>& plane) { return annotation->AcceptsPlane(plane.first); });
}

}
