#pragma once

#include <functional>

#include "host/controls/group.h"
#include "host/system/text.h"

namespace Quor {

class OBJECT_LIST;

// A list whose rows are components, with column texts, a seed for new rows, buttons to add and delete rows, and the
// dialog of one row shown inside. It owns its rows. Positions are stable: a deleted row leaves an empty slot.
//
// A list that is bound to a list of the builder has one row for each object, in the same order.
class UICOMP_list : public UICOMP {
    OM_CLASS(UICOMP_list, UICOMP)
public:
    // Makes a row and its column texts; the object is none when the user adds one. None adds nothing.
    using CreateCallback = std::function<UICOMP*(OM::MethodicObject* object, TEXT_lines_s& columnTexts)>;

    // Destroys the row; false refuses, then the row stays.
    using DeleteCallback = std::function<bool(UICOMP* item, int index)>;

    using SelectionCallback = std::function<void(UICOMP* item)>;

    void set_create_callback(CreateCallback callback);
    void set_delete_callback(DeleteCallback callback);

    // Another row was selected.
    void set_selection_callback(SelectionCallback callback);

    // Binds to a builder's object list in place of the one found by name; none detaches.
    void set_ja_list(OBJECT_LIST* list);

    // Rows

    // Every slot in order, empty ones as none, without the seed.
    std::vector<UICOMP*> ask_comps() const;

    // Slot, -1 when absent.
    int find_index(UICOMP* item) const;
    void append(UICOMP* item, const TEXT_lines_s& columnTexts);
    void delete_index(int index);

    // Template of new rows; not among the rows, has no object.
    void set_seed(UICOMP* item);
    UICOMP* ask_seed() const;

    // The row behaves as shown in the list's dialog.
    void CopyDialogOwnerProperties(UICOMP* item);

    // Selected row; none clears. The focus notification goes to the row's owners.
    void set_selected_comp(UICOMP* item, bool notify = true);
    UICOMP* ask_selected_comp() const;
    void unselect_all();

    // Shows this row's fields below the list.
    void hijack_item_dialog(UICOMP* item);

    // Columns

    void set_columns(const std::vector<UString>& titles);
    void set_column_width(int column, int width);
    void set_default_column_width(int width);
    void set_columns_sortable(bool sortable);
    void set_size(int width, int height);
    void SetHasColumnTitles(bool shown);
    void set_column(UICOMP* item, int column, const char* text);
    std::vector<UString> GetItemText(UICOMP* item) const;

    // Buttons. A hidden or insensitive button does nothing for the user; code is not bound by it.

    void SetAddButtonVisible(bool visible);
    void set_add_button_sensitivity(bool sensitive);
    void delete_available(bool available);

    // Neither the user nor a refill adds a second row; rows already there stay.
    void SetAllowOnlyOneItem(bool onlyOne);

    // The list's own parts, to which a dialog may add.
    UICOMP_group* ask_parts_group() const;
    UICOMP* ask_body() const;

    bool user_add();

    // The selected row.
    bool user_delete();

    // Selects, focuses and shows the row's fields.
    bool user_select(int index);

    void refresh_dialog() override;
};

}
