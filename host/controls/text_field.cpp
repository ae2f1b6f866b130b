#include "host/controls/text_field.h"

#include "host/dialog/event_pass.h"
#include "host/dialog/framework.h"
#include "host/object_model/schema.h"

namespace Quor {

namespace {

// An apostrophe marks a text that isn't translated.
UString WithoutApostrophe(const UString& text)
{
    const char* characters = text.utf8_str();
    return characters[0] == '\'' ? UString(text.characters().substr(1)) : text;
}

}

void UICOMP_string::show_bound_value(const Property::Value& value)
{
    const UString text = value.GetString();
    if (text != AskShownText())
        EndTyping();
    m_text = text;
    m_showsTyped = false;
    if (const auto option = std::ranges::find(m_options.Get(), text); option != m_options->end())
        m_currentOption = static_cast<int>(option - m_options->begin());
}

void UICOMP_string::set_max_text_length(int characters)
{
    constexpr int limitOfEveryField = 65534;
    if (characters < limitOfEveryField || m_maxLength == 0)
        m_maxLength = characters;
}

bool UICOMP_string::has_room_for(const UString& text) const { return m_maxLength == 0 || text.length() <= m_maxLength; }

void UICOMP_string::set_options(const std::vector<UString>& texts)
{
    std::vector<UString> options;
    std::ranges::transform(texts, std::back_inserter(options), WithoutApostrophe);
    m_options = std::move(options);
}

bool UICOMP_string::user_pick_option(int index)
{
    return PerformInField(*this, [=, this] {
        if (!CanTakeInput() || index < 0 || index >= std::ssize(m_options.Get()))
            return false;
        UIFW_ask_uifw()->SetKeyboardFocus(this);
        SetTypedText(m_options->at(index));
        return user_enter();
    });
}

void UICOMP_string::set_property(const Property::Value* value)
{
    if (value->IsNamed("ListItems"))
        set_options(value->GetStrings());
    else if (value->IsNamed("MaxTextLength"))
        set_max_text_length(value->GetInteger());
    else if (value->IsNamed("ReadOnlyString"))
        SetEditable(!value->GetLogical());
    else
        Base::set_property(value);
}

OM_SCHEMA(UICOMP_string, OM::Component, OM_ATTRIBUTE(0, m_text), OM_ATTRIBUTE(1, m_options),
    OM_ATTRIBUTE(2, m_currentOption), OM_ATTRIBUTE(3, m_maxLength), OM_ATTRIBUTE(4, m_showsTyped),
    OM_ATTRIBUTE(5, m_forcesUpdate));

}
