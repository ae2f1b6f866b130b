/*
 * Prepares the block in which the user picks one annotation to inherit from, and later reads that
 * pick. The kinds and texts come from the caller's InheritStep; the other settings are the same
 * for every such step.
 */
#include "common/inherit_selection.h"

#include "host/controls/group.h"
#include "host/controls/selection.h"
#include "host/dialog/named_properties.h"

namespace Quor {

void ConfigureInheritSelection(UICOMP_group& group, UICOMP_selection& selection, const InheritStep& step)
{
    group.set_members({ &selection });
    group.set_title(step.title);
    group.set_group_expanded_state(false);

    SEL_enable_filter_triples(selection.ask_filter(), step.kinds, true);
    selection.set_scope(SEL_scope_drafting);
    selection.set_many(false);
    selection.set_cue(step.cue);
    selection.set_label_string(step.label);
    selection.SetTooltipText(step.tooltip);
    selection.set_icon("inherit_parameter");
    selection.set_snap_mask(SnapToAnyGeometry);
    selection.SetStepStatus(UIFW_STEP_optional);
    UI::FW::SetLogicalProperty(&selection, "InheritFlag", true);
    UI::FW::SetEnumProperty(&selection, "Scope", SEL_offered_scopes);
}

Tag AskObjectToInherit(const UICOMP_selection& selection)
{
    const std::optional<SEL_selected_object_s> pick = selection.HasChanged() ? selection.ask_last() : std::nullopt;
    // A pick made through a component is an occurrence; its original is returned, the same object
    // that CanInheritFrom tests.
    return pick ? OCC_ask_original_of_occ(pick->object) : NULL_TAG;
}

}
