#pragma once

#include <algorithm>
#include <array>

#include "host/annotation/core/annotation_object.h"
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

// Base of all dimensions.
class BaseDimension : public ANNOT_annotation {
    OM_CLASS(BaseDimension, ANNOT_annotation)
public:
    OM::Field<AppendedText> appendedText { this };

    // Not while it waits for a new object, and not on one that is inherited.
    bool CanChangeAppendedText() const { return !IsRetained() && !IsInheritedPMI(); }

    VALUE(int, OriginMode);  // Preference; 1: the cursor position becomes the origin
};

// Measures something; has extension and dimension lines.
class MeasurementDimension : public BaseDimension {
    OM_CLASS(MeasurementDimension, BaseDimension)
public:
    VALUE(bool, AutomaticPlacement);  // Set by automatic placement
};

class BaseParallelDimension : public MeasurementDimension {
    OM_CLASS(BaseParallelDimension, MeasurementDimension)
public:
    VALUE(Math::Vector3, Direction);  // Along which it measures; without one it takes the shortest way

    bool HasDirection() const { return Length(m_Direction) > 0; }
};

// Dimensions that follow each other in one line, or start at a common one.
class DimensionSet : public ANNOT_annotation {
    OM_CLASS(DimensionSet, ANNOT_annotation)
public:
    OM::ReferenceArrayField<BaseDimension> members { this };
};

}

namespace Quor {

// The set decides where such a dimension stands.
bool DIM_SET_is_member_of_chain_or_baseline(Tag dimension);

}
