// Which fields a surface finish has by its standard and its symbol type, and the legend that explains them.

#include <limits>

#include "pmi/symbol/PMIUI_UICompBaseSurfaceFinish.h"

namespace Quor::PMIUI {

using namespace SurfaceFinish;

namespace {

// Legends by symbol type. A type for which a standard has none takes that of the open symbol with a modifier.
using Legends = std::array<const char*, symbolTypeCount>;
// Both tables for fewer types and the override tables rely on the size of the array: entries left
// out at the end are null. AskLegend reads null as "no legend here", so a new entry has to stand
// at the index of its symbol type.
constexpr Legends legendsOfAnsi { "surfin_ansi_open.bmp", "surfin_ansi_prohibited.bmp",
    "surfin_ansi_basic_required.bmp", "surfin_ansi_open_modifier.bmp", "surfin_ansi_prohibited_modifier.bmp",
    "surfin_ansi_modifier_required.bmp" };
constexpr Legends legendsOf1992 { "surfin_open.bmp", "surfin_prohibited.bmp", "surfin_cb4_new.bmp",
    "surfin_gb_open_modifier.bmp", "surfin_gb_prohibited_modifier.bmp", "surfin_cb5_new.bmp",
    "surfin_gb_open_allaround.bmp", "surfin_gb_prohibited_allaround.bmp", "surfin_cb6_new.bmp" };
constexpr Legends legendsOf2002 { "surfin_basic", "surfin_basic_prohibited", "surfin_basic_required",
    "surfin_isodin.bmp", "surfin_isodin_prohibited.bmp", "surfin_isodin_required.bmp", "surfin_isodin_allaround.bmp",
    "surfin_isodin_prohibited_allaround.bmp", "surfin_isodin_required_allaround.bmp" };
constexpr Legends legendsOfJis { "surfin_open.bmp", "surfin_prohibited.bmp", "surfin_cb4_new.bmp",
    "jis_surfin_std_with_ra.bmp", "jis_surfin_mrp_with_ra.bmp", "jis_surfin_mrr_with_ra.bmp" };
constexpr Legends legendsOfCurrentEskd { "surfin_basic", "surfin_basic_prohibited", "surfin_basic_required",
    "eskd_surfin_std.bmp", "eskd_surfin_mrp.bmp", "eskd_surfin_mrr.bmp" };

// Those that take the place of some of them.
constexpr Legends legendsOfJisWithoutRoughness { nullptr, nullptr, nullptr, "jis_surfin_std_no_ra.bmp",
    "jis_surfin_mrp_no_ra.bmp", "jis_surfin_mrr_no_ra.bmp" };
constexpr Legends legendsOfSingleRoughness { nullptr, nullptr, nullptr, "surfin_eskd_modifier.bmp",
    "surfin_eskd_prohibited_modifier.bmp", "eskd_single_surfin_mrr.bmp" };
constexpr Legends legendsOfLegacySingleRoughness { nullptr, nullptr, nullptr, "surfin_eskd_modifier.bmp",
    "surfin_eskd_prohibited_modifier.bmp", "surfin_eskd_required_modifier.bmp", "surfin_eskd_modifier_allaround.bmp",
    "surfin_eskd_prohibited_modifier_allaround.bmp", "surfin_eskd_required_modifier_allaround.bmp" };

// GroupOf, AskLegend and the layout functions take these values as enums or array indexes, so a
// value outside the range is stopped here first.
bool IsKnown(Standard standard) { return standard >= 0 && standard < standardCount; }
bool IsKnown(SymbolType type) { return type >= 0 && type < symbolTypeCount; }

const char* AskLegend(SymbolType type, const Legends& usual, const Legends* special = nullptr)
{
    // An override counts just for the types it fills. With legendsOfLegacySingleRoughness, index 3
    // gives "surfin_eskd_modifier.bmp", while index 0 is null and falls through to the usual
    // table, "surfin_basic" for legendsOf2002.
    if (IsKnown(type) && special && (*special)[type])
        return (*special)[type];
    // The range test stands before the lookup, so an unknown type never indexes the table. Index 7
    // in legendsOfAnsi is null, for instance, and ends at the entry for
    // SMSP_ATT_SURFACE_FINISH_MODIFIER, which every usual table must therefore fill.
    return usual[IsKnown(type) && usual[type] ? type : SMSP_ATT_SURFACE_FINISH_MODIFIER];
}

// The current ESKD alone has a tertiary roughness, and no machining.
bool HasText(Standard standard, Text text, bool isCurrentEskd)
{
    switch (AskMeaning(standard, text)) {
    case Meaning::none: return false;
    case Meaning::machining: return !isCurrentEskd;
    case Meaning::tertiaryRoughness: return isCurrentEskd;
    default: return true;
    }
}

bool HasAllAround(Standard standard, bool isCurrentEskd)
{
    // The flag has to be passed already limited to the ESKD standard, since it is not compared
    // with the standard here.
    return GroupOf(standard) != ansi && GroupOf(standard) != jis && !isCurrentEskd;
}

// The type that takes the place of one that the standard doesn't have.
SymbolType FitToStandard(SymbolType type, Standard standard, bool isCurrentEskd)
{
    if (isCurrentEskd)
        return SMSP::SurfaceFinishUtils::AdjustSymbolTypeForESKD(type);
    // Any all around type becomes the open one where the standard lacks that form, whatever its
    // material removal. False is enough for the flag because the current ESKD has returned above.
    return FormOf(type) == allAround && !HasAllAround(standard, false) ? SMSP_ATT_SURFACE_FINISH_OPEN : type;
}

}

void UICompBaseSurfaceFinish::LayoutDialog()
{
    // The layout below may choose another option in m_finish than the one for the builder's type,
    // so the values are read first and compared with the option afterwards.
    const Annot::SurfaceFinishData symbol = GetFinishBuilder()->AskSymbolValues();
    LayoutDialogOfStandard(symbol.standard, symbol.symbolType, symbol.IsCurrentEskd());

    const SymbolType shownType = MapFinishType(m_finish->ask_value());
    // A difference means that the type was replaced to suit the standard or mapped otherwise by a
    // derived class. Texts that the shown type cannot carry are then emptied rather than kept in
    // disabled fields.
    if (shownType != symbol.symbolType)
        SetAttributesToBlankDependingOnFinish(symbol.standard, shownType);
    LayoutDialogOfChosenType();
}

void UICompBaseSurfaceFinish::LayoutDialogOfChosenType()
{
    const Annot::SurfaceFinishData symbol = GetFinishBuilder()->AskSymbolValues();
    // This step sets the sensitivity of every text from the type alone. The single roughness and
    // JIS steps then narrow it, so they must follow; in the reverse order, b could be enabled
    // again.
    LayoutDialogOfSymbolType(symbol.standard, symbol.symbolType, symbol.IsCurrentEskd());
    LayoutDialogForSingleRoughnessValue(symbol.standard, symbol.symbolType, symbol.IsCurrentEskd());
    if (symbol.standard == SMSP_ATT_SURFACE_FINISH_JIS)
        LayoutDialogForJIS(symbol.symbolType);
}

// By standard

void UICompBaseSurfaceFinish::LayoutDialogOfStandard(Standard standard, SymbolType type, bool isCurrentEskd)
{
    // With an unknown standard or type the dialog keeps the layout it had.
    if (!IsKnown(standard) || !IsKnown(type))
        return;
    isCurrentEskd &= standard == SMSP_ATT_SURFACE_FINISH_ESKD;
    ShowTextsOfStandard(standard, isCurrentEskd);
    m_toleranceType->set_visibility(!isCurrentEskd);
    // The options are asked through MapFinishType, which a derived class may override, so an
    // option is hidden by the type it stands for and not by its number.
    for (int option = 0; option < symbolTypeCount; option++)
        m_finish->set_enum_visibility(
            option, FormOf(MapFinishType(option)) != allAround || HasAllAround(standard, isCurrentEskd));
    // The type is fitted before the call because it also decides the legend, the usable texts and
    // the tolerance fields. The fitting inside the call affects just the chosen option.
    LayoutDialogOfSymbolType(standard, FitToStandard(type, standard, isCurrentEskd), isCurrentEskd);
}

void UICompBaseSurfaceFinish::ShowTextsOfStandard(Standard standard, bool isCurrentEskd)
{
    for (const Text text : allTexts) {
        UICOMP_string& field = GetTextField(text);
        OfferTexts(text, standard, isCurrentEskd);
        const bool isThere = HasText(standard, text, isCurrentEskd);
        field.set_visibility(isThere);
        // A field that the standard lacks is hidden and also overwritten, so a text typed under
        // the former standard does not linger in it.
        if (isThere)
            field.set_title(AskTitle(standard, text));
        else
            field.set_value(AskUnusedText());
    }
    if (GroupOf(standard) == jis && m_e->ask_value().empty())
        m_e->set_value(AskUnusedText());
}

// By symbol type

void UICompBaseSurfaceFinish::LayoutDialogOfSymbolType(Standard standard, SymbolType type, bool isCurrentEskd)
{
    if (!IsKnown(standard) || !IsKnown(type))
        return;
    isCurrentEskd &= standard == SMSP_ATT_SURFACE_FINISH_ESKD;
    // The condition fails just when the symbol is both current ESKD and all around, and the
    // function then leaves before it touches a field.
    if (!ERROR_check(!isCurrentEskd || FormOf(type) != allAround, "A current ESKD symbol is not all around"))
        return;
    ShowLegend(standard, type, isCurrentEskd);

    // A text that the type cannot take is disabled but keeps its value and its visibility.
    // Emptying is left to SetAttributesToBlankDependingOnFinish, and visibility to the layout by
    // standard.
    for (const Text text : allTexts)
        SetTextsUsable({ text }, TakesText(standard, type, text));
    // A local copy of the builder's values with the given standard and type put in, so that the
    // tolerance questions are answered for the symbol being laid out. The builder itself is not
    // changed.
    Annot::SurfaceFinishData symbol = GetFinishBuilder()->AskSymbolValues();
    symbol.standard = standard;
    symbol.symbolType = type;
    m_toleranceType->set_sensitivity(symbol.TakesTolerance());
    LayoutDialogOfMachiningTolerance(symbol.AskShownTolerance(), type);
    m_finish->set_value(AskOptionOfType(FitToStandard(type, standard, isCurrentEskd)));
}

void UICompBaseSurfaceFinish::LayoutDialogOfMachiningTolerance(ANN_GBL_tolerance_type_t tolerance, SymbolType type)
{
    // Zero is the dialog's option for a tolerance without values. The title is then left as it
    // was, since both fields are hidden below.
    const bool hasValues = PMI::BaseSurfaceFinishBuilder::MapToleranceTypeToDialog(tolerance) != 0;
    const bool isEqual = tolerance == toleranceEqualBilateral;
    if (hasValues)
        m_tolerance->set_title(isEqual ? "Tolerance" : "Upper Tolerance");
    // An equal tolerance is one magnitude for both sides and cannot be negative. In the other
    // cases the limit is lifted again, or the zero from an earlier equal tolerance would remain.
    m_tolerance->set_lower_limit(isEqual ? 0 : -std::numeric_limits<double>::infinity());
    m_tolerance->refresh_dialog();
    const bool isShown = hasValues && RemovalOf(type) == required;
    // With required removal, an equal tolerance shows this field alone, toleranceLowerOnly shows
    // the lower field alone, and a tolerance with two separate values shows both. Without required
    // removal both are hidden.
    m_tolerance->set_visibility(isShown && tolerance != toleranceLowerOnly);
    m_lowerTolerance->set_visibility(isShown && !isEqual && tolerance != toleranceUpperOnly);
}

// A roughness value takes the place of the two texts beside the modifier.
void UICompBaseSurfaceFinish::LayoutDialogForJIS(SymbolType type)
{
    if (FormOf(type) != withModifier)
        return;
    // Roughness is read from the builder. If a1 holds "3.2", b and f2 are disabled and emptied; if
    // a1 and a2 are both empty, b and f2 are enabled.
    SetTextsUsable({ b, f2 }, !HasRoughnessValue());
    if (HasRoughnessValue())
        EmptyTexts({ b, f2 });
    // Chosen again because the JIS legend depends on whether there is a roughness value.
    ShowLegend(SMSP_ATT_SURFACE_FINISH_JIS, type, false);
}

void UICompBaseSurfaceFinish::LayoutDialogForSingleRoughnessValue(
    Standard standard, SymbolType type, bool isCurrentEskd)
{
    const bool isOffered = standard == SMSP_ATT_SURFACE_FINISH_ESKD && IsKnown(type) && FormOf(type) != plain;
    // Has to be set before ShowLegend, since GetBitmapName takes the toggle into account just
    // while it is visible.
    m_singleRoughnessValue->set_visibility(isOffered);
    if (!isOffered)
        return;
    const bool isSingle = m_singleRoughnessValue->ask_value();
    // Under the current ESKD the single value rules out b and f1, otherwise b alone. Switching the
    // toggle off enables them again but does not bring back their texts.
    for (const Text roughness : isCurrentEskd ? std::vector { b, f1 } : std::vector { b }) {
        SetTextsUsable({ roughness }, !isSingle);
        if (isSingle)
            EmptyTexts({ roughness });
    }
    ShowLegend(standard, type, isCurrentEskd);
}

// Texts

void UICompBaseSurfaceFinish::SetAttributesToBlank() { EmptyTexts({ a1, a2, b, c, d, e, f1, f2 }); }

void UICompBaseSurfaceFinish::SetAttributesToBlankDependingOnFinish(Standard standard, SymbolType type)
{
    if (!IsKnown(type))
        return;
    for (const Text text : allTexts)
        if (!TakesText(standard, type, text))
            EmptyTexts({ text });
    // Goes beyond TakesText: under ANSI, f1 is also emptied for a modifier with prohibited or
    // required removal.
    if (FormOf(type) == withModifier && RemovalOf(type) != SurfaceFinish::open && GroupOf(standard) == ansi)
        EmptyTexts({ f1 });
    if (type == SMSP_ATT_SURFACE_FINISH_MODIFIER && GroupOf(standard) == jis && !HasRoughnessValue())
        EmptyTexts({ b, f2 });
}

void UICompBaseSurfaceFinish::SetTextsUsable(std::initializer_list<Text> texts, bool usable)
{
    for (const Text text : texts)
        GetTextField(text).set_sensitivity(usable);
}

void UICompBaseSurfaceFinish::EmptyTexts(std::initializer_list<Text> texts)
{
    // The value is cleared whether or not the field is visible or enabled.
    for (const Text text : texts)
        GetTextField(text).set_value({});
}

bool UICompBaseSurfaceFinish::HasRoughnessValue() const
{
    // Asks the builder, not the fields, so a text counts once the builder holds it. The vector is
    // indexed by Text and must reach at least a2.
    const std::vector<UString> texts = GetFinishBuilder()->AskSymbolValues().texts;
    return !texts[a1].empty() || !texts[a2].empty();
}

// Legend

void UICompBaseSurfaceFinish::ShowLegend(Standard standard, SymbolType type, bool isCurrentEskd)
{
    m_finishBitmap->set_icon(GetBitmapName(standard, type, isCurrentEskd));
}

const char* UICompBaseSurfaceFinish::GetBitmapName(Standard standard, SymbolType type, bool isCurrentEskd) const
{
    if (!IsKnown(standard))
        return "";
    if (standard == SMSP_ATT_SURFACE_FINISH_ESKD) {
        // A hidden toggle may still be on from an earlier type, so its value counts only together
        // with its visibility.
        const bool isSingle = m_singleRoughnessValue->ask_visibility() && m_singleRoughnessValue->ask_value();
        const Legends& single = isCurrentEskd ? legendsOfSingleRoughness : legendsOfLegacySingleRoughness;
        return AskLegend(type, isCurrentEskd ? legendsOfCurrentEskd : legendsOf2002, isSingle ? &single : nullptr);
    }
    switch (GroupOf(standard)) {
    case ansi: return AskLegend(type, legendsOfAnsi);
    // The table without roughness is passed as the override, and a null in it leads back to
    // legendsOfJis. The plain types therefore keep one legend in both cases.
    case jis: return AskLegend(type, legendsOfJis, HasRoughnessValue() ? nullptr : &legendsOfJisWithoutRoughness);
    case of2002: return AskLegend(type, legendsOf2002);
    default: return AskLegend(type, legendsOf1992);
    }
}

}
