#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "host/automation/builder_base.h"
#include "host/part/parts.h"
#include "host/system/settings.h"

namespace Quor::Headless {

// Of the work part, in which builders work and dialogs start.
PART_units AskWorkUnits();

// From a length in one unit to the same length in another.
double UnitFactor(PART_units from, PART_units to);

// From the lengths of an object's part to those of the work part.
double FactorToWorkUnits(Tag object);

// Static beside a class of builders: names its properties that are lengths, as numbers or as texts. One that is a
// length only at times is left to a test.
//
//     const Headless::LengthProperties s_lengths(&StyleBuilder::ThisClassId, { "LetteringSize", "ArrowLength" });
class LengthProperties {
public:
    using Test = bool (*)(const JAX_BASE_BUILDER& builder, std::string_view property);

    LengthProperties(const int* builderClass, std::vector<std::string_view> names, Test isLength = nullptr);
    LengthProperties(const LengthProperties&) = delete;

private:
    friend bool IsLength(const BuilderProperty& property);

    const int* m_class;
    std::vector<std::string_view> m_names;
    Test m_isLength;
};

bool IsLength(const BuilderProperty& property);

// A number, or the lengths of a text such as "<O>10", "50-100", "3 1/2" or "1x2". A text that says more stays as it is.
Property::Value ScaleLength(const Property::Value& length, double factor);

// Those that a builder has taken over as they are from another part. Its sub-builders keep theirs.
void ScaleLengths(const JAX_BASE_BUILDER& builder, double factor);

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
