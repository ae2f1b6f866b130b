#include "host/system/errors.h"

#include "host/system/reset.h"
#include "host/system/text.h"

namespace Quor::Error {

namespace {

constexpr int wrongIndex = Code<580101, "Index out of range.">;
constexpr int wrongValue = Code<580102, "Value out of range.">;

// The file without folder and ending.
Exception::Location LocationOf(Place place)
{
    std::string_view file = place.file_name();
    file.remove_prefix(file.rfind('/') + 1);
    return { std::string(file.substr(0, file.rfind('.'))), static_cast<int>(place.line()) };
}

}

Exception::Exception(int code, const std::string& text) : m_code(code), m_text(text) {}

void Exception::AddLocation(Place place) { m_locations.push_back(LocationOf(place)); }

Severe Severe::Convert(Place place)
{
    Severe converted = [] {
        try {
            throw;
        } catch (const Exception& error) {
            return Severe(error);
        } catch (const std::exception& error) {
            return Severe(internal, error.what());
        } catch (...) {
            return Severe(internal, ERROR_decode(internal));
        }
    }();
    converted.AddLocation(place);
    return converted;
}

IndexOutOfRange::IndexOutOfRange(int index, int low, int count)
    : Severe(wrongIndex, STR_format("%s Index %d, first %d, count %d.", ERROR_decode(wrongIndex), index, low, count)),
      index(index),
      low(low),
      count(count)
{}

AttributeRange::AttributeRange(const char* attribute, double value, double low, double high)
    : Severe(
        wrongValue, STR_format("%s %s is %g, allowed %g to %g.", ERROR_decode(wrongValue), attribute, value, low, high))
{}

void Exception::Rethrow() const { throw *this; }
void Severe::Rethrow() const { throw *this; }
void IndexOutOfRange::Rethrow() const { throw *this; }
void AttributeRange::Rethrow() const { throw *this; }

}

namespace Quor {

namespace {

struct Checks {
    int level = 1;
    std::vector<Error::Report> reports;
};

// Registrations may report while libraries are loaded.
Checks& TheChecks()
{
    static System::SessionState<Checks> checks;
    return *checks;
}

}

void ERROR_raise(int code, const std::string& text, Error::Place place)
{
    Error::Severe error(code, text);
    error.AddLocation(place);
    throw error;
}

void ERROR_raise(int code, Error::Place place) { ERROR_raise(code, ERROR_decode(code), place); }

int ERROR_ask_checking_level() { return TheChecks().level; }
void ERROR_set_checking_level(int level) { TheChecks().level = level; }

void ERROR_assertion_failed(const std::string& text, Error::Place place)
{
    const auto [sourceFile, line] = Error::LocationOf(place);
    TheChecks().reports.push_back({ sourceFile, line, text });
}

bool ERROR_check(bool condition, const char* conditionText, Error::Place place)
{
    if (!condition && TheChecks().level > 0)
        ERROR_assertion_failed(conditionText, place);
    return condition;
}

const std::vector<Error::Report>& ERROR_ask_reports() { return TheChecks().reports; }

void ERROR_shorten_reports(std::size_t count) { TheChecks().reports.resize(count); }

}
