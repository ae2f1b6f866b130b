#include <cstring>
#include <map>

#include "host/system/errors.h"
#include "host/system/text.h"

namespace Quor {

namespace {

// Each library that uses a code may enter it. Outlives the entries, the first of which makes it.
std::multimap<int, const char*>& Catalogue()
{
    static std::multimap<int, const char*> texts;
    return texts;
}

}

Error::CatalogueEntry::CatalogueEntry(int code, const char* text) : m_code(code), m_text(text)
{
    if (const auto other = Catalogue().find(code); other != Catalogue().end() && std::strcmp(other->second, text) != 0)
        ERROR_assertion_failed(STR_format("Error %d is declared with two texts", code));
    Catalogue().emplace(code, text);
}

Error::CatalogueEntry::~CatalogueEntry()
{
    const auto [first, last] = Catalogue().equal_range(m_code);
    Catalogue().erase(std::find_if(first, last, [this](const auto& entry) { return entry.second == m_text; }));
}

const char* ERROR_decode(int code)
{
    const auto found = Catalogue().find(code);
    return found != Catalogue().end() ? found->second : STR_intern(STR_format("Error %d", code));
}

const char* ERROR_ask_fail_message(int code) { return ERROR_decode(code); }

}
