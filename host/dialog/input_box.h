#pragma once

#include <functional>
#include <string>
#include <vector>

#include "host/dialog/interpreters.h"
#include "host/system/ustring.h"

namespace Quor {

// Item of an input box in the graphics window, and of the step model.
struct MT_item_s {
    enum Type : int {
        realField = 2,
        label = 5,
        optionMenu = 8,
        button = 10,
        bitmapItem = 19,
    };

    int type = 0;                 // One of these, or a component type
    UICOMP* component = nullptr;  // Step model only
    std::string text {};
    std::string bitmap {};
    std::vector<std::string> options {}, optionBitmaps {};
    double value = 0;                        // Number, or position of the option
    std::string name {}, componentId {};     // For those who look for the item on the screen
    std::function<void(double&)> action {};  // Entry, choice or press; may overwrite the value
};

// Small input box, also the window of an on-screen dialog. With an interpreter it stands beside what is dragged. Undo
// leaves it alone: its dialog shows it anew.
class UIFW_gwif_dialog : public UIFW_base {
    OM_CLASS(UIFW_gwif_dialog, UIFW_base)
public:
    void set_visibility(bool visible) { m_isVisible = visible; }
    bool ask_visibility() const { return m_isVisible; }
    void set_sensitivity(bool sensitive) { m_isSensitive = sensitive; }
    void set_interpreter(UIFW_interpreter* interpreter) { m_interpreter = interpreter; }
    void set_location(const Math::Point3& location) { m_location = location; }
    Math::Point3 ask_location() const;

    // The object that it stands for, where several share one box.
    void set_subject(Tag object) { m_subject = object; }
    Tag ask_subject() const { return m_subject; }

    // Items by position, as they stand now.
    int ask_num_items() const { return static_cast<int>(m_items.size()); }
    const MT_item_s& ask_item(int item) const { return m_items.at(item).content; }
    bool ask_item_visibility(int item) const { return m_items.at(item).isVisible; }
    void set_item_value(int item, double value) { m_items.at(item).content.value = value; }
    void set_item_text(int item, const UString& text) { m_items.at(item).content.text = text.utf8_str(); }
    void set_item_visibility(int item, bool visible) { m_items.at(item).isVisible = visible; }
    void set_option_visibility(int item, int option, bool visible);

    // Host side: the user enters a number, chooses an option or presses a button.
    bool Enter(int item, double value);
    bool Press(int item);

private:
    friend struct UIFW_gwif_dialogFactory;

    struct Item {
        MT_item_s content;
        bool isVisible = true;
        std::vector<bool> hiddenOptions {};
    };

    bool CanBeUsed(int item) const;
    void Act(int item, double value);

    std::vector<Item> m_items;
    Math::Point3 m_location;
    Tag m_subject = NULL_TAG;
    bool m_isVisible = true;
    bool m_isSensitive = true;
    OM_REFERENCE(UIFW_interpreter, m_interpreter);
};

// Place and size in pixels of a box or on-screen dialog.
void MT_gwif_ask_geometry(UIFW_gwif_dialog* window, int* x, int* y, int* width, int* height);

struct UIFW_gwif_dialogFactory {
    static UIFW_gwif_dialog* Create(const std::vector<MT_item_s>& items);
};

}
