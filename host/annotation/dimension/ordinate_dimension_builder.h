#pragma once

#include "host/annotation/dimension/dimension_builder.h"
#include "host/annotation/dimension/ordinate_margins.h"
#include "host/automation/picks.h"

namespace Quor::Annot {

// The settings that only ordinate dimensions have.
class OrdinateStyleBuilder : public JAX_BASE_BUILDER {
    OM_CLASS(OrdinateStyleBuilder, JAX_BASE_BUILDER)
public:
    enum TextOrientation { horizontalText, alignedText };
    enum TextSide { inferredSide, readFromLeft, readFromRight };

    VALUE(int, PositiveDirection);  // An OrdinateDirection
    VALUE(int, OriginSymbol);       // An Annot::OriginSymbol
    VALUE(int, DoglegCreation);     // An Annot::DoglegCreation
    VALUE(double, DoglegAngle);     // Degrees
    VALUE(double, DoglegOffset);
    VALUE(int, ArrowDisplay);
    VALUE(bool, ClipDimensionLine);
    VALUE(int, OrdinateTextOrientation);
    VALUE(int, OrdinateTextSide);

    // With which margins were last added
    VALUE(double, MarginSpacing);
    VALUE(int, MarginCount);

    OrdinateStyleBuilder();
};

// The pick of an existing origin, or of the place for a new one.
class OrdinateOriginBuilder : public SELECT_OBJECT {
    OM_CLASS(OrdinateOriginBuilder, SELECT_OBJECT)
public:
    // The one that was made with this builder; 0 forgets it.
    Tag GetNewOrdinateOriginDimension() const { return m_newOrigin; }
    void SetNewOrdinateOriginDimension(Tag origin) { m_newOrigin = origin; }
    bool IsNewOrdinateOriginCreated() const { return m_newOrigin != NULL_TAG; }

    // The caller updates the model.
    static void EditSymbol(Tag origin, int symbol);
    static void EditPositiveDirection(Tag origin, int direction);  // All that measure from it count alike
    static void EditStyle(Tag origin, const GlueBuilderData& data);

    // Its dimensions go with it.
    static void ApplyAnnotationPlaneToOrdinateOrigin(Tag origin, Tag plane, int planeMethod);

private:
    OM::TagField m_newOrigin { this };
};

// The origin in use, and the directions in which dimensions are made from it.
class OrdinateBaselineBuilder : public JAX_BASE_BUILDER {
    OM_CLASS(OrdinateBaselineBuilder, JAX_BASE_BUILDER)
public:
    VALUE(Tag, Direction);
    VALUE(bool, ActivateBaseline);       // Vertical dimensions
    VALUE(bool, ActivatePerpendicular);  // Horizontal ones
    VALUE(bool, ReverseBaseline);
    VALUE(bool, ReversePerpendicular);

    OrdinateOriginDimension* GetOriginInUse() const { return OM::TagToTypedPointer<OrdinateOriginDimension>(m_origin); }
    void SetOriginInUse(Tag origin) { m_origin = origin; }

    bool IsActive(bool horizontal) const { return horizontal ? m_ActivatePerpendicular : m_ActivateBaseline; }

    // Gives the origin in use the direction, and updates the model.
    void ApplyDirection();

private:
    OM::TagField m_origin { this };
};

// Makes one dimension in each active direction: for one point, with a preview, or for many at once. Of a pair of
// previews the horizontal one is the preview object, the vertical one the secondary dimension.
class BaseOrdinateDimensionBuilder : public DimensionGlueBuilder {
    OM_CLASS(BaseOrdinateDimensionBuilder, DimensionGlueBuilder)
public:
    enum DimensionType { singleDimension = 0, multipleDimensions = 1 };

    VALUE(int, Type);
    PART(OrdinateOriginBuilder, OrdinateOrigin);
    PART(OrdinateBaselineBuilder, Baseline);
    PART(SELECT_OBJECT, SecondAssociativities);     // The one point
    PART(SELECT_OBJECT_LIST, AutoAssociativities);  // The many
    VALUE(bool, AllowDuplicates);
    VALUE(bool, RespositionExisting);

    BaseOrdinateDimensionBuilder();

    OrdinateStyleBuilder* GetOrdinateStyle() const;
    SELECT_OBJECT* GetNthAssociativityObject(int n) const override;

    // The picks of the other type go.
    void ReconfigureManagedAssociativitiesFromType();

    // Whether a dimension or a margin can be attached there, and whether an origin can. On a drawing, no distance leads
    // from one member view into another.
    bool IsMeasurementValid(const ANNOT_associativity_s& associativity) const;
    bool IsPlaceForOrigin(const ANNOT_associativity_s& associativity) const;

    // Puts the new origin, or that of the edited dimension, where the origin builder's pick is; makes one without. A
    // dimension that has lost its origin joins one that sits there.
    void PlaceOrigin();

    // On which new dimensions stand; none gives each an inferred one.
    Tag GetActiveMargin(bool horizontal) const { return horizontal ? m_activeHorizontal : m_activeVertical; }
    void SetActiveHorizontalMargin(Tag margin) { m_activeHorizontal = margin; }
    void SetActiveVerticalMargin(Tag margin) { m_activeVertical = margin; }

    // Moves the inferred margin of its dimension of that direction through a place.
    void SetInferredMarginLocation(bool horizontal, const Math::Point3& place);

    Tag GetSecondaryDimension() const { return m_secondary; }
    void SetSecondaryDimension(Tag dimension) { m_secondary = dimension; }

    // Of the previews, or the edited dimension; none without one of that direction.
    Tag GetDimensionOfDirection(bool horizontal) const;

    // Those of the commit before, in the same command.
    Tag GetLastDimension(bool horizontal) const { return horizontal ? m_lastHorizontal : m_lastVertical; }
    void SetLastHorizontalDimension(Tag dimension) { m_lastHorizontal = dimension; }
    void SetLastVerticalDimension(Tag dimension) { m_lastVertical = dimension; }

    const std::vector<Tag>& GetCreatedDimensions() const { return m_created; }

    // Shared with the margin dialog while that is open.
    const std::vector<Tag>& GetMarginsToRedefine() const { return m_marginsToRedefine; }
    void SetMarginsToRedefine(const std::vector<Tag>& margins) { m_marginsToRedefine = margins; }
    const std::vector<Tag>& GetRedefinedMargins() const { return m_redefinedMargins; }
    void SetRedefinedMargins(const std::vector<Tag>& margins) { m_redefinedMargins = margins; }

    int Commit() override;

protected:
    std::vector<ClassType> AskClassTypes() const override { return { horizontalOrdinateClass }; }
    ClassType ChooseVariant(ClassType) const override;
    void CompleteMeasurand(Measurand& measurand) const override;
    void ReadDefinition(const DimensionDefinition& definition) override;
    std::optional<bool> JudgeCandidate(const DimensionGlueBuilderData& data, int index) const override;
    Reading ReadIn(const DimensionGlueBuilderData& data) const override;
    void CompleteData(GlueBuilderData& data) const override;
    bool IsComplete() const override { return m_Baseline->GetOriginInUse() && Base::IsComplete(); }
    void AfterWrite(ANNOT_annotation& annotation) override;

private:
    class MakingOf;

    OrdinateOriginDimension* CreateOrigin();
    OrdinateOriginDimension* FindOriginAt(const ANNOT_associativity_s& reference) const;
    void WriteSecondary();
    int CommitOne();
    int CommitMany();
    void SettleJogs(const std::vector<Tag>& dimensions) const;
    void CreateMany(bool horizontal, const std::vector<SELECT_OBJECT_pick_s>& picks);
    bool CanAttach(const ANNOT_associativity_s& candidate, const ANNOT_associativity_s& other) const;
    Frame AskFrame() const;

    OM::TagField m_ownOrigin { this };  // That of the edited dimension when its edit began
    OM::TagField m_activeHorizontal { this }, m_activeVertical { this };
    OM::TagField m_lastHorizontal { this }, m_lastVertical { this };
    OM::TagField m_secondary { this };
    OM::Field<std::vector<Tag>> m_created { this };
    OM::Field<std::vector<Tag>> m_marginsToRedefine { this }, m_redefinedMargins { this };

    // Of what is edited, and of another dimension than the preview while the builder writes that.
    ClassType m_making = inferredClass;
};

// On drawings.
class OrdinateDimensionBuilder : public BaseOrdinateDimensionBuilder {
    OM_CLASS(OrdinateDimensionBuilder, BaseOrdinateDimensionBuilder)
};

}

namespace Quor {

// The flip is 1 for a reversed baseline, plus 2 for a reversed perpendicular.
int JAX_DIMENSION_map_to_JA_ordinate_positive_direction(int direction, int axisFlip);

}
