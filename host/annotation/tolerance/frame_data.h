#pragma once

#include <array>
#include <map>
#include <vector>

#include "host/annotation/core/annotation_data.h"

// What a feature control frame shows, and its markup. All numbers are the positions in the dialog's choices.

namespace Quor::Annot {

// Those of the fifteen that have rules of their own.
enum FcfCharacteristic : int { straightness = 0, flatness = 1, profileOfALine = 4, profileOfASurface = 5 };
enum FcfFrameStyle : int { singleFrame, compositeFrame };
enum MaterialCondition : int { noMaterialCondition, leastMaterial, maximumMaterial, regardlessOfSize };
enum FcfAreaSymbol : int { rectangularArea, circularArea, sphericalArea, squareArea };
enum FcfIndicatorType : int { intersectionPlane, orientationPlane, collectionPlane, directionFeature };

// Whether a tolerance of the characteristic may apply per unit length, or per unit area.
bool IsPerLength(int characteristic);
bool IsPerArea(int characteristic);

// Reciprocity goes with the least and the maximum material condition only.
bool AllowsReciprocity(int materialCondition);

// In the order in which they follow the tolerance.
enum class FcfModifier {
    reciprocity,
    minimax,
    leastSquares,
    minCircumscribed,
    maxInscribed,
    freeState,
    tangentPlane,
    projected,
    circleU,
    uz,
    statistical,
    commonZone,
    derivedFeature,
    dynamicProfile,
    maximum,
};

struct FcfDatum {
    UString letter {};
    int materialCondition = noMaterialCondition;
    bool freeState = false, projected = false;
};

// One datum, or those of a compound.
struct FcfCompartment {
    std::vector<FcfDatum> datums {};
    UString extendedText {};
};

struct FcfIndicator {
    int type = intersectionPlane;
    int symbol = 0;  // Parallel, perpendicular, angular, including
    UString letter {};
    bool standsBefore = false;
};

struct FcfRow {
    int zoneShape = 0;  // None, diameter, spherical diameter, square
    UString tolerance {};
    int materialModifier = noMaterialCondition;
    int areaSymbol = rectangularArea;
    std::vector<UString> unitSizes {};            // None without a unit basis; a rectangle has two
    std::map<FcfModifier, UString> modifiers {};  // Those that are on, with the text that follows them
    std::array<FcfCompartment, 3> compartments {};
    std::vector<FcfIndicator> indicators {};
};

// Only what is drawn: one row of a single frame, no indicators of a composite one, no value of a hidden control.
struct FcfData : AnnotationDetails {
    int characteristic = straightness;
    int frameStyle = singleFrame;
    std::vector<FcfRow> rows;

    // The frame alone, on one line.
    TEXT_lines_s GetTextLines() const;

    // With its indicators.
    UString GetMarkup() const;

    // Whether each text of it is legal.
    bool HasLegalTexts() const;

    void VisitObjects(const std::function<void(Tag)>&) const override {}
};

// Whether the text may stand in a compartment: it is legal, and neither begins nor ends a frame.
bool IsLegalInFrame(const UString& text);

// Whether it would go on in another compartment.
bool OpensCompartment(const UString& text);

}
