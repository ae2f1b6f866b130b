#pragma once

#include <map>

#include "host/annotation/dimension/dimension_figures.h"
#include "host/annotation/dimension/dimension_object.h"

// Ordinate dimensions, the origin from which they measure and the margins on which they stand. A horizontal dimension
// measures along the baseline and stands on a horizontal margin, which runs along the baseline too; a vertical one
// measures across it.

namespace Quor::Annot {

class OrdinateMargin;
struct OrdinatePreferences;

// Of a margin or an ordinate dimension.
inline bool IsHorizontalOrdinate(Tag object) { return RM_ask_entity_subtype(object) == horizontalOrdinateSubtype; }

// Whether the extension line bends to let the text stand aside. An inferred jog comes where two texts would touch.
enum DoglegCreation : int { withoutJog = 0, withJog = 1, inferredJog = 2 };

enum OriginSymbol : int { zeroAtOrigin = 0, nothingAtOrigin = 1 };

// A reference of an origin or a margin, with its figure in their plane. It keeps the last one when its object is gone.
class SeenReference {
public:
    SeenReference() = default;
    explicit SeenReference(const ANNOT_associativity_s& record) : m_record(record), m_anchor(record) {}

    const ANNOT_associativity_s& GetRecord() const { return m_record; }
    const Figure& GetFigure() const { return m_figure; }

    // As its object lies now.
    SeenReference SeenAgain(const Frame& frame) const;

    // On a sheet whose units have changed.
    SeenReference Scaled(const Math::Displacement& scaling) const;

    // The entity joins the updates of its objects.
    void AddFollower(RM_entity& follower) const;

private:
    ANNOT_associativity_s m_record;
    Anchor m_anchor;
    Figure m_figure;
};

// The point from which ordinates are measured, with its baseline. It follows its object, and keeps its place without.
class OrdinateOriginDimension : public BaseDimension, public Headless::IOutlined {
    OM_CLASS(OrdinateOriginDimension, BaseDimension)
public:
    ClassType GetClassType() const override { return ordinateOriginClass; }
    int GetNumAssociativities() const override { return 1; }
    ANNOT_associativity_s GetAssociativity(int n) const override;
    std::vector<RetainedItem> GetRetainedItems() const override;
    bool HasLostAttachment() const override;
    std::vector<Headless::Shape> GetOutline() const override;
    void TakeContentOf(const ANNOT_annotation& source) override;
    void ScaleReferences(const Math::Displacement& scaling) override;

    // It sits on the same place of the same objects, and measures in the same directions.
    bool MeasuresLike(const OrdinateOriginDimension& other) const;

    // Each takes effect at the next model update. Without a direction the baseline is the x axis of the plane.
    void SetAssociativity(const ANNOT_associativity_s& reference);
    void SetBaselineDirection(Tag direction);
    Tag GetBaselineDirection() const { return m_direction; }

    // In the coordinates of its plane
    const Figure& GetFigure() const { return m_reference->GetFigure(); }
    const Math::Vector3& GetBaseline() const { return m_baseline; }

    // A place in its plane, as distances along the baseline and across it.
    Math::Point2 ToOrdinates(const Math::Point3& inPlane) const;

    // Into the annotation's space.
    using Base::FromPlane;
    Math::Vector3 FromPlane(const Math::Vector3& direction) const;

    // In the order of their creation.
    std::vector<Tag> GetMargins(bool inferred) const;
    std::vector<Tag> GetDimensions() const;

    // For each dimension whose text would touch that of an older one: 1 or -1, the side on which there is room.
    std::map<Tag, int> FindCrowdedDimensions() const;

    void cascade_destroy() override;

protected:
    void LayOut(Math::GrowingBox& lines) override;

private:
    OM::Field<SeenReference> m_reference { this };
    OM::Field<Math::Vector3> m_baseline { this, Math::Vector3 { 1, 0, 0 } };
    OM::Field<Tag> m_direction { this };
};

// Shows how far a point is from an origin. Its associativities are the point, the origin and the margin; its
// terminators are the origin and the point. Whoever moves it moves its inferred margin; a defined margin holds it.
class OrdinateDimension : public MeasurementDimension {
    OM_CLASS(OrdinateDimension, MeasurementDimension)
public:
    static constexpr int marginAssociativity = 3;

    // None when it is gone.
    OrdinateOriginDimension* GetOrdinateOrigin() const;
    OrdinateMargin* GetMargin() const;

    void SetMargin(OrdinateMargin& margin);
    void ScaleReferences(const Math::Displacement& scaling) override;

    // A margin of its own, through a place in the annotation's space.
    void InferMargin(const Math::Point3& place);

    // Goes from where it was put to its place on the margin, without waiting for a model update.
    void StandOnMargin();

    // Its point in the ordinates of the origin, and where its text stands, across the direction in which it measures.
    double GetOrdinate() const;
    double GetLevel() const;

    // That of its style; an inferred jog as the other dimensions of the origin decide it here.
    DoglegCreation InferDoglegCreation() const;

    // Once settled, a jog keeps its side. Side 0 says that the text has room, so that no jog is inferred.
    bool IsJogSettled() const { return m_jogSide->has_value(); }
    void SettleJog(int side);

    double GetAngle() const override;
    int GetNumAssociativities() const override { return 3; }
    ANNOT_associativity_s GetAssociativity(int n) const override;
    ANNOT_associativity_s GetTerminator(int n) const override;
    bool HasLostAttachment() const override { return Base::HasLostAttachment() || !GetOrdinateOrigin(); }

    // It lies in the plane of its origin, with all that measure from there.
    bool ReadsTheSameIn(const Math::Matrix3& axes) const override { return AreAlike(axes, GetOrientation()); }

    void TakeContentOf(const ANNOT_annotation& source) override;

    void cascade_destroy() override;

protected:
    void LayOut(Math::GrowingBox& lines) override;

private:
    void LeaveMargin();
    double GetJogWidth() const;

    OM::Field<Tag> m_margin { this };
    OM::Field<Math::Point3> m_settledOrigin { this };  // Where it last stood on its margin
    OM::Field<std::optional<int>> m_jogSide { this };
};

}

namespace Quor {

bool DIM_ORD_is_ordinate_dim(Tag object);

// Of an ordinate dimension or its origin.
Annot::OrdinatePreferences ANN_ask_object_ordinate_preferences(Tag annotation);

// Each answers none, or nothing, for an object of another kind.

Tag DIM_ORD_ask_origin_of_ordinate(Tag dimension);
Tag DIM_ORD_ask_margin(Tag dimension);
void DIM_ORD_set_margin(Tag dimension, Tag margin);
std::vector<Tag> DIM_ORD_ask_dims_on_margin(Tag margin);

std::vector<Tag> DIM_OORIG_ask_defined_margins_of_origin(Tag origin);
std::vector<Tag> DIM_OORIG_ask_inferred_margins(Tag origin);
int DIM_OORIG_ask_number_of_defined_margins(Tag origin);

}
