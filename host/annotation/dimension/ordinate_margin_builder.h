#pragma once

#include "host/annotation/dimension/ordinate_dimension_builder.h"

namespace Quor::Annot {

// Defines a horizontal margin, a vertical one or both, through one place, for the origin that a builder of ordinate
// dimensions has in use. When that one lists margins to redefine, it changes those of the chosen directions instead.
class OrdinateMarginBuilder : public JAX_BASE_BUILDER {
    OM_CLASS(OrdinateMarginBuilder, JAX_BASE_BUILDER)
public:
    PART(SELECT_OBJECT, Reference);
    PART(SELECT_OBJECT, SecondPoint);
    VALUE(bool, Horizontal);
    VALUE(double, HorizontalOffset);
    VALUE(bool, Vertical);
    VALUE(double, VerticalOffset);

    static OrdinateMarginBuilder* Create(BaseOrdinateDimensionBuilder* parent);

    OrdinateMarginBuilder();

    BaseOrdinateDimensionBuilder* GetParent() const;
    int Commit() override;

private:
    void Read(const OrdinateMargin& margin);
    MarginDefinition GetDefinition() const;
    bool IsChosen(bool horizontal) const { return horizontal ? m_Horizontal : m_Vertical; }

    OM::TagField m_parent { this };
};

}
