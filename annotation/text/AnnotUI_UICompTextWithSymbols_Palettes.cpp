/*
 * Builds the block's fixed content: the palette buttons, the groups that hold them and the menus
 * and number fields. One table describes the buttons, and it serves twice: the configuration takes
 * titles, icons and positions from it, and InsertPressedSymbol takes the text that a pressed
 * button writes. set_default_configuration runs the steps and then sets the starting state. What
 * is shown for a given category or standard is not settled here but by ApplyDisablingLogic and the
 * updates it calls.
 */
#include "annotation/text/AnnotUI_UICompTextWithSymbols.h"
#include "common/layout_attachments.h"
#include "host/annotation/text/text_check.h"
#include "host/dialog/named_properties.h"
#include "host/system/localisation.h"

namespace Quor::AnnotUI {

using UI::FW::SetLogicalProperty;

namespace {

constexpr System::L10N::SourceTexts Localize { "AnnotUI_UICompTextWithSymbols" };

// Each value but the last stands for a run of buttons that ConfigureGroups collects from the
// table. Rows under others are collected by no call, so a button of that kind gets into a group
// only by being named there.
enum Palette { drafting, frames, characteristics, modifiers, datums, relationships, partsList, others };

// Where the cursor goes in a text that is longer than one symbol.
constexpr char cursorMark = '|';

}

// A button of the block: what it writes into the text, none for a button with a task of its own, and where it stands.
struct UICompTextWithSymbols::PaletteButton {
    // An id and not a button, because the table is static and shared by all blocks; ask_child
    // turns the id into the button of the block at hand.
    const OM::AttributeId* button;
    // Decides the group in which ConfigureGroups puts the button. It has no influence on the
    // position, which comes from the two attachments below.
    Palette palette;
    // Null makes InsertPressedSymbol pass over the row, as for Begin Next Frame or the
    // relationships. The text may contain one cursor mark, which is taken out before it is
    // inserted.
    const char* symbol;
    const char* title;
    const char* icon;
    // A row with neither attachment is not positioned by the table at all, like Insert
    // Countersink. Insert Counterbore gives only a left neighbour and is therefore attached to the
    // block and to the countersink button.
    const OM::AttributeId* below = nullptr;   // The edge of the block when none is given
    // Buttons are chained from left to right through this, which need not follow the order of the
    // table: Insert Plus/Minus is listed well before Insert Between but stands to its right.
    // Removing a button means joining its two neighbours again.
    const OM::AttributeId* beside = nullptr;  // The button to its left
    // Falls back on the title of the same row. Members are initialised in the order of their
    // declaration, so this one has to stay behind title. Insert spot face is a row that gives its
    // own, differing only in the capitals.
    const char* tooltip = title;
};

// In the order in which the groups list them.
const UICompTextWithSymbols::PaletteButton UICompTextWithSymbols::s_paletteButtons[] = {
    { &m_countersinkAttId, drafting, "<#C>", "Insert Countersink", "countersink" },
    { &m_counterboreAttId, drafting, "<#B>", "Insert Counterbore", "counterbore", nullptr, &m_countersinkAttId },
    { &m_spotFaceAttId, drafting, "<#SF>", "Insert spot face", "spot_face", nullptr, &m_counterboreAttId,
        "Insert Spot Face" },
    { &m_depthAttId, drafting, "<#D>", "Insert Depth", "depth", nullptr, &m_spotFaceAttId },
    { &m_conicalTaperAttId, drafting, "<#E>", "Insert Conical Taper", "conicaltaper", nullptr, &m_depthAttId },
    { &m_slopeAttId, drafting, "<#G>", "Insert Slope", "slope", nullptr, &m_conicalTaperAttId },
    { &m_squareAttId, drafting, "<#F>", "Insert Square", "square", nullptr, &m_slopeAttId },
    { &m_plusminusAttId, drafting, "<$t>", "Insert Plus/Minus", "plusminus_black", &m_counterboreAttId,
        &m_betweenAttId },
    { &m_degreeAttId, drafting, "<$s>", "Insert Degree", "degree", &m_counterboreAttId, &m_plusminusAttId },
    { &m_arclengthAttId, drafting, "<J>", "Insert Arc Length", "arclength_sym", &m_counterboreAttId, &m_degreeAttId },
    { &m_leftparenAttId, drafting, "<(>", "Insert Left Parenthesis", "paren_left", &m_counterboreAttId,
        &m_arclengthAttId },
    { &m_rightparenAttId, drafting, "<)>", "Insert Right Parenthesis", "paren_right", &m_counterboreAttId,
        &m_leftparenAttId },
    { &m_betweenAttId, drafting, "<#h>", "Insert Between", "between", &m_counterboreAttId },
    { &m_fitFunctionAttId, drafting, "<&F/F>", "Insert Fit Function", "fitfunction", &m_counterboreAttId,
        &m_rightparenAttId },
    { &m_phiAttId, drafting, "<O>", "Insert Diameter", "phi", &m_plusminusAttId, &m_safetyComplianceAttId },
    { &m_sphericalPhiAttId, drafting, "S<O>", "Insert Spherical Diameter", "phi_s", &m_plusminusAttId, &m_phiAttId },
    { &m_safetyComplianceAttId, drafting, "<&S/C>", "Insert Safety Compliance", "safetycompliance", &m_plusminusAttId },
    { &m_quantityAttId, drafting, "<#A>", "Insert Quantity", "quantity_drafting", &m_plusminusAttId,
        &m_sphericalPhiAttId },
    { &m_centerlineAttId, drafting, "<$u>", "Insert Centerline", "centerlinesymbol", &m_plusminusAttId,
        &m_quantityAttId },
    { &m_ohmAttId, drafting, "<$2>", "Insert Ohm", "ohm", &m_plusminusAttId, &m_centerlineAttId },
    { &m_sphereAttId, drafting, "<$SP>", "Insert Sphere", "circularity", &m_safetyComplianceAttId },
    { &m_leftTaperAttId, drafting, "<$LT>", "Insert Left Taper", "triangle_isosceles", &m_safetyComplianceAttId,
        &m_rightPitchAttId },
    { &m_rightTaperAttId, drafting, "<$RT>", "Insert Right Taper", "right_taper_symbol", &m_safetyComplianceAttId,
        &m_leftTaperAttId },
    { &m_leftPitchAttId, drafting, "<$LP>", "Insert Left Pitch", "angularity", &m_safetyComplianceAttId,
        &m_sphereAttId },
    { &m_rightPitchAttId, drafting, "<$RP>", "Insert Right Pitch", "right_pitch_symbol", &m_safetyComplianceAttId,
        &m_leftPitchAttId },
    { &m_approximateDimensionAttId, drafting, "<$AD>", "Insert Approximate Dimension", "approx_dim_symbol",
        &m_plusminusAttId, &m_ohmAttId },
    { &m_singleFrameAttId, frames, "<&70><+>|<+><&90>", "Insert Single Frame", "frame_single", nullptr, nullptr,
        "Insert Single Feature Control Frame" },
    { &m_compositeFrameAttId, frames, "<&60><+>|<+><&90>", "Insert Composite Frame", "frame_composite", nullptr,
        &m_singleFrameAttId, "Insert Composite Feature Control Frame" },
    { &m_nextFrameAttId, frames, nullptr, "Begin Next Frame", "frame_next", nullptr, &m_compositeFrameAttId },
    { &m_frameSeparatorAttId, frames, "<+>", "Insert Frame Separator", "separator_vertical", nullptr,
        &m_nextFrameAttId },
    { &m_straightnessAttId, characteristics, "<&1><+>", "Insert Straightness", "straightness",
        &m_insertFrameGroupAttId },
    { &m_flatnessAttId, characteristics, "<&2><+>", "Insert Flatness", "flatness", &m_insertFrameGroupAttId,
        &m_straightnessAttId },
    { &m_circularityAttId, characteristics, "<&3><+>", "Insert Circularity", "circularity", &m_insertFrameGroupAttId,
        &m_flatnessAttId },
    { &m_cylindricityAttId, characteristics, "<&4><+>", "Insert Cylindricity", "cylindricity", &m_insertFrameGroupAttId,
        &m_circularityAttId },
    { &m_lineProfileAttId, characteristics, "<&5><+>", "Insert Profile of a Line", "tophalfcircle",
        &m_insertFrameGroupAttId, &m_cylindricityAttId },
    { &m_surfaceProfileAttId, characteristics, "<&6><+>", "Insert Profile of a Surface", "tophalfmoon",
        &m_insertFrameGroupAttId, &m_lineProfileAttId },
    { &m_angularityAttId, characteristics, "<&7><+>", "Insert Angularity", "angularity", &m_straightnessAttId },
    { &m_perpendicularityAttId, characteristics, "<&8><+>", "Insert Perpendicularity", "perpendicularity",
        &m_straightnessAttId, &m_angularityAttId },
    { &m_parallelAttId, characteristics, "<&9><+>", "Insert Parallelism", "parallelism", &m_straightnessAttId,
        &m_perpendicularityAttId },
    { &m_positionAttId, characteristics, "<&10><+>", "Insert Position", "position", &m_straightnessAttId,
        &m_parallelAttId },
    { &m_concentricityAttId, characteristics, "<&11><+>", "Insert Concentricity", "concentricity", &m_straightnessAttId,
        &m_positionAttId },
    { &m_symmetricalAttId, characteristics, "<&12><+>", "Insert Symmertry", "symmetry", &m_straightnessAttId,
        &m_concentricityAttId, "Insert Symmetry" },
    { &m_circularRunoutAttId, characteristics, "<&13><+>", "Insert Circular Runout", "runout_circular",
        &m_symmetricalAttId },
    { &m_totalRunoutAttId, characteristics, "<&15><+>", "Insert Total Runout", "runout_total", &m_symmetricalAttId,
        &m_circularRunoutAttId },
    { &m_axisIntersectionAttId, characteristics, "<&20><+>", "Insert Axis Intersection", "quantity_drafting",
        &m_symmetricalAttId, &m_totalRunoutAttId },
    { &m_diameterAttId, modifiers, "<O>", "Insert Diameter", "phi", &m_modifierSeparatorAttId },
    { &m_sphericalDiameterAttId, modifiers, "S<O>", "Insert Spherical Diameter", "phi_s", &m_modifierSeparatorAttId,
        &m_diameterAttId },
    { &m_mmcAttId, modifiers, "<M>", "Insert Maximum Material Condition", "circle_m", &m_modifierSeparatorAttId,
        &m_sphericalDiameterAttId },
    { &m_lmcAttId, modifiers, "<E>", "Insert Least Material Condition", "circle_l", &m_modifierSeparatorAttId,
        &m_mmcAttId },
    { &m_rfsAttId, modifiers, "<S>", "Insert Regardless of Feature Size", "circle_s", &m_modifierSeparatorAttId,
        &m_lmcAttId },
    { &m_unequallyDisposedProfileAttId, modifiers, "<&U>", "Insert Profile Unequally Disposed", "circle_u",
        &m_modifierSeparatorAttId, &m_rfsAttId },
    { &m_ptzAttId, modifiers, "<P>", "Insert Projected Tolerance Zone", "circle_p", &m_diameterAttId },
    { &m_freeStateAttId, modifiers, "<&F>", "Insert Free State", "circle_f", &m_diameterAttId, &m_ptzAttId },
    { &m_tangentAttId, modifiers, "<&T>", "Insert Tangent", "circle_t", &m_diameterAttId, &m_freeStateAttId },
    { &m_independencyAttId, modifiers, "<&I>", "Insert Independency", "independency", &m_diameterAttId,
        &m_tangentAttId },
    { &m_continuousFeatureAttId, modifiers, "<&CF>", "Insert Continuous Feature", "continuous_feature",
        &m_diameterAttId, &m_independencyAttId },
    { &m_statisticalAttId, modifiers, "<&S>", "Insert Statistical", "statistical_tol", &m_diameterAttId,
        &m_continuousFeatureAttId },
    { &m_envelopeAttId, modifiers, "<&E>", "Insert Envelope", "circle_e", &m_diameterAttId, &m_statisticalAttId },
    { &m_datumAAttId, datums, "<&70><+>A<+><&90>", "Insert Datum A", "a_uc_box", &m_datumSeparatorAttId },
    { &m_datumBAttId, datums, "<&70><+>B<+><&90>", "Insert Datum B", "b_uc_box", &m_datumSeparatorAttId,
        &m_datumAAttId },
    { &m_datumCAttId, datums, "<&70><+>C<+><&90>", "Insert Datum C", "c_uc_box", &m_datumSeparatorAttId,
        &m_datumBAttId },
    { &m_datumDAttId, datums, "<&70><+>D<+><&90>", "Insert Datum D", "d_uc_box", &m_datumSeparatorAttId,
        &m_datumCAttId },
    { &m_datumEAttId, datums, "<&70><+>E<+><&90>", "Insert Datum E", "e_uc_box", &m_datumSeparatorAttId,
        &m_datumDAttId },
    { &m_datumFAttId, datums, "<&70><+>F<+><&90>", "Insert Datum F", "f_uc_box", &m_datumSeparatorAttId,
        &m_datumEAttId },
    { &m_orientationConstraintAttId, datums, "<$OC>", "Insert Orientation Constraint", "orientation_constraint",
        &m_datumSeparatorAttId, &m_datumFAttId },
    { &m_datumTranslationAttId, datums, "<$DT>", "Insert Datum Translation", "datum_translation",
        &m_datumSeparatorAttId, &m_orientationConstraintAttId },
    { &m_datumA82AttId, datums, "<&70><+>-A-<+><&90>", "Insert Datum A", "a_uc_box_dashes", &m_datumSeparatorAttId },
    { &m_datumB82AttId, datums, "<&70><+>-B-<+><&90>", "Insert Datum B", "b_uc_box_dashes", &m_datumSeparatorAttId,
        &m_datumA82AttId },
    { &m_datumC82AttId, datums, "<&70><+>-C-<+><&90>", "Insert Datum C", "c_uc_box_dashes", &m_datumSeparatorAttId,
        &m_datumB82AttId },
    { &m_datumD82AttId, datums, "<&70><+>-D-<+><&90>", "Insert Datum D", "d_uc_box_dashes", &m_datumSeparatorAttId,
        &m_datumC82AttId },
    { &m_datumE82AttId, datums, "<&70><+>-E-<+><&90>", "Insert Datum E", "e_uc_box_dashes", &m_datumSeparatorAttId,
        &m_datumD82AttId },
    { &m_datumF82AttId, datums, "<&70><+>-F-<+><&90>", "Insert Datum F", "f_uc_box_dashes", &m_datumSeparatorAttId,
        &m_datumE82AttId },
    { &m_relationshipsExpressionsAttId, relationships, nullptr, "Insert Expression", "expressions" },
    { &m_relationshipsObjectAttributeAttId, relationships, nullptr, "Insert Object Attribute", "attribute_object" },
    { &m_relationshipsPartAttributeAttId, relationships, nullptr, "Insert Part Attribute", "attribute" },
    { &m_relationshipsSheetZoneReferenceAttId, relationships, nullptr, "Insert Sheet Zone ", "insert_sheet_zone" },
    { &m_memberNameAttId, partsList, "$=", "Insert Member Name", "part_and_tag" },
    { &m_calloutTextAttId, partsList, "$~C", "Insert Callout Text", "id_symbol" },
    { &m_quantityTextAttId, partsList, "$~Q", "Insert Quantity Text", "quantity" },
    { &m_insertFractionAttId, others, nullptr, "Insert Fraction", "fraction" },
    { &m_addSymbolAttId, others, nullptr, "Insert Symbol", "userdef_symbol" },
    { &m_insertCustomSymbolAttId, others, nullptr, "Insert Symbol", "symbol_new" },
    { &m_textEditorAttId, others, nullptr, "Text Editor", "annotationeditor" },
    { &m_syntaxCheckFrameAttId, others, nullptr, "Validate Frame Syntax", "check_gdt" },
};

// Returns true when a symbol was written, and false when no button with a text has changed, so
// that the caller can turn to the buttons with a task of their own.
bool UICompTextWithSymbols::InsertPressedSymbol()
{
    // Takes the first changed row in the order of the table, so one call writes at most one
    // symbol. Rows without a text are ruled out before their button is asked.
    const auto* pressed = std::ranges::find_if(s_paletteButtons,
        [this](const PaletteButton& row) { return row.symbol && ask_child(*row.button)->HasChanged(); });
    if (pressed == std::end(s_paletteButtons))
        return false;

    std::string symbol = pressed->symbol;
    // Without a mark the search finds nothing and the minimum gives the length of the text. The
    // erase below then removes no character, and the cursor stays behind the symbol.
    const std::size_t cursor = std::min(symbol.find(cursorMark), symbol.size());
    // The mark must go before the insertion, or it would end up in the annotation.
    symbol.erase(cursor, 1);
    InsertCharactersAtCursorLocation(symbol);
    // Steps back over what follows the mark, relying on the insertion to leave the cursor behind
    // the new text. For Insert Single Frame the mark is at 8 and 16 characters remain without it,
    // so the cursor moves back by 8 and stands between the two separators.
    SetCursorLocation(GetCursorLocation() - static_cast<int>(symbol.size() - cursor));
    return true;
}

// Gives the block its titles, layout and starting values. The custom symbol part is configured in
// a method of its own, which also creates the seed row of the list.
void UICompTextWithSymbols::set_default_configuration()
{
    set_title("Text Input");
    ConfigureButtons();
    ConfigureGroups();
    ConfigureFields();
    ConfigureCustomSymbols();
    ConfigureTextField();

    // Only a starting value: UpdateFromSymbolCategory overwrites it with whatever the category
    // menu holds.
    m_symbolCategory = categoryDrafting;
    m_symbolLibraryLocation = libraryUtilityDirectory;
    // The block starts as the full dialog. ApplyDisablingLogic reads this flag, so a change to
    // lite takes effect on the layout with the next such pass.
    m_isDialogLite = false;
    m_algorithmVersion = textAlgorithmVersion;
}

// Applies the table to the buttons and then adjusts the few that need more than a row can say. The
// adjustments come second because the loop would overwrite the titles and tooltips they set.
void UICompTextWithSymbols::ConfigureButtons()
{
    for (const PaletteButton& row : s_paletteButtons) {
        UICOMP* button = ask_child(*row.button);
        button->set_title(row.title);
        button->set_icon(row.icon);
        button->SetTooltipText(row.tooltip);
        // With one attachment given, the other gets a default: the block itself for the upper
        // edge, none for the left side. With none given the call is left out, so the button keeps
        // the placement it has.
        if (row.below || row.beside)
            SetDialogLayoutAttachments(
                button, row.below ? ask_child(*row.below) : this, row.beside ? ask_child(*row.beside) : nullptr);
    }

    // Uses the title that the loop has just set as the source text for the translation, so the
    // English wording stays in the table alone. Title and tooltip become the same translated
    // string.
    const auto localize = [](UICOMP* button, const char* key) {
        const UString title = Localize(key, button->ask_title(), "Drafting:Insert->Annotation->Feature Control Frame");
        button->set_title(title);
        button->SetTooltipText(title);
    };
    localize(m_orientationConstraint, "orientationConstraintTitle");
    localize(m_datumTranslation, "datumTranslationTitle");

    for (UICOMP* button : std::initializer_list<UICOMP*> { m_ohm, m_approximateDimension, m_sphere, m_leftPitch,
             m_rightPitch, m_leftTaper, m_rightTaper, m_singleFrame })
        SetLogicalProperty(button, "TooltipTitle", true);
    SetLogicalProperty(m_textEditor, "TooltipTitle", false);
    // Nothing is selected in the library yet. OnLibrarySelectionChanged enables the button once a
    // custom symbol is.
    m_insertCustomSymbol->set_sensitivity(false);
}

// Assembles the member lists and hands them to the groups. Groups are members of other groups
// here: the symbols group contains the seven palettes, and the GD&T palette contains the groups
// for frames and for the standard.
void UICompTextWithSymbols::ConfigureGroups()
{
    // Keeps the order of the table, so moving a row there also moves the button in its group's
    // list.
    const auto buttonsOf = [this](Palette palette) {
        std::vector<UICOMP*> buttons;
        for (const PaletteButton& row : s_paletteButtons)
            if (row.palette == palette)
                buttons.push_back(ask_child(*row.button));
        return buttons;
    };
    // Takes the list by value and returns it with one more member, which lets a separator or a
    // group follow a run of buttons within a single expression.
    const auto with = [](std::vector<UICOMP*> members, UICOMP* last) {
        members.push_back(last);
        return members;
    };

    // The order is frame group, characteristics, separator, modifiers, separator, datums, standard
    // group. The separators are more than decoration: rows of the table hang the modifiers and the
    // datums below them. Both sets of datum buttons go in, with and without dashes, and
    // UpdateFromGdtStandard shows one of them.
    std::vector<UICOMP*> gdtMembers { m_insertFrameGroup };
    for (const std::vector<UICOMP*>& members : { with(buttonsOf(characteristics), m_modifierSeparator),
             with(buttonsOf(modifiers), m_datumSeparator), with(buttonsOf(datums), m_standardGroup) })
        gdtMembers.insert(gdtMembers.end(), members.begin(), members.end());

    // What a group is given in the loop below. A row that does not mention hasFrame gets false,
    // and with it the Group property is switched off.
    struct Group {
        UICOMP_group* group;
        const char* title;
        std::vector<UICOMP*> members;
        bool hasFrame = false;
    };
    // The palettes in the symbols group need not be in the order of the categories, as
    // UpdateFromSymbolCategory picks them from a list of its own and shows one at a time.
    const Group groups[] = {
        { m_symbolsGroup, "Symbols",
            { m_category, m_fractionGroup, m_draftingGroup, m_gdtGroup, m_customSymbolGroup, m_userDefinedGroup,
                m_relationshipsGroup, m_partslistGroup },
            true },
        { m_fractionGroup, "Fractions",
            { m_upperFractionText, m_lowerFractionText, m_fractionType, m_insertFraction } },
        { m_draftingGroup, "Drafting", buttonsOf(drafting) },
        { m_gdtGroup, "GDT", gdtMembers },
        { m_insertFrameGroup, "Insert Frame", with(buttonsOf(frames), m_characteristicSeparator) },
        { m_standardGroup, "##09Standard", { m_standardSeparator, m_standard, m_syntaxCheckFrame } },
        { m_customSymbolGroup, "",
            { ask_child(m_reuseLibraryBrowserAttId), m_insertCustomSymbol, m_customSymbolList,
                m_customSymbolSettings } },
        { m_customSymbolSettings, "Settings", { m_customSymbolScale, m_symbolPreferences }, true },
        { m_userDefinedGroup, "User Defined",
            { m_symbolLibrary, m_symbolFile, m_symbolName, m_addSymbol, m_userDefinedSettings } },
        { m_userDefinedSettings, "Settings",
            { m_symbolSizeMethod, m_compSymbolScale, m_compSymbolAspectRatio, m_compSymbolLength, m_compSymbolHeight },
            true },
        { m_relationshipsGroup, "Relationships", buttonsOf(relationships) },
        { m_partslistGroup, "Parts List", buttonsOf(partsList) },
    };
    for (const Group& row : groups) {
        row.group->set_title(row.title);
        row.group->set_members(row.members);
        // Set only to switch the property off; groups with a frame keep whatever the framework
        // gives them by default.
        if (!row.hasFrame)
            SetLogicalProperty(row.group, "Group", false);
    }
    UI::FW::SetIntProperty(m_draftingGroup, "Column", 0);
    // These are the same three groups that have a frame. They start folded, so the user has to
    // open them to see their content.
    for (UICOMP_group* group :
        std::initializer_list<UICOMP_group*> { m_symbolsGroup, m_userDefinedSettings, m_customSymbolSettings })
        group->set_group_expanded_state(false);
}

// Fills the menus and sets titles and limits of the remaining fields. Like the other steps it only
// prepares them; the values are read by the update methods.
void UICompTextWithSymbols::ConfigureFields()
{
    const struct {
        UICOMP_enum* choice;
        const char* title;
        // The position of an item is the value that the code later casts to an enum, so items must
        // not be reordered on their own. ISO 1101 1983, for example, is the third standard and
        // goes with the third column in UpdateFromGdtStandard. Bitmaps follow the items one for
        // one, or the list is empty.
        std::vector<UString> items, bitmaps;
    } choices[] = {
        { m_category, "Category",
            { "Drafting", "GD&T", "Fractions", "Custom Symbol", "User Defined", "Relationships", "Parts List" },
            { "drawing", "gdt_datum_ref_editor", "fraction", "symbol_new", "userdef_symbol", "expressions",
                "parts_list_new" } },
        { m_fractionType, "Fraction Type", { "2/3 Height", "3/4 Height", "Full Height", "Two Lines of Text" },
            { "fraction_twothirds", "fraction_threefourths", "fraction_fullheight", "fraction_texttwolines" } },
        { m_standard, "##119Standard",
            { "ANSI Y14.5M 1982", "ASME Y14.5M 1994", "ISO 1101 1983", "##16None", "ASME Y14.5 2009" }, {} },
        { m_symbolLibrary, "Symbol Library", { "Displayed Part", "Current Directory", "Utility Directory" },
            { "solid_body", "userdefined_currentdir", "userdefined_utilitydir" } },
        { m_symbolSizeMethod, "Size Method", { "Scale and Aspect Ratio", "Length and Height" },
            { "scale_uniform", "length_and_height" } },
        { m_symbolPreferences, "Preference", { "Use Current", "Use Definition" }, {} },
    };
    for (const auto& row : choices) {
        row.choice->set_title(row.title);
        row.choice->set_titles(row.items);
        row.choice->set_bitmaps(row.bitmaps);
    }
    UI::FW::SetIntProperty(m_symbolPreferences, "PresentationStyle", 0);

    m_upperFractionText->set_title("Upper Text");
    m_lowerFractionText->set_title("Lower Text");
    for (UICOMP* text : std::initializer_list<UICOMP*> { m_upperFractionText, m_lowerFractionText })
        SetLogicalProperty(text, "IsIti", true);
    m_symbolFile->set_title("Symbol File");
    m_symbolName->set_title("Symbols");
    // One file and one symbol at a time: a user-defined symbol is chosen by a single entry in
    // either list.
    for (UICOMP_list_box* list : std::initializer_list<UICOMP_list_box*> { m_symbolFile, m_symbolName })
        list->set_single_select(true);

    const std::pair<UICOMP_double*, const char*> sizes[] = {
        { m_compSymbolScale, "##04Scale" },
        { m_customSymbolScale, "##05Scale" },
        { m_compSymbolAspectRatio, "Aspect Ratio" },
        { m_compSymbolLength, "Length" },
        { m_compSymbolHeight, "Height" },
    };
    // Each size must be greater than zero. Excluding the minimum makes the limit of 0 itself
    // invalid, so 0.5 is accepted and 0 is not.
    for (const auto& [field, title] : sizes) {
        field->set_title(title);
        field->set_min_inclusive(false);
        // Given a limit here, the field could turn a bad number away before value_changed sees it.
        // That method does the check for this scale, including the upper bound of 10000.
        if (field != m_customSymbolScale)  // Which has an alert of its own
            field->set_lower_limit(0);
    }
    // At this scale WriteSymbol adds no scale tokens, so a symbol goes into the text bare until
    // the user enters another number.
    m_customSymbolScale->set_value(1.0);
}

}
