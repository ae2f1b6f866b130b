#pragma once

#include "host/annotation/core/style_builder.h"
#include "host/annotation/dimension/dimension_types.h"
#include "host/automation/builder_base.h"

namespace Quor::Annot {

// Text, tolerance, fit and placement of a dimension.
class DimensionStyleBuilder : public JAX_BASE_BUILDER, public IConvertedSettings {
    OM_CLASS(DimensionStyleBuilder, JAX_BASE_BUILDER)
public:
    enum Tolerance {
        noTolerance,
        plusMinus,
        bilateral,
        upperOnly,
        lowerOnly,
        upperLimitAbove,
        lowerLimitAbove,
        upperLimitFirst,
        lowerLimitFirst,
        limitsAndFits,
        basic,
        reference,
        diameterReference,
        notToScale,
        basicNotToScale,
    };
    enum Fit { holeAndShaft, holeOnly, shaftOnly };
    enum SymbolPlacement { symbolBefore, symbolAfter, noSymbol };
    enum ChamferTextForm { sizeAndAngle, symbolAndSize, sizeOnly };
    enum Alignment { middleAligned, topAligned, bottomAligned };
    enum Lines { oneLine, twoLines };
    enum Orientation { horizontalText, alignedText, perpendicularText };
    enum Side { inferredSide, leftSide, rightSide };
    enum NarrowLeaderForm { bentLeader, straightLeader };

    VALUE(int, NominalPrecision);  // Most decimals
    VALUE(int, TolerancePrecision);

    VALUE(int, ToleranceType);      // A Tolerance
    VALUE(UString, ToleranceText);  // The upper deviation, or that to both sides; a number is rounded
    VALUE(UString, LowerToleranceText);
    VALUE(int, ToleranceDisplay);    // The Lines of deviations
    VALUE(int, ToleranceAlignment);  // An Alignment to the value
    VALUE(double, ToleranceScale);   // Of its letters
    VALUE(UString, FitHoleLetter);
    VALUE(UString, FitHoleGrade);
    VALUE(UString, FitShaftLetter);
    VALUE(UString, FitShaftGrade);
    VALUE(int, FitDisplay);  // A Fit

    VALUE(int, DiameterPlacement);  // A SymbolPlacement
    VALUE(UString, DiameterSymbol);
    VALUE(int, RadiusPlacement);
    VALUE(UString, RadiusSymbol);

    VALUE(int, ChamferForm);  // A ChamferTextForm
    VALUE(double, ChamferSpacing);
    VALUE(UString, ChamferText);  // The symbol beside the size
    VALUE(int, ChamferPlacement);
    VALUE(bool, ChamferWithLeader);

    VALUE(int, TextPlacement);    // A JA_DIM_text_placement
    VALUE(int, TextOutside);      // 1 puts the arrows outside
    VALUE(int, TextOrientation);  // An Orientation
    VALUE(int, LeaderSide);       // A Side
    VALUE(int, CalloutSettings);  // Which settings the style block shows for a callout; 0 its rows of text

    // For a text without room between its lines; 0 shows it like any other.
    VALUE(int, NarrowDisplay);
    VALUE(double, NarrowOffset);  // From the dimension line to the text
    VALUE(double, NarrowAngle);   // Of the leader, degrees
    VALUE(int, NarrowLeader);     // A NarrowLeaderForm

    // From one member of a set to the next, away from the geometry.
    VALUE(double, ChainOffset);
    VALUE(double, BaselineOffset);

    // As the dimension was placed
    VALUE(double, Angle);  // Of a diameter's line, degrees
    VALUE(bool, AutomaticPlacement);

    DimensionStyleBuilder();

    void ProposeTolerance(double bothWays);

    void AfterConversion() override;

    // Which of the two texts a type of tolerance shows.
    static bool ShowsUpperText(int type) { return type >= plusMinus && type <= lowerLimitFirst && type != lowerOnly; }
    static bool ShowsLowerText(int type) { return type >= bilateral && type <= lowerLimitFirst && type != upperOnly; }

    // Whether a property holds one of these texts.
    static bool IsDeviation(std::string_view property) { return property.ends_with("ToleranceText"); }

    // False when the arrows are placed by hand: the text then is where the cursor last was.
    bool TracksCursor() const { return m_TextPlacement == TextPlacementAutomatic; }
};

class LineArrowStyleBuilder : public JAX_BASE_BUILDER {
    OM_CLASS(LineArrowStyleBuilder, JAX_BASE_BUILDER)
public:
    VALUE(int, Arrowhead);
    VALUE(bool, ArrowsOut);  // As the dimension was placed

    LineArrowStyleBuilder();
};

}
