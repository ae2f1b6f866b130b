#include "host/drawing/sheet_builder.h"

#include "host/automation/interface_registry.h"
#include "host/display/view_dependency.h"
#include "host/drawing/broken_views.h"
#include "host/drawing/sheet_units.h"
#include "host/object_model/schema.h"
#include "host/part/entity_records.h"
#include "host/part/lengths.h"
#include "host/part/model_update.h"
#include "host/system/errors.h"
#include "host/system/reset.h"
#include "host/system/settings.h"
#include "host/system/text.h"

namespace Quor {

using System::SettingKind;
using System::Settings;

namespace {

const System::SettingDefault s_defaults[] = {
    { SettingKind::Preference, "DrawingWorkflow", static_cast<int>(DWG_master_model_workflow) },
    { SettingKind::Preference, "AutoStartViewCreation", true },
    { SettingKind::Preference, "BaseViewOrWizard", 0 },
    { SettingKind::Preference, "AutoStartDrawingViewCreation", true },
    { SettingKind::Preference, "SheetNumberDelimiter", std::string("-") },
};

}

int DWGAskDrawingWorkflow() { return Settings::GetInt(SettingKind::Preference, "DrawingWorkflow"); }

bool UI_DRAFT_prefs_ask_auto_start_view_creation()
{
    return Settings::GetLogical(SettingKind::Preference, "AutoStartViewCreation");
}

void UI_DRAFT_prefs_set_auto_start_view_creation(bool on)
{
    Settings::Set(SettingKind::Preference, "AutoStartViewCreation", on);
}

int UI_DRAFT_prefs_ask_base_view_or_wizard() { return Settings::GetInt(SettingKind::Preference, "BaseViewOrWizard"); }

void UI_DRAFT_prefs_set_base_view_or_wizard(int choice)
{
    Settings::Set(SettingKind::Preference, "BaseViewOrWizard", choice);
}

bool UI_DRAFT_prefs_ask_standalone_auto_start_view_creation()
{
    return Settings::GetLogical(SettingKind::Preference, "AutoStartDrawingViewCreation");
}

void UI_DRAFT_prefs_set_auto_start_drawing_view_creation(bool on)
{
    Settings::Set(SettingKind::Preference, "AutoStartDrawingViewCreation", on);
}

}

namespace Quor::Drawing::Sheet {

namespace {

struct NamedSize {
    const char* name;
    Size size;
};

constexpr NamedSize metricSizes[] = { { "A0", { 841, 1189 } }, { "A1", { 594, 841 } }, { "A2", { 420, 594 } },
    { "A3", { 297, 420 } }, { "A4", { 210, 297 } } };
constexpr NamedSize englishSizes[] = { { "E", { 34, 44 } }, { "D", { 22, 34 } }, { "C", { 17, 22 } },
    { "B", { 11, 17 } }, { "A", { 8.5, 11 } } };

constexpr Scale metricScales[] = { { 50, 1 }, { 20, 1 }, { 10, 1 }, { 5, 1 }, { 2, 1 }, { 1, 1 }, { 1, 2 }, { 1, 5 },
    { 1, 10 }, { 1, 20 }, { 1, 50 }, { 1, 100 } };
constexpr Scale englishScales[] = { { 8, 1 }, { 4, 1 }, { 2, 1 }, { 1, 1 }, { 1, 2 }, { 1, 4 }, { 1, 8 } };

std::span<const NamedSize> GetSizes(int units) { return units == PART_inches ? englishSizes : metricSizes; }

// One for each standard size.
std::vector<Template> MakeTemplates(int units)
{
    std::vector<Template> templates;
    for (const auto& [name, size] : GetSizes(units)) {
        const UString location = UString("templates/") + name;
        templates.push_back({ UString(name) + " - Size", location + ".prt", location + ".jpg", size });
    }
    return templates;
}

struct Templates {
    std::vector<Template> metric = MakeTemplates(PART_millimetres), english = MakeTemplates(PART_inches);

    std::vector<Template>& Of(int units) { return units == PART_inches ? english : metric; }
};
System::SessionState<Templates> s_templates;

}

Size Convert(const Size& size, int fromUnits, int toUnits)
{
    const double factor = Headless::UnitFactor(PART_units(fromUnits), PART_units(toUnits));
    return { size.height * factor, size.length * factor };
}

std::vector<UString> GetSheetOptions(int units)
{
    std::vector<UString> options;
    for (const auto& [name, size] : GetSizes(units))
        options.emplace_back(STR_format("%s - %g x %g", name, size.height, size.length));
    return options;
}

Size GetStandardHeightAndLength(int units, int index)
{
    return index >= 0 && index < std::ssize(GetSizes(units)) ? GetSizes(units)[index].size : Size {};
}

std::optional<int> FindStandardSize(int units, const Size& size)
{
    constexpr double tolerance = 1e-6;
    const std::span<const NamedSize> sizes = GetSizes(units);
    const auto found = std::ranges::find_if(sizes, [&](const NamedSize& known) {
        return std::abs(known.size.height - size.height) <= tolerance
            && std::abs(known.size.length - size.length) <= tolerance;
    });
    return found == sizes.end() ? std::nullopt : std::optional(static_cast<int>(found - sizes.begin()));
}

std::span<const Scale> GetStandardScales(int units)
{
    return units == PART_inches ? std::span<const Scale>(englishScales) : metricScales;
}

int FindStandardScale(int units, const Scale& scale)
{
    const std::span<const Scale> scales = GetStandardScales(units);
    const auto found = std::ranges::find_if(scales, [&](const Scale& known) {
        return known.numerator == scale.numerator && known.denominator == scale.denominator;
    });
    return static_cast<int>(found - scales.begin());
}

const std::vector<Template>& GetTemplates(int units) { return s_templates->Of(units); }

void SetTemplates(int units, std::vector<Template> templates) { s_templates->Of(units) = std::move(templates); }

}

namespace Quor::Drawing {

OM_SCHEMA(DraftingDrawingSheetBuilder, OM::ModelClass);

namespace {

constexpr int nameIsEmpty = Error::Code<1185001, "The drawing sheet needs a name.">;
constexpr int nameIsUsed = Error::Code<1185002, "Another drawing sheet has this name.">;
constexpr int notAboveZero = Error::Code<1185003, "Size and scale of a drawing sheet must be greater than zero.">;
constexpr int noTemplate = Error::Code<1185004, "No sheet template is selected.">;

int CreateDraftingDrawingSheetBuilder(Tag part, Tag edited, JAX_BASE_BUILDER** created)
{
    auto* builder = OM::NewObject<DraftingDrawingSheetBuilder>();
    builder->Start(part, OM::TagToTypedPointer<DrawingSheet>(edited));
    *created = builder;
    return 0;
}

const JAM::CreatorRegistrant s_create("OrvoOpen.Drawings.DraftingDrawingSheetCollection",
    "CreateDraftingDrawingSheetBuilder", &CreateDraftingDrawingSheetBuilder);

void Rescale(DrawingSheet& sheet, const Sheet::Scale& scale)
{
    const double factor = scale.numerator / scale.denominator;
    const bool isNew = factor != sheet.scaleNumerator / sheet.scaleDenominator;
    sheet.scaleNumerator = scale.numerator;
    sheet.scaleDenominator = scale.denominator;
    const std::vector<Tag> views = DWG_ask_views_of_drawing(sheet.GetTag());
    if (!isNew || views.empty())
        return;
    for (const Tag view : views)
        if (!VIEW_ask_parametric_scale(BrokenView::AskMaster(view)))
            OM::TagToTypedPointer<VIEW_base>(view)->scale = factor;

    // What stands on the sheet may reach into its views.
    for (const RM_displayable_entity* entity : OM::AskObjectsOfPart<RM_displayable_entity>(sheet.GetOwningPart()))
        if (ES_VDG_is_dependent_in_view(entity->GetTag(), sheet.GetTag()))
            UPDATE_log_entity_to_update(entity->GetTag());
}

}

void DraftingDrawingSheetBuilder::Start(Tag part, DrawingSheet* edited)
{
    SetOwningPart(edited ? edited->GetOwningPart() : part);
    SetObject(edited);
    m_isEditing = edited != nullptr;
    m_ScaleNumerator = m_ScaleDenominator = 1.0;
    if (edited)
        Read(*edited);
    else
        ProposeNextSheet();
    m_StandardMetricScale = Sheet::FindStandardScale(PART_millimetres, { m_ScaleNumerator, m_ScaleDenominator });
    m_StandardEnglishScale = Sheet::FindStandardScale(PART_inches, { m_ScaleNumerator, m_ScaleDenominator });
}

// It is like the one before it, and has the next free number.
void DraftingDrawingSheetBuilder::ProposeNextSheet()
{
    const std::vector<DrawingSheet*> sheets = OM::AskObjectsOfPart<DrawingSheet>(ask_owning_part());
    if (sheets.empty()) {
        constexpr int usualSize = 3;
        m_Units = PART_ask_units(ask_owning_part()) == PART_inches ? PART_inches : PART_millimetres;
        m_Height = Sheet::GetStandardHeightAndLength(m_Units, usualSize).height;
        m_Length = Sheet::GetStandardHeightAndLength(m_Units, usualSize).length;
    } else {
        ReadFormat(*sheets.back());
    }
    TakeNextName();
}

void DraftingDrawingSheetBuilder::TakeNextName()
{
    std::size_t number = Drawing::GetDrawingsInPart(ask_owning_part()).size();
    do
        m_Number = UString(std::to_string(++number));
    while (SetSheetName("Sheet " + m_Number.Get()) != 0);
}

void DraftingDrawingSheetBuilder::ReadFormat(const DrawingSheet& sheet)
{
    m_Units = sheet.units;
    m_Height = sheet.height;
    m_Length = sheet.length;
    m_ScaleNumerator = sheet.scaleNumerator;
    m_ScaleDenominator = sheet.scaleDenominator;
    m_ProjectionAngle = sheet.projectionAngle;
}

void DraftingDrawingSheetBuilder::Read(const DrawingSheet& sheet)
{
    ReadFormat(sheet);
    m_Option = Sheet::FindStandardSize(sheet.units, { sheet.height, sheet.length }) ? standardSize : customSize;
    m_Name = sheet.GetUserName();
    m_Number = sheet.number;
    m_SecondaryNumber = sheet.secondaryNumber;
    m_Revision = sheet.revision;
}

int DraftingDrawingSheetBuilder::SetSheetName(const UString& name)
{
    m_Name = name;
    return CheckName();
}

int DraftingDrawingSheetBuilder::CheckName() const
{
    if (std::ranges::all_of(m_Name->characters(), [](char32_t character) { return character == U' '; }))
        return nameIsEmpty;
    for (const DrawingSheet* sheet : OM::AskObjectsOfPart<DrawingSheet>(ask_owning_part()))
        if (sheet != AskObject() && sheet->GetUserName().equal_i(m_Name))
            return nameIsUsed;
    return 0;
}

int DraftingDrawingSheetBuilder::CheckReal(double value)
{
    return std::isfinite(value) && value > 0 ? 0 : notAboveZero;
}

std::optional<Sheet::Size> DraftingDrawingSheetBuilder::FindSize() const
{
    if (m_Option != useTemplate)
        return Sheet::Size { m_Height, m_Length };
    const std::vector<Sheet::Template>& templates = Sheet::GetTemplates(m_Units);
    const UString& location = m_Units == PART_inches ? m_EnglishTemplateLocation : m_MetricTemplateLocation;
    const auto chosen = std::ranges::find(templates, location, &Sheet::Template::location);
    return chosen == templates.end() ? std::nullopt : std::optional(chosen->size);
}

// A template is drawn full size.
Sheet::Scale DraftingDrawingSheetBuilder::GetScale() const
{
    if (m_Option == useTemplate)
        return { 1, 1 };
    const std::span<const Sheet::Scale> scales = Sheet::GetStandardScales(m_Units);
    const int index = m_Units == PART_inches ? m_StandardEnglishScale : m_StandardMetricScale;
    return index >= 0 && index < std::ssize(scales) ? scales[index]
                                                    : Sheet::Scale { m_ScaleNumerator, m_ScaleDenominator };
}

int DraftingDrawingSheetBuilder::Commit()
{
    const std::optional<Sheet::Size> size = FindSize();
    if (!size)
        return noTemplate;
    if (m_Option == useTemplate && CheckName())
        TakeNextName();
    const Sheet::Scale scale = GetScale();
    for (const int code : { CheckName(), CheckReal(size->height), CheckReal(size->length), CheckReal(scale.numerator),
             CheckReal(scale.denominator) })
        if (code)
            return code;

    if (!AskObject())
        SetObject(OM::TagToTypedPointer<DrawingSheet>(
            AddSheet(ask_owning_part(), m_Name, m_Units, size->height, size->length)));
    auto& sheet = static_cast<DrawingSheet&>(*AskObject());
    sheet.SetUserName(m_Name);
    ChangeUnits(sheet, m_Units);
    sheet.height = size->height;
    sheet.length = size->length;
    sheet.projectionAngle = m_ProjectionAngle;
    sheet.number = m_Number;
    sheet.secondaryNumber = m_SecondaryNumber;
    sheet.revision = m_Revision;
    Rescale(sheet, scale);
    return UPDATE_do_update_no_message();
}

std::optional<SheetNumberManager> GetSheetNumberManager(Tag part)
{
    if (!ExistsInLayout(part))
        return std::nullopt;
    return SheetNumberManager { Settings::GetString(SettingKind::Preference, "SheetNumberDelimiter") };
}

}
