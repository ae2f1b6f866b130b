// What a user does to a dialog as a whole.

#include "session/dialogs.h"

#include "host/dialog/command.h"
#include "host/dialog/framework.h"
#include "host/object_model/undo_log.h"
#include "host/pmi/editing_services.h"
#include "host/system/failing_calls.h"
#include "host/system/faults.h"
#include "host/system/message_boxes.h"
#include "host/system/message_log.h"
#include "session/navigators.h"
#include "session/vocabulary.h"

namespace Quor::Session {

namespace {

// The user's undo list, outside dialogs.
void UndoLastCommand()
{
    std::vector<OM::UndoMark> marks = OM::UndoLog::GetMarks();
    std::erase_if(marks, [](const OM::UndoMark& mark) { return mark.visibility != UNDO_visible; });
    Expect(!marks.empty(), "something to take back");
    OM::UndoLog::UndoToMark(marks.back().id);
    OM::UndoLog::DeleteMark(marks.back().id);
}

void WarnOfCancel(const Player& player)
{
    if (const UIFW_command* running = UIFW_ask_uifw()->AskPassingCommand(); running && !running->IsModal())
        player.Print("The open dialog is cancelled: what it has not applied is lost.");
}

// Whether it opens, and edits the object if one is given. A dialog that never edits checks that.
bool TryToOpen(Player& player, const std::string& dialog, Tag edited)
{
    const std::size_t faults = Headless::AskFaults().size();
    return player.GetUser().Open(dialog.c_str(), OM::TagToTypedPointer<OM::MethodicObject>(edited))
        && (!edited || Headless::AskFaults().size() == faults);
}

void Open(Player& player, const std::string& dialog, Tag edited)
{
    WarnOfCancel(player);
    const bool isOpen = TryToOpen(player, dialog, edited);
    if (edited && !isOpen)
        throw ForeignObject("an object that this dialog edits", edited);
    Expect(isOpen, "a dialog that opens without an object");
}

// The dialog that has made the object, or its like, edits it. Where that one only makes objects, as the rapid dimension
// of PMI does, another one does that makes this kind, too.
void OpenEditor(Player& player, Tag object)
{
    ScriptedUser& user = player.GetUser();
    const Headless::Trial trial;
    const std::string maker = player.AskEditor(object);
    if (!maker.empty() && TryToOpen(player, maker, object))
        return;
    std::vector<std::string> editors = FindEditors(object, user);
    std::erase_if(editors, [&](const std::string& dialog) { return !user.Open(dialog.c_str()); });
    user.Cancel();
    trial.Forget();
    if (editors.empty())
        throw ForeignObject("an object that a dialog makes and edits", object);
    Open(player, editors.front(), object);
}

// An open dialog decides whether the user may leave it for that object.
void DoubleClick(Player& player, Line& line)
{
    Tag object = player.TakeObject(line);
    if (player.GetUser().AskDialog()) {
        Expect(player.GetUser().DoubleClick(object), "an object that can be edited from here; or cancel first");
        object = Headless::TakeAnnotationToEdit();
    }
    if (!object)
        return;
    WarnOfCancel(player);
    OpenEditor(player, object);
}

bool IsTaken(Player& player, Line& line)
{
    Line action = std::exchange(line, Line(""));
    try {
        player.Play(action);
        return true;
    } catch (const Misspelling&) {
        throw;
    } catch (const Refusal&) {
        return false;
    }
}

const Word s_open(Word::dialog,
    { "open", "DIALOG [OBJECT | NAVIGATOR COLUMN ITEM]",
        "opens a dialog, on an object to edit it, or from a column's menu" },
    [](Player& player, Line& line) {
        const std::string dialog = FindDialogClass(line.TakeWord("the class of a dialog"));
        const Tag edited = line.HasMore() ? player.TakeObject(line) : NULL_TAG;
        if (auto* navigator = OM::TagToTypedPointer<UITools::Gadget>(edited)) {
            ChooseFromColumnMenu(*navigator, line);
            return Expect(player.GetDialog().ask_user_class_name() == dialog, "an item that opens this dialog");
        }
        Open(player, dialog, edited);
    });

const Word s_doubleClick(
    Word::dialog, { "double-click", "OBJECT", "opens the dialog that edits the object" }, DoubleClick);

const Word s_apply(Word::dialog, { "apply", "", "applies the dialog, which stays open" }, [](Player& player, Line&) {
    player.GetDialog();
    if (!player.GetUser().Apply())
        player.RefuseAsIncomplete();
});

const Word s_okay(Word::dialog, { "okay", "", "applies and closes it" }, [](Player& player, Line&) {
    player.GetDialog();
    if (!player.GetUser().Okay())
        player.RefuseAsIncomplete();
});

const Word s_cancel(
    Word::dialog, { "cancel", "", "closes it and takes back what is not applied" }, [](Player& player, Line&) {
        player.GetDialog();
        player.GetUser().Cancel();
    });

const Word s_reset(Word::dialog, { "reset", "", "gives it the values of a first start" },
    [](Player& player, Line&) { Expect(player.GetUser().Reset(), "an open dialog"); });

const Word s_undo(Word::dialog,
    { "undo", "",
        "takes back the last action; after a placement the annotation, then what came before it. Without a dialog, "
        "takes back what the last one did" },
    [](Player& player, Line&) { player.GetUser().AskDialog() ? player.GetUser().Undo() : UndoLastCommand(); });

const Word s_preview(Word::dialog, { "preview", "on | off", "switches the preview" }, [](Player& player, Line& line) {
    player.GetDialog();
    player.GetUser().SetPreview(line.TakeOnOrOff());
});

const Word s_answer(Word::dialog, { "answer", "yes | no", "says beforehand how the next question is answered" },
    [](Player&, Line& line) {
        MessageLog::Get().Queue(line.TakeChoice("an answer", { "no", "yes" }) ? UIFW_RESULT_okay : UIFW_RESULT_cancel);
    });

const Word s_file(Word::dialog, { "file", "PATH", "says beforehand what is chosen in the next file box" },
    [](Player&, Line& line) { MessageLog::Get().Queue(FileBoxAnswer { line.TakeRest("a path") }); });

const Word s_fail(Word::dialog, { "fail", "NUMBER", "lets the host's call of that number from here on fail; 0 none" },
    [](Player&, Line& line) { Headless::FailCall(static_cast<int>(line.TakeNumber("a number"))); });

const Word s_try(Word::dialog, { "try", "ACTION ...", "plays an action, and goes on when it is refused" },
    [](Player& player, Line& line) { IsTaken(player, line); });

const Word s_refused(Word::report, { "refused", "ACTION ...", "ends the session unless the action is refused" },
    [](Player& player, Line& line) { Expect(!IsTaken(player, line), "an action that is refused"); });

}

}
