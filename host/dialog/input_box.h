#pragma once

#include <string>
#include <vector>

#include "host/dialog/component_base.h"
#include "host/math/points_and_matrices.h"

namespace Quor {

class UIFW_gwif_dialog;
class UIFW_interpreter;
class UString;

// Entered value or chosen option; the callback may overwrite it.
struct KZUI_value_cb_s {
    double real;
    int option;
};

using MT_value_callback = void (*)(DLG_cb_data_s* dialog, void* clientData, KZUI_value_cb_s* value);

// Item of an input box, and of the step model.
struct MT_item_s {
    // 2 real field, 5 label, 8 option menu, 10 button, 19 bitmap; or a component type.
    int type = 0;

    UICOMP* component = nullptr;  // Step model only
    std::string text;
    std::string bitmap;
    std::vector<std::string> options, optionBitmaps;
    double* real = nullptr;                // Value of a real field; lives as long as the box
    std::string name, componentId;         // Extended attributes
    MT_value_callback callback = nullptr;  // Entry, choice or press
    void* clientData = nullptr;
};

// Initial state of a record.
void MT_initialize_item(MT_item_s* item);

void mtVaAddExtendedAttributes(MT_item_s* item, const char* name, const char* componentId,
    MT_value_callback callback = nullptr, void* clientData = nullptr);

// Shows the values of its items again; counted.
void mtUpdateItemValues(DLG_cb_data_s* dialog);

// Small input box, or the window of an on-screen dialog.
class UIFW_gwif_dialog : public UIFW_base {
    OM_CLASS(UIFW_gwif_dialog, UIFW_base)
public:
    void set_visibility(bool visible);
    bool ask_visibility() const;
    void set_sensitivity(bool sensitive);

    // Read by MT_gwif_ask_geometry; 100 by 30 at first.
    void set_size(int width, int height);

    void set_location(const Math::Point3& location);
    Math::Point3 ask_location() const;

    // Also the option of an option menu.
    void set_item_value(int item, double value);

    void set_item_text(int item, const UString& text);
    void set_item_visibility(int item, bool visible);
    void set_option_visibility(int item, int option, bool visible);

    // Distance to its neighbour, 0 or -1.
    void set_item_offset(int item, int offset);

    void set_interpreter(UIFW_interpreter* interpreter);

    DLG_cb_data_s* ask_dialog_data() const;
};

// Place and size of a box or on-screen dialog.
void MT_gwif_ask_geometry(UIFW_gwif_dialog* window, int* x, int* y, int* width, int* height);

struct UIFW_gwif_dialogFactory {
    static UIFW_gwif_dialog* Create(const std::vector<MT_item_s>& items, UICOMP* parent = nullptr);
};

}
