/*
 * Prepares the fields of a hatch's fill and chooses between two fields titled "Pattern": the kind
 * of an area fill or the pattern of a crosshatch. init binds the fields to the builder, and the
 * visibility methods keep the two from being shown together.
 */
#include "host/blocks/hatch/hatch_fill_settings_block.h"

#include "host/object_model/schema.h"

namespace Quor::AnnotUI {

OM_SCHEMA(UICompHatchFillSettings, OM::Component, OM_ATTRIBUTE(0, m_fillKind), OM_ATTRIBUTE(1, m_pattern),
    OM_ATTRIBUTE(2, m_distance), OM_ATTRIBUTE(3, m_angle), OM_ATTRIBUTE(4, m_color), OM_ATTRIBUTE(5, m_applyToAll));

void UICompHatchFillSettings::init(OM::MethodicObject* settings)
{
    Base::init(settings);
    create_tree(settings, true);
}

void UICompHatchFillSettings::set_default_configuration()
{
    constexpr int lastColor = 216;
    m_fillKind->set_title("Pattern");
    m_fillKind->set_titles({ "Cork or Felt", "Sound Insulation", "Concrete", "Earth", "Rock", "Sand", "Liquids",
        "Wood Across Grain", "Wood Along Grain", "Solid Fill" });
    m_pattern->set_title("Pattern");
    m_pattern->set_titles(Annot::AskCrosshatchPatterns());
    m_distance->set_title("Distance");
    m_distance->set_lower_limit(0);
    // The limit itself is excluded, so a distance of 0 is refused.
    m_distance->set_min_inclusive(false);
    m_angle->set_title("Angle");
    m_color->set_title("Color");
    m_color->set_lower_limit(0);
    m_color->set_upper_limit(lastColor);
    m_applyToAll->set_title("Apply to All from Same Component");
    m_applyToAll->SetReadWrite(false);
    ConfigureApplyToAllFromSameComp(false);
    SetAllowFillKinds(true);
}

void UICompHatchFillSettings::ProcessCrosshatchDefinitionFile()
{
    const std::vector<UString> patterns = Annot::AskCrosshatchPatterns();
    // The title is read before set_titles replaces the list, because the index may shift: a
    // pattern that moves from 2 to 3 gets value 3, and one that is gone falls back to 0.
    const auto chosen = std::ranges::find(patterns, m_pattern->ask_current_item_title());
    m_pattern->set_titles(patterns);
    m_pattern->set_value(chosen == patterns.end() ? 0 : static_cast<int>(chosen - patterns.begin()));
}

void UICompHatchFillSettings::SetAllowFillKinds(bool allow)
{
    // Without a builder of this type the cast gives null, and the crosshatch pattern is shown.
    const auto* settings = OM::Cast<Annot::HatchFillSettingsBuilder>(ask_component());
    m_fillKind->set_visibility(allow && settings && settings->isAreaFill);
    m_pattern->set_visibility(!m_fillKind->ask_visibility());
}

void UICompHatchFillSettings::SetPatternVisibility(bool visible)
{
    m_pattern->set_visibility(visible && !m_fillKind->ask_visibility());
}

}
