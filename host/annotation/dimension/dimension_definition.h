#pragma once

#include <algorithm>
#include <array>

#include "host/annotation/core/annotation_data.h"
#include "host/annotation/core/associativity_record.h"
#include "host/annotation/dimension/dimension_types.h"
#include "host/annotation/text/text_with_symbols_builder.h"

namespace Quor::Annot {

// The texts around the value of a dimension, and the size of the user-defined symbols in them, 0 while unset.
struct AppendedText {
    enum Location { before, after, above, below };
    struct Text {
        TEXT_lines_s lines;
        std::vector<TextSymbol> symbols;
    };

    bool IsEmpty() const
    {
        return std::ranges::all_of(texts, [](const Text& text) { return TEXT_join_lines(text.lines).empty(); });
    }

    std::array<Text, 4> texts {};
    double symbolScale = 0, symbolAspectRatio = 0, symbolLength = 0, symbolHeight = 0;
};

// A hole's callout, and those that show its depths beside it.
enum class Callout { none, primary, holeDepth, threadDepth };

// What a dimension measures.
struct Measurand {
    static constexpr int mostReferences = 3;

    std::array<ANNOT_associativity_s, mostReferences> references {};

    // Direction objects: along which a parallel dimension measures, and of the legs of an angle that begin at a point.
    Tag direction = NULL_TAG;
    std::array<Tag, 2> vectors {};
    std::array<bool, 2> isVectorFlipped {};

    Tag ordinateOrigin = NULL_TAG;

    bool isFromBaseline = false;  // The first reference of a cylinder dimension is its axis
    Callout callout = Callout::none;
    ChamferOrientation chamferOrientation = alongReference;

    void VisitObjects(const std::function<void(Tag)>& visit) const;
};

// The value with which a dimension drives its sketch.
struct DrivingValue {
    enum Method { inferred = 0, driving = 1, reference = 2 };

    Tag sketch = NULL_TAG;
    bool drives = false;
    bool isConstant = false;  // A plain number, without name or expression
};

// What a builder gives a dimension besides place and style.
struct DimensionDefinition : AnnotationDetails {
    ClassType classType = inferredClass;
    std::vector<ClassType> candidates {};  // Among which the class was chosen
    Measurand measurand {};
    MeasurementType measurementType = generalMeasurement;
    bool isAlternateAngle = false;  // The angle on the other side than the cursor
    bool showsDepthsApart = false;  // A callout leaves its depths to secondary callouts
    bool followsReferences = true;  // With its associated objects: the user has picked none
    AppendedText appendedText {};
    DrivingValue driving {};
    DimensionSetMethod setMethod = noSet;
    Tag dimensionOrSet = NULL_TAG;
    Tag nextInSet = NULL_TAG;  // Before which it joins the set; none at the end

    void VisitObjects(const std::function<void(Tag)>& visit) const override { measurand.VisitObjects(visit); }
};

}
