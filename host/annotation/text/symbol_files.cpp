#include "host/annotation/text/symbol_files.h"

#include <cstdlib>
#include <filesystem>
#include <sstream>

#include "host/object_model/component_library.h"
#include "host/object_model/schema.h"
#include "host/object_model/tagged_object.h"
#include "host/part/part_context.h"
#include "host/system/files.h"
#include "host/system/reset.h"
#include "host/system/settings.h"

namespace Quor {

namespace {

struct Symbol {
    UString name;
    Math::Point2 size;
};

System::SessionState<std::vector<Symbol>> s_currentFile;

// A symbol that a part has loaded.
class PartSymbol : public OM::TaggedObject {
    OM_CLASS(PartSymbol, OM::TaggedObject)
public:
    OM::Field<Math::Point2> size { this };
};
OM_SCHEMA(PartSymbol, OM::ModelClass);

// The one of the user's environment, else the symbols that come with the host.
std::string AskUtilityDirectory()
{
    const char* own = std::getenv("KZEN_UTIL");
    return own ? own : (Headless::AskFolderOfHost() / "symbols").string();
}

const System::SettingDefault s_utilityDirectory(System::SettingKind::Environment, "KZEN_UTIL", AskUtilityDirectory());

bool ReadFile(const std::string& path, std::string& text)
{
    TextFile file;
    return file.OpenForReading(path) == 0 && file.ReadAll(text) == 0;
}

std::optional<Symbol> ReadSymbol(const std::string& line)
{
    constexpr std::size_t longestName = 8;
    std::istringstream fields(line);
    fields.imbue(std::locale::classic());
    Symbol symbol;
    std::string name;
    if (!(fields >> symbol.size.x >> symbol.size.y >> std::ws) || !std::getline(fields, name))
        return std::nullopt;
    symbol.name = UString(UString(name).characters().substr(0, longestName));
    return symbol;
}

const PartSymbol* FindInPart(Tag part, const UString& name)
{
    for (const PartSymbol* symbol : OM::AskObjectsOfPart<PartSymbol>(part))
        if (symbol->GetUserName() == name)
            return symbol;
    return nullptr;
}

const Symbol* FindInFile(const UString& name)
{
    const auto found = std::ranges::find(*s_currentFile, name, &Symbol::name);
    return found == s_currentFile->end() ? nullptr : &*found;
}

}

SBF_status_t SBF_open(const std::string& path)
{
    OM::UndoLog::AddHandler([former = std::exchange(*s_currentFile, {})] { *s_currentFile = former; });
    std::string text, curves;
    if (!ReadFile(path, text))
        return SBF_unreadable;
    if (!ReadFile(std::filesystem::path(path).replace_extension("sbd").string(), curves))
        return SBF_without_curves;

    std::vector<Symbol> symbols;
    std::istringstream lines(text);
    for (std::string line; std::getline(lines, line);) {
        if (line.empty())
            continue;
        const std::optional<Symbol> symbol = ReadSymbol(line);
        if (!symbol)
            return SBF_unreadable;
        symbols.push_back(*symbol);
    }
    *s_currentFile = std::move(symbols);
    return SBF_okay;
}

std::vector<UString> SBF_ask_names()
{
    std::vector<UString> names;
    for (const Symbol& symbol : *s_currentFile)
        names.push_back(symbol.name);
    return names;
}

std::vector<UString> SBF_ask_names_of_part(Tag part)
{
    std::vector<UString> names;
    for (const PartSymbol* symbol : OM::AskObjectsOfPart<PartSymbol>(part))
        names.push_back(symbol->GetUserName());
    return names;
}

std::optional<Math::Point2> SBF_ask_size(Tag part, const UString& name)
{
    if (const PartSymbol* symbol = FindInPart(part, name))
        return symbol->size;
    const Symbol* symbol = FindInFile(name);
    return symbol ? std::optional(symbol->size) : std::nullopt;
}

int SBF_load(Tag part, const UString& name)
{
    if (FindInPart(part, name))
        return 0;
    const std::optional<Math::Point2> size = SBF_ask_size(Part::Context::GetCoreRootPartTag(), name);
    if (!size || !part)
        return 1;
    auto* loaded = OM::NewObject<PartSymbol>();
    loaded->SetUserName(name);
    loaded->size = *size;
    loaded->SetOwningPart(part);
    return 0;
}

}
