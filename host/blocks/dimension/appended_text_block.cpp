/*
 * Lets the user type the texts on the four sides of a dimension's value, and keeps the fields and
 * the builder in step. The builder holds each text as a list of lines; a field shows them joined
 * by breaks, and an entry is split again on its way back. Code that sets or clears texts writes to
 * the builder first and then refreshes, so that the fields show what the builder has.
 */
#include "host/blocks/dimension/appended_text_block.h"

#include "host/dialog/framework.h"
#include "host/object_model/schema.h"

namespace Quor::AnnotUI {

using Annot::AppendedText;

OM_SCHEMA(UICompAppendedTextField, OM::Component);
OM_SCHEMA(UICompAppendedText, OM::Component, OM_ATTRIBUTE(0, m_above), OM_ATTRIBUTE(1, m_after),
    OM_ATTRIBUTE(2, m_below), OM_ATTRIBUTE(3, m_before), OM_ATTRIBUTE(4, m_clear), OM_ATTRIBUTE(5, m_symbolScale));

namespace {

constexpr AppendedText::Location locations[] { AppendedText::before, AppendedText::after, AppendedText::above,
    AppendedText::below };

// Empty text gives no lines at all, the same value that ClearTexts stores.
TEXT_lines_s ToLines(const UString& text) { return text.empty() ? TEXT_lines_s() : TEXT_split_lines(text); }

}

void UICompAppendedTextField::show_bound_value(const Property::Value& value)
{
    Base::show_bound_value(TEXT_join_lines(value.GetStrings()));
}

// Another field would put a blank in place of each break.
bool UICompAppendedTextField::take_input(const std::u32string& input)
{
    if (!Base::take_input(input))
        return false;
    // The base has added the input at the end, with blanks for breaks, so its last characters are
    // overwritten by the raw input. With "ab" shown and "x", break, "y" put in, "abx y" becomes
    // "abx", break, "y". A backspace adds nothing that could be restored.
    if (input != backspace) {
        std::u32string text = AskShownText().characters();
        std::ranges::copy(input, text.end() - std::ssize(input));
        SetTypedText(UString(text));
    }
    return true;
}

// No entry is refused: any text gives a list of lines, if only an empty one.
std::optional<Property::Value> UICompAppendedTextField::read_entry(const UString& text) { return ToLines(text); }

void UICompAppendedText::init(OM::MethodicObject* builder)
{
    Base::init(builder);
    create_tree(builder, true);
}

void UICompAppendedText::set_default_configuration()
{
    m_above->set_title("Above");
    m_after->set_title("After");
    m_below->set_title("Below");
    m_before->set_title("Before");
    m_clear->set_title("Clear Appended Text");
    m_symbolScale->set_title("Symbol Scale");
    m_symbolScale->set_lower_limit(0);
}

UICOMP_string* UICompAppendedText::GetField(int location) const
{
    // The location is the index, so the order here must match the values of
    // AppendedText::Location; a number outside 0 to 3 makes at() throw.
    return std::array<UICOMP_string*, 4> { m_before, m_after, m_above, m_below }.at(location);
}

void UICompAppendedText::SetText(int location, const TEXT_lines_s& lines)
{
    GetBuilder()->SetText(location, lines);
    GetField(location)->refresh_dialog();
}

void UICompAppendedText::ClearTexts(bool journalled)
{
    // Each text is set as a property so that the journal flag can go with it: the button passes
    // true, other callers get false unless they ask. One refresh at the end serves all four
    // fields.
    for (const int location : locations)
        GetBuilder()->SetProperty(GetField(location)->ask_builder_property(), TEXT_lines_s(), journalled);
    refresh_dialog();
}

void UICompAppendedText::SetValueOnBuilder(UICOMP_string* field, bool journalled)
{
    // Reads the uncommitted value, since the field's own commit may not have happened yet while
    // the user types.
    GetBuilder()->SetProperty(field->ask_builder_property(), ToLines(field->GetUncommittedValue()), journalled);
}

OM::UpdateResult UICompAppendedText::update()
{
    if (m_clear->HasChanged())
        ClearTexts(true);
    return OM::UpdateResult::tellOwner;
}

void UICompAppendedText::on_hot_key(int key, int)
{
    // The modifier is ignored, and other keys leave the focus where it is.
    switch (key) {
    case upKey: m_above->keyboard_focus(true); break;
    case rightKey: m_after->keyboard_focus(true); break;
    case downKey: m_below->keyboard_focus(true); break;
    case leftKey: m_before->keyboard_focus(true); break;
    default: break;
    }
}

}
