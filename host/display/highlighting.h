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

// How often the object was drawn again.
int Redraws(Tag object);

// Turns or zooms and runs the view callbacks.
void ChangeView(Tag view, const Math::Matrix3& matrix, double zoom);

}
