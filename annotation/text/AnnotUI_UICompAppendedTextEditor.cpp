/*
 * Edits the texts before, after, above and below dimension values, and writes them to the
 * dimensions while the dialog is open. It works with an editor builder of its own for a set of
 * dimensions, or with the text builder that a dimension's dialog passes to init;
 * GetAppendedTextBuilder hides the difference. Input goes from the text field into that builder,
 * and ApplyText copies it from there to the dimensions. ShowText goes the other way, from the
 * builder to the field.
 */
#include "annotation/text/AnnotUI_UICompAppendedTextEditor.h"

#include "common/builder_start.h"
#include "common/model_update.h"
#include "host/annotation/symbol/custom_symbol_object.h"
#include "host/blocks/placement/rubberband.h"
#include "host/dialog/named_properties.h"
#include "host/display/highlighting.h"
#include "host/interfaces/annotation_text.h"
#include "host/interfaces/builder_collections.h"
#include "host/part/customer_defaults.h"
#include "host/part/occurrences.h"
#include "host/pmi/pmi_object.h"

namespace Quor::AnnotUI {

using Annot::AppendedText;
using Annot::BaseDimension;

namespace {

BaseDimension* FindDimension(Tag object)
{
    // An occurrence is resolved to its original first, so a dimension picked through an assembly
    // is found as well. The result is null for anything that isn't a dimension.
    return OM::TagToTypedPointer<BaseDimension>(OCC_ask_original_of_occ(object));
}

void ConfigureSelection(UICOMP_selection& selection, const char* cue, const char* tooltip)
{
    SEL_enable_filter_triples(selection.ask_filter(), { { RM_dimension, RM_any, 0 } }, true);
    selection.set_label_string("Select Dimension");
    selection.set_cue(cue);
    selection.SetTooltipText(tooltip);
    UI::FW::SetIntProperty(&selection, "MaximumScope", SEL_scope_work_part_only);
}

// Custom symbols belong to the text in which they were inserted.
TEXT_lines_s WithoutCustomSymbols(TEXT_lines_s lines)
{
    // The lines were passed by value, so the tokens are removed from a copy and the caller's text
    // keeps its symbols.
    for (UString& line : lines)
        Annot::TextWithSymbolsBuilder::RemoveSymbolToken(line);
    return lines;
}

}

// Builders

Annot::AppendedTextEditorBuilder* UICompAppendedTextEditor::GetEditorBuilder() const
{
    return OM::Cast<Annot::AppendedTextEditorBuilder>(ask_builder());
}

Annot::AppendedTextBuilder* UICompAppendedTextEditor::GetAppendedTextBuilder() const
{
    const Annot::AppendedTextEditorBuilder* editor = GetEditorBuilder();
    // Null when the dialog has neither kind of builder, which is why update, on_apply and
    // keyboard_focus_notify test for it before they go on.
    return editor ? editor->GetAppendedText() : OM::Cast<Annot::AppendedTextBuilder>(ask_component());
}

std::vector<Tag> UICompAppendedTextEditor::GetDimensions() const
{
    if (const Annot::AppendedTextEditorBuilder* editor = GetEditorBuilder())
        return editor->GetDimensions()->GetObjects();
    // This way needs a text builder and doesn't test for one. ApplyText, which asks for the list,
    // runs after its callers have made that test.
    return { OM_ask_object_tag(GetAppendedTextBuilder()->GetDimension()) };
}

// Life

void UICompAppendedTextEditor::SetInitializationData(void* data)
{
    // The void pointer must have been made from a BaseDimension, because static_cast checks
    // nothing here. This has to happen before init, which hands m_object to the new builder.
    if (data)
        SetObject(static_cast<const BaseDimension*>(data));
}

void UICompAppendedTextEditor::init(OM::MethodicObject* object)
{
    Base::init(object);
    // No object means that the dialog stands alone and makes its own editor builder. With an
    // object it edits what it was given.
    if (!object)
        SetBuilder(StartBuilder(&JA::DimensionCollection::CreateAppendedTextEditorBuilder, m_object,
            "Create AppendedTextEditorBuilder failed"));
    const Annot::AppendedTextBuilder* texts = GetAppendedTextBuilder();
    const BaseDimension* dimension = texts ? texts->GetDimension() : nullptr;
    // The permission to insert custom symbols is a setting outside this dialog. It is switched off
    // just when it was on and the dimension's text can't be changed, and the flag remembers that
    // this dialog did so.
    if (dimension && !dimension->CanChangeAppendedText()
        && Annot::CustomSymbolUtil::GetAllowInsertCustomSymbolInTextEditor()) {
        Annot::CustomSymbolUtil::AllowInsertCustomSymbolInTextEditor(false);
        m_insertCustomSymbolDisabled = true;
    }
    create_tree(object ? object : ask_builder(), object != nullptr);
}

void UICompAppendedTextEditor::set_in_use(bool inUse)
{
    Base::set_in_use(inUse);
    // Leaving the dialog switches the permission on again and returning to it switches it off.
    // Without the flag, closing would turn on a setting that was off from the start.
    if (m_insertCustomSymbolDisabled)
        Annot::CustomSymbolUtil::AllowInsertCustomSymbolInTextEditor(!inUse);
}

void UICompAppendedTextEditor::dialog_post_constructor(DLG_cb_data_s*)
{
    // Other dimensions can be picked just in the dialog with its own editor builder; in a
    // dimension's dialog the target is fixed.
    m_dimensionGroup->set_visibility(GetEditorBuilder() != nullptr);
    if (GetAppendedTextBuilder())
        ShowText();
}

// Layout

void UICompAppendedTextEditor::set_default_configuration()
{
    Base::set_default_configuration();
    set_title("Appended Text");
    m_dimensionGroup->set_title("Dimension");
    m_dimensionGroup->set_members({ m_dimensions });
    m_controlsGroup->set_title("Controls");
    m_controlsGroup->set_members({ m_textLocation, m_clearAppendedText });
    m_inheritGroup->set_title("##78Inherit");
    m_inheritGroup->set_members({ m_inherit });

    m_textLocation->set_title("Text Location");
    // The chosen value is used directly as a location of AppendedText, so titles and bitmaps must
    // stay in the order of those numbers.
    m_textLocation->set_titles({ "##28Before", "##29After", "Above", "Below" });
    m_textLocation->set_bitmaps({ "arrowleft", "arrowright", "arrowup", "arrowdown" });
    UI::FW::SetLogicalProperty(m_textLocation, "IconsOnly", false);
    m_clearAppendedText->set_title("Clear All Appended Text");
    m_clearAppendedText->set_icon("clear");

    ConfigureSelection(*m_dimensions, "Select dimension to apply appended text", "Dimension");
    m_dimensions->set_many(true);
    m_dimensions->set_scope(SEL_scope_work_part);
    ConfigureSelection(
        *m_inherit, "Select dimension to inherit appended text from", "Dimension to inherit appended text from");
    m_inherit->set_scope(SEL_scope_drafting);
    m_inherit->SetStepStatus(UIFW_STEP_optional);
    m_inherit->set_icon("inherit_parameter");

    constexpr double usualSlant = 20.0;
    // A customer default of 0, or below it, counts as not set and becomes 20 degrees; a default of
    // 15 is kept.
    const double slant = PMAN_ask_real("Drafting_AEitalic");
    m_textWithEditControls->SetSlantAngle(slant < EQ_ask_number_tolerance() ? usualSlant : slant);
}

void UICompAppendedTextEditor::set_data_from_customer_default(PART_units units)
{
    Base::set_data_from_customer_default(units);
    m_inheritGroup->set_group_expanded_state(false);
}

using Named = BlockProperty<UICompAppendedTextEditor>;

const Named UICompAppendedTextEditor::s_properties[] = {
    { "AppendedTextLocation", Property::TakenOver,
        [](const UICompAppendedTextEditor& editor) {
            return Property::Value(Property::EnumItem { editor.m_textLocation->ask_value() });
        },
        [](UICompAppendedTextEditor& editor, const Property::Value& value) {
            editor.m_textLocation->set_value(value.GetInteger());
        } },
};

void UICompAppendedTextEditor::ask_properties(Property::List* list)
{
    Base::ask_properties(list);
    ListProperties(s_properties, *this, list);
}

void UICompAppendedTextEditor::set_property(const Property::Value* value)
{
    // What the table of this class doesn't take is passed on to the base class.
    if (!SetProperty(s_properties, *this, *value))
        Base::set_property(value);
}

// Reactions

void UICompAppendedTextEditor::filter(UIFW_git_client* client, Tag object, bool* accept)
{
    // The base class decides first, and the tests below can turn its yes into a no but not the
    // reverse. The dimension to inherit from must itself allow appended text to be changed, while
    // a target has to be changeable as a whole.
    Base::filter(client, object, accept);
    const BaseDimension* dimension = FindDimension(object);
    if (client == m_inherit.Get())
        *accept = *accept && dimension && dimension->CanChangeAppendedText();
    else if (client == m_dimensions.Get())
        *accept = *accept && PMI_can_be_changed(object);
}

OM::UpdateResult UICompAppendedTextEditor::update()
{
    if (!GetAppendedTextBuilder())
        return OM::UpdateResult::tellOwner;
    // One change is handled per call. Picked dimensions come first because they can bring other
    // texts, after which the field is filled anew.
    if (m_dimensions->HasChanged())
        TakeDimensions();
    else if (m_textLocation->HasChanged())
        ShowText();
    else if (m_textWithEditControls->HasChanged())
        TakeText();
    else if (m_clearAppendedText->HasChanged())
        ReplaceTexts({});
    else if (m_inherit->HasChanged())
        InheritText();
    return OM::UpdateResult::tellOwner;
}

void UICompAppendedTextEditor::TakeDimensions()
{
    // This must come before ApplyText. The builder can then take over the texts of a picked
    // dimension, unless the user has written some, before its texts are written to all dimensions.
    if (Annot::AppendedTextEditorBuilder* editor = GetEditorBuilder())
        editor->FollowDimensions();
    ApplyText();
    ShowText();
}

// An illegal text stays in the field; the dimensions keep the last legal one.
void UICompAppendedTextEditor::TakeText()
{
    const TEXT_lines_s lines = GetTextBlock()->GetText();
    if (!GetTextBlock()->GetTextBuilder()->GetTextValid())
        return;
    Annot::AppendedTextBuilder& texts = *GetAppendedTextBuilder();
    // Compared before SetText, which would make both sides equal. A report of change that leaves
    // the text as it was doesn't count as writing, so the next picked dimension can still bring
    // its own.
    if (TEXT_join_lines(lines) != TEXT_join_lines(texts.GetText(m_textLocation->ask_value())))
        NoteWriting();
    texts.SetText(m_textLocation->ask_value(), lines);
    // The symbol size goes into the builder before ApplyText, so the dimensions get text and size
    // in one pass.
    StoreSymbolSize();
    ApplyText();
}

void UICompAppendedTextEditor::InheritText()
{
    const std::vector<Tag> picked = m_inherit->flatten();
    // The last of several picked dimensions supplies the texts. The test for an empty list comes
    // first because back() has no meaning there.
    if (const BaseDimension* source = picked.empty() ? nullptr : FindDimension(picked.back()))
        ReplaceTexts(source->GetAppendedText());
    // The selection is emptied whether or not a dimension was found, as it serves for a single
    // transfer and not as a lasting link.
    m_inherit->remove_all();
}

void UICompAppendedTextEditor::ReplaceTexts(AppendedText replacement)
{
    // Clearing comes here with an empty replacement, so it empties the four texts in the same way.
    // It also counts as writing: a dimension picked afterwards loses its texts instead of bringing
    // them.
    for (int location = AppendedText::before; location <= AppendedText::below; location++)
        StoreText(location, WithoutCustomSymbols(replacement.texts[location].lines));
    // Done after the loop, when all four locations have their new text and it is settled which
    // symbols are still in use.
    GetAppendedTextBuilder()->RemoveUnusedSymbols();
    NoteWriting();
    ApplyText();
    ShowText();
}

void UICompAppendedTextEditor::NoteWriting()
{
    if (Annot::AppendedTextEditorBuilder* editor = GetEditorBuilder())
        editor->SetWritten(true);
}

// Keys and buttons write without the journal; these entries have what became of the texts.
int UICompAppendedTextEditor::on_apply()
{
    if (Annot::AppendedTextBuilder* texts = GetAppendedTextBuilder()) {
        // The builder's texts are set to what they already are, for the sake of the journal
        // entries. All four are written, not just the one in the field.
        for (int location = AppendedText::before; location <= AppendedText::below; location++)
            StoreText(location, TEXT_lines_s(texts->GetText(location)));
        texts->RemoveUnusedSymbols();
        ApplyText();
    }
    // The base class comes last, so it applies dimensions that already have their final texts.
    return Base::on_apply();
}

void UICompAppendedTextEditor::keyboard_focus_notify(OM::Object* object, bool gained)
{
    Base::keyboard_focus_notify(object, gained);
    // Just the moment when the text window loses the focus matters; other controls and gaining the
    // focus are ignored.
    if (gained || !GetAppendedTextBuilder() || object != GetTextBlock()->GetDefaultKeyboardFocusComponent())
        return;
    // The symbol size is stored even if the text then proves illegal. The text itself is kept back
    // in that case, and the dimensions aren't touched.
    StoreSymbolSize();
    const TEXT_lines_s lines = GetTextBlock()->GetText();
    if (!GetTextBlock()->GetTextBuilder()->GetTextValid())
        return;
    StoreText(m_textLocation->ask_value(), lines);
    ApplyText();
}

// Texts

void UICompAppendedTextEditor::ShowText()
{
    const Annot::AppendedTextBuilder& texts = *GetAppendedTextBuilder();
    const int location = m_textLocation->ask_value();
    // The location selects a text and a text builder below, so a value outside the four must not
    // get that far.
    if (!ERROR_check(location >= AppendedText::before && location <= AppendedText::below,
            "A text stands before, after, above or below"))
        return;
    UICompTextWithSymbols* block = GetTextBlock();
    block->ShowSymbolSize(
        { texts.GetSymbolScale(), texts.GetSymbolAspectRatio(), texts.GetSymbolLength(), texts.GetSymbolHeight() });
    block->SetAnnotationObject(OM_ask_object_tag(texts.GetDimension()));
    // Each location has a text builder of its own, which has to be exchanged together with the
    // text. Otherwise the field would check and edit one location with the builder of another.
    block->SetTextWithSymbolsBuilder(texts.GetTextBuilder(location));
    block->SetText(texts.GetText(location));
    // The cursor goes behind the last character, counted over the joined lines as the field now
    // holds them.
    block->SetCursorLocation(TEXT_join_lines(block->GetUncommittedText()).length());
    block->UpdateCustomSymbolList();
    block->PutFocusInTextWindow();
}

void UICompAppendedTextEditor::StoreText(int location, const TEXT_lines_s& lines)
{
    Annot::AppendedTextBuilder* builder = GetAppendedTextBuilder();
    // The journal has a separate operation for each location, hence the four cases. Any other
    // number stores nothing.
    switch (location) {
    case AppendedText::before: return Journalled<JA::AppendedTextBuilder>().SetBefore(builder, lines);
    case AppendedText::after: return Journalled<JA::AppendedTextBuilder>().SetAfter(builder, lines);
    case AppendedText::above: return Journalled<JA::AppendedTextBuilder>().SetAbove(builder, lines);
    case AppendedText::below: return Journalled<JA::AppendedTextBuilder>().SetBelow(builder, lines);
    }
}

void UICompAppendedTextEditor::StoreSymbolSize()
{
    Annot::AppendedTextBuilder* builder = GetAppendedTextBuilder();
    const auto store = [=](double size, double stored, double tolerance, const auto& operation) {
        // A size within the tolerance of the stored one is left alone, so rounding on its way
        // through the field makes no journal entry. If just the height was changed, one entry is
        // written and not four.
        if (std::abs(size - stored) > tolerance)
            operation(builder, size);
    };
    const auto [scale, aspectRatio, length, height] = GetTextBlock()->GetSymbolSize();
    const JA::AppendedTextBuilder& journal = Journalled<JA::AppendedTextBuilder>();
    // Scale and aspect ratio are plain numbers, while length and height are measured lengths, so
    // the two pairs need different tolerances.
    const double ofNumbers = Math::roundingError, ofLengths = EQ_ask_length_tolerance();
    store(scale, builder->GetSymbolScale(), ofNumbers, journal.SetSymbolScale);
    store(aspectRatio, builder->GetSymbolAspectRatio(), ofNumbers, journal.SetSymbolAspectRatio);
    store(length, builder->GetSymbolLength(), ofLengths, journal.SetSymbolLength);
    store(height, builder->GetSymbolHeight(), ofLengths, journal.SetSymbolHeight);
}

void UICompAppendedTextEditor::ApplyText()
{
    for (const Tag tag : GetDimensions()) {
        auto* dimension = OM::TagToTypedPointer<BaseDimension>(tag);
        // A tag that no longer leads to a dimension is passed over, and the others still get their
        // texts.
        if (!dimension)
            continue;
        GetAppendedTextBuilder()->WriteTo(*dimension);
        // The model is updated before anything is drawn, or the display would show the old text. A
        // dimension that the rubberband shows is redrawn through it; others are regenerated as
        // normal objects.
        UpdateAtOnce(tag);
        if (Annot::IsShownByRubberband(dimension))
            DraftingUI::Rubberband::Redraw(RUBBERBAND_ask_current(), false);
        else
            DSS_REGEN_regen_object(tag);
    }
}

}
