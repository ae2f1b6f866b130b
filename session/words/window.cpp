// Cursor, keys, menus and handles.

#include "session/window.h"

#include "host/annotation/core/annotation_object.h"
#include "host/blocks/placement/rubberband.h"
#include "host/controls/component_list.h"
#include "host/controls/selection.h"
#include "host/dialog/component_tree.h"
#include "host/dialog/context_menu.h"
#include "host/selection/cursor.h"
#include "host/system/localisation.h"
#include "session/vocabulary.h"

namespace Quor::Session {

namespace {

// Plays what a user does in the window with cursor, keys, menus, handles and input boxes. The
// functions read a Line and act through the ScriptedUser of the Player, and Expect or Refuse turns
// an action that isn't taken into a message. Both menu words meet in ChooseItem, so labels and
// numbers work alike in them. Dragging an annotation is a sequence that must keep its order: open
// a dialog if none is there, start the drag, move the cursor, drop.
UIFW_handle* TakeHandle(Line& line)
{
    const std::vector<UIFW_handle*> handles = AskHandles();
    return handles[line.TakeIndex("a handle", handles.size())];
}

void Drag(Player& player, Line& line)
{
    UIFW_handle* handle = TakeHandle(line);
    const Math::Point3 to = line.TakePoint("a place");
    // "and-hold" stands last and leaves the button pressed after the move; without it the drag
    // ends at the place.
    const MouseButton after = line.TakeIf("and-hold") ? buttonHeld : buttonReleased;
    Expect(player.GetUser().Drag(handle, to, after), "a place to which the handle goes");
}

// The selection over which the dialog lets the user drag this annotation, which has begun.
UICOMP_selection& StartDrag(Player& player, const ANNOT_annotation& annotation)
{
    for (UICOMP* component : AskTree(player.GetDialog())) {
        auto* selection = OM::Cast<UICOMP_selection>(component);
        // A drag needs an active selection whose context has a rubberband; the others are passed
        // over without a pick.
        if (!selection || !selection->IsActive() || !selection->ask_git()->ask_context()->rubberband)
            continue;
        // The pick is an attempt. Whether it began a drag shows only afterwards.
        selection->user_pick({ .object = annotation.GetTag(), .point = annotation.GetOrigin() }, KZUI_drag_start);
        // The rubberband must both show this annotation and be in a drag. If not, the next
        // selection is tried, and after the last one the word is refused.
        if (Annot::IsShownByRubberband(&annotation) && RUBBERBAND_is_dragged(RUBBERBAND_ask_current()))
            return *selection;
    }
    throw Refusal("an annotation that can be dragged in this dialog");
}

// What lies under the cursor may take it.
void DragAnnotation(Player& player, Line& line)
{
    const auto* annotation = OM::TagToTypedPointer<ANNOT_annotation>(player.TakeObject(line, "an annotation"));
    Expect(annotation, "an annotation");
    // Remembered for the end: only a dialog that was opened here is closed here.
    const bool opensDialog = !player.GetUser().AskDialog();
    if (opensDialog) {
        // The last word is still the name of the annotation, so this must come before the place is
        // read. It is quoted so that it stays a single word in the new line.
        Line open("double-click " + Quote(line.GetLastWord()));
        player.Play(open);
    }
    const Math::Point3 to = line.TakePoint("a place");
    const Tag view = line.TakeIf("in") ? player.TakeObject(line, "a view") : NULL_TAG;
    UICOMP_selection& selection = StartDrag(player, *annotation);
    // The cursor moves first, because the search below is told no place and looks where the cursor
    // is.
    player.GetUser().MoveCursor(to, view);
    // The search uses the context of the selection that is dragged, so it finds what this
    // selection may take.
    const Tag met = Headless::FindObjectUnderCursor(*selection.ask_git()->ask_context());
    // The drop names what was met, so that the annotation can attach to it, as well as the place
    // itself.
    selection.user_pick({ .object = met, .view = view, .point = to }, KZUI_drag_end);
    if (opensDialog) {
        Line close("okay");
        player.Play(close);
    }
}

void UseInputBox(Player& player, Line& line)
{
    // The list is kept, so that the number of the box is checked against the same list from which
    // it is taken.
    const std::vector<UIFW_gwif_dialog*> boxes = AskInputBoxes();
    UIFW_gwif_dialog* box = boxes[line.TakeIndex("a box", boxes.size())];
    const int item = line.TakeIndex("an item", box->ask_num_items());
    ScriptedUser& user = player.GetUser();
    // A further word makes it an entry of a value, none a press. Only the chosen branch runs, so
    // no value is read for a press.
    Expect(line.HasMore() ? user.EnterInBox(box, item, line.TakeNumber("a value")) : user.PressInBox(box, item),
        "something that the item takes");
}

void PressKey(Player& player, Line& line)
{
    const std::string wanted = line.TakeWord("a key");
    // -1 stands for any kind, so a given kind should not be negative.
    const int kind = line.HasMore() ? static_cast<int>(line.TakeNumber("a kind of key")) : -1;
    std::vector<std::string> keys;
    for (UICOMP* component : AskTree(player.GetDialog()))
        for (UICOMP::Accelerator key : component->ask_accelerators()) {
            // The loop works on a copy, so the control keeps its key. Without the mark, "&F" is
            // found as "F".
            std::erase(key.key, '&');
            // The first match decides: if its press isn't taken, the word is refused and no later
            // component is tried.
            if (key.key == wanted && (kind < 0 || key.kind == kind))
                return Expect(player.GetUser().PressKey(wanted.c_str(), key.kind), "a key that works at the moment");
            // Key and kind together show the user what to type, such as "F 2".
            keys.push_back(key.key + ' ' + std::to_string(key.kind));
        }
    Refuse("a key of the dialog", wanted, keys);
}

// The items of cascades stand behind the others.
std::vector<const DYN_POP_item_s*> WithCascades(const std::vector<DYN_POP_item_s*>& menu)
{
    // The list grows while it is walked, hence the index: adding may move the elements and would
    // break an iterator. Subitems of subitems are reached too. A menu of A and B, where A holds C,
    // gives A, B, C.
    std::vector<const DYN_POP_item_s*> items(menu.begin(), menu.end());
    for (std::size_t i = 0; i < items.size(); i++)
        for (const DYN_POP_item_s& subitem : items[i]->subitems)
            items.push_back(&subitem);
    return items;
}

// By label or number.
bool ChooseItem(ScriptedUser& user, const std::vector<DYN_POP_item_s*>& menu, const std::string& wanted)
{
    // Its size after each addition is the number of the current item, starting at 1, and the full
    // list serves the refusal. Walking stops at the first item that fits by label or number, so
    // "3" takes an earlier item labelled 3 before the third one.
    std::vector<std::string> labels;
    for (const DYN_POP_item_s* item : WithCascades(menu))
        if (labels.emplace_back(System::L10N::WithoutPrefix(item->label).utf8_str()) == wanted
            || std::to_string(labels.size()) == wanted)
            return user.RunMenuItem(item);
    Refuse("an item of the menu", wanted, labels);
}

void ChooseFromMenu(Player& player, Line& line)
{
    // The label is read first, but the menu opens only once the event is complete.
    const std::string wanted = line.TakeWord("the label of an item");
    GIT_popup_event_s event;
    if (line.TakeIf("on"))
        event.object = player.TakeObject(line);
    // A handle brings its own location as the point of the event.
    if (line.TakeIf("handle")) {
        const UIFW_handle* handle = TakeHandle(line);
        event.handle = handle->ask_id();
        event.point = handle->ask_location();
    }
    // Read last, so that a given place replaces that of the handle.
    if (line.HasMore())
        event.point = line.TakePoint("a place");

    Expect(ChooseItem(player.GetUser(), player.GetUser().OpenMenu(event), wanted), "an item that does something");
}

const Word s_move(Word::dialog, { "move", "X Y Z [in VIEW]", "moves the cursor" }, [](Player& player, Line& line) {
    // Read on its own, as the view follows it on the line.
    const Math::Point3 place = line.TakePoint("a place");
    player.GetUser().MoveCursor(place, line.TakeIf("in") ? player.TakeObject(line, "a view") : NULL_TAG);
});

const Word s_rest(
    Word::dialog, { "rest", "", "lets the cursor rest" }, [](Player& player, Line&) { player.GetUser().RestCursor(); });

const Word s_middleClick(Word::dialog, { "middle-click", "", "presses the dialog's default button" },
    [](Player& player, Line&) { Expect(player.GetUser().MiddleClick(), "a dialog with a default button"); });

const Word s_key(Word::dialog, { "key", "KEY [KIND]", "presses a key of the dialog" }, PressKey);

const Word s_hotKey(
    Word::dialog, { "hot-key", "CODE MODIFIER", "presses a key that is no letter" }, [](Player& player, Line& line) {
        // Both numbers are read in statements of their own, so that the code is taken before the
        // modifier.
        const int key = static_cast<int>(line.TakeNumber("the code of a key"));
        const int modifier = static_cast<int>(line.TakeNumber("a modifier"));
        Expect(player.GetUser().PressHotKey(key, modifier), "a key that the dialog knows");
    });

const Word s_menu(Word::dialog,
    { "menu", "LABEL [on OBJECT] [handle NUMBER] [X Y Z]", "chooses from the context menu, by label or number" },
    ChooseFromMenu);

const ControlWord<UICOMP_list> s_rowMenu(
    { "row-menu", "LIST LABEL", "chooses from the menu of the selected row, by label or number" },
    [](Player& player, UICOMP_list& list, Line& line) {
        const std::string wanted = line.TakeWord("the label of an item");
        UICOMP* row = list.ask_selected_comp();
        // Without a selected row the pointer is null. This check must precede the next line, which
        // dereferences it.
        Expect(row && list.CanTakeInput(), "a selected row");
        return ChooseItem(player.GetUser(), player.GetUser().OpenRowMenu(*row), wanted);
    });

const Word s_grab(
    Word::dialog, { "grab", "HANDLE", "clicks a handle; show prints their numbers" }, [](Player& player, Line& line) {
        // The numbers are positions in AskHandles at this moment, so they can change when handles
        // come or go.
        Expect(player.GetUser().Click(TakeHandle(line)), "a handle that takes a click");
    });

const Word s_drag(Word::dialog, { "drag", "HANDLE X Y Z [and-hold]", "drags a handle there" }, Drag);

// Shares the word "drag" with the handles but is no Word::dialog, as DragAnnotation can begin
// without an open dialog and then opens and closes one itself.
const Word s_dragAnnotation(Word::change,
    { "drag", "ANNOTATION X Y Z [in VIEW]", "drags an annotation there, in the open dialog or else in its own" },
    DragAnnotation);

// Boxes and their items are both numbered from their current lists, and the item is counted within
// its box.
const Word s_inputBox(Word::dialog,
    { "input-box", "BOX ITEM [VALUE]", "presses an item of a box in the window, or enters a value" }, UseInputBox);

}

}
