/*
 * Lets the user pick the objects that belong to an annotation, either as a plain child of a dialog
 * or as a step launched by another component. A child remembers its data object and writes the
 * picks to it on apply. A launched step does not take hold of the data it is given; its picks are
 * read through ask_associated_objects. It also shows a toggle that follows the focus, and sets an
 * undo mark whenever it gains the focus. The launch flags must be set before the data are, since
 * they decide which of the two ways is taken.
 */
#include "annotation/associated_objects/UICOMP_PMI_assoc_objects.h"

#include "annotation/associated_objects/component_focus.h"
#include "common/associable_objects.h"
#include "host/controls/toggles.h"
#include "host/dialog/command.h"
#include "host/dialog/dialog_items.h"
#include "host/dialog/framework.h"
#include "host/dialog/input_box.h"
#include "host/interfaces/session.h"
#include "host/object_model/undo_log.h"
#include "host/part/entity_records.h"
#include "host/part/occurrences.h"
#include "host/pmi/editing_services.h"
#include "host/pmi/pmi_object.h"
#include "host/system/errors.h"

namespace Quor {

namespace {

constexpr const char* onScreenToggle = "{44B1BB93-2CD6-4308-A3D6-73FB4DCE3373}";

// Kind of undo marks of this step.
constexpr int associatedObjectsMark = 3;

// Tags without an object and stubs are left out, and so are hidden occurrences. A hidden object
// that is not an occurrence still passes.
bool IsShown(Tag object)
{
    const OM::Object* found = TAG_ask_pointer_of_tag(object);
    return found && !OM_is_stub(found) && !(OCC_is_occurrence(object) && RM_is_hidden(object));
}

}

void UICOMP_PMI_assoc_objects::init(OM::MethodicObject* object)
{
    // A dialog that takes a launched step as its child starts it once more, without data.
    if (m_associatedObjectsEnabled && !object)
        return;
    Base::init(object);
    // The toggle also tells a later init that the step has started, so a second call without data
    // returns at once.
    m_associatedObjectsEnabled = UICOMP_icon_toggleFactory::Create("Associated Objects", "associated_objects");
    m_associatedObjectsEnabled->set_value(false);
    m_associatedObjectsEnabled->set_visibility(launched_from_component);

    set_title("References");
    set_label_string("Select Associated Objects");
    set_cue("Specify Associated Objects");
    set_secondary_visibility(false);
    SelectAssociableObjects(*this);
    SetTypesObjectData(OM::Cast<UI_PMIAO_data>(object));
}

// Both flags are set ahead of init, which reads launched_from_component for the toggle's
// visibility and again when it takes the data.
void UICOMP_PMI_assoc_objects::InitCreate(UI_PMIAO_data* data, bool isRequired)
{
    ERROR_check(data != nullptr, "input_data != NULL");
    launched_from_component = true;
    required_step = isRequired;
    init(data);
    FinishLaunch();
}

void UICOMP_PMI_assoc_objects::SetTypesObject(UI_PMIAO_data* data)
{
    launched_from_component = true;
    // The present step status decides whether the step counts as required from now on.
    required_step = AskStepStatus() == UIFW_STEP_required;
    SetTypesObjectData(data);
    FinishLaunch();
}

void UICOMP_PMI_assoc_objects::FinishLaunch()
{
    post_init();
    // The step may not hang in the launching dialog yet.
    const UICOMP* dialog = UIFW_ask_uifw()->AskCurrentDialog();
    // Only a step that can be skipped sets the next step option of the current dialog.
    if (dialog && !required_step)
        dialog->ask_command()->AskOptions()->Set(UIFW_options::nextStep, true);
    set_secondary_visibility(true);
}

void UICOMP_PMI_assoc_objects::SetTypesObjectData(UI_PMIAO_data* data)
{
    // Data are remembered only for a child of a dialog, where on_apply hands the picks back to
    // them.
    if (!launched_from_component)
        input_data = data;
    m_annotation = data ? data->GetAnnotation() : NULL_TAG;
    // Without data the annotation is cleared and an empty list of kinds is passed, but picks made
    // so far stay.
    EnableAssociableKinds(*this, data ? data->GetFilterTriples() : std::vector<SEL_filter_triple_s> {});
    if (data)
        InsertShown(data->GetAssociatedObjects());
}

void UICOMP_PMI_assoc_objects::InsertShown(const std::vector<Tag>& objects)
{
    for (Tag object : objects)
        if (IsShown(object))
            insert(object);
}

PMI_associated_objects_s UICOMP_PMI_assoc_objects::ask_associated_objects() const { return { flatten() }; }

void UICOMP_PMI_assoc_objects::set_associated_objects(const PMI_associated_objects_s& record)
{
    // The old picks go first, so the record replaces them. An empty record leaves nothing
    // selected.
    remove_all();
    InsertShown(record.objects);
}

void UICOMP_PMI_assoc_objects::set_associated_objs_from_tag(Tag pmi)
{
    PMI_associated_objects_s record;
    PMI_ask_associated_objects(pmi, record);
    set_associated_objects(record);
}

OM::UpdateResult UICOMP_PMI_assoc_objects::update()
{
    // A changed toggle is handled here alone: on brings the focus to this step, off sends it to
    // the next component. Other changes go to the base class.
    if (!m_associatedObjectsEnabled->HasChanged())
        return Base::update();
    if (m_associatedObjectsEnabled->ask_value())
        FocusComponent(this);
    else
        FocusNextComponent(this);
    return OM::UpdateResult::tellOwner;
}

void UICOMP_PMI_assoc_objects::filter(UIFW_git_client* client, Tag object, bool* accept)
{
    if (IsComponentInContext(object) || !CanAssociateInStack(m_annotation, object))
        *accept = false;
    Base::filter(client, object, accept);
}

void UICOMP_PMI_assoc_objects::delete_filter(UIFW_git_client* client, Tag& object, bool& accept)
{
    if (!CanTakeAssociatedObjectAway(m_annotation, object))
        accept = false;
    Base::delete_filter(client, object, accept);
}

void UICOMP_PMI_assoc_objects::focus(bool gained)
{
    Base::focus(gained);
    if (gained && launched_from_component) {
        // Each gain of focus replaces the remembered mark, so reset goes back only to the latest
        // one.
        undo_mark_id = Journalled<JA::Session>().SetUndoMark(UNDO_visible, "Edit Associated Objects");
        if (OM::UndoMark* mark = OM::UndoLog::FindMark(undo_mark_id))
            mark->extendedKind = associatedObjectsMark;
    }
    if (CanBeSwitchedOff())
        RefreshNextComponentItems(this);
    // The toggle mirrors the focus, also when the focus moved without a click on it.
    m_associatedObjectsEnabled->set_value(gained);
}

// An optional launched step only passes the focus on. In the other cases the picks are written if
// there are data to take them.
int UICOMP_PMI_assoc_objects::on_apply()
{
    if (CanBeSwitchedOff())
        FocusNextComponent(this);
    else if (input_data)
        input_data->SetAssociatedObjects(flatten());
    return 0;
}

bool UICOMP_PMI_assoc_objects::reset()
{
    // An id of 0 means that no mark was set yet, and then there is nothing to undo.
    if (CanBeSwitchedOff() && undo_mark_id) {
        Journalled<JA::Session>().UndoToMark(undo_mark_id);
        FocusNextComponent(this);
    }
    return false;
}

int UICOMP_PMI_assoc_objects::ask_num_dialog_items()
{
    // A child of a dialog reports no dialog items of its own.
    return launched_from_component ? Base::ask_num_dialog_items() : 0;
}

void UICOMP_PMI_assoc_objects::ask_static_gwif_items(MT_item_s* items)
{
    *items = { .type = MT_ask_component_type(onScreenToggle), .component = m_associatedObjectsEnabled };
}

std::vector<UICOMP::Accelerator> UICOMP_PMI_assoc_objects::ask_accelerators() { return { { "&o", 0 } }; }

void UICOMP_PMI_assoc_objects::on_accelerator(const char* name, int kind)
{
    if (STR_compare_i(name, "o") == 0 && kind == 0)
        FocusComponent(this);
}

UICOMP_PMI_assoc_objects* UICOMP_PMI_assoc_objectsFactory::Create(UI_PMIAO_data* data, bool isRequired)
{
    auto* step = OM::NewObject<UICOMP_PMI_assoc_objects>();
    step->InitCreate(data, isRequired);
    return step;
}

}
