#pragma once

#include <algorithm>
#include <exception>
#include <source_location>
#include <string>
#include <vector>

namespace Quor::Error {

// Where in the source something happened; as a default argument, the caller's place.
using Place = std::source_location;

// The text of a code, which ERROR_decode answers while the library that declares it is loaded.
class CatalogueEntry {
public:
    CatalogueEntry(int code, const char* text);
    CatalogueEntry(const CatalogueEntry&) = delete;
    CatalogueEntry& operator=(const CatalogueEntry&) = delete;
    ~CatalogueEntry();

private:
    int m_code;
    const char* m_text;
};

template <std::size_t size> struct CatalogueText {
    constexpr CatalogueText(const char (&text)[size]) { std::copy_n(text, size, characters); }

    char characters[size] {};
};

template <int code, CatalogueText text> inline const CatalogueEntry catalogueEntry(code, text.characters);

// A code is declared once, with its text, by the family that raises it:
//
//     constexpr int negativeStub = Error::Code<1175124, "The stub length must not be negative.">;
template <int code, CatalogueText text> constexpr int Code = (static_cast<void>(&catalogueEntry<code, text>), code);

constexpr int internal = Code<1, "An internal error occurred.">;

// Base of everything that host calls throw: code, text, places passed. what() is the text.
class Exception : public std::exception {
public:
    struct Location {
        std::string sourceFile;
        int line;
    };

    Exception(int code, const std::string& text);

    // The code by which dialogs decide whether to absorb, show or raise again.
    int askCode() const { return m_code; }

    const char* what() const noexcept override { return m_text.c_str(); }
    const std::vector<Location>& GetLocations() const { return m_locations; }

    // Records where the error was caught ("AnnotUI_UICompGlue", 288).
    void AddLocation(Place place = Place::current());

    // The error was shown or absorbed on purpose.
    void MarkHandled() { m_handled = true; }
    bool IsHandled() const { return m_handled; }

    // Raises this copy again, as what it is.
    [[noreturn]] virtual void Rethrow() const;

private:
    int m_code;
    std::string m_text;
    std::vector<Location> m_locations;
    bool m_handled = false;
};

// The form into which components bring every caught exception; copyable.
class Severe : public Exception {
public:
    using Exception::Exception;

    // Only inside catch (...): a host error keeps its code, text and places, any other exception gets code 1 and its
    // own text; the given place is added.
    static Severe Convert(Place place = Place::current());

    [[noreturn]] void Rethrow() const override;

private:
    explicit Severe(const Exception& error) : Exception(error) {}
};

// Wrong index of a managed array or of a handle list; code 580101.
class IndexOutOfRange : public Severe {
public:
    IndexOutOfRange(int index, int low, int count);

    [[noreturn]] void Rethrow() const override;

    int index, low, count;
};

// Value outside the declared range of a member (creation type of a circle centerline); code 580102.
class AttributeRange : public Severe {
public:
    AttributeRange(const char* attribute, double value, double low, double high);

    [[noreturn]] void Rethrow() const override;
};

// One failed check, with its formatted text.
struct Report {
    std::string sourceFile;
    int line;
    std::string text;
};

}

namespace Quor {

// Throws an Error::Severe with code, text and place. A dialog whose init raises does not open, and the
// launcher shows the code's text.
[[noreturn]] void ERROR_raise(int code, const std::string& text, Error::Place place = Error::Place::current());

// The same with the code's own text.
[[noreturn]] void ERROR_raise(int code, Error::Place place = Error::Place::current());

// 0 silences all checks and traces, 1 checks and trace tokens, 2 also notes.
int ERROR_ask_checking_level();
void ERROR_set_checking_level(int level);

// Records a failed check or internal error, whatever the level; callers ask the level first, except for "Always
// condition false: %s" and "Never condition true: %s".
void ERROR_assertion_failed(const std::string& text, Error::Place place = Error::Place::current());

// The usual check in one call: answers the condition, and reports the text when it is false and the level is above 0.
bool ERROR_check(bool condition, const char* conditionText, Error::Place place = Error::Place::current());

const std::vector<Error::Report>& ERROR_ask_reports();

// Only the first ones stay.
void ERROR_shorten_reports(std::size_t count);

// Catalogue text of a code; "Error <code>" when the catalogue has none.
const char* ERROR_decode(int code);

// The same text, asked for a refused value.
const char* ERROR_ask_fail_message(int code);

}
