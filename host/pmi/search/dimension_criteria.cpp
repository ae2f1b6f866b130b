/*
 * Tests dimensions against the rows for type, value, symbols, tolerance, fit and appended texts,
 * and hands hole callouts to a nested builder. Each group first reads from the dimension what it
 * shows, then lets its rows judge it; the dimension matches when all groups hold. What a dimension
 * doesn't have reaches the rows as no value, which fails a row that counts and leaves the others
 * alone.
 */
#include "host/pmi/search/dimension_criteria.h"

#include <algorithm>

#include "host/annotation/dimension/dimension_figures.h"
#include "host/annotation/dimension/dimension_sets.h"
#include "host/annotation/dimension/dimension_style_builder.h"
#include "host/annotation/dimension/dimension_text.h"
#include "host/interfaces/pmi_search.h"
#include "host/object_model/schema.h"
#include "host/system/numbers.h"

namespace Quor::PMI {

using namespace Annot;

OM_SCHEMA(SearchCriteriaCalloutBuilder, OM::ModelClass);
OM_SCHEMA(SearchCriteriaDimensionBuilder, OM::ModelClass);

namespace {

using Criteria = SearchCriteriaDimensionBuilder;

const JAM::CreatorRegistrant s_creator(JA::SearchModelViewCollection::interfaceName, "CreateDimensionCriteriaBuilder",
    &SearchCriteriaBuilder::Create<Criteria>);

bool IsOfType(const BaseDimension& dimension, int type)
{
    const auto isAmong = [own = dimension.GetClassType()](std::initializer_list<ClassType> classes) {
        return std::ranges::find(classes, own) != classes.end();
    };
    // Most types go by the class of the dimension; linear, chain and baseline are asked of it or
    // its set. Each type is tested by itself, so one dimension may belong to several. An unknown
    // type fits none.
    switch (type) {
    case Criteria::linear: return IsLinearDimension(dimension.GetTag());
    case Criteria::angular: return isAmong({ minorAngleClass, majorAngleClass });
    case Criteria::diameter: return isAmong({ diameterClass, holeClass, cylinderClass });
    case Criteria::radial: return isAmong({ radiusClass, radiusToCenterClass, foldedRadiusClass });
    case Criteria::chamfer: return isAmong({ chamferClass });
    case Criteria::thickness: return isAmong({ thicknessClass });
    case Criteria::arcLength: return isAmong({ arcLengthClass });
    case Criteria::chain: return DIM_CHAIN_is_chain_dimension(AskDimensionSetFromMember(dimension.GetTag()));
    case Criteria::ordinate: return isAmong({ ordinateOriginClass, horizontalOrdinateClass, verticalOrdinateClass });
    case Criteria::baseline: return DIM_BASELINE_is_baseline_dimension(AskDimensionSetFromMember(dimension.GetTag()));
    default: return false;
    }
}

// The symbol that dimensions of a type show, by its settings. After the usual ones comes that of the user.
struct Symbols {
    Criteria::Type type;
    const char *setting, *placement;
    // The position in this list is the item of the row's choice, so the order must agree with that
    // of the page.
    std::vector<UString> usual;
};
const Symbols s_radialSymbols { Criteria::radial, "RadiusSymbol", "RadiusPlacement", { "R", "RAD", "SR", "CR" } };
const Symbols s_diameterSymbols { Criteria::diameter, "DiameterSymbol", "DiameterPlacement", { "<O>", "DIA", "S<O>" } };

std::optional<int> FindShownSymbol(const BaseDimension& dimension, const Symbols& symbols)
{
    if (!IsOfType(dimension, symbols.type)
        || AskSetting<int>(dimension, symbols.placement) == DimensionStyleBuilder::noSymbol)
        return std::nullopt;
    const UString shown = AskSetting<UString>(dimension, symbols.setting);
    if (shown.empty())
        return std::nullopt;
    // A symbol that isn't found gives the size of the list, which is the item for the user's own.
    // For radial dimensions "R" gives 0 and "CR" 3, and one that isn't listed gives 4.
    return static_cast<int>(std::ranges::find(symbols.usual, shown) - symbols.usual.begin());
}

}

// What a callout tells of its hole.
struct SearchCriteriaCalloutBuilder::Told {
    std::optional<int> type {};
    std::optional<double> diameter {}, depth {}, threadDepth {};
    UString thread {};
    Headless::HoleForm form {};
};

auto SearchCriteriaCalloutBuilder::AskTold(const MeasurementDimension& callout) -> Told
{
    // The caller has to make sure that there is a subject with a hole.
    const HoleSizes& sizes = *callout.GetSubject()->hole;
    // A callout of a depth tells nothing but that depth. A criterion that also wants a diameter
    // therefore passes it over.
    switch (callout.GetDefinition().measurand.callout) {
    case Callout::holeDepth: return { .depth = sizes.depth };
    case Callout::threadDepth: return { .threadDepth = sizes.threadDepth };
    default: break;
    }
    const ClassType own = callout.GetClassType();
    // The value of the dimension itself is the diameter. A thread depth is told only when a thread
    // is named; otherwise its row finds no number.
    return { own == holeClass      ? hole
            : own == diameterClass ? diameter
                                   : cylindrical,
        callout.GetValue(), sizes.depth, NumberIf(!sizes.thread.empty(), sizes.threadDepth), sizes.thread, sizes.form };
}

bool SearchCriteriaCalloutBuilder::Matches(const ANNOT_annotation& annotation) const
{
    // With the option off, dimensions that are no callouts must pass too, so this comes before the
    // tests for a hole.
    if (!GetCalloutOption())
        return true;
    const auto* callout = OM::Cast<MeasurementDimension>(&annotation);
    if (!callout || !callout->GetSubject() || !callout->GetSubject()->hole)
        return false;
    const Told told = AskTold(*callout);
    const Headless::HoleForm& form = told.form;
    // Screw and thread sizes are read as marked-up text, which may refer to values of the part.
    const Tag part = annotation.GetOwningPart();
    return m_type.Holds(told.type) && m_diameter.Holds(told.diameter) && m_depth.Holds(told.depth)
        && m_pitch.Holds(form.threadPitch) && m_threadAngle.Holds(form.threadAngle)
        && m_counterboreDiameter.Holds(form.counterboreDiameter) && m_counterboreDepth.Holds(form.counterboreDepth)
        && m_countersinkDiameter.Holds(form.countersinkDiameter) && m_countersinkAngle.Holds(form.countersinkAngle)
        && m_taperAngle.Holds(form.taperAngle) && m_threadDepth.Holds(told.threadDepth)
        && m_screwSize.Holds(form.screwSize, part) && m_threadSize.Holds(told.thread, part);
}

SearchCriteriaDimensionBuilder::SearchCriteriaDimensionBuilder()
{
    // Matches uses the nested builder without a check, so it has to exist from the start.
    m_Callout = OM::NewObject<SearchCriteriaCalloutBuilder>();
}

bool SearchCriteriaDimensionBuilder::Matches(const ANNOT_annotation& annotation) const
{
    const auto* dimension = OM::Cast<BaseDimension>(&annotation);
    return dimension && TypeHolds(*dimension) && ValueHolds(*dimension) && SymbolsHold(*dimension)
        && ToleranceHolds(*dimension) && FitHolds(*dimension) && AppendedTextsHold(*dimension)
        && m_Callout->Matches(annotation);
}

bool SearchCriteriaDimensionBuilder::TypeHolds(const BaseDimension& dimension) const
{
    if (!m_type.Counts())
        return true;
    const int type = m_type.GetItem(), measurement = GetMeasurementType();
    if (!IsOfType(dimension, type))
        return false;
    // The kind of measurement is compared only for linear dimensions, and for angular ones unless
    // featureOfSize is chosen. Elsewhere the type alone decides, whatever the page still holds
    // there. The cast below relies on this restriction.
    const bool isOffered = type == linear || (type == angular && measurement != featureOfSize);
    return !isOffered || measurement == generalMeasurement
        || static_cast<const MeasurementDimension&>(dimension).GetDefinition().measurementType == measurement;
}

// Rounded as it is shown, since users look for the number that they read.
bool SearchCriteriaDimensionBuilder::ValueHolds(const BaseDimension& dimension) const
{
    const auto* measured = OM::Cast<MeasurementDimension>(&dimension);
    // Without a number the row answers both cases: it holds when it doesn't count, and fails when
    // a value was wanted but nothing is measured.
    if (!m_value.Counts() || !measured || !measured->GetSubject())
        return m_value.Holds(std::nullopt);
    // With a precision of 2, a measured 12.3456 is compared as 12.35, so a search for 12.35 finds
    // it despite the difference of 0.0044.
    return m_value.Holds(
        STR_read_number(STR_write_number(measured->GetValue(), AskSetting<int>(dimension, "NominalPrecision"))));
}

bool SearchCriteriaDimensionBuilder::SymbolsHold(const BaseDimension& dimension) const
{
    // Holds would accept a row that doesn't count anyway; asking first saves reading the settings.
    return (!m_radialSymbol.Counts() || m_radialSymbol.Holds(FindShownSymbol(dimension, s_radialSymbols)))
        && (!m_diameterSymbol.Counts() || m_diameterSymbol.Holds(FindShownSymbol(dimension, s_diameterSymbols)));
}

bool SearchCriteriaDimensionBuilder::ToleranceHolds(const BaseDimension& dimension) const
{
    const Deviations deviations = AskDeviations(dimension);
    return m_toleranceType.Holds(AskSetting<int>(dimension, "ToleranceType"))
        && m_upperTolerance.Holds(deviations.upper) && m_lowerTolerance.Holds(deviations.lower);
}

// Letter and grade are both the hole's or both the shaft's.
bool SearchCriteriaDimensionBuilder::FitHolds(const BaseDimension& dimension) const
{
    // Both rows are put to the same fit. For H7/g6, a search for letter H with grade 6 finds
    // nothing, as H fails on the grade and g on the letter. The first test is needed because a
    // dimension without fits would otherwise fail even when neither row counts.
    return (!m_deviation.Counts() && !m_grade.Counts())
        || std::ranges::any_of(AskFits(dimension),
            [this](const Fit& fit) { return m_deviation.Holds(fit.letter) && m_grade.Holds(fit.grade); });
}

bool SearchCriteriaDimensionBuilder::AppendedTextsHold(const BaseDimension& dimension) const
{
    // Each row sees the text of its own place only, with its lines joined, so a phrase that runs
    // from one place into the next isn't found.
    const auto holds = [&](const TextRow& row, AppendedText::Location location) {
        return row.Holds(TEXT_join_lines(dimension.GetAppendedText().texts[location].lines), dimension.GetOwningPart());
    };
    return holds(m_before, AppendedText::before) && holds(m_after, AppendedText::after)
        && holds(m_above, AppendedText::above) && holds(m_below, AppendedText::below);
}

}
