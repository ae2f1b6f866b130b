#pragma once

#include "host/annotation/core/annotation_object.h"
#include "host/annotation/core/glue_builder.h"

namespace Quor::Annot {

constexpr int illegalTargetLabel = Error::Code<1175236, "The datum target label is invalid.">;
constexpr int illegalTargetIndex = Error::Code<1175237, "The datum target index is invalid.">;
constexpr int sizeIsNotPositive = Error::Code<3655077, "The sizes of a datum target must be greater than zero.">;
constexpr int diametersOutOfOrder = Error::Code<3655076, "The inner diameter must be smaller than the outer diameter.">;

enum DatumTargetType : int {
    targetPoint,
    targetLine,
    targetRectangular,
    targetCircular,
    targetAnnular,
    targetSpherical,
    targetCylindrical,
    targetArbitrary,
    targetWithoutShape,  // Has only a text for the size of its area; no new target is of this type
};

// A type uses only some of them.
struct TargetSizes {
    double width = 10, height = 10, outerDiameter = 10, innerDiameter = 1;

    // Of a new target in the work part.
    static TargetSizes Usual();

    // Of those that the type uses: 0, sizeIsNotPositive or diametersOutOfOrder.
    int Check(int type) const;
};

// All that a datum target says.
struct DatumTargetValues : AnnotationDetails {
    UString label;
    int index = 1;
    DatumTargetType type = targetPoint;
    TargetSizes sizes;
    UString areaSize;
    int terminatorType = 0;
    bool isMovable = false;
    double movableModifierAngle = 0;
    Tag region = NULL_TAG;  // That gives the sizes, of PMI only

    // The size of the area, if it has one, above label and index.
    TEXT_lines_s AskLines() const;

    void VisitObjects(const std::function<void(Tag)>& visit) const override;
};

// A datum target, on a drawing or as PMI.
class DraftDatumTarget : public ANNOT_annotation {
    OM_CLASS(DraftDatumTarget, ANNOT_annotation)
public:
    // They are legal ones.
    const DatumTargetValues& GetValues() const { return static_cast<const DatumTargetValues&>(*GetDetails()); }
    const UString& GetDatumLabel() const { return GetValues().label; }

    PMI_type_t GetPmiType() const override { return PMI_TYPE_datum_target; }
};

class DatumTargetBuilder : public GlueBuilder {
    OM_CLASS(DatumTargetBuilder, GlueBuilder)
public:
    VALUE(UString, Label);  // Doesn't begin with a digit
    VALUE(int, Index);      // From 1
    VALUE(int, Type);       // A DatumTargetType
    VALUE(UString, AreaSize);
    VALUE(int, TerminatorType);  // 0 arrow only, 1 X, 2 plus
    VALUE(bool, Movable);
    VALUE(double, MovableModifierAngle);  // Degrees
    VALUE(int, Standard);

    DatumTargetBuilder();

    // They are the properties "Width", "Height", "OuterDiameter" and "InnerDiameter".
    virtual TargetSizes GetSizes() const { return m_sizes; }

    // Raises the code of an illegal label, index, size or text.
    void validate() override;

    // Turns it by half a turn.
    void ReverseMovableModifier();

    // Takes over the values and settings of a datum target, but neither its region nor its number.
    void Inherit(Tag target);

    // This number, or the next one that no other target has whose label is the builder's; PMI count by themselves.
    int FindFreeIndex(int index) const;

protected:
    virtual DatumTargetValues AskValues() const;

    void CompleteData(GlueBuilderData& data) const override;
    AnnotationKind AskKind(const GlueBuilderData& data) const override;
    std::vector<TEXT_lines_s> AskTexts() const override { return { AskValues().AskLines() }; }
    Math::Point2 AskSize() const override;
    void StartEdit() override;

private:
    template <double TargetSizes::*size> double GetSize() const { return GetSizes().*size; }
    template <double TargetSizes::*size> void SetSize(double value) { m_sizes.Edit().*size = value; }
    template <double TargetSizes::*size> void DeclareSize(const char* name)
    {
        DeclareProperty<&DatumTargetBuilder::GetSize<size>, &DatumTargetBuilder::SetSize<size>>(name);
    }

    OM::Field<TargetSizes> m_sizes { this };
};

// Width and height of the circle around the lines of a target.
Math::Point2 AskTargetCircle(const Math::Point2& text);

}

namespace Quor {

// Preferences of these names.
int PMI_ask_standard();
UString ANN_GBL_ask_pmi_datum_label_default();

}
