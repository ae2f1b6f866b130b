/*
 * Keeps display marks on entities: highlighting, hiding, override colour and a count of redraws,
 * which the Headless functions read back, all but the hiding. Tags that don't resolve to a
 * displayable entity are passed over, and reading them answers false or 0. Apart from that, a
 * session list holds callbacks, which ChangeView runs after a view has changed.
 */
#include "host/display/highlighting.h"

#include <algorithm>
#include <vector>

#include "host/display/display_state.h"
#include "host/display/temporary_display.h"
#include "host/display/views.h"
#include "host/part/entity_records.h"
#include "host/system/reset.h"

namespace Quor {

namespace {

struct ViewCallback {
    DSS_XCB_callback function;
    void* client;

    // Function and client both count, so one function can be registered for several clients and
    // ended for one of them.
    bool operator==(const ViewCallback&) const = default;
};
System::SessionState<std::vector<ViewCallback>> s_viewCallbacks;

void Highlight(Tag object, bool on)
{
    if (auto* entity = OM::TagToTypedPointer<RM_displayable_entity>(object))
        entity->highlighted = on;
}

void Hide(Tag object, bool on)
{
    if (auto* entity = OM::TagToTypedPointer<RM_displayable_entity>(object))
        entity->hidden = on;
}

}

void DSS_HILT_highlight_object(Tag object) { Highlight(object, true); }

void DSS_HILT_unhighlight_object(Tag object) { Highlight(object, false); }

void DSS_OCL_set_override_color(Tag object, int colour)
{
    if (auto* entity = OM::TagToTypedPointer<RM_displayable_entity>(object))
        entity->overrideColour = colour;
}

void gt314(const Tag* object) { Hide(*object, true); }

void gt315s(const Tag* object) { Hide(*object, false); }

// Takes the highlighting away too, and gt315s doesn't bring it back when it shows the object
// again.
void gt316(const Tag* object)
{
    Highlight(*object, false);
    Hide(*object, true);
}

void DSS_REGEN_regen_object(Tag object)
{
    // A call during suppression is lost; it isn't counted later when the display is drawn again.
    if (auto* entity = OM::TagToTypedPointer<RM_displayable_entity>(object);
        entity && Display::StateApi::IsDisplayUnsuppressed())
        entity->redraws++;
}

void DSS_XCB_register_callback(DSS_XCB_callback callback, void* client)
{
    s_viewCallbacks->push_back({ callback, client });
}

void DSS_XCB_unregister_callback(DSS_XCB_callback callback, void* client)
{
    // Removes all equal entries, so one call ends a pair that was registered twice.
    std::erase(*s_viewCallbacks, ViewCallback { callback, client });
}

}

namespace Quor::Headless {

bool IsHighlighted(Tag object)
{
    const auto* entity = OM::TagToTypedPointer<RM_displayable_entity>(object);
    return entity && entity->highlighted;
}

int OverrideColour(Tag object)
{
    const auto* entity = OM::TagToTypedPointer<RM_displayable_entity>(object);
    return entity ? entity->overrideColour : 0;
}

int Redraws(Tag object)
{
    const auto* entity = OM::TagToTypedPointer<RM_displayable_entity>(object);
    return entity ? entity->redraws : 0;
}

// The loop runs over a copy of the list, so callbacks may register or end others without
// disturbing it. One that is added meanwhile is first called at the next change.
void ChangeView(Tag view, const Math::Matrix3& matrix, double zoom)
{
    auto* changed = OM::TagToTypedPointer<VIEW_base>(view);
    if (!changed)
        return;
    // Matrix and zoom are both set before the callbacks run, so these see the finished view; the
    // zoom centre stays as it was.
    changed->matrix = matrix;
    changed->zoom = zoom;

    // A callback may end others.
    for (const ViewCallback& callback : std::vector(*s_viewCallbacks))
        if (std::ranges::count(*s_viewCallbacks, callback))
            callback.function(callback.client);
}

}
