/*
 * Lists the notes of a custom symbol in a tree and shows one matching input field for the selected
 * note. Configure comes first, then StartTreeList and PopulateTreeList; each later selection goes
 * through ShowSelectedNote, which tells the builder the note's index, hides the fields and fills
 * the right one. Text edits travel back to the builder through journalled setters, either after
 * the text editor closes or while the user types. The struct keeps no state between calls, so the
 * tree application is passed in by the dialog.
 */
#include "annotation/custom_symbol/AnnotUI_CustomSymbolNotes.h"

#include <limits>

#include "common/guarded_steps.h"
#include "common/layout_attachments.h"
#include "common/text_fields.h"
#include "host/annotation/text/note_builder.h"
#include "host/annotation/text/text_check.h"
#include "host/blocks/style/drafting_block_services.h"
#include "host/dialog/named_properties.h"
#include "host/interfaces/symbols.h"
#include "host/object_model/undo_log.h"
#include "host/part/part_context.h"
#include "host/system/localisation.h"

namespace Quor::AnnotUI {

using namespace UI::FW;

namespace {

using Note = CustomSymbolNotes::Note;

// The numbers are the tree's column positions: StartTreeList creates the title column first and
// adds the kind column second.
enum Column { titleColumn, kindColumn };

UString NameOf(Note::Kind kind)
{
    switch (kind) {
    case Note::arbitrary: return nat110("Arbitrary");
    case Note::controlled: return nat110("Controlled");
    case Note::partiallyControlled: return nat110("Partially Controlled");
    case Note::integer: return nat110("##03Integer");
    case Note::real: return nat110("Real");
    default: return {};
    }
}

template <class Number> void ShowNumber(UICOMP_value& field, const Note::Limited<Number>& number)
{
    // Limits that are both zero within rounding mean that the note has no limits. With 0 and 0 the
    // field gets the whole int range, while 0 and 10 are used as they are.
    const bool isFree = std::abs(number.lower) <= Math::roundingError && std::abs(number.upper) <= Math::roundingError;
    field.set_lower_limit(isFree ? std::numeric_limits<int>::min() : number.lower);
    field.set_upper_limit(isFree ? std::numeric_limits<int>::max() : number.upper);
    field.ShowWithoutWriting(number.value);
}

// The count of earlier siblings is the node's zero-based index: the third node gives 2. A node
// with more than 100 before it raises, which also bounds the walk.
int CountNodesBefore(const EASYTL_app& tree, TL_item_t node)
{
    constexpr int invalidSelection = Error::Code<1820030, "Invalid selection">, most = 100;
    int count = 0;
    while ((node = tree.AskPreviousSibling(node)))
        if (++count > most)
            ERROR_raise(invalidSelection, "Invalid selection");
    return count;
}

// A step that fails is taken back. Its mark is gone afterwards either way.
template <class Step> int RunAsUndoStep(const char* name, const Step& step)
{
    const auto require = [](bool hasWorked, const char* text) {
        if (!hasWorked)
            ERROR_raise(Error::internal, text);
    };
    const int mark = OM::UndoLog::SetMark(name, UNDO_internal);
    require(mark > 0, "Could not create undo mark");
    int result = 0;
    // The failure is held back until the mark has been deleted, then thrown again, so the caller
    // still gets the original error.
    std::exception_ptr failure;
    try {
        result = RaiseWithPlace(step);
    } catch (const Error::Exception&) {
        failure = std::current_exception();
        require(OM::UndoLog::UndoToMark(mark), "Could not undo to mark");
    }
    require(OM::UndoLog::DeleteMark(mark), "Could not delete undo mark");
    if (failure)
        std::rethrow_exception(failure);
    return result;
}

}

// Layout

void CustomSymbolNotes::Configure(UIFWHelper::IKeystrokeObserver& observer) const
{
    group->set_members({ noteList, arbitraryText, arbitraryEditor, controlledChoice, partiallyControlledText,
        partiallyControlledEditor, integer, real });
    group->set_title("Text Attributes");
    noteList->set_title("");

    const std::pair<UICOMP_widget*, Note::Kind> fields[] {
        { arbitraryText, Note::arbitrary },
        { controlledChoice, Note::controlled },
        { partiallyControlledText, Note::partiallyControlled },
        { integer, Note::integer },
        { real, Note::real },
    };
    // These titles by kind are only a start; ShowSelectedNote replaces them with the title of the
    // selected note.
    for (const auto& [field, kind] : fields) {
        field->set_title(NameOf(kind));
        SetLogicalProperty(field, "RetainValue", false);
    }
    const std::pair<UICOMP_button*, UICOMP*> editors[] {
        { arbitraryEditor, arbitraryText },
        { partiallyControlledEditor, partiallyControlledText },
    };
    for (const auto& [editor, field] : editors) {
        editor->set_title("");
        editor->set_icon("annotationeditor");
        editor->SetTooltipText("Annotation Editor");
        SetDialogLayoutAttachments(editor, noteList, field);
    }

    constexpr int textWidth = 22, longestText = 65535;
    arbitraryText->SetWidth(textWidth);
    arbitraryText->SetKeystrokeObserver(&observer);
    // A placeholder entry; FillField puts in the choices of the note when a controlled one is
    // selected.
    controlledChoice->set_titles({ "Take as input from symbol" });
    partiallyControlledText->set_presentation_style(UICOMP_string::withDropDownList);
    partiallyControlledText->set_max_text_length(longestText);
    real->set_lower_limit(std::numeric_limits<int>::min());
    real->set_upper_limit(std::numeric_limits<int>::max());
    // Nothing is selected yet, so the fields and editor buttons start hidden.
    InitTextDataComponents();
}

void CustomSymbolNotes::SetTreeHeights() const
{
    SetIntProperty(noteList, "InitialHeight", 100);
    SetIntProperty(noteList, "MinimumHeight", 0);
    SetIntProperty(noteList, "MaximumHeight", 4);
}

// Hides the fields and both editor buttons, so that FillField and ShowSelectedNote need to turn on
// only what the new note uses.
void CustomSymbolNotes::InitTextDataComponents() const
{
    for (UICOMP* control : std::initializer_list<UICOMP*> { arbitraryText, arbitraryEditor, controlledChoice,
             partiallyControlledText, partiallyControlledEditor, integer, real })
        control->set_visibility(false);
}

// The tree

EASYTL_app* CustomSymbolNotes::StartTreeList(EASYTL_app::Notify noteChanged) const
{
    EASYTL_app* tree = EASYTL_appFactory::Create(noteList->ask_tree_list(), "Note Title", std::move(noteChanged));
    tree->AddColumn("Text Type");
    for (const auto& [column, width] : { std::pair(titleColumn, 150), std::pair(kindColumn, 50) }) {
        tree->SetColumnOption(column, 0);
        tree->SetColumnWidth(column, width);
    }
    return tree;
}

// Accepts null, so a dialog whose tree was never started, or is already shut down, can call it as
// well.
void CustomSymbolNotes::ShutDown(EASYTL_app* tree)
{
    if (!tree)
        return;
    tree->ShutDown();
    tree->RemoveAllNodes();
}

bool CustomSymbolNotes::PopulateTreeList(EASYTL_app& tree) const
{
    std::vector<Note> notes = builder->AskNotes();
    // The note's tag becomes the id of its tree node, and LaunchTextEditor turns that id back into
    // the note, so an entry without a tag cannot be listed.
    std::erase_if(notes, [](const Note& note) { return !note.note; });
    tree.RemoveAllNodes();
    for (const Note& note : notes) {
        tree.AddNode(0, note.note, note.title);
        tree.SetNodeColumnText(note.note, kindColumn, NameOf(note.kind));
    }
    // The refilled tree has no selected note, so a field left from the former one must go.
    InitTextDataComponents();
    return !notes.empty();
}

int CustomSymbolNotes::SetSelectedNoteIndexOnBuilder(const EASYTL_app& tree, TL_item_t node) const
{
    // Only the counting runs under the undo mark. The journalled call comes after it, so a node
    // that raises leaves the builder's selection alone.
    const int index = RunAsUndoStep("Note Selection", [&] { return CountNodesBefore(tree, node); });
    Journalled<JA::BaseCustomSymbolBuilder>().SetSelectedNoteIndex(builder, index);
    return index;
}

UICOMP_widget* CustomSymbolNotes::ShowSelectedNote(const EASYTL_app& tree) const
{
    const std::vector<TL_item_t> selected = tree.AskSelectedNodes();
    if (selected.empty())
        return nullptr;
    // Only the first selected node counts. The at() call throws for an index beyond the notes
    // instead of reading past the end.
    const Note note = builder->AskNotes().at(SetSelectedNoteIndexOnBuilder(tree, selected.front()));
    InitTextDataComponents();
    UICOMP_widget* field = FillField(note);
    if (field) {
        field->set_title(note.title);
        field->set_visibility(true);
    }
    return field;
}

// Shows the editor button for the two kinds that have one, but leaves showing the field itself to
// ShowSelectedNote. A kind without a field gives null, and the dialog then shows none.
UICOMP_widget* CustomSymbolNotes::FillField(const Note& note) const
{
    switch (note.kind) {
    case Note::arbitrary:
        arbitraryText->ShowWithoutWriting(note.texts);
        arbitraryEditor->set_visibility(true);
        return arbitraryText;
    case Note::controlled:
        controlledChoice->set_translated_titles(note.texts);
        controlledChoice->ShowWithoutWriting(Property::EnumItem { note.currentChoice });
        return controlledChoice;
    case Note::partiallyControlled:
        SetStringsProperty(partiallyControlledText, "ListItems", note.texts);
        partiallyControlledText->ShowWithoutWriting(note.ownText);
        partiallyControlledEditor->set_visibility(true);
        return partiallyControlledText;
    case Note::integer: ShowNumber(*integer, note.integerNumber); return integer;
    case Note::real: ShowNumber(*real, note.realNumber); return real;
    default: return nullptr;
    }
}

// Texts

bool CustomSymbolNotes::LaunchTextEditor(const EASYTL_app& tree, UICOMP& field) const
{
    NoteEditorContext context { .dialogName = DraftingUI::UICompUtils::GetOwningCommandDialogName(&dialog) };
    // Without a selected note the editor still opens, only with the lettering that the context has
    // by default.
    const std::vector<TL_item_t> selected = tree.AskSelectedNodes();
    if (const auto* note = OM::TagToTypedPointer<Annot::BaseNote>(selected.empty() ? NULL_TAG : selected.front()))
        context.lettering = note->GetLettering();
    return EditInNoteEditor(field, "Enter text", context);
}

bool CustomSymbolNotes::EditArbitraryText(const EASYTL_app& tree) const
{
    if (!LaunchTextEditor(tree, *arbitraryText))
        return false;
    // The editor has finished by now, so the field's value is read here; TakeTypedText instead
    // reads the uncommitted text in the midst of typing.
    Journalled<JA::BaseCustomSymbolBuilder>().SetArbitraryText(builder, arbitraryText->GetValue());
    return true;
}

bool CustomSymbolNotes::EditPartiallyControlledText(const EASYTL_app& tree) const
{
    if (!LaunchTextEditor(tree, *partiallyControlledText))
        return false;
    Journalled<JA::BaseCustomSymbolBuilder>().SetPartiallyControlledText(builder, partiallyControlledText->ask_value());
    return true;
}

bool CustomSymbolNotes::IsTypedTextValid() const
{
    // The check gets a local, non-const variable. TakeTypedText reads the field again for the
    // builder instead of passing these lines on.
    TEXT_lines_s lines = arbitraryText->GetUncommittedValue();
    return ANN_TEXT_preprocess_text(lines, CONTEXT_ask_work_part(), textAlgorithmVersion);
}

bool CustomSymbolNotes::TakeTypedText() const
{
    if (!IsTypedTextValid())
        return false;
    Journalled<JA::BaseCustomSymbolBuilder>().SetArbitraryText(builder, arbitraryText->GetUncommittedValue());
    return true;
}

}
