#pragma once

#include <initializer_list>

#include "host/annotation/core/associated_objects_builder.h"
#include "host/annotation/core/glue_builder.h"
#include "host/annotation/dimension/appended_text_builder.h"
#include "host/annotation/dimension/dimension_measurement_builder.h"
#include "host/annotation/dimension/dimension_sets.h"
#include "host/annotation/dimension/driving_value_builder.h"
#include "host/annotation/dimension/plane_readings.h"
#include "host/interfaces/builder_collections.h"

namespace Quor::Annot {

class DimensionStyleBuilder;

// What a dimension builder measures and where, at one moment. Cheap enough for every move of the cursor.
struct DimensionGlueBuilderData {
    // Counts from 0; an empty record beyond the end.
    ANNOT_associativity_s GetNthAssociativity(int n) const;
    std::vector<ANNOT_associativity_s> GetAssociativities() const;

    DimensionKind GetContext() const { return context; }

    // The class that the builder's kind or method prescribes; inferredClass when it leaves the choice.
    ClassType GetCreationClassType() const { return creationClassType; }

    // The plane (xform) of a PMI dimension, none on a drawing; and the axes of the dimension in either case.
    Tag GetAnnotationPlane() const { return plane; }
    const Math::Matrix3& GetAnnotationPlaneMatrix() const { return planeMatrix; }

    Measurand measurand {};
    int numAssociativities = 0;
    DimensionKind context = draftingDimension;
    ClassType creationClassType = inferredClass;
    Tag view = NULL_TAG, plane = NULL_TAG;
    Math::Matrix3 planeMatrix {};
    Math::Point3 origin {};
};

// Base of the builder of every dimension. A kind names its references and the classes that it makes. While the choice
// among them is open, the preview keeps the class that the cursor gave it.
class DimensionGlueBuilder : public GlueBuilder {
    OM_CLASS(DimensionGlueBuilder, GlueBuilder)
public:
    PART(SELECT_OBJECT, FirstAssociativity);
    PART(AppendedTextBuilder, AppendedText);

    // None in the kinds that don't have them
    PART(SELECT_OBJECT, SecondAssociativity);
    PART(DimensionMeasurementBuilder, Measurement);
    PART(DrivingValueBuilder, Driving);  // Of drawings only
    PART(DimensionSetBuilder, DimensionSet);
    PART(AssociatedObjectsSetsBuilder, AssociatedObjectsSets);  // Of PMI only

    VALUE(bool, SuppressViewAlert);  // Keeps back the alert about an expanded view

    DimensionGlueBuilder();

    DimensionStyleBuilder* GetDimensionStyle() const;
    DimensionKind GetDimensionKind() const;
    DimensionGlueBuilderData GetGlueBuilderDataNoStyle() const;

    // The class that it would make; the creation class while the references give none.
    ClassType GetClassType(const DimensionGlueBuilderData& data) const;

    // Among which it chooses, for its kind, method and set.
    std::vector<ClassType> GetClassTypeCandidates() const;

    // The preview or the edited dimension.
    MeasurementDimension* GetDimension() const;

    // References, counted from 0

    int GetNumAssociativities() const;
    virtual SELECT_OBJECT* GetNthAssociativityObject(int n) const;

    // With its point where the object has it now.
    ANNOT_associativity_s GetAssociativity(int n) const;
    static void InitAssociativityFromBuilder(const SELECT_OBJECT* pick, ANNOT_associativity_s& associativity);

    // The pick that gives this record again.
    static SELECT_OBJECT_pick_s MapAssociativityToPick(const ANNOT_associativity_s& associativity);
    static ANNOT_associativity_s MapPickToAssociativity(const SELECT_OBJECT_pick_s& picked);

    static ANNOT_assoc_point_type_e MapSnapTypeToAnnotation(int snapType, Tag object);
    static int MapSnapTypeToJA(Tag object, const Math::Point3& point, ANNOT_assoc_point_type_e pointType);

    // Brings what depends on the references up to date, after a change of one.
    void Reevaluate();

    // A reference is another one than at the start or the last reset.
    bool IsAnyAssociativityEdited() const;
    void ResetEditedAssociativities();

    // While editing: whether reference n, from 1, still is the dimension's own.
    bool UsesAnnotationAssociativity(int n) const;

    // Whether a candidate for a reference begins a dimension or, with the other reference, gives one. Without the
    // matrix, any plane of the plane list will do.

    bool IsCandidateValid(int index, const ANNOT_associativity_s& candidate, bool withoutMatrix) const;
    bool IsCandidateValidAfterFirst(int index, const ANNOT_associativity_s& first,
        const ANNOT_associativity_s& candidate, bool withoutMatrix) const;

    // The same for one class: reference 0 by itself, the others with it.
    bool IsAssociativityValidForType(const DimensionGlueBuilderData& data, int index,
        const ANNOT_associativity_s& associativity, ClassType classType, bool withoutMatrix) const;

    // The plane types, with their planes, in which a new dimension of the references lies by itself; and the user's
    // own.
    std::vector<std::pair<Tag, int>> GetPossiblePlanesGivenGlueData(
        DimensionGlueBuilderData data, int currentPlaneType) const;

    // States

    bool HasAnnotationPlane() const { return GetDimensionKind() == pmiDimension; }
    bool CanChangeAnnotationView() const { return !HasAnnotationPlane() && GetDimensionKind() != sketchDimension; }

    // 0 when a commit would succeed, else its code.
    int AskCommitStatus() const;

    int Commit() override;

    // Something has changed that what it makes beside the dimension doesn't show yet.
    virtual bool GetSettingsChanged() const { return false; }

protected:
    // All classes of its kind, without their variants; for a kind with methods, the available ones decide instead.
    virtual std::vector<ClassType> AskClassTypes() const;

    // Which of a class and its variants the builder's values ask for.
    virtual ClassType ChooseVariant(ClassType classType) const;

    // What a dimension of a hole shows.
    virtual Callout AskCallout() const { return Callout::primary; }

    // The values of the kind, to the dimension and back.
    virtual void CompleteMeasurand(Measurand&) const {}
    virtual void CompleteDefinition(DimensionDefinition&) const {}
    virtual void ReadDefinition(const DimensionDefinition&) {}

    // Whether a reference of the record may be picked, for kinds in which the rules alone don't say it.
    virtual std::optional<bool> JudgeCandidate(const DimensionGlueBuilderData&, int) const { return std::nullopt; }

    virtual ClassType AskCreationClassType() const;

    // False for an edit, also once others have deleted the dimension.
    bool MakesNew() const { return m_editedClass == inferredClass; }

    // What it would read in the plane of the data.
    virtual Reading ReadIn(const DimensionGlueBuilderData& data) const;

    // For the kinds that have them
    void AddMeasurement(std::initializer_list<JA_DIMENSION_MEASUREMENT_BUILDER_MeasurementMethod> methods);
    void AddDrivingValue();
    void AddAssociatedObjectsSets();

    void AddParts() override;
    bool CanTakeOver(const ANNOT_annotation& annotation) const override;
    void StartEdit() override;
    void LeaveSource() override;
    void CompleteData(GlueBuilderData& data) const override;
    AnnotationKind AskKind(const GlueBuilderData& data) const override;
    void AfterWrite(ANNOT_annotation& annotation) override;
    Math::Point2 AskSize() const override { return {}; }  // The dimension sizes its text itself
    bool IsComplete() const override;
    void Check(bool isNew) const override;

private:
    // In the space of what it measures. For a dimension that was linked from another part, that is the other part's.
    Math::Matrix3 AskAxesForReferences(Tag plane) const;

    // That of the edited dimension when the edit began, with a 0 in place of the dimension itself.
    struct FormerSet {
        DimensionSetMethod method = noSet;
        std::vector<Tag> members {};
    };

    void AdaptCallout(Measurand& measurand) const;
    ClassType FindClassType(const DimensionGlueBuilderData& data) const;
    int FindFault(bool isNew) const;
    bool IsAssociativityEdited(int index) const;
    void AnchorPicks() const;
    void TakeOffsetOfSet();
    void CompleteSet(DimensionDefinition& definition) const;
    bool SuitsMethod(const ANNOT_associativity_s& first) const;
    bool DependsOnDimension(const ANNOT_associativity_s& reference) const;
    bool Suits(
        DimensionGlueBuilderData data, int index, const std::vector<ClassType>& classTypes, bool withoutMatrix) const;

    OM::Field<std::array<SELECT_OBJECT_pick_s, Measurand::mostReferences>> m_uneditedPicks { this };
    mutable std::array<FollowedPick, Measurand::mostReferences> m_followedPicks;
    OM::Field<Tag> m_setOfOffset { this };
    OM::Field<FormerSet> m_formerSet { this };
    OM::Field<ClassType> m_editedClass { this };  // As the edit has left it so far
    int m_methodsOfKind = 0;
};

// Static in the file of a kind: the creators "Create<name>" and "CreatePmi<name>" of the dimension collection.
template <class Builder, class PmiBuilder = Builder> class DimensionCreators {
public:
    explicit DimensionCreators(const std::string& name)
        : m_drafting(
            JA::DimensionCollection::interfaceName, ("Create" + name).c_str(), &CreateBuilderOfDialog<Builder, false>),
          m_pmi(JA::DimensionCollection::interfaceName, ("CreatePmi" + name).c_str(),
              &CreateBuilderOfDialog<PmiBuilder, true>)
    {}

private:
    JAM::CreatorRegistrant m_drafting, m_pmi;
};

}
