#pragma once

#include <utility>
#include <vector>

#include "host/automation/builder_base.h"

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

    PlaneBuilder() { DeclareProperty<&PlaneBuilder::GetMethodType, &PlaneBuilder::SetMethodType>("MethodType"); }

    int GetMethodType() const { return m_methodType; }
    void SetMethodType(int methodType);

    VALUE(Tag, UserDefinedPlane);

    // Starts with the plane of an existing annotation, for which neither the part's default nor its lock counts.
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

private:
    OM::Field<int> m_methodType { this };
    OM::TagField m_plane { this };
};

// Plane types 1 XC-YC, 2 model view, 3 XC-ZC, 4 YC-ZC, 1000 user defined.
class PlanePreviewUtils {
public:
    // Every plane the annotation accepts; its own one stands for a user-defined plane.
    static void GetPossiblePlanes(
        ANNOT_annotation* annotation, std::vector<std::pair<Tag, int>>& planes, int currentPlaneType);
};

}
