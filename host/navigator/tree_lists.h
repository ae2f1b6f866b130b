#pragma once

#include <functional>
#include <unordered_map>
#include <vector>

#include "host/object_model/managed_members.h"
#include "host/system/ustring.h"

namespace Quor {

class EASYTL_app;
class TL_tree_list;

// What names a row of a tree list; 0 is none.
using TL_item_t = unsigned int;

// States of a row's check box.
enum TL_check_t : int { TL_no_check_box = 0, TL_unchecked = 1, TL_checked = 2 };

// What the user did to a row.
enum EASYTL_notification_e {
    EASYTL_selected = 0,
    EASYTL_clicked_again = 1,
    EASYTL_double_clicked = 4,
    EASYTL_selected_by_key = 7,
};

// An object that shows itself in a row of a tree list. When it dies, the row goes.
class KZTL_node : public OM::MethodicObject {
    OM_CLASS(KZTL_node, OM::MethodicObject)
public:
    // The node writes its texts and its state.
    virtual void OnInsertIntoTree(TL_tree_list* list, TL_item_t item);

    // A click on the check box, which had this state before; the node sets the new one.
    virtual void OnStateChange(TL_tree_list* list, TL_item_t item, int state);
};

// Columns, and rows with a text for each column, a state and a place in the selection.
class TL_tree_list : public OM::SubObject {
    OM_CLASS(TL_tree_list, OM::SubObject)
public:
    struct Column {
        UString title;
        int width = 0;
        int format = 0;
    };

    void AddColumn(const UString& title, int width = 0) { m_columns.Edit().push_back({ title, width }); }
    void SetColumnWidth(int column, int width) { m_columns.Edit().at(column).width = width; }
    void SetColumnFormat(int column, int format) { m_columns.Edit().at(column).format = format; }
    const std::vector<Column>& AskColumns() const { return m_columns; }

    // Bits for the looks on a screen.
    void SetOptions(int options) { m_options = options; }
    int AskOptions() const { return m_options; }

    // Each appends a row below the parent, 0 for the top. An item that is there already only gets the texts.
    void AddItem(TL_item_t item, const std::vector<UString>& texts, TL_item_t parent = 0);
    TL_item_t InsertNode(KZTL_node* node, TL_item_t parent = 0);
    void RemoveAllItems();

    // In the order in which they came.
    std::vector<TL_item_t> AskItems() const;
    bool HasItem(TL_item_t item) const { return Find(item) != nullptr; }

    // 0 for the first one below its parent.
    TL_item_t AskPreviousSibling(TL_item_t item) const;

    // An unknown item has nothing and takes nothing.
    void SetItemText(TL_item_t item, int column, const UString& text);
    UString AskItemText(TL_item_t item, int column) const;
    void SetItemState(TL_item_t item, int state);
    int AskItemState(TL_item_t item) const;
    KZTL_node* AskNode(TL_item_t item) const;

    // Replaces the selection, without a notification; false when one of them is no row.
    bool Select(const std::vector<TL_item_t>& items);

    // In the order of the rows.
    std::vector<TL_item_t> AskSelectedItems() const;

    // The one that hears what the user does, none without one.
    EASYTL_app* AskApplication() const;
    void SetApplication(EASYTL_app* application);

private:
    struct Row {
        TL_item_t item, parent;
        std::vector<UString> texts {};
        int state = TL_no_check_box;
        bool isNode = false;  // Then the item is the node's tag
        bool isSelected = false;
    };
    struct Rows {
        std::vector<Row> inOrder;
        std::unordered_map<TL_item_t, std::size_t> positions;
    };

    const Row* Find(TL_item_t item) const;
    Row* Edit(TL_item_t item);

    OM_MEMBER(std::vector<Column>, m_columns);
    OM_MEMBER(Rows, m_rows);
    OM_MEMBER(int, m_options) = 0;
    OM_TAG(m_application);
};

// Fills a tree list with numbered nodes, and hears what the user does to them. Column 0 holds the labels.
class EASYTL_app : public OM::SubObject {
    OM_CLASS(EASYTL_app, OM::SubObject)
public:
    using Notify = std::function<void(TL_item_t node, EASYTL_notification_e notification)>;

    void AddColumn(const UString& title) { m_list->AddColumn(title); }
    void SetColumnOption(int column, int option) { m_list->SetColumnFormat(column, option); }
    void SetColumnWidth(int column, int width) { m_list->SetColumnWidth(column, width); }

    // Parent 0 makes a root node.
    void AddNode(TL_item_t parent, TL_item_t node, const UString& label) { m_list->AddItem(node, { label }, parent); }
    void SetNodeColumnText(TL_item_t node, int column, const UString& text) { m_list->SetItemText(node, column, text); }
    std::vector<TL_item_t> AskSelectedNodes() const { return m_list->AskSelectedItems(); }
    TL_item_t AskPreviousSibling(TL_item_t node) const { return m_list->AskPreviousSibling(node); }

    // The selection is lost without a notification.
    void RemoveAllNodes();

    // No notification arrives any more.
    void ShutDown();

    // Host side
    void Tell(TL_item_t node, EASYTL_notification_e notification) const;

protected:
    // A dialog gives it up when it applies, and works on with it after an undo.
    bool IsPersistent() const override { return true; }

private:
    friend struct EASYTL_appFactory;

    OM_REFERENCE(TL_tree_list, m_list);
    Notify m_notify;
};

struct EASYTL_appFactory {
    // The title heads the first column.
    static EASYTL_app* Create(TL_tree_list* list, const UString& title, EASYTL_app::Notify notify);
};

}
