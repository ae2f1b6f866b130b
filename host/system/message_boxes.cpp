#include "host/system/message_boxes.h"

#include "host/system/message_log.h"

namespace Quor {

namespace {

int ShowBox(MessageKind kind, const UString& title, const TEXT_lines_s& lines, const std::vector<UString>& buttons)
{
    return MessageLog::Get().Show({
        .kind = buttons.size() > 1 ? MessageKind::question : kind,
        .title = title,
        .text = TEXT_join_lines(lines),
        .buttons = buttons,
    });
}

}

int mtErrorDialog(const UString& title, const TEXT_lines_s& lines, const std::vector<UString>& buttons)
{
    return ShowBox(MessageKind::error, title, lines, buttons);
}

int mtWarningDialog(const UString& title, const TEXT_lines_s& lines, const std::vector<UString>& buttons)
{
    return ShowBox(MessageKind::warning, title, lines, buttons);
}

int mtInformationDialog(const UString& title, const TEXT_lines_s& lines, const std::vector<UString>& buttons)
{
    return ShowBox(MessageKind::information, title, lines, buttons);
}

void mtMessage(int /*kind*/, const TEXT_lines_s& lines) { ShowBox(MessageKind::message, "", lines, {}); }

void mtStatusArea(const UString& text)
{
    MessageLog& log = MessageLog::Get();
    log.TakeOffDisplay([](const ShownMessage& shown) { return shown.kind == MessageKind::status; });
    if (text != " ")
        log.Show({ .kind = MessageKind::status, .text = text });
}

void Portico::Console::Write(int /*level*/, const UString& title, const UString& text)
{
    MessageLog::Get().Show({ .kind = MessageKind::note, .title = title, .text = text });
}

MT_buttons::MT_buttons(const char* label) : labels { label } {}

MT_buttons::MT_buttons(Set) : labels { "&Yes", "&No" } {}

int MT_user_controlled_message(
    const char* key, int boxType, const UString& title, const UString& text, bool question, const MT_buttons& buttons)
{
    return MessageLog::Get().Show({
        .kind = question ? MessageKind::question : MessageKind::message,
        .title = title,
        .text = text,
        .key = key,
        .boxType = boxType,
        .buttons = buttons.labels,
    });
}

int mtFileSelection(int /*mode*/, const UString& title, const UString& cue, std::string& name)
{
    MessageLog& log = MessageLog::Get();
    const std::optional<FileBoxAnswer> entered = log.Take<FileBoxAnswer>();
    if (entered)
        name = entered->name;
    return log.Show({ .title = title, .text = cue, .answer = entered ? UIFW_RESULT_okay : UIFW_RESULT_cancel });
}

}
