#pragma once

#include "host/blocks/style/settings_blocks.h"
#include "host/controls/choice_field.h"
#include "host/controls/number_fields.h"
#include "host/controls/text_field.h"

// The symbols with which radii, diameters and chamfers are written.
namespace Quor::AnnotUI {

class UICompCommonPrefixSuffix : public DraftingUI::UICompBaseBlock {
    OM_CLASS(UICompCommonPrefixSuffix, DraftingUI::UICompBaseBlock)
public:
    UICOMP* GetDiameterPlacement() const { return m_diameterPlacement; }
    UICOMP* GetDiameterSymbol() const { return m_diameterSymbol; }
    UICOMP* GetRadiusPlacement() const { return m_radiusPlacement; }
    UICOMP* GetRadiusSymbol() const { return m_radiusSymbol; }
    UICOMP* GetChamferPlacement() const { return m_chamferPlacement; }

    void set_default_configuration() override;

private:
    OM_CHILD(UICOMP_enum, m_diameterPlacement);
    OM_CHILD(UICOMP_string, m_diameterSymbol);
    OM_CHILD(UICOMP_enum, m_radiusPlacement);
    OM_CHILD(UICOMP_string, m_radiusSymbol);
    OM_CHILD(UICOMP_enum, m_chamferPlacement);
};

class UICompDimensionChamfer : public DraftingUI::UICompBaseBlock {
    OM_CLASS(UICompDimensionChamfer, DraftingUI::UICompBaseBlock)
public:
    UICOMP* GetFormField() const { return m_chamferForm; }

    void set_default_configuration() override;

private:
    void ApplyDisablingLogic() override;

    OM_CHILD(UICOMP_enum, m_chamferForm);
    OM_CHILD(UICOMP_double, m_chamferSpacing);
    OM_CHILD(UICOMP_string, m_chamferText);
};

}
