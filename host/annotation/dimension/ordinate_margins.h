#pragma once

#include "host/annotation/dimension/ordinates.h"

namespace Quor {

constexpr int RM_ordinate_margin = 206;

}

namespace Quor::Annot {

constexpr int mostDefinedMargins = 32;
constexpr int tooManyMargins = Error::Code<732018, "An ordinate origin cannot have more than 32 margins.">;

// A margin is laid out from a point and along axes: those of the origin and its baseline, unless it has references.
// The first one gives the point. When that is a line, or a second point follows, they give the axes too.
struct MarginDefinition {
    Math::Point2 place {};  // Of the margin, along those axes
    std::array<ANNOT_associativity_s, 2> references {};

    auto GetJournalParts() const { return std::tuple(place, references); }
};

// A margin as it lies in the plane of its origin.
struct MarginData {
    Math::Point3 location;
    Math::Vector3 direction;
    double offset;  // From its point: to the left of a horizontal margin's direction, to the right of a vertical one's
};

// A line on which ordinate dimensions stand. It follows what it is laid out from. A defined one is the user's; an
// inferred one comes with a dimension that is placed freely, and goes with the last one on it.
class OrdinateMargin : public RM_entity {
    OM_CLASS(OrdinateMargin, RM_entity)
public:
    static OrdinateMargin* Create(
        OrdinateOriginDimension& origin, bool isHorizontal, const MarginDefinition& definition, bool isInferred);

    OrdinateOriginDimension* GetOrdinateOrigin() const;
    bool IsInferred() const { return m_isInferred; }
    bool TurnsWithBaseline() const { return !FindAxes().areOwn; }
    MarginData GetData() const;

    // Its dimensions follow each change at the next model update.
    MarginDefinition GetDefinition() const;
    void Redefine(const MarginDefinition& definition);
    void SetOffset(double offset) { SetPlace(FindPlaceAt(offset)); }

    // Through a place in the plane of its origin.
    void MoveTo(const Math::Point3& place);

    // A defined one beside it, and one like it for another origin.
    OrdinateMargin* CreateOffsetMargin(double offset) const;
    OrdinateMargin* CopyTo(OrdinateOriginDimension& origin) const { return CreateLike(origin, m_place, m_isInferred); }

    std::vector<Tag> GetDimensions() const;
    bool CarriesOtherThan(Tag dimension) const;

    // The units of its sheet have changed.
    void Scale(const Math::Displacement& scaling);

    void Recompute() override;

private:
    struct Axes {
        Math::Point3 point;
        Math::Vector3 x;
        bool areOwn;
    };

    OrdinateMargin* CreateLike(OrdinateOriginDimension& origin, const Math::Point2& place, bool isInferred) const;
    Axes FindAxes() const;
    Math::Point2 FindPlaceAt(double offset) const;
    void SetPlace(const Math::Point2& place);
    bool Carries(Tag object) const;

    OM::Field<Tag> m_origin { this };
    OM::Field<Math::Point2> m_place { this };
    OM::Field<std::vector<SeenReference>> m_references { this };
    OM::Field<bool> m_isInferred { this };
};

}

namespace Quor {

// Through a place in the annotation's space.
Tag ORD_MARGIN_create_inferred_margin(Tag origin, int subtype, const Math::Point3& place);

// Each answers none, or nothing, for an object of another kind.

Annot::MarginData ORD_MARGIN_ask_margin_data(Tag margin);
double ORD_MARGIN_ask_offset_distance(Tag margin);
bool ORD_MARGIN_is_inferred_margin(Tag margin);

// It runs across the baseline, however that turns.
bool ORD_MARGIN_is_perp_to_baseline_margin(Tag margin);

// Its references, counted from 1.
ANNOT_associativity_s ORD_MARGIN_ask_associativity(Tag margin, int n);

// In which the user reads it: that of its origin on a drawing, in the model the one in which it was laid out.
Tag ORD_MARGIN_ask_assoc_view(Tag margin);

// Its location and direction in the annotation's space.
std::pair<Math::Point3, Math::Vector3> ORD_MARGIN_ask_geometry(Tag margin);

// The direction points to the left or down there; the user then reads offsets with the other sign.
bool ORD_MARGIN_is_margin_dir_reversed_relative_to_view(const Math::Vector3& direction, Tag view);

}
