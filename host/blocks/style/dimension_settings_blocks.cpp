#include "host/blocks/style/dimension_settings_blocks.h"

#include "host/annotation/dimension/dimension_style_builder.h"
#include "host/dialog/framework.h"
#include "host/interfaces/dimensions.h"
#include "host/object_model/schema.h"
#include "host/system/numbers.h"

namespace Quor::AnnotUI {

OM_SCHEMA(UICompDimensionSettingsBlock, OM::AbstractComponent);
OM_SCHEMA(UICompDeviationField, OM::Component);
OM_SCHEMA(UICompToleranceSettings, OM::Component, OM_ATTRIBUTE(0, m_toleranceType), OM_ATTRIBUTE(1, m_fitHoleLetter),
    OM_ATTRIBUTE(2, m_fitHoleGrade), OM_ATTRIBUTE(3, m_fitShaftLetter), OM_ATTRIBUTE(4, m_fitShaftGrade),
    OM_ATTRIBUTE(5, m_fitDisplay), OM_ATTRIBUTE(6, m_toleranceAlignment), OM_ATTRIBUTE(7, m_toleranceScale),
    OM_ATTRIBUTE(8, m_toleranceDisplay), OM_ATTRIBUTE(9, m_toleranceText), OM_ATTRIBUTE(10, m_lowerToleranceText));
OM_SCHEMA(UICompDimensionTextSettings, OM::Component, OM_ATTRIBUTE(0, m_textOutside),
    OM_ATTRIBUTE(1, m_textOrientation), OM_ATTRIBUTE(2, m_leaderSide), OM_ATTRIBUTE(3, m_nominalPrecision),
    OM_ATTRIBUTE(4, m_narrowDisplay));
OM_SCHEMA(UICompDimensionSettings, OM::Component, OM_ATTRIBUTE(0, m_calloutSettings), OM_ATTRIBUTE(1, m_tolerance),
    OM_ATTRIBUTE(2, m_text));
OM_SCHEMA(UICompOrdinateSettings, OM::Component, OM_ATTRIBUTE(0, m_originSymbol), OM_ATTRIBUTE(1, m_positiveDirection),
    OM_ATTRIBUTE(2, m_doglegCreation), OM_ATTRIBUTE(3, m_doglegAngle), OM_ATTRIBUTE(4, m_doglegOffset),
    OM_ATTRIBUTE(5, m_arrowDisplay), OM_ATTRIBUTE(6, m_clipDimensionLine), OM_ATTRIBUTE(7, m_ordinateTextOrientation),
    OM_ATTRIBUTE(8, m_ordinateTextSide));
OM_SCHEMA(UICompDimensionSetOffset, OM::Component, OM_ATTRIBUTE(0, m_chainOffset), OM_ATTRIBUTE(1, m_baselineOffset));

namespace {

void Offer(UICOMP_enum* choice, const char* title, const std::vector<UString>& items)
{
    choice->set_title(title);
    choice->set_titles(items);
}

DYN_POP_item_s MakeCascade(UICOMP_enum* choice)
{
    DYN_POP_item_s cascade { .type = DYN_POP_item_s::cascade, .label = choice->ask_title() };
    for (int i = 0; i < choice->ask_num_items(); i++)
        cascade.subitems.push_back({ .type = DYN_POP_item_s::toggle,
            .state = i == choice->ask_value() ? DYN_POP_item_s::on : DYN_POP_item_s::off,
            .label = choice->ask_item_title(i).utf8_str(),
            .index = i,
            .action = [=] { choice->user_choose(i); } });
    return cascade;
}

}

std::vector<DYN_POP_item_s> UICompDimensionSettingsBlock::ListMenuItems() const
{
    std::vector<DYN_POP_item_s> items;
    for (UICOMP_enum* choice : GetMenuChoices())
        if (choice->CanTakeInput())
            items.push_back(MakeCascade(choice));
    return items;
}

int UICompDimensionSettingsBlock::ask_num_popup_items(GIT_popup_event_s*)
{
    return static_cast<int>(ListMenuItems().size());
}

int UICompDimensionSettingsBlock::ask_popup_items(GIT_popup_event_s*, DYN_POP_item_s** items)
{
    int count = 0;
    for (DYN_POP_item_s& item : ListMenuItems())
        *items[count++] = std::move(item);
    return count;
}

bool ShowAllDecimals(Annot::DimensionStyleBuilder& style, const UString& deviation)
{
    const int decimals =
        STR_count_decimals(STR_write_number(STR_read_entered_number(deviation.utf8_str()).value_or(0)));
    if (decimals <= style.GetTolerancePrecision())
        return false;
    Journalled<JA::DimensionStyleBuilder>().SetTolerancePrecision(&style, decimals);
    return true;
}

std::optional<Property::Value> UICompDeviationField::read_entry(const UString& text)
{
    if (STR_read_entered_number(text.utf8_str()))
        return text;
    UIFW_ask_uifw()->error(this, 0, "This is not a number that the field can take.");
    return std::nullopt;
}

bool UICompDeviationField::ShowAllDecimals()
{
    auto* style = OM::Cast<Annot::DimensionStyleBuilder>(ask_component());
    return style && AnnotUI::ShowAllDecimals(*style, ask_value());
}

UICOMP* UICompToleranceSettings::GetTextField() const
{
    const bool hasOnlyLower = m_toleranceType->ask_value() == Annot::DimensionStyleBuilder::lowerOnly;
    return hasOnlyLower ? m_lowerToleranceText : m_toleranceText;
}

std::vector<UICOMP*> UICompToleranceSettings::GetFitFields() const
{
    return { m_fitHoleLetter, m_fitHoleGrade, m_fitShaftLetter, m_fitShaftGrade, m_fitDisplay, m_toleranceAlignment,
        m_toleranceScale };
}

void UICompToleranceSettings::set_default_configuration()
{
    Offer(m_toleranceType, "Tolerance",
        { "No Tolerance", "Plus and Minus", "Bilateral", "Unilateral +", "Unilateral -", "+ Limit, 2 Lines",
            "- Limit, 2 Lines", "+ Limit, 1 Line", "- Limit, 1 Line", "Limits and Fits", "Basic", "Reference",
            "Diameter Reference", "Not to Scale", "Basic, Not to Scale" });
    m_fitHoleLetter->set_title("Hole Deviation");
    m_fitHoleGrade->set_title("Hole Grade");
    m_fitShaftLetter->set_title("Shaft Deviation");
    m_fitShaftGrade->set_title("Shaft Grade");
    Offer(m_fitDisplay, "Fit", { "Hole and Shaft", "Hole", "Shaft" });
    Offer(m_toleranceAlignment, "Alignment", { "Middle", "Top", "Bottom" });
    m_toleranceScale->set_title("Tolerance Scale");
    m_toleranceScale->set_lower_limit(0);
    m_toleranceScale->set_min_inclusive(false);
    Offer(m_toleranceDisplay, "Tolerance Display", { "One Line", "Two Lines" });
    m_toleranceText->set_title("Deviation");
    m_lowerToleranceText->set_title("Lower Deviation");
}

void UICompToleranceSettings::ApplyDisablingLogic()
{
    using Style = Annot::DimensionStyleBuilder;
    const int type = m_toleranceType->ask_value();
    for (UICOMP* field : GetFitFields())
        field->set_visibility(type == Style::limitsAndFits);
    m_toleranceDisplay->set_visibility(Style::plusMinus <= type && type <= Style::lowerOnly);
    m_toleranceText->set_visibility(Style::ShowsUpperText(type));
    m_lowerToleranceText->set_visibility(Style::ShowsLowerText(type));
}

void UICompDimensionTextSettings::set_default_configuration()
{
    Offer(m_textOutside, "Arrows", { "Inside", "Outside" });
    Offer(m_textOrientation, "Text Orientation", { "Horizontal", "Aligned", "Perpendicular" });
    Offer(m_leaderSide, "Leader Side", { "Inferred", "Left", "Right" });
    Offer(m_nominalPrecision, "Decimal Places", { "0", "1", "2", "3", "4", "5", "6" });
    Offer(m_narrowDisplay, "Narrow Display", { "None", "With Leader" });
}

void UICompDimensionSettings::set_default_configuration()
{
    Offer(m_calloutSettings, "Callout Settings", { "Texts", "Depths" });
    m_calloutSettings->set_visibility(false);
}

std::vector<UICOMP*> UICompOrdinateSettings::GetArrowLineFields() const
{
    return { m_doglegCreation, m_doglegAngle, m_doglegOffset, m_arrowDisplay, m_clipDimensionLine };
}

void UICompOrdinateSettings::set_default_configuration()
{
    Offer(m_originSymbol, "Origin Symbol", { "Zero", "None" });
    Offer(
        m_positiveDirection, "Positive Direction", { "All", "Upper Right", "Upper Left", "Lower Right", "Lower Left" });
    Offer(m_doglegCreation, "Jog", { "Without", "With", "Inferred" });
    m_doglegAngle->set_title("Jog Angle");
    m_doglegOffset->set_title("Jog Offset");
    Offer(m_arrowDisplay, "Dimension Line", { "None", "All" });
    Offer(m_ordinateTextOrientation, "Text Orientation", { "Horizontal", "Aligned" });
    Offer(m_ordinateTextSide, "Text Side", { "Inferred", "Left", "Right" });
}

void UICompDimensionSetOffset::set_default_configuration()
{
    m_chainOffset->set_title("Chain Offset");
    m_baselineOffset->set_title("Baseline Offset");
}

}
