#include "annotation/text/AnnotUI_UICompCustomSymbolListItem.h"
#include "annotation/text/AnnotUI_UICompTextWithSymbols.h"
#include "common/builder_start.h"
#include "host/blocks/symbol/symbol_browser.h"
#include "host/dialog/framework.h"
#include "host/interfaces/annotation_text.h"
#include "host/interfaces/builder_collections.h"
#include "host/interfaces/session.h"
#include "host/interfaces/symbols.h"
#include "host/part/model_update.h"
#include "host/system/localisation.h"

namespace Quor::AnnotUI {

namespace {

using Row = UICompCustomSymbolListItem;

constexpr const char* sourceFile = "AnnotUI_UICompTextWithSymbols";
constexpr const char* anyBuilder = "OrvoOpen.Builder";

// None for a text with errors.
std::optional<std::set<UString>> FindSymbols(const UString& text)
{
    std::set<UString> names;
    TC_PARSE_search tokens(text, true);
    while (const TC_PARSE_token_s* token = tokens.Next())
        if (token->type == TC_PARSE_custom_symbol)
            names.insert(token->name);
    return tokens.HasError() ? std::nullopt : std::optional(names);
}

// What stands in the text for a symbol of that size.
UString WriteSymbol(const UString& name, double scale)
{
    const UString symbol = Annot::TextWithSymbolsBuilder::GetSymbolText(name);
    return scale > 0 && scale != 1 ? "<C" + TC_PARSE_format_number(scale) + ">" + symbol + "<C>" : symbol;
}

// In the work part, by a user's choice in the library. Raises when the symbol can't be opened.
Tag CommitInstance(Annot::BaseCustomSymbolBuilder* builder, const ToolingUI::MemberViewItem& item, int preference)
{
    const auto& symbols = *JAM::ClassInitializer::GetJournalledInterface<JA::BaseCustomSymbolBuilder>(
        "OrvoOpen.Annotations.BaseCustomSymbolBuilder");
    const bool isInPart = OM::Cast<ToolingUI::MemberViewPartSymbolItem>(&item);
    symbols.SetMasterSymbol(builder, isInPart ? item.name.Get() : UString(), item.path);
    symbols.SetAnnotationPreference(builder, preference);
    symbols.SetGeometryPreference(builder, preference);
    if (const int code = JAM::ClassInitializer::GetJournalledInterface<JA::Builder>(anyBuilder)->Commit(builder))
        ERROR_raise(sourceFile, __LINE__, code, "The symbol was not made");
    return OM_ask_object_tag(builder->AskObject());
}

}

// Palette

void UICompTextWithSymbols::ConfigureCustomSymbols()
{
    m_customSymbolList->set_seed(MakeSymbolRow({}));
    m_customSymbolList->set_delete_callback([this](UICOMP* item, int) {
        if (m_textUpdateOnListDelete)
            RemoveSymbolTokenAndTag(static_cast<Row*>(item)->GetItemBuilder()->GetSymbolName());
        OM_delete_object(item);
        return true;
    });
    m_customSymbolList->SetAddButtonVisible(false);
    const auto localize = [](const char* key, const char* text) {
        return System::L10N::Localize(
            sourceFile, key, text, "Drafting:Note:Text Input:Symbols:Category = Custom Symbol");
    };
    m_customSymbolList->set_columns(
        { localize("CSlistColumn1", "Custom symbol"), localize("CSlistColumn2", "Vertical Alignment") });
    m_customSymbolList->SetHasColumnTitles(true);
}

void UICompTextWithSymbols::OnLibrarySelectionChanged()
{
    const bool isSymbol = OM::Cast<ToolingUI::MemberViewCustomSymbolItem>(m_reuseLibraryBrowser->GetSelectedItem());
    if (isSymbol)
        m_reuseLibraryBrowser->set_cue(nat110("click on Insert Symbol to add symbol"));
    m_insertCustomSymbol->set_sensitivity(isSymbol);
}

// Insertion

void UICompTextWithSymbols::OnInsertCustomSymbol()
{
    constexpr int symbolInItself = 1175246;
    const ToolingUI::MemberViewItem* item = m_reuseLibraryBrowser->GetSelectedItem();
    if (!item)
        return;
    if (item->IsInEdit()) {
        ask_framework()->error(this, symbolInItself, nat110("Custom Symbols may not contain instances of themselves."));
        return;
    }
    InsertCustomSymbol();
    UpdateCustomSymbolList();
}

void UICompTextWithSymbols::InsertCustomSymbol()
{
    Annot::TextWithSymbolsBuilder* builder = GetTextBuilder();
    if (!builder)
        return;
    const auto* instance = OM::TagToTypedPointer<Annot::BaseUserSymbol>(CreateSymbolInstance());
    if (!instance)
        return;
    const UICOMP* selected = m_customSymbolList->ask_selected_comp();
    const auto* row = static_cast<const Row*>(selected ? selected : m_customSymbolList->ask_seed());
    int line = 0, character = 0;
    GetCursorPosition(line, character);

    const JA::TextWithSymbolsBuilder& text = *GetTextInterface();
    const UString name = builder->CreateSymbolTokenString(instance->master->name);
    text.AddSymbol(builder, instance->GetTag(), name, line + 1, character + 1);
    text.SetSymbolAlignment(builder, name, row->GetItemBuilder()->GetAlignment());
    InsertCharactersAtCursorLocation(WriteSymbol(name, m_customSymbolScale->ask_value()));
}

Tag UICompTextWithSymbols::CreateSymbolInstance()
{
    const ToolingUI::MemberViewItem* item = m_reuseLibraryBrowser->GetSelectedItem();
    if (!item)
        return NULL_TAG;
    auto* builder = static_cast<Annot::BaseCustomSymbolBuilder*>(StartBuilder(
        "OrvoOpen.Annotations.CustomSymbolCollection", &JA::CustomSymbolCollection::CreateDraftingCustomSymbolBuilder,
        NULL_TAG, sourceFile, __LINE__, "Create CustomSymbolBuilder failed"));
    Tag instance = NULL_TAG;
    try {
        instance = CommitInstance(builder, *item, m_symbolPreferences->ask_value());
    } catch (const Error::Exception& error) {
        const UString text = nat110("Could not open file:") + (" " + item->path.Get()) + "\n\n"
            + nat110("Part file is from a newer version of Orvo than this one");
        ask_framework()->error(this, error.askCode(), text.utf8_str());
    }
    JAM::ClassInitializer::GetJournalledInterface<JA::Builder>(anyBuilder)->Destroy(builder);
    UPDATE_do_update_no_message();
    return instance;
}

// The symbols of the text

UICompCustomSymbolListItem* UICompTextWithSymbols::MakeSymbolRow(const Annot::TextSymbol& symbol)
{
    auto* builder = OM::NewObject<Annot::CustomSymbolListItemBuilder>();
    builder->SetSymbol(symbol.instance);
    builder->SetSymbolName(symbol.name);
    builder->SetAlignment(symbol.alignment);
    Row* row = UICompCustomSymbolListItemFactory::Create(builder);
    row->m_showSymbolAssociativityMenu = m_showSymbolAssociativityMenu;
    row->SetAlignmentVisibility(m_showSymbolAlignment);
    return row;
}

void UICompTextWithSymbols::UpdateCustomSymbolList()
{
    const Annot::TextWithSymbolsBuilder* builder = GetTextBuilder();
    if (!builder || builder->GetSymbols().empty())
        return;
    const std::optional<std::set<UString>> names = FindSymbols(TEXT_join_lines(GetUncommittedText()));
    if (!names)
        return;

    std::map<UString, Row*> rows;
    for (UICOMP* item : m_customSymbolList->ask_comps())
        if (auto* row = static_cast<Row*>(item))
            rows[row->GetItemBuilder()->GetSymbolName()] = row;

    for (const Annot::TextSymbol& symbol : builder->GetSymbols()) {
        Row*& row = rows[symbol.name];
        const bool isInText = names->contains(symbol.name);
        if (isInText && !row && TAG_ask_pointer_of_tag(symbol.instance)) {
            row = MakeSymbolRow(symbol);
            m_customSymbolList->append(row, { symbol.name, row->GetAlignmentTitle() });
        } else if (!isInText && row) {
            m_textUpdateOnListDelete = false;
            m_customSymbolList->delete_index(m_customSymbolList->find_index(row));
            m_textUpdateOnListDelete = true;
            row = nullptr;
        }
    }
}

void UICompTextWithSymbols::RemoveSymbolTokenAndTag(const UString& name)
{
    GetTextInterface()->RemoveSymbol(GetTextBuilder(), name);
    UString text = TEXT_join_lines(GetUncommittedText());
    if (Annot::TextWithSymbolsBuilder::RemoveSymbolToken(text, &name))
        SetText(TEXT_split_lines(text));
}

void UICompTextWithSymbols::UpdateOnSymbolAlignmentChange()
{
    auto* row = static_cast<Row*>(m_customSymbolList->ask_selected_comp());
    if (!row || row->m_updateReason != Row::alignmentChanged)
        return;
    const Annot::CustomSymbolListItemBuilder& symbol = *row->GetItemBuilder();
    GetTextInterface()->SetSymbolAlignment(GetTextBuilder(), symbol.GetSymbolName(), symbol.GetAlignment());
    m_customSymbolList->set_column(row, 1, row->GetAlignmentTitle());
    row->m_updateReason = Row::nothingChanged;
}

void UICompTextWithSymbols::SetSymbolAlignmentVisibility(bool show)
{
    m_showSymbolAlignment = show;
    std::vector<UICOMP*> rows = m_customSymbolList->ask_comps();
    rows.push_back(m_customSymbolList->ask_seed());
    for (UICOMP* row : rows)
        if (row)
            static_cast<Row*>(row)->SetAlignmentVisibility(show);
}

}
