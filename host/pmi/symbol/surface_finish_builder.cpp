/*
 * Builds and edits surface finish symbols, with a common base for PMI and drawings. The texts and
 * flags are held by the builder, while the angle, the machining tolerance and, on drawings, the
 * standard are held by its style. AskSymbolValues gathers both into one record for the symbol, and
 * TakeValues spreads such a record again. StartEdit and Inherit read from a symbol; AfterWrite
 * stores the record once the base class has written the annotation.
 */
#include "host/pmi/symbol/surface_finish_builder.h"

#include <algorithm>

#include "host/annotation/core/style_builder.h"
#include "host/annotation/text/text_size.h"
#include "host/interfaces/attributes.h"
#include "host/interfaces/surface_finishes.h"
#include "host/object_model/schema.h"
#include "host/part/lengths.h"
#include "host/part/parts.h"

namespace Quor::PMI {

OM_SCHEMA(BaseSurfaceFinishBuilder, OM::AbstractModelClass);
OM_SCHEMA(SurfaceFinishBuilder, OM::ModelClass);

namespace {

const JAM::CreatorRegistrant s_creators[] {
    { JA::PmiAttributeCollection::interfaceName, "CreateSurfaceFinishBuilder",
        &CreateAttributeBuilder<SurfaceFinishBuilder> },
    { JA::DraftingSurfaceFinishCollection::interfaceName, "CreateDraftingSurfaceFinishBuilder",
        &Annot::CreateBuilder<Annot::DraftingSurfaceFinishBuilder> },
};

// The place in this table is the option in the dialog, so the order must not change: option 3 is
// toleranceUpperOnly. Both mapping methods below read it.
constexpr ANN_GBL_tolerance_type_t tolerancesOfOptions[] { toleranceNone, toleranceEqualBilateral, toleranceBilateral,
    toleranceUpperOnly, toleranceLowerOnly, toleranceLimitsPlusTwoLines, toleranceLimitsMinusTwoLines,
    toleranceLimitsPlusOneLine, toleranceLimitsMinusOneLine };

// By SurfaceFinish::Text.
constexpr const char* textProperties[] { "A1", "A2", "B", "C", "D", "E", "F1", "F2" };

const Headless::LengthProperties s_lengths(&BaseSurfaceFinishBuilder::ThisClassId,
    { std::begin(textProperties), std::end(textProperties) },
    [](const JAX_BASE_BUILDER& builder, std::string_view property) {
        // The place of the name in the table is the text itself, so "C" gives 3. The names must
        // therefore stay in the order of SurfaceFinish::Text.
        const auto text = SurfaceFinish::Text(std::ranges::find(textProperties, property) - textProperties);
        const SurfaceFinish::Standard standard = static_cast<const BaseSurfaceFinishBuilder&>(builder).GetStandard();
        const SurfaceFinish::Meaning meaning = SurfaceFinish::AskMeaning(standard, text);
        // Whether a text is a length depends on the present standard, since the same place may
        // hold a lay symbol or a production process in another.
        return meaning != SurfaceFinish::Meaning::laySymbol && meaning != SurfaceFinish::Meaning::productionProcess;
    });

bool IsBlank(const UString& text)
{
    // An empty text counts as blank too, because nothing but spaces is found in it.
    return std::string_view(text.utf8_str()).find_first_not_of(' ') == std::string::npos;
}

}

BaseSurfaceFinishBuilder::BaseSurfaceFinishBuilder()
{
    using Builder = BaseSurfaceFinishBuilder;
    // These four have no field here; their accessors pass them on to the style.
    DeclareProperty<&Builder::GetAngle, &Builder::SetAngle>("Angle");
    DeclareProperty<&Builder::GetToleranceOption, &Builder::SetToleranceOption>("ToleranceType");
    DeclareProperty<&Builder::GetUpperTolerance, &Builder::SetUpperTolerance>("Tolerance");
    DeclareProperty<&Builder::GetLowerTolerance, &Builder::SetLowerTolerance>("LowerTolerance");
    // Has to be added before a tolerance is read or set, as GetToleranceSettings uses the family
    // without a test.
    m_Style->AddFamily<Annot::MachiningToleranceSettings>();
}

double BaseSurfaceFinishBuilder::GetAngle() const { return m_Style->GetLetteringAngle(); }

void BaseSurfaceFinishBuilder::SetAngle(double angle)
{
    m_Style->SetLetteringAngle(angle);
    // The flag follows the angle, whatever it was before: 180 sets it and 45 clears it.
    m_InvertSymbol = SMSP::SurfaceFinishUtils::IsUpsideDown(angle);
}

// Machining tolerance

ANN_GBL_tolerance_type_t BaseSurfaceFinishBuilder::MapToleranceTypeFromDialog(int option)
{
    // The table has options 0 to 8; -1 or 9 gives no tolerance instead of reading outside it.
    return option >= 0 && option < std::ssize(tolerancesOfOptions) ? tolerancesOfOptions[option] : toleranceNone;
}

int BaseSurfaceFinishBuilder::MapToleranceTypeToDialog(ANN_GBL_tolerance_type_t type)
{
    const auto* found = std::ranges::find(tolerancesOfOptions, type);
    // A type that the dialog doesn't offer reads as option 0. AskSymbolValues goes through the
    // option too, so the symbol then gets toleranceNone.
    return found == std::end(tolerancesOfOptions) ? 0 : static_cast<int>(found - tolerancesOfOptions);
}

Annot::MachiningToleranceSettings& BaseSurfaceFinishBuilder::GetToleranceSettings() const
{
    return *m_Style->GetFamily<Annot::MachiningToleranceSettings>();
}

// The units of the part choose between two separate pairs of limits. Setting one pair leaves the
// other as it was, and no value is converted.
bool BaseSurfaceFinishBuilder::IsInInches() const { return PART_ask_units(GetPartOfAnnotation()) == PART_inches; }

int BaseSurfaceFinishBuilder::GetToleranceOption() const
{
    return MapToleranceTypeToDialog(ANN_GBL_tolerance_type_t { GetToleranceSettings().GetMachiningToleranceType() });
}

void BaseSurfaceFinishBuilder::SetToleranceOption(int option)
{
    GetToleranceSettings().SetMachiningToleranceType(MapToleranceTypeFromDialog(option));
}

// To both sides it has no sign; the other types still have that of the setting.
double BaseSurfaceFinishBuilder::GetUpperTolerance() const
{
    const Annot::MachiningToleranceSettings& settings = GetToleranceSettings();
    const double upper = IsInInches() ? settings.GetUpperToleranceInch() : settings.GetUpperToleranceMetric();
    // A setting of -0.2 reads as 0.2 for an equal tolerance, but keeps its sign in the style and
    // shows it again under another type.
    return settings.GetMachiningToleranceType() == toleranceEqualBilateral ? std::abs(upper) : upper;
}

void BaseSurfaceFinishBuilder::SetUpperTolerance(double value)
{
    Annot::MachiningToleranceSettings& settings = GetToleranceSettings();
    IsInInches() ? settings.SetUpperToleranceInch(value) : settings.SetUpperToleranceMetric(value);
}

double BaseSurfaceFinishBuilder::GetLowerTolerance() const
{
    const Annot::MachiningToleranceSettings& settings = GetToleranceSettings();
    // Unlike the upper one, this keeps its sign for every type.
    return IsInInches() ? settings.GetLowerToleranceInch() : settings.GetLowerToleranceMetric();
}

void BaseSurfaceFinishBuilder::SetLowerTolerance(double value)
{
    Annot::MachiningToleranceSettings& settings = GetToleranceSettings();
    IsInInches() ? settings.SetLowerToleranceInch(value) : settings.SetLowerToleranceMetric(value);
}

// To the symbol and back

Annot::SurfaceFinishData BaseSurfaceFinishBuilder::AskSymbolValues() const
{
    // The eight texts must stand in the order of SurfaceFinish::Text, because TakeValues fetches
    // them by that index. The tolerance passes through the getters, so it comes in the units of
    // the part.
    Annot::SurfaceFinishData values {
        .standard = GetStandard(),
        .symbolType = SurfaceFinish::AskTypeOfOption(m_Finish),
        .texts = { GetA1(), GetA2(), GetB(), GetC(), GetD(), GetE(), GetF1(), GetF2() },
        .singleRoughnessValue = m_SingleRoughnessValue,
        .toleranceType = MapToleranceTypeFromDialog(GetToleranceOption()),
        .upperTolerance = GetUpperTolerance(),
        .lowerTolerance = GetLowerTolerance(),
        .invertText = m_InvertText,
        .invertSymbol = m_InvertSymbol,
        .parentheses = m_Parentheses,
        .isLegacy = m_isLegacy,
    };
    // A text of spaces becomes empty, so that it equals an empty one when the symbol compares old
    // and new values.
    std::ranges::replace_if(values.texts, IsBlank, UString());
    return values;
}

// The tolerance comes with the style.
void BaseSurfaceFinishBuilder::TakeValues(const Annot::SurfaceFinishData& values)
{
    // The standard goes first, since it decides which of the texts set below are lengths.
    SetStandard(values.standard);
    m_Finish = SurfaceFinish::AskOptionOfType(values.symbolType);
    // Each text is set through its property name, which relies on textProperties having the same
    // order as the texts.
    for (const SurfaceFinish::Text text : SurfaceFinish::allTexts)
        SetProperty(textProperties[text], values.texts[text]);
    m_SingleRoughnessValue = values.singleRoughnessValue;
    m_InvertText = values.invertText;
    // Taken as stored and not derived from the angle, as SetAngle would do.
    m_InvertSymbol = values.invertSymbol;
    m_Parentheses = values.parentheses;
    m_isLegacy = values.isLegacy;
}

void BaseSurfaceFinishBuilder::Inherit(Tag symbol)
{
    // Anything other than a symbol leaves the builder unchanged.
    if (const auto* source = OM::TagToTypedPointer<SMSP_INST_combined_base>(symbol)) {
        // The style has to come before the values: on drawings it also holds the standard, and
        // that of the symbol's own values must win.
        m_Style->InheritSettingsFromObject(symbol);
        TakeValues(source->GetValues());
    }
}

Math::Point2 BaseSurfaceFinishBuilder::AskSize() const
{
    // Measures the lines that the present values would give, so the size is known before there is
    // a symbol.
    return Annot::MeasureText(AskSymbolValues().AskLines(), *m_Style);
}

void BaseSurfaceFinishBuilder::StartEdit()
{
    Base::StartEdit();
    // The cast relies on the edited object being a symbol. Its values are read after the base
    // class has started the edit, so they replace what that may have set.
    TakeValues(static_cast<const SMSP_INST_combined_base*>(AskObject())->GetValues());
}

void BaseSurfaceFinishBuilder::AfterWrite(ANNOT_annotation& annotation)
{
    Base::AfterWrite(annotation);
    // Asked of the annotation after the base class has written it, since only then does it have
    // its final angle. The record stored next takes up this flag.
    m_InvertSymbol = SMSP::SurfaceFinishUtils::GetInvertSymbol(annotation.GetTag());  // A flag may have turned it back
    static_cast<SMSP_INST_combined_base&>(annotation).SetValues(AskSymbolValues());
}

SurfaceFinishBuilder::SurfaceFinishBuilder()
{
    DeclareField<PMI_PMIATTR_title>("Title");
    // Only the PMI builder declares the standard as a property of its own; on drawings it is a
    // setting of the style.
    DeclareProperty<&SurfaceFinishBuilder::GetStandard, &SurfaceFinishBuilder::SetStandard>("Standard");
}

// Since a change of one value empties others, the attribute takes them all.
void SurfaceFinishBuilder::WriteValueType(PMI_PMIATTR__value_type_t type, Tag annotation) const
{
    Base::WriteValueType(type, annotation);
    // Whichever type is asked for, the whole record is written. An annotation that is no symbol of
    // this kind gets only what the base class writes.
    if (auto* symbol = OM::TagToTypedPointer<SMSP_INST_combined_base>(annotation))
        symbol->SetValues(AskSymbolValues());
}

Annot::AnnotationKind SurfaceFinishBuilder::AskKind(const Annot::GlueBuilderData&) const
{
    // Symbols of this class find their values in the attribute, so the record written to them ends
    // up there.
    return { SMSP_INST_combined_base::ThisClassId, RM_surface_finish, RM_pmi_surface_finish };
}

}

namespace Quor::Annot {

OM_SCHEMA(MachiningToleranceSettings, OM::ModelClass);
OM_SCHEMA(SurfaceFinishStandardSettings, OM::ModelClass);
OM_SCHEMA(DraftingSurfaceFinishBuilder, OM::ModelClass);

MachiningToleranceSettings::MachiningToleranceSettings()
{
    // Starts from the global preferences. Both pairs of limits are filled, because the units of
    // the part decide only at each access which pair counts.
    m_MachiningToleranceType = ANN_GBL_ask_tolerance_type();
    m_UpperToleranceInch = ANN_GBL_ask_upper_english_tol();
    m_LowerToleranceInch = ANN_GBL_ask_lower_english_tol();
    m_UpperToleranceMetric = ANN_GBL_ask_upper_metric_tol();
    m_LowerToleranceMetric = ANN_GBL_ask_lower_metric_tol();
}

// Both accessors below use this family without a test, so it must be there from the start.
DraftingSurfaceFinishBuilder::DraftingSurfaceFinishBuilder() { m_Style->AddFamily<SurfaceFinishStandardSettings>(); }

SurfaceFinish::Standard DraftingSurfaceFinishBuilder::GetStandard() const
{
    return SurfaceFinish::Standard { m_Style->GetFamily<SurfaceFinishStandardSettings>()->GetSurfaceFinishStandard() };
}

void DraftingSurfaceFinishBuilder::SetStandard(SurfaceFinish::Standard standard)
{
    // Changes only the style; the texts in the builder stay as they are.
    m_Style->GetFamily<SurfaceFinishStandardSettings>()->SetSurfaceFinishStandard(standard);
}

AnnotationKind DraftingSurfaceFinishBuilder::AskKind(const GlueBuilderData&) const
{
    // This class stores the values in the drawn symbol itself, so no attribute is involved.
    return { SMSP::DraftingCombinedInstance::ThisClassId, RM_surface_finish, RM_drafting_surface_finish };
}

}
