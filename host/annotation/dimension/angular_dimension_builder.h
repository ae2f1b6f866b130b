#pragma once

#include "host/annotation/dimension/dimension_builder.h"

namespace Quor::Annot {

// Angles between lines, or between vectors that begin at points. Vectors are numbered 1 and 2, references 0 and 1.
class BaseAngularDimensionBuilder : public DimensionGlueBuilder {
    OM_CLASS(BaseAngularDimensionBuilder, DimensionGlueBuilder)
public:
    enum SelectionMode { objects = 0, vectorsAndObjects = 1 };
    enum ReferenceType { wholeObject = 0, pointOnGeometry = 1, pointOnDimension = 9 };

    VALUE(int, MeasurementType);
    VALUE(int, SpecifyVectors);  // A SelectionMode
    VALUE(bool, MajorAngle);     // Follows the class of the preview
    VALUE(Tag, FirstVector);     // Direction objects
    VALUE(Tag, SecondVector);

    BaseAngularDimensionBuilder();

    // Only a point on geometry needs a vector.
    ReferenceType GetReferenceType(int index) const;

    // From the minor angle to the major one, and back; converts the preview. The cursor doesn't take that back.
    void AlternateAngle();

    // The dimension has been converted, and the builder hasn't followed yet.
    bool GetSettingsChanged() const override;

    void SetVectorFlipped(int vector, bool isFlipped);

    // The vector is seen in the view of its reference again.
    void ResetVectorView(int vector);

    // After a change of plane: drops a vector that has no length in the new one.
    void UpdateVectorFromPlane(int index, bool update);

    // A new vector points the way it was given.
    static void ProcessVectorChanged(BaseAngularDimensionBuilder* builder, int index);

    // The objects, and the faces that meet in those that are edges.
    static std::vector<Tag> GetReferenceObjects(Tag object1, Tag object2);

protected:
    void AddParts() override;
    std::vector<ClassType> AskClassTypes() const override { return { minorAngleClass }; }
    ClassType ChooseVariant(ClassType classType) const override;
    void CompleteMeasurand(Measurand& measurand) const override;
    void CompleteDefinition(DimensionDefinition& definition) const override;
    void ReadDefinition(const DimensionDefinition& definition) override;
    std::optional<bool> JudgeCandidate(const DimensionGlueBuilderData& data, int index) const override;
    bool IsComplete() const override;

private:
    Tag GetVector(int index) const;

    OM::Field<std::array<bool, 2>> m_isFlipped { this };
    OM::Field<bool> m_isAlternate { this };
};

}
