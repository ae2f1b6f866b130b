#include "host/blocks/style/symbol_settings_blocks.h"

#include "host/annotation/dimension/dimension_style_builder.h"
#include "host/object_model/schema.h"

namespace Quor::AnnotUI {

OM_SCHEMA(UICompCommonPrefixSuffix, OM::Component, OM_ATTRIBUTE(0, m_diameterPlacement), OM_ATTRIBUTE(1, m_diameterSymbol),
    OM_ATTRIBUTE(2, m_radiusPlacement), OM_ATTRIBUTE(3, m_radiusSymbol), OM_ATTRIBUTE(4, m_chamferPlacement));
OM_SCHEMA(UICompDimensionChamfer, OM::Component, OM_ATTRIBUTE(0, m_chamferForm), OM_ATTRIBUTE(1, m_chamferSpacing),
    OM_ATTRIBUTE(2, m_chamferText));

void UICompCommonPrefixSuffix::set_default_configuration()
{
    m_diameterPlacement->set_title("Diameter Symbol Position");
    m_diameterSymbol->set_title("Diameter Symbol");
    m_radiusPlacement->set_title("Radius Symbol Position");
    m_radiusSymbol->set_title("Radius Symbol");
    m_chamferPlacement->set_title("Chamfer Symbol Position");
    for (UICOMP_enum* placement :
        std::initializer_list<UICOMP_enum*> { m_diameterPlacement, m_radiusPlacement, m_chamferPlacement })
        placement->set_titles({ "Before", "After", "None" });
}

void UICompDimensionChamfer::set_default_configuration()
{
    m_chamferForm->set_title("Chamfer Form");
    m_chamferForm->set_titles({ "Size and Angle", "Symbol and Size", "Size" });
    m_chamferSpacing->set_title("Spacing");
    m_chamferSpacing->set_lower_limit(0);
    m_chamferText->set_title("Symbol");
}

void UICompDimensionChamfer::ApplyDisablingLogic()
{
    using Style = Annot::DimensionStyleBuilder;
    m_chamferSpacing->set_visibility(m_chamferForm->ask_value() == Style::sizeAndAngle);
    m_chamferText->set_visibility(m_chamferForm->ask_value() == Style::symbolAndSize);
}

}
