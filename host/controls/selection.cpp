/*
 * Keeps the picks of a selection in step in its selection context, in a set of their objects for
 * lookup, and in the bound builder. Add and Remove change the context first, with an undo handler,
 * and then write the builder; refresh_dialog goes the other way and rebuilds the context from the
 * builder. Changes by the user are journalled as they happen. For changes by code the builder's
 * earlier picks are remembered, and journal_ja later writes the outcome if it differs.
 */
#include "host/controls/selection.h"

#include "host/automation/picks.h"
#include "host/dialog/component_tree.h"
#include "host/dialog/framework.h"
#include "host/interfaces/session.h"
#include "host/object_model/schema.h"

namespace Quor {

namespace {

SELECT_OBJECT_pick_s ToBuilder(const SEL_selected_object_s& pick)
{
    return { .snapType = pick.pointType,
        .object = pick.object,
        .view = pick.view,
        .point = pick.point,
        .object2 = pick.second };
}

SEL_selected_object_s FromBuilder(const SELECT_OBJECT_pick_s& pick)
{
    SEL_selected_object_s record;
    // Comes first, so that the builder's own values below have the last word.
    SEL_initialize_selected_object_full(&record, pick.object);
    record.second = pick.object2;
    record.pointType = pick.snapType;
    record.view = pick.view;
    record.point = pick.point;
    return record;
}

// Only the user's picks are journalled.
const JA::SelectObject& SelectObject(bool byUser) { return JournalledIf<JA::SelectObject>(byUser); }

const JA::SelectObjectList& SelectObjectList(bool byUser) { return JournalledIf<JA::SelectObjectList>(byUser); }

// Those of the builder that holds them; none for a selection without one.
std::vector<SELECT_OBJECT_pick_s> PicksOf(const OM::Object* builder)
{
    // A single pick always gives one element, even when it is empty, so journal_ja can rely on
    // picks.front().
    if (const auto* pick = OM::Cast<SELECT_OBJECT>(builder))
        return { pick->GetPick() };
    const auto* list = OM::Cast<SELECT_OBJECT_LIST>(builder);
    return list ? list->GetPicks() : std::vector<SELECT_OBJECT_pick_s>();
}

}

void UICOMP_selection::init(OM::MethodicObject* object)
{
    Base::init(object);
    refresh_dialog();
}

void UICOMP_selection::refresh_dialog()
{
    if (const auto* pick = OM::Cast<SELECT_OBJECT>(ask_component())) {
        // A builder without a pick returns a default one, which must not become a free point in
        // the context.
        const bool isEmpty = pick->GetPick() == SELECT_OBJECT_pick_s {};
        SetPicks(isEmpty ? Picks {} : Picks { FromBuilder(pick->GetPick()) });
    } else if (const auto* list = OM::Cast<SELECT_OBJECT_LIST>(ask_component())) {
        Picks picks;
        for (const SELECT_OBJECT_pick_s& bound : list->GetPicks())
            picks.push_back(FromBuilder(bound));
        SetPicks(std::move(picks));
    }
    PassSnapMaskOn();
    Base::refresh_dialog();
}

const std::vector<SEL_selected_object_s>& UICOMP_selection::ask_picks() const
{
    std::vector<SEL_selected_object_s>& picks = m_git.ask_context()->picks;
    // Reading also tidies up: picks whose tag no longer leads to an object leave both the list and
    // the set, without an undo entry. Free points have no object and stay.
    std::erase_if(picks, [this](const SEL_selected_object_s& pick) {
        return pick.object && !TAG_ask_pointer_of_tag(pick.object) && m_pickedObjects.erase(pick.object);
    });
    return picks;
}

void UICOMP_selection::show_bound_value(const Property::Value& value)
{
    // The property holds only a tag, so the pick comes back without view or place.
    const Tag object = value.GetTag();
    SetPicks(object ? Picks { FromBuilder({ .object = object }) } : Picks {});
}

std::vector<Tag> UICOMP_selection::flatten() const
{
    std::vector<Tag> objects;
    for (const SEL_selected_object_s& pick : ask_picks())
        if (pick.object)
            objects.push_back(pick.object);
    return objects;
}

std::optional<SEL_selected_object_s> UICOMP_selection::ask_last() const
{
    return ask_picks().empty() ? std::nullopt : std::optional(ask_picks().back());
}

void UICOMP_selection::ask_last_selected(std::vector<Tag>& selected, std::vector<Tag>& deselected) const
{
    // Reads the last step as it was recorded, so an object that has died since is still reported
    // here, unlike in ask_picks.
    for (const SEL_selected_object_s& pick : m_git.ask_context()->lastStep)
        if (pick.object)
            (pick.gesture == SEL_deselect ? deselected : selected).push_back(pick.object);
}

void UICOMP_selection::insert(Tag object) { insert_multi({ object }); }

void UICOMP_selection::insert_multi(const std::vector<Tag>& objects)
{
    Picks picks(objects.size());
    for (std::size_t i = 0; i < objects.size(); i++)
        SEL_initialize_selected_object_full(&picks[i], objects[i]);
    Add(picks, false);
}

void UICOMP_selection::insert_full_data(Tag object, Tag view, const Math::Point3& point)
{
    SEL_selected_object_s pick;
    SEL_initialize_selected_object_full(&pick, object);
    pick.view = view;
    pick.point = point;
    Add({ pick }, false);
}

void UICOMP_selection::InsertMultiWithJA(const std::vector<Tag>& objects)
{
    if (auto* list = OM::Cast<SELECT_OBJECT_LIST>(ask_component())) {
        // The builder changes first and the context is rebuilt from it, which keeps this to one
        // journalled call. Add is bypassed, so lastStep stays as it was.
        SelectObjectList(true).AddObjects(list, objects);
        refresh_dialog();
    } else {
        insert_multi(objects);
    }
}

void UICOMP_selection::InsertPoint(Tag point) { insert(point); }

bool UICOMP_selection::Add(const Picks& picks, bool byUser)
{
    Picks added;
    std::unordered_set<Tag> addedObjects;
    for (const SEL_selected_object_s& pick : picks) {
        // Where only one pick is held, the same object counts as new again, so picking it at
        // another place updates view and point.
        const bool isSelected = m_takesMany && m_pickedObjects.contains(pick.object);
        // With A selected in a list, the picks A, B, B and a free point leave B and the free
        // point. Free points are never compared, so each one is added.
        if (!pick.object || (!isSelected && addedObjects.insert(pick.object).second))
            added.push_back(pick);
    }
    if (added.empty())
        return false;
    if (m_takesMany) {
        AppendPicks(added);
    } else {
        // Without many, the last of several picks wins and replaces what was there.
        added = { added.back() };
        SetPicks(added);
    }
    // Set before the early return below, so that ask_last_selected also knows of changes that
    // don't reach the builder.
    m_git.ask_context()->lastStep = added;

    // While writes are held back, a change by code stays in the context only; one by the user is
    // written all the same.
    if (!byUser && Construction::HoldsBackWrites())
        return true;
    // Must precede the writes below, since it records what the builder held before them.
    KeepScriptedPicks(byUser);
    // A single pick and a list keep view and place; a plain property gets just the object of the
    // last pick, which is 0 for a free point.
    if (auto* bound = OM::Cast<SELECT_OBJECT>(ask_component()))
        SelectObject(byUser).SetPick(bound, ToBuilder(added.back()));
    else if (auto* list = OM::Cast<SELECT_OBJECT_LIST>(ask_component())) {
        // A list builder may serve a selection of one object, so the former pick has to go first.
        if (!m_takesMany)
            SelectObjectList(byUser).Clear(list);
        for (const SEL_selected_object_s& pick : added)
            SelectObjectList(byUser).AddPick(list, ToBuilder(pick));
    } else
        write_bound_value(added.back().object, byUser);
    return true;
}

bool UICOMP_selection::Remove(const std::vector<Tag>& objects, bool byUser)
{
    // A 0 among the objects would match every free point.
    const std::unordered_set<Tag> leaving(objects.begin(), objects.end());
    Picks kept, removed;
    for (const SEL_selected_object_s& pick : ask_picks())
        (leaving.contains(pick.object) ? removed : kept).push_back(pick);
    if (removed.empty())
        return false;
    // ask_last_selected tells removed from added picks by this mark alone.
    for (SEL_selected_object_s& pick : removed)
        pick.gesture = SEL_deselect;
    m_git.ask_context()->lastStep = std::move(removed);
    SetPicks(std::move(kept));

    if (!byUser && Construction::HoldsBackWrites())
        return true;
    KeepScriptedPicks(byUser);
    // A builder for one object and a plain property are simply emptied, as their only pick has
    // just left; a list loses only the given objects.
    if (auto* bound = OM::Cast<SELECT_OBJECT>(ask_component()))
        SelectObject(byUser).SetPickedObject(bound, NULL_TAG);
    else if (auto* list = OM::Cast<SELECT_OBJECT_LIST>(ask_component()))
        SelectObjectList(byUser).RemoveObjects(list, objects);
    else
        write_bound_value(NULL_TAG, byUser);
    return true;
}

void UICOMP_selection::remove_all()
{
    // Asked before the picks are cleared. The builder is emptied even if there were none, because
    // it may still hold an object that died; RemoveMissingParents counts on that.
    const bool isEmpty = ask_picks().empty();
    SetPicks({});
    if (Construction::HoldsBackWrites())
        return;
    if (!isEmpty)
        KeepScriptedPicks(false);
    if (auto* bound = OM::Cast<SELECT_OBJECT>(ask_component()))
        bound->SetPickedObject(NULL_TAG);
    else if (auto* list = OM::Cast<SELECT_OBJECT_LIST>(ask_component()))
        list->Clear();
    else
        write_bound_value(NULL_TAG, false);
}

// Before they change. The user's pick replaces the only one also in a script; in a list it stands beside the others.
void UICOMP_selection::KeepScriptedPicks(bool byUser)
{
    // Only the first change by code while recording takes the snapshot; later ones leave it, so
    // that it shows what the script had before all of them. A user's change to a single pick is
    // journalled in full and makes the snapshot needless.
    if (!byUser && JAM_is_recording() && !m_scriptedPicks->has_value())
        m_scriptedPicks = PicksOf(ask_component());
    else if (byUser && m_scriptedPicks->has_value() && OM::Cast<SELECT_OBJECT>(ask_component()))
        m_scriptedPicks = std::nullopt;
}

void UICOMP_selection::journal_ja()
{
    Base::journal_ja();
    const std::vector<SELECT_OBJECT_pick_s> picks = PicksOf(ask_component());
    // Code that adds and then removes the same object leaves the builder equal to the snapshot,
    // and nothing is written.
    if (!JAM_is_recording() || !m_scriptedPicks->has_value() || *m_scriptedPicks.Get() == picks)
        return;
    m_scriptedPicks = std::nullopt;
    // The builder already holds these picks, so the calls are given nothing to carry out.
    const auto writeNothing = [] {};
    if (auto* bound = OM::Cast<SELECT_OBJECT>(ask_component()))
        return Journalled<JA::SelectObject>().Call("SetPick", writeNothing, bound, picks.front());
    // A selection without a pick builder doesn't get here: its snapshot and its picks are both
    // empty and therefore equal.
    auto* list = static_cast<SELECT_OBJECT_LIST*>(ask_component());
    // The list is written anew rather than as a difference: if code put A and B into an empty
    // list, the journal gets Clear, AddPick A and AddPick B.
    Journalled<JA::SelectObjectList>().Call("Clear", writeNothing, list);
    for (const SELECT_OBJECT_pick_s& pick : picks)
        Journalled<JA::SelectObjectList>().Call("AddPick", writeNothing, list, pick);
}

void UICOMP_selection::RemoveMissingParents()
{
    if (auto* list = OM::Cast<SELECT_OBJECT_LIST>(ask_component()))
        list->RemoveDeadObjects();
    else if (ask_picks().empty())
        remove_all();
}

void UICOMP_selection::SetPicks(Picks picks)
{
    Picks& selected = m_git.ask_context()->picks;
    // Going from empty to empty would only leave a useless undo entry.
    if (selected.empty() && picks.empty())
        return;
    // Holds the tag and not the pointer, as the selection may be gone by the time of the undo. The
    // former picks are moved out, so KeepPicks must follow to fill the context again.
    OM::UndoLog::AddHandler([tag = GetTag(), former = std::move(selected)]() mutable {
        if (auto* selection = OM::TagToTypedPointer<UICOMP_selection>(tag))
            selection->KeepPicks(std::move(former));
    });
    KeepPicks(std::move(picks));
}

// Cheaper to undo than SetPicks: the handler holds only the added picks, not the whole former
// list.
void UICOMP_selection::AppendPicks(const Picks& picks)
{
    for (const SEL_selected_object_s& pick : picks) {
        m_git.ask_context()->picks.push_back(pick);
        m_pickedObjects.insert(pick.object);
    }
    OM::UndoLog::AddHandler([tag = GetTag(), picks] {
        auto* selection = OM::TagToTypedPointer<UICOMP_selection>(tag);
        if (!selection)
            return;
        // Those whose object died have left already.
        Picks& selected = selection->m_git.ask_context()->picks;
        // Goes backwards and takes a pick off only if it is the last one. If A and B were added
        // and B has died since, B is passed over and A is still removed.
        for (auto pick = picks.rbegin(); pick != picks.rend(); pick++)
            if (!selected.empty() && selected.back().object == pick->object) {
                selected.pop_back();
                selection->m_pickedObjects.erase(pick->object);
            }
    });
}

void UICOMP_selection::KeepPicks(Picks picks)
{
    // The set is rebuilt from the same picks before they are moved away; the two must agree, or
    // Add would refuse or repeat objects.
    m_pickedObjects.clear();
    for (const SEL_selected_object_s& pick : picks)
        m_pickedObjects.insert(pick.object);
    m_git.ask_context()->picks = std::move(picks);
}

void UICOMP_selection::allow_point_snaping(bool allow, int smartObjectUpdateOption)
{
    m_snaps = allow;
    m_smartObjectUpdateOption = smartObjectUpdateOption;
    PassSnapMaskOn();
}

void UICOMP_selection::set_snap_mask(int mask)
{
    m_snapMask = mask;
    PassSnapMaskOn();
}

// With snapping off the context gets 0, while m_snapMask keeps its value for when snapping is
// allowed again.
void UICOMP_selection::PassSnapMaskOn() { m_git.ask_context()->snapMask = m_snaps ? m_snapMask.Get() : 0; }

const UI_POINT_options_s* UICOMP_selection::ask_point_option() const
{
    const std::optional<UI_POINT_options_s>& options = m_pointOptions;
    return options ? &*options : nullptr;
}

void UICOMP_selection::SetNextStep()
{
    // Without a next component the focus stays where it is.
    if (UICOMP* next = UIFW_ask_uifw()->AskNextComponent(this))
        UIFW_ask_uifw()->SetFocus(next);
}

void UICOMP_selection::set_property(const Property::Value* value)
{
    // Only the integer 1 means many; any other number sets a selection of one.
    if (value->IsNamed("Many"))
        set_many(value->GetInteger() == 1);
    else if (value->IsNamed("SnapPointOverlay"))
        allow_point_snaping(value->GetLogical());
    else if (value->IsNamed("SnapMask"))
        set_snap_mask(value->GetInteger());
    else if (value->IsNamed("AutoProgress"))
        SetAutomaticProgression(value->GetLogical());
    else if (!keep_if_named(*value,
                 { "ToolbarToggleMask", "Scope", "MaximumScope", "CreateInterpartLink", "ReferenceFlag", "InheritFlag",
                     "Blend Virtual Curve Overlay" }))
        Base::set_property(value);
}

// The context's picks and their lookup set aren't listed, which is why SetPicks and AppendPicks
// register undo handlers of their own.
OM_SCHEMA(UICOMP_selection, OM::Component, OM_ATTRIBUTE(0, m_button), OM_ATTRIBUTE(1, m_shiftFocusOrigin),
    OM_ATTRIBUTE(2, m_pointPlane), OM_ATTRIBUTE(3, m_pointOptions), OM_ATTRIBUTE(4, m_scope),
    OM_ATTRIBUTE(5, m_snapMask), OM_ATTRIBUTE(6, m_smartObjectUpdateOption), OM_ATTRIBUTE(7, m_takesMany),
    OM_ATTRIBUTE(8, m_snaps), OM_ATTRIBUTE(9, m_reference), OM_ATTRIBUTE(10, m_scriptedPicks));

}
