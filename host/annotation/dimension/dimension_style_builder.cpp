#include "host/annotation/dimension/dimension_style_builder.h"

#include <algorithm>

#include "host/annotation/core/annotation_preferences.h"
#include "host/annotation/dimension/angular_dimension_builder.h"
#include "host/object_model/schema.h"
#include "host/part/lengths.h"
#include "host/system/numbers.h"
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

// So that rounding changes it by no more than a twentieth.
int CountNeededDecimals(double deviation)
{
    int decimals = 0;
    for (double rest = std::abs(deviation); std::abs(std::round(rest) - rest) > rest / 20; rest *= 10)
        decimals++;
    return decimals;
}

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

// As the user would write them here, with the decimals that were shown or the few more that they need: ±0.1 mm becomes
// 0.004 inches and not 0.003937, and ±0.01 mm 0.0004 and not 0.
void DimensionStyleBuilder::AfterConversion()
{
    if (!Headless::IsLength(FindProperty("ToleranceText")))
        return;
    const int leastDecimals = m_TolerancePrecision;
    for (auto* text : { &m_ToleranceText, &m_LowerToleranceText }) {
        const std::string converted = text->Get().utf8_str();
        const std::optional<double> deviation = STR_read_entered_number(converted);
        if (!deviation)
            continue;
        const int decimals = std::max(leastDecimals, CountNeededDecimals(*deviation));
        m_TolerancePrecision = std::max<int>(m_TolerancePrecision, decimals);
        std::string written = STR_write_number(*deviation, decimals);
        if (converted.find(',') != converted.npos)
            std::ranges::replace(written, '.', ',');
        *text = written;
    }
}

LineArrowStyleBuilder::LineArrowStyleBuilder()
{
    m_Arrowhead = ANN_GBL_map_arrow_type_to_ann(ANN_GBL_ask_arrowhead1_type(), ANN_GBL_ask_filled_arrowhead());
}

}
