/*
 * Tells what each text of a surface finish symbol means under its standard, whether the symbol has
 * room for it, and what a dialog may offer for it. GroupOf reduces the standard to a group; group
 * and text then pick meaning and title from one table, on which AskText and AskOfferedTexts rest.
 * Room is a separate question, which TakesText answers from the two halves of the symbol type.
 * AskLines puts the result together as sign, texts and tolerance. Preferences and customer
 * defaults are looked up by name, so the spelling of the keys must match the code that asks.
 */
#include "host/annotation/symbol/surface_finish_data.h"

#include <algorithm>

#include "host/part/customer_defaults.h"
#include "host/system/numbers.h"
#include "host/system/settings.h"

namespace Quor {

using System::SettingKind;

namespace {

using Texts = std::vector<std::string>;

// Each has the name of the function that asks for it.
const System::SettingDefault s_preferences[] {
    { SettingKind::Preference, "ANN_GBL_ask_tolerance_type", static_cast<int>(toleranceNone) },
    { SettingKind::Preference, "ANN_GBL_ask_upper_english_tol", 0.005 },
    { SettingKind::Preference, "ANN_GBL_ask_lower_english_tol", -0.005 },
    { SettingKind::Preference, "ANN_GBL_ask_upper_metric_tol", 0.1 },
    { SettingKind::Preference, "ANN_GBL_ask_lower_metric_tol", -0.1 },
    { SettingKind::Preference, "ANN_GBL_ask_drafting_surface_finish_standard", 0 },
    { SettingKind::Preference, "PMI_ask_surface_finish_standard", 0 },
    { SettingKind::Preference, "PMI_ask_reading_direction_preference", false },
};

// AskRoughnessList and AskListOf repeat the keys of the units and of the lists as plain strings,
// so a key changed here has to change there too.
const System::SettingDefault s_customerDefaults[] {
    { SettingKind::CustomerDefault, "Drafting_SFsymbol_Material_Removal_Basic", 1 },
    { SettingKind::CustomerDefault, "Drafting_SFsymbol_Material_Removal_Required", 1 },
    { SettingKind::CustomerDefault, "Drafting_SFsymbol_Material_Removal_Prohibited", 1 },
    { SettingKind::CustomerDefault, "Drafting_SFsymbol_Modifier", 1 },
    { SettingKind::CustomerDefault, "Drafting_SFsymbol_All_Around", 1 },
    { SettingKind::CustomerDefault, "Drafting_SFsymbol_Roughness", 1 },
    { SettingKind::CustomerDefault, "Drafting_SFsymbol_UpperText", 1 },
    { SettingKind::CustomerDefault, "Drafting_SFsymbol_LowerText", 1 },
    { SettingKind::CustomerDefault, "Drafting_SFsymbol_Roughness2", 1 },
    { SettingKind::CustomerDefault, "Drafting_SFsymbol_ProductionProcess", 1 },
    { SettingKind::CustomerDefault, "Drafting_SFsymbol_Cutoff", 1 },
    { SettingKind::CustomerDefault, "Drafting_SFsymbol_Waviness", 1 },
    { SettingKind::CustomerDefault, "Drafting_SFsymbol_LaySymbol", 1 },
    { SettingKind::CustomerDefault, "Drafting_SFsymbol_Machining", 1 },
    { SettingKind::CustomerDefault, "Drafting_SFsymbol_SecondryRoughness", 1 },
    { SettingKind::CustomerDefault, "Drafting_SFsymbol_TertiaryRoughness", 1 },

    { SettingKind::CustomerDefault, "Drafting_SFraUnitsOption", 0 },  // 0 Ra values, 1 grades
    { SettingKind::CustomerDefault, "Drafting_SFroughnessList_Ra",
        Texts { "0.4", "0.8", "1.6", "3.2", "6.3", "12.5" } },
    { SettingKind::CustomerDefault, "Drafting_SFroughnessList_N", Texts { "N5", "N6", "N7", "N8", "N9", "N10" } },
    { SettingKind::CustomerDefault, "Drafting_SFproductionList", Texts { "Ground", "Milled", "Turned", "Polished" } },
    { SettingKind::CustomerDefault, "Drafting_SFCutoffList", Texts { "0.08", "0.25", "0.8", "2.5", "8" } },
    { SettingKind::CustomerDefault, "Drafting_SFwavinessHeightList", Texts { "0.005", "0.01", "0.02", "0.05" } },
    { SettingKind::CustomerDefault, "Drafting_SFsurfacePatternList", Texts { "=", "<&8>", "X", "M", "C", "R", "P" } },
    { SettingKind::CustomerDefault, "Drafting_SFmachiningAllowanceList", Texts { "0.5", "1", "2", "3" } },
    { SettingKind::CustomerDefault, "Drafting_SFotherRoughnessValuesList", Texts { "Rz 6.3", "Rz 12.5", "Rz 25" } },
};

// Callers pass their own __func__, so renaming one of them without its entry in s_preferences
// makes it ask for a preference that is not in that table.
int AskInt(const char* name) { return System::Settings::GetInt(SettingKind::Preference, name); }
double AskDouble(const char* name) { return System::Settings::GetDouble(SettingKind::Preference, name); }

}

// The stored number becomes an enum value without a range check. DescribeTolerance writes no lines
// for a value that it does not know.
ANN_GBL_tolerance_type_t ANN_GBL_ask_tolerance_type() { return ANN_GBL_tolerance_type_t { AskInt(__func__) }; }
double ANN_GBL_ask_upper_english_tol() { return AskDouble(__func__); }
double ANN_GBL_ask_lower_english_tol() { return AskDouble(__func__); }
double ANN_GBL_ask_upper_metric_tol() { return AskDouble(__func__); }
double ANN_GBL_ask_lower_metric_tol() { return AskDouble(__func__); }
bool PMI_ask_reading_direction_preference() { return AskInt(__func__); }
// Unchecked as well: GroupOf counts an unknown number among the standards of 1992, so the table of
// uses is still indexed within its bounds.
SurfaceFinish::Standard PMI_ask_surface_finish_standard() { return SurfaceFinish::Standard { AskInt(__func__) }; }

SurfaceFinish::Standard ANN_GBL_ask_drafting_surface_finish_standard()
{
    return SurfaceFinish::Standard { AskInt(__func__) };
}

}

namespace Quor::SurfaceFinish {

namespace {

// Indexed by the option of a dialog. Options run through the three forms of one removal before the
// next removal, while the enum runs through the removals of one form: option 1 is type 3, the open
// symbol with a modifier, and option 3 is type 2, the plain one with removal required.
constexpr SymbolType typesOfOptions[] { SMSP_ATT_SURFACE_FINISH_OPEN, SMSP_ATT_SURFACE_FINISH_MODIFIER,
    SMSP_ATT_SURFACE_FINISH_MODIFIER_ALL_AROUND, SMSP_ATT_SURFACE_FINISH_REQUIRED,
    SMSP_ATT_SURFACE_FINISH_MODIFIER_REQUIRED, SMSP_ATT_SURFACE_FINISH_MODIFIER_ALL_AROUND_REQUIRED,
    SMSP_ATT_SURFACE_FINISH_PROHIBITED, SMSP_ATT_SURFACE_FINISH_MODIFIER_PROHIBITED,
    SMSP_ATT_SURFACE_FINISH_MODIFIER_ALL_AROUND_PROHIBITED };

// None in units that have no list.
const char* AskRoughnessList()
{
    // The units are read at each call, so a changed default counts from the next question on.
    switch (PMAN_ask_int("Drafting_SFraUnitsOption")) {
    case 0: return "Drafting_SFroughnessList_Ra";
    case 1: return "Drafting_SFroughnessList_N";
    default: return nullptr;
    }
}

// What a text means in a group of standards, and its title there. By Group and Text.
struct Use {
    Meaning meaning = Meaning::none;
    const char* title = nullptr;
};

// The reference points into a static table and stays valid. The text must be below textCount,
// since it is used as an index unchecked.
const Use& AskUse(Standard standard, Text text)
{
    using enum Meaning;
    // The rows follow the order of Group and the entries the order of Text, so a change to either
    // enum has to be made here too. A row that ends early leaves its last text without meaning or
    // title, as f2 in the first and last rows. Within a row no meaning but none occurs twice,
    // which lets AskText stop at the first match.
    static constexpr std::array<Use, textCount> usesOfGroups[] {
        { {
            { roughness, "Roughness (a)" },
            {},
            { productionProcess, "Production Process (b)" },
            { cutoff, "Cutoff (c)" },
            { laySymbol, "Lay Symbol (d)" },
            { machining, "Machining (e)" },
            { secondaryRoughness, "Secondary Roughness (f)" },
        } },
        { {
            { upperText, "Upper Text (a1)" },
            { lowerText, "Lower Text (a2)" },
            { productionProcess, "Production Process (b)" },
            { waviness, "Waviness (c)" },
            { laySymbol, "Lay Symbol (d)" },
            { machining, "Machining (e)" },
            { cutoff, "Cutoff (f1)" },
            { secondaryRoughness, "Secondary Roughness (f2)" },
        } },
        { {
            { upperText, "Upper Text (a1)" },
            { lowerText, "Lower Text (a2)" },
            { productionProcess, "Production Process (b)" },
            { cutoff, "Cutoff (c)" },
            { laySymbol, "Lay Symbol (d)" },
            { machining, "Machining (e)" },
            { waviness, "Waviness (g)" },
            { secondaryRoughness, "Secondary Roughness (f)" },
        } },
        { {
            { roughness, "Roughness (a)" },
            {},
            { secondaryRoughness, "Secondary Roughness (b)" },
            { productionProcess, "Production Process (c)" },
            { laySymbol, "Lay Symbol (d)" },
            { machining, "Machining (e)" },
            { tertiaryRoughness, "Tertiary Roughness (f)" },
        } },
    };
    return usesOfGroups[GroupOf(standard)][text];
}

// The meaning decides first. What remains are the roughness texts, the upper and lower text, and
// places without a meaning; for these the place decides.
const char* AskListOf(Standard standard, Text text)
{
    switch (AskMeaning(standard, text)) {
    case Meaning::productionProcess: return "Drafting_SFproductionList";
    case Meaning::cutoff: return "Drafting_SFCutoffList";
    case Meaning::waviness: return "Drafting_SFwavinessHeightList";
    case Meaning::laySymbol: return "Drafting_SFsurfacePatternList";
    case Meaning::machining: return "Drafting_SFmachiningAllowanceList";
    default: break;
    }
    // Under ANSI, f1 is the secondary roughness and gets the list of other values. Under ESKD, f1
    // is the tertiary roughness and gets the same list as a1, by the units in use. In the groups
    // of 1992 and JIS the switch has already dealt with f1.
    const bool isOther = text == f2 || (text == f1 && standard != SMSP_ATT_SURFACE_FINISH_ESKD);
    return isOther ? "Drafting_SFotherRoughnessValuesList" : AskRoughnessList();
}

}

SymbolType AskTypeOfOption(int option) { return typesOfOptions[option >= 0 && option < symbolTypeCount ? option : 0]; }

// The inverse of AskTypeOfOption for the nine known types. An unknown type gives option 0, which
// is the open symbol again.
int AskOptionOfType(SymbolType type)
{
    const auto* found = std::ranges::find(typesOfOptions, type);
    return found == std::end(typesOfOptions) ? 0 : static_cast<int>(found - typesOfOptions);
}

Group GroupOf(Standard standard)
{
    switch (standard) {
    case SMSP_ATT_SURFACE_FINISH_ANSI: return ansi;
    case SMSP_ATT_SURFACE_FINISH_JIS: return jis;
    case SMSP_ATT_SURFACE_FINISH_ISO_2002:
    case SMSP_ATT_SURFACE_FINISH_DIN_2002:
    case SMSP_ATT_SURFACE_FINISH_ESKD: return of2002;
    // ISO and DIN of 1992 and GB come here, and so does a number that is no standard.
    default: return of1992;
    }
}

// Looks at room only, not at meaning: a2 is accepted even under ANSI, where it means nothing, so a
// caller that needs both must also ask AskMeaning.
bool TakesText(Standard standard, SymbolType type, Text text)
{
    // A plain symbol of the 2002 group keeps room for a2 alone. With type 2, plain with removal
    // required, ISO 2002 takes only a2, while ANSI takes a1, a2, d and e; type 5 adds the
    // modifier, and both take every text.
    const bool isBare = FormOf(type) == plain && GroupOf(standard) == of2002;
    switch (text) {
    case a1:
    case d: return !isBare;
    case a2: return true;
    case e: return RemovalOf(type) == required && !isBare;
    default: return FormOf(type) != plain;
    }
}

Meaning AskMeaning(Standard standard, Text text) { return AskUse(standard, text).meaning; }
const char* AskTitle(Standard standard, Text text) { return AskUse(standard, text).title; }

std::vector<UString> AskOfferedTexts(Standard standard, Text text)
{
    const char* list = AskListOf(standard, text);
    // Without a list, as with units other than 0 and 1, the empty entry added below is the only
    // one, so the result is never empty.
    std::vector<UString> texts = list ? PMAN_ask_string_list(list) : std::vector<UString>();
    texts.emplace(texts.begin());
    return texts;
}

}

namespace Quor::Annot {

namespace {

// Both arrays are indexed by the halves of the type, in the order of Removal and Form, so the type
// must be one of the nine. The parentheses are bits, left 1 and right 2: type 5 with parentheses 3
// gives "(√▽‾)".
UString DescribeSign(const SurfaceFinishData& symbol)
{
    constexpr const char* removals[] { "√", "√○", "√▽" };
    constexpr const char* forms[] { "", "‾", "⊙‾" };
    return STR_format("%s%s%s%s", symbol.parentheses & SurfaceFinishData::leftParenthesis ? "(" : "",
        removals[SurfaceFinish::RemovalOf(symbol.symbolType)], forms[SurfaceFinish::FormOf(symbol.symbolType)],
        symbol.parentheses & SurfaceFinishData::rightParenthesis ? ")" : "");
}

TEXT_lines_s DescribeTolerance(const SurfaceFinishData& symbol)
{
    // Adds a plus to positive values only; zero stays without a sign.
    const auto withSign = [](double value) {
        return std::string(value > 0 ? "+" : "").append(STR_write_number(value));
    };
    const std::string upper = withSign(symbol.upperTolerance), lower = withSign(symbol.lowerTolerance);
    // Asks for the shown tolerance, not the stored type, so a symbol without room for one gets no
    // lines. With 0.1 and -0.1, the plus kinds put the upper value first and the minus kinds the
    // lower: on one line, "+0.1 / -0.1" or "-0.1 / +0.1".
    switch (symbol.AskShownTolerance()) {
    // Only the upper value is used; the lower one is ignored, even if it differs.
    case toleranceEqualBilateral: return { "<$t>" + STR_write_number(symbol.upperTolerance) };
    case toleranceUpperOnly: return { upper };
    case toleranceLowerOnly: return { lower };
    case toleranceBilateral:
    case toleranceLimitsPlusTwoLines: return { UString(upper), UString(lower) };
    case toleranceLimitsMinusTwoLines: return { UString(lower), UString(upper) };
    case toleranceLimitsPlusOneLine: return { upper + " / " + lower };
    case toleranceLimitsMinusOneLine: return { lower + " / " + upper };
    default: return {};
    }
}

}

UString SurfaceFinishData::AskText(SurfaceFinish::Meaning meaning) const
{
    // AskMeaning needs no qualifier, because the argument of type Text brings its namespace into
    // the lookup. The cutoff, for example, is found at c under ANSI, at f1 under ISO 1992, and
    // nowhere under ISO 2002.
    const auto* text = std::ranges::find(
        SurfaceFinish::allTexts, meaning, [this](SurfaceFinish::Text one) { return AskMeaning(standard, one); });
    // The place found is also the index, so texts must keep its textCount entries, empty ones
    // included.
    return text == std::end(SurfaceFinish::allTexts) ? UString() : texts[*text];
}

// It stands beside the machining allowance.
bool SurfaceFinishData::TakesTolerance() const
{
    // ESKD takes a tolerance only in its legacy layout.
    return SurfaceFinish::TakesText(standard, symbolType, SurfaceFinish::e) && !IsCurrentEskd();
}

TEXT_lines_s SurfaceFinishData::AskLines() const
{
    TEXT_lines_s lines { DescribeSign(*this) };
    // Leaves out empty texts and keeps the others in the order of Text, whether or not the symbol
    // type has room for them.
    std::ranges::remove_copy(texts, std::back_inserter(lines), UString());
    std::ranges::move(DescribeTolerance(*this), std::back_inserter(lines));
    return lines;
}

}
