/*
 * Puts custom symbols from the reuse library into the text and keeps a list with a row for each
 * symbol in use. An insertion creates an instance of the selected library item, registers it with
 * the text builder under a token name and then writes that token at the cursor. In the other
 * direction, UpdateCustomSymbolList derives the rows from the builder's symbols and the tokens
 * found in the text. The name ties token, builder entry and row together, and
 * m_textUpdateOnListDelete tells a user's deletion of a row from one made by that refresh.
 */
#include "annotation/text/AnnotUI_UICompCustomSymbolListItem.h"
#include "annotation/text/AnnotUI_UICompTextWithSymbols.h"
#include "common/builder_start.h"
#include "common/symbol_browser.h"
#include "host/dialog/framework.h"
#include "host/dialog/named_properties.h"
#include "host/interfaces/annotation_text.h"
#include "host/interfaces/builder_collections.h"
#include "host/interfaces/session.h"
#include "host/interfaces/symbols.h"
#include "host/part/customer_defaults.h"
#include "host/part/model_update.h"
#include "host/system/errors.h"
#include "host/system/localisation.h"

namespace Quor::AnnotUI {

namespace {

constexpr System::L10N::SourceTexts Localize { "AnnotUI_UICompTextWithSymbols" };

using Row = UICompCustomSymbolListItem;

// Casts without a check: the row must not be null and must come from MakeSymbolRow, as the list's
// rows and its seed do.
const Annot::CustomSymbolListItemBuilder& SymbolOf(const UICOMP* row)
{
    return *static_cast<const Row*>(row)->GetItemBuilder();
}

// What stands in the text for a symbol of that size.
UString WriteSymbol(const UString& name, double scale)
{
    const UString symbol = Annot::TextWithSymbolsBuilder::GetSymbolText(name);
    // A scale of 1, or one that is not positive, leaves the symbol bare. Any other is written as a
    // number in an opening C token, and a closing C token ends its reach after the symbol.
    return scale > 0 && scale != 1 ? "<C" + TC_PARSE_format_number(scale) + ">" + symbol + "<C>" : symbol;
}

// In the work part, by a user's choice in the library. Raises when the symbol can't be opened.
Tag CommitInstance(Annot::BaseCustomSymbolBuilder* builder, const ToolingUI::MemberViewItem& item, int preference)
{
    const auto& symbols = Journalled<JA::BaseCustomSymbolBuilder>();
    const bool isInPart = OM::Cast<ToolingUI::MemberViewPartSymbolItem>(&item);
    // A symbol that lives in a part is found by its name as well as the path; for any other item
    // the name stays empty.
    symbols.SetMasterSymbol(builder, isInPart ? item.GetDescriptiveName() : UString(), item.GetPathId());
    symbols.SetAnnotationPreference(builder, preference);
    symbols.SetGeometryPreference(builder, preference);
    // A code other than zero becomes an exception, which CreateSymbolInstance catches in order to
    // clean up.
    if (const int code = Journalled<JA::Builder>().Commit(builder))
        ERROR_raise(code, "The symbol was not made");
    return OM_ask_object_tag(builder->AskObject());
}

}

// Palette

void UICompTextWithSymbols::ConfigureCustomSymbols()
{
    ConfigureSymbolBrowser(*m_reuseLibraryBrowser, false);
    m_customSymbolList->set_app_id("TextWithSymbolsBuilder::customSymbolList");
    // The seed is a row without a symbol. Its alignment starts from the customer default and is
    // what InsertCustomSymbol uses while no row is selected.
    m_customSymbolList->set_seed(MakeSymbolRow({ .alignment = PMAN_ask_int("Drafting_CustomSymbolAlignment") }));
    // Runs for deletions by the user and by RemoveRowsExcept alike; only the first kind may touch
    // the text. The item is deleted last because its symbol name is still read before that.
    m_customSymbolList->set_delete_callback([this](UICOMP* item, int) {
        if (m_textUpdateOnListDelete)
            RemoveSymbolTokenAndTag(SymbolOf(item).GetSymbolName());
        OM_delete_object(item);
        return true;
    });
    m_customSymbolList->SetAddButtonVisible(false);
    const auto localize = [](const char* key, const char* text) {
        return Localize(key, text, "Drafting:Note:Text Input:Symbols:Category = Custom Symbol");
    };
    UI::FW::SetLogicalProperty(m_customSymbolList, "Show column headings", true);
    UI::FW::SetIntProperty(m_customSymbolList, "Number of columns", 2);
    UI::FW::SetIntProperty(m_customSymbolList, "Maximum List Height", 50);
    // Two labels for the two strings that UpdateCustomSymbolList appends with a row; the alignment
    // is column 1 when it is changed later.
    UI::FW::SetStringsProperty(m_customSymbolList, "Column labels",
        { localize("CSlistColumn1", "Custom symbol"), localize("CSlistColumn2", "Vertical Alignment") });
    UI::FW::SetStringProperty(m_customSymbolList, "AddButtonTitle", "text list");
}

// A row is no step of the dialog: it stays selected, and the user goes on in the block.
void UICompTextWithSymbols::focus_notify(OM::Object* object, bool gained)
{
    if (gained && OM::Cast<Row>(object))
        UIFW_ask_uifw()->SetFocus(this);
    Base::focus_notify(object, gained);
}

void UICompTextWithSymbols::OnLibrarySelectionChanged()
{
    const bool isSymbol = OM::Cast<ToolingUI::MemberViewCustomSymbolItem>(m_reuseLibraryBrowser->GetSelectedItem());
    if (isSymbol)
        m_reuseLibraryBrowser->set_cue(nat110("click on Insert Symbol to add symbol"));
    // Selecting anything else in the library, such as an item that is no custom symbol, disables
    // the button again.
    m_insertCustomSymbol->set_sensitivity(isSymbol);
}

// Insertion

void UICompTextWithSymbols::OnInsertCustomSymbol()
{
    const ToolingUI::MemberViewItem* item = m_reuseLibraryBrowser->GetSelectedItem();
    if (item && !RefuseSymbolInEdit(*this, *item))
        InsertCustomSymbol();
}

void UICompTextWithSymbols::InsertCustomSymbol()
{
    Annot::TextWithSymbolsBuilder* builder = GetTextBuilder();
    if (!builder)
        return;
    const Tag made = CreateSymbolInstance();
    const auto* instance = OM::TagToTypedPointer<Annot::BaseUserSymbol>(made);
    // Without a master name no token can be formed, so the instance is deleted again before the
    // builder or the text has heard of it.
    if (!instance || instance->master->name.empty()) {
        OM_delete_object(TAG_ask_pointer_of_tag(made));
        return;
    }
    const UICOMP* selected = m_customSymbolList->ask_selected_comp();
    // A new symbol takes over the alignment of the selected row, else that of the seed.
    const int alignment = SymbolOf(selected ? selected : m_customSymbolList->ask_seed()).GetAlignment();
    int line = 0, character = 0;
    GetCursorPosition(line, character);

    const JA::TextWithSymbolsBuilder& text = *GetTextInterface();
    // The same string must go to the builder and into the text, since rows and tokens are later
    // matched by it.
    const UString name = builder->CreateSymbolTokenString(instance->master->name);
    text.AddSymbol(builder, made, name, line + 1, character + 1);
    text.SetSymbolAlignment(builder, name, alignment);
    InsertCharactersAtCursorLocation(WriteSymbol(name, m_customSymbolScale->ask_value()));
}

// Returns NULL_TAG when nothing is selected or when the symbol could not be committed; the user
// has then been told of the failure.
Tag UICompTextWithSymbols::CreateSymbolInstance()
{
    const ToolingUI::MemberViewItem* item = m_reuseLibraryBrowser->GetSelectedItem();
    if (!item)
        return NULL_TAG;
    auto* builder = static_cast<Annot::BaseCustomSymbolBuilder*>(StartBuilder(
        &JA::CustomSymbolCollection::CreateDraftingCustomSymbolBuilder, NULL_TAG, "Create CustomSymbolBuilder failed"));
    Tag instance = NULL_TAG;
    try {
        instance = CommitInstance(builder, *item, m_symbolPreferences->ask_value());
    } catch (const Error::Exception& error) {
        // Needs the builder, so it has to happen before the Destroy below. The half-made symbol is
        // only marked here, and the update at the end carries out the deletion.
        UPDATE_log_entity_to_delete(builder->GetSymbolTag());
        const UString text = nat110("Could not open file:") + (" " + item->GetPathId()) + "\n\n"
            + nat110("Part file is from a newer version of Orvo than this one");
        ask_framework()->error(this, error.askCode(), text.utf8_str());
    }
    // Reached after success and after a caught error, so the builder is released on both paths.
    Journalled<JA::Builder>().Destroy(builder);
    UPDATE_do_update_no_message();
    return instance;
}

// The symbols of the text

UICompCustomSymbolListItem* UICompTextWithSymbols::MakeSymbolRow(const Annot::TextSymbol& symbol)
{
    // Also builds the seed, from a symbol that has nothing but an alignment set.
    auto* builder = OM::NewObject<Annot::CustomSymbolListItemBuilder>();
    builder->SetSymbol(symbol.instance);
    builder->SetSymbolName(symbol.name);
    builder->SetAlignment(symbol.alignment);
    Row* row = UICompCustomSymbolListItemFactory::Create(builder);
    row->SetShowSymbolAssociativityMenu(m_showSymbolAssociativityMenu);
    row->SetAlignmentVisibility(m_showSymbolAlignment);
    return row;
}

std::optional<std::set<UString>> UICompTextWithSymbols::GetSymbolNamesInText(const TEXT_lines_s& lines)
{
    return Annot::FindCustomSymbols(TEXT_join_lines(lines));
}

bool UICompTextWithSymbols::FindSymbolInList(const UString& name) const
{
    // The list may hold null entries, which are passed over here and in the other loops over its
    // rows.
    return std::ranges::any_of(m_customSymbolList->ask_comps(),
        [&](const UICOMP* row) { return row && SymbolOf(row).GetSymbolName() == name; });
}

void UICompTextWithSymbols::UpdateCustomSymbolList()
{
    const Annot::TextWithSymbolsBuilder* builder = GetTextBuilder();
    if (!builder || builder->GetSymbols().empty()) {
        RemoveRowsExcept({});
        return;
    }
    const std::optional<std::set<UString>> names = GetSymbolNamesInText(GetUncommittedText());
    // No result is not the same as no symbols: the rows stay as they are, whereas an empty set
    // would remove them all.
    if (!names)
        return;
    // A copy, so that dropping symbols without a token or without a living instance does not
    // change the builder.
    std::vector<Annot::TextSymbol> symbols = builder->GetSymbols();
    std::erase_if(symbols, [&](const Annot::TextSymbol& symbol) {
        return !names->contains(symbol.name) || !TAG_ask_pointer_of_tag(symbol.instance);
    });

    // Has to come before the loop. Rows are removed by instance but looked up by name, so an old
    // row whose name now belongs to another instance must be gone, or the new one would be
    // skipped.
    RemoveRowsExcept(symbols);
    for (const Annot::TextSymbol& symbol : symbols) {
        if (FindSymbolInList(symbol.name))
            continue;
        Row* row = MakeSymbolRow(symbol);
        m_customSymbolList->append(row, { symbol.name, row->GetAlignmentTitle() });
    }
}

// Text and builder stay as they are.
void UICompTextWithSymbols::RemoveRowsExcept(const std::vector<Annot::TextSymbol>& symbols)
{
    for (const UICOMP* row : m_customSymbolList->ask_comps()) {
        if (!row || std::ranges::count(symbols, SymbolOf(row).GetSymbol(), &Annot::TextSymbol::instance) > 0)
            continue;
        // Keeps the delete callback from taking the token out of the text.
        m_textUpdateOnListDelete = false;
        // The index is asked anew for each row, since a deletion shifts those behind it: after row
        // 0 goes, row 2 is row 1.
        m_customSymbolList->delete_index(m_customSymbolList->find_index(row));
        m_textUpdateOnListDelete = true;
    }
}

void UICompTextWithSymbols::RemoveForeignSymbols()
{
    const Annot::TextWithSymbolsBuilder* builder = GetTextBuilder();
    if (!builder)
        return;
    UString text = TEXT_join_lines(GetUncommittedText());
    bool isChanged = false;
    // The names are gathered before the loop starts, so cutting tokens out of the text does not
    // disturb it. Text in which they can't be determined is left alone.
    for (const UString& name : Annot::FindCustomSymbols(text).value_or(std::set<UString>())) {
        const Annot::TextSymbol* symbol = builder->FindSymbol(name);
        // A token goes when the builder has no such symbol or its instance no longer exists. A
        // symbol that never had an instance set is kept.
        if (!symbol || (symbol->instance && !TAG_ask_pointer_of_tag(symbol->instance)))
            isChanged |= Annot::TextWithSymbolsBuilder::RemoveSymbolToken(text, &name);
    }
    if (isChanged)
        SetText(TEXT_split_lines(text));
}

void UICompTextWithSymbols::RemoveSymbolTokenAndTag(const UString& name)
{
    // Takes the symbol from the builder first and then its token from the text; the field is
    // rewritten only if there was a token to remove.
    GetTextInterface()->RemoveSymbol(GetTextBuilder(), name);
    UString text = TEXT_join_lines(GetUncommittedText());
    if (Annot::TextWithSymbolsBuilder::RemoveSymbolToken(text, &name))
        SetText(TEXT_split_lines(text));
}

void UICompTextWithSymbols::UpdateOnSymbolAlignmentChange()
{
    auto* row = static_cast<Row*>(m_customSymbolList->ask_selected_comp());
    // Other changes of the row are ignored. The reason is reset at the end so that the same change
    // is not applied twice.
    if (!row || row->GetUpdateReason() != Row::alignmentChanged)
        return;
    const Annot::CustomSymbolListItemBuilder& symbol = SymbolOf(row);
    GetTextInterface()->SetSymbolAlignment(GetTextBuilder(), symbol.GetSymbolName(), symbol.GetAlignment());
    m_customSymbolList->set_column(row, 1, row->GetAlignmentTitle());
    row->ResetUpdateReason();
}

void UICompTextWithSymbols::SetSymbolAlignmentVisibility(bool show)
{
    // Remembered for the rows that MakeSymbolRow creates later; the loop below brings the existing
    // ones into line.
    m_showSymbolAlignment = show;
    std::vector<UICOMP*> rows = m_customSymbolList->ask_comps();
    // The seed is added by hand so that its alignment follows the same setting as the rows.
    rows.push_back(m_customSymbolList->ask_seed());
    for (UICOMP* row : rows)
        if (row)
            static_cast<Row*>(row)->SetAlignmentVisibility(show);
}

}
