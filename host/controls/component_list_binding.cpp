/*
 * Ties the rows of a list to the objects of the bound object list, in both directions. Changes to
 * rows reach the objects through AddObject, RemoveObject and SwapObjects, journalled on request.
 * Changes to the objects reach the rows through FollowObjects, on a refresh and after an undo: it
 * first lays out one slot per object, then fills the empty ones.
 */
#include "host/controls/component_list.h"
#include "host/interfaces/session.h"

namespace Quor {

namespace {

// Only what the user does is journalled.
const JA::ObjectList& ObjectList(bool byUser) { return JournalledIf<JA::ObjectList>(byUser); }

}

void UICOMP_list::init(OM::MethodicObject* object)
{
    Base::init(object);
    refresh_when_tree_stands();
}

OBJECT_LIST* UICOMP_list::AskObjects() const { return OM::Cast<OBJECT_LIST>(ask_component()); }

// Without an object of its own, a row can only get the last object of the list, and only if no
// slot has it yet. With objects X, Y and a row for X, the new row gets Y; once Y has a row, it
// gets none.
OM::TaggedObject* UICOMP_list::FindObjectOf(const UICOMP& item) const
{
    if (auto* own = OM::Cast<OM::TaggedObject>(item.ask_component()))
        return own;
    const OBJECT_LIST* objects = AskObjects();
    OM::TaggedObject* last = objects ? objects->GetNth(objects->GetCount() - 1) : nullptr;
    const bool hasRow = std::ranges::count(m_slots.Get(), OM_ask_object_tag(last), &Slot::object) > 0;
    return hasRow ? nullptr : last;
}

void UICOMP_list::SwapObjects(Tag first, Tag second, bool byUser)
{
    OBJECT_LIST* objects = AskObjects();
    if (!objects)
        return;
    const int one = objects->Find(OM::TagToTypedPointer<OM::TaggedObject>(first));
    const int other = objects->Find(OM::TagToTypedPointer<OM::TaggedObject>(second));
    if (one >= 0 && other >= 0)
        ObjectList(byUser).Swap(objects, one, other);
}

void UICOMP_list::AddObject(OM::TaggedObject* object, bool byUser)
{
    OBJECT_LIST* objects = AskObjects();
    // The object may be in the list already, as the one that FindObjectOf takes from its end is;
    // it must not be added twice.
    if (objects && objects->Find(object) < 0)
        ObjectList(byUser).Append(objects, object);
}

void UICOMP_list::RemoveObject(Tag object, bool byUser)
{
    OBJECT_LIST* objects = AskObjects();
    const int position = objects ? objects->Find(OM::TagToTypedPointer<OM::TaggedObject>(object)) : -1;
    if (position >= 0)
        ObjectList(byUser).Remove(objects, position, true);
}

void UICOMP_list::refresh_dialog()
{
    FollowObjects();
    Base::refresh_dialog();
}

// Undo revives no components.
void UICOMP_list::on_undo() { FollowObjects(); }

// Dead children are removed from the back, so that indexes still to be visited don't shift. This
// comes before new rows are made, because Fill counts living rows to find a child's index.
void UICOMP_list::FollowObjects()
{
    // An undo brings back the place of a deleted row, but not the row.
    for (int i = m_rows.GetCount(); i-- > 0;)
        if (!m_rows.GetNth(i))
            m_rows.Remove(i, 1);

    if (const OBJECT_LIST* objects = AskObjects()) {
        ArrangeSlots(*objects);
        MakeMissingRows(*objects);
    }
}

// With objects X, Y, Z and slots Z, gap, W, X, where W has no object, the result is X, empty, Z,
// W.
void UICOMP_list::ArrangeSlots(const OBJECT_LIST& objects)
{
    std::unordered_map<Tag, Slot> rows;
    std::vector<Slot> rowsWithoutObject;
    for (const Slot& slot : m_slots.Get())
        if (slot.object)
            rows.emplace(slot.object, slot);
        else if (TAG_ask_pointer_of_tag(slot.row))
            rowsWithoutObject.push_back(slot);

    std::vector<Slot> arranged(objects.GetCount());
    // Extracting takes a slot out of the map, so what remains there belongs to objects that have
    // left the list, and those rows are deleted below.
    for (int i = 0; i < objects.GetCount(); i++)
        if (auto row = rows.extract(OM_ask_object_tag(objects.GetNth(i))))
            arranged[i] = std::move(row.mapped());
    arranged.insert(arranged.end(), rowsWithoutObject.begin(), rowsWithoutObject.end());
    m_slots = std::move(arranged);
    for (const auto& [object, slot] : rows)
        OM_delete_object(TAG_ask_pointer_of_tag(slot.row));
}

void UICOMP_list::MakeMissingRows(const OBJECT_LIST& objects)
{
    // The one-row limit is tested again at each step, so it stops the loop after the first row
    // made. Slot i exists for each object because ArrangeSlots has run before. If the callback
    // makes none, the slot stays empty and is tried again next time.
    for (int i = 0; m_create && i < objects.GetCount() && !(m_takesOneRow && HasRows()); i++) {
        if (TAG_ask_pointer_of_tag(m_slots->at(i).row))
            continue;
        TEXT_lines_s columnTexts;
        if (UICOMP* item = m_create(objects.GetNth(i), columnTexts))
            Fill(i, item, OM_ask_object_tag(objects.GetNth(i)), columnTexts);
    }
}

}
