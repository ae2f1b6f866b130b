/*
 * Runs what the centerline dialogs share: the picked objects with a handle each, the sizes, and
 * the preview. The builder's records are the reference, and handles and individual extensions are
 * matched to them by position. UpdateUICompEvents carries changes of the controls into the
 * builder, and DoPreview then shows the result. While creating, the preview consists of temporary
 * entities that DiscardPreviews must delete before new ones are made or the dialog applies; while
 * editing, the centerline itself is updated instead.
 */
#include "host/blocks/centerline/centerline_dialog_base.h"

#include "host/controls/direction_fields.h"
#include "host/dialog/context_menu.h"
#include "host/dialog/framework.h"
#include "host/display/highlighting.h"
#include "host/geometry/shapes.h"
#include "host/interfaces/centerlines.h"
#include "host/object_model/schema.h"
#include "host/part/model_update.h"
#include "host/pmi/design_in_context.h"
#include "host/pmi/pmi_object.h"
#include "host/pmi/pmi_root.h"

namespace Quor::AnnotUI {

using InContext = PMI::IPMIDesignInContextManager;

OM_SCHEMA(UICompBaseSymbol, OM::AbstractComponent);
OM_SCHEMA(UICompCenterline, OM::AbstractComponent, OM_ATTRIBUTE(0, m_objectGroup), OM_ATTRIBUTE(1, m_objects),
    OM_ATTRIBUTE(2, m_settings), OM_ATTRIBUTE(3, m_inheritGroup), OM_ATTRIBUTE(4, m_inherit), OM_ATTRIBUTE(5, m_handles),
    OM_ATTRIBUTE(6, m_extensionHandles), OM_ATTRIBUTE(7, m_extensionDrag), OM_ATTRIBUTE(8, m_currentHandle),
    OM_ATTRIBUTE(9, m_lastSelected), OM_ATTRIBUTE(10, m_previews), OM_ATTRIBUTE(11, m_isHiddenAtStart),
    OM_ATTRIBUTE(12, m_workView));

// Set-up

Annot::CenterlineBuilder* UICompCenterline::GetCenterlineBuilder() const
{
    return OM::Cast<Annot::CenterlineBuilder>(ask_builder());
}

Annot::CenterlineObject* UICompCenterline::GetEditedCenterline() const
{
    return GetCenterlineBuilder() ? GetCenterlineBuilder()->GetEditedCenterline() : nullptr;
}

void UICompCenterline::set_default_configuration()
{
    m_objectGroup->set_title("Location");
    m_objectGroup->set_members({ m_objects });
    m_objects->set_label_string("Select Object");
    m_objects->set_many(true);
    m_objects->SetStepStatus(UIFW_STEP_required);

    m_inheritGroup->set_title("Inherit");
    m_inheritGroup->set_members({ m_inherit });
    m_inherit->set_label_string("Select Centerline");
    m_inherit->set_scope(SEL_scope_work_part_only);
    MakeExtensionHandles();
}

void UICompCenterline::TakeCirclesAndIntersections()
{
    m_objects->allow_point_snaping(true);
    m_objects->set_snap_mask(SnapToCentre | SnapToTwoCurves);
    m_objects->SetNeedsObject(true);
}

// Only tops up the number, so a second call adds nothing. The handles share one observer, which
// lets UpdateUICompEvents read a drag of any of them in one place.
void UICompCenterline::MakeExtensionHandles()
{
    if (!m_extensionDrag)
        m_extensionDrag = UIFW_double_observerFactory::Create("Extension", 0);
    while (m_extensionHandles.GetCount() < AskExtensionHandleCount()) {
        auto* handle = OM::NewObject<ExtensionHandle>();
        handle->attach_observer(m_extensionDrag);
        handle->set_visibility(false);
        m_extensionHandles.Append(handle);
    }
}

void UICompCenterline::set_data_from_customer_default(PART_units)
{
    // Only a new centerline starts from the default sizes; an edited one keeps its own. A builder
    // must already exist.
    if (Annot::CenterlineBuilder* builder = GetCenterlineBuilder(); !builder->AskObject()) {
        builder->GetSettings()->RestoreDefaultSizes(builder->ask_owning_part());
        m_settings->refresh_dialog();
    }
}

void UICompCenterline::dialog_post_constructor(DLG_cb_data_s*) { UpdateViewDependency(GetEditedCenterline()); }

// What may be picked

void UICompCenterline::filter(UIFW_git_client* client, Tag object, bool* accept)
{
    // The tests here can only turn acceptance off, and the base is asked last in every case. A
    // centerline to inherit from is judged by its counterpart in the work part, whereas the shape
    // test gets the object as it was picked.
    Tag own = NULL_TAG;
    if (InContext::MapObjectToWorkPart(object, own) == InContext::unusable)
        *accept = false;
    else if (client == m_inherit.Get())
        *accept = *accept && ANN_CLINE_is_centerline(own);
    else if (client != m_settings->GetAngleLine() && !dynamic_cast<UICOMP_coord_system*>(client))
        ValidateForCircularElipticalOrIntesectionArc(client, object, accept);
    Base::filter(client, object, accept);
}

void UICompCenterline::ValidateForCircularElipticalOrIntesectionArc(UIFW_git_client* client, Tag object, bool* accept)
{
    const bool isIntersected = client != m_objects.Get() && m_objects->In2CurvesInt();
    if (!isIntersected && Headless::ShownShapeOf(object).kind != Headless::ShapeKind::Ellipse)
        *accept = false;
}

void UICompCenterline::SetInheritFilter(Tag object, bool* accept)
{
    if (PMI_is_inherited(object))
        *accept = false;
}

void UICompCenterline::MapPicksToWorkPart()
{
    if (!InContext::IsDesignInContext())
        return;
    SELECT_OBJECT_LIST& objects = *GetCenterlineBuilder()->GetObjects();
    for (const SELECT_OBJECT_pick_s& pick : objects.GetPicks())
        if (InContext::AsWorkPartHasIt(pick.object) != pick.object) {
            objects.RemoveObjects({ pick.object });
            objects.AddPick(InContext::MapPickToWorkPart(pick));
        }
    m_objects->refresh_dialog();
}

int UICompCenterline::ValidateInputSelections()
{
    return GetCenterlineBuilder()->Judge(GetCenterlineBuilder()->GetAssocObjectsList());
}

UIFW_STEP_t UICompCenterline::step_status(UICOMP* child)
{
    if (child != m_objects)
        return Base::step_status(child);
    // Missing input alone keeps the step required. Any other code counts as satisfied here, so it
    // has to reach the user in another way, such as an alert.
    return ValidateInputSelections() == Annot::inputIsMissing ? UIFW_STEP_required : UIFW_STEP_satisfied;
}

// Associativity handles

// Undo brings back the place of a handle that was removed, but not the handle.
void UICompCenterline::on_undo()
{
    const Records records = GetCenterlineBuilder()->GetHandledRecords();
    for (int i = 0; i < m_handles.GetCount(); i++) {
        if (m_handles.GetNth(i))
            continue;
        m_handles.SetNth(i, OM::NewObject<AssociativityHandle>());
        if (i < std::ssize(records))
            UpdateAssociativityHandle(i, records[i]);
    }
    Base::on_undo();
}

// Only shrinks; UpdateAllAssociativityHandles adds what is lacking. The current index is pulled
// back into range: with handle 2 current, a count of 2 makes it 1, and a count of 0 makes it -1.
void UICompCenterline::SetAssociativityHandleCount(int count)
{
    if (count < m_handles.GetCount())
        m_handles.SetCount(count);
    if (m_currentHandle >= count)
        m_currentHandle = count - 1;
}

AssociativityHandle* UICompCenterline::GetCurrentHandle() const
{
    return m_currentHandle < 0 ? nullptr : m_handles.GetNth(m_currentHandle);
}

// Switches the former handle off, but leaves it to the caller to switch the new one on, as
// focus_notify does. The former has to be looked up before the index changes.
void UICompCenterline::SetCurrentHandleIndex(int i)
{
    if (AssociativityHandle* former = GetCurrentHandle())
        former->Activate(false);
    m_currentHandle = i;
}

void UICompCenterline::CreateHandles(const Records& records)
{
    UpdateAllAssociativityHandles(records);
    UpdateLastSelectedObjects(GetCenterlineBuilder()->GetAssocObjectsList());
}

void UICompCenterline::AddAssociativityHandle(const ANN_ASSOC_object_s& record)
{
    auto* handle = OM::NewObject<AssociativityHandle>();
    m_handles.Append(handle);
    handle->Show(record);
}

// Matches by position and not by object. With four handles and three records the last handle goes
// and the others are placed anew; with two handles and three records the third is appended.
void UICompCenterline::UpdateAllAssociativityHandles(const Records& records)
{
    SetAssociativityHandleCount(static_cast<int>(records.size()));
    for (int i = 0; i < std::ssize(records); i++) {
        if (i < m_handles.GetCount())
            UpdateAssociativityHandle(i, records[i]);
        else
            AddAssociativityHandle(records[i]);
    }
}

int UICompCenterline::FindHandle(Tag id) const
{
    for (int i = 0; i < m_handles.GetCount(); i++)
        if (m_handles.GetNth(i)->GetDragHandle()->ask_id() == id)
            return i;
    return -1;
}

void UICompCenterline::focus_notify(OM::Object* object, bool gained)
{
    if (auto* handle = OM::Cast<AssociativityHandle>(object); handle && gained) {
        // The order matters when the current handle is clicked again: it is first switched off as
        // the former one and then on as the new one.
        SetCurrentHandleIndex(m_handles.Find(handle));
        handle->focus(true);
        // The first handle stands for all, because it is visible whenever one of them is. A dialog
        // therefore needs at least one extension handle.
        if (m_extensionHandles.GetNth(0)->ask_visibility())
            ActivateExtensionHandle(true);
    }
    Base::focus_notify(object, gained);
}

bool UICompCenterline::HasRetainedAssociativityHandle() const
{
    return std::ranges::any_of(m_handles.GetRange(), &AssociativityHandle::IsRetained);
}

bool UICompCenterline::IsRetainedOKAY() const
{
    return GetCenterlineBuilder()->Judge(GetCenterlineBuilder()->GetAssocObjectsList()) == 0;
}

bool UICompCenterline::IsAnyAssocObjectStillRetained(const Records& records, const std::vector<Tag>& retained)
{
    return std::ranges::any_of(
        records, [&](const ANN_ASSOC_object_s& record) { return std::ranges::count(retained, record.object) > 0; });
}

// Context menu

std::vector<DYN_POP_item_s> UICompCenterline::ListRemovals(const GIT_popup_event_s& event)
{
    const int handle = FindHandle(event.handle);
    // A null object has to be ruled out, because AskObjectWithoutHandle answers null for none, and
    // the two would match.
    if (!m_objects->CanTakeInput() || (handle < 0 && (!event.object || event.object != AskObjectWithoutHandle())))
        return {};
    // The records are read only when the item is chosen. For the object without a handle the index
    // is -1, which leaves no handle current and still leads to Remove, because std::ssize keeps
    // the comparison signed.
    const auto remove = [this, handle] {
        SetCurrentHandleIndex(handle);
        const Records records = GetCenterlineBuilder()->GetHandledRecords();
        if (handle < std::ssize(records))
            Remove();
        else
            UpdateAllAssociativityHandles(records);  // Others have deleted its object
    };
    std::vector<DYN_POP_item_s> items { { .label = "Remove", .action = remove } };
    if (HasRetainedAssociativityHandle())
        items.push_back({ .label = "Remove All Retained", .action = [this] { RemoveRetainedObjects(); } });
    return items;
}

void UICompCenterline::RemoveRetainedObjects()
{
    std::vector<int> retained;
    for (int i = 0; i < m_handles.GetCount(); i++)
        if (m_handles.GetNth(i)->IsRetained())
            retained.push_back(i);
    // Goes from the back, so that the indices still to come keep their meaning, and leaves the
    // first for Remove, which also reacts to the losses. For retained handles 1, 3 and 4 it takes
    // away 4 and 3, then calls Remove with 1 current. At least one handle must be retained, or
    // there is no front.
    for (; retained.size() > 1; retained.pop_back())
        TakeObjectAway(retained.back());
    SetCurrentHandleIndex(retained.front());
    Remove();
}

int UICompCenterline::ask_num_popup_items(GIT_popup_event_s* event)
{
    return static_cast<int>(ListRemovals(*event).size()) + m_settings->AskNumPopupItemsForIndividualDistance(event);
}

// A derived dialog offers fewer removals by announcing fewer items.
int UICompCenterline::ask_popup_items(GIT_popup_event_s* event, DYN_POP_item_s** items)
{
    // The settings block fills the first slots and the removals follow. If it gives one item, two
    // removals apply and a derived dialog announces two in all, only the first removal is added.
    int count = m_settings->ask_popup_items(event, items);
    const int announced = ask_num_popup_items(event);
    for (const DYN_POP_item_s& removal : ListRemovals(*event))
        if (count < announced)
            *items[count++] = removal;
    return count;
}

// Sizes

bool UICompCenterline::UpdateUICompEvents()
{
    UpdateViewDependency(GetEditedCenterline());
    Annot::CenterlineBuilder* builder = GetCenterlineBuilder();
    UICOMP_double* extension = m_settings->GetExtensionField();
    // A pick works once: it is cleared as soon as its settings are taken over. An emptied
    // selection must not get this far, as it has no first object.
    if (m_inherit->HasChanged() && !m_inherit->ask_picks().empty()) {
        Journalled<JA::CenterlineBuilder>().InheritSettings(builder, m_inherit->flatten().front());
        m_inherit->remove_all();
        m_settings->refresh_dialog();
        return true;
    }
    if (const UIFW_EVENT_t drag = m_extensionDrag->ask_event()) {
        // Has to live until the end of the block, because SetCurrentExtension journals as well. Of
        // the events of a drag, only the changed one is journalled.
        JAM::JournalPauser pauser;
        if (drag != UIFW_EVENT_changed)
            pauser.Pause();
        builder->GetSettings()->SetProperty("Extension", m_extensionDrag->ask_value(), true);
        extension->refresh_dialog();
        SetCurrentExtension(builder->AskExtension());
        return true;
    }
    if (extension->HasChanged())
        SetCurrentExtension(builder->AskExtension());
    return m_settings->HasChanged();
}

// Replaces the entry of the current handle by removing it and adding a new one at the same
// position. Entries count from 1, so handle 0 has entry 1. MatchIndividualExtensions must have
// made the entry before.
void UICompCenterline::SetCurrentExtension(double distance)
{
    Annot::CenterlineBuilder* builder = GetCenterlineBuilder();
    if (!builder->GetSettings()->GetIndividualDistance() || m_currentHandle < 0)
        return;
    Journalled<JA::CenterlineBuilder>().RemoveIndividualExtension(builder, m_currentHandle + 1);
    Journalled<JA::CenterlineBuilder>().AddIndividualExtension(builder, m_currentHandle + 1, distance);
}

void UICompCenterline::MatchIndividualExtensions()
{
    Annot::CenterlineBuilder* builder = GetCenterlineBuilder();
    // Without individual distances zero entries are wanted, so all go. Removal counts down, so
    // that it does not renumber the entries still to go: with five present and three wanted, 5 and
    // then 4 are removed. Added entries start with the common extension, and those already present
    // keep their values.
    const int wanted = builder->GetSettings()->GetIndividualDistance() ? m_handles.GetCount() : 0;
    const int present = static_cast<int>(builder->GetIndividualExtensions().size());
    for (int entry = present; entry > wanted; entry--)
        Journalled<JA::CenterlineBuilder>().RemoveIndividualExtension(builder, entry);
    for (int entry = present + 1; entry <= wanted; entry++)
        Journalled<JA::CenterlineBuilder>().AddIndividualExtension(builder, entry, builder->AskExtension());
}

std::vector<UICompCenterline::Exit> UICompCenterline::AskExits(const ANN_ASSOC_object_s& record)
{
    const auto* centerline = OM::TagToTypedPointer<Annot::CenterlineObject>(GetPreviewObject());
    if (!centerline)
        return {};
    std::vector<Exit> exits;
    const Annot::CenterlineObject::Star star = centerline->GetStarAt(record);
    // Each line leaves the object at two opposite places. With middle (10, 0, 0), radius 5 and
    // direction (1, 0, 0) these are (15, 0, 0) and (5, 0, 0). Two directions fill the default four
    // handles.
    for (const Math::Vector3& direction : star.directions)
        for (const Math::Vector3& outwards : { direction, -direction })
            exits.push_back({ star.middle + outwards * record.radius, outwards });
    return exits;
}

void UICompCenterline::ActivateExtensionHandle(bool on)
{
    const Annot::CenterlineBuilder* builder = GetCenterlineBuilder();
    // Hiding takes the same path as showing: no records give no exits, and the loop then hides
    // every handle. Without a current handle the first object is used.
    const Records records = on ? builder->GetHandledRecords() : Records();
    const std::size_t current = std::max<int>(m_currentHandle, 0);
    const std::vector<Exit> exits = current < records.size() ? AskExits(records[current]) : std::vector<Exit>();
    const std::vector<double>& own = builder->GetIndividualExtensions();
    for (std::size_t i = 0; ExtensionHandle * handle : m_extensionHandles.GetRange()) {
        handle->set_visibility(i < exits.size());
        if (i < exits.size())
            handle->Place(
                exits[i].place, exits[i].direction, current < own.size() ? own[current] : builder->AskExtension());
        i++;
    }
}

// Preview

Tag UICompCenterline::GetPreviewObject()
{
    return GetEditedCenterline() ? GetEditedCenterline()->GetTag() : GetPreviewCenterline();
}

void UICompCenterline::DiscardPreviews()
{
    if (m_previews->empty())
        return;
    // The member is emptied before the entities are deleted, so that whatever runs during the
    // update finds no tag of a preview that is going away.
    const std::vector<Tag> previews = std::exchange(m_previews.Edit(), {});
    for (const Tag preview : previews) {
        gt316(&preview);
        UPDATE_log_entity_to_delete(preview);
        SMRT_MODEL_decrement_default_requirement_number(GetCenterlineBuilder()->ask_owning_part());
    }
    UPDATE_do_update_no_message();
}

void UICompCenterline::CreatePreviews()
{
    const std::vector<Tag> previews = GetCenterlineBuilder()->CreatePreviews();
    // The places have to exist first, because SetNthPreviewCenterlineEntity uses at(), which
    // throws beyond the size.
    SetPreviewCenterlineCount(static_cast<int>(previews.size()));
    for (int n = 0; n < std::ssize(previews); n++)
        SetPreviewCenterlineEntity(n, previews[n]);
}

void UICompCenterline::ShowEditedCenterline(bool show)
{
    const Tag edited = OM_ask_object_tag(GetEditedCenterline());
    Tag inAssembly = NULL_TAG;
    InContext::MapObjectToAssembly(edited, inAssembly);
    for (const Tag shown : { edited, inAssembly })
        if (shown && RM_is_hidden(shown) == show)
            show ? gt315s(&shown) : gt314(&shown);
}

void UICompCenterline::DoPreview()
{
    DiscardPreviews();
    const bool isReady = okay();
    if (const Annot::CenterlineObject* edited = GetEditedCenterline()) {
        ShowEditedCenterline(isReady && !m_isHiddenAtStart);
        // An edited centerline that stays hidden by the user's choice is still brought up to date.
        if (isReady)
            GetCenterlineBuilder()->UpdateCenterline(edited->GetTag());
    } else if (isReady) {
        CreatePreviews();
    }
    // Comes last, because AskExits reads the geometry of the preview object, which must be up to
    // date by then.
    ActivateExtensionHandle(isReady);
}

int UICompCenterline::on_apply()
{
    // The temporary entities must be gone before the base applies. DoPreview may have hidden the
    // edited centerline for want of input, so it is shown again unless it was hidden at the start.
    DiscardPreviews();
    ShowEditedCenterline(!m_isHiddenAtStart);
    return Base::on_apply();
}

}
