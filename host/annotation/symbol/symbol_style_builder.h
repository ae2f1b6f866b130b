#pragma once

#include "host/automation/builder_base.h"

namespace Quor {

enum ANN_GBL_weld_symbol_standard_t : int {
    ANN_GBL_ANSI = 1,
    ANN_GBL_ISO = 2,
    ANN_GBL_DIN = 3,
    ANN_GBL_JIS = 4,
    ANN_GBL_ESKD = 5,
    ANN_GBL_GB = 6,
};

// Shapes of balloons, in the order of the dialog.
enum JA_ANNOT_balloon_types : int {
    balloonCircle,
    balloonDividedCircle,
    balloonTriangleDown,
    balloonTriangleUp,
    balloonSquare,
    balloonDividedSquare,
    balloonHexagon,
    balloonDividedHexagon,
    balloonQuadrantCircle,
    balloonRoundedBox,
    balloonUnderline,
};

// The same shapes in stored balloons, which count from 1.
enum ANN_IDSYM_type_t : int { ANN_IDSYM_underline = 11 };

// The preferred weld standard as a text, "ANSI" to "GB", and as its number; an unknown text stands for ANSI.
std::string ANN_WELD_ask_standard();
ANN_GBL_weld_symbol_standard_t ANN_GBL_ask_weld_symbol_std();

double ANN_GBL_ask_id_symbol_size();

}

namespace Quor::Annot {

// The settings of welds and balloons.
class SymbolStyleBuilder : public JAX_BASE_BUILDER {
    OM_CLASS(SymbolStyleBuilder, JAX_BASE_BUILDER)
public:
    VALUE(double, IdSymbolSize);
    VALUE(bool, AttachToVertex);  // Leaders join a balloon at its corners

    SymbolStyleBuilder();

    // An ANN_GBL_weld_symbol_standard_t; another number is ignored.
    int GetWeldStandard() const { return m_weldStandard; }
    void SetWeldStandard(int standard);

    static ANN_IDSYM_type_t MapFromJaBalloonType(int type) { return static_cast<ANN_IDSYM_type_t>(type + 1); }
    static int MapToJaBalloonType(ANN_IDSYM_type_t type) { return type - 1; }

private:
    OM::Field<int> m_weldStandard { this };
};

}
