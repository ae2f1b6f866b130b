#pragma once

#include <string>

#include "host/part/parts.h"
#include "host/system/settings.h"

namespace Quor::Headless {

// From a length in one unit to the same length in another.
double UnitFactor(PART_units from, PART_units to);

// What new objects start with is a round number in each unit: the one for the units of the work part.
double ByWorkUnits(double millimetres, double inches);

// A setting with a value for each unit, under its name with "_MU" for millimetres and "_EU" for inches.
class LengthSetting {
public:
    LengthSetting(System::SettingKind kind, const std::string& name, double millimetres, double inches);

    double Get(PART_units units) const;

    // For the work part.
    double Get() const;

private:
    System::SettingKind m_kind;
    std::string m_name;
    System::SettingDefault m_millimetres, m_inches;
};

}
