/*
 * Draws the next step of a random session and returns it as a line of text, which the caller
 * plays. A step on a control takes three stages: a control is chosen, a move that fits it names
 * the word and arguments, and these are joined with the place of the control. A change also
 * carries the line that takes it back. The objects to choose from are gathered once, on
 * construction, so those made later are not among them.
 */
#include "tests/every_dialog/random_user.h"

#include "host/dialog/component_tree.h"
#include "host/dialog/context_menu.h"
#include "host/display/views.h"
#include "host/part/entity_records.h"
#include "host/system/localisation.h"
#include "host/system/text.h"
#include "session/vocabulary.h"
#include "session/window.h"

namespace Quor::Tests {

namespace {

std::string Say(const std::string& word, const UICOMP& control, const std::vector<std::string>& arguments)
{
    std::string line = word + ' ' + AskPlace(control);
    for (const std::string& argument : arguments)
        line += ' ' + argument;
    return line;
}

}

std::vector<const MoveBase*>& MoveBase::All()
{
    // Built at the first call, so the list is there even for static objects of other files, whose
    // order of construction is not fixed.
    static std::vector<const MoveBase*> moves;
    return moves;
}

// A body has many faces and edges, which would get nearly all of the attention.
RandomUser::RandomUser(Session::Player& player, unsigned int seed) : m_player(player), m_random(seed)
{
    std::map<std::pair<int, int>, std::vector<Tag>> byKind;
    for (Tag tag = 1; tag < OM::g_tags.count; tag++)
        if (const auto* object = OM::TagToTypedPointer<OM::TaggedObject>(tag);
            OM::Cast<RM_displayable_entity>(object) || OM::Cast<VIEW_base>(object))
            byKind[{ object->GetEntityType(), object->GetEntitySubtype() }].push_back(tag);
    // The shuffle decides which four of a kind stay: six faces and one body leave four faces and
    // the body. The map is ordered, so the kinds follow each other in the same order each time.
    for (auto& [kind, objects] : byKind) {
        std::ranges::shuffle(objects, m_random);
        std::ranges::copy_n(objects.begin(), std::min<std::size_t>(objects.size(), 4), std::back_inserter(m_objects));
    }
}

std::string RandomUser::Point()
{
    // Drawn in a statement of its own, since the order in which the arguments of a call are
    // evaluated is not fixed and the two draws could change places. Both run from 0 to 190 in
    // tens.
    const int x = 10 * Number(20);
    return STR_format("%d %d 0", x, 10 * Number(20));
}

std::string RandomUser::ChooseAction()
{
    // Draws 15 to 28, nearly half, use a control. Some of the others end there too, when there is
    // no handle, input box or key to use.
    switch (Number(29)) {
    case 0:
    case 1: return ChooseFromMenu();
    case 2:
    case 3: return UseHandle();
    case 4:
    case 5: return "move " + Point();
    case 6: return "rest";
    case 7: return "focus " + AskPlace(ChooseControl());
    case 8: return PressAKey();
    case 9: return "undo";
    case 10: return Number(4) ? "middle-click" : "reset";
    case 11: return UseInputBox();
    case 12: return Number(2) ? "answer yes" : "answer no";
    case 13: return Number(2) ? Use(ChooseControl()) : "okay";
    case 14: return "delete " + Object();
    default: return Use(ChooseControl());
    }
}

// First the class, else the many buttons of the palettes would get nearly all of the attention.
UICOMP& RandomUser::ChooseControl()
{
    std::map<std::string_view, std::vector<UICOMP*>> byClass;
    // The dialog itself, which has no parent, is left out. A control that can't take input passes
    // in one draw of ten, and none passes without a move that fits.
    for (UICOMP* component : AskTree(m_player.GetDialog()))
        if (component->ask_parent() && (component->CanTakeInput() || Number(10) == 0)
            && std::ranges::any_of(MoveBase::AskAll(), [&](const MoveBase* move) { return move->Fits(*component); }))
            byClass[OM_ask_class_name(component->GetClassId())].push_back(component);
    if (byClass.empty())
        return m_player.GetDialog();
    // Forty buttons and one toggle make two classes, so the toggle is chosen half of the time and
    // not once in 41.
    return *OneOf(std::next(byClass.begin(), Number(byClass.size()))->second);
}

Action RandomUser::ChooseUse(UICOMP& control)
{
    std::vector<const MoveBase*> moves = MoveBase::AskAll();
    std::erase_if(moves, [&](const MoveBase* move) { return !move->Fits(control); });
    return moves.empty() ? Action { "focus" } : OneOf(moves)->Choose(*this, control);
}

std::string RandomUser::Use(UICOMP& control)
{
    const Action action = ChooseUse(control);
    return Say(action.word, control, action.arguments);
}

std::optional<Change> RandomUser::ChooseChange(bool byUndo)
{
    UICOMP& control = ChooseControl();
    const Action action = ChooseUse(control);
    if (byUndo)
        return Change { Say(action.word, control, action.arguments), "undo" };
    // A move without a way back is no change to offer, so the caller has to draw again.
    if (action.back.empty())
        return std::nullopt;
    return Change { Say(action.word, control, action.arguments),
        Say(action.back.front(), control, { action.back.begin() + 1, action.back.end() }) };
}

std::string RandomUser::ChooseFromMenu()
{
    const std::vector<UIFW_handle*> handles = Session::AskHandles();
    GIT_popup_event_s event;
    std::string where;
    if (!handles.empty() && Number(2)) {
        const int handle = Number(handles.size());
        event.handle = handles[handle]->ask_id();
        where = " handle " + std::to_string(handle + 1);
    } else if (Number(3) == 0) {
        event.object = OneOf(m_objects);
        where = " on " + NameOf(event.object);
    }

    // The menu is opened here to learn its items. The end of the line names the same target as the
    // event, else the item might be missing when the line is played.
    return "menu " + ItemOf(m_player.GetUser().OpenMenu(event)) + where;
}

std::string RandomUser::ItemOf(const std::vector<DYN_POP_item_s*>& menu)
{
    if (menu.empty())
        return "1";
    const DYN_POP_item_s* item = OneOf(menu);
    // Goes down to an item without subitems, so the heading of a submenu is never the answer.
    while (!item->subitems.empty())
        item = &item->subitems[Number(item->subitems.size())];
    return Session::Quote(System::L10N::WithoutPrefix(item->label).utf8_str());
}

std::string RandomUser::UseHandle()
{
    const std::size_t handles = Session::AskHandles().size();
    if (!handles)
        return Use(ChooseControl());
    const std::string handle = Position(handles);
    // A third of the draws grab the handle, four ninths drag it, and two ninths drag and hold it.
    if (Number(3) == 0)
        return "grab " + handle;
    const std::string drag = "drag " + handle + ' ' + Point();
    return Number(3) ? drag : drag + " and-hold";
}

std::string RandomUser::UseInputBox()
{
    const std::vector<UIFW_gwif_dialog*> boxes = Session::AskInputBoxes();
    if (boxes.empty())
        return Use(ChooseControl());
    const int box = Number(boxes.size());
    const std::string item = STR_format("input-box %d %d", box + 1, Number(boxes[box]->ask_num_items()) + 1);
    return Number(2) ? item : item + ' ' + std::to_string(Number(6));
}

std::string RandomUser::PressAKey()
{
    std::vector<std::string> actions;
    for (UICOMP* component : AskTree(m_player.GetDialog())) {
        // Taken by value, since the ampersand is erased from the key: &O becomes O.
        for (UICOMP::Accelerator key : component->ask_accelerators()) {
            std::erase(key.key, '&');
            actions.push_back(STR_format("key %s %d", Session::Quote(key.key).c_str(), key.kind));
        }
        for (const UICOMP::HotKey& key : component->ask_hot_key())
            actions.push_back(STR_format("hot-key %d %d", key.key, key.modifier));
    }
    return actions.empty() ? Use(ChooseControl()) : OneOf(actions);
}

}
