#include "host/part/lengths.h"

#include <algorithm>
#include <cmath>

#include "host/part/part_context.h"
#include "host/system/numbers.h"
#include "host/system/text.h"

namespace Quor::Headless {

namespace {

PART_units AskWorkUnits() { return PART_ask_units(CONTEXT_ask_work_part()); }

std::vector<const LengthProperties*>& AllLengths()
{
    static std::vector<const LengthProperties*> all;
    return all;
}

constexpr std::string_view digits = "0123456789.";

// No finer than the user would write it.
std::string DescribeLength(double length)
{
    constexpr int leastDecimals = 3, leastDigits = 4;
    const int magnitude = length == 0 ? 0 : static_cast<int>(std::floor(std::log10(std::abs(length)))) + 1;
    const std::string text = STR_format("%.*f", std::max(leastDecimals, leastDigits - magnitude), length);
    return JAM::DescribeNumber(*STR_read_number(text));
}

std::optional<double> ReadFraction(std::string_view text)
{
    const std::size_t line = text.find('/');
    if (line == text.npos)
        return std::nullopt;
    const std::optional<double> above = STR_read_number(text.substr(0, line)),
                                below = STR_read_number(text.substr(line + 1));
    return above && below && *below != 0 ? std::optional(*above / *below) : std::nullopt;
}

// None for a text that says more than numbers.
std::optional<std::string> ScaleNumbers(std::string_view text, double factor)
{
    std::string scaled;
    while (!text.empty()) {
        const std::size_t numberEnd = std::min(text.find_first_not_of(digits), text.size());
        const std::optional<double> number = STR_read_number(text.substr(0, numberEnd));
        const std::size_t markupEnd = text.front() == '<' ? text.find('>') + 1 : 0;
        const std::size_t end = number ? numberEnd : markupEnd ? markupEnd : 1;
        if (!number && !markupEnd && std::string_view("+-() ").find(text.front()) == text.npos)
            return std::nullopt;
        scaled += number.value_or(0) != 0 ? DescribeLength(*number * factor) : std::string(text.substr(0, end));
        text.remove_prefix(end);
    }
    return scaled;
}

std::string KeyOf(const std::string& name, PART_units units) { return name + (units == PART_inches ? "_EU" : "_MU"); }

}

double UnitFactor(PART_units from, PART_units to)
{
    constexpr double inch = 25.4;
    return (from == PART_inches ? inch : 1) / (to == PART_inches ? inch : 1);
}

double FactorToWorkUnits(Tag object)
{
    return UnitFactor(PART_ask_units(PART_ask_part_of_object(object)), AskWorkUnits());
}

LengthProperties::LengthProperties(const int* builderClass, std::vector<std::string_view> names, Test isLength)
    : m_class(builderClass), m_names(std::move(names)), m_isLength(isLength)
{
    AllLengths().push_back(this);
}

bool IsLength(const BuilderProperty& property)
{
    const JAX_BASE_BUILDER* builder = property.GetBuilder();
    return builder && std::ranges::any_of(AllLengths(), [&](const LengthProperties* lengths) {
        return builder->IsOfClass(*lengths->m_class) && std::ranges::count(lengths->m_names, property.GetName())
            && (!lengths->m_isLength || lengths->m_isLength(*builder, property.GetName()));
    });
}

Property::Value ScaleLength(const Property::Value& length, double factor)
{
    if (factor == 1)
        return length;
    if (length.GetKind() == Property::Value::Real)
        return length.GetReal() * factor;
    const UString text = length.GetString();
    if (const std::optional<double> fraction = ReadFraction(text.utf8_str()))
        return UString(DescribeLength(*fraction * factor));
    std::string written = text.utf8_str();
    const bool hasCommas = written.find('.') == written.npos && written.find(',') != written.npos;
    if (hasCommas)
        std::ranges::replace(written, ',', '.');
    std::optional<std::string> scaled = ScaleNumbers(written, factor);
    if (scaled && hasCommas)
        std::ranges::replace(*scaled, '.', ',');
    return scaled ? UString(*scaled) : text;
}

void ScaleLengths(const JAX_BASE_BUILDER& builder, double factor)
{
    for (const BuilderProperty& property : builder.GetProperties())
        if (!property.IsPart() && IsLength(property))
            property.Set(ScaleLength(property.Get(), factor));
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
