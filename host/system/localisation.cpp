#include "host/system/localisation.h"

#include <algorithm>

#include "host/system/reset.h"
#include "host/system/text.h"
#include "host/system/text_map.h"

namespace Quor::System::L10N {

namespace {

struct Text {
    const char *translation = nullptr, *ofKey = nullptr;
    bool listed = false;
};

// By source, then by key. A reset takes back translations only: what a library once asked for stays known, since many
// texts are asked for but once.
struct Catalogue {
    TextMap<TextMap<Text>> texts;
    std::vector<Entry> entries;
    std::vector<std::string> libraries;

    ResetHook dropTranslations { [this] {
        for (auto& [source, keys] : texts)
            for (auto& [key, text] : keys)
                text.translation = nullptr;
    } };
};

Catalogue& TheCatalogue()
{
    static Catalogue catalogue;
    return catalogue;
}

Text& TextAt(const char* source, const char* key) { return ValueAt(ValueAt(TheCatalogue().texts, source), key); }

}

LibraryRegistrant::LibraryRegistrant(const char* libraryName) : m_libraryName(libraryName)
{
    TheCatalogue().libraries.emplace_back(libraryName);
}

LibraryRegistrant::~LibraryRegistrant() { std::erase(TheCatalogue().libraries, m_libraryName); }

const std::vector<std::string>& AskLibraries() { return TheCatalogue().libraries; }

UString Localize(const char* source, const char* key, const char* defaultText, const char* comment)
{
    Text& text = TextAt(source, key);
    if (!text.listed)
        TheCatalogue().entries.push_back({ source, key, defaultText, comment });
    text.listed = true;
    return text.translation ? text.translation : defaultText;
}

const std::vector<Entry>& AskEntries() { return TheCatalogue().entries; }

void SetTranslation(const char* source, const char* key, const char* text)
{
    TextAt(source, key).translation = STR_intern(text);
}

KeyText::KeyText(const char* key, const char* englishText) { TextAt("", key).ofKey = STR_intern(englishText); }

UString WithoutPrefix(const UString& label)
{
    const std::string_view text = label.utf8_str();
    if (text.starts_with('\''))  // Not to be translated
        return UString(std::string(text.substr(1)));
    if (!text.starts_with("##"))
        return label;
    const std::size_t digits = std::min(text.find_first_not_of("0123456789", 2), text.size()) - 2;
    return digits < 2 ? label : UString(std::string(text.substr(2 + std::min<std::size_t>(digits, 3))));
}

}

namespace Quor {

const char* nat110(const char* englishText)
{
    const System::L10N::Text& text = System::L10N::TextAt("", englishText);
    if (text.translation)
        return text.translation;
    return text.ofKey ? text.ofKey : englishText;
}

}
