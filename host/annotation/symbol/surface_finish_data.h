#pragma once

#include <array>
#include <tuple>
#include <vector>

#include "host/system/text.h"
#include "host/system/ustring.h"

namespace Quor {

enum SMSP_ATT_surface_finish_standard_e : int {
    SMSP_ATT_SURFACE_FINISH_ANSI,
    SMSP_ATT_SURFACE_FINISH_ISO_1992,
    SMSP_ATT_SURFACE_FINISH_JIS,
    SMSP_ATT_SURFACE_FINISH_DIN_1992,
    SMSP_ATT_SURFACE_FINISH_ISO_2002,
    SMSP_ATT_SURFACE_FINISH_DIN_2002,
    SMSP_ATT_SURFACE_FINISH_GB,
    SMSP_ATT_SURFACE_FINISH_ESKD,
};

// Whether material may be removed, in three forms. The options of a dialog have another order.
enum SMSP_ATT_surface_finish_symbol_type_e : int {
    SMSP_ATT_SURFACE_FINISH_OPEN,
    SMSP_ATT_SURFACE_FINISH_PROHIBITED,
    SMSP_ATT_SURFACE_FINISH_REQUIRED,
    SMSP_ATT_SURFACE_FINISH_MODIFIER,
    SMSP_ATT_SURFACE_FINISH_MODIFIER_PROHIBITED,
    SMSP_ATT_SURFACE_FINISH_MODIFIER_REQUIRED,
    SMSP_ATT_SURFACE_FINISH_MODIFIER_ALL_AROUND,
    SMSP_ATT_SURFACE_FINISH_MODIFIER_ALL_AROUND_PROHIBITED,
    SMSP_ATT_SURFACE_FINISH_MODIFIER_ALL_AROUND_REQUIRED,
};

enum ANN_GBL_tolerance_type_t : int {
    toleranceNone = 1,
    toleranceLimitsPlusTwoLines = 2,
    toleranceLimitsMinusTwoLines = 3,
    toleranceEqualBilateral = 4,
    toleranceBilateral = 5,
    toleranceUpperOnly = 6,
    toleranceLowerOnly = 7,
    toleranceLimitsPlusOneLine = 10,
    toleranceLimitsMinusOneLine = 11,
};

// What a new symbol starts with: preferences of these names.
ANN_GBL_tolerance_type_t ANN_GBL_ask_tolerance_type();
double ANN_GBL_ask_upper_english_tol();
double ANN_GBL_ask_lower_english_tol();
double ANN_GBL_ask_upper_metric_tol();
double ANN_GBL_ask_lower_metric_tol();
SMSP_ATT_surface_finish_standard_e ANN_GBL_ask_drafting_surface_finish_standard();
SMSP_ATT_surface_finish_standard_e PMI_ask_surface_finish_standard();

// Whether texts of PMI turn towards the reader by themselves; likewise.
bool PMI_ask_reading_direction_preference();

}

namespace Quor::SurfaceFinish {

using Standard = SMSP_ATT_surface_finish_standard_e;
using SymbolType = SMSP_ATT_surface_finish_symbol_type_e;

constexpr int standardCount = 8, symbolTypeCount = 9;

// The places of the texts around the symbol; what they mean, the standard says.
enum Text { a1, a2, b, c, d, e, f1, f2, textCount };
constexpr Text allTexts[] { a1, a2, b, c, d, e, f1, f2 };

// The two halves of a symbol type.
enum Removal { open, prohibited, required };
enum Form { plain, withModifier, allAround };

constexpr Removal RemovalOf(SymbolType type) { return static_cast<Removal>(type % 3); }
constexpr Form FormOf(SymbolType type) { return static_cast<Form>(type / 3); }

// Between symbol types and the options of the dialogs; anything unknown is the open symbol.
SymbolType AskTypeOfOption(int option);
int AskOptionOfType(SymbolType type);

// The standards that use the texts alike.
enum Group { ansi, of1992, jis, of2002 };
Group GroupOf(Standard standard);

// Whether the symbol has room for a text.
bool TakesText(Standard standard, SymbolType type, Text text);

// What a text means in a standard.
enum class Meaning {
    none,
    upperText,
    lowerText,
    waviness,
    cutoff,
    laySymbol,
    machining,
    productionProcess,
    roughness,
    secondaryRoughness,
    tertiaryRoughness,
};

Meaning AskMeaning(Standard standard, Text text);

// With the letter of the text in the standard; null for a text that means nothing there.
const char* AskTitle(Standard standard, Text text);

// What the customer defaults offer for a text, after an empty one. Lay symbols are control characters.
std::vector<UString> AskOfferedTexts(Standard standard, Text text);

}

namespace Quor::Annot {

// All that a surface finish symbol says.
struct SurfaceFinishData {
    enum Parentheses { noParenthesis, leftParenthesis, rightParenthesis, bothParentheses };

    SurfaceFinish::Standard standard = SMSP_ATT_SURFACE_FINISH_ANSI;
    SurfaceFinish::SymbolType symbolType = SMSP_ATT_SURFACE_FINISH_OPEN;
    std::vector<UString> texts = std::vector<UString>(SurfaceFinish::textCount);
    bool singleRoughnessValue = false;

    // Of machining, where material is removed
    ANN_GBL_tolerance_type_t toleranceType = toleranceNone;
    double upperTolerance = 0, lowerTolerance = 0;

    bool invertText = false, invertSymbol = false;
    int parentheses = noParenthesis;

    // Made when ESKD had the layout of the standards of 2002.
    bool isLegacy = false;

    bool IsLegacyEskd() const { return standard == SMSP_ATT_SURFACE_FINISH_ESKD && isLegacy; }
    bool IsCurrentEskd() const { return standard == SMSP_ATT_SURFACE_FINISH_ESKD && !isLegacy; }

    // Empty when its standard has no such text.
    UString AskText(SurfaceFinish::Meaning meaning) const;

    // Whether it has room for a machining tolerance, and the one that it then shows.
    bool TakesTolerance() const;
    ANN_GBL_tolerance_type_t AskShownTolerance() const { return TakesTolerance() ? toleranceType : toleranceNone; }

    // The sign, the texts that are there, and the tolerance.
    TEXT_lines_s AskLines() const;

    bool operator==(const SurfaceFinishData&) const = default;
    auto GetJournalParts() const
    {
        return std::tuple(standard, symbolType, texts, singleRoughnessValue, toleranceType, upperTolerance,
            lowerTolerance, invertText, invertSymbol, parentheses, isLegacy);
    }
};

}
