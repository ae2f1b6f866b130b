/*
 * Builds the page on which a feature control frame criterion is edited, and keeps its indicator
 * rows in step with the frame style. The setup lays out the page first, then fills the three
 * groups of controls one after another. AskTables describes the rows as toggle, menu and operand,
 * and takes the indicator rows from AskIndicatorRows. The setup and the visibility pass loop over
 * that same list, so a kind of indicator added there reaches all three. After construction and at
 * each update, the visibility pass works out the state of the indicator rows afresh from the
 * current values of the controls.
 */
#include "pmi/search/PMIUI_UICompSearchCriteriaFeatureControlFrame.h"

#include "common/choices.h"
#include "host/annotation/tolerance/frame_data.h"
#include "host/dialog/named_properties.h"
#include "host/pmi/search/criteria_rows.h"
#include "host/system/localisation.h"

namespace Quor::PMIUI {

using namespace UI::FW;

namespace {

constexpr System::L10N::SourceTexts Localize { "PMIUI_UICompSearchCriteriaFeatureControlFrame",
    "Information->PMI->Search" };

// ConfigureIndicatorVisibility compares the value of this menu with Annot::compositeFrame, so a
// change to the entries or their order has to keep that comparison true.
constexpr Choice frameStyles[] {
    { "Single Frame", "frame_single" },
    { "Composite Frame", "frame_composite" },
};
// The second name can't be derived from the title: the profile of a line uses "tophalfcircle" and
// the axis intersection "quantity_drafting". A new entry needs its own.
constexpr Choice characteristics[] {
    { "Straightness", "straightness" },
    { "Flatness", "flatness" },
    { "Circularity", "circularity" },
    { "Cylindricity", "cylindricity" },
    { "Profile Of a Line", "tophalfcircle" },
    { "Profile Of a Surface", "tophalfmoon" },
    { "Angularity", "angularity" },
    { "Perpendicularity", "perpendicularity" },
    { "Parallelism", "parallelism" },
    { "##38Position", "position" },
    { "Concentricity", "concentricity" },
    { "Symmetry", "symmetry" },
    { "Circular Runout", "runout_circular" },
    { "Total Runout", "runout_total" },
    { "Axis Intersection", "quantity_drafting" },
};
constexpr Choice zoneShapes[] {
    { "##576None", "blank" },
    { "Diameter", "phi" },
    { "Spherical Diameter", "phi_s" },
    { "##25Square", "square" },
};

// The bitmaps pair with the menu's titles by position. Both callers set the titles in the order
// none, least, maximum, regardless of size, so a title added or moved there needs the same change
// here.
void ShowMaterialConditionsAsIcons(UICOMP_enum* choice)
{
    choice->set_bitmaps({ "blank_sc", "circle_l_sc", "circle_m_sc", "circle_s_sc" });
    SetLogicalProperty(choice, "IconsOnly", true);
}

}

void UICompSearchCriteriaFeatureControlFrame::init(OM::MethodicObject* criterion)
{
    Base::init(criterion);
    StartPage(criterion, &JA::SearchModelViewCollection::CreateFeatureControlFrameCriteriaBuilder,
        "Create search_criteria_feature_control_frame Feature Builder Failed");
}

void UICompSearchCriteriaFeatureControlFrame::set_default_configuration()
{
    // One blank serves as the general blank and as the title of the text and number menus, so that
    // those menus show no words of their own beside the toggles.
    const UString blank = Localize("blankSpaceString", " ");
    LayOutPage("Feature Control Frame Details", "Specify feature control frame search criteria",
        { .blank = blank,
            .textTitle = blank,
            .numberTitle = blank,
            .translatedMatches = {
                Localize("textMachingEnumValues1", "Equals"), Localize("textMachingEnumValues2", "Contains") } });
    SetEnumProperty(this, "DockPolicy", 0);
    ConfigureCharacteristics();
    ConfigureModifiers();
    ConfigureDatumReference();
}

void UICompSearchCriteriaFeatureControlFrame::ConfigureCharacteristics()
{
    LayOutGroup(m_characteristicsGroup, "Characteristics",
        { m_frameStyleType, m_characteristicsTable1, m_characteristicsTable2, m_characteristicsTable3,
            m_characteristicsTable4 });
    SetStringProperty(m_frameStyleType, "Title", " Frame Style");
    SetChoices(*m_frameStyleType, frameStyles);
    m_frameStyleType->SetShowShortcutsAllowed(false);
    // The frame style stands in the group itself and in none of the tables, so it has no toggle.
    // Its attachments are cleared only after LayOutGroup has been given the menu.
    UIFW_dialog_layout* layout = m_frameStyleType->ask_dialog_layout();
    layout->set_top_attachment(nullptr);
    layout->set_left_attachment(nullptr);
    layout->set_right_attachment(nullptr);

    SetChoices(*m_characteristicType, characteristics);
    m_characteristicType->SetShowShortcutsAllowed(false);
    SetIntProperty(m_toleranceText, "MaxTextLength", 0);
    m_toleranceMCMType->set_titles(
        { "##575None", "Least Material Condition", "Maximum Material Condition", "Regardless of Feature Size" });
    ShowMaterialConditionsAsIcons(m_toleranceMCMType);
    SetChoices(*m_zoneShapeType, zoneShapes);

    // "Yes" comes before "No" in each of these menus, and ConfigureIndicatorVisibility compares
    // the first one with PMI::PresenceRow::no, so the order can't be swapped here alone.
    for (const CriteriaRow& row : AskIndicatorRows()) {
        row.choice->set_translated_titles({ Localize("indicatorTypeYes", "Yes"), Localize("indicatorTypeNo", "No") });
        row.choice->set_width(GetEnumWidth());
    }
}

void UICompSearchCriteriaFeatureControlFrame::ConfigureModifiers()
{
    LayOutGroup(m_toleranceModifierGroup, "Tolerance Modifiers",
        { m_toleranceModifiersTable1, m_toleranceModifiersTable2, m_toleranceModifiersTable3 });
    m_statisticalType->set_titles({ "Yes", "##133No" });
    m_tangentPlaneType->set_titles({ "Yes", "##134No" });
    m_freeStateType->set_titles({ "Yes", "##135No" });
    m_circleUType->set_titles({ "Yes", "##136No" });
    m_projectedType->set_titles({ "Yes", "##137No" });
    // Only the menus of the first modifier table get the common width. Circle U and Projected
    // share their table with value rows and are left as they are.
    for (UICOMP_enum* choice :
        std::initializer_list<UICOMP_enum*> { m_statisticalType, m_tangentPlaneType, m_freeStateType })
        choice->set_width(GetEnumWidth());
    SetIntProperty(m_maximumText, "MaxTextLength", 0);
}

void UICompSearchCriteriaFeatureControlFrame::ConfigureDatumReference()
{
    LayOutGroup(m_datumReferenceGroup, Localize("anyDatumReferenceTitle", "Any Datum Reference"),
        { m_datumReferencesTable, m_extendedTextTable });
    // The datum row has a text field but no menu, so the width is set on the text itself.
    m_datumText->set_width(GetDoubleWidth());
    m_datumMCMType->set_translated_titles(
        { Localize("datumMCMEnumValues1", "None"), Localize("datumMCMEnumValues2", "Least Material Condition"),
            Localize("datumMCMEnumValues3", "Maximum Material Condition"),
            Localize("datumMCMEnumValues4", "Regardless of Feature Size") });
    ShowMaterialConditionsAsIcons(m_datumMCMType);
}

// A row lists its number and name, its title, the toggle, the menu, then a text field or a number
// field. The numbers are unique within this page, though the other pages start from 500 as well.
std::vector<CriteriaTable> UICompSearchCriteriaFeatureControlFrame::AskTables() const
{
    // A row with a number field passes nullptr in the place of the text, as "Value" does for
    // Circle U, and the datum row passes nullptr for its missing menu. Code that walks all tables
    // therefore can't count on a menu being there.
    return {
        { m_characteristicsTable1, 2,
            { { { 500, "byCharacteristic" }, "Characteristic", m_byCharacteristic, m_characteristicType } } },
        { m_characteristicsTable2, 3,
            { { { 502, "byTolerance" }, "Tolerance", m_byTolerance, m_toleranceTextType, m_toleranceText } } },
        { m_characteristicsTable3, 2,
            {
                { { 504, "byToleranceMCM" }, "MCM", m_byToleranceMCM, m_toleranceMCMType },
                { { 506, "byZoneShape" }, "Zone Shape", m_byZoneShape, m_zoneShapeType },
            } },
        { m_characteristicsTable4, 2, AskIndicatorRows() },
        { m_toleranceModifiersTable1, 2,
            {
                { { 508, "byStatistical" }, "Statistical", m_byStatistical, m_statisticalType },
                { { 510, "byTangent" }, "Tangent Plane", m_byTangentPlane, m_tangentPlaneType },
                { { 512, "byFreeState" }, "Free State", m_byFreeState, m_freeStateType },
            } },
        { m_toleranceModifiersTable2, 5,
            {
                { { 514, "byCircleU" }, Localize("CircleUUZSearch", "Circle U/UZ", "Search for UZCircleUTolerance"),
                    m_byCircleU, m_circleUType },
                { { 516, "byCircleUValue" }, "Value", m_byCircleUValue, m_circleUValueType, nullptr, m_circleUValue },
                { { 518, "byProjected" }, "Projected", m_byProjected, m_projectedType },
                { { 520, "byProjectedValue" }, "Value", m_byProjectedValue, m_projectedValueType, nullptr,
                    m_projectedValue },
            } },
        { m_toleranceModifiersTable3, 3,
            { { { 522, "byMaximum" }, "Maximum", m_byMaximum, m_maximumTextType, m_maximumText } } },
        { m_datumReferencesTable, 4,
            {
                { { 524, "datumToggle" }, Localize("datumTitle", "Datum"), m_datumToggle, nullptr, m_datumText },
                { { 526, "datumMCMToggle" }, Localize("MCMTitle", "MCM"), m_datumMCMToggle, m_datumMCMType },
            } },
        { m_extendedTextTable, 3,
            { { { 528, "datumExtendedTextToggle" }, Localize("datumExtendedTextTitle", "Datum Extended Text"),
                m_datumExtendedTextToggle, m_datumExtendedTextType, m_datumExtendedText } } },
    };
}

// Each call builds a new list, but the rows point to the same controls, so a change made through
// one list is seen through the next.
std::vector<CriteriaRow> UICompSearchCriteriaFeatureControlFrame::AskIndicatorRows() const
{
    // These rows leave their number and name empty, unlike the other rows of AskTables. All of
    // them have a menu, which the loops over this list use without a test.
    return {
        { {}, Localize("indicatorTitle", "Indicator"), m_byIndicator, m_indicatorType },
        { {}, Localize("intersecionPlaneTitle", "Intersection Plane"), m_byIntersectionPlane, m_intersectionPlaneType },
        { {}, Localize("orientationPlaneTitle", "Orientation Plane"), m_byOrientationPlane, m_orientationPlaneType },
        { {}, Localize("collectionPlaneTitle", "Collection Plane"), m_byCollectionPlane, m_collectionPlaneType },
        { {}, Localize("directionFeatureTitle", "Direction Feature"), m_byDirectionFeature, m_directionFeatureType },
    };
}

// Sets the first state of the indicator rows, before any change by the user brings an update.
void UICompSearchCriteriaFeatureControlFrame::dialog_post_constructor(DLG_cb_data_s* data)
{
    Base::dialog_post_constructor(data);
    ConfigureIndicatorVisibility();
}

// Doesn't ask which control has changed, as the frame style, the indicator toggle and its menu all
// count, and repeating the pass with the same values changes nothing.
OM::UpdateResult UICompSearchCriteriaFeatureControlFrame::update()
{
    ConfigureIndicatorVisibility();
    return OM::UpdateResult::tellOwner;
}

// A composite frame has no indicators, and a frame without any has none of a kind.
void UICompSearchCriteriaFeatureControlFrame::ConfigureIndicatorVisibility()
{
    const bool areShown = m_frameStyleType->ask_value() != Annot::compositeFrame;
    // Worked out once before the loop, since the loop may clear the very toggle that is read here.
    const bool wantsNone =
        areShown && m_byIndicator->ask_value() && m_indicatorType->ask_value() == PMI::PresenceRow::no;
    for (const CriteriaRow& row : AskIndicatorRows()) {
        // The general row is told apart by its toggle, not its position, and stays available so
        // that the user can take back a "No". With a single frame and Indicator ticked at "No",
        // that row stays usable while the four kinds below are cleared and greyed out.
        const bool isAvailable = row.toggle == m_byIndicator || !wantsNone;
        // A row that can't be used must not go on restricting the search unseen. The tick isn't
        // remembered: after a change to a composite frame and back, all five rows return unticked.
        if (!areShown || !isAvailable)
            row.toggle->set_value(false);
        row.toggle->set_visibility(areShown);
        row.toggle->set_sensitivity(isAvailable);
        row.choice->set_visibility(areShown);
        // Read after the toggle may have been cleared above, so that the menu of a cleared row is
        // disabled in the same pass.
        row.choice->set_sensitivity(row.toggle->ask_value());
    }
}

}
