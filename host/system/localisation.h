#pragma once

#include <string>
#include <vector>

#include "host/system/ustring.h"

namespace Quor::System::L10N {

// Makes a library's message catalogue known while the library is loaded; one static per library.
class LibraryRegistrant {
public:
    explicit LibraryRegistrant(const char* libraryName);
    LibraryRegistrant(const LibraryRegistrant&) = delete;
    ~LibraryRegistrant();

private:
    const char* m_libraryName;
};

// Libraries with a message catalogue.
const std::vector<std::string>& AskLibraries();

// Text of (source, key), else the default text. Every call is kept as a catalogue entry.
UString Localize(const char* source, const char* key, const char* defaultText, const char* comment);

// The texts of one source file, and the comment of those that have none of their own.
struct SourceTexts {
    // One of them, in a table.
    struct Text {
        const char *key, *defaultText, *ownComment = nullptr;
    };

    UString operator()(const char* key, const char* defaultText, const char* ownComment = nullptr) const
    {
        return Localize(source, key, defaultText, ownComment ? ownComment : comment);
    }
    UString operator()(const Text& text) const { return (*this)(text.key, text.defaultText, text.ownComment); }

    const char* source;
    const char* comment = "";
};

// One text of the catalogue, as it was asked for.
struct Entry {
    std::string source, key, defaultText, comment;
};

// All texts, each once, in the order of first use.
const std::vector<Entry>& AskEntries();

// Sets what Localize answers; with the source "" and the English text as key what nat110 answers.
void SetTranslation(const char* source, const char* key, const char* text);

// Makes a text known that goes by a key, such as the name of a class of objects: nat110 then answers it for the key.
class KeyText {
public:
    KeyText(const char* key, const char* englishText);
};

// "##28Before" gives "Before".
UString WithoutPrefix(const UString& label);

}

namespace Quor {

// Translation of a fixed English text, label or printf format; the text itself when there is none. The result stays
// valid and the same for the session.
[[gnu::format_arg(1)]] const char* nat110(const char* englishText);

}
