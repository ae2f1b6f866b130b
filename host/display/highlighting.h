#pragma once

#include "host/object_model/objects.h"

namespace Quor::Math {
struct Matrix3;
}

namespace Quor {

// Highlights until taken off.
void DSS_HILT_highlight_object(Tag object);

// Harmless without highlight.
void DSS_HILT_unhighlight_object(Tag object);

// A colour in place of the object's own; 0 takes it away.
void DSS_OCL_set_override_color(Tag object, int colour);

// Hides an object, and shows it again.
void gt314(const Tag* object);
void gt315s(const Tag* object);

// Takes it off the display before it is deleted.
void gt316(const Tag* object);

// Draws an object again.
void DSS_REGEN_regen_object(Tag object);

using DSS_XCB_callback = bool (*)(void* client);

// Called after each change of a view (zoom, rotation); true asks for a redraw.
void DSS_XCB_register_callback(DSS_XCB_callback callback, void* client);

// Harmless when never registered.
void DSS_XCB_unregister_callback(DSS_XCB_callback callback, void* client);

}

namespace Quor::Headless {

bool IsHighlighted(Tag object);
int OverrideColour(Tag object);

// How often the object was drawn again.
int Redraws(Tag object);

// Turns or zooms and runs the view callbacks.
void ChangeView(Tag view, const Math::Matrix3& matrix, double zoom);

}
