#pragma once

#include <utility>
#include <vector>

#include "host/automation/builder_base.h"
#include "host/math/displacement.h"
#include "host/math/points_and_matrices.h"

namespace Quor {
class ANNOT_annotation;
}

namespace Quor::Annot {

// The plane in which an annotation lies, by method or defined by the user. Planes are xforms.
class PlaneBuilder : public JAX_BASE_BUILDER {
    OM_CLASS(PlaneBuilder, JAX_BASE_BUILDER)
public:
    enum Method {
        planeXY = 0,
        planeXZ = 1,
        planeYZ = 2,
        modelView = 3,
        userDefined = 4,
    };

    PlaneBuilder()
    {
        DeclareProperty<&PlaneBuilder::GetMethodType, &PlaneBuilder::SetMethodType>("MethodType");
        m_ProjectOntoPlane = true;
    }

    int GetMethodType() const { return m_methodType; }
    void SetMethodType(int methodType);

    VALUE(Tag, UserDefinedPlane);

    // The annotation lies in the plane, and not just parallel to it.
    VALUE(bool, ProjectOntoPlane);

    // It began with the plane of an existing annotation, for which neither the part's default nor its lock counts.
    bool IsEditing() const { return AskObject(); }

    // The origin block shows its orientation group only then.
    VALUE(bool, OffersOrientation);

    // Plane of the present method, 0 none.
    Tag GetCsysTag() const;

    // Without changing the builder.
    Tag GetCsysTagGivenMethod(int methodType) const;

    // Stays the plane of the present method, also when the work view changes; until another method is chosen.
    void SetCsysTag(Tag plane) { m_plane = plane; }

    void SetPlaneTagAndMethodFromAnnotation(const ANNOT_annotation* annotation);

    // From then on the method of the annotation stands for the plane that it has, from wherever the user sees it. Who
    // has left that plane is offered the one that faces him by the same method, and its own again the next time.
    void StartEdit(ANNOT_annotation& annotation);

private:
    OM::Field<int> m_methodType { this };
    OM::TagField m_plane { this };
    OM::Field<int> m_methodOfAnnotation { this };
    OM::TagField m_planeOfAnnotation { this };
    OM::Field<bool> m_offersPlaneOfAnnotation { this };
};

// How a part names its default plane, and the list of possible planes each of them.
enum PlaneType {
    planeTypeXY = 1,
    planeTypeModelView = 2,
    planeTypeXZ = 3,
    planeTypeYZ = 4,
    planeTypeUserDefined = 1000,
};

// XC-YC for an unknown type.
PlaneBuilder::Method MethodOfPlaneType(int planeType);

// From the work part to the assembly in which the user sees it, with its views and sections, and back.
Math::Displacement ToAssembly();
Math::Displacement ToWorkPart();

// The plane of a part that faces the user in a view, also when an assembly shows the part turned. None without either.
Tag GetViewPlane(Tag part, Tag view);

// One of this normal in which the user can read a text.
Tag GetPlaneAcross(Tag part, const Math::Vector3& normal);

// Whether a direction is that of an axis.
bool IsAxis(const Math::Vector3& direction);

// How squarely the user sees a plane of the work part: 1 straight from above, 0 edge-on.
double AskFacing(const Math::Matrix3& axes);

// Who looks along an axis of the part sees its principal planes as the views of a drawing.
bool IsReadAsDrawing(const Math::Matrix3& axes);

class PlanePreviewUtils {
public:
    // The planes of the plane list with their types, all but one that the user has defined: as a builder offers them,
    // or the one that edits the annotation. The method that has given an annotation its plane stands for that plane.
    static std::vector<std::pair<Tag, int>> ListPlanes(const PlaneBuilder& builder);
    static std::vector<std::pair<Tag, int>> ListPlanes(const ANNOT_annotation& annotation);

    // Of those of the work part.
    static std::vector<Math::Matrix3> GetAxesOfPlaneList();

    // Every plane the annotation accepts; its own one stands for a user-defined plane.
    static void GetPossiblePlanes(
        ANNOT_annotation* annotation, std::vector<std::pair<Tag, int>>& planes, int currentPlaneType);
};

}
