#include "tests/every_dialog/random_user.h"

#include "host/dialog/component_tree.h"
#include "host/dialog/context_menu.h"
#include "host/display/views.h"
#include "host/part/entity_records.h"
#include "host/part/expressions.h"
#include "host/system/message_log.h"
#include "session/vocabulary.h"
#include "session/window.h"

namespace Quor::Tests {

std::vector<const MoveBase*>& MoveBase::All()
{
    static std::vector<const MoveBase*> moves;
    return moves;
}

// A body has many faces and edges, which would get nearly all of the attention.
RandomUser::RandomUser(unsigned int seed) : m_random(seed)
{
    std::map<std::pair<int, int>, std::vector<Tag>> byKind;
    for (Tag tag = 1; tag < OM::g_tags.count; tag++)
        if (const auto* object = OM::TagToTypedPointer<OM::TaggedObject>(tag);
            OM::Cast<RM_displayable_entity>(object) || OM::Cast<VIEW_base>(object) || OM::Cast<EXP_expression>(object))
            byKind[{ object->GetEntityType(), object->GetEntitySubtype() }].push_back(tag);
    for (auto& [kind, objects] : byKind) {
        std::ranges::shuffle(objects, m_random);
        std::ranges::copy_n(objects.begin(), std::min<std::size_t>(objects.size(), 4), std::back_inserter(m_objects));
    }
}

std::string RandomUser::Act()
{
    switch (Number(28)) {
    case 0:
    case 1: return ChooseFromMenu();
    case 2:
    case 3: return UseHandle();
    case 4:
    case 5: MoveCursor(Point()); return "move";
    case 6: RestCursor(); return "rest";
    case 7: Focus(&ChooseControl()); return "focus";
    case 8:
        if (UICOMP* owner = ChooseControl().ask_parent())
            PressAKeyOf(*owner);
        return "key";
    case 9: Undo(); return "undo";
    case 10: return Number(4) == 0 && Reset() ? "reset" : "";
    case 11: UseInputBox(); return "input-box";
    case 12: MessageLog::Get().Queue(Number(2) ? UIFW_RESULT_okay : UIFW_RESULT_cancel); return "answer";
    case 13: return Number(2) == 0 && Okay() ? "okay" : "";
    default: return Use(ChooseControl());
    }
}

// First the class, else the many buttons of the palettes would get nearly all of the attention.
UICOMP& RandomUser::ChooseControl()
{
    std::map<std::string_view, std::vector<UICOMP*>> byClass;
    for (UICOMP* component : AskTree(*AskDialog()))
        if (component->ask_parent() && (component->CanTakeInput() || Number(10) == 0)
            && std::ranges::any_of(MoveBase::AskAll(), [&](const MoveBase* move) { return move->Fits(*component); }))
            byClass[OM_ask_class_name(component->GetClassId())].push_back(component);
    if (byClass.empty())
        return *AskDialog();
    return *OneOf(std::next(byClass.begin(), Number(byClass.size()))->second);
}

std::string RandomUser::Use(UICOMP& control)
{
    std::vector<const MoveBase*> moves = MoveBase::AskAll();
    std::erase_if(moves, [&](const MoveBase* move) { return !move->Fits(control); });
    const std::string action = "use " + Session::PathOf(control);
    if (!moves.empty())
        OneOf(moves)->Make(*this, control);
    return action;
}

std::string RandomUser::ChooseFromMenu()
{
    const std::vector<UIFW_handle*> handles = Session::AskHandles();
    GIT_popup_event_s event;
    if (!handles.empty() && Number(2))
        event.handle = OneOf(handles)->ask_id();
    else if (Number(3) == 0)
        event.object = Object();

    const std::vector<DYN_POP_item_s*> items = OpenMenu(event);
    if (items.empty())
        return "empty menu";
    const DYN_POP_item_s* item = OneOf(items);
    while (!item->subitems.empty())
        item = &item->subitems[Number(item->subitems.size())];
    const std::string action = "menu " + item->label;
    RunMenuItem(item);
    return action;
}

std::string RandomUser::UseHandle()
{
    const std::vector<UIFW_handle*> handles = Session::AskHandles();
    if (handles.empty())
        return "";
    UIFW_handle* handle = OneOf(handles);
    const std::string name = OM_ask_class_name(handle->GetClassId());
    if (Number(3) == 0) {
        Click(handle);
        return "grab " + name;
    }
    const Math::Point3 to = Point();
    Drag(handle, to, Number(3), false);
    return "drag " + name;
}

void RandomUser::UseInputBox()
{
    const std::vector<UIFW_gwif_dialog*> boxes = Session::AskInputBoxes();
    if (boxes.empty())
        return;
    UIFW_gwif_dialog* box = OneOf(boxes);
    const int item = Number(box->ask_num_items());
    Number(2) ? PressInBox(box, item) : EnterInBox(box, item, Number(6));
}

void RandomUser::PressAKeyOf(UICOMP& component)
{
    const std::vector<UICOMP::Accelerator> keys = component.ask_accelerators();
    if (keys.empty())
        return;
    UICOMP::Accelerator key = OneOf(keys);
    std::erase(key.key, '&');
    PressKey(key.key.c_str(), key.kind);
}

}
