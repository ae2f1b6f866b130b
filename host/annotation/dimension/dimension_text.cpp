#include "host/annotation/dimension/dimension_text.h"

#include <charconv>

#include "host/annotation/dimension/dimension_layout.h"
#include "host/annotation/dimension/dimension_style_builder.h"
#include "host/annotation/text/text_size.h"
#include "host/system/numbers.h"

namespace Quor::Annot {

namespace {

using Style = DimensionStyleBuilder;

constexpr const char *degreeSymbol = "<$s>", *plusMinusSymbol = "<$t>", *depthSymbol = "<#D>";

std::string AskText(const ANNOT_annotation& annotation, const char* name)
{
    return AskSetting<UString>(annotation, name).utf8_str();
}

std::string FormatNominal(const ANNOT_annotation& annotation, double number)
{
    return FormatNumber(number, AskSetting<int>(annotation, "NominalPrecision"));
}

std::string AddSymbol(
    const ANNOT_annotation& annotation, const std::string& number, const char* symbol, const char* placement)
{
    switch (AskSetting<Style::SymbolPlacement>(annotation, placement)) {
    case Style::symbolBefore: return AskText(annotation, symbol) + number;
    case Style::symbolAfter: return number + AskText(annotation, symbol);
    default: return number;
    }
}

std::string DescribeChamfer(const BaseChamferDimension& chamfer, const std::string& size)
{
    const std::string gap(std::lround(std::clamp(AskSetting<double>(chamfer, "ChamferSpacing"), 0.0, 10.0)), ' ');
    switch (AskSetting<Style::ChamferTextForm>(chamfer, "ChamferForm")) {
    case Style::sizeAndAngle:
        return size + gap + 'X' + gap + FormatNominal(chamfer, chamfer.GetChamferAngle()) + degreeSymbol;
    case Style::symbolAndSize: return AskText(chamfer, "ChamferText") + size;
    default: return size;
    }
}

std::string DescribeNominal(const MeasurementDimension& dimension)
{
    const std::string number = FormatNominal(dimension, dimension.GetValue());
    switch (dimension.GetClassType()) {
    case minorAngleClass:
    case majorAngleClass: return number + degreeSymbol;
    case radiusClass:
    case radiusToCenterClass:
    case foldedRadiusClass: return AddSymbol(dimension, number, "RadiusSymbol", "RadiusPlacement");
    case cylinderClass:
    case diameterClass:
    case holeClass: return AddSymbol(dimension, number, "DiameterSymbol", "DiameterPlacement");
    case chamferClass: return DescribeChamfer(static_cast<const BaseChamferDimension&>(dimension), number);
    default: return number;
    }
}

std::string DescribeDeviation(const ANNOT_annotation& annotation)
{
    const std::string text = AskText(annotation, "ToleranceText");
    const std::optional<double> number = STR_read_number(text);
    return number ? plusMinusSymbol + FormatNumber(std::abs(*number), AskSetting<int>(annotation, "TolerancePrecision"))
                  : text;
}

std::string DescribeFit(const ANNOT_annotation& annotation)
{
    const std::string hole = AskText(annotation, "FitHoleLetter") + AskText(annotation, "FitHoleGrade");
    const std::string shaft = AskText(annotation, "FitShaftLetter") + AskText(annotation, "FitShaftGrade");
    switch (AskSetting<Style::Fit>(annotation, "FitDisplay")) {
    case Style::holeOnly: return hole;
    case Style::shaftOnly: return shaft;
    default: return hole + '/' + shaft;
    }
}

std::string AddTolerance(const ANNOT_annotation& annotation, const std::string& nominal)
{
    switch (AskSetting<Style::Tolerance>(annotation, "ToleranceType")) {
    case Style::plusMinus: return nominal + DescribeDeviation(annotation);
    case Style::limitsAndFits: return nominal + ' ' + DescribeFit(annotation);
    case Style::basic: return '[' + nominal + ']';
    case Style::reference: return '(' + nominal + ')';
    default: return nominal;
    }
}

std::string DescribeHole(const MeasurementDimension& callout, const HoleSizes& hole)
{
    const auto depth = [&](const char* setting, double value) {
        const bool isShown = AskSetting<bool>(callout, setting) && !callout.GetDefinition().showsDepthsApart;
        return isShown ? std::string(" ") + depthSymbol + FormatNominal(callout, value) : std::string();
    };
    const std::string thread = hole.thread.empty()
        ? ""
        : std::string(", ") + hole.thread.utf8_str() + depth("ShowThreadDepth", hole.threadDepth);
    return depth("ShowHoleDepth", hole.depth) + thread;
}

}

std::string FormatNumber(double number, int decimals)
{
    constexpr int mostDecimals = 12;
    char digits[400];
    char* end =
        std::to_chars(digits, std::end(digits), number, std::chars_format::fixed, std::clamp(decimals, 0, mostDecimals))
            .ptr;
    std::string text(digits, end);
    if (text.find('.') != std::string::npos)
        text.erase(text.find_last_not_of('0') + 1);
    if (text.ends_with('.'))
        text.pop_back();
    return text == "-0" ? "0" : text;
}

UString ComposeValue(const MeasurementDimension& dimension)
{
    if (!dimension.GetSubject())
        return {};
    std::string text = AddTolerance(dimension, DescribeNominal(dimension));
    if (dimension.GetDefinition().measurand.callout == Callout::primary)
        text += DescribeHole(dimension, *dimension.GetSubject()->hole);
    return text.c_str();
}

// Of several lines before or after the value, the last and the first stand beside it.
TEXT_lines_s SurroundValue(const UString& value, const AppendedText& appended)
{
    const auto textAt = [&](AppendedText::Location location) {
        return TEXT_join_lines(appended.texts[location].lines);
    };
    UString text = textAt(AppendedText::before) + value + textAt(AppendedText::after);
    if (const UString above = textAt(AppendedText::above); !above.empty())
        text = above + "\n" + text;
    if (const UString below = textAt(AppendedText::below); !below.empty())
        text = text + "\n" + below;
    return TEXT_split_lines(text);
}

}

namespace Quor {

using namespace Annot;

ANN_TEXT_text_type_t ANN_TEXT_find_nearest_text(Tag dimension, const Math::Point3& position)
{
    const auto* shown = OM::TagToTypedPointer<MeasurementDimension>(dimension);
    if (!shown || !shown->GetSubject())
        return ANN_TEXT_none;
    const Math::Vector3 fromCorner =
        (shown->ToPlane(position) - shown->ToPlane(shown->GetBoxCorner())) * (1 / shown->GetScale());
    const auto sizeOf = [&](const TEXT_lines_s& lines) {
        return TEXT_join_lines(lines).empty() ? Math::Point2()
                                              : MeasureText(lines, shown->GetLettering(), shown->GetOwningPart());
    };
    const auto sizeAt = [&](AppendedText::Location location) {
        return sizeOf(shown->GetAppendedText().texts[location].lines);
    };

    if (const double above = sizeAt(AppendedText::above).y; above > 0 && -fromCorner.y < above)
        return ANN_TEXT_above;
    if (const double below = sizeAt(AppendedText::below).y; below > 0 && -fromCorner.y > shown->GetBoxHeight() - below)
        return ANN_TEXT_below;
    const double along = fromCorner.x - sizeAt(AppendedText::before).x;
    if (along < 0 && sizeAt(AppendedText::before).x > 0)
        return ANN_TEXT_before;
    if (along > sizeOf({ shown->GetValueText() }).x && sizeAt(AppendedText::after).x > 0)
        return ANN_TEXT_after;
    const bool hasDeviation = AskSetting<Style::Tolerance>(*shown, "ToleranceType") == Style::plusMinus;
    return hasDeviation && along > sizeOf({ DescribeNominal(*shown).c_str() }).x ? ANN_TEXT_tolerance : ANN_TEXT_value;
}

}
