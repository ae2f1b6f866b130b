/*
 * Declares a dialog that is both a block and an observer of keystrokes, because typed text must be
 * checked at each key and not just at an update. Its blocks and the tree list are children, while
 * the row it was opened on is only referenced.
 */
#pragma once

#include "annotation/custom_symbol/AnnotUI_CustomSymbolNotes.h"
#include "annotation/text/AnnotUI_UICompCustomSymbolListItem.h"
#include "host/dialog/observers.h"

namespace Quor::AnnotUI {

// The dialog "Custom Symbol Text": the notes of a custom symbol that stands in a text. The text shows each change at
// once.
class UICompCustomSymbolText : public UICOMP, public UIFWHelper::IKeystrokeObserver {
    OM_CLASS(UICompCustomSymbolText, UICOMP)
public:
    // On the symbol's row in the text block.
    void init(OM::MethodicObject* row) override;
    void set_default_configuration() override;
    void set_data_from_customer_default(PART_units units) override;
    void dialog_post_constructor(DLG_cb_data_s* data) override;
    OM::UpdateResult update() override;
    void OnKeystroke(UICOMP* component) override;
    int on_apply() override;
    KZUI_CB_RESPONSE on_cancel(bool flag) override;

    void SetParentListItem(UICompCustomSymbolListItem* row) { m_parentListItem = row; }

protected:
    // Called by update when the matching editor has changed; a derived dialog can replace either
    // reaction.
    virtual void UpdateTextEditorEventForArbitrary();
    virtual void UpdateTextEditorEventForPartiallyControlled();

private:
    // Returned by value and not kept, since it only bundles the builder and the blocks below.
    CustomSymbolNotes GetNotes();
    void KeepPreferencesOfSymbol();
    void NoteChanged();
    void ShowChangedText();
    void ShutDownTreeList();

    OM_CHILD(UICOMP_group, m_textAttributesGroup);
    OM_CHILD(UICOMP_tree_control, m_noteList);
    OM_CHILD(UICOMP_multiline_string, m_arbitraryNoteTitle);
    OM_CHILD(UICOMP_button, m_arbitraryNoteEditor);
    OM_CHILD(UICOMP_enum, m_controlledNoteTitle);
    OM_CHILD(UICOMP_string, m_partiallyControlledNoteTitle);
    OM_CHILD(UICOMP_button, m_partiallyControlledNoteEditor);
    OM_CHILD(UICOMP_integer, m_integer);
    OM_CHILD(UICOMP_double, m_real);
    OM_CHILD(EASYTL_app, m_treeListApp);
    // Set by init from its argument; ShowChangedText tolerates null and then tells no one.
    OM_REFERENCE(UICompCustomSymbolListItem, m_parentListItem);
};

}
