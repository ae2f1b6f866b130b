#pragma once

#include "host/annotation/dimension/dimension_figures.h"
#include "host/annotation/dimension/dimension_object.h"

// Ordinate dimensions, the origin from which they measure and the margins on which they stand. A horizontal dimension
// measures along the baseline and stands on a horizontal margin, which runs along the baseline too; a vertical one
// measures across it.

namespace Quor {

constexpr int RM_ordinate_margin = 206;

}

namespace Quor::Annot {

constexpr int mostDefinedMargins = 32;
constexpr int tooManyMargins = Error::Code<732018, "An ordinate origin cannot have more than 32 margins.">;

// Of a margin or an ordinate dimension.
bool IsHorizontalOrdinate(Tag object);

// A margin as it lies in the plane of its origin.
struct MarginData {
    Math::Point3 location;
    Math::Vector3 direction;
    double offset;  // From the origin: to the left of a horizontal margin's direction, to the right of a vertical one's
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

    // Each takes effect at the next model update. Without a direction the baseline is the x axis of the plane.
    void SetAssociativity(const ANNOT_associativity_s& reference);
    void SetBaselineDirection(Tag direction);
    Tag GetBaselineDirection() const { return m_direction; }

    // In the coordinates of its plane
    const Figure& GetFigure() const { return m_figure; }
    const Math::Vector3& GetBaseline() const { return m_baseline; }

    // A place in its plane, as distances along the baseline and across it, and back.
    Math::Point2 ToOrdinates(const Math::Point3& inPlane) const;
    Math::Point3 FromOrdinates(const Math::Point2& ordinates) const;

    // In the annotation's space.
    void GetMarginGeometry(const MarginData& data, Math::Point3& location, Math::Vector3& direction) const;

    // In the order of their creation.
    std::vector<Tag> GetMargins(bool inferred) const;
    std::vector<Tag> GetDimensions() const;

    void cascade_destroy() override;

protected:
    void LayOut(Math::GrowingBox& lines) override;

private:
    OM::Field<ANNOT_associativity_s> m_reference { this };
    OM::Field<Anchor> m_anchor { this };
    OM::Field<Figure> m_figure { this };
    OM::Field<Math::Vector3> m_baseline { this, Math::Vector3 { 1, 0, 0 } };
    OM::Field<Tag> m_direction { this };
};

// A line on which ordinate dimensions stand. It moves and turns with its origin. A defined one is the user's; an
// inferred one comes with a dimension that is placed freely, and goes with the last one on it.
class OrdinateMargin : public RM_entity {
    OM_CLASS(OrdinateMargin, RM_entity)
public:
    // Through a place that is given in the ordinates of the origin.
    static OrdinateMargin* Create(
        OrdinateOriginDimension& origin, bool isHorizontal, const Math::Point2& place, bool isInferred);

    OrdinateOriginDimension* GetOrdinateOrigin() const;
    bool IsInferred() const { return m_isInferred; }
    MarginData GetData() const;

    // Its dimensions follow at the next model update.
    const Math::Point2& GetPlace() const { return m_place; }
    void SetPlace(const Math::Point2& place);
    void SetOffset(double offset) { SetPlace(FindPlaceAt(offset)); }

    // A defined one beside it.
    OrdinateMargin* CreateOffsetMargin(double offset) const;

    std::vector<Tag> GetDimensions() const;
    bool CarriesOtherThan(Tag dimension) const;

private:
    Math::Point2 FindPlaceAt(double offset) const;
    bool Carries(Tag object) const;

    OM::Field<Tag> m_origin { this };
    OM::Field<Math::Point2> m_place { this };
    OM::Field<bool> m_isInferred { this };
};

// Shows how far a point is from an origin. Its associativities are the point, the origin and the margin; its
// terminators are the origin and the point. Whoever moves it moves its inferred margin; a defined margin holds it.
class OrdinateDimension : public MeasurementDimension {
    OM_CLASS(OrdinateDimension, MeasurementDimension)
public:
    // None when it is gone.
    OrdinateOriginDimension* GetOrdinateOrigin() const;
    OrdinateMargin* GetMargin() const;

    void SetMargin(OrdinateMargin& margin);

    // A margin of its own, through a place in the annotation's space.
    void InferMargin(const Math::Point3& place);

    // Goes from where it was put to its place on the margin, without waiting for a model update.
    void StandOnMargin();

    int GetNumAssociativities() const override { return 3; }
    ANNOT_associativity_s GetAssociativity(int n) const override;
    ANNOT_associativity_s GetTerminator(int n) const override;
    bool HasLostAttachment() const override { return Base::HasLostAttachment() || !GetOrdinateOrigin(); }

    void cascade_destroy() override;

protected:
    void LayOut(Math::GrowingBox& lines) override;

private:
    void LeaveMargin();

    OM::Field<Tag> m_margin { this };
    OM::Field<Math::Point3> m_settledOrigin { this };  // Where it last stood on its margin
};

}

namespace Quor {

bool DIM_ORD_is_ordinate_dim(Tag object);

// Each answers none, or nothing, for an object of another kind.

Tag DIM_ORD_ask_origin_of_ordinate(Tag dimension);
Tag DIM_ORD_ask_margin(Tag dimension);
void DIM_ORD_set_margin(Tag dimension, Tag margin);
std::vector<Tag> DIM_ORD_ask_dims_on_margin(Tag margin);

std::vector<Tag> DIM_OORIG_ask_defined_margins_of_origin(Tag origin);
std::vector<Tag> DIM_OORIG_ask_inferred_margins(Tag origin);
int DIM_OORIG_ask_number_of_defined_margins(Tag origin);

Annot::MarginData ORD_MARGIN_ask_margin_data(Tag margin);
double ORD_MARGIN_ask_offset_distance(Tag margin);
bool ORD_MARGIN_is_inferred_margin(Tag margin);

// It points to the left or down; the user then reads its offset with the other sign.
bool ORD_MARGIN_is_margin_dir_reversed_relative_to_view(Tag margin);

}
