#pragma once

#include "host/annotation/core/associativity_record.h"

// What dimension dialogs ask about the objects that dimensions are attached to.

namespace Quor::Annot {

class AssociativityBuilder {
public:
    // Counts from 1.
    static bool IsNthAssocACylindricalFace(Tag dimension, int n);
};

class PointUtils {
public:
    // The one nearest to the picks, where the view of the first shows the curves cross.
    static bool FindIntersectionOfTwoCurves(
        const Tag curves[2], const Tag views[2], const Math::Point3 points[2], Tag& view, Math::Point3& point);
};

// Bodies of facets, which give only what they show of themselves.
class PSMUtility {
public:
    static bool IsObjectAssociatedToPSMBody(Tag object);
    static bool IsDimensionAssociatedToPSMBody(Tag dimension);
};

// Dimensions on facets, whose values are not exact.
class ApproximateDimension {
public:
    static bool IsApproximate(Tag dimension) { return PSMUtility::IsDimensionAssociatedToPSMBody(dimension); }
    static const char* GetAlertMessages();
};

class DimensionService {
public:
    // Whether the terminator of a dimension that is nearest to the point lies on a spline or an ellipse.
    static bool IsObjectAnAnnotationAssociatedToSplarc(Tag annotation, const Math::Point3& point);
};

// One for the process: where axes meet the plane of the dimension whose dialog is open.
class AssociativityIntersectionHelper {
public:
    static AssociativityIntersectionHelper* GetIntersectionHelper();
    static void ClearHelper();

    // None on a drawing.
    void InitializeHelper(Tag plane) { m_plane = plane; }
    void SetAnnotation(Tag annotation) { m_annotation = annotation; }

    // Of a cylinder or a circle, in the plane or else that of the annotation; false without such a point.
    bool FindAxisPoint(Tag object, Math::Point3& point) const;

private:
    Tag m_plane = NULL_TAG, m_annotation = NULL_TAG;
};

}

namespace Quor::DraftingUI {

// Not of an inherited dimension, nor of one that a feature owns.
bool IsDimensionValidForEditAssociativity(Tag dimension);

}
