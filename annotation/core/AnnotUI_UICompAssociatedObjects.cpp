/*
 * Runs the selection of associated objects inside an annotation dialog. Picks and removals pass
 * through two filters that judge them against m_annotation, while update() notes that the user has
 * chosen and hands this on to the builder. The builder is the component of the block and may be
 * absent, so the methods that use it test for it first. Lists set by the program take a journalled
 * path instead of the control.
 */
#include "annotation/core/AnnotUI_UICompAssociatedObjects.h"

#include "common/associable_objects.h"
#include "common/menu_items.h"
#include "host/annotation/core/associated_objects_builder.h"
#include "host/dialog/framework.h"
#include "host/interfaces/session.h"

namespace Quor::AnnotUI {

void UICompAssociatedObjects::init(OM::MethodicObject* builder)
{
    Base::init(builder);
    create_tree(builder, true);
}

void UICompAssociatedObjects::set_default_configuration()
{
    set_title("AssociatedObjectsBuilder");
    m_orvoobjects->set_label_string("Select Object");
    m_orvoobjects->SetTooltipText("Objects");
    m_orvoobjects->set_cue("Select associated objects");
    // Without a builder the list of filter triples is empty.
    SelectAssociableObjects(
        *m_orvoobjects, GetBuilder() ? GetBuilder()->GetFilterTriples() : std::vector<SEL_filter_triple_s> {});
    SEL_enable_all_faceted_types(m_orvoobjects->ask_filter());
}

Annot::AssociatedObjectsBuilder* UICompAssociatedObjects::GetBuilder() const
{
    return OM::Cast<Annot::AssociatedObjectsBuilder>(ask_component());
}

OM::UpdateResult UICompAssociatedObjects::update()
{
    // Only an event of the selection control counts as a choice by the user. The mark then stays
    // until ResetExplicitlySelected.
    if (m_orvoobjects->ask_event()) {
        m_explicitlySelected = true;
        if (GetBuilder())
            GetBuilder()->SetExplicitlySelected(true);
    }
    return OM::UpdateResult(1);
}

void UICompAssociatedObjects::filter(UIFW_git_client* client, Tag object, bool* accept)
{
    // The flag is only ever lowered here, so an earlier refusal stands. The base runs in either
    // case and gets the same flag.
    if (!CanAssociate(m_annotation, object))
        *accept = false;
    Base::filter(client, object, accept);
}

void UICompAssociatedObjects::delete_filter(UIFW_git_client* client, Tag& object, bool& accept)
{
    // Works as in filter(), but for taking an object out of the selection.
    if (!CanTakeAssociatedObjectAway(m_annotation, object))
        accept = false;
    Base::delete_filter(client, object, accept);
}

int UICompAssociatedObjects::ask_popup_items(GIT_popup_event_s*, DYN_POP_item_s** items)
{
    // Exactly one item is written, which has to match the 1 from ask_num_popup_items. Its action
    // captures this, so the menu must not be used after the block is gone.
    return WriteMenuItems({ { .label = "Associated Objects",
                              .icon = "associated_objects",
                              .index = 1,
                              .action = [this] { ask_framework()->SetFocus(m_orvoobjects); } } },
        items);
}

void UICompAssociatedObjects::ask_properties(Property::List* list)
{
    Base::ask_properties(list);
    // Both properties are read from the selection control and listed as numbers with names: a step
    // status of 2, for example, shows as "Satisfied".
    list->Set("StepStatus", Property::EnumItem { m_orvoobjects->AskStepStatus() }, 0,
        { { "Required", 0 }, { "Optional", 1 }, { "Satisfied", 2 } });
    list->Set("Many", Property::EnumItem { m_orvoobjects->ask_many() }, 0, { { "Single", 0 }, { "Multiple", 1 } },
        "SelectMode");
}

void UICompAssociatedObjects::set_property(const Property::Value* value)
{
    // These two names must stay the same as in ask_properties, since their values live in the
    // selection control and the base gets only the rest.
    if (value->IsNamed("StepStatus") || value->IsNamed("Many"))
        m_orvoobjects->set_property(value);
    else
        Base::set_property(value);
}

std::vector<Tag> UICompAssociatedObjects::GetSelectedObjects() const
{
    return GetBuilder() ? GetBuilder()->AskObjects() : std::vector<Tag> {};
}

bool UICompAssociatedObjects::Contains(Tag object) const { return GetBuilder() && GetBuilder()->Contains(object); }

void UICompAssociatedObjects::SetObjects(const std::vector<Tag>& objects)
{
    if (objects.empty() || !GetBuilder())
        return;
    JAM::ClassInitializer::GetJournalledInterface<JA::SelectObjectList>("OrvoOpen.SelectObjectList")
        ->SetObjects(GetBuilder()->GetOrvoobjects(), objects);
    // The objects went to the builder's selection and not through the control, so the control has
    // to be refreshed to show them.
    m_orvoobjects->refresh_dialog();
}

}
