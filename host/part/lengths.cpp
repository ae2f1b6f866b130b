#include "host/part/lengths.h"

#include <algorithm>
#include <regex>

#include "host/part/part_context.h"
#include "host/system/numbers.h"
#include "host/system/text.h"

namespace Quor::Headless {

namespace {

std::vector<const LengthProperties*>& AllLengths()
{
    static std::vector<const LengthProperties*> all;
    return all;
}

// No finer than the user would write it.
std::string DescribeLength(double length)
{
    constexpr int leastDecimals = 3, leastDigits = 4;
    return STR_write_number(length, leastDecimals, leastDigits);
}

// At the start of a text: "2.5", "1/4", "3 1/2" or "3-1/2".
struct WrittenLength {
    std::optional<double> length {};
    std::size_t end = 0;
};

WrittenLength ReadLength(std::string_view text)
{
    static const std::regex form("(?:([1-9][0-9]*)[ -])?([0-9]+)/([1-9][0-9]*)|[0-9.]+");
    std::cmatch found;
    if (!std::regex_search(text.data(), text.data() + text.size(), found, form, std::regex_constants::match_continuous))
        return {};
    const auto read = [&](int group) { return STR_read_number(found[group].str()); };
    const std::optional<double> length = found[3].matched ? read(1).value_or(0) + *read(2) / *read(3) : read(0);
    return { length, static_cast<std::size_t>(found.length()) };
}

// None for a text that says more than lengths.
std::optional<std::string> ScaleNumbers(std::string_view text, double factor)
{
    std::string scaled;
    while (!text.empty()) {
        const auto [length, lengthEnd] = ReadLength(text);
        const std::size_t markupEnd = text.front() == '<' ? text.find('>') + 1 : 0;
        const std::size_t end = length ? lengthEnd : markupEnd ? markupEnd : 1;
        if (!length && !markupEnd && std::string_view("+-()/xX× ").find(text.front()) == text.npos)
            return std::nullopt;
        scaled += length.value_or(0) != 0 ? DescribeLength(*length * factor) : std::string(text.substr(0, end));
        text.remove_prefix(end);
    }
    return scaled;
}

std::string KeyOf(const std::string& name, PART_units units) { return name + (units == PART_inches ? "_EU" : "_MU"); }

}

PART_units AskWorkUnits() { return PART_ask_units(CONTEXT_ask_work_part()); }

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
