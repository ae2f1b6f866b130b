/*
 * Edits the notes of a custom symbol that stands in a text. init takes the symbol's row, starts a
 * builder on the symbol and builds the blocks on it. Text typed into the field arrives by
 * OnKeystroke, text from the two editors by update, and both end in ShowChangedText, which updates
 * the symbol and tells the parent row. The work on the blocks themselves lies in
 * CustomSymbolNotes. The tree list lives from dialog_post_constructor to a successful apply or a
 * cancel.
 */
#include "annotation/custom_symbol/AnnotUI_UICompCustomSymbolText.h"

#include "common/builder_start.h"
#include "host/dialog/framework.h"
#include "host/interfaces/builder_collections.h"
#include "host/interfaces/symbols.h"

namespace Quor::AnnotUI {

// Made anew at each call, so it carries the builder that is set at that moment; call it only after
// init has set one.
CustomSymbolNotes UICompCustomSymbolText::GetNotes()
{
    return { *this, OM::Cast<Annot::BaseCustomSymbolBuilder>(ask_builder()), m_textAttributesGroup, m_noteList,
        m_arbitraryNoteTitle, m_arbitraryNoteEditor, m_controlledNoteTitle, m_partiallyControlledNoteTitle,
        m_partiallyControlledNoteEditor, m_integer, m_real };
}

// Start

void UICompCustomSymbolText::init(OM::MethodicObject* row)
{
    Base::init(row);
    SetParentListItem(OM::Cast<UICompCustomSymbolListItem>(row));
    // A row of another type, or one without an item, leaves this null, so the check below raises
    // before a builder is started.
    const Annot::CustomSymbolListItemBuilder* item = m_parentListItem ? m_parentListItem->GetItemBuilder() : nullptr;
    if (!item || !item->GetSymbol())
        ERROR_raise(Annot::objectIsForeign, "Custom Symbol Text failed");
    SetBuilder(StartBuilder(&JA::CustomSymbolCollection::CreateDraftingCustomSymbolBuilder, item->GetSymbol(),
        "Create CustomSymbolBuilder failed"));
    KeepPreferencesOfSymbol();
    create_tree(ask_builder(), false);
}

// Runs before create_tree, so the blocks come up on a builder that already has both preferences of
// the symbol.
void UICompCustomSymbolText::KeepPreferencesOfSymbol()
{
    auto* builder = OM::Cast<Annot::BaseCustomSymbolBuilder>(ask_builder());
    const Annot::SymbolValues& values = builder->GetSymbol()->GetValues();
    Journalled<JA::BaseCustomSymbolBuilder>().SetAnnotationPreference(builder, values.usesAnnotationOfDefinition);
    Journalled<JA::BaseCustomSymbolBuilder>().SetGeometryPreference(builder, values.usesGeometryOfDefinition);
}

void UICompCustomSymbolText::set_default_configuration()
{
    set_title("Custom Symbol Text");
    Base::set_default_configuration();
    GetNotes().Configure(*this);
    m_arbitraryNoteTitle->set_parent_builder(nullptr, "");  // Each key writes a legal text; Enter would write any
}

void UICompCustomSymbolText::set_data_from_customer_default(PART_units units)
{
    Base::set_data_from_customer_default(units);
    GetNotes().SetTreeHeights();
}

void UICompCustomSymbolText::dialog_post_constructor(DLG_cb_data_s* data)
{
    // The callback drops its item and event because NoteChanged reads the selection from the list
    // itself.
    m_treeListApp = GetNotes().StartTreeList([this](TL_item_t, EASYTL_notification_e) { NoteChanged(); });
    GetNotes().PopulateTreeList(*m_treeListApp);
    Base::dialog_post_constructor(data);
}

// Reactions

OM::UpdateResult UICompCustomSymbolText::update()
{
    if (m_arbitraryNoteEditor->HasChanged())
        UpdateTextEditorEventForArbitrary();
    else if (m_partiallyControlledNoteEditor->HasChanged())
        UpdateTextEditorEventForPartiallyControlled();
    // Runs even if neither editor changed, so that a change in another block reaches the symbol
    // and the text too.
    ShowChangedText();
    return Base::update();
}

// An illegal text that was typed is gone with the note that it was meant for.
void UICompCustomSymbolText::NoteChanged()
{
    GetNotes().ShowSelectedNote(*m_treeListApp);
    // The step stays required only while the field is visible and its text is illegal.
    if (GetNotes().IsTypedTextValid() || !m_arbitraryNoteTitle->ask_visibility())
        SetStepStatus(UIFW_STEP_optional);
}

// The editor's text takes the place of an illegal one that was typed.
void UICompCustomSymbolText::UpdateTextEditorEventForArbitrary()
{
    if (GetNotes().EditArbitraryText(*m_treeListApp))
        SetStepStatus(UIFW_STEP_optional);
}

void UICompCustomSymbolText::UpdateTextEditorEventForPartiallyControlled()
{
    GetNotes().EditPartiallyControlledText(*m_treeListApp);
}

void UICompCustomSymbolText::OnKeystroke(UICOMP* component)
{
    if (component != m_arbitraryNoteTitle)
        return;
    const bool isValid = GetNotes().TakeTypedText();
    if (!isValid)
        ask_framework()->alert(CustomSymbolNotes::invalidText);
    // An illegal text makes the step required until a legal one is typed, an editor supplies one
    // or another note is selected.
    SetStepStatus(isValid ? UIFW_STEP_optional : UIFW_STEP_required);
    ShowChangedText();
}

void UICompCustomSymbolText::ShowChangedText()
{
    Annot::BaseCustomSymbolBuilder* builder = GetNotes().builder;
    builder->UpdateSymbolText(builder->GetSymbolTag());
    if (m_parentListItem)
        m_parentListItem->UpdateParentDialog();
}

// End

int UICompCustomSymbolText::on_apply()
{
    // Zero means that the apply went through. After a refusal the dialog stays in use and still
    // needs its list.
    const int refusal = Base::on_apply();
    if (!refusal)
        ShutDownTreeList();
    return refusal;
}

KZUI_CB_RESPONSE UICompCustomSymbolText::on_cancel(bool flag)
{
    ShutDownTreeList();
    return Base::on_cancel(flag);
}

void UICompCustomSymbolText::ShutDownTreeList()
{
    CustomSymbolNotes::ShutDown(m_treeListApp);
    // Cleared at once, so that no later call reaches a list that has been shut down.
    m_treeListApp = nullptr;
}

}
