#pragma once

#include "host/object_model/objects.h"
#include "host/system/errors.h"

namespace Quor {
enum ANN_IDSYM_type_t : int;
class UString;
}

namespace Quor {

// Method n is bit n of a mask of methods.
enum JA_DIMENSION_MEASUREMENT_BUILDER_MeasurementMethod : int {
    MethodInferred = 0,
    MethodHorizontal = 1,
    MethodVertical = 2,
    MethodParallel = 3,
    MethodPerpendicular = 4,
    MethodCylinder = 5,
    MethodAngular = 6,
    MethodRadius = 7,
    MethodDiameter = 8,
    MethodCallout = 9,
};

enum JA_DIM_text_placement : int { TextPlacementAutomatic = 0, TextPlacementArrowsIn = 1, TextPlacementArrowsOut = 2 };

// Snap types of a pick that only dimensions write; the others are those of the cursor.
enum JA_snap_type : int {
    JA_snap_object = 0,
    JA_snap_centre = 5,
    JA_snap_tangent = 13,
    JA_snap_end_of_picked_line = 20
};

constexpr int RM_dimension_set = 148;

}

namespace Quor::Annot {

// The class of a dimension.
enum ClassType : int {
    inferredClass = 0,
    horizontalClass = 1,
    verticalClass = 2,
    parallelClass = 3,
    perpendicularClass = 4,
    cylinderClass = 5,
    minorAngleClass = 6,
    majorAngleClass = 7,
    radiusClass = 8,
    radiusToCenterClass = 9,
    foldedRadiusClass = 10,
    diameterClass = 11,  // A line through the centre with two arrows
    holeClass = 12,      // A diameter with one arrow
    chamferClass = 13,
    arcLengthClass = 14,
    thicknessClass = 15,
    ordinateOriginClass = 16,
    horizontalOrdinateClass = 17,
    verticalOrdinateClass = 18,
    baselineSetClass = 19,
    chainSetClass = 20,
};

// Radii and diameters.
constexpr bool IsOfCircle(ClassType classType) { return radiusClass <= classType && classType <= holeClass; }

// Entity subtypes of dimensions, and of their sets.
enum DimensionSubtype : int {
    horizontalSubtype = 1,
    verticalSubtype = 2,
    parallelSubtype = 3,
    cylinderSubtype = 4,
    perpendicularSubtype = 5,
    minorAngleSubtype = 6,
    majorAngleSubtype = 7,
    radiusSubtype = 8,
    radiusToCenterSubtype = 9,
    diameterSubtype = 10,
    holeSubtype = 11,
    foldedRadiusSubtype = 12,
    horizontalOrdinateSubtype = 13,
    verticalOrdinateSubtype = 14,
    arcLengthSubtype = 15,
    chamferSubtype = 16,
    thicknessSubtype = 17,
    ordinateOriginSubtype = 18,

    chainSetSubtype = 0,
    baselineSetSubtype = 1,
};

// Where a builder's dimension lives; also the "context" of its data.
enum DimensionKind : int { draftingDimension = 1, sketchDimension = 2, pmiDimension = 7 };

enum DimensionSetMethod : int { noSet = 0, chainSet = 1, baselineSet = 2 };
enum MeasurementType : int { generalMeasurement = 0, directedMeasurement = 1, featureOfSize = 2 };

// Where ordinates count as positive, seen along the baseline.
enum OrdinateDirection : int { allPositive = 0, upperRight, upperLeft, lowerRight, lowerLeft };

// The dimension line of a linear chamfer dimension.
enum ChamferOrientation : int { alongReference = 0, acrossReference = 1, acrossChamfer = 2 };

// Why references give no dimension.
enum DimensionError : int {
    firstErrorOfGeometry = 734000,  // Those of the geometry library, which it hands through
    lastErrorOfGeometry = 734999,
    firstReferenceIsInvalid = Error::Code<1175011, "The first reference is not valid for the dimension.">,
    secondReferenceIsInvalid = Error::Code<1175012, "The second reference is not valid for the dimension.">,
    thirdReferenceIsInvalid = Error::Code<1175013, "The third reference is not valid for the dimension.">,
    referencesCoincide = Error::Code<1175183, "The references coincide.">,
    noThickness = Error::Code<1175220, "The selected objects do not give a thickness dimension.">,
    curvesDoNotMeet = Error::Code<1175221, "The curves do not meet.">,
    dimensionNotMade = Error::Code<1720119, "The dimension cannot be created.">,
    drivingValueIsIllegal = Error::Code<1720137, "The dimension cannot be placed with this driving value.">,
    radialNotUpdated = Error::Code<1820022, "The radial dimension could not be updated.">,
    directionAlongView = Error::Code<1820037, "The direction is not valid for the dimension in its view.">,
    directionParallelToReference = Error::Code<1820038, "The direction is not valid for the dimension in its view.">,
    directionPerpendicularToReference =
        Error::Code<1820039, "The direction is not valid for the dimension in its view.">,
    directionIsUnusable = Error::Code<1820040, "The direction is not valid for the dimension.">,
    planeDoesNotFit = Error::Code<1820046, "The dimension cannot be measured in this plane.">,
    referencesAreNotInPlane = Error::Code<1820048, "The references do not lie in one plane.">,
    editGivesNoDimension = Error::Code<1820051, "The dimension cannot be changed in this way.">,
    depthIsNotInPlane = Error::Code<1820052, "A depth can be dimensioned only where the hole is seen from the side.">,
    referencesGiveNoDimension = Error::Code<1820057, "The references do not give a dimension.">,
    objectIsNotMeasurable = Error::Code<3581012, "The object cannot be measured.">,
};

class ClassTypeUtils {
public:
    // Of a dimension or a set; inferredClass for anything else.
    static ClassType GetClassType(Tag annotation);

    static const char* GetClassTypeName(ClassType classType);
    static void GetRMTypeSubType(ClassType classType, int& type, int& subtype);
};

// Turns a dimension or set into one of another class. It keeps its tag; pointers to it may become invalid.
class ClassTypeConversion {
public:
    // Whether its references are valid for the class. Callouts stay what they are, and members of a set linear.
    static bool CanConvertDimensionType(Tag dimension, ClassType classType);

    static bool ConvertDimensionType(Tag dimension, ClassType classType);

    // Gives a balloon another shape under the same tag; false when it can't be processed.
    static bool EditBalloonType(Tag balloon, ANN_IDSYM_type_t type, const UString& upper, const UString& lower);
};

}
