#include "host/annotation/dimension/dimension_style_builder.h"

#include "host/annotation/core/annotation_preferences.h"
#include "host/annotation/dimension/angular_dimension_builder.h"
#include "host/object_model/schema.h"
#include "host/part/lengths.h"
#include "host/system/text.h"

namespace Quor::Annot {

OM_SCHEMA(DimensionStyleBuilder, OM::ModelClass);
OM_SCHEMA(LineArrowStyleBuilder, OM::ModelClass);

namespace {

// The tolerance of an angle is no length.
const Headless::LengthProperties s_lengths(&DimensionStyleBuilder::ThisClassId,
    { "ToleranceText", "LowerToleranceText", "NarrowOffset", "ChainOffset", "BaselineOffset" },
    [](const JAX_BASE_BUILDER& style, std::string_view property) {
        const JAX_BASE_BUILDER* owner = &style;
        while (owner && !OM::Cast<BaseAngularDimensionBuilder>(owner))
            owner = OM::Cast<JAX_BASE_BUILDER>(owner->GetOwner());
        return !owner || property.find("Tolerance") == property.npos;
    });

}

DimensionStyleBuilder::DimensionStyleBuilder()
{
    m_NominalPrecision = 3;
    m_TolerancePrecision = 3;
    ProposeTolerance(Headless::ByWorkUnits(0.1, 0.005));
    m_ToleranceScale = 1;
    m_FitHoleLetter = "H";
    m_FitHoleGrade = "7";
    m_FitShaftLetter = "g";
    m_FitShaftGrade = "6";
    m_DiameterSymbol = "<O>";
    m_RadiusSymbol = "R";
    m_ChamferSpacing = 1;
    m_ChamferText = "C";
    m_NarrowOffset = Headless::ByWorkUnits(10, 0.4);
    m_NarrowAngle = 60;
    m_BaselineOffset = Headless::ByWorkUnits(10, 0.4);
}

void DimensionStyleBuilder::ProposeTolerance(double bothWays)
{
    m_ToleranceText = STR_format("%g", bothWays);
    m_LowerToleranceText = STR_format("%g", -bothWays);
}

LineArrowStyleBuilder::LineArrowStyleBuilder()
{
    m_Arrowhead = ANN_GBL_map_arrow_type_to_ann(ANN_GBL_ask_arrowhead1_type(), ANN_GBL_ask_filled_arrowhead());
}

}
