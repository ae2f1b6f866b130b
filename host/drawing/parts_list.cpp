#include "host/drawing/parts_list.h"

#include <algorithm>

#include "host/object_model/schema.h"
#include "host/system/optional_libraries.h"

namespace Quor {

OM_SCHEMA(PLIST_cell, OM::ModelClass);

namespace {

std::string ReplaceReferences(std::string_view text, const std::map<std::string, std::string>& references)
{
    std::string replaced;
    while (!text.empty()) {
        const auto reference =
            std::ranges::find_if(references, [=](const auto& entry) { return text.starts_with(entry.first); });
        if (reference != references.end()) {
            replaced += reference->second;
            text.remove_prefix(reference->first.size());
            continue;
        }
        const std::size_t tokenEnd = text.starts_with('<') ? text.find('>') : std::string_view::npos;
        const bool isEscape = text.starts_with("$$") || text.starts_with("$<");
        const std::size_t length = tokenEnd != std::string_view::npos ? tokenEnd + 1 : isEscape ? 2 : 1;
        replaced += text.substr(0, length);
        text.remove_prefix(length);
    }
    return replaced;
}

}

PLIST_cell* PLIST_ask_edited_cell()
{
    const auto query = reinterpret_cast<EditedCellQuery*>(LibraryCallbackRegistry::Find(tabularNoteLibrary));
    return query ? query() : nullptr;
}

void PLIST_preprocess_text(TEXT_lines_s& lines, PLIST_cell* cell)
{
    if (cell)
        for (UString& line : lines)
            line = ReplaceReferences(line.utf8_str(), cell->references);
}

}
