#pragma once

#include "host/controls/group.h"
#include "host/system/text.h"

namespace Quor {

// A list whose rows are components, with column texts, a seed for new rows, and buttons to add and delete rows. It owns
// its rows. Positions are stable: a deleted row leaves an empty slot until the list is shown again.
//
// A list that is bound to an object list of the builder has one row for each object, in the same order.
class UICOMP_list : public UICOMP {
    OM_CLASS(UICOMP_list, UICOMP)
public:
    void init(OM::MethodicObject* object) override;
    void refresh_dialog() override;
    void on_undo() override;

    // Makes a row and its column texts; the object is none when the user adds one. None adds nothing.
    using CreateCallback = std::function<UICOMP*(OM::MethodicObject* object, TEXT_lines_s& columnTexts)>;
    void set_create_callback(CreateCallback callback) { m_create = std::move(callback); }

    // Destroys a row, which stands in the list no more; false leaves it there. Without a callback every row may go.
    using DeleteCallback = std::function<bool(UICOMP* item, int index)>;
    void set_delete_callback(DeleteCallback callback) { m_delete = std::move(callback); }

    // Binds to a builder's object list in place of the one found by name; none detaches.
    void set_ja_list(OBJECT_LIST* list) { set_component(list); }

    // Rows

    // Every slot in order, empty ones as none, without the seed.
    std::vector<UICOMP*> ask_comps() const;

    int ask_num_comps() const { return static_cast<int>(m_slots->size()); }

    // None for an empty slot and outside.
    UICOMP* GetObjectAtIndex(int index) const;

    // Slot, -1 when absent.
    int find_index(const UICOMP* item) const;

    // A row's object joins the bound list, and leaves it; journalled when a user's action leads to it.
    void append(UICOMP* item, const TEXT_lines_s& columnTexts, bool journalled = false)
    {
        Append(item, columnTexts, journalled);
    }
    void delete_index(int index, bool journalled = false) { Delete(index, journalled); }

    // These rows and no others, each with the text of its first column; the bound list loses no object.
    void set_items(const std::vector<UICOMP*>& items, const std::vector<UString>& firstColumn);
    void reset_list_with_tree_clear() { set_items({}, {}); }

    // Adds, selects and focuses a row as the add button does, without an event; none when the callback makes none.
    UICOMP* InitiateCreation(bool journalled = false);

    // Two rows change places, and their objects in the bound list.
    void Swap(int first, int second, bool journalled = false);

    // Template of new rows; not among the rows, has no object.
    void set_seed(UICOMP* item) { m_seed = item; }
    UICOMP* ask_seed() const { return static_cast<UICOMP*>(m_seed.Get()); }

    // A new row takes over the values of the seed's fields.
    void CopyDialogOwnerProperties(UICOMP* item);

    // Selected row; none clears. The row's owners are told of the focus.
    void set_selected_comp(UICOMP* item, bool notify = true);
    UICOMP* ask_selected_comp() const { return OM::TagToTypedPointer<UICOMP>(m_selected); }
    void unselect_all() { set_selected_comp(nullptr, false); }

    // The row in which the focus is, none without one.
    UICOMP* GetItemInFocus();

    // The row whose fields stand below the list.
    void hijack_item_dialog(UICOMP* item) { keep_property("ShownRow", item); }

    // Columns

    void set_column(UICOMP* item, int column, const UString& text);
    TEXT_lines_s GetItemText(const UICOMP* item) const;

    // What only a screen would show, kept as properties.
    void set_app_id(const char* id) { keep_property("AppId", id); }
    void set_columns(const std::vector<UString>& titles) { keep_property("Column labels", titles); }
    void set_column_width(int column, int width);
    void set_default_column_width(int width) { keep_property("Default column width", width); }
    void set_columns_sortable(bool sortable) { keep_property("Sortable", sortable); }
    void set_size(int width, int height) { keep_property("Size", std::vector { width, height }); }
    void SetHasColumnTitles(bool shown) { keep_property("Show column headings", shown); }

    // Buttons. A hidden or insensitive one does nothing for the user; code is not bound by it.

    void SetAddButtonVisible(bool visible) { m_showsAddButton = visible; }
    void set_add_button_sensitivity(bool sensitive) { m_canAdd = sensitive; }
    void delete_available(bool available) { m_canDelete = available; }
    void SetItemDeletable(UICOMP* item, bool deletable);
    void ShowMoveUpDownButtons(bool show) { m_canMove = show; }

    // Neither the user nor the bound list adds a second row; rows already there stay.
    void SetAllowOnlyOneItem(bool onlyOne) { m_takesOneRow = onlyOne; }

    // The list's own parts, to which a dialog may add; made when somebody first asks.
    UICOMP_group* ask_parts_group();
    UICOMP* ask_body();

    // Host side: the user sees no empty slots, and counts the rows without them.
    std::vector<UICOMP*> AskShownRows() const;

    bool user_add();

    // The selected row.
    bool user_delete();
    bool user_select(int index);

    // With the up or down button, past every row on the way.
    bool user_move(int from, int to);

    void set_property(const Property::Value* value) override;

protected:
    bool holds_input() override { return HasRows(); }

private:
    struct Slot {
        Tag row = NULL_TAG;
        Tag object = NULL_TAG;
        TEXT_lines_s columnTexts;
        bool isDeletable = true;
    };

    bool HasRows() const;
    UICOMP* FindShownRow(int index) const;
    void Append(UICOMP* item, const TEXT_lines_s& columnTexts, bool byUser);
    bool Delete(int index, bool byUser);

    // Puts a row into an empty slot and so into the dialog.
    void Fill(int index, UICOMP* item, Tag object, const TEXT_lines_s& columnTexts);

    OBJECT_LIST* AskObjects() const;

    // What a new row stands for: its bound object or, for a row without one, an object that has just joined the list.
    OM::TaggedObject* FindObjectOf(const UICOMP& item) const;
    void SwapObjects(Tag first, Tag second, bool byUser);
    void AddObject(OM::TaggedObject* object, bool byUser);
    void RemoveObject(Tag object, bool byUser);

    // One row for each object, in the same order; others stand behind.
    void FollowObjects();

    // One slot for each object, empty without a row; the rows of other objects go.
    void ArrangeSlots(const OBJECT_LIST& objects);
    void MakeMissingRows(const OBJECT_LIST& objects);

    CreateCallback m_create;
    DeleteCallback m_delete;
    OM_CHILDREN(UICOMP, m_rows);
    OM_MEMBER(std::vector<Slot>, m_slots);
    OM_MEMBER(Tag, m_selected) = NULL_TAG;
    OM_CHILD(OM::SubObject, m_seed);  // No component of the dialog's tree
    OM_CHILD(UICOMP_group, m_partsGroup);
    OM_CHILD(UICOMP_group, m_body);
    OM_MEMBER(bool, m_showsAddButton) = true;
    OM_MEMBER(bool, m_canAdd) = true;
    OM_MEMBER(bool, m_canDelete) = true;
    OM_MEMBER(bool, m_canMove) = false;
    OM_MEMBER(bool, m_takesOneRow) = false;
};

}
