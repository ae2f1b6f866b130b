#pragma once

#include <vector>

#include "host/automation/builder_base.h"

namespace Quor {

// How a hatch or fill looks.
struct ANN_hatch_fill_preferences_s {
    int material = 1;  // Of an area fill: its fill kind, counted from 1
    int pattern = 0;   // Of a crosshatch, in the definition file
    int color = 0;
    double distance = 4;  // Between the lines; for an area fill the size of its pattern
    double angle = 45;    // Degrees

    auto GetJournalParts() const { return std::tuple(material, pattern, color, distance, angle); }
};

// What new hatches start with.
ANN_hatch_fill_preferences_s ANN_GBL_ask_hatch_fill_preferences();

// Around excluded annotations, in percent of their text height.
double ANN_GBL_AskXhatchMargin();

// Whether picked boundary curves count as their view shows them; on at first.
bool ANN_GBL_AskXhatchApparentMode();

}

namespace Quor::Annot {

// The names in the crosshatch definition file, which is the preference "CrosshatchPatterns".
std::vector<UString> AskCrosshatchPatterns();

// The pattern of a hatch, a fill, a region or a section.
class HatchFillSettingsBuilder : public JAX_BASE_BUILDER {
    OM_CLASS(HatchFillSettingsBuilder, JAX_BASE_BUILDER)
public:
    static constexpr int solidFill = 9;

    // With the preferences.
    HatchFillSettingsBuilder() { SetPreferences(ANN_GBL_ask_hatch_fill_preferences()); }

    VALUE(int, FillKind);
    VALUE(int, Pattern);
    VALUE(double, Distance);
    VALUE(double, Angle);
    VALUE(int, Color);

    // An edit goes to the other hatches of the same component in a section, too.
    VALUE(bool, ApplyToAll);

    // It has a fill kind instead of a pattern.
    OM::Field<bool> isAreaFill { this };

    ANN_hatch_fill_preferences_s GetPreferences() const;
    void SetPreferences(const ANN_hatch_fill_preferences_s& preferences);
};

}

namespace Quor::Annot::CustomerDefault {

// Within which the ends of boundary curves join: in the units of the open drawing, else in those of the work part.
double GetDraftingDistanceToleranceDefault();

}
