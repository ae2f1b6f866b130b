#pragma once

#include "host/blocks/style/settings_blocks.h"
#include "host/controls/choice_field.h"
#include "host/controls/number_fields.h"
#include "host/controls/text_field.h"
#include "host/controls/toggles.h"
#include "host/dialog/context_menu.h"

namespace Quor::Annot {
class DimensionStyleBuilder;
}

// The settings of a dimension that the user changes on the screen, beside the dimension.

namespace Quor::AnnotUI {

// Some of them.
class UICompDimensionSettingsBlock : public DraftingUI::UICompBaseBlock {
    OM_CLASS(UICompDimensionSettingsBlock, DraftingUI::UICompBaseBlock)
public:
    int ask_num_popup_items(GIT_popup_event_s* event) override;
    int ask_popup_items(GIT_popup_event_s* event, DYN_POP_item_s** items) override;

protected:
    // The context menu has a cascade for each.
    virtual std::vector<UICOMP_enum*> GetMenuChoices() const = 0;

private:
    std::vector<DYN_POP_item_s> ListMenuItems() const;
};

// The tolerance gets as many decimals as this deviation that the user has typed. False when it has them already.
bool ShowAllDecimals(Annot::DimensionStyleBuilder& style, const UString& deviation);

// How far the size may lie from the value: takes only numbers.
class UICompDeviationField : public UICOMP_string {
    OM_CLASS(UICompDeviationField, UICOMP_string)
protected:
    std::optional<Property::Value> read_entry(const UString& text) override;
    void on_entry() override { ShowAllDecimals(); }
    bool on_same_entry() override { return ShowAllDecimals(); }

private:
    bool ShowAllDecimals();
};

class UICompToleranceSettings : public UICompDimensionSettingsBlock {
    OM_CLASS(UICompToleranceSettings, UICompDimensionSettingsBlock)
public:
    UICOMP* GetTypeField() const { return m_toleranceType; }
    UICOMP* GetDisplayField() const { return m_toleranceDisplay; }
    UICOMP* GetTextField() const;  // The first one that is shown
    std::vector<UICOMP*> GetTextFields() const { return { m_toleranceText, m_lowerToleranceText }; }
    std::vector<UICOMP*> GetFitFields() const;

    void set_default_configuration() override;

private:
    void ApplyDisablingLogic() override;
    std::vector<UICOMP_enum*> GetMenuChoices() const override { return { m_toleranceType }; }

    OM_CHILD(UICOMP_enum, m_toleranceType);
    OM_CHILD(UICOMP_string, m_fitHoleLetter);
    OM_CHILD(UICOMP_string, m_fitHoleGrade);
    OM_CHILD(UICOMP_string, m_fitShaftLetter);
    OM_CHILD(UICOMP_string, m_fitShaftGrade);
    OM_CHILD(UICOMP_enum, m_fitDisplay);
    OM_CHILD(UICOMP_enum, m_toleranceAlignment);
    OM_CHILD(UICOMP_double, m_toleranceScale);
    OM_CHILD(UICOMP_enum, m_toleranceDisplay);
    OM_CHILD(UICompDeviationField, m_toleranceText);
    OM_CHILD(UICompDeviationField, m_lowerToleranceText);
};

// Where the text stands, and how many decimals it shows.
class UICompDimensionTextSettings : public UICompDimensionSettingsBlock {
    OM_CLASS(UICompDimensionTextSettings, UICompDimensionSettingsBlock)
public:
    UICOMP_enum* GetOutsideField() const { return m_textOutside; }
    UICOMP* GetOrientationField() const { return m_textOrientation; }
    UICOMP* GetLeaderSideField() const { return m_leaderSide; }
    UICOMP* GetPrecisionField() const { return m_nominalPrecision; }
    UICOMP* GetNarrowDisplayField() const { return m_narrowDisplay; }

    void set_default_configuration() override;

private:
    std::vector<UICOMP_enum*> GetMenuChoices() const override { return { m_textOrientation }; }

    OM_CHILD(UICOMP_enum, m_textOutside);
    OM_CHILD(UICOMP_enum, m_textOrientation);
    OM_CHILD(UICOMP_enum, m_leaderSide);
    OM_CHILD(UICOMP_enum, m_nominalPrecision);
    OM_CHILD(UICOMP_enum, m_narrowDisplay);
};

// All of them, as the style block of a dimension holds them.
class UICompDimensionSettings : public DraftingUI::UICompBaseBlock {
    OM_CLASS(UICompDimensionSettings, DraftingUI::UICompBaseBlock)
public:
    // Which settings of a hole callout are shown; 0 its texts.
    UICOMP_enum* GetCalloutSettingsControl() const { return m_calloutSettings; }

    UICompToleranceSettings* GetTolerance() const { return m_tolerance; }
    UICompDimensionTextSettings* GetText() const { return m_text; }

    void set_default_configuration() override;

private:
    OM_CHILD(UICOMP_enum, m_calloutSettings);
    OM_CHILD(UICompToleranceSettings, m_tolerance);
    OM_CHILD(UICompDimensionTextSettings, m_text);
};

// The origin, the lines and the text of an ordinate dimension.
class UICompOrdinateSettings : public UICompDimensionSettingsBlock {
    OM_CLASS(UICompOrdinateSettings, UICompDimensionSettingsBlock)
public:
    UICOMP* GetOriginSymbolField() const { return m_originSymbol; }
    UICOMP* GetTextOrientationField() const { return m_ordinateTextOrientation; }
    UICOMP* GetTextSideField() const { return m_ordinateTextSide; }
    UICOMP_toggle* GetClipToggle() const { return m_clipDimensionLine; }

    std::vector<UICOMP*> GetExtensionLineFields() const { return { m_originSymbol, m_positiveDirection }; }
    std::vector<UICOMP*> GetArrowLineFields() const;

    void set_default_configuration() override;

private:
    std::vector<UICOMP_enum*> GetMenuChoices() const override
    {
        return { m_ordinateTextOrientation, m_doglegCreation };
    }

    OM_CHILD(UICOMP_enum, m_originSymbol);
    OM_CHILD(UICOMP_enum, m_positiveDirection);
    OM_CHILD(UICOMP_enum, m_doglegCreation);
    OM_CHILD(UICOMP_double, m_doglegAngle);
    OM_CHILD(UICOMP_double, m_doglegOffset);
    OM_CHILD(UICOMP_enum, m_arrowDisplay);
    OM_CHILD(UICOMP_toggle, m_clipDimensionLine);
    OM_CHILD(UICOMP_enum, m_ordinateTextOrientation);
    OM_CHILD(UICOMP_enum, m_ordinateTextSide);
};

// From one member of a set to the next.
class UICompDimensionSetOffset : public DraftingUI::UICompBaseBlock {
    OM_CLASS(UICompDimensionSetOffset, DraftingUI::UICompBaseBlock)
public:
    UICOMP_double* GetChainOffset() const { return m_chainOffset; }
    UICOMP_double* GetBaselineOffset() const { return m_baselineOffset; }

    void set_default_configuration() override;

private:
    OM_CHILD(UICOMP_double, m_chainOffset);
    OM_CHILD(UICOMP_double, m_baselineOffset);
};

}
