/*
 * Handles the keyboard for the text field. Accelerators come from one table, which both registers
 * the keys and tells on_accelerator which pair of tokens to put around the selection. OnKeystroke
 * checks the text after typing, tries to repair typed references and passes acceptable text to the
 * builder, while value_changed guards the scale of custom symbols.
 */
#include "annotation/text/AnnotUI_UICompTextWithSymbols.h"
#include "host/dialog/framework.h"
#include "host/part/part_context.h"
#include "host/system/localisation.h"

namespace Quor::AnnotUI {

namespace {

// A key that formats the selected text, with the modifier under which the framework reports it.
struct FormattingKey {
    const char* key;
    int kind;
    TC_PARSE_token_type_t type;
    char letter;  // Of its tokens
};
constexpr int control = 1, controlAndShift = 5;
// Superscript and subscript share a key and differ only in the modifier, so a lookup has to
// compare both.
constexpr FormattingKey formattingKeys[] = {
    { "b", control, TC_PARSE_bold, 'D' },
    { "u", control, TC_PARSE_underline, 'U' },
    { "i", control, TC_PARSE_italic, 'I' },
    { "o", control, TC_PARSE_overline, 'A' },
    { "=", controlAndShift, TC_PARSE_superscript, 'H' },
    { "=", control, TC_PARSE_subscript, 'L' },
};

}

std::vector<UICOMP::Accelerator> UICompTextWithSymbols::ask_accelerators()
{
    std::vector<Accelerator> accelerators;
    for (const FormattingKey& key : formattingKeys)
        accelerators.push_back({ key.key, key.kind });
    return accelerators;
}

void UICompTextWithSymbols::on_accelerator(const char* name, int kind)
{
    // The keys act only while the text field has the focus; elsewhere in the dialog they are
    // ignored.
    if (!UIFW_ask_uifw()->FindInKeyboardFocus(GetDefaultKeyboardFocusComponent()))
        return;
    const auto* pressed = std::ranges::find_if(formattingKeys,
        [=](const FormattingKey& key) { return key.kind == kind && STR_compare_i(key.key, name) == 0; });
    if (pressed == std::end(formattingKeys))
        return;

    // Only bold and italic carry a value in the opening token: a thickness of 1 gives D2, closed
    // by a plain D. For the others it stays empty.
    std::string value;
    if (pressed->type == TC_PARSE_bold)
        value = std::to_string(m_boldThickness + 1);
    else if (pressed->type == TC_PARSE_italic)
        value = TC_PARSE_format_number(m_slantAngle);
    InsertCharactersAroundSelectedText(
        STR_format("<%c%s>", pressed->letter, value.c_str()), STR_format("<%c>", pressed->letter), pressed->type);
    changed(this, UIFW_EVENT_changed);
}

void UICompTextWithSymbols::OnAccelerator(const UString& name, int kind) { on_accelerator(name.utf8_str(), kind); }

void UICompTextWithSymbols::OnKeystroke(UICOMP* field)
{
    if (field != GetDefaultKeyboardFocusComponent())
        return;

    Verdict verdict = ReviewText();
    // Illegal text gets one attempt at repair and is then judged again, so the alert appears only
    // if that did not help.
    if (verdict == Verdict::illegal && ReplaceTypedReferences())
        verdict = ReviewText();
    if (verdict == Verdict::illegal)
        UIFW_ask_uifw()->alert(nat110("Invalid annotation specified in entry field."));
    if (verdict == Verdict::empty)
        UIFW_ask_uifw()->alert(nat110("No text in entry field."));

    // Empty text is still handed on after its alert; illegal text is not, and the builder keeps
    // what it had.
    if (Annot::TextWithSymbolsBuilder* builder = GetTextBuilder(); builder && verdict != Verdict::illegal)
        builder->SetText(GetUncommittedText());
    changed(this, UIFW_EVENT_changed);
}

bool UICompTextWithSymbols::ReplaceTypedReferences()
{
    const TEXT_lines_s typed = GetUncommittedText();
    std::optional<TEXT_lines_s> lines = FixupText(typed, CONTEXT_ask_work_part());
    // False means that the field was not touched: no fixed text, no difference, or a fixed text
    // that fails preprocessing.
    if (!lines || *lines == typed || !PreprocessText(*lines))
        return false;
    // Measured from the end, as the replacement changes the length before the cursor. With 10
    // characters typed and the cursor at 4, 6 lie behind it; if the text grows to 15, the cursor
    // goes to 9.
    const int behindCursor = TEXT_join_lines(typed).length() - GetCursorLocation();
    SetText(*lines);
    SetCursorLocation(TEXT_join_lines(*lines).length() - behindCursor);
    return true;
}

bool UICompTextWithSymbols::value_changed(UIFW_observer* observer, double* values, int, UIFW_EVENT_t)
{
    constexpr double largestScale = 10000;
    // Values of other fields pass unseen. For the scale, 0 is refused and 10000 is still accepted.
    if (observer != m_customSymbolScale->ask_observer() || (values[0] > 0 && values[0] <= largestScale))
        return true;
    UIFW_ask_uifw()->alert(nat110("Invalid Scale"));
    return false;
}

}
