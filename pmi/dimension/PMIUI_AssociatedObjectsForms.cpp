/*
 * Switches a dimension between one list of associated objects and two sets, so that the visible
 * group and the builder in use agree. ConfigureSets prepares the group of the sets, and Use then
 * chooses the form.
 */
#include "pmi/dimension/PMIUI_AssociatedObjectsForms.h"

#include "host/controls/group.h"
#include "host/dialog/named_properties.h"

namespace Quor::PMIUI {

Annot::AssociatedObjectsBuilder& AssociatedObjectsForms::GetListBuilder() const
{
    return *OM::Cast<Annot::AssociatedObjectsBuilder>(list.ask_component());
}

Annot::AssociatedObjectsSetsBuilder& AssociatedObjectsForms::GetSetsBuilder() const
{
    return *OM::Cast<Annot::AssociatedObjectsSetsBuilder>(sets.ask_component());
}

void AssociatedObjectsForms::ConfigureSets(UICOMP_group& group, const UString& title) const
{
    group.set_members({ &sets });
    group.set_title(title);
    group.set_group_expanded_state(true);
    group.set_visibility(false);
    // Either set may stay empty without holding up the dialog.
    for (UICOMP* set : { sets.GetObjectsSet1(), sets.GetObjectsSet2() })
        UI::FW::SetEnumProperty(set, "StepStatus", UIFW_STEP_optional);
}

void AssociatedObjectsForms::Use(bool usesSets, Tag dimension) const
{
    list.GetParentGroup()->set_visibility(!usesSets);
    sets.GetParentGroup()->set_visibility(usesSets);
    // Both builders are told on each switch, so the form left behind does not stay in use.
    GetListBuilder().SetInUse(!usesSets);
    GetSetsBuilder().SetInUse(usesSets);
    // The hidden blocks get the dimension too, so they belong to the same one as the visible form.
    for (AnnotUI::UICompAssociatedObjects* block : { &list, sets.GetObjectsSet1(), sets.GetObjectsSet2() })
        block->SetAnnotation(dimension);
}

void AssociatedObjectsForms::Label(
    const AnnotUI::UICompAssociatedObjects& set, const UString& label, const UString& cue)
{
    set.GetObjects()->set_title(label);
    set.GetObjects()->set_label_string(label);
    set.GetObjects()->set_cue(cue);
}

}
