#pragma once

#include "host/annotation/dimension/dimension_object.h"
#include "host/automation/property_values.h"

// What a dimension shows, as its style says.

namespace Quor::Annot {

// A value of the annotation's style; the empty one of its type when the style has none.
template <class T> T AskSetting(const ANNOT_annotation& annotation, const char* name)
{
    const Property::Value* value = annotation.GetSetting(name);
    return value ? value->Get<T>() : T();
}

// How far the size may lie from the value, with signs. None where the tolerance has no such number.
struct Deviations {
    std::optional<double> upper {}, lower {};
};
Deviations AskDeviations(const ANNOT_annotation& dimension);

// The letters and grades that a dimension with limits and fits shows, the hole's first.
struct Fit {
    UString letter, grade;
};
std::vector<Fit> AskFits(const ANNOT_annotation& dimension);

// The value with its symbols and tolerance.
UString ComposeValue(const MeasurementDimension& dimension);

// The lines of a value with the appended texts around it.
TEXT_lines_s SurroundValue(const UString& value, const AppendedText& appended);

}
