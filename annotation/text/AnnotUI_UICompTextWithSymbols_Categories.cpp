/*
 * Decides which parts of the text block can be seen or pressed, from the chosen category, the
 * chosen GD&T standard and whether the dialog is the lite one. ApplyDisablingLogic runs the whole
 * pass, while UpdateFromSymbolCategory and UpdateFromGdtStandard redo one part of it from the
 * current menu value. HideDraftingAndGDTSymbols and SetComponentVisibilityForTDP change the
 * category menu first and update afterwards, because the updates take no argument and read the
 * menu.
 */
#include "annotation/text/AnnotUI_UICompTextWithSymbols.h"
#include "common/layout_attachments.h"
#include "host/annotation/symbol/custom_symbol_object.h"
#include "host/annotation/text/text_symbols.h"
#include "host/system/localisation.h"

namespace Quor::AnnotUI {

void UICompTextWithSymbols::ApplyDisablingLogic()
{
    const bool isFull = !m_isDialogLite;
    m_textEditor->set_visibility(m_isDialogLite);
    UpdateFromSymbolCategory();
    UpdateFromGdtStandard();
    UpdateFromSymbolLibraryLocation();
    UpdateFromSymbolSizeMethod();
    UpdateInsertSymbolSensitivity();

    // The formatted editor shows no frames and no symbols that are drawn.
    const bool isPlain = !IsWYSIWYGTextEditorAvailable();
    // Only ever hides the entry. With the plain editor it is left as it is, so a GD&T entry that
    // HideDraftingAndGDTSymbols has hidden does not come back through this pass.
    if (!isPlain)
        m_category->set_enum_visibility(categoryGdt, false);
    // Relationships is the one entry here that does not need the plain editor: a full dialog with
    // the formatted editor shows it and hides the other four.
    const std::pair<SymbolCategory, bool> categories[] = {
        { categoryFractions, isPlain && isFull },
        { categoryCustomSymbol, isPlain && Annot::CustomSymbolUtil::GetAllowInsertCustomSymbolInTextEditor() },
        { categoryUserDefined, isPlain && isFull },
        { categoryRelationships, isFull },
        { categoryPartsList, isPlain && Annot::GetAllowPartsListSymbolVisibility() },
    };
    for (const auto& [category, isVisible] : categories)
        m_category->set_enum_visibility(category, isVisible);
    m_relationshipsSheetZoneReference->set_visibility(m_isSheetZoneVisible);
}

void UICompTextWithSymbols::UpdateFromSymbolCategory()
{
    m_symbolCategory = static_cast<SymbolCategory>(m_category->ask_value());
    if (m_symbolCategory == categoryUserDefined)
        UpdateFromSymbolLibraryLocation();

    // Indexed with the category's value, so the order must be that of SymbolCategory. A new
    // category needs its group at the same place here.
    UICOMP_group* const palettes[] = { m_draftingGroup, m_gdtGroup, m_fractionGroup, m_customSymbolGroup,
        m_userDefinedGroup, m_relationshipsGroup, m_partslistGroup };
    // Guards the array access: a menu value outside the known categories shows the drafting
    // palette.
    const bool isKnown = m_symbolCategory >= categoryDrafting && m_symbolCategory <= categoryPartsList;
    const UICOMP_group* shown = isKnown ? palettes[m_symbolCategory] : m_draftingGroup.Get();
    for (UICOMP_group* palette : palettes)
        palette->set_visibility(palette == shown);
}

void UICompTextWithSymbols::UpdateFromGdtStandard()
{
    m_gdtStandard = static_cast<GdtStandard>(m_standard->ask_value());

    m_insertFrameGroup->set_visibility(!m_isDialogLite);
    m_standardGroup->set_visibility(!m_isDialogLite);
    // The first row of characteristics hangs below the frame group. The lite dialog hides that
    // group, so the row is attached to the block itself instead.
    for (UICOMP* button : std::initializer_list<UICOMP*> {
             m_straightness, m_flatness, m_circularity, m_cylindricity, m_lineProfile, m_surfaceProfile })
        SetDialogLayoutAttachments(button, m_isDialogLite ? this : static_cast<UICOMP*>(m_insertFrameGroup));

    // The lite dialog has no standard menu in view and counts as having no standard, whatever the
    // menu holds. Any value out of range is treated as ASME 1994, which also keeps the index into
    // the table below within its five columns. m_gdtStandard keeps the menu's own value.
    GdtStandard standard = m_isDialogLite ? standardNone : m_gdtStandard.Get();
    if (standard < standardAnsi1982 || standard > standardAsme2009)
        standard = standardAsme1994;
    const bool hasDashes = standard == standardAnsi1982;
    for (UICOMP* button : std::initializer_list<UICOMP*> { m_datumA, m_datumB, m_datumC, m_datumD, m_datumE, m_datumF })
        button->set_visibility(!hasDashes);
    for (UICOMP* button :
        std::initializer_list<UICOMP*> { m_datumA82, m_datumB82, m_datumC82, m_datumD82, m_datumE82, m_datumF82 })
        button->set_visibility(hasDashes);

    // 1982, 1994, ISO, none, 2009
    const std::pair<UICOMP*, std::array<bool, 5>> symbols[] = {
        { m_symmetrical, { false, true, true, true, true } },
        { m_freeState, { false, true, true, true, true } },
        { m_tangent, { false, true, true, true, true } },
        { m_independency, { false, false, false, true, true } },
        { m_continuousFeature, { false, false, false, true, true } },
        { m_statistical, { false, true, false, true, true } },
        { m_envelope, { false, false, true, true, false } },
        { m_syntaxCheckFrame, { true, false, true, false, false } },
        { m_orientationConstraint, { false, false, true, false, false } },
        { m_datumTranslation, { false, true, false, false, true } },
    };
    // The standard's value picks the column. For ANSI 1982 that is the first, where of these ten
    // buttons only the syntax check stays enabled.
    for (const auto& [button, isKnown] : symbols)
        button->set_sensitivity(isKnown[standard]);
}

void UICompTextWithSymbols::SetCategoryVisibility(bool visible) { m_category->set_visibility(visible); }
void UICompTextWithSymbols::SetSymbolGroupVisibility(bool visible) { m_symbolsGroup->set_visibility(visible); }

void UICompTextWithSymbols::HideDraftingAndGDTSymbols()
{
    m_category->set_enum_visibility(categoryDrafting, false);
    m_category->set_enum_visibility(categoryGdt, false);
    int first = categoryFractions;
    // Finds the first category after GD&T that is still visible; running past the last item means
    // that none is left, and then the whole symbols group goes.
    while (first < m_category->ask_num_items() && !m_category->ask_enum_visibility(first))
        first++;
    if (first >= m_category->ask_num_items()) {
        SetSymbolGroupVisibility(false);
        return;
    }
    // Moves the menu off a category that has just been hidden; a choice further down is kept.
    if (m_category->ask_value() < categoryFractions)
        m_category->set_value(first);
    ApplyDisablingLogic();
}

void UICompTextWithSymbols::SetComponentVisibilityForTDP(bool show)
{
    // Must precede the update, which picks the palette from this value. Without show, the
    // relationships palette is left with its part attribute button as the only one not hidden
    // below.
    m_category->set_value(show ? categoryDrafting : categoryRelationships);
    UpdateFromSymbolCategory();
    SetCategoryVisibility(show);
    for (UICOMP* button : std::initializer_list<UICOMP*> {
             m_relationshipsExpressions, m_relationshipsObjectAttribute, m_relationshipsSheetZoneReference })
        button->set_visibility(show);

    const auto localize = [](const char* key, const char* text) {
        return System::L10N::Localize("AnnotUI_UICompTextWithSymbols", key, text, "TDP:Insert->Text");
    };
    m_symbolsGroup->set_title(localize("symbolsGroupTitle", "Part Attribute"));
    const UString insert = localize("insertTitle", "Insert");
    m_relationshipsPartAttribute->set_title(insert);
    m_relationshipsPartAttribute->SetTooltipText(insert);
}

}
