/*
 * Keeps three records of a list's rows in step: the slots, which fix the positions and hold tags,
 * the child components, and the objects of a bound list. A new row passes through Append, which
 * settles its object, adds a slot and lets Fill put the row in. Delete empties a slot but keeps
 * its place, so the positions of other rows stay valid. The user's actions first check that input
 * is allowed, then run these same steps journalled. Positions given by the user count rows without
 * gaps and are turned into slots first.
 */
#include "host/controls/component_list.h"

#include "host/dialog/dialog_memory.h"
#include "host/dialog/event_pass.h"
#include "host/dialog/framework.h"
#include "host/object_model/schema.h"

namespace Quor {

// Slots hold tags, not pointers, so a row that was deleted elsewhere reads as none here although
// its slot still has the old tag.
std::vector<UICOMP*> UICOMP_list::ask_comps() const
{
    std::vector<UICOMP*> rows;
    for (const Slot& slot : m_slots.Get())
        rows.push_back(OM::TagToTypedPointer<UICOMP>(slot.row));
    return rows;
}

UICOMP* UICOMP_list::GetObjectAtIndex(int index) const
{
    return index >= 0 && index < ask_num_comps() ? OM::TagToTypedPointer<UICOMP>(m_slots->at(index).row) : nullptr;
}

// Looks for a living row, not for a slot: a list with nothing but emptied slots counts as empty,
// so a one-row list can take a new row again.
bool UICOMP_list::HasRows() const
{
    return std::ranges::any_of(m_slots.Get(), [](const Slot& slot) { return TAG_ask_pointer_of_tag(slot.row); });
}

std::vector<UICOMP*> UICOMP_list::AskShownRows() const
{
    std::vector<UICOMP*> rows = ask_comps();
    std::erase(rows, nullptr);
    return rows;
}

// With slots A, empty, B, the shown index 1 gives B, which stands in slot 2.
UICOMP* UICOMP_list::FindShownRow(int index) const
{
    const std::vector<UICOMP*> rows = AskShownRows();
    return index >= 0 && index < std::ssize(rows) ? rows[index] : nullptr;
}

int UICOMP_list::find_index(const UICOMP* item) const
{
    const auto slot = std::ranges::find(m_slots.Get(), OM_ask_object_tag(item), &Slot::row);
    // The item is tested too, because an emptied slot has a null tag as its row, and a search for
    // none could stop there.
    return item && slot != m_slots->end() ? static_cast<int>(slot - m_slots->begin()) : -1;
}

// A row without an object is allowed: its slot gets a null object and the bound list stays as it
// is.
void UICOMP_list::Append(UICOMP* item, const TEXT_lines_s& columnTexts, bool byUser)
{
    OM::TaggedObject* object = FindObjectOf(*item);
    if (object)
        AddObject(object, byUser);
    m_slots.Edit().emplace_back();
    Fill(ask_num_comps() - 1, item, OM_ask_object_tag(object), columnTexts);
}

void UICOMP_list::set_items(const std::vector<UICOMP*>& items, const std::vector<UString>& firstColumn)
{
    // Rows are deleted directly, past the delete callback and RemoveObject; that is why the bound
    // list keeps their objects.
    for (UICOMP* row : ask_comps())
        if (std::ranges::find(items, row) == items.end())
            OM_delete_object(row);
    // The tags of deleted rows no longer resolve, so their slots go here, together with the gaps
    // that Delete has left.
    std::erase_if(m_slots.Edit(), [](const Slot& slot) { return !TAG_ask_pointer_of_tag(slot.row); });
    // Step i brings the wanted row to slot i. From A, B, C to C, A: B is gone, leaving A, C; step
    // 0 swaps slots 0 and 1, and step 1 finds A in place.
    for (int i = 0; i < std::ssize(items); i++) {
        if (find_index(items[i]) < 0)
            Append(items[i], {}, false);
        Swap(i, find_index(items[i]));
        if (i < std::ssize(firstColumn))
            set_column(items[i], 0, firstColumn[i]);
    }
}

UICOMP* UICOMP_list::InitiateCreation(bool journalled)
{
    TEXT_lines_s columnTexts;
    UICOMP* item = m_create ? m_create(nullptr, columnTexts) : nullptr;
    if (!item)
        return nullptr;
    // The row has the seed's values before it joins the dialog. It is selected silently, before it
    // gets the focus.
    CopyDialogOwnerProperties(item);
    Append(item, columnTexts, journalled);
    set_selected_comp(item, false);
    UIFW_ask_uifw()->SetFocus(item);
    return item;
}

void UICOMP_list::Swap(int first, int second, bool journalled)
{
    UICOMP* upper = GetObjectAtIndex(std::min(first, second));
    UICOMP* lower = GetObjectAtIndex(std::max(first, second));
    if (!upper || !lower || upper == lower)
        return;
    // The lower row is detached first so that the upper index still holds, and inserted first so
    // that the lower index exists again. Swapping 1 and 3 in A, B, C, D leaves A, C, then A, D, C,
    // then A, D, C, B.
    const int top = m_rows.Find(upper), bottom = m_rows.Find(lower);
    m_rows.Detach(bottom);
    m_rows.Detach(top);
    m_rows.Insert(top, lower);
    m_rows.Insert(bottom, upper);
    std::vector<Slot>& slots = m_slots.Edit();
    std::swap(slots[first], slots[second]);
    SwapObjects(slots[first].object, slots[second].object, journalled);
}

void UICOMP_list::Fill(int index, UICOMP* item, Tag object, const TEXT_lines_s& columnTexts)
{
    // Children have no gaps, so the child index is the number of living rows in front of the slot.
    // For slot 3 behind A, empty, B it is 2.
    const auto rowsBefore = std::count_if(m_slots->begin(), m_slots->begin() + index,
        [](const Slot& former) { return TAG_ask_pointer_of_tag(former.row) != nullptr; });
    m_rows.Insert(static_cast<int>(rowsBefore), item);
    Slot& slot = m_slots.Edit()[index];
    // After an undo, the place of a deleted row is there already.
    const bool wasSelected = slot.row && slot.row == m_selected;
    // Texts that the slot already has win over those from the callback, so a row made again after
    // an undo keeps its texts.
    if (slot.columnTexts.empty())
        slot.columnTexts = columnTexts;
    slot.row = item->GetTag();
    slot.object = object;
    if (wasSelected)
        m_selected = slot.row;
    item->join_dialog();
}

bool UICOMP_list::Delete(int index, bool byUser)
{
    UICOMP* item = GetObjectAtIndex(index);
    if (!item)
        return false;
    // The slot is emptied before the callback runs, so the callback already sees the list without
    // this row. The copy serves to put the row back on refusal, and to find its object afterwards.
    const Slot slot = std::exchange(m_slots.Edit()[index], {});
    const bool wasSelected = ask_selected_comp() == item;
    if (wasSelected)
        unselect_all();

    if (!m_delete)
        OM_delete_object(item);
    else if (!m_delete(item, index)) {
        m_slots.Edit()[index] = slot;
        if (wasSelected)
            set_selected_comp(item, false);
        return false;
    }
    RemoveObject(slot.object, byUser);
    return true;
}

void UICOMP_list::CopyDialogOwnerProperties(UICOMP* item)
{
    if (UICOMP* seed = ask_seed(); seed && seed != item)
        DialogMemory::Copy(*seed, *item);
}

// The new tag is stored before owners are told, so an owner that asks for the selection gets the
// new row. The loss is reported up the whole chain of parents before the gain; selecting the same
// row again reports nothing.
void UICOMP_list::set_selected_comp(UICOMP* item, bool notify)
{
    UICOMP* former = ask_selected_comp();
    if (former == item)
        return;
    m_selected = OM_ask_object_tag(item);
    if (!notify)
        return;
    for (UICOMP* owner = this; owner && former; owner = owner->ask_parent())
        owner->focus_notify(former, false);
    for (UICOMP* owner = this; owner && item; owner = owner->ask_parent())
        owner->focus_notify(item, true);
}

UICOMP* UICOMP_list::GetItemInFocus()
{
    // The focus may be in a field deep inside a row, so this climbs the parents until one of them
    // is a row of this list.
    UICOMP* component = UIFW_ask_uifw()->FindInFocus(this);
    while (component && find_index(component) < 0)
        component = component->ask_parent();
    return component;
}

void UICOMP_list::SetItemDeletable(UICOMP* item, bool deletable)
{
    if (const int index = find_index(item); index >= 0)
        m_slots.Edit()[index].isDeletable = deletable;
}

void UICOMP_list::set_column_width(int column, int width)
{
    const std::optional<Property::Value> kept = ask_property("Column widths");
    std::vector<int> widths = kept ? kept->Get<std::vector<int>>() : std::vector<int>();
    // Grows and never shrinks the list; skipped columns get 0. Width 80 for column 2 of an empty
    // list gives 0, 0, 80.
    widths.resize(std::max<std::size_t>(widths.size(), column + 1));
    widths[column] = width;
    keep_property("Column widths", widths);
}

void UICOMP_list::set_column(UICOMP* item, int column, const UString& text)
{
    const int index = find_index(item);
    if (index < 0)
        return;
    TEXT_lines_s& texts = m_slots.Edit()[index].columnTexts;
    // Setting a text beyond the end leaves empty texts in the columns between.
    texts.resize(std::max<std::size_t>(texts.size(), column + 1));
    texts[column] = text;
}

TEXT_lines_s UICOMP_list::GetItemText(const UICOMP* item) const
{
    const int index = find_index(item);
    return index < 0 ? TEXT_lines_s() : m_slots->at(index).columnTexts;
}

UICOMP_group* UICOMP_list::ask_parts_group()
{
    if (!m_partsGroup)
        m_partsGroup = OM::NewObject<UICOMP_group>();
    return m_partsGroup;
}

UICOMP* UICOMP_list::ask_body()
{
    if (!m_body)
        m_body = OM::NewObject<UICOMP_group>();
    return m_body;
}

bool UICOMP_list::user_add()
{
    // The row is created by the last condition, after the checks have passed, so a refused action
    // leaves nothing behind.
    return PerformAction([this] {
        if (!CanTakeInput() || !m_showsAddButton || !m_canAdd || (m_takesOneRow && HasRows())
            || !InitiateCreation(true))
            return false;
        changed(this, UIFW_EVENT_changed);
        return true;
    });
}

bool UICOMP_list::user_delete()
{
    return PerformAction([this] {
        const int index = find_index(ask_selected_comp());
        // The index is checked before the slot is read, since without a selected row it is -1.
        if (!CanTakeInput() || !m_canDelete || index < 0 || !m_slots->at(index).isDeletable || !Delete(index, true))
            return false;
        changed(this, UIFW_EVENT_changed);
        return true;
    });
}

bool UICOMP_list::user_select(int index)
{
    return PerformAction([=, this] {
        UICOMP* row = FindShownRow(index);
        if (!CanTakeInput() || !row)
            return false;
        // The focus tells the owners, unless it has stayed in this row while another one was selected.
        set_selected_comp(row, UIFW_ask_uifw()->FindInFocus(row) == row);
        UIFW_ask_uifw()->SetFocus(row);
        return true;
    });
}

bool UICOMP_list::user_move(int from, int to)
{
    return PerformAction([=, this] {
        UICOMP* row = FindShownRow(from);
        const int place = find_index(FindShownRow(to));
        if (!CanTakeInput() || !m_canMove || from == to || !row || place < 0)
            return false;
        const int step = to > from ? 1 : -1;
        // Moves by neighbouring swaps, so the rows passed keep their order. In A, empty, B, C,
        // moving shown row 0 to 2 aims at slot 3: the swap with the gap does nothing, then A
        // changes with B and with C, giving B, empty, C, A. The row's slot is looked up anew each
        // time because a gap leaves it where it was.
        for (int passed = find_index(row) + step; passed != place + step; passed += step)
            Swap(find_index(row), passed, true);
        set_selected_comp(row, false);
        changed(this, UIFW_EVENT_changed);
        return true;
    });
}

// Two names switch the list's own state, the listed ones are just kept, and the rest goes to the
// base class.
void UICOMP_list::set_property(const Property::Value* value)
{
    if (value->IsNamed("Show Add New Set"))
        SetAddButtonVisible(value->GetLogical());
    else if (value->IsNamed("ListExpanded"))
        set_group_expanded_state(value->GetLogical());
    else if (!keep_if_named(*value,
                 { "Number of columns", "Column labels", "Column widths", "Default column width",
                     "Show column headings", "AddButtonTitle", "Maximum List Height", "Can Stretch Height",
                     "Show reorder controls" }))
        Base::set_property(value);
}

OM_SCHEMA(UICOMP_list, OM::Component, OM_ATTRIBUTE(0, m_rows), OM_ATTRIBUTE(1, m_slots), OM_ATTRIBUTE(2, m_selected),
    OM_ATTRIBUTE(3, m_seed), OM_ATTRIBUTE(4, m_partsGroup), OM_ATTRIBUTE(5, m_body),
    OM_ATTRIBUTE(6, m_showsAddButton), OM_ATTRIBUTE(7, m_canAdd), OM_ATTRIBUTE(8, m_canDelete),
    OM_ATTRIBUTE(9, m_canMove), OM_ATTRIBUTE(10, m_takesOneRow));

}
