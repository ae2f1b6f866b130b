// What the dialogs for texts and their symbols work on.

#include "host/annotation/symbol/custom_symbol_builder.h"
#include "host/annotation/symbol/custom_symbol_commands.h"
#include "host/blocks/symbol/symbol_browser.h"
#include "host/part/part_context.h"
#include "host/pmi/editing_services.h"
#include "session/vocabulary.h"

namespace Quor::Session {

namespace {

// Provides the objects that dialogs for texts and symbols work on: texts for the editor, entries
// of the symbol library, instances of them and records that name a symbol to edit.
// "library-symbol" has to come first, since MakeSymbol refuses a path that the library doesn't
// hold. The last word selects such an entry in an open browser by the same path and its title.
Tag MakeSymbol(Player&, Line& line)
{
    const std::string path = line.TakeWord("the path of a symbol");
    // Checked before a builder exists, so a refusal leaves nothing behind to delete.
    Expect(Tooling::SymbolLibrary::Find(path, "") != nullptr, "a symbol of the library");
    JAX_BASE_BUILDER* builder = nullptr;
    // NULL_TAG stands for no existing symbol, so the builder makes a new one.
    Annot::CreateBuilder<Annot::BaseCustomSymbolBuilder>(CONTEXT_ask_work_part(), NULL_TAG, &builder);
    static_cast<Annot::BaseCustomSymbolBuilder*>(builder)->SetMasterSymbol("", path);
    builder->Commit();
    // The tag must be taken while the builder lives, for only the builder knows what it has
    // committed. The symbol outlives it.
    const Tag symbol = OM_ask_object_tag(builder->AskObject());
    OM_delete_object(builder);
    return symbol;
}

const ObjectWord s_text(
    { "text", "NAME LINES", "makes a text that is handed to the text editor" }, [](Player&, Line& line) {
        auto* data = OM::NewObject<Pmi::TextEditorData>();
        // The rest of the line becomes a list of strings, one for each line of the text.
        data->contents.Edit().strings = TEXT_split_lines(line.TakeRest("a text"));
        return data->GetTag();
    });

const Word s_librarySymbol(
    Word::scene, { "library-symbol", "PATH TITLE", "puts a custom symbol into the library" }, [](Player&, Line& line) {
        // Braces are evaluated in order, so the path is read before the title, which takes all the
        // rest.
        Tooling::SymbolLibrary::Set({ .path = line.TakeWord("a path"), .name = line.TakeRest("a title") });
    });

const ObjectWord s_symbol({ "symbol", "NAME PATH", "makes an instance of a symbol of the library" }, MakeSymbol);

const ObjectWord s_masterRecord(
    { "master-record", "NAME", "makes the record that names a symbol to edit" }, [](Player&, Line&) {
        auto* record = OM::NewObject<Annot::MasterSymbolItem>();
        // The record is created without a part and is given the work part here.
        record->SetOwningPart(CONTEXT_ask_work_part());
        return record->GetTag();
    });

const ControlWord<ToolingUI::ReuseBrowseViewDialog> s_browse(
    { "select", "BROWSER PATH TITLE", "selects a symbol of the library" },
    [](Player&, ToolingUI::ReuseBrowseViewDialog& browser, Line& line) {
        // Read ahead of the call, because the title would otherwise be free to swallow the path.
        const std::string path = line.TakeWord("a path");
        return browser.user_select(path, line.TakeRest("a title"));
    });

}

}
