/*
 * Supplies the starting look of hatches, the crosshatch preferences and the default tolerance for
 * joining boundary curves. Values come from the settings, and lengths depend on the units of the
 * work part or the active drawing. HatchFillSettingsBuilder carries a look between a hatch and its
 * editor as one preferences structure.
 */
#include "host/annotation/hatch/fill_settings.h"

#include "host/drawing/sheets.h"
#include "host/object_model/schema.h"
#include "host/part/lengths.h"
#include "host/system/settings.h"

namespace Quor {

using System::SettingDefault;
using System::SettingKind;
using System::Settings;

namespace {

const SettingDefault s_defaults[] = {
    { SettingKind::Preference, "CrosshatchMargin", 25.0 },
    { SettingKind::Preference, "CrosshatchApparentMode", true },
    { SettingKind::Preference, "CrosshatchPatterns",
        std::vector<std::string> { "General", "Steel", "Brass", "Aluminium", "Rubber", "Insulation", "Glass" } },
};
const Headless::LengthSetting s_distanceTolerance(
    SettingKind::CustomerDefault, "Drafting_distanceTolerance", 0.01, 0.0004);

}

ANN_hatch_fill_preferences_s ANN_GBL_ask_hatch_fill_preferences()
{
    // Only the distance depends on units; the other members keep the defaults of the structure,
    // such as an angle of 45.
    return { .distance = Headless::ByWorkUnits(4, 0.125) };
}

double ANN_GBL_AskXhatchMargin() { return Settings::GetDouble(SettingKind::Preference, "CrosshatchMargin"); }

bool ANN_GBL_AskXhatchApparentMode() { return Settings::GetLogical(SettingKind::Preference, "CrosshatchApparentMode"); }

namespace Annot {

OM_SCHEMA(HatchFillSettingsBuilder, OM::ModelClass);

std::vector<UString> AskCrosshatchPatterns()
{
    const std::vector<std::string> names = Settings::GetStrings(SettingKind::Preference, "CrosshatchPatterns");
    return { names.begin(), names.end() };
}

ANN_hatch_fill_preferences_s HatchFillSettingsBuilder::GetPreferences() const
{
    // Fill kinds count from 0 here but from 1 in the structure, so solidFill, 9, is stored as
    // material 10. SetPreferences takes the 1 off again, and both must change together.
    return { m_FillKind + 1, m_Pattern, m_Color, m_Distance, m_Angle };
}

void HatchFillSettingsBuilder::SetPreferences(const ANN_hatch_fill_preferences_s& preferences)
{
    m_FillKind = preferences.material - 1;
    m_Pattern = preferences.pattern;
    m_Color = preferences.color;
    m_Distance = preferences.distance;
    m_Angle = preferences.angle;
}

double CustomerDefault::GetDraftingDistanceToleranceDefault()
{
    // A drawing can have other units than the work part, so its own units decide while one is
    // active.
    const Tag drawing = Drafting::ContextUtils::GetActiveDrawingQuiet();
    return drawing ? s_distanceTolerance.Get(PART_units(DWG_ask_units(drawing))) : s_distanceTolerance.Get();
}

}

}
