/*
 * Edits a search criterion for datum targets in three groups: characteristics, parameters and
 * text. StartPage makes the builder and the tree, and LayOutPage places the rows that AskTables
 * lists. What the tables can't express, such as the items of the choices and their bitmaps, is set
 * field by field afterwards.
 */
#include "pmi/search/PMIUI_UICompSearchCriteriaDatumTarget.h"

#include "host/dialog/named_properties.h"
#include "host/system/localisation.h"

namespace Quor::PMIUI {

using namespace UI::FW;

namespace {

constexpr System::L10N::SourceTexts Localize { "PMIUI_UICompSearchCriteriaDatumTarget",
    "Menu->Information->PMI->Search" };

void OfferTargetTypes(UICOMP_enum* choice)
{
    // Titles and bitmaps are matched by place, so the two lists must keep the same order and
    // length, now eight. Annular, the fifth, shares the bitmap of Circular, the fourth.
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
    LayOutPage("Datum Target Details", "Specify datum target search criteria");
    SetEnumProperty(this, "DockPolicy", 0);

    LayOutGroup(m_characteristicsGroup, "Characteristics", { m_characteristicsTable1, m_characteristicsTable2 });
    OfferTargetTypes(m_datumTargetType);
    m_byDatumMovable->set_icon("movable_datum_target");
    // These texts have been through Localize already, so they are given as translated titles,
    // unlike the plain ones of the target type.
    m_datumMovable->set_translated_titles(
        { Localize("PMISearchMovableNo", "No"), Localize("PMISearchMovableYes", "Yes") });

    LayOutGroup(m_parametersGroup, "Parameters", { m_parametersTable });
    SetLogicalProperty(m_heightValue, "Group", false);

    LayOutGroup(m_textGroup, "Text", { m_textTable });
}

std::vector<CriteriaTable> UICompSearchCriteriaDatumTarget::AskTables() const
{
    // The order here is that of display, not of the state numbers: the movable row has 514 but
    // stands between 502 and 504. A new row needs a number that no other row of this page uses.
    // The label has its own table because its row ends in a text, while the rows of the next one
    // end in a choice.
    return {
        { m_characteristicsTable1, 2,
            { { { 500, "byDatumTargetLabel" }, "Datum Identifier", m_byDatumTargetLabel, nullptr,
                m_datumTargetLabelText } } },
        { m_characteristicsTable2, 2,
            {
                { { 502, "byDatumTargetType" }, "Target Type", m_byDatumTargetType, m_datumTargetType },
                { { 514, "byDatumMovable" }, Localize("PMISearchDatumTargetMovable", "Movable"), m_byDatumMovable,
                    m_datumMovable },
            } },
        { m_parametersTable, 3,
            {
                { { 504, "byWidth" }, "Width", m_byWidth, m_widthType, nullptr, m_widthValue },
                { { 506, "byHeight" }, "Height", m_byHeight, m_heightType, nullptr, m_heightValue },
                { { 508, "byOuterDiameter" }, "Outer Diameter", m_byOuterDiameter, m_outerDiameterType, nullptr,
                    m_outerDiameterValue },
                { { 510, "byInnerDiameter" }, "Inner Diameter", m_byInnerDiameter, m_innerDiameterType, nullptr,
                    m_innerDiameterValue },
            } },
        { m_textTable, 3, { { { 512, "byText" }, "Text", m_byText, m_textType, m_text } } },
    };
}

}
