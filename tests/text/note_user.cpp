#include "tests/text/note_user.h"

#include <gtest/gtest.h>

#include "host/display/views.h"
#include "host/part/part_context.h"
#include "host/part/parts.h"
#include "host/system/message_log.h"
#include "tests/text/marked_text.h"

namespace Quor::Tests {

NoteUser::NoteUser(const char* dialog, const char* textBlock, OM::MethodicObject* object, void* initializationData)
    : m_textBlock(textBlock)
{
    if (!CONTEXT_ask_work_part()) {
        Headless::CreatePart("bracket");
        Headless::CreateView();
    }
    Open(dialog, object, initializationData);
    TakeMessages();
}

void NoteUser::Start(const char* marked)
{
    const MarkedText text((UString(marked)));
    Block()->SetText(TEXT_split_lines(text.text));
    Block()->SelectText(text.start, text.end);
}

std::string NoteUser::Read() const
{
    const auto [start, end] = Block()->GetSelectedText();
    return MarkedText(TEXT_join_lines(Field()->GetUncommittedValue()), start, end).Write();
}

void NoteUser::Press(const char* button)
{
    auto* category = Child<UICOMP_enum>("m_category");
    auto* pressed = Child<UICOMP_button>(button);
    ASSERT_TRUE(pressed) << button;
    for (int i = 0; i < category->ask_num_items() && !pressed->CanTakeInput(); i++)
        category->user_choose(i);
    ASSERT_TRUE(pressed->user_press()) << button;
}

std::string NoteUser::AskCategories() const
{
    const auto* category = Child<UICOMP_enum>("m_category");
    std::string offered;
    for (int i = 0; i < category->ask_num_items(); i++)
        if (category->ask_enum_visibility(i))
            offered += std::to_string(i);
    return offered;
}

}
