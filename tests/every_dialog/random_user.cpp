#include "tests/every_dialog/random_user.h"

#include "annotation/core/AnnotUI_UICompGlue.h"
#include "host/controls/buttons_and_labels.h"
#include "host/controls/choice_field.h"
#include "host/controls/component_list.h"
#include "host/controls/selection.h"
#include "host/controls/text_list_box.h"
#include "host/controls/toggles.h"
#include "host/dialog/component_tree.h"
#include "host/dialog/context_menu.h"
#include "host/dialog/handles.h"
#include "host/geometry/shapes.h"

namespace Quor::Tests {

bool RandomUser::Work()
{
    const Tag dialog = AskDialog()->GetTag();
    for (int i = 0; i < 40 && OM_ask_object_tag(AskDialog()) == dialog; i++)
        Act();
    return AskDialog() && AskDialog()->GetTag() != dialog;
}

bool RandomUser::Finish()
{
    const Tag dialog = OM_ask_object_tag(AskDialog());
    if (const auto* glue = OM::Cast<AnnotUI::UICompGlue>(AskDialog()); glue && glue->GetEditMode())
        MiddleClick();  // Ends the edit-wrench mode, in which no click places
    if (dialog)
        GiveMissingInput();
    if (auto* location = dialog ? Find<UICOMP_selection>("m_origin/m_origin") : nullptr)
        location->user_pick({ .point = Point() });
    return OM_ask_object_tag(AskDialog()) != dialog || Apply();
}

// An attribute waits for what it is about.
void RandomUser::GiveMissingInput()
{
    if (auto* materials = Find<UICOMP_list_box>("m_availableMaterial"))
        materials->user_select({ 0 });
    for (const char* step : { "m_trackingPoint", "m_associatedObjects/m_orvoobjects" })
        for (const Tag object : m_objects)
            if (auto* selection = Find<UICOMP_selection>(step); selection && !selection->okay()) {
                const auto* geometry = OM::TagToTypedPointer<Headless::GeometricEntity>(object);
                if (!selection->user_pick({ .object = object }) && geometry && geometry->GetBody())
                    selection->user_pick({ .object = geometry->GetBody()->GetTag() });
            }
}

void RandomUser::Act()
{
    switch (Number(24)) {
    case 0:
    case 1: return ChooseFromMenu();
    case 2:
    case 3: return DragHandle();
    case 4:
    case 5: return MoveCursor(Point());
    case 6: return RestCursor();
    case 7: return Focus(&ChooseControl());
    case 8:
        if (UICOMP* owner = ChooseControl().ask_parent())
            PressAKeyOf(*owner);
        return;
    case 9: return Undo();
    case 10:
        if (Number(4) == 0)
            Reset();
        return;
    default: return Use(ChooseControl());
    }
}

// First the class, else the many buttons of the palettes would get nearly all of the attention.
UICOMP& RandomUser::ChooseControl()
{
    std::map<int, std::vector<UICOMP*>> byClass;
    for (UICOMP* component : AskTree(*AskDialog()))
        if (component->ask_parent() && (component->CanTakeInput() || Number(10) == 0))
            byClass[component->GetClassId()].push_back(component);
    if (byClass.empty())
        return *AskDialog();
    return *OneOf(std::next(byClass.begin(), Number(byClass.size()))->second);
}

void RandomUser::Use(UICOMP& control)
{
    if (auto* toggle = OM::Cast<UICOMP_toggle>(&control))
        toggle->user_switch(!toggle->ask_value());
    else if (auto* choice = OM::Cast<UICOMP_enum>(&control))
        choice->user_choose(Number(std::max(1, choice->ask_num_items())));
    else if (auto* button = OM::Cast<UICOMP_button>(&control))
        button->user_press();
    else if (auto* field = OM::Cast<UICOMP_typed_field>(&control))
        Type(*field);
    else if (auto* selection = OM::Cast<UICOMP_selection>(&control))
        Pick(*selection);
    else if (auto* list = OM::Cast<UICOMP_list>(&control))
        ChangeRows(*list);
}

void RandomUser::Type(UICOMP_typed_field& field)
{
    constexpr const char* texts[] = { "12", "-3.5", "0", "FLAT", "<O>", "$", "\b" };
    field.user_type(OneOf(texts));
    if (Number(4))
        field.user_enter();
}

void RandomUser::Pick(UICOMP_selection& selection)
{
    const SEL_selected_object_s pick { .object = Number(4) ? OneOf(m_objects) : NULL_TAG, .point = Point() };
    if (Number(5))
        selection.user_pick(pick);
    else
        selection.user_deselect(pick.object);
}

void RandomUser::ChangeRows(UICOMP_list& list)
{
    switch (Number(3)) {
    case 0: list.user_add(); break;
    case 1: list.user_delete(); break;
    default: list.user_select(Number(3));
    }
}

void RandomUser::ChooseFromMenu()
{
    const std::vector<DYN_POP_item_s*> items = OpenMenu({});
    if (!items.empty())
        RunMenuItem(OneOf(items));
}

void RandomUser::DragHandle()
{
    std::vector<UIFW_handle*> handles;
    for (Tag tag = AskDialog()->GetTag(); tag < OM::g_tags.count; tag++)
        if (auto* handle = OM::TagToTypedPointer<UIFW_handle>(tag); handle && handle->ask_visibility())
            handles.push_back(handle);
    if (handles.empty())
        return;
    UIFW_handle* handle = OneOf(handles);
    const Math::Point3 to = Point();
    Drag(handle, to, Number(3), false);
}

void RandomUser::PressAKeyOf(UICOMP& component)
{
    const std::vector<UICOMP::Accelerator> keys = component.ask_accelerators();
    if (keys.empty())
        return;
    const UICOMP::Accelerator key = OneOf(keys);
    PressKey(key.key.c_str(), key.kind);
}

}
