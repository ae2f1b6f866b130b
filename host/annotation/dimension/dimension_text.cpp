#include "host/annotation/dimension/dimension_text.h"

#include "host/annotation/dimension/dimension_layout.h"
#include "host/annotation/dimension/dimension_style_builder.h"
#include "host/annotation/text/text_markup.h"
#include "host/annotation/text/text_size.h"
#include "host/system/numbers.h"

namespace Quor::Annot {

namespace {

using Style = DimensionStyleBuilder;

constexpr const char *degreeSymbol = "<$s>", *plusMinusSymbol = "<$t>", *underline = "<U>", *superscript = "<H>",
                     *subscript = "<L>";
constexpr const char *upperText = "ToleranceText", *lowerText = "LowerToleranceText";

// In a callout, with what parts them from the size before.
constexpr const char *depthSymbol = " <#D>", *taperSymbol = " <#E>";
constexpr const char *counterboreSymbol = ", <#B><O>", *countersinkSymbol = ", <#C><O>";

std::string AskText(const ANNOT_annotation& annotation, const char* name)
{
    return AskSetting<UString>(annotation, name).utf8_str();
}

std::string FormatNominal(const ANNOT_annotation& annotation, double number)
{
    return STR_write_number(number, AskSetting<int>(annotation, "NominalPrecision"));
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
    case Style::symbolAndSize: return AddSymbol(chamfer, size, "ChamferText", "ChamferPlacement");
    default: return size;
    }
}

std::string AddUnit(const MeasurementDimension& dimension, const std::string& number)
{
    return OM::Cast<const AngleDimension>(&dimension) ? number + degreeSymbol : number;
}

std::string AddSymbols(const MeasurementDimension& dimension, const std::string& number)
{
    switch (dimension.GetClassType()) {
    case radiusClass:
    case radiusToCenterClass:
    case foldedRadiusClass: return AddSymbol(dimension, number, "RadiusSymbol", "RadiusPlacement");
    case cylinderClass:
    case diameterClass:
    case holeClass: return AddSymbol(dimension, number, "DiameterSymbol", "DiameterPlacement");
    case chamferClass: return DescribeChamfer(static_cast<const BaseChamferDimension&>(dimension), number);
    default: return AddUnit(dimension, number);
    }
}

std::string DescribeNominal(const MeasurementDimension& dimension)
{
    return AddSymbols(dimension, FormatNominal(dimension, dimension.GetValue()));
}

std::string FormatTolerance(const ANNOT_annotation& annotation, double number)
{
    return STR_write_number(number, AskSetting<int>(annotation, "TolerancePrecision"));
}

bool HasTwoLines(const ANNOT_annotation& annotation)
{
    return AskSetting<Style::Lines>(annotation, "ToleranceDisplay") == Style::twoLines;
}

// Here and below, a text that is no number stands as it is; the dialogs take none.
std::string DescribeDeviations(const MeasurementDimension& dimension)
{
    const auto describe = [&](std::optional<double> deviation, const char* text) {
        return deviation ? (*deviation > 0 ? "+" : "") + AddUnit(dimension, FormatTolerance(dimension, *deviation))
                         : AskText(dimension, text);
    };
    const Deviations deviations = AskDeviations(dimension);
    const std::string upper = describe(deviations.upper, upperText), lower = describe(deviations.lower, lowerText);
    return HasTwoLines(dimension) ? "<T" + upper + '!' + lower + '>' : upper + '/' + lower;
}

std::string DescribeEqualDeviations(const MeasurementDimension& dimension)
{
    const std::optional<double> both = AskDeviations(dimension).upper;
    if (!both)
        return AskText(dimension, upperText);
    return HasTwoLines(dimension) ? DescribeDeviations(dimension)
                                  : plusMinusSymbol + AddUnit(dimension, FormatTolerance(dimension, *both));
}

// With the size and at the height that it has beside the value.
std::string SetBeside(const ANNOT_annotation& annotation, std::string tolerance)
{
    if (const auto scale = AskSetting<double>(annotation, "ToleranceScale"); scale > 0 && scale != 1)
        tolerance = "<C" + TC_PARSE_format_number(scale) + '>' + tolerance + "<C>";
    switch (AskSetting<Style::Alignment>(annotation, "ToleranceAlignment")) {
    case Style::topAligned: return superscript + tolerance + superscript;
    case Style::bottomAligned: return subscript + tolerance + subscript;
    default: return tolerance;
    }
}

// With the decimals of the value, or with those that the deviations show where these are more.
std::string DescribeLimits(const MeasurementDimension& dimension, bool isUpperFirst, const char* between)
{
    const Deviations deviations = AskDeviations(dimension);
    int decimals = AskSetting<int>(dimension, "NominalPrecision");
    for (const std::optional<double>& deviation : { deviations.upper, deviations.lower })
        decimals = std::max(decimals, STR_count_decimals(FormatTolerance(dimension, deviation.value_or(0))));
    const auto describe = [&](std::optional<double> deviation, const char* text) {
        return deviation ? AddSymbols(dimension, STR_write_number(dimension.GetValue() + *deviation, decimals))
                         : AskText(dimension, text);
    };
    const std::string upper = describe(deviations.upper, upperText), lower = describe(deviations.lower, lowerText);
    return isUpperFirst ? upper + between + lower : lower + between + upper;
}

std::string DescribeFits(const ANNOT_annotation& annotation)
{
    std::string text;
    for (const Fit& fit : AskFits(annotation))
        text.append(text.empty() ? "" : "/").append((fit.letter + fit.grade).utf8_str());
    return text;
}

std::string DescribeWithTolerance(const MeasurementDimension& dimension)
{
    const std::string nominal = DescribeNominal(dimension);
    switch (AskSetting<Style::Tolerance>(dimension, "ToleranceType")) {
    case Style::plusMinus: return nominal + SetBeside(dimension, DescribeEqualDeviations(dimension));
    case Style::bilateral:
    case Style::upperOnly:
    case Style::lowerOnly: return nominal + ' ' + SetBeside(dimension, DescribeDeviations(dimension));
    case Style::upperLimitAbove: return DescribeLimits(dimension, true, "\n");
    case Style::lowerLimitAbove: return DescribeLimits(dimension, false, "\n");
    case Style::upperLimitFirst: return DescribeLimits(dimension, true, " - ");
    case Style::lowerLimitFirst: return DescribeLimits(dimension, false, " - ");
    case Style::limitsAndFits: return nominal + ' ' + SetBeside(dimension, DescribeFits(dimension));
    case Style::basic: return '[' + nominal + ']';
    case Style::reference: return '(' + nominal + ')';
    case Style::diameterReference:
        return '(' + AskText(dimension, "DiameterSymbol")
            + AddUnit(dimension, FormatNominal(dimension, dimension.GetValue())) + ')';
    case Style::notToScale: return underline + nominal + underline;
    case Style::basicNotToScale: return '[' + (underline + nominal + underline) + ']';
    default: return nominal;
    }
}

std::string DescribeHole(const MeasurementDimension& callout, const HoleSizes& hole)
{
    const auto size = [&](const char* before, std::optional<double> value, const char* after = "") {
        return value ? before + FormatNominal(callout, *value) + after : std::string();
    };
    const auto depth = [&](const char* setting, double value) {
        const bool isShown = AskSetting<bool>(callout, setting) && !callout.GetDefinition().showsDepthsApart;
        return isShown ? size(depthSymbol, value) : std::string();
    };
    const Headless::HoleForm& form = hole.form;
    std::string text = depth("ShowHoleDepth", hole.depth) + size(taperSymbol, form.taperAngle, degreeSymbol)
        + size(counterboreSymbol, form.counterboreDiameter) + size(depthSymbol, form.counterboreDepth)
        + size(countersinkSymbol, form.countersinkDiameter) + size(" X ", form.countersinkAngle, degreeSymbol);
    if (!form.screwSize.empty())
        text += std::string(", FOR ") + form.screwSize.utf8_str();
    if (!hole.thread.empty())
        text += std::string(", ") + hole.thread.utf8_str() + size("x", form.threadPitch)
            + size(" ", form.threadAngle, degreeSymbol) + depth("ShowThreadDepth", hole.threadDepth);
    return text;
}

}

Deviations AskDeviations(const ANNOT_annotation& dimension)
{
    const auto read = [&](const char* setting) {
        return STR_read_entered_number(AskSetting<UString>(dimension, setting).utf8_str());
    };
    const int type = AskSetting<int>(dimension, "ToleranceType");
    if (type == Style::plusMinus) {
        const std::optional<double> both = read(upperText);
        return both ? Deviations { std::abs(*both), -std::abs(*both) } : Deviations();
    }
    const bool hasUpper = Style::ShowsUpperText(type), hasLower = Style::ShowsLowerText(type);
    if (!hasUpper && !hasLower)
        return {};
    return { hasUpper ? read(upperText) : 0.0, hasLower ? read(lowerText) : 0.0 };
}

std::vector<Fit> AskFits(const ANNOT_annotation& dimension)
{
    if (AskSetting<Style::Tolerance>(dimension, "ToleranceType") != Style::limitsAndFits)
        return {};
    const auto ask = [&](const char* setting) { return AskSetting<UString>(dimension, setting); };
    const Fit hole { ask("FitHoleLetter"), ask("FitHoleGrade") }, shaft { ask("FitShaftLetter"), ask("FitShaftGrade") };
    switch (AskSetting<Style::Fit>(dimension, "FitDisplay")) {
    case Style::holeOnly: return { hole };
    case Style::shaftOnly: return { shaft };
    default: return { hole, shaft };
    }
}

UString ComposeValue(const MeasurementDimension& dimension)
{
    if (!dimension.GetSubject())
        return {};
    std::string text = DescribeWithTolerance(dimension);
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
    const auto sizeOf = [&](const TEXT_lines_s& lines) {
        return TEXT_join_lines(lines).empty() ? Math::Point2()
                                              : MeasureText(lines, shown->GetLettering(), shown->GetOwningPart());
    };
    const auto sizeAt = [&](AppendedText::Location location) {
        return sizeOf(shown->GetAppendedText().texts[location].lines);
    };

    // Along the text, which may be turned.
    const Math::Point2 size = sizeOf(shown->GetTexts().at(0));
    const Math::Vector3 right { std::cos(shown->GetAngle()), std::sin(shown->GetAngle()), 0 };
    const Math::Vector3 fromMiddle =
        (shown->ToPlane(position) - shown->ToPlane(shown->GetBoxMiddle())) * (1 / shown->GetScale());
    const Math::Point2 fromCorner { Dot(fromMiddle, right) + size.x / 2, Dot(fromMiddle, Left(right)) - size.y / 2 };

    if (const double above = sizeAt(AppendedText::above).y; above > 0 && -fromCorner.y < above)
        return ANN_TEXT_above;
    if (const double below = sizeAt(AppendedText::below).y; below > 0 && -fromCorner.y > size.y - below)
        return ANN_TEXT_below;
    const double along = fromCorner.x - sizeAt(AppendedText::before).x;
    if (along < 0 && sizeAt(AppendedText::before).x > 0)
        return ANN_TEXT_before;
    if (along > sizeOf({ shown->GetValueText() }).x && sizeAt(AppendedText::after).x > 0)
        return ANN_TEXT_after;
    const int tolerance = AskSetting<int>(*shown, "ToleranceType");
    const bool hasDeviation = Style::ShowsUpperText(tolerance) || Style::ShowsLowerText(tolerance);
    return hasDeviation && along > sizeOf({ DescribeNominal(*shown).c_str() }).x ? ANN_TEXT_tolerance : ANN_TEXT_value;
}

}
