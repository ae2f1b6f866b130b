#include "host/part/lengths.h"

#include "host/part/part_context.h"

namespace Quor::Headless {

namespace {

PART_units AskWorkUnits() { return PART_ask_units(CONTEXT_ask_work_part()); }

std::string KeyOf(const std::string& name, PART_units units) { return name + (units == PART_inches ? "_EU" : "_MU"); }

}

double UnitFactor(PART_units from, PART_units to)
{
    constexpr double inch = 25.4;
    return (from == PART_inches ? inch : 1) / (to == PART_inches ? inch : 1);
}

double ByWorkUnits(double millimetres, double inches) { return AskWorkUnits() == PART_inches ? inches : millimetres; }

LengthSetting::LengthSetting(System::SettingKind kind, const std::string& name, double millimetres, double inches)
    : m_kind(kind),
      m_name(name),
      m_millimetres(kind, KeyOf(name, PART_millimetres).c_str(), millimetres),
      m_inches(kind, KeyOf(name, PART_inches).c_str(), inches)
{}

double LengthSetting::Get(PART_units units) const { return System::Settings::GetDouble(m_kind, KeyOf(m_name, units)); }

double LengthSetting::Get() const { return Get(AskWorkUnits()); }

}
