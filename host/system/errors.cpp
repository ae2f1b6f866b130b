#include "host/system/errors.h"

#include <cstdarg>

#include "host/system/reset.h"
#include "host/system/text.h"

namespace Quor::Error {

namespace {

enum Code {
    InternalError = 1,
    WrongIndex = 580101,
    WrongValue = 580102,
};

}

Exception::Exception(int code, const std::string& text) : m_code(code), m_text(text) {}

void Exception::AddLocation(const char* sourceFile, int line) { m_locations.push_back({ sourceFile, line }); }

Severe Severe::Convert(const char* sourceFile, int line)
{
    Severe converted = [] {
        try {
            throw;
        } catch (const Exception& error) {
            return Severe(error);
        } catch (const std::exception& error) {
            return Severe(InternalError, error.what());
        } catch (...) {
            return Severe(InternalError, ERROR_decode(InternalError));
        }
    }();
    converted.AddLocation(sourceFile, line);
    return converted;
}

IndexOutOfRange::IndexOutOfRange(int index, int low, int count)
    : Severe(WrongIndex, STR_format("%s Index %d, first %d, count %d.", ERROR_decode(WrongIndex), index, low, count)),
      index(index),
      low(low),
      count(count)
{}

AttributeRange::AttributeRange(const char* attribute, double value, double low, double high)
    : Severe(
        WrongValue, STR_format("%s %s is %g, allowed %g to %g.", ERROR_decode(WrongValue), attribute, value, low, high))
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

void ERROR_raise(const char* sourceFile, int line, int code, const char* format, ...)
{
    std::va_list arguments;
    va_start(arguments, format);
    Error::Severe error(code, STR_format_list(format, arguments));
    va_end(arguments);
    error.AddLocation(sourceFile, line);
    throw error;
}

int ERROR_ask_checking_level() { return TheChecks().level; }
void ERROR_set_checking_level(int level) { TheChecks().level = level; }

void ERROR_assertion_failed(const char* sourceFile, int line, const char* format, ...)
{
    std::va_list arguments;
    va_start(arguments, format);
    TheChecks().reports.push_back({ sourceFile, line, STR_format_list(format, arguments) });
    va_end(arguments);
}

bool ERROR_check(bool condition, const char* conditionText, const char* sourceFile, int line)
{
    if (!condition && TheChecks().level > 0)
        ERROR_assertion_failed(sourceFile, line, "%s", conditionText);
    return condition;
}

const std::vector<Error::Report>& ERROR_ask_reports() { return TheChecks().reports; }

}
