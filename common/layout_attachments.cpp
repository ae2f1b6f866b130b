/*
 * Passes each neighbour that isn't null to the component's dialog layout; the component itself
 * must not be null, and must have a layout.
 */
#include "common/layout_attachments.h"

#include "host/dialog/component.h"

namespace Quor {

void SetDialogLayoutAttachments(UICOMP* component, UICOMP* top, UICOMP* left, UICOMP* right, UICOMP* bottom)
{
    UIFW_dialog_layout* layout = component->ask_dialog_layout();
    if (top)
        layout->set_top_attachment(top);
    if (left)
        layout->set_left_attachment(left);
    if (right)
        layout->set_right_attachment(right);
    if (bottom)
        layout->set_bottom_attachment(bottom);
}

}
