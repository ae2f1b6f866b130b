#pragma once

#include <utility>
#include <vector>

#include "host/automation/builder_base.h"

namespace Quor {
class ANNOT_annotation;
}

namespace Quor::Annot {

// The plane in which an annotation lies, by method or defined by the user.
class PlaneBuilder : public JAX_BASE_BUILDER {
    OM_CLASS(PlaneBuilder, JAX_BASE_BUILDER)
public:
    VALUE(int, MethodType);        // 0 XC-YC, 1 XC-ZC, 2 YC-ZC, 3 model view, 4 user defined
    VALUE(Tag, UserDefinedPlane);  // An xform
    VALUE(bool, FixedPlane);       // With FixedPlaneCode: the method cannot change
    VALUE(int, FixedPlaneCode);
    VALUE(bool, OffersOrientation);  // The origin block shows its orientation group only then

    // Plane of the present method, 0 none.
    Tag GetCsysTag() const;

    // Without changing the builder.
    Tag GetCsysTagGivenMethod(int methodType) const;

    void SetCsysTag(Tag csys);
    void SetPlaneTagAndMethodFromAnnotation(ANNOT_annotation* annotation);
};

class Plane {
public:
    static void SetAnnotationPlaneOnObject(ANNOT_annotation* annotation, Tag csys);
};

// Plane types 1 XC-YC, 2 model view, 3 XC-ZC, 4 YC-ZC, 1000 user defined.
class PlanePreviewUtils {
public:
    // Every plane the annotation accepts.
    static void GetPossiblePlanes(
        ANNOT_annotation* annotation, std::vector<std::pair<Tag, int>>& planes, int currentPlaneType);
};

}
