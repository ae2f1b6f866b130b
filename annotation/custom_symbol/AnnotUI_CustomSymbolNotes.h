#pragma once

#include "host/annotation/symbol/custom_symbol_builder.h"
#include "host/controls/buttons_and_labels.h"
#include "host/controls/choice_field.h"
#include "host/controls/group.h"
#include "host/controls/multiline_text_field.h"
#include "host/controls/number_fields.h"
#include "host/controls/text_field.h"
#include "host/controls/tree_control.h"

namespace Quor::AnnotUI {

// The notes of a custom symbol in a dialog: a tree of them, and a field for the selected one. It holds nothing itself;
// the controls are children of the dialog, and the fields are bound to the note that the builder has selected.
struct CustomSymbolNotes {
    using Note = ANN_SYMBOL_option_text_s;

    UICOMP& dialog;
    Annot::BaseCustomSymbolBuilder* builder;
    UICOMP_group* group;
    UICOMP_tree_control* noteList;
    UICOMP_multiline_string* arbitraryText;
    UICOMP_button* arbitraryEditor;
    UICOMP_enum* controlledChoice;
    UICOMP_string* partiallyControlledText;
    UICOMP_button* partiallyControlledEditor;
    UICOMP_integer* integer;
    UICOMP_double* real;

    void Configure(UIFWHelper::IKeystrokeObserver& observer) const;
    void SetTreeHeights() const;

    // The application behind the tree, for the dialog to keep.
    EASYTL_app* StartTreeList(EASYTL_app::Notify noteChanged) const;
    static void ShutDown(EASYTL_app* tree);

    // With no note selected. Answers whether the symbol has notes.
    bool PopulateTreeList(EASYTL_app& tree) const;

    // Tells the builder which note is selected, and shows its field. Answers that field, none for a fixed note.
    UICOMP_widget* ShowSelectedNote(const EASYTL_app& tree) const;

    // Each runs the text editor on the selected note; false when that stays as it was.
    bool EditArbitraryText(const EASYTL_app& tree) const;
    bool EditPartiallyControlledText(const EASYTL_app& tree) const;

    // What is being typed for an arbitrary note: whether it is legal, and if so, gives it to the builder.
    bool IsTypedTextValid() const;
    bool TakeTypedText() const;
    static constexpr const char* invalidText = "Invalid annotation specified in entry field.";

private:
    void InitTextDataComponents() const;
    int SetSelectedNoteIndexOnBuilder(const EASYTL_app& tree, TL_item_t node) const;
    UICOMP_widget* FillField(const Note& note) const;
    bool LaunchTextEditor(const EASYTL_app& tree, UICOMP& field) const;
};

}
