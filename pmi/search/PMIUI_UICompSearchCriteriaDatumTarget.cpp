#include "pmi/search/PMIUI_UICompSearchCriteriaDatumTarget.h"

#include "host/dialog/named_properties.h"
#include "host/system/localisation.h"

namespace Quor::PMIUI {

using namespace UI::FW;

namespace {

UString Localize(const char* key, const char* text)
{
    return System::L10N::Localize("PMIUI_UICompSearchCriteriaDatumTarget", key, text, "Menu->Information->PMI->Search");
}

void OfferTargetTypes(UICOMP_enum* choice)
{
    choice->set_titles({ "##232Point", "##70Line", "##13Rectangular", "##26Circular", "Annular", "##63Spherical",
        "##36Cylindrical", "Arbitrary" });
    choice->set_bitmaps({ "target_to_targetpoint", "target_to_line", "target_to_rectarea", "target_to_circarea",
        "target_to_circarea", "target_to_sphericalarea", "target_to_cylinder", "target_to_freearea" });
    SetLogicalProperty(choice, "HQBitmap", true);
}

}

void UICompSearchCriteriaDatumTarget::init(OM::MethodicObject* criterion)
{
    Base::init(criterion);
    StartPage(criterion, &JA::SearchModelViewCollection::CreateDatumTargetCriteriaBuilder,
        "Create search_criteria_datum_target Feature Builder Failed");
}

void UICompSearchCriteriaDatumTarget::set_default_configuration()
{
    ConfigurePage("Datum Target Details", "Specify datum target search criteria");
    SetEnumProperty(this, "DockPolicy", 0);

    ConfigureGroup(m_characteristicsGroup, "Characteristics", { m_characteristicsTable1, m_characteristicsTable2 });
    ConfigureTable(m_characteristicsTable1, 2, { m_byDatumTargetLabel, m_datumTargetLabelText });
    ConfigureTable(
        m_characteristicsTable2, 2, { m_byDatumTargetType, m_datumTargetType, m_byDatumMovable, m_datumMovable });
    OfferTargetTypes(m_datumTargetType);
    m_byDatumMovable->set_icon("movable_datum_target");
    m_datumMovable->set_translated_titles(
        { Localize("PMISearchMovableNo", "No"), Localize("PMISearchMovableYes", "Yes") });

    ConfigureGroup(m_parametersGroup, "Parameters", { m_parametersTable });
    ConfigureTable(m_parametersTable, 3,
        { m_byWidth, m_widthType, m_widthValue, m_byHeight, m_heightType, m_heightValue, m_byOuterDiameter,
            m_outerDiameterType, m_outerDiameterValue, m_byInnerDiameter, m_innerDiameterType, m_innerDiameterValue });
    SetLogicalProperty(m_heightValue, "Group", false);

    ConfigureGroup(m_textGroup, "Text", { m_textTable });
    ConfigureTable(m_textTable, 3, { m_byText, m_textType, m_text });
}

auto UICompSearchCriteriaDatumTarget::AskRows() const -> std::vector<Row>
{
    return {
        { "Datum Identifier", m_byDatumTargetLabel, nullptr, m_datumTargetLabelText },
        { "Target Type", m_byDatumTargetType, m_datumTargetType },
        { "Width", m_byWidth, m_widthType, nullptr, m_widthValue },
        { "Height", m_byHeight, m_heightType, nullptr, m_heightValue },
        { "Outer Diameter", m_byOuterDiameter, m_outerDiameterType, nullptr, m_outerDiameterValue },
        { "Inner Diameter", m_byInnerDiameter, m_innerDiameterType, nullptr, m_innerDiameterValue },
        { "Text", m_byText, m_textType, m_text },
        { Localize("PMISearchDatumTargetMovable", "Movable"), m_byDatumMovable, m_datumMovable },
    };
}

}
